/*
 * Keeps one copy of the GameConstants for the whole program and hands out its values through
 * static getters. Initialize replaces the copy as a whole, so the values always come from the same
 * set. The getters read it anew on each call, so code that stores a number keeps the old one after
 * the next Initialize.
 */
#pragma once
#include "GameData/GameConstants.h"
#include "engine/frame/Static.h"

namespace Tessarin {

// Numbers of the content that a fight uses all the time, available everywhere. GameConstants explains them.
// They are those of the last content that was read, also after a reboot. Before that, all are 0 or empty.
class ActionModeGameConstants {
 public:
  // The object is copied, so the caller's constants needn't live on after the call.
  static void Initialize(const GameConstants& constants) { *_constants = constants; }

  static float GetGameStartDelay() { return _constants->gameStartDelay; }
  // This is a reference into the shared copy and not a list of its own. Initialize changes what it
  // refers to, so a caller that needs the old rewards has to copy them, and must not call
  // Initialize while going through them.
  static const List<Reward>& GetInitialRewards() { return _constants->initialRewards; }
  static const Text& GetSanctuaryXpProgressionId() { return _constants->sanctuaryXpProgressionId; }
  static float GetMillisecondsThresholdForSprint() { return _constants->millisecondsThresholdForSprint; }
  static float GetTimeToSwipe() { return _constants->timeToSwipe; }
  static float GetTimeToDoubleTap() { return _constants->timeToDoubleTap; }
  // The field has a different name here, which matters when its uses are searched for.
  static std::int32_t GetMaxAbilityPoints() { return _constants->aPCapValue; }
  static bool GetSupportMultipleCompanions() { return _constants->supportsMultipleCompanions; }
  static float GetCompanionToTargetSearchRadius() { return _constants->companionToTargetSearchRadius; }
  static float GetCompanionSpawnFallbackRadius() { return _constants->companionSpawnFallbackRadius; }
  static float GetTargetLockDurationInSeconds() { return _constants->targetLockDurationInSeconds; }
  static float GetSecondsBeforeAutoReload() { return _constants->secondsBeforeAutoReload; }
  static float GetMissFireDurationInSeconds() { return _constants->missFireDurationInSeconds; }
  static float GetDurationOfCombatToRelaxedTransition() {
    return _constants->durationOfCombatToRelaxedTransition;
  }
  static float GetSecondsBetweenTagRefreshes() { return _constants->secondsBetweenTagRefreshes; }
  static float GetSecondsBetweenTagChanges() { return _constants->secondsBetweenTagChanges; }
  static float GetFTUELowestHeroHealthPercentage() {
    return _constants->fTUELowestHeroHealthPercentage;
  }  // 0 to 100.
  static float GetMinimumHeroHealthRatioBeforeCameraDesaturationFX() {
    return _constants->minimumHeroHealthRatioBeforeCameraDesaturationFX;
  }
  static float GetCameraDesaturationFXFinalAmount() { return _constants->cameraDesaturationFXFinalAmount; }
  static float GetMudAccelerationModifier() { return _constants->mudAccelerationModifier; }
  static float GetMudSpeedModifier() { return _constants->mudSpeedModifier; }
  static float GetIceAccelerationModifier() { return _constants->iceAccelerationModifier; }
  static float GetIceSpeedModifier() { return _constants->iceSpeedModifier; }
  static float GetSecondsToWaitBeforeDecaying() { return _constants->secondsToWaitBeforeDecaying; }
  static float GetDecayDuration() { return _constants->decayDuration; }
  static float GetDecaySpeed() { return _constants->decaySpeed; }

 private:
  // Being inline, it can be defined in this header and is still a single object, however many
  // source files include it.
  static inline Static<GameConstants> _constants;
};

}  // namespace Tessarin
