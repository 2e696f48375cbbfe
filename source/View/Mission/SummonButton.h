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
  Ref<Button> _button;                        // Defaults to the one on the same object.
  Ref<Animator> _animator;                    // It is given the booleans "IsActive" and "Disabled".
  Ref<ProgressBarWidget> _progressBarWidget;  // May be null.
  float _progressBarUpdateTime = 0.25f;       // Seconds.
  Ref<Label> _costDisplay;                    // May be null.
  Ref<Picture> _companionImage, _companionActiveImage, _companionActiveAbilityImage;
  Text _buttonNewlyEnabledSFX;
};

// Summons one companion once the hero has the ability points for it. The bar fills from the hero's last expense up to
// the companion's cost.
class SummonButton final : public UXIdSubstringProvider, SummonButtonFields {
 public:
  Event<> OnClick;

  void Initialize(Ref<const SpritesContainer> spritesContainer,
                  Ref<const ILocalizationProvider> localizationProvider);
  void SetCompanion(int cost, const CompanionTemplate& companionTemplate);
  void SetCompanionActive(bool isActive);  // An active companion is on the field.
  void HandleAPChanged(float newValue);
  // Whether the fight allows it. The button takes it on again only with the next change of the points.
  void SetInteractable(bool isInteractable);
  void Clear();

  std::optional<Text> TryGetUXIdSubstring() const override;  // The companion's id.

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
  float _initialAP = 0;  // Where the bar began when it was last emptied.
  bool _isInteractable = true;
};

}  // namespace Tessarin
