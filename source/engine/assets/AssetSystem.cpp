#include "engine/assets/AssetSystem.h"

#include "engine/assets/AssetFolder.h"
#include "engine/assets/AssetMemory.h"
#include "engine/assets/AssetReader.h"
#include "engine/frame/Loop.h"
#include "engine/reflection/Class.h"

// Registered so that the catalog can name scenes as a type.
template struct reflect::Class<engine::Scene>;
template struct reflect::Class<engine::SceneObject>;

namespace engine {
namespace {

using Keys = AssetSystem::Keys;
using Locations = AssetSystem::Locations;

Locations find(const std::string& key, const std::type_info* type) {
  Locations found = AssetCatalog::find(key);
  if (type)
    std::erase_if(found, [&](const AssetLocation& each) {
      return each.type && !reflect::classNamed(each.type).isA(*type);
    });
  return found;
}

Locations find(const Keys& keys, MergeMode mode, const std::type_info* type = nullptr) {
  Locations found;
  const auto contains = [](const Locations& locations, const AssetLocation& location) {
    return std::ranges::find(locations, location.file, &AssetLocation::file) != locations.end();
  };
  for (const std::string& key : keys) {
    const Locations next = find(key, type);
    if (mode == MergeMode::Intersection && &key != &keys.front()) {
      std::erase_if(found, [&](const AssetLocation& each) { return !contains(next, each); });
    } else {
      for (const AssetLocation& each : next)
        if (!contains(found, each)) found.push_back(each);
    }
    if ((mode == MergeMode::None || mode == MergeMode::UseFirst) && !found.empty()) break;
  }
  return found;
}

// Finds the locations of assets, and the bytes that they have to download, for the operation that is chained
// to it.
class Lookup : public CustomOperation<Locations> {
 public:
  Lookup(Keys keys, MergeMode mode, const std::type_info& type)
      : keys_(std::move(keys)), mode_(mode), type_(type) {}

 protected:
  void execute() override {
    Locations found = find(keys_, mode_, &type_);
    download_.totalBytes = AssetDownload::missingBytes(found);
    complete(std::move(found));
  }
  DownloadStatus download() const override { return download_; }

 private:
  Keys keys_;
  MergeMode mode_;
  const std::type_info& type_;
  DownloadStatus download_;
};

class Download : public CustomOperation<bool> {
 public:
  explicit Download(Locations locations) : download_(std::move(locations)) {}

 protected:
  void execute() override {
    later([this] {
      download_.finish();
      complete(true);
    });
  }
  DownloadStatus download() const override { return download_.status(); }

 private:
  AssetDownload download_;
};

class SceneLoad : public CustomOperation<Ref<Scene>> {
 public:
  SceneLoad(Locations locations, LoadMode mode, bool activateOnLoad)
      : download_(std::move(locations)), mode_(mode), activateOnLoad_(activateOnLoad) {}

 protected:
  void execute() override {
    later([this] {
      if (!handle().valid()) return;  // released meanwhile
      download_.finish();
      const std::string file = AssetCatalog::fileOf(download_.locations().front());
      AssetUse use = AssetReader().readScene(file);
      std::vector<Ref<SceneObject>> roots;
      for (const auto& root : use.file().objects) roots.emplace_back(root.get());
      const auto load = activateOnLoad_ ? &Scenes::load : &Scenes::hold;
      scene_ = &load(AssetFolder::nameOf(file), std::move(use.file().objects), mode_);
      AssetMemory::keep(std::move(use), std::move(roots));
      complete(scene_);
    });
  }
  void onReleased() override {
    if (scene_) Scenes::unload(*scene_);
  }
  DownloadStatus download() const override { return download_.status(); }

 private:
  AssetDownload download_;
  LoadMode mode_;
  bool activateOnLoad_;
  Ref<Scene> scene_;
};

class SceneUnload : public CustomOperation<Ref<Scene>> {
 public:
  explicit SceneUnload(Operation<Ref<Scene>> loaded) : loaded_(std::move(loaded)) {}

 protected:
  void execute() override {
    const Ref<Scene> scene = loaded_.result();
    if (!scene || !scene->loaded()) throw StateError("the scene is not loaded");
    later([this] {
      if (loaded_.valid()) loaded_.release();
      // Ends when the scene's objects have gone.
      Loop::post([self = std::static_pointer_cast<SceneUnload>(shared_from_this())] { self->complete({}); });
    });
  }

 private:
  Operation<Ref<Scene>> loaded_;
};

const LoopHook endLoads(LoopPlace::ShutDownServices, [] {
  AssetCatalog::fileHook = nullptr;
  AssetSystem::properties.clear();
  AssetSystem::background = {};
});

}  // namespace

Operation<bool> AssetSystem::initialise() {
  return Operation<bool>::of([] {
    AssetCatalog::read();
    return true;
  });
}

Operation<std::vector<std::string>> AssetSystem::findCatalogUpdates() {
  return Operation<std::vector<std::string>>::of(&AssetCatalog::findUpdates);
}

Operation<bool> AssetSystem::updateCatalogs(std::vector<std::string> updates) {
  return Operation<bool>::of([updates = std::move(updates)] {
    for (const std::string& edition : updates) AssetCatalog::read(edition);
    return true;
  });
}

Operation<Locations> AssetSystem::locations(Keys keys, MergeMode mode, const std::type_info& type) {
  return std::make_shared<Lookup>(std::move(keys), mode, type)->start();
}

Operation<std::int64_t> AssetSystem::downloadSize(Keys keys) {
  return Operation<std::int64_t>::of(
      [=] { return AssetDownload::missingBytes(find(keys, MergeMode::Union)); });
}

Operation<bool> AssetSystem::download(Keys keys, MergeMode mode) {
  return std::make_shared<Download>(find(keys, mode))->start();
}

Operation<Ref<Scene>> AssetSystem::loadScene(std::string key, LoadMode mode, bool activateOnLoad) {
  Locations locations = find(key, &typeid(Scene));
  if (locations.empty()) return Operation<Ref<Scene>>::failed("there is no scene \"" + key + '"');
  return std::make_shared<SceneLoad>(std::move(locations), mode, activateOnLoad)->start();
}

Operation<Ref<Scene>> AssetSystem::unloadScene(Operation<Ref<Scene>> loaded) {
  return std::make_shared<SceneUnload>(std::move(loaded))->start();
}

Task<> AssetSystem::unloadUnused() { co_await nextFrame(); }

}  // namespace engine
