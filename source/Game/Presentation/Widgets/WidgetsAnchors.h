#pragma once
#include "Game/Combat/IWidgetsAnchors.h"
#include "engine/scene/SceneObject.h"

namespace Tessarin {

struct WidgetsAnchorsFields {
  Ref<Transform> _underfootAnchor, _overheadAnchor, _healthBarAnchor, _floatingCombatTextAnchor;
};

// The anchors of a target that is not a character. An anchor that is null is replaced by the object itself.
class WidgetsAnchors : public Component, public IWidgetsAnchors, WidgetsAnchorsFields {
 public:
  Transform* GetUnderfootAnchor() const override { return OrOwn(_underfootAnchor); }
  Transform* GetOverheadAnchor() const override { return OrOwn(_overheadAnchor); }
  Transform* GetHealthBarAnchor() const override { return OrOwn(_healthBarAnchor); }
  Transform* GetFloatingCombatTextAnchor() const override { return OrOwn(_floatingCombatTextAnchor); }

 private:
  Transform* OrOwn(const Ref<Transform>& anchor) const { return anchor ? anchor.get() : &transform(); }
};

}  // namespace Tessarin
