/*
 * Runs the three pages of the help centre: home, form and thanks. Buttons or showForm() lead to
 * the form, and sending stores a copy of the ticket in the shared HelpDesk before thanks appears.
 * Closing only raises an event, so whoever listens must remove the component.
 */
#include "engine/services/HelpCentre.h"

#include "engine/canvas/Button.h"
#include "engine/canvas/TextInput.h"
#include "engine/services/Phone.h"
#include "engine/text/Unicode.h"

template struct reflect::Class<engine::HelpCentre, engine::Component, engine::HelpCentreFields>;

namespace engine {

void HelpCentre::onCreated() {
  showPage(home_);
  writeButton_->onClicked.add(this, [this] { showPage(form_); });
  sendButton_->onClicked.add(this, &HelpCentre::send);
  // Sets the button for the text that is there at the start, since the listener below acts only on
  // changes.
  sendButton_->setInteractable(!isBlank(message_->text()));
  message_->onValueChanged.add(
      this, [this](const std::string& message) { sendButton_->setInteractable(!isBlank(message)); });
  closeButton_->onClicked.add(this, [this] { onCloseRequested(); });
}

Task<> HelpCentre::open(const std::string& address) {
  address_->setText(address);
  phone<HelpDesk>().visited.push_back(address);
  // Captures nothing of this component, so the answer can still run after the help centre has been
  // destroyed.
  return answerLater([] {
    if (const std::string& error = phone<HelpDesk>().error; !error.empty()) throw IoError(error);
  });
}

void HelpCentre::showForm(std::string tags, std::string message) {
  ticket_.tags = std::move(tags);
  message_->setText(std::move(message));
  showPage(form_);
}

void HelpCentre::showPage(const Ref<SceneObject>& page) const {
  for (const Ref<SceneObject>& each : {home_, form_, thanks_}) each->setActive(each == page);
}

void HelpCentre::send() {
  ticket_.message = message_->text();
  // Stores a copy. The hidden fields and tags stay in ticket_ and go with the next ticket unless
  // they are set again.
  phone<HelpDesk>().tickets.push_back(ticket_);
  logInfo("The player asks the help centre: \"" + ticket_.message + '"');
  showPage(thanks_);
}

}  // namespace engine
