/*
 * Checks what the program does between its launch and the first session: the splash, the settings
 * for the whole program, the steps taken out of the frame loop, and the question about tracking.
 * The tests launch, let frames go by, and then look at the application's objects, the loop and the
 * simulated phone, whose services are changed where a trouble or a question is wanted.
 */
#include "Application/TessarinApplication.h"

#include "Application/TessarinSession.h"
#include "Core/Sound/AudioUtils.h"
#include "Data/Quality/TessarinQualitySettingsManager.h"
#include "State/StartUp/RootState.h"
#include "State/Tracking/AdTrackingConsent.h"
#include "View/StartUp/TrackingConsentView.h"
#include "View/TessarinPersistentUISubsystem.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/services/Attribution.h"
#include "engine/services/CrashReporting.h"
#include "engine/services/Phone.h"
#include "support/GameTest.h"

namespace Tessarin {
namespace {

class TessarinApplicationTest : public GameTest {
 protected:
  static TessarinApplication& application() { return TessarinApplication::Instance(); }
  // Steps form a tree, so a step counts as present when it is the given one or lies at any depth
  // below it. The parts are tested before use, as a step may have none.
  static bool hasStep(const LoopStep& step, LoopPlace type) {
    return step.type == type ||
           (step.parts && std::ranges::any_of(*step.parts, [&](auto& part) { return hasStep(part, type); }));
  }
};

TEST_F(TessarinApplicationTest, TheSplashStaysUntilTheFirstSessionIsReady) {
  launch();
  ASSERT_TRUE(waitUntil([] { return TessarinApplication::GetSession() != nullptr; }));
  // Held as a Ref, so that it can still be asked about after the splash has been destroyed.
  const Ref splash = application().GetFakeSplashScreenView();
  ASSERT_TRUE(splash && splash->activeSelf());
  EXPECT_TRUE(AudioUtils::IsInstantiated());
  EXPECT_TRUE(TessarinQualitySettingsManager::Instance().HasQualitySettingsManager());
  EXPECT_TRUE(Input::multiTouch);
  EXPECT_FLOAT_EQ(Loop::fixedStep, 0.05f);

  ASSERT_TRUE(waitUntil(&isIn<RootState>));
  EXPECT_FALSE(splash);
  EXPECT_EQ(Scenes::active().name(), "Empty");
  EXPECT_FALSE(phone<Attribution>().consentTimeout);
}

TEST_F(TessarinApplicationTest, TheFrameLosesTheStepsThatTheGameHasNoUseFor) {
  launch();
  frames();
  for (const LoopPlace step : {LoopPlace::Physics2DFixedStep, LoopPlace::Physics2DPreStep,
                               LoopPlace::MouseEvents, LoopPlace::Physics2DLateStep}) {
    // The default loop must have the step, or its absence from the changed loop would prove
    // nothing.
    EXPECT_TRUE(hasStep(Loop::defaultSteps(), step));
    EXPECT_FALSE(hasStep(Loop::steps(), step));
  }
  EXPECT_TRUE(hasStep(Loop::steps(), LoopPlace::BodyMovement));
}

TEST_F(TessarinApplicationTest, ItBootsWithoutCrashReports) {
  phone<CrashReporting>().available = false;
  launch();
  EXPECT_TRUE(waitUntil(&isIn<RootState>));

  relaunch();
  phone<CrashReporting>().error = "the check has crashed";
  log.expect("the check has crashed");
  EXPECT_TRUE(waitUntil(&isIn<RootState>));
}

TEST_F(TessarinApplicationTest, WhereThePhoneAsksAboutTrackingThePlayerIsToldFirst) {
  TrackingPrompt& prompt = phone<TrackingPrompt>();
  prompt = {.status = TrackingConsentStatus::NotDetermined, .answer = TrackingConsentStatus::Denied};
  launch();
  wait(5);
  const Ref view = application().GetUI()->FindView<TrackingConsentView>();
  const Ref splash = application().GetFakeSplashScreenView();
  EXPECT_TRUE(view->IsOpen());
  EXPECT_FALSE(splash->activeSelf());
  // Still undecided: the phone's own question has to wait until the player has gone on from the
  // view, which playUntil() does for him below.
  EXPECT_EQ(prompt.status, TrackingConsentStatus::NotDetermined);
  ASSERT_FALSE(TessarinApplication::GetSession());

  ASSERT_TRUE(playUntil([] { return TessarinApplication::GetSession() != nullptr; }));
  EXPECT_FALSE(view->IsOpen());
  EXPECT_TRUE(splash->activeSelf());
  EXPECT_EQ(AdTrackingConsent::GetAuthorizationStatus(), TrackingConsentStatus::Denied);
}

}  // namespace
}  // namespace Tessarin
