#pragma once
#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"

namespace engine {

class Button;
class Label;
class TextInput;

// Who answers behind a HelpCentre.
struct HelpDesk {
  struct Ticket {
    std::map<std::int64_t, std::string> hiddenFields;
    std::string tags;  // Joined by commas.
    std::string message;
  };

  std::string error;                 // When not empty, every help centre fails to open with this error.
  std::vector<std::string> visited;  // The addresses of those that were opened.
  std::vector<Ticket> tickets;
};

struct HelpCentreFields {
  Ref<SceneObject> home_, form_, thanks_;  // One of them is active.
  Ref<Label> address_;
  Ref<TextInput> message_;
  Ref<Button> writeButton_, sendButton_, closeButton_;
};

// The help centre of another company. It brings a screen of its own, on which players read answers and write tickets.
// The game puts a copy of its template below one of the game's screens, and destroys it when the player leaves.
//
// This one has no answers, and nobody reads its tickets: phone<HelpDesk>() only keeps them.
class HelpCentre : public Component, HelpCentreFields {
 public:
  // Ends when the player can use it. An IoError without a connection.
  Task<> open(const std::string& address);
  // Ids and values that go with each ticket, and that the player doesn't see.
  void setHiddenFields(std::map<std::int64_t, std::string> fields) {
    ticket_.hiddenFields = std::move(fields);
  }
  // Leads straight to the form for a ticket. Tags are joined by commas.
  void showForm(std::string tags, std::string message);
  void goBack();             // The device's back key: from the form to the home page, from the others out.
  Event<> onCloseRequested;  // The player wants to leave.

 protected:
  void onCreated() override;

 private:
  void showPage(const Ref<SceneObject>& page) const;
  void send();

  HelpDesk::Ticket ticket_;
};

}  // namespace engine
