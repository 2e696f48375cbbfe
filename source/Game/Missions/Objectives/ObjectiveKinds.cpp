// The kinds of objectives. Templates refer to these classes by name; the game uses them as IObjective.
#include "Game/AI/AICharacter.h"
#include "Game/Missions/BossFight/BossFightController.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/Encounters/Encounter.h"
#include "Game/Missions/Interactive/InteractiveObject.h"
#include "Game/Missions/Objectives/BaseObjective.h"
#include "Game/Missions/Room/ScriptedSequenceElement.h"
#include "Game/Missions/Room/SetPieceSpawnZone.h"
#include "engine/text/Unicode.h"
#include "framework/Vantor/Time/VantorTime.h"

namespace Tessarin {

using Aldoran::Vantor::Time::VantorTime;

// The settings are kept in a struct of their own, apart from the state at run time, because the
// reflection at the end of the file is given this struct.
struct SearchObjectiveFields {
  Ref<InteractiveObject> _interactiveObject;
  Text _localizationId;
};

// Use an object.
class SearchObjective : public BaseObjective, SearchObjectiveFields {
 public:
  void Initialize(const DataModels::Objective& objective, Ref<VantorTime> vantorTime,
                  const Text& dataObjectiveKey, const Text& dataMobOverrideId) override {
    BaseObjective::Initialize(objective, std::move(vantorTime), dataObjectiveKey, dataMobOverrideId);
    // The object is dereferenced without a check, so the template has to set it. Listening starts
    // after the base has stored the definition, without which HandleInteracted() would throw.
    ListenTo(*_interactiveObject);
  }
  void Clear() override { StopListeningTo(_interactiveObject); }

  InteractiveObject* GetInteractiveObject() const override { return _interactiveObject.get(); }
  Text GetObjectiveTargetLocalizationId() const override {
    return GetTargetKeyOr(isBlank(_localizationId) ? Text("") : _localizationId);
  }

 protected:
  // Replaces the base's reaction, which only ends the tracking: here the interaction itself is the
  // success.
  void HandleInteracted() override {
    SetObjectiveAsCompleted(true);
    SetIsTracking(false);
  }
};

struct RescueObjectiveFields {
  Ref<WaveSpawn> _targetDinoSpawner;
};

// Use an object that frees a creature. The mission can determine the creature.
class RescueObjective : public SearchObjective, RescueObjectiveFields {
 public:
  void Initialize(const DataModels::Objective& objective, Ref<VantorTime> vantorTime,
                  const Text& dataObjectiveKey, const Text& dataMobOverrideId) override {
    SearchObjective::Initialize(objective, std::move(vantorTime), dataObjectiveKey, dataMobOverrideId);
    // A blank id keeps the template that the spawner has by itself.
    if (!isBlank(dataMobOverrideId)) _targetDinoSpawner->SelectTemplateById(dataMobOverrideId);
  }

  Text GetObjectiveTargetLocalizationId() const override {
    // The name comes from the spawner's current template, so it follows the mission's choice: the
    // id "raptor" gives the key "raptor_name". The key of the mission still goes first.
    return GetTargetKeyOr(GetNameKeyOfMob(*_targetDinoSpawner));
  }
};

struct CaptureObjectiveFields {
  Ref<InteractiveObject> _interactiveObject;  // Hidden until it appears where the mob has fallen.
  Ref<WaveSpawn> _waveSpawn;
};

// Defeat a mob. The mission can determine the mob. Collecting its drop only ends the tracking.
class CaptureObjective : public BaseObjective, CaptureObjectiveFields {
 public:
  void Initialize(const DataModels::Objective& objective, Ref<VantorTime> vantorTime,
                  const Text& dataObjectiveKey, const Text& dataMobOverrideId) override {
    BaseObjective::Initialize(objective, std::move(vantorTime), dataObjectiveKey, dataMobOverrideId);
    // The drop is hidden from the start; HandleMobKnockedOut() shows it again.
    _interactiveObject->object().setActive(false);
    ListenTo(*_interactiveObject);
    _waveSpawn->OnMobSpawned.add(this, &CaptureObjective::HandleMobSpawned);
    if (!isBlank(dataMobOverrideId)) _waveSpawn->SelectTemplateById(dataMobOverrideId);
  }

