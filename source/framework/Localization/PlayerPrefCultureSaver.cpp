/*
 * Keeps the saved culture in memory, backed by a text in the device's preferences, which is read
 * on first use and written only on a change.
 */
#include "framework/Localization/PlayerPrefCultureSaver.h"

#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "engine/reflection/Class.h"

namespace Aldoran::Localization {

constexpr std::string_view savedCultureKey = "Aldoran.Localization.SavedCulture";

const Culture& PlayerPrefCultureSaver::GetSavedCulture() {
  // An empty culture is remembered too, so the preferences aren't read again.
  if (!_savedCulture) _savedCulture = Culture(Device::preferences().getText(savedCultureKey));
  return *_savedCulture;
}

void PlayerPrefCultureSaver::Save(const Culture& culture) {
  // An absent _savedCulture equals no culture, so a first Save() writes without reading.
  if (_savedCulture == culture) return;
  _savedCulture = culture;
  Device::preferences().setText(savedCultureKey, culture.GetName());
}

}  // namespace Aldoran::Localization

template struct reflect::Class<Aldoran::Localization::PlayerPrefCultureSaver>;
