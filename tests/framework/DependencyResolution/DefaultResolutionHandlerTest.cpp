#include "framework/DependencyResolution/DefaultResolutionHandler.h"

#include "engine/reflection/Class.h"
#include "engine/scene/Component.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/DependencyResolution/TypeAttributes.h"
#include "support/FrameworkTest.h"

namespace handlertest {

using namespace engine;
using namespace Aldoran;

struct IPet {
  virtual ~IPet() = default;
};
class Dog : public Service, public IPet {};
class cat : public Service, public IPet {};
class Puppy : public Dog {};
class Robot : public Component, public IPet {};

}  // namespace handlertest

namespace Aldoran::handlertest {

class Ant : public Service, public ::handlertest::IPet {};

}  // namespace Aldoran::handlertest

using TypeOrder = Aldoran::ReflectionCache::TypeCacheOrderAttribute;
template struct reflect::Class<handlertest::Dog, reflect::None, reflect::None, TypeOrder{-1},
                               TypeOrder{3, "Walk"}>;
template struct reflect::Class<handlertest::cat, reflect::None, reflect::None, TypeOrder{2}>;
template struct reflect::Class<handlertest::Puppy, handlertest::Dog>;
template struct reflect::Class<handlertest::Robot>;
template struct reflect::Class<Aldoran::handlertest::Ant>;

namespace handlertest {
namespace {

class DefaultResolutionHandlerTest : public FrameworkTest {
 protected:
  static std::string order() {
    DefaultResolutionHandler<IPet> handler;
    std::string names;
    for (const auto* type : handler.ResolveTypes()) names += std::string(type->shortName) + ' ';
    EXPECT_EQ(handler.ResolveType(), names.empty() ? nullptr : handler.ResolveTypes().front());
    return names;
  }
};

TEST_F(DefaultResolutionHandlerTest, OrdersTheCandidates) {
  EXPECT_EQ(order(), "cat Dog Puppy Ant ") << "the game's before the framework's, without components";
  TypeAttributes::PriorityWeight.Set<IPet, Aldoran::handlertest::Ant>(10);
  TypeAttributes::PriorityWeight.Set<IPet, cat>(-1);
  EXPECT_EQ(order(), "Ant Dog Puppy cat ");
  TypeAttributes::ExcludeIfInherited.Set<IPet, Dog>(true);
  TypeAttributes::ExcludeIfInherited.Set<IPet, Puppy>(true);
  EXPECT_EQ(order(), "Ant Puppy cat ");
  TypeAttributes::Exclude.Set<IPet, Puppy>(true);
  EXPECT_EQ(order(), "Ant Dog cat ") << "a class that is never chosen displaces no other one";
}

TEST_F(DefaultResolutionHandlerTest, CanBeReplaced) {
  Resolver::SetHandler(std::make_unique<DependencyResolution::DisabledResolutionHandler<IPet>>());
  EXPECT_EQ(Resolver::GetInstance<IPet>(), nullptr);
}

TEST_F(DefaultResolutionHandlerTest, AHandlerMayOrderThemItself) {
  struct Reversed : DefaultResolutionHandler<IPet> {
    int CompareTypes(const reflect::ClassInfo& a, const reflect::ClassInfo& b) const override {
      return DefaultResolutionHandler::CompareTypes(b, a);
    }
  };
  EXPECT_EQ(Reversed().ResolveType()->shortName, "Ant");
}

TEST(ReflectionCache, OrdersTypesByTheirOwnOrInheritedMarkers) {
  const auto order = [](std::string_view scheme) {
    std::string names;
    for (const auto* type : ReflectionCache::GetOrderedTypes(typeid(IPet), scheme))
      names += std::string(type->shortName) + ' ';
    return names;
  };
  EXPECT_EQ(order("Default"), "Dog Puppy Ant Robot cat ");
  EXPECT_EQ(order("Walk"), "Ant Robot cat Dog Puppy ");
}

}  // namespace
}  // namespace handlertest