  void Clear() override {
    StopListeningTo(_interactiveObject);
    // Clear() also runs when the objective is destroyed, so the spawner and its mob are both
    // checked before the listeners are removed.
    if (!_waveSpawn) return;
    _waveSpawn->OnMobSpawned.remove(this);
    if (const Ref<AICharacter>& mob = _waveSpawn->GetAICharacter()) mob->OnKnockedOut.remove(this);
  }

  InteractiveObject* GetInteractiveObject() const override { return _interactiveObject.get(); }
  Text GetObjectiveTargetLocalizationId() const override {
    return GetTargetKeyOr(GetNameKeyOfMob(*_waveSpawn));
  }

 private:
  void HandleMobSpawned(CharacterBase& mob) {
    // Removing the listener first leaves just one, even if the same mob is announced again.
    mob.OnKnockedOut.remove(this);
    mob.OnKnockedOut.add(this, &CaptureObjective::HandleMobKnockedOut);
    mob.GetCharacterData()->IsPartOfAnObjective = true;
    SetGoal(&mob.object());
    SetIsTracking(true);
  }

  void HandleMobKnockedOut(CharacterBase& mob, const ActionModeCharacterData*) {
    // The drop is moved before it is activated, so it never shows up at its old place.
    _interactiveObject->transform().setPosition(mob.transform().position());
    _interactiveObject->object().setActive(true);
    // The tracking isn't ended here: the goal passes from the mob to the drop, and the hero is led
    // there although the objective has already succeeded.
    SetGoal(&_interactiveObject->object());
    SetObjectiveAsCompleted(true);
  }
};

// SpawnOnAnchor needs an anchor; without one, ShowExitButton() acts as for SpawnOnLastEnemy.
enum class EncounterObjectiveExitButtonMode { SpawnOnAnchor, SpawnOnLastEnemy };

// At least one encounter has to be found, here or in the set piece, or Initialize() throws. The
// exit button may only be left out in the tutorial, since it is dereferenced otherwise.
struct EncounterObjectiveFields {
  Ref<InteractiveObject> _interactiveObject;  // The exit button, which is hidden until the fight is won.
  bool _isFTUEObjective = false;              // In the tutorial there is no exit button.
  Text _localizationId;
  EncounterObjectiveExitButtonMode _exitButtonSpawnMode = EncounterObjectiveExitButtonMode::SpawnOnAnchor;
  Ref<Transform> _exitButtonAnchor;           // None: the button appears where the last enemy has fallen.
  Text _trackIdToAddOnLastEnemy;              // The name by which scripted sequences find that enemy.
  Ref<Encounter> _encounter;                  // None: only that of the set piece counts.
  bool _addEncounterOfParentSetPiece = true;  // That of the set piece around it has to be won too.
};

// Complete an encounter. Its exit button ends the mission, and waits for the fights that are left.
class EncounterObjective : public BaseObjective, EncounterObjectiveFields {
 public:
  void Initialize(const DataModels::Objective& objective, Ref<VantorTime> vantorTime,
                  const Text& dataObjectiveKey, const Text& dataMobOverrideId) override {
    BaseObjective::Initialize(objective, std::move(vantorTime), dataObjectiveKey, dataMobOverrideId);
    if (_encounter) Follow(*_encounter);
    if (!_isFTUEObjective) {
      _interactiveObject->object().setActive(false);
      // Using the button reaches the base's HandleInteracted(), which only ends the tracking. The
      // success has been reported by Complete() before the button appears to the hero as a goal to
      // reach.
      ListenTo(*_interactiveObject);
    }
    const auto* zone = _addEncounterOfParentSetPiece ? object().findAbove<SetPieceSpawnZone>() : nullptr;
    if (zone) _encounterOfParentSetPiece = zone->GetEncounter();
    if (_encounterOfParentSetPiece) Follow(*_encounterOfParentSetPiece);
    if (!_encounter && !_encounterOfParentSetPiece)
      throw NotFoundError("the objective " + object().name() + " has no encounter to win");
  }

