/*
 * Runs the library's transfers on one thread and passes work to it as a queue of commands. The
 * thread carries out the waiting commands, drives the transfers until none ends any more, then
 * sleeps until a socket or a new command wakes it. Ended exchanges go to a finished list, from
 * which the main thread collects those that are due. One mutex guards the commands, that list and
 * the record of what is under way.
 */
#include "engine/http/HttpNetwork.h"

namespace engine {

HttpNetwork::HttpNetwork() : transfers_(curl_multi_init()) {
  // The others wait for their turn. On a slow link each connection more costs time and bytes, and a process has only so
  // many sockets.
  curl_multi_setopt(transfers_, CURLMOPT_MAX_HOST_CONNECTIONS, 6L);
  curl_multi_setopt(transfers_, CURLMOPT_MAX_TOTAL_CONNECTIONS, 100L);
  thread_ = std::thread([this] { run(); });
}

HttpNetwork::~HttpNetwork() {
  // Set by a command, so the flag is touched only on the thread, after the commands ordered
  // earlier.
  order([this] { ending_ = true; });
  thread_.join();
  // The transfers take their handles out of transfers_ when destroyed, so they must go before it.
  running_.clear();
  curl_multi_cleanup(transfers_);
}

void HttpNetwork::start(std::shared_ptr<HttpExchange> exchange) {
  {
    const std::lock_guard lock(mutex_);
    // Entered here and not on the thread, so that waitForAnswers() counts the request as soon as
    // start() returns.
    underWaySince_[exchange.get()] = std::chrono::steady_clock::now();
  }
  order([this, exchange = std::move(exchange)] { startTransfer(exchange, HttpTransfer::Connection::Any); });
}

void HttpNetwork::stop(std::shared_ptr<HttpExchange> exchange) {
  {
    const std::lock_guard lock(mutex_);
    underWaySince_.erase(exchange.get());
  }
  // The command keeps the exchange alive, so no new one can get its address, the key in running_,
  // before the entry is erased.
  order([this, exchange = std::move(exchange)] { running_.erase(exchange.get()); });
}

void HttpNetwork::forgetCookies(std::string host) {
  order([this, host = std::move(host)] { cookies_.forget(host); });
}

HttpNetwork::Exchanges HttpNetwork::takeFinished() {
  const std::lock_guard lock(mutex_);
  Exchanges taken, early;
  for (auto& exchange : finished_) { (exchange->isDue() ? taken : early).push_back(std::move(exchange)); }
  finished_ = std::move(early);
  return taken;
}

bool HttpNetwork::waitForAnswers(std::chrono::milliseconds patience) {
  std::unique_lock lock(mutex_);
  while (!underWaySince_.empty()) {
    // With a patience of 20 seconds and requests started at 0 and 5, the wait lasts until 25 at
    // most. Each wake-up looks for the youngest again, since it may have been answered.
    const auto youngest =
        std::ranges::max_element(underWaySince_, {}, [](auto& each) { return each.second; });
    if (answered_.wait_until(lock, youngest->second + patience) == std::cv_status::timeout) break;
  }
  return underWaySince_.empty();
}

bool HttpNetwork::isAnyUnderWay() {
  const std::lock_guard lock(mutex_);
  const auto isHeld = [](const auto& exchange) { return exchange->heldUntil > Loop::exactRealTime(); };
  return !underWaySince_.empty() || std::ranges::any_of(finished_, isHeld);
}

void HttpNetwork::order(Command command) {
  const std::lock_guard lock(mutex_);
  commands_.push_back(std::move(command));
  // A wake-up that comes before the thread sleeps is not lost: the next poll returns at once.
  curl_multi_wakeup(transfers_);
}

void HttpNetwork::run() {
  while (true) {
    obey();
    if (ending_) return;
    // When a transfer ends, the library lets one go on that waits for a connection. That one may have had its turn in this
    // round already, and the library sometimes forgets to wake up for it.
    int running = 0;
    do { curl_multi_perform(transfers_, &running); } while (finishTransfers());
    curl_multi_poll(transfers_, nullptr, 0, 60'000, nullptr);
  }
}

void HttpNetwork::obey() {
  std::vector<Command> commands;
  {
    const std::lock_guard lock(mutex_);
    // Swapped out so that the commands run without the lock, and callers can queue more meanwhile.
    commands.swap(commands_);
  }
  for (const Command& command : commands) command();
}

void HttpNetwork::startTransfer(const std::shared_ptr<HttpExchange>& exchange,
                                HttpTransfer::Connection connection) {
  running_[exchange.get()] =
      std::make_unique<HttpTransfer>(exchange, transfers_, cookies_, connections_, connection);
}

bool HttpNetwork::finishTransfers() {
  bool hasAnyEnded = false;
  int left = 0;
  while (const CURLMsg* message = curl_multi_info_read(transfers_, &left)) {
    hasAnyEnded = true;
    const CURLcode code = message->data.result;
    HttpTransfer* transfer = nullptr;
    curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
    // The transfer refused a kept connection before sending anything. Its successor takes over the
    // same key, which destroys it, and the request stays under way.
    if (const auto unsent = transfer->takeUnsentExchange()) {
      startTransfer(unsent, HttpTransfer::Connection::OfItsOwn);
      continue;
    }
    std::shared_ptr<HttpExchange> exchange = transfer->finish(code);
    // Destroys the transfer, so the exchange had to be taken out of it first.
    running_.erase(exchange.get());
    const std::lock_guard lock(mutex_);
    // Both lists change under one lock, so whoever sees the request no longer under way also finds
    // its answer.
    underWaySince_.erase(exchange.get());
    finished_.push_back(std::move(exchange));
    answered_.notify_all();
  }
  return hasAnyEnded;
}

}  // namespace engine
