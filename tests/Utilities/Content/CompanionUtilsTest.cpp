/*
 * Checks that a companion is found by its id with or without the prefix Comp_.
 */
#include "Utilities/Content/CompanionUtils.h"

#include <gtest/gtest.h>

#include "engine/reflection/Records.h"

namespace Tessarin {
namespace {

TEST(CompanionUtils, KnowsACompanionByBothIds) {
  const Map<DataModels::CompanionData> companions{{"Comp_Raptor", {.isEnabled = false}},
                                                  {"Comp_Pterosaur", {.isEnabled = true}}};
  using CompanionUtils::IsCompanionEnabled;
  EXPECT_FALSE(IsCompanionEnabled("Raptor", companions));
  EXPECT_FALSE(IsCompanionEnabled("Comp_Raptor", companions));
  EXPECT_TRUE(IsCompanionEnabled("Pterosaur", companions));
  // A companion that isn't in the map counts as enabled; only an entry that says so turns one off.
  EXPECT_TRUE(IsCompanionEnabled("Ankylosaur", companions));
}

}  // namespace
}  // namespace Tessarin