  // Each part is checked for null on the way, so this also works if Initialize() has found only
  // some of them.
  void Clear() override {
    StopFollowing(_encounter.get());
    StopFollowing(_encounterOfParentSetPiece.get());
    if (_bossFight) _bossFight->OnBossFightEventAdded.remove(this);
    StopListeningTo(_interactiveObject);
  }

  InteractiveObject* GetInteractiveObject() const override { return _interactiveObject.get(); }
  // Returns null if only the set piece's encounter counts; that one isn't passed on.
  const Encounter* GetEncounter() const override { return _encounter.get(); }
  Text GetObjectiveTargetLocalizationId() const override { return GetTargetKeyOr(_localizationId); }

 private:
  // Both encounters share these handlers, so their enemies end up in one list and either of them
  // can bring about the completion.
  void Follow(Encounter& encounter) {
    encounter.OnMobSpawned.add(this, &EncounterObjective::HandleMobSpawned);
    encounter.OnMobDefeated.add(this, &EncounterObjective::HandleMobDefeated);
    encounter.OnCompleted.add(this, &EncounterObjective::HandleEncounterCompleted);
  }

  void StopFollowing(Encounter* encounter) {
    if (!encounter) return;
    encounter->OnMobSpawned.remove(this);
    encounter->OnMobDefeated.remove(this);
    encounter->OnCompleted.remove(this);
  }

  void HandleMobSpawned(CharacterBase& mob) {
    mob.GetCharacterData()->IsPartOfAnObjective = true;
    if (const auto& characters = mob.GetCharactersController())
      FollowBossFight(characters->GetBossFightController());
    // Without this, a returning boss would be listed twice and one defeat would leave no gap at
    // the front. If A returns to the list A, B, it becomes B, A, and B is the goal.
    std::erase(_objectiveMobs, &mob.object());  // A boss comes anew for each round.
    _objectiveMobs.emplace_back(&mob.object());
    SetGoal(_objectiveMobs.front());
    // A spawned enemy becomes the goal at once, but the tracking isn't switched on here. Where
    // there is an audio zone, HandleHeroCameNear() does that.
    if (AudioProximityTrigger* zone = GetAudioTransitionZone())
      zone->OnAudioTriggerEntered.add(this, &EncounterObjective::HandleHeroCameNear);
  }

  void FollowBossFight(Ref<BossFightController> bossFight) {
    // Each spawned mob passes its fight on, so the known one is skipped to keep a single listener.
    if (!bossFight || bossFight == _bossFight) return;
    _bossFight = std::move(bossFight);
    _bossFight->OnBossFightEventAdded.add(this, [this](const BossFightEvent& bossFightEvent) {
      if (!_bossFight->IsBossGivingUp(bossFightEvent)) return;
      // A boss who gives up ends the objective without waiting for the encounters. Complete() may
      // make the exit button the target, so the target has to be cleared after it.
      Complete();
      SetIsTracking(false);
      SetObjectToTrack(nullptr);  // Nobody has to follow him.
      // onUpdate() would choose a target again whenever it runs, so the component is switched off.
      setEnabled(false);
    });
  }

  void HandleHeroCameNear() {
    // The zone is needed only once for the enemies that are there; HandleMobSpawned() listens
    // again for the next one.
    GetAudioTransitionZone()->OnAudioTriggerEntered.remove(this);
    SetIsTracking(true);
  }

