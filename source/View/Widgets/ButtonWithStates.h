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
  Ref<ButtonWithStatesData> _data;  // With at least one state.
  Ref<Picture> _imageOverride;  // Takes the state's sprite and colour in place of the button; may be null.
  Ref<Label> _text;
  Ref<Button> StateButton;
};

// A button whose text, look and interactability come from a list of authored states.
//
// The modifiers are the values for the title's text and for the state's. The state's text then fills the {0} that the
// title still has, so pass "{0}" as the title's modifier to keep that place.
class ButtonWithStates : public Component, ButtonWithStatesFields {
 public:
  const Ref<Button>& GetStateButton() const { return StateButton; }

  void Setup(Ref<const ILocalizationProvider> localizationProvider, int startStateIndex);  // It must exist.
  // The index is clamped. A key that is not blank stands for the state's own, for this one drawing.
  void ShowState(int newStateIndex, const Text& titleModifier = "", const Text& stateModifier = "",
                 const Text& stateLocKeyOverride = "");
  int ShowNextState();  // The first state follows the last one.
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
