#include "View/Toasts/ToastPlace.h"

#include "View/WorldMap/WorldMapHeaderView.h"

template struct reflect::Class<Tessarin::ToastPlace, engine::Component, Tessarin::ToastPlaceFields>;

namespace Tessarin {

void ToastPlace::onCreated() {
  _ownPosition = _place->anchoredPosition();
  _ownTextSize = _texts->sizeDelta();
}

void ToastPlace::SetWorldMapHeaderView(Ref<Aldoran::UI::View> header) {
  _header = dynamic_cast<WorldMapHeaderView*>(header.get());
}

// The player may open or leave a menu while he sees a toast.
void ToastPlace::onLateUpdate() {
  if (const auto* view = object().find<Aldoran::UI::View>(); !view || !view->IsVisible()) return;
  const auto room = _header && _header->IsVisible() ? _header->GetRoomBesideTitle() : std::nullopt;
  if (!room) {
    _texts->setSizeDelta(_ownTextSize);
    _place->setAnchoredPosition(_ownPosition);
    return;
  }
  constexpr float kGap = 24;
  constexpr float kNarrowestText = 400;
  const auto& parent = Rectangle::of(*_place->object().parent());
  const Vec2 bottomLeft = parent.toLocal(room->min()), topRight = parent.toLocal(room->max());
  const float frame = _banner->size().x - _texts->size().x;
  const float width =
      std::clamp(topRight.x - bottomLeft.x - 2 * kGap - frame, kNarrowestText, _ownTextSize.x);
  _texts->setSizeDelta({width, _ownTextSize.y});
  const float left = topRight.x - kGap - frame - width;
  const float top = (topRight.y + bottomLeft.y + _banner->size().y) / 2;
  _place->setAnchoredPosition(Vec2{left, top} - parent.rect().pointAt({0, 1}));
}

}  // namespace Tessarin
