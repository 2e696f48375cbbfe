/*
 * Runs the pause screen inside a whole session, with this fixture in the place of the mission that
 * would answer its requests. The view doesn't open popups or leave the mission by itself: it
 * raises events, and the listeners added in SetUp() either carry them out or write them into
 * `story`. The tests tap the controls, wait for the animations and compare the story, and the
 * settings are also looked up in the stored preferences. TakeStory() empties the record, so each
 * comparison covers only what happened since the last one.
 */
#include "View/Mission/PauseView.h"

#include "Core/Sprites/MultiSourceSpriteController.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Tags/ObjectiveTemplate.h"
#include "GameData/Chapters.h"
#include "GameData/GameContent.h"
#include "State/SessionServices.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "View/Popups/InformationPopup.h"
#include "View/Popups/PopupController.h"
#include "View/Settings/LoginPopup.h"
#include "engine/audio/Audio.h"
#include "engine/canvas/Slider.h"
#include "engine/device/Preferences.h"
#include "support/Pictures.h"
#include "support/SessionTest.h"
#include "support/Touches.h"

namespace Tessarin {
namespace {

// In a session, with what a mission would tell the view.
class PauseViewTest : public SessionTest {
 protected:
  void SetUp() override {
    // Comes first because the lines below already use the session's services and views.
    SessionTest::SetUp();
    loadSessionViews({ViewType::Of<PauseView>(), ViewType::Of<LoginPopup>()});
    const GameContent& content = services().gameDefinitionDataController->GetGameContent();
    const Mission& mission = *content.TryGetMissionFromId("Mission_Harbour_02");
    PauseView& view = GetView();
    view.Initialize({.Mission = &mission,
                     .MissionDifficulty = &mission.difficulties.front(),
                     .MainObjectiveTemplate = _objective.get<ObjectiveTemplate>().get(),
                     .MissionBannerSpriteController = services().missionBannerSpriteController.get(),
                     .DevelopmentVersion = "Game 1.0",
                     .AppleAuthenticationProviderKey = "apple",
                     .IsLoginDisplayed = true});
    view.OnSettingsChanged.add(
        this, [this](const Text& name, const Text& value) { story += name + "=" + value + " "; });
    view.OnClose.add(this, [this] { story += "closed "; });
    view.OnGameAbandoned.add(this, [this] { story += "abandoned "; });
    view.OnLoginRequested.add(this, [this](const Text& provider) { story += "login " + provider + " "; });
    // As the mission answers it.
    view.OnRequestPopup.add(this, [](const PauseView::PopupRecord& popup) {
      // While the question is open the view may not ask for the back action. The listener for
      // closing allows it again after the popup has been cancelled, so the two have to stay a
      // pair.
      GetView().CanRequestBackAction = false;
      services().popupController->ShowPopup<InformationPopup>(popup);
    });
    view.OnRequestClosePopup.add(this, [](const PauseView::PopupRecord& popup) {
      EXPECT_TRUE(services().popupController->TryToCancelPopup(popup));
      GetView().CanRequestBackAction = true;
    });
    // The view is shown only after it has its data and its listeners, so nothing it raises on
    // opening is missed.
    services().sessionUI->ShowView<PauseView>();
    wait(0.5);
  }

  // Static, so the popup listeners can reach the view without capturing the fixture. The view is
  // looked up anew on each call.
  static PauseView& GetView() { return *Ref(services().sessionUI->FindView<PauseView>()); }
  static void TapPart(const char* name) { tap(*Ref(GetView().object().findChild(name))); }
  std::string TakeStory() { return std::exchange(story, {}); }

  std::string story;

 private:
  // The view is given a plain pointer to the template from this use, so the use belongs to the
  // fixture and not just to SetUp().
  const AssetUse _objective = AssetUse::of("world/objectives/Clear.json");
};

TEST_F(PauseViewTest, StoresAndTellsTheSettings) {
  const auto effects = [] { return KeyValueStoreUtils::GetInt(Constants::PlayerPrefStrings::SFXEnabled, 1); };
  savePictureIfAsked("played/PauseView");
  // The first tap turns the effects off and the second turns them on again, and the stored number
  // has to follow both times.
  for (const int expected : {0, 1}) {
    tap(*Ref(GetView().object().childAt("Panel/Columns/Settings/Effects/Track")));
    wait(0.3);
    EXPECT_EQ(effects(), expected);
  }
  tap(*Ref(GetView().object().childAt("Panel/Columns/Settings/Music/Track")));
  EXPECT_EQ(TakeStory(), "SFX Enabled=False SFX Enabled=True Music Enabled=False ");
  // The slider's value goes two ways at once: to the listener as text and into the preferences as
  // a number.
  GetView().object().findBelow<Slider>()->setValue(1);
  EXPECT_EQ(TakeStory(), "Quality=1 ");
  EXPECT_EQ(Device::preferences().getInt(Constants::PlayerPrefStrings::Quality), 1);
  TapPart("Play");
  wait(0.5);
  EXPECT_EQ(TakeStory(), "closed ");
}

TEST_F(PauseViewTest, LeavesTheMissionOnlyWhenThePlayerIsSure) {
  // Goes through asking and taking back twice, so a cancelled question must leave the view able to
  // ask again.
  for (int i = 0; i < 2; ++i) {
    TapPart("Quit");
    ASSERT_TRUE(waitUntil([] { return shows("abandonMission_desc"); }));
    wait(0.5);
    savePictureIfAsked("played/AbandonMission");
    // Back is requested of the pause view, not of the popup. It takes the question away through
    // OnRequestClosePopup, and the pause view itself has to stay open.
    EXPECT_TRUE(GetView().BackRequested(false));
    wait(0.5);
    EXPECT_FALSE(shows("abandonMission_desc"));
    EXPECT_TRUE(GetView().IsOpen());
  }
  TapPart("Quit");
  ASSERT_TRUE(waitUntil([] { return shows("abandonMission_desc"); }));
  ASSERT_TRUE(press("btn_AbandonMission"));
  wait(0.5);
  EXPECT_EQ(TakeStory(), "abandoned ") << "the requests that were taken back don't count";
}

TEST_F(PauseViewTest, PassesOnHowThePlayerLogsIn) {
  TapPart("Login");
  wait(0.5);
  auto* popup = services().sessionUI->FindView<LoginPopup>();
  ASSERT_TRUE(popup && popup->IsOpen());
  // Raises the popup's event directly, as a choice of this provider would. The pause view passes
  // the provider on and closes the popup.
  popup->OnLoginButtonClicked("apple");
  EXPECT_EQ(TakeStory(), "login apple ");
  wait(0.5);
  EXPECT_FALSE(popup->IsOpen());
  // Once closed, the popup must have no listeners left. If they stayed, opening it a second time
  // would report each login twice.
  EXPECT_EQ(popup->OnLoginButtonClicked.size() + popup->OnContinueButtonClicked.size(), 0);

  TapPart("Login");
  wait(0.5);
  ASSERT_TRUE(shows("login_desc")) << "it lies on top";
  // Back closes only the popup on top, and the pause view below remains open.
  EXPECT_TRUE(popup->BackRequested(false));
  wait(0.5);
  EXPECT_FALSE(popup->IsOpen());
  EXPECT_TRUE(GetView().IsOpen());
}

}  // namespace
}  // namespace Tessarin
