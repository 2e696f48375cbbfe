/*
 * Logs players in through an outside sign-in, or links one to the account they already use. Each
 * request first goes through verify(), which turns a code or token into a provider's name and a
 * person. logIn() or link() then looks up which account holds that pair. The links themselves are
 * stored in the accounts' lists of providers; the only state here is the set of used codes.
 */
#include "backend/SocialLogins.h"

#include "backend/SocialToken.h"

namespace backend {
namespace {

// Apple shows its page at each sign-in, so the server returns a token with which the player can skip the next
// one.
Json specificData(const Models::Provider& provider, const Call& call) {
  // For the others the client gets empty data.
  if (provider.providerName != "apple") return {};
  // Names the same person, so verify() accepts it later as the session token of an Apple request,
  // for 180 days.
  const SocialToken token{"apple", provider.providerId, call.time.addDays(180)};
  return Map<Json>{{"sessionToken", token.toText()}};
}

}  // namespace

SocialLogins::SocialLogins(Backend& backend, Accounts& accounts) : accounts_(accounts) {
  backend.answer(this, &SocialLogins::logInWithGoogle);
  backend.answer(this, &SocialLogins::logInWithApple);
  backend.answer(this, &SocialLogins::logInWithFacebook);
  backend.answer(this, &SocialLogins::linkGoogle);
  backend.answer(this, &SocialLogins::linkApple);
  backend.answer(this, &SocialLogins::linkFacebook);
  backend.answer(this, &SocialLogins::unlinkGoogle);
  backend.answer(this, &SocialLogins::unlinkApple);
  backend.answer(this, &SocialLogins::unlinkFacebook);
}

Models::User SocialLogins::logInWithGoogle(const API::Auth::LoginWithGoogle& asked, Call& call) {
  // The names are bound by position, so they must follow the order of the query's fields. The
  // order of the list passed to verify() decides which token is preferred.
  const auto& [code, access, identity, session] = asked.query;
  return logIn(verify("google", code, {access, identity, session}, call), asked.body, call);
}
Models::User SocialLogins::logInWithApple(const API::Auth::LoginWithApple& asked, Call& call) {
  const auto& [code, identity, session] = asked.query;
  return logIn(verify("apple", code, {identity, session}, call), asked.body, call);
}
Models::User SocialLogins::logInWithFacebook(const API::Auth::LoginWithFacebook& asked, Call& call) {
  // Facebook sends no code. With the empty one, verify() goes by the token and marks nothing as
  // used.
  return logIn(verify("facebook", {}, {asked.query.token}, call), asked.body, call);
}
Models::AccountLinkResponse SocialLogins::linkGoogle(const API::Auth::LinkGoogle& asked, Call& call) {
  const auto& [code, access, identity] = asked.query;
  return link(verify("google", code, {access, identity}, call), call);
}
Models::AccountLinkResponse SocialLogins::linkApple(const API::Auth::LinkApple& asked, Call& call) {
  const auto& [code, identity, session] = asked.query;
  return link(verify("apple", code, {identity, session}, call), call);
}
Models::AccountLinkResponse SocialLogins::linkFacebook(const API::Auth::LinkFacebook& asked, Call& call) {
  return link(verify("facebook", {}, {asked.query.token}, call), call);
}

Models::Provider SocialLogins::verify(const char* provider, const Text& code, const List<Text>& tokens,
                                      const Call& call) {
  // Clients may leave fields empty, so the first token with content is taken. It matters only when
  // there is no code.
  const auto sent = std::ranges::find_if(tokens, [](const Text& token) { return !token.empty(); });
  if (code.empty() && sent == tokens.end()) throw Refusal::ofInput("a code or a token is missing");

  const auto token = SocialToken::parse(code.empty() ? *sent : code);
  // insert() reports false for a code that is already in the set. The code is marked before the
  // other checks, so it stays used even if this request is refused.
  const bool isUsed = !code.empty() && !usedCodes_.insert(code).second;
  // All causes get the same answer. A token is already invalid at its very end.
  if (!token || token->provider != provider || token->end <= call.time || isUsed)
    throw Refusal(400, {"InvalidCredentialException", "invalidCredential", "this sign-in is not valid"});
  return {provider, token->person};
}

Models::User SocialLogins::logIn(const Models::Provider& provider,
                                 const Shared<Models::LoginWithClientData>& expected, Call& call) {
  std::string userId = accounts_.findLinked(provider);
  // For a sign-in without a link, the id is still empty and differs from any expected one. The
  // check comes before create(), so a refused login leaves no new account behind.
  if (expected && !expected->expectedVantorId.empty() && expected->expectedVantorId != userId)
    throw Refusal(400, {"BadRequestException", "unexpectedUser", "this sign-in opens another account"});
  if (userId.empty()) {
    userId = accounts_.create(call);
    // Without this entry the next login wouldn't find the account and would create another.
    accounts_.edit(userId, call).providers.push_back(provider);
  }
  accounts_.logIn(userId, call);
  return {.userId = userId,
          .id = userId,
          .provider = provider,
          .providerSpecificData = specificData(provider, call)};
}

Models::AccountLinkResponse SocialLogins::link(const Models::Provider& provider, Call& call) {
  const std::string owner = accounts_.findLinked(provider);
  // Linking a sign-in again to its own account is allowed, and merely renews the entry.
  if (!owner.empty() && owner != call.userId())
    throw Refusal(409, {"ConflictException", "alreadyLinked", "this sign-in opens another account"});
  // An account keeps one sign-in per provider: if it has "anna" at Google and links "ben" there,
  // "anna" is dropped.
  unlink(provider.providerName, call);
  Account& account = accounts_.edit(call.userId(), call);
  account.providers.push_back(provider);
  return {.creationDate = account.created,
          .id = call.userId(),
          .provider = provider,
          .providerSpecificData = specificData(provider, call)};
}

void SocialLogins::unlink(const Text& provider, Call& call) {
  auto& providers = accounts_.edit(call.userId(), call).providers;
  // remove() moves the entries to keep to the front and returns the rest, which erase() cuts off.
  // Without a match nothing changes.
  providers.erase(std::ranges::remove(providers, provider, &Models::Provider::providerName).begin(),
                  providers.end());
}

}  // namespace backend
