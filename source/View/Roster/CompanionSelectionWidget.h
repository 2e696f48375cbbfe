#pragma once
#include "View/Roster/CharacterSelectionWidget.h"

namespace Tessarin {

class DinoProgressBarWidget;

struct CompanionSelectionWidgetFields {
  Ref<SceneObject> _synergyBonus;  // May be null.
  Ref<Picture> _characterSynergyImage;
  Ref<SceneObject> _levelUpIndicator, _rankUpIndicator, _currentRankDisplay;
  Ref<DinoProgressBarWidget> _unlockedDnaProgressBarWidget, _lockedDnaProgressBarWidget;
  Ref<SceneObject> _maxRankText;
};

// The card of a creature. It also shows the faction, the progress to the next rank or to unlocking it, and
// whether the player can raise its level or rank now.
class CompanionSelectionWidget final : public CharacterSelectionWidget, CompanionSelectionWidgetFields {
 public:
  void Initialize(Ref<const GameDefinitions> gameDefinitions, Ref<const SpritesContainer> spritesContainer,
                  Ref<const ILocalizationProvider> localizationProvider,
                  Ref<const UserDataController> userDataController,
                  Ref<const Timer::VantorTime> vantorTime) override;
  void SetCharacterData(const CharacterData& data) override;
  void RefreshIndicators();  // Updates the marks of an owned creature, for example after a purchase.
};

}  // namespace Tessarin
