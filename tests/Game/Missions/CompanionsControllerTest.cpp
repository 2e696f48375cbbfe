/*
 * Checks what it costs to summon a companion, where it then appears and which way it faces.
 * Begin() sets up the hero, the companion and its way of spawning, and Summon() brings the
 * companion out afresh and answers with its position. Enemies, walls, hideouts and overrides in
 * the scene change that place, and each test arranges a few of them. Walls and hideouts are put in
 * place before Begin(), enemies and overrides after it.
 */
#include "Game/AI/Behaviours/PackBehaviour.h"
#include "Game/Missions/CompanionSpawnOverride.h"
#include "Game/Missions/Room/CommonRoomContainer.h"
#include "Game/Missions/Room/LandmarksController.h"
#include "engine/assets/AssetUse.h"
#include "engine/camera/Camera.h"
#include "engine/navigation/NavAgent.h"
#include "engine/scene/Instantiate.h"
#include "engine/trees/TreeRunner.h"
#include "engine/trees/TreeVariables.h"
#include "support/FightTest.h"

namespace Tessarin {
namespace {

// The hero stands at the origin and looks up the screen.
class CompanionsControllerTest : public FightTest {
 protected:
  // The spawn type decides how a place is looked for; the second argument adds to the companion's
  // JSON. The hero starts with 10 points, enough for a summon at 3.
  void Begin(const char* spawnType, const std::string& more = {}) {
    content.Companions["Comp_Companion"] = {.identifier = "Comp_Companion",
                                            .summonCost = 3,
                                            .targetCount = 4,
                                            .maxLifetime = 9,
                                            .spawnType = spawnType};
    hero = &AddHero({});
    hero->GetCharacterData()->SetCurrentAbilityPoints(10);
    companion = &AddCompanion(more);
    GetCharacters().SetLandmarksController(std::make_shared<LandmarksController>(_hideouts));
    GetCompanions().Initialize(hero, camera, &GetRoomContainer());
    GetCompanions().Add(*companion);
  }
  CompanionsController& GetCompanions() { return GetCharacters().GetCompanionsController(); }

  // Answers where it appears.
  Vec3 Summon() {
    // A companion that is still out would be refused, and each summon costs points. Both are put
    // right first, so a test can call this as often as it likes.
    if (companion->IsSpawned()) companion->Despawn();
    hero->GetCharacterData()->SetCurrentAbilityPoints(10);
    EXPECT_TRUE(GetCompanions().Spawn(0));
    return companion->transform().position();
  }
  // The limit of 0.999 allows about 2.6 degrees. The place must differ from the companion's own
  // position, as there would be no direction otherwise.
  bool Faces(Vec3 place) const {
    const Transform& transform = companion->transform();
    return dot(transform.forward(), (place - transform.position()).normalized()) > 0.999f;
  }

  Hideout& AddHideout(Vec3 position) {
    Hideout& hideout = instantiate(*AssetUse::of("world/rooms/props/BaseHideout.json").get<Hideout>());
    hideout.transform().setPosition(position);
    _hideouts.emplace_back(&hideout);
    return hideout;
  }
  // The agent's area mask has one bit for each kind of ground; without the one for hideouts it
  // finds no way through them.
  static bool MayWalkInHideouts(const AICharacter& character) {
    return character.GetMovementBehaviour()->GetAgent()->areaMask & NavMeshAreas::kHideout;
  }

  Ref<Hero> hero;
  Ref<Companion> companion;

