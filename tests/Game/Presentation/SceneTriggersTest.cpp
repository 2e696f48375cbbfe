/*
 * Checks two components that act on a trigger in a room: one hands an object to the hero who
 * enters its zone, the other plays an authored effect. The zone is moved onto the characters
 * instead of walking them into it, and each move needs some simulated time before contacts are
 * noticed.
 */
#include "Game/Presentation/Cameras/RoomCamerasTest.h"
#include "Game/Presentation/TriggerFXs.h"
#include "engine/audio/Audio.h"
#include "engine/physics/Collider.h"

namespace Tessarin {
namespace {

using SceneTriggersTest = RoomCamerasTest;

TEST_F(SceneTriggersTest, OnlyTheHeroPicksUpAnAttachmentAndOnlyOnce) {
  SceneObject& zone =
      PlaceAuthored<Collider>(
          R"({"layer": 13, "position": [5, 0, 0], "BoxCollider": {"size": [2, 4, 2], "trigger": true},
    "TriggerHeroAttachment": {"_targetChildren": "#Lantern"}, "/Lantern": {"position": [0, 3, 0]}})")
          .object();
  SceneObject& lantern = zone.child(0);
  Hero& hero = AddHero({});
  // The mob stands inside the zone at x = 5, and the lantern must still not change its parent.
  AddMob({5, 0, 0});
  Simulate(0.2f);
  EXPECT_EQ(lantern.parent(), &zone);

  zone.transform().setPosition({});
  Simulate(0.2f);
  EXPECT_EQ(lantern.findAbove<Hero>(), &hero);
  // The authored height of 3 is dropped: the lantern sits exactly on its new parent.
  EXPECT_EQ(lantern.transform().localPosition(), Vec3{});

  // The lantern is freed, then the zone leaves the hero and returns. This second entry must not
  // attach it again.
  lantern.setParent(nullptr, Keep::World);
  for (const Vec3 place : {Vec3{-8, 0, 0}, Vec3{}}) {
    zone.transform().setPosition(place);
    Simulate(0.2f);
  }
  EXPECT_FALSE(lantern.parent());
}

TEST_F(SceneTriggersTest, AnEffectPlaysOnItsObjectAndMustBeAuthored) {
  PlaceAuthored<TriggerFXs>(
      R"({"name": "Bell", "TriggerFXs": {"_onTriggerFXs": {"SoundEventToTrigger": "Ring"}}})")
      .Trigger();
  ASSERT_FALSE(Audio::calls.empty());
  EXPECT_EQ(Audio::calls.back(), "postEvent Ring on Bell(Clone)");

  // The message must be announced before the call that logs it.
  log.expect("_onTriggerFXs");
  PlaceAuthored<TriggerFXs>(R"({"TriggerFXs": {}})").Trigger();
}

}  // namespace
}  // namespace Tessarin
