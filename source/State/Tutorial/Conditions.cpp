/*
 * Answers yes-or-no questions about the tutorial, the backend's switches, the player's data, the
 * running mission and the chosen squad, so that the tutorial's data can decide when a sequence may
 * start or is needless. Each answer is worked out anew from controllers that come either straight
 * from Services or from the session held by TessarinStateMachine; nothing is cached here. A
 * condition's parameters are in a Fields struct beside it, and the reflect::Class lines at the end
 * tie the two together. Two abstract bases do the shared lookups and leave one question to their
 * subclasses.
 */
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/AchievementDataController.h"
#include "Data/Player/MissionHistoryDataController.h"
#include "Data/Player/UnlockablesDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Player/WelcomeBackController.h"
#include "Data/Rules/SquadMissionUtils.h"
#include "Data/Rules/UserDataUtils.h"
#include "Data/Store/ShopOfferUtils.h"
#include "Data/Store/StoreOffer.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/AI/Behaviours/ShootingBehaviour.h"
#include "Game/Characters/Companion.h"
#include "Game/Characters/Hero.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/Room/RoomCollections.h"
#include "Game/Presentation/Widgets/AttackForeshadow.h"
#include "GameData/GameContent.h"
#include "State/Mission/MissionHelper.h"
#include "State/MissionSetup/MissionSetupController.h"
#include "State/Session/PlayerProfileController.h"
#include "State/Session/VantorFeaturesStatusMonitor.h"
#include "State/Store/StoreController.h"
#include "State/TessarinStateMachine.h"
#include "State/Tutorial/FTUEController.h"
#include "State/Tutorial/TessarinBaseCondition.h"
#include "Utilities/Constants/Characters.h"
#include "engine/scene/Scenes.h"
#include "framework/UI/ViewController.h"
#include "framework/UserExperience/Ids.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

// Conditions of the tutorial on the state of the game.
namespace Tessarin {

using Aldoran::UI::View;
using Aldoran::UI::ViewController;
using Aldoran::UI::ViewType;
using Aldoran::Vantor::Wallet::VantorWallet;

namespace {

// Returns the condition's name and its parameter.
std::string Describe(const char* condition, const char* what, const auto& value) {
  // With two currencies, for example, the result is "HasEnoughCurrencyCondition - Currencies
  // count: 2".
  return format("{0} - {1}: {2}", condition, what, value);
}

}  // namespace

// ---- The tutorial itself

struct AreSequencesCompletedFields {
  List<Aldoran::UserExperience::SequenceId> _sequenceIds;
};
// True once every listed sequence is completed, in whatever order that happened. An empty list is
// true, because all_of finds nothing that fails. While the player's state isn't loaded,
// FTUEController reports each sequence as not completed, so a list with entries is false then.
struct AreSequencesCompletedCondition final : TessarinBaseCondition, AreSequencesCompletedFields {
  bool IsTrue(const Services& services) const override {
    const auto& tutorial = services.Get<FTUEController>();
    return std::ranges::all_of(_sequenceIds,
                               [&](const Text& id) { return tutorial.IsSequenceCompleted(id); });
  }
};

struct AreSquadMissionsEnabledCondition final : TessarinBaseCondition {
  bool IsTrue(const Services& services) const override {
    // The id of this sequence comes from the tutorial's database, so the answer stays false until
    // FTUEController has been given one.
    return services.Get<FTUEController>().IsSquadMissionLockSequenceCompleted();
  }
};

// For lessons that the player can leave.
struct IsViewOpenFields {
  Text _viewType;  // Its class.
};
struct IsViewOpenCondition final : TessarinBaseCondition, IsViewOpenFields {
  std::string ToString() const override { return Describe("IsViewOpenCondition", "View", _viewType); }
  bool IsTrue(const Services& services) const override {
    // FindView may return null, which counts as not open. A view that is found must also say that
    // it is open, so its mere existence isn't enough.
    const View* view = services.Get<ViewController>().FindView(ViewType{_viewType});
    return view && view->IsOpen();
  }
};

// When it is true, the sequence isn't needed any more, and the tutorial marks it as completed without playing
// it.
struct BaseSetSequenceToCompletedCondition : TessarinBaseCondition {
  // Final, so that subclasses can't go round the shared lookup; they answer only the question
  // below, from the state machine they are given.
  bool IsTrue(const Services& services) const final {
    return ShouldSetSequenceToCompleted(services.Get<TessarinStateMachine>());
  }
  virtual bool ShouldSetSequenceToCompleted(const TessarinStateMachine& stateMachine) const = 0;
};

// The player has already raised a creature's rank without the tutorial, or is too advanced for the lesson.
struct SetRankUpDinoSequenceToCompletedCondition final : BaseSetSequenceToCompletedCondition {
  // Both limits are still within the lesson; only a value above them ends it. Nine companions at
  // rank 1 leave the lesson needed, a tenth makes it needless, and so does a single companion at
  // rank 2.
  static constexpr int kMaximumCompanionsUnlockedCount = 9;
  static constexpr int kMaximumCompanionRank = 1;

