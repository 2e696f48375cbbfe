/*
 * Checks the life of a login in VantorLogin: its states, events, stored data, linking and the
 * forgetting of users. A scripted provider stands in for a real sign-in, and a local server
 * answers the requests for the account's token and the logout. The fixture records the events as
 * text in the order they come, so that tests can compare whole sequences. A login first runs the
 * provider, then fetches a token for the account if none is stored, and only then counts as logged
 * in.
 */
#include "framework/Vantor/Login/VantorLogin.h"

#include "framework/DependencyResolution/Utils.h"
#include "framework/Vantor/VantorTest.h"

namespace Aldoran::Vantor::Login {
namespace {

using enum LoginResultState;

// Gives what the test says.
struct ScriptedProvider : Service, IAuthenticationProvider, ILoginService, ILinkService {
  std::string_view GetProviderKey() const override { return "scripted"; }
  // One object plays the provider and both of its services, so a test has a single place to script
  // and inspect.
  std::shared_ptr<ILoginService> GetLoginService() const override { return Self(); }
  std::shared_ptr<ILinkService> GetLinkService() const override { return Self(); }
  void LogoutFromProvider() override { ++logouts; }

  Task<LoginResult> Login(Ref<VantorLogin>, Text expectedUserId) override {
    expectedUsers.push_back(expectedUserId);
    // Suspends the login, so that a test can see the state LoggingIn and try other calls in the
    // meantime.
    co_await nextFrame();
    if (throws) throw IoError("the page is gone");
    co_return login;
  }
  Task<LinkResult> Link(Ref<VantorLogin>) override { co_return link; }
  Task<UnlinkResultState> Unlink(Ref<VantorLogin>) override { co_return UnlinkResultState::Success; }

  // Shares ownership with the fixture's pointer, so the provider has to be held by a shared_ptr.
  // The getters are const, which is why the const is cast away before the cast down to this type.
  std::shared_ptr<ScriptedProvider> Self() const {
    return std::static_pointer_cast<ScriptedProvider>(
        std::const_pointer_cast<Service>(Service::shared_from_this()));
  }

  // Without a token from the provider, LastLoggedInToken stays null. The token for the account is
  // a separate one, from the backend.
  LoginResult login{.state = Success, .userId = "7", .token = {}, .providerUserId = "p7"};
  LinkResult link{
      .state = LinkResultState::Success, .token = "link", .providerName = "S", .providerUserId = "l7"};
  bool throws = false;
  int logouts = 0;
  std::vector<Text> expectedUsers;
};

class VantorLoginTest : public VantorTest {
 protected:
  // Sets up a login of its own with the scripted provider as the only one, so other provider keys
  // are unknown to it. The handlers are added after Initialize and before any login, so no event
  // is missed.
  VantorLoginTest() {
    const auto settings = Resolver::GetInstance<ISettingsProvider<Settings>>();
    login->Initialize(core, *settings->Get(), {provider}, Resolver::GetInstance<Time::VantorTime>(),
                      GetLoggerInstance("Vantor - Login"));
    Record(login->OnLoggingIn, "logging in");
    Record(login->OnLoggedIn, "logged in");
    Record(login->OnLoginFailed, "failed");
    Record(login->OnLoggingOut, "logging out");
    Record(login->OnLoggedOut, "logged out");
    Record(login->OnLogoutFailed, "logout failed");
    Answer("/auth/guestToken", {.body = R"({"guestToken": "account token"})"});
    Answer("/me/logout", {});
  }

  void Record(Event<const Text&>& event, const std::string& name) {
    // An entry is the name, a space and the user, such as "logged in 7".
    event.add(provider.get(), [this, name](const Text& user) { events.push_back(name + " " + user); });
  }
  // Empties the list, so the next check sees only what came after this one.
  std::vector<std::string> TakeEvents() { return std::exchange(events, {}); }

  LoginResultState Login(const Text& expectedUserId = {}) {
    return resultOf(login->Login("scripted", expectedUserId));
  }

