#pragma once
#include "engine/text/Format.h"
#include "framework/Localization/ILocalizationSettings.h"

namespace Aldoran::Localization {

// The texts of the game in the player's language.
//
//   localization->GetText("shop_title")
//   localization->GetText("mission_reward", {amount, name})     the text has places such as {0} and {1:n0}
//   localization->OnLocalizationChanged.add(this, &ShopView::Refresh)
//
// At the start it loads the initial texts of a culture, later the complete ones. Until then, and for a key that
// has no text, the key itself is the text.
class ILocalizationProvider {
 public:
  virtual ~ILocalizationProvider() = default;

  // Without values the text comes as it is written, braces included. Values that don't fit its places give the
  // key.
  virtual std::string GetText(std::string_view key, FormatArguments values = {}) const = 0;
  virtual bool ContainsKey(std::string_view key) const = 0;

  // As the current culture writes them, in the forms of engine/text/Format.h.
  virtual std::string GetInt(int value) const = 0;      // 12,500
  virtual std::string GetFloat(float value) const = 0;  // 12,500.25
  virtual std::string GetDateTime(DateTime dateTime, std::string_view format) const = 0;
  virtual std::string GetTimeSpan(Duration timeSpan, std::string_view format) const = 0;  // "mm\\:ss"

  virtual const Culture& GetCurrentCulture() const = 0;  // The culture of the loaded texts.
  virtual Culture GetSystemCulture() const = 0;          // The device's.
  virtual Culture GetDefaultCulture() const = 0;  // The nearest to the device's among those that have texts.
  virtual Ref<ILocalizationSettings> GetSettings() const = 0;

  // True when there were texts. Those of another culture go; more of the current one join what is there.
  virtual Task<bool> LoadCulture(Culture culture, TextSet set) = 0;
  virtual Task<bool> LoadSavedCulture(TextSet set) = 0;  // The player's choice, else the default culture.

  Event<> OnLocalizationChanged;                          // Texts have come or changed.
  virtual int GetRuntimeLocalizationVersion() const = 0;  // Grows with each change of the texts.
};

}  // namespace Aldoran::Localization
