#pragma once
#include "Data/Configurations/ScreenConfigurations.h"
#include "engine/canvas/Button.h"
#include "framework/Names.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace Tessarin {

struct ButtonWithStatesFields {
  Ref<ButtonWithStatesData> _data;  // Must have at least one state.
  Ref<Picture> _imageOverride;      // Gets the state's sprite and colour instead of the button. May be null.
  Ref<Label> _text;
  Ref<Button> StateButton;
};

// A button whose text, look and interactability depend on a state from an asset.
//
// The modifiers are the values for the placeholders of the title's and of the state's text. The state's text
// is then inserted at a {0} that is left in the title. To keep that placeholder, pass "{0}" as the title's
// modifier.
class ButtonWithStates : public Component, ButtonWithStatesFields {
 public:
  const Ref<Button>& GetStateButton() const { return StateButton; }

  // The state must exist.
  void Setup(Ref<const ILocalizationProvider> localizationProvider, int startStateIndex);
  // The index is clamped. A key that is not blank replaces the state's own text key in this call.
  void ShowState(int newStateIndex, const Text& titleModifier = "", const Text& stateModifier = "",
                 const Text& stateLocKeyOverride = "");
  int ShowNextState();  // Continues with the first state after the last one.
  void UpdateState(const Text& titleModifier = "", const Text& stateModifier = "",
                   const Text& stateLocKeyOverride = "");

 private:
  int GetStateCount() const;
  std::string Localize(const Text& key, const Text& modifier) const;
  void ShowText(const std::string& titleFormat, const std::string& stateText);
  void ShowLook(const ButtonState& state);

  Ref<const ILocalizationProvider> _localizationProvider;
  int _currentStateIndex = 0;
};

}  // namespace Tessarin
