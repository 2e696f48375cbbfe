#pragma once
#include "GameData/FactionTag.h"
#include "View/Roster/LevelUpRosterWidget.h"

namespace Tessarin {

class DinoAbilityWidget;
class GameObjectPoolerComponent;
class PassiveDinoAbilityGroupWidget;

struct DinoRankUpRosterWidgetFields {
  Ref<Label> _sanctuaryXpText;
  Ref<PassiveDinoAbilityGroupWidget> _passiveDinoAbilityGroupWidget;
  Ref<GameObjectPoolerComponent> _passiveAbilityPool;  // Contains DinoAbilityWidgets.
};

// The popup that raises a creature's rank for coins and DNA. It also shows the new abilities, and what the
// player's sanctuary gains.
class DinoRankUpRosterWidget final : public LevelUpRosterWidget, DinoRankUpRosterWidgetFields {
 public:
  void SetData(const Character& definition, const CharacterSplinteredState& state, CostList rankUpCosts,
               int rank, FactionTag missionFactionTag);

 protected:
  std::string_view GetSecondCurrencyGroup() const override;

 private:
  void ShowNewAbilities(int rank, FactionTag missionFactionTag);

  std::vector<Ref<DinoAbilityWidget>> _displayedAbilities;
};

}  // namespace Tessarin
