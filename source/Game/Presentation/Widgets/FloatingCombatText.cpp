/*
 * Adds up health changes as one signed number and shows its magnitude, with the colour chosen by
 * sign and criticality. Initialize() must come first for each use, since a reused object still
 * holds the last sum. AddHealthChangeEvent() changes the sum but not the shown text, which waits
 * for UpdateText().
 */
#include "Game/Presentation/Widgets/FloatingCombatText.h"

#include "Game/Combat/IDamageable.h"
#include "engine/rendering/ParticleEffect.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::FloatingCombatText, Tessarin::RisingText,
                               Tessarin::FloatingCombatTextFields>;

namespace Tessarin {
namespace {

// Such a large value is a scripted kill, for which no number is shown.
constexpr std::int32_t kLowestHiddenMagnitude = 1'000'000'000;

std::int32_t RoundWithinIntRange(double value) {
  // The range is symmetric, without the lowest int32, so std::abs() in UpdateText() cannot
  // overflow.
  constexpr double limit = std::numeric_limits<std::int32_t>::max();
  return roundToInt(std::clamp(value, -limit, limit));
}

}  // namespace

void FloatingCombatText::Initialize(Ref<Transform> anchor,
                                    Ref<const ILocalizationProvider> localizationProvider) {
  Reset(std::move(anchor), std::move(localizationProvider));
  _isCritical = false;
  _value = 0;
}

void FloatingCombatText::AddHealthChangeEvent(const HealthChangeEventData& healthChange) {
  const EffectResult& result = healthChange.EffectResult;
  if (result.Type == EffectResultType::Critical && !std::exchange(_isCritical, true)) _criticalVFX->play();
  // Overhealing and excess damage count too: 30 dealt and 20 in excess add -50.
  const float net =
      result.HealingDone + result.OverhealingDone - (result.DamageDealt + result.ExcessDamageDealt);
  // The sum is formed as a double, so it stops at the limit instead of overflowing.
  _value = RoundWithinIntRange(static_cast<double>(_value) + RoundWithinIntRange(net));
}

void FloatingCombatText::UpdateText() {
  const FloatingCombatTextConfiguration& config = *Configuration;
  const Color damage = _isCritical ? config.CriticalDamageColour : config.NormalDamageColour;
  const Color healing = _isCritical ? config.CriticalHealingColour : config.NormalHealingColour;
  const std::int32_t magnitude = std::abs(_value);
  ShowText(
      magnitude < kLowestHiddenMagnitude ? _localizationProvider->GetText("int_number", {magnitude}) : "",
      _value < 0 ? damage : healing,
      _isCritical ? config.CriticalDamageTextSize : config.NormalDamageTextSize);
}

}  // namespace Tessarin
