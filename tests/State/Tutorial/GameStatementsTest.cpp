/*
 * Plays sequence steps and evaluates conditions, both written as JSON, against the services of a
 * launched session. Steps and conditions find those services through the stage's director, so a
 * service has to be registered there before anything that asks for it is played or evaluated. The
 * step tests play a list and then look at the stage's last run to see whether it is done or still
 * waiting for the player. The conditions are evaluated directly, without a sequence around them.
 */
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/AchievementDataController.h"
#include "Data/Player/MissionHistoryDataController.h"
#include "Data/Player/UnlockablesDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/UserDataUtils.h"
#include "State/Login/LoginTest.h"
#include "State/MissionSetup/MissionSetupController.h"
#include "State/Navigation/GoToController.h"
#include "State/Sequences/DialogManager.h"
#include "State/Session/VantorFeaturesStatusMonitor.h"
#include "State/Store/StoreController.h"
#include "State/Tutorial/FTUEController.h"
#include "State/Tutorial/TessarinBaseCondition.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "Utilities/Tasks/AsyncExtensions.h"
#include "View/StartUp/AgeSelectionView.h"
#include "View/TessarinSessionUISubsystem.h"
#include "engine/canvas/Slider.h"
#include "engine/reflection/Records.h"
#include "framework/Vantor/Wallet/VantorWallet.h"
#include "support/SequenceStage.h"
#include "support/Touches.h"

namespace Tessarin {
namespace {

using Aldoran::UserExperience::SequenceStage;

// Plays steps of the game's own in a session that has gone the whole way of the start-up.
class GameStatementsTest : public LoginTest {
 protected:
  // The session has to run before the stage is filled, because the registered services belong to
  // it. That is why the stage is optional and is only created after the launch.
  void SetUp() override {
    launchAndPlay();
    stage.emplace();
    for (const Ref<Tracked>& service : std::initializer_list<Ref<Tracked>>{
             &machine(), services().goToController.get(), services().sessionUI->GetViewController().get(),
             services().ftueController.get()})
      stage->director->RegisterDependency(service);
  }
  void Play(const std::string& steps) { stage->Play(steps); }
  // Gives the steps a second to finish before asking, so false means that the run is still waiting
  // after that time.
  bool IsOver() {
    wait(1);
    return stage->lastRun->done();
  }
  // Setting the feature changes the backend alone. The session learns of it through the update,
  // which is awaited so that what is played next already meets the new value.
  void Switch(const char* feature, bool isOn) {
    backend.setFeature(feature, isOn);
    EXPECT_TRUE(waitFor(services().vantorFeaturesStatusMonitor->UpdateVantorFeaturesStatus()));
  }