  void HandleMobDefeated(DamageableBase& mob) {
    // Each defeat overwrites the position, so ShowExitButton() finds that of the latest enemy.
    _lastEnemyDefeatedPosition = mob.transform().position();
    std::erase(_objectiveMobs, &mob.object());
    if (!_objectiveMobs.empty()) return SetGoal(_objectiveMobs.front());
    // From here on no spawned enemy is left, so this one gets the track id, unless its object is
    // about to vanish and can't take a new component.
    if (mob.object().beingDestroyed()) return;
    auto element = std::make_unique<ScriptedSequenceElement>();
    // The id is set before the element is added, so the object never holds an element without it.
    element->SetTrackId(_trackIdToAddOnLastEnemy);
    mob.object().add(std::move(element));
  }

  void HandleEncounterCompleted(Encounter& encounter) {
    if (_isCompleted) return;
    // While the hero hasn't won the boss fight, a completed encounter only means the end of a
    // round.
    if (_bossFight && !_bossFight->IsHeroVictorious()) return ShowWayToNextRound(encounter);
    const auto isOpen = [](const Ref<Encounter>& encounter) {
      return encounter && encounter->GetStatus() != EncounterStatus::Completed;
    };
    // A missing encounter doesn't count as open. If the own one is completed and the set piece's
    // is still running, nothing happens until the latter calls this handler again.
    if (!isOpen(_encounter) && !isOpen(_encounterOfParentSetPiece)) Complete();
  }

  void Complete() {
    // The flag is set before anything else, so neither a boss who gives up nor a later encounter
    // can report the success twice.
    if (std::exchange(_isCompleted, true)) return;
    if (!_isFTUEObjective) ShowExitButton();
    SetObjectiveAsCompleted(true);
  }

  // The boss has left, and comes back when the hero enters the zone.
  void ShowWayToNextRound(const Encounter& encounter) {
    // Without a zone below the encounter, the earlier goal stays.
    if (TriggerZone* zone = encounter.object().findBelow<TriggerZone>()) SetGoal(&zone->object());
    SetIsTracking(true);
  }

  // An encounter can end without a defeated enemy, when its budget bought none.
  void ShowExitButton() {
    const bool usesAnchor =
        _exitButtonSpawnMode == EncounterObjectiveExitButtonMode::SpawnOnAnchor && _exitButtonAnchor;
    SceneObject& button = _interactiveObject->object();
    // The anchor goes first, then the place of the last defeat, then the objective's own position.
    // The button is moved before it is activated.
    button.transform().setPosition(usesAnchor ? _exitButtonAnchor->position()
                                              : _lastEnemyDefeatedPosition.value_or(transform().position()));
    button.setActive(true);
    SetGoal(&button);
  }

  std::vector<Ref<SceneObject>> _objectiveMobs;  // The living ones, in the order in which they came.
  // Empty until the first defeat.
  std::optional<Vec3> _lastEnemyDefeatedPosition;
  Ref<Encounter> _encounterOfParentSetPiece;
  Ref<BossFightController> _bossFight;  // None in a room without one.
  bool _isCompleted = false;
};

}  // namespace Tessarin

// Each registration names the class, its base and the struct with its settings. RescueObjective
// names SearchObjective as its base, through which it also gets that class's settings.
template struct reflect::Class<Tessarin::SearchObjective, Tessarin::BaseObjective,
                               Tessarin::SearchObjectiveFields>;
template struct reflect::Class<Tessarin::RescueObjective, Tessarin::SearchObjective,
                               Tessarin::RescueObjectiveFields>;
template struct reflect::Class<Tessarin::CaptureObjective, Tessarin::BaseObjective,
                               Tessarin::CaptureObjectiveFields>;
template struct reflect::Class<Tessarin::EncounterObjective, Tessarin::BaseObjective,
                               Tessarin::EncounterObjectiveFields>;
