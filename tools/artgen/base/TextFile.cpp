/*
 * Loads and saves whole files and turns their text into words, numbers, pairs and colours.
 * ReadLines drives the parsing: it cuts a file into lines with Split and hands the words of each
 * to a callback. The converters throw std::runtime_error without knowing where the text stood, so
 * a callback can leave their errors alone and ReadLines adds the place.
 */
#include "base/TextFile.h"

#include <algorithm>
#include <fstream>
#include <sstream>

std::string ReadText(const std::filesystem::path& file) {
    std::ifstream in(file, std::ios::binary);
    if (!in) throw std::runtime_error(file.string() + ": cannot be read");
    std::ostringstream text;
    // An empty file makes this set failbit on `text`, but str() still gives the empty string.
    text << in.rdbuf();
    return text.str();
}

void WriteText(const std::filesystem::path& file, const std::string& text) {
    // The flush brings buffered bytes out before the test; an error on closing in the destructor
    // would pass unseen.
    if (!(std::ofstream(file, std::ios::binary) << text << std::flush)) {
        throw std::runtime_error(file.string() + ": cannot be written");
    }
}

void ReadLines(const std::filesystem::path& file, const std::function<void(const Words&)>& onLine) {
    int number = 0;
    for (const std::string& line : Split(ReadText(file), '\n')) {
        ++number;
        Words words;
        std::istringstream in(line);
        // Only a lone # ends the line, so a colour such as #ff0 further along stays a word.
        for (std::string word; in >> word && word != "#";) words.push_back(word);
        if (words.empty() || words[0][0] == '#') continue;

        const std::string where = file.string() + ":" + std::to_string(number) + ": ";
        try {
            onLine(words);
        } catch (const std::out_of_range&) {
            throw std::runtime_error(where + "a word is missing");
        } catch (const std::runtime_error& error) {
            throw std::runtime_error(where + error.what());
        }
    }
}

std::vector<std::filesystem::path> ListFiles(const std::filesystem::path& path) {
    if (!is_directory(path)) return {path};
    std::vector<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(path)) {
        if (entry.is_regular_file()) files.push_back(entry.path());
    }
    std::ranges::sort(files);
    return files;
}

double ToNumber(const std::string& text) {
    char* end = nullptr;
    const double number = std::strtod(text.c_str(), &end);
    // strtod stops at the first character that it cannot use, so 12px fails on the p.
    if (text.empty() || *end) throw std::runtime_error('"' + text + "\" is no number");
    return number;
}

Words Split(const std::string& text, char separator) {
    Words pieces;
    std::istringstream in(text);
    // getline gives no piece after a final separator: "a,b," makes two pieces, an empty text none.
    for (std::string piece; std::getline(in, piece, separator);) pieces.push_back(piece);
    return pieces;
}

std::pair<std::string, std::string> SplitOnce(const std::string& text, char separator) {
    const size_t at = text.find(separator);
    if (at == std::string::npos) return {text, ""};
    return {text.substr(0, at), text.substr(at + 1)};
}

Colour ToColour(const std::string& text) {
    // #fa0 becomes #ffaa00 and then goes through the same checks as the long form.
    if (text.size() == 4) return ToColour({text[0], text[1], text[1], text[2], text[2], text[3], text[3]});
    if (text.size() != 7 || text[0] != '#' ||
        text.find_first_not_of("0123456789abcdefABCDEF", 1) != std::string::npos) {
        throw std::runtime_error('"' + text + "\" is no colour");
    }
    return Rgb(std::stoul(text.substr(1), nullptr, 16));
}
