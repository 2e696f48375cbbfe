#pragma once
#include "engine/reflection/Text.h"
#include "engine/tasks/Task.h"

namespace engine {

struct AppleAccount {  // under its names in the service's own documents
  Text IdToken;
  Text ServerAuthCode;
};

// Signing in with an Apple account, on a web page. A failure is an Error whose text is a word such as
// "Cancelled", for the player who closes the page, or the service's own words.
class AppleAccounts {
 public:
  Task<AppleAccount> signIn(std::string clientId, std::string redirectUri);

  std::optional<AppleAccount> choice;  // of the player on the page
  std::string error = "Cancelled";     // without one
};

}  // namespace engine
