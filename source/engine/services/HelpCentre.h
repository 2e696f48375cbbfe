#pragma once
#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"

namespace engine {

class Button;
class Label;
class TextInput;

// The data behind every HelpCentre.
struct HelpDesk {
  struct Ticket {
    std::map<std::int64_t, std::string> hiddenFields;
    std::string tags;  // Separated by commas.
    std::string message;
  };

  std::string error;                 // When not empty, every help centre fails to open with this error.
  std::vector<std::string> visited;  // The addresses of the help centres that were opened.
  std::vector<Ticket> tickets;
};

struct HelpCentreFields {
  Ref<SceneObject> home_, form_, thanks_;  // One of them is active.
  Ref<Label> address_;
  Ref<TextInput> message_;
  Ref<Button> writeButton_, sendButton_, closeButton_;
};

// The help centre of another company. It has a screen of its own, on which players read answers and write
// tickets. The game puts a copy of its template below one of the game's screens, and destroys it when the
// player leaves.
//
// This stand-in has no answers, and nobody reads its tickets: they are only kept in phone<HelpDesk>().
class HelpCentre : public Component, HelpCentreFields {
 public:
  // The task ends when the player can use the help centre. Throws IoError without a connection.
  Task<> open(const std::string& address);
  // Sets ids and values that are sent with each ticket. The player doesn't see them.
  void setHiddenFields(std::map<std::int64_t, std::string> fields) {
    ticket_.hiddenFields = std::move(fields);
  }
  // Opens the form for a ticket directly. Tags are separated by commas.
  void showForm(std::string tags, std::string message);
  Event<> onCloseRequested;  // Raised when the player wants to leave.

 protected:
  void onCreated() override;

 private:
  void showPage(const Ref<SceneObject>& page) const;
  void send();

  HelpDesk::Ticket ticket_;
};

}  // namespace engine
