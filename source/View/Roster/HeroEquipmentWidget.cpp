/*
 * Works out what a piece of a hero's equipment offers, and shows it in a widget whose upgrade
 * button follows the player's balances. HeroEquipment derives the level, costs and effect texts
 * from the game data and the hero's optional state. The widget needs Initialize() before Setup(),
 * which stores the piece, fills the widget and listens to the wallet. UpdateWidget() takes a new
 * state and redraws what depends on it, while a change of balance goes straight to
 * UpdateWidgetState(). Teardown() ends the listening and empties the piece.
 */
#include "View/Roster/HeroEquipmentWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Player/UserDataController.h"
#include "Data/Presentation/ItemTemplates.h"
#include "Data/Rules/AbilityDescriptions.h"
#include "Data/Rules/EquipmentRules.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameContent.h"
#include "Utilities/Constants/Characters.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "Utilities/Pooling/GameObjectPoolerComponent.h"
#include "View/Roster/EquipmentUpgradeButtonWidget.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

template struct reflect::Class<Tessarin::HeroEquipmentWidget, engine::Component,
                               Tessarin::HeroEquipmentWidgetFields>;

namespace Tessarin {
namespace {

constexpr const char* kNewlyUnlockedClip = "UI_HeroEquipmentWidget_NewlyUnlocked";
constexpr const char* kUnlockedClip = "UI_HeroEquipmentWidget_UnlockedState";
constexpr const char* kLockedClip = "UI_HeroEquipmentWidget_LockedState";

}  // namespace

// ---- The piece of equipment

int HeroEquipment::GetLevel() const { return GetPieceLevel(*Equipment, State ? &*State : nullptr); }

CostList HeroEquipment::GetUpgradeCosts(const GameContent& content) const {
  return GetEquipmentUpgradeCosts(*Equipment, State ? &*State : nullptr, content, GetLevel());
}

Ref<Sprite> HeroEquipment::GetIcon(const SpritesContainer& sprites) const {
  return Template ? sprites.GetSprite(Template->IconSpriteName) : nullptr;
}

std::vector<std::string> HeroEquipment::GetEffects(const RosterWidgetServices& services) const {
  const GameContent& content = services.GetGameContent();
  // While the piece is locked it counts 0, but the texts are to tell what it will do.
  const int counted = UserDataUtils::GetScalingValue(ProgressionType, State ? &*State : nullptr, content);
  // The offset lifts the counted value to the piece's own level. If the level is 1 and 0 is
  // counted, the offset is 1 and the texts describe level 1; if both are 4, the offset is 0.
  const FormulaOffsets offsets{{ProgressionType, GetLevel() - counted}};
  const FormulaOffsets highest{
      {Constants::UnlockType::kLevel, UserDataUtils::GetMaxLevel(*Character, content)},
      {ProgressionType, Equipment->maxLevel}};
  std::vector<std::string> texts;
  RosterUtils::UpdateAbilityDisplayLocalizations(Equipment->abilityDisplays,
                                                 {.Localization = *services.localizationProvider,
                                                  .Player = *services.userDataController,
                                                  .Content = content,
                                                  .Character = Character,
                                                  .MasteryId = Character->master,
                                                  .Offsets = &offsets,
                                                  .MaxProgressionValues = &highest},
                                                 texts);
  return texts;
}

// ---- The widget

void HeroEquipmentWidget::Setup(HeroEquipment equipment) {
  // Drops the listeners of the piece shown before; without this, a second Setup() would leave the
  // widget subscribed twice.
  Teardown();
  _equipment = std::move(equipment);
  _nameText->setText(_services.localizationProvider->GetText(format("{0}_name", _equipment.Equipment->id)));
  _iconImage->setSprite(_equipment.GetIcon(*_services.spritesContainer));
  _upgradeButtonWidget->Setup(_services.localizationProvider);
  _upgradeButtonWidget->OnButtonPressed.add(this, [this] { OnEquipmentPopupRequested(*this); });
  // A copy, because UpdateWidget() assigns _equipment.State, and its argument should not point
  // into that member.
  const std::optional<CharacterSplinteredState> state = _equipment.State;
  UpdateWidget(state ? &*state : nullptr);
  for (const auto& currency : _services.userDataController->GetWallet().GetAllCurrencies(/*enabled=*/true))
    currency->GetBalance().OnForeseenValueUpdated.add(this, [this](const auto&...) { UpdateWidgetState(); });
}

void HeroEquipmentWidget::UpdateWidget(const CharacterSplinteredState* splinteredState) {
  // Stored first, since the level, the effects and the lock state below are all read from
  // _equipment.
  _equipment.State = splinteredState ? std::optional(*splinteredState) : std::nullopt;
  _levelText->setText(std::to_string(_equipment.GetLevel()));
  _displayedEffects.Show(_equipment.GetEffects(_services), *_effectPool, *_effectParentTransform);
  UpdateWidgetState();
}

void HeroEquipmentWidget::UpdateWidgetState() {
  const Equipment& equipment = *_equipment.Equipment;
  const GameContent& content = _services.GetGameContent();
  const Unlock* condition =
      GetLockStatusFromSourceId(equipment.unlockType, equipment.unlockSourceId, content);
  // Without a state the player doesn't own the hero, so the piece counts as locked whatever the
  // condition says.
  const bool isUnlocked =
      _equipment.State && UserDataUtils::IsUnlocked(condition, &*_equipment.State, content);
  _unlockedStateGameObject->setActive(isUnlocked);
  _lockedStateGameObject->setActive(!isUnlocked);
  if (isUnlocked) {
    ShowUnlocked();
  } else {
    // The level named in the locked text is at least 1: a minValue of 12 gives 12, while a
    // minValue of 0 or no condition gives 1.
    const int heroLevel = condition ? std::max(condition->minValue, 1) : 1;
    _lockedText->setText(_services.localizationProvider->GetText("characterScreen_HandlerLevelUnlock_title",
                                                                 {std::to_string(heroLevel)}));
    _animation->play(kLockedClip);
  }
  _upgradeButtonWidget->UpdateButtonState(_equipment.GetLevel(), _equipment.GetHeroLevel(), equipment,
                                          *_services.userDataController, _equipment.GetUpgradeCosts(content));
}

// The animation for a newly unlocked piece is shown only once.
void HeroEquipmentWidget::ShowUnlocked() {
  const std::string key = format(Constants::PlayerPrefStrings::EquipmentIsNewlyUnlocked,
                                 _equipment.Character->id, _equipment.Equipment->id);
  // Whether the key exists is what counts; its value of 0 is not read here. It is written before
  // the clip starts, so a clip that is cut short is not played again.
  if (!KeyValueStoreUtils::Exists(key)) {
    KeyValueStoreUtils::SetInt(key, 0);
    _animation->play(kNewlyUnlockedClip);
  } else if (!_animation->playing(kNewlyUnlockedClip)) {
    // A change of balance also leads here, so the check above lets a running first-time clip
    // finish before the plain unlocked clip may replace it.
    _animation->play(kUnlockedClip);
  }
}

void HeroEquipmentWidget::Teardown() {
  // Lets Setup() call this on an unused widget, and makes a second call do nothing, as _equipment
  // is emptied at the end.
  if (!IsSetUp()) return;
  _upgradeButtonWidget->OnButtonPressed.remove(this);
  for (const auto& currency : _services.userDataController->GetWallet().GetAllCurrencies(/*enabled=*/true))
    currency->GetBalance().OnForeseenValueUpdated.remove(this);
  _equipment = {};
}

}  // namespace Tessarin
