/*
 * Describes C++ types at run time, so that their values can be inspected and filled through
 * untyped pointers. `RecordTypeOf<T>` asks the matching `RecordDescriber<T>` once and keeps the
 * answer; describers of records, pairs and containers ask `RecordTypeOf` in turn for the types
 * inside, so a tree of descriptions grows from its root. Records and pairs give named members with
 * offsets, while containers give functions to measure, visit and rebuild them. A new container
 * needs a describer with at least a `Rebuild`; the shared base can supply the rest.
 */
#pragma once

#include <array>
#include <deque>
#include <functional>
#include <variant>

#include "engine/base/Grid.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Strings.h"
#include "engine/records/Record.h"

// A C++ type as the readers and writers see it. They work on these descriptions and untyped pointers, so each is
// compiled once and not once for every record. Nothing outside this folder needs it.
struct RecordType {
    enum class KIND { Bool, Int, Float, String, Enum, Record, Pair, Optional, List, Array, Grid, Dictionary, Choice };

    // A member's value is found by adding `Offset` to the address of the whole.
    struct Member {
        std::string_view Name;
        size_t Offset = 0;
        const RecordType* Type = nullptr;
        // Lets the writer put null for an empty value. The member's type then needs an `IsEmpty`,
        // which only texts and containers have.
        bool IsOrNull = false;
    };

    // A plain container has its length in `Rows` and one column. An optional has 0 or 1 row, and a
    // choice keeps the index of its alternative there.
    struct Shape {
        int Rows = 0;
        int Columns = 1;
    };

    using Look = std::function<void(const void*)>;
    using Fill = std::function<void(void*)>;

    // Tells which fields below are set. Check it before calling a function: numbers have none of
    // them, and a choice has no `IsEmpty`.
    KIND Kind{};
    // Set by `RecordTypeOf`, not by the describers.
    size_t Size = 0;
    std::string Name{};  // of records, enums and choices
    const EnumInfo* Enum = nullptr;
    std::vector<Member> Members{};        // of a record or pair; for a choice, its alternatives
    const RecordType* Element = nullptr;  // an optional value is a container of one element at most

    bool (*IsEmpty)(const void* value) = nullptr;      // of texts and containers: whether null reads back the same
    bool (*LacksEmpty)(const void* record) = nullptr;  // none: always
    Shape (*GetShape)(const void* container) = nullptr;
    void (*ForEach)(const void* container, const Look& look) = nullptr;
    // Replaces the contents; `fill` gets the new elements in order. A choice takes `shape.Rows` as its alternative.
    void (*Rebuild)(void* container, Shape shape, const Fill& fill) = nullptr;
};

template <class T>
struct RecordDescriber;

// Each T has one description at a fixed address, so the pointer can serve as a key in maps. A type
// must not contain itself, even through a vector: its description would be asked for while it is
// still being made, which is undefined behaviour.
template <class T>
const RecordType& RecordTypeOf() {
    static const RecordType type = [] {
        RecordType described = RecordDescriber<T>::Describe();
        described.Size = sizeof(T);
        return described;
    }();
    return type;
}

template <RecordType::KIND Kind>
struct PlainDescriber {
    static RecordType Describe() { return {.Kind = Kind}; }
};

// clang-format off
template <> struct RecordDescriber<bool> : PlainDescriber<RecordType::KIND::Bool> {};
template <> struct RecordDescriber<int> : PlainDescriber<RecordType::KIND::Int> {};
template <> struct RecordDescriber<float> : PlainDescriber<RecordType::KIND::Float> {};
// clang-format on

template <>
struct RecordDescriber<std::string> {
    static RecordType Describe() {
        return {.Kind = RecordType::KIND::String,
                .IsEmpty = [](const void* text) { return static_cast<const std::string*>(text)->empty(); }};
    }
};

template <NamedEnum E>
struct RecordDescriber<E> {
    static RecordType Describe() {
        return {.Kind = RecordType::KIND::Enum, .Name = DescribeEnum(E{}).StoredName(), .Enum = &DescribeEnum(E{})};
    }
};

// The offset is measured on a sample, so `member` must lie inside `whole`. An entry ` lots
// OR_NULL` is trimmed first, then loses its mark and becomes `lots` with `IsOrNull` set.
template <class T>
RecordType::Member DescribeMember(std::string_view name, const void* whole, const T& member) {
    constexpr std::string_view MARK = " OR_NULL";
    name = Trim(name);
    const bool isOrNull = name.ends_with(MARK);
    if (isOrNull) name.remove_suffix(MARK.size());
    const auto offset = reinterpret_cast<const char*>(&member) - static_cast<const char*>(whole);
    return {name, static_cast<size_t>(offset), &RecordTypeOf<T>(), isOrNull};
}

