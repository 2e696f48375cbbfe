/*
 * Checks which credential a login or link with Apple sends to the backend, using a scripted
 * sign-in and canned server answers. A stored session token is preferred, then an account that the
 * sign-in still remembers, and a new sign-in comes last. The tests read this order from the
 * queries that reached the server, where numbered codes reveal how many sign-ins took place.
 */
#include "framework/Vantor/Login/Apple/AppleLogin.h"

#include "framework/Logger/IAldoranLogger.h"
#include "framework/Vantor/Login/Apple/AppleLink.h"
#include "framework/Vantor/Login/VantorLogin.h"
#include "framework/Vantor/VantorTest.h"

namespace Aldoran::Vantor::Login {
namespace {

using AppleSignIn::CredentialState;
using AppleSignIn::SignInResult;

// Each sign-in gives another code.
class ScriptedAppleSignIn : public Service, public IAppleSignIn {
 public:
  bool IsSupported() const override { return true; }
  // A scripted failure returns before the counter and the account are touched, so it uses up no
  // code. The first success gives "code1".
  Task<SignInResult> SignIn() override {
    if (failure) co_return SignInResult{.Failure = failure};
    account = AppleSignIn::Account{.ServerAuthCode = "code" + std::to_string(++signIns)};
    co_return SignInResult::CreateSuccess(*account);
  }
  // Forgets the account but not the count, so codes are never repeated within a test.
  Task<> SignOut() override {
    account.reset();
    co_return;
  }
  std::optional<AppleSignIn::Account> GetAccount() override { return account; }
  Task<CredentialState> GetCredentialState(std::string) override { co_return credentialState; }

  std::optional<AppleSignIn::Account> account;
  std::optional<SignInResult::FailureReason> failure;
  CredentialState credentialState = CredentialState::Authorized;
  int signIns = 0;
};

// Login runs through VantorLogin and stores its outcome, whereas TryLogin and TryLink call the
// provider's services directly. Tests can therefore repeat these two against the same stored
// token.
class AppleLoginTest : public VantorTest {
 protected:
  AppleLoginTest() {
    // Has to happen before VantorLogin is resolved, so that the scripted sign-in is already there
    // to be found. This is why login is assigned here and not where it is declared.
    Resolver::RegisterInstance<IAppleSignIn>(apple);
    login = Resolver::GetInstance<VantorLogin>();
    // The sessionToken in this answer is what the login keeps as its credential for next time.
    AnswerBoth({.body = R"({"id": "7", "provider": {"providerName": "apple", "providerId": "a7"},
                            "providerSpecificData": {"sessionToken": "session"}})"});
    Answer("/auth/guestToken", {.body = R"({"guestToken": "t"})"});
    Answer("/me/logout", {});
  }
  void AnswerBoth(const engine::ServerAnswer& answer) {
    Answer("/auth/provider/apple/login", answer);
    Answer("/auth/provider/apple/link", answer);
  }

  LoginResultState Login() { return resultOf(login->Login("apple", "7")); }
  // Without changing the state of the login.
  LoginResult TryLogin() {
    const auto service = login->GetAuthenticationProvider("apple")->GetLoginService();
    return resultOf(service->Login(login.get(), nullptr));
  }
  LinkResult TryLink() {
    return resultOf(login->GetAuthenticationProvider("apple")->GetLinkService()->Link(login.get()));
  }
  // What the backend was sent since the last call.
  std::vector<std::string> TakeQueries() {
    std::vector<std::string> queries;
    const auto requests = server.requests();
    for (; _seen < requests.size(); ++_seen) queries.push_back(requests[_seen].query);
    return queries;
  }

  const std::shared_ptr<ScriptedAppleSignIn> apple = std::make_shared<ScriptedAppleSignIn>();
  std::shared_ptr<VantorLogin> login = nullptr;

