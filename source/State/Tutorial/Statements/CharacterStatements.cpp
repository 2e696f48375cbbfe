// Steps that stop the characters of a mission, let them continue, and change how they are drawn.
#include "Game/AI/AICharacter.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/AI/Behaviours/OrientationBehaviour.h"
#include "Game/AI/Behaviours/ShootingBehaviour.h"
#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Game/Characters/CharacterVisual.h"
#include "Game/Characters/Companion.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/Abilities/CharacterAbilityBehaviour.h"
#include "Game/Missions/CharactersController.h"
#include "State/Mission/MissionHelper.h"
#include "State/Mission/PlayingMissionState.h"
#include "State/MissionSetup/MissionSetupController.h"
#include "State/TessarinStateMachine.h"
#include "State/Tutorial/Statements/BaseStatementPlayer.h"
#include "engine/trees/TreeRunner.h"

namespace Tessarin {

namespace {

// Returns the characters that are alive: the hero first, then his companions, then the enemies.
template <class Choice>
std::vector<CharacterBase*> FindFighters(const Choice& choice, const SequencePlayer& sequencePlayer) {
  // The mission's characters controller must exist here: it is dereferenced before the choice is
  // looked at, even if all three flags are false.
  CharactersController& controller =
      *sequencePlayer.GetDependency<MissionHelper>()->GetCharactersController();
  // The pointers own nothing. Both callers use them up without a co_await in between; don't keep
  // the list for a later frame.
  std::vector<CharacterBase*> fighters;
  const auto add = [&](CharacterBase* character) {
    // The list is made anew for each step, so a character that has died since it was locked gets
    // no unlock.
    if (character && character->IsAlive()) fighters.push_back(character);
  };
  if (choice._applyOnHero) add(controller.GetHero().get());
  if (choice._applyOnCompanions)
    for (const Ref<Companion>& each : controller.GetCompanionsController().GetCompanions()) add(each.get());
  if (choice._applyOnMobs)
    for (const Ref<AICharacter>& each : controller.GetMobCharacters()) add(each.get());
  return fighters;
}

}  // namespace

// ---- Locks. They are counted: each LockCharacters needs its own UnlockCharacters. Interrupted actions are
// not resumed.

struct LockCharactersFields {
  bool _applyOnHero = true, _applyOnCompanions = true, _applyOnMobs = true;
  bool _lockMovement = true, _lockAttacks = true, _lockOrientation = true, _lockTargeting = true;
};
struct LockCharacters final : ActionStatement<LockCharacters>, LockCharactersFields {
  struct StatementPlayer final : GameStatementPlayer<LockCharacters> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      // The list is complete before the first character is locked, so changes to the controller's
      // own lists during the loop don't disturb it.
      for (CharacterBase* character : FindFighters(*Statement, *sequencePlayer)) Statement->Lock(*character);
      // Makes the function a coroutine, since nothing in it is awaited. All characters are locked
      // without a frame in between.
      co_return;
    }
  };

  void Lock(CharacterBase& character) const {
    if (_lockMovement) {
      MovementBehaviour& movement = *character.GetMovementBehaviour();
      // What is under way is ended first, then the lock is set. The dash, the sprint and the plain
      // movement each have their own call.
      movement.StopDash();
      movement.StopSprinting();
      movement.StopMovement();
      movement.Lock();
    }
    if (_lockAttacks) LockAttacks(character);
    if (_lockOrientation) character.GetOrientationBehaviour()->Lock();
    if (_lockTargeting) {
      character.GetTargetingBehaviour()->ClearTarget();
      character.GetTargetingBehaviour()->Lock();
    }
  }

  // A ShootingBehaviour on the object decides, whatever the character's class: an AICharacter that
  // has one gets its shooting locked, and its behaviour tree goes on. A character that is neither
  // is left as it is.
  static void LockAttacks(CharacterBase& character) {
    if (auto* shooting = character.object().find<ShootingBehaviour>()) {
      shooting->CancelShooting();
      shooting->CancelReload();
      shooting->Lock();
    } else if (auto* fighter = dynamic_cast<AICharacter*>(&character)) {
      // The tree is stopped before the ability is interrupted, so that it can't choose a new
      // ability afterwards.
      fighter->GetBehaviorTree()->stop();
      fighter->GetAbilityBehaviour()->InterruptAbility();
    }
  }
};

struct UnlockCharactersFields {
  bool _applyOnHero = true, _applyOnCompanions = true, _applyOnMobs = true;
  bool _unlockMovement = true, _unlockAttacks = true, _unlockOrientation = true, _unlockTargeting = true;
};
struct UnlockCharacters final : ActionStatement<UnlockCharacters>, UnlockCharactersFields {
  struct StatementPlayer final : GameStatementPlayer<UnlockCharacters> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      for (CharacterBase* character : FindFighters(*Statement, *sequencePlayer))
        Statement->Unlock(*character);
      co_return;
    }
  };

  // Each flag releases its own part only. Example: after a LockCharacters with all flags set, an
  // unlock with only _unlockMovement set releases the movement, while attacks, orientation and
  // targeting stay locked.
  void Unlock(CharacterBase& character) const {
    if (_unlockMovement) character.GetMovementBehaviour()->Unlock();
    if (_unlockAttacks) {
      // Must test the same things in the same order as LockAttacks. Otherwise a character would
      // have its tree started while the lock on its shooting remained.
      if (auto* shooting = character.object().find<ShootingBehaviour>())
        shooting->Unlock();
      else if (auto* fighter = dynamic_cast<AICharacter*>(&character))
        fighter->GetBehaviorTree()->start();
    }
    if (_unlockOrientation) character.GetOrientationBehaviour()->Unlock();
    if (_unlockTargeting) character.GetTargetingBehaviour()->Unlock();
  }
};

