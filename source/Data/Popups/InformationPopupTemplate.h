#pragma once
#include "Data/Popups/InformationPopupData.h"
#include "engine/assets/Asset.h"

namespace Tessarin {

struct InformationPopupTemplateFields {
  std::int32_t _priority = 0;
  Text _titleLocalizationKey;
  Text _descriptionLocalizationKey;
  List<PopupButtonFields> _buttons;
};

// A message of the game that is always the same except for some values in its text.
class InformationPopupTemplate : public Asset, InformationPopupTemplateFields {
 public:
  // The template's own popup, for screens that need only one. Each call returns the same object.
  const std::shared_ptr<InformationPopupData>& GetPopupData() const { return _popupData; }

  // Creates a new popup. It has the same buttons, so a listener to a button is called for every popup of this
  // template.
  std::shared_ptr<InformationPopupData> CreateInformationPopupData(
      LocalizationArguments descriptionLocalizationArguments = {}) const;

 protected:
  void onEnabled() override;
  void FillMessage(InformationPopupData& data, LocalizationArguments arguments) const;

 private:
  std::shared_ptr<InformationPopupData> _popupData;
};

struct ErrorPopupTemplateFields {
  CloseBehaviour _onCloseBehaviour = CloseBehaviour::DoNothing;
  bool _shouldDisplayCustomerSupportButton = true;
  bool _shouldCustomerSupportButtonOpenTicketDirectly = false;
  bool _shouldDisplayEulaButton = false;
};

// The popup for one kind of error.
class ErrorPopupTemplate : public InformationPopupTemplate, ErrorPopupTemplateFields {
 public:
  struct Details {  // The details of one error.
    std::string ErrorCode;
    std::string ErrorDescription;
    std::string Url;
    LocalizationArguments DescriptionLocalizationArguments{};
  };
  std::shared_ptr<ErrorPopupData> CreateErrorPopupData(Details details) const;
  std::shared_ptr<ConnectionLostErrorPopupData> CreateConnectionLostErrorPopupData(Details details) const;

 protected:
  void Fill(ErrorPopupData& data, Details details) const;
};

class BannedErrorPopupTemplate : public ErrorPopupTemplate {
 public:
  // Tapping beside it does nothing.
  std::shared_ptr<BannedErrorPopupData> CreateBanPopupData(
      Details details, Aldoran::Vantor::API::Models::BanInfo banInfo) const;
};

}  // namespace Tessarin
