#pragma once
#include "Data/Missions/OffscreenBufferRatios.h"

namespace Tessarin {

class AICharacter;
struct NavMeshCandidate;

// Brings the hero's companions onto the screen.
//
// Open place: creating, summoning and despawning them. So far it only finds places at the screen's border.
class CompanionsController {
 public:
  // Angles are degrees on the screen: 0 is its right, 90 its top.
  struct BorderSearch {
    float StartAngle = 0;
    Vec3 TargetPosition;  // A place counts when the way to it from here is longer than 4 and shorter than 16.
    float AngleIncrement = 5;
    Tessarin::OffscreenBufferRatios OffscreenBufferRatios;
    float WeightIncrement =
        0;  // A place weighs the length of its way, and this for each step from the start angle.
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
};

}  // namespace Tessarin
