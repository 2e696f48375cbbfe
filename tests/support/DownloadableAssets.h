#pragma once
#include <fstream>

#include "engine/assets/AssetFolder.h"
#include "engine/reflection/Json.h"
#include "support/GameAssets.h"
#include "support/TemporaryFolder.h"

namespace engine {

// The game's assets, of which 3 MB for the tutorial and 5 MB for later have to be downloaded first. List it
// before the base class that starts the game.
class DownloadableAssets {
 protected:
  DownloadableAssets() {
    linkGameAssets(folder_.path);
    Json catalog = Json::parse(AssetFolder::read("catalog.json"));
    for (const char* asset :
         {R"({"key": "First", "file": "First.pck", "labels": ["default", "local"], "size": 3145728})",
          R"({"key": "Later", "file": "Later.pck", "labels": ["default", "remote"], "size": 5242880})"})
      catalog.object()["assets"].list().push_back(Json::parse(asset));
    std::filesystem::remove(folder_ / "catalog.json");
    std::ofstream(folder_ / "catalog.json") << catalog.toText();
    AssetFolder::root = folder_.path;
  }
  ~DownloadableAssets() { AssetFolder::root = "assets"; }

 private:
  TemporaryFolder folder_;
};

}  // namespace engine
