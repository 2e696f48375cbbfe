/*
 * Moves a piece of ground along a height curve, from SetAttackData(), which restarts its times,
 * until onUpdate() calls Clear().
 */
#include "Game/Combat/Attacks/InterlockingGroundTremor.h"

#include "Game/Combat/ActionModeProjectileData.h"
#include "Utilities/Scene/MathUtils.h"
#include "engine/maths/Random.h"

template struct reflect::Class<Tessarin::InterlockingGroundTremor, Tessarin::AttackBase,
                               Tessarin::InterlockingGroundTremorFields>;

namespace Tessarin {

void InterlockingGroundTremor::SetAttackData(const AttackData& attackData) {
  AttackBase::SetAttackData(attackData);
  _timer = 0;
  _clearTime = Loop::gameTime() + GetProjectileData().Lifetime;
  SetDirection(MathUtils::X0Z(Random::global().inUnitBall()));
  UpdateHeight();
}

void InterlockingGroundTremor::onUpdate() {
  UpdateHeight();
  _timer += Loop::delta();
  // With a duration of 5 set at game time 20, this clears after 25. A duration of 0 makes
  // _clearTime the start itself, so the test for it keeps the attack from ending at once.
  if (IsArmed() && GetProjectileData().Lifetime > 0 && Loop::gameTime() > _clearTime) Clear();
}

void InterlockingGroundTremor::UpdateHeight() {
  transform().setPosition(MathUtils::WithY(transform().position(), _heightCurve.at(_timer)));
}

}  // namespace Tessarin
