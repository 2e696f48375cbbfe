/*
 * Checks how visual effects are pooled, placed, attached to joints and ended. The pools controller
 * loads an asset on first request, keeps its instances under a storage object and takes them back
 * when they have played. A VFXPlayer picks an effect and a joint and asks a supplier for the
 * instance, while FxHelper combines effects, sounds and interactive objects from one description.
 * Since loading takes frames, many tests destroy a parent, figure or mission in between and count
 * the idle instances afterwards. FxHelper and the audio record are global, so the fixture sets
 * them anew for each test.
 */
#include "Game/Presentation/AssetReferencePoolsController.h"
#include "Game/Presentation/FxHelper.h"
#include "Game/Presentation/TransformConstraint.h"
#include "Game/Presentation/VFX.h"
#include "Game/Presentation/VFXPlayer.h"
#include "Game/Presentation/VFXPlayerCollectionController.h"
#include "Game/Presentation/VFXUtils.h"
#include "Utilities/Pooling/Poolable.h"
#include "engine/audio/Audio.h"
#include "engine/scene/Scenes.h"
#include "support/WidgetTest.h"

namespace Tessarin {
namespace {

class EffectsTest : public WidgetTest {
 protected:
  EffectsTest() {
    // Puff plays for 0.3 seconds, which the lifetime checks below count on.
    write("Puff.json", R"({"use": "world/combat/effects/Sparks", "$seconds": 0.3})");
    write("Glint.json", R"({"use": "world/combat/effects/Sparks"})");
    write("Mine.json", "{}");
    FxHelper::SetReferences(pools.get());
    Audio::calls.clear();
  }

  template <class T>
  static T Await(const Task<T>& task) {
    // Gives the task up to 20 frames. The result of a failed task throws, which is how a test sees
    // a load error.
    for (int i = 0; i < 20 && !task.done(); ++i) frames();
    return task.result();
  }
  int CountIdle(const std::string& name) const {
    const SceneObject* pool = storage.findChild(name + "-Pool");
    // -1 means that there is no such pool, as opposed to 0 for a pool without idle instances.
    return pool ? pool->childCount() : -1;
  }
  // The figure is built with traps for the joint search: the hand sits below an inactive neck, and
  // a second head joint of the same name hangs 9 above the first.
  VFXPlayer& PlaceFigure() {
    auto& player = Place<VFXPlayer>(
        R"({"name": "Figure", "position": [5, 0, 0], "VFXPlayer": {"_isVFXActiveOnSpawn": true},
      "/Neck": {"active": false, "/joint_HandRT_01": {}},
      "/joint_Head_01": {"position": [0, 2, 0], "/joint_Head_01": {"position": [0, 9, 0]}}})");
    // The player does not know the pools; this supplier connects it to them, and without one it
    // gets no instance.
    player.GetVFXAsyncTask.add(
        &player, [this](AssetReference reference, bool isActive, Ref<Transform> parent) {
          return pools->GetInstanceAsync(
              reference, {.IsActiveOnSpawn = isActive, .Parent = parent, .LocalPosition = Vec3{}});
        });
    return player;
  }
  // Mine has a weight of 0 and so is never picked, which makes the choice of Glint predictable.
  Ref<VFXPlayerData> GlintOn(const std::string& target, const std::string& attachment = "Children") {
    return Load<VFXPlayerData>(R"({"type": "VFXPlayerData", "VFXTarget": ")" + target +
                               R"(", "AttachmentType": ")" + attachment +
                               R"(", "VFXPickers": [{"WeightedVFXList": [
                                 {"Value": "Mine", "Weight": 0}, {"Value": "Glint"}]}]})");
  }

  const AssetReference puff{"Puff"};
  // Declared before the pools because their initializer uses it.
  SceneObject& storage = SceneObject::create("Storage");
  std::shared_ptr<AssetReferencePoolsController> pools =
      std::make_shared<AssetReferencePoolsController>(assetLoader, &storage.transform());
};

