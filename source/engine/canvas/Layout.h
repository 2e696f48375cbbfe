#pragma once
#include "engine/scene/Component.h"

namespace engine {

// Base of components that arrange rectangles: that of their own object, or those of its children. Each does
// so once in every frame before drawing, so nobody has to report changes.
class Layout : public Component {
 public:
  // Arranges an object at once, for code that needs the result in this frame. That includes the layouts that
  // this one is a part of.
  static void rebuild(SceneObject& object);
  static inline Event<SceneObject&> onRebuild;
  static void rebuildAll();  // The loop calls this once a frame.

 protected:
  virtual void arrange() = 0;
  // A layout that arranges its children calls arrangeOwn() for each child once it has given it its size.
  virtual bool arrangesChildren() const { return false; }
  static void arrangeOwn(SceneObject& object);

  void onEnabled() override;
  void onDisabled() override;

 private:
  static bool isArrangedByParent(const SceneObject& object);
};

}  // namespace engine
