#include "ingame_ui/hud/FlyingCoins.h"
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "engine/draw/Camera.h"
#include "engine/motion/Easing.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"

namespace pimlo {

using engine::Vec3;

DESCRIBE(FlyingCoins) { FIELDS(coins); }

static constexpr float SMALL = 0.55f;  // scale of a coin at the car

void FlyingCoins::Awake() {
    cam3D = engine::Camera::Main();
    cam2D = engine::Camera::ForUi();
    from.resize(coins.size());
    elapsed.resize(coins.size());
    if (G::ED) G::ED->AddEventListener(PimloEventType::INCR_COIN, this, &FlyingCoins::OnIncreaseCoin);
}

void FlyingCoins::OnIncreaseCoin(EScoreEvent& e) {
    constexpr float height = 1.9f;  // blocks above the car, so that the coin does not cover the driver's face
    if (coins.empty() || !cam3D || !cam2D) return;
    engine::SceneObject& coin = *coins[next];
    coin.SetPosition(cam2D->ViewportToWorld(cam3D->WorldToViewport(e.pos + Vec3(0, height, 0))));
    coin.SetLocalScale(Vec3(SMALL));
    coin.SetActive(true);
    from[next] = coin.LocalPosition();
    from[next].z = 0;
    elapsed[next] = 0;
    next = (next + 1) % coins.size();
}

/// Moves the coins to the counter along a curve. They become faster and larger on the way.
void FlyingCoins::Update() {
    constexpr float duration = 0.5f;
    const Vec3 swing(130, 190, 0);
    for (std::size_t i = 0; i < coins.size(); ++i) {
        if (!coins[i]->IsActive()) continue;
        elapsed[i] += engine::world.deltaTime;
        const float way = engine::Eased(engine::Ease::quadIn, elapsed[i], duration);
        coins[i]->SetLocalPosition(from[i] * (1 - way) + swing * way * (1 - way) * 2.f);
        coins[i]->SetLocalScale(Vec3(engine::Lerp(SMALL, 1, way)));
        if (elapsed[i] >= duration) coins[i]->SetActive(false);
    }
}

}  // namespace pimlo
