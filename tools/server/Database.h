#pragma once

#include <cstdint>
#include <initializer_list>
#include <memory>
#include <string>
#include <variant>
#include <vector>

struct sqlite3;

// Why the service says no to a request; one of SERVICE_ERROR.
struct Refusal {
    int Code = 0;
};

inline void Demand(bool condition, int error) {
    if (!condition) throw Refusal{error};
}

// All that the service keeps, in one SQLite file. What a statement has written survives a crash or a power cut.
// Every fault throws.
class Database {
public:
    struct Blob {
        std::string_view Bytes;
    };
    using Argument = std::variant<int64_t, std::string_view, Blob>;

    // Null reads as 0 and as the empty text.
    struct Cell {
        int64_t Number = 0;
        std::string Text;

        int Int() const { return static_cast<int>(Number); }
    };
    using Row = std::vector<Cell>;

    explicit Database(const std::string& file);

    // Values go in by `?1`, `?2`..., never into the statement's text.
    std::vector<Row> Run(const std::string& statement, std::initializer_list<Argument> arguments = {});
    // The first row; without one the request is refused with `error`.
    Row Need(int error, const std::string& statement, std::initializer_list<Argument> arguments);

private:
    void Check(int result) const;

    std::unique_ptr<sqlite3, int (*)(sqlite3*)> m_File;
};
