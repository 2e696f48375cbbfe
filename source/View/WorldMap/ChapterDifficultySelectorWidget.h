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

// Times are in seconds.
struct ChapterDifficultyWidgetFields {
  Ref<Button> _selectButton;
  Ref<Label> _difficultyName;
  // How long the reason for the lock is shown.
  float _fadeInTime = 0.1f, _fadeOutTime = 1, _requirementLingerDuration = 0.5f;
  Ref<SceneObject> _selectedMark;
  float _selectedScaleFactorX = 1.5f, _selectedScaleFactorY = 1.5f;
  float _growTime = 0.5f, _shrinkTime = 0.25f;
  Color _selectedColor = Color::white, _deselectedColor = Color::white;  // Colours of the name.
  Ref<ChapterArt> _art;
  Color _chapterImageLockedColor = Color::white;
  Ref<SceneObject> _unlockedState, _lockedState;
  Ref<Picture> _unlockedStateImage, _lockedStateImage;  // Either may be null.
};

// A difficulty that the player can select.
class ChapterDifficultyWidget final : public Component, ChapterDifficultyWidgetFields {
 public:
  enum class State { Locked, Unlocked };

  Event<const DataModels::Chapter&> OnDifficultySelected;  // Raised for an unlocked difficulty only.
  Event<> OnReasonRequested;                               // Raised before the reason for the lock is shown.

  // The text with the reason for the lock, and its plate, are shared by all difficulties.
  void Initialize(const ChapterServices& services, Ref<Label> requirementText, Ref<Picture> requirementPlate);
  void UpdateDifficultyAndState(State state, const DataModels::Chapter& chapter, bool isSelected,
                                const Text& lockedMessageKey);
  void Deselect();
  void StopReason() { stopRoutine(_reason); }  // Leaves the text and its plate as they are.
  void RefreshLocalization();

 protected:
  void onCreated() override;

 private:
  void Select();
  void ScaleTo(Vec3 scale, float seconds);
  void HandleClick();
  Steps ShowReason() const;
  void FadeReason(float alpha, float seconds) const;

  ChapterServices _services;
  Ref<Label> _requirementsText;
  Ref<Picture> _requirementsPlate;
  const DataModels::Chapter* _widgetChapter = nullptr;  // Points into the content, which outlives the widget.
  State _currentState = State::Locked;
  Text _lockedMessageKey;
  Tween _scaleTween;
  std::shared_ptr<Routine> _reason;
};

struct ChapterDifficultySelectorWidgetFields {
  Ref<ChapterDifficultyWidget> _difficultyWidgetTemplate;
  Ref<Label> _difficultyRequirementText;
  Ref<Picture> _difficultyRequirementPlate;  // Around the text, with which it shows and fades.
  Ref<SceneObject> _difficultyWidgetParent;
  std::int32_t _maxDifficultyOptions = 3;
};

// The difficulties of a chapter group. The player's choice for each group is saved on the device, and is
// selected again even if that difficulty is locked.
class ChapterDifficultySelectorWidget final : public Component, ChapterDifficultySelectorWidgetFields {
 public:
  Event<const DataModels::Chapter&> OnDifficultyChanged;

  void Initialize(const ChapterServices& services);  // Only the first call has an effect.
  bool IsInitialized() const { return !_difficultyWidgets.empty(); }
  void ClearWidgets();  // Initialize() must be called again afterwards.

  // The chapter is the difficulty to select. If it is null, the player's last choice is selected. Only the
  // second function raises OnDifficultyChanged.
  void DisplayChapterGroup(const DataModels::ChapterGroup& chapterGroup,
                           const DataModels::Chapter* chapterOverride);
  void SelectChapterGroup(const DataModels::ChapterGroup& chapterGroup,
                          const DataModels::Chapter* chapterOverride = nullptr);
  const DataModels::Chapter* GetSelectedDifficulty() const { return _selectedDifficulty; }

 protected:
  void onEnabled() override { HideReason(); }  // The player may have left while it was shown.
  void onDestroyed() override { ClearWidgets(); }

 private:
  void HideReason();  // Of a locked difficulty.
  void RefreshLocalization();
  void HandleNewDifficultySelected(const DataModels::Chapter& chapter);

  ChapterServices _services;
  std::vector<Ref<ChapterDifficultyWidget>> _difficultyWidgets;
  const DataModels::ChapterGroup* _currentChapterGroup = nullptr;
  const DataModels::Chapter* _selectedDifficulty = nullptr;
};

}  // namespace Tessarin
