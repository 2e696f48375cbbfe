#pragma once
#include "GameData/Chapters.h"
#include "State/Sequences/ScriptedSequenceHiddenBase.h"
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
struct ScriptedSequenceElementCollectionController;
struct ScriptedSequenceTargetedCameraCollectionController;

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
  List<TimelineWithId> _encounterEndTimelines;  // Each id is the name of an encounter's object.
  List<TimelineWithId> _triggerZoneTimelines;
  List<TimelineWithId> _dialogEndTimeline;  // Each id is that of a dialogue's line.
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
    Ref<DialogManager> dialogManager;  // Null leaves out all dialogues.
    Ref<const ScriptedSequenceHiddenCollectionController> scriptedSequenceUICollection;
    const RoomCollections& room;
    Ref<ExitController> exitController;
    Ref<ObjectivesController> objectivesController;
    std::function<void(bool)> setGameViewsActive;  // Called with true when the intro gives the screen back.
    List<DataModels::DialogOverride> dialogOverrides;
    Ref<Aldoran::Analytics::IAnalyticsDispatcher> analyticsDispatcher;
    Ref<FTUEController> ftueController;
  };

  // When the intro is over: also without one, and after a failure.
  Event<ScriptedSequenceManager&> OnRoomEnterSequenceCompleted;
  Event<> OnSequenceStarted;

  // Once, when the room is prepared. From here on the interface is hidden for the intro, if there is one.
  void Init(const Setup& setup);
  bool AlreadyHidden() const { return _alreadyHidden; }  // It still is.

  // An id without a timeline plays nothing.
  Task<> PlayEnterRoomSequenceAsync();
  Task<> PlayEncounterEndTimelineAsync(Text id);
  Task<> PlayTriggerZoneTimelineAsync(Text id);
  Task<> PlayDialogEndTimelineAsync(Text id);

  // For the clips of its timelines.
  const Ref<DialogManager>& GetDialogManager() const { return _dialogManager; }
  const Ref<ObjectivesController>& GetObjectivesController() const { return _objectivesController; }
  const Ref<ExitController>& GetExitController() const { return _exitController; }
  const Ref<FTUEController>& GetFTUEController() const { return _ftueController; }
  // The mission's dialogue in place of the usual one of this type, or null. A blank type has none.
  const DataModels::DialogOverride* GetDialogOverride(const Text& type) const;

 protected:
  using SequenceManager::Init;
  Task<> PlayAsync(Ref<Asset> timeline) override;
  void validate() override;
  void onDestroyed() override;

 private:
  using HiddenParts = std::vector<Ref<ScriptedSequenceHiddenBase>>;

  Task<> PlayIntroAsync();
  Task<> FindAndPlayTimelineAsync(List<TimelineWithId> timelines, Text id, bool waitsForDialogs);
  Task<> PlayAsync(Ref<Asset> timeline, TimelineWithId::Settings settings, bool waitsForDialogs);
  void BindElements();
  bool IsDialogViewVisible() const;
  HiddenParts HideInterface() const;
  static void ShowInterface(const HiddenParts& parts);
  void EndIntro();

  Ref<CharactersController> _charactersController;
  Ref<DialogManager> _dialogManager;
  Ref<const ScriptedSequenceHiddenCollectionController> _scriptedSequenceUICollection;
  Ref<const ScriptedSequenceElementCollectionController> _elements;
  Ref<const ScriptedSequenceTargetedCameraCollectionController> _cameras;
  Ref<ExitController> _exitController;
  Ref<ObjectivesController> _objectivesController;
  Ref<Aldoran::Analytics::IAnalyticsDispatcher> _analyticsDispatcher;
  Ref<FTUEController> _ftueController;
  List<DataModels::DialogOverride> _dialogOverrides;
  std::function<void(bool)> _setGameViewsActive;

  HiddenParts _hiddenForIntro;
  bool _alreadyHidden = false;
};

using ScriptedSequenceManagerCollectionController =
    BridgedComponentCollectionController<ScriptedSequenceManager>;

}  // namespace Tessarin
