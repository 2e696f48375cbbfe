/*
 * Plays guided sequences inside the running game, using the director of the session's own
 * container. Steps given as JSON become a sequence asset, and its player is kept in the fixture so
 * that a test can follow its state while the game goes on. One test is led through a lit popup to
 * a single button. The other is left under a dark screen by a step that can't finish, and has to
 * get out by tapping.
 */
#include "Application/TessarinApplication.h"
#include "Application/TessarinSession.h"
#include "Data/Popups/PlayerPopupData.h"
#include "State/Menus/ChallengeState.h"
#include "State/Navigation/GoToController.h"
#include "State/Tutorial/FTUEController.h"
#include "State/WorldMap/MissionSelectionState.h"
#include "View/Popups/PopupController.h"
#include "View/Popups/RateAppPopup.h"
#include "View/Tutorial/TessarinUXInterfaceElement.h"
#include "View/Tutorial/UISpotlightController.h"
#include "framework/UserExperience/Sequence.h"
#include "framework/UserExperience/SequencePlayer.h"
#include "player/Screen.h"
#include "support/Pictures.h"
#include "support/SessionTest.h"
#include "support/Touches.h"

namespace Tessarin {
namespace {

using Aldoran::UserExperience::Director;
using Aldoran::UserExperience::Sequence;
using Aldoran::UserExperience::SequencePlayer;

// Guided sequences in the running game, with its own services.
class GuidedSessionTest : public SessionTest {
 protected:
  // Wraps the steps into the JSON of a whole sequence, such as {"_id": "Guide", "_steps": [...]}.
  // The id is inserted as it is, so it must not contain characters that JSON would need escaped.
  // The tests wait for the effects themselves, as the sequence goes on after this returns.
  void play(const std::string& steps, const std::string& id = "Guide") {
    auto& sequence = Asset::create<Sequence>(id);
    reflect::fillFields(sequence, Json::parse(R"({"_id": ")" + id + R"(", "_steps": )" + steps + "}"));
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
  // The other button of the same popup is not lit, so the player must not be able to reach it.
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

TEST_F(GuidedSessionTest, FreesWhoIsLeftInTheDark) {
  const auto isDark = [] { return services().spotlightController->IsSpotlightActive(); };
  services().goToController->GoToLocation({.location = "Challenges"});
  ASSERT_TRUE(waitUntil(&isIn<ChallengeState>, 10));
  wait(2);
  // The position is taken while the screen is still bright, because a button under the spotlight
  // can't be found any more. The later taps go to this stored point.
  const Vec2 back = player::Screen::findIconButton("arrow-left").value();
  // The first step darkens everything and the second waits for an element that doesn't exist yet,
  // so the sequence is stuck. It bears the id of a real lesson so that its completion can be asked
  // for.
  play(R"([{"ShowSpotlightOverlay": []},
           {"ShowSpotlightOverlay": ["Late"], "_waitForElementToBeActive": true}])",
       "FTUE_FirstReward");
  ASSERT_TRUE(waitUntil(isDark));
  tapAt(back);
  // One long frame must not count as time spent waiting in the dark. After it, another tap, the
  // back key and five more seconds still leave the screen dark.
  Loop::frame(10);  // He saw nothing of these ten seconds.
  tapAt(back);
  pressBackKey();
  wait(5);
  EXPECT_TRUE(isDark());

  log.expect("\"FTUE_FirstReward\" is given up");
  // This tap frees him at once, and the abandoned lesson counts as completed.
  tapAt(back);
  EXPECT_FALSE(isDark());
  EXPECT_TRUE(services().ftueController->IsSequenceCompleted("FTUE_FirstReward"));
  wait(1);
  EXPECT_TRUE(isIn<ChallengeState>()) << "a tap into the dark presses nothing below";
  pressBackKey();
  EXPECT_TRUE(waitUntil(&isIn<MissionSelectionState>, 5));
  // The element that the sequence was waiting for turns up after all. The screen must stay bright,
  // since the run has been given up.
  SceneObject::create("Late").add<TessarinUXInterfaceElement>().SetId("Late");
  wait(1);
  EXPECT_FALSE(isDark());
}

}  // namespace
}  // namespace Tessarin
