#pragma once
#include "View/Popups/Popup.h"

namespace engine {
class HelpCentre;
}

namespace Tessarin {

// The help centre's home, or its form for a ticket.
enum class RedirectionType { CustomerSupport, CreateRequest };

struct CustomerSupportPopupData : PopupData {
  std::map<std::int64_t, std::string> InvisibleField;  // Keyed by the ids of the CustomerSupportSettings.
  std::vector<std::string> RequestedTags;
  RedirectionType Redirection = RedirectionType::CustomerSupport;
  std::string DefaultMessage;
};

struct CustomerSupportPopupFields {
  Ref<HelpCentre> _helpCentreTemplate;
};

// Holds the help centre, a fresh one for each opening, which says when it wants to be closed.
class CustomerSupportPopup final : public Popup, public IGameContentView, CustomerSupportPopupFields {
 public:
  using Parameters = std::shared_ptr<CustomerSupportPopupData>;

  HelpCentre* GetSupportInterface() const { return _helpCentre.get(); }  // Null while it is closed.

  bool BackRequested(bool isFTUECurrentlyPlaying) override;  // The help centre gets it.

 protected:
  void PrepareOpening(const Args& args) override;
  void UpdateData(const Args& args) override;
  void OnStartClosing() override;

 private:
  std::string GetAddress() const;
  Task<> OpenHelpCentreAsync(Ref<HelpCentre> helpCentre);
  void RemoveHelpCentre();

  Parameters _data;
  Ref<HelpCentre> _helpCentre;
};

}  // namespace Tessarin
