#pragma once
#include "Data/Models/SplinteredStates.h"
#include "GameData/FactionTag.h"
#include "View/Roster/RosterPopupWidget.h"

namespace Tessarin {

struct HeroProfileWidgetFields {
  Ref<Label> _characterNameText, _characterTitleText, _biographyText;
  Ref<Picture> _characterTypeImage;  // The sign of his family.
  // These depend on the hero's progress.
  Ref<Label> _characterPowerText, _characterHealthText, _characterAttackText;
  Ref<Label> _characterDefenseText, _characterSpeedText, _characterCritChanceText, _characterFireRateText;
};

// Describes a hero.
class HeroProfileWidget final : public Component, HeroProfileWidgetFields {
 public:
  void Initialize(const RosterWidgetServices& services) { _services = services; }
  void ShowHero(const Character& hero);
  // Updates what depends on the hero's progress. The state is null when the player doesn't own the hero, who
  // is then shown at level 1.
  void UpdateProgressionStats(const Character& hero, const CharacterSplinteredState* state,
                              FactionTag missionFactionTag) const;

 private:
  // Returns shots per second, or nullopt when the hero's weapon fires no projectiles.
  std::optional<float> TryGetFireRate(const Character& hero) const;

  RosterWidgetServices _services;
};

}  // namespace Tessarin
