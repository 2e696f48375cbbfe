#pragma once
#include "engine/camera/Camera.h"
#include "engine/canvas/Canvas.h"
#include "framework/UI/View.h"

namespace Aldoran::UI {

struct ViewControllerBehaviourFields {
  Ref<Camera> _camera;
  List<Ref<Canvas>> _layers;       // One for each sorting layer.
  bool _analyticsEnabled = false;  // Applies to all views of the controller, and to their buttons.
};

// The component of a ViewController in the scene: it has the canvases below which views are created. The
// controller's view providers are components on the same object.
class ViewControllerBehaviour final : public Component, ViewControllerBehaviourFields {
 public:
  const Ref<Camera>& GetCamera() const { return _camera; }
  void SetCamera(Ref<Camera> camera);  // All layers use it.
  const List<Ref<Canvas>>& GetLayers() const { return _layers; }
  Canvas* GetLayer(std::int32_t sortingLayerId);
  bool IsAnalyticsEnabled() const { return _analyticsEnabled; }

  // Creates the view below the canvas of its layer, or without one at the root of the scene.
  View& InstantiateView(const View& viewTemplate);
  static void DestroyView(const View& view);

 private:
  void onCreated() override { SetCamera(_camera); }

  std::map<std::int32_t, Ref<Canvas>> _getLayersMemo;
};

}  // namespace Aldoran::UI
