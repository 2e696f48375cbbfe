#include "Application/TessarinApplication.h"

#include "Application/TessarinAppBehaviour.h"
#include "Application/TessarinSession.h"
#include "Application/TessarinSessionBehaviour.h"
#include "State/StartUp/RootState.h"
#include "engine/assets/AssetSystem.h"
#include "engine/device/Device.h"
#include "framework/DependencyResolution/Container.h"
#include "framework/HSM/StateMachine.h"
#include "support/LoopTest.h"

namespace Tessarin {
namespace {

class Stubborn : public Service, public IDisposable {
 public:
  void Dispose() override { throw StateError("it does not let go"); }
};

class TessarinApplicationTest : public LoopTest {
 protected:
  static std::shared_ptr<TessarinSession> session() {
    return std::dynamic_pointer_cast<TessarinSession>(TessarinApplication::GetSession());
  }
  static bool isInRootState() {
    return session() && session()->GetStateMachine() && session()->GetStateMachine()->IsInState<RootState>();
  }
};

// The way of the program, from its start to its end.
TEST_F(TessarinApplicationTest, BootsPlaysRebootsAndQuits) {
  Loop::startUp();
  const auto scene = AssetSystem::loadScene("scenes/Start", LoadMode::Single);
  frames(10);
  ASSERT_TRUE(isInRootState());
  EXPECT_EQ(session()->GetSessionCount(), 0);
  EXPECT_EQ(Scenes::find<TessarinSessionBehaviour>()->object().name(), "Session");
  EXPECT_EQ(Scenes::active().name(), "Empty");

  const Ref old = session().get();
  old->GetContainer()->RegisterInstance<Stubborn>(std::make_shared<Stubborn>());
  log.expect("it does not let go");
  TessarinApplication::Reboot();
  frames(10);
  EXPECT_FALSE(old) << "nobody keeps the old session";
  ASSERT_TRUE(isInRootState());
  EXPECT_EQ(session()->GetSessionCount(), 1);
  EXPECT_EQ(Scenes::findAll<TessarinSessionBehaviour>().size(), 1);
  EXPECT_EQ(Scenes::findAll<TessarinAppBehaviour>().size(), 1);

  Device::notify(DeviceNotice::Quit);
  frames();
  Loop::shutDown();
  EXPECT_EQ(TessarinApplication::GetSession(), nullptr);
}

}  // namespace
}  // namespace Tessarin
