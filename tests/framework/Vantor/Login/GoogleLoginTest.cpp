/*
 * Checks login, refresh and unlinking with Google against a scripted account service and a local
 * server. The tests set the account that the service will give, log in through VantorLogin and
 * compare the credential in the query of the request. A login sends the server code, while a
 * refresh sends the identity token.
 */
#include "engine/services/Phone.h"
#include "framework/Vantor/Login/Google/GoogleAuthenticationProvider.h"
#include "framework/Vantor/Login/VantorLogin.h"
#include "framework/Vantor/VantorTest.h"

namespace Aldoran::Vantor::Login {
namespace {

class GoogleLoginTest : public VantorTest {
 protected:
  GoogleLoginTest() {
    Answer("/auth/guestToken", {.body = R"({"guestToken": "t"})"});
    Answer("/auth/provider/google/login", {.body = R"({"id": "7"})"});
  }
  LoginResultState Login() { return resultOf(login->Login("googlesignin", "7")); }

  const std::shared_ptr<VantorLogin> login = Resolver::GetInstance<VantorLogin>();
  GoogleAccounts& accounts = phone<GoogleAccounts>();
};

TEST_F(GoogleLoginTest, AsksThePlayerOnlyTheFirstTime) {
  accounts.choice = {.IdToken = "identity", .ServerAuthCode = "code"};
  EXPECT_EQ(Login(), LoginResultState::Success);
  EXPECT_EQ(server.requests().front().query, "token=code");
  EXPECT_EQ(server.requests().front().body, R"({"expectedVantorId":"7"})");

  // Cleared so that the count below covers the refresh alone. The refresh asks the account service
  // once more and sends a different credential than the login did.
  accounts.requests.clear();
  EXPECT_EQ(resultOf(login->RefreshLoginToken()), LoginResultState::Success);
  EXPECT_EQ(server.requests().back().query, "identity_token=identity");
  EXPECT_EQ(accounts.requests.size(), 1);
}

TEST_F(GoogleLoginTest, NothingIsSentWithoutACredential) {
  // No account at all and an account without any credential end the same way, before a request is
  // sent.
  EXPECT_EQ(Login(), LoginResultState::ErrorSocialProvider);
  accounts.choice = GoogleAccount{};
  EXPECT_EQ(Login(), LoginResultState::ErrorSocialProvider);
  EXPECT_TRUE(server.requests().empty());

  // The server code alone is enough for a login. The identity token only matters for a later
  // refresh.
  accounts.choice->ServerAuthCode = "code";
  EXPECT_EQ(Login(), LoginResultState::Success) << "signed in, but without an identity token";
}

TEST_F(GoogleLoginTest, UnlinkingForgetsTheAccount) {
  accounts.choice = {.ServerAuthCode = "code"};
  EXPECT_EQ(Login(), LoginResultState::Success);
  Answer("/auth/provider/google/unlink", {});
  EXPECT_EQ(resultOf(login->Unlink<GoogleAuthenticationProvider>()), UnlinkResultState::Success);
  // The frames give the sign-out time to reach the account service before the account is checked.
  frames(2);
  EXPECT_FALSE(accounts.account());
}

TEST_F(GoogleLoginTest, WithoutABridgeItHasNoServices) {
  // Made directly and not by the container. Both getters have to give null here, so callers must
  // be ready for a provider without services.
  const auto provider = std::make_shared<GoogleAuthenticationProvider>();
  EXPECT_EQ(provider->GetLoginService(), nullptr);
  EXPECT_EQ(provider->GetLinkService(), nullptr);
}

}  // namespace
}  // namespace Aldoran::Vantor::Login