  bool ShouldSetSequenceToCompleted(const TessarinStateMachine& stateMachine) const override {
    const SessionServices& services = stateMachine.GetServices();
    const auto& owned = services.userDataController->GetUnlockablesDataController().GetUnlockableCharacters();
    int count = 0;
    // Goes through the game's content and looks each companion up among the player's characters,
    // not the other way round. An owned character that the content doesn't list is therefore not
    // counted, and heroes are left out by their type.
    for (const auto& [id, character] : services.gameDefinitionDataController->GetGameContent().Characters) {
      if (character.type != Constants::CharacterTypes::kCompanion) continue;
      const CharacterSplinteredState* companion = owned.find(character.id);
      // A null here means that the player doesn't own this companion.
      if (!companion) continue;
      // One raised companion settles the answer, so the count needn't be finished.
      if (companion->data.rank > kMaximumCompanionRank) return true;
      ++count;
    }
    return count > kMaximumCompanionsUnlockedCount;
  }
};

// The player has already changed his name in the sanctuary.
struct SetEditNameSequenceToCompletedCondition final : BaseSetSequenceToCompletedCondition {
  bool ShouldSetSequenceToCompleted(const TessarinStateMachine& stateMachine) const override {
    // Asks only whether the present name is valid; no record of the change itself is read.
    return stateMachine.GetServices().playerProfileController->PlayerHasValidName();
  }
};

// ---- Switches of the backend

struct IsFeatureEnabledFields {
  Text _featureId;
};
// The feature's id comes from the tutorial's data, so a new switch of the backend can be used
// without a new condition.
struct IsFeatureEnabledCondition final : TessarinBaseCondition, IsFeatureEnabledFields {
  std::string ToString() const override {
    return Describe("IsFeatureEnabledCondition", "Feature Id", _featureId);
  }
  bool IsTrue(const Services& services) const override {
    const auto& monitor = services.Get<TessarinStateMachine>().GetServices().vantorFeaturesStatusMonitor;
    return monitor->IsVantorFeatureEnabled(_featureId);
  }
};

// The same question as IsFeatureEnabledCondition, but for one fixed feature, which is why it has
// no Fields struct.
struct CanTriggerEditNamePopupSequenceCondition final : TessarinBaseCondition {
  bool IsTrue(const Services& services) const override {
    const auto& monitor = services.Get<TessarinStateMachine>().GetServices().vantorFeaturesStatusMonitor;
    return monitor->IsVantorFeatureEnabled("editPlayerName");
  }
};

// ---- The player's data

struct CanShowWelcomeBackCondition final : TessarinBaseCondition {
  bool IsTrue(const Services& services) const override {
    const auto& userData = services.Get<TessarinStateMachine>().GetServices().userDataController;
    // The rule itself is in the welcome back controller of the player's data; this condition only
    // makes it available to the tutorial.
    return userData->GetWelcomeBackController().CanShowWelcomeBack();
  }
};

// The amounts that the player must have, each with the id of its currency. An entry without an
// amount asks for 0.
struct HasEnoughCurrencyFields {
  struct Currency {
    Text CurrencyId;
    std::int64_t CurrencyAmount = 0;
  };
  List<Currency> _currencies;
};
struct HasEnoughCurrencyCondition final : TessarinBaseCondition, HasEnoughCurrencyFields {
  std::string ToString() const override {
    // Gives only the number of entries; the ids and amounts don't appear in the text.
    return Describe("HasEnoughCurrencyCondition", "Currencies count", _currencies.size());
  }
  bool IsTrue(const Services& services) const override {
    auto& wallet = services.Get<VantorWallet>();
    // Every entry must be covered, and an exact match is enough: a balance of 100 meets an amount
    // of 100, while 99 doesn't. It uses the foreseen balance from UserDataUtils, so it must not be
    // swapped for another reading of the wallet without checking the difference. An empty list is
    // true.
    return std::ranges::all_of(_currencies, [&](const Currency& each) {
      return UserDataUtils::GetForeseenBalance(wallet, each.CurrencyId) >= each.CurrencyAmount;
    });
  }
};

// The player owns the character and can pay for its next level or rank.
struct CharacterToRaiseFields {
  Text _characterId;
};
// Does the part that levels and ranks have in common: it finds the character in the content and in
// the player's collection, asks the subclass for the price of the next step, and checks whether
// the player can pay it. IsTrue is final, so a subclass decides only through FindCosts.
struct CanRaiseCharacterCondition : TessarinBaseCondition, CharacterToRaiseFields {
  bool IsTrue(const Services& services) const final {
    const SessionServices& session = services.Get<TessarinStateMachine>().GetServices();
    const UserDataController& player = *session.userDataController;
    const GameContent& content = session.gameDefinitionDataController->GetGameContent();
    const Character* character = content.Characters.find(_characterId);
    const CharacterSplinteredState* state = player.GetOwnedCharacters().find(_characterId);
    // Both are needed: the content gives the rules for the character, the state gives its present
    // level and rank. An unknown id and a character that the player doesn't own are both simply
    // false.
    if (!character || !state) return false;
    const std::optional<CostList> costs = FindCosts(*character, *state, content);
    // A missing cost list means that no step is possible, which differs from a list without
    // entries: that one still goes to CanAfford. The test of costs must come first, because an
    // empty optional can't be dereferenced.
    return costs && UserDataUtils::CanAfford(*costs, player);
  }
  // Returns nothing while the next step is out of reach at any price.
  virtual std::optional<CostList> FindCosts(const Character& character, const CharacterSplinteredState& state,
                                            const GameContent& content) const = 0;
};
// For the next level. The price is asked for the level that the character has now.
struct CanLevelUpCharacterCondition final : CanRaiseCharacterCondition {
  std::optional<CostList> FindCosts(const Character& character, const CharacterSplinteredState& state,
                                    const GameContent& content) const override {
    // At the current maximum there is no next level to pay for, so the answer is false however
    // rich the player is.
    if (UserDataUtils::IsAtCurrentMaxLevel(character, state, content)) return std::nullopt;
    return UserDataUtils::GetLevelUpCosts(character, state, content, state.data.level);
  }
};
// For the next rank, with the price for the rank that the character has now.
struct CanRankUpCharacterCondition final : CanRaiseCharacterCondition {
  std::optional<CostList> FindCosts(const Character& character, const CharacterSplinteredState& state,
                                    const GameContent& content) const override {
    // Either limit is enough to stop. With a maximum rank of 5, a character at rank 5 is refused
    // by the first test, and the second one isn't asked any more. The costs are then not looked up
    // for a rank beyond the last.
    if (state.data.rank >= UserDataUtils::GetMaxRank(character, content) ||
        UserDataUtils::IsAtCurrentMaxRank(character, state, content))
      return std::nullopt;
    return UserDataUtils::GetRankUpCosts(character, state, content, state.data.rank);
  }
};

struct IsCharacterRaisedFields {
  Text _characterId;
};
// Tells whether a lesson about raising this character has had its effect. It looks at the level
// only.
struct IsCharacterRaisedCondition final : TessarinBaseCondition, IsCharacterRaisedFields {
  std::string ToString() const override {
    return Describe("IsCharacterRaisedCondition", "Character Id", _characterId);
  }
  bool IsTrue(const Services& services) const override {
    const auto& player = services.Get<TessarinStateMachine>().GetServices().userDataController;
    const CharacterSplinteredState* state = player->GetOwnedCharacters().find(_characterId);
    // An owned character at level 1 is not raised yet, and at level 2 it is. A higher rank alone
    // doesn't count, and a character that isn't owned is false.
    return state && state->data.level > 1;
  }
};

struct IsAchievementClaimableFields {
  Text _achievementId;
};
// True while a reward of this achievement is waiting to be collected. It goes back to false when
// the tier's state changes, so it suits a lesson's start better than a lasting record of progress.
struct IsAchievementClaimableCondition final : TessarinBaseCondition, IsAchievementClaimableFields {
  std::string ToString() const override {
    return Describe("IsAchievementClaimableCondition", "Achievement Id", _achievementId);
  }
  bool IsTrue(const Services& services) const override {
    const auto* progress =
        services.Get<AchievementDataController>().GetAchievementsProgresses().find(_achievementId);
    // The lookup gives null for an id without progress, which must be ruled out before the entry
    // is used.
    return progress && (*progress)->GetTierState() == TierState::Claimable;
  }
};

// One claimed tier of one achievement is enough, whichever it is. Without any progress it is
// false.
struct HasClaimedAchievementCondition final : TessarinBaseCondition {
  bool IsTrue(const Services& services) const override {
    // Tests whether a last claimed tier is present, not its number, so a tier numbered 0 would
    // count as well.
    return std::ranges::any_of(
        services.Get<AchievementDataController>().GetAchievementsProgresses(),
        [](const auto& each) { return each.value->GetAchievementState().lastClaimedTier.has_value(); });
  }
};

struct IsStoreOfferAvailableFields {
  Text _storeOfferId;
};
// It isn't enough that the store has the offer: it must also be one that the store would show to
// this player now.
struct IsStoreOfferAvailableCondition final : TessarinBaseCondition, IsStoreOfferAvailableFields {
  std::string ToString() const override {
    return Describe("IsStoreOfferAvailableCondition", "Store Offer Id", _storeOfferId);
  }
  bool IsTrue(const Services& services) const override {
    const SessionServices& session = services.Get<TessarinStateMachine>().GetServices();
    const auto* offer = services.Get<StoreController>().GetStoreOffers().find(_storeOfferId);
    // Uses the store's own display rule, so that a lesson doesn't point at an offer the store
    // hides. No overrides are passed. The payment features are asked from the monitor at each
    // evaluation, so the answer follows the backend's switches. An unknown offer id is false
    // before any of this is asked.
    return offer && ShopOfferUtils::ShouldDisplayOfferInStore(
                        **offer, /*currentOverrides=*/nullptr, *session.userDataController,
                        session.gameDefinitionDataController->GetGameContent(),
                        PaymentFeatures::From([&](std::string_view feature) {
                          return session.vantorFeaturesStatusMonitor->IsVantorFeatureEnabled(feature);
                        }));
  }
};

// ---- Missions

struct IsMissionCompletedFields {
  Text _missionId;
};
// Goes by the player's mission history, so it says nothing about the mission that is running;
// IsMissionSelectedCondition asks about that one.
struct IsMissionCompletedCondition final : TessarinBaseCondition, IsMissionCompletedFields {
  std::string ToString() const override {
    return Describe("IsMissionCompletedCondition", "Mission Id", _missionId);
  }
  bool IsTrue(const Services& services) const override {
    return services.Get<MissionHistoryDataController>().IsMissionCompleted(_missionId);
  }
};

// Whether this mission is being played.
struct IsMissionSelectedFields {
  Text _missionId;
};
struct IsMissionSelectedCondition final : TessarinBaseCondition, IsMissionSelectedFields {
  std::string ToString() const override {
    return Describe("IsMissionSelectedCondition", "Mission Id", _missionId);
  }
  bool IsTrue(const Services& services) const override {
    // Unlike IsHeroCondition, this takes the helper with Get and uses it unchecked, so it must
    // only be asked while there is a mission.
    return services.Get<MissionHelper>().GetMissionController().GetMission().identifier == _missionId;
  }
};

// Conditions on the hero's present action, for lessons that wait until the player has done something. False
// outside missions.
struct IsHeroFields {
  // The underlying type is fixed, so a value read from data can lie outside the names below;
  // IsTrue answers false for it.
  enum class State : std::int32_t {
    Free,  // No scripted sequence controls him.
    Moving,
    Shooting,
    Dashing,
    AbleToSummon,
    Accompanied,  // By at least one of his creatures.
    Warned        // An attack is marked on the ground, or there is nobody left who could mark one.
  };
  State _state = State::Free;
};
struct IsHeroCondition final : TessarinBaseCondition, IsHeroFields {
  std::string ToString() const override {
    return Describe("IsHeroCondition", "State", reflect::nameOf(_state));
  }
  // Looks the hero up step by step, answers false as soon as something is missing, and only then
  // turns to the state that was asked for.
  bool IsTrue(const Services& services) const override {
    // Find is used here instead of Get, because having no mission is a normal case for this
    // condition, and the null is handled below.
    const Ref mission = services.Find<MissionHelper>();
    const auto characters = mission ? mission->GetCharactersController() : nullptr;
    const Ref<Hero> hero = characters ? characters->GetHero() : nullptr;
    // A scripted hero fails every state, not only Free. His movement during a scene would
    // otherwise pass for something that the player has done.
    if (!hero || hero->IsControlledByScriptedSequence()) return false;
    const auto& companions = characters->GetCompanionsController().GetCompanions();
    switch (_state) {
      // Nothing is left to check, since the test above has already ruled out a scripted hero.
      case State::Free: return true;
      // Any speed above 0 counts, however slow.
      case State::Moving: return hero->GetMovementBehaviour()->GetSpeedMagnitude() > 0;
      case State::Shooting: return hero->GetShootingBehaviour()->IsPressingShoot();
      case State::Dashing: return hero->IsDashing();
      case State::AbleToSummon:
        // One affordable creature is enough, and an exact match counts: a cost of 3 is met by 3
        // ability points. Entries can be null and are skipped. Whether the creature is already out
        // isn't asked.
        return std::ranges::any_of(companions, [&](const Ref<Companion>& each) {
          return each && each->GetCompanionData().Cost <= hero->GetCharacterData()->GetCurrentAbilityPoints();
        });
      // A creature that is present but dead is no company, so each entry is tested for null and
      // for life.
      case State::Accompanied:
        return std::ranges::any_of(companions,
                                   [](const Ref<Companion>& each) { return each && each->IsAlive(); });
      // A lesson on avoiding attacks waits for this state. If it needed a mark on the ground in
      // every case, it would wait for ever in a room where all encounters are over.
      case State::Warned: {
        const EncounterMonitor* encounters = mission->GetRoom().EncounterMonitors.GetEncounterMonitor();
        // Any one of three things is enough: a mark is in the scene, the room has no encounter
        // monitor, or no encounter is still open. The null test must stay before the loop that
        // uses the monitor. A monitor without encounters is also true, because all_of holds for an
        // empty list.
        return Scenes::find<AttackForeshadow>() || !encounters ||
               std::ranges::all_of(encounters->GetEncounters(), [](const Ref<Encounter>& each) {
                 return each->GetStatus() == EncounterStatus::Completed;
               });
      }
    }
    // Reached only when the number in _state has no case above.
    return false;
  }
};

// Never locks them for a player who had squad missions before the tutorial introduced them.
struct ShouldSquadMissionsBeLockedFields {
  // The lock can hold only until this mission is completed.
  Text _tryLockBeforeMissionId;
};
struct ShouldSquadMissionsBeLockedCondition final : TessarinBaseCondition, ShouldSquadMissionsBeLockedFields {
  bool IsTrue(const Services& services) const override {
    // Both parts must hold. Completing the mission ends the lock for good as far as the history
    // keeps it, and squad missions found at the initial boot prevent it from the start.
    return !services.Get<MissionHistoryDataController>().IsMissionCompleted(_tryLockBeforeMissionId) &&
           !SquadMissionUtils::WereSquadMissionsInProgressOnInitialBoot();
  }
};

// ---- The creatures in the squad for the next mission

struct HasAnyDinosaurSelectedInSlotFields {
  // Counts from 0, so the first slot is 0.
  std::int32_t _slotIndex = 0;
};
struct HasAnyDinosaurSelectedInSlotCondition final : TessarinBaseCondition,
                                                     HasAnyDinosaurSelectedInSlotFields {
  std::string ToString() const override {
    return Describe("HasAnyDinosaurSelectedInSlotCondition", "Slot index", _slotIndex);
  }
  bool IsTrue(const Services& services) const override {
    const auto companions = services.Get<MissionSetupController>().GetSelectedCompanions();
    // The order matters. The bounds are tested before the slot is read, and cmp_less compares the
    // signed index with the unsigned size by value, which is why -1 needs the test of its own.
    // With three slots, 2 is looked at, while 3 and -1 are false. A slot that exists but is empty
    // holds null and is false too.
    return _slotIndex >= 0 && std::cmp_less(_slotIndex, companions.size()) && companions[_slotIndex];
  }
};

struct IsDinosaurSelectedFields {
  Text _dinosaurId;
};
// Finds the creature in whichever slot it is; HasAnyDinosaurSelectedInSlotCondition asks about one
// slot and accepts any creature.
struct IsDinosaurSelectedCondition final : TessarinBaseCondition, IsDinosaurSelectedFields {
  std::string ToString() const override {
    return Describe("IsDinosaurSelectedCondition", "Dinosaur Id", _dinosaurId);
  }
  bool IsTrue(const Services& services) const override {
    // Empty slots are null and must be skipped before the id is compared.
    return std::ranges::any_of(
        services.Get<MissionSetupController>().GetSelectedCompanions(),
        [this](const auto* companion) { return companion && companion->data.definitionId == _dinosaurId; });
  }
};

}  // namespace Tessarin

