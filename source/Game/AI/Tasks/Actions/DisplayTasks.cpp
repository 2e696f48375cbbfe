// Tasks that only change what the player sees and hears.
#include "Game/AI/Tasks/CharacterTask.h"
#include "Game/Presentation/FxHelper.h"
#include "Game/Presentation/OwnedFX.h"
#include "Game/Presentation/VFXPlayer.h"
#include "Utilities/Tasks/AsyncExtensions.h"

namespace Tessarin {

struct PlayFXFields {
  SharedObject Target;          // The effect plays on this, or else on the tree's own object.
  SharedObjects FXGameObjects;  // Receives the objects of the effect.
  Ref<FXEventData> _fxEventData;
  bool _overrideFXDuration = false;  // The objects are removed after FXDuration seconds.
  bool _destroyFXOnEnd = false;      // The task runs until its branch ends, and removes them then.
  SharedFloat FXDuration = 5.f;
};

// Plays an effect, and removes what is left of the one from its last run. Waits until the effect is loaded,
// and fails if that creates no object.
class PlayFX : public ActionTask, PlayFXFields {
  void onStart() override { forget(SpawnAsync()); }
  TreeStatus onUpdate() override {
    if (!_fxEventData) return TreeStatus::Failure;
    return !_areFXSpawned || _destroyFXOnEnd ? TreeStatus::Running : successIf(!_effect.GetObjects().empty());
  }
  void onEnd() override {
    if (!_destroyFXOnEnd) return;
    if (_fxEventData)
      FxHelper::TriggerSoundEvent(_fxEventData->SoundEventToPlayOnStateChange, &GetSoundEmitter());
    RemoveObjects();
  }

  SceneObject& GetHost() const { return Target.get() ? *Target.get() : object(); }
  SceneObject& GetSoundEmitter() const {
    const auto* character = GetHost().find<CharacterBase>();
    return character && character->GetVFXPlayer() ? character->GetVFXPlayer()->object() : GetHost();
  }

  Task<> SpawnAsync() {
    _areFXSpawned = false;
    RemoveObjects();
    if (_fxEventData) co_await TriggerAsync();
    if (List<Ref<SceneObject>>* published = FXGameObjects.find())
      for (const Ref<SceneObject>& each : _effect.GetObjects()) published->push_back(each);
    _areFXSpawned = true;

    if (!_overrideFXDuration || !FXDuration.isBound()) co_return;
    if (FXDuration.get() > 0) co_await TaskUtils::WaitForSeconds(FXDuration.get());
    RemoveObjects();
  }

  Task<> TriggerAsync() {
    SceneObject& host = GetHost();
    if (auto* character = host.find<CharacterBase>())
      return _effect.PlayAsync(_fxEventData->Data, *character);
    return _effect.PlayAsync(_fxEventData->Data, host.transform());
  }

  void RemoveObjects() {
    _effect.Remove();
    FXGameObjects.set({});
  }

  OwnedFX _effect;
  bool _areFXSpawned = false;
};

struct ShakeCameraFields {
  Ref<CameraShakeTemplate> _shakeTemplate;  // Without one the task fails.
};

class ShakeCamera : public ActionTask, ShakeCameraFields {
  TreeStatus onUpdate() override {
    FxHelper::TriggerCameraShake(_shakeTemplate);
    return successIf(bool(_shakeTemplate));
  }
};

struct SetModelVisibilityFields {
  ModelVisibility _modelVisibility;
  Ref<FXEventData> _fxEventData;  // Plays on the character, if it is set.
};

class SetModelVisibility : public CharacterAction, SetModelVisibilityFields {
  void onStart() override {
    GetCharacter().SetModelVisibility(_modelVisibility);
    if (_fxEventData) FxHelper::TriggerFX(_fxEventData->Data, GetCharacter());
  }
};

struct SetIsHiddenFields {
  SharedBool IsHidden = false;
  Ref<FXEventData> _fxEventData;  // Plays on the character, if it is set.
};

// A hidden character is drawn with stripes and has no widgets. Whether it can be targeted is set by
// SetOwnTargetValidity.
class SetIsHidden : public CharacterAction, SetIsHiddenFields {
  void onStart() override {
    GetCharacter().SetModelVisibility(IsHidden.get()
                                          ? ModelVisibility::WithoutWidgets(RenderMode::SeeThroughWithStripes)
                                          : ModelVisibility{.RenderMode = RenderMode::Opaque});
    if (_fxEventData) FxHelper::TriggerFX(_fxEventData->Data, GetCharacter());
  }
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::PlayFX, engine::ActionTask, Tessarin::PlayFXFields>;
template struct reflect::Class<Tessarin::ShakeCamera, engine::ActionTask, Tessarin::ShakeCameraFields>;
template struct reflect::Class<Tessarin::SetModelVisibility, engine::ActionTask,
                               Tessarin::SetModelVisibilityFields>;
template struct reflect::Class<Tessarin::SetIsHidden, engine::ActionTask, Tessarin::SetIsHiddenFields>;
