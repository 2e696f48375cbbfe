#include "framework/DependencyResolution/Container.h"

#include "engine/core/TypeName.h"
#include "framework/DependencyResolution/IResolutionHandler.h"
#include "framework/DependencyResolution/Logger.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/ReflectionCache/ReflectionCache.h"

namespace Aldoran::DependencyResolution {

namespace {

std::string newHierarchyLine(int level) {
  constexpr std::size_t indent = 7;
  return level == 0 ? "\n" : '\n' + std::string(indent * (level - 1), ' ') + "|---";
}

// Returns the handler of the class itself or of its nearest base, or else the given one.
IResolutionHandler& nearestHandler(const std::type_info& type, IResolutionHandler& otherwise) {
  for (const std::type_info* each : ReflectionCache::GetClassChain(type))
    if (IResolutionHandler* handler = Resolver::FindHandler(*each)) return *handler;
  return otherwise;
}

}  // namespace

std::shared_ptr<Container> Container::CreateChild(std::string name) {
  if (!IsValid()) return nullptr;
  auto child = std::make_shared<Container>(std::move(name));
  child->_parent = this;
  _childs.push_back(child);
  return child;
}

Container::Instance Container::GetInstance(const std::type_info& type, std::string_view tag,
                                           bool* createdNewInstance) {
  if (createdNewInstance) *createdNewInstance = false;
  if (!IsValid()) return nullptr;
  IResolutionHandler& handler = Resolver::GetOrCreateHandler(type);
  Instance found;
  FindInstance(type, tag, [&](const Instance& instance) {
    found = instance;
    return instance != nullptr;
  });
  if (found) return found;
  found = CreateInstance(type, tag, handler.ResolveType(), handler);
  if (createdNewInstance) *createdNewInstance = found != nullptr;
  return found;
}

InstanceSource Container::GetInstances(const std::type_info& type, std::string_view tag,
                                       bool* createdNewInstances) {
  if (createdNewInstances) *createdNewInstances = false;
  if (!IsValid()) return [] { return std::vector<Instance>(); };
  IResolutionHandler& handler = Resolver::GetOrCreateHandler(type);
  if (!FindInstances(type, tag).empty())
    return [self = Ref<Container>(this), &type, tag = std::string(tag)] {
      return self ? self->FindInstances(type, tag) : std::vector<Instance>();
    };

  std::vector<Instance> created;
  for (const auto* each : handler.ResolveTypes())
    if (auto instance = CreateInstance(type, tag, each, handler)) created.push_back(std::move(instance));
  if (createdNewInstances) *createdNewInstances = !created.empty();
  return [created = std::move(created)] { return created; };
}

std::vector<Container::Instance> Container::FindInstances(const std::type_info& type,
                                                          std::string_view tag) const {
  std::vector<Instance> instances;
  FindInstance(type, tag, [&](const Instance& instance) {
    instances.push_back(instance);
    return false;
  });
  return instances;
}

void Container::RegisterInstance(const std::type_info& type, Instance instance, std::string_view tag) {
  if (!IsValid() || FindInstance(type, tag, [](const Instance&) { return true; })) return;
  Add(type, tag, instance);
  AddDisposable(instance);
}

void Container::ThrowNoService(const std::type_info& type) {
  throw ArgumentError("a " + typeName(type) + " is no Service: a container can't hold it");
}

// Passes the instances from here to the root to the function, until it accepts one.
template <class Accept>
bool Container::FindInstance(const std::type_info& type, std::string_view tag, const Accept& accept) const {
  for (const Container* container = this; container; container = container->_parent.get()) {
    const auto found = container->_ownInstances.find(type);
    if (found == container->_ownInstances.end()) continue;
    for (const Registration& each : found->second)
      if (each.tag == tag && accept(each.instance)) return true;
  }
  return false;
}

Container::Instance Container::CreateInstance(const std::type_info& type, std::string_view tag,
                                              const reflect::ClassInfo* typeToCreate,
                                              IResolutionHandler& handler) {
  if (!typeToCreate) return nullptr;
  Instance instance;
  try {
    instance = reflect::create<Service>(*typeToCreate);
  } catch (...) {
    Logger::LogException(std::current_exception());
    return nullptr;
  }
  // Before it is complete: what it depends on may depend on it.
  Add(type, tag, instance);
  nearestHandler(typeToCreate->type, handler).ResolveDependenciesOf(*instance, *this, std::string(tag));
  AddDisposable(instance);
  return instance;
}

void Container::Add(const std::type_info& type, std::string_view tag, const Instance& instance) {
  _ownInstances[type].push_back({&type, std::string(tag), instance});
}

void Container::AddDisposable(const Instance& instance) {
  if (auto disposable = std::dynamic_pointer_cast<IDisposable>(instance))
    _disposableOwnInstances.push_back(std::move(disposable));
}

void Container::Dispose() {
  if (!_isDisposable) throw StateError("Can't dispose the undisposable container '" + _name + "'");
  if (!IsValid()) return;
  const auto held = shared_from_this();  // the parent may be the only one who holds this container
  _isDisposing = true;
  std::vector<std::exception_ptr> errors;
  Clear(errors);
  if (_parent) std::erase(_parent->_childs, held);
  _parent = nullptr;
  _isDisposing = false;
  _isDisposed = true;
  if (errors.empty()) return;
  for (const auto& error : std::span(errors).subspan(1))
    logError(error, "disposing of '" + _name + "' failed");
  std::rethrow_exception(errors.front());
}

void Container::Clear(std::vector<std::exception_ptr>& errors) {
  for (const auto& child : std::exchange(_childs, {})) child->Clear(errors);
  while (!_disposableOwnInstances.empty()) {
    const auto last = std::move(_disposableOwnInstances.back());
    _disposableOwnInstances.pop_back();
    try {
      last->Dispose();
    } catch (...) { errors.push_back(std::current_exception()); }
  }
  std::exchange(_ownInstances, {});
}

std::string Container::LogHierarchy(int level) const {
  std::string text = newHierarchyLine(level) + "<b>" + _name + "</b>";
  for (const auto& [index, registrations] : _ownInstances)
    for (const auto& [type, tag, instance] : registrations) {
      const Service* const service = instance.get();
      text += newHierarchyLine(level + 1) + '(' + typeName(*type) + (tag.empty() ? "" : " #" + tag) + ") " +
              (service ? typeName(typeid(*service)) : "");
    }
  for (const auto& child : _childs) text += child->LogHierarchy(level + 1);
  return text;
}

}  // namespace Aldoran::DependencyResolution
