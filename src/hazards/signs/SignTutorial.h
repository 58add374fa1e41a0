#pragma once
#include <string>
#include <vector>
#include "hazards/signs/GameTutorialInfo.h"
#include "hazards/signs/SignBase.h"

namespace pimlo {

class InfoReader;
enum class TYPE_TUTORIAL_ARROW;

/// Opens a tutorial by its number.
class SignTutorial : public SignBase {
    struct Description;

public:
    SignTutorial() : SignBase(Acts::onEntry) {}
    void OnSignAction(CarActor& car) override;

    int tutorialIdx = 0;
};

/// Opens a tutorial with steps of its own. Can pause the game until the player has done what the arrow shows.
class SignTutorial2 : public SignBase {
    struct Description;

public:
    SignTutorial2() : SignBase(Acts::onEntry) {}
    void Init(InfoReader& config);  // reads the sign's fields of a map record
    void OnSignAction(CarActor& car) override;
    void OnCloseTutorialPanel();

    bool gamePause = true;
    bool deactive = true;           // hides the sign after it has acted
    bool cancelBlockTouch = false;  // enables taps again that a SignBlockAction has disabled
    int group = 0;                  // when one sign of a group acts, the whole group is hidden; 0: no group
    TYPE_GAME_TUTORIAL_ACTION endAction{};
    std::vector<GameTutorialInfo> infos;
    TYPE_TUTORIAL_ARROW arrowType{};
    engine::Vec3 arrowPos{0}, arrowRot{0};

protected:
    void Start() override;

private:
    bool IsDone(const CarActor& car) const;
};

/// Shows a message without interrupting the game.
class SignTutorialMessage : public SignBase {
    struct Description;

public:
    SignTutorialMessage() : SignBase(Acts::onEntry) {}
    void Init(InfoReader& config);
    void OnSignAction(CarActor& car) override;

    bool deactive = true;
    TYPE_GAME_TUTORIAL_POS textPos{};
    std::string message;  // text spec, see Localization2.h
    float waitTime = 0;   // seconds
};

}  // namespace pimlo
