#pragma once
#include "engine/maths/Vec2.h"
#include "engine/maths/Vec3.h"
#include "framework/Names.h"

namespace engine {
class Camera;
class Rectangle;
class SceneObject;
}  // namespace engine

namespace Aldoran::UI {
class ViewController;
}

namespace Tessarin {

class SpotlightPlaceholderObject;
class SpotlightView;

// Darkens the screen except for a few elements, and lets the player touch only these. They become children of
// the SpotlightView for that time, and placeholders replace them in their layouts. Each session has one
// controller.
class UISpotlightController : public Service {
 public:
  explicit UISpotlightController(std::shared_ptr<Aldoran::UI::ViewController> viewController)
      : _viewController(std::move(viewController)) {}

  void Setup();  // Call it once the session's views are loaded.
  void Teardown();

  // Replaces the elements that are lifted now. Elements in world space need the camera that shows them.
  void ActivateSpotlight(const std::vector<Ref<Rectangle>>& uiElements,
                         const std::vector<Ref<Rectangle>>& worldSpaceElements = {},
                         const Ref<Camera>& currentWorldSpaceCamera = nullptr);
  void DeactivateSpotlight();
  bool IsSpotlightActive() const { return _isSpotlightActive; }

  // Raised when the player taps into the dark, and nothing has been lit for so long that nothing will be.
  Event<> OnPlayerStuck;

 private:
  // The values to restore when an element returns to its screen. A stretched element would otherwise get
  // another size.
  struct Home {
    explicit Home(const Rectangle& rectangle);
    void TakeBack(Rectangle& rectangle, int index, Keep keep) const;

    Ref<SceneObject> originalParent;
    int originalSiblingIndex;
    Vec2 anchorMin, anchorMax, sizeDelta, anchoredPosition;
  };
  struct SpotlitUIElement {
    Ref<Rectangle> rectTransform;
    Home home;
    Ref<SpotlightPlaceholderObject> placeholderObject;
  };
  struct SpotlitWorldElement {
    Ref<Rectangle> rectTransform;
    Home home;
    Vec3 originalPosition, originalLocalScale;
    std::vector<std::pair<Ref<SceneObject>, int>> originalParticleSystemLayers;
  };

  void Lift(Rectangle& element);
  void LiftFromWorld(Rectangle& element, const Camera& camera);
  bool IsLifted(const Ref<Rectangle>& element) const;
  void PutBackElements();

  std::vector<Ref<Rectangle>> GetLitElements() const;
  void RememberLight();
  void HandleTapIntoTheDark();

  std::shared_ptr<Aldoran::UI::ViewController> _viewController;
  Ref<SpotlightView> _spotlightView;
  std::vector<SpotlitUIElement> _spotlitUIElements;
  std::vector<SpotlitWorldElement> _spotlitWorldElements;
  bool _isSpotlightActive = false;
  double _lastLight = 0;  // The game time at which something was lit, or the screen went dark.
};

}  // namespace Tessarin
