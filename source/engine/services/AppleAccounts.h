#pragma once
#include "engine/reflection/Text.h"
#include "engine/tasks/Task.h"

namespace engine {

struct AppleAccount {  // The members are named as in the service's own documents.
  Text IdToken;
  Text ServerAuthCode;
};

// Signs the player in with an Apple account, on a web page. A failure is an Error whose text is either a
// word, such as "Cancelled" when the player closes the page, or a message of the service.
class AppleAccounts {
 public:
  Task<AppleAccount> signIn(std::string clientId, std::string redirectUri);

  std::optional<AppleAccount> choice;  // The account that the player picks on the sign-in page.
  // The error of the sign-in when the player picks no account.
  std::string error = "Cancelled";
};

}  // namespace engine