  const std::shared_ptr<Core::VantorCore> core = Resolver::GetInstance<Core::VantorCore>();
  const std::shared_ptr<ScriptedProvider> provider = std::make_shared<ScriptedProvider>();
  const std::shared_ptr<VantorLogin> login = std::make_shared<VantorLogin>();
  std::vector<std::string> events;
};

using Events = std::vector<std::string>;

TEST_F(VantorLoginTest, ALoginIsRememberedWithATokenForTheNextOne) {
  EXPECT_EQ(login->GetUserId(), nullptr);
  EXPECT_EQ(Login("expected"), Success);
  EXPECT_EQ(TakeEvents(), (Events{"logging in expected", "logged in 7"}));
  EXPECT_EQ(login->GetUserId(), "7");
  EXPECT_EQ(login->GetProviderKey(), "scripted");
  const LoginData& data = login->GetLoginData();
  EXPECT_EQ(data.Accounts.at("7").Token, "account token");
  EXPECT_EQ(data.LastLoggedInProviderUserId, "p7");
  EXPECT_EQ(data.LastLoggedInToken, nullptr);
  EXPECT_TRUE(data.LastLoginActive);

  // Refused before it starts, so there are no events, not even a failed one.
  EXPECT_EQ(Login(), ErrorAlreadyLoggedIn);
  EXPECT_EQ(TakeEvents(), Events{});

  provider->login.token = "the provider's";
  EXPECT_EQ(resultOf(login->RefreshLoginToken()), Success);
  EXPECT_EQ(provider->expectedUsers.back(), "7");
  // Counted since the start of the test: the first login asked for the token, and the refresh
  // found it stored.
  EXPECT_EQ(server.requests().size(), 1) << "the account's token is asked for once";
  EXPECT_EQ(login->GetLoginData().Accounts.at("7").Token, "account token");
  EXPECT_EQ(login->GetLoginData().LastLoggedInToken, "the provider's");
}

TEST_F(VantorLoginTest, AFailureLeavesNothingBehind) {
  // The order matters. Broken answers for the token stay in place until the next case replaces
  // them, and disposing the core can't be undone, so it comes last.
  const struct {
    std::function<void()> prepare;
    LoginResultState result;
  } cases[] = {
      {[&] { provider->login.state = Cancelled; }, Cancelled},
      {[&] { provider->throws = true; }, ErrorUnknown},
      {[&] { provider->login.userId = ""; }, ErrorUnknown},
      {[&] { Answer("/auth/guestToken", {.status = 500}); }, ErrorFetchingTokenFailed},
      {[&] { Answer("/auth/guestToken", {.body = "{}"}); }, ErrorFetchingTokenFailed},
      {[&] { Answer("/auth/guestToken", {.body = "no JSON"}); }, ErrorFetchingTokenFailed},
      {[&] { core->Dispose(); }, ErrorUnknown},
  };
  log.expect("the page is gone");
  log.expect("there is no backend");
  for (const auto& each : cases) {
    // Undoes what the previous case did to the provider. The event of a failure names the expected
    // user, as no other is known.
    provider->login = {.state = Success, .userId = "7"};
    provider->throws = false;
    each.prepare();
    EXPECT_EQ(Login("expected"), each.result);
    EXPECT_EQ(TakeEvents(), (Events{"logging in expected", "failed expected"}));
    EXPECT_EQ(login->GetState(), LoginState::LoggedOut);
    EXPECT_TRUE(login->GetLoginData().Accounts.empty());
  }
  // A refresh goes to the provider of the last login. No login has succeeded here, so there is
  // none to ask.
  EXPECT_EQ(resultOf(login->Login("unknown")), ErrorNoLoginService);
  EXPECT_EQ(resultOf(login->RefreshLoginToken()), ErrorNoLoginService);
}

TEST_F(VantorLoginTest, NothingElseStartsDuringALoginOrLogout) {
  // Not awaited, so the login is still waiting in the provider during the next checks.
  const auto first = login->Login("scripted");
  EXPECT_EQ(login->GetState(), LoginState::LoggingIn);
  EXPECT_EQ(Login(), ErrorLoginInProgress);
  // Not even a forced logout can interrupt a login.
  EXPECT_FALSE(resultOf(login->Logout(true)));
  EXPECT_EQ(resultOf(first), Success);

  const auto logout = login->Logout(false);
  EXPECT_EQ(Login(), ErrorLoginInProgress);
  EXPECT_TRUE(resultOf(logout));
}

TEST_F(VantorLoginTest, TheSessionOfTheLastLoginIsNotSentToTheNextOne) {
  // The cookie comes with the answer for the account's token, after that request was sent, so the
  // logout is the first to carry it.
  Answer("/auth/guestToken",
         {.headers = {{"Set-Cookie", "session=1; Path=/"}}, .body = R"({"guestToken": "t"})"});
  Login();
  EXPECT_EQ(server.lastHeader("Cookie"), "none");
  resultOf(login->Logout(true));
  EXPECT_EQ(server.lastHeader("Cookie"), "session=1");
  // The account's token is stored by now, so this login doesn't ask for it and gets no new cookie.
  // A session in the logout that follows could only be left over from the first login.
  Login();
  resultOf(login->Logout(true));
  EXPECT_EQ(server.lastHeader("Cookie"), "none");
}

TEST_F(VantorLoginTest, ALogoutThatTheBackendRefusesCanBeForced) {
  Login();
  TakeEvents();
  Answer("/me/logout", {.status = 500});
  // A refused logout goes back to LoggedIn and doesn't touch the provider, so the player can go
  // on.
  EXPECT_FALSE(resultOf(login->Logout(false)));
  EXPECT_EQ(TakeEvents(), (Events{"logging out 7", "logout failed 7"}));
  EXPECT_EQ(login->GetState(), LoginState::LoggedIn);
  EXPECT_EQ(provider->logouts, 0);

  log.expect("there is no backend");
  // Without a backend only a forced logout can succeed. It logs out of the provider and marks the
  // login inactive, but keeps the last user's id for a later login.
  core->Dispose();
  EXPECT_TRUE(resultOf(login->Logout(true)));
  EXPECT_EQ(TakeEvents(), (Events{"logging out 7", "logged out 7"}));
  EXPECT_EQ(provider->logouts, 1);
  EXPECT_FALSE(login->GetLoginData().LastLoginActive);
  EXPECT_EQ(login->GetLoginData().LastLoggedInUserId, "7");
}

TEST_F(VantorLoginTest, LinkingChangesHowTheNextLoginGoes) {
  // A missing key is reported even without a login. With a key, the login is checked before the
  // provider, so "unknown" gives ErrorNotConnected here and ErrorNoLinkService once logged in.
  EXPECT_EQ(resultOf(login->Link(nullptr)), LinkResultState::ErrorNoLinkService);
  EXPECT_EQ(resultOf(login->Link("unknown")), LinkResultState::ErrorNotConnected);
  EXPECT_EQ(resultOf(login->Unlink<ScriptedProvider>()), UnlinkResultState::ErrorNotConnected);
  Login();
  EXPECT_EQ(resultOf(login->Link("unknown")), LinkResultState::ErrorNoLinkService);

  EXPECT_EQ(resultOf(login->Link<ScriptedProvider>()), LinkResultState::Success);
  // The link's token and user replace those of the login, as a refresh will need them.
  EXPECT_EQ(login->GetLoginData().LastLoggedInToken, "link");
  EXPECT_EQ(login->GetLoginData().LastLoggedInProviderUserId, "l7");

  // Unlinking the provider of the current login clears its key and token, but the user stays
  // logged in. A refresh then has no provider to go to.
  EXPECT_EQ(resultOf(login->Unlink<ScriptedProvider>()), UnlinkResultState::Success);
  EXPECT_EQ(provider->logouts, 1);
  EXPECT_EQ(login->GetLoginData().LastLoggedInToken, nullptr);
  EXPECT_EQ(login->GetProviderKey(), nullptr);
  EXPECT_EQ(login->GetUserId(), "7");
  EXPECT_EQ(resultOf(login->RefreshLoginToken()), ErrorNoLoginService);
}

TEST_F(VantorLoginTest, ForgetsUsers) {
  Login();
  // A user without a stored account gives false, and the current login goes on. Forgetting the
  // current user logs out as well.
  EXPECT_FALSE(resultOf(login->ForgetUser("8")));
  EXPECT_EQ(login->GetState(), LoginState::LoggedIn);
  EXPECT_TRUE(resultOf(login->ForgetUser("7")));
  EXPECT_EQ(login->GetState(), LoginState::LoggedOut);
  EXPECT_TRUE(login->GetLoginData().Accounts.empty());
  EXPECT_EQ(login->GetLoginData().LastLoggedInUserId, nullptr);

  Login();
  resultOf(login->ForgetAllUsers());
  EXPECT_TRUE(login->GetLoginData().Accounts.empty());
  EXPECT_FALSE(login->GetLoginData().LastLoginActive);
  // The same user logged in twice, which makes one entry. Forgetting the accounts leaves the
  // history, which has to be cleared separately.
  EXPECT_EQ(login->GetLoginData().SortedHistory.size(), 1);
  login->ClearHistory();
  EXPECT_TRUE(login->GetLoginData().SortedHistory.empty());
}

}  // namespace
}  // namespace Aldoran::Vantor::Login
