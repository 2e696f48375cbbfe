/*
 * Checks login, refresh, linking and unlinking with Facebook, using a scripted Facebook service
 * and a local server whose answers the tests set. The fixture registers answers for the guest
 * token, login and logout paths; a test then sets what the Facebook service gives and drives
 * VantorLogin. The checks compare the result with what reached the service and the server, so a
 * login that ended before any request can be told from one that the backend answered.
 */
#include "engine/services/FacebookAccounts.h"

#include "engine/services/Phone.h"
#include "framework/Vantor/Login/Facebook/FacebookAuthenticationProvider.h"
#include "framework/Vantor/Login/VantorLogin.h"
#include "framework/Vantor/VantorTest.h"

namespace Aldoran::Vantor::Login {
namespace {

class FacebookLoginTest : public VantorTest {
 protected:
  FacebookLoginTest() {
    Answer("/auth/guestToken", {.body = R"({"guestToken": "t"})"});
    Answer("/auth/provider/facebook/login",
           {.body = R"({"id": "7", "provider": {"providerName": "facebook", "providerId": "f7"}})"});
    Answer("/me/logout", {});
  }
  LoginResultState Login() { return resultOf(login->Login("facebook", "7")); }

  const std::shared_ptr<VantorLogin> login = Resolver::GetInstance<VantorLogin>();
  FacebookAccounts& facebook = phone<FacebookAccounts>();
};

TEST_F(FacebookLoginTest, AsksThePlayerOnce) {
  facebook.choice = {.accessToken = "token"};
  EXPECT_EQ(Login(), LoginResultState::Success);
  EXPECT_EQ(facebook.requests, std::vector{FacebookPermissions{"public_profile"}});
  // The provider's login is the first request. The guest token is only asked for after it has
  // succeeded.
  const engine::ServerRequest request = server.requests().front();
  EXPECT_EQ(request.query, "token=token");
  EXPECT_EQ(request.body, R"({"expectedVantorId":"7"})");
  EXPECT_EQ(login->GetLoginData().LastLoggedInProviderUserId, "f7");

  // The refresh reuses the access token that the service already holds, so the count of requests
  // to the player stays at 1.
  EXPECT_EQ(resultOf(login->RefreshLoginToken()), LoginResultState::Success);
  EXPECT_EQ(facebook.requests.size(), 1);

  // A permission added after the logout has to show up in the next request, next to the default
  // one.
  resultOf(login->Logout(false));
  login->GetAuthenticationProvider<FacebookAuthenticationProvider>()->AddPermission("email");
  EXPECT_EQ(Login(), LoginResultState::Success);
  EXPECT_EQ(facebook.requests.back(), (FacebookPermissions{"email", "public_profile"}));
}

TEST_F(FacebookLoginTest, WithoutASignInNothingIsSent) {
  // The untouched choice counts as cancelled by the player.
  EXPECT_EQ(Login(), LoginResultState::Cancelled);
  // An error wins over a token that comes with it.
  facebook.choice = {.error = "no network", .accessToken = "token"};
  EXPECT_EQ(Login(), LoginResultState::ErrorSocialProvider);
  // An answer with neither an error nor a token is a failure, not a cancellation.
  facebook.choice = {};
  EXPECT_EQ(Login(), LoginResultState::ErrorSocialProvider);
  EXPECT_TRUE(server.requests().empty());
}

TEST_F(FacebookLoginTest, AServiceThatNeverAnswersEndsTheLogin) {
  facebook.answers = false;
  const auto first = login->Login("facebook");
  // The service isn't initialised yet, so this login gives up before any sign-in. The second one
  // runs with an initialised service that leaves the sign-in unanswered, and gets much more time.
  frames(2, 31);
  EXPECT_EQ(resultOf(first), LoginResultState::ErrorSocialProvider);

  facebook.answers = true;
  resultOf(facebook.initialise());
  facebook.answers = false;
  const auto second = login->Login("facebook");
  frames(2, 16 * 60);
  EXPECT_EQ(resultOf(second), LoginResultState::ErrorSocialProvider);
}

TEST_F(FacebookLoginTest, LinksAndUnlinksTheAccount) {
  Answer("/auth/login/guest", {.body = R"({"userId": "7", "guestToken": "t"})"});
  Answer("/auth/provider/facebook/link",
         {.body = R"({"provider": {"providerName": "facebook", "providerId": "f7"}})"});
  // Linking needs a logged-in user, so a guest logs in first.
  resultOf(login->Login("vantor"));
  facebook.choice = {.accessToken = "token"};
  EXPECT_EQ(resultOf(login->Link("facebook")), LinkResultState::Success);
  EXPECT_EQ(login->GetLoginData().LastLoggedInProviderUserId, "f7");

  Answer("/auth/provider/facebook/unlink", {.status = 503});
  EXPECT_EQ(resultOf(login->Unlink<FacebookAuthenticationProvider>()),
            UnlinkResultState::ErrorServiceUnavailable);
  // A refused unlink must leave the access token alone, or the account would still be linked at
  // the backend but unusable here.
  EXPECT_EQ(facebook.accessToken(), "token");
  Answer("/auth/provider/facebook/unlink", {});
  EXPECT_EQ(resultOf(login->Unlink<FacebookAuthenticationProvider>()), UnlinkResultState::Success);
  EXPECT_EQ(facebook.accessToken(), nullptr);
}

}  // namespace
}  // namespace Aldoran::Vantor::Login
