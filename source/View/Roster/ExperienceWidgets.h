#pragma once
#include "View/Widgets/Lists/PoolingScrollHandler.h"
#include "engine/maths/Color.h"
#include "framework/Names.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

// Parts for a screen on which the player feeds a character with experience.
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

// A pack of experience that can be chosen.
class ExperiencePackWidget final : public Component, ExperiencePackWidgetFields {
 public:
  Event<ExperiencePackWidget&, int> OnActivateExperiencePack;  // Passes its owner's index.

  void Setup(const Ref<Sprite>& typeIcon, std::string_view rarity, Text valueText, int dataIndex);
  void SetNotifier(bool shouldBeOn);
  void SetRarityColor(std::string_view rarity);
  void Teardown();

 private:
  int _dataIndex = 0;
};

// A list of them. Its owner fills them.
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
  Ref<SceneObject> _rankUpTextGameObject;  // "Raise his rank", at the highest level of the present one.
  Ref<ProgressBarWidget> _progressBarWidget;
  Ref<Label> _currentExperienceText, _maxLevelText;
  Text _cssColor;                                            // Of the experience that is needed.
  Text _fractionLocalizationString, _maxLocalizationString;  // The keys of the two texts.
};

// A character's level, and how far he is from the next one.
class CharacterLevelProgressWidget final : public Component, CharacterLevelProgressWidgetFields {
 public:
  // The bar takes so many seconds to its new place.
  void Setup(float smoothingTime, Color activatedColour, Color deactivatedColour,
             Ref<const ILocalizationProvider> localizationProvider);
  void Initialize(int level, int experience, int experienceToNextLevel, int maxLevelForRank);
  void UpdateMaxLevelForRank(int maxLevelForRank);
  void UpdateExperience(int experience, int level, int totalExperienceForLevel);
  void ToggleIsAtMaxLevel(bool isAtMaxLevel);

 private:
  void ShowFraction(int experience, int total) const;

  Color _activatedColour, _deactivatedColour;  // Colours of the bar, below the highest level and there.
  Ref<const ILocalizationProvider> _localizationProvider;
};

}  // namespace Tessarin
