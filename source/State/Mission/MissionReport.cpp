/*
 * Sends mission reports to the backend and stores each one on the device around the request, so
 * that a later call can send it again. KeepVictory() and SendAsync() write the report;
 * SendKeptAsync() and SendBeforeNextAsync() read it back with FindKept(). The three senders share
 * DeliverAsync(), which erases the stored values after a final answer. Those values are the
 * report, a mark for a victory whose results haven't been shown, and a count of failed deliveries.
 */
#include "State/Mission/MissionReport.h"

#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Backend/BackendCore.h"
#include "Data/Player/PlayerDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Popups/PlayerPopupData.h"
#include "State/Errors/ErrorHandler.h"
#include "State/Store/UnseenRewards.h"
#include "State/TessarinStateMachine.h"
#include "State/WorldMap/MasteryNews.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "View/Popups/PopupController.h"
#include "View/Sanctuary/MasteryLevelUpPopup.h"
#include "engine/reflection/Records.h"

namespace Tessarin::MissionReport {

using Constants::PlayerPrefStrings::kIsVictoryUntold, Constants::PlayerPrefStrings::kMissionReport,
    Constants::PlayerPrefStrings::kMissionReportFailures;

// Announces, on the next map, the masteries that a report raises. The map itself doesn't hear of them yet.
class MasteryNews : public Tracked {
 public:
  explicit MasteryNews(const SessionServices& services) {
    services.userDataController->GetPlayerDataController().OnMasteryLevelUp.add(
        this, [content = services.gameDefinitionDataController, popups = services.popupController](
                  const Text& masteryId, std::int32_t level, const List<Reward>& rewards) {
          const auto popup = MakeMasteryNews(content->GetGameContent(), masteryId, level, rewards);
          if (!popup) return;
          popup->ListType = PopupListType::ReturnToWorldMap;
          popups->ShowPopup<MasteryLevelUpPopup>(popup);
        });
  }
};

// Asks the player for another try like any request does, but only once about a server that says itself that it has failed.
static RetryDelegate AskOnceAboutServer(ErrorHandler& errorHandler) {
  // With maxRetries 3, a response of 503 goes to the default delegate up to try 4 and to
  // DoNothingRetryHandler from try 5 on. Codes below 500 go to the default delegate however often
  // they come.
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
    // Text that can't be parsed would fail again on the next call too, so it is dropped and counts
    // as no report.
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
  // Without an operation of this type the request doesn't count as refused.
  const auto* operation = dynamic_cast<const TessarinWebRequestOperation*>(request->GetOperation());
  const bool isRefused = operation && operation->IsRefused();
  // The mark is there only when KeepVictory() ran and no SendAsync() followed, so rewards that the
  // results already show aren't listed again. It must be read before the loop below deletes it.
  if (const TessarinRequestResponse* answer = request->GetSuccess();
      answer && KeyValueStoreUtils::Exists(kIsVictoryUntold))
    UnseenRewards::Add(UnseenRewards::Origin::Victory, answer->rewards);
  // Success and refusal are both final. After any other failure the stored values stay, and the
  // report can be sent again.
  if (request->GetState() == Network::RequestState::Succeeded || isRefused)
    for (const std::string_view key : {kMissionReport, kMissionReportFailures, kIsVictoryUntold})
      KeyValueStoreUtils::Delete(key);
  co_return !isRefused;
}

void KeepVictory(const MissionFinishedRequest::Body& report) {
  KeyValueStoreUtils::SetString(kMissionReport, reflect::toJson(report));
  KeyValueStoreUtils::SetInt(kIsVictoryUntold, 1);
}

Task<bool> SendAsync(Ref<TessarinStateMachine> machine, MissionFinishedRequest::Body report,
                     RetryDelegate retryDelegate) {
  // Stored before the request starts, so that the report survives if the game ends while the
  // request is running.
  KeyValueStoreUtils::SetString(kMissionReport, reflect::toJson(report));
  KeyValueStoreUtils::Delete(kIsVictoryUntold);  // The results are shown now.
  // Lives in this coroutine's frame until DeliverAsync() has ended, so it is still subscribed when
  // the answer raises a mastery.
  const MasteryNews masteryNews(machine->GetServices());
  co_return co_await DeliverAsync(machine, std::move(report), std::move(retryDelegate));
}

Task<> SendKeptAsync(Ref<TessarinStateMachine> machine) {
  auto report = FindKept();
  if (!report) co_return;
  const MasteryNews masteryNews(machine->GetServices());
  co_await DeliverAsync(machine, *std::move(report), &ErrorHandler::SilentRetryHandler);
}

Task<bool> SendBeforeNextAsync(Ref<TessarinStateMachine> machine) {
  auto report = FindKept();
  if (!report) co_return true;
  co_await DeliverAsync(machine, *std::move(report), {});
  if (!machine || machine->IsDisposed()) co_return false;
  // DeliverAsync() deletes this key on success and on refusal alike, so a missing key means that
  // nothing is left to wait for.
  if (!KeyValueStoreUtils::Exists(kMissionReport)) co_return true;
  constexpr int mostFailures = 3;
  // The first two failed calls bring the count to 1 and 2 and return false. The third reaches 3
  // and returns true, as do later ones until a final answer deletes the count. The report itself
  // stays stored.
  const int failures = KeyValueStoreUtils::GetInt(kMissionReportFailures, 0) + 1;
  KeyValueStoreUtils::SetInt(kMissionReportFailures, failures);
  co_return failures >= mostFailures;
}

}  // namespace Tessarin::MissionReport
