#pragma once

namespace Tessarin {

class CommonRoomContainer;

// The objects that every room has, as its characters reach them.
//
// Open place: picking, loading and releasing the room's layout, its set pieces and these objects (LoadLayoutAsync,
// LoadDataAsync, CreateInstances). Until then, whoever sets a fight up hands them in.
class LayoutController : public Tracked {
 public:
  const Ref<CommonRoomContainer>& GetCommonRoomContainer() const { return _commonRoomContainer; }
  void SetCommonRoomContainer(Ref<CommonRoomContainer> container) {
    _commonRoomContainer = std::move(container);
  }

 private:
  Ref<CommonRoomContainer> _commonRoomContainer;
};

}  // namespace Tessarin
