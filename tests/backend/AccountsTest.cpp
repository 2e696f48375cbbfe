/*
 * Follows a guest through login, logout and return: the token from the first login leads back to
 * the same user, though a logout makes the next request fail with 403.
 */
#include "backend/Accounts.h"

#include "support/BackendTest.h"

namespace backend {
namespace {

using AccountsTest = BackendTest;

TEST_F(AccountsTest, AGuestComesBackByTheToken) {
  const auto login = ask<API::Auth::GuestLogin>();
  ASSERT_TRUE(login->GetSuccess());
  // Taken by value, so that id and token can be compared after later requests.
  const auto [tokenId, generated, expire, userId, guestToken] = *login->GetSuccess();
  EXPECT_EQ(ask<API::Me::Me>()->GetSuccess()->userId, userId);
  EXPECT_EQ(ask<API::Auth::GuestToken>()->GetSuccess()->guestToken, guestToken);

  ask<API::Me::Logout>();
  const auto refused = ask<API::Me::Me>();
  EXPECT_EQ(refused->GetOperation()->GetResponseCode(), 403);
  EXPECT_EQ(refused->response.Get<Models::Error>()->localizationCode, "invalidToken");

  const auto again = ask<API::Auth::LoginWithVantor>([&](auto& asked) { asked.query.token = guestToken; });
  EXPECT_EQ(again->GetSuccess()->id, userId);
  EXPECT_EQ(ask<API::Me::Me>()->GetSuccess()->userId, userId);
}

}  // namespace
}  // namespace backend
