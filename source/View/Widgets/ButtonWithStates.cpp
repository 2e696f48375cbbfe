/*
 * Draws a button from the list of states in an asset. ShowState and ShowNextState choose an index,
 * and UpdateState applies the text, look and interactability of that state. Setup must come first,
 * because it stores the provider that Localize reads.
 */
#include "View/Widgets/ButtonWithStates.h"

#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "engine/text/Unicode.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::ButtonWithStates, engine::Component,
                               Tessarin::ButtonWithStatesFields>;

namespace Tessarin {

void ButtonWithStates::Setup(Ref<const ILocalizationProvider> localizationProvider, int startStateIndex) {
  _localizationProvider = std::move(localizationProvider);
  _currentStateIndex = startStateIndex;
  UpdateState();
}

int ButtonWithStates::GetStateCount() const {
  // At least 1 even for an empty list, so that the clamp has a valid range and the modulo doesn't
  // divide by zero. UpdateState then throws for index 0.
  return std::max(static_cast<int>(_data->ButtonStates.size()), 1);
}

void ButtonWithStates::ShowState(int newStateIndex, const Text& titleModifier, const Text& stateModifier,
                                 const Text& stateLocKeyOverride) {
  _currentStateIndex = std::clamp(newStateIndex, 0, GetStateCount() - 1);
  UpdateState(titleModifier, stateModifier, stateLocKeyOverride);
}

int ButtonWithStates::ShowNextState() {
  // With 3 states, index 2 leads to (2 + 1) % 3 = 0.
  ShowState((_currentStateIndex + 1) % GetStateCount());
  return _currentStateIndex;
}

void ButtonWithStates::UpdateState(const Text& titleModifier, const Text& stateModifier,
                                   const Text& stateLocKeyOverride) {
  // Setup stores its index without a clamp, so a bad start index is caught here.
  if (_currentStateIndex < 0 || _currentStateIndex >= std::ssize(_data->ButtonStates))
    throw ArgumentError(_data->name() + " has no state " + std::to_string(_currentStateIndex));
  const ButtonState& state = _data->ButtonStates[_currentStateIndex];
  ShowText(Localize(_data->ButtonTitleLocKey, titleModifier),
           Localize(isBlank(stateLocKeyOverride) ? state.StateLocKey : stateLocKeyOverride, stateModifier));
  ShowLook(state);
  StateButton->setInteractable(state.IsInteractable);
}

std::string ButtonWithStates::Localize(const Text& key, const Text& modifier) const {
  return isBlank(key) ? "" : _localizationProvider->GetText(key, {modifier.view()});
}

void ButtonWithStates::ShowText(const std::string& titleFormat, const std::string& stateText) {
  // The title "Sound: {0}" and the state text "On" give "Sound: On". A title that can't be
  // formatted is shown as it is, and if both are blank, the old text stays.
  if (!isBlank(titleFormat))
    _text->setText(tryFormat(currentCulture(), titleFormat, {stateText}).value_or(titleFormat));
  else if (!isBlank(stateText))
    _text->setText(stateText);
}

void ButtonWithStates::ShowLook(const ButtonState& state) {
  if (_data->UpdateColours)
    _imageOverride ? _imageOverride->setColor(state.StateColourBlock.normal)
                   : StateButton->setColors(state.StateColourBlock);
  Picture* image = _imageOverride ? _imageOverride.get() : StateButton->object().find<Picture>();
  if (state.StateSprite && image) image->setSprite(state.StateSprite);
}

}  // namespace Tessarin
