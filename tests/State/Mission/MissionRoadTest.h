#pragma once
#include "Game/Characters/Hero.h"
#include "State/Mission/MissionHelper.h"
#include "support/GameTest.h"

namespace Tessarin {

// Base of tests that follow a mission from its loading screen to its results, in the whole game. How the fights go is for
// other tests: here enemies fall by a word, and the hero is put from place to place.
class MissionRoadTest : public GameTest {
 protected:
  void logIn();  // Every mission is open.

  // The hero and a companion go.
  void start(const char* missionId, const char* heroId = "Hero_Mara");
  [[nodiscard]] Result play(const char* missionId);  // Until he can fight.
  [[nodiscard]] Result waitUntilItIsPlayed();

  static MissionHelper& mission();
  static Hero& hero();

  // The hero does this in every frame, and the player touches what he is offered.
  [[nodiscard]] Result playOn(const std::function<void()>& act, const std::function<bool()>& isEnough = {});
  static void approachGoal();  // He steps up to what the mission is about.
  [[nodiscard]] Result win() { return playOn(&approachGoal); }

  Json lastReport() const;
  void expectReport(bool isPlayerAlive, bool isMissionAbandoned, int times = 1);

  // The player looks at his results and goes on. Nothing of the mission may be in the way of what comes next.
  void returnToTheWorldMap(bool asWinner);
  void expectNothingLeft();

 private:
  std::ptrdiff_t componentsBefore_ = 0;
  Ref<MissionHelper> helper_;
};

}  // namespace Tessarin
