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

void AssetFile::validate() {
  for (const auto& asset : assets_) asset->call("validate", &Asset::validate);
  for (const auto& object : objects) object->validate();
}

void AssetFile::enable() {
  for (std::size_t i = 0; i < assets_.size(); ++i) assets_[i]->call("onEnabled", &Asset::onEnabled);
}

bool AssetFile::offer(const Take& take) const {
  return std::ranges::any_of(assets_, [&](const auto& asset) { return take(*asset); }) ||
         (!objects.empty() && offerObject(*objects.front(), take));
}

bool AssetFile::offerPart(std::string_view path, const Take& take) const {
  const std::string_view place = path.substr(0, path.find(':'));
  const std::string_view top = place.substr(0, place.find('/'));
  const auto root = std::ranges::find(objects, top, [](const auto& object) { return object->name(); });
  if (root == objects.end()) return false;
  SceneObject* object = root->get();
  if (top.size() < place.size()) object = object->childAt(place.substr(top.size() + 1));
  if (!object) return false;
  if (place.size() == path.size()) return offerObject(*object, take);
  const reflect::ClassInfo& type = reflect::classNamed(path.substr(place.size() + 1));
  return std::ranges::any_of(object->findAll<Component>(), [&](Component* component) {
    return reflect::classOf(*component).isA(type.type) && take(*component);
  });
}

}  // namespace engine
