/*
 * Draws a selectable card on top of what CharacterWidget provides. After Initialize,
 * SetCharacterData derives the locked, busy and barred looks from one record and keeps two flags
 * that SetSelected relies on. The badge for new characters is kept in the key-value store under a
 * key for each character, so it doesn't depend on which card shows the character. SetBackground is
 * virtual, which lets the hero's card use its own frames while the rest of the flow stays the
 * same.
 */
#include "View/Roster/CharacterSelectionWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Player/UserDataController.h"
#include "GameData/Characters.h"
#include "Utilities/Constants/Rewards.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "Utilities/Looks/RarityMaterials.h"
#include "engine/scene/Callable.h"

template struct reflect::Class<Tessarin::CharacterSelectionWidget, Tessarin::CharacterWidget,
                               Tessarin::CharacterSelectionWidgetFields>;
template struct reflect::Class<Tessarin::HandlerSelectionWidget, Tessarin::CharacterSelectionWidget,
                               Tessarin::HandlerSelectionWidgetFields>;
template struct engine::Callable<&Tessarin::CharacterSelectionWidget::OnCharacterClicked>;

namespace Tessarin {
namespace {

std::string NewlyUpdatedKey(std::string_view characterId) {
  return format(Constants::PlayerPrefStrings::CharacterIsNewlyUpdated, characterId);
}

}  // namespace

void CharacterSelectionWidget::Initialize(Ref<const GameDefinitions> gameDefinitions,
                                          Ref<const SpritesContainer> spritesContainer,
                                          Ref<const ILocalizationProvider> localizationProvider,
                                          Ref<const UserDataController> userDataController,
                                          Ref<const Timer::VantorTime> vantorTime) {
  _vantorTime = std::move(vantorTime);
  CharacterWidget::Initialize(std::move(gameDefinitions), std::move(spritesContainer),
                              std::move(localizationProvider), std::move(userDataController));
  // Keeps a card that is initialised again from reporting clicks to those who used it before.
  OnClicked = {};
}

void CharacterSelectionWidget::SetCharacterData(const CharacterData& data) {
  CharacterWidget::SetCharacterData(data);
  _isUnlocked = data.State != nullptr;
  _isBusy = data.IsBusy;
  // A missing entry reads as 1, so an owned character counts as new until SetSelected stores 0.
  _newlyUpdatedWidget->setActive(_isUnlocked &&
                                 KeyValueStoreUtils::GetInt(NewlyUpdatedKey(data.CharacterId), 1) == 1);
  _characterImage->setColor(_isUnlocked ? _unlockedColor : _lockedColor);
  SetBackground(GetCharacterDefinition()->rarity, _isUnlocked);
  _unlockedState->setActive(_isUnlocked);
  _lockedState->setActive(!_isUnlocked);
  // This state overlaps the others: an owned character that is busy has both the unlocked and the
  // unavailable state active.
  _unavailableState->setActive(!_isUnlocked || _isBusy || data.IsBarred);
  // Busy takes precedence: a character that is both busy and barred shows the timer's visuals and
  // not the barred state.
  if (_barredState) _barredState->setActive(data.IsBarred && !_isBusy);
  _busyTimerVisuals->setActive(_isBusy);
  // The card may still be counting down for an earlier character, so the timer is cleared even
  // when no new end date follows.
  _busyTimer->ClearTimer();
  // The end is rounded up to a whole number, so 100.2 becomes 101 and the countdown can't finish
  // before the real end.
  if (data.BusyEndDate && _vantorTime)
    _busyTimer->Initialize(static_cast<std::int64_t>(std::ceil(*data.BusyEndDate)), GetLocalizationProvider(),
                           _vantorTime, LocalizationUtils::FormatRemainingTime, LocalizationUtils::kTwoUnits);
}

void CharacterSelectionWidget::SetSelected(bool isSelected) {
  // Selecting a locked or busy character leaves its stored entry alone, so it still counts as new
  // once it is available.
  if (isSelected && _isUnlocked && !_isBusy) {
    _newlyUpdatedWidget->setActive(false);
    KeyValueStoreUtils::SetInt(NewlyUpdatedKey(GetCharacterId()), 0);
  }
  _selectedIndicatorImage->object().setActive(isSelected);
  if (_selectedCheck) _selectedCheck->setActive(_isUnlocked);
}

void CharacterSelectionWidget::SetBackground(const Text& rarity, bool isUnlocked) {
  // Locked cards share one look whatever their rarity. The same name picks both the frame's sprite
  // and the material.
  const std::string_view look = isUnlocked ? rarity.view() : Constants::Rarity::kLocked;
  _backgroundImage->setSprite(GetSprites().GetSprite(format("UI_CharacterSelection_RarityFrame_{0}", look)));
  SetVFXBackgroundMaterial(look);
}

void CharacterSelectionWidget::SetVFXBackgroundMaterial(std::string_view name) {
  if (const Ref<Material>* material = _rarityMaterials->TryGetMaterial(name))
    _vfxBackgroundImage->setMaterial(*material);
}

void CharacterSelectionWidget::PredictCharacterUnlocked() {
  CharacterWidget::PredictCharacterUnlocked();
  _characterInfo->setActive(true);
  _lockedState->setActive(false);
  _characterImage->setColor(_unlockedColor);
  SetBackground(GetCharacterDefinition()->rarity, true);
}

void HandlerSelectionWidget::SetBackground(const Text& rarity, bool isUnlocked) {
  CharacterSelectionWidget::SetBackground(rarity, isUnlocked);
  // Has to follow the base version, which sets the frame for the rarity; this replaces it.
  _backgroundImage->setSprite(
      GetSprites().GetSprite(format("UI_CharacterSelection_HandlerFrame{0}", isUnlocked ? "" : "_Locked")));
  // A locked hero keeps the material that the base version chose.
  if (isUnlocked)
    SetVFXBackgroundMaterial(_isWide ? Constants::Rarity::kHandlerSetup : Constants::Rarity::kHandler);
}

}  // namespace Tessarin
