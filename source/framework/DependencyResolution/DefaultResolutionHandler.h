#pragma once
#include "framework/DependencyResolution/IResolutionHandler.h"
#include "framework/ReflectionCache/ReflectionCache.h"

namespace Aldoran::DependencyResolution {

// Chooses among all classes of the program that are the handled type: the highest priority weight first, then
// the game's own classes before the framework's, then by name. It decides when it is first asked.
class TypeResolutionHandler : public IResolutionHandler {
 public:
  explicit TypeResolutionHandler(const std::type_info& handledType) : _handledType(handledType) {}
  const std::type_info& GetHandledType() const final { return _handledType; }
  const reflect::ClassInfo* ResolveType() override;
  std::span<const reflect::ClassInfo* const> ResolveTypes() override;
  void ResolveDependenciesOf(Service&, Container&, const std::string&) override {}

 protected:
  // Whether a container may create it. Components belong to scenes.
  virtual bool IsTypeValid(const reflect::ClassInfo& type) const;
  // Below 0 when the first class is preferred, above 0 when the second is.
  virtual int CompareTypes(const reflect::ClassInfo& type1, const reflect::ClassInfo& type2) const;

 private:
  ReflectionCache::Types FindTypes() const;

  const std::type_info& _handledType;
  std::optional<ReflectionCache::Types> _types;
};

// What the installers' handlers derive from:
//
//   class AndroidAppReviewerResolutionHandler : public DefaultResolutionHandler<AndroidAppReviewer> {
//     void ResolveDependencies(Container&, const std::string&, AndroidAppReviewer& reviewer) override {
//       reviewer.Initialize(GetLoggerInstance("App Review"));
//     }
//   };
//   template struct reflect::Class<Aldoran::AppReview::AndroidAppReviewerResolutionHandler>;
//
// T may be an interface, to choose the class and to complete whatever is created for it; or a class, whose
// objects it completes for whichever type they were created.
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

// Nothing is ever created for T; only what is registered is there.
template <class T>
class DisabledResolutionHandler : public DefaultResolutionHandler<T> {
  bool IsTypeValid(const reflect::ClassInfo&) const final { return false; }
};

}  // namespace Aldoran::DependencyResolution

namespace Aldoran {
using DependencyResolution::DefaultResolutionHandler;
}
