#pragma once
#include "Game/Missions/Objectives/IObjectiveDisplay.h"
#include "framework/Names.h"

namespace engine {
class ClipPlayer;
class Label;
}  // namespace engine

namespace Tessarin {

// What is to be done, as a sentence. The target is whom or what it is about. Without one the text is that of the key
// with "_generic".
std::string GetObjectiveText(const Text& objectiveKey, const std::string& target,
                             const ILocalizationProvider& texts);

struct ObjectiveDisplayWidgetFields {
  Ref<Label> _descriptionText;
};

// A line that says what is to be done, and how often it was done of how many times.
class ObjectiveDisplayWidget : public ObjectiveLine, ObjectiveDisplayWidgetFields {
 public:
  // The keys are those of IObjectiveDisplay.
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

// The line of a running mission, which follows an objective's progress. That of a failed objective is struck through.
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