  std::optional<SequenceStage> stage;
};

TEST_F(GameStatementsTest, AGoToLeadsOnInTheSameFrame) {
  Play(R"([{"GoTo": "Shop", "_focus": "Coins"}])");
  EXPECT_EQ(machine().GetTargetContext().Type, ContextType::Shop);
  EXPECT_EQ(machine().GetTargetContext().Focus, "Coins");
  // Asks the run directly, since IsOver() would let a second pass and hide a step that ends too
  // late.
  EXPECT_TRUE(stage->lastRun->done());
}

TEST_F(GameStatementsTest, TheAgeGateStaysUntilThePlayerIsOldEnough) {
  ASSERT_TRUE(
      waitFor(ToTask(services().sessionUI->LoadViews({Aldoran::UI::ViewType::Of<AgeSelectionView>()}))));
  const std::string steps = R"(["OpenAgeGate"])";
  Switch("ageGate", false);
  Play(steps);
  EXPECT_TRUE(IsOver()) << "it is switched off";

  Switch("ageGate", true);
  Play(steps);
  Slider& slider =
      *services().sessionUI->FindView<AgeSelectionView>()->object().findBelow<Slider>(Search::All);
  // The limit lies between 12 and 13. With 12 a notice appears, the next btn_OK dismisses it and
  // the step goes on waiting; with 13 the step ends and the age is stored.
  slider.setValue(12);
  ASSERT_TRUE(press("btn_OK"));
  ASSERT_TRUE(waitUntil([] { return shows("ageGate_invalidAge_popup_title"); }, 5));
  ASSERT_TRUE(press("btn_OK"));
  EXPECT_FALSE(IsOver());
  slider.setValue(13);
  ASSERT_TRUE(press("btn_OK"));
  EXPECT_TRUE(IsOver());
  EXPECT_FALSE(shows("ageGate_popup_title"));
  EXPECT_EQ(KeyValueStoreUtils::GetInt(Constants::PlayerPrefStrings::kPlayerAge, 0), 13);
  // The feature is still on and nothing is pressed this time, so the step has to end by itself now
  // that an age of 13 is stored.
  Play(steps);
  EXPECT_TRUE(IsOver());
}

TEST_F(GameStatementsTest, AGuestIsOfferedToSignInUntilItWorksOrHeGoesOn) {
  const std::string steps = R"(["OpenLoginPopup"])";
  Play(steps);
  ASSERT_TRUE(press("btn_LoginFacebook"));  // He closes the provider's dialogue.
  ASSERT_TRUE(press("btn_Close"));
  wait(1);
  // Neither the abandoned sign-in nor btn_Close ends the step. It takes btn_LoginGuest or, further
  // below, a sign-in that works.
  EXPECT_FALSE(IsOver());
  ASSERT_TRUE(press("btn_LoginGuest"));
  EXPECT_TRUE(IsOver());
  EXPECT_FALSE(shows("login_title"));

  signInAsAnna();
  Play(steps);
  ASSERT_TRUE(press("btn_LoginFacebook"));
  ASSERT_TRUE(waitUntil([&] { return stage->lastRun->done(); }, 10));
  wait(1);
  EXPECT_FALSE(shows("login_title"));
  Play(steps);
  EXPECT_TRUE(stage->lastRun->done()) << "he has an account now";
}

TEST_F(GameStatementsTest, ALineStaysWhileTheSequenceGoesOn) {
  // Showing the line doesn't hold up the sequence, so the three seconds run while it is visible.
  // The checks fall at about 2 and 4 seconds, one on each side of the moment when it is closed.
  Play(R"([{"ShowSmallDialog": "tutorial_move", "_actorId": "Hero_Teo", "_position": "TopRight"},
           {"WaitForSeconds": 3}, "CloseCurrentDialog"])");
  wait(2);
  EXPECT_TRUE(shows("tutorial_move"));
  EXPECT_TRUE(services().dialogManager->IsPlayingDialog());
  wait(2);
  EXPECT_FALSE(shows("tutorial_move"));
  EXPECT_TRUE(stage->lastRun->done());
}

TEST_F(GameStatementsTest, ConditionsAskTheSessionsServices) {
  UserDataController& userData = *services().userDataController;
  // The conditions below need more services than SetUp() has registered for the steps.
  for (const Ref<Tracked>& service : std::initializer_list<Ref<Tracked>>{
           &userData.GetWallet(), &userData.GetMissionHistoryDataController(),
           &userData.GetAchievementDataController(), services().storeController.get()})
    stage->director->RegisterDependency(service);
  // Builds the condition from its JSON and evaluates it at once. The cast is to a reference, so a
  // condition of another kind throws instead of passing for false.
  const auto isTrue = [&](const std::string& json) {
    const auto condition = reflect::fromJson<Aldoran::UserExperience::Condition>(Json::parse(json));
    return dynamic_cast<const TessarinBaseCondition&>(*condition).Evaluate(*stage->director);
  };

  // The balance is read rather than assumed, which keeps the test independent of what a new player
  // owns. The limit is inclusive: with 500 coins, 500 are enough and 501 are not.
  const std::int32_t coins = UserDataUtils::GetForeseenBalance(userData.GetWallet(), "SC");
  const auto hasCoins = [&](std::int32_t amount) {
    return isTrue(
        format(R"({{"HasEnoughCurrency": [{{"CurrencyId": "SC", "CurrencyAmount": {0}}}]}})", amount));
  };
  EXPECT_TRUE(hasCoins(coins));
  EXPECT_FALSE(hasCoins(coins + 1));

  Switch("ageGate", false);
  EXPECT_FALSE(isTrue(R"({"IsFeatureEnabled": "ageGate"})"));
  Switch("ageGate", true);
  EXPECT_TRUE(isTrue(R"({"IsFeatureEnabled": "ageGate"})"));

  const auto& offers = services().storeController->GetStoreOffers();
  // Takes whichever offer is available now, so no offer id has to be fixed here. The assertion
  // guards the access to its key below.
  const auto shown = std::ranges::find_if(offers, [](const auto& entry) {
    return services().storeController->IsStoreOfferAvailable(*entry.value);
  });
  ASSERT_NE(shown, offers.end());
  EXPECT_TRUE(isTrue(R"({"IsStoreOfferAvailable": ")" + shown->key + "\"}"));
  EXPECT_FALSE(isTrue(R"({"IsStoreOfferAvailable": "nothing"})"));

