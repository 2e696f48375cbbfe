/*
 * Turns the text file of a culture into a map of texts by key. The file is cut at the end marks of
 * its entries, and what stands before the start mark in a piece is dropped as a comment.
 */
#include "framework/Localization/TextAssetCultureDataLoader.h"

#include "engine/reflection/Class.h"
#include "engine/text/Unicode.h"

namespace Aldoran::Localization {
namespace {

constexpr std::string_view linePrefix = "!#";
constexpr std::string_view lineSuffix = "#!";
constexpr char keyValueSeparator = '=';

}  // namespace

Map<Text> TextAssetCultureDataLoader::GetLocalizationFromText(std::string_view file) {
  Map<Text> texts = noItems;
  for (std::string_view entry : split(file, lineSuffix)) {
    const auto start = entry.find(linePrefix);
    if (start == entry.npos) continue;
    entry.remove_prefix(start + linePrefix.size());
    // Only the first separator counts, so a text may contain "=" itself.
    const auto separator = entry.find(keyValueSeparator);
    if (separator == entry.npos || separator == 0 || separator + 1 == entry.size()) continue;
    texts[trim(entry.substr(0, separator))] = trim(entry.substr(separator + 1));
  }
  return texts;
}

Task<Map<Text>> TextAssetCultureDataLoader::DeserializeCultureData(Ref<ICultureSettings> settings,
                                                                   Culture culture, TextSet set) {
  const Text file = co_await settings->GetCultureData(culture, set);
  // An absent file gives an absent map, which LoadCulture() reports as a failure; a file without
  // entries gives an empty one, which counts as loaded.
  co_return file ? GetLocalizationFromText(file) : Map<Text>();
}

}  // namespace Aldoran::Localization

template struct reflect::Class<Aldoran::Localization::TextAssetCultureDataLoader>;
