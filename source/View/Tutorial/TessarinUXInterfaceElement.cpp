/*
 * Passes button clicks on as the element's own event, and keeps its id in step with the substring
 * of a provider. DoStart() saves the id as a pattern before anything overwrites it, subscribes to
 * the provider, and then applies the provider's present state once. Later updates fill in the
 * saved pattern again.
 */
#include "View/Tutorial/TessarinUXInterfaceElement.h"

#include "Utilities/Widgets/UXIdSubstringProvider.h"
#include "View/Tutorial/CallToActionAnimation.h"
#include "engine/canvas/Button.h"
#include "engine/reflection/Class.h"
#include "engine/text/Format.h"

template struct reflect::Class<Tessarin::TessarinUXInterfaceElement,
                               Aldoran::UserExperience::UXInterfaceElement,
                               Tessarin::TessarinUXInterfaceElementFields>;

namespace Tessarin {

void TessarinUXInterfaceElement::DoStart() {
  if (!_button) _button = object().find<Button>();
  if (_button) _button->onClicked.add(this, &TessarinUXInterfaceElement::HandleButtonClicked);
  // An id without "{0}" starts no search. With no provider assigned either, the id stays as it is.
  if (!_idSubstringProvider && GetId().view().find("{0}") != std::string_view::npos)
    _idSubstringProvider = object().findAbove<UXIdSubstringProvider>();
  if (!_idSubstringProvider) return;
  _idBaseString = GetId();
  _idSubstringProvider->OnUXIdSubstringUpdated.add(this,
                                                   &TessarinUXInterfaceElement::HandleUXIdSubstringUpdated);
  _idSubstringProvider->OnUXIdSubstringCleared.add(this,
                                                   &TessarinUXInterfaceElement::HandleUXIdSubstringCleared);
  // A substring that was set before the subscription is picked up here, without waiting for the
  // next event.
  if (const auto idSubstring = _idSubstringProvider->TryGetUXIdSubstring())
    HandleUXIdSubstringUpdated(*idSubstring);
  else
    HandleUXIdSubstringCleared();
}

// An entry of a list now shows another item. A hand that pointed at the old item has to disappear.
void TessarinUXInterfaceElement::HandleUXIdSubstringUpdated(const Text& idSubstring) {
  // The pattern "LevelUp_{0}" and the substring "7" give "LevelUp_7".
  const Text id = format(invariantCulture, _idBaseString, idSubstring);
  // The exchange stores the new id and yields the former one. As clearing doesn't touch _lastId,
  // the same item coming back doesn't stop a running animation.
  if (id != std::exchange(_lastId, id))
    for (CallToActionAnimation* animation : object().findAll<CallToActionAnimation>())
      animation->StopAnimation();
  SetId(id);
}

}  // namespace Tessarin
