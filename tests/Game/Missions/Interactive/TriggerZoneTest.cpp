/*
 * Runs a hero and a player's shot through physics frames with a trigger zone, and compares the
 * events the zone raises with one expected string, which checks their order along with their
 * number.
 */
#include "Game/Missions/Interactive/TriggerZone.h"

#include "Utilities/Scene/Layers.h"
#include "engine/physics/PhysicsTest.h"
#include "engine/scene/Scenes.h"

namespace Tessarin {
namespace {

using TriggerZoneTest = PhysicsTest;

TEST_F(TriggerZoneTest, ItReportsCharactersButNoShots) {
  auto authored = std::make_unique<SceneObject>("zone");
  authored->add<BoxCollider>();
  auto& zone = authored->add<TriggerZone>();
  authored->validate();
  Scenes::active().add(std::move(authored));
  std::string heard;
  zone.OnEnter.add(&log, [&](Collider& other) { heard += "+" + other.object().name(); });
  zone.OnStay.add(&log, [&](Collider& other) { heard += "=" + other.object().name(); });
  zone.OnExit.add(&log, [&](Collider& other) { heard += "-" + other.object().name(); });
  zone.OnDestroyed.add(&log, [&] { heard += " gone"; });

  SceneObject& hero = ball("hero", {}).object();
  hero.setLayer(LayerIds::Hero);
  shot().object().setLayer(LayerIds::ProjectilePlayer);
  frames(2);
  hero.transform().setPosition({5, 0, 0});
  // The hero moves out and the zone is destroyed before the next frame, yet the exit must still
  // arrive ahead of the destruction.
  zone.object().destroy();
  frames();
  EXPECT_EQ(heard, "+hero=hero-hero gone");
}

}  // namespace
}  // namespace Tessarin
