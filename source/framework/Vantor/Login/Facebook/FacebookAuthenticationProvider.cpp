#include "framework/Vantor/Login/Facebook/FacebookAuthenticationProvider.h"

#include "engine/services/Phone.h"

namespace Aldoran::Vantor::Login {

void FacebookAuthenticationProvider::LogoutFromProvider() { phone<FacebookAccounts>().logOut(); }

}  // namespace Aldoran::Vantor::Login
