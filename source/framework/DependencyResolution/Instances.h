#pragma once
#include "engine/tasks/Service.h"

namespace Aldoran::DependencyResolution {

using InstanceSource = std::function<std::vector<std::shared_ptr<Service>>()>;

// The instances that a container has for a type and tag. Each loop over them asks the container again.
template <class T>
class Instances {
 public:
  using List = std::vector<std::shared_ptr<T>>;

  class Iterator {
   public:
    explicit Iterator(List instances) : _instances(std::move(instances)) {}

    const std::shared_ptr<T>& operator*() const { return _instances[_position]; }
    void operator++() { ++_position; }
    bool operator==(std::default_sentinel_t) const { return _position == _instances.size(); }

   private:
    List _instances;
    std::size_t _position = 0;
  };

  explicit Instances(InstanceSource source) : _source(std::move(source)) {}

  Iterator begin() const { return Iterator(ToList()); }
  std::default_sentinel_t end() const { return {}; }

  List ToList() const {
    List instances;
    for (const auto& instance : _source()) instances.push_back(std::dynamic_pointer_cast<T>(instance));
    return instances;
  }

 private:
  InstanceSource _source;
};

}  // namespace Aldoran::DependencyResolution
