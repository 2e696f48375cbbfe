/*
 * Puts AI characters and companions into a simulated fight and checks their behaviour trees,
 * targets, effects and optional behaviours. A test writes its assets and content first, because a
 * character reads them when it is added, and then lets time pass with Simulate, SimulateUntil or
 * frames before it looks at the result. Many tests send the same object through several lives with
 * Despawn and Spawn, as whatever one life leaves behind would show in the next.
 */
#include "Data/Combat/EffectTagTemplate.h"
#include "Game/AI/Behaviours/ColliderOverrides.h"
#include "Game/AI/Behaviours/CompanionFormationBehaviour.h"
#include "Game/AI/Behaviours/EffectTagVisual.h"
#include "Game/AI/Behaviours/GroundTremorBehaviour.h"
#include "Game/AI/Behaviours/JumpImpactBehaviour.h"
#include "Game/AI/Behaviours/LightReactionBehaviour.h"
#include "Game/AI/Behaviours/PackBehaviour.h"
#include "Game/AI/Behaviours/PillarSpawnerBehaviour.h"
#include "Game/AI/Behaviours/ShootingBehaviour.h"
#include "Game/AI/Behaviours/SwarmBehaviour.h"
#include "Game/Combat/ActionModeAbilityData.h"
#include "Game/Combat/Attacks/AimedBallisticProjectile.h"
#include "Game/Combat/Attacks/PillarProjectile.h"
#include "Game/Missions/Room/LandmarksController.h"
#include "Game/Presentation/Widgets/SpeechBubble.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/NavAgent.h"
#include "engine/scene/Scenes.h"
#include "engine/trees/TreeRunner.h"
#include "support/FightTest.h"

namespace Tessarin {
namespace {

class AICharacterTest : public FightTest {
 protected:
  // The tree waits far longer than a test simulates, so it does not finish by itself. Its variable
  // Rage starts at 1, which is the base of the sums below.
  AICharacterTest() {
    write("test/Waiting.json",
          R"({"type": "BehaviorTree", "variables": {"AbilityId": "Text", "Rage": {"Int": 1}},
      "root": {"Wait": {"seconds": 100}}})");
  }
  static constexpr const char* kWaits = R"("AICharacter": {"_baseTree": "@test/Waiting"})";

  // Targeting stores what GetOwnTarget returns, not the character, so the two cannot be compared
  // directly.
  static bool Targets(const CharacterBase& character, const CharacterBase& target) {
    return character.GetTargetingBehaviour()->GetTarget() == target.GetOwnTarget();
  }
};

TEST_F(AICharacterTest, PlugsTheTreesOfItsAbilitiesUnderTheSelectorAndSharesEffectsWithThem) {
  content.Characters["Mob"].abilitiesArrayId = "Mob";
  for (const char* id : {"Plain", "Bite", "Spit"})
    content.Abilities["Mob"].abilities[id] = {.id = id, .type = "First", .aiWeight = 1};
  write("test/HeroAbilities.json", R"({"type": "AbilitiesTemplate", "Id": "Mob", "AbilityDatas": {
    "Plain": {}, "Bite": {"BehaviorTree": "@test/Waiting"}, "Spit": {"BehaviorTree": "@test/Waiting"}}})");
  write("test/Choosing.json", R"({"type": "BehaviorTree", "root": {"AbilitySelector": ["Wait"]}})");
  AICharacter& mob = AddMob({}, R"("AICharacter": {"_baseTree": "@test/Choosing"})");

  // Plain has no tree, so three abilities give two spawned trees. BehaviourTreeIndex counts these
  // trees and not the abilities.
  ASSERT_EQ(mob.GetSpawnedTrees().size(), 2);
  ASSERT_TRUE(mob.GetCurrentAbilityData());
  TreeInstance& running = *mob.GetSpawnedTrees()[mob.GetCurrentAbilityData()->BehaviourTreeIndex];
  EXPECT_TRUE(running.root()->isRunning());
  EXPECT_EQ(*running.variables().find<Text>("AbilityId"), mob.GetCurrentAbilityData()->Id);
  // Bite is excluded by name and Plain has no tree, which leaves Spit whatever the random choice
  // is. Repeating it makes a lucky hit unlikely.
  for (int pick = 0; pick < 5; ++pick)
    EXPECT_EQ(mob.GetRandomAbilityByWeight(false, "Bite", true)->Id, "Spit");

  // The effect is applied to the mob but has to reach the variables of the spawned tree. Its 2.5
  // counts as 2, so 1 becomes 3, and the end of the effect must take away the same 2 to get back
  // to 1.
  Apply({.EffectId = "Rage",
         .Mode = EffectMode::IncrementAIInt,
         .Cycles = 1,
         .Duration = 0.2f,
         .Value = 2.5f,
         .StringValue = "Rage"},
        mob);
  EXPECT_EQ(*running.variables().find<int>("Rage"), 3);
  Simulate(0.3f);
  EXPECT_EQ(*running.variables().find<int>("Rage"), 1);
}

