/*
 * Builds an objective's line from a sentence and a count, and keeps that line current in a running
 * mission. The sentence is looked up once in Initialize and stored, while GetFullText formats the
 * count anew at each call. The dynamic widget listens to a progress object: an update changes the
 * stored count, then the text, and then may play a clip. It shares ownership of that object, so
 * Teardown can still reach it to remove the listener.
 */
#include "View/Mission/ObjectiveDisplayWidget.h"

#include "Data/Missions/ObjectiveProgress.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/canvas/Label.h"
#include "engine/text/Unicode.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::ObjectiveDisplayWidget, engine::Component,
                               Tessarin::ObjectiveDisplayWidgetFields>;
template struct reflect::Class<Tessarin::ObjectiveDynamicDisplayWidget, Tessarin::ObjectiveDisplayWidget,
                               Tessarin::ObjectiveDynamicDisplayWidgetFields>;

namespace Tessarin {

std::string GetObjectiveText(const Text& objectiveKey, const std::string& target,
                             const ILocalizationProvider& texts) {
  // With the key "rescue", a blank target looks up "rescue_generic". The target "pilot" is passed
  // as an argument to the text of "rescue" itself.
  return isBlank(target) ? texts.GetText(format("{0}_generic", objectiveKey))
                         : texts.GetText(objectiveKey, {target});
}

void ObjectiveDisplayWidget::Initialize(const Text& objectiveKey, const Text& countKey, int maxCount,
                                        int currentCount, const Text& secondaryKey,
                                        Ref<const ILocalizationProvider> localizationProvider) {
  _localizationProvider = std::move(localizationProvider);
  const ILocalizationProvider& texts = *_localizationProvider;
  // The secondary key is localized first, and its text becomes the target. A blank key isn't
  // looked up and leads to the generic sentence.
  _localizedObjectiveText =
      GetObjectiveText(objectiveKey, isBlank(secondaryKey) ? "" : texts.GetText(secondaryKey), texts);
  _countKey = countKey;
  _objectiveMax = maxCount;
  _objectiveCount = currentCount;
  // Must stay last, because GetFullText reads the sentence, the key and both counts set above.
  _descriptionText->setText(GetFullText());
}

std::string ObjectiveDisplayWidget::GetFullText() const {
  const ILocalizationProvider& texts = *_localizationProvider;
  return _localizedObjectiveText + " " +
         texts.GetText(_countKey, {texts.GetInt(_objectiveCount), texts.GetInt(_objectiveMax)});
}

// ---- In a running mission

void ObjectiveDynamicDisplayWidget::Initialize(std::shared_ptr<ObjectiveProgress> objectiveProgress,
                                               const Text& objectiveKey, const Text& countKey,
                                               const Text& secondaryKey,
                                               Ref<const ILocalizationProvider> localizationProvider) {
  // Must come before the pointer is replaced, because the listener on the previous progress object
  // couldn't be removed afterwards.
  Teardown();
  _objectiveProgress = std::move(objectiveProgress);
  Initialize(objectiveKey, countKey, _objectiveProgress->GetMaxCount(), _objectiveProgress->GetCurrentCount(),
             secondaryKey, std::move(localizationProvider));
  // Subscribes last, so that an update finds the texts and counts already set.
  _objectiveProgress->OnProgressUpdated.add(this, &ObjectiveDynamicDisplayWidget::HandleProgressUpdated);
}

void ObjectiveDynamicDisplayWidget::Teardown() {
  // The pointer is still null when the first Initialize calls this.
  if (_objectiveProgress) _objectiveProgress->OnProgressUpdated.remove(this);
}

void ObjectiveDynamicDisplayWidget::onEnabled() {
  // A completed objective doesn't play the opening clip. Before Initialize both counts are 0, so
  // nothing is played then either.
  if (GetObjectiveCount() < GetObjectiveMax()) Play(_openAnimationName);
}

void ObjectiveDynamicDisplayWidget::HandleProgressUpdated(std::int32_t newCount, bool isFailed) {
  SetObjectiveCount(newCount);
  const std::string text = GetFullText();
  // The strike-through is markup within the text, so a later update without failure shows the
  // plain line again.
  GetDescriptionText().setText(isFailed ? format("<s>{0}</s>", text) : text);
  // The clip depends on the count alone, not on failure. With a maximum of 3, the counts 1 and 2
  // play the update clip and 3 plays the closing clip; a count above 3 plays none.
  if (newCount < GetObjectiveMax())
    Play(_updateAnimationName);
  else if (newCount == GetObjectiveMax())
    Play(_closeAnimationName);
}

void ObjectiveDynamicDisplayWidget::Play(const Text& clipName) const {
  // The player and the clip names are optional; if one is missing, the line changes without
  // animation.
  if (_animation && !clipName.empty()) _animation->play(clipName);
}

}  // namespace Tessarin
