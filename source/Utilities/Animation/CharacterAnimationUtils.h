#pragma once
#include "engine/animation/NameHash.h"

// The names of the clips, states and parameters that the animators of all characters have in common.
namespace Tessarin::CharacterAnimationUtils {

inline constexpr std::string_view sLoggerTag = "CharacterAnimation";

// Movement clips are recognised by the beginning of their names, and chosen by a value of the blend tree.
inline constexpr std::string_view kIdleClipsPrefix = "Idle", kRotateClipsPrefix = "Rotate",
                                  kWalkClipsPrefix = "Walk", kRunClipsPrefix = "Run",
                                  kSprintClipsPrefix = "Sprint";
inline constexpr float kRotateBlendTreeValue = 1, kWalkBlendTreeValue = 0.5f, kRunBlendTreeValue = 1,
                       kSprintBlendTreeValue = 1.5f;

using Id = std::int32_t;  // The type that animators use.

namespace State {
inline constexpr Id Ability = nameHash("Ability"), IdleBreak = nameHash("IdleBreak"),
                    Interact = nameHash("Interact"), KnockedOut = nameHash("KnockedOut"),
                    KneeDown = nameHash("KneeDown"), Move = nameHash("Move"), Revive = nameHash("Revive"),
                    Interrupted = nameHash("Interrupted"), Spawn = nameHash("Spawn"),
                    OptionalAction = nameHash("OptionalAction"), Damaged = nameHash("Damaged");

// Returns nullopt when the id is not that of a state.
std::optional<std::string_view> TryGetName(Id stateId);
}  // namespace State

namespace BoolParameter {
inline constexpr Id AreAnimationsChained = nameHash("AreAnimationsChained"),
                    IsClipLooped = nameHash("IsClipLooped"), IsAlive = nameHash("IsAlive"),
                    IsInteracting = nameHash("IsInteracting"), IsInterrupted = nameHash("IsInterrupted"),
                    IsKneeing = nameHash("IsKneeing"), IsSpawning = nameHash("IsSpawning"),
                    IsAbilityTriggered = nameHash("IsAbilityTriggered");
}

namespace IntParameter {
inline constexpr Id PlayMode = nameHash("PlayMode");
}

namespace FloatParameter {
inline constexpr Id NormalizedMovementSpeed = nameHash("NormalizedMovementSpeed"),
                    NormalizedMovementSpeedX = nameHash("NormalizedMovementSpeedX"),
                    NormalizedMovementSpeedY = nameHash("NormalizedMovementSpeedY"),
                    NormalizedRotationSpeed = nameHash("NormalizedRotationSpeed"),
                    ClipSpeedMultiplier = nameHash("ClipSpeedMultiplier");
}

// Their names end with "Trigger", because some states have the same names.
namespace TriggerParameter {
inline constexpr Id Damaged = nameHash("DamagedTrigger"), IdleBreak = nameHash("IdleBreakTrigger"),
                    Spawn = nameHash("SpawnTrigger"), OptionalAction = nameHash("OptionalActionTrigger"),
                    CancelIdleBreak = nameHash("CancelIdleBreakTrigger");
}

}  // namespace Tessarin::CharacterAnimationUtils
