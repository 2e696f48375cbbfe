#pragma once
#include "Game/AI/Behaviours/AnimationBehaviour.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Game/Characters/BossCharacter.h"
#include "Game/Characters/Companion.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/ActionModeCharacterLoadingParameters.h"
#include "Game/Combat/EffectsController.h"
#include "Game/Combat/Target.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/Room/NavMeshArea.h"
#include "GameData/GameContent.h"
#include "engine/assets/AssetTest.h"

namespace Tessarin {

class AssetLoaderController;
class ActionModeInputProcessor;
class CommonRoomContainer;

// Base of tests that fight: a floor of 30 by 30 around the origin, a camera that looks down on about half of it, and
// characters made from the game's own base templates.
//
//   Hero& hero = AddHero({0, 0, 0});
//   AICharacter& mob = AddMob({0, 0, 5});
//   hero.GetShootingBehaviour()->PressShooting();
//   Simulate(0.5f);
//
// The content is small and has round numbers; see FightTest.cpp. Everybody has 100 health and runs 4 units a second.
// The hero has a gun of three shots with 10 damage, and a strike of 25. Mobs have no tree, so they just stand.
// A test may change `content`, and write() files, until it adds its first character. The game's own assets are there
// too. Sanitized fights are slow: keep them to seconds.
class FightTest : public AssetTest {
 protected:
  FightTest();
  ~FightTest() override;

  // These are spawned and active when the call returns, and look along z. `more` is laid over the template:
  // R"("AggroBehaviour": {})".
  Hero& AddHero(Vec3 position, const std::string& more = {});
  AICharacter& AddMob(Vec3 position, const std::string& more = {});
  BossCharacter& AddBoss(Vec3 position, const BossFight& bossFight);
  Companion& AddCompanion(const std::string& more = {});  // It waits hidden, until Spawn.

  // Before the first character: the game's own room with its sticks, rings, bars and numbers, in English.
  void ShowWidgets();

  // Any template, loaded with its clips but not spawned.
  CharacterBase& Load(const std::string& templateKey, const ActionModeCharacterLoadingParameters& parameters);
  void Spawn(CharacterBase& character, Vec3 position);

  // These two change the navigation mesh, and must come before the first character.
  static SceneObject& AddWall(Vec3 position, Vec3 size);
  static void AddGround(NavMeshArea area, Vec3 position, Vec3 size);

  static void Simulate(float seconds);  // At 30 frames a second.
  [[nodiscard]] static bool SimulateUntil(const std::function<bool()>& isDone, float atMostSeconds = 5);

  // Applies an effect as an attack would, without the attack.
  static bool Apply(ActionModeEffectData effect, CharacterBase& target, CharacterBase* source = nullptr);
  static ActionModeEffectData Damage(float amount) { return {.EffectId = "Damage", .Value = amount}; }
  static ActionModeEffectData Tag(const char* tag, float duration);

  const std::shared_ptr<AssetLoaderController>& GetAssetLoader();
  CharactersController& GetCharacters();
  ActionModeInputProcessor& GetInputProcessor();
  CommonRoomContainer& GetRoomContainer();
  LayoutController& GetLayout();

  GameContent content;
  std::string databasesKey = "test/Databases";
  Ref<Camera> camera;
  std::shared_ptr<ILocalizationProvider> localization;  // From ShowWidgets() on.

 private:
  struct Room;
  Room& GetRoom();
  std::string WriteTemplate(const char* base, const std::string& more);

  std::unique_ptr<Room> _room;
  int _templates = 0;
};

}  // namespace Tessarin
