#pragma once
#include <typeindex>

#include "engine/core/Ref.h"

namespace Aldoran::UserExperience {

// The objects that statements and conditions use: one for each class or id. An object is found only by
// exactly its own class, not by a base or an interface. Nobody has to unregister an object before it is
// destroyed.
class DependencyContainer {
 public:
  void Register(const std::string& id, Ref<Tracked> instance) { _objectById[id] = std::move(instance); }
  void Register(const Ref<Tracked>& instance);  // Replaces an earlier object of that class.
  void Unregister(const std::string& id) { _objectById.erase(id); }
  void Unregister(std::type_index type) { _objectByType.erase(type); }
  template <class T>
  void Unregister() {
    Unregister(typeid(T));
  }

  // Returns nullopt when nothing is registered, and a null reference when the object is gone. Throws when it
  // is no T.
  template <class T>
  std::optional<Ref<T>> TryGet() const {
    return Convert<T>(Find(_objectByType, std::type_index(typeid(T))));
  }
  template <class T>
  std::optional<Ref<T>> TryGet(const std::string& id) const {
    return Convert<T>(Find(_objectById, id));
  }

 private:
  template <class Key>
  static const Ref<Tracked>* Find(const std::map<Key, Ref<Tracked>>& objects, const Key& key) {
    const auto found = objects.find(key);
    return found == objects.end() ? nullptr : &found->second;
  }
  template <class T>
  static std::optional<Ref<T>> Convert(const Ref<Tracked>* object) {
    if (!object) return std::nullopt;
    if (!*object) return Ref<T>();
    auto* converted = dynamic_cast<T*>(object->get());
    if (!converted) ThrowWrongType(**object, typeid(T));
    return Ref<T>(converted);
  }
  [[noreturn]] static void ThrowWrongType(const Tracked& object, const std::type_info& expected);

  std::map<std::string, Ref<Tracked>> _objectById;
  std::map<std::type_index, Ref<Tracked>> _objectByType;
};

}  // namespace Aldoran::UserExperience