// Both requests are made before the asset has loaded, yet they share one pool of the usual four
// instances: two are lent and two idle. The second request's count of 50 has no effect. Once
// loaded, a request is completed on return.
TEST_F(EffectsTest, ConcurrentRequestsShareOnePoolThatAnswersAtOnceFromThenOn) {
  const auto first = pools->GetInstanceAsync(puff),
             second = pools->GetInstanceAsync(puff, {.InitialCount = 50});
  EXPECT_NE(Await(first), Await(second));
  EXPECT_EQ(storage.childCount(), 1);
  EXPECT_EQ(CountIdle("Puff"), 2);
  EXPECT_FALSE(pools->GetInstanceAsync(puff, {.IsActiveOnSpawn = false}).result()->active());
}

// A failure must not be remembered: once the file exists, the same reference loads.
TEST_F(EffectsTest, AFailedLoadFailsTheRequestAndIsTriedAgain) {
  log.allow("Late");
  EXPECT_THROW(Await(pools->GetInstanceAsync("Late")), NotFoundError);
  write("Late.json", "{}");
  EXPECT_TRUE(Await(pools->GetInstanceAsync("Late")));
}

TEST_F(EffectsTest, NothingIsSpawnedForAParentOrAMissionThatWentWhileItLoaded) {
  SceneObject& parent = SceneObject::create("Parent");
  const auto orphaned = pools->SetupInstanceAsync(puff, &parent.transform(), {});
  // The parent goes while the asset loads. The request yields nothing, but the pool is still
  // filled, with its four instances idle.
  parent.destroy();
  EXPECT_FALSE(Await(orphaned));
  EXPECT_EQ(CountIdle("Puff"), 4);

  const auto late = pools->GetInstanceAsync("Glint");
  // Releasing during a load keeps that pool from being made, hence -1, while the existing Puff
  // pool is emptied and gives 0.
  pools->ReleaseAssets();
  EXPECT_FALSE(Await(late));
  EXPECT_EQ(CountIdle("Glint"), -1);
  EXPECT_EQ(CountIdle("Puff"), 0);
  pools->Dispose();
  // Disposing twice must be harmless.
  pools->Dispose();
}

TEST_F(EffectsTest, AnEffectUnderAParentStandsAtTheGivenPointAndReturnsWhenItHasPlayed) {
  Transform& parent = Place(R"({"position": [10, 2, 5], "rotation": [0, 90, 0]})").transform();
  // The point and the direction are in world space: the turned and shifted parent must not change
  // where the effect stands or faces.
  const Ref<SceneObject> effect = Await(pools->SetupInstanceAsync(puff, &parent, {4, 1, 6}, Vec3{0, 0, -1}));
  EXPECT_EQ(effect->parent(), &parent.object());
  EXPECT_LT(distanceBetween(effect->transform().position(), {4, 1, 6}), 1e-4);
  EXPECT_LT(angleBetween(effect->transform().forward(), {0, 0, -1}), 0.1);

  // With time stopped, a whole second uses up none of the effect's 0.3. After that 0.2 seconds
  // leave it playing and 0.4 are past its end.
  Loop::timeScale = 0;
  Pass(1);
  Loop::timeScale = 1;
  Pass(0.2);
  EXPECT_TRUE(effect->active());
  Pass(0.2);
  EXPECT_EQ(CountIdle("Puff"), 4);

  // Taking all four includes the instance that was turned before, so the rotation must have been
  // reset.
  for (int i = 0; i < 4; ++i)
    EXPECT_EQ(angleBetween(pools->SetupInstanceAsync(puff, {}, {}).result()->transform().rotation(), {}), 0);
  Pass(0.4);
  EXPECT_EQ(CountIdle("Puff"), 4) << "each use has its own lifetime";
}

// A timer of 0.5 removes its effect within the second, but a missing timer does not. Without a
// timer rule the longest active particle effect decides: one of 5 seconds keeps the object, unless
// it is inactive. An effect below a Poolable is left for its pool to handle.
TEST_F(EffectsTest, EffectsWithoutAPoolEndByTheirOwnRule) {
  const std::pair<std::string, bool> remains[] = {
      {R"({"VFX": {"_fxRemoveType": "UseTimer", "_removeTimer": 0.5}})", false},
      {R"({"VFX": {"_fxRemoveType": "UseTimer"}})", true},
      {R"({"VFX": {}, "ParticleEffect": {"duration": 0.1}, "/Long": {"ParticleEffect": {"duration": 5}}})",
       true},
      {R"({"VFX": {}, "/Hidden": {"active": false, "ParticleEffect": {"duration": 5}}, "/Short": {"ParticleEffect": {"duration": 0.1}}})",
       false},
      {R"({"VFX": {"_fxRemoveType": "DoNotRemove"}, "ParticleEffect": {"duration": 0.1}})", true},
      {R"({"Poolable": {}, "/Part": {"VFX": {}, "ParticleEffect": {"duration": 0.1}}})", true}};
  for (const auto& [json, expected] : remains) {
    // The Ref does not own the effect and turns false once it is destroyed.
    const Ref effect = &Place<VFX>(json);
    Pass(1);
    EXPECT_EQ(static_cast<bool>(effect), expected) << json;
  }
}

