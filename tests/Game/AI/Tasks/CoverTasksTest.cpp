/*
 * Checks how characters choose, take and leave covers and hideouts, and how they walk to a healing
 * anchor. Each test adds its landmarks first and then calls Begin, which adds the hero, announces
 * the landmarks and returns a mob aiming at the hero. Trees built from Occupy or the hideout
 * constants then run on that mob. The count of occupied areas is the shared measure of whether a
 * finished, failed or aborted task has given back what it held.
 */
#include "engine/camera/Camera.h"
#include "support/TestLandmarks.h"
#include "support/TreeTaskTest.h"

namespace Tessarin {
namespace {

class CoverTasksTest : public TreeTaskTest {
 protected:
  // After the landmarks. The hero stands at the bottom of the screen.
  AICharacter& Begin(Vec3 position, const std::string& more = {}) {
    // The pointer is null until this runs, so tests may pass the hero to a tree only after Begin.
    hero = &AddHero({0, 0, -4});
    landmarks.AnnounceTo(GetCharacters());
    AICharacter& mob = AddMob(position, more);
    Aim(mob, *hero);
    return mob;
  }
  static std::string Occupy(const std::string& options = {}) {
    return R"({"OccupyCover": {"SharedTarget": "=Target", "_coverDetectionRange": 30)" + options + "}}";
  }

  TestLandmarks landmarks;
  Hero* hero = nullptr;
};

TEST_F(CoverTasksTest, TheChoiceOfACover) {
  // From the mob at {0, 0, 4}, near is about 2.8 away, far 6.3, the one behind the hero 9.5 and
  // the one off the screen 15.8.
  Cover &near = landmarks.AddCover({2, 0, 2}), &far = landmarks.AddCover({-6, 0, 2});
  Cover &behindHero = landmarks.AddCover({0, 0, -5.5f}), &offScreen = landmarks.AddCover({13, 0, 13.f});
  camera->transform().setPosition({0, 14, -8});
  AICharacter& mob = Begin({0, 0, 4});
  // By default the farthest cover that passes the filters wins, so lifting one filter lets the
  // next farther one in. A range of 4 leaves only near, which makes even the random choice
  // predictable. No cover here is low or made for a heavy shield, so the last two cases find
  // nothing.
  const std::pair<const char*, const Cover*> cases[] = {
      {"", &far},
      {R"(, "_coverSelection": "Closest")", &near},
      {R"(, "_ignoreCoverBehindTarget": false)", &behindHero},
      {R"(, "_ignoreCoverOutsideOfScreen": false)", &offScreen},
      {R"(, "_useSelectionRanges": true, "MaxSelectionRange": 4)", &near},
      {R"(, "_useSelectionRanges": true, "_ignoreMaxRange": true, "CoverDetectionRange": 4, "_coverSelection": "Random")",
       &near},
      {R"(, "_coverHeightPreference": "Low")", nullptr},
      {R"(, "_coverAreaSelection": "HeavyShield")", nullptr}};
  for (const auto& [options, expected] : cases) {
    SCOPED_TRACE(options);
    EXPECT_EQ(Ask(mob, Occupy(options), hero), successIf(expected != nullptr));
    EXPECT_EQ(mob.GetCurrentCover().get(), expected);
    mob.Despawn();
    EXPECT_EQ(landmarks.CountOccupiedAreas(), 0);
    // The tree is removed before the next life, or the options of the last case would run again on
    // spawning.
    mob.GetBehaviorTree()->setInstance(nullptr);
    Spawn(mob, {0, 0, 4});
  }
}

TEST_F(CoverTasksTest, TheCoverEndsUpBetweenAndNoAreaIsSharedOrLost) {
  Cover& cover = landmarks.AddCover({0, 0, 1});
  AICharacter &mob = Begin({3, 0, 3}), &second = AddMob({-3, 0, 3});
  // IsCovered already succeeds once the area is taken, before the mob has moved. The two range
  // checks around MoveToCover show that the walk itself brings it there.
  Start(mob,
        Occupy() + R"(, "IsCovered", {"Inverter": [{"IsWithinCoverArea": {"_maxRange": 1}}]}, "MoveToCover",
    {"IsWithinCoverArea": {"_maxRange": 0.3}}, {"Inverter": ["IsCoveredBehindShield"]})",
        hero);
  EXPECT_EQ(Finish(), Success);
  EXPECT_FALSE(mob.IsTargetInLineOfSight());

