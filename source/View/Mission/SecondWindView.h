#pragma once
#include "GameData/Rewards.h"
#include "View/TessarinView.h"
#include "View/ViewNeeds.h"

namespace engine {
class Button;
class Label;
class Picture;
}  // namespace engine

namespace Tessarin {

struct SecondWindViewFields {
  Ref<Label> _timer;
  Ref<Button> _hardCurrencyOption, _adsOption, _continueButton;
  Ref<SceneObject> _adsOptionBlock;
  Ref<Picture> _priceImage;
  Ref<Label> _priceText;
};

// Offers a second chance to a player whose hero was knocked out.
class SecondWindView final : public TessarinView,
                             public ILocalizedView,
                             public ISessionSpriteView,
                             SecondWindViewFields {
 public:
  struct Parameters {
    const DataModels::Cost* Price = nullptr;  // Null when only an advert can help.
    bool AreAdsAvailable = true;
  };
  Event<> OnHardCurrencyUsed, OnAdsRequested, OnContinueRequested;

  void UpdateTimer(int seconds);

 protected:
  void PrepareOpening(const Aldoran::Args& args) override;
  void OnStartOpening() override;
};

}  // namespace Tessarin
