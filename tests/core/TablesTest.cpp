/*
 * Feeds small tables, written out as text, to the collection serializers, the load and save
 * pipelines, the column parsers, the JSON readers, TableManager and the word filter, and compares
 * what comes out. Row is the record behind most of this; it is read through its Describe() or
 * through its nested Serializer, which Rows() wraps for CSV. Read() joins rows and error into one
 * text, so a case can be a pair of texts. Pack() puts tables into Resources, which the tests
 * share, so a test packs its own table before it loads.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include <fstream>
#include <nlohmann/json.hpp>
#include <sstream>

#include "core/FilterSensitiveWordsTools.h"
#include "core/TableManager.h"
#include "core/persistance/GameConfigs.h"
#include "core/repositories/CrudCompositeRepository.h"
#include "core/serialization/CsvCollectionSerializer.h"
#include "core/serialization/RowParsers.h"
#include "engine/base/Log.h"
#include "engine/resources/Resources.h"
#include "engine/storage/Files.h"

using namespace qvt::core;
using namespace qvt::core::persistance;
using namespace qvt::core::serialization::universal;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Sand being 0 matters below: it is what a missing enum reads as, and it adds no bit when values
// are joined as flags.
enum class Surface { Sand = 0, Snow = 1 };

struct Row : IHaveID {
    std::string Name;
    int Coins = 0;
    // Respected by SaveLoadPipeline, not by the serializers: the pipeline leaves out a row with -7
    // coins, while CsvCollectionSerializer writes one.
    bool ShouldSave() const { return Coins >= 0; }

    // Binds column names to fields for EngineCsvCollectionSerializer, so the order of the columns
    // in a table is free.
    void Describe(Fields& fields) {
        fields("ID", ID);
        fields("Name", Name);
        fields("Coins", Coins);
    }

    struct Serializer : ISerializer<Row> {
        void Serialize(const Row& row, DocumentValue& target) const override {
            target["ID"] = row.ID;
            target["Name"] = row.Name;
            target["Coins"] = std::to_string(row.Coins);
        }
        Row Deserialize(const DocumentValue& source) const override {
            Row row;
            row.ID = JsonDataExtensions::TryInt(JsonDataExtensions::GetByKey(source, "ID"), 0);
            row.Name = JsonDataExtensions::TryString(JsonDataExtensions::GetByKey(source, "Name"));
            // -1 tells a missing or unreadable number from a real 0, and makes ShouldSave() false
            // for such a row.
            row.Coins = JsonDataExtensions::TryInt(JsonDataExtensions::GetByKey(source, "Coins"), -1);
            return row;
        }
    };
};

auto Rows() {
    return std::make_shared<CsvCollectionSerializer<Row>>(';', std::make_shared<Row::Serializer>());
}

std::string Describe(const std::vector<Row>& rows) {
    std::string text;
    for (const Row& row : rows)
        text += std::to_string(row.ID) + row.Name + "=" + std::to_string(row.Coins) + " ";
    return text;
}

// What was read, and the mistake that ended it.
std::string Read(const ICollectionSerializer<Row>& serializer, std::string_view table) {
    // Declared outside the try block so that the rows taken before an exception are still there to
    // be described.
    std::vector<Row> rows;
    std::string mistake;
    try {
        serializer.Deserialize(rows, table);
    } catch (const std::exception& error) {
        mistake = error.what();
    }
    return Describe(rows) + mistake;
}

void Pack(const char* path, std::string bytes) {
    auto packed = std::make_unique<DataAsset>();
    packed->Bytes = std::move(bytes);
    Resources::Add(path, std::move(packed));
}

std::vector<std::string> ErrorsOf(const std::function<void()>& call) {
    std::vector<std::string> errors;
    // The listener writes into a local vector, so it has to be taken off again before the function
    // returns.
    Log::SetListener([&](Log::Level level, const std::string& line) {
        if (level == Log::Level::Error) errors.push_back(line);
    });
    call();
    Log::SetListener({});
    return errors;
}

}  // namespace

TEST(CsvCollectionSerializer, ReadsRowsByColumnNameAndNamesTheLineOfAMistake) {
    const struct {
        const char *table, *read;
    } cases[] = {
        {"", ""},
        {"ID;Name\n", ""},
        {"\xEF\xBB\xBFID;Name;Coins\r\n1; a ;5\r\n2;b;7;more\r\n", "1 a =5 2b=7 "},
        {"Coins;ID\r3;4", "4=3 "},
        {"ID;Name\n1;", "1=-1 "},
        {"ID;ID\n1;2", "2=-1 "},
        {"ID;Name\n1;a\n2\n3;c", "1a=-1 line 3: 1 of 2 columns"},
        {"ID;Name\n1;a\n\n", "1a=-1 line 3: 1 of 2 columns"},
        {"Name\na\n\n", "0a=-1 0=-1 "},
    };
    for (const auto& wanted : cases) EXPECT_EQ(Read(*Rows(), wanted.table), wanted.read) << wanted.table;
}

TEST(CsvCollectionSerializer, WritesWhatItReads) {
    std::vector<Row> rows;
    EXPECT_EQ(Rows()->Serialize(rows), "");
    std::string table = "ID;Name;Coins\n1;a;5\n2;;-7\n";
    Rows()->Deserialize(rows, table);
    EXPECT_EQ(Rows()->Serialize(rows), table);

    std::stringstream stream;
    Serialize(*Rows(), rows, stream);
    std::vector<Row> readBack;
    Deserialize(*Rows(), readBack, stream);
    EXPECT_EQ(Describe(readBack), Describe(rows));
    // The file doesn't exist, so the stream has failed before it is read; that must be an error
    // and not an empty table.
    std::ifstream missing(testing::TempDir() + "no such table");
    EXPECT_THROW(Deserialize(*Rows(), readBack, missing), std::runtime_error);
    stream.setstate(std::ios::badbit);  // as on a full disk
    EXPECT_THROW(Serialize(*Rows(), rows, stream), std::runtime_error);
}

TEST(EngineCsvCollectionSerializer, FillsTheFieldsOfARecord) {
    EngineCsvCollectionSerializer<Row> rows('|');
    EXPECT_EQ(Read(rows, "ID|Coins|Name|Comment\n3|40|12|x\n"), "312=40 ");
    // Row::Serializer would make -1 of "many"; this reader throws and names line and column. Row 1
    // is kept, the bad row is not.
    EXPECT_THAT(Read(rows, "ID|Coins\n1|2\n3|many\n"), HasSubstr("1=2 line 3: Coins can't be \"many\""));
}

TEST(SaveLoadPipeline, ReadsTheFirstPlaceThatHasATable) {
    Pack("tables/rows", "ID;Name;Coins\n1;a;5\n1;twin;6\n0;b;7\n0;gone;-7\n");
    // The process id keeps runs side by side apart, and the delete that follows clears what an
    // earlier run with the same id may have left.
    Files::SetFolder(testing::TempDir() + "dirtwing-core-" + std::to_string(getpid()));
    Files::DeleteFolder(Files::Folder());

    SaveLoadPipeline<Row> pipeline;
    auto repository = std::make_shared<repositories::CrudCompositeRepository<Row>>();
    pipeline.Repository = repository;
    pipeline.CollectionSerializer = Rows();
    // With no path set, and then with a path to a file that isn't there, loading adds nothing and
    // doesn't throw.
    pipeline.Load();
    pipeline.DataPath = EnginePath::PersistantDataPath("rows.csv");
    pipeline.Load();
    EXPECT_EQ(repository->Count(), 0);
    pipeline.BackupPath = EnginePath::Resources("Tables/Rows");
    pipeline.Load();
    // Four rows make three: twin is dropped because ID 1 is taken, and an ID of 0 asks for a free
    // one, so b gets 2. The row gone still counts here in spite of its -7 coins.
    ASSERT_EQ(repository->Count(), 3);
    EXPECT_EQ(repository->GetByID(2)->Name, "b");

    pipeline.IsDataFile = true;
    pipeline.Save();
    EXPECT_FALSE(pipeline.DataPath.Read());
    pipeline.IsDataFile = false;
    pipeline.Save();
    // What came from Resources is written to DataPath, with the new ID 2 and without the row gone,
    // whose ShouldSave() is false.
    EXPECT_EQ(pipeline.DataPath.Read(), "ID;Name;Coins\n1;a;5\n2;b;7\n");

    // From here on DataPath has a file and so comes before BackupPath. Its short second line has
    // to end in an error that names file and line, not in a quiet return to the backup.
    Files::Write(pipeline.DataPath.Path, "ID;Name\n1");
    try {
        pipeline.Load();
        FAIL() << "a short row was taken";
    } catch (const std::exception& error) {
        EXPECT_THAT(error.what(), HasSubstr("rows.csv, line 2"));
    }
    // rows.csv is a file, so nothing can be created beneath it and the write must fail loudly.
    pipeline.DataPath.Path += "/within a file";
    EXPECT_THROW(pipeline.Save(), std::runtime_error);
    Files::DeleteFolder(Files::Folder());
}

TEST(FileLoadPipeline, FillsAConfigurationTableFromTheFirstPlaceThatHasIt) {
    Pack("rows", "ID;Name;Coins\n0;a;5\n0;b;7\n");
    auto loader = std::make_shared<FileLoadPipeline<Row>>();
    loader->CollectionSerializer = Rows();
    // The first place has nothing and the second is read. Were the third read too, the repository
    // would hold 4 rows and not 2.
    loader->DataPath = {EnginePath::Resources("none"), EnginePath::Resources("rows"),
                        EnginePath::Resources("rows")};
    auto entry = std::make_shared<GameCondfigDictEntry<Row, std::string>>(&Row::Name);
    entry->Loader = loader;
    std::map<std::string, std::shared_ptr<Row>> byName;
    std::vector<std::shared_ptr<Row>> all;
    // auto& hands out the map itself; without it the lambda would return a copy, and the entry
    // would fill that.
    entry->DictionaryGetter = [&]() -> auto& { return byName; };
    entry->ListGetter = [&]() -> auto& { return all; };
    GameConfigs configs;
    configs.AddRepository<Row, std::string>(entry);
    // This entry gets no loader and stays empty, so a lookup by 7 coins gives null although b, in
    // the other entry, has 7. A pair of types that was not registered gives null as well.
    configs.AddRepository(std::make_shared<GameConfigEntry<Row, int>>(&Row::Coins));
    configs.Load();
    EXPECT_EQ(entry->Repository.Count(), 2);
    EXPECT_EQ(byName["b"], entry->Repository.GetByOwner("b"));
    EXPECT_EQ((configs.Get<Row, std::string>("b")->Coins), 7);
    EXPECT_EQ((configs.Get<Row, int>(7)), nullptr);
    EXPECT_EQ((configs.Get<RecordBase, int>(7)), nullptr);
    EXPECT_EQ(all.size(), 2u);
    EXPECT_THROW(configs.Load(), std::invalid_argument);  // the map has these keys
    // The list had already taken the two rows again when the map refused, so a failed load isn't
    // undone.
    EXPECT_EQ(all.size(), 4u);

    Pack("rows", "ID;Name;Coins\n0;a;5\n0;a;6\n0;b;7\n");
    // Duplicates are treated in three ways: this pipeline lets the later row win, so a ends with 6
    // coins; the dictionary entry above throws; and CrudCompositeRepository keeps the first row of
    // an ID.
    DictionarySaveLoadPipeline<std::string, Row> pipeline(&Row::Name);
    pipeline.Repository = std::make_shared<std::map<std::string, Row>>();
    pipeline.CollectionSerializer = Rows();
    pipeline.BackupPath = EnginePath::Resources("rows");
    pipeline.Load();
    EXPECT_TRUE(pipeline.Repository->empty());  // no place at all counts as read
    pipeline.DataPath = EnginePath::Resources("rows");
    pipeline.Load();
    EXPECT_EQ(pipeline.Repository->at("a").Coins, 6);
}

TEST(SingleSaveLoadPipeline, KeepsOneValue) {
    SingleSaveLoadPipeline<Row> pipeline;
    pipeline.Serializer = std::make_shared<Row::Serializer>();
    pipeline.InitialValueFactory = [] { return Row{{}, "new"}; };
    const std::pair<const char*, const char*> cases[] = {{"{}", "new"}, {R"({"Name": "a"})", "a"}};
    for (auto [text, name] : cases) {
        Pack("one", text);
        pipeline.DataPath = EnginePath::Resources("one");
        pipeline.Load();
        EXPECT_EQ(pipeline.Value->Value.Name, name);
    }
    Pack("one", "[]");
    EXPECT_THROW(pipeline.Load(), std::runtime_error);

    // Chooses what is kept when a value is loaded while another is held. With 7 held and 5
    // arriving, 7 stays; on a tie the new row wins.
    pipeline.Value->Filter = [](const Row& held, const Row& next) {
        return held.Coins > next.Coins ? held : next;
    };
    for (const char* text : {R"({"Coins": 7})", R"({"Coins": 5})"}) {
        Pack("one", text);
        pipeline.Load();
    }
    EXPECT_EQ(pipeline.Value->Value.Coins, 7);
}

TEST(JsonCollectionDeserializer, ReadsAListOrItsEntries) {
    JsonCollectionDeserializer<Row> rows(std::make_shared<Row::Serializer>());
    std::string written = rows.Serialize({Row{{1}, "a", 2}});
    EXPECT_EQ(written, R"({"entries":[{"ID":1,"Name":"a","Coins":"2"}]})");
    EXPECT_EQ(rows.Serialize({}), R"({"entries":[]})");
    EXPECT_EQ(Read(rows, written), "1a=2 ");
    EXPECT_EQ(Read(rows, R"([{"ID":3}])"), "3=-1 ");
    EXPECT_EQ(Read(rows, "{}"), "there is no list of entries");
}

TEST(RowParsers, FindColumnsByPattern) {
    // Matches L0 and L1 but not Name. L1 stands first in the row, yet 5 comes first in the result:
    // the order follows the columns' numbers.
    RowCollectionCsvParser levels("L(\\d+)");
    auto row = DocumentValue::parse(R"({"Name": "x", "L1": "6", "L0": "5"})");
    EXPECT_THAT(levels.ParseIntList(row), ElementsAre(5, 6));
    row["L2"] = "7";  // the first row has decided
    EXPECT_THAT(levels.ParseFloatList(row), ElementsAre(5, 6));

    RowCollectionCsvParser surfaces("S(\\d)");
    row = DocumentValue::parse(R"({"S0": "Snow", "S1": "", "S2": "Sand"})");
    EXPECT_THAT(JsonDataExtensions::GetEnums<Surface>(row, surfaces),
                ElementsAre(Surface::Snow, Surface::Sand));
    // The empty S1 is skipped and the rest is joined as bits: Snow 1 | Sand 0 = 1, which is Snow
    // again.
    EXPECT_EQ(JsonDataExtensions::FillFlags<Surface>(row, surfaces), Surface::Snow);
    std::vector<int> numbers;  // none of them is one
    surfaces.ParseAndConvert(
        row, [](const std::string& text) { return ParseInt(text); }, numbers);
    EXPECT_THAT(numbers, ElementsAre());

    // What the group captures becomes the key, so PriceA gives A with 5. B doesn't match, and
    // PriceC is left out because "?" is no number; Parse() returns true all the same.
    KeyValueCsvParser prices("^Price(\\w+)");
    std::vector<std::pair<std::string, int>> pairs;
    auto key = [](const std::string& text) { return std::optional(text); };
    auto price = [](const DocumentValue& cell) { return ParseInt(JsonDataExtensions::TryString(cell)); };
    EXPECT_TRUE(
        prices.Parse(DocumentValue::parse(R"({"PriceA": "5", "B": "6", "PriceC": "?"})"), key, price, pairs));
    EXPECT_THAT(pairs, ElementsAre(testing::Pair("A", 5)));
}

TEST(JsonDataExtensions, ReadDocumentsByTheirKinds) {
    using namespace JsonDataExtensions;
    const DocumentValue document = DocumentValue::parse(
        R"({"text": "42", "float": 42.5, "int": 3, "long": 5000000000, "yes": "True", "true": true, "point": "1.5;2",
            "huge": 18446744073709551615, "none": "0;0", "list": [1, "2", true],
            "commas": "1,,3", "enums": ["Snow", "", 5], "enum": "Snow", "bad": "Mud"})");
    auto at = [&](const char* key) -> const DocumentValue& { return GetByKey(document, key); };
    EXPECT_EQ(TryInt(at("text"), -1), 42);
    // A text of digits is read as an int, but nothing is rounded, cut to size or converted from a
    // flag: 42.5, 5000000000 and true give the fallback.
    for (const char* key : {"float", "long", "huge", "true", "yes", "missing", "list"})
        EXPECT_EQ(TryInt(at(key), -1), -1) << key;
    EXPECT_EQ(TryLong(at("long"), -1), 5000000000);
    EXPECT_EQ(TryLong(at("huge"), 7), 7);
    EXPECT_EQ(TryFloat(at("int"), -1), 3);
    EXPECT_EQ(TryFloat(at("float"), -1), 42.5f);
    // TryFloat() accepts the whole number 3 but not 5000000000, which is beyond int. ToFloat()
    // below reads a text and turns the number 3 down.
    EXPECT_EQ(TryFloat(at("long"), -1), -1);
    EXPECT_EQ(ToFloat(at("text")), 42);
    EXPECT_EQ(ToFloat(at("int")), std::nullopt);
    EXPECT_TRUE(TryBool(at("yes"), false) && TryBool(at("true"), false));
    EXPECT_FALSE(TryBool(at("int"), false));
    EXPECT_EQ(TryString(at("int"), "none"), "none");
    EXPECT_EQ(ToVector2(at("point")), vec2(1.5f, 2));
    // A zero vector counts as no vector.
    EXPECT_EQ(ToVector2(at("none")), std::nullopt);
    EXPECT_EQ(ToJsonArray({1, "2", true, at("float")}).dump(), R"([1,"2",true,42.5])");
    EXPECT_TRUE(ToJsonArray({}).is_null());
    EXPECT_EQ(TryVector2(at("commas"), ',', vec2(7)), vec2(7));
    EXPECT_THAT(TryLongArray(at("list"), ','), ElementsAre(1, 2, 0));
    // A gap keeps its place as 0, so the elements after it don't move up; true in the list above
    // is treated alike.
    EXPECT_THAT(TryIntArray(at("commas"), ','), ElementsAre(1, 0, 3));
    EXPECT_THAT(TryIntArray(at("missing"), ','), ElementsAre());
    // Three outcomes to keep apart: a missing value gives the fallback, a text that is no number
    // counts as 0 seconds and gives 1970, and a flag gives an empty DateTime.
    EXPECT_EQ(TryDateTimeFromUnixTimestamp(at("missing"), DateTime(7)), DateTime(7));
    EXPECT_EQ(TryDateTimeFromUnixTimestamp(at("bad"), DateTime(7)), DateTime(1970, 1, 1));
    EXPECT_EQ(TryDateTimeFromUnixTimestamp(at("true"), DateTime(7)), DateTime());
    EXPECT_THROW(TryDateTimeFromTicks(DocumentValue(-1)), std::out_of_range);

    std::vector<Surface> surfaces;
    EXPECT_TRUE(StringToEnums(at("enums"), surfaces));
    EXPECT_THAT(surfaces, ElementsAre(Surface::Snow));
    EXPECT_EQ(StringtoEnum<Surface>(document, "enum"), Surface::Snow);
    // A missing enum is quietly the value 0, while a name the enum doesn't have is an error.
    EXPECT_EQ(StringtoEnum<Surface>(document, "missing"), Surface::Sand);
    EXPECT_THROW(StringtoEnum<Surface>(document, "bad"), std::invalid_argument);
}

TEST(JsonDataExtensions, ReadSavedDataByItsTexts) {
    using namespace Extensions::JsonDataExtensions;
    // Saved data holds its numbers and flags as texts. Flags are trimmed and read without regard
    // to case, so " TRUE " is true, but "1" is not.
    const JsonNode saved = *JsonNode::Parse(
        R"({"int": "12", "float": "12.5", "yes": " TRUE ", "one": "1", "time": "5000000000", "object": {}})");
    EXPECT_EQ(TryInt(GetByKey(saved, "int"), -1), 12);
    EXPECT_EQ(TryFloat(saved["int"], -1), 12);
    for (const char* key : {"float", "object", "none"}) EXPECT_EQ(TryInt(saved[key], -1), -1) << key;
    EXPECT_TRUE(TryBool(saved["yes"], false));
    EXPECT_FALSE(TryBool(saved["one"], false));
    // 5000000000 seconds are some 158 years after 1970, more than a signed 32-bit time can hold.
    EXPECT_EQ(TryDateTimeFromUnixTimestamp(saved["time"], {}).Year(), 2128);
    EXPECT_EQ(TryDateTimeFromUnixTimestamp(saved["yes"], DateTime(7)), DateTime(1970, 1, 1));
    EXPECT_EQ(TryDateTimeFromUnixTimestamp(saved["none"], DateTime(7)), DateTime(7));
}

TEST(TableManager, FindsRecordsByTheirKeys) {
    Pack("Confige/Table_Task",
         R"({ "m_DataList": [ { "ID": "0", "Task_Key": "Complete_10_Single", "Task_Value": 10 },
                                                    { "ID": "1", "Task_Key": "Flip" } ] })");
    TableManager tables;
    EXPECT_FALSE(tables.IsInited());
    EXPECT_EQ(tables.GetTable<Table_Task>(), nullptr);
    EXPECT_TRUE(tables.Init() && tables.IsInited());
    EXPECT_EQ(tables.GetRecord<Record_Task>("0")->Task_Value, 10);
    EXPECT_EQ(tables.GetRecord<Record_Task>("2"), nullptr);
    auto tasks = tables.GetTable<Table_Task>();
    EXPECT_EQ(tasks->GetAllTask().size(), 2u);
    EXPECT_EQ(*tables.GetTableType("Table_Task"), typeid(Table_Task));
    EXPECT_EQ(tables.GetTableType("Table_Tusk"), nullptr);

    // FillData() takes a bare list too and replaces the rows held so far; ToDictionary() follows
    // so that the new row is found by its key.
    tasks->FillData(R"([ { "ID": "2", "Task_Key": "Spin" } ])");
    tasks->ToDictionary();
    EXPECT_EQ(tables.GetRecord<Record_Task>("2")->Task_Key, "Spin");
    // An empty text leaves the rows alone: the one from above is still counted.
    tasks->FillData("");
    EXPECT_EQ(tasks->GetAllTask().size(), 1u);
    tasks->ClearData();
    EXPECT_FALSE(tasks->IsInit() || tables.GetRecord<Record_Task>("2"));
}

TEST(TableManager, StartsWithoutItsTableButNamesTheMistake) {
    // The ID is a number where a text is wanted. Init() succeeds nevertheless, and the log tells
    // first where the mistake is and then which table is lost.
    Pack("Confige/Table_Task", R"({ "m_DataList": [ { "ID": 0 } ] })");
    TableManager tables;
    auto errors = ErrorsOf([&] { EXPECT_TRUE(tables.Init()); });
    EXPECT_THAT(errors, ElementsAre("settings Confige/Table_Task, m_DataList: a text is wanted, not 0",
                                    "the table Confige/Table_Task can't be read"));
    EXPECT_EQ(tables.GetRecord<Record_Task>(""), nullptr);
}

TEST(FilterSensitiveWordsTools, MasksSignBySign) {
    Pack("Confige/SensitiveWords", "ab\r\nac\nwxyz\nwx\nÖl");
    // Letter case counts, so AB passes, and wy passes because no word runs that way. In 1wxy1 the
    // word wx is complete after two signs, but the search goes on towards wxyz and the three signs
    // it matched are masked. Ö takes two bytes in UTF-8 and still becomes one star.
    const std::pair<const char*, const char*> cases[] = {
        {"xacx", "x**x"}, {"abac", "****"}, {"AB", "AB"}, {"1wxy1", "1***1"}, {"wy", "wy"}, {"ÄÖl", "Ä**"}};
    FilterSensitiveWordsTools filter;
    for (auto [name, masked] : cases) EXPECT_EQ(filter.OutputFilterName(name), masked);
    // The shortest match stops at wx, so yz stays although wxyz is a word as well.
    EXPECT_EQ(filter.GetBadWord("wxyz", FilterSensitiveWordsTools::MatchType::Shortest), "**yz");
}
