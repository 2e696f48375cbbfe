#pragma once
#include "framework/UserExperience/UI/OverrideRegistry.h"
#include "framework/UserExperience/UI/UXInterfaceElement.h"

namespace Aldoran::UserExperience {

// Finds elements of the interface for sequences, and hides, locks or fades them on their behalf. `source` is the id of
// the run that wants it; OverrideRegistry tells who wins. What is overridden by id or tag counts for every element that
// bears it, also for one that comes later.
//
// Setting an override by tag shows its value at once, also on an element whose id says otherwise, and clearing one by
// id shows the element as it was, also when a tag still says otherwise. The next refresh puts both right.
class UIDirector : public Service {
 public:
  // The latest one that has registered with the id; null when there is none, or it is no T.
  template <std::derived_from<UXInterfaceElement> T = UXInterfaceElement>
  T* GetById(std::string_view id) const {
    return dynamic_cast<T*>(FindById(id));
  }
  template <std::derived_from<UXInterfaceElement> T = UXInterfaceElement>
  std::vector<T*> GetAllByTag(std::string_view tag) const {
    return OfType<T>(FindByTag(tag));
  }
  template <std::derived_from<UXInterfaceElement> T = UXInterfaceElement>
  std::vector<T*> GetAll() const {
    return OfType<T>(FindAll());
  }

  using Key = const std::string&;

  // Whether objects are switched on.
  void SetActivityOverrideById(Key source, Key id, bool value);
  void SetActivityOverrideByTag(Key source, Key tag, bool value);
  void ClearActivityOverrideById(Key source, Key id);
  void ClearActivityOverrideByTag(Key source, Key tag);
  void ClearActivityOverrides(Key source, bool refreshElements);

  // Whether they take input.
  void SetInteractabilityOverrideById(Key source, Key id, bool value);
  void SetInteractabilityOverrideByTag(Key source, Key tag, bool value);
  void ClearInteractabilityOverrideById(Key source, Key id);
  void ClearInteractabilityOverrideByTag(Key source, Key tag);
  void ClearInteractabilityOverrides(Key source, bool refreshElements);

  // How opaque they are, from 0 to 1.
  void SetVisibilityOverrideById(Key source, Key id, float value);
  void SetVisibilityOverrideByTag(Key source, Key tag, float value);
  void ClearVisibilityOverrideById(Key source, Key id);
  void ClearVisibilityOverrideByTag(Key source, Key tag);
  void ClearVisibilityOverrides(Key source, bool refreshElements);

  virtual void ClearAllOverrides(Key source);
  virtual void TransferOverrides(Key source, Key destination);  // Nothing changes on the screen.
  virtual void RefreshElement(UXInterfaceElement& element);

 private:
  friend class UXInterfaceElement;

  // The overrides of one property, and where elements keep it.
  template <class T>
  struct Overrides : OverrideRegistry<T> {
    explicit Overrides(UXInterfaceElement::Property<T> UXInterfaceElement::* where) : property(where) {}
    UXInterfaceElement::Property<T> UXInterfaceElement::* property;
  };
  template <class T>
  void SetById(Overrides<T>& overrides, Key source, Key id, T value);
  template <class T>
  void SetByTag(Overrides<T>& overrides, Key source, Key tag, T value);
  template <class T>
  void ClearById(Overrides<T>& overrides, Key source, Key id);
  template <class T>
  void ClearByTag(Overrides<T>& overrides, Key source, Key tag);
  template <class T>
  void Clear(Overrides<T>& overrides, Key source, bool refreshElements);
  template <class T>
  static void Refresh(const Overrides<T>& overrides, UXInterfaceElement& element);

  void Register(UXInterfaceElement& element);
  void Unregister(const UXInterfaceElement& element);
  UXInterfaceElement* FindById(std::string_view id) const;
  std::vector<UXInterfaceElement*> FindByTag(std::string_view tag) const;
  std::vector<UXInterfaceElement*> FindAll() const;
  template <class T>
  static std::vector<T*> OfType(const std::vector<UXInterfaceElement*>& elements) {
    std::vector<T*> found;
    for (UXInterfaceElement* element : elements)
      if (auto* converted = dynamic_cast<T*>(element)) found.push_back(converted);
    return found;
  }

  Overrides<bool> _activityOverrides{&UXInterfaceElement::_activity};
  Overrides<bool> _interactabilityOverrides{&UXInterfaceElement::_interactability};
  Overrides<float> _visibilityOverrides{&UXInterfaceElement::_visibility};
  std::map<std::string, Ref<UXInterfaceElement>, std::less<>> _elementsById;
  std::vector<Ref<UXInterfaceElement>> _allElements;
};

}  // namespace Aldoran::UserExperience
