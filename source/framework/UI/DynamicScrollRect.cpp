/*
 * Shows a long list with a few elements that are reused as it scrolls. Initialize() sizes the pool
 * and adds a spacer above and below the shown elements. From then on, UpdateScroll() derives the
 * visible range from the scroll position, returns the elements outside it to the pool and takes
 * elements from there for newly visible entries. InitializeWithElement() must come first, because
 * it sets the handler and the template that the other steps use.
 */
#include "framework/UI/DynamicScrollRect.h"

#include "engine/canvas/ScrollView.h"
#include "engine/scene/Instantiate.h"

template struct reflect::Class<Aldoran::UI::BaseDynamicElement, engine::Component>;
template struct reflect::Class<Aldoran::UI::DynamicScrollRect, engine::Component>;

namespace Aldoran::UI {

void DynamicScrollRect::InitializeWithElement(Ref<IElementHandler> handler, BaseDynamicElement& element,
                                              int elementCount) {
  _scrollRect = object().find<ScrollView>();
  _viewport = &Rectangle::of(*Ref(object().childAt("Viewport")));
  _content = &Rectangle::of(*Ref(object().childAt("Viewport/Content")));
  // A second set-up must not leave the first subscription behind, or each scroll would be handled
  // twice.
  _scrollRect->onValueChanged.remove(this);
  _scrollRect->onValueChanged.add(this, [this](Vec2) { UpdateScroll(false); });

  _dynamicScrollRectHandler = std::move(handler);
  _baseElement = &element;
  _elementCount = elementCount;
  _firstVisible = _lastVisible = -1;
  element.Initialize();
  _dynamicScrollRectHandler->OnElementCreated(element);

  _initializationPending = !object().active();
  if (!_initializationPending) Initialize();
}

void DynamicScrollRect::onLateUpdate() {
  // The flag is cleared before the call, because UpdateScroll() does nothing while it is set.
  if (std::exchange(_initializationPending, false)) Initialize();
}

void DynamicScrollRect::onEnabled() {
  for (const auto& [index, element] : std::map(_activeElements))
    if (_dynamicScrollRectHandler) _dynamicScrollRectHandler->OnElementEnabled(*element, index);
}

void DynamicScrollRect::onDisabled() {
  for (const auto& [index, element] : std::map(_activeElements))
    if (_dynamicScrollRectHandler) _dynamicScrollRectHandler->OnElementDisabled(*element, index);
}

void DynamicScrollRect::Initialize() {
  _elementHeight = _baseElement->RectTransform->size().y;
  if (_elementHeight <= 0) return;
  Clear();
  _baseElement->object().setParent(&_content->object(), Keep::Local);
  ReturnToPool(*_baseElement);

  _viewHeight = _viewport->size().y;
  // The extra element covers partly visible entries: a view of 250 with entries of 100 shows 3 at
  // the top, but 4 (0 to 3) when scrolled by 50.
  _poolCount = toInt(std::ceil(_viewHeight / _elementHeight)) + 1;
  FillPool();

  _topRect = &CreateSpacer("Top");
  _topRect->object().setIndex(0);
  _bottomRect = &CreateSpacer("Bottom");
  _bottomRect->setSize(
      {0, std::max(GetFullHeight() - _elementHeight * static_cast<float>(_poolCount), 0.0f)});
  UpdateScroll(true);
}

void DynamicScrollRect::Clear() {
  for (SceneObject* child : _content->object().children()) {
    if (child == &_baseElement->object()) continue;
    child->setActive(false);  // It would take up room until the end of the frame.
    child->destroy();
  }
  // The template leaves the pool too, so Initialize() has to return it there afterwards.
  _pool.clear();
  _activeElements.clear();
}

Rectangle& DynamicScrollRect::CreateSpacer(std::string name) const {
  return _content->object().addChild(std::move(name)).add<Rectangle>();
}

void DynamicScrollRect::FillPool() {
  while (GetInstanceCount() < std::min(_poolCount, _elementCount)) ReturnToPool(CreateElement());
}

BaseDynamicElement& DynamicScrollRect::CreateElement() {
  BaseDynamicElement& element = instantiate(*_baseElement, &_content->object());
  element.object().setName(_baseElement->object().name());
  element.Initialize();
  _dynamicScrollRectHandler->OnElementCreated(element);
  return element;
}

void DynamicScrollRect::SetElementCount(int elementCount) {
  _elementCount = elementCount;
  FillPool();
  _scrollRect->setNormalizedPosition({1, 1});
  // Forced, because the visible range may be the same although the entries behind it have changed.
  UpdateScroll(true);
}

void DynamicScrollRect::RefreshElement(int index) {
  if (const auto shown = _activeElements.find(index); shown != _activeElements.end())
    _dynamicScrollRectHandler->OnElementRefresh(*shown->second, index);
}

void DynamicScrollRect::UpdateScroll(bool forceUpdate) {
  if (!_topRect || !_bottomRect || _initializationPending || _elementHeight <= 0) return;
  if (_elementCount <= 0) return ReturnAllOutside(0, -1);

  // Keeps overscrolling out of the calculation. A list shorter than the view has a negative limit,
  // which becomes 0.
  const float scrolled = std::max(std::min(_scrollRect->scrolled().y, GetFullHeight() - _viewHeight), 0.0f);
  const auto indexAt = [this](float y) {
    // At the very bottom, the quotient is one too high: with 10 entries of 100 in a view of 250,
    // (750 + 250) / 100 gives 10, which becomes 9.
    return std::clamp(toInt(y / _elementHeight), 0, _elementCount - 1);
  };
  const int first = indexAt(scrolled), last = indexAt(scrolled + _viewHeight);
  if (!forceUpdate && first == _firstVisible && last == _lastVisible) return;

  // Comes first, so that the loop finds the freed elements in the pool instead of creating new
  // ones.
  ReturnAllOutside(first, last);
  for (int index = first; index <= last; ++index) {
    if (forceUpdate || !_activeElements.contains(index)) SetupElement(forceUpdate, index);
    // Child 0 is the top spacer: with first = 3, entry 5 becomes child 3.
    _activeElements.at(index)->object().setIndex(index - first + 1);
  }
  // The spacers stand in for the entries that aren't shown. With 10 entries of 100 and 2 to 5
  // shown, they get 200 and 400, which together with the 4 elements makes 1000 again.
  _topRect->setSize({0, _elementHeight * static_cast<float>(first)});
  _bottomRect->setSize({0, GetFullHeight() - _elementHeight * static_cast<float>(last + 1)});
  _topRect->object().setIndex(0);
  _bottomRect->object().setIndex(_content->object().childCount());
  _firstVisible = first;
  _lastVisible = last;
}

void DynamicScrollRect::ReturnAllOutside(int first, int last) {
  // Goes over a copy, because ReturnToPool() erases from _activeElements and would invalidate the
  // iteration.
  for (const auto& [index, element] : std::map(_activeElements))
    if (index < first || index > last) ReturnToPool(*element);
}

BaseDynamicElement& DynamicScrollRect::SetupElement(bool forcedUpdate, int index) {
  Ref<BaseDynamicElement> element;
  if (const auto shown = _activeElements.find(index); shown != _activeElements.end()) {
    element = shown->second;
    if (forcedUpdate) _dynamicScrollRectHandler->OnElementEnabled(*element, index);
  } else if (_pool.empty()) {
    logWarning("Unexpectedly growing pool for " + object().name() + "!", this);
    element = &CreateElement();
    element->SetActive(true);  // The template may be idle.
    element->Index = index;
  } else {
    element = _pool.front();
    _pool.pop_front();
    element->SetActive(true);
    element->Index = index;
    _dynamicScrollRectHandler->OnElementEnabled(*element, index);
  }
  _dynamicScrollRectHandler->OnElementRefresh(*element, index);
  _activeElements[index] = element;
  return *element;
}

void DynamicScrollRect::ReturnToPool(BaseDynamicElement& element) {
  // A new element has the index 0 without showing it.
  std::erase_if(_activeElements, [&](const auto& shown) { return shown.second == &element; });
  // An element that was in the pool twice could be given to two entries.
  if (std::ranges::find(_pool, &element, &Ref<BaseDynamicElement>::get) == _pool.end())
    _pool.emplace_back(&element);
  _dynamicScrollRectHandler->OnElementDisabled(element, element.Index);
  element.SetActive(false);
}

}  // namespace Aldoran::UI
