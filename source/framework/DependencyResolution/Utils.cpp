#include "framework/DependencyResolution/Utils.h"

#include "framework/DependencyResolution/Resolver.h"

namespace Aldoran::DependencyResolution {

std::shared_ptr<IAldoranLogger> Utils::GetLoggerInstance(std::string_view id,
                                                         const LoggerSettings& settings) {
  // One that is being disposed makes no loggers, but its services still have something to say.
  const bool isUsable = settings.container && settings.container->IsValid();
  Container& container = isUsable ? *settings.container : *Resolver::GlobalContainer();
  bool isNew = false;
  auto logger = container.GetInstance<IAldoranLogger>(id, &isNew);
  if (!isNew) return logger;
  logger->SetId(std::string(id));
  logger->SetColor(settings.color);
  logger->SetLogEnabled(settings.enabled);
  logger->SetFilterLogType(settings.filter);
  return logger;
}

}  // namespace Aldoran::DependencyResolution
