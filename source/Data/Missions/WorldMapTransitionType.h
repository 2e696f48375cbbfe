#pragma once

namespace Tessarin {

// Where the player was before he came to the world map.
enum class WorldMapTransitionType : std::int32_t { Boot, Mission };

}  // namespace Tessarin
