/*
 * Passes a call from an animation event or a button on to FxHelper, with its own transform as the
 * parent.
 */
#include "Game/Presentation/TriggerFXs.h"

#include "Game/Presentation/FxHelper.h"
#include "engine/scene/Callable.h"

template struct reflect::Class<Tessarin::TriggerFXs, engine::Component, Tessarin::TriggerFXsFields>;
template struct engine::Callable<&Tessarin::TriggerFXs::Trigger>;

namespace Tessarin {

void TriggerFXs::validate() {
  if (!_onTriggerFXs) logError("The field _onTriggerFXs of " + object().name() + " is required.", this);
}

void TriggerFXs::Trigger() {
  // Checked again, because validate() only logs a missing effect.
  if (_onTriggerFXs) FxHelper::TriggerFX(*_onTriggerFXs, &transform(), transform().position());
}

}  // namespace Tessarin
