// Parts of a room that start scripted sequences or take part in them. Only object templates name these
// classes.
#include "Game/Characters/Hero.h"
#include "Game/Missions/Encounters/WaveSpawn.h"
#include "Game/Missions/Interactive/TriggerZone.h"
#include "Game/Missions/Interactive/TriggerableObject.h"
#include "Game/Missions/Room/ScriptedSequenceElement.h"
#include "State/Sequences/ScriptedSequenceManager.h"
#include "Utilities/Scene/ComponentLinks.h"

namespace Tessarin {

struct ScriptedSequenceTriggerFields {
  Text _id;  // Of one of the manager's timelines for trigger zones.
  // Left out, it is the nearest one above. That serves what is placed in a room only when a mission begins.
  Ref<ScriptedSequenceManager> _sequenceManager;
};

// Plays a timeline once, because it then switches its own object off. The manager must therefore be on
// another object.
class ScriptedSequenceTrigger : public TriggerableObject, ScriptedSequenceTriggerFields {
 public:
  void Trigger() override {
    if (!_sequenceManager) _sequenceManager = object().findAbove<ScriptedSequenceManager>();
    object().setActive(false);
    forget(_sequenceManager->PlayTriggerZoneTimelineAsync(_id));
  }
};

struct ScriptedSequenceTriggerZoneFields {
  Ref<TriggerZone> _trigger;
};

// A trigger that is activated when the hero enters its zone.
class ScriptedSequenceTriggerZone : public ScriptedSequenceTrigger, ScriptedSequenceTriggerZoneFields {
 protected:
  void validate() override { LinkRequired(*this, _trigger, "_trigger"); }
  void onEnabled() override {
    ScriptedSequenceTrigger::onEnabled();
    _trigger->OnEnter.add(this, &ScriptedSequenceTriggerZone::HandleEntered);
  }
  void onDisabled() override {
    ScriptedSequenceTrigger::onDisabled();
    if (_trigger) _trigger->OnEnter.remove(this);
  }

 private:
  void HandleEntered(Collider& collider) {
    if (collider.object().findAbove<Hero>()) Trigger();
  }
};

struct ScriptedSequenceElementSpawnerFields {
  Ref<WaveSpawn> _spawner;  // Looked for on the same object when it is left out.
  Text _elementId;
};

// Gives the mobs of a wave's slot the names with which timelines find them.
class ScriptedSequenceElementSpawner : public Component, ScriptedSequenceElementSpawnerFields {
 protected:
  void validate() override { LinkRequired(*this, _spawner, "_spawner"); }
  void onCreated() override {
    _spawner->OnMobPreloaded.add(this, [this](CharacterBase& mob) {
      mob.object().add<ScriptedSequenceElement>().SetTrackId(_elementId);
    });
  }
  void onDestroyed() override {
    if (_spawner) _spawner->OnMobPreloaded.remove(this);
  }
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::ScriptedSequenceTrigger, Tessarin::BridgedComponent,
                               Tessarin::ScriptedSequenceTriggerFields>;
template struct reflect::Class<Tessarin::ScriptedSequenceTriggerZone, Tessarin::ScriptedSequenceTrigger,
                               Tessarin::ScriptedSequenceTriggerZoneFields>;
template struct reflect::Class<Tessarin::ScriptedSequenceElementSpawner, engine::Component,
                               Tessarin::ScriptedSequenceElementSpawnerFields>;
