#pragma once
#include "engine/core/Namespaces.h"

// The framework's most used classes. All of the framework and the game use them without the module's name.
// When a class is only named and not used, this header is enough.

namespace Aldoran {

class Args;
class IDisposable;
namespace Application::Lifecycle {
class ILifecycleDispatcher;
}
namespace DependencyResolution {
class Container;
class Resolver;
}  // namespace DependencyResolution
namespace ExtendedRoutines {
class SimpleRoutine;
}
namespace HSM {
class State;
class StateMachine;
struct Transition;
}  // namespace HSM
namespace Localization {
class ILocalizationProvider;
}
namespace Logger {
class IAldoranLogger;
}

using namespace Application::Lifecycle;  // For IUpdateListener and the others.
using DependencyResolution::Container;
using DependencyResolution::Resolver;
using ExtendedRoutines::SimpleRoutine;
using HSM::State;
using HSM::StateMachine;
using HSM::Transition;
using Localization::ILocalizationProvider;
using Logger::IAldoranLogger;

}  // namespace Aldoran

namespace Tessarin {

using namespace Aldoran::Application::Lifecycle;
using Aldoran::Args;
using Aldoran::Container;
using Aldoran::IAldoranLogger;
using Aldoran::IDisposable;
using Aldoran::ILocalizationProvider;
using Aldoran::Resolver;
using Aldoran::SimpleRoutine;
using Aldoran::State;
using Aldoran::StateMachine;
using Aldoran::Transition;

}  // namespace Tessarin
