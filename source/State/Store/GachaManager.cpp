/*
 * Opens the crates that a player has received, one scene after another. The two load methods sort
 * the crates by scene into _gachasToOpen, put the contents into _gachasRewards and call Begin,
 * which starts a single loop, OpenCratesAsync. For each scene the loop loads it, shows the
 * GachaView with the rewards that belong there, waits for the view to close and unloads the scene.
 * CloseGachaSequence then brings back the other views and releases what is left. After each wait
 * the code must check that the session still lives, for which GetServices throws.
 */
#include "State/Store/GachaManager.h"

#include "Core/AssetLoader/AssetController.h"
#include "Core/AssetLoader/DatabaseController.h"
#include "Core/Bridge/BridgedComponentCollectionController.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Presentation/ItemTemplates.h"
#include "Data/Rewards/RewardController.h"
#include "Data/Rewards/RewardsUtils.h"
#include "Data/Templates/Databases.h"
#include "State/Sequences/GachaSequenceManager.h"
#include "State/Store/FrozenCurrenciesManager.h"
#include "State/Store/UnseenRewards.h"
#include "State/TessarinStateMachine.h"
#include "Utilities/Constants/Rewards.h"
#include "View/Rewards/DoobersView.h"
#include "View/Rewards/GenericRewardsView.h"
#include "View/Roster/UnlockDinoPopup.h"
#include "View/Sanctuary/GachaView.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/Toasts/IToastController.h"
#include "View/WaitingView.h"
#include "engine/rendering/Renderer.h"
#include "engine/scene/Scenes.h"
#include "framework/Utils/Async/TaskExtensions.h"

