#pragma once

namespace engine {

// Returns unpredictable bytes from the system, for keys and everything else that others must not guess; the
// game's own random numbers come from Random. At most 256 bytes.
std::string randomBytes(std::size_t count);

}  // namespace engine
