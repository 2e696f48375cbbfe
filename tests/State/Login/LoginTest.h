#pragma once
#include "State/Login/VantorLoginHelper.h"
#include "backend/SocialToken.h"
#include "engine/device/Clock.h"
#include "engine/device/Preferences.h"
#include "engine/services/FacebookAccounts.h"
#include "engine/services/Phone.h"
#include "framework/Vantor/API/Auth.h"
#include "framework/Vantor/API/Me.h"
#include "support/GameTest.h"

namespace Tessarin {

namespace API = backend::API;

// Base of tests for accounts.
class LoginTest : public GameTest {
 protected:
  using LinkResultState = VantorLoginHelper::LinkResultState;

  static constexpr const char* kNewGuest = "POST /auth/login/guest";
  static constexpr const char* kGuestLogin = "POST /auth/provider/vantor/login";
  static constexpr const char* kFacebookLogin = "POST /auth/provider/facebook/login";

  static VantorLoginHelper& helper() { return *services().vantorLoginHelper; }
  static std::string chosenProvider() { return Device::preferences().getText("SettingsProviderId"); }
  static backend::Refusal outage() { return {500, {"InternalError", "internalError", "not now"}}; }

  // Makes Facebook log in a person called Anna, who is a different one in each run.
  static void signInAsAnna() {
    phone<FacebookAccounts>().choice = {
        .accessToken = backend::SocialToken{"facebook", "anna", Clock::utcNow().addDays(1)}.toText()};
  }

  template <class T>
  T resultOf(const Task<T>& task) {
    EXPECT_TRUE(waitFor(task));
    return task.result();
  }

  // These return the id of the account that is used afterwards.
  std::string play() {
    EXPECT_TRUE(playToTheEnd());
    return userId();
  }
  std::string launchAndPlay() {
    launch();
    return play();
  }
  std::string launchAsAnna() {
    std::string anna = launchAndPlay();
    signInAsAnna();
    EXPECT_EQ(resultOf(helper().LinkProvider("facebook", true)), LinkResultState::Success);
    return anna;
  }
};

}  // namespace Tessarin
