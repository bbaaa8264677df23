/*
 * Runs the containers, repositories, list helpers and pools through small cases with results
 * worked out by hand. The repository tests share Record and Make, and Names folds a repository
 * into one string so that a whole order can be checked at once. Containers are local to their
 * test, but ListPool and SharedPools are reached through static calls, so what one step frees can
 * come out again in a later one. Steps inside a test build on each other: adding or moving one
 * changes the values expected below it.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <map>

#include "core/collections/CircularBuffer.h"
#include "core/collections/OrderedList.h"
#include "core/collections/ReadOnlyDictionary.h"
#include "core/extensions/CollectionExtensions.h"
#include "core/extensions/ListExtensions.h"
#include "core/pools/PooledObjects.h"
#include "core/repositories/ComponentRepository.h"
#include "core/repositories/RepositoryExtensions.h"
#include "core/repositories/UnindexedComponentRepository.h"

using namespace qvt::core;
using namespace qvt::core::extensions;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

namespace {

// Smallest entry a repository can hold: the inherited ID serves as number, and Name doubles as the
// key in the repositories that look up by key.
struct Record : IHaveID {
    Record(int id, std::string name) : IHaveID{id}, Name(std::move(name)) {}
    std::string Name;
};

// Shared ownership lets a test keep the pointer after Add and read the ID the repository wrote
// into the record.
std::shared_ptr<Record> Make(int id, std::string name = "") { return std::make_shared<Record>(id, name); }

// Works for any repository whose Items() yields pointers to something with a Name.
template <class Repository>
std::string Names(const Repository& repository) {
    return CollectionExtensions::JoinToString(repository.Items(), ",",
                                              [](const auto& record) { return record->Name; });
}

// Makes two inherited members public, so that the order counter can be pushed to its limit without
// adding that many entries.
struct CountedList : Data::OrderedList<int, std::string> {
    using OrderedList::_lastOrder;
    using OrderedList::HighestOrder;
};

}  // namespace

TEST(OrderedList, KeepsTheOrderOfArrival) {
    CountedList list;
    // Arrival order 5, 1, 3 differs from key order 1, 3, 5, so a container sorted by key would
    // fail here.
    for (int key : {5, 1, 3}) list.Add(key, std::to_string(key));
    EXPECT_THAT(CollectionExtensions::AsList(list), ElementsAre(Pair(5, "5"), Pair(1, "1"), Pair(3, "3")));
    // Setting a key that exists swaps the value and keeps its place in the middle.
    list.Set(1, "one");
    EXPECT_THAT(CollectionExtensions::AsList(list.Values()), ElementsAre("5", "one", "3"));
    EXPECT_THROW(list.Add(1, ""), std::invalid_argument);
    // With a value given, key and value must both match; key 1 holds "one" by now, so "1" removes
    // nothing.
    EXPECT_FALSE(list.Remove(1, "1"));
    EXPECT_TRUE(list.Remove(1, "one"));
    EXPECT_FALSE(list.Remove(1));
    EXPECT_THROW(list[1], std::out_of_range);
    // Key 1 was removed above, so this adds it anew at the end: 5, 3, 1.
    list.Set(1, "back");

    // The counter can't go any higher, so the next Add has to number the entries afresh. With 5,
    // 3, 1 and 9 in the list it then stands at 4.
    list._lastOrder = CountedList::HighestOrder;
    list.Add(9, "last");
    EXPECT_EQ(list._lastOrder, 4);
    // The smallest key still lands last, which shows that counting goes on correctly after the
    // renumbering.
    list.Add(0, "after");
    EXPECT_THAT(CollectionExtensions::AsList(list.Keys()), ElementsAre(5, 3, 1, 9, 0));
    EXPECT_EQ(list[9], "last");
}

TEST(CrudCompositeRepository, NumbersRecordsAndFillsGapsWithTheLast) {
    repositories::CrudCompositeRepository<Record> repository;
    // IDs of zero or below ask for a number: 0 and -5 become 1 and 2, while the 7 added next is
    // kept.
    auto first = Make(0, "a"), second = Make(-5, "b");
    EXPECT_TRUE(repository.Add(first) && repository.Add(second) && repository.Add(Make(7, "c")));
    EXPECT_EQ(std::pair(first->ID, second->ID), std::pair(1, 2));
    // A taken number and a null pointer are refused by return value, not by an exception.
    EXPECT_FALSE(repository.Add(Make(7, "again")) || repository.Add(nullptr));
    auto last = Make(0, "d");
    repository.Add(last);
    // Numbering goes on from the highest ID, 7, and not from the count of records, so the gap from
    // 3 to 6 stays open.
    EXPECT_EQ(last->ID, 8);

    // The last record moves into the gap instead of all others shifting: a,b,c,d becomes d,b,c.
    // Code that holds an index across a Remove would therefore meet another record.
    EXPECT_TRUE(repository.Remove(first));
    EXPECT_FALSE(repository.Remove(1));
    EXPECT_EQ(Names(repository), "d,b,c");
    EXPECT_TRUE(repository.Remove(7));
    // Record d now sits at index 0, so the lookup by ID must have followed the move.
    EXPECT_EQ(repository.GetByID(8), last);
    EXPECT_EQ(repository[0], last);
    EXPECT_THROW(repository[2], std::out_of_range);
    EXPECT_THROW(repository[-1], std::out_of_range);

    int seen = 0;  // records that come during a walk are reached, too
    // Adding on the first step alone keeps the walk finite, since new records are reached: two at
    // the start plus one gives three steps.
    for (const auto& record : repository.Items())
        if (++seen == 1) repository.Add(Make(0, record->Name + "'"));
    EXPECT_EQ(seen, 3);
}

TEST(ComponentRepository, FindsByNumberAndByKey) {
    // The key is read from each record through this member pointer.
    repositories::ComponentRepository<Record, std::string> repository(&Record::Name);
    repository.Add(Make(0, "a"));
    auto twin = Make(0, "a");
    // The key "a" is taken. A refused record must keep its ID of 0, so the number may not be
    // handed out before the check.
    EXPECT_FALSE(repository.Add(twin));
    EXPECT_EQ(twin->ID, 0);
    // Here the ID clashes while the key is new; the next line makes sure that no trace of "b"
    // stays behind in the key lookup.
    EXPECT_FALSE(repository.Add(Make(1, "b")));
    EXPECT_FALSE(repository.ExistsByOwner("b"));
    repository.Add(Make(0, "b"));
    EXPECT_TRUE(repository.Remove(1));
    EXPECT_EQ(repository.GetByOwner("a"), nullptr);
    // ID 2 directly after 1 shows that the refused adds used up no numbers.
    EXPECT_EQ(repository.GetByOwner("b")->ID, 2);
    // The second "x" makes the result false, yet the run goes on and "y" still gets in.
    EXPECT_FALSE(repositories::AddMany(repository, std::vector{"x", "x", "y"},
                                       [](const char* name) { return Make(0, name); }));
    EXPECT_EQ(Names(repository), "b,x,y");
}

TEST(UnindexedComponentRepository, FindsByKeyAfterEveryChange) {
    repositories::UnindexedComponentRepository<Record, std::string> repository(
        {Make(3, "c"), Make(1, "a"), Make(2, "b")}, &Record::Name);
    // Sorting moves the entries, so lookups by key have to find the new places: "b" goes from
    // index 2 to 1.
    repository.Sort([](const Record& a, const Record& b) { return a.Name < b.Name; });
    EXPECT_EQ(Names(repository), "a,b,c");
    EXPECT_EQ(repository.FindByKey("b")->ID, 2);
    // True means an entry was replaced, false that the record was new. The replaced entry leaves,
    // the last one fills its place and the new one goes to the end: a,b,c becomes c,b,a, and then
    // d is appended.
    EXPECT_TRUE(repository.Update(Make(9, "a")));
    EXPECT_FALSE(repository.Update(Make(4, "d")));
    EXPECT_EQ(Names(repository), "c,b,a,d");
    EXPECT_TRUE(repository.Update(repository[0]));  // named by its own place in the row
    // Entry c left index 0, d took its place and c was appended: c,b,a,d became d,b,a,c.
    EXPECT_EQ(Names(repository), "d,b,a,c");
    EXPECT_TRUE(repository.Remove(repository[0]->Name));  // the key goes with its entry
    for (const auto& record : repository.Items()) EXPECT_EQ(repository.FindByKey(record->Name), record);
    std::vector<std::string> keys = {"before"};
    // Keys are appended to what the vector holds; "before" must survive.
    repository.GetKeys(keys);
    EXPECT_THAT(keys, ElementsAre("before", "c", "b", "a"));
    std::vector<std::shared_ptr<Record>> values;
    repository.GetValues(values);
    EXPECT_THAT(values, ElementsAre(repository[0], repository[1], repository[2]));
    // The extra parentheses keep the commas of the template arguments from splitting the macro's
    // arguments.
    EXPECT_THROW((repositories::UnindexedComponentRepository<Record, std::string>(
                     {Make(1, "a"), Make(2, "a")}, &Record::Name)),
                 std::invalid_argument);
}

TEST(CircularBuffer, OverwritesTheOtherEndWhenFull) {
    collections::CircularBuffer<int> buffer(3);
    EXPECT_THROW(buffer.Front(), std::logic_error);
    // Four pushes into three places: 4 overwrites the oldest, 1.
    for (int i = 1; i <= 4; ++i) buffer.PushBack(i);
    EXPECT_THAT(buffer.ToArray(), ElementsAre(2, 3, 4));
    // Pushing at the front of a full buffer drops the back, here 4.
    buffer.PushFront(0);
    EXPECT_THAT(buffer.ToArray(), ElementsAre(0, 2, 3));
    buffer.PopFront();
    buffer.PopBack();
    // Popping 0 and 3 leaves just 2, so index 1 is out of range although the capacity is 3.
    EXPECT_EQ(buffer.Back(), 2);
    EXPECT_THROW(buffer[1], std::out_of_range);
    buffer.PopBack();
    EXPECT_THROW(buffer.PopFront(), std::logic_error);
    EXPECT_THROW(collections::CircularBuffer<int>(0), std::invalid_argument);
    EXPECT_THROW(collections::CircularBuffer<int>(1, {1, 2}), std::invalid_argument);
}

TEST(ReadOnlyDictionary, FindsTheNearestKeyBelow) {
    collections::ReadWriteDictionary<int, std::string> levels;
    std::pair<int, std::string> found;
    EXPECT_FALSE(levels.GetByLessOrEqualKey(1, found));
    for (int key : {10, 30, 20}) levels.Set(key, std::to_string(key));
    EXPECT_TRUE(levels.GetByLessOrEqualKey(25, found));
    // The value belongs to 20, the nearest key below, but the key reported is the 25 that was
    // asked for.
    EXPECT_THAT(found, Pair(25, "20"));
    EXPECT_TRUE(levels.GetByLessOrEqualKey(5, found));
    // Nothing lies at or below 5, so the lowest entry answers, this time with its own key.
    EXPECT_THAT(found, Pair(10, "10"));
    EXPECT_EQ(levels.GetByMaxKey(), "30");
    // Indexes follow the order of insertion, 10, 30, 20; in key order index 1 would be 20.
    EXPECT_TRUE(levels.GetByIndex(1, found));
    EXPECT_THAT(found, Pair(30, "30"));
    EXPECT_FALSE(levels.GetByIndex(3, found) || levels.GetByIndex(-1, found));
    EXPECT_EQ(levels[7], "");
}

TEST(ListExtensions, MoveAndSortAndPick) {
    std::vector<std::string> list = {"a", "b", "c"};
    EXPECT_TRUE(ListExtensions::SetLast(list, "a"));
    EXPECT_THAT(list, ElementsAre("b", "c", "a"));
    EXPECT_TRUE(ListExtensions::SetFirst(list, "c"));
    EXPECT_THAT(list, ElementsAre("c", "b", "a"));
    EXPECT_FALSE(ListExtensions::SetFirst(list, "x"));
    std::vector<std::string> one = {"a"};
    // A single element has nowhere to move, so the result is false although "a" is in the list.
    EXPECT_FALSE(ListExtensions::SetLast(one, "a"));
    EXPECT_EQ(ListExtensions::Pop(list), "a");
    EXPECT_EQ(ListExtensions::GetLast(std::vector<int>(), 7), 7);

    std::vector<float> values = {0.35f, 2, 0.31f};
    ListExtensions::SmartSort(values, std::identity());
    // 0.35 and 0.31 are close enough to count as equal and keep their order, so 0.31 doesn't move
    // ahead of 0.35.
    EXPECT_THAT(values, ElementsAre(0.35f, 0.31f, 2));
    ListExtensions::SmartSort(values, std::identity(), true);
    EXPECT_THAT(values, ElementsAre(2, 0.35f, 0.31f));

    auto low = Make(1, "low"), alsoLow = Make(1, "also low"), high = Make(9, "high");
    // The leading null must be skipped, since byId dereferences what it gets. Two records share ID
    // 1, and the first of them has to win.
    std::vector<std::shared_ptr<Record>> records = {nullptr, low, high, alsoLow};
    auto byId = [](const auto& record) { return record->ID; };
    EXPECT_EQ(ListExtensions::GetMin(records, byId), low);
    EXPECT_EQ(ListExtensions::GetMax(records, byId), high);
    // Just one record meets the condition, which makes the random pick predictable.
    EXPECT_EQ(ListExtensions::GetRandom(records, [&](const auto& record) { return record == high; }), high);

    std::vector<int> numbers = {1, 2, 3, 4, 5};
    ListExtensions::Shuffle(numbers);
    EXPECT_THAT(numbers, testing::UnorderedElementsAre(1, 2, 3, 4, 5));
}

TEST(CollectionExtensions, WalkLazilyAndInPieces) {
    using namespace CollectionExtensions;
    std::vector<int> source = {1, 2, 3};
    auto doubled = Select(source, [](int i) { return i * 2; });
    auto indexed = SelectIndexed(source, [](int i, int index) { return i * index; });
    auto longer = Concat(source, 9);
    // The views were built before this push and still show the 4, so they read the source while
    // being walked. Concat's extra 9 stays behind it.
    source.push_back(4);
    EXPECT_THAT(AsList(longer), ElementsAre(1, 2, 3, 4, 9));
    EXPECT_THAT(AsList(indexed), ElementsAre(0, 2, 6, 12));
    EXPECT_THAT(AsList(doubled), ElementsAre(2, 4, 6, 8));
    // The source is a temporary, so the view has to keep it alive itself.
    auto named = SelectIndexed(std::vector<std::string>{"a list that", "nobody else keeps"},
                               [](const std::string& text, int index) { return text + ToText(index); });
    EXPECT_THAT(AsList(named), ElementsAre("a list that0", "nobody else keeps1"));
    EXPECT_THAT(AsList(Flatten(std::vector<std::vector<int>>{{1, 2}, {}, {3}})), ElementsAre(1, 2, 3));
    source.push_back(5);
    // Five items in pairs leave a 5 over: false drops it, true fills it up to {5, 0}.
    EXPECT_THAT(Chunked(source, 2, false), ElementsAre(ElementsAre(1, 2), ElementsAre(3, 4)));
    EXPECT_THAT(Chunked(source, 2, true).back(), ElementsAre(5, 0));
    EXPECT_THAT(Chunked(source, 0, true), IsEmpty());
    EXPECT_EQ(JoinToString(source, ", "), "1, 2, 3, 4, 5");
    EXPECT_EQ(IndexOf(source, [](int i) { return i > 2; }), 2);
    EXPECT_EQ(IndexOf(source, [](int i) { return i > 9; }), -1);
    // 7 modulo 5 is index 2, which holds 3; a negative index gives the fallback instead.
    EXPECT_EQ(GetAtModulo(source, 7), 3);
    EXPECT_EQ(GetAtModulo(source, -1, 9), 9);
}

TEST(ObjectPool, ReusesAsManyAsItHolds) {
    int made = 0;
    // The factory numbers what it makes, so a value tells which object came back. Of the three
    // freed, the pool keeps two; a later 4 proves that object 3 was dropped.
    pools::ObjectPool<int> pool([&] { return std::make_unique<int>(++made); }, 2);
    auto a = pool.Allocate(), b = pool.Allocate(), c = pool.Allocate();
    for (auto* object : {&a, &b, &c}) pool.Free(std::move(*object));
    pool.Free(nullptr);
    // The comma operator fixes the order of the two calls, which the comparison below depends on.
    a = pool.Allocate(), b = pool.Allocate();
    EXPECT_EQ(std::pair(*a, *b), std::pair(1, 2));
    EXPECT_EQ(*pool.Allocate(), 4);

    auto list = pools::ListPool<int>::Allocate();
    list->resize(1000);
    pools::ListPool<int>::Free(std::move(list));
    list = pools::ListPool<int>::Allocate();
    EXPECT_TRUE(list->empty());
    // A list grown to 1000 comes back emptied and trimmed, so one big use doesn't hold its memory
    // for good.
    EXPECT_EQ(list->capacity(), 512u);
    // This vector enters the same pool without passing through ListPool::Free, so Allocate can't
    // rely on Free having emptied it.
    pools::SharedPools::Default<std::vector<int>>().Free(std::make_unique<std::vector<int>>(3));
    EXPECT_TRUE(pools::ListPool<int>::Allocate()->empty());  // the pool is open to others, too

    list->push_back(7);
    EXPECT_THAT(pools::ListPool<int>::ReturnAndFree(std::move(list)), ElementsAre(7));
    auto texts = pools::ListPool<std::unique_ptr<std::string>>::Allocate();
    texts->push_back(std::make_unique<std::string>("used"));
    // Frees the strings into their own pool as well; the default string pool hands the text out
    // uncleared.
    pools::ListPool<std::unique_ptr<std::string>>::FreeRecursive(std::move(texts));
    EXPECT_EQ(*pools::SharedPools::Default<std::string>().Allocate(), "used");
}

TEST(PooledObject, GoesBackByItselfAndComesOutClean) {
    const std::string* text = nullptr;
    {
        pools::PooledStringBuilder builder;
        *builder = "used";
        // Kept for comparing addresses: the same address later proves that the string was reused.
        text = builder.Object();
    }
    pools::PooledStringBuilder again;
    EXPECT_EQ(again.Object(), text);
    EXPECT_EQ(*again, "");
    again.Dispose();
    // A second Dispose must do nothing, or the same string would enter the pool twice.
    again.Dispose();
    EXPECT_EQ(again.Object(), nullptr);

    auto names = pools::SharedPools::StringIgnoreCaseDictionary<int>().Allocate();
    (*names)["Coin"] = 3;
    EXPECT_EQ(names->at("cOIN"), 3);
}
