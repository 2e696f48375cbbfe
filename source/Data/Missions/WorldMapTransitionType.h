#pragma once

namespace Tessarin {

// Where the player comes from when he gets to the world map.
enum class WorldMapTransitionType : std::int32_t { Boot, Mission };

}  // namespace Tessarin
