/*
 * Builds the controllers around a room and fills it with a hero, companions and mobs. The
 * constructor loads what doesn't depend on a mission. A test then calls Choose() if it wants
 * companions, CreateController() to launch the mission, and CreateCharacters(), or prepares the
 * room itself and calls LoadCharacters(). Time passes only through frames, so waiting means
 * simulating.
 */
#pragma once
#include "Core/ActionModeGameConstants.h"
#include "Core/AssetLoader/CharacterAnimationAssetsController.h"
#include "Core/AssetLoader/DatabaseController.h"
#include "Data/Animation/AnimationTemplate.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "Data/Rewards/RewardController.h"
#include "Data/Templates/Databases.h"
#include "Game/AI/Behaviours/AnimationBehaviour.h"
#include "Game/Characters/Hero.h"
#include "Game/Missions/CharacterAssetsController.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/MobPowerController.h"
#include "Game/Missions/Room/CommonRoomContainer.h"
#include "Game/Presentation/AssetReferencePoolsController.h"
#include "Game/Presentation/Cameras/CamerasManager.h"
#include "Game/Presentation/FxHelper.h"
#include "Game/Presentation/VFXPlayerCollectionController.h"
#include "Game/Presentation/Widgets/FloatingCombatTextPooler.h"
#include "Game/Presentation/Widgets/GameScreenCanvasController.h"
#include "GameData/GameContent.h"
#include "framework/Boot/Booter.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "support/RoomTest.h"

namespace Tessarin {

// Base of tests with the sample game's own characters in one of its rooms, which are created in the same
// order as in a mission.
class MissionCastTest : public RoomTest {
 protected:
  MissionCastTest() {
    // This step comes before the resolver is asked for the localization.
    Aldoran::Boot::Booter::Run(Aldoran::BootStep::PreBoot);
    localization = Resolver::GetInstance<ILocalizationProvider>();
    forget(localization->LoadCulture(Culture("en-US"), TextSet::Complete));
    UseSampleContent();
    ActionModeGameConstants::Initialize(GetContent().GetGameConstants());
    // GetDatabases() is dereferenced just below, so the databases must be complete by then.
    Await(databases->LoadAsync());
    mobPower->BuildAllMobPowerLevels();
    assets = std::make_shared<CharacterAssetsController>(assetLoader, *GetDatabases().CharacterDatabase,
                                                         *GetDatabases().MobTagDatabase);
    // The hero must be owned before the next line looks her up among the player's characters.
    player->Own("Hero_Mara", /*level=*/3);
    assets->SetHeroToLoad(player->characters.at("Hero_Mara"));
  }
  // The body of a destructor runs before the members are destroyed, so the loop is reset while the
  // controllers that its objects may use still exist.
  ~MissionCastTest() override { Loop::reset(); }

  const GameContent& GetContent() const { return definitions->GetGameContent(); }
  const Databases& GetDatabases() const { return *databases->GetDatabases(); }

  // Call it before LoadCharacters(), which loads the assets of the chosen team.
  void Choose(std::initializer_list<const char*> companionIds) {
    for (const char* id : companionIds) player->Own(id, /*level=*/2);
    std::vector<const CharacterSplinteredState*> states;
    for (const char* id : companionIds) states.push_back(player->characters.find(id));
    assets->SetCompanionsToLoad(states);
  }

  // Must come before LoadCharacters(), which dereferences `characters`. The launch stands first,
  // because the controller is given the mission. Without a boss fight the reference stays empty.
  void CreateController(const char* missionId, Ref<BossFightController> bossFight = {}) {
    Launch(missionId);
    characters.emplace(*definitions, GetDatabases(),
                       CharactersController::Dependencies{.CharacterAssets = assets,
                                                          .Pools = pools,
                                                          .Mission = mission,
                                                          .Player = player,
                                                          .Rewards = rewards.get(),
                                                          .Localization = localization.get(),
                                                          .MobPower = mobPower,
                                                          .BossFight = bossFight});
  }

