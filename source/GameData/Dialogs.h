#pragma once
#include "GameData/Id.h"

namespace DataModels {

// The records contain the names of these values as texts.
enum class DialogLayoutType { Default, Tutorial };
enum class DialogOrientation { Left, Right };
enum class DialogPosition {
  TopLeft,
  TopCenter,
  TopRight,
  MidLeft,
  MidCenter,
  MidRight,
  BottomLeft,
  BottomCenter,
  BottomRight
};

// A line of a dialogue.
struct Dialog {
  Text id;
  Text dialogId;
  Text sequenceId;
  Text triggerType;
  Text actorId;      // An actor, or "Handler" for the hero of the mission.
  Text pose;         // A sprite of the actor's atlas.
  Text orientation;  // The name of a DialogOrientation.
  Text layout;       // The name of a DialogLayoutType
  // Seconds until the dialogue continues by itself. A negative number waits for the player.
  float autoSkipDelay = 0;
  Text position;  // The name of a DialogPosition.
  bool isSequenceSkippable = false;
  Text ftueCloseDialogAnalyticsEvent = "";
};
struct DialogSequence {
  Map<Dialog> dialogs;
};

// A dialogue. One of its sequences is played.
struct DialogList {
  Map<DialogSequence> dialogSequences;  // The keys are unique among all dialogues.
};

}  // namespace DataModels
