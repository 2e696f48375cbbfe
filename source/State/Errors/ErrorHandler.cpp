/*
 * Decides whether a failed backend request is sent again, is explained to the player or is given
 * up. DefaultRetryHandler passes time-outs to HandleTimeout and other errors through HandleFailure
 * to HandleRefusal; an answer of true means another try. Where a popup is shown, the way it closes
 * gives that answer. The state machine's enter and exit events keep _isInMission, which holds back
 * disturbances during a fight. Initialize must run first, because it supplies the state machine,
 * the popups and the token refresh that the decisions use.
 */
#include "State/Errors/ErrorHandler.h"

#include "Data/Backend/BackendCore.h"
#include "State/Notice.h"
#include "State/StateRoles.h"
#include "State/TessarinStateBase.h"
#include "Utilities/Logging/Loggers.h"
#include "View/Popups/InformationPopup.h"
#include "View/Popups/PopupController.h"
#include "View/Settings/CustomerSupportController.h"
#include "View/Settings/CustomerSupportPopup.h"
#include "View/TessarinSessionUISubsystem.h"
#include "engine/device/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/StorageAlarm.h"
#include "engine/reflection/Enumeration.h"
#include "engine/text/Format.h"
#include "engine/text/Unicode.h"
#include "framework/Vantor/API/Players.h"

template struct reflect::Class<Tessarin::ErrorHandler, engine::Component, Tessarin::ErrorHandlerFields>;

