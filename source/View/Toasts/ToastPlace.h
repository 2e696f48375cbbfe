#pragma once
#include "View/IWorldMapHeaderConfigurer.h"
#include "engine/canvas/Rectangle.h"

namespace Tessarin {

class WorldMapHeaderView;

struct ToastPlaceFields {
  Ref<Rectangle> _place;  // The banner's top left corner lies at its position.
  Ref<Rectangle> _banner;
  Ref<Rectangle> _texts;  // Gives the banner its width.
  // The distance of the second place from the bottom left corner.
  Vec2 _secondPosition;
};

// Chooses where toasts stand, so that they cover no controls. In menus that is in the header, between the title
// and the currencies. Everywhere else it is the position that the place has in its file, or the second one when
// only that is free. Belongs on the object of the toasts' view.
class ToastPlace final : public Component, public IWorldMapHeaderConfigurer, ToastPlaceFields {
 public:
  void SetWorldMapHeaderView(Ref<Aldoran::UI::View> header) override;

 protected:
  void onCreated() override;
  void onLateUpdate() override;

 private:
  Vec2 ChooseFreePosition();

  Ref<Aldoran::UI::View> _view;
  Ref<WorldMapHeaderView> _header;
  Vec2 _ownPosition;
  std::optional<Vec2> _chosenPosition;  // Of the present toast.
  Vec2 _ownTextSize;
};

}  // namespace Tessarin
