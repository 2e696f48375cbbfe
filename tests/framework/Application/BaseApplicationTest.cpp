#include "framework/Application/BaseApplication.h"

#include "engine/scene/Scenes.h"
#include "framework/Application/ApplicationBehaviour.h"
#include "framework/Application/BaseApplicationSession.h"
#include "framework/Application/SessionBehaviour.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/Utils/Async/IAsyncOperation.h"
#include "support/FrameworkTest.h"

namespace Aldoran::Application {
namespace {

std::string diary;
std::string failing;  // the hook with this name throws

void note(const std::string& what) {
  diary += what + ' ';
  if (what == failing) throw StateError(what + " fails");
}
// Each hook takes a frame: the next one has to wait for it.
Steps hook(std::string name) {
  note(name);
  co_yield frame;
  diary.back() = '.';
  diary += ' ';
}

class Session : public BaseApplicationSession, public IQuitListener {
 public:
  std::string text;

 private:
  Steps Load() override {
    SceneObject::create("Session").add<SessionBehaviour>();
    return hook("load");
  }
  Steps OnPartnerReady() override { return hook("ready"); }
  void OnUpdate() override { updates++; }
  Steps Unload() override { return hook("unload"); }
  void OnQuit() override { note("quit"); }

 public:
  int updates = 0;
};

class Game : public BaseApplication {
  Steps Load() override { return hook("Load"); }
  Steps OnPartnerReady() override { return hook("Ready"); }
  Steps OnSessionPreLoad() override { return hook("PreLoad"); }
  Steps OnSessionPostLoad() override { return hook("PostLoad"); }
  Steps OnSessionPreUnload() override { return hook("PreUnload"); }
  Steps OnSessionPostUnload() override { return hook("PostUnload"); }
  std::shared_ptr<BaseApplicationSession> CreateSession() override {
    note("Create");
    return std::make_shared<Session>();
  }
};
class GameBehaviour : public ApplicationBehaviour {
  BaseApplication& GetOrCreateApplication() override { return BaseApplication::GetOrCreate<Game>(); }
};

class BaseApplicationTest : public FrameworkTest {
 protected:
  BaseApplicationTest() {
    diary.clear();
    failing.clear();
  }
  static GameBehaviour& createBehaviour() { return SceneObject::create("Application").add<GameBehaviour>(); }
  static void boot() {
    createBehaviour();
    const auto operation = BaseApplication::Boot<Game>();
    frames(20);
    ASSERT_TRUE(operation->IsDone());
    diary.clear();
  }
  static std::shared_ptr<Session> session() {
    return std::dynamic_pointer_cast<Session>(BaseApplication::GetSession());
  }
  static std::string errorOf(const std::function<void()>& call) {
    try {
      call();
      return "none";
    } catch (const StateError& error) { return error.what(); }
  }
};

TEST_F(BaseApplicationTest, BootsWithItsBehaviourAndRunsASession) {
  EXPECT_EQ(BaseApplication::GetState(), ApplicationState::None);
  EXPECT_EQ(BaseApplication::GetSession(), nullptr);
  const auto operation = BaseApplication::Boot<Game>();
  frames(5);
  EXPECT_EQ(diary, "Load. ") << "it waits for its behaviour";
  EXPECT_EQ(BaseApplication::GetState(), ApplicationState::Booting);

  createBehaviour();
  frames(10);
  EXPECT_EQ(diary, "Load. Ready. Create PreLoad. load. ready. PostLoad. ");
  EXPECT_EQ(BaseApplication::GetState(), ApplicationState::Booted);
  EXPECT_TRUE(operation->IsDone());
  EXPECT_EQ(Resolver::GetInstance<ILifecycleDispatcher>(), BaseApplication::GetLifecycle());
}

TEST_F(BaseApplicationTest, ARebootReplacesTheSession) {
  boot();
  const auto old = session();
  const auto operation = BaseApplication::Reboot();
  EXPECT_EQ(BaseApplication::GetState(), ApplicationState::Rebooting);
  frames(20);
  EXPECT_EQ(diary, "PreUnload. unload. PostUnload. Create PreLoad. load. ready. PostLoad. ");
  EXPECT_EQ(BaseApplication::GetState(), ApplicationState::Booted);
  EXPECT_TRUE(operation->IsDone());
  EXPECT_EQ(old->GetState(), ApplicationSessionState::Unloaded);
  EXPECT_NE(session(), old);
  EXPECT_EQ(Scenes::findAll<SessionBehaviour>().size(), 1);

  diary.clear();
  Device::notify(DeviceNotice::Quit);
  frames();
  EXPECT_EQ(diary, "quit ") << "only the new one hears it";
}

TEST_F(BaseApplicationTest, TheSessionHasUpdatesWhileItsBehaviourIsSwitchedOn) {
  boot();
  const auto behaviour = Scenes::find<SessionBehaviour>();
  const auto updatesIn = [](int count) {
    const int before = session()->updates;
    frames(count);
    return session()->updates - before;
  };
  EXPECT_EQ(updatesIn(2), 2);
  behaviour->setEnabled(false);
  EXPECT_EQ(updatesIn(2), 0);
  behaviour->setEnabled(true);
  EXPECT_EQ(updatesIn(2), 2);
}

TEST_F(BaseApplicationTest, AnErrorEndsTheBootAndARebootTriesAgain) {
  createBehaviour();
  failing = "load";
  log.expect("load fails");
  const auto operation = BaseApplication::Boot<Game>();
  frames(10);
  EXPECT_TRUE(operation->IsDone());
  EXPECT_FALSE(operation->WasCanceled());
  EXPECT_EQ(BaseApplication::GetState(), ApplicationState::Booting);

  failing.clear();
  BaseApplication::Reboot();
  frames(20);
  EXPECT_EQ(BaseApplication::GetState(), ApplicationState::Booted);
  EXPECT_EQ(session()->GetState(), ApplicationSessionState::Loaded);
}

TEST_F(BaseApplicationTest, RefusesWhatItCanNotDoNow) {
  const auto bootGame = [] { BaseApplication::Boot<Game>(); };
  EXPECT_EQ(errorOf(&BaseApplication::Reboot),
            "Can't reboot the application : it was never booted. Use boot first.");
  bootGame();
  EXPECT_EQ(errorOf(&BaseApplication::Reboot), "Can't reload the application : it is already loading.");
  EXPECT_EQ(errorOf(bootGame), "Can't boot the application : it is already booting or was already booted.");
  EXPECT_EQ(errorOf([] { Game second; }), "An application instance already exists, only one can be created.");

  createBehaviour();
  log.expect("Can't set multiple partner behaviours on application.");
  EXPECT_FALSE(createBehaviour().enabled());
  frames(20);
  log.expect("Can't set multiple partner behaviours on application session.");
  SceneObject::create("second").add<SessionBehaviour>();
  frames();
  EXPECT_EQ(session()->GetState(), ApplicationSessionState::Loaded);
}

}  // namespace
}  // namespace Aldoran::Application
