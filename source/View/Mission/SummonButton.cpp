/*
 * Shows a companion's cost and pictures on a button and lets it be clicked once the ability points
 * cover that cost. Initialize stores the services, SetCompanion fills the button, and
 * HandleAPChanged then drives the bar, the sound and the enabled state with each new number of
 * points. Both the sound and the bar depend on comparing the new points with the previous ones in
 * _currentAP.
 */
#include "View/Mission/SummonButton.h"

#include "Core/Sound/AudioController.h"
#include "Core/Sound/AudioUtils.h"
#include "Core/Sprites/SpritesContainer.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "Utilities/Scene/ComponentLinks.h"
#include "Utilities/Widgets/ProgressBarWidget.h"
#include "engine/animation/Animator.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/text/Unicode.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::SummonButton, engine::Component, Tessarin::SummonButtonFields>;

namespace Tessarin {
namespace {

constexpr int kIsActiveParameter = nameHash("IsActive");
constexpr int kDisabledParameter = nameHash("Disabled");

}  // namespace

void SummonButton::validate() {
  LinkRequired(*this, _button, "_button");
  LinkRequired(*this, _animator, "_animator");
}

void SummonButton::onCreated() {
  _button->onClicked.add(this, [this] { OnClick(); });
}

void SummonButton::Initialize(Ref<const SpritesContainer> spritesContainer,
                              Ref<const ILocalizationProvider> localizationProvider) {
  _spritesContainer = std::move(spritesContainer);
  _localizationProvider = std::move(localizationProvider);
}

// Initialize has to run first, because the sprites and the cost text come from the services it
// stores.
void SummonButton::SetCompanion(int cost, const CompanionTemplate& companionTemplate) {
  _cost = cost;
  _companionId = companionTemplate.Id;
  if (_progressBarWidget) {
    _progressBarWidget->Setup(_progressBarUpdateTime, /*isLooping=*/false);
    _progressBarWidget->Initialize(0, static_cast<float>(cost));
  }
  if (_costDisplay) _costDisplay->setText(_localizationProvider->GetInt(cost));

  _companionImage->setSprite(_spritesContainer->GetSprite(companionTemplate.IconSpriteName));
  // With a blank active name the picture reuses the normal icon, which is why that one is set
  // first.
  _companionActiveImage->setSprite(
      isBlank(companionTemplate.ActiveIconSpriteName)
          ? _companionImage->sprite()
          : _spritesContainer->GetSprite(companionTemplate.ActiveIconSpriteName));
  if (!isBlank(companionTemplate.CompanionActiveAbilitySpriteId))
    _companionActiveAbilityImage->setSprite(
        _spritesContainer->GetSprite(companionTemplate.CompanionActiveAbilitySpriteId));

  AudioController::SetSwitch(AudioUtils::GetSwitchGroup().IdCompanions, _companionId, &_animator->object());
  OnUXIdSubstringUpdated(_companionId);
}

void SummonButton::SetCompanionActive(bool isActive) { _animator->setBool(kIsActiveParameter, isActive); }

void SummonButton::HandleAPChanged(float newValue) {
  const auto cost = static_cast<float>(_cost);
  const bool isEnabled = newValue >= cost && _isInteractable;
  // The sound marks the step from too few points to enough. At a cost of 5, going from 4 to 5
  // plays it, while 5 to 6 doesn't.
  if (isEnabled && !_animator->getBool(kIsActiveParameter) && _currentAP < cost)
    AudioController::PostEvent(_buttonNewlyEnabledSFX, &object());
  ShowProgress(newValue, isEnabled);
  _button->setInteractable(isEnabled);
  _animator->setBool(kDisabledParameter, !isEnabled);
  // Stored last, since the sound check and ShowProgress still need the previous points.
  _currentAP = newValue;
}

void SummonButton::ShowProgress(float newValue, bool isEnabled) {
  const auto cost = static_cast<float>(_cost);
  const bool hasSpent = !isEnabled && newValue < _currentAP;
  if (hasSpent) _initialAP = newValue;
  if (!_progressBarWidget) return;
  // At a cost of 5, a drop from 6 to 2 empties the bar and makes 2 the new start. At 3 points the
  // bar then gets 1 out of 3.
  if (isEnabled)
    _progressBarWidget->ResetProgressBarFill(newValue, cost);
  else if (hasSpent)
    _progressBarWidget->ResetProgressBarFill(0, cost);
  else
    _progressBarWidget->UpdateProgressBarFill(newValue - _initialAP, cost - _initialAP, 0);
}

void SummonButton::SetInteractable(bool isInteractable) {
  _isInteractable = isInteractable;
  _button->setInteractable(isInteractable);
}

void SummonButton::Clear() {
  _isInteractable = true;
  _companionId = "";
  OnUXIdSubstringCleared();
}

// A blank id, as Clear leaves it, gives no substring.
std::optional<Text> SummonButton::TryGetUXIdSubstring() const {
  return isBlank(_companionId) ? std::nullopt : std::optional(_companionId);
}

}  // namespace Tessarin
