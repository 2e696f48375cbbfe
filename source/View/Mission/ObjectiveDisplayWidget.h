#pragma once
#include "Game/Missions/Objectives/IObjectiveDisplay.h"
#include "framework/Names.h"

namespace engine {
class ClipPlayer;
class Label;
}  // namespace engine

namespace Tessarin {

// Returns the objective as a sentence. The target is the person or thing that it is about; if it is empty,
// the text with the suffix "_generic" is used.
std::string GetObjectiveText(const Text& objectiveKey, const std::string& target,
                             const ILocalizationProvider& texts);

struct ObjectiveDisplayWidgetFields {
  Ref<Label> _descriptionText;
};

// A line with an objective, and its progress as a count.
class ObjectiveDisplayWidget : public ObjectiveLine, ObjectiveDisplayWidgetFields {
 public:
  // See IObjectiveDisplay for the keys.
  virtual void Initialize(const Text& objectiveKey, const Text& countKey, int maxCount, int currentCount,
                          const Text& secondaryKey, Ref<const ILocalizationProvider> localizationProvider);
  void Teardown() override {}

 protected:
  Label& GetDescriptionText() const { return *_descriptionText; }
  std::string GetFullText() const;
  int GetObjectiveCount() const { return _objectiveCount; }
  int GetObjectiveMax() const { return _objectiveMax; }
  void SetObjectiveCount(int count) { _objectiveCount = count; }

 private:
  Ref<const ILocalizationProvider> _localizationProvider;
  std::string _localizedObjectiveText;
  Text _countKey;
  int _objectiveCount = 0, _objectiveMax = 0;
};

struct ObjectiveDynamicDisplayWidgetFields {
  Ref<ClipPlayer> _animation;
  Text _openAnimationName, _closeAnimationName;
  Text _updateAnimationName;  // May be blank.
};

// An objective in a running mission, updated with its progress. A failed objective is struck through.
class ObjectiveDynamicDisplayWidget final : public ObjectiveDisplayWidget,
                                            ObjectiveDynamicDisplayWidgetFields {
 public:
  using ObjectiveDisplayWidget::Initialize;
  void Initialize(std::shared_ptr<ObjectiveProgress> objectiveProgress, const Text& objectiveKey,
                  const Text& countKey, const Text& secondaryKey,
                  Ref<const ILocalizationProvider> localizationProvider);
  void Teardown() override;

 protected:
  void onEnabled() override;

 private:
  void HandleProgressUpdated(std::int32_t newCount, bool isFailed);
  void Play(const Text& clipName) const;

  std::shared_ptr<ObjectiveProgress> _objectiveProgress;
};

}  // namespace Tessarin
