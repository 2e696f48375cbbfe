/*
 * Places markers at a character or target. The ring copies its anchor's position itself, while the
 * overhead marker leaves that to its WorldSpaceTransformFollower.
 */
#include "Game/Presentation/Widgets/TargetWidgets.h"

#include "Game/Presentation/Widgets/WorldSpaceTransformFollower.h"

template struct reflect::Class<Tessarin::UnderfootWidget, engine::Component, Tessarin::UnderfootWidgetFields>;
template struct reflect::Class<Tessarin::MobUnderfootWidget, Tessarin::UnderfootWidget,
                               Tessarin::MobUnderfootWidgetFields>;
template struct reflect::Class<Tessarin::OverheadTarget, engine::Component>;

namespace Tessarin {

void UnderfootWidget::SetAnchor(Ref<Transform> anchor) {
  _anchor = std::move(anchor);
  // Needs the new anchor, because activating the object runs onEnabled, which moves the ring there
  // before it is seen.
  UpdateVisibility();
}

void UnderfootWidget::UpdateVisibility() {
  const bool hasAnchor = static_cast<bool>(_anchor);
  _underfootObject->setActive(hasAnchor);
  object().setActive(hasAnchor);
}

void UnderfootWidget::Follow() {
  if (_anchor) transform().setPosition(_anchor->position());
}

void OverheadTarget::SetTarget(Ref<Transform> anchor) {
  Ref(object().find<Picture>())->setEnabled(static_cast<bool>(anchor));
  // Without an anchor only the picture is disabled, and the follower keeps its previous anchor.
  if (anchor) Ref(object().find<WorldSpaceTransformFollower>())->SetAnchor(std::move(anchor));
}

}  // namespace Tessarin
