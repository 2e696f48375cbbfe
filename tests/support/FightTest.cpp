/*
 * Runs small fights in an arena made of invented content, a few asset files and a bare room, in
 * steps of a thirtieth of a second. The constructor prepares content, files, floor and camera, but
 * the room with its loaders and characters is created by the first call that needs it. Load makes
 * a character from a template and Spawn brings it into the fight; the Add methods combine them,
 * except that a companion is only loaded. Waiting for a task means simulating frames until it is
 * done. ShowWidgets has to come before the room exists, because it decides which room is read.
 */
#include "support/FightTest.h"

#include "Core/ActionModeGameConstants.h"
#include "Core/AssetLoader/CharacterAnimationAssetsController.h"
#include "Data/Animation/AnimationTemplate.h"
#include "Data/Templates/Databases.h"
#include "Game/Characters/SpeechBubbleBehaviour.h"
#include "Game/Combat/ActionModeDataLoader.h"
#include "Game/Input/ActionModeInputProcessor.h"
#include "Game/Missions/Room/CharacterUIMap.h"
#include "Game/Missions/Room/CommonRoomContainer.h"
#include "Game/Missions/Room/LayoutController.h"
#include "Game/Presentation/AssetReferencePoolsController.h"
#include "Game/Presentation/FxHelper.h"
#include "Game/Presentation/Widgets/FloatingCombatTextPooler.h"
#include "Game/Presentation/Widgets/GameScreenCanvasController.h"
#include "engine/assets/AssetUse.h"
#include "engine/camera/Camera.h"
#include "engine/maths/Random.h"
#include "engine/navigation/NavSurface.h"
#include "engine/navigation/NavVolume.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Instantiate.h"
#include "framework/AddressableAssets/LoadingTest.h"
#include "framework/Boot/Booter.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "support/GameAssets.h"

