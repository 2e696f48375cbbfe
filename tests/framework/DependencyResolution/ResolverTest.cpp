#include "framework/DependencyResolution/Resolver.h"

#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "engine/reflection/Class.h"
#include "framework/DependencyResolution/DefaultResolutionHandler.h"
#include "framework/DependencyResolution/InitMethod.h"
#include "framework/DependencyResolution/Utils.h"
#include "support/FrameworkTest.h"

namespace resolvertest {

using namespace engine;
using namespace Aldoran;

class Registered : public Service {};
class Failing : public Service {
 public:
  Failing() { throw NotFoundError("no paper left"); }
};
struct Named : Service {
  std::string name;
};

template <int number>
class NamedHandler : public DefaultResolutionHandler<Named> {
  void ResolveDependencies(Container&, const std::string&, Named& named) override {
    named.name = std::to_string(number);
  }
};

std::shared_ptr<Registered> registered;
std::string error;

class DependencyResolution {
 public:
  static void Configure() {
    registered = std::make_shared<Registered>();
    Resolver::RegisterInstance<Registered>(registered);
    try {
      Resolver::GetInstance<Registered>();
      error.clear();
    } catch (const StateError& e) { error = e.what(); }
  }
  static void ResolveInitials() { EXPECT_EQ(Resolver::GetInstance<Failing>(), nullptr); }
};

}  // namespace resolvertest

template struct reflect::Class<resolvertest::Registered>;
template struct reflect::Class<resolvertest::Failing>;
template struct reflect::Class<resolvertest::Named>;
template struct reflect::Class<resolvertest::NamedHandler<1>>;
template struct reflect::Class<resolvertest::NamedHandler<2>, reflect::None, reflect::None,
                               Aldoran::DependencyResolution::ResolutionHandlerWeight{1}>;
template struct reflect::Class<resolvertest::NamedHandler<3>, reflect::None, reflect::None,
                               Aldoran::DependencyResolution::ResolutionHandlerWeight{1}>;
template struct reflect::Function<&resolvertest::DependencyResolution::Configure,
                                  Aldoran::InitMethod{Aldoran::InitStep::Configuration}>;
template struct reflect::Function<&resolvertest::DependencyResolution::ResolveInitials,
                                  Aldoran::InitMethod{Aldoran::InitStep::InitialResolutions}>;

namespace resolvertest {
namespace {

class ResolverTest : public FrameworkTest {};

TEST_F(ResolverTest, WhileModulesConfigureItInstancesAreOnlyRegistered) {
  EXPECT_EQ(error,
            "Dependency resolver isn't ready yet : wait after configuration init steps before requesting any "
            "instances.");
  EXPECT_EQ(Resolver::GetInstance<Registered>(), registered);
}

TEST_F(ResolverTest, TheHeaviestHandlerClassServesItsTypeAndTheFirstOfEqualOnes) {
  EXPECT_EQ(Resolver::GetInstance<Named>()->name, "2");
}

TEST_F(ResolverTest, WhoeverAsksFirstDecidesHowALoggerIs) {
  const auto child = Resolver::CreateContainer("child");
  const auto logger = GetLoggerInstance("Net", {.filter = LogType::Error, .container = child.get()});
  EXPECT_EQ(logger->GetId(), "Net");
  EXPECT_EQ(GetLoggerInstance("Net", {.enabled = false, .container = child.get()}), logger);
  EXPECT_TRUE(logger->IsLogEnabled());
  EXPECT_EQ(logger->GetFilterLogType(), LogType::Error);
  EXPECT_NE(GetLoggerInstance("Net"), logger);

  child->Dispose();
  log.expect("late words");
  GetLoggerInstance("Net", {.container = child.get()})->LogError({}, "late words");
}

using ResolverLogTest = LoopTest;

TEST_F(ResolverLogTest, TellsWhyAServiceCouldNotBeMadeWhenItIsSwitchedOn) {
  Device::preferences().setInt("/_Loggers_Dependency Resolution", 1);
  log.expect("engine::NotFoundError: no paper left");
  Boot::Booter::Run(BootStep::PreBoot);
}

}  // namespace
}  // namespace resolvertest
