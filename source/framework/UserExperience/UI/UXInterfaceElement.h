#pragma once
#include "engine/frame/Static.h"
#include "engine/scene/Component.h"

namespace engine {
class CanvasGroup;
class Control;
class Graphic;
class ScrollView;
}  // namespace engine

namespace Aldoran::UserExperience {

class UIDirector;

struct UXInterfaceElementFields {
  Text _id;          // The id by which sequences find it. When it is blank, only the tags count.
  List<Text> _tags;  // When several tags are overridden, the first one counts.
};

// Lets sequences find an object of the interface, and hide, lock or fade it for a while. They change its
// CanvasGroup or, without one, its Control and its Graphic; a ScrollView on it is locked, too. Afterwards its
// earlier state is restored.
//
// It registers in its first frame with the UIDirector of that moment, and stays registered while it is
// switched off.
class UXInterfaceElement : public Component, UXInterfaceElementFields {
 public:
  static inline Static<Ref<UIDirector>> sUIDirector;  // The director of the present session.

  const Text& GetId() const { return _id; }
  const List<Text>& GetTags() const { return _tags; }
  void SetId(Text id);
  void AddTag(const Text& tag) { AddTags({tag}); }
  void AddTags(const List<Text>& tags);
  void RemoveTag(const Text& tag) { RemoveTags({tag}); }
  void RemoveTags(const List<Text>& tags);

  // These set the state of the element without sequences. Screens must use them. While a sequence overrides
  // the state, the value takes effect afterwards.
  void SetInitialActivity(bool isActive) { SetInitial(_activity, isActive); }
  void SetInitialInteractability(bool isInteractable) { SetInitial(_interactability, isInteractable); }
  void SetInitialVisibility(float visibility) { SetInitial(_visibility, visibility); }

  virtual void SetActivity(bool isActive);
  virtual void SetInteractability(bool isInteractable);
  // From 0 to 1. An element with only a Graphic can't be half visible.
  virtual void SetVisibility(float visibility);

 protected:
  virtual void DoStart() {}
  virtual void DoOnDestroy() {}

  void onCreated() override;
  void onStart() override;
  void onDestroyed() override;

 private:
  friend class UIDirector;

  // A property that sequences can override.
  template <class T>
  struct Property {
    void (UXInterfaceElement::*set)(T);
    // Returns nullopt when the element doesn't have this property.
    std::optional<T> (UXInterfaceElement::*getPresent)() const;
    T initial;
    bool isOverridden = false;
  };
  template <class T>
  void SetInitial(Property<T>& property, T value) {
    property.initial = value;
    if (!property.isOverridden) (this->*property.set)(value);
  }
  template <class T>
  void SetOverride(Property<T>& property, T value) {
    if (!property.isOverridden) property.initial = (this->*property.getPresent)().value_or(property.initial);
    (this->*property.set)(value);
    property.isOverridden = true;
  }
  template <class T>
  void ClearOverride(Property<T>& property) {
    if (std::exchange(property.isOverridden, false)) (this->*property.set)(property.initial);
  }

  std::optional<bool> GetPresentActivity() const;
  std::optional<bool> GetPresentInteractability() const;
  std::optional<float> GetPresentVisibility() const;
  template <class Change>
  void RegisterAnew(const Change& change);

  Property<bool> _activity{&UXInterfaceElement::SetActivity, &UXInterfaceElement::GetPresentActivity, true};
  Property<bool> _interactability{&UXInterfaceElement::SetInteractability,
                                  &UXInterfaceElement::GetPresentInteractability, true};
  Property<float> _visibility{&UXInterfaceElement::SetVisibility, &UXInterfaceElement::GetPresentVisibility,
                              1};

  Ref<CanvasGroup> _canvasGroup;
  Ref<Graphic> _graphic;
  Ref<Control> _selectable;
  Ref<ScrollView> _scrollRect;
};

}  // namespace Aldoran::UserExperience
