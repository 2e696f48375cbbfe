#pragma once
#include "State/Navigation/StateContext.h"

// Interfaces by which other code recognises a state without knowing its class.
namespace Tessarin {

// A state to which the player can return by going back.
class IBackableState {
 public:
  virtual ~IBackableState() = default;
  virtual StateContext GetBackStateData() const = 0;  // Returns the target that restores the present state.
};

// On the stack while a mission is running.
class IMissionState {
 public:
  virtual ~IMissionState() = default;
};

// On the stack while the player is on the world map or in one of its menus.
class IWorldMapState {
 public:
  virtual ~IWorldMapState() = default;
};

}  // namespace Tessarin
