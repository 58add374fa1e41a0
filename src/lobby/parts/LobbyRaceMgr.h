#pragma once
#include <vector>
#include "lobby/parts/LobbyPlayerPart.h"

namespace engine {
class Animation;
}

namespace pimlo {

/// The part where races begin. The best three of the week stand on its podium.
class LobbyRaceMgr : public LobbyPlayerPart {
    struct Description;

public:
    LobbyRaceMgr();
    void SetActive(bool enabled) override;

protected:
    void InitWorld() override;
    void InitObjectButtons(bool enabled) override;

private:
    struct Ranker {
        engine::Ref<engine::Animation> animation;  // none: the model stands still
        const char* clip;
    };
    void InitTopRankPimlos();
    void RevertTopRankerAni();

    std::vector<Ranker> topRankers;
};

/// Faces over the podium.
class RaceTopRankInfoManager : public engine::Component {
    struct Description;

public:
    void Init(engine::Camera& camera);

protected:
    void Awake() override;

private:
    std::vector<engine::Ref<engine::SceneObject>> pivotList, userInfoList;  // by rank
};

/// Turns a decoration towards something.
class LobbyRacePumpkinLookat : public engine::Component {
    struct Description;

protected:
    void Update() override;

private:
    engine::Ref<engine::SceneObject> target;
};

}  // namespace pimlo
