/*
 * Lists objectives with their final counts, and marks each line as a success or a failure. The
 * collection takes one line per objective from a pool that onCreated initializes, remembers it and
 * fills it; Teardown gives the lines back. Setup adds to the remembered lines without clearing
 * them, so call Teardown before filling the list again.
 */
#include "View/Mission/ObjectiveResultWidget.h"

#include "Utilities/Pooling/GameObjectPoolerComponent.h"
#include "engine/canvas/Label.h"

template struct reflect::Class<Tessarin::ObjectiveResultWidget, Tessarin::ObjectiveDisplayWidget,
                               Tessarin::ObjectiveResultWidgetFields>;
template struct reflect::Class<Tessarin::ObjectiveResultsCollectionWidget, engine::Component,
                               Tessarin::ObjectiveResultsCollectionWidgetFields>;

namespace Tessarin {

void ObjectiveResultWidget::Initialize(const Text& objectiveKey, const Text& countKey, int maxCount,
                                       int currentCount, const Text& secondaryKey,
                                       Ref<const ILocalizationProvider> localizationProvider) {
  ObjectiveDisplayWidget::Initialize(objectiveKey, countKey, maxCount, currentCount, secondaryKey,
                                     std::move(localizationProvider));
  // Only the exact count is a success: 3 of 3 succeeds, while 2 of 3 and 4 of 3 are shown as
  // failures.
  const bool isSuccessful = maxCount == currentCount;
  GetDescriptionText().setColor(isSuccessful ? _successColor : _failureColor);
  // Both boxes are set each time, because a line from the pool may still show the result of its
  // previous use.
  _successCheckBox->setActive(isSuccessful);
  _failureCheckBox->setActive(!isSuccessful);
}

void ObjectiveResultsCollectionWidget::onCreated() { _objectiveWidgetPool->Initialize(); }

void ObjectiveResultsCollectionWidget::Setup(std::span<const ObjectiveData> objectives,
                                             Ref<const ILocalizationProvider> localizationProvider,
                                             bool setObjectivesActive) {
  for (const auto& [progress, display] : objectives) {
    auto& line = _objectiveWidgetPool->SpawnFromPool<ObjectiveResultWidget>(
        _layoutParent.get(), setObjectivesActive, Vec3{}, Vec3{1, 1, 1});
    _spawnedObjectiveWidgets.emplace_back(&line);
    // The provider is copied here rather than moved, because the following lines need it too.
    line.Initialize(display.LocalizationKey, display.CountLocalizationKey, progress->GetMaxCount(),
                    progress->GetCurrentCount(), display.SecondaryLocalizationKey, localizationProvider);
  }
}

void ObjectiveResultsCollectionWidget::Teardown() {
  // The exchange empties the member before the loop, so a second Teardown doesn't return the same
  // lines again.
  for (const Ref<ObjectiveResultWidget>& line : std::exchange(_spawnedObjectiveWidgets, {}))
    if (line) _objectiveWidgetPool->ReturnToPool(line->object());
}

}  // namespace Tessarin