namespace Tessarin {
namespace {

constexpr float kFightFrame = 1.f / 30;

// One set of figures for all fighters, which a test can change in the content before it loads a
// character. They are easy to calculate with: the endurance of 100 covers four dashes at 25 each.
// The id is also the type, and there are no abilities at first.
Character MakeFighter(const char* type) {
  return {.id = type,
          .type = type,
          .baseSpeed = 4,
          .walkSpeedModifier = 0.5f,
          .runSpeedModifier = 1,
          .sprintSpeedModifier = 1.5f,
          .sprintOnHitPenaltySpeedModifier = 1,
          .orientationSpeedInDegreesPerSecond = 900,
          .baseMaxHealth = 100,
          .detectRange = 10,
          .meleeDetectionMaxDegreeAngle = 60,
          .meleeDetectionDistance = 1.5f,
          .attack = 20,
          .accuracy = 1,
          .abilitiesArrayId = "",
          .threat = 1,
          .maxEndurance = 100,
          .naturalEnduranceReplenishmentSpeed = 50,
          .secondsToWaitForNaturalEnduranceReplenishment = 1,
          .forcedEnduranceReplenishmentSpeed = 100,
          .ratioOfMaxEnduranceToExitForcedEnduranceReplenishment = 1,
          .secondsToWaitForForcedEnduranceReplenishment = 0.5f,
          .dashSpeed = 10,
          .dashDuration = 0.4f,
          .dashCooldown = 0.5f,
          .dashEnduranceCost = 25,
          .sprintEnduranceCost = 10,
          .sprintEnduranceCostPerSecond = 50};
}

GameContent MakeFightContent() {
  GameContent content;
  for (const char* type : {"Hero", "Mob", "Companion", "Boss"}) content.Characters[type] = MakeFighter(type);
  // A companion has two ids: this one for its summoning data, and "Companion" for its character.
  // AddCompanion uses both.
  content.Companions["Comp_Companion"] = {.identifier = "Comp_Companion", .summonCost = 1};
  content.Characters["Hero"].abilitiesArrayId = "HeroAbilities";

  // The entries find each other by key: the hero's array leads to the ability, its
  // projectilesDataId to the projectile, and onHitEffectsArrayId to the effect. Renaming one means
  // renaming it at each step, and also in the template that the constructor writes.
  auto& abilities = content.Abilities["HeroAbilities"].abilities;
  abilities["Gun"] = {
      .id = "Gun", .type = "First", .cooldown = 0.5f, .maxAttackRange = 10, .projectilesDataId = "Gun"};
  abilities["Strike"] = {.id = "Strike", .type = "Melee", .maxAttackRange = 2, .projectilesDataId = "Strike"};
  // At speed 20, the range of 12 takes 0.6 seconds. It is a little longer than the attack range of
  // 10.
  content.Projectiles["Gun"].projectiles["Gun"] = {.id = "Gun",
                                                   .projectileTemplateId = "Bullet",
                                                   .burstCount = 3,
                                                   .ammoCount = 1,
                                                   .projectileCount = 1,
                                                   .timeToShootAllAmmo = 0.2f,
                                                   .scale = 1,
                                                   .range = 12,
                                                   .speed = 20,
                                                   .onHitEffectsArrayId = "Gun"};
  // Has no speed. Its lifetime of 0.15 seconds, between four and five frames, limits it instead.
  content.Projectiles["Strike"].projectiles["Strike"] = {.id = "Strike",
                                                         .projectileTemplateId = "Bullet",
                                                         .burstCount = 1,
                                                         .ammoCount = 1,
                                                         .projectileCount = 1,
                                                         .timeToShootAllAmmo = 0.4f,
                                                         .scale = 4,
                                                         .lifetime = 0.15f,
                                                         .range = 1,
                                                         .onHitEffectsArrayId = "Strike"};
  content.Effects["Gun"].effects["Gun"] = {.effectId = "Gun", .cycles = 1, .effectValue = "10"};
  content.Effects["Strike"].effects["Strike"] = {.effectId = "Strike", .cycles = 1, .effectValue = "25"};
  return content;
}

// Moves the object itself, so whatever else is added to it, such as a wall's collider, has the
// same place.
NavVolume& AddNavVolume(SceneObject& object, NavMeshArea area, Vec3 position, Vec3 size) {
  object.transform().setPosition(position);
  auto& volume = object.add<NavVolume>();
  volume.size = size;
  volume.area = static_cast<int>(area);
  return volume;
}

// A room without a shell or cameras. The test sets its two other objects.
struct BareLayout : LayoutController {
  using LayoutController::_characterUIMap;
  using LayoutController::_commonRoomContainer;
  using LayoutController::LayoutController;
};

}  // namespace

// Everything that a mission would create.
struct FightTest::Room {
  // The order of the members matters, since they are destroyed from last to first: the characters
  // go before the layout, the files and the loaders that they were made with. The two test
  // controllers come first because the addressables get plain pointers to them.
  Aldoran::AddressableAssets::TestDownloadController downloads;
  Aldoran::AddressableAssets::TestSceneController scenes;
  std::shared_ptr<AddressablesController> addressables = std::make_shared<AddressablesController>();
  std::shared_ptr<AssetLoaderController> assetLoader = std::make_shared<AssetLoaderController>(addressables);
  std::shared_ptr<AssetReferencePoolsController> pools;
  std::shared_ptr<CharacterAnimationAssetsController> clips;
  // Holds the use of each file that was read until the room is destroyed.
  std::vector<AssetUse> files;
  BareLayout layout{{.AssetLoader = assetLoader}};
  std::optional<CharactersController> characters;

