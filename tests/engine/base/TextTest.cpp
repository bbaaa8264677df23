/*
 * Pins down the exact results of the basic helpers: number and sign conversion, JSON, dates,
 * random numbers, angles and digests. The tests are independent of each other and mostly compare
 * with fixed values. Several also send a value through both directions, such as print and parse,
 * because a loss in either shows there.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <set>

#include "engine/base/DateTime.h"
#include "engine/base/Digest.h"
#include "engine/base/JsonNode.h"
#include "engine/base/Math.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"

TEST(Text, NumbersAreTheSameInEveryLanguage) {
    EXPECT_EQ(ToFixed(2.345, 2), "2.35");
    EXPECT_EQ(ToFixed(-0.001, 2), "0.00");
    // ToFixed takes this half up, whereas RoundEven below goes to the even neighbour, 2.5 to 2 and
    // 0.125 to 0.12.
    EXPECT_EQ(ToFixed(0.5, 0), "1");
    EXPECT_EQ(ToFixed(36.48, 2), "36.48");
    EXPECT_EQ(RoundEven(2.5), 2);
    EXPECT_EQ(RoundEven(0.125, 2), 0.12);
    // The float must be printed as a float; widened to a double it would read 0.10000000149011612.
    EXPECT_EQ(ToText(0.1f), "0.1");
    EXPECT_EQ(ToText(100000.0), "100000");
    EXPECT_EQ(ToText(0.0001f), "0.0001");
    // Compares exactly: the text must hold enough digits to give back the same double.
    for (double value : {1e300, -2.5e-9, 123456789012345.67, 0.1 + 0.2})
        EXPECT_EQ(ParseDouble(ToText(value)), value);
    EXPECT_EQ(ParseFloat(" 1.5 "), 1.5f);
    EXPECT_FALSE(ParseFloat("1,5"));
    EXPECT_FALSE(ParseInt("12x"));
    for (const char* text : {"", "+", "+-5", "nan", "inf", "0x10", "1e999"})
        EXPECT_FALSE(ParseDouble(text)) << text;
    EXPECT_EQ(ParseDouble("+1.5e2"), 150);
    // A place without an argument and a lone brace stay as they are.
    EXPECT_EQ(Fill("{0}/{1} {9} {", {"2", "5"}), "2/5 {9} {");
    EXPECT_EQ(FromSigns(ToSigns("aß€😀\xFF")), "aß€😀\uFFFD");
    // Too long for its sign, half of a pair, beyond the last sign, cut off.
    for (const char* text : {"\xE0\x80\xAF", "\xED\xA0\x80", "\xF4\x90\x80\x80", "\xE2\x82"})
        EXPECT_EQ(ToSigns(text)[0], U'\uFFFD') << text;
    // Counts signs, not bytes; the ü takes two bytes in UTF-8.
    EXPECT_EQ(SignCount("Zürich"), 6u);
}

TEST(JsonNode, ReadsLenientlyAndPrintsItsOneForm) {
    auto node = JsonNode::Parse(
        R"({"a":"1", "b":{"c":true, "d":2.5, "e":null}, "f":[1, "x y"], "g":"q\"\\\n\u00e9", "h":""})");
    ASSERT_TRUE(node);
    EXPECT_EQ((*node)["a"].AsInt(), 1);
    EXPECT_TRUE((*node)["b"]["c"].AsBool());
    EXPECT_EQ((*node)["b"]["d"].AsFloat(), 2.5f);
    EXPECT_TRUE((*node)["b"]["e"].IsNone());
    EXPECT_EQ((*node)["f"][1].AsText(), "x y");
    EXPECT_EQ((*node)["g"].AsText(), "q\"\\\né");
    EXPECT_TRUE((*node).Has("h"));
    // A failed lookup yields a none node that can be looked into again, so a long path needs no
    // check at each step.
    const JsonNode& missing = (*node)["none"]["deeper"][3];
    EXPECT_TRUE(missing.IsNone() && missing.AsInt() == 0 && !missing.AsBool() && missing.AsText().empty());

    JsonNode made;
    made.Set("0", 3);
    made.Set("on", true);
    // Setting a key again replaces its value but keeps its place, so "0" is still printed first.
    made.Set("0", "4");
    // The first call creates the list and the second finds it again; otherwise "a" would be lost.
    made.Child("list").Add("a");
    made.Child("list").Add("b");
    made.Set("empty", JsonNode::List());
    made.Set("object", JsonNode::Object());
    EXPECT_EQ(made.Print(), R"({"0":"4", "on":"true", "list":[ "a", "b" ], "empty":[  ], "object":{}})");
    EXPECT_EQ(JsonNode::Parse(made.Print())->Print(), made.Print());
}

TEST(JsonNode, ReadsEveryKindOfEscapedSign) {
    auto text = [](const std::string& json) { return (*JsonNode::Parse("[\"" + json + "\"]"))[0].AsText(); };
    // The last two escapes are halves of one sign beyond 16 bits and must be joined before they
    // become UTF-8.
    EXPECT_EQ(text(R"(\u20AC\uD83D\uDE00)"), "€😀");
    EXPECT_EQ(text(R"(\uDE00 \uD83Dx)"), "\uFFFD \uFFFDx") << "halves alone";
}

TEST(JsonNode, TheLastOfRepeatedKeysCountsInTheFirstPlace) {
    for (int count : {3, 100'000}) {
        std::string json = "{";
        for (int i = 0; i < count; ++i) json += "\"" + std::to_string(i) + "\":\"old\",";
        auto node = JsonNode::Parse(json + R"("1":"new", "2":"old", "1":"newest", "end":"x"})");
        ASSERT_TRUE(node);
        // The repeated "1" and "2" add nothing, only "end" does: with 3 old keys there are 4.
        EXPECT_EQ(node->Count(), count + 1);
        EXPECT_EQ(node->KeyAt(1), "1");
        EXPECT_EQ((*node)["1"].AsText(), "newest");
        EXPECT_EQ(node->KeyAt(count), "end");
    }
}

TEST(JsonNode, RefusesWhatIsCutOffOrDamaged) {
    std::string whole = R"({"a":"1", "b":{"c":"x"}, "d":[ "1", "2" ]})";
    ASSERT_TRUE(JsonNode::Parse(whole));
    // Tries every beginning of the text, from the empty one to the one that lacks only the last
    // brace.
    for (std::size_t length = 0; length < whole.size(); ++length)
        EXPECT_FALSE(JsonNode::Parse(whole.substr(0, length))) << whole.substr(0, length);
    for (const char* text : {"{]", "{\"a\" 1}", "{\"a\":1}}", "x", "{\"a\":\"1\" \"b\":\"2\"}"})
        EXPECT_FALSE(JsonNode::Parse(text)) << text;
    // Deep nesting has to end in a refusal, not in an overflowing stack.
    EXPECT_FALSE(JsonNode::Parse(std::string(100000, '[')));
}

TEST(DateTime, CountsTicksAndKnowsItsCalendar) {
    DateTime moment(2024, 3, 5, 7, 8, 9);
    EXPECT_EQ(moment.Format(), "03/05/2024 07:08:09");
    EXPECT_EQ(DateTime::Parse("03/05/2024 07:08:09"), moment);
    for (const char* text :
         {"", "13/05/2024 07:08:09", "02/30/2024 07:08:09", "03/05/2024", "03/05/2024 07:08:09x"})
        EXPECT_FALSE(DateTime::Parse(text)) << text;
    // Ticks are 100 ns long and count from the year 1: less the 62135596800 seconds up to 1970,
    // they give the Unix time below.
    EXPECT_EQ(moment.Ticks(), 638452192890000000);
    EXPECT_EQ(moment.ToUnix(), 1709622489);
    EXPECT_EQ(DateTime::FromUnix(1709622489), moment);
    // Counts from 1, with the leap day: 31 + 29 + 5. The day of the week counts from Sunday as 0.
    EXPECT_EQ(moment.DayOfYear(), 65);
    EXPECT_EQ(moment.DayOfWeek(), 2);
    setenv("TZ", "Europe/Berlin", 1);
    // Makes the C library read TZ again. Berlin is one hour ahead of UTC in winter and two in
    // summer.
    tzset();
    DateTime winter(2024, 1, 1, 12, 0, 0, DateKind::Utc), summer(2024, 7, 1, 12, 0, 0, DateKind::Utc);
    EXPECT_EQ(winter.ToLocal().Hour(), 13);
    EXPECT_EQ(summer.ToLocal().Hour(), 14);
    EXPECT_EQ(summer.ToLocal().ToUtc(), summer);
}

TEST(Random, GivesTheSameSequenceEverywhereAndKeepsItsBounds) {
    Random random(7);
    int first[5];
    for (int& value : first) value = random.Next(0, 1000);
    // Fixes the generator itself: another algorithm would give other numbers for the same seed.
    EXPECT_THAT(first, testing::ElementsAre(389, 16, 900, 582, 452));
    std::set<int> seen;
    // The lower bound can be drawn, the upper one can't; an empty range, as below, gives its lower
    // bound.
    for (int i = 0; i < 2000; ++i) seen.insert(random.Next(-2, 3));
    EXPECT_EQ(seen, (std::set{-2, -1, 0, 1, 2}));
    EXPECT_EQ(random.Next(5, 5), 5);
}

TEST(Math, EulerAnglesReadBackAsTheyWereSet) {
    // Different angles can describe the same turn; 270 must come back as 270, not as -90.
    for (vec3 angles : {vec3(7, 7, 5.38f), vec3(0, 0, 270), vec3(0, 180, 0), vec3(300, 20, 100)}) {
        vec3 read = ToEuler(FromEuler(angles));
        for (int i = 0; i < 3; ++i) EXPECT_NEAR(read[i], angles[i], 0.02f);
    }
}

TEST(Digest, MatchesKnownSums) {
    EXPECT_EQ(Sha1Hex("abc"), "a9993e364706816aba3e25717850c26c9cd0d89d");
    EXPECT_EQ(Sha256Hex("").substr(0, 16), "e3b0c44298fc1c14");
}
