/*
 * Checks the JSON reader and writer: what Parse accepts, how Write puts a value back into text,
 * and how leniently a value converts its members. The last test damages a valid text at random and
 * reads it again.
 */
#include <gtest/gtest.h>
#include "engine/text/Json.h"
#include "engine/text/Random.h"

namespace engine {

TEST(Json, KeepsTheOrderOfKeys) {
    const char* text = R"({"z":1,"a":[true,null,-2.5,"\"é\n"],"m":{"k":0.1}})";
    const auto value = JsonValue::Parse(text);
    ASSERT_TRUE(value);
    EXPECT_EQ(value->Write(), R"({"z":1,"a":[true,null,-2.5,"\"é\n"],"m":{"k":0.1}})");
    EXPECT_EQ(JsonValue::Parse(value->Write()), value);
    // Widened to a double, 0.1f would be written as 0.10000000149011612.
    EXPECT_EQ(JsonValue(0.1f).Write(), "0.1");
}

TEST(Json, TakesTheFirstValueAndIgnoresTheRest) {
    // The length of 10 takes in three zero bytes behind the 7 characters of the object.
    EXPECT_EQ(JsonValue::Parse(std::string_view("{\"a\":1}\0\0\0", 10))->Write(), "{\"a\":1}");
    EXPECT_EQ(JsonValue::Parse(" [1] trailing")->Size(), 1u);
    EXPECT_TRUE(JsonValue::Parse("null")->IsNull());
    for (const char* text : {"", "{", "{\"a\":}", "nul", "<html>", "[1,]", "\"\xff\"", "1e999"})
        EXPECT_FALSE(JsonValue::Parse(text)) << text;
    // Nesting this deep has to be refused before recursion can use up the stack.
    EXPECT_FALSE(JsonValue::Parse(std::string(1000000, '[')));
}

TEST(Json, TakesAnyNumberOfKeys) {
    // A repeated key keeps its first place but takes its last value, so b leads with 4.
    EXPECT_EQ(JsonValue::Parse(R"({"b":1,"a":2,"b":3,"c":{"x":1,"x":2},"b":4})")->Write(), R"({"b":4,"a":2,"c":{"x":2}})");
    std::string text = "{";
    for (int i = 0; i < 300000; i++) text += '"' + std::to_string(i) + "\":1,";
    EXPECT_EQ(JsonValue::Parse(text + "\"0\":2}")->Size(), 300000u);  // would take minutes if each key were compared with all others
}

TEST(Json, ReadsLeniently) {
    const auto value = *JsonValue::Parse(R"({"n":"12","f":"1.5","t":true,"e":"","none":null,"big":99999999999,"d":2.9,"o":{}})");
    EXPECT_EQ(value["n"].Int(), 12);
    EXPECT_EQ(value["f"].Float(), 1.5f);
    EXPECT_EQ(value["d"].Int(), 2);
    // The number is too large for an int, so the given default comes back instead of a cut-off
    // value.
    EXPECT_EQ(value["big"].Int(-1), -1);
    EXPECT_EQ(value["big"].Long(), 99999999999);
    EXPECT_EQ(value["t"].Text(), "True");
    EXPECT_EQ(value["o"].Text(), "{}");
    EXPECT_EQ(value["missing"]["deeper"][3].Int(7), 7);
    EXPECT_TRUE(value.Has("n") && value.Has("o"));
    // An empty text and null count as absent, an empty object does not.
    EXPECT_FALSE(value.Has("e") || value.Has("none") || value.Has("missing"));
}

TEST(Json, SurvivesDamagedTexts) {
    const std::string good = R"({"id":"A1","list":[1,2.5e3,-7,"\u00e9"],"o":{"x":null,"y":[{}]}})";
    Random::Seed(1);
    for (int round = 0; round < 20000; round++) {
        std::string text = good;
        for (int changes = Random::Between(1, 4); changes > 0; changes--) {
            // The upper bound is excluded, which keeps the index inside the text.
            text[std::size_t(Random::Range(0, int(text.size())))] = char(Random::Range(0, 256));
        }
        // Some damage still leaves valid JSON; what is written from it must then parse again.
        if (const auto value = JsonValue::Parse(text)) { EXPECT_EQ(JsonValue::Parse(value->Write()).has_value(), true) << text; }
    }
}

}  // namespace engine
