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

// Brings the hero's companions onto the screen. The CharactersController creates them, hidden, and adds them here.
// The searches for hideouts and along the screen's border also serve enemies.
class CompanionsController {
 public:
  CompanionsController();
  ~CompanionsController();

  void Initialize(Ref<Hero> hero, Ref<Camera> camera, Ref<CommonRoomContainer> commonRoomContainer);
  void Add(Companion& companion);
  void Clear() { _companions.clear(); }
  const std::vector<Ref<Companion>>& GetCompanions() const { return _companions; }  // By their summon index.

  // Summons it for its cost in ability points. False, and nothing is spent, when it is out already, the hero lacks the
  // points, or there is no such companion.
  [[nodiscard]] bool Spawn(int index);

  // The one nearest to the hero, of those on the screen or within the margins from which the way to him is shorter
  // than 16. When there is one, the character's agent may from now on walk in hideouts, so that it can come out.
  Hideout* TryGetSpawnHideout(AICharacter& aiCharacter, const OffscreenBufferRatios& offscreenBufferRatios);

  // Angles are degrees on the screen: 0 is its right, 90 its top.
  struct BorderSearch {
    float StartAngle = 0;
    Vec3 TargetPosition;  // A place counts when the way to it from here is longer than 4 and shorter than 16.
    float AngleIncrement = 5;
    Tessarin::OffscreenBufferRatios OffscreenBufferRatios;
    // A place weighs the length of its way, and this for each step from the start angle.
    float WeightIncrement = 0;
  };
  // The second of the two angles that each step tries; the first is the start angle plus the step.
  enum class CandidateCalculation { BothSidesOfAngle, WithAngleAndReflection };

  // These two add to the list. A character without a camera finds nothing.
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