  template <class T>
  Ref<T> Read(const std::string& key) {
    // Each call adds a use, even for a key that was read before.
    return files.emplace_back(AssetUse::of(key + ".json")).get<T>();
  }
};

FightTest::FightTest() : content(MakeFightContent()) {
  // The generator is global, so it is reset for each test; otherwise the numbers would depend on
  // the tests that ran before.
  Random::global() = Random(1);
  // Also global, and set before a character can be loaded. The times are short to keep tests
  // quick: a wait of 0.2 and a decay of 0.3 seconds are 15 frames together.
  ActionModeGameConstants::Initialize(reflect::fromJson<GameConstants>(R"({"aPCapValue": 10,
    "targetLockDurationInSeconds": 0.5, "secondsBeforeAutoReload": 1, "durationOfCombatToRelaxedTransition": 2,
    "secondsBetweenTagRefreshes": 0.3, "secondsBetweenTagChanges": 0.1,
    "mudAccelerationModifier": 1, "mudSpeedModifier": 0.5, "iceAccelerationModifier": 0.1, "iceSpeedModifier": 1.25,
    "secondsToWaitBeforeDecaying": 0.2, "decayDuration": 0.3, "decaySpeed": 1})"));

  // The game's files are needed as well, because the templates of WriteTemplate build on those in
  // characters/shared.
  linkGameAssets(AssetFolder::root);
  // The files name each other by key, from the databases through their templates to the body of
  // the bullet. Abilities and projectiles use the same ids as MakeFightContent.
  write("test/Databases.json", R"({"type": "Databases", "AbilityDatabase": "@test/Abilities",
    "ProjectileDatabase": "@test/Projectiles", "EffectTagDatabase": "@test/EffectTags"})");
  write("test/Abilities.json", R"({"type": "AbilityDatabase", "_templates": ["@test/HeroAbilities"]})");
  write("test/HeroAbilities.json", R"({"type": "AbilitiesTemplate", "Id": "Hero", "AbilityDatas": {
    "Gun": {"AnimationClipSelector": "BaseAttack"}, "Strike": {"AnimationClipSelector": "Ability1"}}})");
  write("test/Projectiles.json", R"({"type": "ProjectileDatabase", "_templates": ["@test/Bullet"]})");
  write("test/Bullet.json",
        R"({"type": "ProjectileTemplate", "Id": "Bullet", "ProjectileAssetReference": "test/BulletBody"})");
  write("test/BulletBody.json",
        R"({"Body": {}, "SphereCollider": {"radius": 0.15, "trigger": true}, "LinearProjectile": {}})");
  write("test/EffectTags.json", R"({"type": "EffectTagDatabase"})");
  write("test/Joystick.json", R"({"type": "JoystickConfiguration", "InputsDeadzoneInDegrees": 15})");
  // The least that a room needs without widgets: the container and the input processor.
  write(
      "test/Room.json",
      R"({"CommonRoomContainer": {}, "ActionModeInputProcessor": {"_joystickConfiguration": "@test/Joystick"}})");

  // Only the floor is marked as ground. The volumes of AddWall and AddGround are not.
  AddNavVolume(SceneObject::create("Floor"), NavMeshArea::Walkable, {}, {30, 1, 30}).ground = true;
  camera = &SceneObject::create("Camera").add<Camera>();
  camera->transform().setPosition({0, 14, -6});
  camera->transform().lookAt({});
}

// The scene must be destroyed first, because its characters point into the content.
FightTest::~FightTest() { Loop::reset(); }

// Creates the room at the first call and returns the same one afterwards. Content, walls and
// grounds that a test sets up before that call are already there when the surface and the data
// loader are made.
FightTest::Room& FightTest::GetRoom() {
  if (_room) return *_room;
  auto surface = std::make_unique<NavSurface>();
  // Set before the surface is added to its object, so it never exists there with another size.
  surface->voxelSize = 0.25f;  // Coarse, because an unoptimised bake is slow.
  SceneObject::create("Surface").add(std::move(surface));

  Room& room = *(_room = std::make_unique<Room>());
  // The pools, clips and files below are made only after this has completed, as they load through
  // it.
  const Task<> ready = room.addressables->InitializeAsync(&room.downloads, &room.scenes, {});
  EXPECT_TRUE(SimulateUntil([&] { return ready.done(); }));
  room.pools = std::make_shared<AssetReferencePoolsController>(room.assetLoader);
  room.clips = std::make_shared<CharacterAnimationAssetsController>(room.assetLoader);
  // With widgets, the game's own common room is used, otherwise the bare one that the constructor
  // wrote.
  room.layout._commonRoomContainer =
      &instantiate(*room.Read<CommonRoomContainer>(localization ? "world/rooms/CommonRoom" : "test/Room"));
  room.characters.emplace(
      std::make_shared<ActionModeDataLoader>(content, *room.Read<Databases>(databasesKey)), room.pools);
  // Done by hand, since no mission is there to do it.
  room.characters->SetIsInitialized(true);
  // FxHelper gets plain pointers into this room, and the next test's room replaces them.
  FxHelper::SetReferences(room.pools.get(), &*room.characters, &room.layout);
  return room;
}

