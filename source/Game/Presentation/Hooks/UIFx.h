#pragma once
#include "Data/Combat/FXData.h"
#include "engine/scene/Component.h"

namespace Tessarin {

struct UIFxFields {
  std::optional<FXData> _onEnterFXs, _onExitFXs;
  Text _viewSwitch;  // The state of the sound switch for screens that it sets when it is shown. May be blank.
};

// Plays effects when a part of a screen is shown and hidden.
class UIFx : public Component, UIFxFields {
 protected:
  void onEnabled() override;
  void onDisabled() override { Trigger(_onExitFXs); }

 private:
  void Trigger(const std::optional<FXData>& effect) const;
};

}  // namespace Tessarin
