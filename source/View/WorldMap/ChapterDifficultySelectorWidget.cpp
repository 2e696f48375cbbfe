/*
 * Lets the player choose among the difficulties of a chapter group and explains why a locked one
 * can't be chosen. The selector creates a fixed number of widgets once and reuses them for each
 * group, giving them a chapter, a lock state and the reason for the lock. A click on an unlocked
 * widget goes up to the selector, which saves the choice and raises OnDifficultyChanged. A click
 * on a locked one starts a routine that fades in the reason. All widgets share one text and plate
 * for it, so the selector stops the routines of all of them before another starts.
 */
#include "View/WorldMap/ChapterDifficultySelectorWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/RequirementsUtils.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Constants/Missions.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "engine/canvas/Button.h"
#include "engine/scene/Instantiate.h"
#include "engine/tweens/Tweens.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::ChapterDifficultyWidget, engine::Component,
                               Tessarin::ChapterDifficultyWidgetFields>;
template struct reflect::Class<Tessarin::ChapterDifficultySelectorWidget, engine::Component,
                               Tessarin::ChapterDifficultySelectorWidgetFields>;

namespace Tessarin {

using Constants::ChapterAndMissionConstants::DefaultDifficulty;

// ---- A difficulty

void ChapterDifficultyWidget::onCreated() {
  _selectButton->onClicked.add(this, &ChapterDifficultyWidget::HandleClick);
}

void ChapterDifficultyWidget::Initialize(const ChapterServices& services, Ref<Label> requirementText,
                                         Ref<Picture> requirementPlate) {
  _services = services;
  _requirementsText = std::move(requirementText);
  _requirementsPlate = std::move(requirementPlate);
}

// Initialize() must have run, as the services are used here. A false isSelected doesn't remove an
// earlier selection; the caller has to call Deselect() first, as DisplayChapterGroup() does.
void ChapterDifficultyWidget::UpdateDifficultyAndState(State state, const Chapter& chapter, bool isSelected,
                                                       const Text& lockedMessageKey) {
  const bool isUnlocked = state == State::Unlocked;
  _currentState = state;
  _widgetChapter = &chapter;
  _lockedMessageKey = lockedMessageKey;
  RefreshLocalization();
  _unlockedState->setActive(isUnlocked);
  _lockedState->setActive(!isUnlocked);
  // The sprite is named after the type, so "Hard" gives "UI_Icon_Hard".
  if (const Ref<Picture>& image = isUnlocked ? _unlockedStateImage : _lockedStateImage)
    image->setSprite(_services.SpritesContainer->GetSprite(format("UI_Icon_{0}", chapter.type)));
  _art->Show(chapter, _services);
  _art->SetCharacterColor(isUnlocked ? Color::white : _chapterImageLockedColor);
  if (isSelected) Select();
}

void ChapterDifficultyWidget::RefreshLocalization() {
  // Widgets that haven't been given a chapter yet are also reached when the language changes.
  if (_widgetChapter)
    _difficultyName->setText(
        _services.LocalizationProvider->GetText(format("difficulties_{0}", _widgetChapter->type)));
}

void ChapterDifficultyWidget::Select() {
  _selectedMark->setActive(true);
  _difficultyName->setColor(_selectedColor);
  ScaleTo({_selectedScaleFactorX, _selectedScaleFactorY, 1}, _growTime);
}

void ChapterDifficultyWidget::Deselect() {
  _selectedMark->setActive(false);
  _difficultyName->setColor(_deselectedColor);
  ScaleTo({1, 1, 1}, _shrinkTime);
}

// The running tween is stopped first, since DisplayChapterGroup() starts to shrink a widget and
// may enlarge it in the same pass; both would otherwise change one transform. Only the unlocked
// state is scaled, so a selected but locked difficulty shows just the mark and the colour.
void ChapterDifficultyWidget::ScaleTo(Vec3 scale, float seconds) {
  _scaleTween.kill();
  _scaleTween = tweenScale(_unlockedState->transform(), scale, seconds);
}

void ChapterDifficultyWidget::HandleClick() {
  if (_currentState == State::Unlocked) {
    // The selector's handler deselects every widget, including this one, so Select() has to follow
    // the event.
    OnDifficultySelected(*_widgetChapter);
    return Select();
  }
  // The selector answers by stopping the routine of whichever widget is using the shared plate and
  // by hiding it. The new routine must therefore start afterwards.
  OnReasonRequested();
  _reason = startRoutine(ShowReason());
}

Steps ChapterDifficultyWidget::ShowReason() const {
  _requirementsText->setText(_services.LocalizationProvider->GetText(_lockedMessageKey));
  _requirementsPlate->object().setActive(true);
  FadeReason(1, _fadeInTime);
  // The wait includes the fade: with the default times, the text starts to fade out after 0.1 +
  // 0.5 = 0.6 seconds, and the plate is hidden 1 second later.
  co_yield realSeconds(_fadeInTime + _requirementLingerDuration);
  FadeReason(0, _fadeOutTime);
  co_yield seconds(_fadeOutTime);
  _requirementsPlate->object().setActive(false);
}

void ChapterDifficultyWidget::FadeReason(float alpha, float seconds) const {
  _requirementsText->crossFadeAlpha(alpha, seconds);
  _requirementsPlate->crossFadeAlpha(alpha, seconds);
}

// ---- The row of difficulties

void ChapterDifficultySelectorWidget::Initialize(const ChapterServices& services) {
  if (IsInitialized()) return;
  _services = services;
  for (int option = 0; option < _maxDifficultyOptions; ++option) {
    ChapterDifficultyWidget& widget = instantiate(*_difficultyWidgetTemplate, _difficultyWidgetParent.get());
    widget.Initialize(_services, _difficultyRequirementText, _difficultyRequirementPlate);
    widget.OnDifficultySelected.add(this, &ChapterDifficultySelectorWidget::HandleNewDifficultySelected);
    widget.OnReasonRequested.add(this, [this] { HideReason(); });
    widget.object().setActive(false);
    _difficultyWidgets.emplace_back(&widget);
  }
  // ClearWidgets() leaves this handler in place, so a later Initialize() must remove it before
  // adding it again.
  _services.LocalizationProvider->OnLocalizationChanged.remove(this);
  _services.LocalizationProvider->OnLocalizationChanged.add(
      this, &ChapterDifficultySelectorWidget::RefreshLocalization);
}

void ChapterDifficultySelectorWidget::ClearWidgets() {
  // The member is emptied before the first widget is destroyed, so IsInitialized() is already
  // false while the loop runs over the old list.
  for (const Ref<ChapterDifficultyWidget>& widget : std::exchange(_difficultyWidgets, {}))
    if (widget) widget->object().destroy();
}

void ChapterDifficultySelectorWidget::DisplayChapterGroup(const ChapterGroup& chapterGroup,
                                                          const Chapter* chapterOverride) {
  // An override wins over the saved choice but isn't saved itself; only a click writes to the
  // store. DefaultDifficulty applies to a group for which nothing is saved.
  const Text wanted =
      chapterOverride
          ? chapterOverride->type
          : KeyValueStoreUtils::GetString(
                format(Constants::PlayerPrefStrings::SavedDifficultyFormat, chapterGroup.identifier),
                DefaultDifficulty);
  _currentChapterGroup = &chapterGroup;
  HideReason();
  object().setActive(true);
  for (std::size_t i = 0; i < _difficultyWidgets.size(); ++i) {
    ChapterDifficultyWidget& widget = *_difficultyWidgets[i];
    widget.Deselect();
    // With three widgets and two chapters, the third widget is hidden. Chapters beyond the number
    // of widgets aren't shown.
    widget.object().setActive(i < chapterGroup.chapters.size());
    if (i >= chapterGroup.chapters.size()) continue;
    const Chapter& chapter = chapterGroup.chapters[i];
    // Declared inside the loop so that no chapter inherits the reason of the one before it.
    Text lockedReasonKey;
    const bool isUnlocked = RequirementsUtils::Evaluate(
        chapter.requirements, *_services.UserData, _services.GameData->GetGameContent(), &lockedReasonKey);
    const bool isSelected = chapter.type == wanted;
    if (isSelected) _selectedDifficulty = &chapter;
    widget.UpdateDifficultyAndState(
        isUnlocked ? ChapterDifficultyWidget::State::Unlocked : ChapterDifficultyWidget::State::Locked,
        chapter, isSelected, lockedReasonKey);
  }
}

void ChapterDifficultySelectorWidget::SelectChapterGroup(const ChapterGroup& chapterGroup,
                                                         const Chapter* chapterOverride) {
  DisplayChapterGroup(chapterGroup, chapterOverride);
  if (_selectedDifficulty) OnDifficultyChanged(*_selectedDifficulty);
}

void ChapterDifficultySelectorWidget::HideReason() {
  // The routines must stop before the plate is hidden, or one that is still waiting would go on to
  // fade and hide the next reason too early.
  for (const Ref<ChapterDifficultyWidget>& widget : _difficultyWidgets) widget->StopReason();
  _difficultyRequirementPlate->object().setActive(false);
}

void ChapterDifficultySelectorWidget::RefreshLocalization() {
  for (const Ref<ChapterDifficultyWidget>& widget : _difficultyWidgets) widget->RefreshLocalization();
}

void ChapterDifficultySelectorWidget::HandleNewDifficultySelected(const Chapter& chapter) {
  _selectedDifficulty = &chapter;
  for (const Ref<ChapterDifficultyWidget>& widget : _difficultyWidgets) widget->Deselect();
  KeyValueStoreUtils::SetString(
      format(Constants::PlayerPrefStrings::SavedDifficultyFormat, _currentChapterGroup->identifier),
      chapter.type);
  // Raised last, so listeners already find the new choice in GetSelectedDifficulty() and in the
  // store.
  OnDifficultyChanged(chapter);
}

}  // namespace Tessarin
