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

// The services that the widgets of chapters need.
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

// The picture of a chapter: a character's portrait, or an image that may have to be loaded first. Hidden if
// it can't be loaded.
class ChapterArt final : public Component, ChapterArtFields {
 public:
  // Returns the character, or null for an image. Each call cancels the loading of the previous image.
  const DataModels::Character* Show(const DataModels::Chapter& chapter, const ChapterServices& services);
  void SetCharacterColor(Color color) { _characterImage->setColor(color); }
};

}  // namespace Tessarin
