#pragma once

namespace Tessarin {

class CharacterUIMap;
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
  const Ref<CharacterUIMap>& GetCharacterUIMap() const { return _characterUIMap; }  // None: no widgets.
  void SetCharacterUIMap(Ref<CharacterUIMap> map) { _characterUIMap = std::move(map); }

 private:
  Ref<CharacterUIMap> _characterUIMap;
  Ref<CommonRoomContainer> _commonRoomContainer;
};

}  // namespace Tessarin
