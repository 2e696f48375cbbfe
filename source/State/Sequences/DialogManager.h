#pragma once
#include "GameData/Dialogs.h"
#include "framework/IDisposable.h"

namespace Aldoran::Analytics {
class IAnalyticsDispatcher;
}
namespace engine {
class Sprite;
}

namespace Tessarin {

class GameDefinitions;
class IDialogView;
class ScriptedSequenceManager;
class SpriteAtlasController;
class TessarinSessionUISubsystem;
using DataModels::Dialog;

// Shows lines of characters to the player. There are two kinds:
//
// A dialogue of the content. Each time, another one of its sequences is played, line by line:
//
//   co_await dialogs->InitializeDialogAssetsAsync("Dialog_Landing");   chooses the sequence, loads its portraits
//   co_await dialogs->StartDialogSequenceAsync("Dialog_Landing");
//   dialogs->ReleaseDialogAssets();
//
// A single line, which stays until ForceRequestNextDialog() is called:
//
//   co_await dialogs->InitializeDialogAssetsAsync(line);
//   forget(dialogs->ShowStandloneDialogAsync(line, /*isRaycastBlockingEnabled=*/false));
//
// The task fails for an unknown id, and for a line with an invalid name in it. The view is closed in any
// case.
class DialogManager final : public Service, public IDisposable {
 public:
  using DialogSequence = DataModels::DialogSequence;
  using DialogList = DataModels::DialogList;
  using ScriptedSequenceManagers = std::vector<Ref<ScriptedSequenceManager>>;

  DialogManager(std::shared_ptr<TessarinSessionUISubsystem> sessionUI,
                std::shared_ptr<SpriteAtlasController> spriteAtlasController,
                std::shared_ptr<const GameDefinitions> controller,
                std::shared_ptr<Aldoran::Analytics::IAnalyticsDispatcher> analyticsDispatcher);
  void Dispose() override;  // Closes everything and cancels the tasks.

  const std::shared_ptr<TessarinSessionUISubsystem>& GetSessionUI() const { return _sessionUI; }
  bool IsPlayingDialog() const { return !_stages.empty(); }

  // The hero of the mission. He speaks the lines of the actor "Handler".
  const Text& GetSelectedHeroId() const { return _selectedHeroId; }
  void SetSelectedHeroId(Text heroId) { _selectedHeroId = std::move(heroId); }

  // Each sequence is played once before any is repeated, and never twice in a row. The choice is stored on
  // the device.
  const DialogSequence& ChooseDialogSequence(const DialogList& dialogs, const Text& dialogId);

  Task<> InitializeDialogAssetsAsync(Text dialogId);
  Task<> InitializeDialogAssetsAsync(List<Dialog> dialogs);
  // For a single line. Its portrait stays loaded until the next release that follows one of the two functions
  // above.
  Task<> InitializeDialogAssetsAsync(Dialog dialog);
  void ReleaseDialogAssets();  // Also ends a running dialogue.

  // After each line, the managers play the timelines that belong to its end. The lines may contain a place
  // for the text with the key `formatStringLocID`.
  Task<> StartDialogSequenceAsync(Text dialogId, ScriptedSequenceManagers scriptedSequenceManagers = {},
                                  Text formatStringLocID = {});
  Task<> StartDialogSequenceAsync(List<Dialog> dialogs,
                                  ScriptedSequenceManagers scriptedSequenceManagers = {},
                                  Text formatStringLocID = {});

  // While a single line is shown, another one with the same layout replaces it, and one with the other layout
  // is dropped. In both cases the replaced or dropped call ends at once.
  Task<> ShowStandloneDialogAsync(Dialog dialog, bool isRaycastBlockingEnabled, Text formatStringLocID = {});

  // These end the lines that are shown now, but no later ones. The second one also ends the dialogue to which
  // a line belongs; the timelines of that line are still played.
  void ForceRequestNextDialog() { ++_requests.next; }
  void ForceStopDialog() { ++_requests.skip; }

 private:
  // A caller's part of the screen. Callers with the same layout share the view.
  struct Stage;
  using StagePointer = std::shared_ptr<Stage>;
  // Counters, so that each line reacts only to requests that are made while it waits.
  struct Requests {
    int next = 0, skip = 0;
    friend bool operator==(const Requests&, const Requests&) = default;
  };

  Text GetActorId(const Dialog& dialog) const;
  Ref<Sprite> GetAtlasSprite(const Text& characterId, const Text& characterPose) const;

  StagePointer OpenDialogView(DataModels::DialogLayoutType layoutType);
  void ShowLine(Stage& stage, const Dialog& dialog, const Text& formatStringLocID,
                bool isRaycastBlockingEnabled) const;
  void UpdateView(const Stage& stage) const;
  void CloseDialogView(const StagePointer& stage);  // Does nothing for null and for a closed view.
  Task<> WaitForDialog(Dialog dialog);

  std::shared_ptr<TessarinSessionUISubsystem> _sessionUI;
  std::shared_ptr<SpriteAtlasController> _spriteAtlasController;
  std::shared_ptr<const GameDefinitions> _controller;
  std::shared_ptr<Aldoran::Analytics::IAnalyticsDispatcher> _analyticsDispatcher;

  Requests _requests;
  std::vector<StagePointer> _stages;
  StagePointer _standaloneStage;
  std::set<std::string> _spriteAtlasIds;  // The tags that were acquired.
  bool _areAssetsLoaded = false;          // True once the assets of a whole dialogue are loaded.
  Text _selectedHeroId;
  bool _isDisposed = false;
};

}  // namespace Tessarin
