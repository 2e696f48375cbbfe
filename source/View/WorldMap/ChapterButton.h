#pragma once
#include "GameData/Chapters.h"
#include "View/Widgets/Lists/PoolingScrollHandler.h"
#include "View/WorldMap/ChapterArt.h"
#include "engine/canvas/Label.h"

namespace engine {
class Animator;
class Button;
class ClipPlayer;
class Toggle;
}  // namespace engine

namespace Tessarin {

class RarityColor;

struct CustomizableChapterIconFields {
  Ref<ChapterArt> _art;
  Ref<Picture> _backgroundImage;
  Color _characterImageLockedColor = Color::white;
  float _backroundImageLockedColorAlpha = 1;
  Ref<SceneObject> _lockContainer, _cooldownContainer;
  Ref<RarityColor> _rarityColors;
};

// The icon for one difficulty of a chapter: its picture, with a lock, or with a clock when all its missions
// have to be waited for.
class CustomizableChapterIcon final : public Component, CustomizableChapterIconFields {
 public:
  void SetupIcon(const Chapter& chapter, const ChapterServices& services);
  void SetLock(bool isLocked);

 protected:
  void onCreated() override { _originalBackgroundColor = _backgroundImage->color(); }

 private:
  const Chapter* _chapter = nullptr;  // Points into the content, which outlives the icon.
  Ref<const UserDataController> _userData;
  Color _originalBackgroundColor = Color::white;
};

struct ChapterButtonFields {
  std::int32_t _normalFontSize = 40, _selectedFontSize = 50;
  Color _lockedTextColor = Color::white, _normalTextColor = Color::white, _selectedTextColor = Color::white;
  Ref<Label> _chapterName;
  Ref<Button> _chapterButton;
  Ref<CustomizableChapterIcon> _easyIcon, _mediumIcon, _hardIcon;
  Ref<SceneObject> _lockedSprite;
  Ref<Label> _lockedChapterText;  // The reason why the group is locked.
  Ref<SceneObject> _highlightObject;
  Ref<ClipPlayer> _lockedAnimation;  // Plays when the player presses a locked button.
};

// A group of chapters in the world map's list.
class ChapterButton final : public Component, ChapterButtonFields {
 public:
  Event<ChapterButton&> OnNewChapterGroupClicked;  // Not raised for a locked button or the selected one.

  void SetupChapterButton(const DataModels::ChapterGroup& chapterGroup, const ChapterServices& services);
  void LocalizeButton(const Text& lockedReasonKey = {});  // If the key is absent, the previous one is used.
  void SetEnabledDifficulties(ChapterDifficultyState furthestUnlockedDifficulty);
  void SetIsSelected(bool isSelected);
  void Dispose();
  const DataModels::ChapterGroup* GetChapterGroup() const { return _chapterGroup; }

 private:
  void SetLocked(bool isLocked);
  void HandleClick();

  // Points into the content, which outlives the button.
  const DataModels::ChapterGroup* _chapterGroup = nullptr;
  Ref<const ILocalizationProvider> _localizationProvider;
  Text _lockedReasonKey;
  bool _isSelected = false, _isLocked = false;
};

struct DropdownChaptersFields {
  Ref<Animator> _animator;  // May be null. The list then opens without an animation.
  Text _dropdownOpenStateTrigger, _dropdownCloseStateTrigger;
  Ref<Toggle> _dropdownToggle;
  Ref<Picture> _toggleImageCollapse, _toggleImageExpand;
  Ref<SceneObject> _dropdownChildObject;    // The parent of the list.
  Ref<SceneObject> _dropdownScreenOverlay;  // Behind the open list.
};

// The list of chapter groups, which a toggle opens and closes.
class DropdownChaptersPoolingScrollHandler final : public PoolingScrollHandler<ChapterButton>,
                                                   DropdownChaptersFields {
 public:
  Event<ChapterButton&, int> OnShowChapterButton, OnHideChapterButton;  // Passes the item and its index.
  Event<bool> OnToggleChanged;  // Raised before the list opens or closes.

  void Initialize();
  void FillScroll(int count) { SetCount(count); }
  void ForceClose();  // Raises the event even if the list is closed.
  void Teardown();

 protected:
  void UpdateShownItem(ChapterButton& item, int index) override { OnShowChapterButton(item, index); }
  void UpdateHiddenItem(ChapterButton& item, int index) override { OnHideChapterButton(item, index); }

 private:
  void HandleToggleChanged(bool isExpanded);
  void ShowExpanded();

  bool _isExpanded = false;
};

}  // namespace Tessarin
