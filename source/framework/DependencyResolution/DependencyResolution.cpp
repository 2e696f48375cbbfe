#include "engine/reflection/Class.h"
#include "framework/DependencyResolution/DefaultResolutionHandler.h"
#include "framework/DependencyResolution/InitMethod.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/Logger/IAldoranLogger.h"

namespace Aldoran::DependencyResolution {

class DependencyResolution {
 public:
  // From here on everything that the engine logs takes the same way as the framework's own lines.
  static void RunInitialResolutions() { setLogHandler(Resolver::GetInstance<LogHandler>()); }

  class LoggerResolutionHandler : public DefaultResolutionHandler<IAldoranLogger> {
    void ResolveDependencies(Container&, const std::string&, IAldoranLogger& logger) override {
      logger.SetLogHandler(Resolver::GetInstance<LogHandler>());
    }
  };

  class LogHandlerResolutionHandler : public DefaultResolutionHandler<LogHandler> {
    // A logger handles lines too, but it is no place where they end.
    bool IsTypeValid(const reflect::ClassInfo& type) const override { return !type.isA<IAldoranLogger>(); }
  };
};

}  // namespace Aldoran::DependencyResolution

template struct reflect::Function<&Aldoran::DependencyResolution::DependencyResolution::RunInitialResolutions,
                                  Aldoran::InitMethod{Aldoran::InitStep::InitialResolutions}>;
template struct reflect::Class<Aldoran::DependencyResolution::DependencyResolution::LoggerResolutionHandler>;
template struct reflect::Class<
    Aldoran::DependencyResolution::DependencyResolution::LogHandlerResolutionHandler>;
