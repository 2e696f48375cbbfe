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

// Base of tests with a fight: a floor of 30 by 30 around the origin, a camera that shows about half of it
// from above, and characters from the game's own base templates.
//
//   Hero& hero = AddHero({0, 0, 0});
//   AICharacter& mob = AddMob({0, 0, 5});
//   hero.GetShootingBehaviour()->PressShooting();
//   Simulate(0.5f);
//
// The content is small and has round numbers; see FightTest.cpp. All characters have 100 health and run 4
// units per second. The hero has a gun with three shots of 10 damage, and a melee attack of 25. Mobs have no
// behaviour tree, so they do nothing. Before it adds its first character, a test may change `content` and
// write() files. The game's own assets are available too. With sanitizers fights are slow: keep them to a few
// seconds.
class FightTest : public AssetTest {
 protected:
  FightTest();
  ~FightTest() override;

  // The returned characters are spawned and active, and face along z. `more` is merged into the template, for
  // example R"("AggroBehaviour": {})".
  Hero& AddHero(Vec3 position, const std::string& more = {});
  AICharacter& AddMob(Vec3 position, const std::string& more = {});
  BossCharacter& AddBoss(Vec3 position, const BossFight& bossFight);
  Companion& AddCompanion(const std::string& more = {});  // Hidden until Spawn().

  // Creates the game's own joysticks, rings, health bars and numbers, with English texts. Call it before
  // adding the first character.
  void ShowWidgets();

  // Loads any template with its clips, but doesn't spawn the character.
  CharacterBase& Load(const std::string& templateKey, const ActionModeCharacterLoadingParameters& parameters);
  void Spawn(CharacterBase& character, Vec3 position);

  // These two change the navigation mesh. Call them before adding the first character.
  static SceneObject& AddWall(Vec3 position, Vec3 size);
  static void AddGround(NavMeshArea area, Vec3 position, Vec3 size);

  static void Simulate(float seconds);  // At 30 frames per second.
  [[nodiscard]] static bool SimulateUntil(const std::function<bool()>& isDone, float atMostSeconds = 5);

  // Applies an effect directly, as an attack would.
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
  std::shared_ptr<ILocalizationProvider> localization;  // Null before ShowWidgets().

 private:
  struct Room;
  Room& GetRoom();
  std::string WriteTemplate(const char* base, const std::string& more);

  std::unique_ptr<Room> _room;
  int _templates = 0;
};

}  // namespace Tessarin