TEST_F(AICharacterTest, AScriptedSequenceOnlyPausesItsTreeInEveryLife) {
  AICharacter& mob = AddMob({}, kWaits);
  const TreeRunner& tree = *mob.GetBehaviorTree();
  for (int life = 0; life < 2; ++life) {
    mob.SetIsControlledByScriptedSequence(true);
    // Pausing keeps the tasks active, so the tree can go on where it was; death, in contrast, ends
    // them.
    EXPECT_TRUE(tree.hasActiveTasks() && tree.isPaused());
    mob.SetIsControlledByScriptedSequence(false);
    EXPECT_TRUE(tree.hasActiveTasks() && !tree.isPaused());
    mob.Kill();
    EXPECT_FALSE(tree.hasActiveTasks());

    // The second round shows that a new life gets a running tree again, and full health: 100 less
    // 10 is 90.
    mob.Despawn();
    Spawn(mob, {});
    EXPECT_TRUE(Apply(Damage(10), mob));
    EXPECT_EQ(mob.GetHealth(), 90);
  }
}

TEST_F(AICharacterTest, ASubTreeMayReplaceAPlaceholderThatHoldsAnother) {
  // The outer placeholder holds another one. Filling the outer one replaces what it holds, so the
  // insertion has to cope with an inner placeholder that goes away in the process.
  write("test/Nested.json", R"({"type": "BehaviorTree", "root":
    {"SubTree": [{"SubTree": ["Wait"], "SubTreeToInsert": "@test/Waiting"}], "SubTreeToInsert": "@test/Waiting"}})");
  const AICharacter& mob = AddMob({}, R"("AICharacter": {"_baseTree": "@test/Nested"})");
  EXPECT_TRUE(mob.GetSpawnedTrees().at(0)->root()->isRunning());
}

TEST_F(AICharacterTest, ACompanionsVariablesKeepNothingOfTheEffectsOfAnEarlierSummon) {
  Companion& companion = AddCompanion(R"("Companion": {"_baseTree": "@test/Waiting"})");
  for (int summon = 0; summon < 2; ++summon) {
    // The effect comes before Spawn and has to count in the life that follows: 1 + 2 = 3. If
    // Despawn left the change in the variable, the second summon would show 5.
    Apply({.EffectId = "Rage",
           .Mode = EffectMode::IncrementAIInt,
           .Cycles = 1,
           .Duration = ActionModeEffectData::kInfiniteDuration,
           .Value = 2,
           .StringValue = "Rage"},
          companion);
    Spawn(companion, {});
    EXPECT_EQ(*companion.GetBehaviorTree()->variables().find<int>("Rage"), 3);
    companion.Despawn();
  }
}

TEST_F(AICharacterTest, AnEffectOnATreeVariableLeavesNoTraceInTheNextLife) {
  AICharacter& mob = AddMob({}, kWaits);
  Apply({.EffectId = "Rage",
         .Mode = EffectMode::IncrementAIInt,
         .Cycles = 1,
         .Duration = 60,
         .Value = 2,
         .StringValue = "Rage"},
        mob);
  // The effect would run for 60 seconds, so it is still active here and its regular end cannot be
  // what restores the variable.
  mob.Despawn();
  Spawn(mob, {});
  EXPECT_EQ(*mob.GetBehaviorTree()->variables().find<int>("Rage"), 1);
}

