#include "framework/DependencyResolution/Resolver.h"

#include "engine/reflection/Class.h"
#include "framework/Boot/BootMethod.h"
#include "framework/DependencyResolution/DefaultResolutionHandler.h"
#include "framework/DependencyResolution/InitMethod.h"
#include "framework/DependencyResolution/Logger.h"
#include "framework/DependencyResolution/TypeAttributes.h"
#include "framework/DependencyResolution/Utils.h"

namespace Aldoran::DependencyResolution {

namespace {

using Handlers = std::map<std::type_index, std::unique_ptr<IResolutionHandler>>;
std::optional<Handlers> handlers;  // of the modules; none: the resolver isn't ready
Handlers defaultHandlers;          // for types that no module has a handler for

std::shared_ptr<Container> global;

Handlers& readyHandlers() {
  if (handlers) return *handlers;
  throw StateError(
      "Dependency resolver isn't ready yet : wait after configuration init steps before requesting any "
      "instances.");
}

void runInitMethods(InitStep step) {
  for (const auto& method : ReflectionCache::GetMethods<InitMethod>())
    if (method.marker.step == step) method.call();
}

}  // namespace

const LoopHook Resolver::atShutDown(LoopPlace::ShutDownServices, &Resolver::ShutDown);

const std::shared_ptr<Container>& Resolver::GlobalContainer() {
  if (!global) global = std::make_shared<Container>("Global", false);
  return global;
}

std::shared_ptr<Container> Resolver::CreateContainer(std::string name) {
  return GlobalContainer()->CreateChild(std::move(name));
}

IResolutionHandler& Resolver::GetOrCreateHandler(const std::type_info& handledType) {
  if (IResolutionHandler* handler = FindHandler(handledType)) return *handler;
  auto& handler = defaultHandlers[handledType];
  if (!handler) handler = std::make_unique<TypeResolutionHandler>(handledType);
  return *handler;
}

IResolutionHandler* Resolver::FindHandler(const std::type_info& handledType) {
  const auto found = readyHandlers().find(handledType);
  return found == handlers->end() ? nullptr : found->second.get();
}

void Resolver::SetHandler(std::unique_ptr<IResolutionHandler> handler) {
  readyHandlers().insert_or_assign(handler->GetHandledType(), std::move(handler));
}

void Resolver::InitializeOnPreBoot() {
  runInitMethods(InitStep::Configuration);
  FindHandlerClasses();
  Logger::SetLogger(GetLoggerInstance("DependencyResolution", {.color = Color{0.5f, 0.5f, 0.5f}}));
  runInitMethods(InitStep::InitialResolutions);
}

// For each type the handler class with the highest weight is used; among equals, the first one by name.
void Resolver::FindHandlerClasses() {
  handlers.emplace();
  std::map<std::type_index, int> weights;
  for (const auto* type : ReflectionCache::GetTypes(typeid(IResolutionHandler))) {
    auto handler = reflect::create<IResolutionHandler>(*type);
    const auto* marker = type->marker<ResolutionHandlerWeight>();
    const int weight = marker ? marker->weight : 0;
    const auto [chosen, isFirst] = weights.try_emplace(handler->GetHandledType(), weight);
    if (!isFirst && weight <= chosen->second) continue;
    chosen->second = weight;
    SetHandler(std::move(handler));
  }
}

void Resolver::ShutDown() {
  std::vector<std::exception_ptr> errors;
  if (global) global->Clear(errors);
  for (const auto& error : errors) logError(error, "disposing of a service failed");
  global = nullptr;
  handlers.reset();
  defaultHandlers.clear();
  TypeAttributes::Reset();
  Logger::SetLogger(nullptr);
  Logger::SetLogEnabled(true);
  Logger::SetFilterLogType(LogType::Warning);
  setLogHandler(nullptr);
}

}  // namespace Aldoran::DependencyResolution

template struct reflect::Function<&Aldoran::DependencyResolution::Resolver::InitializeOnPreBoot,
                                  Aldoran::BootMethod{Aldoran::BootStep::PreBoot, 0}>;
