#pragma once
#include "ui/doors/PanelFriendCardDoor.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace pimlo {

class Character3DView;
class Pet3DView;
class ProfilePictureSetter;

/// A player's card: name, progress, race ranking, collection, and the character and pet in use.
class PanelFriendInfo : public PanelFriendCardDoor {
    struct Description;

public:
    PanelFriendInfo() { autoStartTween = false; }
    void Init(std::shared_ptr<DUser> user) override;
    void Close() override { DestroyWithTween(); }
    void ShowSample() override;
    void OnClick_Nickname();  // button on the player's own card only

private:
    /// Label and progress bar for a part of a total, such as "12 / 40".
    struct Share {
        engine::Ref<engine::Label>& label;
        engine::Ref<engine::ProgressBar>& bar;
        void Set(int have, int all) const;
    };
    void Fill(const DUser& user);

    engine::Ref<engine::Label> lbName, lbClearStage, lbRaceRank, lbRacePoint, lbCharacterNum, lbPetNum, lbStarNum;
    engine::Ref<engine::ProgressBar> pbCharacterNum, pbPetNum, pbStarNum;
    engine::Ref<ProfilePictureSetter> pictureSetter;
    engine::Ref<Character3DView> pimloView;
    engine::Ref<Pet3DView> petView;
    engine::Ref<engine::SceneObject> btnNickname;
};

}  // namespace pimlo
