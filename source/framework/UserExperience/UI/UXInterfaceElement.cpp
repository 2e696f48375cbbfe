/*
 * Applies activity, interactability and visibility to the components found at creation, and reads
 * them back so that an override can save the state it will later restore. Each setter and its
 * getter must prefer the same component, or the value restored would be that of another one.
 * Changes of the id or tags go through RegisterAnew.
 */
#include "framework/UserExperience/UI/UXInterfaceElement.h"

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Control.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/ScrollView.h"
#include "engine/reflection/Class.h"
#include "framework/UserExperience/UI/UIDirector.h"

template struct reflect::Class<Aldoran::UserExperience::UXInterfaceElement, engine::Component,
                               Aldoran::UserExperience::UXInterfaceElementFields>;

namespace Aldoran::UserExperience {

void UXInterfaceElement::onCreated() {
  _canvasGroup = object().find<CanvasGroup>();
  _scrollRect = object().find<ScrollView>();
  // With a CanvasGroup the other two stay null. Setters and getters ask the group first and don't
  // need them.
  if (_canvasGroup) return;
  _graphic = object().find<Graphic>();
  _selectable = object().find<Control>();
}

void UXInterfaceElement::onStart() {
  // Comes before DoStart(), so that a subclass starts as a registered element. Without a director,
  // registration is skipped.
  if (*sUIDirector) (*sUIDirector)->Register(*this);
  DoStart();
}

void UXInterfaceElement::onDestroyed() {
  if (*sUIDirector) (*sUIDirector)->Unregister(*this);
  DoOnDestroy();
}

// ---- How it is found

template <class Change>
void UXInterfaceElement::RegisterAnew(const Change& change) {
  // The element is taken out while its keys change, so the director never holds it during the
  // change.
  if (*sUIDirector) (*sUIDirector)->Unregister(*this);
  change();
  if (*sUIDirector) (*sUIDirector)->Register(*this);
}

void UXInterfaceElement::SetId(Text id) {
  RegisterAnew([&] { _id = std::move(id); });
}

void UXInterfaceElement::AddTags(const List<Text>& tags) {
  RegisterAnew([&] { std::ranges::copy(tags, std::back_inserter(_tags)); });
}

void UXInterfaceElement::RemoveTags(const List<Text>& tags) {
  RegisterAnew([&] {
    // Removes one occurrence per given tag: a, b, a without a leaves b, a. Unknown tags are
    // ignored.
    for (const Text& tag : tags)
      if (const auto* found = std::ranges::find(_tags, tag); found != _tags.end()) _tags.erase(found);
  });
}

// ---- What it does to its object

void UXInterfaceElement::SetActivity(bool isActive) { object().setActive(isActive); }

void UXInterfaceElement::SetInteractability(bool isInteractable) {
  if (_canvasGroup)
    _canvasGroup->interactable = isInteractable;
  else if (_selectable)
    _selectable->setInteractable(isInteractable);
  // Not part of the chain above: the ScrollView is switched in addition to the group or the
  // Control.
  if (_scrollRect) _scrollRect->setEnabled(isInteractable);
}

void UXInterfaceElement::SetVisibility(float visibility) {
  if (_canvasGroup)
    _canvasGroup->alpha = visibility;
  else if (_graphic)
    _graphic->setEnabled(visibility > 0);
}

std::optional<bool> UXInterfaceElement::GetPresentActivity() const { return object().activeSelf(); }

// On nullopt, SetOverride() keeps the initial value it already has.
std::optional<bool> UXInterfaceElement::GetPresentInteractability() const {
  if (_canvasGroup) return _canvasGroup->interactable;
  if (_selectable) return !_selectable->locked();
  if (_scrollRect) return _scrollRect->enabled();
  return std::nullopt;
}

std::optional<float> UXInterfaceElement::GetPresentVisibility() const {
  if (_canvasGroup) return _canvasGroup->alpha;
  // A Graphic set to 0.3 is enabled and thus reads back as 1.
  if (_graphic) return _graphic->enabled() ? 1.f : 0.f;
  return std::nullopt;
}

}  // namespace Aldoran::UserExperience
