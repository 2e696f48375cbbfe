#pragma once
#include "engine/scene/Component.h"

namespace engine {

// Base of components that work out rectangles: that of their own object, those of its children. Each does so once
// in every frame, before that is drawn, so nobody has to tell it of changes.
class Layout : public Component {
 public:
  // At once, for code that needs the result: the object's layouts, with those that they are a part of.
  static void rebuild(SceneObject& object);
  static inline Event<SceneObject&> onRebuild;
  static void rebuildAll();  // The loop calls this once a frame.

 protected:
  virtual void arrange() = 0;
  // One that does calls arrangeOwn() for each child, when it has given it its room.
  virtual bool arrangesChildren() const { return false; }
  static void arrangeOwn(SceneObject& object);

  void onEnabled() override;
  void onDisabled() override;

 private:
  static bool isArrangedByParent(const SceneObject& object);
};

}  // namespace engine