// Each line names a condition, then its direct base, then its Fields struct if it adds one. A new
// condition should follow the same pattern, and the base must be the one it is declared with.
template struct reflect::Class<Tessarin::TessarinBaseCondition, Aldoran::UserExperience::BaseCondition>;
template struct reflect::Class<Tessarin::AreSequencesCompletedCondition, Tessarin::TessarinBaseCondition,
                               Tessarin::AreSequencesCompletedFields>;
template struct reflect::Class<Tessarin::AreSquadMissionsEnabledCondition, Tessarin::TessarinBaseCondition>;
template struct reflect::Class<Tessarin::IsViewOpenCondition, Tessarin::TessarinBaseCondition,
                               Tessarin::IsViewOpenFields>;
// Abstract, but listed as well, because the two conditions below name it as their base.
template struct reflect::Class<Tessarin::BaseSetSequenceToCompletedCondition,
                               Tessarin::TessarinBaseCondition>;
template struct reflect::Class<Tessarin::SetEditNameSequenceToCompletedCondition,
                               Tessarin::BaseSetSequenceToCompletedCondition>;
template struct reflect::Class<Tessarin::SetRankUpDinoSequenceToCompletedCondition,
                               Tessarin::BaseSetSequenceToCompletedCondition>;
template struct reflect::Class<Tessarin::IsFeatureEnabledCondition, Tessarin::TessarinBaseCondition,
                               Tessarin::IsFeatureEnabledFields>;
