#pragma once
#include "GameData/FactionTag.h"
#include "View/Roster/RosterPopupWidget.h"

namespace Tessarin {

class CharacterTagWidget;
class RarityColor;
class TooltipControllerBehaviour;

struct DinoInfoPanelFields {
  Ref<Label> _speciesText, _nameText, _rarityText;
  Ref<RarityColor> _rarityColors;
  Ref<Picture> _leftDecorStripes;               // In the colour of the rarity, like its name.
  Ref<Picture> _characterTypeImage;             // Of the creature's family.
  Ref<Picture> _synergyIcon;                    // Of its faction.
  Ref<CharacterTagWidget> _characterTagWidget;  // The first tag, and the template of the others.
  Ref<Label> _sizeTagText, _dietTagText;        // The second and the third tag once more.
  Ref<Label> _powerValue, _characterHealthText;
  Ref<SceneObject> _shardLocationContainer;  // Where its DNA is found.
  Ref<Label> _shardLocationText;
  Ref<Picture> _shardImage, _shardBackgroundImage;
};

// Who a creature is: its name, family and faction, how strong it is, and where its DNA is found.
class DinoInfoPanel final : public Component, DinoInfoPanelFields {
 public:
  void Initialize(RosterWidgetServices services, Ref<TooltipControllerBehaviour> tooltipController,
                  FactionTag missionFactionTag);
  // Null: the player doesn't own it.
  void Setup(const Character& character, const CharacterSplinteredState* state);
  void ShowPowerAndHealth(const Character& character, const CharacterSplinteredState* state);
  void ShowSynergyIconTooltip();  // Templates bind their control to it.

 private:
  void ShowFaction(const Character& character);
  void ShowTags(const Character& character);
  void ShowDnaLocation(const Character& character);

  RosterWidgetServices _with;
  Ref<TooltipControllerBehaviour> _tooltipController;
  FactionTag _missionFactionTag = FactionTag::None;
  Text _synergyTooltipTitle, _synergyTooltipDesc;
  std::vector<Ref<CharacterTagWidget>> _characterTagWidgets;  // All tags that were created so far.
};

}  // namespace Tessarin
