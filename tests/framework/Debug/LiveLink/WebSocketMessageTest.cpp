#include "framework/Debug/LiveLink/WebSocketMessage.h"

namespace Aldoran::Debug::LiveLink::ServerWebSocket {
namespace {

using Type = WebSocketMessageType;

// The examples of RFC 6455.
TEST(WebSocketMessage, AsTheProtocolHasIt) {
  const std::string plain = "\x81\x05Hello", masked = "\x81\x85\x37\xfa\x21\x3d\x7f\x9f\x4d\x51\x58";
  EXPECT_EQ(WriteFrame({Type::Text, true, "Hello"}), plain);
  EXPECT_EQ(WriteFrame({Type::Text, true, "Hello"}, "\x37\xfa\x21\x3d"), masked);

  std::string received = "\x01\x03Hel\x80\x02lo" + plain.substr(0, 3);
  const auto first = TakeFrame(received, false), second = TakeFrame(received, false);
  EXPECT_EQ(first->data + second->data, "Hello");
  EXPECT_FALSE(first->isFinal);
  EXPECT_EQ(second->type, Type::Continuation);
  EXPECT_FALSE(TakeFrame(received, false));
  EXPECT_EQ(received, plain.substr(0, 3));
  received = masked;
  EXPECT_EQ(TakeFrame(received, true)->data, "Hello");
}

TEST(WebSocketMessage, OfEveryLength) {
  for (const auto& [length, header] :
       std::map<std::size_t, std::size_t>{{0, 2}, {125, 2}, {126, 4}, {65'535, 4}, {65'536, 10}}) {
    for (const std::string mask : {"", "mask"}) {
      const std::string data(length, 'a');
      std::string frame = WriteFrame({Type::Binary, true, data}, mask);
      EXPECT_EQ(frame.size(), header + mask.size() + length);
      EXPECT_EQ(TakeFrame(frame, !mask.empty())->data, data);
      EXPECT_TRUE(frame.empty());
    }
  }
}

TEST(WebSocketMessage, RefusesAtOnceWhatCanNotBeRight) {
  for (const std::string_view start :
       {std::string_view("\x81\x81", 2),                       // masked
        std::string_view("\x89\x7e\x00\x7e", 4),               // a ping of 126 bytes
        std::string_view("\x82\x7f\0\0\0\0\x01\0\0\x01", 10),  // 16 MB and a byte
        std::string_view("\x82\x7f\xff\xff\xff\xff\xff\xff\xff\xff", 10)}) {
    std::string received(start);
    EXPECT_THROW(TakeFrame(received, false), FormatError);
  }
}

}  // namespace
}  // namespace Aldoran::Debug::LiveLink::ServerWebSocket
