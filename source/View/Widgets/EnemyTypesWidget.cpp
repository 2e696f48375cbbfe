/*
 * Fills a row with pooled icons for classes of enemies. For each type the row takes an icon from
 * the pool, and the icon looks up its class and sprite by itself. The row remembers the icons it
 * took, so that Teardown can give them back.
 */
#include "View/Widgets/EnemyTypesWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Presentation/ClassTemplate.h"
#include "Utilities/Pooling/GameObjectPoolerComponent.h"

template struct reflect::Class<Tessarin::EnemyTypeIconWidget, engine::Component,
                               Tessarin::EnemyTypeIconWidgetFields>;
template struct reflect::Class<Tessarin::EnemyTypesWidget, engine::Component,
                               Tessarin::EnemyTypesWidgetFields>;

namespace Tessarin {

void EnemyTypeIconWidget::Setup(const Text& enemyType, const SpritesContainer& sprites,
                                const ClassDatabase& classes) {
  const ClassTemplate* type = classes.GetTemplateById(enemyType);
  ShowIcon(type ? sprites.GetSprite(type->MissionSetupIconSpriteName) : nullptr);
}

void EnemyTypeIconWidget::Setup(const Text& enemyType, const SpritesContainer& sprites,
                                const ClassDatabase& classes, bool hasSynergy) {
  const ClassTemplate* type = classes.GetTemplateById(enemyType);
  ShowIcon(type ? sprites.GetSprite(type->MissionSetupSynergyIconSpriteName) : nullptr);
  // One of the two containers is active and the other is not, so a reused icon keeps no mark from
  // its last use.
  _synergyContainer->setActive(hasSynergy);
  _noSynergyContainer->setActive(!hasSynergy);
}

void EnemyTypeIconWidget::ShowIcon(Ref<Sprite> sprite) {
  // Switched both ways, so an icon that was hidden for an unknown class appears again with a known
  // one.
  object().setActive(static_cast<bool>(sprite));
  _typeIconImage->setSprite(std::move(sprite));
}

void EnemyTypesWidget::Setup(std::span<const Text> enemyTypes, const SpritesContainer& sprites,
                             const ClassDatabase& classes) {
  for (const Text& enemyType : enemyTypes) AddIcon().Setup(enemyType, sprites, classes);
}

void EnemyTypesWidget::Setup(std::span<const EnemyTypeSynergy> enemyTypesSynergy,
                             const SpritesContainer& sprites, const ClassDatabase& classes) {
  for (const auto& [enemyType, hasSynergy] : enemyTypesSynergy)
    AddIcon().Setup(enemyType, sprites, classes, hasSynergy);
}

EnemyTypeIconWidget& EnemyTypesWidget::AddIcon() {
  // The result refers to the widget and not to the vector's element, so it stays valid when the
  // vector grows.
  return *_enemyTypeIconWidgetsShown.emplace_back(
      &_poolEnemyTypesIconWidget->SpawnFromPool<EnemyTypeIconWidget>(_enemyTypesContainer.get(), true, {},
                                                                     Vec3{1, 1, 1}));
}

void EnemyTypesWidget::Teardown() {
  // The list is emptied before the loop, so a second Teardown returns no icon twice.
  for (const Ref<EnemyTypeIconWidget>& icon : std::exchange(_enemyTypeIconWidgetsShown, {})) {
    icon->object().setActive(false);
    _poolEnemyTypesIconWidget->ReturnToPool(icon->object());
  }
}

}  // namespace Tessarin
