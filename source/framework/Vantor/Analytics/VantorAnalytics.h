#pragma once
#include "framework/Lifecycle/ILifecycleListener.h"
#include "framework/Vantor/API/GameDataAnalytics.h"
#include "framework/Vantor/Analytics/EventsStorage.h"
#include "framework/Vantor/Analytics/IEvent.h"
#include "framework/Vantor/Analytics/Settings.h"
#include "framework/Vantor/Login/VantorLogin.h"

namespace Aldoran::Vantor::Analytics {

// Reports to the backend what players do. Events are sent in batches, according to the settings. Those that
// haven't arrived when the game ends are sent in the next run. Events from before the player or the time was
// known wait until both are.
//
// An analytics session begins with the first player, with each change of the player, and after a long pause.
// Every request to the backend carries its id.
//
// Containers provide one that is ready to use. Without a backend, and after Dispose(), it ignores events.
class VantorAnalytics final : public Service,
                              public IDisposable,
                              public IUpdateListener,
                              public IPauseListener,
                              public IUnpauseListener,
                              public IQuitListener {
 public:
  void Initialize(std::shared_ptr<Core::VantorCore> vantorCore,
                  std::shared_ptr<Login::VantorLogin> vantorLogin,
                  std::shared_ptr<Time::VantorTime> vantorTime,
                  std::shared_ptr<ISettingsProvider<Settings>> settingsProvider,
                  std::shared_ptr<ILifecycleDispatcher> lifecycleDispatcher,
                  std::shared_ptr<IAldoranLogger> logger);
  void Dispose() override;
  bool IsValid() const { return _storage && _vantorCore->IsValid(); }

  void QueueEvent(const IEvent& event);  // Sends the event with the next batch.
  void SendEvent(const IEvent& event);   // Sends the event at once, on its own.

  enum class When { Allowed, Now };  // Allowed waits until the settings allow it again.
  void SendQueuedEvents(When when);
  void SaveQueuedEvents(When when);

  const Text& GetSessionId() const { return _sessionId; }
  const Text& GetActiveUserId() const { return _activeUserId; }
  bool HasActiveUser() const { return !_activeUserId.empty(); }
  bool HasReliableTime() const { return _vantorTime && _vantorTime->IsValid() && _vantorTime->IsSynced(); }
  bool IsPaused() const { return _isPaused; }
  bool IsDisposed() const { return _isDisposed; }
  const std::string& GetPersistentDataPath() const { return _persistentDataPath; }
  const std::shared_ptr<Core::VantorCore>& GetVantorCore() const { return _vantorCore; }
  const std::shared_ptr<IAldoranLogger>& GetLogger() const { return _logger; }
  void SetLogger(std::shared_ptr<IAldoranLogger> logger) { _logger = std::move(logger); }

 private:
  using SingleRequest = Network::RequestOf<API::GameDataAnalytics::GameDataAnalyticsSend>;

  void OnUpdate(float deltaTime) override;
  void OnPause() override;
  void OnUnpause() override;
  void OnQuit() override;

  void SetUser(const Text& userId);
  void StartNewSession(bool maySendBatch);
  void HandleLoginEnd();
  Task<> SendHeartbeats(std::stop_token stop);

  // Returns nullopt when the event can't be sent yet, or not at all.
  std::optional<Text> TryProcessEvent(const IEvent& event);
  void CompleteEvent(PendingEvent& event) const;
  bool CompletePendingEvents();  // Returns whether they have been sent.
  void QueueSerializedEvent(const Text& event);
  void SendBeforeItIsFull(const Text& event);

  void Start(const Task<>& task) const;  // Logs an error of the task.
  Task<> SendBatch(std::string events);
  Task<> SendSingle(Text event);
  void TakeSinglesBack();

  double GetNow() const { return _clock->GetElapsedTime(); }
  bool IsTooSoon(std::optional<double> lastTime, int frequency) const;
  bool IsDue(int events, int eventCount, std::optional<double> lastTime, int frequency) const;

  std::shared_ptr<Core::VantorCore> _vantorCore;
  std::shared_ptr<Login::VantorLogin> _vantorLogin;
  std::shared_ptr<Time::VantorTime> _vantorTime;
  std::shared_ptr<ISettingsProvider<Settings>> _settingsProvider;
  std::shared_ptr<ILifecycleDispatcher> _lifecycleDispatcher;
  std::shared_ptr<IAldoranLogger> _logger;
  std::shared_ptr<Time::IMonotonicTimeProvider> _clock;
  std::optional<Time::TimeSyncer> _unreliableTime;  // Based on the device's clock.

  std::optional<EventsStorage> _storage;  // Set from Initialize() to Dispose().
  Text _sessionId, _activeUserId;
  std::stop_source _heartbeats;
  bool _isPaused = false;
  bool _isDisposed = false;
  std::string _persistentDataPath;

  // Times are seconds of the steady clock.
  double _initializationTime = 0, _pauseTime = 0;
  std::optional<double> _lastSaveTime, _lastBatchTime, _lastFailureTime;
  int _eventsSinceSave = 0, _eventsSinceBatch = 0;
  int _retries = 0;       // How often the last batch has been sent again after a failure.
  int _earlyBatches = 0;  // The number of early batches since the last one that arrived.

  std::shared_ptr<Network::Request> _batch;  // The batch that is under way.
  std::vector<std::shared_ptr<SingleRequest>> _singles;

  // Work that is due as soon as the settings allow it.
  bool _savesWhenAllowed = false, _sendsWhenAllowed = false;
  bool _sendsAfterBatch = false, _sendsAfterPause = false, _sendsAfterCompletion = false;
  bool _completesAfterLogin = false;
};

}  // namespace Aldoran::Vantor::Analytics
