#include "framework/Vantor/API/Models/StoreId.h"

#include <gtest/gtest.h>

namespace Aldoran::Vantor::API::Models {
namespace {

TEST(StoreId, IsFoundByTheOtherNamesOfTheBigStores) {
  for (const char* name : {"google", "GooglePlayStore"}) EXPECT_EQ(StoreId::From(name), "android");
  for (const char* name : {"IOS", "iOSAppStore"}) EXPECT_EQ(StoreId::From(name), "apple");
  for (const char* name : {"amazon", "Android", ""}) EXPECT_EQ(StoreId::From(name), name);
}

}  // namespace
}  // namespace Aldoran::Vantor::API::Models
