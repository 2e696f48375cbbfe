/*
 * Shows the groups of chapters in a list that a toggle opens and closes, with an icon for each
 * difficulty of a group. SetupChapterButton() binds a button to its group and passes each matching
 * chapter to an icon; SetEnabledDifficulties() then derives the locks of the icons and of the
 * button from one value. LocalizeButton() needs the group and the localization provider, so it
 * must come after the setup. A click travels from the button to the listeners of
 * OnNewChapterGroupClicked, while the list reports its own opening and closing through
 * OnToggleChanged.
 */
#include "View/WorldMap/ChapterButton.h"

#include "Data/Player/MissionHistoryDataController.h"
#include "Data/Player/UserDataController.h"
#include "GameData/Characters.h"
#include "Utilities/Looks/RarityColor.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Toggle.h"
#include "engine/scene/Callable.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::CustomizableChapterIcon, engine::Component,
                               Tessarin::CustomizableChapterIconFields>;
template struct reflect::Class<Tessarin::ChapterButton, engine::Component, Tessarin::ChapterButtonFields>;
template struct reflect::Class<Tessarin::DropdownChaptersPoolingScrollHandler, Tessarin::UniformPoolingScroll,
                               Tessarin::DropdownChaptersFields>;
template struct engine::Callable<&Tessarin::DropdownChaptersPoolingScrollHandler::ForceClose>;

