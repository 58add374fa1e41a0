#include <gmock/gmock.h>
#include "ServedDesk.h"
#include "app/House.h"
#include "core/G.h"
#include "core/constants/Constants.h"
#include "data/texts/UILocalize2.h"
#include "engine/template/Template.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextTable.h"
#include "net/records/LiveRecords.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DAdventureLobby.h"

namespace pimlo {

/// Checks the texts of all panels in each language, and once more with texts that are 40 % longer.
struct TextFitTest : ServedDesk {
    /// Creates the player's records anew, since some panels need them and others delete them.
    static void MeetPlayer() {
        MakeLiveRecords();
        G::ME = std::make_shared<DUserMe>("1");
        G::ME->car = std::make_shared<DCar>(1, true);
        G::LOBBY_ADV->InitStage(1);
    }
    static std::string Longer(const std::string& text) {
        std::string more = text;
        if (text.empty()) return more;
        for (std::size_t i = 0; i < std::max(text.size() * 2 / 5, std::size_t(4)); ++i)
            more += i == 0 ? ' ' : text[i % text.size()] == ' ' ? 'n' : text[i % text.size()];
        return more;
    }
    void Check(const std::string& name, const std::string& language, std::vector<std::string>& cut) {
        root->Get<engine::UiRoot>()->UpdateLayout();
        for (auto* label : root->GetAllBelow<engine::Label>())
            if (label->Owner().Get<UILocalize2>() && label->IsCut()) cut.push_back(name + " (" + language + "): " + label->Text());
    }
};

TEST_F(TextFitTest, NoWordsOfAPanelAreCut) {
    House().InitLanguages();
    House::Open();
    engine::TextTable::Reload();  // they could not be loaded before House::Open()
    Upstairs::impl->ConnectDatabase([] {});
    std::vector<std::string> cut;
    for (const auto& [kind, known] : Constants::PANELS) {
        const std::string path(known.path);
        const auto paths = engine::Template::Paths();
        if (kind < TYPE_POPUP::agreement || !std::ranges::count(paths, path)) continue;
        MeetPlayer();
        const engine::Ref panel = PopupControl::OpenPopup(kind);
        panel->ShowSample();
        Frames(60);
        if (!panel) continue;  // closes at once if there is nothing to show
        for (const char* language : {"ko", "en"}) {
            engine::TextTable::SetLanguage(language);
            Check(panel->Owner().name, language, cut);
        }
        for (auto* label : root->GetAllBelow<engine::Label>())
            if (label->Owner().Get<UILocalize2>()) label->SetText(Longer(label->Text()));
        Check(panel->Owner().name, "long", cut);
        engine::world.Destroy(panel->Owner());
        Frames(1);
    }
    EXPECT_THAT(cut, testing::IsEmpty());
}

}  // namespace pimlo
