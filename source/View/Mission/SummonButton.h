#pragma once
#include "Utilities/Widgets/UXIdSubstringProvider.h"
#include "framework/Names.h"

namespace engine {
class Animator;
class Button;
class Label;
class Picture;
}  // namespace engine

namespace Tessarin {

class ProgressBarWidget;
class SpritesContainer;
struct CompanionTemplate;

struct SummonButtonFields {
  Ref<Button> _button;                        // If null, the button on the same object is used.
  Ref<Animator> _animator;                    // It is given the booleans "IsActive" and "Disabled".
  Ref<ProgressBarWidget> _progressBarWidget;  // Receives the booleans "IsActive" and "Disabled".
  float _progressBarUpdateTime = 0.25f;       // Seconds.
  Ref<Label> _costDisplay;                    // May be null.
  Ref<Picture> _companionImage, _companionActiveImage, _companionActiveAbilityImage;
  Text _buttonNewlyEnabledSFX;
};

// Summons a companion when the hero has enough ability points. Its bar shows how many of the points have been
// gained since the last summon.
class SummonButton final : public UXIdSubstringProvider, SummonButtonFields {
 public:
  Event<> OnClick;

  void Initialize(Ref<const SpritesContainer> spritesContainer,
                  Ref<const ILocalizationProvider> localizationProvider);
  void SetCompanion(int cost, const CompanionTemplate& companionTemplate);
  void SetCompanionActive(bool isActive);  // A companion is active while it is on the field.
  void HandleAPChanged(float newValue);
  // Whether the fight allows a summon now. The button's look changes only with the next change of the points.
  void SetInteractable(bool isInteractable);
  void Clear();

  std::optional<Text> TryGetUXIdSubstring() const override;  // Returns the companion's id.

 protected:
  void validate() override;
  void onCreated() override;

 private:
  void ShowProgress(float newValue, bool isEnabled);

  Ref<const SpritesContainer> _spritesContainer;
  Ref<const ILocalizationProvider> _localizationProvider;
  Text _companionId;
  int _cost = 0;
  float _currentAP = 0;
  float _initialAP = 0;  // The ability points after the last summon, where the bar is empty.
  bool _isInteractable = true;
};

}  // namespace Tessarin
