/*
 * Reads parameters from links and push messages and acts on them: "goto" leads to a place in the
 * game, "promocode" stores a code and redeems it. Links that come before the game is loaded wait
 * in _earlyLinks until CheckForDeltaDNANotification runs. A code goes into _claimablePromoCodes
 * and the player's store first, then to the backend, and leaves both once it is accepted or
 * refused; its rewards are shown when nothing else is in the way. The tasks can outlast the
 * session, so they fetch the services through GetServices after waiting.
 */
#include "State/Session/FirebaseMessagingController.h"

#include "Data/Backend/BackendCore.h"
#include "Data/Backend/SecondTry.h"
#include "Data/Player/UserDataController.h"
#include "Data/Requests/Player.h"
#include "State/Analytics/DeltaDNAController.h"
#include "State/Errors/ErrorHandler.h"
#include "State/Navigation/GoToController.h"
#include "State/Store/FrozenCurrenciesManager.h"
#include "State/Store/GachaManager.h"
#include "State/Tutorial/FTUEController.h"
#include "State/WorldMap/IdleState.h"
#include "State/WorldMap/MainMenuState.h"
#include "State/WorldMap/MissionSelectionState.h"
#include "State/WorldMap/WorldMapState.h"
#include "Utilities/Constants/Rewards.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "Utilities/Logging/Loggers.h"
#include "View/Rewards/DoobersView.h"
#include "View/Rewards/GenericRewardsView.h"
#include "View/Rewards/ShownRewards.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/Toasts/IToastController.h"
#include "engine/core/OnExit.h"
#include "engine/device/Preferences.h"
#include "engine/services/Attribution.h"
#include "engine/services/Phone.h"
#include "engine/services/PushMessages.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/Vantor/API/RedeemableCodes.h"
#include "framework/Vantor/Economy/VantorEconomy.h"

