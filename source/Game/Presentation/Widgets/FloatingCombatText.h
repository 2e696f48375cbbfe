#pragma once
#include "Data/Configurations/CombatConfigurations.h"
#include "Game/Presentation/Widgets/RisingText.h"

namespace engine {
class ParticleEffect;
}

namespace Tessarin {

struct HealthChangeEventData;

struct FloatingCombatTextFields {
  Ref<ParticleEffect> _criticalVFX;  // Plays for the first critical event.
  Ref<FloatingCombatTextConfiguration> Configuration;
};

// The number above a character who is hit or healed. It sums events, and one critical among them makes the whole sum
// critical.
class FloatingCombatText : public RisingText, FloatingCombatTextFields {
 public:
  void Initialize(Ref<Transform> anchor, Ref<const ILocalizationProvider> localizationProvider);
  void AddHealthChangeEvent(const HealthChangeEventData& healthChange);  // Shows at the next UpdateText().
  void UpdateText();
  void PlayAnimation() { Rise(_text->transform(), *Configuration); }
  Vec3 GetRandomFinalLocalPosition() const { return DrawFinalLocalPosition(*Configuration); }

  const FloatingCombatTextConfiguration& GetConfiguration() const { return *Configuration; }
  bool IsCritical() const { return _isCritical; }
  std::int32_t GetValue() const { return _value; }  // Negative for damage.

 private:
  bool _isCritical = false;
  std::int32_t _value = 0;
};

}  // namespace Tessarin
