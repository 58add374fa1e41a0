#pragma once
#include <memory>
#include <string>
#include <vector>
#include "data/tables/Units.h"
#include "net/records/goods/DReward.h"
#include "ui/doors/PanelInvenDoor.h"
#include "ui/lobby/TG.h"

namespace engine {
class Button;
class JsonValue;
}  // namespace engine

namespace pimlo {

class CollectionLevelGuage;
class InvenDetailInfo;
class InvenGroupDetailList;
class InvenGroupList;
struct EUIEvent;

/// The collections of all characters, or of all pets. Here the player looks at them, selects the one to play with, and claims the rewards
/// of collections.
class PanelInvenBase : public PanelInvenDoor {
protected:
    struct Description;

public:
    enum class RewardState { Impossible, Possible, Complete };

    /// A member of a collection, whether the player has it or not.
    struct DataBase : RowUnit {
        bool has = false;
        bool isNew = false;  // owned, but not looked at yet
        std::string uniqueSkillIcon;
    };
    using DataPtr = std::shared_ptr<DataBase>;
    using DataList = std::vector<DataPtr>;

    /// What differs between characters and pets.
    struct Kind {
        int cpeType;  // 1 = character, 2 = pet
        TYPE_REWARD reward;
        TG::TUTO_FLOW selectLesson, collectionLesson;
        const char* textureFolder;
        std::string (*texture)(int mid);
        std::string (*groupTexture)(int gid);
        const Collections& (*table)();
        DataBase (*read)(int pid);
        const RowUnit* (*chosen)();  // null if there is none: new players have no pet
        void (*choose)(int pid);
        EUIEvent& (*tellChoice)();
        std::vector<int> (*owned)();
        bool (*isNew)(int pid);
        void (*forgetNew)(int pid);
    };
    virtual const Kind& TheKind() const = 0;
    const Collections& Table() const { return TheKind().table(); }
    bool Has(int pid) const;
    bool HasNew(int pid) const { return TheKind().isNew(pid); }

    using PanelInvenDoor::Init;
    void Init(int selectedGid, int focusPid, bool tutorialCheck) override;
    void Init(int selectedGid, bool tutorialCheck) override { Init(selectedGid, GetCurCharacterPID(), tutorialCheck); }
    void InitPanel() override;
    void Close() override { DestroyWithoutTween(); }
    void LazyDestroy() override;
    void ShowSample() override { Init(0, false); }

    // ---- read by its parts
    int GetCurCharacterPID() const { return TheKind().chosen() ? TheKind().chosen()->pid : 0; }
    int GetFocusPID() const { return focusPid; }
    int GetCollectionLevel() const;
    int GetCollectionMaxLevel() const { return int(invenDataList.size()); }
    int GetCollectionCondition() const { return Table().GetCollection(curGid)->cond; }
    RewardState GetRewardState() const;

    // ---- called by its parts
    void OnClickGroup(int gid);
    void OnClickMember(int pid);
    void OnClickCollectionReward();
    void OnClickSelect();

private:
    DataList GetInvenDataList(int gid) const;
    DataPtr GetInvenData(int pid) const;
    DataPtr GetRewardInvenData() const;
    void ShowGroup(int gid, int pid);
    void Focus(int pid);
    void CheckTutorial(int pid) const;
    void OnReward(const engine::JsonValue&);
    void OnCompleteNetworkRequest(EUIEvent&);
    void OnClickSelectByTutorial(EUIEvent&) { OnClickSelect(); }
    void OnClickCloseByTutorial(EUIEvent&) { Close(); }

    engine::Ref<engine::Button> btnClose;
    engine::Ref<InvenGroupList> invenGroupList;
    engine::Ref<InvenGroupDetailList> groupDetailList;
    engine::Ref<InvenDetailInfo> invenDetailInfo;
    engine::Ref<CollectionLevelGuage> collectionlevelGuage;

    DataList invenDataList;  // the members of the selected collection
    int curGid = -1, focusPid = -1;
    int oldCharacterPid = 0;  // the selection that the server knows
    int selectedPid = 0;      // the player's selection
};

class PanelInvenPimlo : public PanelInvenBase {
    struct Description;
    const Kind& TheKind() const override;
};
class PanelInvenPet : public PanelInvenBase {
    struct Description;
    const Kind& TheKind() const override;
};

}  // namespace pimlo
