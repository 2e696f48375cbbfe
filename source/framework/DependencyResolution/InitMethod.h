#pragma once
#include <cstdint>

namespace Aldoran {

// Marks a static function with which a module installs itself when the resolver starts. Every module has a
// class DependencyResolution for them in a .cpp of that name, whose last lines are such as
//
//   template struct reflect::Function<&Aldoran::Time::DependencyResolution::ConfigureDependencyResolution,
//                                     Aldoran::InitMethod{Aldoran::InitStep::Configuration}>;
//
// Each step runs by the names of class and function.
enum class InitStep : std::uint8_t {
  Configuration,       // Fills the tables of TypeAttributes and registers instances; asks for none yet.
  InitialResolutions,  // Gets the module's logger and whatever else it needs from the start.
};
struct InitMethod {
  InitStep step;
};

}  // namespace Aldoran
