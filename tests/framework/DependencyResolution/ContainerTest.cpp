#include "framework/DependencyResolution/Container.h"

#include "engine/reflection/Class.h"
#include "framework/DependencyResolution/DefaultResolutionHandler.h"
#include "framework/DependencyResolution/Resolver.h"
#include "support/FrameworkTest.h"

namespace containertest {

using namespace engine;
using namespace Aldoran;

std::vector<std::string> disposed;

struct IWeapon {
  virtual ~IWeapon() = default;
  virtual std::string GetName() const = 0;
};

class Blade : public Service, public IWeapon, public IDisposable {
 public:
  explicit Blade(std::string name = "new") : name(std::move(name)) {}
  std::string GetName() const override { return name; }
  void Dispose() override {
    disposed.push_back(name);
    if (name == "broken") throw StateError("it does not let go");
  }
  std::string name;
};
class Axe : public Blade {};

// Two services that need each other.
class Hand;
class Arm : public Service {
 public:
  std::shared_ptr<Hand> hand;
};
class Hand : public Service {
 public:
  Ref<Arm> arm;
};
class LeftHand : public Hand {};

class ArmHandler : public DefaultResolutionHandler<Arm> {
  void ResolveDependencies(Container& container, const std::string& tag, Arm& arm) override {
    arm.hand = container.GetInstance<LeftHand>(tag);
  }
};
class HandHandler : public DefaultResolutionHandler<Hand> {
  void ResolveDependencies(Container& container, const std::string& tag, Hand& hand) override {
    hand.arm = container.GetInstance<Arm>(tag).get();
  }
};

struct INobody {
  virtual ~INobody() = default;
};

}  // namespace containertest

template struct reflect::Class<containertest::Blade>;
template struct reflect::Class<containertest::Axe>;
template struct reflect::Class<containertest::Arm>;
template struct reflect::Class<containertest::LeftHand>;
template struct reflect::Class<containertest::ArmHandler>;
template struct reflect::Class<containertest::HandHandler>;

namespace containertest {
namespace {

class ContainerTest : public FrameworkTest {
 protected:
  ContainerTest() { disposed.clear(); }
  std::shared_ptr<Container> parent = Resolver::CreateContainer("parent");
  std::shared_ptr<Container> child = parent->CreateChild("child");
};

std::string namesOf(const DependencyResolution::Instances<IWeapon>& weapons) {
  std::string names;
  for (const auto& weapon : weapons) names += weapon->GetName() + ' ';
  return names;
}

TEST_F(ContainerTest, FindsWhatIsRegisteredHereOrAbove) {
  child->RegisterInstance<IWeapon>(std::make_shared<Blade>("own"));
  parent->RegisterInstance<IWeapon>(std::make_shared<Blade>("shadowed"));
  parent->RegisterInstance<IWeapon>(std::make_shared<Blade>("above"), "left");
  child->RegisterInstance<IWeapon>(std::make_shared<Blade>("ignored"), "left");

  EXPECT_EQ(child->GetInstance<IWeapon>()->GetName(), "own");
  EXPECT_EQ(child->GetInstance<IWeapon>("left")->GetName(), "above");
  EXPECT_EQ(namesOf(child->GetInstances<IWeapon>()), "own shadowed ");
  EXPECT_EQ(child->GetInstance<Blade>()->GetName(), "new") << "each type is a key of its own";
}

TEST_F(ContainerTest, CreatesWhatIsMissingOnceAndHere) {
  bool isNew = false;
  const auto weapon = child->GetInstance<IWeapon>({}, &isNew);
  EXPECT_TRUE(isNew);
  EXPECT_EQ(child->GetInstance<IWeapon>("", &isNew), weapon);
  EXPECT_FALSE(isNew);
  EXPECT_NE(parent->GetInstance<IWeapon>(), weapon);

  const auto all = child->GetInstances<IWeapon>("all", &isNew).ToList();
  EXPECT_TRUE(isNew);
  ASSERT_EQ(all.size(), 2);
  EXPECT_TRUE(dynamic_cast<Axe*>(all[0].get())) << "one of each class, by name";
  EXPECT_EQ(child->GetInstances<IWeapon>("all", &isNew).ToList(), all);
  EXPECT_FALSE(isNew);

  EXPECT_EQ(child->GetInstance<INobody>(), nullptr);
  EXPECT_TRUE(child->GetInstances<INobody>().ToList().empty());
}

// The hand is completed by its base's handler, and gets the arm for which it is made.
TEST_F(ContainerTest, ServicesThatNeedEachOtherFindEachOther) {
  const auto arm = child->GetInstance<Arm>("left");
  ASSERT_TRUE(arm->hand);
  EXPECT_EQ(arm->hand->arm, arm.get());
}

TEST_F(ContainerTest, DisposesChildrenFirstAndWhatCameLastFirst) {
  parent->RegisterInstance<IWeapon>(std::make_shared<Blade>("1"), "a");
  parent->RegisterInstance<IWeapon>(std::make_shared<Blade>("2"), "b");
  child->RegisterInstance<IWeapon>(std::make_shared<Blade>("3"), "c");
  parent->Dispose();
  EXPECT_EQ(disposed, (std::vector<std::string>{"3", "2", "1"}));
  parent->Dispose();
  EXPECT_EQ(disposed.size(), 3);

  EXPECT_EQ(parent->GetInstance<IWeapon>("a"), nullptr);
  EXPECT_EQ(parent->CreateChild("late"), nullptr);
}

TEST_F(ContainerTest, AnErrorDoesNotKeepTheRestFromBeingDisposed) {
  parent->RegisterInstance<IWeapon>(std::make_shared<Blade>("first"), "a");
  parent->RegisterInstance<IWeapon>(std::make_shared<Blade>("broken"), "b");
  EXPECT_THROW(parent->Dispose(), StateError);
  EXPECT_EQ(disposed, (std::vector<std::string>{"broken", "first"}));
  EXPECT_TRUE(parent->IsDisposed());
}

TEST_F(ContainerTest, TheGlobalContainerIsNotDisposed) {
  try {
    Resolver::GlobalContainer()->Dispose();
    FAIL();
  } catch (const StateError& error) {
    EXPECT_STREQ(error.what(), "Can't dispose the undisposable container 'Global'");
  }
  EXPECT_TRUE(Resolver::GetInstance<IWeapon>());
}

TEST_F(ContainerTest, RegisteredInstancesAreALiveViewAndCreatedOnesAFixedList) {
  child->RegisterInstance<IWeapon>(std::make_shared<Blade>("own"));
  const auto registered = child->GetInstances<IWeapon>();
  const auto created = child->GetInstances<IWeapon>("new");
  parent->RegisterInstance<IWeapon>(std::make_shared<Blade>("later"));
  parent->RegisterInstance<IWeapon>(std::make_shared<Blade>("later"), "new");
  EXPECT_EQ(namesOf(registered), "own later ");
  EXPECT_EQ(namesOf(created), "new new ");
}

TEST_F(ContainerTest, DescribesItsHierarchy) {
  parent->GetInstance<Blade>();
  child->GetInstance<IWeapon>("left");
  EXPECT_EQ(parent->LogHierarchy(),
            "\n<b>parent</b>"
            "\n|---(containertest::Blade) containertest::Axe"
            "\n|---<b>child</b>"
            "\n       |---(containertest::IWeapon #left) containertest::Axe");
}

}  // namespace
}  // namespace containertest
