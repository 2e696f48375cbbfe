#pragma once
#include "View/Popups/Popup.h"

namespace engine {
class HelpCentre;
}

namespace Tessarin {

// The page to open: the start page of the help centre, or the form for a ticket.
enum class RedirectionType { CustomerSupport, CreateRequest };

struct CustomerSupportPopupData : PopupData {
  std::map<std::int64_t, std::string> InvisibleField;  // By the ids in CustomerSupportSettings.
  std::vector<std::string> RequestedTags;
  RedirectionType Redirection = RedirectionType::CustomerSupport;
  std::string DefaultMessage;
};

struct CustomerSupportPopupFields {
  Ref<HelpCentre> _helpCentreTemplate;
};

// Shows the help centre. Each opening creates a new one, which reports when it wants to be closed.
class CustomerSupportPopup final : public Popup, public IGameContentView, CustomerSupportPopupFields {
 public:
  using Parameters = std::shared_ptr<CustomerSupportPopupData>;

  HelpCentre* GetSupportInterface() const { return _helpCentre.get(); }  // Returns null while it is closed.

  bool BackRequested(bool) override { return true; }  // The player leaves by the help centre's own button.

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
