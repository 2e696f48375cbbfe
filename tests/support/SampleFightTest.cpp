/*
 * Lets characters of the sample content fight on a paved square without a mission. The constructor
 * loads content, databases, floor and camera, in that order, since the effect tags need the
 * content. AddFighter() loads a character by its id and spawns it, with or without its behaviour
 * tree. After that a test either lets time pass in Watch(), which also checks that a fighter keeps
 * acting, or gives orders itself through Use() and PressShoot().
 */
#include "support/SampleFightTest.h"

#include "Core/ActionModeGameConstants.h"
#include "Data/Combat/EffectTagTemplate.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "Data/Tags/MobTemplate.h"
#include "Game/AI/Behaviours/MeleeingBehaviour.h"
#include "Game/AI/Behaviours/ShootingBehaviour.h"
#include "Game/Combat/Abilities/CharacterAbilityBehaviour.h"
#include "Game/Combat/AbilitiesController.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Scene/MathUtils.h"
#include "engine/camera/Camera.h"
#include "engine/navigation/NavAgent.h"
#include "engine/scene/Instantiate.h"
#include "engine/text/Format.h"
#include "engine/trees/TreeRunner.h"
#include "support/Pictures.h"
#include "support/SampleContent.h"

namespace Tessarin {
namespace {

// The same for all characters, so that a difference in power has no effect.
constexpr int kSampleFighterPower = 80;

}  // namespace

SampleFightTest::SampleFightTest() {
  GameDefinitions definitions;
  definitions.Read(sampleDocument);
  content = definitions.GetGameContent();
  ActionModeGameConstants::Initialize(content.GetGameConstants());
  databasesKey = "application/databases/Databases";
  _databases = AssetUse::of(databasesKey + ".json");
  // The tags are initialised from the member and not from the local definitions, which end with
  // the constructor. Each tag of the database needs an entry in the content.
  for (const Ref<EffectTagTemplate>& tag : GetDatabases().EffectTagDatabase->GetAllTemplates())
    tag->Initialize(content.EffectTags.at(tag->Id), content);

  // The box reaches from -1 to 0 in height, so its top is level with the visible tile at 0. It
  // covers -15 to 15 along x and z, which bounds where fighters can be placed.
  write("test/Paving.json", R"({"layer": 19, "BoxCollider": {"center": [0, -0.5, 0], "size": [30, 1, 30]},
    "Renderer": {"solids": [{"shape": "Tile", "size": [30, 0, 30], "grid": 2, "color": "$paving"}]}})");
  instantiate(*AssetUse::of("test/Paving.json").get<SceneObject>());
  camera->setMain(true);
  camera->setFieldOfView(38);
  camera->transform().setPosition({0, 18, -12.6f});
  camera->transform().lookAt({});
  Simulate(2);  // Weapons count as last fired at the time 0, and no mission begins that early.
}

// Looks the id up in both databases; a friendly character wins if both have it. The character is
// loaded but not spawned, so a caller can still change it before it begins to act.
CharacterBase& SampleFightTest::LoadFighter(const Text& characterId, int level, int rank) {
  if (!localization) ShowWidgets();  // Not sooner, because it bakes the navigation mesh.
  const CharacterTemplate* friendly = GetDatabases().CharacterDatabase->GetTemplateById(characterId);
  const MobTemplate* hostile = GetDatabases().MobTagDatabase->GetTemplateById(characterId);
  if (!friendly && !hostile) throw NotFoundError("no database has the character " + characterId);

  CharacterBase& character =
      Load(std::string((friendly ? friendly->MissionPrefab : hostile->AssetReference).runtimeKey().view()),
           {.CharacterId = characterId,
            .Faction = friendly ? Faction::Player : Faction::Mob,
            .Level = level,
            .Rank = rank,
            .Power = kSampleFighterPower});
  // The cast of the pointer gives null for a mob or a hero, and both skip this step. The cast of
  // the reference throws if a companion's prefab holds another kind of character.
  if (const auto* creature = dynamic_cast<const CompanionTemplate*>(friendly))
    dynamic_cast<Companion&>(character).Initialize(camera, 0, creature->CompanionId);
  if (!friendly) character.transform().lookAlong(-Vec3::forward);
  return character;
}

CharacterBase& SampleFightTest::AddFighter(const Text& characterId, Vec3 position, int level, int rank,
                                           bool thinks) {
  CharacterBase& character = LoadFighter(characterId, level, rank);
  // The tree has to go before Spawn(), so that a fighter that shouldn't think never takes a first
  // decision.
  if (auto* runner = character.object().find<TreeRunner>(); runner && !thinks) runner->setInstance(nullptr);
  Spawn(character, position);
  if (!thinks) character.SetOwnTargetValidity(true);
  return character;
}

