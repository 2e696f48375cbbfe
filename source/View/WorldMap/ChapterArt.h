#pragma once
#include "engine/canvas/Picture.h"
#include "framework/Names.h"

namespace DataModels {
struct Chapter;
struct Character;
}  // namespace DataModels

namespace Tessarin {

class GameDefinitions;
class LoadableImageWidget;
class MultiSourceSpriteController;
class SpritesContainer;
class UserDataController;
struct CharacterDatabase;

// What the widgets of chapters work with.
struct ChapterServices {
  Ref<ILocalizationProvider> LocalizationProvider;
  Ref<const UserDataController> UserData;
  Ref<const GameDefinitions> GameData;
  Ref<const Tessarin::CharacterDatabase> CharacterDatabase;
  Ref<MultiSourceSpriteController> SpritesController;  // Loads pictures from the web.
  Ref<const Tessarin::SpritesContainer> SpritesContainer;
};

struct ChapterArtFields {
  Ref<Picture> _characterImage;
  Ref<LoadableImageWidget> _supplementaryImage;
};

// The art of a chapter: a character's portrait, or a picture that may have to be loaded first. What can't be had stays
// hidden.
class ChapterArt final : public Component, ChapterArtFields {
 public:
  // Answers the character, or null when it is a picture. A new call ends the loading of the last one.
  const DataModels::Character* Show(const DataModels::Chapter& chapter, const ChapterServices& services);
  void SetCharacterColor(Color color) { _characterImage->setColor(color); }
};

}  // namespace Tessarin
