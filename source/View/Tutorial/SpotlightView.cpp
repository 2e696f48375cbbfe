/*
 * Connects the background button to the view's click event, and gives placeholders the size and
 * place of the element they stand in for. A placeholder finds its two components in validate(),
 * and Setup() relies on both.
 */
#include "View/Tutorial/SpotlightView.h"

#include "Utilities/Pooling/GameObjectPoolerComponent.h"
#include "View/Tutorial/SpotlightPlaceholderObject.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/LayoutElement.h"
#include "engine/canvas/Picture.h"
#include "engine/canvas/Rectangle.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::SpotlightView, Tessarin::TessarinView,
                               Tessarin::SpotlightViewFields>;
template struct reflect::Class<Tessarin::SpotlightPlaceholderObject, engine::Component,
                               Tessarin::SpotlightPlaceholderObjectFields>;

namespace Tessarin {

void SpotlightView::onStart() {
  TessarinView::onStart();
  _backgroundButton->onClicked.add(this, [this] { OnClicked(); });
}

GameObjectPoolerComponent& SpotlightView::GetPlaceholderPool() const { return *_placeholderPool; }

void SpotlightView::SetBackgroundImageEnabled(bool isEnabled) { _backgroundImage->setEnabled(isEnabled); }

void SpotlightPlaceholderObject::validate() {
  _layoutElement = object().find<LayoutElement>();
  _rectTransform = object().find<Rectangle>();
}

void SpotlightPlaceholderObject::Setup(Rectangle& rectTransform, SceneObject& parent, int siblingIndex) {
  // Setup() has to run while the element is still in its layout, because its size there is what
  // the placeholder reserves.
  const Vec2 size = rectTransform.size();
  _rectTransform->setSize(size);
  // An element of 200 by 80 makes the placeholder ask its layout for at least 200 by 80.
  _layoutElement->minimumWidth = size.x;
  _layoutElement->minimumHeight = size.y;
  object().setParent(&parent, Keep::Local);
  transform().setLocalScale(rectTransform.transform().localScale());
  // The index is a place among the children of the new parent, so it is set after setParent().
  object().setIndex(siblingIndex);
}

}  // namespace Tessarin
