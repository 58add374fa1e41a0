/*
 * Works the real setting panels with the local server of ServedDesk and reads the saved settings
 * to see what they did. Open and Close let 40 frames pass, so a panel has come or gone completely
 * before a test looks. A changed quality is stored when the panel closes, while the push switch
 * acts at once.
 */
#include "ServedDesk.h"
#include "core/config/CDSettings.h"
#include "data/storage/EncryptedPlayerPrefs.h"
#include "data/storage/UserStorage.h"
#include "data/texts/LanguageSettings.h"
#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextTable.h"
#include "ui/settings/PanelLanguageSelection.h"
#include "ui/settings/PanelSetting.h"

namespace pimlo {

using Setting = UserStorage::Setting;

struct SettingPanelTest : ServedDesk {
    PanelSetting& Open() {
        auto* setting = PopupControl::OpenPopup<PanelSetting>(TYPE_POPUP::setting);
        setting->Init(PanelSetting::TabType::Game);
        Frames(40);
        return *setting;
    }
    void Close(BasePanel& open) {
        open.Close();
        Frames(40);
    }
};

TEST_F(SettingPanelTest, ANewQualityWaitsUntilThePanelHasGone) {
    Setting::gameQuality = UserStorage::QUALITY_LOW;
    Close(Open());
    EXPECT_FLOAT_EQ(Setting::gameQuality, UserStorage::QUALITY_LOW) << "nobody has touched it";
    PanelSetting& open = Open();
    Part(*Part(open.Owner(), "Quality"), "Bar")->Get<engine::Slider>()->SetValue(UserStorage::QUALITY_NORMAL);
    // Two frames on, the new value is still in the slider alone; closing the panel is what stores
    // it.
    Frames(2);
    EXPECT_FLOAT_EQ(Setting::gameQuality, UserStorage::QUALITY_LOW);
    Close(open);
    EXPECT_FLOAT_EQ(Setting::gameQuality, UserStorage::QUALITY_NORMAL);
}

TEST_F(SettingPanelTest, NotificationsAreTheServersBusinessToo) {
    Setting::push = true;
    PanelSetting& open = Open();
    engine::SceneObject& news = *Part(*Part(open.Owner(), "News"), "Push");
    // The answer of the server is there when OnClick returns, so the status can be read without a
    // frame in between.
    news.Get<engine::Button>()->OnClick();
    EXPECT_FALSE(Setting::push);
    EXPECT_EQ(Setting::GetPushStatus(), 0);
    EXPECT_FALSE(PopupControl::IsMiniLoadingOpened());
    news.Get<engine::Button>()->OnClick();
    EXPECT_EQ(Setting::GetPushStatus(), 3);
}

TEST_F(SettingPanelTest, TheLanguageInUseIsNoReasonToBeginAnew) {
    EncryptedPlayerPrefs::SetString(LanguageSettings::LANGUAGE_KEY, "en");
    auto* languages = PopupControl::OpenPopup<PanelLanguageSelection>(TYPE_POPUP::LanguageSelection);
    languages->Init(true);
    Frames(60);
    const auto rows = languages->Owner().GetAllBelow<ItemLanguageList>();
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(rows[1]->Record(), "ko");
    // The saved language is en and the other row is ko, so this picks the one in use: the panels
    // close, no question follows and the key keeps its value.
    rows[0]->OnClick();
    Frames(40);
    EXPECT_TRUE(PopupControl::Empty());
    EXPECT_EQ(EncryptedPlayerPrefs::GetString(LanguageSettings::LANGUAGE_KEY), "en");
}

}  // namespace pimlo
