/*
 * Answers requests for guest login, login by token, the guest token, the user's description and
 * logout. Accounts are stored by user id, and sessions belong to the backend. Both logins go
 * through logIn, which opens a session and sets its cookie; the other requests work on the
 * caller's own session or user id.
 */
#include "backend/Accounts.h"

#include "engine/core/Guid.h"

namespace backend {

Accounts::Accounts(Backend& backend) : sessions_(backend.sessions()) {
  backend.keep("accounts", accounts_);
  backend.answer(this, &Accounts::logInAsGuest);
  backend.answer(this, &Accounts::logInByToken);
  backend.answer(this, &Accounts::giveGuestToken);
  backend.answer(this, &Accounts::describe);
  backend.answer(this, &Accounts::logOut);
}

std::string Accounts::create(Call& call) {
  const std::string userId = newGuid();
  // The guest token is a separate GUID, so a user id doesn't work in its place.
  edit(userId, call) = {.guestToken = newGuid(), .providers = noItems, .created = call.seconds()};
  return userId;
}

std::string Accounts::findLinked(const Models::Provider& provider) const {
  for (const auto& [userId, account] : accounts_)
    for (const Models::Provider& one : account.providers)
      if (one.providerName == provider.providerName && one.providerId == provider.providerId) return userId;
  return {};
}

const Session& Accounts::logIn(const std::string& userId, Call& call) {
  const Session& session = sessions_.open(userId, call.time);
  call.answerHeaders.set("Set-Cookie", Sessions::cookieOf(session));
  return session;
}

Models::AuthToken Accounts::logInAsGuest(const API::Auth::GuestLogin&, Call& call) {
  const std::string userId = create(call);
  const Session& session = logIn(userId, call);
  // The lookup of the token below can't miss, because create has just stored this account.
  return {.tokenId = session.id,
          .generated = secondsOf(session.begin),
          .expire = secondsOf(session.end),
          .userId = userId,
          .guestToken = accounts_.at(userId).guestToken};
}

Models::User Accounts::logInByToken(const API::Auth::LoginWithVantor& asked, Call& call) {
  for (const auto& [userId, account] : accounts_) {
    if (account.guestToken != asked.query.token) continue;
    logIn(userId, call);
    return {.userId = userId, .id = userId, .token = account.guestToken};
  }
  // An unknown token is refused and, unlike a guest login, creates no account.
  throw Refusal(404, {"NotFoundException", "userNotFound", "no account has this token"});
}

Models::GuestToken Accounts::giveGuestToken(const API::Auth::GuestToken&, Call& call) {
  return {accounts_.at(call.userId()).guestToken};
}

Models::Me Accounts::describe(const API::Me::Me&, Call& call) {
  const Session& session = call.session();
  return {.tokenId = session.id,
          .userId = session.userId,
          .generated = secondsOf(session.begin),
          .expire = secondsOf(session.end),
          .providers = accounts_.at(session.userId).providers};
}

// Ends only this session. The account stays, and its guest token can open another.
void Accounts::logOut(const API::Me::Logout&, Call& call) { sessions_.close(call.session().id); }

}  // namespace backend
