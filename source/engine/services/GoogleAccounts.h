#pragma once
#include "engine/reflection/List.h"
#include "engine/reflection/Text.h"
#include "engine/tasks/Task.h"

namespace engine {

// Under its names in the service's own documents. Tokens that were not asked for are absent.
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
  bool authCode = false;  // Lets the game's server sign in for the player.
  bool idToken = false;   // Proves to the game's server who the player is.
  bool profile = false;   // Names and photo.
  bool email = false;
  bool forceTokenRefresh = false;
  List<Text> additionalScopes{};
  std::string serverClientId{};  // Names the game's server, whom the tokens are for.
};

// The Google accounts on the phone. A failure is an Error whose text is a number, 12501 when the player
// closes the dialogue and 4 when nobody is signed in, or the service's own words.
class GoogleAccounts {
 public:
  Task<GoogleAccount> signIn(GoogleSignInRequest request);
  // Works only for a player who is already signed in, and shows nothing.
  Task<GoogleAccount> signInSilently(GoogleSignInRequest request);
  Task<> signOut();
  Task<> revokeAccess();
  const std::optional<GoogleAccount>& account() const { return account_; }  // Who is signed in.
  bool hasPermissions(const List<Text>& scopes) const;

  // The account that the player picks; without one, the player closes the dialogue.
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