 private:
  std::vector<Ref<Landmark>> _hideouts;
};

TEST_F(CompanionsControllerTest, ASummonCostsItsPointsAndIsRefusedWhileTheCompanionIsOut) {
  Begin("BehindHero");
  ActionModeCharacterData& data = *hero->GetCharacterData();
  // Just short of the cost of 3. Exactly 3 is enough, as the next part shows, and leaves 0.
  data.SetCurrentAbilityPoints(2.9f);
  EXPECT_FALSE(GetCompanions().Spawn(0));
  EXPECT_FALSE(companion->IsSpawned());

  data.SetCurrentAbilityPoints(3);
  // There is only one companion, at index 0. The refusal must not cost anything, or the summon on
  // the next line would fail.
  EXPECT_FALSE(GetCompanions().Spawn(1));
  EXPECT_TRUE(GetCompanions().Spawn(0));
  EXPECT_EQ(data.GetCurrentAbilityPoints(), 0);

  data.SetCurrentAbilityPoints(5);
  EXPECT_FALSE(GetCompanions().Spawn(0));
  // A refused summon leaves the points alone.
  EXPECT_EQ(data.GetCurrentAbilityPoints(), 5);
}

TEST_F(CompanionsControllerTest, EachSummonBringsItsEffectsItsHealthAndItsTreeVariables) {
  content.Characters["Companion"].sharedEffectsArrayId = "Gifts";
  // The effect lasts 99 seconds, far longer than a round. Finding just one of them in the second
  // round shows that a new summon doesn't pile it onto the old one.
  content.Effects["Gifts"].effects["Swift"] = reflect::fromJson<Effect>(
      R"({"effectId": "Swift", "mode": "AddTag", "maxStack": 1, "cycles": 1, "duration": 99, "effectValue": "Swift"})");
  write("test/Tree.json",
        R"({"type": "BehaviorTree", "variables": {"TargetCount": "Int", "Lifetime": "Float"},
    "root": {"Wait": {"seconds": 100}}})");
  Begin("BehindHero", R"("Companion": {"_baseTree": "@test/Tree"})");
  for (int round = 0; round < 2; ++round) {
    Summon();
    ASSERT_TRUE(SimulateUntil([&] { return companion->IsActive(); }));
    TreeVariables& variables = companion->GetBehaviorTree()->variables();
    // These are the target count and the lifetime that Begin() gives the companion; the tree only
    // declares the variables.
    EXPECT_EQ(*variables.find<std::int32_t>("TargetCount"), 4);
    EXPECT_EQ(*variables.find<float>("Lifetime"), 9);
    EXPECT_EQ(companion->GetEffectsController()->GetTemporaryEffects().size(), 1u);
    EXPECT_EQ(companion->GetHealth(), 100);
    // Ends the round with no health at all, so the next summon has to restore the full 100.
    companion->GetCharacterData()->SetCurrentHealth(0);
  }
}

TEST_F(CompanionsControllerTest, WithoutEnemiesItComesFromBehindTheHero) {
  // This type needs an enemy to go by. Without one the companion falls back to a place behind the
  // hero.
  Begin("ClosestToFarthestTarget");
  for (const Vec3 forward : {Vec3{0, 0, 1}, Vec3{0, 0, -1}}) {
    hero->transform().lookAlong(forward);
    const Vec3 position = Summon();
    // The hero is at the origin, so the product tells how far along his view the place lies: below
    // -5 is more than 5 behind him, whichever way he looks.
    EXPECT_LT(dot(position, forward), -5);
    EXPECT_NEAR(position.x, 0, 0.01f);
    EXPECT_TRUE(Faces({}));
  }
}

TEST_F(CompanionsControllerTest, WithAWallBehindTheHeroItComesFromTheBorderAndFacesTheEnemy) {
  // The wall reaches from z = -15 to -2 and fills the ground behind the hero. As there is no
  // hideout either, only the border of the screen is left.
  AddWall({0, 0, -8.5f}, {30, 2, 13});
  Begin("InHideout");
  const AICharacter& mob = AddMob({3, 0, 2});
  const Vec3 position = Summon();
  EXPECT_GT(position.z, -3);
  EXPECT_GT((position - mob.transform().position()).length(), 4);
  EXPECT_TRUE(Faces(mob.transform().position()));
}

TEST_F(CompanionsControllerTest, ShutInWithTheHeroItStillFindsAPlace) {
  // The inner faces of the four walls lie 3 from the middle (9 - 6), which leaves a square of 6 by
  // 6 around the hero.
  for (const float side : {-1.f, 1.f}) {
    AddWall({side * 9, 0, 0}, {12, 2, 30});
    AddWall({0, 0, side * 9}, {30, 2, 12});
  }
  Begin("AimAtCluster");
  const Vec3 position = Summon();
  // The place is still behind him, inside the wall at -3.
  EXPECT_TRUE(position.z < -1 && position.z > -3) << position.z;
}

TEST_F(CompanionsControllerTest, ItAimsThroughTheEnemiesAtTheOneInTheirMiddle) {
  Begin("AimAtCluster");
  AddMob({0, 0, 4});
  EXPECT_LT(Summon().z, -5);  // From the hero's side.
  EXPECT_TRUE(Faces({0, 0, 4}));

  AddMob({0, 0, 7});
  Summon();
  EXPECT_TRUE(Faces({0, 0, 7}));  // Through the nearer one.

  // The five enemies now average about (0, 6.9), which makes the one at (0, 7) the middle of the
  // group, though others are nearer or farther.
  AddMob({0, 0, 9});
  AddMob({2, 0, 7});
  AddMob({-2, 0, 7.5f});
  EXPECT_LT(Summon().z, 0);
  EXPECT_TRUE(Faces({0, 0, 7}));
}

TEST_F(CompanionsControllerTest, ItEntersAtTheBorderBesideTheFarthestEnemy) {
  Begin("ClosestToFarthestTarget");
  AddMob({-3, 0, 1});
  // This one is 7 away from the hero and the other only about 3.2, so it is the farthest.
  AddMob({7, 0, 0});
  const Vec3 position = Summon();
  // A viewport x of 1 is the right border of the screen, on the enemy's side and at its height.
  EXPECT_NEAR(camera->worldToViewport(position).x, 1, 0.001f);
  EXPECT_NEAR(position.z, 0, 0.01f);
  EXPECT_TRUE(Faces({7, 0, 0}));
}

TEST_F(CompanionsControllerTest, ItTakesTheNearestHideoutOnTheScreenThatItFitsInto) {
  // Large enough, but outside the screen, so it must never be chosen.
  AddHideout({0, 0, -12}).IsLarge = true;
  Hideout& far = AddHideout({-6, 0, 3});
  AddHideout({4, 0, 0});
  Begin("InHideout");

  companion->GetCharacterData()->Tags.Add("Large");
  // A large companion doesn't fit into the two hideouts on the screen, so there is no answer, and
  // it gets no leave to walk in hideouts either.
  EXPECT_FALSE(GetCompanions().TryGetSpawnHideout(*companion, {}));
  EXPECT_FALSE(MayWalkInHideouts(*companion));
  far.IsLarge = true;
  EXPECT_EQ(GetCompanions().TryGetSpawnHideout(*companion, {}), &far);
  // Finding a hideout also opens that kind of ground to the agent, which couldn't leave the place
  // otherwise.
  EXPECT_TRUE(MayWalkInHideouts(*companion));

  companion->GetCharacterData()->Tags.Remove("Large");
  // Without the tag both hideouts on the screen will do, and the one at distance 4 beats the one
  // at about 6.7.
  EXPECT_EQ(Summon(), (Vec3{4, 0, 0}));
  EXPECT_TRUE(Faces({}));
}

TEST_F(CompanionsControllerTest, OnlyOneMemberOfAPackComesOutOfAHideout) {
  AddHideout({4, 0, 0});
  Begin("BehindHero");
  PackBehaviour& pack =
      *AddMob({0, 0, 5}, R"("PackBehaviour": {"_packMemberCount": 2, "_timeBetweenSpawn": 0.1})")
           .GetPackBehaviour();
  pack.SummonPack();
  ASSERT_TRUE(SimulateUntil([&] { return pack.IsPackSummoned; }, 1));
  // The first member takes the hideout; the second has to appear somewhere else, although the
  // hideout is the same distance away.
  EXPECT_EQ(pack.GetPackMembers()[0]->LastSpawnPosition, (Vec3{4, 0, 0}));
  EXPECT_NE(pack.GetPackMembers()[1]->LastSpawnPosition, (Vec3{4, 0, 0}));
}

TEST_F(CompanionsControllerTest, TheFirstEnabledOverrideDecidesThePlace) {
  Begin("BehindHero");
  write("test/Overrides.json", R"({
    "/Asleep": {"position": [9, 0, 9], "CompanionSpawnOverride": {"_spawnOrientation": [-3, 0]}},
    "/First": {"position": [2, 5, 3], "CompanionSpawnOverride": {"_isEnabledOnAwake": true, "_spawnOrientation": [0, 0]}},
    "/Second": {"position": [7, 0, 7], "CompanionSpawnOverride": {"_isEnabledOnAwake": true}}})");
  SceneObject& overrides = instantiate(*AssetUse::of("test/Overrides.json").get<SceneObject>());
  // The override stands at a height of 5, but the companion is put on the ground below it. With an
  // orientation of zero it faces along positive z.
  EXPECT_EQ(Summon(), (Vec3{2, 0, 3}));
  EXPECT_TRUE(Faces({2, 0, 9}));

  overrides.findChild("First")->setActive(false);
  // The second override doesn't move up when the first is switched off; the place stays empty
  // until another one is switched on.
  EXPECT_FALSE(CompanionSpawnOverride::GetInstance());
  overrides.findChild("Asleep")->setActive(true);
  EXPECT_EQ(Summon(), (Vec3{9, 0, 9}));
  // The orientation is given as x and z and needn't have a length of 1: (-3, 0) simply means
  // towards negative x.
  EXPECT_TRUE(Faces({0, 0, 9}));
}

}  // namespace
}  // namespace Tessarin
