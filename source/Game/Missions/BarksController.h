#pragma once
#include "engine/reflection/Map.h"

namespace DataModels {
struct Bark;
struct GameContent;
}  // namespace DataModels

namespace Tessarin {

using namespace DataModels;
struct PlayBarkData;

// Finds barks, the short lines that characters say. The content must outlive it.
class BarksController {
 public:
  explicit BarksController(const GameContent& gameContent);

  // Both functions return null if there is no line. A random choice considers the weights of the lines.
  const Bark* TryGetBark(std::string_view barksArrayId) const;
  const Bark* TryGetBark(const PlayBarkData& playBarkData, std::string_view characterId) const;
  void CleanUp();

 private:
  struct WeightedBark {
    const DataModels::Bark* Bark;
    std::int32_t Weight;
  };

  const GameContent& _gameContent;
  Map<std::vector<WeightedBark>> _weightedBarksByBarksArrayId;
  Map<const Bark*> _barksById;
};

}  // namespace Tessarin
