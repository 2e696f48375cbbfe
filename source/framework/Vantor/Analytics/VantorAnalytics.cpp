/*
 * Stamps events with the session, the player and the time, then queues, saves and sends them.
 * TryProcessEvent turns an event into JSON: a complete one goes to the queue or out on its own,
 * and one without a player or a synced time waits in _storage until CompletePendingEvents fills
 * the gap. OnUpdate applies the timed and counted rules, while changes of player, pauses and
 * quitting act at once. Sends that can't happen now leave a flag such as _sendsAfterPause, which a
 * later step picks up. _storage exists only between Initialize and Dispose, so most entry points
 * check IsValid first.
 */
#include "framework/Vantor/Analytics/VantorAnalytics.h"

#include "engine/device/Clock.h"
#include "engine/text/Unicode.h"
#include "framework/Lifecycle/ILifecycleDispatcher.h"
#include "framework/Logger/IAldoranLogger.h"
#include "framework/NetworkService/IJSONSerializer.h"
#include "framework/Utils/Async/TaskExtensions.h"
#include "framework/Vantor/Analytics/SerializableEvent.h"
#include "framework/Vantor/Analytics/SessionEvents.h"

namespace Aldoran::Vantor::Analytics {

namespace {
constexpr std::string_view sessionIdHeader = "X-VANTOR-ANALYTICS-SESSION-ID";
}

void VantorAnalytics::Initialize(std::shared_ptr<Core::VantorCore> vantorCore,
                                 std::shared_ptr<Login::VantorLogin> vantorLogin,
                                 std::shared_ptr<Time::VantorTime> vantorTime,
                                 std::shared_ptr<ISettingsProvider<Settings>> settingsProvider,
                                 std::shared_ptr<ILifecycleDispatcher> lifecycleDispatcher,
                                 std::shared_ptr<IAldoranLogger> logger) {
  // A second call changes nothing, and neither does a call after Dispose.
  if (_vantorCore || _isDisposed) return;
  _vantorCore = std::move(vantorCore);
  _logger = std::move(logger);
  // _storage stays empty here, so IsValid() remains false and Dispose has nothing to unregister.
  if (!_vantorCore->IsValid()) return;
  _vantorLogin = std::move(vantorLogin);
  _vantorTime = std::move(vantorTime);
  _settingsProvider = std::move(settingsProvider);
  _lifecycleDispatcher = std::move(lifecycleDispatcher);

  if (_lifecycleDispatcher) {
    _lifecycleDispatcher->Register<IUpdateListener>(this);
    _lifecycleDispatcher->Register<IPauseListener>(this, LifecyclePriorityWeight::Pause::Analytics);
    _lifecycleDispatcher->Register<IUnpauseListener>(this, LifecyclePriorityWeight::Unpause::Analytics);
    _lifecycleDispatcher->Register<IQuitListener>(this, LifecyclePriorityWeight::Quit::Analytics);
  }
  _vantorLogin->OnLoggedIn.add(this, [this](const Text& userId) {
    SetUser(userId);
    HandleLoginEnd();
  });
  _vantorLogin->OnLoginFailed.add(this, [this](const Text&) { HandleLoginEnd(); });
  _vantorLogin->OnLoggedOut.add(this, [this](const Text&) { SetUser({}); });
  _vantorTime->OnFirstSync.add(this, [this] { CompletePendingEvents(); });

  _clock = _vantorTime->GetMonotonicTimeProvider();
  // Until the backend's time is known, estimates start from the device's UTC time and advance with
  // the steady clock.
  _unreliableTime.emplace(_clock).Sync(Clock::utcNow());
  _initializationTime = GetNow();
  const Ref<Settings> settings = _settingsProvider->Get();
  _persistentDataPath = _vantorCore->GetPersistentDataPath() + "/Analytics";
  _storage.emplace(_persistentDataPath, EventsStorage::Capacity{.initial = settings->InitialBufferCapacity(),
                                                                .maximum = settings->MaxBufferCapacity()});
  // A login that ended before the handlers were added raises no event here, so its player is taken
  // over directly. SetUser then also starts the first session. Without a player the session starts
  // anyway, and its start event waits as pending.
  if (const Text userId = _vantorLogin->GetUserId(); !userId.empty()) {
    SetUser(userId);
  } else {
    CompletePendingEvents();
    StartNewSession(true);
  }
  Start(SendHeartbeats(_heartbeats.get_token()));
}

void VantorAnalytics::Dispose() {
  _isDisposed = true;
  if (!_storage) return;
  // The order matters: single events must be back in _storage before it is saved, and the save
  // must come before the reset.
  TakeSinglesBack();
  SaveQueuedEvents(When::Now);
  if (_lifecycleDispatcher) _lifecycleDispatcher->Unregister(this);
  _vantorLogin->OnLoggedIn.remove(this);
  _vantorLogin->OnLoginFailed.remove(this);
  _vantorLogin->OnLoggedOut.remove(this);
  _vantorTime->OnFirstSync.remove(this);
  _storage.reset();
  // _batch is cleared before Abort so that SendBatch, when it continues, finds it null and returns
  // without touching the storage, which is already gone.
  if (const auto batch = std::exchange(_batch, nullptr)) batch->Abort();
  _heartbeats.request_stop();
}

void VantorAnalytics::Start(const Task<>& task) const {
  // The lambda holds its own reference to the logger, so an error that comes late can still be
  // logged. A later SetLogger doesn't affect tasks already started.
  Catch(task, [logger = _logger](const std::exception_ptr& error) { logger->LogException(error); });
}

// ---- Events

void VantorAnalytics::QueueEvent(const IEvent& event) {
  if (!IsValid()) return;
  const auto text = TryProcessEvent(event);
  if (!text || !_storage->MakeRoomFor(*text)) return;
  // Runs before the new event is queued, so an early batch contains only older events and this one
  // goes into the next.
  SendBeforeItIsFull(*text);
  QueueSerializedEvent(*text);
}

void VantorAnalytics::SendEvent(const IEvent& event) {
  if (!IsValid()) return;
  const auto text = TryProcessEvent(event);
  if (!text) {
    // The event already waits in _storage as pending. The flag makes CompletePendingEvents send
    // the queue at once when it completes events, instead of leaving them to the next regular
    // batch.
    _sendsAfterCompletion = true;
  } else if (!_isPaused) {
    Start(SendSingle(*text));
  } else if (_storage->HasRoomFor(*text)) {
    _sendsAfterPause = true;
    QueueSerializedEvent(*text);
  }
}

std::optional<Text> VantorAnalytics::TryProcessEvent(const IEvent& event) {
  auto record = SerializableEvent::Of(event, _sessionId);
  // Tags stand in for a missing player or time, and the pending event keeps what CompleteEvent
  // needs to replace them: an estimate from the device's clock, the steady time and the id of the
  // clock's session.
  PendingEvent pending{.pendingUser = _activeUserId.empty(), .pendingTime = !_vantorTime->IsSynced()};
  record.userId = pending.pendingUser ? PendingEvent::userIdTag : _activeUserId;
  if (pending.pendingTime) {
    record.timestamp = PendingEvent::timestampTag;
    record.timestampReliable = PendingEvent::timestampReliableTag;
    pending.unreliableTime = static_cast<std::int64_t>(_unreliableTime->GetEstimatedTimestamp());
    pending.mtTime = static_cast<std::int64_t>(GetNow());
    pending.mtTimeSession = _clock->GetSessionId();
  } else {
    record.timestamp = static_cast<std::int64_t>(_vantorTime->GetEstimatedTimestamp());
    record.timestampReliable = true;
  }
  auto text = _vantorCore->GetJSONSerializer()->TrySerialize(record);
  if (!text || pending.IsReady()) return text;
  pending.serializedEvent = std::move(*text);
  _storage->Add(std::move(pending));
  // Counts only towards saving. CompletePendingEvents adds the event to _eventsSinceBatch once it
  // can be sent.
  ++_eventsSinceSave;
  return std::nullopt;
}

void VantorAnalytics::CompleteEvent(PendingEvent& event) const {
  if (event.pendingUser && !_activeUserId.empty()) event.SetUser(_activeUserId);
  if (!event.pendingTime) return;
  // Steady times from different clock sessions can't be compared, so the age of such an event is
  // unknown and the device's estimate is used, marked as unreliable.
  if (event.mtTimeSession != _clock->GetSessionId()) {  // the device has started anew
    event.SetTime(event.unreliableTime, false);
  } else if (_vantorTime->IsSynced()) {
    // The event's time is the synced time now minus its age. If it was recorded at steady time 100
    // and it is now 160, with a synced time of 5060, it gets 5000.
    const double age = GetNow() - static_cast<double>(event.mtTime);
    event.SetTime(static_cast<std::int64_t>(_vantorTime->GetEstimatedTimestamp() - age), true);
  }
}

bool VantorAnalytics::CompletePendingEvents() {
  // While a login is under way the player may be about to change, so completion is put off until
  // HandleLoginEnd.
  _completesAfterLogin = _vantorLogin->GetState() == Login::LoginState::LoggingIn;
  if (_completesAfterLogin) return false;
  const int completed = _storage->CompletePending([this](PendingEvent& event) { CompleteEvent(event); });
  _eventsSinceBatch += completed;
  // The flag is cleared only if something was completed; otherwise the wish to send stays for the
  // next attempt.
  if (completed == 0 || !std::exchange(_sendsAfterCompletion, false)) return false;
  SendQueuedEvents(When::Now);
  return true;
}

void VantorAnalytics::QueueSerializedEvent(const Text& event) {
  ++_eventsSinceSave;
  ++_eventsSinceBatch;
  _storage->Queue(event);
}

// ---- Sending and saving

void VantorAnalytics::SendBeforeItIsFull(const Text& event) {
  const Ref<Settings> settings = _settingsProvider->Get();
  // Each early batch without a success since raises the threshold, so a failing backend isn't
  // tried for every new event. With the default settings the first early batch goes out at 262144
  // units (0.5 of 524288), the next at about 314573 (0.6). SendBatch resets the count on success.
  const float ratio = settings->PreventiveSendRatioBase() +
                      settings->PreventiveSendRatioStep() * static_cast<float>(_earlyBatches);
  const auto length = static_cast<float>(_storage->GetLength() + utf16Length(event));
  if (length < ratio * static_cast<float>(settings->MaxBufferCapacity())) return;
  if (!_storage->HasQueued() || _batch || _isPaused) return;
  ++_earlyBatches;
  SendQueuedEvents(When::Now);
}

void VantorAnalytics::SendQueuedEvents(When when) {
  if (!IsValid() || _activeUserId.empty()) return;
  if (_storage->HasPending()) _sendsAfterCompletion = true;
  if (!_storage->HasQueued()) return;
  // The cases are tried in this order, and each of the first three only leaves a flag: for
  // OnUnpause, for OnUpdate or for the end of the running batch. When::Now skips the waiting time,
  // but not a pause or a running batch.
  if (_isPaused) {
    _sendsAfterPause = true;
  } else if (when == When::Allowed &&
             IsTooSoon(_lastBatchTime, _settingsProvider->Get()->AllowedSendFrequency())) {
    _sendsWhenAllowed = true;
  } else if (_batch) {
    _sendsAfterBatch = true;
  } else {
    _lastBatchTime = GetNow();
    _lastFailureTime.reset();
    _eventsSinceBatch = _retries = 0;
    _sendsWhenAllowed = false;
    Start(SendBatch(_storage->TakeBatch()));
  }
}

Task<> VantorAnalytics::SendBatch(std::string events) {
  const auto request = _vantorCore->CreateRequest<API::GameDataAnalytics::GameDataAnalyticsBatchSend>();
  _batch = request;
  request->bodyText = events;
  co_await request->Send();
  if (!_batch) co_return;  // disposed
  _batch = nullptr;
  if (request->GetState() == Network::RequestState::Succeeded) {
    _storage->RemoveBatch();
    _earlyBatches = 0;
    _lastFailureTime.reset();
  } else {
    // The events return to the storage, and the time of the failure starts the delay after which
    // OnUpdate tries again.
    _storage->PutBatchBack();
    _lastFailureTime = GetNow();
  }
  if (std::exchange(_sendsAfterBatch, false)) SendQueuedEvents(When::Now);
}

// Takes the event by value because the caller's text is gone before the request ends. If sending
// fails and there is room, the event joins the queue for the next batch.
Task<> VantorAnalytics::SendSingle(Text event) {
  const auto request = _vantorCore->CreateRequest<API::GameDataAnalytics::GameDataAnalyticsSend>();
  _singles.push_back(request);
  request->bodyText = event;
  co_await request->Send();
  if (std::erase(_singles, request) == 0) co_return;  // taken back
  if (request->GetState() != Network::RequestState::Succeeded && _storage->HasRoomFor(event))
    QueueSerializedEvent(event);
}

// Returns events that are being sent one by one to the storage, because only the storage can be saved.
void VantorAnalytics::TakeSinglesBack() {
  // The list is emptied before any request is aborted, so a SendSingle that continues no longer
  // finds its request and doesn't queue the event a second time.
  for (const auto& request : std::exchange(_singles, {})) {
    if (_storage->HasRoomFor(request->bodyText)) QueueSerializedEvent(request->bodyText);
    _sendsAfterPause = true;
    request->Abort();
  }
}

void VantorAnalytics::SaveQueuedEvents(When when) {
  if (!_storage || !_storage->HasUnsaved()) return;
  // A save that comes too soon leaves the flag set, and OnUpdate tries again on each update until
  // enough time has passed. An urgent save clears it.
  _savesWhenAllowed =
      when == When::Allowed && IsTooSoon(_lastSaveTime, _settingsProvider->Get()->AllowedSaveFrequency());
  if (_savesWhenAllowed) return;
  _lastSaveTime = GetNow();
  _eventsSinceSave = 0;
  _storage->Save();
}

bool VantorAnalytics::IsTooSoon(std::optional<double> lastTime, int frequency) const {
  // With a frequency of 120, a batch at second 1000 blocks others until 1120. If there was none
  // yet, nothing is too soon.
  return lastTime && GetNow() - *lastTime < frequency;
}

bool VantorAnalytics::IsDue(int events, int eventCount, std::optional<double> lastTime, int frequency) const {
  // Either rule is enough. With a count of 10 and a frequency of 300, the tenth event is due at
  // once, and fewer are due 300 seconds after the last time, or after initialization if there was
  // none.
  return (eventCount > 0 && events >= eventCount) ||
         (frequency > 0 && GetNow() - lastTime.value_or(_initializationTime) >= frequency);
}

void VantorAnalytics::OnUpdate(float) {
  if (!IsValid()) return;
  const Settings& settings = *_settingsProvider->Get();
  if (_savesWhenAllowed ||
      IsDue(_eventsSinceSave, settings.AutoSaveEventCount(), _lastSaveTime, settings.AutoSaveFrequency())) {
    SaveQueuedEvents(When::Allowed);
  }

  if (_isPaused || _batch || !_storage->HasQueued()) return;
  if (_lastFailureTime && _retries < settings.MaxRetrySendCount() &&
      !IsTooSoon(_lastFailureTime, settings.RetrySendDelay())) {
    // SendQueuedEvents resets _retries to 0, so the count is kept here and written back
    // afterwards. Without that the limit would never be reached.
    const int retries = _retries + 1;
    SendQueuedEvents(When::Now);
    _retries = retries;
  } else if (_sendsWhenAllowed || IsDue(_eventsSinceBatch, settings.AutoSendEventCount(), _lastBatchTime,
                                        settings.AutoSendFrequency())) {
    SendQueuedEvents(When::Allowed);
  }
}

// ---- Players and sessions

void VantorAnalytics::SetUser(const Text& userId) {
  if (userId == _activeUserId) return;
  const Ref<Settings> settings = _settingsProvider->Get();
  const bool hadUser = !_activeUserId.empty();
  _activeUserId = userId;
  // Completion comes first so that the save and the batch below can include events that lacked
  // only a player.
  bool hasSent = !userId.empty() && CompletePendingEvents();
  if (settings->SaveOnUserChange()) SaveQueuedEvents(When::Now);
  if (!hasSent && settings->SendOnUserChange() && _storage->HasQueued()) {
    SendQueuedEvents(When::Now);
    hasSent = true;
  }
  // A session that began without a player is kept when one logs in. If a player logs out and
  // another logs in, the logout starts the new session and the login continues it.
  if (_sessionId ? hadUser && settings->NewSessionOnUserChange() : !userId.empty()) StartNewSession(!hasSent);
}

void VantorAnalytics::HandleLoginEnd() {
  if (_completesAfterLogin) CompletePendingEvents();
}

void VantorAnalytics::StartNewSession(bool maySendBatch) {
  _sessionId = newGuid();
  _vantorCore->GetConfig()->GetHeaders().set(sessionIdHeader, _sessionId);
  // Older events go out before the start event is queued. Callers that have already sent them pass
  // false.
  if (maySendBatch && _settingsProvider->Get()->SendOnSessionStart() && _storage->HasQueued())
    SendQueuedEvents(When::Now);
  const Core::VantorMetadata& client = _vantorCore->GetMetadata();
  QueueEvent(SessionStartEvent({.platform = client.platform,
                                .os = client.operatingSystem,
                                .device = client.deviceModel,
                                .projectName = client.projectName,
                                .clientVersion = client.clientVersion}));
}

Task<> VantorAnalytics::SendHeartbeats(std::stop_token stop) {
  while (!stop.stop_requested()) {
    const int frequency = _settingsProvider->Get()->HeartbeatFrequency();
    if (frequency < 1) co_return;
    QueueEvent(HeartbeatEvent());
    // The delay takes milliseconds. A stop during it ends the loop at the next check.
    co_await delay(frequency * 1000.0, stop);
  }
}

void VantorAnalytics::OnPause() {
  if (_isPaused) return;
  // Set before the pause event is queued, so that a nearly full storage doesn't start a batch now.
  _isPaused = true;
  _pauseTime = GetNow();
  TakeSinglesBack();
  QueueEvent(SessionPauseEvent({.paused = true}));
  if (_settingsProvider->Get()->SaveOnSessionPause()) SaveQueuedEvents(When::Now);
  // A stop source can't be reset after a stop, so a new one is put in place for the heartbeats
  // that OnUnpause starts.
  std::exchange(_heartbeats, std::stop_source()).request_stop();
}

void VantorAnalytics::OnUnpause() {
  if (!_isPaused) return;
  // Must come before sending, or SendQueuedEvents would only put the batch off again.
  _isPaused = false;
  const Ref<Settings> settings = _settingsProvider->Get();
  const int delay = settings->NewSessionAfterPauseDelay();
  const bool isNewSession = delay > 0 && GetNow() - _pauseTime >= delay;
  const bool sends =
      _sendsAfterPause || settings->SendOnSessionResume() || (isNewSession && settings->SendOnSessionStart());
  if (sends && _storage->HasQueued()) {
    _sendsAfterPause = false;
    SendQueuedEvents(When::Now);
  }
  // Queued before StartNewSession, so the end of the pause still belongs to the old session, while
  // the first heartbeat belongs to the new one.
  QueueEvent(SessionPauseEvent({.paused = false}));
  if (isNewSession) StartNewSession(false);
  Start(SendHeartbeats(_heartbeats.get_token()));
}

void VantorAnalytics::OnQuit() {
  TakeSinglesBack();
  if (_settingsProvider->Get()->SaveOnApplicationQuit()) SaveQueuedEvents(When::Now);
}

}  // namespace Aldoran::Vantor::Analytics
