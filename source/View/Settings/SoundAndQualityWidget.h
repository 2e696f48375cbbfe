#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Slider;
}

namespace Tessarin {

class SettingsToggleButton;

struct SoundAndQualityWidgetFields {
  Ref<SettingsToggleButton> _muteMusicButton, _muteSFXButton;
  Ref<Slider> _qualityButton;  // Its values are whole numbers, one for each quality level.
  Ref<SceneObject> _qualityDescription;
  Ref<SceneObject>
      _qualityWarning;  // Replaces the description once the game has lowered the quality by itself.
};

// The settings that the pause menu and the settings screen share: switches for music and sounds, and the
// quality. Active between Setup() and Teardown().
class SoundAndQualityWidget final : public Component, SoundAndQualityWidgetFields {
 public:
  void Setup();
  void Teardown();

  Event<const Text&, const Text&> OnSettingsChanged;  // Passes the setting's name and its new value.

 private:
  void HandleMusicToggled();
  void HandleSFXToggled();
  void HandleQualityChanged(float value);
};

}  // namespace Tessarin