// Call it before anything that creates the room or loads a character. Setting the localization is
// what switches GetRoom to the full room and lets Load add health bars, ammo widgets and speech
// bubbles.
void FightTest::ShowWidgets() {
  Aldoran::Boot::Booter::Run(Aldoran::BootStep::PreBoot);
  localization = Resolver::GetInstance<ILocalizationProvider>();
  forget(localization->LoadCulture(Culture("en-US"), TextSet::Complete));
  camera->setMain(true);
  const CommonRoomContainer& container = GetRoomContainer();
  // The map and the widget services are in place before Load asks for the first health bar.
  _room->layout._characterUIMap = &instantiate(*_room->Read<CharacterUIMap>("world/rooms/CharacterUIMap"));
  _room->characters->SetWidgetServices(localization.get(), nullptr);
  container.GetFloatingCombatTextPooler()->Initialize(container.GetFloatingCombatTextContainer(),
                                                      localization.get());
  container.GetGameScreenCanvasController()->SetupCanvas(camera);
}

// Like the getters below, this creates the room if it does not exist yet.
CommonRoomContainer& FightTest::GetRoomContainer() { return *GetRoom().layout.GetCommonRoomContainer(); }

LayoutController& FightTest::GetLayout() { return GetRoom().layout; }

const std::shared_ptr<AssetLoaderController>& FightTest::GetAssetLoader() { return GetRoom().assetLoader; }

CharactersController& FightTest::GetCharacters() { return *GetRoom().characters; }

ActionModeInputProcessor& FightTest::GetInputProcessor() {
  return *GetRoom().layout.GetCommonRoomContainer()->GetInputProcessor();
}

// Writes a template that extends a shared one, and returns its key. The second argument holds
// further JSON members without outer braces: "BaseEnemy" with "Body": {} becomes {"use":
// "characters/shared/BaseEnemy", "Body": {}}. The counter gives each fighter a file of its own, so
// two of a kind can differ.
std::string FightTest::WriteTemplate(const char* base, const std::string& more) {
  const std::string key = "test/Fighter" + std::to_string(++_templates);
  write(key + ".json",
        std::string(R"({"use": "characters/shared/)") + base + (more.empty() ? "\"" : "\", ") + more + "}");
  return key;
}

// Creates a character that is ready but not yet placed. Its data is loaded before the controller
// and the widgets get it, and its animation clips come last, because waiting for them simulates
// frames.
CharacterBase& FightTest::Load(const std::string& templateKey,
                               const ActionModeCharacterLoadingParameters& parameters) {
  Room& room = GetRoom();
  CharacterBase& character = instantiate(*room.Read<CharacterBase>(templateKey));
  character.LoadCharacterData(parameters, {&*room.characters, camera, &room.layout}, {});
  room.characters->AddCharacter(character);
  if (localization) {
    room.characters->SpawnHealthBar(character);
    if (auto* hero = dynamic_cast<Hero*>(&character)) room.characters->SpawnAmmoWidget(*hero);
    if (auto* speaker = character.object().find<SpeechBubbleBehaviour>())
      speaker->Initialize(localization.get());
  }
  character.IsSetupCompleted = true;
  // An AI character stays switched off until it is spawned. Others, such as the hero, remain
  // active.
  if (dynamic_cast<AICharacter*>(&character)) character.object().setActive(false);

  // The clips to load are collected first; LoadDataAsync then loads what has been added.
  room.clips->AddEntityWithAnimationClipsToLoad(*character.GetAnimationBehaviour()->GetAnimationTemplate());
  const Task<> clips = room.clips->LoadDataAsync();
  EXPECT_TRUE(SimulateUntil([&] { return clips.done(); }));
  frames(1, kFightFrame);  // The animation behaviour notices them.
  return character;
}

// AI characters are placed by their own spawning. For others the same is done in two steps, a warp
// and the spawning sequence. The tasks are not kept, because being active is what counts here.
void FightTest::Spawn(CharacterBase& character, Vec3 position) {
  if (auto* ai = dynamic_cast<AICharacter*>(&character)) {
    forget(ai->SpawnAsync(position));
  } else {
    character.GetMovementBehaviour()->Warp(position);
    forget(character.GetAnimationBehaviour()->PlaySpawningSequenceAsync());
  }
  // If the character does not become active in time, the test is marked as failed but goes on.
  EXPECT_TRUE(SimulateUntil([&] { return character.IsActive(); }));
  frames(1, kFightFrame);
}

