#pragma once
#include "Data/Backend/BackendCore.h"
#include "Data/Models/SplinteredStates.h"
#include "GameData/Rewards.h"
#include "State/Errors/ErrorHandler.h"
#include "State/StateRoles.h"
#include "State/TessarinStateBase.h"
#include "View/Popups/PopupController.h"

namespace Tessarin {

class RosterView;
struct FindPopupData;

// Base of the states of the two rosters, heroes and creatures. Both raise characters in the same way: the screen shows
// the new level and the new balance at once, the backend is asked, and what it refuses is taken back with a word to the
// player. Quick repeated upgrades are asked for one after the other.
//
//   if (!CanPay(costs)) return HandleCannotAffordCosts(costs);
//   forget(RunUpgradeAsync(CreateRequest<LevelUpRequest>(kHandlerLock, {.characterId = state.objectId}), {
//     .CharacterId = character.id,
//     .Costs = costs,
//     .Predict = [](CharacterServerData& data) { ++data.level; },
//     .Start = [view = _view, &character] { view->StartLevelUp(character); },
//     .Complete = [view = _view, &character](bool isDone) { view->CompleteLevelUp(character, isDone); }}));
class RosterStateBase : public TessarinStateBase, public IBackableState {
 protected:
  static constexpr int kPopupPriority = 1;

  struct Upgrade {
    Text CharacterId;  // The id of the character's definition. The player must own the character.
    CostList Costs;
    std::function<void(CharacterServerData&)> Predict;  // The version is raised by itself.
    std::function<void()> Start;                        // The player's data has the prediction now.
    // It has the backend's last state again. Not called while the screen is closed.
    std::function<void(bool wasSuccessful)> Complete;
  };

  virtual RosterView* GetView() const = 0;  // Also returns a closed view, as a request may outlast the state.

  // Runs alone among all requests with that lock.
  template <class TRequest>
  BackendCore::RequestTo<TRequest> CreateRequest(const Aldoran::Network::Lock& lock,
                                                 decltype(TRequest::body) body) const {
    const auto request = GetServices().backendCore->template CreateRequest<TRequest>();
    request->data.body = std::move(body);
    request->RegisterLock(lock);
    return request;
  }
  template <class TRequest>
  Task<> RunUpgradeAsync(std::shared_ptr<Aldoran::Network::RequestOf<TRequest>> request, Upgrade upgrade) {
    return RunUpgradeAsync(
        request,
        [backend = GetServices().backendCore, request] {
          return backend->ManagedSend(request, &ErrorHandler::SilentRetryHandler);
        },
        std::move(upgrade));
  }

  bool CanPay(const CostList& costs) const;  // Counts what is paid for upgrades that are under way.
  // Says what is missing, and offers to buy it, as the content has it for the currency. For one that the shop doesn't
  // sell, such as DNA or blueprints, it says where it is found.
  void HandleCannotAffordCosts(const CostList& costs);
  void ShowNotEnoughCurrencyPopup(const Text& currencyId);
  virtual void HandleGoingToShop() {}  // The player has chosen to buy the currency.
  void ShowFindPopup(const Text& currencyId, const Character* character, const std::optional<Cost>& goal);

  // Over the screen. The popup goes with the state, as nobody hears its buttons afterwards.
  template <class TPopup>
  void ShowPopup(typename TPopup::Parameters popup) {
    _popup = popup;
    GetServices().popupController->template ShowPopup<TPopup>(std::move(popup));
  }

  void ExitBase() override;

 private:
  Task<> RunUpgradeAsync(std::shared_ptr<Aldoran::Network::Request> request, std::function<Task<>()> send,
                         Upgrade upgrade);

  void HandleFindPopupClosed(const std::shared_ptr<PopupData>& popup);

  std::weak_ptr<PopupData> _popup;                // The last one.
  std::shared_ptr<FindPopupData> _findPopupData;  // While it is shown or waits.
  bool _couldRequestBack = true;                  // Before it was shown.
};

}  // namespace Tessarin
