#pragma once
#include "engine/core/Namespaces.h"

// The framework's everyday classes. All of the framework and the game call them without their module's name,
// and this header is enough where they are only named.

namespace Aldoran {

class IDisposable;
namespace DependencyResolution {
class Container;
class Resolver;
}  // namespace DependencyResolution
namespace Logger {
class IAldoranLogger;
}

using DependencyResolution::Container;
using DependencyResolution::Resolver;
using Logger::IAldoranLogger;

}  // namespace Aldoran

namespace Tessarin {

using Aldoran::Container;
using Aldoran::IAldoranLogger;
using Aldoran::IDisposable;
using Aldoran::Resolver;

}  // namespace Tessarin
