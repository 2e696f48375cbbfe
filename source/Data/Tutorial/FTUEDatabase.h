#pragma once
#include "Data/Templates/Database.h"
#include "Data/Tutorial/FTUETemplate.h"

namespace Tessarin {

struct FTUEDatabaseFields {
  // Events that the game sends to the tutorial.
  Text EnterGameplayEvent;
  Text EnterGameplayUIEvent;  // Sent right after EnterGameplayEvent.
  Text BlockToastersEvent;    // Sent before the two events above.
  Text EnterWorldMapUIEvent;  // Sent while the mission selection opens.
  Text EnterWorldMapEvent;    // Sent once the mission selection is open.
  Text EnterMissionSetupEvent;
  Text OnMissionStartEvent;
  Text OnMissionEndSuccessEvent;
  Text BlockSquadMissionsEvent;  // Sent while the mission selection opens.
  Text BlockWavesEvent;          // Sent after the event above.
  Text ChapterUnlockedDoneEvent;
  Text GachaSequenceDoneEvent;
  Text PlayerNameChangedSuccessfullyEvent;
  Text FTUEUpdateEvent;  // Sent once everything is loaded.

  // Ids of sequences.
  Text LastMainFTUESequence;  // Ends the tutorial.
  Text FirstMissionSequence;
  Text LevelUpDinosaurSequence;
  Text RankUpDinosaurSequence;
  Text LevelUpHandlerSequence;
  Text ShopPurchaseCompletionSequence;
  Text EditNamePopupSequence;
  Text SquadMissionLockSequence;  // Unlocks squad missions.
  Text WaveEventLockSequence;     // Unlocks wave events.

  Text RankUpDinosaurId;  // The creature to which the tutorial points until its sequence is completed.
  Text FTUEChapter;
  Text FTUEMissionIdWithInvincibility;  // The mission in which the hero is invincible.
};

// The tutorial: its sequences, and the names of events and sequences that the game itself uses.
class FTUEDatabase : public Database<BaseFTUETemplate>, public FTUEDatabaseFields {
 public:
  // By id. The list ends before the first template that has no sequence or repeats an id, and an error is
  // logged.
  const Map<Ref<Aldoran::UserExperience::Sequence>>& GetSequences() const { return _sequences; }

 protected:
  void onEnabled() override;

 private:
  Map<Ref<Aldoran::UserExperience::Sequence>> _sequences;
};

}  // namespace Tessarin
