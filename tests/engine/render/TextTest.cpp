#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/render/TextLayout.h"
#include "engine/resources/Resources.h"

namespace {

TextStyle Style() {
    TextStyle style;
    style.Font = Resources::Load<Font>("Black");
    style.Size = 20;
    return style;
}

vec2 SizeOf(std::string_view text, const TextStyle& style = Style()) {
    return TextLayout(text, style, vec2(0)).Size();
}

}  // namespace

TEST(Text, IsMeasured) {
    ASSERT_TRUE(Style().Font);
    vec2 word = SizeOf("Rider");
    EXPECT_NEAR(word.y, 20, 0.01f);
    EXPECT_GT(word.x, 45);
    EXPECT_LT(word.x, 65);
    EXPECT_NEAR(SizeOf("<size=200%>Rider").x, word.x * 2, 0.01f);
    EXPECT_NEAR(SizeOf("<size=40>Rider</size>Rider").x, word.x * 3, 1);
    EXPECT_EQ(SizeOf("<color=#FF6A2B>Ri<#676767>der</color>"), word);
    EXPECT_EQ(SizeOf("Rider<br>Rider"), SizeOf("Rider\nRider"));
    EXPECT_GT(SizeOf("Rider\n\nRider").y, SizeOf("Rider\nRider").y);
    EXPECT_GT(SizeOf("<sprite name=COIN>").x, 15);
    EXPECT_EQ(SizeOf("<sprite name=COIN>"), SizeOf("<sprite name=\"COIN\">"));
    EXPECT_GT(SizeOf("a < b <3").x, SizeOf("a  b 3").x) << "what is no tag is text";
    TextStyle plain = Style();
    plain.HasTags = false;
    EXPECT_GT(SizeOf("<b>Rider", plain).x, SizeOf("Rider", plain).x);
}

TEST(Text, BreaksBetweenWords) {
    float word = SizeOf("wheel").x, space = SizeOf("a a").x - 2 * SizeOf("a").x;
    auto linesIn = [](std::string_view text, float width) {
        return TextLayout(text, Style(), {width, 100}).LineCount();
    };
    EXPECT_EQ(linesIn("wheel wheel wheel", word * 3 + space * 2 + 1), 1);
    EXPECT_EQ(linesIn("wheel wheel wheel", word * 2 + space + 1), 2);
    EXPECT_EQ(linesIn("wheel wheel wheel", word + 1), 3);
    EXPECT_EQ(linesIn("wheel wheel ", word + 1), 2) << "a space at the end takes no line";
    EXPECT_EQ(linesIn("wheelwheel", word + 1), 2) << "a word too long breaks anywhere";
    EXPECT_EQ(linesIn("wheel", 1), 5) << "at least one letter a line";
    EXPECT_FALSE(TextLayout("wheel wheel", Style(), {word + 1, 20}).Fits());
    EXPECT_TRUE(TextLayout("wheel wheel", Style(), {word + 1, 50}).Fits());
}

TEST(Text, RunningNumbersKeepTheirWidth) {
    TextStyle running = Style();
    running.EqualDigits = true;
    EXPECT_NE(SizeOf("11.11").x, SizeOf("47.00").x);
    EXPECT_FLOAT_EQ(SizeOf("11.11", running).x, SizeOf("47.00", running).x);
}

TEST(Text, TellsTheLinkUnderAPoint) {
    TextLayout layout("Read <link=\"terms\">the terms</link> first", Style(), {400, 20});
    EXPECT_EQ(layout.LinkAt({10, 10}), std::nullopt);
    EXPECT_EQ(layout.LinkAt({SizeOf("Read th").x, 10}), "terms");
    EXPECT_EQ(layout.LinkAt({SizeOf("Read th").x, 40}), std::nullopt);
    EXPECT_EQ(layout.LinkAt({SizeOf("Read the terms f").x, 10}), std::nullopt);
}

TEST(Text, ShowsAQuestionMarkForSignsThatItsFontLacks) {
    testing::internal::CaptureStderr();
    EXPECT_EQ(SizeOf("\u6F22"), SizeOf("?"));
    EXPECT_EQ(SizeOf("\u6F22\u6F22"), SizeOf("??"));
    std::string told = testing::internal::GetCapturedStderr();
    EXPECT_THAT(told, testing::HasSubstr("U+6F22"));
    EXPECT_EQ(told.find("U+6F22"), told.rfind("U+6F22")) << "once is enough";
    EXPECT_EQ(SizeOf("a\xFFz"), SizeOf("a?z")) << "and for damaged text";
}
