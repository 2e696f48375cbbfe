#pragma once
#include "engine/reflection/Text.h"
#include "framework/Names.h"

namespace Aldoran::Vantor::Login {

enum class LoginResultState {
  Success,
  ErrorAlreadyLoggedIn,
  ErrorLoginInProgress,  // Also while a logout is in progress.
  ErrorInvalidPayload,   // the backend rejects what was sent
  ErrorSocialProvider,   // the provider's sign-in failed or gave nothing usable
  ErrorNoLoginService,   // nobody can log in with this provider
  ErrorUnexpectedUser,   // another account than the expected one, or that one isn't known here
  ErrorFetchingTokenFailed,
  ErrorServiceUnavailable,
  ErrorUnknown,
  ErrorNotAllowed,
  ErrorUserDisabled,  // the account is disabled, reset or gone
  Cancelled,          // by the player
};
struct LoginResult {
  LoginResultState state = LoginResultState::ErrorUnknown;
  Text userId;          // of the backend
  Text token;           // for later logins; may be absent
  Text providerUserId;  // may be absent
};

enum class LinkResultState {
  Success,
  ErrorNotConnected,  // nobody is logged in
  ErrorInvalidPayload,
  ErrorTokenAlreadyUsed,  // the provider's account belongs to another one of the backend
  ErrorSocialProvider,
  ErrorNoLinkService,
  ErrorServiceUnavailable,
  ErrorUnknown,
  Cancelled,
};
struct LinkResult {
  LinkResultState state = LinkResultState::ErrorUnknown;
  Text token;
  Text providerName;
  Text providerUserId;
};

enum class UnlinkResultState {
  Success,
  ErrorNotConnected,
  ErrorNoLinkService,
  ErrorServiceUnavailable,
  ErrorUnknown,
};

}  // namespace Aldoran::Vantor::Login
