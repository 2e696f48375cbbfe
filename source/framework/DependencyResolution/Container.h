#pragma once
#include <typeindex>

#include "engine/tasks/Service.h"
#include "framework/DependencyResolution/Instances.h"
#include "framework/IDisposable.h"

namespace reflect {
struct ClassInfo;
}

namespace Aldoran::DependencyResolution {

class IResolutionHandler;

// Provides services. It stores them by the type under which they are requested and by a tag. What it lacks it
// takes from its parent. When no parent has it either, the container creates it and sets it up, with the
// type's resolution handler (DefaultResolutionHandler.h).
//
//   auto network = container.GetInstance<NetworkService>();
//   auto logger = container.GetInstance<IAldoranLogger>("Net");
//
// A service is a class that derives from Service and from the interfaces under which it is known. The line
// `template struct reflect::Class<…>;` lets containers find and create it.
//
// Resolver has the global container. A scope, such as the session, is a child of it: services that are
// requested there live there and end with its Dispose(). Parents hold their children, not the other way
// round.
class Container final : public Service, public IDisposable {
 public:
  explicit Container(std::string name, bool isDisposable = true)
      : _name(std::move(name)), _isDisposable(isDisposable) {}

  std::shared_ptr<Container> CreateChild(std::string name);  // Returns null when this container is not valid.

  // Returns the instance for the type and tag, from here or a parent, or else a new one that belongs to this
  // container. Returns null when there is no class to create, when its constructor fails, or when this
  // container is not valid.
  template <class T>
  std::shared_ptr<T> GetInstance(std::string_view tag = {}, bool* createdNewInstance = nullptr) {
    return std::dynamic_pointer_cast<T>(GetInstance(typeid(T), tag, createdNewInstance));
  }
  // Returns all instances, those of this container first, as a list that also shows later registrations. When
  // there are none, it creates one of every class that is a T, and returns these as a fixed list.
  template <class T>
  Instances<T> GetInstances(std::string_view tag = {}, bool* createdNewInstances = nullptr) {
    return Instances<T>(GetInstances(typeid(T), tag, createdNewInstances));
  }

  // container.RegisterInstance<IJSONSerializer>(serializer);
  // Does nothing when this container or a parent already has an instance for the type and tag.
  template <class T>
  void RegisterInstance(const std::type_identity_t<std::shared_ptr<T>>& instance, std::string_view tag = {}) {
    auto service = std::dynamic_pointer_cast<Service>(instance);
    if (instance && !service) ThrowNoService(typeid(*instance));
    RegisterInstance(typeid(T), std::move(service), tag);
  }

  // Disposes everything: children first, and each instance before those that were there when it was created.
  // All are disposed even if some fail; the first error is thrown at the end.
  void Dispose() override;

  const std::string& GetName() const { return _name; }
  const std::vector<std::shared_ptr<Container>>& GetChildContainers() const { return _childs; }
  bool IsDisposable() const { return _isDisposable; }
  bool IsDisposing() const { return _isDisposing; }
  bool IsDisposed() const { return _isDisposed; }
  bool IsValid() const { return !_isDisposing && !_isDisposed; }

  // Returns this container, its instances and its children as rich text, one on each line, for debugging.
  std::string LogHierarchy() const { return LogHierarchy(0); }

 private:
  friend class Resolver;
  using Instance = std::shared_ptr<Service>;
  struct Registration {
    const std::type_info* type;
    std::string tag;
    Instance instance;
  };

  Instance GetInstance(const std::type_info& type, std::string_view tag, bool* createdNewInstance);
  InstanceSource GetInstances(const std::type_info& type, std::string_view tag, bool* createdNewInstances);
  std::vector<Instance> FindInstances(const std::type_info& type, std::string_view tag) const;
  std::string LogHierarchy(int level) const;
  void RegisterInstance(const std::type_info& type, Instance instance, std::string_view tag);
  [[noreturn]] static void ThrowNoService(const std::type_info& type);

  template <class Accept>
  bool FindInstance(const std::type_info& type, std::string_view tag, const Accept& accept) const;
  Instance CreateInstance(const std::type_info& type, std::string_view tag,
                          const reflect::ClassInfo* typeToCreate, IResolutionHandler& handler);
  void Add(const std::type_info& type, std::string_view tag, const Instance& instance);
  void AddDisposable(const Instance& instance);
  void Clear(std::vector<std::exception_ptr>& errors);

  std::string _name;
  Ref<Container> _parent;
  std::vector<std::shared_ptr<Container>> _childs;
  std::map<std::type_index, std::vector<Registration>> _ownInstances;  // Each in the order of registration.
  // In the order in which they were set up.
  std::vector<std::shared_ptr<IDisposable>> _disposableOwnInstances;
  bool _isDisposable;
  bool _isDisposing = false;
  bool _isDisposed = false;
};

}  // namespace Aldoran::DependencyResolution
