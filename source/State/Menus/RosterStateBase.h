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

// Base of the states for the two rosters, heroes and creatures. Upgrades work in the same way in both: the
// screen shows the new level and the new balance at once, and the request is sent. If the backend refuses,
// the change is undone and the player gets a message. Requests for quick, repeated upgrades are sent one
// after the other; a refusal leaves those that still wait.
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
    std::function<void(CharacterServerData&)> Predict;  // The version is raised automatically.
    std::function<void()> Start;  // Called when the player's data includes the prediction.
    // Called when the prediction has made way for the backend's data. Not called while the screen is closed.
    std::function<void(bool wasSuccessful)> Complete;
  };

  // Also returns a closed view, because a request may outlast the state.
  virtual RosterView* GetView() const = 0;

  // Runs alone among all requests with the same lock.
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

  bool CanPay(const CostList& costs) const;  // Includes the price of upgrades that have not ended yet.
  // Tells the player what is missing, or offers to buy it, as the content defines it for the currency.
  void HandleCannotAffordCosts(const CostList& costs);
  virtual void HandleGoingToShop() {}  // The player has chosen to buy the currency.
  void ShowFindPopup(const Text& currencyId, const Character* character, const std::optional<Cost>& goal);

  void ExitBase() override;

 private:
  Task<> RunUpgradeAsync(std::shared_ptr<Aldoran::Network::Request> request, std::function<Task<>()> send,
                         Upgrade upgrade);

  void HandleFindPopupClosed(const std::shared_ptr<PopupData>& popup);

  std::shared_ptr<FindPopupData> _findPopupData;  // Null unless the popup is shown or waits.
  bool _couldRequestBack = true;                  // The value before the popup was shown.
};

}  // namespace Tessarin
