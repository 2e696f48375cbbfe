#include "Game/Missions/Objectives/ObjectivesController.h"
#include "State/Sequences/Clips/PausePlayableBehaviour.h"
#include "State/Sequences/DialogManager.h"
#include "State/Sequences/ScriptedSequenceManager.h"
#include "engine/text/Unicode.h"
#include "engine/timelines/TimelineDirector.h"

namespace Tessarin {

struct DialogPlayableFields {
  Text DialogId;    // When it is left out, there is only a dialogue if the mission has one of this type.
  Text DialogType;  // The mission may put another dialogue in place of this type's.
};

// Plays a dialogue of the content. Its lines may name the mission's objective. When the play head enters the
// clip again, the dialogue is repeated.
class DialogPlayableBehaviour final : public PausePlayableBehaviour, DialogPlayableFields {
  void onFrame(float seconds, SceneObject* bound) override {
    PausePlayableBehaviour::onFrame(seconds, bound);
    if (!std::exchange(_hasPlayed, true)) StartProcessing();  // Also on a track without a character.
  }
  void onClipPaused() override {
    PausePlayableBehaviour::onClipPaused();
    _hasPlayed = false;
  }

  Task<> ProcessingAsync() override {
    const Ref manager = director()->object().find<ScriptedSequenceManager>();
    const Ref<DialogManager> dialogs = manager->GetDialogManager();
    const auto* dialogOverride = manager->GetDialogOverride(DialogType);
    const Text dialogId = dialogOverride ? Text(dialogOverride->dialogId) : DialogId;
    if (!dialogs || isBlank(dialogId)) co_return;
    const OnExit release([&] {
      if (dialogs) dialogs->ReleaseDialogAssets();
    });
    co_await dialogs->InitializeDialogAssetsAsync(dialogId);
    co_await dialogs->StartDialogSequenceAsync(
        dialogId, {manager}, manager->GetObjectivesController()->GetPrimaryObjectiveLocalizationID());
  }

  bool _hasPlayed = false;  // Since the play head has entered the clip.
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::DialogPlayableBehaviour, Tessarin::PausePlayableBehaviour,
                               Tessarin::DialogPlayableFields>;
