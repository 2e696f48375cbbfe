/*
 * Serves configuration items by name, singly, several at once or as raw text, and a list of
 * content modifiers. The constructor builds the items from fixed ones, the localization versions
 * and the settings; afterwards they don't change. Items need no login, but modifiers do.
 */
#include "backend/Configuration.h"

#include <fmt/format.h>

#include "engine/text/Unicode.h"
#include "framework/Vantor/Content/Requests.h"

namespace backend {

Configuration::Configuration(Backend& backend)
    : items_{{"useDDNASegmentationRoute", "false"}, {"VER_ANDROID", Map<Json>(noItems)}},
      modifiers_(backend.settings().contentModifiers) {
  const BackendSettings& settings = backend.settings();
  // With the default settings, the first key is VER_LOCALIZATION_IOS_LOCAL_1.0.0_1.
  for (const char* platform : {"IOS", "ANDROID"})
    items_[fmt::format("VER_LOCALIZATION_{}_LOCAL_{}_{}", platform, settings.gameVersion,
                       settings.gameBuild)] = backend.documents().localizationVersion();
  // These come last so that they can replace the items above.
  for (const auto& [key, value] : settings.configuration) items_[key] = value;
  backend.answer(this, &Configuration::findItem);
  backend.answer(this, &Configuration::findRawItem);
  backend.answer(this, &Configuration::findModifiers<API::Segmentation::ContentModifierTrigger>);
  backend.answer(this,
                 &Configuration::findModifiers<Aldoran::Vantor::Content::TessarinContentModifierTrigger>);
}

// Several keys at once share the beginning of their names: "VER_?keys=CONTENT,SPRITES".
Json Configuration::findItem(const API::Config::GetConfigItem& asked, Call&) {
  if (!asked.query.keys) return at(asked.path.keyName);
  List<Json> found = noItems;
  // Unknown keys are left out of the list, whereas a request for a single unknown item is refused.
  for (const std::string_view ending : split(asked.query.keys, ",")) {
    const std::string key = asked.path.keyName + std::string(ending);
    if (const Json* value = items_.find(key)) found.push_back(Map<Json>{{"keyName", key}, {"value", *value}});
  }
  return found;
}

Text Configuration::findRawItem(const API::Config::GetConfigItemRaw& asked, Call&) {
  const Json& value = at(asked.path.keyName);
  // A text goes out without its JSON quotes, and anything else as JSON.
  return value.isText() ? value.text() : Text(value.toText());
}

template <class Asked>
Models::SegmentationContentModifiersResponse Configuration::findModifiers(const Asked&, Call& call) {
  // Called only for its refusal when nobody is logged in.
  std::ignore = call.session();
  return {modifiers_};
}

const Json& Configuration::at(std::string_view key) const {
  const Json* value = items_.find(key);
  return value ? *value : throw Refusal::ofUnknown("there is no such configuration item");
}

}  // namespace backend
