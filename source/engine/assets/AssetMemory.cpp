#include "engine/assets/AssetMemory.h"

#include "engine/assets/Asset.h"
#include "engine/frame/LoopStep.h"

namespace engine {
namespace {

struct Memory {
  std::unordered_map<std::string, std::weak_ptr<AssetFile>> files;  // by path
  std::unordered_map<const AssetFile*, AssetUse> kept;
  std::vector<std::pair<std::vector<Ref<SceneObject>>, AssetUse>> used;
  std::vector<Owned<Asset>> endingAssets;
  SceneContent endingObjects;
};
Memory& memory() {
  static Memory& all = *new Memory;  // static objects may still hold files when the program ends
  return all;
}

void endContent() {
  std::erase_if(memory().used, [](const auto& each) {
    return std::ranges::none_of(each.first, &Ref<SceneObject>::operator bool);
  });
  const auto assets = std::exchange(memory().endingAssets, {});
  const auto objects = std::exchange(memory().endingObjects, {});
}
const LoopHook atFrameEnd(LoopPlace::AssetDestruction, &endContent);

const LoopHook unloadAssets(LoopPlace::ShutDownTasks, [] {
  memory().used.clear();
  { const auto kept = std::exchange(memory().kept, {}); }
  endContent();
});

}  // namespace

std::shared_ptr<AssetFile> AssetMemory::find(const std::string& path) {
  const auto found = memory().files.find(path);
  return found == memory().files.end() ? nullptr : found->second.lock();
}

void AssetMemory::add(const std::shared_ptr<AssetFile>& file) { memory().files[file->path] = file; }

void AssetMemory::forget(const AssetFile& file) {
  if (find(file.path).get() == &file) memory().files.erase(file.path);
  const auto kept = memory().kept.extract(&file);  // goes last: it may hold the only use
}

void AssetMemory::keep(AssetUse use) {
  const AssetFile* const file = &use.file();
  memory().kept.insert_or_assign(file, std::move(use));
}

void AssetMemory::keep(AssetUse use, std::vector<Ref<SceneObject>> users) {
  memory().used.emplace_back(std::move(users), std::move(use));
}

void AssetMemory::end(Owned<Asset> asset) { memory().endingAssets.push_back(std::move(asset)); }
void AssetMemory::end(std::unique_ptr<SceneObject> object) {
  memory().endingObjects.push_back(std::move(object));
}

}  // namespace engine
