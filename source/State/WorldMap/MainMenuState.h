#pragma once
#include "Data/Popups/PopupData.h"
#include "GameData/Rewards.h"
#include "State/Navigation/StateContext.h"
#include "State/WorldMap/StaminaSellerState.h"
#include "framework/Vantor/Economy/EconomicAmount.h"

namespace Tessarin {

class DoobersView;
class WorldMapHeaderView;

// The header above the world map and its menus. First the player sees the waiting popups and the rewards of a
// new level. Then the header opens, the rewards of his mission fly to its counters, and the IdleState begins
// inside this state.
//
// A counter falls at once when the player pays, and rises when an icon reaches it.
class MainMenuState final : public StaminaSellerState {
 protected:
  void OnEnter() override;
  void OnExit() override;
  Transition GetTransition() override;

 private:
  using EconomicAmount = Aldoran::Vantor::Economy::EconomicAmount;

  void ShowPopupList();
  void HandlePopupListEmptied(PopupListType listType);
  Task<> ShowPopupListAfterAsync(std::shared_ptr<PopupData> popup);
  Task<> GoOnAsync();
  void ShowNewLevel();
  void Setup();
  void ListenToHeader();
  void ListenToData();

  void HandleChapterSelectionUpdated();
  void UpdateInboxNotifier();
  void UpdateWelcomeBackNotifier();

  void TryUpdateCurrency(const EconomicAmount& amount, EconomicAmount::Value oldValue,
                         EconomicAmount::Value newValue);
  void UpdateCurrency(const Text& dooberId);
  void ShowDoobers(const List<Reward>& rewards);
  void HandleDooberFinished(const Text& currencyId);
  Task<> HandleLevelUpViewClosedAsync(Text origin, List<Reward> displayedRewards, List<Reward> allRewards);

  void HandleStaminaRefillRequested(const Text& staminaId);

  Ref<WorldMapHeaderView> _worldMapHeaderView;  // Null until the popups are closed.
  Ref<DoobersView> _doobersView;
  List<Reward> _levelRewards = noItems;  // The rewards of the levels that were reached in the last mission.
  // By currency: what its counter shows since the player has paid with it.
  Map<std::int32_t> _currentlyUpdatingCurrencies;
};

}  // namespace Tessarin