TEST_F(AICharacterTest, WhoComesBackHasTheStrengthThatHeWasLoadedWith) {
  content.Characters["Mob"].effectsArrayId = content.Characters["Companion"].effectsArrayId = "Armour";
  // A ratio of 1 on top of the normal one doubles the health from 100 to 200. The effect has no
  // end, so a life that did not clear it would add it to the next one and go beyond 200.
  content.Effects["Armour"].effects["Armour"] = {.effectId = "Armour",
                                                 .mode = "ModifyAttribute",
                                                 .cycles = 1,
                                                 .duration = -1,
                                                 .affectedAttribute = "MaxHealthRatio",
                                                 .effectValue = "1"};
  // The cast gives both pointers one type, which the braced list needs.
  for (AICharacter* each : {&AddMob({}), static_cast<AICharacter*>(&AddCompanion())}) {
    for (int life = 0; life < 3; ++life) {
      Spawn(*each, {});
      EXPECT_EQ(each->GetHealth(), 200);
      each->Despawn();
    }
  }
}

TEST_F(AICharacterTest, AChangeOfTargetMakesOnlyAnEnemyThinkAgain) {
  Companion& companion = AddCompanion();
  Spawn(companion, {});
  AICharacter& mob = AddMob({0, 0, 4});
  // There is no hero here, so the companion has to be a valid target or the mob would find nobody.
  companion.SetOwnTargetValidity(true);
  Tracked listener;
  std::string thinkers;
  mob.OnBehaviorTreeReevaluationRequested.add(&listener, [&] { thinkers += "mob"; });
  companion.OnBehaviorTreeReevaluationRequested.add(&listener, [&] { thinkers += "companion"; });
  EXPECT_TRUE(mob.FindTarget(TargetingRange::Detect, false));
  EXPECT_TRUE(companion.FindTarget(TargetingRange::Detect, false));
  // Both have found a target, but the companion must not ask its tree to decide again.
  EXPECT_EQ(thinkers, "mob");
}

TEST_F(AICharacterTest, NobodyAimsAtWhoIsGoneUntilItComesBack) {
  Hero& hero = AddHero({});
  Companion& companion = AddCompanion();
  Spawn(companion, {2, 0, 0});
  AICharacter& mob = AddMob({0, 0, 4});
  hero.GetShootingBehaviour()->PressShooting();
  // The mob leaves without dying, so the clearing of targets cannot depend on a death. The second
  // round shows that the same object can be aimed at again after its return.
  for (int life = 0; life < 2; ++life) {
    // The companion has to be told to search in both rounds, whereas the hero finds the mob in his
    // own updates.
    companion.FindTarget(TargetingRange::Detect, false);
    Simulate(0.1f);
    EXPECT_TRUE(Targets(hero, mob) && Targets(companion, mob));
    mob.Despawn();
    Simulate(0.1f);
    EXPECT_FALSE(hero.GetTargetingBehaviour()->HasTarget());
    EXPECT_FALSE(companion.GetTargetingBehaviour()->HasTarget());
    Spawn(mob, {0, 0, 4});
  }
}

TEST_F(AICharacterTest, WhoIsDespawnedInAScriptedSequenceComesBackAtFullSpeedAndSilent) {
  ShowWidgets();
  AICharacter& mob = AddMob({});
  mob.GetMovementBehaviour()->PauseMovement();
  mob.ActivateSpeechBubble("btn_OK", 5);
  // Makes sure that there is a bubble, as its absence later would otherwise prove nothing.
  ASSERT_TRUE(mob.object().findBelow<SpeechBubble>());
  mob.GetMovementBehaviour()->SetBaseSpeed(0.5f);
  // The sequence takes hold before the mob goes and lets go while it is away, so the release meets
  // a despawned character.
  mob.AddScriptedSequenceTaker();
  mob.Despawn();
  mob.RemoveScriptedSequenceTaker();
  Spawn(mob, {});
  EXPECT_FALSE(mob.object().findBelow<SpeechBubble>());
  mob.GetMovementBehaviour()->MoveToDestination({5, 0, 0});
  // At the old base speed of 0.5 the mob would cover half a unit in this second, and none at all
  // if it were still paused.
  EXPECT_TRUE(SimulateUntil([&] { return mob.transform().position().x > 1; }, 1));
}

