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

template struct reflect::Class<handlertest::Dog>;
template struct reflect::Class<handlertest::cat>;
template struct reflect::Class<handlertest::Puppy>;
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

}  // namespace
}  // namespace handlertest
