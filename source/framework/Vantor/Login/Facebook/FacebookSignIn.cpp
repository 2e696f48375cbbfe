#include "framework/Vantor/Login/Facebook/FacebookSignIn.h"

#include "engine/services/Phone.h"

namespace Aldoran::Vantor::Login {

namespace {

constexpr double initialisationSeconds = 30;
constexpr double dialogueSeconds = 15 * 60;  // the player may have to look for a password, or wait for a code

Task<bool> EndsWithin(double seconds, Task<> task) {
  std::stop_source stop;
  co_await whenAny(std::vector{task, delay(seconds * 1000, stop.get_token())});
  stop.request_stop();
  co_return task.done();
}

}  // namespace

Task<FacebookLoginResult> SignInWithFacebook(FacebookPermissions permissions) {
  if (!phone<FacebookAccounts>().initialised() &&
      !co_await EndsWithin(initialisationSeconds, phone<FacebookAccounts>().initialise()))
    co_return {};
  if (const Text& token = phone<FacebookAccounts>().accessToken()) co_return {.accessToken = token};

  const auto dialogue = phone<FacebookAccounts>().logIn(std::move(permissions));
  if (!co_await EndsWithin(dialogueSeconds, Task<>(dialogue.state()))) co_return {};
  FacebookLoginResult result = dialogue.result();
  if (result.cancelled || !result.error.empty()) result.accessToken = nullptr;
  co_return result;
}

}  // namespace Aldoran::Vantor::Login
