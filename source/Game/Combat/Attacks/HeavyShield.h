#pragma once
#include "Data/Combat/FXData.h"

namespace Tessarin {

class ActionModeCharacterData;
class CharacterBase;
class Cover;
class CoverArea;
struct ProjectileTemplate;

struct HeavyShieldFields {
  Ref<CharacterBase> _carrier;  // When left out, the character above it.
  Ref<Cover> _cover;
  Ref<CoverArea> _coverArea;
  Ref<Transform> _shieldBreakVFXOrigin;
  bool _isElectric = false;  // Changes the sound of impacts.
  std::optional<FXData> _onAttackAbsorbedVFX, _onShieldIgnoredVFX;
};

// A shield on a child object of its carrier, with a collider on the shields' layer. It absorbs hostile attacks, and
// is a cover for others until the carrier is knocked out. While the carrier is stunned or afraid, it is hidden.
class HeavyShield : public Component, HeavyShieldFields {
 public:
  Event<> OnAttackAbsorbed;

  const Ref<CharacterBase>& GetCarrier() const { return _carrier; }
  const Ref<CoverArea>& GetCoverArea() const { return _coverArea; }

  // A carrier without a target turns on the attacker. Attacker and template may be null.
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
