/*
 * Holds the JSON reader and writer to one exact text form, then checks the lenient getters that
 * work on what was read. Broken text must give a value that tests false. The getters turn odd
 * members into a number, a default or null, and in one case throw.
 */
#include <gtest/gtest.h>

#include "Scripts/Utilities/ExtensionsDico.h"

TEST(Json, WritesTheExactFormAndReadsItBack) {
    std::string text = "{\"b\":1,\"a\":[null,true,-5,\"é\x01\\\"\\n\"],\"o\":{}}";
    Json value = Json::Read(text);
    EXPECT_EQ(value.Write(), text) << "members in order, control characters raw, no white space";
    EXPECT_EQ(Json::Read(" { \"a\" : 1 , \"a\" : 2 } ").Write(), "{\"a\":2}");
    EXPECT_EQ(Json::Read("[\"\\u00e9\\ud83d\\ude00\"]").Write(), "[\"é😀\"]");
    // An integer of twenty digits becomes 0, and 1.5e1 is written back as the plain integer 15.
    EXPECT_EQ(Json::Read("[99999999999999999999, 1.5e1]").Write(), "[0,15]");
}

TEST(Json, RefusesBrokenTexts) {
    for (const char* text : {"", "{", "{\"a\"}", "[1,]", "[1] x", "\"a", "\"\\u12", "tru", "-", "{\"a\":1,}", "01x"})
        EXPECT_FALSE(Json::Read(text)) << text;
    EXPECT_FALSE(Json::Read(std::string(100000, '['))) << "deep nesting must not exhaust the stack";
}

TEST(ExtensionsDico, TakesWhatALaxServerSends) {
    using X = ExtensionsDico;
    Json d = Json::Read(R"({"n":7,"t":"7","f":"7.9","d":7.5,"b":true,"null":null,"e":"","big":99999999999,"abc":"abc",
                            "l":["4",5,"x"],"s":["a",3,null],"o":{"x":{"y":"12"},"l":[[1,2],3]},"g":"1,234.5"})");
    // "abc" gives 5451 because each character counts as its code minus 48: 49*100 + 50*10 + 51.
    // The real 7.5 rounds to 8, while the text "7.9" is cut to 7.
    const struct {
        const char* key;
        int value;
    } ints[] = {{"n", 7}, {"t", 7}, {"f", 7}, {"d", 8}, {"b", 1}, {"null", 0}, {"e", -9}, {"big", -9}, {"abc", 5451}, {"no", -9}};
    for (const auto& c : ints) EXPECT_EQ(X::GetInt(d, c.key, -9), c.value) << c.key;
    EXPECT_TRUE(X::GetIntBool(d, "b"));
    EXPECT_FALSE(X::GetIntBool(d, "n"));
    EXPECT_EQ(X::GetString(d, "n", "x"), "7");
    EXPECT_EQ(X::GetString(d, "null", "x"), "");
    EXPECT_FLOAT_EQ(X::GetFloat(d, "g"), 1234.5f);
    EXPECT_FLOAT_EQ(X::GetFloat(d, "abc", 3), 3);
    EXPECT_EQ(X::GetListInt(d, "l"), (std::vector{4, 5, 72}));
    EXPECT_EQ(X::GetInt(d, 1, {"o", "x", "y"}), 12);
    EXPECT_EQ(X::GetInt(d, 1, {"o", "no", "y"}), 1);
    EXPECT_FALSE(X::GetListInt(d, "n"));
    // Under a missing parent the list is null; in a present object, a missing last key gives an
    // empty list.
    EXPECT_FALSE(X::GetListList(d, {"no", "l"}));
    EXPECT_EQ(X::GetListList(d, {"o", "no"})->size(), 0u);
    EXPECT_THROW(X::GetBool(d, "abc"), std::exception);
}
