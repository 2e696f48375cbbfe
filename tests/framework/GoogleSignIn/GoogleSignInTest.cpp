/*
 * Signs in through the interface that the resolver hands out, against a phone whose chosen account
 * and error the tests set beforehand. The first test follows one account from refusal through
 * sign-in and silent sign-in to revoked access. The second checks how an error text becomes either
 * a known reason or a message.
 */
#include "engine/services/Phone.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/GoogleSignIn/IGoogleSignIn.h"
#include "framework/GoogleSignIn/InvalidGoogleSignIn.h"
#include "support/FrameworkTest.h"

namespace Aldoran::GoogleSignIn {
namespace {

using enum SignInResult::FailureReason;

class GoogleSignInTest : public FrameworkTest {
 protected:
  // Gives the loop two frames to settle the task before its result is read.
  template <class T>
  static T answerOf(const Task<T>& task) {
    frames(2);
    return task.result();
  }

  std::shared_ptr<IGoogleSignIn> google = Resolver::GetInstance<IGoogleSignIn>();
  GoogleAccounts& accounts = phone<GoogleAccounts>();
};

TEST_F(GoogleSignInTest, AfterASignInItWorksSilently) {
  // No account has been chosen yet. The silent way then asks for a real sign-in, while the open
  // way counts as cancelled, and neither leaves an account behind.
  EXPECT_EQ(answerOf(google->SignInSilently({.idToken = true})).Failure, SignInRequired);
  EXPECT_EQ(answerOf(google->SignIn({.authCode = true})).Failure, SignInCancelled);
  EXPECT_FALSE(google->GetAccount());

  // The account holds both tokens, but a result carries only what its request asked for: first the
  // server code alone, then the id token after the silent sign-in.
  accounts.choice = {.Id = "7", .GrantedScopes = {"games"}, .IdToken = "token", .ServerAuthCode = "code"};
  const SignInResult result = answerOf(google->SignIn({.authCode = true}));
  EXPECT_TRUE(result.Succeeded);
  EXPECT_EQ(result.Account->ServerAuthCode, "code");
  EXPECT_EQ(result.Account->IdToken, nullptr) << "nobody asked for it";
  EXPECT_EQ(answerOf(google->SignInSilently({.idToken = true})).Account->IdToken, "token");
  EXPECT_EQ(google->GetAccount()->Id, "7");
  EXPECT_TRUE(google->HasPermissions({"games"}));
  // One missing scope is enough for a no, even if the others are granted.
  EXPECT_FALSE(google->HasPermissions({"games", "mail"}));

  EXPECT_TRUE(answerOf(google->RevokeAccess()).Succeeded);
  EXPECT_FALSE(google->GetAccount());
}

TEST_F(GoogleSignInTest, TellsReasonsFromOtherWords) {
  // Each error text is given to both kinds of result, since they don't know the same codes.
  struct Case {
    Text error;
    std::optional<SignInResult::FailureReason> signIn;
    Text signInMessage;
    std::optional<RevokeAccessResult::FailureReason> revoke;
    Text revokeMessage;
  };
  using Revoke = RevokeAccessResult::FailureReason;
  // A known code gives a reason and no message; other text is kept as the message of Unknown. So
  // "12501" means something to a sign-in but is mere text when access is revoked. "7 dwarfs" shows
  // that the whole text has to be the code, not just its beginning.
  for (const auto& [error, signIn, signInMessage, revoke, revokeMessage] : {
           Case{"7", NetworkError, {}, Revoke::NetworkError, {}},
           Case{"12501", SignInCancelled, {}, Revoke::Unknown, "12501"},
           Case{"12345", Unknown, "12345", Revoke::Unknown, "12345"},
           Case{"7 dwarfs", Unknown, "7 dwarfs", Revoke::Unknown, "7 dwarfs"},
           Case{"", {}, {}, {}, {}},
       }) {
    const auto failure = SignInResult::CreateFailure(error);
    EXPECT_EQ(failure.Failure, signIn) << error.view();
    EXPECT_EQ(failure.FailureMessage, signInMessage);
    const auto revokeFailure = RevokeAccessResult::CreateFailure(error);
    EXPECT_EQ(revokeFailure.Failure, revoke) << error.view();
    EXPECT_EQ(revokeFailure.FailureMessage, revokeMessage);
  }
  // Text from the phone that isn't a code reaches the caller unchanged.
  accounts.error = "no network";
  EXPECT_EQ(answerOf(google->SignIn({})).FailureMessage, "no network");
  EXPECT_EQ(answerOf(google->RevokeAccess()).FailureMessage, "no network");
  EXPECT_EQ(answerOf(Resolver::GetInstance<InvalidGoogleSignIn>()->SignIn({})).FailureMessage,
            "Invalid Google Sign-In implementation");
}

}  // namespace
}  // namespace Aldoran::GoogleSignIn
