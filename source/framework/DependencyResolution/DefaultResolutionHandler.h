#pragma once
#include "framework/DependencyResolution/IResolutionHandler.h"
#include "framework/ReflectionCache/ReflectionCache.h"

namespace Aldoran::DependencyResolution {

// Chooses among all classes of the program that are the handled type: first by the highest priority weight,
// then the game's own classes before the framework's, then by name. It chooses when it is first used.
class TypeResolutionHandler : public IResolutionHandler {
 public:
  explicit TypeResolutionHandler(const std::type_info& handledType) : _handledType(handledType) {}
  const std::type_info& GetHandledType() const final { return _handledType; }
  const reflect::ClassInfo* ResolveType() override;
  std::span<const reflect::ClassInfo* const> ResolveTypes() override;
  void ResolveDependenciesOf(Service&, Container&, const std::string&) override {}

 protected:
  // Whether a container may create the class. It never creates components, because they belong to scenes.
  virtual bool IsTypeValid(const reflect::ClassInfo& type) const;
  // Returns a negative number when the first class is preferred, a positive one when the second is.
  virtual int CompareTypes(const reflect::ClassInfo& type1, const reflect::ClassInfo& type2) const;

 private:
  ReflectionCache::Types FindTypes() const;

  const std::type_info& _handledType;
  std::optional<ReflectionCache::Types> _types;
};

// The base of the handlers that modules install:
//
//   class AndroidAppReviewerResolutionHandler : public DefaultResolutionHandler<AndroidAppReviewer> {
//     void ResolveDependencies(Container&, const std::string&, AndroidAppReviewer& reviewer) override {
//       reviewer.Initialize(GetLoggerInstance("App Review"));
//     }
//   };
//   template struct reflect::Class<Aldoran::AppReview::AndroidAppReviewerResolutionHandler>;
//
// T may be an interface: then the handler chooses the class, and sets up everything that is created for the
// interface. Or T is a class: then it sets up objects of that class, whatever type they were requested as.
template <class T>
class DefaultResolutionHandler : public TypeResolutionHandler {
 public:
  DefaultResolutionHandler() : TypeResolutionHandler(typeid(T)) {}
  void ResolveDependenciesOf(Service& instance, Container& container, const std::string& tag) final {
    ResolveDependencies(container, tag, dynamic_cast<T&>(instance));
  }

 protected:
  virtual void ResolveDependencies(Container&, const std::string& /*tag*/, T& /*instance*/) {}
};

// A handler for types that containers never create. Instances have to be registered.
template <class T>
class DisabledResolutionHandler : public DefaultResolutionHandler<T> {
  bool IsTypeValid(const reflect::ClassInfo&) const final { return false; }
};

}  // namespace Aldoran::DependencyResolution

namespace Aldoran {
using DependencyResolution::DefaultResolutionHandler;
}