namespace Tessarin {
namespace {

using Aldoran::Vantor::API::RedeemableCodes::RedeemRedeemableCode;

constexpr const char* kFirebaseTokenKey = "FirebaseToken";  // A preference of the device.
constexpr std::string_view kGotoAction = "goto";
constexpr std::string_view kPromoCode = "promocode";  // Both the action and the key of the stored codes.
constexpr const char* kPromoCodeToastGroupId = "PromoCodes";
constexpr std::string_view kActionParameter = "action", kLocationParameter = "location",
                           kFocusParameter = "focus", kCodeParameter = "code";
constexpr std::string_view kPromoCodePlayerPrefSeparator = "|";
constexpr std::string_view kQuerySeparator = "?", kParametersSeparator = "&", kParameterValueSeparator = "=";
constexpr int kNotFoundError = 404, kConflictError = 409;

// Values in links are used as they are, without unescaping. When two have the same name, the first one
// counts.
FirebaseMessagingController::ParameterValues ReadParameters(std::string_view link) {
  FirebaseMessagingController::ParameterValues values;
  // The fragment is cut off first, or it would end up in the last value:
  // "open?action=goto&location=Shop#top" must give "Shop", not "Shop#top".
  link = link.substr(0, link.find('#'));
  const std::size_t query = link.find(kQuerySeparator);
  if (query == link.npos) return values;
  // A part without "=" is dropped: "action=goto&focus" gives only the action.
  for (const std::string_view part : split(link.substr(query + 1), kParametersSeparator))
    if (const auto pieces = split(part, kParameterValueSeparator); pieces.size() > 1)
      values.try_emplace(std::string(pieces[0]), pieces[1]);
  return values;
}

// A missing parameter looks the same as an empty one.
std::string Find(const FirebaseMessagingController::ParameterValues& values, std::string_view name) {
  const auto value = values.find(name);
  return value == values.end() ? "" : value->second;
}

std::shared_ptr<ToastData> MakeToast(const std::string& key) {
  const auto toast = std::make_shared<ToastData>();
  // The key is a stem for two texts: "redeemableCodeRefused" needs "redeemableCodeRefused_title"
  // and "redeemableCodeRefused_desc".
  toast->TitleLocKey = key + "_title";
  toast->DescriptionLocKey = key + "_desc";
  toast->GroupId = kPromoCodeToastGroupId;
  toast->Type = ToastData::ToastType::Error;
  return toast;
}

}  // namespace

// The state machine's services must exist already, because the constructor subscribes to one of
// them and may handle a link at once.
FirebaseMessagingController::FirebaseMessagingController(TessarinStateMachine& stateMachine)
    : _stateMachine(&stateMachine) {
  Attribution& attribution = phone<Attribution>();
  attribution.onUniversalLink.add(this, &FirebaseMessagingController::HandleDeepLinks);
  // Fetches a link that came in before anyone was subscribed. A blank result is ignored by the
  // handler.
  HandleDeepLinks(attribution.takeUnheardLink());
  phone<PushMessages>().onDynamicLink.add(this, &FirebaseMessagingController::HandleDeepLinks);
  GetServices().deltaDNAController->OnPushNotificationReceived.add(
      this, &FirebaseMessagingController::CheckForDeltaDNANotification);
}

void FirebaseMessagingController::Dispose() {
  phone<Attribution>().onUniversalLink.remove(this);
  phone<PushMessages>().onDynamicLink.remove(this);
  // This doesn't use GetServices, which would throw if the state machine is already disposed.
  if (_stateMachine) _stateMachine->GetServices().deltaDNAController->OnPushNotificationReceived.remove(this);
}

const SessionServices& FirebaseMessagingController::GetServices() const {
  // The exception unwinds a task that resumes after the end of the session. Plain functions that
  // call this can throw as well.
  if (!_stateMachine || _stateMachine->IsDisposed()) throw TaskCancelled();
  return _stateMachine->GetServices();
}

// ---- Links and messages

// Before that, the player's progress in the tutorial isn't known.
bool FirebaseMessagingController::IsGameLoaded() const {
  return GetServices().ftueController && GetServices().ftueController->IsInitialized();
}

void FirebaseMessagingController::HandleDeepLinks(const std::string& deepLink) {
  if (isBlank(deepLink)) return;
  ParameterValues values = ReadParameters(deepLink);
  // The link is parsed in either case; early ones keep their order of arrival.
  if (IsGameLoaded())
    ProcessParameterValues(values);
  else
    _earlyLinks.push_back(std::move(values));
}

// The service keeps the last message, so the one that has launched the game is handled, too.
void FirebaseMessagingController::CheckForDeltaDNANotification() {
  // Leaving here keeps the early links in the queue for the next call.
  if (!IsGameLoaded()) return;
  // The list is emptied before the links are processed, so each is handled once.
  for (const ParameterValues& values : std::exchange(_earlyLinks, {})) ProcessParameterValues(values);
  const auto& notification = GetServices().deltaDNAController->LastReceivedNotification;
  if (!notification.empty()) ProcessParameterValues({notification.begin(), notification.end()});
}

void FirebaseMessagingController::ProcessParameterValues(const ParameterValues& parameterValues) {
  // The comparison respects letter case. A missing or unknown action matches neither branch and
  // does nothing.
  const std::string action = Find(parameterValues, kActionParameter);
  if (action == kGotoAction)
    HandleGotoAction(Find(parameterValues, kLocationParameter), Find(parameterValues, kFocusParameter));
  else if (action == kPromoCode)
    HandleReceivedPromoCode(Find(parameterValues, kCodeParameter));
}

void FirebaseMessagingController::HandleGotoAction(const std::string& location, const std::string& focus) {
  const SessionServices& services = GetServices();
  // During the tutorial the jump is dropped, not postponed. The tutorial controller must exist
  // here, which the callers make sure of through IsGameLoaded.
  if (!services.ftueController->IsLastMainFTUESequenceCompleted() ||
      services.ftueController->IsAnyFTUEFlowSequencePlaying())
    return;
  GoToData data{.location = location, .focus = focus};
  if (_stateMachine->IsInState<MainMenuState>())
    services.goToController->GoToLocation(data);
  else
    services.goToController->DelayedGoToLocation(std::move(data));
}

// ---- Promo codes

// There may be codes from before the login.
void FirebaseMessagingController::InitializeFirebaseMessaging() {
  _firebaseToken = Device::preferences().getText(kFirebaseTokenKey);
  const Text stored = KeyValueStoreUtils::GetString(kPromoCode, {});
  for (const std::string_view code : split(stored, kPromoCodePlayerPrefSeparator))
    if (!code.empty()) _claimablePromoCodes.emplace(code);
  // The order matters. The stored codes must be merged in before saving, or the codes that came
  // before the login would overwrite them, and the flag must be set, or SaveCodes would return
  // without writing. With "A|B" stored and "C" received early, "A|B|C" is written.
  _isLoggedIn = true;
  SaveCodes();
}

void FirebaseMessagingController::SaveCodes() const {
  // Until the login, codes live only in memory; InitializeFirebaseMessaging writes them later.
  if (!_isLoggedIn) return;
  // When no code is left, the key is deleted instead of being written with an empty value.
  if (!_claimablePromoCodes.empty())
    KeyValueStoreUtils::SetString(kPromoCode, join(_claimablePromoCodes, kPromoCodePlayerPrefSeparator));
  else if (KeyValueStoreUtils::Exists(kPromoCode))
    KeyValueStoreUtils::Delete(kPromoCode);
}

void FirebaseMessagingController::ForgetCode(const std::string& promoCode) {
  if (_claimablePromoCodes.erase(promoCode) > 0) SaveCodes();
}

void FirebaseMessagingController::HandleReceivedPromoCode(const std::string& promoCode) {
  // The codes are stored in one text joined by the separator, so "A|B" would come back as two
  // codes.
  if (isBlank(promoCode) || promoCode.find(kPromoCodePlayerPrefSeparator) != promoCode.npos) {
    Loggers::ApplicationCore->LogWarning("FirebaseMessagingController", "A link has no usable promo code");
    return;
  }
  // Storing comes before any attempt, so the code survives if the game is closed or the tutorial
  // is still running.
  _claimablePromoCodes.insert(promoCode);
  SaveCodes();
  const SessionServices& services = GetServices();
  if (!services.ftueController->IsLastMainFTUESequenceCompleted()) return;
  // The mission selection redeems the code at once, without waiting for the result. Elsewhere on
  // the world map a toast tells the player about it. In other states the code just waits in the
  // store for VerifyIfAnyClaimablePromoCodes.
  if (_stateMachine->IsInState<MissionSelectionState>())
    forget(RedeemCodeAsync(promoCode));
  else if (_stateMachine->IsInState<WorldMapState>())
    services.toastController->AddToastToQueue(MakeToast("code_rewards_on_world_map"));
}

// Redeems the codes one after the other. Each is checked again just before its turn, because
// another call may have dealt with it during the wait. Codes that the backend failed on in this
// run are left out.
Task<> FirebaseMessagingController::VerifyIfAnyClaimablePromoCodes() {
  // A copy, because codes may come and go meanwhile. The rewards of one may wait for the end of a fight, and back on
  // the map the next call redeems the others.
  for (const std::string& code : std::vector(_claimablePromoCodes.begin(), _claimablePromoCodes.end()))
    if (_claimablePromoCodes.contains(code) && !_codesForNextLaunch.contains(code))
      co_await RedeemCodeAsync(code);
}

// The code is taken by value, because the task can go on after the caller's string is gone.
Task<> FirebaseMessagingController::RedeemCodeAsync(std::string promoCode) {
  // A link and the check on the map can bring the same code at the same time. The second call ends
  // here, so just one request is sent.
  if (!_codesUnderWay.insert(promoCode).second) co_return;
  // Clears the mark on every way out, including a cancelled session. Otherwise the code would stay
  // blocked.
  const OnExit end([&] { _codesUnderWay.erase(promoCode); });

  const auto request = GetServices().backendCore->CreateRequest<RedeemRedeemableCode>();
  request->data.path.codeId = promoCode;
  AllowSecondTry(*request);
  co_await BackendCore::Send(
      request, std::bind_front(&FirebaseMessagingController::RedeemPromoCodeRetryHandler, this));
  // Called only for its exception: if the session ended during the request, the code stays stored.
  GetServices();
  const auto* answer = request->GetSuccess();
  const auto* operation = dynamic_cast<const TessarinWebRequestOperation*>(request->GetOperation());
  // A code that was accepted or refused is finished. If the response is 400 or higher without
  // being a refusal, the code stays stored but isn't tried again in this run, as that set lives
  // only in memory. In the remaining cases it is just kept, and the next check tries it again.
  if (answer || (operation && operation->IsRefused()))
    ForgetCode(promoCode);
  else if (operation && operation->GetResponseCode() >= 400)
    _codesForNextLaunch.insert(promoCode);
  // By now the code is forgotten, so closing the game while the rewards wait doesn't redeem it
  // again.
  if (answer) co_await ShowRewardsAsync(answer->receivedRewardList);
}

Task<bool> FirebaseMessagingController::RedeemPromoCodeRetryHandler(bool timedOut, int currentTryIndex,
                                                                    int maxRetries, Operation operation) {
  // Silent retries come first, so a refusal is shown only when they have given up. What isn't a
  // clear refusal goes to the default handler.
  if (co_await ErrorHandler::SilentRetryHandler(timedOut, currentTryIndex, maxRetries, operation))
    co_return true;
  // Returns instead of throwing, so the request ends normally and RedeemCodeAsync does the
  // cancelling.
  if (!_stateMachine || _stateMachine->IsDisposed()) co_return false;
  // After a timeout there is no answer to read a refusal from.
  if (!timedOut && ShowRefusal(*operation)) co_return false;
  const RetryDelegate decide = GetServices().errorHandler->GetDefaultRetryDelegate();
  co_return co_await decide(timedOut, currentTryIndex, maxRetries, operation);
}

// Returns false when the backend doesn't say what is wrong with the code.
bool FirebaseMessagingController::ShowRefusal(const TessarinWebRequestOperation& operation) const {
  const int status = operation.GetResponseCode();
  if (status != kNotFoundError && status != kConflictError) return false;
  const Text code = operation.GetRefusalCode();
  if (isBlank(code)) return false;
  const SessionServices& services = GetServices();
  // For a refusal code "Missing", status 404 gives "redeemableCodeMissing" and 409 gives
  // "Missing". Only the title is looked up, so a new text needs its description too. Without a
  // title the general refusal text is used.
  std::string key = (status == kNotFoundError ? "redeemableCode" : "") + code;
  if (!services.localizationProvider->ContainsKey(key + "_title")) key = "redeemableCodeRefused";
  services.toastController->AddToastToQueue(MakeToast(key));
  return true;
}

// ---- Their rewards

Task<> FirebaseMessagingController::ShowRewardsAsync(List<ReceivedReward> receivedRewards) {
  namespace Economy = Aldoran::Vantor::Economy;
  std::vector<Economy::Reward> currencies;
  for (const ReceivedReward& reward : receivedRewards)
    if (reward.type == Constants::RewardTypes::kCurrency)
      currencies.emplace_back(Economy::ItemType::Currency, reward.id, reward.amount);
  GetServices().userDataController->GetEconomy().AcknowledgeRewards(std::move(currencies));
  // The answer to a code names only what it has brought.
  const auto& core = GetServices().backendCore;
  co_await core->ManagedSend(core->CreateRequest<FullDataRequest>(), &ErrorHandler::SilentRetryHandler);

  const auto isBadMoment = [this] {
    // Fetched anew in each frame, so the wait ends with an exception when the session is over.
    const SessionServices& services = GetServices();
    // A fight may have begun meanwhile. A map that is still opening may have older rewards to show, and this list would
    // be replaced by them, or replace what the player hasn't collected yet, or lie under a crate or a lesson.
    const auto* map = _stateMachine->GetState<MissionSelectionState>();
    // No map at all counts as ready; only one that is still opening holds the rewards back.
    return !_stateMachine->IsInState<IdleState>() || (map && !map->IsOpeningComplete()) ||
           services.ftueController->IsAnyFTUEFlowSequencePlaying() || AreRewardsShown(*services.sessionUI) ||
           services.gachaManager->IsOpeningCrates();
  };
  while (isBadMoment()) co_await nextFrame();
  // Nothing is awaited between the last check and showing the view, so the moment is still a good
  // one.
  TessarinSessionUISubsystem& ui = *GetServices().sessionUI;
  _genericRewardsView = ui.ShowView<GenericRewardsView>(
      {.Rewards = GenericRewardsView::ToRewards(receivedRewards), .DoobersView = ui.FindView<DoobersView>()});
  if (!_genericRewardsView) co_return;
  // The view may be one that was shown before. Removing first keeps the handler from running
  // twice.
  _genericRewardsView->OnUnfreezeRewards.remove(this);
  _genericRewardsView->OnUnfreezeRewards.add(this, &FirebaseMessagingController::HandleUnfreezeRewards);
}

void FirebaseMessagingController::HandleUnfreezeRewards(const List<Reward>& displayedRewards,
                                                        const List<Reward>& allRewards) {
  // The handler runs once for each time the view is shown. Only the displayed rewards are
  // unfrozen, while the crate scene receives both lists.
  _genericRewardsView->OnUnfreezeRewards.remove(this);
  GetServices().frozenCurrenciesManager->UnfreezeCurrencies(displayedRewards);
  GetServices().gachaManager->TryLoadScene("inbox", displayedRewards, allRewards);
}

}  // namespace Tessarin
