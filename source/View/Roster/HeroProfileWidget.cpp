/*
 * Writes a hero's description and statistics into labels. ShowHero() fills what follows from the
 * hero's definition and its abilities; UpdateProgressionStats() fills power, health and attack,
 * which also depend on the player's data, the hero's state and the mission's faction. Neither
 * writes the other's labels, so a change of hero needs both calls, after Initialize() has stored
 * the services.
 */
#include "View/Roster/HeroProfileWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/PowerRatingUtils.h"
#include "Data/Rules/RosterUtils.h"
#include "Game/Combat/CombatTypes.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "engine/reflection/Enumeration.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::HeroProfileWidget, engine::Component,
                               Tessarin::HeroProfileWidgetFields>;

namespace Tessarin {

void HeroProfileWidget::ShowHero(const Character& hero) {
  const ILocalizationProvider& texts = *_services.localizationProvider;
  _characterNameText->setText(texts.GetText(format("{0}_name", hero.id)));
  _characterTitleText->setText(texts.GetText(format("{0}_title", hero.id)));
  _biographyText->setText(texts.GetText(format("{0}_bio", hero.id)));
  _characterTypeImage->setSprite(_services.spritesContainer->GetSprite(format("UI_Icon_{0}", hero.master)));
  const auto write = [&texts](float value) { return texts.GetText("float_number", {value}); };
  _characterDefenseText->setText(texts.GetInt(hero.defense));
  _characterSpeedText->setText(write(hero.baseSpeed));
  // The odds are a fraction and are shown as a percentage: 0.25 gives 25.
  _characterCritChanceText->setText(write(hero.criticalOdds * 100));
  const std::optional<float> fireRate = TryGetFireRate(hero);
  _characterFireRateText->setText(fireRate ? write(*fireRate) : "");
}

// Takes the first ability whose type is First, and the first entry of its projectile list. If that
// ability has no projectiles, the search ends without a result, even if other abilities follow,
// and ShowHero() leaves the label blank.
std::optional<float> HeroProfileWidget::TryGetFireRate(const Character& hero) const {
  const GameContent& content = _services.GetGameContent();
  const AbilityList* abilities = content.Abilities.find(hero.abilitiesArrayId);
  if (!abilities) return std::nullopt;
  for (const auto& [id, ability] : abilities->abilities) {
    if (ability.type != reflect::nameOf(AbilityType::First)) continue;
    const ProjectileList* list = content.Projectiles.find(ability.projectilesDataId);
    if (!list || list->projectiles.empty()) return std::nullopt;
    const float seconds = (*list->projectiles.begin()).value.timeToShootAllAmmo;
    // A time of 0.25 seconds gives 4 per second; a time of 0 gives 0 instead of a division by
    // zero.
    return seconds == 0 ? 0 : 1 / seconds;
  }
  return std::nullopt;
}

void HeroProfileWidget::UpdateProgressionStats(const Character& hero, const CharacterSplinteredState* state,
                                               FactionTag missionFactionTag) const {
  const GameContent& content = _services.GetGameContent();
  const UserDataController& player = *_services.userDataController;
  const ILocalizationProvider& texts = *_services.localizationProvider;
  // The null pointers stand where a preview would pass its level offsets, so the three values are
  // those of the given state.
  _characterPowerText->setText(texts.GetInt(
      PowerRatingUtils::GetPowerRating(content, state, &hero, player, nullptr, missionFactionTag)));
  _characterHealthText->setText(texts.GetInt(
      RosterUtils::GetCharacterMaxHealth(hero, content, player, nullptr, state, missionFactionTag)));
  _characterAttackText->setText(texts.GetInt(
      RosterUtils::GetCharacterAttack(hero, content, player, nullptr, state, missionFactionTag)));
}

}  // namespace Tessarin
