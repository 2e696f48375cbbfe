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

// A timeline, and how it affects the game while it plays.
struct TimelineWithId {
  enum class Settings : std::int32_t {
    None = 0,
    TakesControlOfCharacters = 1,
    TakesControlOfCamera = 2,  // When this isn't set, the timeline's camera tracks are muted.
    HidesGameUI = 4,
    Everything = -1
  };

  Text Id;
  Ref<engine::Timeline> Timeline;
  Settings SelectedSettings = Settings::Everything;
};

struct ScriptedSequenceManagerFields {
  Ref<Asset> _enterMissionTimeline;  // Played when the room is entered.
  // Only one manager of a room plays the mission's intro: that of the primary objective, or another one that
  // overrides it.
  bool _shouldPlayIntroSequence = false;
  bool _overridePrimaryObjectiveTimeline = false;
  List<TimelineWithId> _encounterEndTimelines;  // Each id is the name of an encounter's object.
  List<TimelineWithId> _triggerZoneTimelines;
  List<TimelineWithId> _dialogEndTimeline;  // Each id is that of a line in a dialogue.
  // When both are set, each play reports this step of the tutorial to analytics.
  Text _ftueAnalyticsEventStepName, _ftueAnalyticsEventSequence;
};

// Plays the scripted sequences of a room: its intro, and those after an encounter, after a line of a
// dialogue, or when the hero enters a zone. Meanwhile it controls the characters, hides the interface and
// uses the timeline's cameras. All of that is undone at the end, even after an error.
//
// The tracks of a timeline are bound to the room's ScriptedSequenceElements with the same names.
class ScriptedSequenceManager : public SequenceManager, ScriptedSequenceManagerFields {
 public:
  // The data that the mission passes to each manager of its room. The collections and controllers outlive the
  // room.
  struct Setup {
    Ref<CharactersController> charactersController;
    Ref<DialogManager> dialogManager;  // When it is null, all dialogues are skipped.
    Ref<const ScriptedSequenceHiddenCollectionController> scriptedSequenceUICollection;
    const RoomCollections& room;
    Ref<ExitController> exitController;
    Ref<ObjectivesController> objectivesController;
    std::function<void(bool)> setGameViewsActive;  // Called with true when the intro is over.
    List<DataModels::DialogOverride> dialogOverrides;
    Ref<Aldoran::Analytics::IAnalyticsDispatcher> analyticsDispatcher;
    Ref<FTUEController> ftueController;
  };

  // Raised when the intro is over, also when there is none or it has failed.
  Event<ScriptedSequenceManager&> OnRoomEnterSequenceCompleted;
  Event<> OnSequenceStarted;

  // Call it once, when the room is prepared. If there is an intro, the interface is hidden from now on.
  void Init(const Setup& setup);
  bool AlreadyHidden() const { return _alreadyHidden; }  // Whether the interface is still hidden.

  // An id without a timeline plays nothing.
  Task<> PlayEnterRoomSequenceAsync();
  Task<> PlayEncounterEndTimelineAsync(Text id);
  Task<> PlayTriggerZoneTimelineAsync(Text id);
  Task<> PlayDialogEndTimelineAsync(Text id);

  // Used by the clips of its timelines.
  const Ref<DialogManager>& GetDialogManager() const { return _dialogManager; }
  const Ref<ObjectivesController>& GetObjectivesController() const { return _objectivesController; }
  const Ref<ExitController>& GetExitController() const { return _exitController; }
  const Ref<FTUEController>& GetFTUEController() const { return _ftueController; }
  // Returns the mission's dialogue that replaces the usual one of this type, or null. Null for a blank type,
  // too.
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