TEST_F(AICharacterTest, TheEffectsOfAClipEndWithItsStateAlsoWhenTheCharacterGoes) {
  write("test/Glow.json", "{}");
  write(
      "test/Glowing.json",
      R"({"type": "FXEventData", "Data": {"VFXToTrigger": "test/Glow"}, "AreVFXDeletedOnStateChange": true})");
  write("test/Roar.json",
        R"({"type": "AnimationClip", "length": 0.6, "events": [{"time": 0, "object": "@test/Glowing"}]})");
  write("test/Clips.json", R"({"type": "AnimationTemplate", "Id": "Roarer",
    "ClipsByState": [{"ClipsType": "OptionalAction", "All": [{"Value": "test/Roar"}]}]})");
  const Ref<AICharacter> mob = &AddMob({}, R"("AnimationBehaviour": {"_animationTemplate": "@test/Clips"})");
  // The reference is tested first, because the last ending destroys the mob and its object can
  // then no longer be asked.
  const auto glows = [&] { return mob && mob->object().findChild("Glow(Clone)"); };

  // The clip lasts 0.6 seconds, so the first ending outlasts it while the other two cut it short.
  // Destruction has to come last, as there is no mob to spawn after it.
  const std::function<void()> endings[] = {[&] { Simulate(0.8f); }, [&] { mob->Despawn(); },
                                           [&] { mob->object().destroy(); }};
  for (const auto& end : endings) {
    if (!mob->IsActive()) Spawn(*mob, {});
    mob->GetAnimationBehaviour()->TriggerOptionalAction(AnimationClipSelector::Default);
    ASSERT_TRUE(SimulateUntil(glows, 0.5f));
    end();
    // Destroyed objects need a frame to disappear from the scene.
    frames();
    EXPECT_FALSE(glows());
  }
}

TEST_F(AICharacterTest, ALandingMarkStaysOnTheGroundAndGoesWithItsJumper) {
  write("test/Mark.json", R"({"AimedBallisticProjectileIndicator": {}})");
  AICharacter& mob = AddMob({}, R"("JumpImpactBehaviour": {"_attackIndicatorPrefab": "@test/Mark"})");
  JumpImpactBehaviour& jump = *mob.GetJumpImpactBehaviour();
  const Ref mark = jump.GetAttackIndicatorInstance();
  EXPECT_FALSE(mark->object().active());

  // The mark is placed in the world: the jumper warps away afterwards, and the mark must not move
  // along with him.
  jump.ShowLandingAtPosition({3, 0, 3});
  mob.GetMovementBehaviour()->Warp({1, 0, 1});
  EXPECT_TRUE(mark->object().active());
  EXPECT_EQ(mark->transform().position(), (Vec3{3, 0, 3}));
  mob.Despawn();
  EXPECT_FALSE(mark->object().active());
  mob.object().destroy();
  // The mark goes as a consequence of the mob's destruction, so it gets more than one frame for
  // that.
  frames(2);
  EXPECT_FALSE(mark);
}

TEST_F(AICharacterTest, FindsTargetsInItsConeOrAroundThoseItProtects) {
  AddWall({0, 1, 2}, {3, 2, 0.5f});
  Hero& hero = AddHero({0, 0, 4});
  AICharacter& behindWall = AddMob({});
  EXPECT_FALSE(behindWall.FindTarget(TargetingRange::Detect, /*useLineOfSight=*/true));
  EXPECT_TRUE(behindWall.FindTarget(TargetingRange::Detect, /*useLineOfSight=*/false));
  // The target was accepted without a line of sight, but the wall at z = 2 still stands between
  // the two.
  EXPECT_FALSE(behindWall.IsExposedToTarget());

  // Stands at z = 7 and looks along +z, so the hero at z = 4 is behind it and outside its cone.
  AICharacter& lookingAway = AddMob({0, 0, 7}, R"("AICharacter": {"_detectionMaxDegreeAngle": 60})");
  EXPECT_FALSE(lookingAway.FindTarget(TargetingRange::Detect, false));
  // The hero is 4 units from the protected mob and so within the radius of 5. That is enough,
  // whatever the protector itself can see.
  lookingAway.SetAsProtectorOf(&behindWall, 5);
  lookingAway.FindTarget(TargetingRange::Detect, false);
  EXPECT_TRUE(Targets(lookingAway, hero));

  lookingAway.SetIsAlerted(true);
  hero.Kill();
  EXPECT_FALSE(lookingAway.GetTargetingBehaviour()->HasTarget());
  // Losing the target through death also takes back the alert that was set before.
  EXPECT_TRUE(lookingAway.IsUnaware());
}

