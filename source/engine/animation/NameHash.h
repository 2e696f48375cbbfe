#pragma once

namespace engine {

// The number by which animators know their states, parameters and triggers. It is never 0.
constexpr std::int32_t nameHash(std::string_view name) {
  std::uint32_t hash = 2166136261;
  for (const char character : name) hash = (hash ^ static_cast<std::uint8_t>(character)) * 16777619;
  return static_cast<std::int32_t>(hash | (hash == 0));
}

}  // namespace engine
