#pragma once
#include "framework/Names.h"

namespace Aldoran::NativeSharing {

// The apps that can be distinguished.
enum class ShareTarget : std::int32_t {
  Unknown,
  None,
  Facebook,
  FacebookMessenger,
  Twitter,
  Vimeo,
  Flickr,
  Weibo,
  TencentWeibo,
  Gmail,
  WhatsApp,
  SamsungMessages,
  GoogleMessages,
  IOSAirDrop,
  IOSSafariReadingList,
  IOSContacts,
  IOSPasteboard,
  IOSMail,
  IOSMessages,
  IOSiBooks,
  IOSPrint,
  IOSCameraRoll,
  IOSPdfMarkup,
  Other,
};

}  // namespace Aldoran::NativeSharing
