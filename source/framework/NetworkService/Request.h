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
  Modifiable,  // What it carries and its locks may still change.
  Pending,     // Waits for its locks.
  Ready,       // Has them, and keeps them until it ends.
  Sent,
  Failed,
  Succeeded,
};

// One request, from its creation by a session to its end. Code that asks has a RequestOf the endpoint:
//
//   const auto request = session->CreateRequest<GetAccount>(config);
//   request->data.path.currencyName = "gems";
//   co_await request->Send();
//   if (const auto* account = request->GetSuccess()) …
//
// An error of any kind is a FailureReason, never thrown. A request whose answer can't be read has succeeded,
// but there is no value.
class Request : public Service, public Waitable {
 public:
  ~Request() override;

  virtual RequestDefinition& GetDefinition() = 0;  // What it carries, and the answer.

  // Where it goes. What isn't set here for this request alone is taken from the configuration.
  std::shared_ptr<INetworkConfig> config;
  RetryData retryData;
  DebugData debugData;

  // While the request is modifiable; afterwards these throw StateError.
  void RegisterLock(const Lock& lock, LockRegistrationFlag flags = LockRegistrationFlag::Exclusive);
  void RegisterLocks(const LockRegistrations& registrations);
  void UnregisterLock(const Lock& lock, LockRegistrationFlag flags = LockRegistrationFlag::Exclusive);
  void UnregisterLocks(const LockRegistrations& registrations);
  const RequestLocks& GetLocks() const { return _locks; }

  // Each of these includes the ones before. A request goes out once, however many wait for it; a Send() that
  // comes when it is on its way already doesn't wait.
  void Pend();              // Fixes what is sent, and queues up for the locks.
  Task<> WaitUntilReady();  // Also ends when the request has failed.
  Task<> Send();            // Ends with the request.

  void Abort();  // At any time before its end.

  std::int64_t GetId() const { return _id; }  // Requests count from 1 in their session.
  RequestState GetState() const { return _state; }
  bool IsDone() const { return _state >= RequestState::Failed; }
  bool isOver() final { return IsDone(); }  // Steps wait for it with co_yield request
  std::optional<FailureReason> GetFailureReason() const { return _failureReason; }
  IRequestOperation* GetOperation() const { return _operation.get(); }  // Null before Pend().

  // The old state and the new one. The session's listeners hear it first, and whoever waits for the request
  // goes on afterwards.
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

  // From Pend() on.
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
