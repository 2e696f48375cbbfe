#pragma once
#include "Data/Models/SplinteredStates.h"
#include "GameData/Chapters.h"
#include "engine/scene/Component.h"
#include "framework/Names.h"

namespace DataModels {
struct GameContent;
}
namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace Tessarin {

class GameObjectPoolerComponent;
class IPlayerState;
class SpritesContainer;
struct CharacterDatabase;

// The services that the widgets of requirements need.
struct RequirementServices {
  Ref<const CharacterDatabase> Characters;
  Ref<const SpritesContainer> Sprites;
  Ref<const ILocalizationProvider> Localization;
};

struct RequirementPortraitFields {
  Ref<SceneObject> _normalBackground, _validatedBackground;
  Ref<SceneObject> _anyWidget, _rankWidget, _levelWidget, _portraitWidget, _powerWidget, _rarityWidget,
      _synergyWidget;
  Ref<Label> _rankNumber, _levelNumber, _powerNumberText;
  Ref<Picture> _portraitImage, _rarityImage, _synergyImage;
  Text _raritySpriteFormattableKey = "UI_Icon_Rarity_{0}";
};

// An icon for requirements that belong together, such as a level and a rank.
class RequirementPortrait final : public Component, RequirementPortraitFields {
 public:
  void Initialize();
  void AddPortrait(const Requirement& requirement, const RequirementServices& services);
  // Returns whether the character meets the requirements. Null never does.
  bool ValidateCharacter(const CharacterSplinteredState* character, const GameContent& gameContent,
                         const IPlayerState& player);
  void Cleanup();

  static bool IsDisplayableType(std::string_view type);

 private:
  std::vector<Ref<SceneObject>> GetParts() const;
  void ShowValidated(bool isValidated) const;

  List<Requirement> _requirements;
};

struct BaseRequirementWidgetFields {
  Ref<SceneObject> _portraitContainer;
};

// The requirements of a slot: one icon for those that must all be met, and one icon for each of those of
// which any will do.
class BaseRequirementWidget : public Component, BaseRequirementWidgetFields {
 public:
  virtual void Initialize(const List<SlotRequirement>& slotRequirements, const RequirementServices& services,
                          Ref<GameObjectPoolerComponent> portraitWidgetPool);
  void Cleanup();  // Returns the icons to their pool.

 protected:
  const std::vector<Ref<RequirementPortrait>>& GetActivePortraits() const { return _activePortraits; }

 private:
  RequirementPortrait& AddActivePortrait();

  Ref<GameObjectPoolerComponent> _portraitWidgetPool;
  std::vector<Ref<RequirementPortrait>> _activePortraits;
};

struct MissionSetupRequirementWidgetFields {
  Ref<Label> _text;
  Ref<SceneObject> _standardBackground, _verifiedBackground;
};

// Also shows the requirements as text, and whether the chosen character meets them.
class MissionSetupRequirementWidget final : public BaseRequirementWidget,
                                            MissionSetupRequirementWidgetFields {
 public:
  void Initialize(const List<SlotRequirement>& slotRequirements, const RequirementServices& services,
                  Ref<GameObjectPoolerComponent> portraitWidgetPool) override;
  void ValidateCharacter(const CharacterSplinteredState* character, const GameContent& gameContent,
                         const IPlayerState& player);
};

}  // namespace Tessarin