TEST_F(AICharacterTest, AggroMovesToTheBiggerThreatUnlessTheTargetWasPassedOn) {
  content.Characters["Companion"].threat = 5;
  Hero& hero = AddHero({0, 0, 4});
  Companion& tank = AddCompanion();
  Spawn(tank, {0, 0, -5});
  tank.SetOwnTargetValidity(true);
  AICharacter& mob = AddMob({}, R"("AggroBehaviour": {})");
  Simulate(0.2f);
  // Aggro does not find a first target; it changes an existing one.
  EXPECT_FALSE(mob.GetTargetingBehaviour()->HasTarget());

  // A broadcast target is left alone although the tank's threat is higher. Once the same target
  // counts as gained by an attack, the threats are compared and the tank wins.
  mob.GetTargetingBehaviour()->SetTarget(&hero.transform(), TargetAcquisitionType::Broadcast);
  Simulate(0.2f);
  EXPECT_TRUE(Targets(mob, hero));
  mob.GetTargetingBehaviour()->SetTargetAcquisitionType(TargetAcquisitionType::Attack);
  Simulate(0.1f);
  EXPECT_TRUE(Targets(mob, tank));
}

TEST_F(AICharacterTest, FleesAlongAWallThatBlocksTheWayBack) {
  // The target is at z = 12, so the straight way out leads further along z. Nearly all of the 5
  // units in x mean that the mob gives way sideways instead of stopping short.
  const Vec3 goal = AddMob({0, 0, 14}).FurthestReachablePositionFromTarget({0, 0, 12}, 5);
  EXPECT_GT(std::abs(goal.x), 4.5f);
}

TEST_F(AICharacterTest, ItsSpotInCoverIsFreedByAPushByTheCoversEndAndByItsOwn) {
  auto made = std::make_unique<SceneObject>("Crates");
  Cover& cover = made->add<Cover>();
  CoverArea& area = made->addChild("Spot").add<CoverArea>();
  made->validate();
  Scenes::active().add(std::move(made));
  const LandmarksController landmarks(std::vector<Ref<Landmark>>{&cover});
  AICharacter& mob = AddMob({});

  // Death comes last, because the mob has to be alive to take the spot again in the rounds before.
  const std::function<void()> endings[] = {[&] { mob.StartPush({1, 0}, 2, 0.1f); }, [&] { cover.Trigger(); },
                                           [&] { mob.Kill(); }};
  for (const auto& end : endings) {
    // Occupying the area and telling the mob about it are separate steps. The mob can free the
    // spot later because it knows both the cover and the area.
    area.Occupy();
    mob.SetCurrentCover(&cover);
    mob.SetCurrentCoverArea(&area);
    EXPECT_FALSE(cover.GetClosestAreaFromPoint({}));
    EXPECT_EQ(cover.GetClosestAreaFromPoint({}, {.IgnoreOccupiedAreas = true}), &area);
    end();
    EXPECT_FALSE(cover.AreAllAreasOccupied());
  }
  // The triggered cover has left this list, although its area could still be occupied in the round
  // after that.
  EXPECT_TRUE(landmarks.GetCovers().empty());
}

