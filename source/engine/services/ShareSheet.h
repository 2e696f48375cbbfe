#pragma once

namespace engine {

struct SharedContent {
  std::string type;  // MIME, "text/plain"
  std::string text;
  std::string subject;
};

// The sheet on which the player picks another app to send something to. The game has no focus until the
// player is back, and asks then what became of it.
class ShareSheet {
 public:
  // The answer is the number of the request, for pickedApp(). An IoError when the phone refuses.
  int open(SharedContent content);

  // Asked once for each request: the name of the app's package; "<none>" when the player only closed the
  // sheet; empty when the phone doesn't know.
  std::string pickedApp(int request);

  std::string choice = "stand-in";  // The app that the player picks.
  std::string error;                // When not empty, sharing fails with this error.
  std::vector<SharedContent> opened;

 private:
  int lastRequest_ = -1;
  bool isPicked_ = false;
};

}  // namespace engine
