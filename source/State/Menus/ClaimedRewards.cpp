/*
 * Hands over rewards whose currencies are held frozen until the player has collected them.
 * ShowClaimedRewards opens a list and passes it to ReleaseWhenCollected, which subscribes one
 * handler to the list's signal. That handler unfreezes the currencies, starts the crates and gives
 * the back key back, in this order. Without a list, ReleaseRewards unfreezes at once.
 */
#include "State/Menus/ClaimedRewards.h"

#include "State/Store/FrozenCurrenciesManager.h"
#include "State/Store/GachaManager.h"
#include "View/Rewards/DoobersView.h"
#include "View/Rewards/GenericRewardsView.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/WorldMap/WorldMapHeaderView.h"

namespace Tessarin {

void ReleaseRewards(const SessionServices& services, const List<Reward>& rewards) {
  if (rewards.empty()) return;
  services.frozenCurrenciesManager->UnfreezeCurrencies(rewards);
  if (auto* header = services.sessionUI->FindView<WorldMapHeaderView>()) header->UpdateAllCurrencyTexts();
}

void ShowClaimedRewards(const SessionServices& services, const ClaimedRewards& claimed) {
  if (claimed.Rewards.empty()) return;
  auto* view = services.sessionUI->ShowView<GenericRewardsView>(
      {.Rewards = claimed.Rewards,
       .DoobersView = services.sessionUI->FindView<DoobersView>(),
       .DooberStartTarget = claimed.DooberStartTarget});
  // Without a view nothing would ever raise the signal, so the currencies would stay frozen.
  if (!view) return ReleaseRewards(services, claimed.Rewards);
  services.gachaManager->KeepUnseenContents(claimed.Rewards);
  ReleaseWhenCollected(services, *view, claimed.Origin, claimed.Screen);
}

void ReleaseWhenCollected(const SessionServices& services, GenericRewardsView& view, Text origin,
                          Ref<TessarinView> screen, std::function<void()> whenCollected) {
  if (screen) screen->CanRequestBackAction = false;
  // The currencies' manager listens in place of a state, which may be left before the list closes.
  FrozenCurrenciesManager* currencies = services.frozenCurrenciesManager.get();
  // A second call for the same list replaces the first handler. With two of them the same rewards
  // would be unfrozen twice.
  view.OnUnfreezeRewards.remove(currencies);
  view.OnUnfreezeRewards.add(
      currencies,
      [currencies, view = Ref(&view), gachaManager = Ref(services.gachaManager.get()),
       origin = std::move(origin), screen = std::move(screen),
       whenCollected = std::move(whenCollected)](const List<Reward>& displayed, const List<Reward>& all) {
        view->OnUnfreezeRewards.remove(currencies);
        if (whenCollected) whenCollected();
        // Only the displayed rewards are unfrozen here, while the crates' scene gets both lists.
        currencies->UnfreezeCurrencies(displayed);
        if (gachaManager) gachaManager->TryLoadScene(origin, displayed, all);
        if (screen) screen->CanRequestBackAction = true;
      });
}

}  // namespace Tessarin