  // The room's first slots get these mobs. The others stay empty.
  void CreateCharacters(std::initializer_list<const char*> mobIds) {
    // A fixed seed gives the same room in each run.
    PrepareRoom(/*seed=*/1);
    GetMonitor().AddEncounters(collections->Encounters.GetEncounters());
    LoadCharacters(mobIds);
  }
  // The second half of that, for a test that prepares the room and its encounters itself.
  void LoadCharacters(std::initializer_list<const char*> mobIds = {}) {
    // The helper gets plain pointers, so the controller must exist by now and stay in place while
    // effects are played.
    FxHelper::SetReferences(pools.get(), &*characters, layout.get());
    const Ref<Camera> camera = layout->GetCamerasManager()->GetMainCamera();
    const CommonRoomContainer& widgets = *layout->GetCommonRoomContainer();
    widgets.GetFloatingCombatTextPooler()->Initialize(widgets.GetFloatingCombatTextContainer(),
                                                      localization.get());
    widgets.GetGameScreenCanvasController()->SetupCanvas(camera);

    characters->SetCommonRoomParameters(layout.get(), *collections, nullptr);
    // The spawns are asked for their slots only after the room's monitors are known, and each
    // template is chosen before the load below, so that the load covers the chosen mobs.
    assets->SetMobsToLoad(collections->EncounterMonitors);
    for (std::size_t slot = 0; const char* id : mobIds)
      assets->GetWaveSpawns().at(slot++)->SelectTemplateById(id);
    Await(assets->LoadDataAsync());
    // Needs the loaded assets. The animation clips follow in a second load, because their
    // templates are read from the characters that this creates.
    characters->Initialize(camera, 3);
    for (const Ref<CharacterBase>& each : characters->GetAllCharacters())
      clips->AddEntityWithAnimationClipsToLoad(*each->GetAnimationBehaviour()->GetAnimationTemplate());
    Await(clips->LoadDataAsync());
    layout->GetCamerasManager()->SetIsMainCameraRendering(true);
    // A failed assertion leaves only this method, and the test that called it goes on unless it
    // checks for that.
    ASSERT_TRUE(SimulateUntil([&] { return GetHero().IsActive(); }));
  }

  EncounterMonitor& GetMonitor() const { return *collections->EncounterMonitors.GetEncounterMonitor(); }
  Hero& GetHero() const { return *characters->GetHero(); }
  static bool SimulateUntil(const std::function<bool()>& isDone, int atMostSeconds = 5) {
    // Five seconds are at most 5 * 30 = 150 frames. The condition is tested before each frame, so
    // one that already holds costs none. It is asked once more at the end and must bear repeated
    // calls.
    for (int left = atMostSeconds * 30; left > 0 && !isDone(); --left) frames(1, 1.f / 30);
    return isDone();
  }

  std::shared_ptr<ILocalizationProvider> localization;
  // Members are initialized in the order of their declaration, so the player has to stand before
  // the controllers that receive it.
  const std::shared_ptr<FakePlayer> player = std::make_shared<FakePlayer>();
  const std::shared_ptr<DatabaseController> databases =
      std::make_shared<DatabaseController>(assetLoader, definitions);
  const std::shared_ptr<MobPowerController> mobPower =
      std::make_shared<MobPowerController>(player, definitions);
  const std::shared_ptr<RewardController> rewards = std::make_shared<RewardController>(definitions, player);
  const std::shared_ptr<VFXPlayerCollectionController> vfxPlayers =
      std::make_shared<VFXPlayerCollectionController>(dispatcher.get(), pools);
  const std::shared_ptr<CharacterAnimationAssetsController> clips =
      std::make_shared<CharacterAnimationAssetsController>(assetLoader);
  std::shared_ptr<CharacterAssetsController> assets;
  // Empty until CreateController(), because it needs a launched mission. As the last member it is
  // destroyed first, while the objects whose plain pointers it got are still alive.
  std::optional<CharactersController> characters;
};

}  // namespace Tessarin
