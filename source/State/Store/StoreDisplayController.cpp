/*
 * Carries a purchase from a screen's request to the display of its rewards. The offer's crates are
 * noted first, StoreController buys the offer behind a waiting screen, and the result leads to the
 * crate scene, a reward list or icons that fly to the counters. The list and the icons unfreeze
 * the currencies of their rewards here, and a failed purchase unfreezes all currencies.
 */
#include "State/Store/StoreDisplayController.h"

#include "Core/Sound/AudioController.h"
#include "Core/Sound/AudioUtils.h"
#include "Data/Rewards/RewardController.h"
#include "State/Store/FrozenCurrenciesManager.h"
#include "State/Store/GachaManager.h"
#include "State/Store/StoreController.h"
#include "State/Store/UnlockDinoManager.h"
#include "View/Rewards/DoobersView.h"
#include "View/Rewards/GenericRewardsView.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/WaitingView.h"
#include "View/WorldMap/WorldMapHeaderView.h"
#include "framework/Utils/Async/TaskExtensions.h"

namespace Tessarin {

static constexpr const char* kOrigin = "shop";

Task<std::optional<StorePurchaseResult>> StoreDisplayController::PurchaseSequenceAsync(
    Ref<TessarinView> view, Ref<const Transform> doobersStartTarget, Text offerId, bool showGachaSequence) {
  const auto* known = _with.storeController->GetStoreOffers().find(offerId);
  if (!known) co_return std::nullopt;
  // Before the purchase, because that may lead to the offer's next tier.
  List<Reward> gachas = noItems;
  for (const Reward& reward : (*known)->GetRewards())
    if (_with.rewardController->IsRewardAGacha(reward)) gachas.push_back(reward);

  StorePurchaseResult result;
  {
    // The block removes the waiting screen before any reward or failure is presented.
    const WaitingScreen waiting(*_with.sessionUI);
    result = co_await _with.storeController->PurchaseAsync(offerId);
  }
  // The screen may have gone during the purchase, so the view is tested before it serves as the
  // source of the sound.
  if (AudioUtils::IsInstantiated() && view)
    AudioController::PostEvent(
        result.Success ? AudioUtils::GetEvent().PurchaseSuccess : AudioUtils::GetEvent().PurchaseFailed,
        &view->object());
  if (!result.Success) {
    ShowWhatHasChanged();
    co_return result;
  }

  if (gachas.empty())  // A crate may also be a prize of the offer's loot table.
    for (const Reward& reward : GenericRewardsView::ToRewards(result.ReceivedRewards))
      if (_with.rewardController->IsRewardAGacha(reward)) gachas.push_back(reward);
  result.Gachas = std::move(gachas);
  // Crates lead to their scene, or to the list if the caller doesn't want the scene. Without
  // crates, the list appears only when the counters are closed and there are rewards. In all other
  // cases the icons fly.
  const bool hasCrates = !result.Gachas.empty();
  if (hasCrates && showGachaSequence)
    _with.gachaManager->LoadGachaScene(kOrigin, result.Gachas, result.ReceivedRewards, doobersStartTarget);
  else if (hasCrates || (!AreCountersOpen() && !result.ReceivedRewards.empty()))
    ShowRewardList(result.ReceivedRewards, doobersStartTarget);
  else
    Catch(ShowDoobersAsync(GenericRewardsView::ToRewards(result.ReceivedRewards), doobersStartTarget));
  co_return result;
}

// The player can buy an offer before he is on the map.
bool StoreDisplayController::AreCountersOpen() const {
  const auto* header = _with.sessionUI->FindView<WorldMapHeaderView>();
  return header && header->IsOpen();
}

void StoreDisplayController::ShowWhatHasChanged() const {
  _with.frozenCurrenciesManager->UnfreezeAllCurrencies(/*skipSequence=*/false);
  if (auto* header = _with.sessionUI->FindView<WorldMapHeaderView>()) header->UpdateAllCurrencyTexts();
}

// The list shows crates unopened. They are opened when it closes.
void StoreDisplayController::ShowRewardList(const List<ReceivedReward>& received,
                                            const Ref<const Transform>& doobersStartTarget) {
  const List<Reward> rewards = GenericRewardsView::ToRewards(received);
  auto* view =
      _with.sessionUI->ShowView<GenericRewardsView>({.Rewards = rewards,
                                                     .DoobersView = _with.sessionUI->FindView<DoobersView>(),
                                                     .DooberStartTarget = doobersStartTarget});
  // The rewards still have to be unfrozen without the list, and ShowDoobersAsync() does that.
  if (!view) return Catch(ShowDoobersAsync(rewards, doobersStartTarget));
  _with.gachaManager->KeepUnseenContents(rewards);
  // Removes the handler of an earlier list, in case the same view is shown again. The new handler
  // removes itself when it runs, so one list doesn't unfreeze its rewards twice.
  view->OnUnfreezeRewards.remove(this);
  view->OnUnfreezeRewards.add(
      this, [this, view = Ref(view)](const List<Reward>& displayed, const List<Reward>& all) {
        view->OnUnfreezeRewards.remove(this);
        _with.frozenCurrenciesManager->UnfreezeCurrencies(displayed);
        _with.gachaManager->TryLoadScene(kOrigin, displayed, all);
      });
}

// For rewards that no screen has shown.
Task<> StoreDisplayController::ShowDoobersAsync(List<Reward> rewards,
                                                Ref<const Transform> dooberStartTarget) {
  // Comes before the wait, because UnlockDinoManager reacts to unfrozen currencies and may begin
  // to unlock a creature. The icons then start after its presentation.
  _with.frozenCurrenciesManager->UnfreezeCurrencies(rewards);
  co_await _with.unlockDinoManager->WaitForPresentationAsync();
  if (auto* doobers = _with.sessionUI->FindView<DoobersView>())
    doobers->ShowDoobers(rewards, dooberStartTarget);
}

}  // namespace Tessarin
