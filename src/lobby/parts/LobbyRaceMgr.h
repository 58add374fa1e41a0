#pragma once
#include <vector>
#include "lobby/parts/LobbyPlayerPart.h"

namespace engine {
class Animation;
}

namespace pimlo {

/// The race part. The three best players of the week stand on its podium.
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
        engine::Ref<engine::Animation> animation;  // null: the model stands still
        const char* clip;
    };
    void InitTopRankPimlos();
    void RevertTopRankerAni();

    std::vector<Ranker> topRankers;
};

/// Profile pictures over the podium.
class RaceTopRankInfoManager : public engine::Component {
    struct Description;

public:
    void Init(engine::Camera& camera);

protected:
    void Awake() override;

private:
    std::vector<engine::Ref<engine::SceneObject>> pivotList, userInfoList;  // by rank
};

/// Keeps a decoration facing an object.
class LobbyRacePumpkinLookat : public engine::Component {
    struct Description;

protected:
    void Update() override;

private:
    engine::Ref<engine::SceneObject> target;
};

}  // namespace pimlo
