/*
 * Keeps a progress bar and its visibility in step with the events of one character. Initialize
 * subscribes to the events that affect visibility, while health changes are only followed during
 * the fight. When the character joins the fight, the bar is filled from its present health before
 * it is shown. HealthBarWithText extends the handler for health changes with a number.
 */
#include "Game/Presentation/Widgets/HealthBar.h"

#include "Game/Characters/BossCharacter.h"
#include "Utilities/Widgets/ProgressBarWidget.h"
#include "engine/canvas/Label.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::HealthBar, engine::Component, Tessarin::HealthBarFields>;
template struct reflect::Class<Tessarin::HealthBarWithText, Tessarin::HealthBar,
                               Tessarin::HealthBarWithTextFields>;

namespace Tessarin {

void HealthBar::Initialize(CharacterBase& character, Ref<const ILocalizationProvider> localizationProvider) {
  // Must run while _character is still the previous character, because its subscriptions are the
  // ones to remove.
  Unsubscribe();
  _character = &character;
  character.OnActivityUpdated.add(this, &HealthBar::HandleCharacterActivityUpdated);
  character.OnLeavingScreen.add(this, &HealthBar::HandleCharacterLeavingScreen);
  character.OnModelVisibilityUpdated.add(this, &HealthBar::HandleModelVisibilityUpdated);
  character.OnVisibilityInCameraChanged.add(this, &HealthBar::HandleCharacterVisibilityInCameraChanged);
  _localizationProvider = std::move(localizationProvider);
  _progressBarWidget->Setup(_globalHealthBarData->SecondaryChangeDuration, /*isLooping=*/false);
  object().setActive(false);
}

void HealthBar::Unsubscribe() {
  if (!_character) return;
  _character->OnActivityUpdated.remove(this);
  _character->OnLeavingScreen.remove(this);
  _character->OnModelVisibilityUpdated.remove(this);
  _character->OnVisibilityInCameraChanged.remove(this);
  _character->OnHealthChanged.remove(this);
}

// A character that is leaving the screen can still be active, so both conditions are checked.
bool HealthBar::IsInFight() const { return _character->IsActive() && !_character->IsLeavingScreen(); }
bool HealthBar::IsBoss() const { return dynamic_cast<const BossCharacter*>(_character.get()); }
bool HealthBar::MayShow(ModelVisibility visibility) const {
  return visibility.AreHealthBarsActive && _character->IsVisibleInCamera;
}

// Ignores the argument and asks IsInFight instead, so HandleCharacterLeavingScreen can use the
// same path.
void HealthBar::HandleCharacterActivityUpdated(bool) {
  _character->OnHealthChanged.remove(this);  // The event also comes when nothing has changed.
  if (IsInFight()) {
    _character->OnHealthChanged.add(this, &HealthBar::HandleCharacterHealthChanged);
    // Changes were not followed until now, so the bar has to start from the present health instead
    // of moving there from an old value.
    HandleCharacterHealthChanged({.IsInitializingHealth = true});
    object().setActive(MayShow(_character->GetModelVisibility()));
  } else if (!IsBoss()) {
    object().setActive(false);
  }
}

void HealthBar::HandleModelVisibilityUpdated(DamageableBase&, ModelVisibility visibility) {
  // Uses the visibility from the event. For a boss the result is true whatever the visibility
  // says.
  object().setActive((_character->IsActive() && MayShow(visibility)) || IsBoss());
}

void HealthBar::HandleCharacterVisibilityInCameraChanged(bool) {
  object().setActive(IsInFight() && MayShow(_character->GetModelVisibility()));
}

void HealthBar::HandleCharacterHealthChanged(const HealthChangeEventData& healthChange) {
  const bool isCritical = healthChange.EffectResult.Type == EffectResultType::Critical;
  // The colour is chosen anew for each change, so that of a critical hit stays until the next
  // change.
  _progressBarWidget->SetColour(isCritical ? _globalHealthBarData->CriticalHitColour
                                           : _globalHealthBarData->NormalHitColour);
  if (healthChange.IsInitializingHealth)
    _progressBarWidget->Initialize(_character->GetHealth(), _character->GetMaxHealth());
  else
    _progressBarWidget->UpdateProgressBarFill(_character->GetHealth(), _character->GetMaxHealth(), 0);
}

void HealthBarWithText::HandleCharacterHealthChanged(const HealthChangeEventData& healthChange) {
  HealthBar::HandleCharacterHealthChanged(healthChange);
  if (!_healthText) return;
  // The setting is applied here, so switching IsHealthTextDisplayed takes effect at the next
  // health change. Without a localization provider the label keeps its present text.
  _healthText->setEnabled(IsHealthTextDisplayed);
  if (IsHealthTextDisplayed && _localizationProvider)
    _healthText->setText(_localizationProvider->GetText("int_number", {GetCharacter()->GetHealth()}));
}

}  // namespace Tessarin