template struct reflect::Class<Tessarin::CanTriggerEditNamePopupSequenceCondition,
                               Tessarin::TessarinBaseCondition>;
template struct reflect::Class<Tessarin::CanShowWelcomeBackCondition, Tessarin::TessarinBaseCondition>;
template struct reflect::Class<Tessarin::HasEnoughCurrencyCondition, Tessarin::TessarinBaseCondition,
                               Tessarin::HasEnoughCurrencyFields>;
// The character's id belongs to this shared base, so the two conditions below list no Fields
// struct of their own.
template struct reflect::Class<Tessarin::CanRaiseCharacterCondition, Tessarin::TessarinBaseCondition,
                               Tessarin::CharacterToRaiseFields>;
template struct reflect::Class<Tessarin::CanLevelUpCharacterCondition, Tessarin::CanRaiseCharacterCondition>;
template struct reflect::Class<Tessarin::CanRankUpCharacterCondition, Tessarin::CanRaiseCharacterCondition>;
template struct reflect::Class<Tessarin::IsCharacterRaisedCondition, Tessarin::TessarinBaseCondition,
                               Tessarin::IsCharacterRaisedFields>;
template struct reflect::Class<Tessarin::IsAchievementClaimableCondition, Tessarin::TessarinBaseCondition,
                               Tessarin::IsAchievementClaimableFields>;
