#pragma once
#include <set>

#include "backend/Accounts.h"

namespace backend {

// The login with a player's account at Google, Apple or Facebook. The first login creates a new account here,
// unless the other one was linked before. The tokens are those of SocialToken.
class SocialLogins {
 public:
  SocialLogins(Backend& backend, Accounts& accounts);

 private:
  Models::User logInWithGoogle(const API::Auth::LoginWithGoogle& asked, Call& call);
  Models::User logInWithApple(const API::Auth::LoginWithApple& asked, Call& call);
  Models::User logInWithFacebook(const API::Auth::LoginWithFacebook& asked, Call& call);
  Models::AccountLinkResponse linkGoogle(const API::Auth::LinkGoogle& asked, Call& call);
  Models::AccountLinkResponse linkApple(const API::Auth::LinkApple& asked, Call& call);
  Models::AccountLinkResponse linkFacebook(const API::Auth::LinkFacebook& asked, Call& call);
  void unlinkGoogle(const API::Auth::UnlinkGoogle&, Call& call) { unlink("google", call); }
  void unlinkApple(const API::Auth::UnlinkApple&, Call& call) { unlink("apple", call); }
  void unlinkFacebook(const API::Auth::UnlinkFacebook&, Call& call) { unlink("facebook", call); }

  // Returns the account that has signed in. A code is valid once, a token until its end. The first valid one
  // counts.
  Models::Provider verify(const char* provider, const Text& code, const List<Text>& tokens, const Call& call);

  Models::User logIn(const Models::Provider& provider, const Shared<Models::LoginWithClientData>& expected,
                     Call& call);
  Models::AccountLinkResponse link(const Models::Provider& provider, Call& call);
  void unlink(const Text& provider, Call& call);

  Accounts& accounts_;
  std::set<std::string, std::less<>> usedCodes_;
};

}  // namespace backend
