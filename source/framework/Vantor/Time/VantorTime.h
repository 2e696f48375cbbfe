#pragma once
#include "framework/IDisposable.h"
#include "framework/Time/TimeSyncer.h"
#include "framework/Vantor/Core/VantorCore.h"

namespace Aldoran::Vantor::Time {

using Aldoran::Time::IMonotonicTimeProvider;
using Aldoran::Time::TimeSyncer;

// The backend's time, which the player can't change. Every answer of the backend brings it up to date; in
// between it goes on by the device's steady clock, and it doesn't go back.
//
// For tests the backend can shift a player's time: SetTimeTravelOffset() asks for it, and the next answers
// have the shifted time. Code that asks for the time gets this one; the origin time is the real one.
//
// Containers give a complete one. Before that, and after its end, whoever asks for the time gets a StateError.
class VantorTime final : public Service, public IDisposable {
 public:
  void Initialize(std::shared_ptr<Core::VantorCore> vantorCore,
                  std::shared_ptr<IMonotonicTimeProvider> monotonicTimeProvider);
  void Dispose() override;
  bool IsValid() const { return _state == State::Initialized; }

  bool IsSynced() const { return GetSyncers().effective.IsSynced(); }
  Event<> OnFirstSync;
  void Sync();  // Asks the backend now.

  // Timestamps are Unix seconds; -1 before the first answer.
  double GetEstimatedTimestamp() const { return GetSyncers().effective.GetEstimatedTimestamp(); }
  DateTime GetEstimatedTime() const { return GetSyncers().effective.GetEstimatedTime(); }
  double GetEstimatedOriginTimestamp() const { return GetSyncers().origin.GetEstimatedTimestamp(); }
  DateTime GetEstimatedOriginTime() const { return GetSyncers().origin.GetEstimatedTime(); }

  // As the last answer told it.
  double GetLastSyncTimestamp() const { return GetSyncers().effective.GetLastSyncTimestamp(); }
  DateTime GetLastSyncTime() const { return GetSyncers().effective.GetLastSyncTime(); }
  double GetLastOriginSyncTimestamp() const { return GetSyncers().origin.GetLastSyncTimestamp(); }
  DateTime GetLastOriginSyncTime() const { return GetSyncers().origin.GetLastSyncTime(); }

  std::int64_t GetTimeTravelOffset() const { return _timeTravelOffset; }
  void SetTimeTravelOffset(std::int64_t offset);  // Below 1: the real time.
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
  std::optional<Syncers> _syncers;  // Empty before Initialize().

  std::int64_t _timeTravelOffset = 0;
  bool _isTimeTraveler = false;         // Whether the last answer had a shifted time.
  bool _timeTravelDecremented = false;  // The offset has been lowered since the last answer.
};

}  // namespace Aldoran::Vantor::Time
