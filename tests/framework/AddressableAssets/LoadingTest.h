/*
 * Gives tests of asset loading a small asset folder and two controllers that a test can steer.
 * Download requests wait in a list until Answer() is called, and the notices of start and end are
 * written to a story with their byte counts. The scene controller provides an empty scene when the
 * last one is to go, unless hasOther is false.
 */
#pragma once
#include "engine/assets/AssetTest.h"
#include "framework/AddressableAssets/IDownloadController.h"
#include "framework/AddressableAssets/ISceneController.h"

namespace Aldoran::AddressableAssets {

// Answers when the test decides, and records its calls.
class TestDownloadController : public Tracked, public IDownloadController {
 public:
  void RequestAuthorization(const std::shared_ptr<IDownloadRequest>& request) override {
    // Throws before the request is stored, so the list stays empty.
    if (isBroken) throw StateError("nobody to ask");
    requests.push_back(request);
  }
  void NotifyDownloadStarted(const std::shared_ptr<IDownloadOperation>& operation) override {
    story += "started " + std::to_string(operation->GetDownloadStatus().totalBytes) + "; ";
  }
  void NotifyDownloadCompleted(const std::shared_ptr<IDownloadOperation>& operation) override {
    story += "completed " + std::to_string(operation->GetDownloadStatus().downloadedBytes) + "; ";
  }
  void Answer(bool authorization) {
    // The list is emptied before the answers go out, so a request that arrives meanwhile waits for
    // the next Answer() and the loop's list does not change.
    for (const auto& each : std::exchange(requests, {})) each->Authorize(authorization);
  }
  bool isBroken = false;
  std::vector<std::shared_ptr<IDownloadRequest>> requests;
  std::string story;
};

class TestSceneController : public Tracked, public ISceneController {
 public:
  bool NotifyLastSceneUnload(const Ref<Scene>&) override {
    // Additive, so that the scene to be unloaded still exists beside the new one.
    if (hasOther) Scenes::loadEmpty(LoadMode::Additive);
    return hasOther;
  }
  bool hasOther = true;
};

// Base of tests with an asset folder that contains two sounds and a scene. The sound "Rain" has to be
// downloaded.
class LoadingTest : public AssetTest {
 protected:
  LoadingTest() {
    // Rain's size is the 5 in the expected stories. Map is not in the catalog, though tests load
    // it by that name.
    write("catalog.json", R"({"assets": [
      {"key": "Rain", "file": "Rain.txt", "type": "TextAsset", "labels": ["Weather"], "size": 5},
      {"key": "Wind", "file": "Wind.txt", "type": "TextAsset", "labels": ["Weather"]}]})");
    write("Rain.txt", "rain");
    write("Wind.txt", "wind");
    write("Map.json", R"({"children": [{"name": "Hill"}]})");
  }

  TestDownloadController downloads;
  TestSceneController scenes;
};

}  // namespace Aldoran::AddressableAssets
