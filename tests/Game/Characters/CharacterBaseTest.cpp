/*
 * Follows characters through spawning, wounds, death and return, and looks at their materials and
 * speech along the way. A test changes the content tables first, since a character is built from
 * them when it is added, and then lets damage and simulated time do their work. Events append
 * words to one string, so a single comparison checks what happened, how often and in what order.
 * The companion tests share this fixture, while the boss test needs no more than FightTest.
 */
#include "Game/Characters/CharacterVisual.h"
#include "Game/Missions/BarksController.h"
#include "Game/Presentation/Widgets/SpeechBubble.h"
#include "engine/assets/AssetUse.h"
#include "engine/physics/Collider.h"
#include "engine/rendering/Renderer.h"
#include "engine/rendering/SeenThrough.h"
#include "engine/scene/Instantiate.h"
#include "support/FightTest.h"

namespace Tessarin {
namespace {

class CharacterBaseTest : public FightTest {
 protected:
  // Appends the word whenever the event fires. The pointer itself is captured, so the word must
  // live as long as the subscription, which string literals do.
  void Note(Event<>& event, const char* word) {
    event.add(&listener, [this, word] { story += word; });
  }
  Tracked listener;
  std::string story;
};

TEST_F(CharacterBaseTest, IsInvincibleWhileItSpawnsAndActiveOnlyOnceItsSetUpIsCompleted) {
  // The character is loaded without being spawned, so the test can hold back its set-up and look
  // in while the spawning is still under way.
  auto& mob = dynamic_cast<AICharacter&>(
      Load("characters/shared/BaseEnemy", {.CharacterId = "Mob", .Faction = Faction::Mob}));
  mob.IsSetupCompleted = false;
  const Task<> spawning = mob.SpawnAsync(Vec3{2, 0, 2});
  Simulate(0.2f);
  EXPECT_EQ(mob.GetAnimationBehaviour()->GetCurrentStateName(), "Spawn");
  // The hit falls into the spawn animation and has to leave the health at its full 100.
  Apply(Damage(10), mob);
  EXPECT_EQ(mob.GetHealth(), 100);

  Simulate(0.3f);
  EXPECT_TRUE(spawning.done());
  // Spawning is over, but the character has to wait for the flag as well. Setting it is enough to
  // make it active within the next 0.1.
  EXPECT_FALSE(mob.IsActive());
  mob.IsSetupCompleted = true;
  Simulate(0.1f);
  EXPECT_TRUE(mob.IsAlive() && mob.IsUnaware());
  EXPECT_FALSE(mob.GetCharacterData()->IsInvincible());
}

TEST_F(CharacterBaseTest, AKillingHitIsToldInOrderAndOnlyAHumanSinksAway) {
  Hero& hero = AddHero({});
  content.Characters["Mob"].tags = {"Human"};
  // The mob is going to be destroyed during the test. A Ref turns false then, where a plain
  // reference would dangle.
  const Ref<AICharacter> mob = &AddMob({0, 0, 4});
  mob->OnHealthChanged.add(&listener, [this](const HealthChangeEventData&) { story += "health "; });
  mob->OnKilled.add(&listener, [this](DamageableBase&) { story += "killed "; });
  mob->OnKnockedOut.add(&listener, [&](CharacterBase&, const ActionModeCharacterData* attacker) {
    story += "by " + attacker->CharacterId + " ";
  });
  Note(mob->GetAnimationBehaviour()->OnKnockedOutCompleted, "fallen");

  Apply(Damage(150), *mob, &hero);
  EXPECT_FALSE(Apply(Damage(1), *mob)) << "the dead take no effects";
  // The hero dies at almost the same moment, and the test gives him no Human tag. By the time the
  // mob has gone he has had as long to sink, yet has to stay at height 0.
  hero.Kill();
  EXPECT_TRUE(SimulateUntil([&] { return !mob; }, 2));
  // Listeners hear of the kill before the change of health, then who did it, and last that the
  // fall is over.
  EXPECT_EQ(story, "killed health by Hero fallen");
  EXPECT_EQ(hero.GetAnimationBehaviour()->GetCurrentStateName(), "KnockedOut");
  EXPECT_EQ(hero.transform().position().y, 0);
}

TEST_F(CharacterBaseTest, ACriticalHitStaggersForAsLongAsItsClip) {
  // The effect would last for 5, but the stagger has to be over within 0.4, so the length comes
  // from the animation and not from here.
  content.Effects["Crit_React_Effects"].effects["Crit_React_Effects_01"] = {.effectId = "CritReact",
                                                                            .mode = "AddTag",
                                                                            .maxStack = 1,
                                                                            .cycles = 1,
                                                                            .duration = 5,
                                                                            .effectValue = "CritReact"};
  // Odds of 1 leave nothing to chance, so the hero's blow is critical. They belong to him, which
  // is why he is passed as the attacker below.
  content.Characters["Hero"].criticalOdds = content.Characters["Hero"].criticalDamageRatio = 1;
  Hero& hero = AddHero({});
  AICharacter& mob = AddMob({0, 0, 4});
  Note(mob.OnCriticallyHitReactionBegin, "begin ");
  Note(mob.OnCriticallyHitReactionEnd, "end");

  const ActionModeEffectData blow{
      .EffectId = "Blow", .Mode = EffectMode::AttackDamage, .AttackDamageCoefficient = 1};
  Apply(blow, mob, &hero);
  Simulate(0.2f);
  EXPECT_TRUE(mob.IsIncapacitated());
  EXPECT_EQ(mob.GetAnimationBehaviour()->GetCurrentStateName(), "Interrupted");
  Simulate(0.2f);
  EXPECT_EQ(story, "begin end");

  // A character that takes part in a scripted sequence gets the same blow but must not stagger.
  mob.AddScriptedSequenceTaker();
  Apply(blow, mob, &hero);
  EXPECT_FALSE(mob.IsCriticallyHit()) << "he would stagger for as long as he has to act";
}

TEST_F(CharacterBaseTest, AHeroWhoIsToBeEvacuatedStopsAtTheFloor) {
  Hero& hero = AddHero({});
  hero.IsEvacuatedByHelicopter = true;
  // The first hit of 98 must not bring him down to this floor. The next 50 would take him below
  // it, so he is held there alive and the evacuation starts.
  hero.GetCharacterData()->LowestReachableHealth = 1;
  Note(hero.OnEvacuationStarted, "evacuated");
  Apply(Damage(98), hero);
  EXPECT_EQ(story, "");
  Apply(Damage(50), hero);
  EXPECT_EQ(story, "evacuated");
  EXPECT_TRUE(hero.IsAlive());
}

TEST_F(CharacterBaseTest, OnlyEnemiesCountAsOutOfThePicture) {
  Hero& hero = AddHero({0, 0, -14});
  AICharacter& mob = AddMob({0, 0, -13});
  // The hero stands even farther out than the mob and still counts as visible, so his flag can't
  // come from the camera alone.
  EXPECT_TRUE(hero.IsVisibleInCamera);
  EXPECT_FALSE(mob.IsVisibleInCamera);
  mob.GetMovementBehaviour()->Warp({});
  // The flag is brought up to date as time passes, not by the warp itself.
  Simulate(0.1f);
  EXPECT_TRUE(mob.IsVisibleInCamera);
}

TEST_F(CharacterBaseTest, EachCharacterHasMaterialsOfItsOwnThatFollowItsState) {
  // The model, its hat and both characters name the same material file, so whatever differs below
  // must come from copies.
  write("test/Skin.json", R"({"type": "Material", "colors": {"_HiddenColor": {"r": 0}}})");
  const std::string model =
      R"("/Model": {"SeenThrough": {}, "Renderer": {"materials": ["@test/Skin"]},
                  "/Hat": {"Renderer": {"materials": ["@test/Skin"]}}})";
  const CharacterVisual& hero = *AddHero({}, model).GetCharacterVisual();
  AICharacter& mob = AddMob({0, 0, 4}, model);
  CharacterVisual& visual = *mob.GetCharacterVisual();
  // Two renderers with the same material share one copy within a character, so a change reaches
  // the model and the hat together.
  ASSERT_EQ(visual.GetInstantiatedMaterials().size(), 1);
  const Material& skin = *visual.GetInstantiatedMaterials()[0];
  // The mob gets the red part of the colour and the hero the blue one. If they shared a material,
  // the later of the two would have coloured both.
  EXPECT_EQ(skin.vector("_HiddenColor").x, 3);
  EXPECT_EQ(hero.GetInstantiatedMaterials()[0]->vector("_HiddenColor").z, 3);
  const SeenThrough& silhouette = *mob.object().findBelow<SeenThrough>();
  EXPECT_TRUE(silhouette.enabled());
  EXPECT_EQ(silhouette.color.r, 1);
  EXPECT_EQ(hero.object().findBelow<SeenThrough>()->color.b, 1);

