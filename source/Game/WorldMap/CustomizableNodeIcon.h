#pragma once
#include "GameData/GameContent.h"
#include "engine/maths/Color.h"
#include "engine/scene/Component.h"

namespace engine {
class Picture;
class Routine;
}  // namespace engine

namespace Tessarin {

class GameDefinitions;
class RarityColor;
class SpritesContainer;
class UserDataController;
class WwwSpritesController;
struct CharacterDatabase;

struct CustomizableNodeIconFields {
  Ref<Picture> _supplementaryImage, _characterImage, _backgroundImage;
  Ref<RarityColor> _rarityColors;
  List<Ref<SceneObject>> _gameObjectsToActivateIfImageIsActive;
};

// A mission's icon on the map: the character or the picture that its content names, or else the character whose DNA a
// story mission gives. Without any it stays hidden.
class CustomizableNodeIcon final : public Component, CustomizableNodeIconFields {
 public:
  // They outlive the icon's routine.
  struct Sources {
    Ref<SpritesContainer> Sprites;
    Ref<const UserDataController> UserData;
    std::shared_ptr<const GameDefinitions> GameData;
    Ref<const CharacterDatabase> Characters;
    std::shared_ptr<WwwSpritesController> WwwSprites;
  };
  // In place of one that is still loading.
  void SetupIcon(const DataModels::Mission& mission, Sources sources);
  void ClearImages();

 protected:
  void onCreated() override;

 private:
  Steps LoadIcon(DataModels::Mission mission, Sources sources);
  Steps SetupSupplementaryImage(Text spritePath, Sources sources);
  bool SetupCharacterImage(const DataModels::Character* character, const Sources& sources);
  bool SetupDNAImage(const DataModels::Mission& mission, const Sources& sources);
  void ShowBackground(Color color);

  Color _originalBackgroundColor;
  bool _isSupplementaryIconSetupSuccessful = false;
  std::shared_ptr<Routine> _setup;
};

}  // namespace Tessarin
