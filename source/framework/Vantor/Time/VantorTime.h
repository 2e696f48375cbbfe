#pragma once
#include "framework/IDisposable.h"
#include "framework/Time/TimeSyncer.h"
#include "framework/Vantor/Core/VantorCore.h"

namespace Aldoran::Vantor::Time {

using Aldoran::Time::IMonotonicTimeProvider;
using Aldoran::Time::TimeSyncer;

// The backend's time, which the player can't change. Every answer of the backend updates it. In between, it
// advances with the device's steady clock. It never goes back.
//
// For tests, the backend can shift a player's time: SetTimeTravelOffset() requests it, and the next answers
// have the shifted time. The functions return the shifted time; those with "Origin" return the real one.
//
// Containers provide one that is ready to use. Before Initialize() and after Dispose(), reading the time
// throws StateError.
class VantorTime final : public Service, public IDisposable {
 public:
  void Initialize(std::shared_ptr<Core::VantorCore> vantorCore,
                  std::shared_ptr<IMonotonicTimeProvider> monotonicTimeProvider);
  void Dispose() override;
  bool IsValid() const { return _state == State::Initialized; }

  bool IsSynced() const { return GetSyncers().effective.IsSynced(); }
  Event<> OnFirstSync;
  void Sync();  // Sends a request to the backend now.

  // Unix seconds; -1 before the first answer.
  double GetEstimatedTimestamp() const { return GetSyncers().effective.GetEstimatedTimestamp(); }
  DateTime GetEstimatedTime() const { return GetSyncers().effective.GetEstimatedTime(); }
  double GetEstimatedOriginTimestamp() const { return GetSyncers().origin.GetEstimatedTimestamp(); }
  DateTime GetEstimatedOriginTime() const { return GetSyncers().origin.GetEstimatedTime(); }

  // The time in the last answer.
  double GetLastSyncTimestamp() const { return GetSyncers().effective.GetLastSyncTimestamp(); }
  DateTime GetLastSyncTime() const { return GetSyncers().effective.GetLastSyncTime(); }
  double GetLastOriginSyncTimestamp() const { return GetSyncers().origin.GetLastSyncTimestamp(); }
  DateTime GetLastOriginSyncTime() const { return GetSyncers().origin.GetLastSyncTime(); }

  std::int64_t GetTimeTravelOffset() const { return _timeTravelOffset; }
  void SetTimeTravelOffset(std::int64_t offset);  // A value below 1 requests the real time.
  void ClearTimeTravelOffset() { SetTimeTravelOffset(0); }

  const std::shared_ptr<IMonotonicTimeProvider>& GetMonotonicTimeProvider() const {
    return _monotonicTimeProvider;
  }

 private:
  enum class State { Uninitialized, Initialized, Disposed };
  struct Syncers {
    TimeSyncer origin, effective;
  };

  void CheckValidity() const;
  const Syncers& GetSyncers() const;
  void HandleRequestStateChanged(Network::Request& request, Network::RequestState oldState,
                                 Network::RequestState newState);

  State _state = State::Uninitialized;
  std::shared_ptr<Core::VantorCore> _vantorCore;
  std::shared_ptr<IMonotonicTimeProvider> _monotonicTimeProvider;
  std::optional<Syncers> _syncers;  // Absent before Initialize().

  std::int64_t _timeTravelOffset = 0;
  bool _isTimeTraveler = false;         // Whether the last answer had a shifted time.
  bool _timeTravelDecremented = false;  // Whether the offset was lowered since the last answer.
};

}  // namespace Aldoran::Vantor::Time
