#pragma once
#include "engine/core/Event.h"
#include "engine/device/DeviceFacts.h"

namespace engine {

class Preferences;

enum class DeviceNotice : std::uint8_t { FocusGained, FocusLost, Paused, Resumed, LowMemory, Quit };

// The phone or computer that the game runs on.
class Device {
 public:
  static DeviceFacts& facts();
  static Preferences& preferences();  // The preferences that are stored in the persistent folder.

  // Events of the system that concern the game. They are raised at the start of the next frame, in the order
  // in which they came. The same one may come twice in a frame.
  static void notify(DeviceNotice notice);  // May be called from any thread.
  static inline Event<bool> onFocus;        // True when the game gains the focus, false when it loses it.
  static inline Event<bool> onPause;  // True when the game goes to the background, false when it is back.
  static inline Event<> onLowMemory;
  static inline Event<> onQuit;  // Raised in the last frame.

  // Services of a phone that this machine only records.
  static void openAddress(const std::string& address);
  static void sendToBackground();
  static inline std::vector<std::string> openedAddresses;
  static inline int timesSentToBackground = 0;
  static inline std::string clipboard;
};

}  // namespace engine
