/*
 * Moves elements from their screens or from the world onto the SpotlightView, and returns them
 * later with the help of what it recorded about their former places. ActivateSpotlight() puts back
 * whatever is still lifted before it lifts the new elements, and DeactivateSpotlight() puts them
 * back without a successor. Meanwhile the view's updates renew _lastLight, and a tap into the dark
 * compares it with the present time to find out whether the player is stuck.
 */
#include "View/Tutorial/UISpotlightController.h"

#include "Utilities/Pooling/GameObjectPoolerComponent.h"
#include "Utilities/Scene/Layers.h"
#include "View/Tutorial/SpotlightPlaceholderObject.h"
#include "View/Tutorial/SpotlightView.h"
#include "View/Widgets/Tooltips/ViewUtils.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Rectangle.h"
#include "engine/canvas/ScreenLimit.h"
#include "engine/rendering/ParticleEffect.h"
#include "framework/UI/ViewController.h"

namespace Tessarin {

void UISpotlightController::Setup() {
  // The former view is kept for the comparison below. The pool is initialized in each call, but
  // the events are connected only when the view is another one.
  const auto previousView = std::exchange(_spotlightView, _viewController->FindView<SpotlightView>());
  _spotlightView->GetPlaceholderPool().Initialize();
  if (_spotlightView == previousView) return;  // A new player's first session calls this twice.
  _spotlightView->OnUpdated.add(this, &UISpotlightController::RememberLight);
  _spotlightView->OnClicked.add(this, &UISpotlightController::HandleTapIntoTheDark);
}

void UISpotlightController::Teardown() {
  // This has to come before _spotlightView is cleared. Without the view, IsLifted() returns false
  // for every element and none would go home.
  if (_isSpotlightActive) DeactivateSpotlight();
  const Ref<SpotlightView> view = std::exchange(_spotlightView, nullptr);
  if (!view) return;
  view->GetPlaceholderPool().ClearPool();
  view->OnUpdated.remove(this);
  view->OnClicked.remove(this);
}

void UISpotlightController::ActivateSpotlight(const std::vector<Ref<Rectangle>>& uiElements,
                                              const std::vector<Ref<Rectangle>>& worldSpaceElements,
                                              const Ref<Camera>& currentWorldSpaceCamera) {
  if (!_spotlightView) Setup();
  // An element may be in both the old and the new selection. It has to be home first, or its new
  // Home would record the SpotlightView as its parent.
  PutBackElements();
  _spotlightView->SetBackgroundImageEnabled(true);
  _viewController->Open(_spotlightView.get());
  // The clock starts only when the spotlight was off. A switch to other elements keeps the old
  // time, so several selections in a row with nothing visible add up to one long darkness.
  if (!std::exchange(_isSpotlightActive, true)) _lastLight = Loop::exactGameTime();
  for (const Ref<Rectangle>& element : uiElements)
    if (element) Lift(*element);
  if (!currentWorldSpaceCamera) return;
  for (const Ref<Rectangle>& element : worldSpaceElements)
    if (element) LiftFromWorld(*element, *currentWorldSpaceCamera);
}

void UISpotlightController::DeactivateSpotlight() {
  PutBackElements();
  _isSpotlightActive = false;
  if (!_spotlightView) return;
  _spotlightView->SetBackgroundImageEnabled(false);
  _viewController->Close(_spotlightView.get());
}

// ---- Lifting

static void MoveOntoScreen(Rectangle& element) {
  const Vec2 screen = Canvas::pixelSize();
  ScreenLimit::moveInto(element, {0, 0, screen.x, screen.y});
}

// Create it before anything about the element is changed, since TakeBack() restores exactly these
// values.
UISpotlightController::Home::Home(const Rectangle& rectangle)
    : originalParent(rectangle.object().parent()),
      originalSiblingIndex(rectangle.object().index()),
      anchorMin(rectangle.anchorMin()),
      anchorMax(rectangle.anchorMax()),
      sizeDelta(rectangle.sizeDelta()),
      anchoredPosition(rectangle.anchoredPosition()) {}

void UISpotlightController::Lift(Rectangle& element) {
  const Home home(element);
  // Without a parent there is no place to return to, so the element isn't lifted.
  if (!home.originalParent) return;
  // The size of a stretched element depends on its parent. Size and position are therefore read
  // before the move, and set again once the anchors are fixed.
  const Vec2 size = element.size();
  const Vec3 position = element.transform().position();
  auto& placeholder = _spotlightView->GetPlaceholderPool().SpawnFromPool<SpotlightPlaceholderObject>(nullptr);
  // Takes the place while the element is still there, so that its parent and index are those just
  // recorded.
  placeholder.Setup(element, *home.originalParent, home.originalSiblingIndex);

  element.object().setParent(&_spotlightView->object(), Keep::World);
  // With both anchors in one point, the size no longer follows that of the view.
  element.setAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
  element.setSize(size);
  element.transform().setPosition(position);
  // It may have been scrolled out of view, and the player can touch nothing else.
  MoveOntoScreen(element);
  _spotlitUIElements.push_back({&element, home, &placeholder});
}

void UISpotlightController::LiftFromWorld(Rectangle& element, const Camera& camera) {
  const Transform& transform = element.transform();
  SpotlitWorldElement lifted{.rectTransform = &element,
                             .home = Home(element),
                             .originalPosition = transform.position(),
                             .originalLocalScale = transform.localScale()};
  // The layer of each effect is noted before it is changed, because the objects may come from
  // different layers.
  for (const ParticleEffect* effect : element.object().findAllBelow<ParticleEffect>(Search::All)) {
    lifted.originalParticleSystemLayers.emplace_back(&effect->object(), effect->object().layer());
    effect->object().setLayer(LayerIds::UI);
  }
  // Point and scale are worked out from the element's place in the world, so both have to be ready
  // before it gets its new parent.
  const Vec2 point = ViewUtils::WorldToViewPoint(transform.position(), camera, *_spotlightView);
  const Vec3 scale = ViewUtils::WorldToViewScale(element, camera, *_spotlightView);
  // Keeping the local values is enough here, as the position and scale are replaced right after.
  element.object().setParent(&_spotlightView->object(), Keep::Local);
  element.transform().setLocalPosition({point.x, point.y, 0});
  element.transform().setLocalScale(scale);
  _spotlitWorldElements.push_back(std::move(lifted));
}

// ---- Putting back

// Returns false for an element that its list has reused for another item in the meantime. It is left where it
// is.
bool UISpotlightController::IsLifted(const Ref<Rectangle>& element) const {
  // The parent alone decides: an element that somebody has moved elsewhere no longer counts as
  // lifted, even if it is still in the lists.
  return element && _spotlightView && element->object().parent() == &_spotlightView->object();
}

void UISpotlightController::Home::TakeBack(Rectangle& rectangle, int index, Keep keep) const {
  if (!originalParent) return rectangle.object().destroy();  // Its screen is gone.
  rectangle.object().setParent(originalParent.get(), keep);
  // The index counts among the children of the restored parent. Likewise the anchors come before
  // the size delta and the anchored position, which are relative to them.
  rectangle.object().setIndex(index);
  rectangle.setAnchors(anchorMin, anchorMax);
  rectangle.setSizeDelta(sizeDelta);
  rectangle.setAnchoredPosition(anchoredPosition);
}

void UISpotlightController::PutBackElements() {
  // The list is emptied first, so a second call has nothing left to put back.
  for (const auto& [element, home, placeholder] : std::exchange(_spotlitUIElements, {})) {
    int index = home.originalSiblingIndex;
    if (placeholder) {
      // The layout may have changed in the meantime. If an entry was added in front, a placeholder
      // that started at 3 is now at 4, and the element returns to 4. This is read before the pool
      // takes the placeholder back.
      index = placeholder->object().index();
      _spotlightView->GetPlaceholderPool().ReturnToPool(placeholder->object());
    }
    if (IsLifted(element)) home.TakeBack(*element, index, Keep::World);
  }
  for (const SpotlitWorldElement& lifted : std::exchange(_spotlitWorldElements, {})) {
    // The layers are restored even if the element itself is no longer lifted, so this comes before
    // the test.
    for (const auto& [object, layer] : lifted.originalParticleSystemLayers)
      if (object) object->setLayer(layer);
    if (!IsLifted(lifted.rectTransform)) continue;
    lifted.home.TakeBack(*lifted.rectTransform, lifted.home.originalSiblingIndex, Keep::Local);
    lifted.rectTransform->transform().setLocalScale(lifted.originalLocalScale);
    // Comes last, because it replaces the position that TakeBack() derived from the anchors.
    lifted.rectTransform->transform().setPosition(lifted.originalPosition);
  }
}

// ---- The way out of the dark

// Leaves out what the player can't see, and what belongs to nothing because its list or screen has gone.
std::vector<Ref<Rectangle>> UISpotlightController::GetLitElements() const {
  std::vector<Ref<Rectangle>> lit;
  const auto add = [&](const Ref<Rectangle>& element, const Home& home) {
    // A lifted element hangs below the SpotlightView, so it stays active when its own screen is
    // hidden. Only the former parent reveals that.
    const Ref<SceneObject>& place = home.originalParent;
    if (IsLifted(element) && element->object().active() && place && place->active()) lit.push_back(element);
  };
  for (const SpotlitUIElement& each : _spotlitUIElements) add(each.rectTransform, each.home);
  for (const SpotlitWorldElement& each : _spotlitWorldElements) add(each.rectTransform, each.home);
  return lit;
}

void UISpotlightController::RememberLight() {
  if (!GetLitElements().empty()) _lastLight = Loop::exactGameTime();
}

void UISpotlightController::HandleTapIntoTheDark() {
  constexpr double longestDark = 5;  // Seconds. Between two lit elements it is dark for a moment.
  const std::vector<Ref<Rectangle>> lit = GetLitElements();
  // The window may have got another shape since they were lifted.
  for (const Ref<Rectangle>& element : lit) MoveOntoScreen(*element);
  // If something was last lit at 100, a tap at 103 does nothing, while one at 105 raises the
  // event.
  if (lit.empty() && Loop::exactGameTime() - _lastLight >= longestDark) OnPlayerStuck();
}

}  // namespace Tessarin