  mob.SetModelVisibility({.RenderMode = RenderMode::Invisible});
  EXPECT_FALSE(visual.AreVisualRenderersActive());
  // The override starts while the model is hidden and must still hold once it is shown again. It
  // lifts the queue from 2500 to 2501 and switches the silhouette off until it is disabled.
  visual.ActivateShaderOverride(CharacterVisual::ShaderType::Base, /*keepVisualQueueOverUI=*/true);
  mob.SetModelVisibility({});
  EXPECT_EQ(skin.renderQueue(), 2501);
  EXPECT_FALSE(silhouette.enabled());
  visual.DisableShaderOverride();
  EXPECT_EQ(skin.renderQueue(), 2500);
  EXPECT_TRUE(silhouette.enabled());
  mob.Kill();
  // Death lowers the queue to 2000 and ends the silhouette, although no override is active any
  // more.
  EXPECT_EQ(skin.renderQueue(), 2000);
  EXPECT_FALSE(silhouette.enabled());
}

TEST_F(CharacterBaseTest, BarksAreFoundByIdByListAndByCharacter) {
  // Rare gets no weight, so a random choice has to come out as Common, while asking by id finds
  // Rare all the same.
  content.Barks["Taunts"].values = {{"Rare", {.barkId = "Rare"}},
                                    {"Common", {.barkId = "Common", .weight = 1}}};
  content.Characters["Mob"].barksArrayId = "Taunts";
  const BarksController barks(content);
  const auto said = [&](PlayBarkData data, const char* character) -> std::string {
    const Bark* bark = barks.TryGetBark(data, character);
    return bark ? bark->barkId : "nothing";
  };
  using enum PlayBarkData::BarkMode;
  EXPECT_EQ(said({SpecificBarkId, "Rare"}, "Hero"), "Rare");
  // A list given by name is used whoever speaks. The next two lines leave it out, so the speaker's
  // own list decides, and the hero has none.
  EXPECT_EQ(said({RandomlyChosenFromBarksArrayId, "Taunts"}, "Hero"), "Common");
  EXPECT_EQ(said({RandomlyChosenFromCharacterBarks}, "Mob"), "Common");
  EXPECT_EQ(said({RandomlyChosenFromCharacterBarks}, "Hero"), "nothing");
}

