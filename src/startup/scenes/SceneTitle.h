#pragma once
#include "core/scenes/BaseScene.h"
#include "net/TYPE_ERROR_MSG.h"

namespace engine {
class JsonValue;
class Label;
class ProgressBar;
class UiTween;
}  // namespace engine

namespace pimlo {

struct EUIEvent;

/// Title screen. Leads step by step from the start of the program to the lobby: service status, language, updates, login. Each step starts
/// the next one when it is done. After an error, the player is told and the title restarts.
class SceneTitle : public BaseScene {
    struct Description;

public:
    void InitScene() override;
    virtual void InitScene_Title();
    virtual void CheckLanguage();
    virtual void FlowInitScene_Agreement();
    virtual void FlowInitScene_Login();

protected:
    void Awake() override;

private:
    void FlowInitScene_RequestServiceStatus();
    void FlowInitScene_RequestResourcesData();
    void FlowInitScene_RequestResourcesData_Complete(const engine::JsonValue& reply);
    void FlowInitScene_RequestNoticeData();
    void FlowInitScene_RequestNoticeData_Complete();
    void FlowInitScene_DoUpdateProcess();
    void FlowInitScene_LoadLocalDatabase();
    void FlowInitScene_LoadAssetBundles();
    void FlowInitScene_Final();
    void EndMaskAni();

    void OnChangeLanguage(EUIEvent& e);
    void OnCompleteAgreement(EUIEvent& e);
    void ShowVersion(const std::string& server);
    engine::Routine CheckFontLoadProgress();

    engine::Ref<engine::SceneObject> uiRoot;
    engine::Ref<engine::Label> lblVersion;
    engine::Ref<engine::SceneObject> widTitleDef, containerL10N;  // default logo, and the parent of a logo in the player's language
    engine::Ref<engine::SceneObject> objMask;
    engine::Ref<engine::UiTween> maskAni;
    engine::Ref<engine::SceneObject> widFontLoad;
    engine::Ref<engine::ProgressBar> pbarFontLoad;
    engine::Ref<engine::Label> pbarText;
    bool waitFontLoad = false;  // waiting for the font of the player's language
};

}  // namespace pimlo
