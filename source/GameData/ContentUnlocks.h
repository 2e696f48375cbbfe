#pragma once
#include "GameData/Requirements.h"

namespace DataModels {

struct Chapter;

struct ContentUnlockText {
  Text id;
  Text mainLocalizationKey;
  List<Text> parameterLocalizationKeys;  // The texts for {0}, {1} and so on.
};
struct ContentUnlockButton {
  Text id;
  Text localizationKey;
  Id<Chapter> chapterId;  // The chapter on which the world map opens.
  Text type;              // The template of the button.
};

// Tells the player once that something is available, as soon as the requirements are met.
struct ContentUnlock {
  Text id;
  std::int32_t priority = 0;
  Text popupType;  // "ContentUnlock" or "ChapterComplete", in any letter case.
  Text leftSprite = "";
  Text rightSprite = "";
  Text centreSprite = "";
  bool showNewTag = false;
  List<Requirement> requirements;
  List<ContentUnlockText> titleTexts;
  List<ContentUnlockText> unlockTexts;
  List<ContentUnlockButton> buttons;
};

}  // namespace DataModels
