#pragma once
#include <string>
#include <string_view>
#include <vector>
#include "engine/scene/World.h"
#include "engine/template/ClassInfo.h"

namespace pimlo {

class LobbyStageMapBlock;

/// A plate and the stage on which it lies.
struct HolderInfo {
    engine::Ref<engine::SceneObject> holder;
    engine::Ref<LobbyStageMapBlock> mapBlockInfo;
    bool IsSame(int stageID) const;
};

/// Puts a plate on every stage of a map: lit or dark, with its number, and highlighted at the last unlocked stage. This class has what all
/// maps share; the managers derive from `MapHolderManagerBase`.
class MapHolders : public engine::Component {
public:
    using SceneObject = engine::SceneObject;
    using Blocks = std::vector<engine::Ref<LobbyStageMapBlock>>;

    virtual void SetHolder(int /*lastStageID*/) {}  // updates all plates
    std::vector<SceneObject*> Holders() const;      // in the order of the stages

protected:
    // ---- what each kind of map implements
    virtual std::string GetHolderPrefabName() const = 0;
    virtual std::string GetStageNumber(const LobbyStageMapBlock& stageBlock) const = 0;
    virtual bool IsLastStage(const LobbyStageMapBlock& stageBlock) const = 0;
    virtual void SetHolderActive(SceneObject&, const LobbyStageMapBlock&, bool /*enabled*/, bool /*isLastStage*/) {}
    virtual bool IsEnabled(const LobbyStageMapBlock& stageBlock) const;
    virtual void SetHolderStars(SceneObject&, const LobbyStageMapBlock&) {}
    virtual void SetHolderEffect(bool /*isLastStage*/, SceneObject* /*last*/, SceneObject* /*newOpen*/) {}
    virtual void SetGuide(const std::vector<HolderInfo>&) {}

    // ---- parts of a plate
    static void SetStageActive(SceneObject& holder, bool enabled);
    void SetStarActive(SceneObject& holder, const LobbyStageMapBlock& stageBlock, bool enabled);
    void SetStageNumberActive(SceneObject& holder, const LobbyStageMapBlock& stageBlock, bool enabled);
    void SetEffectActive(SceneObject& holder, bool enabled, bool isLastStage);
    static void Show(SceneObject& holder, std::string_view part, bool on);

    void CreateHolders(const Blocks& stageBlockList);
    int GetHolderIndex(int stageID) const;  // -1: none

    engine::Ref<SceneObject> lastStageEffect, newStageOpenEffect;
    std::vector<HolderInfo> holderInfoList;

private:
    SceneObject* CreateHolder(const LobbyStageMapBlock& stageBlock);
};

/// `T` is the derived class. `instance` belongs to the map that was built last.
template <class T>
class MapHolderManagerBase : public MapHolders {
public:
    static T& Init(SceneObject& map, const Blocks& stageBlockList) {
        SceneObject& object = engine::world.Create(std::string(engine::ClassOf<T>()->name), &map);
        T& made = object.Add<T>();
        instance = &made;
        made.CreateHolders(stageBlockList);
        return made;
    }
    static std::vector<SceneObject*> GetHolderList() { return instance ? instance->Holders() : std::vector<SceneObject*>(); }
    static SceneObject* GetHolder(int index) {
        const auto holders = GetHolderList();
        return index >= 0 && std::size_t(index) < holders.size() ? holders[std::size_t(index)] : nullptr;
    }
    static void SetLastStageEffectActive(bool enabled) {
        if (instance && instance->lastStageEffect) instance->lastStageEffect->SetActive(enabled);
    }
    static void SetNewStageOpenEffectActive(bool enabled) {
        if (instance && instance->newStageOpenEffect) instance->newStageOpenEffect->SetActive(enabled);
    }

    static inline engine::Ref<T> instance;
};

}  // namespace pimlo