// Names and members are paired by position, so `RECORD_MEMBERS` must list them in the order in
// which `WithMembers` passes them, and must not have fewer.
template <Record T>
struct RecordDescriber<T> {
    static RecordType Describe() {
        RecordType type{.Kind = RecordType::KIND::Record, .Name = T::RECORD_NAME};
        const std::vector<std::string_view> names = Split(T::RECORD_MEMBERS, ',');
        const T sample{};
        // The fold runs from left to right, and `Members.size()` is the number already described,
        // thus the index of the next name.
        sample.WithMembers([&](const auto&... members) {
            (type.Members.push_back(DescribeMember(names[type.Members.size()], &sample, members)), ...);
        });
        // Records without such a method leave the pointer null.
        if constexpr (requires { sample.LacksEmpty(); })
            type.LacksEmpty = [](const void* record) { return static_cast<const T*>(record)->LacksEmpty(); };
        return type;
    }
};

template <class Key, class Value>
struct RecordDescriber<std::pair<Key, Value>> {
    // The reader matches a stored pair by these two names, as a pair has no type name to compare.
    static RecordType Describe() {
        const std::pair<Key, Value> sample{};
        return {
            .Kind = RecordType::KIND::Pair,
            .Members = {DescribeMember("key", &sample, sample.first), DescribeMember("value", &sample, sample.second)}};
    }
};

// What all containers share; `Self` adds `Rebuild`, and may replace the others.
template <class Container, class T, RecordType::KIND Kind>
struct ContainerDescriber {
    static RecordType::Shape GetShape(const Container& container) { return {static_cast<int>(container.size())}; }

    // Asks the container's own describer and not this base, so that a replaced `GetShape` counts,
    // as for grids and optionals.
    static bool IsEmpty(const Container& container) {
        return RecordDescriber<Container>::GetShape(container).Rows == 0;
    }

    // The container must yield T itself. Another type would be converted into a temporary, while
    // the writer may keep the pointer it gets here until later.
    static void ForEach(const Container& container, const RecordType::Look& look) {
        for (const T& element : container) look(&element);
    }

    // The lambdas capture nothing, so they convert to plain function pointers. They restore the
    // container's type and call `Self`, whose own functions hide those of this base.
    static RecordType Describe() {
        using Self = RecordDescriber<Container>;
        return {
            .Kind = Kind,
            .Element = &RecordTypeOf<T>(),
            .IsEmpty = [](const void* whole) { return Self::IsEmpty(*static_cast<const Container*>(whole)); },
            .GetShape = [](const void* whole) { return Self::GetShape(*static_cast<const Container*>(whole)); },
            .ForEach = [](const void* whole,
                          const RecordType::Look& look) { Self::ForEach(*static_cast<const Container*>(whole), look); },
            .Rebuild =
                [](void* whole, RecordType::Shape shape, const RecordType::Fill& fill) {
                    Self::Rebuild(*static_cast<Container*>(whole), shape, fill);
                },
        };
    }

    // The element starts with its defaults, so whatever the stream lacks keeps them.
    static T Make(const RecordType::Fill& fill) {
        T element{};
        fill(&element);
        return element;
    }
};

template <class Container, class T, RecordType::KIND Kind>
struct VectorDescriber : ContainerDescriber<Container, T, Kind> {
    static void Rebuild(Container& container, RecordType::Shape shape, const RecordType::Fill& fill) {
        container.clear();
        // A deque has no `reserve`, so the call is compiled only where it exists.
        if constexpr (requires { container.reserve(0); }) container.reserve(static_cast<size_t>(shape.Rows));
        for (int i = 0; i < shape.Rows; ++i) container.push_back(VectorDescriber::Make(fill));
    }
};

template <class T>
struct RecordDescriber<std::vector<T>> : VectorDescriber<std::vector<T>, T, RecordType::KIND::List> {};

template <class T>
struct RecordDescriber<std::deque<T>> : VectorDescriber<std::deque<T>, T, RecordType::KIND::List> {};

template <class T>
struct RecordDescriber<Array<T>> : VectorDescriber<Array<T>, T, RecordType::KIND::Array> {};

