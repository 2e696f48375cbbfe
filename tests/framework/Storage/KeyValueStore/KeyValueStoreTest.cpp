/*
 * Checks that the two key-value stores keep texts faithfully, in a fixed stored form, and what
 * survives a reinstall. Shared behaviour runs over both stores, plain and encrypted, through their
 * common base. The form is checked by reading the device preferences past the store.
 */
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/device/Preferences.h"
#include "engine/services/BackupStore.h"
#include "engine/services/Phone.h"
#include "framework/Storage/KeyValueStore/BackupAgentKeyValueStore.h"
#include "framework/Storage/KeyValueStore/PlayerPrefsKeyValueStore.h"
#include "support/FrameworkTest.h"

namespace Aldoran::Storage::KeyValueStore {
namespace {

class KeyValueStoreTest : public FrameworkTest {
 protected:
  template <class Test>
  static void forEachStore(const Test& test) {
    for (const bool encrypted : {false, true}) {
      test(*std::make_shared<PlayerPrefsKeyValueStore>("Player", encrypted));
      test(*std::make_shared<BackupAgentKeyValueStore>("Player", encrypted));
    }
  }
};

TEST_F(KeyValueStoreTest, GivesBackEveryText) {
  forEachStore([](BaseKeyValueStore& store) {
    EXPECT_EQ(store.Get("key", "nothing"), "nothing");
    // The empty text and Text() count as stored values too, so Get must not answer with the
    // default for them.
    for (const Text& value :
         {Text(""), Text("one"), Text("two\nlines\n"), Text("\r\n"), Text("größer"), Text()}) {
      store.Set("key", value);
      EXPECT_EQ(store.Get("key", "nothing"), value);
      EXPECT_TRUE(store.Exists("key"));
    }
    store.Delete("key");
    EXPECT_FALSE(store.Exists("key"));
  });
}

TEST_F(KeyValueStoreTest, StoredValuesKeepTheirForm) {
  PlayerPrefsKeyValueStore("Player", false).Set("a.b", "text");
  // The stored key is the store name, a mark for the encryption setting and the key itself, where
  // dots are kept as they are.
  EXPECT_EQ(Device::preferences().getText("Player.NE.a.b"), "text");
  PlayerPrefsKeyValueStore("Player", false).Set("none", nullptr);
  EXPECT_EQ(Device::preferences().getText("Player.NE.none"), "<null>");

  // A fixed expected value makes any change to the encrypted form fail here, since values stored
  // earlier would no longer match it.
  const std::string encrypted = "4vFiRB1cnoqAB1tHByatcg==";
  PlayerPrefsKeyValueStore store("Player", true);
  store.Set("key", "héllo\nworld");
  EXPECT_EQ(Device::preferences().getText("Player.E.key"), encrypted);

  // A value cut short is reported as an error and not replaced by a default.
  Device::preferences().setText("Player.E.key", encrypted.substr(4));
  EXPECT_THROW(store.Get("key"), FormatError);
}

TEST_F(KeyValueStoreTest, OnlyTheBackupComesBackAfterAReinstall) {
  const auto preferences = std::make_shared<PlayerPrefsKeyValueStore>("Player", false);
  const auto backup = std::make_shared<BackupAgentKeyValueStore>("Player", false);
  preferences->Set("key", "lost");
  backup->Set("key", "kept");
  frames();
  // Removing the folder plays the part of the reinstall.
  Files::remove(Device::facts().persistentFolder);

  const Task<int> restored = backup->TryRestore();
  frames();
  EXPECT_EQ(restored.result(), 0);
  EXPECT_EQ(backup->Get("key"), "kept");
  // This store has nothing to restore from, so it answers -1 at once, without a frame, where the
  // backup answered 0.
  EXPECT_EQ(preferences->TryRestore().result(), -1);
}

}  // namespace
}  // namespace Aldoran::Storage::KeyValueStore
