#pragma once
#include "engine/canvas/Picture.h"
#include "engine/scene/SceneObject.h"

namespace Tessarin {

class WorldSpaceTransformFollower;

// Base of the markers for a character or its target.
class TargetWidget : public Component {
 public:
  virtual void SetTarget(Ref<Transform> anchor) = 0;  // Null hides it.
};

struct UnderfootWidgetFields {
  Ref<SceneObject> _underfootObject;  // The ring.
};

// A ring on the ground. Its object and all children are active only while it has an anchor.
class UnderfootWidget : public TargetWidget, protected UnderfootWidgetFields {
 public:
  void SetTarget(Ref<Transform> anchor) override { SetAnchor(std::move(anchor)); }
  const Ref<Transform>& GetAnchor() const { return _anchor; }
  void SetAnchor(Ref<Transform> anchor);
  void UpdateVisibility();

 protected:
  void onEnabled() override { Follow(); }
  void onStart() override { UpdateVisibility(); }
  void onLateUpdate() override { Follow(); }  // Called when the characters have moved.

 private:
  void Follow();

  Ref<Transform> _anchor;
};

struct MobUnderfootWidgetFields {
  Ref<Picture> _factionImage, _classImage;
};

// An enemy's ring, with two icons that CharacterUIMap sets.
class MobUnderfootWidget : public UnderfootWidget, MobUnderfootWidgetFields {
 public:
  Picture& GetFactionImage() const { return *_factionImage; }
  Picture& GetClassImage() const { return *_classImage; }
};

// A marker above a target's head. Its object needs a Picture and a WorldSpaceTransformFollower.
class OverheadTarget : public TargetWidget {
 public:
  void SetTarget(Ref<Transform> anchor) override;
};

}  // namespace Tessarin
