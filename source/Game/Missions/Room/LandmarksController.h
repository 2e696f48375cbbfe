#pragma once
#include "Game/Missions/Room/Cover.h"

namespace Tessarin {

// A room's landmarks by kind. During a mission only the list of covers changes: covers are destroyed, and
// characters with heavy shields appear and disappear.
class LandmarksController : public Tracked {
 public:
  explicit LandmarksController(std::span<const Ref<Landmark>> landmarks);

  const std::vector<Ref<Cover>>& GetCovers() const { return _covers; }
  const std::vector<Ref<Hideout>>& GetHideouts() const { return _hideouts; }
  const std::vector<Ref<HealingAnchor>>& GetHealingAnchors() const { return _healingAnchors; }

  void AddCover(Cover& cover);
  void RemoveCover(Landmark& cover);
  void Clear();  // Ends the updates of the covers. The lists stay as they are.

 private:
  std::vector<Ref<Cover>> _covers;
  std::vector<Ref<Hideout>> _hideouts;
  std::vector<Ref<HealingAnchor>> _healingAnchors;
};

}  // namespace Tessarin
