/*
 * Collects pictures of a run, with one slot for each type of highlight. Game events lead to Take,
 * which moves the camera to a random pose and renders into the slot's target. The pixels are read
 * back only when the pictures are asked for, so until then a later event of the same type
 * overwrites the earlier shot.
 */
#include "ui/share/SnapShotCamera.h"
#include <string>
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "data/resources/ResourceAssetService.h"
#include "data/storage/UserStorage.h"
#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/draw/pictures/RenderTarget.h"
#include "engine/files/Preferences.h"
#include "engine/platform/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/text/Random.h"
#include "ui/share/ShareImageControl.h"

namespace pimlo {

using engine::SceneObject;

DESCRIBE(SnapShotCamInfo) { FIELDS(fov, near, far); }
DESCRIBE(SnapShotCamera) { FIELDS(pictureRate); }

static constexpr const char* gameNumKey = "Game Num";

void SnapShotCamera::Init(SceneObject* parent) {
    SceneObject* made = instance ? nullptr : ResourceAssetService::CreateGameObject(parent, "Game/SnapShotCamera");
    if (!made) return;
    made->name = "SnapShotCamera";
    made->SetLocalPosition(engine::Vec3(0));
    made->SetLocalEuler(engine::Vec3(0));
    instance = made->Get<SnapShotCamera>();
}

void SnapShotCamera::Awake() {
    // Read once, so a change of these settings during the run has no effect on this camera.
    canTake = UserStorage::Setting::photo || UserStorage::Setting::video;
    cam = Owner().GetBelow<engine::Camera>(true);
    cam->Owner().SetActive(false);
    // With a screen height of 1080 and a rate of 50, the pictures are 540 x 540.
    const float side = std::floor(float(engine::Screen::height) * pictureRate / 100);
    for (Shot& shot : shots) shot.target = std::make_unique<engine::RenderTarget>(side, side);
    if (SceneObject* poses = Owner().Child("CamInfos")) camInfoList = poses->GetAllBelow<SnapShotCamInfo>();
    if (camInfoList.empty()) engine::Log::Error("0 == camInfoList.Count");
    // This copy shrinks as poses are used, while camInfoList stays complete.
    unusedCamInfos = camInfoList;
    gameNum = engine::Preferences::GetInt(gameNumKey);
    if (!G::ED) return;
    G::ED->AddEventListener(PimloEventType::CHECK_POINT, this, &SnapShotCamera::OnCheckPoint);
    G::ED->AddEventListener(PimloEventType::HIT_OBSTACLE, this, &SnapShotCamera::OnHitObstacle);
    G::ED->AddEventListener(PimloEventType::COMBO, this, &SnapShotCamera::OnCombo);
    G::ED->AddEventListener(PimloEventType::INGAME_CLEAR, this, &SnapShotCamera::OnClear);
    G::ED->AddEventListener(PimloEventType::GAME_START, this, &SnapShotCamera::OnGameStart);
}

// Stores the count for the next camera: if this one read 4, the next reads 5.
void SnapShotCamera::OnDestroy() { engine::Preferences::SetInt(gameNumKey, gameNum + 1); }

void SnapShotCamera::OnCombo(EActionEvent& e) {
    // A combo equal to the best so far passes too, so the picture shows the latest of equal ones.
    if (e.combo < maxCombo) return;
    maxCombo = e.combo;
    Take(MaxCombo);
}

/// Leaves the car, so that the pictures outlive it.
void SnapShotCamera::OnClear(EGameEvent&) { Owner().SetParent(nullptr, engine::Placing::KeepWorld); }

void SnapShotCamera::Take(SnapShotType type) {
    // The listeners are registered in any case, so this check is what keeps the camera idle when
    // photos and videos are off.
    if (!canTake || camInfoList.empty()) return;
    ChoosePose();
    TakePicture(*cam, *shots[type].target);
    shots[type].isTaken = true;
}

/// Picks a random pose. None is repeated before all have been used.
void SnapShotCamera::ChoosePose() {
    // With three poses, the first three shots use each of them once. From the fourth on, the
    // choice is among all three again and can repeat, because the unused list is not refilled.
    const auto& poses = unusedCamInfos.empty() ? camInfoList : unusedCamInfos;
    const int chosen = engine::Random::Range(0, int(poses.size()));
    // Refers to the component itself and not to the list's element, so it stays valid after the
    // erase below.
    const SnapShotCamInfo& pose = *poses[std::size_t(chosen)];
    if (!unusedCamInfos.empty()) unusedCamInfos.erase(unusedCamInfos.begin() + chosen);
    cam->fieldOfView = pose.fov;
    cam->near = pose.near;
    cam->far = pose.far;
    cam->Owner().Place(pose.Owner().Position(), pose.Owner().Rotation());
}

// ---- finished pictures

void SnapShotCamera::ExportAllPicture() {
    // Reads each target at most once. A slot that has its picture keeps it, even if its target is
    // rendered again.
    for (Shot& shot : shots)
        if (shot.isTaken && !shot.picture) shot.picture = shot.target->Read();
}

// The pointers lead into this component's slots, so they must not be used after it is destroyed.
// Types without a shot are left out, so an index in the list is not a SnapShotType.
std::vector<const engine::Picture*> SnapShotCamera::GetPictureList() {
    ExportAllPicture();
    std::vector<const engine::Picture*> pictures;
    for (const Shot& shot : shots)
        if (shot.picture) pictures.push_back(&*shot.picture);
    return pictures;
}

}  // namespace pimlo
