#pragma once
#include "View/TessarinView.h"

namespace engine {
class Button;
class Picture;
}  // namespace engine

namespace Tessarin {

class GameObjectPoolerComponent;

struct SpotlightViewFields {
  Ref<GameObjectPoolerComponent> _placeholderPool;
  Ref<Picture> _backgroundImage;
  // Fills the screen and catches all touches outside the lifted elements.
  Ref<Button> _backgroundButton;
};

// The dark layer of the UISpotlightController, above all other screens of the session.
class SpotlightView final : public TessarinView, SpotlightViewFields {
 public:
  Event<> OnClicked;  // Raised when the player taps outside the lifted elements.
  Event<> OnUpdated;  // Raised in each frame while it is open.

  GameObjectPoolerComponent& GetPlaceholderPool() const;
  void SetBackgroundImageEnabled(bool isEnabled);

 protected:
  void onStart() override;
  void onUpdate() override { OnUpdated(); }
};

}  // namespace Tessarin
