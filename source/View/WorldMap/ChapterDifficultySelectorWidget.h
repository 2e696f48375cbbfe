#pragma once
#include "View/WorldMap/ChapterArt.h"
#include "engine/canvas/Label.h"
#include "engine/tweens/Tween.h"

namespace engine {
class Button;
}
namespace DataModels {
struct ChapterGroup;
}

namespace Tessarin {

// Times are seconds.
struct ChapterDifficultyWidgetFields {
  Ref<Button> _selectButton;
  Ref<Label> _difficultyName;
  float _fadeInTime = 0.1f, _fadeOutTime = 1,
        _requirementLingerDuration = 0.5f;  // Of the reason why it is locked.
  Ref<SceneObject> _selectedMark;
  float _selectedScaleFactorX = 1.5f, _selectedScaleFactorY = 1.5f;
  float _growTime = 0.5f, _shrinkTime = 0.25f;
  Color _selectedColor = Color::white, _deselectedColor = Color::white;  // Colours of the name.
  Ref<ChapterArt> _art;
  Color _chapterImageLockedColor = Color::white;
  Ref<SceneObject> _unlockedState, _lockedState;
  Ref<Picture> _unlockedStateImage, _lockedStateImage;  // Either may be null.
};

// One difficulty that the player can choose.
class ChapterDifficultyWidget final : public Component, ChapterDifficultyWidgetFields {
 public:
  enum class State { Locked, Unlocked };

  Event<const DataModels::Chapter&> OnDifficultySelected;  // The player has chosen an unlocked one.

  // All difficulties share the text that says why one is locked.
  void Initialize(const ChapterServices& services, Ref<Label> requirementText);
  void UpdateDifficultyAndState(State state, const DataModels::Chapter& chapter, bool isSelected,
                                const Text& lockedMessageKey);
  void Deselect();
  void RefreshLocalization();

 protected:
  void onCreated() override;

 private:
  void Select();
  void ScaleTo(Vec3 scale, float seconds);
  void HandleClick();
  Steps ShowReason() const;

  ChapterServices _services;
  Ref<Label> _requirementsText;
  const DataModels::Chapter* _widgetChapter = nullptr;  // Points into the content, which outlives the widget.
  State _currentState = State::Locked;
  Text _lockedMessageKey;
  Tween _scaleTween;
  std::shared_ptr<Routine> _reason;
};

struct ChapterDifficultySelectorWidgetFields {
  Ref<ChapterDifficultyWidget> _difficultyWidgetTemplate;
  Ref<Label> _difficultyRequirementText;
  Ref<SceneObject> _difficultyWidgetParent;
  std::int32_t _maxDifficultyOptions = 3;
};

// The difficulties of a chapter group. It remembers on the device which one the player has chosen for each group; that
// one is selected also while it is locked.
class ChapterDifficultySelectorWidget final : public Component, ChapterDifficultySelectorWidgetFields {
 public:
  Event<const DataModels::Chapter&> OnDifficultyChanged;

  void Initialize(const ChapterServices& services);  // Does nothing when it is initialised.
  bool IsInitialized() const { return !_difficultyWidgets.empty(); }
  void ClearWidgets();  // It has to be initialised anew then.

  // The chapter is the difficulty to select; null: the one that the player has chosen last. Only the second of these
  // raises the event.
  void DisplayChapterGroup(const DataModels::ChapterGroup& chapterGroup,
                           const DataModels::Chapter* chapterOverride);
  void SelectChapterGroup(const DataModels::ChapterGroup& chapterGroup,
                          const DataModels::Chapter* chapterOverride = nullptr);
  const DataModels::Chapter* GetSelectedDifficulty() const { return _selectedDifficulty; }

 protected:
  void onDestroyed() override { ClearWidgets(); }

 private:
  void RefreshLocalization();
  void HandleNewDifficultySelected(const DataModels::Chapter& chapter);

  ChapterServices _services;
  std::vector<Ref<ChapterDifficultyWidget>> _difficultyWidgets;
  const DataModels::ChapterGroup* _currentChapterGroup = nullptr;
  const DataModels::Chapter* _selectedDifficulty = nullptr;
};

}  // namespace Tessarin
