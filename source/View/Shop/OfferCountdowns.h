#pragma once
#include "Utilities/Texts/LocalizationUtils.h"
#include "engine/core/Ref.h"

namespace engine {
class Label;
class SceneObject;
}  // namespace engine

namespace DataModels {
struct TessarinEvent;
}

namespace Tessarin {

class IStoreOffer;
class UserDataController;

// The countdowns on the card of an offer: how long the offer is there, and when it can be bought again. Call the functions
// in every frame; a text is written only when it changes.
class OfferCountdowns {
 public:
  using ILocalizationProvider = Aldoran::Localization::ILocalizationProvider;

  struct Parts {
    Ref<SceneObject> TimeLimitSection;
    Ref<Label> TimeLimitText, CooldownText;
  };

  OfferCountdowns() = default;
  OfferCountdowns(Parts parts, Ref<const UserDataController> userData,
                  Ref<const ILocalizationProvider> texts);

  void Restart();  // For another offer.
  // Returns false, and shows nothing, when the offer's time is up. The event may be null.
  bool ShowTimeLimit(const IStoreOffer& offer, const DataModels::TessarinEvent* event);

  void ShowCooldown(double remainingSeconds);
  void ShowRunning(double end);  // What the player has bought lasts until then, in Unix seconds, or forever.
  void HideCooldown() const;

 private:
  // Returns nullopt for an offer without an end.
  std::optional<double> GetRemainingTime(const IStoreOffer& offer,
                                         const DataModels::TessarinEvent* event) const;
  void Write(double remainingSeconds, SceneObject& section, Label& text, std::int64_t& nextUpdate,
             const LocalizationUtils::FormatRemainingTimeDelegate& format) const;

  Parts _parts;
  Ref<const UserDataController> _userData;
  Ref<const ILocalizationProvider> _texts;
  std::int64_t _nextTimeLimit = 0, _nextCooldown = 0;  // When the texts change, in ticks since 1970.
  std::optional<double> _end;                          // The end of the shown offer, in Unix seconds.
};

}  // namespace Tessarin
