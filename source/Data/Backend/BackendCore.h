#pragma once
#include "Data/Backend/TessarinWebRequestOperation.h"
#include "Data/Requests/TessarinRequest.h"
#include "framework/Vantor/Core/VantorCore.h"

namespace Tessarin {

class UserDataController;

// The game's way to the backend, one for each session; containers give a complete one. The game's own operations
// stand in Requests/:
//
//   const auto request = backendCore->CreateRequest<LevelUpRequest>();
//   request->data.body.characterId = character.objectId;
//   co_await backendCore->ManagedSend(request);
//   if (request->GetState() == RequestState::Succeeded) …
//
// When the caller goes on, the answer is in the player's data already.
class BackendCore final : public Service {
 public:
  template <class TEndpoint>
  using RequestTo = std::shared_ptr<Network::RequestOf<TEndpoint>>;

  void Initialize(std::shared_ptr<Aldoran::Vantor::Core::VantorCore> vantorCore,
                  Ref<UserDataController> userDataController);

  Aldoran::Vantor::Core::VantorCore& GetVantorCore() const { return *_vantorCore; }

  // Of the game's operations and the backend's own. Throws StateError when there is no backend.
  template <class TEndpoint>
  RequestTo<TEndpoint> CreateRequest() const {
    auto request = _vantorCore->CreateRequest<TEndpoint>();
    if (!request) throw StateError("there is no backend");
    return request;
  }

  // Ends with the request, which tells how it went; a failure is logged too. What an answer says is handed out
  // unless the session is over: an error of whoever hears it reaches the caller. Without a delegate the one of
  // the transport's provider decides about retries.
  //
  // The player's data is right when this ends, whatever became of the answer:
  // - When another answer came in between and told the same records, the data is fetched anew.
  // - When nobody knows whether the backend has carried the request out, the data is fetched, and then the request is
  //   repeated once. The backend knows its id and answers as it did the first time.
  template <std::derived_from<TessarinRequest> TEndpoint>
  Task<> ManagedSend(RequestTo<TEndpoint> request, RetryDelegate retryDelegate = {}) {
    constexpr bool onlyReads = TEndpoint::onlyReads || TEndpoint::endpoint.method == HttpMethod::Get;
    return SendAndApply(std::move(request), std::move(retryDelegate), onlyReads);
  }

  // For the backend's own operations, or when the answer isn't to change the player's data.
  static Task<> Send(std::shared_ptr<Network::Request> request, RetryDelegate retryDelegate);

 private:
  Task<> SendAndApply(std::shared_ptr<Network::Request> request, RetryDelegate retryDelegate, bool onlyReads);
  std::int64_t GetAnswerCount() const;
  Task<> Apply(TessarinRequestResponse answer, std::int64_t sentAt);
  // Empty when the backend doesn't answer, or the session is over.
  Task<std::optional<TessarinRequestResponse>> FetchPlayerData(RetryDelegate retryDelegate);
  Task<bool> RefreshPlayerData(RetryDelegate retryDelegate);  // False when it can't be fetched.

  std::shared_ptr<Aldoran::Vantor::Core::VantorCore> _vantorCore;
  Ref<UserDataController> _userDataController;
  bool _isInDoubt = false;  // The data could not be fetched when it had to be. The next answer sees to it.
};

}  // namespace Tessarin
