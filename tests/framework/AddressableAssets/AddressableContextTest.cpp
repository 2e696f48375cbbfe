/*
 * Checks how a loading context loads, downloads, releases and unloads, using the small asset
 * folder and the two recording controllers of LoadingTest. Loads move on during frames(), so a
 * test starts an operation, runs frames, answers the download requests where there are some, and
 * runs frames again before it reads the result. A Ref turns false when its object is gone, which
 * is how the tests see whether the context still holds an asset or a scene. Releasing and
 * disposing are checked both when they succeed and when a scene has to stay.
 */
#include "framework/AddressableAssets/AddressableContext.h"

#include "engine/assets/TextAsset.h"
#include "framework/AddressableAssets/AddressableException.h"
#include "framework/AddressableAssets/LoadingTest.h"

namespace Aldoran::AddressableAssets {
namespace {

constexpr const char* declined = "Assets need to be downloaded, but download was declined.";

class AddressableContextTest : public LoadingTest {
 protected:
  AddressableContextTest() { context->Initialize(&downloads, &scenes); }

  Ref<Scene> LoadMap() {
    const auto load = context->Load("Map", false, LoadMode::Single);
    frames();
    return load->GetResult();
  }
  // Also checks that TryRelease returns true exactly when it gives no reason, so an empty text
  // means that the release succeeded.
  std::string ReasonAgainstRelease(const std::shared_ptr<IBaseAddressableOperation>& operation) {
    std::string reason;
    EXPECT_EQ(context->TryRelease(operation, &reason), reason.empty());
    return reason;
  }

