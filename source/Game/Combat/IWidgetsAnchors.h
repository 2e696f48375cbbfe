#pragma once

namespace engine {
class Transform;
}

namespace Tessarin {

// The transforms to which widgets of a character or a critical area are attached. Each may be null.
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
