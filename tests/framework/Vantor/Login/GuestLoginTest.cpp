#include "framework/Vantor/Login/VantorLogin.h"
#include "framework/Vantor/VantorTest.h"

namespace Aldoran::Vantor::Login {
namespace {

using enum LoginResultState;

class GuestLoginTest : public VantorTest {
 protected:
  LoginResultState Login(const Text& expectedUserId = {}) {
    return ResultOf(login->Login("vantor", expectedUserId));
  }

  const std::shared_ptr<VantorLogin> login = Resolver::GetInstance<VantorLogin>();
};

TEST_F(GuestLoginTest, ComesBackToAnAccountByItsToken) {
  Answer("/auth/login/guest", {.body = R"({"response": {"userId": "7", "guestToken": "a b"}})"});
  EXPECT_EQ(Login(), Success);
  EXPECT_EQ(login->GetUserId(), "7");
  EXPECT_EQ(server.requests().size(), 1);

  Answer("/me/logout", {});
  ResultOf(login->Logout(false));
  Answer("/auth/provider/vantor/login", {.body = R"({"response": {"userId": "7", "id": ""}})"});
  EXPECT_EQ(Login("7"), Success);
  EXPECT_EQ(login->GetUserId(), "7");
  EXPECT_EQ(server.requests().back().query, "token=a%20b");
  EXPECT_EQ(*server.requests().back().headers.find("Cookie"), "EMPTY");
}

TEST_F(GuestLoginTest, TellsWhyItFails) {
  EXPECT_EQ(Login("7"), ErrorUnexpectedUser);
  EXPECT_TRUE(server.requests().empty());
  Answer("/auth/login/guest", {.body = "no JSON"});
  EXPECT_EQ(Login(), ErrorUnknown);
  Answer("/auth/login/guest", {.status = 503});
  EXPECT_EQ(Login(), ErrorServiceUnavailable);

  Answer("/auth/login/guest", {.body = R"({"userId": "7", "guestToken": "t"})"});
  Answer("/me/logout", {});
  EXPECT_EQ(Login(), Success);
  ResultOf(login->Logout(false));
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
  for (const auto& each : cases) {
    Answer("/auth/provider/vantor/login", {.status = each.status, .body = each.body});
    EXPECT_EQ(Login("7"), each.result) << each.status;
  }
}

}  // namespace
}  // namespace Aldoran::Vantor::Login
