/*
 * Checks guest logins in two ways: against a local backend, to see that an account can be found
 * again, and against scripted answers, to see how each failure is reported. A login without an
 * expected user creates an account and stores its guest token. A login that names a user needs
 * that stored token and goes to a different path.
 */
#include "framework/Vantor/API/Me.h"
#include "framework/Vantor/Login/VantorLogin.h"
#include "framework/Vantor/VantorTest.h"
#include "support/BackendTest.h"

namespace Aldoran::Vantor::Login {
namespace {

using enum LoginResultState;

class GuestLoginTest : public VantorTest {
 protected:
  LoginResultState Login(const Text& expectedUserId = {}) {
    return resultOf(login->Login("vantor", expectedUserId));
  }

  const std::shared_ptr<VantorLogin> login = Resolver::GetInstance<VantorLogin>();
};
using GuestAtTheBackendTest = engine::BackendTest;

TEST_F(GuestAtTheBackendTest, ComesBackToTheAccount) {
  const auto login = Resolver::GetInstance<VantorLogin>();
  EXPECT_EQ(resultOf(login->Login("vantor")), Success);
  const Text userId = login->GetUserId();
  EXPECT_EQ(ask<API::Me::Me>()->GetSuccess()->userId, userId);
  EXPECT_TRUE(resultOf(login->Logout(false)));
  EXPECT_FALSE(ask<API::Me::Me>()->GetSuccess());

  // Without an expected user the login makes a new account, although the token of the first one is
  // still stored.
  EXPECT_EQ(resultOf(login->Login("vantor")), Success);
  EXPECT_NE(login->GetUserId(), userId);
  EXPECT_TRUE(resultOf(login->Logout(false)));
  EXPECT_EQ(resultOf(login->Login("vantor", userId)), Success);
  EXPECT_EQ(ask<API::Me::Me>()->GetSuccess()->userId, userId);
  // Three logins of two users leave two entries, as a user's later login replaces the earlier one.
  // The latest comes first.
  EXPECT_EQ(login->GetLoginData().SortedHistory.size(), 2);
  EXPECT_EQ(login->GetLoginData().SortedHistory.front().Value.UserId, userId);
}

TEST_F(GuestLoginTest, TellsWhyItFails) {
  // No token is stored for this user, so the login fails without asking the backend.
  EXPECT_EQ(Login("7"), ErrorUnexpectedUser);
  EXPECT_TRUE(server.requests().empty());
  Answer("/auth/login/guest", {.body = "no JSON"});
  EXPECT_EQ(Login(), ErrorUnknown);
  Answer("/auth/login/guest", {.status = 503});
  EXPECT_EQ(Login(), ErrorServiceUnavailable);

  // This login stores a token for user 7. Without it, the cases below would all end like the first
  // check, before any request.
  Answer("/auth/login/guest", {.body = R"({"userId": "7", "guestToken": "t"})"});
  Answer("/me/logout", {});
  EXPECT_EQ(Login(), Success);
  resultOf(login->Logout(false));
  const struct {
    int status;
    std::string body;
    LoginResultState result;
  } cases[] = {
      {200, "no JSON", ErrorUnknown},     {400, "", ErrorUnexpectedUser},
      {403, "", ErrorNotAllowed},         {404, R"({"localizationCode": "userNotFound"})", ErrorUserDisabled},
      {404, "", ErrorInvalidPayload},     {410, "", ErrorUserDisabled},
      {503, "", ErrorServiceUnavailable}, {500, "", ErrorUnknown},
  };
  // No case logs the user in, so the next one can start from the same state. Status 404 depends on
  // the body: with the code userNotFound it means a disabled user, like 410, and otherwise an
  // invalid payload.
  for (const auto& each : cases) {
    Answer("/auth/provider/vantor/login", {.status = each.status, .body = each.body});
    EXPECT_EQ(Login("7"), each.result) << each.status;
  }
}

}  // namespace
}  // namespace Aldoran::Vantor::Login
