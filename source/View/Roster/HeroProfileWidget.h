#pragma once
#include "Data/Models/SplinteredStates.h"
#include "GameData/FactionTag.h"
#include "View/Roster/RosterPopupWidget.h"

namespace Tessarin {

class DinoAbilityWidget;

struct HeroProfileWidgetFields {
  Ref<Label> _characterNameText, _characterTitleText, _biographyText;
  Ref<Picture> _characterTypeImage;
  Ref<Label> _characterPowerText, _characterHealthText, _characterAttackText;  // These grow with him.
  Ref<Label> _characterDefenseText, _characterSpeedText, _characterCritChanceText, _characterFireRateText;
  List<Ref<DinoAbilityWidget>> _abilityWidgets;  // Those that he has no ability for are hidden.
};

// Who a hero is, and what he can do.
class HeroProfileWidget final : public Component, HeroProfileWidgetFields {
 public:
  void Initialize(const RosterWidgetServices& services) { _services = services; }
  void ShowHero(const Character& hero);
  // What grows with him. The state is null for a hero that the player doesn't own: then he is shown with level 1.
  void UpdateProgressionStats(const Character& hero, const CharacterSplinteredState* state,
                              FactionTag missionFactionTag) const;

 private:
  // Shots per second; none when his weapon has no projectile.
  std::optional<float> TryGetFireRate(const Character& hero) const;
  void ShowAbilities(const Character& hero, const CharacterSplinteredState* state,
                     FactionTag missionFactionTag) const;

  RosterWidgetServices _services;
};

}  // namespace Tessarin
