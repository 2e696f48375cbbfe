#pragma once
#include "Core/Bridge/BridgedComponentCollectionController.h"
#include "GameData/Chapters.h"
#include "State/Sequences/SequenceManager.h"

namespace Aldoran::Analytics {
class IAnalyticsDispatcher;
}
namespace engine {
class Timeline;
}

namespace Tessarin {

class CharacterBase;
class CharactersController;
class DialogManager;
class ExitController;
class FTUEController;
class ObjectivesController;
class RoomCollections;
class ScriptedSequenceHiddenBase;

// A timeline, and what becomes of the game while it plays.
struct TimelineWithId {
  enum class Settings : std::int32_t {
    None = 0,
    TakesControlOfCharacters = 1,
    TakesControlOfCamera = 2,  // Otherwise its camera tracks are muted.
    HidesGameUI = 4,
    Everything = -1
  };

  Text Id;
  Ref<engine::Timeline> Timeline;
  Settings SelectedSettings = Settings::Everything;
};

struct ScriptedSequenceManagerFields {
  Ref<Asset> _enterMissionTimeline;  // Played when the room is entered.
  // One manager of a room plays the mission's intro: that of the primary objective, or else its own when it overrides it.
  bool _shouldPlayIntroSequence = false;
  bool _overridePrimaryObjectiveTimeline = false;
  List<TimelineWithId> _encounterEndTimelines;  // By the name of the encounter's object.
  List<TimelineWithId> _triggerZoneTimelines;
  List<TimelineWithId> _dialogEndTimeline;  // By the id of the dialogue's line.
  // With both, every play logs this step of the tutorial.
  Text _ftueAnalyticsEventStepName, _ftueAnalyticsEventSequence;
};

// Plays the scripted moments of a room: its intro, and what follows an encounter, a line of a dialogue or a step into a
// zone. Meanwhile it controls the characters, hides the interface and lets the timeline's cameras show the scene. All of
// that is given back however a play ends.
//
// The tracks of a timeline work on the room's ScriptedSequenceElements of the same name.
class ScriptedSequenceManager : public SequenceManager, ScriptedSequenceManagerFields {
 public:
  // What the mission hands to every manager of its room. The collections and controllers outlive the room.
  struct Setup {
    Ref<CharactersController> charactersController;
    Ref<DialogManager> dialogManager;
    Ref<const BridgedComponentCollectionController<ScriptedSequenceHiddenBase>> scriptedSequenceUICollection;
    const RoomCollections& room;
    Ref<ExitController> exitController;
    Ref<ObjectivesController> objectivesController;
    std::function<void(bool)> setGameViewsActive;  // Called with true when the intro gives the screen back.
    List<DataModels::DialogOverride> dialogOverrides;
    Ref<Aldoran::Analytics::IAnalyticsDispatcher> analyticsDispatcher;
    Ref<FTUEController> ftueController;
  };

  Event<ScriptedSequenceManager&>
      OnRoomEnterSequenceCompleted;  // Also without an intro, and after a failed one.
  Event<> OnSequenceStarted;

  void Init(
      const Setup&
          setup);  // Once, when the room is prepared. The interface is hidden for an intro from here on.
  bool AlreadyHidden() const;  // It is still hidden for the intro.

  // An id without a timeline plays nothing.
  Task<> PlayEnterRoomSequenceAsync();
  Task<> PlayEncounterEndTimelineAsync(Text id);
  Task<> PlayTriggerZoneTimelineAsync(Text id);
  Task<> PlayDialogEndTimelineAsync(Text id);

  // For the clips of its timelines.
  DialogManager* GetDialogManager() const;
  ObjectivesController* GetObjectivesController() const;
  ExitController* GetExitController() const;
  FTUEController* GetFTUEController() const;
  // The mission's dialogue in place of the usual one of this type, or null. A blank type has none.
  const DataModels::DialogOverride* GetDialogOverride(const Text& type) const;

 protected:
  using SequenceManager::Init;
};

using ScriptedSequenceManagerCollectionController =
    BridgedComponentCollectionController<ScriptedSequenceManager>;

}  // namespace Tessarin