  // As a member of the derived fixture it is destroyed before the controllers in LoadingTest, to
  // which it was given pointers.
  std::shared_ptr<AddressableContext> context = std::make_shared<AddressableContext>();
};

TEST_F(AddressableContextTest, KeepsAssetsUntilTheirRelease) {
  const auto one = context->Load<TextAsset>(AssetReference("Wind"), false);
  const auto all = context->Load<TextAsset>({"Rain", "Wind"}, true, MergeMode::Union);
  EXPECT_EQ(one->GetStatus(), OperationStatus::None);
  frames();
  // Wind needs no permission, but the list waits for the download of Rain.
  downloads.Answer(true);
  frames();
  const Ref<TextAsset> wind = one->GetTask().result();
  EXPECT_EQ(wind->text(), "wind");
  EXPECT_EQ(all->GetResult().size(), 2u);
  // Both operations use Wind, so releasing one of them must not unload it. Dispose then releases
  // the list, and the Ref turns false.
  EXPECT_TRUE(context->TryRelease(one));
  frames();
  EXPECT_TRUE(wind) << "the list still uses it";
  context->Dispose();
  frames();
  EXPECT_FALSE(wind);
}

TEST_F(AddressableContextTest, AsksBeforeItDownloads) {
  const auto load = context->Load<TextAsset>("Rain", true);
  frames(3);
  ASSERT_EQ(downloads.requests.size(), 1u);
  EXPECT_EQ(downloads.requests.front()->GetDownloadSize(), 5);
  EXPECT_EQ(load->GetStatus(), OperationStatus::None);
  const auto request = downloads.requests.front();
  downloads.Answer(true);
  // The first answer counts: a refusal after the permission changes nothing, and the load still
  // succeeds.
  request->Authorize(false);
  frames();
  EXPECT_EQ(load->GetResult()->text(), "rain");
  EXPECT_EQ(downloads.story, "started 5; completed 5; ");

  const auto again = context->Load<TextAsset>("Rain", true);
  frames();
  EXPECT_EQ(again->GetStatus(), OperationStatus::Succeeded);
  // What was downloaded stays available, so a second load neither asks nor tells the controller of
  // a download.
  EXPECT_TRUE(downloads.requests.empty());
  EXPECT_EQ(downloads.story, "started 5; completed 5; ");
}

TEST_F(AddressableContextTest, FailsWithoutPermissionToDownload) {
  // With false the load may not ask at all, with true it asks and is refused. Both end with the
  // same error, and their tasks give an empty result instead of throwing.
  const auto forbidden = context->Load<TextAsset>("Rain", false);
  const auto refused = context->Load<TextAsset>("Rain", true);
  const auto download = context->DownloadDependencies({"Rain"}, MergeMode::Union);
  frames();
  downloads.Answer(false);
  frames();
  for (const auto& load : {forbidden, refused}) {
    EXPECT_EQ(load->GetStatus(), OperationStatus::Failed);
    EXPECT_EQ(load->GetError(), declined);
    EXPECT_FALSE(load->GetTask().result());
  }
  EXPECT_EQ(download->GetError(), declined);
  EXPECT_FALSE(download->GetTask().result());
  EXPECT_EQ(downloads.story, "");
  context->Dispose();
}

TEST_F(AddressableContextTest, DownloadsForLoadsToCome) {
  // The label covers Rain and Wind. Afterwards Rain loads even with false, as nothing is left to
  // download.
  const auto download = context->DownloadDependencies({"Weather"}, MergeMode::Union);
  frames();
  downloads.Answer(true);
  frames();
  EXPECT_TRUE(download->GetTask().result());
  const auto load = context->Load<TextAsset>("Rain", false);
  frames();
  EXPECT_TRUE(load->GetResult());
}

TEST_F(AddressableContextTest, TellsWhyALoadFails) {
  // An unknown key gives an empty list of locations, while a key that leads out of the folder
  // makes the search itself fail. In the third case the controller throws, and the text of its
  // exception becomes the error of the load.
  const std::pair<const char*, const char*> cases[] = {
      {"Snow", "Resource location loading succeeded, but the list is empty. Asset key: 'Snow'."},
      {"../Rain", "Resource location loading failed, aborting asset load."},
      {"Rain", "nobody to ask"},
  };
  downloads.isBroken = true;
  for (const auto& [key, error] : cases) {
    const auto load = context->Load<TextAsset>(key, true);
    frames();
    EXPECT_EQ(load->GetError(), error);
    EXPECT_FALSE(load->GetTask().result());
  }
}

TEST_F(AddressableContextTest, ReleasedLoadsEndAtOnce) {
  const auto waiting = context->Load<TextAsset>("Rain", true);
  frames();
  context->TryRelease(waiting);
  // No frame runs between the release and this check, so the task must be cancelled within
  // TryRelease. The request outlives its load: it reports 0 bytes, and a late permission starts no
  // download.
  EXPECT_EQ(waiting->GetTask().status(), TaskStatus::Cancelled);
  EXPECT_EQ(downloads.requests.front()->GetDownloadSize(), 0);
  downloads.Answer(true);
  frames();
  EXPECT_EQ(downloads.story, "");
}

// Disposes the context from inside the notice that a download has started, after the base class
// has recorded it.
class Impatient : public TestDownloadController {
 public:
  void NotifyDownloadStarted(const std::shared_ptr<IDownloadOperation>& operation) override {
    TestDownloadController::NotifyDownloadStarted(operation);
    context->Dispose();
  }
  AddressableContext* context = nullptr;
};

TEST_F(AddressableContextTest, TellsTheEndOfADownloadThatIsReleased) {
  Impatient impatient;
  impatient.context = context.get();
  // Initializing again replaces the download controller that the fixture gave.
  context->Initialize(&impatient, &scenes);
  const auto load = context->Load<TextAsset>("Rain", true);
  frames();
  impatient.Answer(true);
  frames(2);
  // The end is told although the download was cut off, with 0 bytes, so a controller can pair each
  // start with an end.
  EXPECT_EQ(impatient.story, "started 5; completed 0; ");
  EXPECT_EQ(load->GetTask().status(), TaskStatus::Cancelled);
}

}  // namespace

// Stands outside the unnamed namespace because the reason for the refusal ends with its full type
// name, which the test compares word for word.
class Stranger : public IBaseAddressableOperation {
 public:
  OperationStatus GetStatus() const override { return OperationStatus::None; }
  std::string GetError() const override { return {}; }
  bool isOver() override { return false; }
};

namespace {

TEST_F(AddressableContextTest, TellsWhyAReleaseIsRefused) {
  AddressableContext other;
  other.Initialize(&downloads, &scenes);
  const auto load = context->Load<TextAsset>("Wind", false);
  // The same key in another context does not help: a context releases the operations it made
  // itself.
  EXPECT_EQ(ReasonAgainstRelease(other.Load<TextAsset>("Wind", false)),
            "Operation is unknown to this loading context.");
  EXPECT_EQ(ReasonAgainstRelease(load), "");
  EXPECT_EQ(ReasonAgainstRelease(load), "Operation is already released.");
  EXPECT_EQ(ReasonAgainstRelease(std::make_shared<Stranger>()),
            "Release requested on non-releasable operation Aldoran::AddressableAssets::Stranger.");
}

TEST_F(AddressableContextTest, UnloadsScenes) {
  const Ref<Scene> map = LoadMap();
  EXPECT_EQ(Scenes::active().name(), "Map");
  const auto unload = context->Unload(map);
  // Map is the last scene, so the scene controller adds an empty one first, which becomes the
  // active scene.
  frames(2);
  EXPECT_EQ(unload->GetStatus(), OperationStatus::Succeeded);
  EXPECT_FALSE(map);
  EXPECT_EQ(Scenes::active().name(), "Empty");
  // The empty scene came from the scene controller and not from a load of this context, so there
  // is no operation to return.
  EXPECT_EQ(context->Unload(&Scenes::active()), nullptr);
}

TEST_F(AddressableContextTest, KeepsASceneThatCannotBeUnloaded) {
  const Ref<Scene> map = LoadMap();
  // The controller now offers no other scene. The refusal must leave the map as it was, so that
  // the second attempt can succeed.
  scenes.hasOther = false;
  const auto refused = context->Unload(map);
  frames();
  EXPECT_EQ(refused->GetError(),
            "Cannot unload last scene, and could not prepare another scene before unloading.");
  scenes.hasOther = true;
  const auto unload = context->Unload(map);
  frames(2);
  EXPECT_EQ(unload->GetStatus(), OperationStatus::Succeeded);

  const Ref<Scene> second = LoadMap();
  // Unloads the scene behind the context's back, and the context must report that instead of
  // unloading it twice.
  Scenes::unload(*second);
  const auto late = context->Unload(second);
  frames();
  EXPECT_EQ(late->GetError(), "Scene to unload is not loaded.");
}

TEST_F(AddressableContextTest, ReleasesAllItCanWhenItIsDisposed) {
  const Ref<Scene> map = LoadMap();
  const auto load = context->Load<TextAsset>("Wind", false);
  frames();
  const Ref<TextAsset> wind = load->GetResult();
  scenes.hasOther = false;
  // The scene cannot go without a replacement, which makes Dispose throw, but the text asset must
  // be released all the same.
  EXPECT_THROW(context->Dispose(), AddressableException);
  frames();
  EXPECT_FALSE(wind);
  EXPECT_TRUE(map);

  // Dropping the last owner tries the release once more. This time the failure goes to the log,
  // since a destructor must not throw.
  log.expect("Could not release operation on context cleanup.");
  context = nullptr;
  frames();
  EXPECT_TRUE(map) << "the last scene stays";
}

TEST_F(AddressableContextTest, WorksOnlyBetweenItsStartAndItsEnd) {
  // Returns the message of the StateError that a load throws at once, or an empty text if it
  // throws none.
  const auto errorOf = [](ILoadingContext& used) {
    try {
      (void)used.Load<TextAsset>("Wind", false);
    } catch (const StateError& error) { return std::string(error.what()); }
    return std::string();
  };
  AddressableContext early;
  EXPECT_EQ(errorOf(early),
            "Context has no download controller. Please double check AddressablesController was properly "
            "initialized.");
  // The scene controller is required too, so a null one is refused at the start and not at the
  // first unload.
  EXPECT_THROW(early.Initialize(&downloads, nullptr), ArgumentError);
  context->Dispose();
  EXPECT_EQ(errorOf(*context), "Context has been released.");
}

TEST_F(AddressableContextTest, ASceneCanWaitForItsActivation) {
  const Ref<SceneObject> old = &SceneObject::create("Old");
  // The last argument holds back the activation. Until then the scene exists without being loaded,
  // has no roots, and leaves the old scene's objects alone.
  const auto load = context->Load("Map", false, LoadMode::Single, false);
  const auto dropped = context->Load("Map", false, LoadMode::Additive, false);
  frames();
  const Ref<Scene> map = load->GetResult();
  ASSERT_TRUE(map);
  EXPECT_TRUE(old && !map->loaded() && map->roots().empty());
  // A scene that still waits for its activation can be released as well.
  EXPECT_EQ(ReasonAgainstRelease(dropped), "");

  Scenes::activate(*map);
  EXPECT_TRUE(!old && map->loaded());
  EXPECT_EQ(&Scenes::active(), map.get());
}

}  // namespace
}  // namespace Aldoran::AddressableAssets
