/*
 * Derives an effect's tag from its mode; StringValue counts only for AddTag.
 */
#include "Game/Combat/ActionModeEffectData.h"

namespace Tessarin {

const Text& ActionModeEffectData::GetTagId() const {
  // Static, because the method returns references that must outlive the call.
  static const Text push = "Push", none;
  if (Mode == EffectMode::Push) return push;
  return Mode == EffectMode::AddTag ? StringValue : none;
}

}  // namespace Tessarin
