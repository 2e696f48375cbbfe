#pragma once
#include "Data/Missions/OffscreenBufferRatios.h"

namespace engine {
class Camera;
}

namespace Tessarin {

class AICharacter;
class CommonRoomContainer;
class Companion;
class CompanionPlacement;
class Hero;
class Hideout;
struct NavMeshCandidate;

// Summons the hero's companions. The CharactersController creates them hidden and adds them here. The
// searches for hideouts and along the edge of the screen are also used for enemies.
class CompanionsController {
 public:
  CompanionsController();
  ~CompanionsController();

  void Initialize(Ref<Hero> hero, Ref<Camera> camera, Ref<CommonRoomContainer> commonRoomContainer);
  void Add(Companion& companion);
  void Clear() { _companions.clear(); }
  // In the order of their summon indices.
  const std::vector<Ref<Companion>>& GetCompanions() const { return _companions; }

  // Summons the companion and pays its cost in ability points. Returns false and pays nothing if it is
  // summoned already, if the hero has too few points, or if there is no such companion.
  [[nodiscard]] bool Spawn(int index);

  // Returns the hideout closest to the hero, among those on the screen or within the margins from which the
  // path to the hero is shorter than 16. If there is one, the character's agent may walk in hideouts from now
  // on, so that the character can leave it.
  Hideout* TryGetSpawnHideout(AICharacter& aiCharacter, const OffscreenBufferRatios& offscreenBufferRatios);

  // Angles are in degrees on the screen: 0 is right and 90 is up.
  struct BorderSearch {
    float StartAngle = 0;
    // Only positions whose path from here is longer than 4 and shorter than 16 are considered.
    Vec3 TargetPosition;
    float AngleIncrement = 5;
    Tessarin::OffscreenBufferRatios OffscreenBufferRatios;
    // A position's weight is the length of its path, plus this value for each step from the start angle.
    float WeightIncrement = 0;
  };
  // The second angle that is tried in each step. The first one is the start angle plus the step.
  enum class CandidateCalculation { BothSidesOfAngle, WithAngleAndReflection };

  // These functions append to the list. They find nothing for a character without a camera.
  static void CalculateScreenBorderSpawnCandidatesWithinAngles(CandidateCalculation calculation,
                                                               const AICharacter& companion,
                                                               float maxAngleIncrement,
                                                               const BorderSearch& search,
                                                               std::vector<NavMeshCandidate>& candidates);
  static void CalculateScreenBorderSpawnCandidatesInHalfCircle(const AICharacter& companion,
                                                               const BorderSearch& search,
                                                               std::vector<NavMeshCandidate>& candidates) {
    CalculateScreenBorderSpawnCandidatesWithinAngles(CandidateCalculation::BothSidesOfAngle, companion, 90,
                                                     search, candidates);
  }

 private:
  void PlaySummonFX() const;
  void CompleteSpawn(Companion& companion, Vec3 position, Vec3 orientation) const;

  std::vector<Ref<Companion>> _companions;
  Ref<Hero> _hero;
  Ref<CommonRoomContainer> _commonRoomContainer;
  std::unique_ptr<CompanionPlacement> _placement;  // Null before Initialize.
};

}  // namespace Tessarin