TEST_F(CharacterBaseTest, ABarkEndsInItsOwnTimeAndNotInThatOfTheOneBefore) {
  content.Barks["Taunts"].values = {
      {"Hey", {.barkId = "Hey", .duration = 0.3f, .localizationKeyId = "btn_OK"}}};
  ShowWidgets();
  AICharacter& mob = AddMob({});
  // The barks start at 0 and 0.2 and last 0.3 each. The second check comes at 0.4, when the first
  // bark would have ended, and the bubble must still be there. It may go at 0.5 and has to be gone
  // at 0.6.
  for (int bark = 0; bark < 2; ++bark) {
    mob.PlayBark({PlayBarkData::BarkMode::SpecificBarkId, "Hey"});
    Simulate(0.2f);
    EXPECT_TRUE(mob.object().findBelow<SpeechBubble>());
  }
  Simulate(0.2f);
  EXPECT_FALSE(mob.object().findBelow<SpeechBubble>());
}

TEST_F(CharacterBaseTest, ATutorialLineIsSaidOnlyByTheHeroAndOnlyOnceUnlessItMayRepeat) {
  ShowWidgets();
  Hero& hero = AddHero({});
  AICharacter& mob = AddMob({0, 0, 3});
  for (const bool mayRepeat : {false, true}) {
    const std::string key = mayRepeat ? "test/Always.json" : "test/Once.json";
    write(key, std::string(R"({"layer": 13, "position": [5, 1, 0], "BoxCollider": {"trigger": true},
      "FTUEHeroSpeechBubbleTrigger": {"_bubbleLocKey": "btn_OK", "_canTriggerMultipleTimes": )") +
                   (mayRepeat ? "true}}" : "false}}"));
    const AssetUse file = AssetUse::of(key);
    const Collider& zone = instantiate(*file.get<Collider>());
    // Walks a visitor into the zone and back, and tells whether the hero speaks afterwards. The
    // old bubble is removed first so that it can't count for this visit.
    const auto speaksAfterVisitOf = [&](CharacterBase& visitor) {
      hero.DeactivateSpeechBubble();
      // Both places are worked out before the first warp, so the second is where the visitor stood
      // before and not the zone.
      for (const Vec3 place : {Vec3{5, 0, 0}, visitor.transform().position()}) {
        visitor.GetMovementBehaviour()->Warp(place);
        Simulate(0.1f);
      }
      return hero.object().findBelow<SpeechBubble>() != nullptr;
    };
    // The mob goes first on purpose: its visit must neither make the hero speak nor use up a line
    // that can be said once.
    EXPECT_FALSE(speaksAfterVisitOf(mob));
    EXPECT_TRUE(speaksAfterVisitOf(hero));
    EXPECT_EQ(speaksAfterVisitOf(hero), mayRepeat);
    // The next round puts its zone in the same place, so the old one has to be gone by then.
    zone.object().destroy();
    frames();
  }
}

using CompanionTest = CharacterBaseTest;

TEST_F(CompanionTest, LeavesInsteadOfBeingKnockedOutAndComesBackWhole) {
  // The negative regeneration drains the companion without a hit, so it comes to its end by itself
  // within the 0.7 of each round.
  content.Characters["Companion"].healthRegenFromValue = -200;
  AddHero({});
  Companion& companion = AddCompanion();
  // Adding a companion doesn't bring it to life. That takes the Spawn in the loop.
  EXPECT_FALSE(companion.IsAlive());
  Note(companion.OnLeavingScreen, "leaves ");
  companion.OnKnockedOut.add(&listener,
                             [this](CharacterBase&, const ActionModeCharacterData*) { story += "out "; });

  // The story grows over both lives: one departure after the first, two after the second. A
  // knock-out would add "out " and spoil the comparison.
  for (const char* expected : {"leaves ", "leaves leaves "}) {
    Spawn(companion, {2, 0, 0});
    EXPECT_TRUE(companion.IsAlive());
    Simulate(0.7f);
    EXPECT_EQ(story, expected);
    // A companion whose health has run out must still be able to walk, or it couldn't leave.
    EXPECT_TRUE(companion.GetMovementBehaviour()->MoveToDestination({8, 0, 0}));
    companion.Despawn();
  }
}

TEST_F(CompanionTest, TurnsOnlyOnAttackersWhoAreOnTheScreen) {
  Companion& companion = AddCompanion();
  Spawn(companion, {});
  // This attacker stands outside the picture and must be ignored. The next one, at z 4, is in view
  // and becomes the target.
  companion.EvaluateSettingAttackerAsTarget(AddMob({0, 0, -14}));
  EXPECT_FALSE(companion.GetTargetingBehaviour()->HasTarget());
  companion.EvaluateSettingAttackerAsTarget(AddMob({0, 0, 4}));
  EXPECT_TRUE(companion.GetTargetingBehaviour()->HasTarget());
}

using BossCharacterTest = FightTest;

TEST_F(BossCharacterTest, StopsAtItsFloorAndComesBackStronger) {
  // The ratio of 1 doubles the maximum health from 100 to 200, so the floor of 25 percent lies at
  // 50 and not at 25.
  content.Characters["Boss"].effectsArrayId = "Armour";
  content.Effects["Armour"].effects["Armour"] = {.effectId = "Armour",
                                                 .mode = "ModifyAttribute",
                                                 .cycles = 1,
                                                 .duration = -1,
                                                 .affectedAttribute = "MaxHealthRatio",
                                                 .effectValue = "1"};
  content.Effects["Rage"].effects["Rage"] = {.effectId = "Rage",
                                             .mode = "ModifyAttribute",
                                             .maxStack = 9,
                                             .cycles = 1,
                                             .duration = -1,
                                             .affectedAttribute = "Attack",
                                             .effectValue = "5"};
  // The power-up comes at level 1 and, by the repeat, at level 2, where it ends. It is persistent,
  // so attack grows by 5 to 25, then to 30, and stays there at level 3.
  const BossFight fight{.bossLowestHealthPercentage = 25,
                        .powerUps = {{.bossLoopConditions = {.start = 1, .repeat = 1, .end = 2},
                                      .oddsPercentage = 100,
                                      .isPersistent = true,
                                      .effectsArrayId = "Rage"}}};
  BossCharacter& boss = AddBoss({}, fight);
  Apply(Damage(500), boss);
  EXPECT_EQ(boss.GetHealth(), 50);

  for (const int attack : {25, 30, 30}) {
    boss.Despawn();
    // The level has to rise before Spawn, which brings the power-ups of the new level into force.
    ++boss.PowerUpLevel;
    Spawn(boss, {});
    EXPECT_EQ(boss.GetCharacterData()->Attack, attack);
    // The armour must not pile up from life to life, and the health stays at the floor instead of
    // being filled up.
    EXPECT_EQ(boss.GetMaxHealth(), 200);
    EXPECT_EQ(boss.GetHealth(), 50);
  }
}

}  // namespace
}  // namespace Tessarin
