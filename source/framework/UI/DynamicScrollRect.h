#pragma once
#include <deque>

#include "engine/canvas/Rectangle.h"

namespace engine {
class ScrollView;
}

namespace Aldoran::UI {

// Base of the elements of a DynamicScrollRect.
class BaseDynamicElement : public Component {
 public:
  int Index = 0;  // The index of the entry that it shows.
  Ref<Rectangle> RectTransform;

  virtual void Initialize() { RectTransform = &Rectangle::of(object()); }
  void SetActive(bool active) { object().setActive(active); }
};

// A vertical list of entries of the same height. It creates only as many elements as fit into its viewport,
// plus one. Its object has a ScrollView and the child "Viewport/Content", whose column fits its content.
// While the elements have no height, the list is empty.
class DynamicScrollRect : public Component {
 public:
  class IElementHandler {
   public:
    virtual ~IElementHandler() = default;
    virtual void OnElementCreated(BaseDynamicElement& element) = 0;  // Also called for the template.
    virtual void OnElementEnabled(BaseDynamicElement& element, int index) = 0;
    // Fill the element with the data of this entry.
    virtual void OnElementRefresh(BaseDynamicElement& element, int index) = 0;
    virtual void OnElementDisabled(BaseDynamicElement& element, int index) = 0;
  };

  // The element, an object in the scene, becomes the first of the list; the others are copies of it. While
  // the list's object is inactive, the rest of the set-up waits for the end of its first active frame.
  void InitializeWithElement(Ref<IElementHandler> handler, BaseDynamicElement& element, int elementCount);
  void SetElementCount(int elementCount);  // Scrolls back to the top.
  void RefreshElement(int index);          // Does nothing when no element shows it.
  int GetInstanceCount() const { return static_cast<int>(_pool.size() + _activeElements.size()); }

  void Initialize();
  void Clear();  // Destroys all objects in the content except the template.
  void UpdateScroll(bool forceUpdate);
  BaseDynamicElement& CreateElement();
  BaseDynamicElement& SetupElement(bool forcedUpdate, int index);
  void ReturnToPool(BaseDynamicElement& element);

 protected:
  void onLateUpdate() override;
  void onEnabled() override;
  void onDisabled() override;

 private:
  float GetFullHeight() const { return _elementHeight * static_cast<float>(_elementCount); }
  void FillPool();
  void ReturnAllOutside(int first, int last);
  Rectangle& CreateSpacer(std::string name) const;

  Ref<ScrollView> _scrollRect;
  Ref<Rectangle> _viewport, _content, _topRect, _bottomRect;
  Ref<IElementHandler> _dynamicScrollRectHandler;
  Ref<BaseDynamicElement> _baseElement;
  std::deque<Ref<BaseDynamicElement>> _pool;
  std::map<int, Ref<BaseDynamicElement>> _activeElements;  // By the index that they show.
  int _elementCount = 0, _poolCount = 0;
  int _firstVisible = -1, _lastVisible = -1;
  float _viewHeight = 0, _elementHeight = 0;
  bool _initializationPending = false;
};

}  // namespace Aldoran::UI
