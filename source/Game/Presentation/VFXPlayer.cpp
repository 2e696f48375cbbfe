/*
 * Turns a request for an effect into an instance attached to a joint of the model. When the player
 * is created, the hierarchy is searched once and the joints are cached by target. A play request
 * then picks one weighted choice from the data, asks the listeners of GetVFXAsyncTask for an
 * instance and, when that has arrived, attaches it through VFXUtils. The joint may disappear
 * during the wait, so it is checked again before attaching. Preloading takes the same loading
 * path, but destroys what it gets.
 */
#include "Game/Presentation/VFXPlayer.h"

#include "Game/Presentation/VFXUtils.h"
#include "Utilities/Collections/RandomUtils.h"
#include "Utilities/Pooling/Poolable.h"

template struct reflect::Class<Tessarin::VFXPlayer, engine::Component, Tessarin::VFXPlayerFields>;

namespace Tessarin {
namespace {

// The size of this table is also the number of lookups that onCreated() expects. Root has no
// entry, because GetTargetParent() answers it with the player's own transform.
constexpr std::pair<VFXTargets, std::string_view> kDefaultLookUps[] = {
    {VFXTargets::Head, VFXUtils::kJointHead},
    {VFXTargets::LeftHand, VFXUtils::kJointLeftHand},
    {VFXTargets::RightHand, VFXUtils::kJointRightHand},
    {VFXTargets::LeftWeapon, VFXUtils::kJointLeftWeapon},
    {VFXTargets::RightWeapon, VFXUtils::kJointRightWeapon},
    {VFXTargets::LeftFoot, VFXUtils::kJointLeftFoot},
    {VFXTargets::RightFoot, VFXUtils::kJointRightFoot},
    {VFXTargets::LeftKnee, VFXUtils::kJointLeftKnee},
    {VFXTargets::RightKnee, VFXUtils::kJointRightKnee},
    {VFXTargets::LeftHip, VFXUtils::kJointLeftHip},
    {VFXTargets::RightHip, VFXUtils::kJointRightHip},
    {VFXTargets::LeftClavicle, VFXUtils::kJointLeftClavicle},
    {VFXTargets::RightClavicle, VFXUtils::kJointRightClavicle},
    {VFXTargets::LeftShoulder, VFXUtils::kJointLeftShoulder},
    {VFXTargets::RightShoulder, VFXUtils::kJointRightShoulder},
    {VFXTargets::LeftElbow, VFXUtils::kJointLeftElbow},
    {VFXTargets::RightElbow, VFXUtils::kJointRightElbow},
    {VFXTargets::Pelvis, VFXUtils::kJointPelvis},
    {VFXTargets::TorsoA, VFXUtils::kJointTorsoA},
    {VFXTargets::TorsoB, VFXUtils::kJointTorsoB},
    {VFXTargets::TorsoC, VFXUtils::kJointTorsoC},
    {VFXTargets::Neck, VFXUtils::kJointNeck}};

Task<Ref<SceneObject>> NoEffect() { co_return nullptr; }

// A free coroutine that takes everything by value, so it doesn't need the player after a wait.
// hadJoint tells apart two cases that both show a null joint afterwards: none was requested, or it
// was lost while the instance was loading.
Task<Ref<SceneObject>> AttachWhenSpawned(Task<Ref<SceneObject>> spawning, Ref<Transform> joint, bool hadJoint,
                                         FXAttachmentTypes attachmentType) {
  const Ref<SceneObject> instance = co_await spawning;
  if (!instance) co_return nullptr;
  // Attaching to a dying joint would take the instance down with it or leave it without a target.
  // If no joint was requested, this is skipped and SetupVFX() just resets the instance.
  if (hadJoint && (!joint || joint->object().beingDestroyed())) {
    ReturnToPoolOrDestroy(*instance);
    co_return nullptr;
  }
  VFXUtils::SetupVFX(instance->transform(), joint.get(), attachmentType);
  co_return instance;
}

}  // namespace

void VFXPlayer::onCreated() {
  BridgedComponent::onCreated();
  // Only the number of lookups is compared. The table has 22 entries, so a list of 21 custom names
  // is replaced as a whole, while a list of 22 is kept with whatever names it has.
  if (_lookups.size() != std::size(kDefaultLookUps)) {
    _lookups.clear();
    for (const auto& [target, name] : kDefaultLookUps)
      _lookups.push_back({.VFXTarget = target, .Lookup = name});
  }
  // Has to follow the filling of the lookups, since the search goes by their names.
  FindJoints();
}

void VFXPlayer::FindJoints() {
  // Keys and values point into _lookups, so that list must not change during the search. If two
  // lookups share a name, the later one takes the entry and the earlier target finds no joint.
  std::map<std::string_view, VFXParentLookup*> lookupsByName;
  for (VFXParentLookup& lookup : _lookups) lookupsByName[lookup.Lookup.view()] = &lookup;
  // The lambda receives itself as an argument in order to recurse. Parents are visited before
  // their children, and try_emplace keeps the first object cached for a target.
  const auto visit = [&](const auto& self, SceneObject& part) -> void {
    if (const auto found = lookupsByName.find(part.name()); found != lookupsByName.end()) {
      found->second->VFXParent = &part.transform();
      _cachedLookups.try_emplace(found->second->VFXTarget, &part.transform());
    }
    for (SceneObject* child : part.children()) self(self, *child);
  };
  visit(visit, object());
}

Transform& VFXPlayer::GetTargetParent(VFXTargets target) const {
  const auto joint = _cachedLookups.find(target);
  // The last check covers a cached joint whose reference is null, which gets the same fallback as
  // a target without an entry.
  return target != VFXTargets::Root && joint != _cachedLookups.end() && joint->second ? *joint->second
                                                                                      : transform();
}

const List<WeightedGORef>& VFXPlayer::GetChoices(const VFXPlayerData& data,
                                                 std::optional<CharacterType> characterType,
                                                 const Text& mobId) const {
  return data.GetFXListMatchingCriteria(_weatherScenario.get(), _database.get(), characterType, mobId);
}

Task<Ref<SceneObject>> VFXPlayer::GetInstanceAsync(const AssetReference& reference,
                                                   Ref<Transform> parent) const {
  // Every listener is asked, but only the last answer is used. The check for no answers is needed
  // because back() on an empty list is undefined.
  const auto answers = GetVFXAsyncTask.askAll(reference, _isVFXActiveOnSpawn, std::move(parent));
  return answers.empty() ? NoEffect() : answers.back();
}

void VFXPlayer::PlayVFX(Ref<VFXPlayerData> data, std::optional<CharacterType> characterType, Text mobId) {
  // PlayVFXAsync() is not a coroutine, so the choice is made during this call and an error from it
  // ends up in the catch below.
  try {
    forget(PlayVFXAsync(std::move(data), characterType, std::move(mobId)));
  } catch (const Error&) { logError(std::current_exception(), "an effect could not be played", this); }
}

// Uses the player only before it returns, which lets the returned task outlive it. The data must
// not be null.
Task<Ref<SceneObject>> VFXPlayer::PlayVFXAsync(Ref<VFXPlayerData> data,
                                               std::optional<CharacterType> characterType, Text mobId) {
  const WeightedGORef* choice =
      RandomUtils::Pick(GetChoices(*data, characterType, mobId), &Random::cosmetic());
  if (!choice) return NoEffect();
  return SpawnVFXAsync(choice->Value, &GetTargetParent(data->VFXTarget), data->AttachmentType);
}

Task<Ref<SceneObject>> VFXPlayer::SpawnVFXAsync(AssetReference reference, Ref<Transform> targetParent,
                                                FXAttachmentTypes attachmentType) {
  // The parent is copied rather than moved, because several arguments read it and their order of
  // evaluation is not fixed.
  return AttachWhenSpawned(GetInstanceAsync(reference, targetParent), targetParent,
                           static_cast<bool>(targetParent), attachmentType);
}

Task<> VFXPlayer::PreloadVFXAsync(Ref<VFXPlayerData> data, std::optional<CharacterType> characterType,
                                  Text mobId) {
  // GetChoices() returns a reference, but the coroutine's parameter is a copy, so the list stays
  // valid across the waits.
  return PreloadEachAsync(this, GetChoices(*data, characterType, mobId), data->VFXTarget);
}

// Static, with the player as a reference that is tested before each load, because the player may
// be destroyed during the previous one. The loads run one after another.
Task<> VFXPlayer::PreloadEachAsync(Ref<VFXPlayer> player, List<WeightedGORef> choices, VFXTargets target) {
  for (const WeightedGORef& choice : choices) {
    if (!player) co_return;
    if (!choice.Value.valid()) continue;
    const Ref<SceneObject> instance =
        co_await player->GetInstanceAsync(choice.Value, &player->GetTargetParent(target));
    if (instance) instance->destroy();
  }
}

}  // namespace Tessarin
