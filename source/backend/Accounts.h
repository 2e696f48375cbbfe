#pragma once
#include "backend/Backend.h"
#include "framework/Vantor/API/Auth.h"
#include "framework/Vantor/API/Me.h"

namespace backend {

struct Account {
  Text guestToken;  // Opens the account without a name or password, for as long as it exists.
  List<Models::Provider> providers;  // The player's accounts elsewhere that open it, too.
  std::int64_t created = 0;          // Unix seconds
};

// The players' accounts, and the way in without another company: a new account, and back to it by its token.
class Accounts {
 public:
  explicit Accounts(Backend& backend);

  // The user id of a new account.
  std::string create(Call& call);
  // The id of the player whom this account elsewhere belongs to, or empty.
  std::string findLinked(const Models::Provider& provider) const;
  bool exists(const std::string& userId) const { return accounts_.contains(userId); }
  // To be changed; a refusal takes the changes back.
  Account& edit(const std::string& userId, Call& call) { return call.transaction.edit(accounts_, userId); }

  // From here on the client asks as this player.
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
