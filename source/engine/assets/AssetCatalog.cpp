/*
 * Finds asset files by key or label. catalog() loads the catalog on first use, find() searches its
 * index, and fileOf() turns a location into a file that exists, asking the hook first if there is
 * one. One catalog is present at a time; reading another replaces it, and shutdown drops it.
 */
#include "engine/assets/AssetCatalog.h"

#include "engine/assets/AssetFolder.h"
#include "engine/frame/LoopStep.h"

namespace engine {
namespace {

struct CatalogFile {
  Text newest;  // a file that holds the name of the newest edition
  List<AssetLocation> assets;
};
struct Catalog {
  std::string name;
  CatalogFile content;
  // The views and pointers lead into content, so its assets must stay unchanged once this is
  // filled.
  std::multimap<std::string_view, const AssetLocation*> assets;  // by key and by label
};
std::optional<Catalog> present;
const LoopHook forgetCatalog(LoopPlace::ShutDownServices, [] { present.reset(); });

const Catalog& catalog() {
  if (!present) AssetCatalog::read();
  return *present;
}

std::string trimmed(std::string text) {
  // Text of blanks alone gives npos, and npos + 1 wraps to 0, so all of it is erased.
  text.erase(text.find_last_not_of(" \r\n\t") + 1);
  return text;
}

}  // namespace

void AssetCatalog::read() {
  // Without a catalog file an empty catalog is present, so catalog() has something to return and
  // find() can fall back on paths.
  present.emplace();
  if (AssetFolder::find("catalog.json")) read("catalog.json");
}

void AssetCatalog::read(const std::string& edition) {
  // Built aside and put in place only when complete, so a failed read leaves the present catalog
  // as it was.
  Catalog catalog{.name = edition};
  const std::string text = AssetFolder::read(edition);
  try {
    catalog.content = reflect::fromJson<CatalogFile>(text, {.strict = true});
  } catch (const FormatError& error) {
    throw FormatError(AssetFolder::root + '/' + edition + ": " + error.what());
  }
  for (const AssetLocation& asset : catalog.content.assets) {
    catalog.assets.emplace(asset.key, &asset);
    for (const Text& label : asset.labels) catalog.assets.emplace(label, &asset);
  }
  present = std::move(catalog);
}

std::vector<std::string> AssetCatalog::findUpdates() {
  const Text& newest = catalog().content.newest;
  if (!newest) return {};
  const std::string edition = trimmed(AssetFolder::read(fileOf({.key = newestKey, .file = newest})));
  if (edition == catalog().name) return {};
  return {edition};
}

std::vector<AssetLocation> AssetCatalog::find(const std::string& keyOrLabel) {
  const auto [first, last] = catalog().assets.equal_range(keyOrLabel);
  if (first == last && AssetFolder::find(keyOrLabel)) return {{.key = keyOrLabel, .file = keyOrLabel}};
  std::vector<AssetLocation> found;
  // Copies, so the result stays valid when another catalog is read.
  for (auto each = first; each != last; ++each) found.push_back(*each->second);
  return found;
}

std::string AssetCatalog::fileOf(const AssetLocation& location) {
  const std::string path = fileHook ? fileHook(location) : std::string(location.file);
  const auto file = AssetFolder::find(path);
  if (!file) throw NotFoundError("there is no file \"" + path + "\" in " + AssetFolder::root);
  return *file;
}

std::string AssetCatalog::fileOf(const std::string& key) {
  const auto found = find(key);
  if (found.empty()) throw NotFoundError("there is no asset \"" + key + '"');
  return fileOf(found.front());
}

}  // namespace engine
