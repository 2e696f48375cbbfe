/*
 * Plays stories about accounts in a whole game: linking a provider, switching to the account it
 * belongs to, logging out, and starts whose logins fail. Many begin with launchAsAnna, which links
 * Anna to Facebook, or with launchAsGuestWhoIsAnna, which then logs her out and plays on as a new
 * guest. The tests make the backend refuse chosen requests, one for each refuseNext, and compare
 * the id of the account used afterwards with anna or guest. Reboots are counted from the states
 * entered, so those are cleared before a reboot is awaited.
 */
#include "State/Login/LoginTest.h"
#include "State/Mission/PlayingMissionState.h"
#include "State/Tutorial/FTUEController.h"
#include "backend/game/Missions.h"
#include "backend/game/Player.h"
#include "engine/device/Files.h"
#include "engine/services/GoogleAccounts.h"
#include "player/Screen.h"
#include "support/Pictures.h"
#include "support/Touches.h"

namespace Tessarin {
namespace {

using Aldoran::Vantor::Login::LoginState;
using Aldoran::Vantor::Login::UnlinkResultState;

class VantorLoginHelperTest : public LoginTest {
 protected:
  static LoginState loginState() { return helper().GetVantorLogin().GetState(); }
  std::ptrdiff_t reboots() const { return timesEntered("RebootState"); }
  std::string playAfterReboot() {
    // play() alone could return the account still in use before the reboot, so the reboot is
    // awaited first.
    EXPECT_TRUE(waitUntil([this] { return reboots() > 0; }));
    return play();
  }

