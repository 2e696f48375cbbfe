#pragma once
#include "Data/Backend/TessarinWebRequestOperation.h"
#include "Data/Requests/TessarinRequest.h"
#include "framework/Vantor/Core/VantorCore.h"

namespace Tessarin {

class UserDataController;

// The game's connection to the backend. There is one for each session, and containers provide it ready to
// use. Requests/ has the game's own operations:
//
//   const auto request = backendCore->CreateRequest<LevelUpRequest>();
//   request->data.body.characterId = character.objectId;
//   co_await backendCore->ManagedSend(request);
//   if (request->GetState() == RequestState::Succeeded) …
//
// When the caller continues, the player's data already includes the answer.
class BackendCore final : public Service {
 public:
  template <class TEndpoint>
  using RequestTo = std::shared_ptr<Network::RequestOf<TEndpoint>>;

  void Initialize(std::shared_ptr<Aldoran::Vantor::Core::VantorCore> vantorCore,
                  Ref<UserDataController> userDataController);

  Aldoran::Vantor::Core::VantorCore& GetVantorCore() const { return *_vantorCore; }

  // Takes the game's operations and the backend's own. Throws StateError when there is no backend.
  template <class TEndpoint>
  RequestTo<TEndpoint> CreateRequest() const {
    auto request = _vantorCore->CreateRequest<TEndpoint>();
    if (!request) throw StateError("there is no backend");
    return request;
  }

  // Ends with the request, whose state tells the result; a failure is also logged. The answer is distributed
  // unless the session is over. An error of a receiver is thrown to the caller. Without a delegate, that of
  // the transport's provider decides about retries.
  //
  // When this ends, the player's data is right, whatever has happened to the answer:
  // - When another answer has changed the same records meanwhile, the data is fetched again.
  // - When it isn't known whether the backend has carried the request out, the data is fetched, and then the
  // request is repeated once. The backend recognises its id and gives the same answer as the first time.
  template <std::derived_from<TessarinRequest> TEndpoint>
  Task<> ManagedSend(RequestTo<TEndpoint> request, RetryDelegate retryDelegate = {}) {
    constexpr bool onlyReads = TEndpoint::onlyReads || TEndpoint::endpoint.method == HttpMethod::Get;
    return SendAndApply(std::move(request), std::move(retryDelegate), onlyReads);
  }

  // For the backend's own operations, and for answers that must not change the player's data.
  static Task<> Send(std::shared_ptr<Network::Request> request, RetryDelegate retryDelegate);

 private:
  Task<> SendAndApply(std::shared_ptr<Network::Request> request, RetryDelegate retryDelegate, bool onlyReads);
  std::int64_t GetAnswerCount() const;
  Task<> Apply(TessarinRequestResponse answer, std::int64_t sentAt);
  // Uses the data at once, before any other answer can be applied. False when the backend doesn't answer, or the session
  // is over.
  using UseData = std::function<void(const TessarinRequestResponse& fetched)>;
  Task<bool> FetchPlayerData(RetryDelegate retryDelegate, UseData useData);
  Task<bool> RefreshPlayerData(RetryDelegate retryDelegate);  // False when it can't be fetched.

  std::shared_ptr<Aldoran::Vantor::Core::VantorCore> _vantorCore;
  Ref<UserDataController> _userDataController;
  // The data could not be fetched when it had to be, or was overtaken each time. The next answer sees to it.
  bool _isInDoubt = false;
};

}  // namespace Tessarin
