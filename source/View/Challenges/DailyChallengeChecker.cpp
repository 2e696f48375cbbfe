/*
 * Collects the daily objective entries below it in the scene when it is enabled, and shows a
 * message if there are none. An entry's caller component looks up the checker above it once at the
 * start and passes CheckMissions() on, which makes the checker look at its collection again.
 */
#include "View/Challenges/DailyChallengeChecker.h"

#include "View/Challenges/DailyObjectiveWidget.h"
#include "engine/scene/Callable.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<Tessarin::DailyChallengeChecker, engine::Component,
                               Tessarin::DailyChallengeCheckerFields>;
template struct reflect::Class<Tessarin::DailyChallengeCheckerCaller, engine::Component>;
template struct engine::Callable<&Tessarin::DailyChallengeCheckerCaller::CheckMissions>;

namespace Tessarin {

void DailyChallengeChecker::onEnabled() {
  // Entries that are added while the checker is enabled aren't collected. They count only after it
  // was disabled and enabled again.
  for (const DailyObjectiveBaseWidget* widget : object().findAllBelow<DailyObjectiveBaseWidget>())
    _missionObjects.emplace_back(&widget->object());
  _currentObjectivesCompletedUI->setActive(_missionObjects.empty());
}

void DailyChallengeChecker::onDisabled() {
  _missionObjects.clear();
  if (_currentObjectivesCompletedUI) _currentObjectivesCompletedUI->setActive(false);
}

void DailyChallengeChecker::CheckRemainingMissions() {
  if (_missionObjects.size() > 1) std::erase(_missionObjects, nullptr);
  _currentObjectivesCompletedUI->setActive(_missionObjects.empty());
}

void DailyChallengeCheckerCaller::onStart() { _checker = object().findAbove<DailyChallengeChecker>(); }

void DailyChallengeCheckerCaller::CheckMissions() {
  if (_checker) _checker->CheckRemainingMissions();
}

}  // namespace Tessarin
