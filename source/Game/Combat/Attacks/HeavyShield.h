#pragma once
#include "Data/Combat/FXData.h"

namespace Tessarin {

class ActionModeCharacterData;
class CharacterBase;
class Cover;
class CoverArea;
struct ProjectileTemplate;

struct HeavyShieldFields {
  Ref<CharacterBase> _carrier;  // If null, the first character among the object's parents.
  Ref<Cover> _cover;
  Ref<CoverArea> _coverArea;
  Ref<Transform> _shieldBreakVFXOrigin;
  bool _isElectric = false;  // Changes the sound of hits.
  std::optional<FXData> _onAttackAbsorbedVFX, _onShieldIgnoredVFX;
};

// A shield on a child object of the character that carries it, with a collider on the layer for shields. It
// absorbs attacks by enemies, and is a cover for allies until the character is knocked out. It is hidden
// while the character is stunned or feared.
class HeavyShield : public Component, HeavyShieldFields {
 public:
  Event<> OnAttackAbsorbed;

  const Ref<CharacterBase>& GetCarrier() const { return _carrier; }
  const Ref<CoverArea>& GetCoverArea() const { return _coverArea; }

  // If the character has no target, it now targets the attacker. Attacker and template may be null.
  void AbsorbAttack(CharacterBase* attacker, Vec3 impactLocation,
                    const ProjectileTemplate* projectileTemplate);
  void ProcessOnAttackAbsorbedFX(Vec3 impactLocation, const ProjectileTemplate* projectileTemplate);
  void TriggerOnShieldIgnoredFX();

 protected:
  void validate() override;
  void onCreated() override;
  void onStart() override;

 private:
  void HandleCarrierKnockedOut(CharacterBase& carrier, const ActionModeCharacterData* attackerData);
  void HandleCarrierImpaired(bool isImpaired) { object().setActive(!isImpaired); }
};

}  // namespace Tessarin
