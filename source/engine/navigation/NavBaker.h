#pragma once
#include "engine/navigation/NavPlan.h"
#include "engine/navigation/NavTile.h"

namespace engine {

// Bakes plans into tiles. It remembers each tile with the shapes that reached it, so when a crate breaks only
// the tiles around that crate are baked again.
class NavBaker {
 public:
  NavTileGrid bake(const NavPlan& plan);  // Throws ArgumentError when the plan can't be used.
  // The number of tiles of the last plan that were not remembered.
  int bakedTiles() const { return bakedTiles_; }

 private:
  struct Known {
    NavTile::Recipe recipe;
    std::shared_ptr<const NavTile> tile;
  };
  std::shared_ptr<const NavTile> tileAt(int column, int row, NavTile::Recipe recipe);
  std::shared_ptr<const NavTile> bakeTile(int column, int row, const NavTile::Recipe& recipe);

  std::map<std::pair<int, int>, Known> known_;  // Tiles by column and row.
  // Tiles without any shapes, by area. They are all alike.
  std::map<int, std::shared_ptr<const NavTile>> openGround_;
  int bakedTiles_ = 0;
};

}  // namespace engine
