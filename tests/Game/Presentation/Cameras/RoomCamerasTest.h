/*
 * Lets camera tests place stored assets or JSON written on the spot, and holds on to the loaded
 * files for the fixture's lifetime.
 */
#pragma once
#include "Game/Presentation/Cameras/CamerasManager.h"
#include "Game/Presentation/Cameras/VirtualCamera.h"
#include "engine/assets/AssetReader.h"
#include "engine/camera/Camera.h"
#include "engine/scene/Instantiate.h"
#include "support/FightTest.h"

namespace Tessarin {

// Base of tests for the game's cameras in a fight.
class RoomCamerasTest : public FightTest {
 protected:
  template <class T>
  T& Place(const std::string& key) {
    // The asset must have a T at or below its root, since the result is dereferenced.
    return *instantiate(*_files.emplace_back(AssetReader().read(key + ".json")).get<SceneObject>())
                .findBelow<T>();
  }
  template <class T>
  T& PlaceAuthored(const std::string& json) {
    // Place adds one file per call, so the count gives a fresh key.
    const std::string key = "test/Authored" + std::to_string(_files.size());
    write(key + ".json", json);
    return Place<T>(key);
  }
  CamerasManager& PlaceManager() { return Place<CamerasManager>("world/rooms/CamerasManager"); }

 private:
  std::vector<AssetUse> _files;
};

}  // namespace Tessarin
