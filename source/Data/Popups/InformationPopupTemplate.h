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

// A message of the game that is always the same but for some values in its text.
class InformationPopupTemplate : public Asset, InformationPopupTemplateFields {
 public:
  // The template's own popup, for screens that need one only. Each call returns the same.
  const std::shared_ptr<InformationPopupData>& GetPopupData() const { return _popupData; }

  // A new one. It has the same buttons: who listens to one of them hears it from every popup of this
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

// A kind of error.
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
  // Nothing happens when the player taps beside it.
  std::shared_ptr<BannedErrorPopupData> CreateBanPopupData(
      Details details, Aldoran::Vantor::API::Models::BanInfo banInfo) const;
};

}  // namespace Tessarin
