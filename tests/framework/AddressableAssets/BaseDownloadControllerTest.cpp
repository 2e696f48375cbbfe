/*
 * Checks how the base download controller gathers requests until a derived class authorizes them,
 * or lets them pass when it is silent. Popup plays that derived class: it notes how many bytes are
 * pending whenever a request is queued, and Agree() releases all of them together.
 */
#include "framework/AddressableAssets/BaseDownloadController.h"

#include "engine/assets/TextAsset.h"
#include "framework/AddressableAssets/AddressableContext.h"
#include "framework/AddressableAssets/LoadingTest.h"

namespace Aldoran::AddressableAssets {
namespace {

using BaseDownloadControllerTest = LoadingTest;

class Popup : public BaseDownloadController {
 public:
  std::vector<std::int64_t> announced;
  void Agree() { AuthorizeAllPendingDownloads(); }
  bool IsDownloading() const { return !GetRunningOperations().empty(); }

 protected:
  void OnRequestQueued(IDownloadRequest&) override {
    std::int64_t bytes = 0;
    // The new request is already among the pending ones, so two loads of 5 bytes announce 5 and
    // then 10.
    for (const auto& each : GetPendingRequests()) bytes += each->GetDownloadSize();
    announced.push_back(bytes);
  }
};

TEST_F(BaseDownloadControllerTest, CollectsRequestsUntilThePlayerAgrees) {
  const auto popup = std::make_shared<Popup>();
  AddressableContext context;
  context.Initialize(popup.get(), &scenes);
  const auto one = context.Load<TextAsset>("Rain", true);
  const auto other = context.Load<TextAsset>("Rain", true);
  frames();
  EXPECT_EQ(popup->announced, (std::vector<std::int64_t>{5, 10}));
  popup->Agree();
  frames();
  EXPECT_TRUE(one->GetResult());
  EXPECT_TRUE(other->GetResult());
  // Finished downloads must leave the list of running operations.
  EXPECT_FALSE(popup->IsDownloading());
}

TEST_F(BaseDownloadControllerTest, AsksNobodyInSilence) {
  const auto popup = std::make_shared<Popup>();
  popup->SetSilent(true);
  AddressableContext context;
  context.Initialize(popup.get(), &scenes);
  const auto load = context.Load<TextAsset>("Rain", true);
  frames();
  EXPECT_TRUE(load->GetResult());
  // A silent controller grants the request itself and does not call OnRequestQueued, so nobody is
  // asked.
  EXPECT_TRUE(popup->announced.empty());
}

}  // namespace
}  // namespace Aldoran::AddressableAssets