// The additional text is passed on to WriteTemplate. The cast throws if the template does not
// contain a Hero.
Hero& FightTest::AddHero(Vec3 position, const std::string& more) {
  CharacterBase& hero =
      Load(WriteTemplate("BaseHero", more), {.CharacterId = "Hero", .IsPlayingSpawnAnimation = false});
  Spawn(hero, position);
  return dynamic_cast<Hero&>(hero);
}

AICharacter& FightTest::AddMob(Vec3 position, const std::string& more) {
  CharacterBase& mob =
      Load(WriteTemplate("BaseEnemy", more),
           {.CharacterId = "Mob", .Faction = Faction::Mob, .IsPlayingSpawnAnimation = false});
  Spawn(mob, position);
  return dynamic_cast<AICharacter&>(mob);
}

// The fight data is set between loading and spawning, so the boss has it from his first active
// frame. It is passed by address, so keep it for as long as the boss.
BossCharacter& FightTest::AddBoss(Vec3 position, const BossFight& bossFight) {
  auto& boss = dynamic_cast<BossCharacter&>(
      Load(WriteTemplate("BaseBoss", {}),
           {.CharacterId = "Boss", .Faction = Faction::Mob, .IsPlayingSpawnAnimation = false}));
  boss.TrySetBossFightData(&bossFight);
  Spawn(boss, position);
  return boss;
}

// Does not spawn the companion, unlike the methods above. That is left to the test.
Companion& FightTest::AddCompanion(const std::string& more) {
  auto& companion = dynamic_cast<Companion&>(Load(
      WriteTemplate("BaseCompanion", more), {.CharacterId = "Companion", .IsPlayingSpawnAnimation = false}));
  companion.Initialize(camera, 0, "Comp_Companion");
  return companion;
}

// The volume keeps paths away from the wall and the collider stops bodies, so both have the same
// size.
SceneObject& FightTest::AddWall(Vec3 position, Vec3 size) {
  SceneObject& wall = SceneObject::create("Wall");
  AddNavVolume(wall, NavMeshArea::NotWalkable, position, size);
  wall.add<BoxCollider>().setSize(size);
  return wall;
}

// Lays an area such as mud or ice over the floor, without a collider.
void FightTest::AddGround(NavMeshArea area, Vec3 position, Vec3 size) {
  AddNavVolume(SceneObject::create("Ground"), area, position, size);
}

// Rounds to whole frames: 0.5 seconds are 15 frames, and less than half a frame simulates nothing.
void FightTest::Simulate(float seconds) { frames(roundToInt(seconds / kFightFrame), kFightFrame); }

// Checks before each frame, so a condition that is already met costs no time. The last check makes
// a condition count that is met in the final frame; one second allows 30 frames.
bool FightTest::SimulateUntil(const std::function<bool()>& isDone, float atMostSeconds) {
  for (int left = roundToInt(atMostSeconds / kFightFrame); left > 0 && !isDone(); --left)
    frames(1, kFightFrame);
  return isDone();
}

// Takes a copy of the effect, so a test can apply the same one repeatedly. Source and target are
// filled in here, and the source may be null for an effect that comes from nobody.
bool FightTest::Apply(ActionModeEffectData effect, CharacterBase& target, CharacterBase* source) {
  effect.Result.SourceCharacterData = source ? source->GetCharacterData().get() : nullptr;
  effect.Result.TargetCharacterData = target.GetCharacterData().get();
  return target.TryApplyEffect(std::make_shared<ActionModeEffectData>(std::move(effect)), source);
}

// The tag serves as the id of the effect and as its value. It is applied in one cycle and does not
// stack.
ActionModeEffectData FightTest::Tag(const char* tag, float duration) {
  return {.EffectId = tag,
          .Mode = EffectMode::AddTag,
          .MaxStack = 1,
          .Cycles = 1,
          .Duration = duration,
          .StringValue = tag};
}

}  // namespace Tessarin