TEST_F(AICharacterTest, ColliderOverridesTakeTheLayerOfTheirOwnersSide) {
  const std::string parts = R"(
    "/Charge": {"Body": {}, "SphereCollider": {}, "Target": {}, "ChargeColliderOverride": {}},
    "/Hide": {"Body": {}, "SphereCollider": {"trigger": true}, "Target": {}, "HideoutColliderOverride": {}},
    "/Break": {"Body": {}, "SphereCollider": {}, "Target": {}, "BreakableColliderOverride": {}})";
  Companion& companion = AddCompanion(parts);
  Spawn(companion, {5, 0, 0});
  // The numbers are the layers of the charge and hideout colliders. They depend on the side, while
  // the breakable one is on layer 20 for both.
  const std::tuple<AICharacter*, int, int> cases[] = {{&AddMob({}, parts), 16, 10}, {&companion, 15, 17}};
  for (const auto& [character, chargeLayer, hideoutLayer] : cases) {
    const ChargeColliderOverride& charge = *character->GetChargeColliderOverride();
    EXPECT_EQ(charge.object().layer(), chargeLayer);
    EXPECT_EQ(charge.GetProjectileOwner(), &character->object());
    EXPECT_FALSE(charge.object().activeSelf());
    EXPECT_EQ(character->GetHideoutColliderOverride()->object().layer(), hideoutLayer);
    EXPECT_EQ(character->GetBreakableColliderOverride()->object().layer(), 20);
  }
}

TEST_F(AICharacterTest, CompanionsTakeTheClosestFreeAreaOfTheirKindOrElseAnother) {
  const CompanionFormationBehaviour& formation = *AddHero({}).GetCompanionFormationBehaviour();
  const NavAgent& agent = *AddMob({-5, 0, 0}).GetMovementBehaviour()->GetAgent();
  std::string taken;
  // Marking the area as occupied is what ends the loop: the search returns null as soon as none is
  // free.
  while (auto* area = formation.GetClosestUnoccupiedFormationArea(agent, CompanionFormationType::Defense)) {
    EXPECT_LE(distanceBetween(*area->TryGetReachablePositionInArea(agent, 4), area->transform().position()),
              1);
    area->IsOccupied = true;
    taken += area->object().name() + " ";
  }
  // Fixes the order in which the areas are given out, beyond the fact that all five get their
  // turn.
  EXPECT_EQ(taken, "BehindLeft BehindRight Right Left Ahead ");
}

TEST_F(AICharacterTest, FlinchesEverShorterAtEffectsThatAreReportedAsNew) {
  AICharacter& mob =
      AddMob({}, std::string(kWaits) + R"(, "LightReactionBehaviour": {"BaseDurationInSeconds": 0.39})");
  // Reports the effect straight to the controller and counts steps of 0.1 seconds until the flinch
  // is over. The limit of 20 keeps a flinch that never ends from hanging the test.
  const auto framesOfFlinch = [&](bool isNew) {
    mob.GetEffectsController()->OnEffectApplied(
        std::make_shared<ActionModeEffectData>(ActionModeEffectData{.Result = {.DamageDealt = 1}}), isNew);
    int count = 0;
    for (; mob.GetLightReactionBehaviour()->IsLightReacting() && count < 20; ++count) {
      EXPECT_TRUE(mob.GetBehaviorTree()->isPaused());
      frames(1, 0.1);
    }
    return count;
  };
  EXPECT_EQ(framesOfFlinch(false), 0);
  // The counts fit a duration that halves: 0.39 seconds take 4 steps, 0.195 take 2 and 0.0975 take
  // 1. After that there is no flinch at all, until a pause of 1.5 seconds brings back the full
  // length.
  for (const int count : {4, 2, 1, 0}) EXPECT_EQ(framesOfFlinch(true), count);
  EXPECT_FALSE(mob.GetBehaviorTree()->isPaused());
  EXPECT_EQ(mob.GetAnimationBehaviour()->GetAnimator()->speed, 1);
  Simulate(1.5f);
  EXPECT_EQ(framesOfFlinch(true), 4);
}

