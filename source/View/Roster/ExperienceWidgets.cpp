/*
 * Shows experience in two ways: packs that can be clicked, and a character's level with its
 * progress bar. A pack takes its colour from its rarity and reports its index. For the level,
 * Setup supplies the colours and the provider, Initialize shows the starting values, and
 * UpdateExperience shows later gains. Whether the level has reached the rank's limit is tracked
 * separately, through UpdateMaxLevelForRank or ToggleIsAtMaxLevel.
 */
#include "View/Roster/ExperienceWidgets.h"

#include "Utilities/Looks/RarityColor.h"
#include "Utilities/Texts/InjectCssUtils.h"
#include "Utilities/Widgets/ProgressBarWidget.h"
#include "View/Widgets/ButtonWithNotifier.h"
#include "View/Widgets/IntValueWidget.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::ExperiencePackWidget, engine::Component,
                               Tessarin::ExperiencePackWidgetFields>;
template struct reflect::Class<Tessarin::ExperiencePackPoolingScrollHandler, Tessarin::UniformPoolingScroll>;
template struct reflect::Class<Tessarin::CharacterLevelProgressWidget, engine::Component,
                               Tessarin::CharacterLevelProgressWidgetFields>;

namespace Tessarin {

// ---- A pack

void ExperiencePackWidget::Setup(const Ref<Sprite>& typeIcon, std::string_view rarity, Text valueText,
                                 int dataIndex) {
  _dataIndex = dataIndex;
  _iconImage->setSprite(typeIcon);
  _valueText->setText(std::move(valueText));
  SetRarityColor(rarity);
  SetNotifier(false);
  // Removes the handler of an earlier Setup, so that a reused pack reports a click once.
  Teardown();
  _notifierButton->OnClick.add(this, [this] { OnActivateExperiencePack(*this, _dataIndex); });
}

void ExperiencePackWidget::SetNotifier(bool shouldBeOn) { _notifierButton->SetNotifier(shouldBeOn); }

void ExperiencePackWidget::SetRarityColor(std::string_view rarity) {
  // The icon and its borders share one colour, so they have to be changed together.
  const Color color = _colors->GetRarityColor(rarity);
  _iconImage->setColor(color);
  for (const Ref<Picture>& border : _borderImages) border->setColor(color);
}

void ExperiencePackWidget::Teardown() { _notifierButton->OnClick.remove(this); }

// ---- The level

void CharacterLevelProgressWidget::Setup(float smoothingTime, Color activatedColour, Color deactivatedColour,
                                         Ref<const ILocalizationProvider> localizationProvider) {
  _activatedColour = activatedColour;
  _deactivatedColour = deactivatedColour;
  _localizationProvider = std::move(localizationProvider);
  // Uses the member, because the parameter was moved from in the line above.
  _levelWidget->Initialize(_localizationProvider);
  _progressBarWidget->Setup(smoothingTime, /*isLooping=*/false);
}

void CharacterLevelProgressWidget::ShowFraction(int experience, int total) const {
  // Only the needed amount gets the colour tag; the current experience keeps the label's own
  // colour. For 40 of 100, the template receives "40" and a tagged "100", both formatted by the
  // provider.
  const std::string needed = InjectCssUtils::InjectCssColor(_localizationProvider->GetInt(total), _cssColor);
  _currentExperienceText->setText(_localizationProvider->GetText(
      _fractionLocalizationString, {_localizationProvider->GetInt(experience), needed}));
}

void CharacterLevelProgressWidget::Initialize(int level, int experience, int experienceToNextLevel,
                                              int maxLevelForRank) {
  // The level has to be set before UpdateMaxLevelForRank, which reads it back from this widget to
  // compare it with the limit.
  _levelWidget->SetValue(level);
  UpdateMaxLevelForRank(maxLevelForRank);
  _progressBarWidget->ResetProgressBarFill(static_cast<float>(experience),
                                           static_cast<float>(experienceToNextLevel));
  ShowFraction(experience, experienceToNextLevel);
}

void CharacterLevelProgressWidget::UpdateMaxLevelForRank(int maxLevelForRank) {
  _maxLevelText->setText(_localizationProvider->GetText(_maxLocalizationString,
                                                        {_localizationProvider->GetInt(maxLevelForRank)}));
  // A level equal to the limit counts as reached: 20 of 20 switches to the rank-up text. If a new
  // rank raises the limit to 30, calling this again with 30 switches back.
  ToggleIsAtMaxLevel(_levelWidget->GetValue() >= maxLevelForRank);
}

// The rank-up text and the limit's text take turns, so that one of them shows at a time, and the
// bar's colour follows the same flag.
void CharacterLevelProgressWidget::ToggleIsAtMaxLevel(bool isAtMaxLevel) {
  _progressBarImage->setColor(isAtMaxLevel ? _deactivatedColour : _activatedColour);
  _rankUpTextGameObject->setActive(isAtMaxLevel);
  _maxLevelText->setEnabled(!isAtMaxLevel);
}

// Leaves the bar's colour and the limit texts as they were. If the new level reaches the limit,
// the caller also has to call UpdateMaxLevelForRank or ToggleIsAtMaxLevel.
void CharacterLevelProgressWidget::UpdateExperience(int experience, int level, int totalExperienceForLevel) {
  _levelWidget->SetValue(level);
  ShowFraction(experience, totalExperienceForLevel);
  _progressBarWidget->UpdateProgressBarFill(static_cast<float>(experience),
                                            static_cast<float>(totalExperienceForLevel), 0);
}

}  // namespace Tessarin
