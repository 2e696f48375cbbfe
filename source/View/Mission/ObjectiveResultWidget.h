#pragma once
#include "Data/Missions/ObjectiveProgress.h"
#include "View/Mission/ObjectiveDisplayWidget.h"

namespace Tessarin {

class GameObjectPoolerComponent;

struct ObjectiveResultWidgetFields {
  Ref<SceneObject> _successCheckBox, _failureCheckBox;
  Color _successColor, _failureColor;  // Colours of the text.
};

// An objective in the results of a mission.
class ObjectiveResultWidget final : public ObjectiveDisplayWidget, ObjectiveResultWidgetFields {
 public:
  void Initialize(const Text& objectiveKey, const Text& countKey, int maxCount, int currentCount,
                  const Text& secondaryKey, Ref<const ILocalizationProvider> localizationProvider) override;
};

struct ObjectiveResultsCollectionWidgetFields {
  Ref<SceneObject> _layoutParent;
  Ref<GameObjectPoolerComponent> _objectiveWidgetPool;
};

// Lists the results of all objectives in the given order.
class ObjectiveResultsCollectionWidget final : public Component, ObjectiveResultsCollectionWidgetFields {
 public:
  void Setup(std::span<const ObjectiveData> objectives, Ref<const ILocalizationProvider> localizationProvider,
             bool setObjectivesActive);
  void Teardown();

 protected:
  void onCreated() override;

 private:
  std::vector<Ref<ObjectiveResultWidget>> _spawnedObjectiveWidgets;
};

}  // namespace Tessarin
