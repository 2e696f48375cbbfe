#pragma once
#include "State/TessarinStateBase.h"

namespace Tessarin {

// The last state of the start-up, behind the boot screen. It loads everything else that the game needs: the
// player's data, the assets that every screen needs, the views and the databases.
//
// A new player comes here twice in a session: before the tutorial without an account, when the client invents
// a hero and a companion for him, and again after his login.
class LoadingState final : public TessarinStateBase {
 protected:
  void OnEnter() override;
  void OnExit() override;
  Transition GetTransition() override;

 private:
  // Runs all steps from the beginning. When it returns false or throws, the player can try again; what is
  // loaded by then stays.
  Task<bool> LoadAsync();
  void BeginStep(const char* step) const;  // Reports the step to analytics.
  void EndStep(const char* step) const;

  Task<bool> LoadTutorialStateAsync();
  Task<> InitializeAssetsAsync();
  Task<> DownloadAssetsAsync();
  Task<> AskForDownloadAsync(std::int64_t totalBytes);
  bool ShouldDownloadRemoteContent() const;

  Task<bool> LoadGameDataAsync();
  Task<> LoadFontFallbacksAsync();
  Task<> LoadAudioAsync();
  Task<> LoadAtlases();
  Task<> LoadViewsAsync();
  Task<> LoadDatabases();
  Task<bool> LoadPlayerDataAsync();
  void MakeUpPlayerData() const;

  void PrepareGame() const;
  void FetchWhatCanWait() const;

  std::optional<Task<>> _loadingTask;
  bool _isDownloadAuthorized = false;
};

}  // namespace Tessarin