template struct reflect::Class<Tessarin::HasClaimedAchievementCondition, Tessarin::TessarinBaseCondition>;
template struct reflect::Class<Tessarin::IsStoreOfferAvailableCondition, Tessarin::TessarinBaseCondition,
                               Tessarin::IsStoreOfferAvailableFields>;
template struct reflect::Class<Tessarin::IsMissionCompletedCondition, Tessarin::TessarinBaseCondition,
                               Tessarin::IsMissionCompletedFields>;
template struct reflect::Class<Tessarin::IsMissionSelectedCondition, Tessarin::TessarinBaseCondition,
                               Tessarin::IsMissionSelectedFields>;
template struct reflect::Class<Tessarin::IsHeroCondition, Tessarin::TessarinBaseCondition,
                               Tessarin::IsHeroFields>;
template struct reflect::Class<Tessarin::ShouldSquadMissionsBeLockedCondition,
                               Tessarin::TessarinBaseCondition, Tessarin::ShouldSquadMissionsBeLockedFields>;
template struct reflect::Class<Tessarin::HasAnyDinosaurSelectedInSlotCondition,
                               Tessarin::TessarinBaseCondition, Tessarin::HasAnyDinosaurSelectedInSlotFields>;
template struct reflect::Class<Tessarin::IsDinosaurSelectedCondition, Tessarin::TessarinBaseCondition,
                               Tessarin::IsDinosaurSelectedFields>;
