/*
 * Instantiates the reflection classes of four combat settings assets and keeps the two
 * floating-text ones consistent. Each instantiation names the asset, its base and the struct that
 * holds its fields. The validate overrides only lower values, so that no step outlasts the display
 * and the minimum height never exceeds the maximum.
 */
#include "Data/Configurations/CombatConfigurations.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::FloatingCombatTextConfiguration, engine::Asset,
                               Tessarin::FloatingCombatTextConfigurationFields>;
template struct reflect::Class<Tessarin::FloatingRewardTextConfiguration, engine::Asset,
                               Tessarin::FloatingRewardTextConfigurationFields>;
template struct reflect::Class<Tessarin::GlobalHealthBarData, engine::Asset,
                               Tessarin::GlobalHealthBarDataFields>;
template struct reflect::Class<Tessarin::JoystickConfiguration, engine::Asset,
                               Tessarin::JoystickConfigurationFields>;

namespace Tessarin {
namespace {

// Never raises a value: a fade of 0.9 with a display of 0.7 becomes 0.7, while 0.2 stays.
void Limit(float& value, float highest) { value = std::min(value, highest); }

}  // namespace

void FloatingCombatTextConfiguration::validate() {
  // DisplayDuration is only read here, so the order of these calls doesn't matter.
  Limit(SecondsBetweenTextUpdates, DisplayDuration);
  Limit(AccumulationDuration, DisplayDuration);
  Limit(FadeDuration, DisplayDuration);
  Limit(FloatYMinDistance, FloatYMaxDistance);
}

void FloatingRewardTextConfiguration::validate() {
  Limit(SecondsBetweenTextUpdates, DisplayDuration);
  Limit(SecondsBetweenFloatingTexts, DisplayDuration);
  Limit(FadeDuration, DisplayDuration);
  Limit(FloatYMinDistance, FloatYMaxDistance);
}

}  // namespace Tessarin
