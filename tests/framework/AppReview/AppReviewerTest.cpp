/*
 * Checks the app reviewer against a simulated phone whose review prompt counts its launches and
 * can be given an error. Fetch() obtains a permission and Launch() uses it up, so the order of the
 * two matters. The reviewer's answers are collected through its event.
 */
#include "engine/services/Phone.h"
#include "engine/services/ReviewPrompt.h"
#include "framework/AppReview/AndroidAppReviewer.h"
#include "framework/DependencyResolution/Resolver.h"
#include "support/FrameworkTest.h"

namespace Aldoran::AppReview {
namespace {

class AppReviewerTest : public FrameworkTest {
 protected:
  AppReviewerTest() {
    reviewer->OnReviewAnswered.add(&log, [this](ReviewResponse response) { answers.push_back(response); });
  }
  // Runs the steps as a routine and requires that they end within three frames, so a hanging
  // reviewer fails the test.
  static void run(Steps steps) {
    const auto routine = Routine::start(std::move(steps));
    frames(3);
    EXPECT_TRUE(routine->ended());
  }

  std::shared_ptr<IAppReviewer> reviewer = Resolver::GetInstance<IAppReviewer>();
  std::vector<ReviewResponse> answers;
  ReviewPrompt& prompt = phone<ReviewPrompt>();
};

TEST_F(AppReviewerTest, APermissionServesForOnePrompt) {
  run(reviewer->Launch());
  EXPECT_EQ(prompt.timesLaunched, 0);

  run(reviewer->Fetch());
  run(reviewer->Launch());
  run(reviewer->Launch());
  EXPECT_EQ(prompt.timesLaunched, 1);
  // Three launches around one fetch give one prompt and one answer: the launches without a
  // permission stay silent.
  EXPECT_EQ(answers, std::vector{ReviewResponse::Rate});
}

TEST_F(AppReviewerTest, FailuresOfTheShopAreAnswers) {
  prompt.error = "no network";
  log.expect("no network");
  run(reviewer->Fetch());
  EXPECT_EQ(answers, std::vector{ReviewResponse::NativeError});

  // With the error gone, the missing prompt can only come from the failed fetch, which left no
  // permission.
  prompt.error = "";
  run(reviewer->Launch());
  EXPECT_EQ(prompt.timesLaunched, 0);

  run(reviewer->Fetch());
  prompt.error = "the shop has crashed";
  log.expect("the shop has crashed");
  run(reviewer->Launch());
  EXPECT_EQ(answers, (std::vector{ReviewResponse::NativeError, ReviewResponse::NativeError}));
}

TEST_F(AppReviewerTest, ShowsNothingOnceItIsDisposed) {
  run(reviewer->Fetch());
  // Disposing must also void the permission that was fetched before.
  dynamic_cast<IDisposable&>(*reviewer).Dispose();
  run(reviewer->Launch());
  EXPECT_EQ(prompt.timesLaunched, 0);
}

}  // namespace
}  // namespace Aldoran::AppReview
