/*
 * Checks that loading the floating combat text settings brings contradictory values back within
 * their limits.
 */
#include "Data/Configurations/CombatConfigurations.h"

#include "engine/assets/AssetTest.h"
#include "engine/assets/ResourceFolder.h"

namespace Tessarin {
namespace {

class CombatConfigurationsTest : public AssetTest {};

TEST_F(CombatConfigurationsTest, NothingTakesLongerThanTheTextStays) {
  write("resources/Texts.json", R"({"type": "FloatingCombatTextConfiguration", "DisplayDuration": 0.5,
    "FadeDuration": 0.7, "AccumulationDuration": 0.4, "FloatYMinDistance": 300, "FloatYMaxDistance": 200})");
  const auto texts = ResourceFolder::load<FloatingCombatTextConfiguration>("Texts");
  // The fade of 0.7 is cut to the display time of 0.5, while the 0.4 below already fits.
  EXPECT_EQ(texts->FadeDuration, 0.5f);
  EXPECT_EQ(texts->AccumulationDuration, 0.4f);
  // A minimum of 300 above the maximum of 200 is lowered to it.
  EXPECT_EQ(texts->FloatYMinDistance, 200);
}

}  // namespace
}  // namespace Tessarin
