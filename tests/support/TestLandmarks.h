#pragma once
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/Room/LandmarksController.h"
#include "engine/assets/AssetUse.h"
#include "engine/scene/Instantiate.h"

namespace Tessarin {

// Adds the game's own covers, hideouts and healing anchors to a test's fight. They change the navigation
// mesh, so add all of them before the first character. Then announce them.
class TestLandmarks {
 public:
  Cover& AddCover(Vec3 position) { return Add<Cover>("Barricade", position); }  // Its areas are at +z and -z.
  Hideout& AddHideout(Vec3 position) { return Add<Hideout>("Thicket", position); }
  HealingAnchor& AddHealingAnchor(Vec3 position) { return Add<HealingAnchor>("AidPost", position); }

  void AnnounceTo(CharactersController& characters) const {
    characters.SetLandmarksController(std::make_shared<LandmarksController>(_landmarks));
  }

  int CountOccupiedAreas() const {
    int count = 0;
    for (const Ref<Landmark>& landmark : _landmarks)
      for (const Ref<LandmarkArea>& area : landmark->GetAreas()) count += area->IsOccupied();
    return count;
  }

 private:
  template <class T>
  T& Add(const std::string& prop, Vec3 position) {
    T& landmark = instantiate(
        *_files.emplace_back(AssetUse::of("world/rooms/props/" + prop + ".json")).template get<T>());
    landmark.transform().setPosition(position);
    _landmarks.emplace_back(&landmark);
    return landmark;
  }

  std::vector<AssetUse> _files;
  std::vector<Ref<Landmark>> _landmarks;
};

}  // namespace Tessarin
