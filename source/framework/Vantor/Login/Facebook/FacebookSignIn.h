#pragma once
#include "engine/services/FacebookAccounts.h"
#include "framework/Names.h"

namespace Aldoran::Vantor::Login {

using FacebookPermissions = FacebookAccounts::Permissions;

// Asks the player only when nobody is signed in. Without an access token in the result the sign-in was
// cancelled or has failed, as it also has when the service doesn't answer for long.
Task<FacebookLoginResult> SignInWithFacebook(FacebookPermissions permissions);

}  // namespace Aldoran::Vantor::Login
