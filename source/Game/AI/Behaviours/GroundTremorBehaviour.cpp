/*
 * Keeps a stock of tremor attacks that are made in advance, so that one can be placed at once.
 * Initialize builds the two effects that each tremor carries and starts to fill the stock;
 * SpawnBarrierUnit then takes out a random attack and activates its object. The stock is returned
 * when it is replaced or the component is destroyed.
 */
#include "Game/AI/Behaviours/GroundTremorBehaviour.h"

#include "Data/Combat/ProjectileTemplate.h"
#include "Game/AI/AICharacter.h"
#include "Game/AI/Behaviours/GrenadierBehaviour.h"
#include "Game/AI/Behaviours/ReadyAttacks.h"
#include "Game/Combat/Attacks/AttackBase.h"
#include "Utilities/Scene/ComponentLinks.h"

template struct reflect::Class<Tessarin::GroundTremorBehaviour, engine::Component,
                               Tessarin::GroundTremorBehaviourFields>;
template struct reflect::Class<Tessarin::GrenadierBehaviour, engine::Component,
                               Tessarin::GrenadierBehaviourFields>;

namespace Tessarin {

void GroundTremorBehaviour::validate() { LinkRequired(*this, _aiCharacter, "_aiCharacter"); }

void GroundTremorBehaviour::Initialize() {
  // The value is added to the speed, so the default of -2 turns a speed of 5 into 3. MaxStack is
  // 1, so several tremors don't add up.
  const auto slow =
      std::make_shared<ActionModeEffectData>(ActionModeEffectData{.EffectId = "GroundTremor_Slow",
                                                                  .Mode = EffectMode::ModifyAttribute,
                                                                  .MaxStack = 1,
                                                                  .Cycles = 1,
                                                                  .Duration = _tremorSlowTimeInSeconds,
                                                                  .AffectedAttribute = AttributeType::Speed,
                                                                  .Value = _tremorSlowValue});
  // It lasts as long as the slowing effect, so both end together when they are applied at the same
  // time.
  const auto cripple =
      std::make_shared<ActionModeEffectData>(ActionModeEffectData{.EffectId = "GroundTremor_Cripple",
                                                                  .Mode = EffectMode::AddTag,
                                                                  .MaxStack = 1,
                                                                  .Cycles = 1,
                                                                  .Duration = _tremorSlowTimeInSeconds,
                                                                  .StringValue = "Cripple"});
  // On a repeated call the old attacks go back before their stock is replaced.
  if (_tremors) _tremors->ReturnAll();
  _tremors = std::make_shared<ReadyAttacks>(*_aiCharacter, _groundTremorTemplates,
                                            MakeStaticAttackData(_tremorLifetimeInSeconds, {slow, cripple}));
  // Nothing waits for the filling, so a tremor can be requested before one is ready.
  forget(_tremors->FillAsync());
}

void GroundTremorBehaviour::SpawnBarrierUnit() {
  // Both a missing stock and a null from TakeRandom end here without a tremor.
  if (AttackBase* tremor = _tremors ? _tremors->TakeRandom() : nullptr) tremor->object().setActive(true);
}

void GroundTremorBehaviour::onDestroyed() {
  if (_tremors) _tremors->ReturnAll();
}

}  // namespace Tessarin
