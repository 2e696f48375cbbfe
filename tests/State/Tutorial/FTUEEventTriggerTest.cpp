/*
 * Checks that a trigger volume built from JSON reports its event id for the hero and not for a mob
 * standing inside it, and does so a single time.
 */
#include "State/Tutorial/FTUEEventTrigger.h"

#include "engine/assets/AssetReader.h"
#include "engine/scene/Instantiate.h"
#include "support/FightTest.h"

namespace Tessarin {
namespace {

using FTUEEventTriggerTest = FightTest;

TEST_F(FTUEEventTriggerTest, OnlyTheHeroIsReportedAndOnlyOnce) {
  write("test/Pier.json",
        R"({"layer": 13, "position": [5, 0, 0], "BoxCollider": {"size": [2, 4, 2], "trigger": true},
            "FTUEEventTrigger": {"_eventId": "AtThePier"}})");
  const AssetUse file = AssetReader().read("test/Pier.json");
  Transform& pier = instantiate(*file.get<SceneObject>()).transform();
  AddMob({5, 0, 0});
  std::string events;
  FTUEEventTrigger::OnFTUEEventTriggered->add(&AddHero({}), [&](const std::string& id) { events += id; });
  Simulate(0.2f);
  EXPECT_EQ(events, "");
  // The volume moves onto the hero, away to x = -8 and back onto him. He is inside it twice, yet
  // the id is collected once.
  for (const Vec3 place : {Vec3{}, Vec3{-8, 0, 0}, Vec3{}}) {
    pier.setPosition(place);
    Simulate(0.2f);
  }
  EXPECT_EQ(events, "AtThePier");
}

}  // namespace
}  // namespace Tessarin
