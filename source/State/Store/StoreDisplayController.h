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

// Buys an offer for a screen and shows the rewards: crates are opened in their scene, and other rewards fly
// to their counters. A new creature is shown before that. Where there are no counters, a list shows the rewards.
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

  // The icons start at the target, if it still exists then. Crates that are bought without the gacha sequence are
  // shown in a list first. Returns nullopt for an unknown offer, which counts as a failure. For all other failures, a
  // popup has been shown already.
  Task<std::optional<StorePurchaseResult>> PurchaseSequenceAsync(Ref<TessarinView> view,
                                                                 Ref<const Transform> doobersStartTarget,
                                                                 Text offerId, bool showGachaSequence);

  // Renews the counters, and completes creatures. For goods that came without a screen to show them: after a failed
  // request, which may have been carried out, or after rewards that were collected before their answer came.
  void ShowWhatHasChanged() const;

 private:
  using Reward = DataModels::Reward;
  using ReceivedReward = Aldoran::Vantor::API::Models::ReceivedReward;

  bool AreCountersOpen() const;
  void ShowRewardList(const List<ReceivedReward>& received, const Ref<const Transform>& doobersStartTarget);
  Task<> ShowDoobersAsync(List<Reward> rewards, Ref<const Transform> dooberStartTarget);

  Dependencies _with;
};

}  // namespace Tessarin
