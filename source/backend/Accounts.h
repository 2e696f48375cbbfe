#pragma once
#include "backend/Backend.h"
#include "framework/Vantor/API/Auth.h"
#include "framework/Vantor/API/Me.h"

namespace backend {

struct Account {
  Text guestToken;  // Logs in to the account without a name or password, for as long as the account exists.
  List<Models::Provider> providers;  // The player's accounts at other companies that also log in to this one.
  std::int64_t created = 0;          // Unix seconds.
};

// The players' accounts, and the login without another company: it creates a new account, or finds an old one
// by its token.
class Accounts {
 public:
  explicit Accounts(Backend& backend);

  // Returns the user id of a new account.
  std::string create(Call& call);
  // Returns the id of the player to whom an account at another company is linked, or an empty text.
  std::string findLinked(const Models::Provider& provider) const;
  bool exists(const std::string& userId) const { return accounts_.contains(userId); }
  bool hasProvider(const std::string& userId) const { return !accounts_.at(userId).providers.empty(); }
  // Returns the account for changes. A refusal of the request undoes them.
  Account& edit(const std::string& userId, Call& call) { return call.transaction.edit(accounts_, userId); }

  // From now on the client's requests are those of this player.
  const Session& logIn(const std::string& userId, Call& call);

 private:
  Models::AuthToken logInAsGuest(const API::Auth::GuestLogin& asked, Call& call);
  Models::User logInByToken(const API::Auth::LoginWithVantor& asked, Call& call);
  Models::GuestToken giveGuestToken(const API::Auth::GuestToken& asked, Call& call);
  Models::Me describe(const API::Me::Me& asked, Call& call);
  void logOut(const API::Me::Logout& asked, Call& call);

  Sessions& sessions_;
  Map<Account> accounts_;  // By user id.
};

}  // namespace backend