TEST_F(EffectsTest, AFullDescriptionPlaysItsPartsInOrder) {
  VFXPlayer& player = PlaceFigure();
  const FXData all{.IsFXOrphan = true,
                   .ShouldSpawnOnGround = true,
                   .SoundEventToTrigger = "Boom",
                   .VFXToTrigger = puff,
                   .VFXPlayerDataToTrigger = GlintOn("Head"),
                   .InteractiveObjectPrefab = AssetReference("Mine")};
  // With the pools filled beforehand, the trigger can finish within the call, as the status check
  // demands.
  Await(FxHelper::PreloadFXAsync(all, &player));
  EXPECT_EQ(CountIdle("Puff"), 4);

  const auto spawned = std::make_shared<FXObjects>();
  const Task<> playing = FxHelper::TriggerFXAsync(all, &player.transform(), {1, 3, 2},
                                                  {.VFXPlayer = &player, .Forward = Vec3{1, 1, 0}}, spawned);
  ASSERT_EQ(playing.status(), TaskStatus::Completed) << "the pools are warm";
  ASSERT_EQ(spawned->size(), 2);
  // The player's effect comes first in the list: the figure at x = 5 plus the upper head joint at
  // y = 2. The nested joint would have given 11.
  EXPECT_EQ(spawned->at(0)->transform().position(), (Vec3{5, 2, 0})) << "the first joint of that name";
  EXPECT_EQ(spawned->at(1)->parent(), nullptr);
  // The requested height of 3 is replaced by the ground, with a lift of 0.001.
  EXPECT_EQ(spawned->at(1)->transform().position(), (Vec3{1, 0.001f, 2}));
  // The orphaned effect keeps the upward tilt: {1, 1, 0} normalized has a y of about 0.707.
  EXPECT_GT(spawned->at(1)->transform().forward().y, 0.7f);
  EXPECT_EQ(Audio::calls, std::vector<std::string>{"postEvent Boom on Puff(Clone)"});
  for (const Poolable* each : Scenes::findAll<Poolable>())
    if (each->object().name() == "Mine(Clone)")
      EXPECT_LT(angleBetween(each->transform().forward(), Vec3::right), 0.1);
}

TEST_F(EffectsTest, ASoundFindsAnObjectUnlessAJointEffectHasNoPlayer) {
  FXData effect{.SoundEventToTrigger = "Boom", .VFXToTrigger = puff};
  // Without pools no effect can be made, so the sound has to find another object to play on.
  FxHelper::ClearReferences();
  FxHelper::TriggerFX(effect, nullptr, {});
  EXPECT_TRUE(Audio::calls.empty()) << "there is no camera";
  Place(R"({"name": "Eye", "Camera": {"main": true}})");
  // No transform is given, so the main camera serves as the source; the next call gives one and
  // uses it.
  FxHelper::TriggerFX(effect, nullptr, {});
  FxHelper::TriggerFX(effect, &storage.transform(), {});
  // The data calls for a joint but no player is passed, and then even the sound is left out. The
  // record therefore ends with two entries.
  effect.VFXPlayerDataToTrigger = GlintOn("Root");
  FxHelper::TriggerFX(effect, &storage.transform(), {});
  EXPECT_EQ(Audio::calls,
            (std::vector<std::string>{"postEvent Boom on Eye(Clone)", "postEvent Boom on Storage"}));
}

