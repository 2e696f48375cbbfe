#pragma once

// Tells how the game goes, with one line in the log for each thing that happens. The game's own log channels are
// switched off.
class Story {
 public:
  static inline bool switchesChannelsOn = false;  // all of them, as soon as they are there

  // As far as it can be played today.
  static bool hasReachedTheEnd();

 private:
  static void tellOfPreBoot();
  static void tellOfBoot();
  static void tellOfFrame();
  static const engine::LoopHook frames;
};
