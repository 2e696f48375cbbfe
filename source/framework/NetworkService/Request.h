#pragma once
#include "engine/tasks/Service.h"
#include "engine/tasks/Waitable.h"
#include "framework/NetworkService/INetworkConfig.h"
#include "framework/NetworkService/IRequestOperation.h"
#include "framework/NetworkService/RequestDefinition.h"
#include "framework/NetworkService/RequestLocks.h"

namespace Aldoran::Network {

class IJSONSerializer;
class NetworkSession;
class RequestConverter;

enum class RequestState {
  Modifiable,  // Its values and its locks may still change.
  Pending,     // It waits for its locks.
  Ready,       // It has its locks, and keeps them until it ends.
  Sent,
  Failed,
  Succeeded,
};

// One request, from its creation by a session to its end. Callers have a RequestOf the endpoint:
//
//   const auto request = session->CreateRequest<GetAccount>(config);
//   request->data.path.currencyName = "gems";
//   co_await request->Send();
//   if (const auto* account = request->GetSuccess()) …
//
// All errors are FailureReasons, and nothing is thrown. When the answer can't be read, the request counts as
// successful but has no value.
class Request : public Service, public Waitable {
 public:
  ~Request() override;

  virtual RequestDefinition& GetDefinition() = 0;  // The values that it sends, and the answer.

  // The address and the limits. A value that isn't set for this request is taken from the configuration.
  std::shared_ptr<INetworkConfig> config;
  RetryData retryData;
  DebugData debugData;

  // Only while the request is Modifiable; afterwards these throw StateError.
  void RegisterLock(const Lock& lock, LockRegistrationFlag flags = LockRegistrationFlag::Exclusive);
  void RegisterLocks(const LockRegistrations& registrations);
  void UnregisterLock(const Lock& lock, LockRegistrationFlag flags = LockRegistrationFlag::Exclusive);
  void UnregisterLocks(const LockRegistrations& registrations);
  const RequestLocks& GetLocks() const { return _locks; }

  // Each of these functions includes the ones before. A request is sent once, even if several callers wait
  // for it. A Send() while it is being sent already returns without waiting.
  void Pend();              // Fixes the values that are sent, and waits for the locks.
  Task<> WaitUntilReady();  // Also ends when the request has failed.
  Task<> Send();            // Ends when the request has ended.

  void Abort();  // May be called at any time; has no effect after the request's end.

  std::int64_t GetId() const { return _id; }  // Each session counts its requests from 1.
  RequestState GetState() const { return _state; }
  bool IsDone() const { return _state >= RequestState::Failed; }
  bool isOver() final { return IsDone(); }  // Lets Steps wait for it: `co_yield request;`
  std::optional<FailureReason> GetFailureReason() const { return _failureReason; }
  IRequestOperation* GetOperation() const { return _operation.get(); }  // Null before Pend().

  // Passes the old and the new state. The session's listeners are called first. Code that awaits the request
  // continues afterwards.
  Event<Request&, RequestState, RequestState> OnStateChanged;

 private:
  friend NetworkSession;

  Task<> SendNow();
  void SetState(RequestState state);
  void Complete(std::optional<FailureReason> failureReason);
  RequestConfig GetResolvedConfig() const;
  RequestLocks& GetModifiableLocks();

  Ref<NetworkSession> _session;
  std::int64_t _id = 0;
  std::shared_ptr<const RequestConverter> _converter;
  RequestLocks _locks;

  RequestState _state = RequestState::Modifiable;
  std::optional<FailureReason> _failureReason;

  // Set by Pend().
  std::shared_ptr<const IJSONSerializer> _serializer;
  std::optional<RawRequest> _rawRequest;
  std::shared_ptr<IRequestOperation> _operation;
  std::stop_source _stop;
};

template <class TEndpoint>
class RequestOf final : public Request, public DefinitionOf<TEndpoint> {
 public:
  RequestDefinition& GetDefinition() override { return *this; }
};

}  // namespace Aldoran::Network
