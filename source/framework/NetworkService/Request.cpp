#include "framework/NetworkService/Request.h"

#include "framework/NetworkService/NetworkService.h"
#include "framework/NetworkService/RequestConverter.h"

namespace Aldoran::Network {

Request::~Request() {
  if (_session) _session->Forget(_id);
}

void Request::RegisterLock(const Lock& lock, LockRegistrationFlag flags) {
  GetModifiableLocks().Register({lock, flags});
}
void Request::RegisterLocks(const LockRegistrations& registrations) {
  for (const auto& [lock, flags] : registrations) RegisterLock(lock, flags);
}
void Request::UnregisterLock(const Lock& lock, LockRegistrationFlag flags) {
  GetModifiableLocks().Unregister({lock, flags});
}
void Request::UnregisterLocks(const LockRegistrations& registrations) {
  for (const auto& [lock, flags] : registrations) UnregisterLock(lock, flags);
}

RequestLocks& Request::GetModifiableLocks() {
  if (_state != RequestState::Modifiable)
    throw StateError("Can't modify request locks : request is already sent or pending.");
  return _locks;
}

void Request::Pend() {
  if (_state != RequestState::Modifiable) return;
  const auto held = shared_from_this();  // a listener may drop the last reference
  if (NetworkService* service = _session ? _session->GetNetworkService() : nullptr) {
    _serializer = service->GetJSONSerializer();
    if (config && _converter && _serializer)
      _rawRequest =
          _converter->ConvertRequest(GetDefinition(), *config, _session->GetHeaders(), *_serializer);
    if (_rawRequest) _operation = service->CreateRequestOperation();
  }
  if (!_operation) return Complete(FailureReason::System);
  _session->Queue(*this);
  if (_state == RequestState::Modifiable) SetState(RequestState::Pending);
}

Task<> Request::WaitUntilReady() {
  if (_state == RequestState::Sent) co_return;
  Pend();
  while (_state == RequestState::Pending) co_await nextFrame();
}

Task<> Request::Send() {
  if (_state == RequestState::Sent) co_return;
  co_await WaitUntilReady();
  if (_state == RequestState::Ready) co_await SendNow();
  while (_state == RequestState::Sent) co_await nextFrame();  // somebody else who waited has sent it
}

Task<> Request::SendNow() {
  SetState(RequestState::Sent);
  if (IsDone()) co_return;  // a listener has aborted it
  std::optional<FailureReason> failureReason = FailureReason::System;
  try {
    failureReason =
        co_await _operation->Send(std::move(*_rawRequest), GetResolvedConfig(), _stop.get_token());
    if (!IsDone()) _converter->ConvertResponse(*_operation, GetDefinition(), *_serializer);
  } catch (const TaskCancelled&) { failureReason = FailureReason::Aborted; } catch (const std::exception&) {
    logError(std::current_exception(), "a request could not be sent");
  }
  Complete(failureReason);
}

RequestConfig Request::GetResolvedConfig() const {
  const RetryData retryDefaults = config->GetRetryData();
  RequestConfig resolved{retryData, debugData};
  if (!resolved.retryData.timeoutDelay) resolved.retryData.timeoutDelay = retryDefaults.timeoutDelay;
  if (!resolved.retryData.retryCount) resolved.retryData.retryCount = retryDefaults.retryCount;
  if (!resolved.debugData.minimumLatency) resolved.debugData = config->GetDebugData();
  return resolved;
}

void Request::Abort() {
  const auto held = shared_from_this();
  if (IsDone()) return;
  Complete(FailureReason::Aborted);
  _stop.request_stop();
}

void Request::Complete(std::optional<FailureReason> failureReason) {
  if (IsDone()) return;
  _failureReason = failureReason;
  SetState(failureReason ? RequestState::Failed : RequestState::Succeeded);
}

void Request::SetState(RequestState state) {
  const RequestState old = std::exchange(_state, state);
  if (_session) _session->HandleStateChange(*this, old, state);
  OnStateChanged.callAll(*this, old, state);
}

}  // namespace Aldoran::Network
