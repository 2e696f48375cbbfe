#pragma once
#include "GameData/Rewards.h"
#include "framework/AddressableAssets/ILoadingContext.h"
#include "framework/Vantor/API/Models/Common.h"

namespace engine {
class Material;
}

namespace Tessarin {

class GachaSequenceManager;
class TessarinStateMachine;
struct ReceivedRewardRarity;
struct SessionServices;

// Opens the player's crates, each kind in a scene of its own, which the content names. Code that gives
// rewards calls it after it has shown them:
//
//   services.gachaManager->TryLoadScene("inbox", displayedRewards, allRewards);
//
// Meanwhile the other screens are hidden and toasts wait. At the end the rewards fly to their counters.
class GachaManager final : public Service {
 public:
  using ReceivedReward = Aldoran::Vantor::API::Models::ReceivedReward;

  explicit GachaManager(TessarinStateMachine& stateMachine);
  ~GachaManager() override;

  // Returns false when there is no crate among the displayed rewards. `allRewards` also contains the content
  // of the crates. The origin is for analytics.
  bool TryLoadScene(Text gachasOrigin, const List<Reward>& displayedRewards, const List<Reward>& allRewards,
                    Ref<const Transform> dooberStartTarget = nullptr);
  // For a purchase, whose answer contains the content. Does nothing without a crate.
  void LoadGachaScene(Text gachasOrigin, const List<Reward>& gachas,
                      const List<ReceivedReward>& gachasRewards,
                      Ref<const Transform> dooberStartTarget = nullptr);
  bool IsOpeningCrates() const { return _isOpeningCrates; }
  // Call it when the player sees closed crates that are his already. If the game ends before he has opened them, the next
  // launch tells him what was inside.
  void KeepUnseenContents(const List<Reward>& allRewards) const;

  // Raised after each scene, even if it could not be shown. Then the player is back on his screen, unless
  // IsOpeningCrates() returns true because another scene follows.
  Event<> OnGachaSequenceEnded;

 private:
  using ReceivedRewards = std::vector<ReceivedRewardRarity>;
  using MaterialLoad = std::shared_ptr<Aldoran::AddressableAssets::IAddressableOperation<Ref<Material>>>;

  void FillGachasDictionary(const List<Reward>& rewards);
  bool IsFromCrate(const Reward& reward) const;
  void AddContents(const ReceivedReward& reward);
  void Begin(Text gachasOrigin, Ref<const Transform> dooberStartTarget);
  void KeepUnseenContents() const;

  Task<> OpenCratesAsync();
  Task<> OpenSceneAsync(Text sceneName, List<Reward> gachas);
  Task<> ShowGachaViewAsync(std::vector<Ref<GachaSequenceManager>> sequences, Text sceneName,
                            List<Reward> gachas);
  ReceivedRewards TakeRewardsOf(const Text& sceneName);
  void CloseGachaSequence();

  Task<> AssignMaterialsToCrateAsync(Ref<GachaSequenceManager> sequence, Text gachaId);

  bool IsSessionAlive() const;  // The end of the session releases all scenes and assets.
  // Ends the calling task without an error when the session is over.
  const SessionServices& GetServices() const;

  Ref<TessarinStateMachine> _tessarinStateMachine;
  // The crates that have to be opened, by scene, in the order in which the player has got them.
  Map<List<Reward>> _gachasToOpen;
  ReceivedRewards _gachasRewards;  // The content of crates that has not been shown yet.
  Text _gachasOrigin;
  List<Reward> _allRewards = noItems;
  Ref<const Transform> _dooberStartTarget;
  bool _isOpeningCrates = false;

  std::shared_ptr<ILoadingContext> _materialsContext;
  Map<MaterialLoad> _loadedMaterialAssets;  // By the keys of the materials.
  Text _currentCrateType = "";              // The crate type whose materials are shown or being loaded.
};

}  // namespace Tessarin
