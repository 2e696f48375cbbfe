#include "Game/Missions/CompanionsController.h"

#include "Game/AI/AICharacter.h"
#include "Utilities/Scene/CameraUtils.h"
#include "Utilities/Scene/NavMeshUtils.h"

namespace Tessarin {
namespace {

void AddScreenBorderCandidate(const AICharacter& companion, const CompanionsController::BorderSearch& search,
                              float angle, float additionalWeight,
                              std::vector<NavMeshCandidate>& candidates) {
  constexpr float kShortestWay = 4, kLongestWay = 16;
  const float ratio = search.OffscreenBufferRatios.GetOffscreenBufferRatioClosestToAngle(angle);
  const Vec3 point =
      CameraUtils::GetWorldPositionOnScreenBorder(*companion.GetMainCamera(), toRadians(angle), -ratio);
  NavPath path;
  Navigation::findPath(search.TargetPosition, point, companion.GetNavMeshQueryFilter(), path);
  const float length = NavMeshUtils::GetPathDistance(path);
  if (path.complete() && kShortestWay < length && length < kLongestWay)
    candidates.push_back({point, length + additionalWeight, std::move(path)});
}

}  // namespace

void CompanionsController::CalculateScreenBorderSpawnCandidatesWithinAngles(
    CandidateCalculation calculation, const AICharacter& companion, float maxAngleIncrement,
    const BorderSearch& search, std::vector<NavMeshCandidate>& candidates) {
  if (search.AngleIncrement <= 0)
    throw ArgumentError("The search along the screen's border needs a step above 0");
  if (!companion.GetMainCamera()) return;
  const float secondStart =
      calculation == CandidateCalculation::BothSidesOfAngle ? search.StartAngle : 180 - search.StartAngle;
  float weight = 0;
  for (float step = 0; step < maxAngleIncrement;
       step += search.AngleIncrement, weight += search.WeightIncrement) {
    AddScreenBorderCandidate(companion, search, search.StartAngle + step, weight, candidates);
    AddScreenBorderCandidate(companion, search, secondStart - step, weight, candidates);
  }
}

}  // namespace Tessarin
