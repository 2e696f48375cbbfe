#pragma once

namespace engine {
class Transform;
}

namespace Tessarin {

// Where widgets attach to a character or a weak spot. Each anchor may be null.
class IWidgetsAnchors {
 public:
  virtual Transform* GetUnderfootAnchor() const = 0;
  virtual Transform* GetOverheadAnchor() const = 0;
  virtual Transform* GetHealthBarAnchor() const = 0;
  virtual Transform* GetFloatingCombatTextAnchor() const = 0;

 protected:
  ~IWidgetsAnchors() = default;
};

}  // namespace Tessarin
