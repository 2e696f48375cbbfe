/*
 * Runs upgrades that are shown before the backend has answered, and handles the popups for missing
 * or wanted currencies. An upgrade reserves its price, applies a prediction, sends the request,
 * and then takes both back so that the backend's data counts. The state also keeps the record of
 * one find popup; while that record is set, the view's back action is switched off, and closing
 * the popup or leaving the state restores it.
 */
#include "State/Menus/RosterStateBase.h"

#include "Data/Player/UnlockablesDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Popups/PlayerPopupData.h"
#include "Data/Popups/ShopPopupData.h"
#include "Data/Rules/UserDataUtils.h"
#include "State/Menus/MissingCurrency.h"
#include "State/Navigation/GoToController.h"
#include "State/Notice.h"
#include "State/Session/FindDefinitionController.h"
#include "View/Roster/FindPopup.h"
#include "View/Roster/RosterView.h"
#include "View/Shop/NotEnoughCurrencyPopup.h"
#include "View/Toasts/IToastController.h"
#include "engine/core/OnExit.h"
#include "framework/Utils/Async/TaskExtensions.h"
#include "framework/Vantor/Economy/VantorEconomy.h"

namespace Tessarin {

using Aldoran::Network::RequestState;
namespace Economy = Aldoran::Vantor::Economy;

void RosterStateBase::ExitBase() {
  TessarinStateBase::ExitBase();
  // When the state is left with the popup still open, its closing is no longer handled here, so
  // the back action is switched on now. The exchange clears the record in the same step.
  if (std::exchange(_findPopupData, nullptr)) GetView()->CanRequestBackAction = true;
}

// ---- Upgrades

namespace {

// While this exists, the price is subtracted from what the player may spend. The answer brings the real
// balance.
class ReservedCosts {
 public:
  // With 100 coins and a reserved price of 60, only 40 count as available, so a second upgrade for
  // 60 is refused while the first is under way.
  ReservedCosts(std::shared_ptr<UserDataController> userData, const CostList& costs)
      : _userData(std::move(userData)) {
    std::vector<Economy::Cost> reserved;
    for (const Cost& cost : costs.costs)
      reserved.emplace_back(Economy::ItemType::Currency, std::string(cost.id), cost.amount);
    if (!reserved.empty()) _reserved = _userData->GetEconomy().ForeseeCosts(std::move(reserved), true);
  }
  // A copy would give the same costs back twice.
  ReservedCosts(const ReservedCosts&) = delete;
  ReservedCosts& operator=(const ReservedCosts&) = delete;
  ~ReservedCosts() {
    // The economy may have become invalid while the request was under way; then there is nothing
    // to give back.
    if (!_reserved.empty() && _userData->GetEconomy().IsValid())
      _userData->GetEconomy().ForeseeCosts(std::move(_reserved), false);
  }

 private:
  std::shared_ptr<UserDataController> _userData;
  std::vector<Economy::Cost> _reserved;
};

}  // namespace

Task<> RosterStateBase::RunUpgradeAsync(std::shared_ptr<Aldoran::Network::Request> request,
                                        std::function<Task<>()> send, Upgrade upgrade) {
  // The coroutine holds these itself, because the request may outlast the state.
  const std::shared_ptr<UserDataController> userData = GetServices().userDataController;
  const std::shared_ptr<IToastController> toasts = GetServices().toastController;
  UnlockablesDataController& characters = userData->GetUnlockablesDataController();
  // Without the character nothing is reserved or sent, and neither Start nor Complete is called.
  if (!characters.GetUnlockableCharacters().contains(upgrade.CharacterId)) co_return;

  bool wasSuccessful = false;
  {
    // Optional, so that the guard below can release the price before this block ends.
    std::optional<ReservedCosts> price(std::in_place, userData, upgrade.Costs);
    const auto predicted = characters.StartUpgrade(upgrade.CharacterId, upgrade.Predict);
    // Runs on every way out of the block, so a prediction that was started is also ended.
    const engine::OnExit end([&] {
      price.reset();  // Before the screens hear of the change and show what he can pay.
      characters.EndUpgrade(predicted);
    });
    upgrade.Start();

    const Task<> sending = send();
    // Waits for the end of the task without taking its result; success is read from the request
    // below.
    Catch(sending);
    co_await sending.settled();
    // A failed request still counts as done when the player's data confirms the predicted result,
    // for example when only the answer was lost. This is evaluated before the guard ends the
    // prediction.
    wasSuccessful = request->GetState() == RequestState::Succeeded ||
                    (request->GetFailureReason() && characters.IsConfirmed(predicted->Result.data));
  }
  if (!wasSuccessful) toasts->AddToastToQueue(MakeFailureToast());
  if (const RosterView* view = GetView(); view && view->IsOpen()) upgrade.Complete(wasSuccessful);
}

// ---- Missing currencies

bool RosterStateBase::CanPay(const CostList& costs) const {
  return UserDataUtils::CanAfford(costs, *GetServices().userDataController);
}

void RosterStateBase::HandleCannotAffordCosts(const CostList& costs) {
  const auto [offeredCurrencyId, messageKey] = AnswerMissingCurrency(GetTessarinStateMachine(), costs.costs);
  if (offeredCurrencyId) {
    const auto popup = MakeCurrencyOffer(GetTessarinStateMachine(), offeredCurrencyId, costs.costs);
    popup->OnPurchaseClicked.add(this, [this](const auto&) { HandleGoingToShop(); });
    ShowPopup<NotEnoughCurrencyPopup>(popup);
  } else if (messageKey) {
    GetView()->DisplayFloatingText(messageKey);
  }
}

void RosterStateBase::ShowFindPopup(const Text& currencyId, const Character* character,
                                    const std::optional<Cost>& goal) {
  const SessionServices& services = GetServices();
  // One find popup at a time: further calls are ignored until the first has closed for good.
  if (_findPopupData) return;
  _findPopupData = std::make_shared<FindPopupData>();
  _findPopupData->Priority = kPopupPriority;
  _findPopupData->CurrencyId = currencyId;
  _findPopupData->Character = character;
  _findPopupData->Cost = goal;
  if (const auto* places = services.findDefinitionController->TryGetFindDefinitions(currencyId))
    _findPopupData->FindDefinitions = *places;
  _findPopupData->OnGoToRequested.add(
      this, [this](const GoToData& place) { GetServices().goToController->GoToLocation(place); });
  services.popupController->OnPopupClosed.add(this, &RosterStateBase::HandleFindPopupClosed);
  ShowPopup<FindPopup>(_findPopupData);
  // The back key is for the popup.
  _couldRequestBack = GetView()->CanRequestBackAction;
  // The popup may have been turned down. Then the record is dropped, or the check at the top would
  // block each later call.
  if (services.popupController->IsShownOrWaiting(*_findPopupData))
    GetView()->CanRequestBackAction = false;
  else
    _findPopupData = nullptr;
}

void RosterStateBase::HandleFindPopupClosed(const std::shared_ptr<PopupData>& popup) {
  // The event reports other popups too. One that will come back keeps its record, and the back
  // action stays off.
  if (popup != _findPopupData || GetServices().popupController->WillComeBack(*popup)) return;
  _findPopupData = nullptr;
  GetServices().popupController->OnPopupClosed.remove(this);
  GetView()->CanRequestBackAction = _couldRequestBack;
}

}  // namespace Tessarin
