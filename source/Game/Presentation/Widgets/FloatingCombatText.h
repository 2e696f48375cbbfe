#pragma once
#include "Data/Configurations/CombatConfigurations.h"
#include "Game/Presentation/Widgets/RisingText.h"

namespace engine {
class ParticleEffect;
}

namespace Tessarin {

struct HealthChangeEventData;

struct FloatingCombatTextFields {
  Ref<ParticleEffect> _criticalVFX;  // Played for the first critical hit.
  Ref<FloatingCombatTextConfiguration> Configuration;
};

// The number above a character that is hit or healed. It shows the sum of several hits. A single critical hit
// makes the whole sum critical.
class FloatingCombatText : public RisingText, FloatingCombatTextFields {
 public:
  void Initialize(Ref<Transform> anchor, Ref<const ILocalizationProvider> localizationProvider);
  void AddHealthChangeEvent(const HealthChangeEventData& healthChange);  // Shown by the next UpdateText().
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