// A stored array of another length is cut, or filled up with defaults.
template <class T, size_t N>
struct RecordDescriber<std::array<T, N>> : ContainerDescriber<std::array<T, N>, T, RecordType::KIND::Array> {
    // The length is fixed, so empty means that all elements equal their defaults, which is also
    // what null reads back as.
    static bool IsEmpty(const std::array<T, N>& array) { return array == std::array<T, N>{}; }

    // With N = 4, six stored elements fill four and `fill` is not called for the rest; two stored
    // ones leave the last two at their defaults.
    static void Rebuild(std::array<T, N>& array, RecordType::Shape shape, const RecordType::Fill& fill) {
        array = {};
        for (size_t i = 0; i < N && i < static_cast<size_t>(shape.Rows); ++i) fill(&array[i]);
    }
};

template <class T>
struct RecordDescriber<Grid<T>> : ContainerDescriber<Grid<T>, T, RecordType::KIND::Grid> {
    static RecordType::Shape GetShape(const Grid<T>& grid) { return {grid.Size().Row, grid.Size().Col}; }

    // Cells take the elements in the grid's order of iteration, which has to be row by row to
    // match the stored order.
    static void Rebuild(Grid<T>& grid, RecordType::Shape shape, const RecordType::Fill& fill) {
        grid = Grid<T>(RowCol{shape.Rows, shape.Columns});
        for (T& cell : grid) fill(&cell);
    }
};

template <class Key, class Value>
struct RecordDescriber<OrderedMap<Key, Value>>
    : ContainerDescriber<OrderedMap<Key, Value>, std::pair<Key, Value>, RecordType::KIND::Dictionary> {
    // An entry is made as a whole pair first, because `fill` works on the description of the pair;
    // only then can it be put into the map.
    static void Rebuild(OrderedMap<Key, Value>& map, RecordType::Shape shape, const RecordType::Fill& fill) {
        map.clear();
        for (int i = 0; i < shape.Rows; ++i) {
            auto [key, value] = RecordDescriber::Make(fill);
            map.Set(key, std::move(value));
        }
    }
};

template <class T>
struct RecordDescriber<std::optional<T>> : ContainerDescriber<std::optional<T>, T, RecordType::KIND::Optional> {
    static RecordType::Shape GetShape(const std::optional<T>& optional) { return {optional ? 1 : 0}; }

    static void ForEach(const std::optional<T>& optional, const RecordType::Look& look) {
        if (optional) look(&*optional);
    }

    // The value is created with its defaults before it is filled. Null arrives as 0 rows with a
    // `fill` that cannot be called, so that branch only resets.
    static void Rebuild(std::optional<T>& optional, RecordType::Shape shape, const RecordType::Fill& fill) {
        if (shape.Rows > 0)
            fill(&optional.emplace());
        else
            optional.reset();
    }
};

template <Record First, Record... Others>
struct RecordDescriber<std::variant<First, Others...>> {
    using Choice = std::variant<First, Others...>;

    // The alternatives stand in `Members` in the order of the variant, so one index serves
    // `GetShape`, the reader's search and `EMPLACE`. Their offset is 0, because the pointer passed
    // on is that of the held record itself.
    static RecordType Describe() {
        RecordType type{
            .Kind = RecordType::KIND::Choice,
            .Name = First::RECORD_NAME,
            .Members = {{First::RECORD_NAME, 0, &RecordTypeOf<First>()},
                        {Others::RECORD_NAME, 0, &RecordTypeOf<Others>()}...},
            .GetShape =
                [](const void* whole) {
                    return RecordType::Shape{static_cast<int>(static_cast<const Choice*>(whole)->index())};
                },
            .ForEach =
                [](const void* whole, const RecordType::Look& look) {
                    std::visit([&](const auto& held) { look(&held); }, *static_cast<const Choice*>(whole));
                },
            .Rebuild =
                [](void* whole, RecordType::Shape shape, const RecordType::Fill& fill) {
                    constexpr std::array EMPLACE{&Emplace<First>, &Emplace<Others>...};
                    fill(EMPLACE[static_cast<size_t>(shape.Rows)](*static_cast<Choice*>(whole)));
                },
        };
        // Where a choice is a member or element it is announced under the name of the base, if
        // there is one; the objects written still carry the names of their alternatives.
        if constexpr (requires { First::RECORD_BASE_NAME; }) type.Name = First::RECORD_BASE_NAME;
        return type;
    }

    // Replaces the held alternative by a default one and gives its address. The untyped result
    // lets the functions for all alternatives share one table.
    template <class T>
    static void* Emplace(Choice& choice) {
        return &choice.template emplace<T>();
    }
};