  // Anna has an account, has left it, and now plays as a new guest.
  void launchAsGuestWhoIsAnna() {
    anna = launchAsAnna();
    guest = logOutAndPlay();
    ASSERT_NE(guest, anna);
    // The logout has just caused a reboot; once cleared, reboots() counts only those that come
    // later.
    enteredStates.clear();
  }
  std::string logOutAndPlay() {
    enteredStates.clear();
    // With true the player isn't asked; with false a popup wants a button pressed first.
    forget(helper().Logout(true));
    return playAfterReboot();
  }
  void switchToAnna() {
    forget(helper().LinkProvider("facebook", true));
    ASSERT_TRUE(press("btn_ChangeAccount"));
  }
  // For a new player, who can't pause before he has been taught.
  void pauseTheFirstMission() {
    const auto isBeingTaught = [] { return services().ftueController->IsFTUECallToActionShowing(); };
    // Waits for the hint to come and then to go; checking only for its absence would pass before
    // it has appeared.
    ASSERT_TRUE(playUntil([&] { return isIn<PlayingMissionState>() && isBeingTaught(); }));
    ASSERT_TRUE(playUntil([&] { return !isBeingTaught(); }));
    tapAt(*player::Screen::findIconButton("pause"));
    wait(1);
    ASSERT_TRUE(shows("pause_title"));
  }
  std::string anna, guest;
};

TEST_F(VantorLoginHelperTest, AfterALogoutTheChosenProviderAndTheHistoryTellWhetherALoginIsTheFirst) {
  launchAndPlay();
  EXPECT_FALSE(helper().IsFirstLogin());
  ASSERT_TRUE(resultOf(helper().GetVantorLogin().Logout(false)));
  // With apple chosen the login isn't the first. With vantor, which logs guests in, the history
  // decides: not the first while it is there, the first once it is cleared.
  const auto isFirstWith = [](const char* chosen) {
    Device::preferences().setText("SettingsProviderId", chosen);
    return helper().IsFirstLogin();
  };
  EXPECT_TRUE(isFirstWith(""));
  EXPECT_FALSE(isFirstWith("apple"));
  EXPECT_FALSE(isFirstWith("vantor"));
  helper().GetVantorLogin().ClearHistory();
  EXPECT_TRUE(isFirstWith("vantor"));
}

TEST_F(VantorLoginHelperTest, LinkedProvidersAreListedByTheBackendsNames) {
  launchAsAnna();
  const Text token = backend::SocialToken{"google", "anna", Clock::utcNow().addDays(1)}.toText();
  phone<GoogleAccounts>().choice = {.Id = "anna", .IdToken = token, .ServerAuthCode = token};
  EXPECT_EQ(resultOf(helper().LinkProvider("googlesignin", true)), LinkResultState::Success);
  EXPECT_EQ(helper().GetLoggedInProviderKeys(), (List<Text>{"facebook", "google"}));
  EXPECT_EQ(loginState(), LoginState::LoggedIn);
}

TEST_F(VantorLoginHelperTest, AFailedLinkIsToldAndUndoesTheSignIn) {
  launchAndPlay();
  signInAsAnna();
  backend.refuseNext<API::Auth::LinkFacebook>(outage());
  // The refusal holds for one request, so facebook must come first to use it up; nobody fails for
  // want of a link service.
  for (const auto& [key, result] : {std::pair("facebook", LinkResultState::ErrorUnknown),
                                    std::pair("nobody", LinkResultState::ErrorNoLinkService)}) {
    const auto link = helper().LinkProvider(key, true);
    ASSERT_TRUE(press("btn_Close"));
    EXPECT_EQ(resultOf(link), result);
  }
  EXPECT_FALSE(phone<FacebookAccounts>().accessToken());
  EXPECT_EQ(loginState(), LoginState::LoggedIn);
}

TEST_F(VantorLoginHelperTest, TheAccountOfAProviderIsSwitchedToOnlyWhenThePlayerAgrees) {
  launchAsGuestWhoIsAnna();
  const auto declined = helper().LinkProvider("facebook", true);
  ASSERT_TRUE(waitUntil([] { return shows("mandatory_gdpr_LogIn_accountSync_guest_desc"); }));
  wait(1);
  savePictureIfAsked("SwitchAccounts");
  ASSERT_TRUE(press("btn_Cancel"));
  EXPECT_EQ(resultOf(declined), LinkResultState::Cancelled);
  EXPECT_FALSE(phone<FacebookAccounts>().accessToken());

  const auto agreed = helper().LinkProvider("facebook", true);
  ASSERT_TRUE(press("btn_ChangeAccount"));
  EXPECT_EQ(playAfterReboot(), anna);
  // The link itself has failed even though the switch worked: the token belongs to Anna's account,
  // not to the guest's.
  EXPECT_EQ(resultOf(agreed), LinkResultState::ErrorTokenAlreadyUsed);
  EXPECT_EQ(chosenProvider(), "");
}

TEST_F(VantorLoginHelperTest, ASwitchWhoseLogoutFailsLeavesEverythingAsItWas) {
  launchAsGuestWhoIsAnna();
  backend.refuseNext<API::Me::Logout>(outage());
  const auto link = helper().LinkProvider("facebook", true);
  ASSERT_TRUE(press("btn_ChangeAccount"));
  ASSERT_TRUE(playUntil([] { return shows("login_error_popup_desc"); }));
  ASSERT_TRUE(playUntil([&] { return link.done(); }));
  EXPECT_EQ(reboots(), 0);

  relaunch();
  // Signed in as Anna, the game could land in her account if the failed switch had left a trace.
  signInAsAnna();
  EXPECT_EQ(play(), guest);
}

TEST_F(VantorLoginHelperTest, ASwitchOutlastsAStartWithoutALogin) {
  launchAsGuestWhoIsAnna();
  backend.refuseNext<API::Auth::LoginWithFacebook>(outage());
  // With the way back to the guest refused too, the start has no login at all and asks to retry.
  // The wish to switch has to survive that and the relaunch.
  backend.refuseNext<API::Auth::LoginWithVantor>(outage());
  switchToAnna();
  ASSERT_TRUE(playUntil(&asksToRetry));

  relaunch();
  signInAsAnna();
  EXPECT_EQ(play(), anna);
}

TEST_F(VantorLoginHelperTest, ASwitchWhoseProviderFailsLeadsBackToTheAccountBefore) {
  launchAsGuestWhoIsAnna();
  // Only Facebook refuses this time, so the start can log the guest in with vantor and no retry is
  // needed.
  backend.refuseNext<API::Auth::LoginWithFacebook>(outage());
  switchToAnna();
  EXPECT_EQ(playAfterReboot(), guest);
  EXPECT_EQ(chosenProvider(), "");
}

TEST_F(VantorLoginHelperTest, ASwitchToADisabledAccountDoesNotCostTheGuest) {
  launchAsGuestWhoIsAnna();
  // Two refusals, so that a second attempt with Facebook would fail as well.
  for (int i = 0; i < 2; ++i)
    backend.refuseNext<API::Auth::LoginWithFacebook>(
        {401, {"UnauthorizedException", "authUserReset", "reset"}});
  switchToAnna();
  EXPECT_EQ(playAfterReboot(), guest);
}

TEST_F(VantorLoginHelperTest, ADeletedAccountGivesWayToTheGuestBeforeIt) {
  launchAsGuestWhoIsAnna();
  switchToAnna();
  ASSERT_EQ(playAfterReboot(), anna);
  // Unlinked, Anna can be reached only as a guest, with vantor. That makes two known guests, and
  // when the backend calls her gone, the one before takes over.
  resultOf(helper().UnlinkProvider("facebook", true));
  relaunch();
  ASSERT_EQ(play(), anna);  // as a guest

  backend.refuseNext<API::Auth::LoginWithVantor>({410, {"GoneException", "gone", "deleted"}});
  relaunch();
  EXPECT_EQ(play(), guest);
}

TEST_F(VantorLoginHelperTest, ALinkDoesNotCostAnotherGuestHisAccount) {
  launchAsGuestWhoIsAnna();
  switchToAnna();
  ASSERT_EQ(playAfterReboot(), anna);
  // Makes the start log Anna in with vantor, so she is linked again from a guest's login below.
  // The logout must then lead to the earlier guest and not to a new one.
  backend.refuseNext<API::Auth::LoginWithFacebook>(outage());
  relaunch();
  signInAsAnna();
  ASSERT_EQ(play(), anna);  // as a guest

  ASSERT_EQ(resultOf(helper().LinkProvider("facebook", true)), LinkResultState::Success);
  EXPECT_EQ(logOutAndPlay(), guest);
}

TEST_F(VantorLoginHelperTest, OneFailedLoginOfItsProviderDoesNotMakeAnAccountAGuest) {
  anna = launchAsAnna();
  backend.refuseNext<API::Auth::LoginWithFacebook>(outage());
  relaunch();
  signInAsAnna();
  ASSERT_EQ(play(), anna);
  ASSERT_EQ(timesAsked(kGuestLogin), 1);
  // Anna came in with vantor here, yet the history must keep facebook as her provider, or the
  // logout at the end would lead back to her as to a guest.
  resultOf(helper().GetVantorLogin().RefreshLoginToken());
  EXPECT_EQ(helper().GetVantorLogin().GetLoginData().SortedHistory.front().Value.ProviderKey, "facebook");

  relaunch();
  signInAsAnna();
  EXPECT_EQ(play(), anna);
  EXPECT_EQ(timesAsked(kFacebookLogin), 1);
  EXPECT_NE(logOutAndPlay(), anna);
}

TEST_F(VantorLoginHelperTest, AGuestOutlastsACutInThePreferences) {
  guest = launchAndPlay();
  // A game still running could write the file again over the cut one.
  quit();
  const std::string path = Device::facts().persistentFolder + "/preferences.json", stored = Files::read(path);
  Files::write(path, stored.substr(0, stored.size() / 2));
  EXPECT_EQ(launchAndPlay(), guest);
}

TEST_F(VantorLoginHelperTest, ProgressThatIsFoundIsTakenWithoutAReboot) {
  launchAsGuestWhoIsAnna();
  // With false, the progress found is offered with btn_Continue and the account is changed in
  // place, while a switch after true goes through a reboot.
  const auto link = helper().LinkProvider("facebook", false);
  ASSERT_TRUE(press("btn_Continue"));
  EXPECT_EQ(resultOf(link), LinkResultState::Success);
  EXPECT_EQ(helper().GetVantorUserId(), anna);
  EXPECT_EQ(reboots(), 0);
}

TEST_F(VantorLoginHelperTest, AnAccountOutlastsTheUnlinkOfItsProvider) {
  anna = launchAsAnna();
  const auto declined = helper().UnlinkProvider("facebook", false);
  ASSERT_TRUE(press("btn_Cancel"));
  EXPECT_EQ(resultOf(declined), UnlinkResultState::ErrorUnknown);
  EXPECT_THROW(resultOf(helper().UnlinkProvider("vantor", true)), ArgumentError);

  const auto agreed = helper().UnlinkProvider("facebook", false);
  ASSERT_TRUE(press("btn_Unlink"));
  EXPECT_EQ(resultOf(agreed), UnlinkResultState::Success);
  relaunch();
  EXPECT_EQ(play(), anna);
  EXPECT_TRUE(pressed.empty());
}

// The unlink leaves nothing to refresh the login with, so the first request that needs it forces a logout.
TEST_F(VantorLoginHelperTest, AnAccountWithoutAProviderOutlastsALogout) {
  anna = launchAsAnna();
  resultOf(helper().UnlinkProvider("facebook", true));
  forget(helper().ForceLogout());
  EXPECT_EQ(playAfterReboot(), anna);
}

TEST_F(VantorLoginHelperTest, ARefreshThatFailsDoesNotCostTheAccount) {
  anna = launchAsAnna();
  // The invalid token forces a refresh, the refused Facebook login makes it fail, and that ends in
  // a reboot. Each refusal holds once, so the start after it can log Anna in again.
  backend.refuseNext<API::Me::Me>({403, {"ForbiddenException", "invalidToken", "expired"}});
  backend.refuseNext<API::Auth::LoginWithFacebook>(outage());
  const auto request = helper().GetVantorLogin().CreateRequest<API::Me::Me>();
  forget(request->Send());
  EXPECT_EQ(playAfterReboot(), anna);
}

TEST_F(VantorLoginHelperTest, TheFirstMissionOffersASignInOnlyToWhoHasAnAccount) {
  anna = launchAsAnna();
  skipsTheTutorialMission = false;
  relaunch();
  // This person has no account yet, so the start creates one, and a new player begins with the
  // first mission.
  phone<FacebookAccounts>().choice = {
      .accessToken = backend::SocialToken{"facebook", "somebody", Clock::utcNow().addDays(1)}.toText()};
  // A failed assertion only leaves the helper, so this macro is needed to end the test as well.
  ASSERT_NO_FATAL_FAILURE(pauseTheFirstMission());
  const std::string somebody = userId();
  EXPECT_NE(somebody, anna);
  EXPECT_TRUE(shows("btn_Login"));

  backend.withPlayer(
      somebody, [](backend::game::Player& player) { backend::game::markAsWon(player, "Mission_Tutorial"); });
  relaunch();
  EXPECT_EQ(play(), somebody);
  EXPECT_EQ(timesEntered("LaunchFTUEMissionState"), 0) << "once is enough";

  forget(helper().Logout(false));
  ASSERT_TRUE(waitUntil([] { return shows("logout_popup_desc"); }));
  wait(2);  // The loading screen fades out above it.
  savePictureIfAsked("SignOut");
  ASSERT_TRUE(press("btn_Logout"));
  ASSERT_TRUE(waitUntil([this] { return reboots() > 0; }));
  ASSERT_NO_FATAL_FAILURE(pauseTheFirstMission());
  savePictureIfAsked("PauseWithoutAccount");
  EXPECT_FALSE(shows("btn_Login"));
}

TEST_F(VantorLoginHelperTest, ADeclinedOrFailedLogoutStaysButAForcedOneGoesOn) {
  anna = launchAsAnna();
  const Task<> declined = helper().Logout(false);
  ASSERT_TRUE(press("btn_Cancel"));
  resultOf(declined);
  EXPECT_EQ(timesAsked("POST /me/logout"), 0);

  // One refusal for the logout the player asks for, after which he stays logged in, and one for
  // the forced logout, which reboots all the same.
  for (int i = 0; i < 2; ++i) backend.refuseNext<API::Me::Logout>(outage());
  const Task<> failed = helper().Logout(false);
  ASSERT_TRUE(press("btn_Logout"));
  ASSERT_TRUE(playUntil([] { return shows("server_generic_error_title"); }));
  ASSERT_TRUE(playUntil([&] { return failed.done(); }));
  EXPECT_EQ(loginState(), LoginState::LoggedIn);
  EXPECT_EQ(reboots(), 0);

  forget(helper().ForceLogout());
  ASSERT_TRUE(playUntil([this] { return reboots() > 0; }));
  EXPECT_NE(play(), anna);
}

}  // namespace
}  // namespace Tessarin
