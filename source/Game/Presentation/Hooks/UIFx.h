#pragma once
#include "Data/Combat/FXData.h"
#include "engine/scene/Component.h"

namespace Tessarin {

struct UIFxFields {
  std::optional<FXData> _onEnterFXs, _onExitFXs;
  Text _viewSwitch;  // A state of the screens' sound switch, which it sets when it is shown; may be blank.
};

// Plays effects when an element of a screen is shown and hidden.
class UIFx : public Component, UIFxFields {
 protected:
  void onEnabled() override;
  void onDisabled() override { Trigger(_onExitFXs); }

 private:
  void Trigger(const std::optional<FXData>& effect) const;
};

}  // namespace Tessarin
