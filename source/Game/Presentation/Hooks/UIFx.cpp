/*
 * Plays one optional effect when the component is enabled and another when it is disabled.
 */
#include "Game/Presentation/Hooks/UIFx.h"

#include "Core/Sound/AudioController.h"
#include "Core/Sound/AudioUtils.h"
#include "Game/Presentation/FxHelper.h"
#include "engine/text/Unicode.h"

template struct reflect::Class<Tessarin::UIFx, engine::Component, Tessarin::UIFxFields>;

namespace Tessarin {

void UIFx::onEnabled() {
  // The switch is set before the effect is triggered, so that it already applies to the effect's
  // sound.
  if (AudioUtils::IsInstantiated() && !isBlank(_viewSwitch))
    AudioController::SetSwitch(AudioUtils::GetSwitchGroup().UISoundsModifier, _viewSwitch, &object());
  Trigger(_onEnterFXs);
}

void UIFx::Trigger(const std::optional<FXData>& effect) const {
  if (effect) FxHelper::TriggerFX(*effect, &transform(), transform().position());
}

}  // namespace Tessarin
