#pragma once
#include "State/Navigation/StateContext.h"

// What others know about a state without knowing its class.
namespace Tessarin {

// A state that the player can return to by going back.
class IBackableState {
 public:
  virtual ~IBackableState() = default;
  virtual StateContext GetBackStateData() const = 0;  // The target that restores the state as it is now.
};

// On the stack while a mission runs.
class IMissionState {
 public:
  virtual ~IMissionState() = default;
};

// On the stack while the player is on the world map, or in one of its menus.
class IWorldMapState {
 public:
  virtual ~IWorldMapState() = default;
};

}  // namespace Tessarin
