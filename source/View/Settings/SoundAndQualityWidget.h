#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Slider;
}

namespace Tessarin {

class SettingsToggleButton;

struct SoundAndQualityWidgetFields {
  Ref<SettingsToggleButton> _muteMusicButton, _muteSFXButton;
  Ref<Slider> _qualityButton;  // A whole number for each level.
  Ref<SceneObject> _qualityDescription;
  Ref<SceneObject> _qualityWarning;  // Takes its place once the game has lowered the quality by itself.
};

// The settings that the pause menu shares with the settings screen: the switches for music and sounds, and the quality.
// They work between Setup() and Teardown().
class SoundAndQualityWidget final : public Component, SoundAndQualityWidgetFields {
 public:
  void Setup();
  void Teardown();

  Event<const Text&, const Text&> OnSettingsChanged;  // The setting's name and its new value.

 private:
  void HandleMusicToggled();
  void HandleSFXToggled();
  void HandleQualityChanged(float value);
};

}  // namespace Tessarin
