#pragma once
#include "View/Widgets/Lists/PoolingScrollHandler.h"
#include "engine/maths/Color.h"
#include "framework/Names.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

// Widgets for a screen on which the player gives experience to a character.
namespace Tessarin {

class ButtonWithNotifier;
class IntValueWidget;
class ProgressBarWidget;
class RarityColor;

struct ExperiencePackWidgetFields {
  Ref<ButtonWithNotifier> _notifierButton;
  Ref<Picture> _iconImage;
  Ref<Label> _valueText;
  List<Ref<Picture>> _borderImages;  // These have the colour of the rarity, like the icon.
  Ref<RarityColor> _colors;
};

// An experience pack that the player can select.
class ExperiencePackWidget final : public Component, ExperiencePackWidgetFields {
 public:
  Event<ExperiencePackWidget&, int> OnActivateExperiencePack;  // Passes the pack's index in the list.

  void Setup(const Ref<Sprite>& typeIcon, std::string_view rarity, Text valueText, int dataIndex);
  void SetNotifier(bool shouldBeOn);
  void SetRarityColor(std::string_view rarity);
  void Teardown();

 private:
  int _dataIndex = 0;
};

// The list of packs. Its owner fills them when they are shown.
class ExperiencePackPoolingScrollHandler final : public PoolingScrollHandler<ExperiencePackWidget> {
 public:
  Event<ExperiencePackWidget&, int> OnShowExperiencePackWidget, OnHideExperiencePackWidget;

  void FillScroll(int count) { SetCount(count); }

 protected:
  void UpdateShownItem(ExperiencePackWidget& item, int index) override {
    OnShowExperiencePackWidget(item, index);
  }
  void UpdateHiddenItem(ExperiencePackWidget& item, int index) override {
    OnHideExperiencePackWidget(item, index);
  }
};

struct CharacterLevelProgressWidgetFields {
  Ref<IntValueWidget> _levelWidget;
  Ref<Picture> _progressBarImage;
  // Asks for a higher rank. Shown at the highest level of the present rank.
  Ref<SceneObject> _rankUpTextGameObject;
  Ref<ProgressBarWidget> _progressBarWidget;
  Ref<Label> _currentExperienceText, _maxLevelText;
  Text _cssColor;                                            // The colour of the needed experience.
  Text _fractionLocalizationString, _maxLocalizationString;  // Localisation keys.
};

// A character's level, and the progress to the next one.
class CharacterLevelProgressWidget final : public Component, CharacterLevelProgressWidgetFields {
 public:
  // The time is how many seconds the bar takes to its new value.
  void Setup(float smoothingTime, Color activatedColour, Color deactivatedColour,
             Ref<const ILocalizationProvider> localizationProvider);
  void Initialize(int level, int experience, int experienceToNextLevel, int maxLevelForRank);
  void UpdateMaxLevelForRank(int maxLevelForRank);
  void UpdateExperience(int experience, int level, int totalExperienceForLevel);
  void ToggleIsAtMaxLevel(bool isAtMaxLevel);

 private:
  void ShowFraction(int experience, int total) const;

  Color _activatedColour, _deactivatedColour;  // Colours of the bar below the highest level, and at it.
  Ref<const ILocalizationProvider> _localizationProvider;
};

}  // namespace Tessarin
