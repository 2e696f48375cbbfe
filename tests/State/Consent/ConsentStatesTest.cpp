/*
 * Plays the game against a test backend through the consent asked for before the login, the
 * mandatory one after it and an optional one. The tests refuse or replace server answers, press
 * the buttons on the screen, and then count requests and look at the acceptance kept on the
 * device. Relaunches and reboots in between show which of these steps are repeated and which are
 * remembered.
 */
#include "State/Consent/LocalConsentState.h"
#include "State/Consent/MandatoryConsentState.h"
#include "State/Consent/OptionalConsentState.h"
#include "State/Login/VantorLoggedInState.h"
#include "State/StartUp/RebootState.h"
#include "engine/device/Preferences.h"
#include "framework/Vantor/API/Consent.h"
#include "support/GameTest.h"
#include "support/Pictures.h"

namespace Tessarin {
namespace {

namespace API = backend::API;

constexpr const char* kFetch = "GET /consent/mandatory_gdpr";
constexpr const char* kAccept = "PUT /consent/mandatory_gdpr";
constexpr const char* kContinue = "btn_mandatory_gdpr_consent_continue";

class ConsentStatesTest : public GameTest {
 protected:
  // Counts occurrences of the text in the request bodies, not requests: one body that holds it
  // twice adds two. The search goes on one character after the last hit, so no hit is counted
  // again.
  std::ptrdiff_t stepEventsAfterRelaunch() {
    relaunch();  // which sends the events that are left
    EXPECT_TRUE(playToTheEnd());
    wait(5);
    std::ptrdiff_t count = 0;
    for (const ServerRequest& request : server.requests())
      for (std::size_t at = 0; (at = request.body.find("Intro Meta", at + 1)) != std::string::npos;) ++count;
    return count;
  }

