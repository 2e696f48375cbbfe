/*
 * Sets a priority weight of 10 for the framework's LogHandler under engine::LogHandler, in the
 * configuration step of initialization, and registers that class for reflection.
 */
#include "engine/reflection/Class.h"
#include "framework/DependencyResolution/InitMethod.h"
#include "framework/DependencyResolution/TypeAttributes.h"
#include "framework/Logger/LogHandler.h"

namespace Aldoran::Logger {

class DependencyResolution {
 public:
  static void ConfigureResolver() { TypeAttributes::PriorityWeight.Set<engine::LogHandler, LogHandler>(10); }
};

}  // namespace Aldoran::Logger

template struct reflect::Function<&Aldoran::Logger::DependencyResolution::ConfigureResolver,
                                  Aldoran::InitMethod{Aldoran::InitStep::Configuration}>;
template struct reflect::Class<Aldoran::Logger::LogHandler>;
