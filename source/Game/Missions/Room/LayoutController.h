#pragma once
#include "Core/AssetLoader/AssetLoaderController.h"
#include "GameData/Chapters.h"
#include "framework/Names.h"

namespace engine {
class Random;
}

namespace Aldoran::Analytics {
class IAnalyticsDispatcher;
}

namespace Tessarin {

class AudioController;
class CamerasManager;
class CharacterUIMap;
class CommonRoomContainer;
class Hero;
class ObjectiveTrackersController;
class RoomLayout;
class Trackable;
struct ShellCollectionController;

// Fills the shell of one mission: with a layout and its set pieces, and with the three objects that every room has.
// The functions stand in the order in which they are called. A load that fails, fails its task.
class LayoutController : public Service, public IDisposable {
 public:
  struct Dependencies {
    Ref<AudioController> Audio;
    std::shared_ptr<AssetLoaderController> AssetLoader;
    Ref<const ILocalizationProvider> Localization;
    Ref<const ShellCollectionController> Shells;
    Ref<ObjectiveTrackersController> ObjectiveTrackers;
    bool IsCameraDesaturationFXEnabled = true;
  };
  explicit LayoutController(Dependencies dependencies);

  // A layout that is there already stays, and gets set pieces again.
  Task<> LoadLayoutAsync(std::shared_ptr<Random> random, List<Tag> missionTags,
                         List<LayoutOverride> layoutOverrides, List<Tag> thematicTags);
  Task<> LoadDataAsync();
  void CreateInstances();  // In the active scene. Throws StateError before the data is loaded.

  // Points the hero to the mandatory objectives, and begins to report the layout's waypoints.
  void InitializeTrackableComponents(
      std::span<const Ref<Trackable>> trackedObjects, const Hero& hero,
      std::shared_ptr<Aldoran::Analytics::IAnalyticsDispatcher> analyticsDispatcher, const Text& missionId);

  // Call both in one frame, or the audio listener is destroyed with the camera. The layout and its set pieces stay in
  // the scene until the shell is unloaded.
  void ReleaseData();
  void Dispose() override;

  const Ref<RoomLayout>& GetLayout() const { return _layout; }  // Null in a mission without a location.
  const Ref<CommonRoomContainer>& GetCommonRoomContainer() const { return _commonRoomContainer; }
  const Ref<CharacterUIMap>& GetCharacterUIMap() const { return _characterUIMap; }  // Null: no widgets.
  const Ref<CamerasManager>& GetCamerasManager() const { return _camerasManager; }

 protected:
  Ref<CommonRoomContainer> _commonRoomContainer;
  Ref<CharacterUIMap> _characterUIMap;
  Ref<CamerasManager> _camerasManager;

 private:
  template <class T>
  using Load = std::shared_ptr<IAddressableOperation<Ref<T>>>;

  ILoadingContext& GetContext() const;

  Dependencies _dependencies;
  std::shared_ptr<ILoadingContext> _layoutDataLoadingContext;  // Null once it is disposed.
  Load<CommonRoomContainer> _roomContainerLoadOperation;
  Load<CharacterUIMap> _characterUIMapLoadOperation;
  Load<CamerasManager> _camerasManagerLoadOperation;
  Load<RoomLayout> _layoutLoadOperation;
  Ref<RoomLayout> _layout;
  bool _isRoomDataReleased = false;
};

}  // namespace Tessarin