TEST_F(AICharacterTest, TheLooksOfSeveralTagsTakeTurns) {
  write("test/EffectTags.json", R"({"type": "EffectTagDatabase", "_templates": ["@test/Wet", "@test/Hot"]})");
  write("test/Glow.json", "{}");
  for (const std::string tag : {"Wet", "Hot"})
    write("test/" + tag + ".json", R"({"type": "EffectTagTemplate", "Id": ")" + tag +
                                       R"(", "FXDatas": [{"VFXToTrigger": "test/Glow"}]})");
  AICharacter& mob = AddMob({});
  Apply(Tag("Wet", 2), mob);
  Apply(Tag("Hot", 1), mob);

  std::string shown;
  const EffectTagTemplate* last = nullptr;
  for (int frame = 0; frame < 45; ++frame) {
    frames(1);
    const EffectTagTemplate* now = mob.GetEffectTagVisual()->GetDisplayedEffectTagTemplate();
    // exchange returns the previous template, so a word is added on a change and not on each
    // frame; "-" stands for a gap without any look.
    if (std::exchange(last, now) != now) shown += (now ? now->Id : "-") + " ";
  }
  // Hot lasts 1 second and Wet 2, so Wet gets a second turn. The looks are separated by gaps, and
  // the last one takes its visual with it.
  EXPECT_EQ(shown, "Wet - Hot - Wet - ");
  EXPECT_FALSE(mob.object().findChild("Glow(Clone)"));
}

TEST_F(AICharacterTest, ATremorSlowsAndCripplesWhoeverStandsOnIt) {
  Hero& hero = AddHero({0.3f, 0, 0});
  write("test/TremorBody.json", R"({"layer": 16, "Body": {}, "SphereCollider": {"radius": 1, "trigger": true},
    "InterlockingGroundTremor": {}})");
  write("test/Tremor.json",
        R"({"type": "ProjectileTemplate", "Id": "Tremor", "ProjectileAssetReference": "test/TremorBody"})");
  GroundTremorBehaviour& tremors =
      *AddMob({}, R"("GroundTremorBehaviour": {"_groundTremorTemplates": ["@test/Tremor"]})")
           .GetGroundTremorBehaviour();
  tremors.Initialize();  // A second time changes nothing.
  Simulate(0.2f);
  tremors.SpawnBarrierUnit();
  // The hero stands 0.3 units from the mob and thus inside the tremor's radius of 1, but the
  // contact is reported only as the simulation goes on.
  ASSERT_TRUE(SimulateUntil([&] { return hero.HasTag("Cripple"); }, 0.3f));
  EXPECT_EQ(hero.GetMovementBehaviour()->GetBaseSpeed(), 2);
}

TEST_F(AICharacterTest, PillarsRiseFromACrackOneAfterTheOtherAndGiveTheirAnchorsBack) {
  write("test/Crack.json", "{}");
  // Minimum and maximum lifetime are equal, which takes chance out of the timing that is checked
  // below.
  write("test/PillarBody.json", R"({"Body": {}, "SphereCollider": {"trigger": true}, "PillarProjectile":
    {"_pillars": ["#Rock"], "_groundRuptureVisualPrefab": "@test/Crack", "_minLifetime": 1.5, "_maxLifetime": 1.5},
    "/Rock": {"Pillar": {}}})");
  write("test/Pillar.json",
        R"({"type": "ProjectileTemplate", "Id": "Pillar", "ProjectileAssetReference": "test/PillarBody"})");
  Hero& hero = AddHero({0, 0, -8});
  AICharacter& mob =
      AddMob({}, R"("/A": {"position": [5, 0, 5]}, "/B": {"position": [-5, 0, 5]}, "PillarSpawnerBehaviour":
    {"_pillarTemplates": ["@test/Pillar"], "_spawnAnchors": ["#A", "#B"], "_foreshadowTimePerPillar": 0.2})");
  const auto standingAfter = [&](float seconds) {
    Simulate(seconds);
    std::size_t count = 0;
    for (const SceneObject* root : Scenes::active().roots()) count += root->findAllBelow<Pillar>().size();
    return count;
  };
  // A crack that is switched off does not count, even if its object remains in the scene.
  const auto countCracks = [] {
    return std::ranges::count_if(Scenes::active().roots(), [](const SceneObject* root) {
      return root->name() == "Crack(Clone)" && root->active();
    });
  };
  Simulate(0.2f);
  mob.GetPillarSpawnerBehaviour()->ActivateMultiplePillars(1, 0);
  EXPECT_EQ(standingAfter(0.3f), 0) << "it has no target";

  mob.EvaluateSettingAttackerAsTarget(hero);
  // Two rounds, because the second can raise its pillars only if the first has given both anchors
  // back.
  for (int round = 0; round < 2; ++round) {
    mob.GetPillarSpawnerBehaviour()->ActivateMultiplePillars(3, 0.4f);
    EXPECT_EQ(standingAfter(0.1f), 0);
    EXPECT_EQ(countCracks(), 1) << "it warns of the first";
    // 0.3 seconds have passed since the start, and the 0.2 seconds of warning are over for the
    // first pillar alone.
    EXPECT_EQ(standingAfter(0.2f), 1);
    EXPECT_EQ(standingAfter(0.9f), 2) << "there are only two anchors";
    mob.GetPillarSpawnerBehaviour()->FracturePillars();
    EXPECT_EQ(standingAfter(1.7f) + countCracks(), 0);
  }
}

