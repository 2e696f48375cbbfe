/*
 * Answers text requests from a map and formats values with the invariant culture, so that expected
 * strings do not depend on the machine's language. Cultures can be asked for but not changed:
 * loading one completes at once with false, and the current one remains en-US.
 */
#pragma once
#include "engine/tasks/Service.h"
#include "framework/Localization/ILocalizationProvider.h"

namespace Tessarin {

// Contains the texts that a test defines. For other keys it returns the key with its values: "reward_title(5,
// Gold)".
struct FakeTexts final : Service, ILocalizationProvider {
  Map<std::string> texts;

  std::string GetText(std::string_view key, FormatArguments values = {}) const override {
    // Without values the text is returned as it is, and its placeholders stay visible.
    if (const std::string* text = texts.find(key))
      return values.empty() ? *text : formatAll(invariantCulture, *text, values);
    std::string shown(key);
    // Compares addresses, not values, to find the first one, so equal values are still separated
    // by commas. The closing bracket follows only if there were values.
    for (const FormatArgument& value : values)
      shown += (&value == values.data() ? "(" : ", ") + formatValue(value, {}, invariantCulture);
    return values.empty() ? shown : shown + ")";
  }
  bool ContainsKey(std::string_view key) const override { return texts.contains(key); }
  std::string GetInt(int value) const override { return formatValue(value, "n0", invariantCulture); }
  std::string GetFloat(float value) const override { return formatValue(value, "n2", invariantCulture); }
  std::string GetDateTime(DateTime date, std::string_view form) const override {
    return formatValue(date, form, invariantCulture);
  }
  std::string GetTimeSpan(Duration time, std::string_view form) const override {
    return formatValue(time, form, invariantCulture);
  }

 private:
  // Private here, so these are reached only through the interface.
  const Culture& GetCurrentCulture() const override { return _culture; }
  Culture GetSystemCulture() const override { return _culture; }
  Culture GetDefaultCulture() const override { return _culture; }
  Ref<Aldoran::Localization::ILocalizationSettings> GetSettings() const override { return nullptr; }
  Task<bool> LoadCulture(Culture, TextSet) override { co_return false; }
  Task<bool> LoadSavedCulture(TextSet) override { co_return false; }
  int GetRuntimeLocalizationVersion() const override { return 0; }

  Culture _culture{"en-US"};
};

}  // namespace Tessarin
