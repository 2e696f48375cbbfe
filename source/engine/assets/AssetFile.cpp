#include "engine/assets/AssetFile.h"

#include "engine/assets/Asset.h"
#include "engine/assets/AssetFolder.h"
#include "engine/assets/AssetMemory.h"
#include "engine/reflection/Registry.h"

namespace engine {
namespace {

bool offerObject(SceneObject& object, const AssetFile::Take& take) {
  return take(object) || take(object.transform()) ||
         std::ranges::any_of(object.findAll<Component>(),
                             [&](Component* component) { return take(*component); });
}

// Searches level by level, beginning with the objects themselves.
SceneObject* nearestNamed(std::vector<SceneObject*> level, std::string_view name) {
  while (!level.empty()) {
    const auto count = std::ranges::count(level, name, &SceneObject::name);
    if (count > 1) throw FormatError("several objects are called \"" + std::string(name) + '"');
    if (count == 1) return *std::ranges::find(level, name, &SceneObject::name);
    for (const SceneObject* each : std::exchange(level, {}))
      std::ranges::copy(each->children(), back_inserter(level));
  }
  return nullptr;
}

}  // namespace

AssetFile::AssetFile(std::string filePath) : path(std::move(filePath)) {}

AssetFile::~AssetFile() {
  while (!assets_.empty()) AssetMemory::end(take(*assets_.back()));
  for (auto& object : objects) AssetMemory::end(std::move(object));
}

Asset& AssetFile::add(std::unique_ptr<Asset> asset) {
  asset->file_ = this;
  asset->name_ = AssetFolder::nameOf(path);
  return *assets_.emplace_back(asset.release());
}

Owned<Asset> AssetFile::take(Asset& asset) {
  const auto place = std::ranges::find(assets_, &asset, &Owned<Asset>::get);
  Owned<Asset> taken = std::move(*place);
  assets_.erase(place);
  taken->file_ = nullptr;
  return taken;
}

void AssetFile::call(const char* name, void (Asset::*callback)()) {
  std::vector<Asset*> present;  // one of them may be destroyed meanwhile
  present.reserve(assets_.size());
  for (const auto& asset : assets_) present.push_back(asset.get());
  for (Asset* asset : present) asset->call(name, callback);
}

void AssetFile::validate() {
  call("validate", &Asset::validate);
  for (const auto& object : objects) object->validate();
}

void AssetFile::enable() { call("onEnabled", &Asset::onEnabled); }

bool AssetFile::offer(const Take& take) const {
  return std::ranges::any_of(assets_, [&](const auto& asset) { return take(*asset); }) ||
         (!objects.empty() && offerObject(*objects.front(), take));
}

SceneObject* AssetFile::objectAt(std::string_view path, SceneObject* from) const {
  const std::size_t slash = path.find('/');
  const std::string_view first = path.substr(0, slash);
  const std::string_view rest = slash == std::string_view::npos ? "" : path.substr(slash + 1);
  if (first.empty()) return from;
  SceneObject* start = nullptr;
  if (first == "..") {
    start = from ? from->parent() : nullptr;
    if (start && rest.starts_with("..")) return objectAt(rest, start);
  } else {
    for (SceneObject* top = from; top && !start; top = top->parent()) start = nearestNamed({top}, first);
    std::vector<SceneObject*> roots;
    for (const auto& root : objects) roots.push_back(root.get());
    if (!start) start = nearestNamed(roots, first);
  }
  return start && !rest.empty() ? start->childAt(rest) : start;
}

bool AssetFile::offerPart(std::string_view place, SceneObject* from, const Take& take) const {
  const std::string_view path = place.substr(0, place.find(':'));
  SceneObject* object = objectAt(path, from);
  if (path.size() == place.size()) return object && offerObject(*object, take);
  const reflect::ClassInfo& type = reflect::classNamed(place.substr(path.size() + 1));
  const auto isTaken = [&](Component* each) { return reflect::classOf(*each).isA(type.type) && take(*each); };
  for (; object; object = path.empty() ? object->parent() : nullptr)
    if (std::ranges::any_of(object->findAll<Component>(), isTaken)) return true;
  return false;
}

}  // namespace engine
