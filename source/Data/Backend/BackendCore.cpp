/*
 * Sends the game's requests and keeps the player's data in step with their answers. SendAndApply
 * sends a request and hands a readable success to Apply, which applies it directly or, when
 * another answer has overtaken it, together with freshly fetched data. A failure that leaves the
 * data here in question leads to the same fetch. The answer count taken before sending ties these
 * steps together, and _isInDoubt carries an unsettled fetch over to the next answer.
 */
#include "Data/Backend/BackendCore.h"

#include "Data/Backend/OpenRequests.h"
#include "Data/Player/UserDataController.h"
#include "Data/Requests/Player.h"
#include "Utilities/Logging/Loggers.h"
#include "engine/core/TypeName.h"

namespace Tessarin {

using Network::Request;
using Network::RequestState;

namespace {

std::string EndpointNameOf(const Request& request) {
  // "Aldoran::Network::RequestOf<Tessarin::LevelUpRequest>".
  const std::string name = typeName(typeid(request));
  // Without a colon, npos + 1 wraps to 0 and the name starts at its beginning. The length leaves
  // out the closing '>', so the example above gives "LevelUpRequest".
  const std::size_t begin = name.rfind(':') + 1;
  return name.substr(begin, name.size() - 1 - begin);
}

// Tries again only while the outcome is unknown: with maxRetries 3, the tries 1 to 3 give true and
// 4 gives false. The operation is taken by value, so the coroutine keeps it alive.
Task<bool> RepeatQuietly(bool, int currentTry, int maxRetries,
                         std::shared_ptr<TessarinWebRequestOperation> operation) {
  co_return operation->IsOutcomeUnknown() && currentTry <= maxRetries;
}

Task<bool> Refuse() { co_return false; }
Task<bool> AskOnceMore() { co_return true; }

}  // namespace

void BackendCore::Initialize(std::shared_ptr<Aldoran::Vantor::Core::VantorCore> vantorCore,
                             Ref<UserDataController> userDataController) {
  _vantorCore = std::move(vantorCore);
  _userDataController = std::move(userDataController);
}

Task<> BackendCore::Send(std::shared_ptr<Request> request, RetryDelegate retryDelegate) {
  request->Pend();
  // The delegate has to be on the operation before Send starts the first try.
  if (auto* operation = dynamic_cast<TessarinWebRequestOperation*>(request->GetOperation());
      operation && retryDelegate)
    operation->SetRetryDelegate(std::move(retryDelegate));
  co_await request->Send();
}

Task<> BackendCore::SendAndApply(std::shared_ptr<Request> request, RetryDelegate retryDelegate,
                                 bool onlyReads) {
  // Who has heard nothing of the failure hears of it when the player's data can't be fetched either.
  const RetryDelegate fetchDelegate = retryDelegate ? RetryDelegate() : &RepeatQuietly;
  // Added before the first wait, so that AbortAll also reaches a request that isn't on its way
  // yet.
  OpenRequests::Add(request);
  // Callers keep what they have predicted when the request succeeds, so only the backend's own word may count as that.
  request->Pend();
  if (auto* operation = dynamic_cast<TessarinWebRequestOperation*>(request->GetOperation())) {
    operation->ExpectJson();
    // The lambda is no coroutine itself: it reads its captures and returns the task of another
    // function, so no suspended code depends on the lambda's lifetime.
    operation->SetLastResort([core = Ref<BackendCore>(this), fetchDelegate, onlyReads] {
      if (onlyReads) return AskOnceMore();
      return core ? core->RefreshPlayerData(fetchDelegate) : Refuse();
    });
  }
  co_await request->WaitUntilReady();
  // Counted after the wait. Answers that arrive during it would otherwise look newer than this
  // request and cause needless fetches.
  const std::int64_t sentAt = GetAnswerCount();
  co_await Send(request, std::move(retryDelegate));

  if (request->GetState() != RequestState::Succeeded) {
    Loggers::NetworkService->LogError("RequestHandle", "Request " + EndpointNameOf(*request) + " failed");
    const auto* operation = dynamic_cast<TessarinWebRequestOperation*>(request->GetOperation());
    // After these, the data here is old: perhaps the player has spent his coins on another device.
    constexpr int notFound = 404, conflict = 409;
    if (!onlyReads && operation && request->GetFailureReason() != Network::FailureReason::Aborted &&
        (operation->IsOutcomeUnknown() || operation->GetResponseCode() == notFound ||
         operation->GetResponseCode() == conflict))
      co_await RefreshPlayerData(&RepeatQuietly);
    co_return;
  }
  const auto* response = request->GetDefinition().response.Get<TessarinRequestResponse>();
  if (!response && !request->GetOperation()->GetResponseData().empty())
    logWarning("The answer to " + EndpointNameOf(*request) +
               " can't be read; the player's data stays as it is");
  if (response) co_await Apply(*response, sentAt);
}

// ---- The player's data after answers that were late or lost

std::int64_t BackendCore::GetAnswerCount() const {
  return _userDataController ? _userDataController->GetServerDataDispatcher().GetAnswerOrder().GetCount() : 0;
}

// The answer is a copy, because Renew and DropOvertaken change it.
Task<> BackendCore::Apply(TessarinRequestResponse answer, std::int64_t sentAt) {
  if (!_userDataController) co_return;
  ServerDataDispatcher& data = _userDataController->GetServerDataDispatcher();
  if (const bool wasInDoubt = _isInDoubt; wasInDoubt || data.GetAnswerOrder().HasNewer(answer, sentAt)) {
    const auto useData = [&](const TessarinRequestResponse& fetched) {
      AnswerOrder::Renew(answer, fetched, wasInDoubt);
      data.ProcessServerResponse(answer);
    };
    // After a successful fetch, useData has already distributed the answer. The controller is
    // checked again because the session can end during the wait, and data belongs to it. If only
    // the fetch failed, the answer is still applied below, without its overtaken records.
    if (co_await FetchPlayerData(&RepeatQuietly, useData) || !_userDataController) co_return;
    data.GetAnswerOrder().DropOvertaken(answer, sentAt);
  }
  data.ProcessServerResponse(answer);
}

Task<bool> BackendCore::FetchPlayerData(RetryDelegate retryDelegate, UseData useData) {
  constexpr int mostFetches = 3;
  for (int i = 1;; ++i) {
    const std::int64_t sentAt = GetAnswerCount();
    const auto request = _vantorCore->CreateRequest<FullDataRequest>();
    if (!request || !_userDataController) co_return false;
    co_await Send(request, retryDelegate);
    const TessarinRequestResponse* answer = request->GetSuccess();
    // Set before the return, so that after a failed fetch the next answer makes Apply fetch
    // everything.
    _isInDoubt = !answer;
    if (!answer || !_userDataController) co_return false;

    const AnswerOrder& order = _userDataController->GetServerDataDispatcher().GetAnswerOrder();
    _isInDoubt = order.HasNewer(*answer, sentAt);
    // The third fetch is used even if it was overtaken: its overtaken records are dropped below,
    // and _isInDoubt stays true for the next answer.
    if (_isInDoubt && i < mostFetches) continue;
    // Nothing is awaited from the check of the order to useData, so the result of the check still
    // holds when the data is used.
    TessarinRequestResponse fetched = *answer;
    order.DropOvertaken(fetched, sentAt);
    order.AddDeletions(fetched, sentAt);
    useData(fetched);
    co_return true;
  }
}

Task<bool> BackendCore::RefreshPlayerData(RetryDelegate retryDelegate) {
  // The controller needs no check here, as FetchPlayerData has made it just before calling this.
  return FetchPlayerData(std::move(retryDelegate), [this](const TessarinRequestResponse& fetched) {
    _userDataController->GetServerDataDispatcher().ProcessServerResponse(fetched);
  });
}

}  // namespace Tessarin
