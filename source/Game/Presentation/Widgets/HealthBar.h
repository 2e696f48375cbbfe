#pragma once
#include "Data/Configurations/CombatConfigurations.h"
#include "Game/Combat/IDamageable.h"
#include "engine/scene/Component.h"
#include "framework/Names.h"

namespace engine {
class Label;
}

namespace Tessarin {

class CharacterBase;
class ProgressBarWidget;

struct HealthBarFields {
  Ref<ProgressBarWidget> _progressBarWidget;
  Ref<GlobalHealthBarData> _globalHealthBarData;
};

// Shows a character's health in two layers: one changes at once, and a coloured one behind it follows. The
// bar is visible while the character is active, on the screen, and allowed to show health bars. The bar of a
// boss stays visible while the boss is inactive.
class HealthBar : public Component, HealthBarFields {
 public:
  // Hides the bar until the character's next activation, and ends the connection to the previous character.
  void Initialize(CharacterBase& character, Ref<const ILocalizationProvider> localizationProvider);
  const Ref<CharacterBase>& GetCharacter() const { return _character; }

  void HandleCharacterActivityUpdated(bool);
  void HandleCharacterLeavingScreen() { HandleCharacterActivityUpdated(false); }
  void HandleModelVisibilityUpdated(DamageableBase&, ModelVisibility visibility);
  void HandleCharacterVisibilityInCameraChanged(bool);

 protected:
  virtual void HandleCharacterHealthChanged(const HealthChangeEventData& healthChange);

  Ref<const ILocalizationProvider> _localizationProvider;  // Null for the health bar of a boss fight.

 private:
  void Unsubscribe();
  bool IsInFight() const;
  bool IsBoss() const;
  bool MayShow(ModelVisibility visibility) const;

  Ref<CharacterBase> _character;
};

struct HealthBarWithTextFields {
  bool IsHealthTextDisplayed = false;
  Ref<Label> _healthText;  // May be null.
};

// A health bar that can also show the health as a number.
class HealthBarWithText : public HealthBar, public HealthBarWithTextFields {
 protected:
  void HandleCharacterHealthChanged(const HealthChangeEventData& healthChange) override;
};

}  // namespace Tessarin