// ---- Looks. These work only while a mission is being played.

namespace {

// A template because the two field structs have no common base. Look needs _isEnabled,
// _desiredShader and _isRenderingOverUI; isMeant picks the characters.
template <class Look, class Filter>
void OverrideShaders(const Look& look, const SequencePlayer& sequencePlayer, const Filter& isMeant) {
  // Comes before the controller is fetched, so outside a mission the step ends without needing
  // one. This holds for switching an override off too.
  if (!sequencePlayer.GetDependency<TessarinStateMachine>()->IsInState<PlayingMissionState>()) return;
  const auto& characters = sequencePlayer.GetDependency<MissionHelper>()->GetCharactersController();
  // Unlike FindFighters, this doesn't ask whether a character is alive.
  for (const Ref<CharacterBase>& character : characters->GetAllCharacters()) {
    // The order matters: isMeant gets a reference, so null has to be ruled out first.
    if (!character || !character->GetCharacterVisual() || !isMeant(*character)) continue;
    if (look._isEnabled)
      character->GetCharacterVisual()->ActivateShaderOverride(look._desiredShader, look._isRenderingOverUI);
    else
      character->GetCharacterVisual()->DisableShaderOverride();
  }
}

}  // namespace

struct SetCharacterShaderOverrideFields {
  bool _isEnabled = true;
  // Compared with the CharacterId of the character's data. All characters that share a listed id
  // are changed; an id that nobody has is ignored, and an empty list changes nobody.
  List<Text> _characterIds;
  // These two are for an enabled override only.
  CharacterVisual::ShaderType _desiredShader = CharacterVisual::ShaderType::Base;
  bool _isRenderingOverUI = true;
};
struct SetCharacterShaderOverride final : ActionStatement<SetCharacterShaderOverride>,
                                          SetCharacterShaderOverrideFields {
  struct StatementPlayer final : GameStatementPlayer<SetCharacterShaderOverride> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      // The filter is called only while OverrideShaders runs, so it can hold a plain pointer to
      // this player.
      OverrideShaders(*Statement, *sequencePlayer, [this](const CharacterBase& character) {
        // An id that is listed twice gives a count of 2, which has the same effect as 1.
        return std::ranges::count(Statement->_characterIds, character.GetCharacterData()->CharacterId) > 0;
      });
      co_return;
    }
  };
};

struct SetShaderOverrideForAllCharactersFields {
  bool _isEnabled = true;
  CharacterVisual::ShaderType _desiredShader = CharacterVisual::ShaderType::Base;
  bool _isRenderingOverUI = true;
};
struct SetShaderOverrideForAllCharacters final : ActionStatement<SetShaderOverrideForAllCharacters>,
                                                 SetShaderOverrideForAllCharactersFields {
  struct StatementPlayer final : GameStatementPlayer<SetShaderOverrideForAllCharacters> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      // Accepts everyone, but OverrideShaders still leaves out characters without a visual.
      OverrideShaders(*Statement, *sequencePlayer, [](const CharacterBase&) { return true; });
      co_return;
    }
  };
};

// ---- The squad

// Stores the creatures that the tutorial has chosen for the player.
struct SaveCompanions final : ActionStatement<SaveCompanions> {
  struct StatementPlayer final : GameStatementPlayer<SaveCompanions> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      // The step is over as soon as this call returns; it awaits no result.
      sequencePlayer->GetDependency<MissionSetupController>()->SaveCompanionSelection();
      co_return;
    }
  };
};

}  // namespace Tessarin

// These stand outside Tessarin because an explicit instantiation must appear in a namespace that
// encloses its template. The third argument names the struct with the statement's fields;
// SaveCompanions has none and leaves it out.
template struct reflect::Class<Tessarin::LockCharacters, Aldoran::UserExperience::BaseActionStatement,
                               Tessarin::LockCharactersFields>;
template struct reflect::Class<Tessarin::UnlockCharacters, Aldoran::UserExperience::BaseActionStatement,
                               Tessarin::UnlockCharactersFields>;
template struct reflect::Class<Tessarin::SetCharacterShaderOverride,
                               Aldoran::UserExperience::BaseActionStatement,
                               Tessarin::SetCharacterShaderOverrideFields>;
template struct reflect::Class<Tessarin::SetShaderOverrideForAllCharacters,
                               Aldoran::UserExperience::BaseActionStatement,
                               Tessarin::SetShaderOverrideForAllCharactersFields>;
template struct reflect::Class<Tessarin::SaveCompanions, Aldoran::UserExperience::BaseActionStatement>;
