/*
 * Positions the toast banner in every late update while its view is visible. If the header offers
 * room beside its title, the text is narrowed to fit there; otherwise it gets its own size back
 * and the banner takes a position that is chosen once per opening. onCreated() records the
 * original position and text size before the updates overwrite them.
 */
#include "View/Toasts/ToastPlace.h"

#include "View/WorldMap/WorldMapHeaderView.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Pointers.h"

template struct reflect::Class<Tessarin::ToastPlace, engine::Component, Tessarin::ToastPlaceFields>;

namespace Tessarin {

void ToastPlace::onCreated() {
  _ownPosition = _place->anchoredPosition();
  _ownTextSize = _texts->sizeDelta();
  _view = object().find<Aldoran::UI::View>();
  if (!_view) throw NotFoundError("there is no view beside the toasts' place");
  _view->OnStateChanged.add(this, [this](Aldoran::UI::View&, Aldoran::UI::ViewStateChangedInfo change) {
    if (change.NewState == Aldoran::UI::ViewState::Opening) _chosenPosition = {};
  });
}

void ToastPlace::SetWorldMapHeaderView(Ref<Aldoran::UI::View> header) {
  _header = dynamic_cast<WorldMapHeaderView*>(header.get());
}

// The player may open or leave a menu while he sees a toast.
void ToastPlace::onLateUpdate() {
  if (!_view || !_view->IsVisible()) return;
  const auto room = _header && _header->IsVisible() ? _header->GetRoomBesideTitle() : std::nullopt;
  if (!room) {
    _texts->setSizeDelta(_ownTextSize);
    if (!_chosenPosition) _chosenPosition = ChooseFreePosition();
    _place->setAnchoredPosition(*_chosenPosition);
    return;
  }
  constexpr float kGap = 24;
  constexpr float kNarrowestText = 400;
  const auto& parent = Rectangle::of(*_place->object().parent());
  const Vec2 bottomLeft = parent.toLocal(room->min()), topRight = parent.toLocal(room->max());
  const float frame = _banner->size().x - _texts->size().x;
  // With a room 900 wide, a frame of 150 and an own width of 800, the text gets 900 - 48 - 150 =
  // 702. std::clamp needs _ownTextSize.x to be at least kNarrowestText.
  const float width =
      std::clamp(topRight.x - bottomLeft.x - 2 * kGap - frame, kNarrowestText, _ownTextSize.x);
  _texts->setSizeDelta({width, _ownTextSize.y});
  const float left = topRight.x - kGap - frame - width;
  // Centres the banner: a room from 100 to 200 and a height of 60 give a top of 180 and a bottom
  // of 120.
  const float top = (topRight.y + bottomLeft.y + _banner->size().y) / 2;
  _place->setAnchoredPosition(Vec2{left, top} - parent.rect().pointAt({0, 1}));
}

// A toast that is opening lets touches through, so they find what it would cover.
Vec2 ToastPlace::ChooseFreePosition() {
  const auto& parent = Rectangle::of(*_place->object().parent());
  // The banner may still have its narrow width from the header, so the full text width is the
  // lower limit.
  const Vec2 size{std::max(_banner->size().x, _ownTextSize.x), _banner->size().y};
  const auto coversButton = [&](Vec2 position) {
    const Vec2 topLeft = parent.rect().pointAt({0, 1}) + position;
    for (const float x : {0.02f, 0.2f, 0.4f, 0.6f, 0.8f, 0.98f})
      for (const float y : {0.1f, 0.5f, 0.9f})
        for (const SceneObject* touched :
             Pointers::hitTest(parent.toScreen(topLeft + Vec2{size.x * x, -size.y * y})))
          if (touched->find<Button>()) return true;
    return false;
  };
  // Turns the distance from the bottom into an offset from the top: a distance of 40, a banner
  // height of 100 and a parent height of 1080 give -940.
  const Vec2 second{_secondPosition.x, _secondPosition.y + size.y - parent.rect().height};
  // The own position is also kept when both are covered.
  return coversButton(_ownPosition) && !coversButton(second) ? second : _ownPosition;
}

}  // namespace Tessarin
