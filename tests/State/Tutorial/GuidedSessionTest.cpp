#include "Application/TessarinApplication.h"
#include "Application/TessarinSession.h"
#include "Data/Popups/PlayerPopupData.h"
#include "View/Popups/PopupController.h"
#include "View/Popups/RateAppPopup.h"
#include "View/Tutorial/UISpotlightController.h"
#include "framework/UserExperience/Sequence.h"
#include "framework/UserExperience/SequencePlayer.h"
#include "player/Screen.h"
#include "support/Pictures.h"
#include "support/SessionTest.h"

namespace Tessarin {
namespace {

using Aldoran::UserExperience::Director;
using Aldoran::UserExperience::Sequence;
using Aldoran::UserExperience::SequencePlayer;

// Guided sequences in the running game, with its own services.
class GuidedSessionTest : public SessionTest {
 protected:
  void play(const std::string& steps) {
    auto& sequence = Asset::create<Sequence>("Guide");
    reflect::fillFields(sequence, Json::parse(R"({"_id": "Guide", "_steps": )" + steps + "}"));
    const auto& session = dynamic_cast<const TessarinSession&>(*TessarinApplication::GetSession());
    run = std::make_shared<SequencePlayer>(SequencePlayer::Origin{
        .director = session.GetContainer()->GetInstance<Director>().get(), .sequence = &sequence});
    Catch(run->Execute());
  }

  std::shared_ptr<SequencePlayer> run;
};

TEST_F(GuidedSessionTest, LeadsThePlayerToOneButtonOfAScreen) {
  loadSessionViews({ViewType::Of<RateAppPopup>()});
  services().popupController->ShowPopup<RateAppPopup>(std::make_shared<RateAppPopupData>());
  play(R"([
    {"WaitForViewState": "RateAppPopup"},
    {"SendFTUEAnalyticEvent": "Lit", "_ftueSequence": "Guide"},
    {"ShowSpotlightOverlay": ["RateAppPositiveButton"]},
    {"ShowSmallDialog": "tutorial_move", "_actorId": "Hero_Teo", "_position": "TopCenter"},
    {"SetUICallToAction": "RateAppPositiveButton"},
    {"WaitForUIElementClick": "RateAppPositiveButton"},
    {"SetUICallToAction": "RateAppPositiveButton", "_isEnabled": false},
    "CloseCurrentDialog", "CloseSpotlightOverlay"])");
  ASSERT_TRUE(waitUntil([] { return services().spotlightController->IsSpotlightActive(); }));
  wait(1.5);
  savePictureIfAsked("SpotlightInTheGame");
  EXPECT_FALSE(player::Screen::findButton(player::Screen::wording("btn_RateAppNegative")));

  ASSERT_TRUE(press("btn_RateAppPositive"));
  EXPECT_TRUE(waitUntil([&] { return run->GetCurrentState() == SequencePlayer::State::Completed; }, 5));
  EXPECT_FALSE(services().spotlightController->IsSpotlightActive());
  for (const auto notice : {DeviceNotice::Paused, DeviceNotice::Resumed}) {  // Events are sent then.
    Device::notify(notice);
    wait(1);
  }
  EXPECT_GT(timesReported("Lit"), 0);
}

}  // namespace
}  // namespace Tessarin
