#pragma once

namespace Tessarin {

class AimedBallisticProjectileIndicator;

struct JumpImpactBehaviourFields {
  Ref<AimedBallisticProjectileIndicator> _attackIndicatorPrefab;
};

// Marks the place on the ground where a jumping character will land.
class JumpImpactBehaviour : public Component, JumpImpactBehaviourFields {
 public:
  void ShowLandingAtPosition(Vec3 position);
  void HideLandingPosition();
  const Ref<AimedBallisticProjectileIndicator>& GetAttackIndicatorInstance() const {
    return _attackIndicatorInstance;
  }

 protected:
  void onCreated() override;
  void onDeactivated() override { HideLandingPosition(); }
  void onDestroyed() override;

 private:
  Ref<AimedBallisticProjectileIndicator> _attackIndicatorInstance;
};

}  // namespace Tessarin
