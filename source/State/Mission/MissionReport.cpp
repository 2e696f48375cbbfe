#include "State/Mission/MissionReport.h"

#include "Data/Backend/BackendCore.h"
#include "Data/Rules/MissionOutcome.h"
#include "State/Errors/ErrorHandler.h"
#include "State/Notice.h"
#include "State/TessarinStateMachine.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "View/Popups/InformationPopup.h"
#include "View/Popups/PopupController.h"
#include "engine/reflection/Records.h"

namespace Tessarin::MissionReport {

static constexpr int kBeforeWhatItUnlocks = 90;  // The priority of the player's notice of a victory.

using Constants::PlayerPrefStrings::kIsVictoryUntold, Constants::PlayerPrefStrings::kMissionReport,
    Constants::PlayerPrefStrings::kMissionReportFailures;

// Asks the player for another try like any request does, but only once about a server that says itself that it has failed.
static RetryDelegate AskOnceAboutServer(ErrorHandler& errorHandler) {
  return [decide = errorHandler.GetDefaultRetryDelegate()](
             bool timedOut, int currentTry, int maxRetries,
             const std::shared_ptr<TessarinWebRequestOperation>& operation) {
    constexpr int serverError = 500;
    const bool isAsked = operation->GetResponseCode() >= serverError && currentTry > maxRetries + 1;
    return (isAsked ? &ErrorHandler::DoNothingRetryHandler : decide)(timedOut, currentTry, maxRetries,
                                                                     operation);
  };
}

static std::optional<MissionFinishedRequest::Body> FindKept() {
  const Text kept = KeyValueStoreUtils::GetString(kMissionReport, {});
  if (kept.empty()) return std::nullopt;
  try {
    return reflect::fromJson<MissionFinishedRequest::Body>(kept);
  } catch (const FormatError& error) {
    logWarning(std::string("The report of the last mission can't be read: ") + error.what());
    KeyValueStoreUtils::Delete(kMissionReport);
    return std::nullopt;
  }
}

static Task<bool> DeliverAsync(Ref<TessarinStateMachine> machine, MissionFinishedRequest::Body report,
                               RetryDelegate retryDelegate) {
  if (!retryDelegate) retryDelegate = AskOnceAboutServer(*machine->GetServices().errorHandler);
  const std::shared_ptr<BackendCore> backend = machine->GetServices().backendCore;
  const auto request = backend->CreateRequest<MissionFinishedRequest>();
  request->data.body = std::move(report);
  co_await backend->ManagedSend(request, std::move(retryDelegate));
  if (!machine || machine->IsDisposed()) co_return true;  // The next session sends it once more.
  const auto* operation = dynamic_cast<const TessarinWebRequestOperation*>(request->GetOperation());
  const bool isRefused = operation && operation->IsRefused();
  if (request->GetState() == Network::RequestState::Succeeded || isRefused)
    for (const std::string_view key : {kMissionReport, kMissionReportFailures})
      KeyValueStoreUtils::Delete(key);
  co_return !isRefused;
}

// Tells the player of a fight whose results he has never seen.
static Task<> DeliverKeptAsync(Ref<TessarinStateMachine> machine, MissionFinishedRequest::Body report,
                               RetryDelegate retryDelegate = {}) {
  const char* title =
      HasWonNoRound(report.missionStats) ? "missionEnd_Boss_title" : "missionEnd_untold_title";
  const bool isAccepted = co_await DeliverAsync(machine, std::move(report), std::move(retryDelegate));
  if (!machine || machine->IsDisposed() || KeyValueStoreUtils::Exists(kMissionReport)) co_return;
  const bool isUntold = KeyValueStoreUtils::Exists(kIsVictoryUntold);
  KeyValueStoreUtils::Delete(kIsVictoryUntold);
  if (!isAccepted || !isUntold) co_return;
  const auto notice = MakeNotice(title, "missionEnd_untold_desc");
  notice->ListType = PopupListType::ReturnToWorldMap;
  notice->Priority = kBeforeWhatItUnlocks;
  machine->GetServices().popupController->ShowPopup<InformationPopup>(notice);
}

void KeepVictory(const MissionFinishedRequest::Body& report) {
  KeyValueStoreUtils::SetString(kMissionReport, reflect::toJson(report));
  KeyValueStoreUtils::SetInt(kIsVictoryUntold, 1);
}

Task<bool> SendAsync(Ref<TessarinStateMachine> machine, MissionFinishedRequest::Body report,
                     RetryDelegate retryDelegate) {
  KeyValueStoreUtils::SetString(kMissionReport, reflect::toJson(report));
  KeyValueStoreUtils::Delete(kIsVictoryUntold);  // The results are shown now.
  return DeliverAsync(std::move(machine), std::move(report), std::move(retryDelegate));
}

Task<> SendKeptAsync(Ref<TessarinStateMachine> machine) {
  if (auto report = FindKept())
    co_await DeliverKeptAsync(std::move(machine), *std::move(report), &ErrorHandler::SilentRetryHandler);
}

Task<bool> SendBeforeNextAsync(Ref<TessarinStateMachine> machine) {
  auto report = FindKept();
  if (!report) co_return true;
  co_await DeliverKeptAsync(machine, *std::move(report));
  if (!machine || machine->IsDisposed()) co_return false;
  if (!KeyValueStoreUtils::Exists(kMissionReport)) co_return true;
  constexpr int mostFailures = 3;
  const int failures = KeyValueStoreUtils::GetInt(kMissionReportFailures, 0) + 1;
  KeyValueStoreUtils::SetInt(kMissionReportFailures, failures);
  co_return failures >= mostFailures;
}

}  // namespace Tessarin::MissionReport
