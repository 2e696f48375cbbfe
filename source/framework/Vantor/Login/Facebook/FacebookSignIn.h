#pragma once
#include "engine/services/FacebookAccounts.h"
#include "framework/Names.h"

namespace Aldoran::Vantor::Login {

using FacebookPermissions = FacebookAccounts::Permissions;

// Asks the player only when nobody is signed in. When the result has no access token, the sign-in was
// cancelled or has failed, for example because the service hasn't answered for a long time.
Task<FacebookLoginResult> SignInWithFacebook(FacebookPermissions permissions);

}  // namespace Aldoran::Vantor::Login
