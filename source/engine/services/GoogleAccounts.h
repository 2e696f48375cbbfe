#pragma once
#include "engine/reflection/List.h"
#include "engine/reflection/Text.h"
#include "engine/tasks/Task.h"

namespace engine {

// The members are named as in the service's own documents. Tokens that were not requested are absent.
struct GoogleAccount {
  Text Id;
  Text DisplayName;
  Text GivenName;
  Text FamilyName;
  Text Email;
  Text PhotoUrl;
  List<Text> GrantedScopes;
  Text IdToken;
  Text ServerAuthCode;
};

struct GoogleSignInRequest {
  bool authCode = false;  // Requests a code with which the game's server can sign in for the player.
  bool idToken = false;   // Requests a token that proves to the game's server who the player is.
  bool profile = false;   // Requests the names and the photo.
  bool email = false;
  bool forceTokenRefresh = false;
  List<Text> additionalScopes{};
  std::string serverClientId{};  // The id of the game's server, for which the tokens are made.
};

// The Google accounts on the phone. A failure is an Error. Its text is a number (12501 when the player closes
// the dialogue, 4 when nobody is signed in) or a message of the service.
class GoogleAccounts {
 public:
  Task<GoogleAccount> signIn(GoogleSignInRequest request);
  // Works only for a player who is already signed in, and shows nothing.
  Task<GoogleAccount> signInSilently(GoogleSignInRequest request);
  Task<> signOut();
  Task<> revokeAccess();
  const std::optional<GoogleAccount>& account() const { return account_; }  // The account that is signed in.
  bool hasPermissions(const List<Text>& scopes) const;

  // The account that the player picks. When it is absent, he closes the dialogue.
  std::optional<GoogleAccount> choice;
  std::string error;  // When not empty, every call fails with this error.
  std::vector<GoogleSignInRequest> requests;

 private:
  GoogleAccount answer(const GoogleSignInRequest& request, const std::optional<GoogleAccount>& account,
                       const char* errorWithoutOne);
  Task<> forgetAccount();

  std::optional<GoogleAccount> account_;
};

}  // namespace engine