  // An account that has not come through the tutorial on this device.
  void launchWithoutLocalAcceptance() {
    launch();
    ASSERT_TRUE(playUntil(&isIn<VantorLoggedInState>));
    // The login is done by now, so the question can only come from a state after it, where
    // refusing the update has an effect on the screen.
    Device::preferences().remove("ConsentAccepted_mandatory_gdpr");
  }
};

TEST_F(ConsentStatesTest, NobodyIsLoggedInBeforeTheConsentAndNobodyIsAskedTwice) {
  launch();
  ASSERT_TRUE(waitUntil(&asksForConsent));
  wait(10);
  EXPECT_TRUE(machine().IsAnonymousMode());
  EXPECT_EQ(timesAsked("POST /auth/login/guest"), 0);
  ASSERT_TRUE(press(kContinue));
  EXPECT_EQ(Device::preferences().getInt("ConsentAccepted_mandatory_gdpr"), 1);

  // The acceptance exists only on the device at this point. It has to reach the server after the
  // login without another press, which is why pressed stays empty while one PUT is counted.
  relaunch();  // before the login
  ASSERT_TRUE(playToTheEnd());
  EXPECT_TRUE(pressed.empty());
  EXPECT_EQ(timesAsked(kAccept), 1);

  // A relaunch starts the counts afresh: the acceptance counted once above is at 0 here, so the
  // third start fetches the record and sends nothing.
  EXPECT_EQ(stepEventsAfterRelaunch(), 1);
  EXPECT_EQ(timesAsked(kFetch), 1);
  EXPECT_EQ(timesAsked(kAccept), 0);
}

TEST_F(ConsentStatesTest, ARebootTakesTheScreenAway) {
  launch();
  ASSERT_TRUE(waitUntil(&asksForConsent));
  forget(forceReboot());
  EXPECT_TRUE(waitUntil([] { return !asksForConsent() && !isIn<LocalConsentState>(); }));
  EXPECT_FALSE(LocalConsentState::IsAcceptedOnDevice());
  EXPECT_TRUE(playToTheEnd());
}

TEST_F(ConsentStatesTest, AfterAFailureOnTheScreenTheButtonIsBack) {
  launchWithoutLocalAcceptance();
  backend.refuseNext<API::Consent::UpdateConsent>(backend::Refusal::ofInput("not now"));
  ASSERT_TRUE(press(kContinue));
  ASSERT_TRUE(press("btn_Close"));
  // Leaves time for an unwanted retry. The count of 1 shows that only another press on the screen
  // sends the acceptance again.
  wait(10);
  EXPECT_FALSE(asksToRetry());
  EXPECT_EQ(timesAsked(kAccept), 1);

  ASSERT_TRUE(press(kContinue));
  ASSERT_TRUE(playToTheEnd());
  wait(2);
  EXPECT_FALSE(asksForConsent());
  EXPECT_EQ(stepEventsAfterRelaunch(), 2);
}

TEST_F(ConsentStatesTest, AFailedFetchAndAFailedAcceptanceWithoutAScreenCanBeRepeated) {
  // Both refusals are set up before the launch and each is used up by one request, so the loop
  // meets the fetch first and the acceptance second.
  backend.refuseNext<API::Consent::FindOneConsent>(backend::Refusal::ofInput("not now"));
  backend.refuseNext<API::Consent::UpdateConsent>(backend::Refusal::ofInput("not now"));
  launch();
  for (const auto& [request, title, retry] : {std::tuple(kFetch, "consent_error_title", "btn_consent_retry"),
                                              {kAccept, "server_generic_error_title", "btn_Retry"}}) {
    ASSERT_TRUE(playUntil([&] { return timesAsked(request) > 0 && shows(title); })) << request;
    wait(10);
    savePictureIfAsked(title);
    EXPECT_EQ(timesAsked(request), 1);
    ASSERT_TRUE(press(retry));
  }
  EXPECT_TRUE(playToTheEnd());
  EXPECT_EQ(stepEventsAfterRelaunch(), 1);
}

TEST_F(ConsentStatesTest, AnAnswerThatLeavesTheRecordUnacceptedIsAFailure) {
  // The request itself succeeds here; only isGiven says that nothing was accepted, and this must
  // lead to the retry popup all the same.
  answerInstead(
      {{kAccept, responseOf(R"({"consentId": "mandatory_gdpr", "isGiven": false, "updatedDate": 1})")}});
  launch();
  ASSERT_TRUE(playUntil(&asksToRetry));
  intercept({});
  EXPECT_TRUE(playToTheEnd());
}

struct AsksForNonsense : TessarinStateBase {
  Transition GetTransition() override {
    // Has to be checked first: the retry asks for a reboot, and without this branch the machine
    // would be led back into the consent instead.
    if (GetTessarinStateMachine().GetTargetContext().Type == ContextType::Reboot)
      return Transition::Sibling<RebootState>();
    return Transition::InnerEntry<MandatoryConsentState>({"nonsense"});
  }
};

TEST_F(ConsentStatesTest, WithoutAMandatoryRecordNobodyPassesAndARetryReboots) {
  log.expect("doesn't define the mandatory consent 'nonsense'");
  launch();
  ASSERT_TRUE(playToTheEnd());
  enter<AsksForNonsense>();
  wait(10);
  EXPECT_TRUE(isIn<MandatoryConsentState>());
  ASSERT_TRUE(press("btn_Retry"));
  EXPECT_TRUE(waitUntil(&isIn<VantorLoggedInState>));
}

struct Next : TessarinStateBase {};
struct AsksForTracking : TessarinStateBase {
  Transition GetTransition() override {
    return Transition::InnerEntry<OptionalConsentState<Next>>({"tracking_consent"});
  }
};

TEST_F(ConsentStatesTest, AnOptionalConsentIsAskedForEveryTime) {
  launch();
  ASSERT_TRUE(playToTheEnd());
  for (int time = 0; time < 2; ++time) {
    enter<AsksForTracking>();
    ASSERT_TRUE(waitUntil([] { return shows("tracking_consent_consent_refused"); }));
    ASSERT_TRUE(press("btn_tracking_consent_consent_continue"));
    ASSERT_TRUE(waitUntil(&isIn<Next>));
    wait(2);
    EXPECT_FALSE(shows("tracking_consent_consent_title"));
  }
  // The screen was shown and answered in both rounds, yet only one of the two answers was sent.
  EXPECT_EQ(timesAsked("PUT /consent/tracking_consent"), 1);
}

}  // namespace
}  // namespace Tessarin
