#pragma once
#include "Data/Popups/PopupData.h"
#include "GameData/Rewards.h"
#include "State/Navigation/StateContext.h"
#include "State/WorldMap/StaminaSellerState.h"
#include "framework/Vantor/Economy/EconomicAmount.h"

namespace Tessarin {

class DoobersView;
class WorldMapHeaderView;

// The header above the world map and its menus. First the player sees the popups that have waited for his return, and what
// a new level has brought him. Then the header opens, the rewards of his mission fly to its counters, and the IdleState
// begins inside this one.
//
// A counter falls at once when the player pays, and rises when an icon lands.
class MainMenuState final : public StaminaSellerState {
 protected:
  void OnEnter() override;
  void OnExit() override;
  Transition GetTransition() override;

 private:
  using EconomicAmount = Aldoran::Vantor::Economy::EconomicAmount;

  void ShowPopupList();
  void HandlePopupListEmptied(PopupListType listType);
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

  Ref<WorldMapHeaderView> _worldMapHeaderView;  // Null until the popups are over.
  Ref<DoobersView> _doobersView;
  List<Reward> _levelRewards = noItems;  // Rewards of the levels that the last mission has brought.
  // For each currency that was paid with, what its counter has shown since.
  Map<std::int32_t> _currentlyUpdatingCurrencies;
};

}  // namespace Tessarin
