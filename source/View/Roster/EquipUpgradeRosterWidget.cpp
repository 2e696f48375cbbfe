/*
 * Fills a popup with one piece of equipment and turns a press of its button into an upgrade
 * request or a text that explains the refusal. SetData keeps the piece and gives its costs and
 * level to the base class. SetCosts and the press handler work from that piece together with the
 * base's displayed level and cost list. SetData reads the services, so Initialize has to come
 * first.
 */
#include "View/Roster/EquipUpgradeRosterWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Player/UserDataController.h"
#include "GameData/Characters.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Constants/Rewards.h"
#include "Utilities/Pooling/GameObjectPoolerComponent.h"
#include "View/Roster/DinoProgressBarWidget.h"
#include "View/Roster/EquipmentUpgradeButtonWidget.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::EquipUpgradeRosterWidget, Tessarin::RosterPopupWidget,
                               Tessarin::EquipUpgradeRosterWidgetFields>;

namespace Tessarin {

void EquipUpgradeRosterWidget::Initialize(const RosterWidgetServices& services) {
  RosterPopupWidget::Initialize(services);
  _progressBarWidget->Setup(services.userDataController, services.spritesContainer,
                            services.localizationProvider, services.gameDefinitions->GetCurrencies());
  _upgradeButtonWidget->Setup(services.localizationProvider);
}

void EquipUpgradeRosterWidget::SetData(HeroEquipment equipment) {
  // Stored before anything else, because the calls below and SetCosts read the piece from the
  // member.
  _equipment = std::move(equipment);
  SetLevelBasedData(_equipment.GetUpgradeCosts(_services.GetGameContent()), _equipment.GetLevel());
  _nameText->setText(_services.localizationProvider->GetText(format("{0}_name", _equipment.Equipment->id)));
  _equipmentIconImage->setSprite(_equipment.GetIcon(*_services.spritesContainer));
  _displayedEffects.Show(_equipment.GetEffects(_services), *_effectPool, *_effectParentTransform);
}

void EquipUpgradeRosterWidget::SetCosts() {
  _scCostText->setText("");
  ShowPrice(Constants::Currencies::kBasicCurrency, _scIconImage->object(), *_scCostText, *_scIconImage);
  // Copies the finished text, so it has to follow ShowPrice. The label was cleared above so that
  // neither label keeps an earlier price if ShowPrice writes nothing.
  if (_scCostUnaffordableText) _scCostUnaffordableText->setText(_scCostText->text());
  // Without a blueprint entry in the costs the bar is hidden.
  _progressBarWidget->object().setActive(_services.TryGetCost(_costList, Constants::Currencies::kBlueprint));
  _progressBarWidget->SetData(_costList, Constants::Currencies::kBlueprint);
  _upgradeButtonWidget->UpdateButtonState(_displayedLevel, _equipment.GetHeroLevel(), *_equipment.Equipment,
                                          *_services.userDataController, _costList);
}

void EquipUpgradeRosterWidget::RegisterLevelUpEvent() {
  _upgradeButtonWidget->OnButtonPressed.add(this, [this] { InvokeEquipmentUpgradeRequested(); });
}

void EquipUpgradeRosterWidget::UnregisterLevelUpEvent() {
  _upgradeButtonWidget->OnButtonPressed.remove(this);
}

void EquipUpgradeRosterWidget::InvokeEquipmentUpgradeRequested() {
  // The button reports presses in every state, so the limits are checked again here. With the
  // piece at 5 and the hero at 5, 5 < 6 holds and the text names level 5; with the hero at 6 the
  // request is raised. The price is not checked, so listeners also get requests for upgrades the
  // player can't afford.
  if (_displayedLevel >= _equipment.Equipment->maxLevel) return;
  const int heroLevel = _equipment.GetHeroLevel();
  if (heroLevel < _displayedLevel + 1)
    OnFloatingTextRequested(_services.localizationProvider->GetText("characterScreen_Error_HandlerLevel_desc",
                                                                    {std::to_string(heroLevel)}));
  else
    OnEquipmentUpgradeRequested();
}

}  // namespace Tessarin
