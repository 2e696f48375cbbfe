#pragma once
#include "Data/Store/StorePurchaseResult.h"

namespace Tessarin {

class FrozenCurrenciesManager;
class GachaManager;
class RewardController;
class StoreController;
class TessarinSessionUISubsystem;
class TessarinView;
class UnlockDinoManager;

// Buys an offer for a screen and presents what the player gets: crates open in their scene, and other rewards fly to their
// counters. A new creature is presented before they do.
//
//   const auto result = co_await display->PurchaseSequenceAsync(_view, _card, offerId, /*showGachaSequence=*/true);
class StoreDisplayController final : public Service {
 public:
  struct Dependencies {
    std::shared_ptr<UnlockDinoManager> unlockDinoManager;
    std::shared_ptr<GachaManager> gachaManager;
    std::shared_ptr<FrozenCurrenciesManager> frozenCurrenciesManager;
    std::shared_ptr<StoreController> storeController;
    std::shared_ptr<const RewardController> rewardController;
    std::shared_ptr<TessarinSessionUISubsystem> sessionUI;
  };
  explicit StoreDisplayController(Dependencies dependencies) : _with(std::move(dependencies)) {}

  // The icons start from the target, if it still exists then. Without the gacha sequence a list shows the rewards first.
  // None for an unknown offer, which counts as a failure. Failures have shown their popup already.
  Task<std::optional<StorePurchaseResult>> PurchaseSequenceAsync(Ref<TessarinView> view,
                                                                 Ref<const Transform> doobersStartTarget,
                                                                 Text offerId, bool showGachaSequence);

 private:
  using Reward = DataModels::Reward;
  using ReceivedReward = Aldoran::Vantor::API::Models::ReceivedReward;

  void ShowRewardList(const List<ReceivedReward>& received, const Ref<const Transform>& doobersStartTarget);
  Task<> ShowDoobersAsync(List<Reward> rewards, Ref<const Transform> dooberStartTarget);

  Dependencies _with;
};

}  // namespace Tessarin
