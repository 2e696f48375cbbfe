#pragma once
#include "engine/reflection/Text.h"
#include "engine/tasks/Task.h"

namespace engine {

struct AppleAccount {  // The members are named as in the service's own documents.
  Text IdToken;
  Text ServerAuthCode;
};

// Signing in with an Apple account, on a web page. A failure is an Error whose text is a word such as
// "Cancelled", for the player who closes the page, or the service's own words.
class AppleAccounts {
 public:
  Task<AppleAccount> signIn(std::string clientId, std::string redirectUri);

  std::optional<AppleAccount> choice;  // The account that the player picks on the sign-in page.
  // The error with which the sign-in fails when the player picks no account.
  std::string error = "Cancelled";
};

}  // namespace engine
