#include "engine/canvas/Layout.h"

#include "engine/canvas/LayoutElement.h"
#include "engine/canvas/ScrollView.h"
#include "engine/scene/EnabledList.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

EnabledList<Layout> layouts;
const LoopHook beforeDrawing(LoopPlace::LayoutNotices, [] {
  Layout::rebuildAll();
  // A list answers the notice with other rows, which need their places before the frame is drawn.
  if (ScrollView::notifyOfChanges()) Layout::rebuildAll();
});

}  // namespace

void Layout::onEnabled() { layouts.add(*this); }
void Layout::onDisabled() { layouts.remove(*this); }

bool Layout::isArrangedByParent(const SceneObject& object) {
  const auto arranges = [](const Layout* layout) { return layout->enabled() && layout->arrangesChildren(); };
  return object.parent() && std::ranges::any_of(object.parent()->findAll<Layout>(), arranges) &&
         !LayoutElement::of(object).ignored;
}

void Layout::arrangeOwn(SceneObject& object) {
  for (Layout* layout : object.findAll<Layout>())
    if (layout->enabled()) layout->arrange();
}

void Layout::rebuild(SceneObject& object) {
  SceneObject* top = &object;
  while (isArrangedByParent(*top)) top = top->parent();
  arrangeOwn(*top);
  onRebuild(object);
}

void Layout::rebuildAll() {
  layouts.forEach([](Layout& layout) {
    if (!isArrangedByParent(layout.object())) layout.arrange();
  });
}

}  // namespace engine
