#pragma once
#include "View/IWorldMapHeaderConfigurer.h"
#include "engine/canvas/Rectangle.h"

namespace Tessarin {

class WorldMapHeaderView;

struct ToastPlaceFields {
  Ref<Rectangle> _place;  // The banner's top left corner lies at its position.
  Ref<Rectangle> _banner;
  Ref<Rectangle> _texts;  // Gives the banner its width.
};

// Chooses where toasts stand, so that they cover no controls. In menus that is in the header, between the title
// and the currencies; everywhere else it is the position that the place has in its file. Belongs on the object
// of the toasts' view.
class ToastPlace final : public Component, public IWorldMapHeaderConfigurer, ToastPlaceFields {
 public:
  void SetWorldMapHeaderView(Ref<Aldoran::UI::View> header) override;

 protected:
  void onCreated() override;
  void onLateUpdate() override;

 private:
  Ref<WorldMapHeaderView> _header;
  Vec2 _ownPosition;
  Vec2 _ownTextSize;
};

}  // namespace Tessarin
