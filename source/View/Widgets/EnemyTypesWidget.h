#pragma once
#include "engine/canvas/Picture.h"

namespace Tessarin {

class GameObjectPoolerComponent;
class SpritesContainer;
struct ClassDatabase;

struct EnemyTypeIconWidgetFields {
  Ref<Picture> _typeIconImage;
  Ref<SceneObject> _synergyContainer, _noSynergyContainer;
};

// The icon of a class of enemies. Hidden when the class or its sprite is unknown.
class EnemyTypeIconWidget : public Component, EnemyTypeIconWidgetFields {
 public:
  void Setup(const Text& enemyType, const SpritesContainer& sprites, const ClassDatabase& classes);
  // Shows the second sprite of the class, and marks whether the chosen character is strong against it.
  void Setup(const Text& enemyType, const SpritesContainer& sprites, const ClassDatabase& classes,
             bool hasSynergy);

 private:
  void ShowIcon(Ref<Sprite> sprite);
};

struct EnemyTypeSynergy {
  Text EnemyType;
  bool HasSynergy = false;
};

struct EnemyTypesWidgetFields {
  Ref<GameObjectPoolerComponent> _poolEnemyTypesIconWidget;
  Ref<SceneObject> _enemyTypesContainer;
};

// A row with the classes of enemies in a mission.
class EnemyTypesWidget : public Component, EnemyTypesWidgetFields {
 public:
  // These functions add icons. Remove the old ones first.
  void Setup(std::span<const Text> enemyTypes, const SpritesContainer& sprites, const ClassDatabase& classes);
  void Setup(std::span<const EnemyTypeSynergy> enemyTypesSynergy, const SpritesContainer& sprites,
             const ClassDatabase& classes);
  void Teardown();

 private:
  EnemyTypeIconWidget& AddIcon();

  std::vector<Ref<EnemyTypeIconWidget>> _enemyTypeIconWidgetsShown;
};

}  // namespace Tessarin
