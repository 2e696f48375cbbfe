#pragma once
#include "engine/reflection/Map.h"

namespace backend {

using namespace engine;

// The changes of one operation. Unless they are committed, the destructor undoes them, so an operation may
// take the payment first and refuse the request later.
class Transaction {
 public:
  Transaction() = default;
  Transaction(const Transaction&) = delete;
  Transaction& operator=(const Transaction&) = delete;
  ~Transaction() {
    for (Backup& backup : backups_) backup.restore();
  }

  // Returns a record of a table for changes. Creates it when there is none yet.
  template <class T>
  T& edit(Map<T>& table, const std::string& key) {
    const auto isIt = [&](const Backup& backup) { return backup.table == &table && backup.key == key; };
    if (std::ranges::any_of(backups_, isIt)) return table[key];
    if (const T* record = table.find(key))
      backups_.push_back({&table, key, [&table, key, copy = *record] { table[key] = copy; }});
    else
      backups_.push_back({&table, key, [&table, key] { table.erase(key); }});
    return table[key];
  }

  void commit() { backups_.clear(); }

 private:
  struct Backup {
    const void* table;
    std::string key;
    std::function<void()> restore;
  };
  std::vector<Backup> backups_;
};

}  // namespace backend
