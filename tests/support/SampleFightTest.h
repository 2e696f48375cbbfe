#pragma once
#include "Data/Templates/Databases.h"
#include "engine/assets/AssetUse.h"
#include "support/FightTest.h"

namespace Tessarin {

// Base of tests for fights with the sample game's own content, databases and characters. The floor is
// visible, and the room has its joysticks, rings, health bars and numbers. Add walls before the first
// character.
//
//   Hero& mara = Add<Hero>("Hero_Mara", {0, 0, -3});
//   AICharacter& guard = Add<AICharacter>("Mob_Guard", {0, 0, 3});
//   Use(guard, "Guard_Shot", mara);
//   Simulate(0.6f);
//   SavePicture("GuardShoots");
class SampleFightTest : public FightTest {
 protected:
  SampleFightTest();

  // Adds any character of the content by its id. When the function returns, the character is spawned and
  // active. Allies face along z and enemies in the opposite direction. It has no behaviour tree, so it does
  // nothing. Creatures can be targeted all the same.
  template <class T = AICharacter>
  T& Add(const Text& characterId, Vec3 position, int level = 1, int rank = 1) {
    return dynamic_cast<T&>(AddFighter(characterId, position, level, rank, /*thinks=*/false));
  }
  // The same, with the character's behaviour tree.
  AICharacter& AddThinking(const Text& characterId, Vec3 position, int level = 1, int rank = 1) {
    return dynamic_cast<AICharacter&>(AddFighter(characterId, position, level, rank, /*thinks=*/true));
  }
  // With its behaviour tree, but not spawned.
  CharacterBase& LoadFighter(const Text& characterId, int level = 1, int rank = 1);

  // Continues the fight until `isDone`, which is called in each frame, returns true. Returns false if that
  // takes too long. The test fails if the character leaves the navigation mesh, or doesn't move, turn or
  // attack for three seconds. If TESSARIN_PICTURES is set, it saves a picture every half second as
  // build/pictures/TEST-NN.png.
  [[nodiscard]] bool Watch(const AICharacter& fighter, const std::function<bool()>& isDone,
                           float atMostSeconds = 8);

  // Turns the user to the target and uses one of the user's active abilities, without a behaviour tree.
  static Task<bool> Use(CharacterBase& user, std::string_view abilityId, CharacterBase& target);

  // Does the same as the shoot button on the fight's screen.
  static void PressShoot(const Hero& hero);
  static void ReleaseShoot(const Hero& hero);

  // Both write build/pictures/NAME.png: the first shows the player's view, the second a place from close up.
  static void SavePicture(const std::string& name);
  void SaveCloseUp(const std::string& name, Vec3 place, float distance = 6);

  const Databases& GetDatabases() const { return *_databases.get<Databases>(); }

 private:
  CharacterBase& AddFighter(const Text& characterId, Vec3 position, int level, int rank, bool thinks);

  AssetUse _databases;
  int _watchedFrames = 0;
};

}  // namespace Tessarin
