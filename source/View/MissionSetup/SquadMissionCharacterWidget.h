#pragma once
#include "View/MissionSetup/SquadMissionActionWidget.h"

namespace engine {
class Picture;
class Sprite;
}  // namespace engine
namespace DataModels {
struct Character;
}

namespace Tessarin {

class IntValueWidget;
class RarityMaterials;
class UITimer;

struct SquadMissionCharacterWidgetFields {
  Ref<Picture> _characterImage, _rarityBackgroundImage, _rarityVfxImage;
  Ref<RarityMaterials> _rarityMaterials;
  Ref<Button> _backgroundButton;
  Ref<SceneObject> _playableOverlay, _unplayableOverlay, _inProgressOverlay;
  Ref<SceneObject> _characterLockedLabel;
  Ref<UITimer> _characterBusyTimer;
  Ref<IntValueWidget> _rankWidget, _levelWidget;  // The rank and level that the mission requires.
  Ref<SceneObject> _highlightContainer;
  Ref<Sprite> _tooltipButtonSprite;
};

// A creature that a squad mission requires. A tap opens a tooltip that explains whether the player's own one
// can go.
class SquadMissionCharacterWidget final : public Component, SquadMissionCharacterWidgetFields {
 public:
  Event<const Text&> OnDinoRosterRequested;  // Passes the creature's id.

  void Initialize(const DinoRequirement& requirement, const SquadCharacterState& state, bool isInProgress,
                  const SquadMissionServices& services);
  void UpdateState(bool isMissionInProgress);
  void Highlight() const { _highlightContainer->setActive(true); }
  void Clear() { _requirement.reset(); }
  // What keeps the player's own one at home, such as "Sprig needs level 2"; empty if nothing does.
  std::string GetObstacle() const;
  const DinoRequirement* GetDinoRequirement() const { return _requirement ? &*_requirement : nullptr; }

 protected:
  void onCreated() override;

 private:
  const Requirement* FindFailedRequirement() const;
  struct Explanation {
    Text Text;
    bool LeadsToRoster = false;
  };
  Explanation Explain() const;
  void ShowTooltip();
  void ShowLook(const DataModels::Character& definition) const;
  void ShowRequiredNumber(const Ref<IntValueWidget>& widget, std::string_view requirementType) const;
  const Requirement* FindRequirement(std::string_view type) const;

  std::optional<DinoRequirement> _requirement;  // Empty while the widget shows no creature.
  SquadCharacterState _dinoState;
  SquadMissionServices _services;
  bool _isMissionInProgress = false;
};

}  // namespace Tessarin
