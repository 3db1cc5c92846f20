/*
 * Opens the SQLite file, sets up its tables and runs statements on it. `Run` prepares the text,
 * binds the arguments by position and copies out the rows; `Need` builds on it for callers that
 * cannot go on without a row. SQLite's errors become std::runtime_error in `Check`, while a
 * missing row becomes a `Refusal`, so a caller can tell a fault from a plain no.
 */
#include "server/Database.h"

#include <sqlite3.h>

#include <stdexcept>

namespace {

// This runs at each opening, hence IF NOT EXISTS. Foreign keys must be switched on for each
// connection, or the cascades would not delete anything. The tickets are a temporary table and
// vanish when the file is closed.
constexpr const char* SCHEMA = R"(
    PRAGMA journal_mode = WAL;
    PRAGMA synchronous = FULL;
    PRAGMA foreign_keys = ON;
    PRAGMA secure_delete = ON;
    PRAGMA busy_timeout = 2000;

    CREATE TABLE IF NOT EXISTS accounts (
        name TEXT PRIMARY KEY, login_code TEXT NOT NULL, salt TEXT NOT NULL, hash TEXT NOT NULL,
        device_proof TEXT, born INTEGER);
    CREATE UNIQUE INDEX IF NOT EXISTS account_names ON accounts (name COLLATE NOCASE);

    -- The file comes last, so that lists need not read past it.
    CREATE TABLE IF NOT EXISTS maps (
        short_id INTEGER PRIMARY KEY AUTOINCREMENT, id INTEGER NOT NULL UNIQUE,
        author TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE, name TEXT NOT NULL, description TEXT NOT NULL,
        time INTEGER NOT NULL DEFAULT (unixepoch()), is_shared INTEGER NOT NULL DEFAULT 0, file BLOB);
    CREATE INDEX IF NOT EXISTS map_authors ON maps (author);

    CREATE TABLE IF NOT EXISTS ratings (
        map INTEGER REFERENCES maps (id) ON DELETE CASCADE, account TEXT REFERENCES accounts ON DELETE CASCADE,
        stars INTEGER, comment TEXT NOT NULL, time INTEGER NOT NULL DEFAULT (unixepoch()), PRIMARY KEY (map, account));

    CREATE TABLE IF NOT EXISTS downloads (
        map INTEGER REFERENCES maps (id) ON DELETE CASCADE, account TEXT REFERENCES accounts ON DELETE CASCADE,
        time INTEGER NOT NULL DEFAULT (unixepoch()), PRIMARY KEY (map, account));

    -- The addresses that have been handed out.
    CREATE TEMP TABLE tickets (
        path TEXT PRIMARY KEY, map INTEGER, account TEXT, time INTEGER NOT NULL DEFAULT (unixepoch()));
)";

// Picks the binding call by the type that the argument holds. SQLITE_STATIC means that SQLite
// makes no copy, so the bytes must outlive the statement; temporaries in a call of `Run` do, as
// they last until it returns.
struct Binder {
    int operator()(int64_t number) const { return sqlite3_bind_int64(Statement, Index, number); }
    int operator()(std::string_view text) const {
        // An empty view may point to null, which SQLite would bind as NULL, and columns marked NOT
        // NULL would reject it.
        return sqlite3_bind_text64(Statement, Index, text.empty() ? "" : text.data(), text.size(), SQLITE_STATIC,
                                   SQLITE_UTF8);
    }
    int operator()(Database::Blob blob) const {
        return sqlite3_bind_blob64(Statement, Index, blob.Bytes.data(), blob.Bytes.size(), SQLITE_STATIC);
    }

    sqlite3_stmt* Statement;
    int Index;
};

Database::Row ReadRow(sqlite3_stmt* statement) {
    Database::Row row(sqlite3_column_count(statement));
    for (int column = 0; Database::Cell & cell : row) {
        cell.Number = sqlite3_column_int64(statement, column);
        // Null leaves the text empty. The bytes are copied because SQLite's buffer is good only
        // until the next step, and their count is asked for afterwards, as fetching them may
        // convert the value.
        if (const void* bytes = sqlite3_column_blob(statement, column))
            cell.Text.assign(static_cast<const char*>(bytes), sqlite3_column_bytes(statement, column));
        ++column;
    }
    return row;
}

}  // namespace

Database::Database(const std::string& file) : m_File(nullptr, sqlite3_close) {
    sqlite3* opened = nullptr;
    const int result = sqlite3_open(file.c_str(), &opened);
    // A failed opening can still yield a handle. Its owner takes it before the check, so that it
    // is closed on a throw and `Check` can read the message from it.
    m_File.reset(opened);
    Check(result);
    Check(sqlite3_exec(opened, SCHEMA, nullptr, nullptr, nullptr));
}

void Database::Check(int result) const {
    if (result != SQLITE_OK && result != SQLITE_DONE)
        throw std::runtime_error(std::string("the database says: ") + sqlite3_errmsg(m_File.get()));
}

std::vector<Database::Row> Database::Run(const std::string& statement, std::initializer_list<Argument> arguments) {
    sqlite3_stmt* prepared = nullptr;
    Check(sqlite3_prepare_v2(m_File.get(), statement.c_str(), -1, &prepared, nullptr));
    const std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> finalizer(prepared, sqlite3_finalize);
    // SQLite counts parameters from 1.
    for (int index = 1; const Argument& argument : arguments) Check(std::visit(Binder{prepared, index++}, argument));

    std::vector<Row> rows;
    int result = 0;
    while ((result = sqlite3_step(prepared)) == SQLITE_ROW) rows.push_back(ReadRow(prepared));
    // The loop ends at whatever is no row: SQLITE_DONE passes, an error throws and drops the rows
    // read so far.
    Check(result);
    return rows;
}

Database::Row Database::Need(int error, const std::string& statement, std::initializer_list<Argument> arguments) {
    std::vector<Row> rows = Run(statement, arguments);
    Demand(!rows.empty(), error);
    return std::move(rows.front());
}
