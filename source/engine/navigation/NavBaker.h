#pragma once
#include "engine/navigation/NavPlan.h"
#include "engine/navigation/NavTile.h"

namespace engine {

// Turns plans into tiles. It remembers each tile with the shapes that reached it, so when a crate breaks only the tiles
// around that crate are baked again.
class NavBaker {
 public:
  NavTileGrid bake(const NavPlan& plan);          // Throws ArgumentError when the plan can't be used.
  int bakedTiles() const { return bakedTiles_; }  // How many the last plan could not take from memory.

 private:
  struct Known {
    NavTile::Recipe recipe;
    std::shared_ptr<const NavTile> tile;
  };
  std::shared_ptr<const NavTile> tileAt(int column, int row, NavTile::Recipe recipe);
  std::shared_ptr<const NavTile> bakeTile(int column, int row, const NavTile::Recipe& recipe);

  std::map<std::pair<int, int>, Known> known_;  // By column and row.
  // By area. Tiles with nothing on them are all alike.
  std::map<int, std::shared_ptr<const NavTile>> openGround_;
  int bakedTiles_ = 0;
};

}  // namespace engine
