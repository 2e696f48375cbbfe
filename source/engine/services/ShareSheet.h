#pragma once
#include "engine/tasks/Service.h"
#include "engine/tasks/Task.h"

namespace engine {

struct SharedContent {
  std::string type;  // A MIME type, such as "text/plain".
  std::string text;
  std::string subject;
};

// The sheet on which the player picks another app to send something to. The game has no focus until the
// player is back, and asks then what became of it.
class ShareSheet : public Service {
 public:
  // Returns the number of the request, for pickedApp(). Throws IoError when the phone refuses.
  int open(SharedContent content);

  // Returns the name of the app's package, "<none>" when the player has only closed the sheet, or an empty
  // text when the phone doesn't know. Call it once for each request.
  std::string pickedApp(int request);

  std::string choice = "stand-in";  // The app that the player picks.
  std::string error;                // When not empty, sharing fails with this error.
  // The template of a PhoneDialog that shows what would be sent. Empty: the sheet closes at once, with the choice.
  std::string dialog;
  std::vector<SharedContent> opened;

 private:
  Task<> askPerson(std::string text);
  void close(bool isPicked);

  int lastRequest_ = -1;
  std::string picked_;  // Empty once it was asked for.
};

}  // namespace engine