  EXPECT_TRUE(isTrue(R"({"IsViewOpen": "WorldMapCenterView"})"));
  EXPECT_FALSE(isTrue(R"({"IsViewOpen": "ShopView"})"));

  MissionSetupController lineUp;
  lineUp.Setup(services().gameDefinitionDataController, services().userDataController, MissionType::Story, 2);
  // Slots count from zero: slot 0 stays empty, slot 1 holds the raptor and slot 2 lies beyond the
  // list. The table at the end expects false, true and false for them.
  lineUp.SetSelectedCompanions({nullptr, userData.GetOwnedCharacters().find("Dino_Raptor")});
  stage->director->RegisterDependency(&lineUp);

  const char* isRankUpNeedless = R"("SetRankUpDinoSequenceToCompleted")";
  EXPECT_FALSE(isTrue(isRankUpNeedless));
  // This is a copy, so the new rank stays unknown to the session until PredictData() hands it
  // over. Only then may the condition turn from false to true.
  CharacterSplinteredState raptor = userData.GetOwnedCharacters().at("Dino_Raptor");
  raptor.data.rank = 2;
  userData.GetUnlockablesDataController().PredictData(raptor);
  EXPECT_TRUE(isTrue(isRankUpNeedless));

  // AreSequencesCompleted wants the whole list to be completed: an empty list is true, and one
  // open lesson among two makes it false. The JSON is added to the message because it alone tells
  // which row has failed.
  for (const auto& [json, expected] : std::initializer_list<std::pair<const char*, bool>>{
           {R"({"AreSequencesCompleted": []})", true},
           {R"({"AreSequencesCompleted": ["FTUE_Landing"]})", true},
           {R"({"AreSequencesCompleted": ["FTUE_Landing", "FTUE_RankUp"]})", false},
           {R"("AreSquadMissionsEnabled")", true},
           {R"({"IsMissionCompleted": "Mission_Harbour_01"})", false},
           {R"({"ShouldSquadMissionsBeLocked": "Mission_Harbour_01"})", true},
           {R"({"IsAchievementClaimable": "nothing"})", false},
           {R"({"HasAnyDinosaurSelectedInSlot": 0})", false},
           {R"({"HasAnyDinosaurSelectedInSlot": 1})", true},
           {R"({"HasAnyDinosaurSelectedInSlot": 2})", false},
           {R"({"IsDinosaurSelected": "Dino_Raptor"})", true},
           {R"({"IsDinosaurSelected": ""})", false},
           {R"({"IsHero": "Free"})", false}})
    EXPECT_EQ(isTrue(json), expected) << json;
}

}  // namespace
}  // namespace Tessarin
