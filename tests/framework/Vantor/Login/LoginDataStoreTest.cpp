/*
 * Checks how login data is kept in a key-value store: its exact stored form, the order of its
 * history, the move from plain to encrypted storage and what happens to records that can't be
 * read. Tests change the data through Get, write it with Save and open a second store to see what
 * was really stored.
 */
#include "framework/Vantor/Login/LoginDataStore.h"

#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "framework/Storage/KeyValueStore/PlayerPrefsKeyValueStore.h"
#include "framework/Vantor/VantorTest.h"

namespace Aldoran::Vantor::Login {
namespace {

using Storage::KeyValueStore::PlayerPrefsKeyValueStore;

const std::string key = "com.zelt.tessarin-Test-VantorLoginData";
// Compared character by character with what Save writes, so a renamed or reordered field or
// another number format breaks the test. The history is sorted from the latest to the earliest,
// with the timestamp as the key.
const char* const stored =
    R"({"LastLoggedInUserId":"7","LastLoginActive":true,"Accounts":{"7":{"Token":"secret"}},)"
    R"("SortedHistory":[{"Key":200.25,"Value":{"UserId":"8","ProviderKey":"apple","Timestamp":200.25}},)"
    R"({"Key":100.0,"Value":{"UserId":"7","ProviderKey":"vantor","Timestamp":100.0}}]})";

class LoginDataStoreTest : public VantorTest {
 protected:
  LoginDataStore Open(const std::shared_ptr<BaseKeyValueStore>& keyValueStore) const {
    LoginDataStore store(core);
    store.SetKeyValueStore(keyValueStore);
    return store;
  }

  const std::shared_ptr<Core::VantorCore> core = Resolver::GetInstance<Core::VantorCore>();
  // Both stores have the same name and differ only in encryption, which is what lets one take over
  // the records of the other.
  const std::shared_ptr<BaseKeyValueStore> plain =
      std::make_shared<PlayerPrefsKeyValueStore>("VantorLogin", false);
  const std::shared_ptr<BaseKeyValueStore> encrypted =
      std::make_shared<PlayerPrefsKeyValueStore>("VantorLogin", true);
};

TEST_F(LoginDataStoreTest, KeepsTheFormThatPlayersHaveStored) {
  LoginDataStore store = Open(plain);
  EXPECT_EQ(store.Get().SortedHistory.size(), 0);
  // Reading alone writes nothing; the record first appears with Save.
  EXPECT_FALSE(plain->Exists(key));
  store.Get().LastLoggedInUserId = "7";
  store.Get().LastLoginActive = true;
  store.Get().Accounts["7"] = {"secret"};
  store.AddToHistory("8", "vantor", 50);
  store.AddToHistory("7", "vantor", 100);
  // Replaces the entry of user 8 at 50, which leaves two entries: 200.25 for user 8, then 100 for
  // user 7.
  store.AddToHistory("8", "apple", 200.25);
  store.Save();
  EXPECT_EQ(plain->Get(key), stored);

  LoginDataStore next = Open(plain);
  EXPECT_EQ(next.Get().Accounts.at("7").Token, "secret");
  EXPECT_EQ(next.Get().SortedHistory.front().Value.UserId, "8");
}

TEST_F(LoginDataStoreTest, BeforeTheBackendsTimeIsKnownOnlyTheLastLoginIsInTheHistory) {
  LoginDataStore store = Open(plain);
  // -1 is the timestamp that VantorTime gives before its first sync. Such entries can't be
  // ordered, so the second replaces the first.
  store.AddToHistory("7", "vantor", -1);
  store.AddToHistory("8", "vantor", -1);
  ASSERT_EQ(store.Get().SortedHistory.size(), 1);
  EXPECT_EQ(store.Get().SortedHistory[0].Value.UserId, "8");
}

TEST_F(LoginDataStoreTest, LoginsOfPlainVersionsAreEncrypted) {
  plain->Set(key, stored);
  EXPECT_TRUE(Open(encrypted).Get().Accounts.contains("7"));
  EXPECT_FALSE(plain->Exists(key));
  EXPECT_EQ(encrypted->Get(key), stored);

  // Once an encrypted record exists, a plain one that turns up later is ignored.
  plain->Set(key, "{}");
  EXPECT_TRUE(Open(encrypted).Get().Accounts.contains("7")) << "an encrypted record is never replaced";
}

TEST_F(LoginDataStoreTest, WhatCannotBeReadIsKeptAside) {
  log.expect("The stored logins can't be read");
  // Valid JSON, but a number where the accounts should be, so reading the fields fails.
  plain->Set(key, "{\"Accounts\": 5}");
  LoginDataStore store = Open(plain);
  EXPECT_TRUE(store.Get().Accounts.empty());
  // Saving after a failed read overwrites the record, so the unreadable text must have been copied
  // to another key.
  store.Save();
  EXPECT_EQ(plain->Get(key + "-unreadable"), "{\"Accounts\": 5}");

  log.expect("The stored logins can't be read");
  // Written directly to the preferences, under the encrypted store's prefix, to get past its
  // encryption.
  Device::preferences().setText("VantorLogin.E." + key, "not encrypted");
  EXPECT_TRUE(Open(encrypted).Get().Accounts.empty());
  EXPECT_EQ(Device::preferences().getText("VantorLogin.E." + key + "-unreadable"), "not encrypted");
}

TEST_F(LoginDataStoreTest, WithoutAKeyValueStoreItOnlyRemembers) {
  LoginDataStore store = Open(nullptr);
  store.Get().Accounts["7"] = {"secret"};
  store.Save();
  store.Save();
  EXPECT_TRUE(store.Get().Accounts.contains("7"));
  // Two saves without a store give a single warning.
  EXPECT_EQ(std::ranges::count(log.lines, LogType::Warning, &engine::LogRecorder::Line::type), 1);

  // A new store replaces what was only in memory. Setting the same store again below keeps the
  // unsaved account.
  store.SetKeyValueStore(plain);
  EXPECT_TRUE(store.Get().Accounts.empty());
  store.Get().Accounts["8"] = {};
  store.SetKeyValueStore(plain);
  EXPECT_TRUE(store.Get().Accounts.contains("8"));
}

}  // namespace
}  // namespace Aldoran::Vantor::Login
