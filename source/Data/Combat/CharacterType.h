#pragma once

namespace Tessarin {

// The values can be combined as flags; 0 stands for no type in particular.
enum class CharacterType : std::int32_t { Hero = 1, Companion = 2, Boss = 4, Mob = 8, MiniBoss = 16 };

}  // namespace Tessarin