  // The mob holds the optimal area, so asking for nothing else fails, while the default accepts
  // the remaining one and fills the cover.
  EXPECT_EQ(Ask(second, Occupy(R"(, "_coverAreaSelection": "OptimalAreaOnly")"), hero), Failure);
  EXPECT_EQ(Ask(second, Occupy(), hero), Success);
  EXPECT_TRUE(cover.AreAllAreasOccupied());
  EXPECT_EQ(Ask(second, R"("LeaveCover")"), Success);
  EXPECT_EQ(landmarks.CountOccupiedAreas(), 1);

  // The only cover is the one that it has.
  EXPECT_EQ(Ask(mob, Occupy(), hero), Failure);
  // The search failed because it passes over the current cover. The mob still names that cover as
  // its own, but its area has been released.
  EXPECT_EQ(mob.GetCurrentCover().get(), &cover);
  EXPECT_EQ(landmarks.CountOccupiedAreas(), 0);
}

TEST_F(CoverTasksTest, ASequenceHopsOnwardsAndHoldsOneAreaAtATime) {
  landmarks.AddCover({0, 0, 7});
  const Cover& last = landmarks.AddCover({2, 0, 2});
  landmarks.AddCover({-1, 0, 12.5f});  // Nearer for the second hop, but backwards.
  // The start is about 3.05 from the first cover and 8.33 from the last, centre to centre. With a
  // range of 8 the last one has to wait for the second hop.
  AICharacter& mob = Begin({-2, 0, 9.3f});
  const auto hop = [&](int count) {
    // Every run starts from the same place, and its LeaveCover gives up the area kept from the run
    // before.
    mob.GetMovementBehaviour()->Warp({-2, 0, 9.3f});
    Start(
        mob,
        R"("LeaveCover", {"MoveInCoverSequence": {"Target": "=Target", "CoverDetectionRange": 8, "_coverSelection": "Closest",
      "_sequenceCount": )" +
            std::to_string(count) + "}}",
        hero);
  };

  hop(2);
  EXPECT_EQ(Finish(7), Success);
  EXPECT_EQ(mob.GetCurrentCoverArea().get(), last.GetAreas().front().get());
  EXPECT_EQ(landmarks.CountOccupiedAreas(), 1);

  hop(2);
  Simulate(0.3f);
  EXPECT_EQ(landmarks.CountOccupiedAreas(), 1);
  Abort();
  EXPECT_EQ(landmarks.CountOccupiedAreas(), 0);

  // There is no third cover further on, so the sequence fails and must not keep the area of an
  // earlier hop.
  hop(3);
  EXPECT_EQ(Finish(7), Failure);
  EXPECT_EQ(landmarks.CountOccupiedAreas(), 0);
}

using HideoutTasksTest = CoverTasksTest;

constexpr const char* kFindHideout = R"({"FindHideoutEntrance": {"HideoutDestination": "=Place"}})";
// Access to hideouts has to be switched on before the move. The destination is read from Place, so
// this text belongs after kFindHideout, which fills it.
constexpr const char* kGoIntoHideout = R"({"SetCanUseHideout": {"_forceIncludeHideout": true}},
  {"MoveToHideoutEntrance": {"HideoutDestination": "=Place", "_hiddenRenderMode": "Invisible"}})";

TEST_F(HideoutTasksTest, TheChoiceOfAHideout) {
  const Hideout& nearHero = landmarks.AddHideout({-5, 0, -1});
  Hideout& nearMob = landmarks.AddHideout({4, 0, 4});
  AICharacter& mob = Begin({1, 0, 4});
  // The hideout nearest to the hero comes first, about 5.8 away against 8.9. The one used last is
  // then avoided, so the choice alternates.
  for (const Hideout* expected : {&nearHero, &std::as_const(nearMob), &nearHero}) {
    EXPECT_EQ(Ask(mob, kFindHideout), Success);
    EXPECT_EQ(Variable<Vec3>("Place"), At(*expected));
  }
  // The last choice was nearHero, so with its memory intact the mob would now take the other one.
  EXPECT_EQ(Ask(mob, std::string(R"({"LeaveHideout": {"_clearMemory": true}}, )") + kFindHideout), Success);
  EXPECT_EQ(Variable<Vec3>("Place"), At(nearHero));

  mob.GetCharacterData()->Tags.Add("Large");
  EXPECT_EQ(Ask(mob, kFindHideout), Failure);
  nearMob.IsLarge = true;
  EXPECT_EQ(Ask(mob, kFindHideout), Success);
  camera->transform().setPosition({60, 14, -6});
  // The only large hideout was also the last one chosen. Forgetting it makes sure that the failure
  // comes from the camera and not from the memory.
  mob.PreviousHideout = nullptr;
  EXPECT_EQ(Ask(mob, kFindHideout), Failure);
}

