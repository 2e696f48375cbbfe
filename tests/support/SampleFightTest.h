#pragma once
#include "Data/Templates/Databases.h"
#include "engine/assets/AssetUse.h"
#include "support/FightTest.h"

namespace Tessarin {

// Base of tests that fight with the sample game's own content, databases and fighters, on a floor that can be seen
// and with the room's sticks, rings, bars and numbers. Walls come before the first fighter.
//
//   Hero& mara = Add<Hero>("Hero_Mara", {0, 0, -3});
//   AICharacter& guard = Add<AICharacter>("Mob_Guard", {0, 0, 3});
//   Use(guard, "Guard_Shot", mara);
//   Simulate(0.6f);
//   SavePicture("GuardShoots");
class SampleFightTest : public FightTest {
 protected:
  SampleFightTest();

  // Any character of the content, by its id. It has dropped in and is active when the call returns. Friends look along z,
  // enemies the other way. It has no tree, so it just stands; a creature is a valid target all the same.
  template <class T = AICharacter>
  T& Add(const Text& characterId, Vec3 position, int level = 1, int rank = 1) {
    return dynamic_cast<T&>(AddFighter(characterId, position, level, rank, /*thinks=*/false));
  }
  // The same with its tree.
  AICharacter& AddThinking(const Text& characterId, Vec3 position, int level = 1, int rank = 1) {
    return dynamic_cast<AICharacter&>(AddFighter(characterId, position, level, rank, /*thinks=*/true));
  }
  // With its tree, but not spawned.
  CharacterBase& LoadFighter(const Text& characterId, int level = 1, int rank = 1);

  // Lets the fight run until it is done, which is asked in every frame, and answers whether that came in time. The test
  // fails when the fighter leaves the navigation mesh, or neither moves, turns nor attacks for three seconds. With
  // TESSARIN_PICTURES set, each half second leaves a picture, build/pictures/TEST-NN.png.
  [[nodiscard]] bool Watch(const AICharacter& fighter, const std::function<bool()>& isDone,
                           float atMostSeconds = 8);

  // Turns the user to the target and starts one of its active abilities, without a tree.
  static Task<bool> Use(CharacterBase& user, std::string_view abilityId, CharacterBase& target);

  // What the shoot button of the fight's screen does.
  static void PressShoot(const Hero& hero);
  static void ReleaseShoot(const Hero& hero);

  // Both write build/pictures/NAME.png: as the player sees the fight, and from a few steps in front of a place.
  static void SavePicture(const std::string& name);
  void SaveCloseUp(const std::string& name, Vec3 place, float distance = 6);

  const Databases& GetDatabases() const { return *_databases.get<Databases>(); }

 private:
  CharacterBase& AddFighter(const Text& characterId, Vec3 position, int level, int rank, bool thinks);

  AssetUse _databases;
  int _watchedFrames = 0;
};

}  // namespace Tessarin
