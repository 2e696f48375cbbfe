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

// Loads the contents of a mission's shell: a layout with its set pieces, and the three objects that all rooms
// have. The functions are listed in the order in which they are called. Their tasks fail if an asset can't be
// loaded.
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

  // If a layout is loaded already, it is kept and gets new set pieces.
  Task<> LoadLayoutAsync(std::shared_ptr<Random> random, List<Tag> missionTags,
                         List<LayoutOverride> layoutOverrides, List<Tag> thematicTags);
  Task<> LoadDataAsync();
  void CreateInstances();  // Adds them to the active scene. Throws StateError before the data is loaded.

  // Shows the hero the way to the mandatory objectives, and starts reporting the layout's waypoints.
  void InitializeTrackableComponents(
      std::span<const Ref<Trackable>> trackedObjects, const Hero& hero,
      std::shared_ptr<Aldoran::Analytics::IAnalyticsDispatcher> analyticsDispatcher, const Text& missionId);

  // Call both functions in the same frame. Otherwise the audio listener is destroyed together with the
  // camera. The layout and its set pieces stay in the scene until the shell is unloaded.
  void ReleaseData();
  void Dispose() override;

  // Returns null in a mission without a location.
  const Ref<RoomLayout>& GetLayout() const { return _layout; }
  const Ref<CommonRoomContainer>& GetCommonRoomContainer() const { return _commonRoomContainer; }
  // If null, characters have no widgets.
  const Ref<CharacterUIMap>& GetCharacterUIMap() const { return _characterUIMap; }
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
  std::shared_ptr<ILoadingContext> _layoutDataLoadingContext;  // Null after Dispose().
  Load<CommonRoomContainer> _roomContainerLoadOperation;
  Load<CharacterUIMap> _characterUIMapLoadOperation;
  Load<CamerasManager> _camerasManagerLoadOperation;
  Load<RoomLayout> _layoutLoadOperation;
  Ref<RoomLayout> _layout;
  bool _isRoomDataReleased = false;
};

}  // namespace Tessarin