namespace Tessarin {
namespace {

namespace Players = Aldoran::Vantor::API::Players;
using Operation = ErrorHandler::Operation;

constexpr int kForbidden = 403, kConflict = 409, kRequestTimeout = 408, kBadGateway = 502,
              kGatewayTimeout = 504, kInsufficientStorage = 507;
constexpr std::string_view kAuthProviderPath = "/auth/provider/";
constexpr std::string_view kNewGuestPath = "/auth/login/guest";
constexpr std::string_view kVersionsPath = "/config/VER_";
constexpr std::string_view kContentVersionPath = "/utils/contentVersion/version";
constexpr std::string_view kPurchasePath = "/store/purchase";
constexpr std::string_view kPaymentPath = "/store/premium/";
constexpr std::string_view kMissionStartPath = "/mission/startNewMissionV2";
constexpr std::string_view kMissionEndPath = "/mission/missionFinished";
constexpr std::string_view kAnalyticsRoute = "/gameDataAnalytics/batch";
constexpr std::string_view kInvalidToken = "invalidToken";
constexpr std::string_view kVersionConflict = "versionConflict";
constexpr std::string_view kEventIsOver = "eventIsOver";
constexpr std::string_view kDeviceIsFull = "deviceIsFull";
constexpr std::string_view kBannedString = "Your account is banned";

// Finds the path anywhere in the address, so the server and prefix before it don't matter. The
// query is left out, so a parameter can't cause a match.
bool GoesTo(const Operation& operation, std::string_view path) {
  return operation->GetUrlWithoutQuery().find(path) != std::string::npos;
}

// Returns false when the backend's own address begins like that of the documents, because both are the same
// server then.
bool IsForDocumentServer(const Operation& operation, const Aldoran::Vantor::Core::VantorCore& core) {
  const std::string& server = core.GetContentConfig()->GetEndPoint();
  return operation->GetUrlWithoutQuery().starts_with(server) &&
         !std::string_view(core.GetConfig()->GetEndPoint()).starts_with(server);
}

// The status alone wouldn't do: 409 comes with versionConflict as well as with eventIsOver, and
// the two are handled differently.
bool IsRefusedWith(const Operation& operation, int status, std::string_view code) {
  return operation->GetResponseCode() == status && operation->GetRefusalCode() == code;
}

// A status from a gateway that got no answer from the backend counts as a time-out, too.
bool IsTimeout(bool timedOut, const Operation& operation) {
  const int status = operation->GetResponseCode();
  return timedOut || (operation->HasError() &&
                      (status == kRequestTimeout || status == kBadGateway || status == kGatewayTimeout));
}

bool HasNoAnswer(bool timedOut, const Operation& operation) {
  return IsTimeout(timedOut, operation) || operation->GetErrorType() == Network::ErrorType::System;
}

// A 403 counts with the code invalidToken or with a blank body. The 403 of a ban has a text in its
// body, so the second case doesn't catch it.
bool IsTokenInvalid(const Operation& operation) {
  return IsRefusedWith(operation, kForbidden, kInvalidToken) ||
         (operation->GetResponseCode() == kForbidden && isBlank(operation->GetErrorBody()));
}

bool IsBanned(const Operation& operation) {
  return operation->GetResponseCode() == kForbidden &&
         operation->GetErrorBody().find(kBannedString) != std::string_view::npos;
}

ErrorPopupTemplate::Details DetailsOf(const Operation& operation) {
  return {.ErrorCode = std::to_string(operation->GetResponseCode()),
          .ErrorDescription = operation->GetError(),
          .Url = operation->GetUrlWithoutQuery()};
}

// Turns a cancelled decision into "give up". When this handler is destroyed, its decisions are cancelled, and
// a cancellation would end the request as aborted, whatever its real result.
Task<bool> GiveUpWhenCancelled(Task<bool> decision) {
  co_await decision.settled();
  if (decision.status() == TaskStatus::Cancelled) co_return false;
  co_return decision.result();
}

}  // namespace

void ErrorHandler::validate() {
  if (!_timeoutErrorPopupData || !_connexionErrorPopupData || !_connexionLossErrorPopupData ||
      !_serverErrorPopupData || !_storageErrorPopupData || !_bannedPopupData ||
      !_maintenanceMessagePopupData || !_temporaryAdTimeoutErrorPopupData)
    logError("The error handler lacks one of its popup templates", this);
}

void ErrorHandler::Initialize(TessarinStateMachine& stateMachine) {
  _stateMachine = &stateMachine;
  *sOfSession = this;
  stateMachine.OnStateEnter.add(this, [this](const TessarinStateBase& state) { TrackMission(state, true); });
  stateMachine.OnStateExit.add(this, [this](const TessarinStateBase& state) { TrackMission(state, false); });
  _popups.emplace(*stateMachine.GetServices().popupController);
  _popups->OnWithdrawn.add(this, [this] { OnCloseErrorPopupRequested.callAll(); });
  // The condition reads _isInMission whenever it is called, so it follows missions that begin
  // later.
  _tokenRefresh.reset(
      new TokenRefresh(*stateMachine.GetServices().vantorLoginHelper, [this] { return !_isInMission; }));
  StorageAlarm::onRaised.add(this, &ErrorHandler::HandleStorageAlarm);
  // Who has to make room leaves the game for that. When he returns, it tries again. All popups of a template share their
  // buttons.
  const auto& buttons = _storageErrorPopupData->GetPopupData()->Buttons;
  // With a single button nothing is attached, so the way to the background exists only beside
  // another choice.
  if (buttons.size() > 1) buttons.front()->OnPressed.add(this, [] { Device::sendToBackground(); });
}

// False before Initialize and after the state machine's disposal. FollowCloseBehaviour asks again
// after the wait for a popup, because the session may have ended meanwhile.
bool ErrorHandler::HasSession() const { return _stateMachine && !_stateMachine->IsDisposed(); }

void ErrorHandler::onUpdate() {
  if (!HasSession()) return;
  // An aborted request ends without asking this handler again, and the view would go on blocking the input.
  if (!_awaitedOperation || !_awaitedOperation->IsUnderWay()) CloseWaitingView();
  WatchConnection();
}

// ---- Deciding about another try

RetryDelegate ErrorHandler::GetDefaultRetryDelegate() {
  // The delegate can outlive this handler, so it holds a Ref and tests it at each call. Once the
  // handler is gone, the request gets no further try.
  return [handler = Ref<ErrorHandler>(this)](bool timedOut, int currentTry, int maxRetries,
                                             Operation operation) {
    if (!handler) return DoNothingRetryHandler(timedOut, currentTry, maxRetries, std::move(operation));
    return GiveUpWhenCancelled(
        handler->DefaultRetryHandler(timedOut, currentTry, maxRetries, std::move(operation)));
  };
}

// Works without a session and opens no popup itself. With maxRetries 2, an unanswered request is
// repeated at currentTry 1 and 2 and given up at 3. Of the answered ones, only those with an
// invalid token can be repeated, and only if the current session's token refresh can help.
Task<bool> ErrorHandler::SilentRetryHandler(bool timedOut, int currentTry, int maxRetries,
                                            Operation operation) {
  if (HasNoAnswer(timedOut, operation)) co_return currentTry <= maxRetries;
  if (!*sOfSession || !IsTokenInvalid(operation) || !(*sOfSession)->_tokenRefresh->CanHelp(*operation))
    co_return false;
  co_return co_await GiveUpWhenCancelled((*sOfSession)->_tokenRefresh->RefreshFor(operation));
}

Task<bool> ErrorHandler::DoNothingRetryHandler(bool, int, int, Operation) { co_return false; }

bool ErrorHandler::HasWebRequestOperationRecovered(const TessarinWebRequestOperation& operation) {
  return operation.GetResponseCode() >= 200 && operation.GetResponseCode() <= 299;
}

Task<bool> ErrorHandler::DefaultRetryHandler(bool timedOut, int currentTry, int maxRetries,
                                             Operation operation) {
  if (!HasSession()) co_return false;
  // Comes before the check for success, because a repeated request that succeeds must free the
  // input as well.
  CloseWaitingView();
  if (!timedOut && !operation->HasError()) co_return false;
  // The events go out again later. Until then nobody logs in, which could fail and ask the player something.
  if (_isInMission && GoesTo(operation, kAnalyticsRoute))
    co_return HasNoAnswer(timedOut, operation) && currentTry <= maxRetries;
  if (IsTimeout(timedOut, operation)) co_return co_await HandleTimeout(currentTry, maxRetries, operation);
  co_return co_await HandleFailure(operation);
}

// Repeats without a question up to maxRetries: with 3, a currentTry of 4 is the first to bring the
// popup. The answer may still arrive while that popup is open, hence canRecover.
Task<bool> ErrorHandler::HandleTimeout(int currentTry, int maxRetries, Operation operation) {
  if (currentTry <= maxRetries) co_return true;
  const bool shouldRetry = co_await DisplayPopupAsync(
      _timeoutErrorPopupData->CreateErrorPopupData(DetailsOf(operation)), operation, /*canRecover=*/true);
  // With no status yet, or again a time-out, the player's choice counts. Any other status is
  // judged anew: a 200 without an error ends in false, as nothing needs repeating, and an error
  // goes to HandleFailure.
  if (operation->GetResponseCode() == 0 || IsTimeout(false, operation)) co_return shouldRetry;
  co_return co_await DefaultRetryHandler(false, currentTry, maxRetries, operation);  // it has come meanwhile
}

Task<bool> ErrorHandler::HandleFailure(Operation operation) {
  if (GoesTo(operation, kAuthProviderPath)) co_return false;  // the login tells the player itself
  // Offline, even a failure of the document server leads to the connection popup, since the server
  // isn't the cause then.
  const bool isOffline = Device::facts().network == engine::Network::None;
  const bool isUnreached = operation->GetErrorType() == Network::ErrorType::System;
  // That server may be down or busy alone. The update has stored content to go on with, or asks the player itself.
  if (!isOffline && IsForDocumentServer(operation, _stateMachine->GetServices().backendCore->GetVantorCore()))
    co_return false;
  if (isUnreached || isOffline)
    co_return co_await DisplayPopupAsync(_connexionErrorPopupData->CreateErrorPopupData(DetailsOf(operation)),
                                         operation);
  // Placed after the connection check: a lost connection is still shown to the player, but a
  // refused batch of events ends in silence.
  if (GoesTo(operation, kAnalyticsRoute)) co_return false;
  co_return co_await HandleRefusal(operation);
}

// The first matching case decides, so the order runs from single codes to whole groups of
// addresses, and the general popup comes last.
Task<bool> ErrorHandler::HandleRefusal(Operation operation) {
  if (IsRefusedWith(operation, kConflict, kVersionConflict))
    co_return false;  // Whoever asked reads the state anew.
  if (IsRefusedWith(operation, kConflict, kEventIsOver)) {
    _stateMachine->GetServices().popupController->ShowPopup<InformationPopup>(
        MakeNotice("missionEnd_eventOver_title", "events_goalIsInMessages"));
    co_return false;
  }
  if (IsTokenInvalid(operation) && _tokenRefresh->CanHelp(*operation))
    co_return co_await _tokenRefresh->RefreshFor(operation);
  if (IsBanned(operation)) {
    // Without details of the ban its popup can't be filled, and the refusal falls through to the
    // cases below.
    if (const auto ban = co_await GetUserBanInfoAsync()) {
      while (IsReadingHelp()) co_await nextFrame();  // He may be asking there why he is banned.
      co_return co_await DisplayPopupAsync(_bannedPopupData->CreateBanPopupData(DetailsOf(operation), *ban),
                                           operation);
    }
  }
  if (operation->IsInMaintenance()) {
    // Not awaited: the request gives up at once, and the popup stays open on its own.
    ShowMaintenancePopup();
    co_return false;
  }
  if (IsRefusedWith(operation, kInsufficientStorage, kDeviceIsFull))
    co_return co_await TellThatDeviceIsFull(operation);
  // These tell the player themselves, or go on without an answer.
  if (GoesTo(operation, kNewGuestPath) || GoesTo(operation, kContentVersionPath) ||
      GoesTo(operation, kVersionsPath) || GoesTo(operation, kPaymentPath) ||
      (GoesTo(operation, kPurchasePath) && operation->GetResponseCode() != kConflict) ||
      ((GoesTo(operation, kMissionStartPath) || GoesTo(operation, kMissionEndPath)) &&
       operation->IsRefused()))
    co_return false;
  // A purchase gets here only with a 409 that has neither of the codes handled above, and a
  // mission's start or end only with an error for which IsRefused is false.
  co_return co_await DisplayPopupAsync(_serverErrorPopupData->CreateErrorPopupData(DetailsOf(operation)),
                                       operation);
}

// ---- Bans. These requests don't use the default rule: when they are refused with the ban's text, it would
// ask again without end.

Task<std::optional<ErrorHandler::BanInfo>> ErrorHandler::GetUserBanInfoAsync() {
  const auto request = _stateMachine->GetServices().backendCore->CreateRequest<Players::GetBan>();
  co_await BackendCore::Send(request, DoNothingRetryHandler);
  const auto* answer = request->GetSuccess();
  // A failed request and an answer without a ban give the same empty result.
  if (!answer || !answer->banInfo) co_return std::nullopt;
  co_return *answer->banInfo;
}

Task<> ErrorHandler::SendBanConfirmationAsync() {
  const auto request = _stateMachine->GetServices().backendCore->CreateRequest<Players::ConfirmBanMessage>();
  co_await BackendCore::Send(request, DoNothingRetryHandler);
  if (const auto reason = request->GetFailureReason())
    Loggers::NetworkService->LogError(
        "Ban Confirmation", format("Failed to confirm ban. Status is {0} and reason for failure is {1}",
                                   reflect::nameOf(request->GetState()), reflect::nameOf(*reason)));
}

// Without a session this is false, which also ends the wait in HandleRefusal.
bool ErrorHandler::IsReadingHelp() const {
  return HasSession() && dynamic_cast<const CustomerSupportPopup*>(
                             _stateMachine->GetServices().popupController->GetCurrentPopup());
}

// ---- Popups

void ErrorHandler::ShowMaintenancePopup() {
  PopupController& popupController = *_stateMachine->GetServices().popupController;
  const auto& popup = _maintenanceMessagePopupData->GetPopupData();
  // Several requests can meet the maintenance together; without this check each would queue the
  // popup again.
  if (!popupController.IsShownOrWaiting(*popup)) popupController.ShowPopup<InformationPopup>(popup);
}

// Shows a popup or joins one like it, then waits until it is closed. Waiting counts the requests
// that share it: the first shows it, the last removes the entry. They share IsClosed, but each
// follows the close behaviour with its own operation. The operation may be null if no request is
// concerned; canRecover must be false then, because the loop would dereference it.
Task<bool> ErrorHandler::DisplayPopupAsync(std::shared_ptr<ErrorPopupData> errorPopupData,
                                           Operation operation, bool canRecover) {
  if (!HasSession()) co_return false;
  const std::shared_ptr<SharedPopup> popup = FindPopupLike(*errorPopupData);
  ++popup->Waiting;
  if (!popup->Data) {
    // Returning without lowering Waiting does no harm: the entry is new and not yet in
    // _shownPopups, so nobody else holds it.
    if (!_popups->TryToShow(errorPopupData)) co_return false;
    popup->Data = errorPopupData;
    // Listed before the confirmation is awaited, so that a request failing in the meantime joins
    // this popup instead of opening another.
    _shownPopups.push_back(popup);
    if (const auto ban = std::dynamic_pointer_cast<BannedErrorPopupData>(errorPopupData);
        ban && !ban->BanInfo.confirmed)
      co_await SendBanConfirmationAsync();
    OnOpenErrorPopupRequested.callAll();
  }

  while (_popups->IsListed(popup->Data) && !(canRecover && HasWebRequestOperationRecovered(*operation)))
    co_await nextFrame();
  // If two requests wait and one recovers, Waiting drops from 2 to 1 and the popup stays open for
  // the other; the recovered one returns false. Once the popup is off the list, whoever wakes
  // first calls Finish, and the |= keeps a true result for those after it.
  const bool isLast = --popup->Waiting == 0;
  if (isLast || !_popups->IsListed(popup->Data)) popup->IsClosed |= _popups->Finish(popup->Data);
  if (isLast) std::erase(_shownPopups, popup);
  co_return popup->IsClosed&& FollowCloseBehaviour(popup->Data->OnCloseBehaviour, operation);
}

// Returns a popup with the same content. When a server is busy, several requests fail at once, and the player
// has to answer only once.
std::shared_ptr<ErrorHandler::SharedPopup> ErrorHandler::FindPopupLike(const ErrorPopupData& data) const {
  // The title's key alone decides, so the address and error code may differ. An entry whose popup
  // is off the list isn't joined, even if its requests haven't woken yet.
  for (const auto& popup : _shownPopups)
    if (popup->Data->TitleLocalizationKey == data.TitleLocalizationKey && _popups->IsListed(popup->Data))
      return popup;
  // The missing Data tells DisplayPopupAsync that it has to show the popup itself.
  return std::make_shared<SharedPopup>();
}

// Only Retry gives true. Reboot starts the new session without waiting for it and lets the request
// end. While customer support is open, neither happens. Without an operation there is nothing to
// wait for, so no waiting view opens.
bool ErrorHandler::FollowCloseBehaviour(CloseBehaviour behaviour, const Operation& operation) {
  if (!HasSession()) return false;
  if (_stateMachine->GetServices().customerSupportController->IsOpen()) return false;
  if (behaviour == CloseBehaviour::Retry && operation) ShowWaitingView(operation);
  if (behaviour == CloseBehaviour::Reboot)
    forget(_stateMachine->GetServices().rebootController->ForceRebootAsync());
  return behaviour == CloseBehaviour::Retry;
}

void ErrorHandler::ShowWaitingView(const Operation& operation) {
  // When a shared popup sends several requests off again, the first one opens the view and is the
  // one that onUpdate watches.
  if (_waitingScreen) return;
  _waitingScreen.emplace(*_stateMachine->GetServices().sessionUI);
  _awaitedOperation = operation.get();
}

void ErrorHandler::CloseWaitingView() { _waitingScreen.reset(); }

// ---- The device's storage

Task<bool> ErrorHandler::TellThatDeviceIsFull(Operation operation) {
  // Counted from the opening of the popup: shown 100 seconds after boot, it keeps alarms quiet
  // until 160. A request refused for this reason isn't held back by the limit, but moves it on.
  _nextStorageAlarm = Clock::sinceBoot() + Duration::fromSeconds(60);
  return DisplayPopupAsync(_storageErrorPopupData->CreateErrorPopupData({}), std::move(operation));
}

// After the player has seen the popup, he isn't disturbed for a while, because he may not be able to free
// space. A fight is never interrupted.
void ErrorHandler::HandleStorageAlarm() {
  if (HasSession() && !_isInMission && Clock::sinceBoot() >= _nextStorageAlarm)
    forget(TellThatDeviceIsFull(nullptr));
}

// ---- The device's network

void ErrorHandler::WatchConnection() {
  const engine::Network reachability = Device::facts().network;
  // During a mission the last state is kept, so a loss that still lasts is noticed after it. A
  // network that went and came back unchanged meanwhile leaves no trace.
  if (_isInMission || reachability == _lastNetworkReachability) return;
  if (reachability == engine::Network::None) {
    // Returns without storing the new state, so the check is repeated in the next frames until the
    // earlier popup has gone and the new loss can be shown.
    if (_popups->HasConnectionLostPopup()) return;
    forget(DisplayPopupAsync(_connexionLossErrorPopupData->CreateConnectionLostErrorPopupData({}), nullptr));
  } else if (_lastNetworkReachability == engine::Network::None) {
    // Reached only when the network was gone before; a change from one kind of network to another
    // withdraws nothing.
    _popups->WithdrawConnectionLostPopups();
  }
  _lastNetworkReachability = reachability;
}

void ErrorHandler::TrackMission(const TessarinStateBase& state, bool isEntered) {
  // Other states leave the flag alone, so entering or leaving one of them during a mission doesn't
  // end it.
  if (dynamic_cast<const IMissionState*>(&state)) _isInMission = isEntered;
}

}  // namespace Tessarin
