/*
 * Runs the login from launch to play against a test backend and checks what reaches that backend,
 * the attribution service and the screen. A test usually launches once to get a player, queues
 * refusals with backend.refuseNext, relaunches and compares the player it gets with the earlier
 * one. Refusals must be queued before the launch that is to meet them. Besides the player, the
 * tests count login requests with timesAsked, since a wrong path through the states can still end
 * in the right account.
 */
#include "State/Login/VantorLoginState.h"

#include "State/Login/LoginTest.h"
#include "State/Login/VantorAnonymousState.h"
#include "State/Login/VantorLoggedInState.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "engine/services/Attribution.h"
#include "framework/Vantor/API/Utils.h"

namespace Tessarin {
namespace {

using VantorLoginStateTest = LoginTest;

// Flattens the recorded events into strings that can be compared as a list. An event with values
// gets its registration method appended, as in "af_complete_registration vantor". An event that
// has values but lacks that key makes at() throw.
std::vector<std::string> attributionEvents() {
  std::vector<std::string> events;
  for (const Attribution::Event& event : phone<Attribution>().events)
    events.push_back(event.values.empty() ? event.name
                                          : event.name + " " + event.values.at("af_registration_method"));
  return events;
}

TEST_F(VantorLoginStateTest, InstallAndRegistrationAreToldOncePerInstallation) {
  const std::string guest = launchAndPlay();
  EXPECT_EQ(attributionEvents(), (std::vector<std::string>{"af_install", "af_complete_registration vantor",
                                                           "af_tutorial_completion"}));
  EXPECT_FALSE(helper().GetServerVersion().empty());

  // The second run finds the same guest, so install and registration must not be told again; only
  // the user id is passed on.
  relaunch();
  EXPECT_EQ(play(), guest);
  EXPECT_TRUE(attributionEvents().empty());
  EXPECT_EQ(phone<Attribution>().userId, guest);
}

TEST_F(VantorLoginStateTest, AFirstLoginWithAProviderRegistersWithThatOne) {
  // The remembered provider has to be set before the launch. The login then goes straight to it,
  // and the anonymous state is not entered at all.
  Device::preferences().setText("SettingsProviderId", "facebook");
  signInAsAnna();
  launchAndPlay();
  EXPECT_EQ(timesEntered("VantorAnonymousState"), 0);
  EXPECT_EQ(attributionEvents(), (std::vector<std::string>{"af_install", "af_complete_registration facebook",
                                                           "af_tutorial_completion"}));
  EXPECT_EQ(helper().GetLoggedInProviderKeys(), List<Text>{"facebook"});
  EXPECT_EQ(chosenProvider(), "");
}

TEST_F(VantorLoginStateTest, TheAnonymousPlayerAndTheAccountHaveAStoreEach) {
  launch();
  // Stops before the login is complete, so that both marks are written while the player is still
  // anonymous.
  ASSERT_TRUE(waitUntil(&isIn<VantorAnonymousState>));
  KeyValueStoreUtils::SetInt("Mark", 1);
  Device::preferences().setInt("AchievementsRefreshed", 1);
  ASSERT_TRUE(playUntil(&isIn<VantorLoggedInState>));
  EXPECT_FALSE(KeyValueStoreUtils::Exists("Mark"));
  // The default of -1 tells a value of 0 in the store from one that is missing.
  EXPECT_EQ(Device::preferences().getInt("AchievementsRefreshed", -1), 0);
}

TEST_F(VantorLoginStateTest, TheLoginAnnouncesTheContentThatIsAboutToBeDownloaded) {
  launchAndPlay();
  backend.documents().publish("1.0.0.2-1", {});
  relaunch();
  play();
  const std::vector<ServerRequest> all = server.requests();
  const auto login = std::ranges::find(all, "/auth/provider/vantor/login", &ServerRequest::path);
  ASSERT_NE(login, all.end());
  EXPECT_EQ(*login->headers.find("X-VANTOR-CONTENT-VERSION"), "1.0.0.2");
}

TEST_F(VantorLoginStateTest, AFailedContentCheckCanBeRepeatedAndSendsNoLogin) {
  const std::string guest = launchAndPlay();
  backend.refuseNext<API::Utils::GetAllAvailableVersions>(outage());
  relaunch();
  ASSERT_TRUE(playUntil(&asksToRetry));
  // That no login is sent can only be seen after giving it time to happen.
  wait(10);
  EXPECT_EQ(timesAsked(kGuestLogin), 0);
  EXPECT_EQ(play(), guest);
}

TEST_F(VantorLoginStateTest, AGuestWhoIsRefusedReadsItEachTimeAndGoesOn) {
  // Expects two failed tries, each with its own popup. Closing the first popup sends the second
  // request, so the count goes from 1 to 2; closing the second leads to the question whether to
  // retry. The two refusals queued by the caller are then used up, and the request after btn_Retry
  // succeeds.
  const auto readsIt = [this](const char* login) {
    for (int tries = 1; tries <= 2; ++tries) {
      ASSERT_TRUE(waitUntil([] { return shows("login_error_popup_desc"); }, 30));
      wait(1);
      EXPECT_FALSE(shows("serverError_title"));
      EXPECT_EQ(timesAsked(login), tries);
      ASSERT_TRUE(press("btn_Close"));
      wait(1);
    }
    ASSERT_TRUE(waitUntil(&asksToRetry, 30));
    ASSERT_TRUE(press("btn_Retry"));
  };
  for (int i = 0; i < 2; ++i) backend.refuseNext<API::Auth::GuestLogin>(outage());
  launch();
  // Play stops as soon as the first request is out, which leaves the popups to readsIt.
  ASSERT_TRUE(playUntil([&] { return timesAsked(kNewGuest) > 0; }));
  readsIt(kNewGuest);
  const std::string guest = play();

  for (int i = 0; i < 2; ++i) backend.refuseNext<API::Auth::LoginWithVantor>(outage());
  relaunch();
  ASSERT_TRUE(playUntil([&] { return timesAsked(kGuestLogin) > 0; }));
  readsIt(kGuestLogin);
  EXPECT_EQ(play(), guest);
}

TEST_F(VantorLoginStateTest, AFailedProviderDoesNotCostTheAccount) {
  const std::string anna = launchAsAnna();
  backend.refuseNext<API::Auth::LoginWithFacebook>(outage());
  relaunch();
  signInAsAnna();
  EXPECT_EQ(play(), anna);
  // One request to Facebook and no new guest: the account must be reached by another login than
  // these two.
  EXPECT_EQ(timesAsked(kFacebookLogin), 1);
  EXPECT_EQ(timesAsked(kNewGuest), 0);
}

TEST_F(VantorLoginStateTest, AGuestThatTheBackendHasDeletedBeginsAnew) {
  const std::string guest = launchAndPlay();
  // An answer of 410 means that the guest is gone for good. A different player follows without a
  // button being pressed.
  backend.refuseNext<API::Auth::LoginWithVantor>({410, {"GoneException", "gone", "deleted"}});
  relaunch();
  EXPECT_NE(play(), guest);
  EXPECT_TRUE(pressed.empty());
}

TEST_F(VantorLoginStateTest, ADisabledUserIsTriedOnlyOnceMore) {
  launchAsAnna();
  // More refusals are queued than should be used. Only two requests may arrive, so it is the game
  // that stops and not the supply of refusals that ends.
  for (int i = 0; i < 5; ++i)
    backend.refuseNext<API::Auth::LoginWithFacebook>(
        {401, {"UnauthorizedException", "authUserReset", "reset"}});
  relaunch();
  signInAsAnna();
  ASSERT_TRUE(waitUntil([] { return shows("login_error_popup_desc"); }));
  EXPECT_EQ(timesAsked(kFacebookLogin), 2);
  EXPECT_TRUE(playToTheEnd());
}

TEST_F(VantorLoginStateTest, AStateThatIsLeftTakesItsPopupAlongAndTriesNothingMore) {
  launchAsAnna();
  backend.refuseNext<API::Auth::LoginWithFacebook>(outage());
  relaunch();
  signInAsAnna();
  ASSERT_TRUE(waitUntil([] { return shows("login_error_popup_desc"); }));
  machine().SetTargetContext(ContextType::Reboot);  // the session stays
  // Long enough for a pending retry to show itself, if leaving the state had not ended it.
  wait(10);
  EXPECT_FALSE(shows("login_error_popup_desc") || asksToRetry());
  EXPECT_EQ(timesAsked(kGuestLogin), 0);
}

}  // namespace
}  // namespace Tessarin