// Returns true as soon as isDone() holds, which is asked before each frame. It returns false when
// the time is up or a check has failed. Only a failed check records a failure of its own, so a
// caller that needs the end to be reached must test the result.
bool SampleFightTest::Watch(const AICharacter& fighter, const std::function<bool()>& isDone,
                            float atMostSeconds) {
  constexpr float kLongestRest = 4;  // A boss stands for 2 seconds before he begins.
  constexpr int kFramesPerPicture = 15;
  // The name of a parameterised test has a slash before the parameter. Only the part behind it is
  // kept, as in "Wolf" for "Fights/Wolf", so that the picture's name contains no folder.
  const std::string test =
      std::filesystem::path(testing::UnitTest::GetInstance()->current_test_info()->name()).filename();
  // The fighter may be destroyed while it is watched, so it is held by a Ref that is tested in
  // each frame. One that is gone or inactive passes the checks, and the watch goes on.
  const Ref<const AICharacter> watched = &fighter;
  Vec3 lastPose;
  float lastDeed = Loop::gameTime();
  const auto isWell = [&] {
    if (!watched || !watched->IsActive()) return true;
    // The sum of position and direction changes with a step and with a turn: a fighter at the
    // origin that turns from z to x goes from (0, 0, 1) to (1, 0, 0). One comparison thus covers
    // both kinds of deed.
    const Vec3 position = watched->transform().position(), pose = position + watched->transform().forward();
    // The exchange stands first so that the pose is stored in every frame, even while an ability
    // is in use.
    if (std::exchange(lastPose, pose) != pose || watched->GetAbilityBehaviour()->IsUsingAbility())
      lastDeed = Loop::gameTime();
    const bool isOnMesh =
        Navigation::nearestPoint(position, 0.05f, watched->GetMovementBehaviour()->GetAgent()->filter())
            .has_value();
    EXPECT_TRUE(isOnMesh) << watched->object().name() << " is at " << position.x << ", " << position.z;
    EXPECT_LT(Loop::gameTime() - lastDeed, kLongestRest) << watched->object().name() << " stands idle";
    return isOnMesh && Loop::gameTime() - lastDeed < kLongestRest;
  };

  // The counter is a member and runs on over several calls, so later pictures of the same test
  // don't replace earlier ones. At 30 frames per second there is one every half second; frame 45
  // gives the number 03.
  for (const float end = Loop::gameTime() + atMostSeconds; !isDone(); ++_watchedFrames) {
    if (Loop::gameTime() >= end || !isWell()) return false;
    if (_watchedFrames % kFramesPerPicture == 0)
      savePictureIfAsked(engine::format("{0}-{1:00}", test, _watchedFrames / kFramesPerPicture));
    Simulate(1.f / 30);
  }
  return true;
}

// The difference in height is dropped from the direction, so the user stays upright. The ability
// only starts here: the caller has to run frames until the task is done.
Task<bool> SampleFightTest::Use(CharacterBase& user, std::string_view abilityId, CharacterBase& target) {
  const AbilityDataPtr ability = user.GetAbilitiesController()->GetActiveAbilityById(abilityId);
  if (!ability) throw NotFoundError("the ability " + std::string(abilityId) + " is unknown, or not ready");
  user.transform().lookAlong(MathUtils::X0Z(target.transform().position() - user.transform().position()));
  user.GetTargetingBehaviour()->SetTarget(&target.transform(), TargetAcquisitionType::Natural);
  return user.GetAbilityBehaviour()->ActivateAbilityAsync(ability);
}

// Shooting and meleeing are switched on together, so ReleaseShoot() has to end both.
void SampleFightTest::PressShoot(const Hero& hero) {
  hero.GetShootingBehaviour()->PressShooting();
  hero.GetMeleeingBehaviour()->EnableMeleeing();
}

void SampleFightTest::ReleaseShoot(const Hero& hero) {
  hero.GetShootingBehaviour()->ReleaseShooting();
  hero.GetMeleeingBehaviour()->DisableMeleeing();
}

void SampleFightTest::SavePicture(const std::string& name) { savePicture(name); }

// The offset has a length of about 1, so distance is the real distance to the chest: 5 puts the
// camera 4.7 away along z and 1.75 higher. The old view is restored afterwards, because Watch()
// takes its pictures with the same camera.
void SampleFightTest::SaveCloseUp(const std::string& name, Vec3 place, float distance) {
  Transform& eye = camera->transform();
  const Vec3 position = eye.position();
  const Quaternion rotation = eye.rotation();
  const Vec3 chest = place + Vec3::up * 1.2f;
  eye.setPosition(chest + Vec3{0, 0.35f, -0.94f} * distance);
  eye.lookAt(chest);
  savePicture(name);
  eye.setPosition(position);
  eye.setRotation(rotation);
}

}  // namespace Tessarin