// Here the collection supplies the player, with no callback set by the test. The dispatcher exists
// before the player is placed so that the collection can learn of it, and the destroyed player
// must leave the list.
TEST_F(EffectsTest, TheMissionsCollectionServesEveryPlayerFromThePools) {
  const auto dispatcher = std::make_shared<BridgedComponentDispatcher>();
  const auto players = std::make_shared<VFXPlayerCollectionController>(dispatcher.get(), pools);
  auto& player = Place<VFXPlayer>(
      R"({"position": [5, 0, 0], "VFXPlayer": {}, "/joint_Head_01": {"position": [0, 2, 0]}})");
  const Ref<SceneObject> glint = Await(player.PlayVFXAsync(GlintOn("Head")));
  ASSERT_TRUE(glint);
  EXPECT_EQ(glint->transform().position(), (Vec3{5, 2, 0}));
  EXPECT_EQ(CountIdle("Glint"), 3);

  player.object().destroy();
  frames();
  EXPECT_TRUE(players->GetItems().empty());
}

TEST_F(EffectsTest, AJointThatIsMissingFallsBackToTheFigure) {
  VFXPlayer& player = PlaceFigure();
  // The hand is found although its parent is inactive.
  EXPECT_EQ(Await(player.PlayVFXAsync(GlintOn("RightHand")))->parent()->name(), "joint_HandRT_01");
  // The figure has no foot joint, so its own object becomes the parent.
  EXPECT_EQ(Await(player.PlayVFXAsync(GlintOn("LeftFoot")))->parent(), &player.object());
  player.GetVFXAsyncTask.remove(&player);
  EXPECT_FALSE(Await(player.PlayVFXAsync(GlintOn("Root"))));
}

TEST_F(EffectsTest, DataWithoutCandidatesPlaysNothing) {
  log.expect("At least 1 list of weighted VFX");
  EXPECT_FALSE(Await(PlaceFigure().PlayVFXAsync(Load<VFXPlayerData>(R"({"type": "VFXPlayerData"})"))));
}

TEST_F(EffectsTest, AnInstanceThatComesAfterItsFigureHasGoneReturnsToItsPool) {
  VFXPlayer& player = PlaceFigure();
  // The new supplier ignores the parent, so the pools cannot notice that the figure is gone. It is
  // up to the player to send the late instance back, which makes four idle again.
  player.GetVFXAsyncTask.remove(&player);
  player.GetVFXAsyncTask.add(&player, [this](AssetReference reference, bool, Ref<Transform>) {
    return pools->GetInstanceAsync(reference);
  });
  const auto playing = player.PlayVFXAsync(GlintOn("Head", "PositionContraint"));
  player.object().destroy();
  EXPECT_FALSE(Await(playing));
  EXPECT_EQ(CountIdle("Glint"), 4);
}

// One effect goes through the attachment types in turn, so a constraint left over from an earlier
// case would spoil the next. The joint moves from {1, 0, 0} to {0, 0, -4} and turns right after
// attaching. LookAt leaves the effect at the origin and turns it towards the joint, while None
// puts it at the joint's first place and leaves it there.
TEST_F(EffectsTest, EachAttachmentFollowsItsJointInItsOwnWayAlsoOnAReusedEffect) {
  struct Case {
    FXAttachmentTypes type;
    Vec3 position, forward;
  };
  Transform& effect = SceneObject::create("Effect").transform();
  Transform& joint = SceneObject::create("Joint").transform();
  for (const Case& each : {Case{FXAttachmentTypes::PositionAndRotationConstraint, {0, 0, -4}, Vec3::right},
                           {FXAttachmentTypes::LookAt, {}, {0, 0, -1}},
                           {FXAttachmentTypes::PositionContraint, {0, 0, -4}, Vec3::forward},
                           {FXAttachmentTypes::None, {1, 0, 0}, Vec3::forward},
                           {FXAttachmentTypes::Children, {0, 0, -4}, Vec3::right}}) {
    VFXUtils::ResetTransform(effect);
    joint.setPosition({1, 0, 0});
    joint.setRotation({});
    VFXUtils::ApplyAttachment(effect, &joint, each.type);
    joint.setPosition({0, 0, -4});
    joint.lookAlong(Vec3::right);
    // The joint has moved after attaching; the constraints need frames to catch up.
    frames(2);
    EXPECT_EQ(effect.position(), each.position) << static_cast<int>(each.type);
    EXPECT_LT(angleBetween(effect.forward(), each.forward), 0.1) << static_cast<int>(each.type);
    effect.object().setActive(false);  // As its pool does.
    effect.object().setActive(true);
  }
}

}  // namespace
}  // namespace Tessarin
