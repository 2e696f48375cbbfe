#pragma once

namespace engine {

// From the system: nobody can foresee them. For keys and everything else that others must not guess; the game's
// own random numbers come from Random. At most 256.
std::string randomBytes(std::size_t count);

}  // namespace engine
