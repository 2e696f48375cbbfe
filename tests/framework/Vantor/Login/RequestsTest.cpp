/*
 * Checks how the login and link services of Apple, Facebook and Google turn the same backend
 * answers into results. One table holds the answers with the expected results per provider, and a
 * loop registers each answer for both paths before it calls the services. The providers differ on
 * purpose in the table, so a change to shared handling shows up for the provider it affects.
 */
#include "framework/Vantor/Login/Requests.h"

#include "engine/services/AppleAccounts.h"
#include "engine/services/FacebookAccounts.h"
#include "engine/services/GoogleAccounts.h"
#include "engine/services/Phone.h"
#include "framework/Vantor/VantorTest.h"

namespace Aldoran::Vantor::Login {
namespace {

using RequestsTest = VantorTest;

TEST_F(RequestsTest, ProvidersTellTheBackendsAnswersApart) {
  // Each provider needs a credential, otherwise it would fail before it sends a request and the
  // table would test nothing.
  phone<AppleAccounts>().choice = {.ServerAuthCode = "code"};
  phone<FacebookAccounts>().choice = {.accessToken = "token"};
  phone<GoogleAccounts>().choice = {.ServerAuthCode = "code"};
  const auto login = Resolver::GetInstance<VantorLogin>();

  using enum LoginResultState;
  using Link = LinkResultState;
  // The body matters as well as the status. A 400 with BadRequestException means an unexpected
  // user for a login, but changes nothing for a link. A 401 with authUserReset means a disabled
  // user for Apple and Facebook only. Google's link doesn't read the body, so even "no JSON" is a
  // success, and Apple needs more than an id.
  const struct {
    int status;
    std::string body;
    std::array<LoginResultState, 3> logins;  // with Apple, Facebook, Google
    std::array<LinkResultState, 3> links;
  } cases[] = {
      {200,
       "no JSON",
       {ErrorUnknown, ErrorUnknown, ErrorUnknown},
       {Link::ErrorUnknown, Link::ErrorUnknown, Link::Success}},
      {200,
       R"({"id": "7"})",
       {ErrorUnknown, Success, Success},
       {Link::ErrorUnknown, Link::Success, Link::Success}},
      {400,
       R"({"type": "BadRequestException"})",
       {ErrorUnexpectedUser, ErrorUnexpectedUser, ErrorUnexpectedUser},
       {Link::ErrorSocialProvider, Link::ErrorInvalidPayload, Link::ErrorInvalidPayload}},
      {400,
       "",
       {ErrorSocialProvider, ErrorInvalidPayload, ErrorInvalidPayload},
       {Link::ErrorSocialProvider, Link::ErrorInvalidPayload, Link::ErrorInvalidPayload}},
      {401,
       R"({"localizationCode": "authUserReset"})",
       {ErrorUserDisabled, ErrorUserDisabled, ErrorUnknown},
       {Link::ErrorUnknown, Link::ErrorUnknown, Link::ErrorUnknown}},
      {401,
       "",
       {ErrorUnknown, ErrorUnknown, ErrorUnknown},
       {Link::ErrorUnknown, Link::ErrorUnknown, Link::ErrorUnknown}},
      {409,
       "",
       {ErrorUnknown, ErrorUnknown, ErrorUnknown},
       {Link::ErrorTokenAlreadyUsed, Link::ErrorTokenAlreadyUsed, Link::ErrorTokenAlreadyUsed}},
      {503,
       "",
       {ErrorServiceUnavailable, ErrorServiceUnavailable, ErrorServiceUnavailable},
       {Link::ErrorServiceUnavailable, Link::ErrorServiceUnavailable, Link::ErrorServiceUnavailable}},
  };
  // The services are called directly instead of through VantorLogin, so a success doesn't log
  // anyone in and can't block the next case.
  for (const auto& each : cases) {
    const std::string keys[] = {"apple", "facebook", "google"};
    for (int i = 0; i < 3; ++i) {
      Answer("/auth/provider/" + keys[i] + "/login", {.status = each.status, .body = each.body});
      Answer("/auth/provider/" + keys[i] + "/link", {.status = each.status, .body = each.body});
      // Google is "google" in the backend's paths, but its provider key is "googlesignin".
      const auto provider = login->GetAuthenticationProvider(i == 2 ? "googlesignin" : keys[i]);
      EXPECT_EQ(resultOf(provider->GetLoginService()->Login(login.get(), nullptr)).state, each.logins[i])
          << keys[i] << each.status;
      EXPECT_EQ(resultOf(provider->GetLinkService()->Link(login.get())).state, each.links[i])
          << keys[i] << each.status;
    }
  }
}

}  // namespace
}  // namespace Aldoran::Vantor::Login
