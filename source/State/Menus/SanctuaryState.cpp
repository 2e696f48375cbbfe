/*
 * Shows the sanctuary view and connects it to the roster, the name popup and the presentation of
 * level rewards. On entry it opens the view, listens to its events and gives the sales flow a
 * chance to show a popup. While the name popup is open the view's back action is off, from the
 * opening request until the popup has closed for good. Rewards of a new level are shown in a
 * coroutine that may wait for other presentations first.
 */
#include "State/Menus/SanctuaryState.h"

#include "Core/AssetLoader/DatabaseController.h"
#include "Data/Popups/PlayerPopupData.h"
#include "Data/Templates/Databases.h"
#include "State/Session/PlayerProfileController.h"
#include "State/Session/VantorFeaturesStatusMonitor.h"
#include "State/Store/FrozenCurrenciesManager.h"
#include "State/Store/GachaManager.h"
#include "State/Store/SalesFlowController.h"
#include "State/Store/UnlockDinoManager.h"
#include "State/Tutorial/FTUEController.h"
#include "View/Popups/PopupController.h"
#include "View/Rewards/DoobersView.h"
#include "View/Sanctuary/SanctuaryView.h"
#include "View/TessarinSessionUISubsystem.h"

namespace Tessarin {

void SanctuaryState::OnEnter() {
  const SessionServices& services = GetServices();
  // MayEditName() is evaluated once here, so a change of the tutorial or of the feature while the
  // view is open shows only on the next entry.
  _sanctuaryView = services.sessionUI->ShowView<SanctuaryView>(
      {.CharacterDatabase = services.databaseController->GetDatabases()->CharacterDatabase,
       .IsPlayerNameEnabled = MayEditName(),
       .UI = services.sessionUI.get()});
  _sanctuaryView->OnBackRequested.add(this, &SanctuaryState::GoBack);
  _sanctuaryView->OnDinosaurRosterRequested.add(this, [this](const Text& creature) {
    GetTessarinStateMachine().SetTargetContext(ContextType::Dinosaur, creature);
  });
  _sanctuaryView->OnEditNameRequested.add(this, &SanctuaryState::HandleOpenEditNameRequested);
  _sanctuaryView->OnLevelUpViewClosed.add(
      this, [this](const Text& origin, const List<Reward>& displayed, const List<Reward>& all) {
        forget(ShowRewardsAsync(origin, displayed, all));
      });
  GetServices().salesFlowController->TryOpenSalePopup("Sanctuary", SalesFlowController::State::Enter);
}

void SanctuaryState::OnExit() { GetServices().sessionUI->CloseView(_sanctuaryView.get()); }

// ---- The name

bool SanctuaryState::MayEditName() const {
  return GetServices().ftueController->IsLastMainFTUESequenceCompleted() &&
         GetServices().vantorFeaturesStatusMonitor->IsVantorFeatureEnabled("editPlayerName");
}

void SanctuaryState::HandleOpenEditNameRequested() {
  // When the popup isn't opened, the back action stays on and no listener is added that would wait
  // for its closing.
  if (!GetServices().playerProfileController->OpenEditNameRequested(/*isFTUE=*/false)) return;
  _sanctuaryView->CanRequestBackAction = false;  // The back key is for the popup.
  GetServices().popupController->OnPopupClosed.add(this, &SanctuaryState::HandleEditNamePopupClosed);
}

void SanctuaryState::HandleEditNamePopupClosed(const std::shared_ptr<PopupData>& popup) {
  PopupController& popups = *GetServices().popupController;
  // The event comes for other popups as well, so the type is checked. A popup that is only put
  // aside will return, and the back key remains its own until then.
  if (!std::dynamic_pointer_cast<EditNamePopupData>(popup) || popups.WillComeBack(*popup)) return;
  // Added again with each opening, so it has to be removed here, or the handler would pile up.
  popups.OnPopupClosed.remove(this, &SanctuaryState::HandleEditNamePopupClosed);
  _sanctuaryView->CanRequestBackAction = true;
}

// ---- The rewards of a new level

// Takes copies of the lists, because those of the event are emptied afterwards.
Task<> SanctuaryState::ShowRewardsAsync(Text origin, List<Reward> displayedRewards, List<Reward> allRewards) {
  const SessionServices& services = GetServices();
  // Comes before both ways of showing the rewards, so the currencies are released whichever is
  // taken.
  services.frozenCurrenciesManager->UnfreezeCurrencies(displayedRewards);
  if (services.gachaManager->TryLoadScene(origin, displayedRewards, allRewards))
    co_return;  // It shows the icons too.
  // The icons wait until the presentation of an unlocked creature is over.
  co_await services.unlockDinoManager->WaitForPresentationAsync();
  // The services are fetched anew, which ends the coroutine here if the player has left during the
  // wait.
  if (auto* doobers = GetServices().sessionUI->FindView<DoobersView>())
    doobers->ShowDoobers(displayedRewards);
}

}  // namespace Tessarin
