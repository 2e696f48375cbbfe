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
    if (_isRemoved) Remove();
  }

  void Remove() {
    _isRemoved = true;
    for (const auto& [object, endedUses] : std::exchange(_effects, {}))
      if (object && CountEndedUses(*object) == endedUses) ReturnToPoolOrDestroy(*object);
  }

 private:
  struct Effect {
    Ref<SceneObject> Object;
    int EndedUses;  // When it arrived.
  };

  static int CountEndedUses(const SceneObject& object) {
    const auto* vfx = object.find<VFX>();
    return vfx ? vfx->GetTimesRemoved() : 0;
  }

  std::vector<Effect> _effects;
  bool _isRemoved = false;
};

Task<> OwnedFX::PlayAsync(const FXData& fxData, CharacterBase& character) {
  if (!_group) _group = std::make_shared<Group>();
  return PlayInGroupAsync(_group, fxData, &character);
}

Task<> OwnedFX::PlayInGroupAsync(std::shared_ptr<Group> group, FXData fxData, Ref<CharacterBase> character) {
  const auto objects = std::make_shared<FXObjects>();
  const OnExit handOver{[&] { group->Add(*objects); }};  // Also when a later part of the effect fails.
  co_await FxHelper::TriggerFXAsync(std::move(fxData), character, objects);
}

void OwnedFX::Remove() {
  if (const auto group = std::exchange(_group, nullptr)) group->Remove();
}

void OwnedFX::Forget() { _group = nullptr; }

}  // namespace Tessarin
