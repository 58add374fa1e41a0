#pragma once
#include "ui/BasePanel.h"

namespace engine {
class AudioSource;
class JsonValue;
class Label;
}  // namespace engine

namespace pimlo {

class LabelStyleBuyable;

/// Opens after a lost crazy game: the chapter can go on for a free continue, for money or for a video ad.
class PanelCrazyContinue : public BasePanel {
    struct Description;

public:
    void InitPanel() override;
    void Close() override { DestroyWithoutTween(); }
    void ShowSample() override {}
    void OnClick_Close() { Close(); }
    void OnClick_Play();
    void OnClick_Watch();

private:
    void ShowPrice();
    void ShowFilm();
    void OnBought(const engine::JsonValue&);
    void OnFilmReported(const engine::JsonValue&);
    void OnSuccess_Continue();

    engine::Ref<engine::SceneObject> widAdValid, widAdInvalid;
    engine::Ref<engine::AudioSource> sfxContinue;
    engine::Ref<engine::SceneObject> freeRoot, noFreeRoot;
    engine::Ref<engine::Label> lblFreeCount, lblNoFreePrice;
    engine::Ref<LabelStyleBuyable> noFreePrice;
};

}  // namespace pimlo