namespace Tessarin {

// ---- The icon of a difficulty

void CustomizableChapterIcon::SetupIcon(const Chapter& chapter, const ChapterServices& services) {
  _chapter = &chapter;
  _userData = services.UserData;
  const Character* character = _art->Show(chapter, services);
  Color color = character ? _rarityColors->GetRarityColor(character->rarity) : _originalBackgroundColor;
  // The alpha carries the locked look, which SetLock() controls, so only the hue changes here.
  color.a = _backgroundImage->color().a;
  _backgroundImage->setColor(color);
}

void CustomizableChapterIcon::SetLock(bool isLocked) {
  // A locked icon never counts as used up, so the lock and the clock can't show together. Without
  // a chapter or user data, as before SetupIcon(), the clock stays hidden too.
  const bool isUsedUp =
      !isLocked && _chapter && _userData &&
      !_userData->GetMissionHistoryDataController().IsAnyMissionAvailableInChapter(*_chapter);
  _lockContainer->setActive(isLocked);
  _cooldownContainer->setActive(isUsedUp);
  Color color = _backgroundImage->color();
  color.a = isLocked || isUsedUp ? _backroundImageLockedColorAlpha : _originalBackgroundColor.a;
  _backgroundImage->setColor(color);
  _art->SetCharacterColor(isLocked || isUsedUp ? _characterImageLockedColor : Color::white);
}

// ---- The button

void ChapterButton::SetupChapterButton(const ChapterGroup& chapterGroup, const ChapterServices& services) {
  _localizationProvider = services.LocalizationProvider;
  _chapterGroup = &chapterGroup;
  // Removing the handler first keeps a button that is set up again from reacting twice to one
  // click.
  _chapterButton->onClicked.remove(this);
  _chapterButton->onClicked.add(this, &ChapterButton::HandleClick);
  // Chapters are matched by type, not by position. A group with only "Easy" and "Hard" hides the
  // medium icon and leaves it without a new setup.
  for (const auto& [icon, type] :
       {std::pair{_easyIcon, "Easy"}, {_mediumIcon, "Medium"}, {_hardIcon, "Hard"}}) {
    const Chapter* chapter = std::ranges::find(chapterGroup.chapters, type, &Chapter::type);
    icon->object().setActive(chapter != chapterGroup.chapters.end());
    if (chapter != chapterGroup.chapters.end()) icon->SetupIcon(*chapter, services);
  }
}

void ChapterButton::LocalizeButton(const Text& lockedReasonKey) {
  if (lockedReasonKey) _lockedReasonKey = lockedReasonKey;
  _chapterName->setText(_localizationProvider->GetText(_chapterGroup->identifier));
  if (!isBlank(_lockedReasonKey))
    _lockedChapterText->setText(_localizationProvider->GetText(_lockedReasonKey));
}

// The comparisons rely on the enumeration rising from Locked through Easy and Medium to Hard. With
// Medium, the easy and medium icons are open, Hard is locked because Medium < Hard, and the button
// itself is unlocked.
void ChapterButton::SetEnabledDifficulties(ChapterDifficultyState furthestUnlockedDifficulty) {
  _easyIcon->SetLock(furthestUnlockedDifficulty < ChapterDifficultyState::Easy);
  _mediumIcon->SetLock(furthestUnlockedDifficulty < ChapterDifficultyState::Medium);
  _hardIcon->SetLock(furthestUnlockedDifficulty < ChapterDifficultyState::Hard);
  SetLocked(furthestUnlockedDifficulty == ChapterDifficultyState::Locked);
}

void ChapterButton::SetLocked(bool isLocked) {
  _isLocked = isLocked;
  _lockedSprite->setActive(isLocked);
  // The text appears only if a reason is already known, so a new key must be given to
  // LocalizeButton() before the lock is updated.
  _lockedChapterText->object().setActive(isLocked && !isBlank(_lockedReasonKey));
  _chapterName->setColor(isLocked ? _lockedTextColor : _normalTextColor);
}

void ChapterButton::SetIsSelected(bool isSelected) {
  _isSelected = isSelected;
  _highlightObject->setActive(isSelected);
  _chapterName->setFontSize(static_cast<float>(isSelected ? _selectedFontSize : _normalFontSize));
  _chapterName->setColor(isSelected ? _selectedTextColor : _isLocked ? _lockedTextColor : _normalTextColor);
}

void ChapterButton::HandleClick() {
  if (_isLocked) return _lockedAnimation->play();
  if (_isSelected) return;
  // The event comes before the selection, so a listener may deselect all buttons, this one
  // included, without undoing the click.
  OnNewChapterGroupClicked(*this);
  SetIsSelected(true);
}

void ChapterButton::Dispose() {
  _chapterButton->onClicked.remove(this);
  _chapterGroup = nullptr;
  // Also restores the normal font size and colour, so the next group doesn't inherit the
  // highlight.
  SetIsSelected(false);
}

// ---- The list

void DropdownChaptersPoolingScrollHandler::Initialize() {
  _dropdownToggle->onValueChanged.remove(this);
  _dropdownToggle->onValueChanged.add(this, &DropdownChaptersPoolingScrollHandler::HandleToggleChanged);
  ShowExpanded();
  // With an animator, the visibility of the list is left to its triggers.
  if (!_animator) _dropdownChildObject->setActive(_isExpanded);
}

void DropdownChaptersPoolingScrollHandler::ShowExpanded() {
  _toggleImageCollapse->setEnabled(_isExpanded);
  _toggleImageExpand->setEnabled(!_isExpanded);
  _dropdownScreenOverlay->setActive(_isExpanded);
}

void DropdownChaptersPoolingScrollHandler::HandleToggleChanged(bool isExpanded) {
  OnToggleChanged(isExpanded);
  _isExpanded = isExpanded;
  ShowExpanded();
  if (_animator)
    _animator->setTrigger(nameHash(isExpanded ? _dropdownOpenStateTrigger : _dropdownCloseStateTrigger));
  else
    _dropdownChildObject->setActive(isExpanded);
}

void DropdownChaptersPoolingScrollHandler::ForceClose() {
  // The toggle is changed silently and the handler called directly, so it runs exactly once, even
  // if the toggle was already off.
  _dropdownToggle->setOnSilently(false);
  HandleToggleChanged(false);
}

void DropdownChaptersPoolingScrollHandler::Teardown() {
  if (_isExpanded) ForceClose();  // A link has led away from the open list.
  if (_dropdownToggle) _dropdownToggle->onValueChanged.remove(this);
  EmptyScroll();
}

}  // namespace Tessarin
