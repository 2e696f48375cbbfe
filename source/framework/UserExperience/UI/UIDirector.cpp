/*
 * Keeps the list of interface elements and shows on them the overrides that sequences request. The
 * public functions choose the registry of one property and pass it to a shared template, which
 * changes the registry first and touches elements only if that reports a change. Registries know
 * keys, not elements, so an override may come before its element, and Register applies it later.
 * Refresh works out an element's value from its id and tags together, while the setters write the
 * value they were given.
 */
#include "framework/UserExperience/UI/UIDirector.h"

namespace Aldoran::UserExperience {

// ---- Elements

void UIDirector::Register(UXInterfaceElement& element) {
  // Drops references that have become null. FindAll is const and merely passes over them.
  std::erase(_allElements, nullptr);
  // A second registration changes nothing, not even which element the id leads to.
  if (std::ranges::count(_allElements, &element) > 0) return;
  _allElements.emplace_back(&element);
  if (!isBlank(element.GetId())) _elementsById[element.GetId()] = &element;
  // Applies what was requested earlier: if "Menu" was given a visibility of 0 before it existed,
  // it starts with that.
  RefreshElement(element);
}

void UIDirector::Unregister(const UXInterfaceElement& element) {
  std::erase(_allElements, &element);
  // Entries of lists take over the ids of others.
  if (FindById(element.GetId()) == &element) _elementsById.erase(element.GetId());
}

UXInterfaceElement* UIDirector::FindById(std::string_view id) const {
  const auto found = _elementsById.find(id);
  // Null if the id is unknown, and also if the reference stored for it has become null.
  return found == _elementsById.end() ? nullptr : found->second.get();
}

// Returns a new list, so a change to _allElements does not disturb a caller's loop.
std::vector<UXInterfaceElement*> UIDirector::FindAll() const {
  std::vector<UXInterfaceElement*> found;
  for (const Ref<UXInterfaceElement>& element : _allElements)
    if (element) found.push_back(element.get());
  return found;
}

std::vector<UXInterfaceElement*> UIDirector::FindByTag(std::string_view tag) const {
  // There is no index by tag. Tags are read from the elements at each call, so a changed tag
  // counts at once.
  auto found = FindAll();
  std::erase_if(found, [&](const auto* element) {
    return std::ranges::none_of(element->GetTags(), [&](const Text& each) { return each == tag; });
  });
  return found;
}

// ---- Overrides

template <class T>
void UIDirector::SetById(Overrides<T>& overrides, Key source, Key id, T value) {
  // Suppose A sets 0.5, which is new and is shown. B sets 0.5 and joins, C sets 1 and is refused;
  // both return here. When A clears, B still holds the key and nothing changes; when B clears too,
  // the override ends.
  if (!overrides.RegisterOverrideById(source, id, value)) return;
  // The property is a pointer to a member, with which one template serves all three properties. A
  // missing element is no error, as the registry keeps the value.
  if (UXInterfaceElement* element = FindById(id)) element->SetOverride(element->*overrides.property, value);
}

template <class T>
void UIDirector::SetByTag(Overrides<T>& overrides, Key source, Key tag, T value) {
  if (!overrides.RegisterOverrideByTag(source, tag, value)) return;
  for (UXInterfaceElement* element : FindByTag(tag))
    element->SetOverride(element->*overrides.property, value);
}

template <class T>
void UIDirector::ClearById(Overrides<T>& overrides, Key source, Key id) {
  // Also returns if this source does not hold the key, so no source can end the override of
  // another.
  if (!overrides.UnregisterOverrideById(source, id)) return;
  if (UXInterfaceElement* element = FindById(id)) element->ClearOverride(element->*overrides.property);
}

template <class T>
void UIDirector::ClearByTag(Overrides<T>& overrides, Key source, Key tag) {
  if (!overrides.UnregisterOverrideByTag(source, tag)) return;
  for (UXInterfaceElement* element : FindByTag(tag)) element->ClearOverride(element->*overrides.property);
}

template <class T>
void UIDirector::Clear(Overrides<T>& overrides, Key source, bool refreshElements) {
  // Unregistering comes first in this test and so happens even without a refresh. Elements then
  // keep showing the old value until something refreshes them.
  if (!overrides.UnregisterSourceOverrides(source) || !refreshElements) return;
  for (UXInterfaceElement* element : FindAll()) Refresh(overrides, *element);
}

template <class T>
void UIDirector::Refresh(const Overrides<T>& overrides, UXInterfaceElement& element) {
  // This tests whether there is a value, not the value itself, so an override of false or 0 is
  // applied as well. With 0.5 for the id and 0 for a tag, the element gets 0.5.
  if (const auto value = overrides.TryGetOverride(element.GetId(), element.GetTags()))
    element.SetOverride(element.*overrides.property, *value);
  else
    element.ClearOverride(element.*overrides.property);
}

void UIDirector::RefreshElement(UXInterfaceElement& element) {
  Refresh(_activityOverrides, element);
  Refresh(_interactabilityOverrides, element);
  Refresh(_visibilityOverrides, element);
}

// The three registries are changed before the loop, so one refresh per element is enough. Unlike
// Clear, this refreshes even if the source held nothing.
void UIDirector::ClearAllOverrides(Key source) {
  _visibilityOverrides.UnregisterSourceOverrides(source);
  _interactabilityOverrides.UnregisterSourceOverrides(source);
  _activityOverrides.UnregisterSourceOverrides(source);
  for (UXInterfaceElement* element : FindAll()) RefreshElement(*element);
}

// Needs no refresh: the destination joins with the present value before the source lets go. The
// count of a key with one holder goes from 1 to 2 and back to 1.
void UIDirector::TransferOverrides(Key source, Key destination) {
  _activityOverrides.Transfer(source, destination);
  _interactabilityOverrides.Transfer(source, destination);
  _visibilityOverrides.Transfer(source, destination);
}

// These plain functions give the statements something whose address they can pass as a template
// argument; the templates above are private.
void UIDirector::SetActivityOverrideById(Key source, Key id, bool value) {
  SetById(_activityOverrides, source, id, value);
}
void UIDirector::SetActivityOverrideByTag(Key source, Key tag, bool value) {
  SetByTag(_activityOverrides, source, tag, value);
}
void UIDirector::ClearActivityOverrideById(Key source, Key id) { ClearById(_activityOverrides, source, id); }
void UIDirector::ClearActivityOverrideByTag(Key source, Key tag) {
  ClearByTag(_activityOverrides, source, tag);
}
void UIDirector::ClearActivityOverrides(Key source, bool refreshElements) {
  Clear(_activityOverrides, source, refreshElements);
}

void UIDirector::SetInteractabilityOverrideById(Key source, Key id, bool value) {
  SetById(_interactabilityOverrides, source, id, value);
}
void UIDirector::SetInteractabilityOverrideByTag(Key source, Key tag, bool value) {
  SetByTag(_interactabilityOverrides, source, tag, value);
}
void UIDirector::ClearInteractabilityOverrideById(Key source, Key id) {
  ClearById(_interactabilityOverrides, source, id);
}
void UIDirector::ClearInteractabilityOverrideByTag(Key source, Key tag) {
  ClearByTag(_interactabilityOverrides, source, tag);
}
void UIDirector::ClearInteractabilityOverrides(Key source, bool refreshElements) {
  Clear(_interactabilityOverrides, source, refreshElements);
}

// The registry compares floats exactly, so a second source can join 0.5 with 0.5 but not with
// 0.51.
void UIDirector::SetVisibilityOverrideById(Key source, Key id, float value) {
  SetById(_visibilityOverrides, source, id, value);
}
void UIDirector::SetVisibilityOverrideByTag(Key source, Key tag, float value) {
  SetByTag(_visibilityOverrides, source, tag, value);
}
void UIDirector::ClearVisibilityOverrideById(Key source, Key id) {
  ClearById(_visibilityOverrides, source, id);
}
void UIDirector::ClearVisibilityOverrideByTag(Key source, Key tag) {
  ClearByTag(_visibilityOverrides, source, tag);
}
void UIDirector::ClearVisibilityOverrides(Key source, bool refreshElements) {
  Clear(_visibilityOverrides, source, refreshElements);
}

}  // namespace Aldoran::UserExperience
