/*
 * Keeps track of the objects of playing effects, so that their owner can end them together. Each
 * call of PlayAsync() gives FxHelper a list to fill, and the list goes to the group when playing
 * ends. The waiting task shares the group with the owner, so a removal also reaches objects that
 * arrive after the owner has let go of it.
 */
#include "Game/Presentation/OwnedFX.h"

#include "Game/Characters/CharacterBase.h"
#include "Game/Presentation/FxHelper.h"
#include "Game/Presentation/VFX.h"
#include "Utilities/Pooling/Poolable.h"

namespace Tessarin {

class OwnedFX::Group {
 public:
  void Add(const FXObjects& objects) {
    for (const Ref<SceneObject>& object : objects)
      if (object) _effects.push_back({object, CountEndedUses(*object)});
    // Remove() was called while these objects were loading, so they are removed at once.
    if (_isRemoved) Remove();
  }

  void Remove() {
    _isRemoved = true;
    // If an object arrived with a count of 2 and now has 3, its effect has ended since, and the
    // object may already serve another one.
    for (const auto& [object, endedUses] : std::exchange(_effects, {}))
      if (object && CountEndedUses(*object) == endedUses) ReturnToPoolOrDestroy(*object);
  }

  FXObjects GetObjects() const {
    FXObjects objects;
    for (const Effect& effect : _effects) objects.push_back(effect.Object);
    return objects;
  }

 private:
  struct Effect {
    Ref<SceneObject> Object;
    int EndedUses;  // When it arrived.
  };

  // Without a VFX the count stays 0, so such an object is removed whenever it still exists.
  static int CountEndedUses(const SceneObject& object) {
    const auto* vfx = object.find<VFX>();
    return vfx ? vfx->GetTimesRemoved() : 0;
  }

  std::vector<Effect> _effects;
  bool _isRemoved = false;
};

// After Remove() or Forget() the next effect gets a new group, which an earlier removal doesn't
// affect.
const std::shared_ptr<OwnedFX::Group>& OwnedFX::GetGroup() {
  if (!_group) _group = std::make_shared<Group>();
  return _group;
}

Task<> OwnedFX::PlayAsync(const FXData& fxData, CharacterBase& character) {
  const auto objects = std::make_shared<FXObjects>();
  return HandOverAsync(GetGroup(), objects, FxHelper::TriggerFXAsync(fxData, &character, objects));
}

Task<> OwnedFX::PlayAsync(const FXData& fxData, Transform& place) {
  const auto objects = std::make_shared<FXObjects>();
  return HandOverAsync(GetGroup(), objects,
                       FxHelper::TriggerFXAsync(fxData, &place, place.position(), {}, objects));
}

// Static and with parameters by value, so that it doesn't depend on the OwnedFX during the wait.
Task<> OwnedFX::HandOverAsync(std::shared_ptr<Group> group, std::shared_ptr<FXObjects> objects,
                              Task<> playing) {
  const OnExit handOver{[&] { group->Add(*objects); }};  // Also when a later part of the effect fails.
  co_await playing;
}

FXObjects OwnedFX::GetObjects() const { return _group ? _group->GetObjects() : FXObjects(); }

void OwnedFX::Remove() {
  if (const auto group = std::exchange(_group, nullptr)) group->Remove();
}

void OwnedFX::Forget() { _group = nullptr; }

}  // namespace Tessarin
