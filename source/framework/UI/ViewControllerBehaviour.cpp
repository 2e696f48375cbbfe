/*
 * Connects the controller to the scene: it gives the layers their camera and copies view templates
 * below the canvas of their layer. Destroying a view removes its whole object.
 */
#include "framework/UI/ViewControllerBehaviour.h"

#include "engine/scene/Instantiate.h"

template struct reflect::Class<Aldoran::UI::ViewControllerBehaviour, engine::Component,
                               Aldoran::UI::ViewControllerBehaviourFields>;

namespace Aldoran::UI {

void ViewControllerBehaviour::SetCamera(Ref<Camera> camera) {
  _camera = std::move(camera);
  // Without a camera, the layers keep the one they had.
  if (!_camera) return;
  _camera->setEventMask(0);
  for (const Ref<Canvas>& layer : _layers) layer->setCamera(_camera);
}

Canvas* ViewControllerBehaviour::GetLayer(std::int32_t sortingLayerId) {
  // A layer that isn't found leaves a null entry, which doesn't count as known, so the next call
  // searches again.
  Ref<Canvas>& known = _getLayersMemo[sortingLayerId];
  if (!known) {
    const auto found = std::ranges::find(_layers, sortingLayerId, &Canvas::sortingLayerId);
    if (found != _layers.end()) known = *found;
  }
  return known.get();
}

View& ViewControllerBehaviour::InstantiateView(const View& viewTemplate) {
  const Canvas* layer = GetLayer(viewTemplate.GetDefaultLayer());
  View& view = instantiate(viewTemplate, layer ? &layer->object() : nullptr);
  view.object().setName(viewTemplate.object().name());
  return view;
}

void ViewControllerBehaviour::DestroyView(const View& view) { view.object().destroy(); }

}  // namespace Aldoran::UI
