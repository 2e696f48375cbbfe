#pragma once
#include "engine/reflection/Text.h"
#include "framework/Names.h"

namespace Aldoran::Vantor::Login {

enum class LoginResultState {
  Success,
  ErrorAlreadyLoggedIn,
  ErrorLoginInProgress,  // Another login or a logout is in progress.
  ErrorInvalidPayload,   // The backend has rejected the data.
  ErrorSocialProvider,   // The provider's sign-in has failed or returned nothing usable.
  ErrorNoLoginService,   // Nobody can log in with this provider.
  // Either another account than the expected one has logged in, or the expected one isn't known on this
  // device.
  ErrorUnexpectedUser,
  ErrorFetchingTokenFailed,
  ErrorServiceUnavailable,
  ErrorUnknown,
  ErrorNotAllowed,
  ErrorUserDisabled,  // The account is disabled, reset or deleted.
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
  ErrorTokenAlreadyUsed,  // The provider's account is linked to another account of the backend.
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
