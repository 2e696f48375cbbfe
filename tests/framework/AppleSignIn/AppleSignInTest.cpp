#include "engine/services/Phone.h"
#include "framework/AppleSignIn/IAppleSignIn.h"
#include "framework/DependencyResolution/Resolver.h"
#include "support/FrameworkTest.h"

namespace Aldoran::AppleSignIn {
namespace {

using AppleSignInTest = FrameworkTest;
using enum SignInResult::FailureReason;

TEST_F(AppleSignInTest, KeepsTheAccountOfTheLastSignInThatSucceeded) {
  const auto apple = Resolver::GetInstance<IAppleSignIn>();
  const auto signIn = [&] {
    const auto task = apple->SignIn();
    frames(2);
    return task.result();
  };
  EXPECT_EQ(signIn().Failure, Cancelled);
  EXPECT_FALSE(apple->GetAccount());

  phone<AppleAccounts>().choice = {.ServerAuthCode = "code"};
  EXPECT_EQ(signIn().Account->ServerAuthCode, "code");
  phone<AppleAccounts>().choice.reset();
  EXPECT_FALSE(signIn().Succeeded);
  EXPECT_EQ(apple->GetAccount()->ServerAuthCode, "code");

  forget(apple->SignOut());
  EXPECT_FALSE(apple->GetAccount());
}

TEST_F(AppleSignInTest, TellsReasonsFromOtherWords) {
  struct Case {
    Text error;
    std::optional<SignInResult::FailureReason> reason;
    Text message;
  };
  for (const auto& [error, reason, message] : {
           Case{"cancelled", Cancelled, {}},
           Case{"2", InvalidResponse, {}},
           Case{"the page is gone", Unknown, "the page is gone"},
           Case{"", {}, {}},
       }) {
    const auto failure = SignInResult::CreateFailure(error);
    EXPECT_EQ(failure.Failure, reason) << error.view();
    EXPECT_EQ(failure.FailureMessage, message);
  }
}

}  // namespace
}  // namespace Aldoran::AppleSignIn
