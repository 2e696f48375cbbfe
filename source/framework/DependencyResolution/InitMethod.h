#pragma once
#include <cstdint>

namespace Aldoran {

// Marks a static function that installs a module when the resolver starts. Every module has these functions
// in a class DependencyResolution, in a .cpp of that name, whose last lines are such as
//
//   template struct reflect::Function<&Aldoran::Time::DependencyResolution::ConfigureDependencyResolution,
//                                     Aldoran::InitMethod{Aldoran::InitStep::Configuration}>;
//
// The functions of one step run in the order of their class names and function names.
enum class InitStep : std::uint8_t {
  Configuration,       // Fills the tables of TypeAttributes and registers instances, but requests none yet.
  InitialResolutions,  // Requests the module's logger and whatever else it needs from the start.
};
struct InitMethod {
  InitStep step;
};

}  // namespace Aldoran
