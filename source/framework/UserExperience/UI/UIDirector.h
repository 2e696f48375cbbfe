#pragma once
#include "framework/UserExperience/UI/OverrideRegistry.h"
#include "framework/UserExperience/UI/UXInterfaceElement.h"

namespace Aldoran::UserExperience {

// Finds elements of the interface for sequences, and hides, locks or fades them. `source` is the id of the
// run that requests it; OverrideRegistry decides between several runs. An override by id or tag applies to
// every element that has it, including elements that are created later.
//
// Setting an override by tag shows its value at once, even on an element with another override by id.
// Clearing an override by id shows the element's normal state, even if an override by tag remains. The next
// refresh corrects both.
class UIDirector : public Service {
 public:
  // Returns the element that has registered last with the id; null when there is none, or it is no T.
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

  // Overrides whether objects are switched on.
  void SetActivityOverrideById(Key source, Key id, bool value);
  void SetActivityOverrideByTag(Key source, Key tag, bool value);
  void ClearActivityOverrideById(Key source, Key id);
  void ClearActivityOverrideByTag(Key source, Key tag);
  void ClearActivityOverrides(Key source, bool refreshElements);

  // Overrides whether they accept input.
  void SetInteractabilityOverrideById(Key source, Key id, bool value);
  void SetInteractabilityOverrideByTag(Key source, Key tag, bool value);
  void ClearInteractabilityOverrideById(Key source, Key id);
  void ClearInteractabilityOverrideByTag(Key source, Key tag);
  void ClearInteractabilityOverrides(Key source, bool refreshElements);

  // Overrides their opacity, from 0 to 1.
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

  // The overrides of one property, and the functions with which elements read and set it.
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
