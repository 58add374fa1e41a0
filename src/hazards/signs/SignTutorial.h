#pragma once
#include <string>
#include <vector>
#include "hazards/signs/GameTutorialInfo.h"
#include "hazards/signs/SignBase.h"

namespace pimlo {

class InfoReader;
enum class TYPE_TUTORIAL_ARROW;

/// Opens a lesson by its number.
class SignTutorial : public SignBase {
    struct Description;

public:
    SignTutorial() : SignBase(Acts::onEntry) {}
    void OnSignAction(CarActor& car) override;

    int tutorialIdx = 0;
};

/// A lesson on the spot: the game may hold still until the player has done what an arrow shows.
class SignTutorial2 : public SignBase {
    struct Description;

public:
    SignTutorial2() : SignBase(Acts::onEntry) {}
    void Init(InfoReader& config);  // the sign list of its map record
    void OnSignAction(CarActor& car) override;
    void OnCloseTutorialPanel();

    bool gamePause = true;
    bool deactive = true;  // it is hidden once it has acted
    bool cancelBlockTouch = false;
    int group = 0;  // signs of one group are hidden together
    TYPE_GAME_TUTORIAL_ACTION endAction{};
    std::vector<GameTutorialInfo> infos;
    TYPE_TUTORIAL_ARROW arrowType{};
    engine::Vec3 arrowPos{0}, arrowRot{0};

protected:
    void Start() override;

private:
    bool IsDone(const CarActor& car) const;
};

/// Says something in passing.
class SignTutorialMessage : public SignBase {
    struct Description;

public:
    SignTutorialMessage() : SignBase(Acts::onEntry) {}
    void Init(InfoReader& config);
    void OnSignAction(CarActor& car) override;

    bool deactive = true;
    TYPE_GAME_TUTORIAL_POS textPos{};
    std::string message;  // a text spec
    float waitTime = 0;   // seconds
};

}  // namespace pimlo
