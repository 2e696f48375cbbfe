/*
 * Checks how the monitor turns the backend's answers into switched features. A refresh of the
 * whole list decides what is enabled, and a question about one feature returns its result without
 * storing it. Answers are prepared by path, and the features are off until a refresh has run.
 */
#include "State/Session/VantorFeaturesStatusMonitor.h"

#include "support/PlayerDataTest.h"

namespace Tessarin {
namespace {

class VantorFeaturesStatusMonitorTest : public PlayerDataTest {
 protected:
  // The list holds ads twice, off and then on, and spells the status of ageGate with a capital
  // letter.
  VantorFeaturesStatusMonitorTest() {
    AnswerWith("/feature/status",
               R"({"data": [{"feature": "ads", "status": "off"}, {"feature": "ads", "status": "on"},
                                              {"feature": "ageGate", "status": "On"}, {"feature": "offerwall", "status": "on"}]})");
  }

  const std::shared_ptr<VantorFeaturesStatusMonitor> features =
      std::make_shared<VantorFeaturesStatusMonitor>(backendCore);
};

TEST_F(VantorFeaturesStatusMonitorTest, FeaturesAreOnOnlyAfterARefreshThatSaysSo) {
  EXPECT_FALSE(features->IsVantorFeatureEnabled("ads"));
  resultOf(features->UpdateVantorFeaturesStatus());
  EXPECT_TRUE(features->IsVantorFeatureEnabled("ads")) << "of one that is listed twice the last entry counts";
  EXPECT_TRUE(features->IsVantorFeatureEnabled("offerwall"));
  // Only the lower-case spelling counts as on.
  EXPECT_FALSE(features->IsVantorFeatureEnabled("ageGate"));

  // A refresh that fails must switch off what an earlier one had enabled.
  Answer("/feature/status", {.status = 404});
  resultOf(features->UpdateVantorFeaturesStatus());
  EXPECT_FALSE(features->IsVantorFeatureEnabled("ads"));
}

// The test's requests have no popups, so it counts the tries.
TEST_F(VantorFeaturesStatusMonitorTest, AServerThatFailsOnceIsAskedOnceMore) {
  // Needed first, because a feature that is not listed is not asked about.
  resultOf(features->UpdateVantorFeaturesStatus());
  const auto tries = [&] {
    return std::ranges::count(server.requests(), "/feature/status/ads", &ServerRequest::path);
  };
  Answer("/feature/status/ads", {.status = 500});
  EXPECT_FALSE(resultOf(features->UpdateVantorFeatureStatus("ads")));
  // Both tries get the 500: the first request and one repeat.
  EXPECT_EQ(tries(), 2);
}

TEST_F(VantorFeaturesStatusMonitorTest, ASingleQuestionIsOnlyAboutAListedFeatureAndChangesNothing) {
  AnswerWith("/feature/status/ageGate", R"({"feature": "ageGate", "status": "on"})");
  // The answer would be on, but no list has been fetched yet.
  EXPECT_FALSE(resultOf(features->UpdateVantorFeatureStatus("ageGate")));
  resultOf(features->UpdateVantorFeaturesStatus());
  EXPECT_TRUE(resultOf(features->UpdateVantorFeatureStatus("ageGate")));
  // The question above said on, yet the list still decides.
  EXPECT_FALSE(features->IsVantorFeatureEnabled("ageGate"));
  EXPECT_FALSE(resultOf(features->UpdateVantorFeatureStatus("ads"))) << "that request fails";
}

}  // namespace
}  // namespace Tessarin
