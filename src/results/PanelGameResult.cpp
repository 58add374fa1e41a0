#include "results/PanelGameResult.h"
#include "core/scenes/SceneChanger.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "net/records/DGameResult.h"

namespace pimlo {

DESCRIBE(PanelGameResult) {
    Field("lblScore", &PanelGameResult::lblScore);
    Field("lblCoin", &PanelGameResult::lblCoin);
    Field("lblTime", &PanelGameResult::lblTime);
    Field("stars", &PanelGameResult::stars);
    Operation("GoOn", &PanelGameResult::GoOn);
}

void PanelGameResult::Init(const DGameResult& result) {
    lblScore->SetText(engine::Format("{0:N0}", result.score()));
    lblCoin->SetText(":coin: " + std::to_string(result.coin));
    lblTime->SetText(engine::Format("⏱️ {0:0.0} s", result.time));
    for (std::size_t i = 0; i < stars.size(); i++) stars[i]->SetActive(int(i) < result.star);
}

void PanelGameResult::GoOn() { SceneChanger::ChangeToTitle(); }

void PanelGameResult::ShowSample() {
    DGameResult result;
    result.finalScore = std::make_shared<FinalGameScore>(FinalGameScore{2340, 300, 200});
    result.coin = 63;
    result.time = 41.3f;
    result.star = 2;
    Init(result);
}

}  // namespace pimlo