TEST_F(HideoutTasksTest, ACharacterVanishesAtTheBorderAndShowsThereAgain) {
  const Hideout& hideout = landmarks.AddHideout({4, 0, 2});
  AICharacter& mob = Begin(
      {-1, 0, 2},
      R"("/Feeler": {"Body": {}, "SphereCollider": {"center": [0, 1, 0], "radius": 0.2}, "HideoutColliderOverride": {}})");
  const auto isHidden = [&] { return !mob.GetOwnTarget()->IsValid(); };
  Start(mob,
        std::string(kFindHideout) + ", " + kGoIntoHideout + R"(, "IsInHideout", {"Wait": {"seconds": 0.2}},
    {"MoveOutOfHideout": {"_hiddenRenderMode": "Opaque"}}, {"Inverter": ["IsInHideout"]})");
  ASSERT_TRUE(SimulateUntil(isHidden));
  // The mob vanishes about 1.1 from the centre, at the border, and not when it arrives in the
  // middle.
  EXPECT_NEAR(distanceBetween(At(mob), At(hideout)), 1.1f, 0.3f);
  EXPECT_EQ(mob.GetModelVisibility().RenderMode, RenderMode::Invisible);
  EXPECT_FALSE(mob.GetModelVisibility().AreHealthBarsActive);

  ASSERT_TRUE(SimulateUntil([&] { return !isHidden(); }));
  // The mob is visible again while it is still walking out, before the task has finished.
  EXPECT_EQ(GetStatus(), Running);
  EXPECT_EQ(mob.GetModelVisibility().RenderMode, RenderMode::Opaque);
  EXPECT_EQ(Finish(), Success);
}

TEST_F(HideoutTasksTest, AnAbortedMoveEndsAsItWouldHave) {
  landmarks.AddHideout({4, 0, 2});
  AICharacter& mob = Begin({-1, 0, 2});
  EXPECT_EQ(Ask(mob, std::string(kFindHideout) + ", " + kGoIntoHideout), Running);
  // Stopped halfway, the mob still ends up hidden, just as if it had arrived.
  Abort();
  EXPECT_FALSE(mob.GetOwnTarget()->IsValid());
  mob.GetTargetingBehaviour()->ClearTarget();
  // Even a way out that fails makes the mob a valid target again, so it cannot stay hidden for
  // good.
  EXPECT_EQ(Ask(mob, R"("MoveOutOfHideout")"), Failure);
  EXPECT_TRUE(mob.GetOwnTarget()->IsValid());
}

TEST_F(HideoutTasksTest, TheWayToTheNearestAnchorCannotBeStopped) {
  landmarks.AddHealingAnchor({-5, 0, 0});
  const HealingAnchor& nearest = landmarks.AddHealingAnchor({4, 0, 0});
  AICharacter& mob = Begin({});
  // The nearest anchor is 4 away, just outside the radius of 3.9. A move that never starts must
  // not grant immunity.
  EXPECT_EQ(Ask(mob, R"({"MoveToHealingAnchor": {"Radius": 3.9}})"), Failure);
  EXPECT_FALSE(mob.GetCharacterData()->IsImmuneToCrowdControls());

  Apply({.EffectId = "Slow",
         .Mode = EffectMode::ModifyAttribute,
         .Cycles = 1,
         .Duration = 9,
         .AffectedAttribute = AttributeType::Speed,
         .Value = -3},
        mob);
  EXPECT_EQ(Ask(mob, R"("MoveToHealingAnchor")"), Running);
  EXPECT_TRUE(mob.GetCharacterData()->IsImmuneToCrowdControls());
  // The speed reads 4 despite the slowing effect of -3 applied just before, and the immunity lasts
  // only until the anchor is reached.
  EXPECT_EQ(mob.GetCharacterData()->BaseSpeed, 4);
  EXPECT_EQ(Finish(), Success);
  EXPECT_LT(distanceBetween(At(mob), At(nearest)), 0.3f);
  EXPECT_FALSE(mob.GetCharacterData()->IsImmuneToCrowdControls());
}

}  // namespace
}  // namespace Tessarin
