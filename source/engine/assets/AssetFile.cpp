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

bool AssetFile::offerPart(std::string_view place, const Take& take) const {
  const std::string_view path = place.substr(0, place.find(':'));
  const std::string_view top = path.substr(0, path.find('/'));
  const auto root = std::ranges::find(objects, top, [](const auto& object) { return object->name(); });
  if (root == objects.end()) return false;
  SceneObject* object = root->get();
  if (top.size() < path.size()) object = object->childAt(path.substr(top.size() + 1));
  if (!object) return false;
  if (path.size() == place.size()) return offerObject(*object, take);
  const reflect::ClassInfo& type = reflect::classNamed(place.substr(path.size() + 1));
  return std::ranges::any_of(object->findAll<Component>(), [&](Component* component) {
    return reflect::classOf(*component).isA(type.type) && take(*component);
  });
}

}  // namespace engine
