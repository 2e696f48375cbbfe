#pragma once
#include "engine/text/Format.h"
#include "framework/Localization/ILocalizationSettings.h"

namespace Aldoran::Localization {

// The texts of the game in the player's language.
//
//   localization->GetText("shop_title")
//   localization->GetText("mission_reward", {amount, name})     for a text with places such as {0} and {1:n0}
//   localization->OnLocalizationChanged.add(this, &ShopView::Refresh)
//
// When the game starts it loads the initial texts of a culture, later the complete ones. A key without a
// text, for example before that, is returned itself.
class ILocalizationProvider {
 public:
  virtual ~ILocalizationProvider() = default;

  // Without values, the text is returned as it is written, including braces. When the values don't fit its
  // places, the key is returned.
  virtual std::string GetText(std::string_view key, FormatArguments values = {}) const = 0;
  virtual bool ContainsKey(std::string_view key) const = 0;

  // These use the format of the current culture; engine/text/Format.h explains the forms.
  virtual std::string GetInt(int value) const = 0;      // 12,500
  virtual std::string GetFloat(float value) const = 0;  // 12,500.25
  virtual std::string GetDateTime(DateTime dateTime, std::string_view format) const = 0;
  virtual std::string GetTimeSpan(Duration timeSpan, std::string_view format) const = 0;  // "mm\\:ss"

  virtual const Culture& GetCurrentCulture() const = 0;  // The culture of the loaded texts.
  virtual Culture GetSystemCulture() const = 0;          // The device's culture.
  // The one nearest to the device's culture, among those that have texts.
  virtual Culture GetDefaultCulture() const = 0;
  virtual Ref<ILocalizationSettings> GetSettings() const = 0;

  // Returns whether there were texts. The texts of another culture are dropped; further ones of the current
  // culture are added.
  virtual Task<bool> LoadCulture(Culture culture, TextSet set) = 0;
  // Loads the player's choice, or else the default culture.
  virtual Task<bool> LoadSavedCulture(TextSet set) = 0;

  Event<> OnLocalizationChanged;                          // Raised when texts were loaded or have changed.
  virtual int GetRuntimeLocalizationVersion() const = 0;  // Grows with each change of the texts.
};

}  // namespace Aldoran::Localization