 private:
  std::size_t _seen = 0;
};

using Queries = std::vector<std::string>;

// The first login has no credential and needs a sign-in. Its session token is stored both as the
// last one used and for account 7, and later calls send that token instead of a code.
TEST_F(AppleLoginTest, LaterLoginsNeedNoSignIn) {
  EXPECT_EQ(Login(), LoginResultState::Success);
  EXPECT_EQ(TakeQueries(), Queries{"code=code1"});
  EXPECT_EQ(login->GetLoginData().LastLoggedInToken, "session");
  EXPECT_EQ(login->GetLoginData().Accounts.at("7").Token, "session");
  EXPECT_EQ(login->GetLoginData().LastLoggedInProviderUserId, "a7");

  EXPECT_EQ(TryLogin().state, LoginResultState::Success);
  EXPECT_EQ(TryLink().providerUserId, "a7");
  EXPECT_EQ(TakeQueries(), (Queries{"sessionToken=session", "sessionToken=session"}));

  // A revoked credential makes the stored token useless, so it is not even sent: the only query
  // carries the code of a second sign-in.
  apple->credentialState = CredentialState::Revoked;
  EXPECT_EQ(TryLogin().state, LoginResultState::Success);
  EXPECT_EQ(TakeQueries(), Queries{"code=code2"});
}

TEST_F(AppleLoginTest, ARefusedCredentialIsRenewedOnce) {
  EXPECT_EQ(Login(), LoginResultState::Success);
  TakeQueries();
  // From here on the backend refuses every credential, the new ones too. Each attempt sends the
  // stored token, signs in once for a new code and then gives up, which rules out an endless loop.
  AnswerBoth({.status = 400});
  EXPECT_EQ(TryLogin().state, LoginResultState::ErrorSocialProvider);
  EXPECT_EQ(TakeQueries(), (Queries{"sessionToken=session", "code=code2"}));
  // The failed login did not remove the stored token, so linking starts with it again before it
  // asks for code3.
  EXPECT_EQ(TryLink().state, LinkResultState::ErrorSocialProvider);
  EXPECT_EQ(TakeQueries(), (Queries{"sessionToken=session", "code=code3"}));

  // Without a stored token the remembered account is next in line. Its code is tried without a
  // sign-in, and only the refusal leads to code4. The queries taken in between keep requests made
  // by forgetting the users out of the comparison.
  resultOf(login->ForgetAllUsers());
  TakeQueries();
  apple->account = AppleSignIn::Account{.ServerAuthCode = "remembered"};
  EXPECT_EQ(TryLogin().state, LoginResultState::ErrorSocialProvider);
  EXPECT_EQ(TakeQueries(), (Queries{"code=remembered", "code=code4"}));
}

// Cancelling is reported as such, while an invalid response becomes an error of the provider. In
// both cases login and link stop before anything reaches the backend.
TEST_F(AppleLoginTest, WithoutASignInNothingIsSent) {
  apple->failure = SignInResult::FailureReason::Cancelled;
  EXPECT_EQ(TryLogin().state, LoginResultState::Cancelled);
  EXPECT_EQ(TryLink().state, LinkResultState::Cancelled);
  apple->failure = SignInResult::FailureReason::InvalidResponse;
  EXPECT_EQ(TryLogin().state, LoginResultState::ErrorSocialProvider);
  EXPECT_EQ(TryLink().state, LinkResultState::ErrorSocialProvider);
  EXPECT_EQ(TakeQueries(), Queries{});
}

TEST_F(AppleLoginTest, WithoutASessionTokenTheNextLoginAsksAgain) {
  // Logging must be on and let warnings through before the login runs, or the message checked at
  // the end would not be recorded.
  login->GetLogger().SetLogEnabled(true);
  login->GetLogger().SetFilterLogType(LogType::Warning);
  // The provider data is a plain string here instead of an object, so no token can be read from
  // it. The login still succeeds, but stores a null token and warns about it.
  AnswerBoth({.body = R"({"id": "7", "provider": {"providerId": "a7"}, "providerSpecificData": "none"})"});
  EXPECT_EQ(Login(), LoginResultState::Success);
  EXPECT_EQ(login->GetLoginData().LastLoggedInToken, nullptr);
  EXPECT_TRUE(log.contains("we won't be able to login automatically next time"));
}

}  // namespace
}  // namespace Aldoran::Vantor::Login
