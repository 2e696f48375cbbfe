/*
 * Keeps two clocks in step with the backend by watching the requests of VantorCore. The origin
 * clock follows the Date header; the effective one follows Date-Travel if the answer has it, and
 * Date otherwise. Initialize() creates both and subscribes the handler, so it has to run before
 * Sync() or any reading of the time. Sync() ignores the result of its own request, because the
 * answer reaches the clocks through the same handler.
 */
#include "framework/Vantor/Time/VantorTime.h"

#include "engine/text/Culture.h"
#include "engine/text/Parse.h"
#include "framework/Vantor/API/Utils.h"
#include "framework/Vantor/Core/Utils.h"

namespace Aldoran::Vantor::Time {

namespace {

constexpr std::string_view timeTravelOffsetHeader = "DEVICE-TIME-OFFSET";

std::optional<DateTime> readDate(const Headers& headers, std::string_view name) {
  const std::string* date = headers.find(name);
  return date ? parseDate(*date, invariantCulture) : std::nullopt;
}

}  // namespace

void VantorTime::Initialize(std::shared_ptr<Core::VantorCore> vantorCore,
                            std::shared_ptr<IMonotonicTimeProvider> monotonicTimeProvider) {
  if (_state == State::Disposed) throw StateError("VantorTime is disposed");
  if (_state == State::Initialized) throw StateError("VantorTime already initialized");
  _vantorCore = std::move(vantorCore);
  _vantorCore->OnRequestStateChanged.add(this, &VantorTime::HandleRequestStateChanged);
  _monotonicTimeProvider = std::move(monotonicTimeProvider);
  const TimeSyncer syncer(_monotonicTimeProvider, Core::GetVantorLoggerInstance("Vantor - Time"));
  _syncers = {.origin = syncer, .effective = syncer};
  _state = State::Initialized;
}

void VantorTime::Dispose() {
  // The core is null if Initialize() never ran. The syncers stay in memory, but CheckValidity()
  // bars the way to them from now on.
  if (_vantorCore) _vantorCore->OnRequestStateChanged.remove(this);
  _state = State::Disposed;
}

void VantorTime::CheckValidity() const {
  if (_state == State::Uninitialized) throw StateError("VantorTime is uninitialized");
  if (_state == State::Disposed) throw StateError("VantorTime is disposed");
}

const VantorTime::Syncers& VantorTime::GetSyncers() const {
  CheckValidity();
  return *_syncers;
}

void VantorTime::Sync() {
  CheckValidity();
  if (const auto request = _vantorCore->CreateRequest<API::Utils::Now>()) forget(request->Send());
}

void VantorTime::SetTimeTravelOffset(std::int64_t offset) {
  // Kept until the next answer with code 200. Going from 3600 to 600 sets it, and returning to
  // 3600 before that answer doesn't clear it.
  if (offset < _timeTravelOffset) _timeTravelDecremented = true;
  _timeTravelOffset = offset;
  if (!_vantorCore) return;
  if (offset < 1)
    _vantorCore->RemoveSessionHeader(timeTravelOffsetHeader);
  else
    _vantorCore->SetSessionHeader(timeTravelOffsetHeader, std::to_string(offset));
}

void VantorTime::HandleRequestStateChanged(Network::Request& request, Network::RequestState,
                                           Network::RequestState newState) {
  if (newState != Network::RequestState::Succeeded) return;
  const Network::IRequestOperation& answer = *request.GetOperation();
  // A success with another code, such as 204, leaves the clocks and both flags as they were.
  if (answer.GetResponseCode() != 200) return;
  const auto originDate = readDate(answer.GetResponseHeaders(), "Date");
  const auto travelDate = readDate(answer.GetResponseHeaders(), "Date-Travel");

  const bool wasTimeTraveler = std::exchange(_isTimeTraveler, travelDate.has_value());
  // The effective clock may go back in two cases: the offset was lowered, or the previous answer
  // had a shifted time and this one has none.
  const bool mayGoBack =
      std::exchange(_timeTravelDecremented, false) || (wasTimeTraveler && !_isTimeTraveler);
  // Read before the clocks change, so that OnFirstSync is raised only on the step from unsynced to
  // synced.
  const bool wasSynced = _syncers->effective.IsSynced();
  if (originDate) _syncers->origin.Sync(*originDate);
  if (const auto date = travelDate ? travelDate : originDate) _syncers->effective.Sync(*date, mayGoBack);
  if (!wasSynced && _syncers->effective.IsSynced()) OnFirstSync.callAll();
}

}  // namespace Aldoran::Vantor::Time
