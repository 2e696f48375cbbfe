#pragma once
#include "GameData/Id.h"

namespace DataModels {

// The names of these values are what the records say in their texts.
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
  Text actorId;      // "Handler" is the hero of the mission
  Text pose;         // a sprite of the actor's atlas
  Text orientation;  // the name of a DialogOrientation
  Text layout;       // the name of a DialogLayoutType
  // Seconds until the dialogue goes on by itself; when negative, it waits for the player.
  float autoSkipDelay = 0;
  Text position;  // the name of a DialogPosition
  bool isSequenceSkippable = false;
  Text ftueCloseDialogAnalyticsEvent = "";
};
struct DialogSequence {
  Map<Dialog> dialogs;
};

// A dialogue: one of its sequences is played.
struct DialogList {
  Map<DialogSequence> dialogSequences;  // the keys are unique among all dialogues
};

}  // namespace DataModels
