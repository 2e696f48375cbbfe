/*
 * Carries out what the objectives share: the countdown, the choice of the object the hero is led
 * to, and the link to an interactive object. Initialize() has to come first, since it stores the
 * definition that the reports need and the clock that StartCountdown() reads. A countdown then
 * begins through StartTimer(), at once or from a trigger zone, and ends in HandleTimerExpired(),
 * which reports failure. The game's clock and the hero both pause it through SetCountdownPaused().
 */
#include "Game/Missions/Objectives/BaseObjective.h"

#include "Game/Characters/Hero.h"
#include "Game/Missions/Encounters/EncounterMonitor.h"
#include "Game/Missions/Interactive/InteractiveObject.h"
#include "Utilities/Scene/GameObjectExtensions.h"
#include "Utilities/Time/TimeController.h"
#include "Utilities/Time/Timer.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "engine/text/Unicode.h"

template struct reflect::Class<Tessarin::BaseObjective, Tessarin::Trackable, Tessarin::BaseObjectiveFields>;

namespace Tessarin {

void BaseObjective::validate() {
  if (_startCondition.Triggerers == 0) _startCondition.Triggerers = ShiftedLayerIds::Hero;
}

void BaseObjective::Initialize(const DataModels::Objective& objective,
                               Ref<Aldoran::Vantor::Time::VantorTime> vantorTime,
                               const Text& dataObjectiveKey, const Text& /*dataMobOverrideId*/) {
  _missionObjective = &objective;
  _vantorTime = std::move(vantorTime);
  _dataLocalizationKey = dataObjectiveKey;
  TimeController::Instance().OnStateUpdated.add(this, [this](TimeController::State state) {
    SetCountdownPaused(state == TimeController::State::Paused);
  });
}

void BaseObjective::SetHero(Hero& hero) {
  if (_hero) return;
  _hero = &hero;
  hero.OnIsControlledByScriptedSequenceUpdated.add(this, &BaseObjective::SetCountdownPaused);
}

// Clock, hero, timer and zones remove destroyed listeners by themselves.
void BaseObjective::onDestroyed() {
  Trackable::onDestroyed();
  // Listeners hear of the end before Clear(), which the derived classes implement, detaches the
  // objective from its objects.
  OnDestroyed(*this);
  Clear();
}

const DataModels::Objective& BaseObjective::GetDefinition() const {
  if (!_missionObjective) throw StateError("the objective " + object().name() + " is not initialised");
  return *_missionObjective;
}

// ---- The way

void BaseObjective::SetGoal(Ref<SceneObject> goal) {
  _goal = std::move(goal);
  SetObjectToTrack(_goal);
}

void BaseObjective::onUpdate() {
  // The target is chosen anew on each update: a fight that is left, then the goal, then the
  // objective's own object. Fights are only looked for if there is an interactive object and a
  // hero whose position can be used.
  const auto* room = GetInteractiveObject() && _hero ? object().findAbove<EncounterMonitor>() : nullptr;
  SceneObject* fight = room ? room->FindFightLeft(_hero->transform().position()) : nullptr;
  SetObjectToTrack(fight ? fight : _goal ? _goal.get() : &object());
}

// ---- For derived classes

void BaseObjective::ListenTo(InteractiveObject& interactiveObject) {
  interactiveObject.OnStateChanged.add(this,
                                       [this](InteractiveObjectState*, InteractiveObjectState* newState) {
                                         if (newState && newState->GetName() == "Interacted")
                                           HandleInteracted();
                                       });
}

void BaseObjective::StopListeningTo(const Ref<InteractiveObject>& interactiveObject) {
  if (interactiveObject) interactiveObject->OnStateChanged.remove(this);
}

Text BaseObjective::GetTargetKeyOr(Text ownKey) const {
  return isBlank(_dataLocalizationKey) ? ownKey : _dataLocalizationKey;
}

Text BaseObjective::GetNameKeyOfMob(const WaveSpawn& spawn) {
  return spawn.GetMobTemplate() ? Text(spawn.GetMobTemplate()->Id + "_name") : Text("");
}

// ---- The countdown

void BaseObjective::StartTimer() {
  using enum TimedObjectiveCondition::Type;
  if (!_isTimed) return;
  if (_startCondition.TypeName == MissionStart) return StartCountdown(_objectiveDurationInSeconds);
  for (const Ref<TriggerZone>& zone : _startCondition.TriggerZones) {
    if (!zone) continue;
    // Removing both listeners first keeps a repeated call from registering the handler twice.
    zone->OnEnter.remove(this);
    zone->OnExit.remove(this);
    (_startCondition.TypeName == TriggerZoneEnter ? zone->OnEnter : zone->OnExit)
        .add(this, &BaseObjective::HandleTriggerZone);
  }
}

void BaseObjective::HandleTriggerZone(Collider& collider) {
  // _timer stays set during a pause too, so entering the zone again neither restarts nor resumes
  // the countdown.
  if (!_timer && GameObjectExtensions::IsPartOf(collider.object(), _startCondition.Triggerers))
    StartCountdown(_objectiveDurationInSeconds);
}

void BaseObjective::StartCountdown(double seconds) {
  if (!_timer) {
    _timer = &GameObjectExtensions::GetOrAddComponent<Timer>(object());
    _timer->OnTimerExpired.add(this, &BaseObjective::HandleTimerExpired);
  }
  // The timer is given its end as a point in time, cut to whole seconds: 1000.6 now and 90.5 left
  // give 1091.
  _timer->Initialize(static_cast<std::int64_t>(VantorTimeExtensions::NowInSeconds(*_vantorTime) + seconds),
                     _vantorTime);
  OnTimerStarted(*_timer);
}

// The backend's time doesn't stop, so after a pause the countdown is restarted with the remaining time.
void BaseObjective::SetCountdownPaused(bool isPaused) {
  // _timeRemainingAtPause doubles as the sign of a pause, so a repeated pause or resume is
  // ignored.
  if (!_timer || isPaused == _timeRemainingAtPause.has_value()) return;
  if (isPaused) {
    _timeRemainingAtPause = _timer->GetTimeRemaining();
    _timer->StopTimer();
  } else {
    StartCountdown(*std::exchange(_timeRemainingAtPause, std::nullopt));
  }
}

void BaseObjective::HandleTimerExpired() {
  // _timer is emptied before the failure is reported, so a pause that follows from the report
  // finds no countdown to stop.
  std::exchange(_timer, nullptr)->OnTimerExpired.remove(this);
  SetObjectiveAsCompleted(false);
}

}  // namespace Tessarin
