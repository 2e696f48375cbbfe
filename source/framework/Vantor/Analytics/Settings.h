#pragma once
#include "framework/Settings/ScriptableRuntimeSettingsProvider.h"

namespace Aldoran::Vantor::Analytics {

// When events are saved and sent. A count or a frequency of 0 switches its rule off. Events that are neither
// saved nor sent are lost when the game crashes.
struct SettingsFields {
  bool _newSessionOnUserChange = true;
  int _newSessionAfterPauseDelay = 900;   // Seconds; 0 never starts a new session.
  int _initialBufferCapacity = 16384;     // UTF-16 units of JSON.
  int _maxBufferCapacity = 524288;        // The limit for all events together.
  float _preventiveSendRatioBase = 0.5f;  // When events fill this share of the capacity, they are sent early.
  float _preventiveSendRatioStep = 0.1f;  // Added to the share for each early batch that didn't arrive.
  bool _saveOnSessionPause = true;
  bool _saveOnUserChange = true;
  bool _saveOnApplicationQuit = true;
  int _autoSaveEventCount = 0;
  int _autoSaveFrequency = 0;      // Seconds.
  int _allowedSaveFrequency = 60;  // Seconds from one save to the next, unless it is urgent.
  bool _sendOnSessionStart = true;
  bool _sendOnSessionResume = true;
  bool _sendOnUserChange = true;
  int _heartbeatFrequency = 60;  // Seconds.
  int _autoSendEventCount = 10;
  int _autoSendFrequency = 300;     // Seconds.
  int _allowedSendFrequency = 120;  // Seconds from one batch to the next, unless it is urgent.
  int _retrySendDelay = 60;         // Seconds.
  int _maxRetrySendCount = 3;
};
class Settings : public Asset, SettingsFields {
 public:
  bool NewSessionOnUserChange() const { return _newSessionOnUserChange; }
  int NewSessionAfterPauseDelay() const { return _newSessionAfterPauseDelay; }
  int InitialBufferCapacity() const { return _initialBufferCapacity; }
  int MaxBufferCapacity() const { return _maxBufferCapacity; }
  float PreventiveSendRatioBase() const { return _preventiveSendRatioBase; }
  float PreventiveSendRatioStep() const { return _preventiveSendRatioStep; }
  bool SaveOnSessionPause() const { return _saveOnSessionPause; }
  bool SaveOnUserChange() const { return _saveOnUserChange; }
  bool SaveOnApplicationQuit() const { return _saveOnApplicationQuit; }
  int AutoSaveEventCount() const { return _autoSaveEventCount; }
  int AutoSaveFrequency() const { return _autoSaveFrequency; }
  int AllowedSaveFrequency() const { return _allowedSaveFrequency; }
  bool SendOnSessionStart() const { return _sendOnSessionStart; }
  bool SendOnSessionResume() const { return _sendOnSessionResume; }
  bool SendOnUserChange() const { return _sendOnUserChange; }
  int HeartbeatFrequency() const { return _heartbeatFrequency; }
  int AutoSendEventCount() const { return _autoSendEventCount; }
  int AutoSendFrequency() const { return _autoSendFrequency; }
  int AllowedSendFrequency() const { return _allowedSendFrequency; }
  int RetrySendDelay() const { return _retrySendDelay; }
  int MaxRetrySendCount() const { return _maxRetrySendCount; }
};
using SettingsProvider = ScriptableRuntimeSettingsProvider<Settings>;

}  // namespace Aldoran::Vantor::Analytics
