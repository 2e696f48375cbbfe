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
  // As large as the screen: it catches all touches beside the lifted elements.
  Ref<Button> _backgroundButton;
};

// The darkness of the UISpotlightController, which lies above all other screens of the session.
class SpotlightView final : public TessarinView, SpotlightViewFields {
 public:
  Event<> OnClicked;  // The player has tapped beside the lifted elements.

  GameObjectPoolerComponent& GetPlaceholderPool() const;
  void SetBackgroundImageEnabled(bool isEnabled);

 protected:
  void onStart() override;
};

}  // namespace Tessarin
