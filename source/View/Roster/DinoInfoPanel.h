#pragma once
#include "Data/Models/SplinteredStates.h"
#include "GameData/FactionTag.h"
#include "View/Roster/RosterPopupWidget.h"

namespace DataModels {
struct Character;
}

namespace Tessarin {

class CharacterTagWidget;
class RarityColor;
class TooltipControllerBehaviour;

struct DinoInfoPanelFields {
  Ref<Label> _speciesText, _nameText, _rarityText;
  Ref<RarityColor> _rarityColors;
  Ref<Picture> _leftDecorStripes;               // In the colour of the rarity, like the creature's name.
  Ref<Picture> _characterTypeImage;             // The sign of the creature's family.
  Ref<Picture> _synergyIcon;                    // The icon of the creature's faction.
  Ref<CharacterTagWidget> _characterTagWidget;  // The first tag, and the template of the others.
  Ref<Label> _sizeTagText, _dietTagText;        // These repeat the second and the third tag.
  Ref<Label> _powerValue, _characterHealthText;
  Ref<SceneObject> _shardLocationContainer;  // Shows where the creature's DNA can be found.
  Ref<Label> _shardLocationText;
  Ref<Picture> _shardImage, _shardBackgroundImage;
};

// Describes a creature: name, family, faction, attributes, and where its DNA can be found.
class DinoInfoPanel final : public Component, DinoInfoPanelFields {
 public:
  void Initialize(RosterWidgetServices services, Ref<TooltipControllerBehaviour> tooltipController,
                  FactionTag missionFactionTag);
  // The state is null when the player doesn't own the creature.
  void Setup(const Character& character, const CharacterSplinteredState* state);
  void ShowPowerAndHealth(const Character& character, const CharacterSplinteredState* state);
  // Templates bind their controls to these.
  void ShowSynergyIconTooltip();

 private:
  void ShowFaction(const Character& character);
  void ShowTags(const Character& character);
  void ShowDnaLocation(const Character& character);

  RosterWidgetServices _with;
  Ref<TooltipControllerBehaviour> _tooltipController;
  FactionTag _missionFactionTag = FactionTag::None;
  Text _synergyTooltipTitle, _synergyTooltipDesc;
  // All tags that have been created so far, for reuse.
  std::vector<Ref<CharacterTagWidget>> _characterTagWidgets;
};

}  // namespace Tessarin
