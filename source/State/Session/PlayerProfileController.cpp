/*
 * Drives the popup in which the player types a name, from opening it to storing the accepted name.
 * The popup's data object links the two halves: its event starts a request for each name entered,
 * and the answer comes back to it as a state. The player's data changes only after a successful
 * answer. PlayerHasValidName() stands apart and only reads what is known locally.
 */
#include "State/Session/PlayerProfileController.h"

#include "Core/Analytics/GameEvents.h"
#include "Core/AssetLoader/DatabaseController.h"
#include "Data/Backend/BackendCore.h"
#include "Data/Player/PlayerDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Templates/Databases.h"
#include "Data/Tutorial/FTUEDatabase.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "State/Errors/ErrorHandler.h"
#include "State/Login/VantorLoginHelper.h"
#include "State/Session/VantorFeaturesStatusMonitor.h"
#include "Utilities/FTUEEvents.h"
#include "View/Popups/PopupController.h"
#include "View/Settings/EditNamePopup.h"
#include "framework/Analytics/IAnalyticsDispatcher.h"
#include "framework/Vantor/API/Playername.h"

namespace Tessarin {

static constexpr int kEditNamePopupPriority = 1;

// A server that fails may have taken the name, and knows the next try by its id.
static Task<bool> RetryName(bool timedOut, int currentTry, int maxRetries,
                            std::shared_ptr<TessarinWebRequestOperation> operation) {
  // With an unknown outcome the tries are counted here: for maxRetries = 2, tries 1 and 2 return
  // true and try 3 returns false. Every other failure is left to the shared handler.
  if (operation->IsOutcomeUnknown()) co_return currentTry <= maxRetries;
  co_return co_await ErrorHandler::SilentRetryHandler(timedOut, currentTry, maxRetries, operation);
}

PlayerProfileController::PlayerProfileController(Dependencies dependencies)
    : _with(std::move(dependencies)) {}

bool PlayerProfileController::OpenEditNameRequested(bool isFTUE) {
  const auto popup = std::make_shared<EditNamePopupData>();
  popup->Priority = kEditNamePopupPriority;
  popup->TitleKey = isFTUE ? "FTUE_EditName_Title" : "EditName_Title";
  popup->DescriptionKey = isFTUE ? "FTUE_EditName_Desc" : "EditName_Desc";
  popup->VantorId = _with.loginHelper->GetVantorUserId();
  popup->ForbiddenCharacters =
      _with.gameDefinitions->GetGameContent().GetGameConstants().forbiddenRequestCharacters;
  popup->IsFTUE = isFTUE;
  // The handler holds a Ref, because a shared_ptr stored in the popup's own event would keep the
  // popup's data alive through itself.
  popup->OnEditNameRequested.add(this, [this, asking = Ref(popup.get())](const std::string& name) {
    forget(HandleEditNameRequestedAsync(asking, name));
  });
  _with.popupController->ShowPopup<EditNamePopup>(popup);
  // A popup that still waits behind others counts as a success too.
  return _with.popupController->IsShownOrWaiting(*popup);
}

// Both parameters are values, so the coroutine keeps its own copies after the event handler has
// returned.
Task<> PlayerProfileController::HandleEditNameRequestedAsync(Ref<EditNamePopupData> popup, std::string name) {
  using Aldoran::Vantor::API::Playername::RegisterPlayerName;
  const auto request = _with.backendCore->CreateRequest<RegisterPlayerName>();
  request->data.path.playerName = name;
  co_await BackendCore::Send(request, &RetryName);

  const auto* answer = request->GetSuccess();
  using enum EditNamePopupData::State;
  // The popup may have gone during the wait. The name is then still stored and logged.
  if (popup) popup->SetCurrentState(answer ? Success : Failure);
  if (answer) {
    // Stores the name from the answer, not the one typed, so the local profile agrees with the
    // backend.
    _with.userData->GetPlayerDataController().UpdatePlayerProfile(answer->playerName);
    if (const Ref<Databases>& databases = _with.databases->GetDatabases();
        databases && databases->FTUEDatabase)
      FTUEEvents::SendEvent(databases->FTUEDatabase->PlayerNameChangedSuccessfullyEvent);
  }
  _with.analytics->LogEvent(PlayerChangeNameEvent(answer != nullptr, RejectReason::None));
}

// Before the first refresh of the features, "editPlayerName" counts as off, so even an empty name
// passes then.
bool PlayerProfileController::PlayerHasValidName() const {
  return !_with.featuresStatusMonitor->IsVantorFeatureEnabled("editPlayerName") ||
         !_with.userData->GetPlayerDataController().GetPlayerName().empty();
}

}  // namespace Tessarin