namespace Tessarin {

GachaManager::GachaManager(TessarinStateMachine& stateMachine) : _tessarinStateMachine(&stateMachine) {}
GachaManager::~GachaManager() = default;

// The OnExit handlers ask this instead of calling GetServices, because they must not throw while a
// scope is being left.
bool GachaManager::IsSessionAlive() const {
  return _tessarinStateMachine && !_tessarinStateMachine->IsDisposed();
}

// Also serves as a cancellation point: calls that ignore the result are there to stop a task whose
// session ended during a wait.
const SessionServices& GachaManager::GetServices() const {
  if (!IsSessionAlive()) throw TaskCancelled();
  return _tessarinStateMachine->GetServices();
}

// ---- The crates to open

bool GachaManager::TryLoadScene(Text gachasOrigin, const List<Reward>& displayedRewards,
                                const List<Reward>& allRewards, Ref<const Transform> dooberStartTarget) {
  FillGachasDictionary(displayedRewards);
  // Ends before any reward is stored, so the caller can present them in another way.
  if (_gachasToOpen.empty()) return false;
  for (const Reward& reward : allRewards) {
    _allRewards.push_back(reward);
    if (IsFromCrate(reward)) AddContents(RewardsUtils::ToReceivedReward(reward));  // He has seen the rest.
  }
  Begin(std::move(gachasOrigin), std::move(dooberStartTarget));
  return true;
}

void GachaManager::LoadGachaScene(Text gachasOrigin, const List<Reward>& gachas,
                                  const List<ReceivedReward>& gachasRewards,
                                  Ref<const Transform> dooberStartTarget) {
  // Unlike in TryLoadScene, the whole second list is taken as contents of the crates, without a
  // check of each reward's origin.
  FillGachasDictionary(gachas);
  if (_gachasToOpen.empty()) return;
  RewardsUtils::ToRewards(gachasRewards, _allRewards);
  for (const ReceivedReward& reward : gachasRewards) AddContents(reward);
  Begin(std::move(gachasOrigin), std::move(dooberStartTarget));
}

void GachaManager::FillGachasDictionary(const List<Reward>& rewards) {
  // Grouping by scene lets one load serve several crates: two crates for scene A and one for scene
  // B make two entries, and so two scenes.
  const RewardController& controller = *GetServices().rewardController;
  for (const Reward& reward : rewards)
    if (reward.amount > 0 && controller.IsRewardAGacha(reward))
      _gachasToOpen[controller.TryGetCollection(reward.id)->sceneToLoad].push_back(reward);
}

bool GachaManager::IsFromCrate(const Reward& reward) const {
  const RewardMetaData& origin = reward.itemSpecificData;
  const RewardCollection* crate = GetServices().rewardController->TryGetCollection(origin.groupId);
  // A known group decides by its own kind. For an unknown one, a group id that isn't blank is
  // taken as the sign of a crate.
  return crate ? crate->IsGacha() : !isBlank(origin.groupUniqueId);
}

// The answer also lists the crate itself.
void GachaManager::AddContents(const ReceivedReward& reward) {
  if (reward.type == Constants::RewardTypes::kCollection) return;
  _gachasRewards.push_back({reward, GetServices().rewardController->TryGetReceivedRewardRarity(reward)});
}

// When crates are being opened already, new ones wait.
void GachaManager::Begin(Text gachasOrigin, Ref<const Transform> dooberStartTarget) {
  // Done before anything is shown, so the contents are already noted as unseen if the opening is
  // interrupted.
  KeepUnseenContents();
  _gachasOrigin = std::move(gachasOrigin);
  _dooberStartTarget = std::move(dooberStartTarget);
  // A running loop looks at _gachasToOpen after each scene and so finds the new crates by itself.
  // A second loop would load scenes at the same time and share the same fields.
  if (!std::exchange(_isOpeningCrates, true)) Catch(OpenCratesAsync());
}

// Only adds to what is kept, while the overload without parameters replaces it.
void GachaManager::KeepUnseenContents(const List<Reward>& allRewards) const {
  List<Reward> contents = noItems;
  std::ranges::copy_if(allRewards, std::back_inserter(contents),
                       [this](const Reward& reward) { return IsFromCrate(reward); });
  UnseenRewards::Add(UnseenRewards::Origin::Crates, contents);
}

void GachaManager::KeepUnseenContents() const {
  List<ReceivedReward> contents = noItems;
  for (const ReceivedRewardRarity& each : _gachasRewards) contents.push_back(each.ReceivedReward);
  // Contents from an earlier call may still be in _gachasRewards; without this they would be added
  // a second time.
  UnseenRewards::Forget(UnseenRewards::Origin::Crates);
  UnseenRewards::Add(UnseenRewards::Origin::Crates, GenericRewardsView::ToRewards(contents));
}

// ---- The scenes

Task<> GachaManager::OpenCratesAsync() {
  const std::shared_ptr<TessarinSessionUISubsystem> ui = GetServices().sessionUI;
  // The toasts and the views set aside here come back in CloseGachaSequence.
  GetServices().toastController->PauseQueue();
  ui->DeactivateCurrentlyActiveViews({ViewType::Of<GachaView>(), ViewType::Of<GenericRewardsView>(),
                                      ViewType::Of<WaitingView>(), ViewType::Of<UnlockDinoPopup>()});
  // Begin runs this only with at least one entry, so the first pass can take begin() without a
  // check.
  for (bool isLast = false; !isLast;) {
    const Text sceneName = _gachasToOpen.begin()->key;
    List<Reward> gachas = std::move(_gachasToOpen.begin()->value);
    // Removed before the scene is awaited. Crates for the same scene that arrive meanwhile make a
    // new entry and get a pass of their own.
    _gachasToOpen.erase(sceneName);
    const Task<> scene = OpenSceneAsync(sceneName, std::move(gachas));
    Catch(scene);
    co_await scene.settled();  // When one scene can't be shown, its crates count as opened.
    (void)GetServices();
    // Stored before the listeners run, since they may add crates. By then CloseGachaSequence has
    // reset _isOpeningCrates, so Begin starts a new loop for those, and this one must still end.
    isLast = _gachasToOpen.empty();
    if (isLast) CloseGachaSequence();
    OnGachaSequenceEnded.callAll();
  }
}

Task<> GachaManager::OpenSceneAsync(Text sceneName, List<Reward> gachas) {
  const std::shared_ptr<SceneController> scenes = GetServices().assetController->GetSceneController();
  const Ref<Scene> sceneBefore = &Scenes::active();
  // Collects the managers of the scene that is about to load.
  const auto sequences = std::make_shared<BridgedComponentCollectionController<GachaSequenceManager>>(
      GetServices().bridgedComponentDispatcher.get());
  const auto assetLoader = GetServices().assetController->GetAssetLoaderController();
  _materialsContext = assetLoader->CreateContext();
  // Handlers run in reverse order of their creation, so the scene's load is released before this
  // one disposes of the materials. The key of the current crate type is reset too, or the next
  // scene would skip assigning materials to a crate of the same type.
  const engine::OnExit dispose([this, sequences, assetLoader] {
    sequences->Dispose();
    _loadedMaterialAssets.clear();
    _currentCrateType = "";
    const auto materials = std::exchange(_materialsContext, nullptr);
    if (IsSessionAlive()) assetLoader->ReleaseContext(materials);
  });

  // An optional, so that the screen can go as soon as the scene is there. If the load fails, it
  // goes when the function is left.
  std::optional<WaitingScreen> waiting(std::in_place, *GetServices().sessionUI);
  const auto load = scenes->Load(std::string(sceneName), /*allowDownloads=*/true, LoadMode::Additive);
  // Created before the load is awaited, so a failed load is released as well.
  const engine::OnExit release([this, scenes, load] {
    if (IsSessionAlive()) scenes->Release(load);
  });
  const Ref<Scene> scene = co_await load->GetTask();
  // Ends only this scene: OpenCratesAsync goes on with the next one.
  if (!scene) throw NotFoundError("the crates' scene \"" + sceneName + "\" can't be loaded");
  Scenes::setActive(scene);
  waiting.reset();

  const Task<> presentation = ShowGachaViewAsync(sequences->GetItems(), sceneName, std::move(gachas));
  Catch(presentation);
  // Waits without passing on a failure, so that the scene is unloaded even if the presentation
  // went wrong.
  co_await presentation.settled();
  (void)GetServices();  // The end of a session unloads all scenes.
  co_await scenes->UnloadAsync(scene);
  // The earlier scene may have been unloaded in the meantime.
  if (sceneBefore && sceneBefore->loaded()) Scenes::setActive(sceneBefore);
}

// Ends when the view has closed.
Task<> GachaManager::ShowGachaViewAsync(std::vector<Ref<GachaSequenceManager>> sequences, Text sceneName,
                                        List<Reward> gachas) {
  // Without a sequence nobody would open the crates, so the view isn't shown at all.
  if (sequences.empty()) throw StateError("nobody opens crates in the scene \"" + sceneName + '"');
  const Ref<GachaView> view = GetServices().sessionUI->FindView<GachaView>();
  for (const Ref<GachaSequenceManager>& sequence : sequences) {
    // Added before Init and ShowView, so a request for materials made during either of them isn't
    // missed.
    sequence->OnLoadMaterialsRequested.add(this, [this](GachaSequenceManager& manager, const Reward& gacha) {
      Catch(AssignMaterialsToCrateAsync(&manager, gacha.id));
    });
    sequence->Init(view, *_tessarinStateMachine);
  }
  GetServices().sessionUI->ShowView<GachaView>(
      {.Gachas = std::move(gachas),
       .ReceivedRewards = TakeRewardsOf(sceneName),
       .LootTables = &GetServices().gameDefinitionDataController->GetLootTables(),
       .GachaOrigin = _gachasOrigin});
  while (view && view->IsOpen()) co_await nextFrame();
  // Rewards that the view hasn't used go back to the list, where a later scene or
  // CloseGachaSequence picks them up.
  if (view) std::ranges::move(view->TakeRemainingRewards(), std::back_inserter(_gachasRewards));
}

// Removes and returns the rewards for this scene. Rewards whose crates are opened in another scene stay.
GachaManager::ReceivedRewards GachaManager::TakeRewardsOf(const Text& sceneName) {
  ReceivedRewards taken;
  std::erase_if(_gachasRewards, [&](const ReceivedRewardRarity& reward) {
    // Only a reward from a known crate of another scene stays. With scenes A and B, the contents
    // of a crate for B wait during A, while a reward of unknown origin is taken by whichever scene
    // comes first.
    const RewardCollection* crate = GetServices().rewardController->TryGetCollection(reward.GetGroupId());
    if (crate && crate->IsGacha() && crate->sceneToLoad != sceneName) return false;
    taken.push_back(reward);
    return true;
  });
  return taken;
}

void GachaManager::CloseGachaSequence() {
  // From here on, a call of Begin starts a new loop.
  _isOpeningCrates = false;
  UnseenRewards::Forget(UnseenRewards::Origin::Crates);
  const SessionServices& services = GetServices();
  services.sessionUI->ActivateDeactivatedViews();
  services.toastController->ResumeQueue();
  if (auto* doobers = services.sessionUI->FindView<DoobersView>())
    doobers->ShowDoobers(std::exchange(_allRewards, noItems), std::exchange(_dooberStartTarget, nullptr));

  // What came beside the crates, or in one that could not be shown, has flown to the counters now.
  List<ReceivedReward> rest = noItems;
  // The exchange empties the list, so these rewards can't be released again after the next
  // opening.
  for (const ReceivedRewardRarity& each : std::exchange(_gachasRewards, {}))
    rest.push_back(each.ReceivedReward);
  if (!rest.empty())
    services.frozenCurrenciesManager->UnfreezeCurrencies(GenericRewardsView::ToRewards(rest));
}

// ---- The look of the crate

Task<> GachaManager::AssignMaterialsToCrateAsync(Ref<GachaSequenceManager> sequence, Text gachaId) {
  const RewardCollection* collection = GetServices().rewardController->TryGetCollection(gachaId);
  // The crate already has this look, or it is being loaded, so nothing needs to change.
  if (!collection || collection->crateType == _currentCrateType) co_return;
  const Ref<const CrateTemplate> crate =
      GetServices().databaseController->GetDatabases()->CrateDatabase->GetTemplateById(collection->crateType);
  if (!crate) co_return;
  // Set before the first co_await. It marks the latest request, against which each call compares
  // itself after its loads.
  _currentCrateType = crate->Id;
  const auto setEnabled = [sequence](bool isEnabled) {
    if (!sequence) return;
    for (const Ref<SkinnedRenderer>& renderer : sequence->GetGachaRenderers())
      if (renderer) renderer->setEnabled(isEnabled);
  };
  // Hides the crate while its materials load, so it isn't seen with the former look. The OnExit
  // shows it again on each way out, also after a failure.
  setEnabled(false);
  const engine::OnExit show([setEnabled] { setEnabled(true); });

  // All loads are requested before the first is awaited, so they needn't wait for one another.
  // Materials that are still held from the previous crate are used again.
  std::vector<MaterialLoad> loads;
  for (const AssetReference& asset : crate->MaterialAssets) {
    MaterialLoad& load = _loadedMaterialAssets[Text(asset.runtimeKey())];
    if (!load) load = _materialsContext->Load<Material>(asset, /*allowDownloads=*/true);
    loads.push_back(load);
  }
  List<Ref<Material>> materials;
  // A material that can't be loaded is left out; the others keep their order.
  for (const MaterialLoad& load : loads)
    if (const Ref<Material> material = co_await load->GetTask()) materials.push_back(material);
  // If crate type B is requested while A still loads, A stops here and leaves the renderers to B.
  if (!sequence || !crate || _currentCrateType != crate->Id)
    co_return;  // Another one is shown by now, or none.

  for (const Ref<SkinnedRenderer>& renderer : sequence->GetGachaRenderers())
    if (renderer) renderer->materials = materials;
  // Released only after the renderers have got their new materials. When a crate with materials 1
  // and 2 is followed by one with 2 and 3, only 1 goes. The keys are collected first, because
  // erasing inside the loop over the map would disturb it.
  std::vector<Text> unused;
  for (const auto& [key, load] : _loadedMaterialAssets)
    if (std::ranges::count(loads, load) == 0) unused.push_back(key);
  for (const Text& key : unused) {
    _materialsContext->TryRelease(_loadedMaterialAssets.at(key));
    _loadedMaterialAssets.erase(key);
  }
}

}  // namespace Tessarin