TEST_F(AICharacterTest, APackOfWeakerCopiesCanBeSummonedAgainOnceItIsGone) {
  Hero& hero = AddHero({});
  AICharacter& leader = AddMob(
      {0, 0, 5},
      R"("PackBehaviour": {"_packMemberCount": 2, "_timeBetweenSpawn": 0.1, "_areMultipleSpawnsAllowed": true})");
  PackBehaviour& pack = *leader.GetPackBehaviour();
  leader.EvaluateSettingAttackerAsTarget(hero);
  for (int round = 0; round < 2; ++round) {
    pack.SummonPack(5);
    // The members appear one after the other, so the pack is complete only after a while.
    ASSERT_TRUE(SimulateUntil([&] { return pack.IsPackSummoned; }, 1));
    ASSERT_EQ(pack.GetPackMembers().size(), 2);
    for (const Ref<AICharacter>& member : pack.GetPackMembers()) {
      EXPECT_TRUE(member->IsAlive() && Targets(*member, hero));
      // A quarter of the usual 100.
      EXPECT_EQ(member->GetHealth(), 25);
      // The member goes by despawning, and the damage that follows finds it gone already. It must
      // not be counted as lost twice, or the pack would not be ready for the next summon.
      member->Despawn();
      Apply(Damage(100), *member);  // A shot that was on its way.
    }
    EXPECT_FALSE(pack.IsPackSummoned);
  }
  EXPECT_FALSE(log.contains("routine")) << "nobody sees them fall";
}

TEST_F(AICharacterTest, ASwarmHasNoMoreMembersThanPlacesAndAttacksInTurns) {
  Hero& hero = AddHero({});
  // The waiting times have no range, so the order of attacks depends on the number of members and
  // places and not on chance.
  AICharacter& leader =
      AddMob({0, 0, 8}, R"("PackBehaviour": {"_packMemberCount": 4, "_timeBetweenSpawn": 0}, "SwarmBehaviour":
    {"_minTimeToStartAttacks": 0, "_maxTimeToStartAttacks": 0, "_minTimeBetweenAttacks": 0.2, "_maxTimeBetweenAttacks": 0.2})");
  SwarmBehaviour& swarm = *leader.GetSwarmBehaviour();
  leader.EvaluateSettingAttackerAsTarget(hero);
  swarm.PrepareSwarm(3);
  ASSERT_EQ(swarm.SwarmAttacks.size(), 3);
  leader.GetPackBehaviour()->SummonPack();
  Simulate(0.3f);

  // auto makes a copy, so the list stays usable after the leader has died.
  const auto members = leader.GetPackBehaviour()->GetPackMembers();
  // Four members were summoned for three places; the one left over does not stay alive.
  EXPECT_FALSE(members[3]->IsAlive());
  swarm.StartSwarm();
  Simulate(0.3f);
  // Member 2 is ready while member 1 still waits, so the turns do not follow the order of the
  // list.
  EXPECT_TRUE(members[2]->GetSwarmBehaviour()->IsAttackReady);
  EXPECT_FALSE(members[1]->GetSwarmBehaviour()->IsAttackReady);
  leader.Kill();
  EXPECT_TRUE(members[0]->GetSwarmBehaviour()->IsSwarmCanceled);
}

}  // namespace
}  // namespace Tessarin
