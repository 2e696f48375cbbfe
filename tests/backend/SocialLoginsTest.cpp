/*
 * Logs in and links accounts with tokens of Google, Facebook and Apple that the tests make
 * themselves. A token names a provider, a person and an end, and the backend turns the pair of
 * provider and person into one account. The request helper keeps the session, so every login or
 * link acts on whoever logged in last.
 */
#include "backend/SocialLogins.h"

#include "backend/SocialToken.h"
#include "engine/device/Clock.h"
#include "support/BackendTest.h"

namespace backend {
namespace {

using API::Auth::LinkFacebook;
using API::Auth::LoginWithApple;
using API::Auth::LoginWithFacebook;
using API::Auth::LoginWithGoogle;

class SocialLoginsTest : public BackendTest {
 protected:
  // A negative number of seconds gives a token that has already run out.
  static std::string tokenOf(const char* provider, const char* person, double validSeconds = 3600) {
    return SocialToken{provider, person, Clock::utcNow() + Duration::fromSeconds(validSeconds)}.toText();
  }
  template <class Asked>
  static int statusOf(const std::shared_ptr<Aldoran::Network::RequestOf<Asked>>& request) {
    return request->GetOperation()->GetResponseCode();
  }
};

TEST_F(SocialLoginsTest, OpenTheSameAccountEachTime) {
  const auto logIn = [&](const char* person) {
    return ask<LoginWithGoogle>([&](auto& asked) { asked.query.identity_token = tokenOf("google", person); })
        ->GetSuccess()
        ->userId;
  };
  const Text anna = logIn("anna"), ben = logIn("ben");
  EXPECT_NE(anna, ben);
  EXPECT_EQ(logIn("anna"), anna);
  EXPECT_EQ(ask<API::Me::Me>()->GetSuccess()->providers[0].providerId, "anna");
}

TEST_F(SocialLoginsTest, AreOnlyForThoseWhoHaveSignedIn) {
  // In turn: no token, plain text, a token of another provider, and one that ended a second ago.
  for (const std::string& token :
       {std::string(), std::string("anna"), tokenOf("google", "anna"), tokenOf("facebook", "anna", -1)}) {
    const auto refused = ask<LoginWithFacebook>([&](auto& asked) { asked.query.token = token; });
    EXPECT_EQ(statusOf(refused), 400) << token;
    // That type is kept for a login that opens another account than expected, as
    // DoNotOpenAnotherAccountThanExpected checks, so a bad token must be told apart from it.
    EXPECT_NE(refused->response.template Get<Models::Error>()->type, "BadRequestException");
  }
  // A code is good for one time.
  const std::string code = tokenOf("google", "anna");
  const auto logIn = [&] { return ask<LoginWithGoogle>([&](auto& asked) { asked.query.token = code; }); };
  EXPECT_EQ(statusOf(logIn()), 200);
  EXPECT_EQ(statusOf(logIn()), 400);
}

TEST_F(SocialLoginsTest, DoNotOpenAnotherAccountThanExpected) {
  const auto login = ask<LoginWithFacebook>([&](auto& asked) {
    asked.query.token = tokenOf("facebook", "anna");
    asked.body = Models::LoginWithClientData{.expectedVantorId = "somebody else"};
  });
  EXPECT_EQ(statusOf(login), 400);
  EXPECT_EQ(login->response.Get<Models::Error>()->type, "BadRequestException");
}

TEST_F(SocialLoginsTest, AppleNeedsItsPageOnlyOnce) {
  const auto first = ask<LoginWithApple>([&](auto& asked) { asked.query.code = tokenOf("apple", "anna"); });
  const Text session = first->GetSuccess()->providerSpecificData["sessionToken"].text();
  // The session token from the first answer stands in for a new code and leads to the same
  // account.
  const auto second = ask<LoginWithApple>([&](auto& asked) { asked.query.sessionToken = session; });
  EXPECT_EQ(second->GetSuccess()->userId, first->GetSuccess()->userId);
}

TEST_F(SocialLoginsTest, BelongToOneAccount) {
  const auto link = [&] {
    return statusOf(ask<LinkFacebook>([&](auto& asked) { asked.query.token = tokenOf("facebook", "anna"); }));
  };
  // A link needs an account to belong to, and nobody has logged in yet.
  EXPECT_EQ(link(), 403);
  ask<API::Auth::GuestLogin>();
  EXPECT_EQ(link(), 200);
  // Linking the same person to the same account again succeeds and adds no second provider.
  EXPECT_EQ(link(), 200);
  EXPECT_EQ(ask<API::Me::Me>()->GetSuccess()->providers.size(), 1);

  ask<API::Auth::GuestLogin>();
  // Now another guest asks, but the person already belongs to the first one.
  EXPECT_EQ(link(), 409);

  const auto login =
      ask<LoginWithFacebook>([&](auto& asked) { asked.query.token = tokenOf("facebook", "anna"); });
  // This login switches back to the first guest's account, so the unlink below removes its only
  // provider.
  EXPECT_TRUE(login->GetSuccess());
  ask<API::Auth::UnlinkFacebook>();
  EXPECT_TRUE(ask<API::Me::Me>()->GetSuccess()->providers.empty());
}

}  // namespace
}  // namespace backend
