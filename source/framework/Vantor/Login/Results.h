#pragma once
#include "engine/reflection/Text.h"
#include "framework/Names.h"

namespace Aldoran::Vantor::Login {

enum class LoginResultState {
  Success,
  ErrorAlreadyLoggedIn,
  ErrorLoginInProgress,  // Also while a logout is in progress.
  ErrorInvalidPayload,   // The backend rejects what was sent.
  ErrorSocialProvider,   // The provider's sign-in failed or gave nothing usable.
  ErrorNoLoginService,   // Nobody can log in with this provider.
  ErrorUnexpectedUser,   // Another account than the expected one, or that one isn't known here.
  ErrorFetchingTokenFailed,
  ErrorServiceUnavailable,
  ErrorUnknown,
  ErrorNotAllowed,
  ErrorUserDisabled,  // The account is disabled, reset or gone.
  Cancelled,          // The player has cancelled it.
};
struct LoginResult {
  LoginResultState state = LoginResultState::ErrorUnknown;
  Text userId;          // The backend's id of the player.
  Text token;           // For later logins; may be absent.
  Text providerUserId;  // May be absent.
};

enum class LinkResultState {
  Success,
  ErrorNotConnected,  // Nobody is logged in.
  ErrorInvalidPayload,
  ErrorTokenAlreadyUsed,  // The provider's account belongs to another one of the backend.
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
