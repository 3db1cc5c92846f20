// Draws the game's pictures from the sources under art/ into the package. See docs/art.md.

#include <iostream>

#include "base/Build.h"

namespace {

void PrintUsage() {
    std::cerr << "artgen                          bring all pictures of the package up to date\n"
                 "artgen --contact <kind> <png>   do so for one kind, and show it on a contact sheet\n"
                 "kinds:";
    for (const Kind* kind : Kind::All()) std::cerr << ' ' << kind->Name;
    std::cerr << '\n';
}

}  // namespace

int main(int count, char** values) try {
    // The folders come first, since the readers of the art, the story script among them, build
    // their paths from them.
    TheFolders() = {PROJECT_FOLDER, PACKAGE_FOLDER, SILHOUETTES_FILE};
    const std::vector<std::string> arguments(values + 1, values + count);
    if (arguments.empty()) {
        Build(Kind::All());
        return 0;
    }
    for (const Kind* kind : Kind::All()) {
        // Wrong counts, other options and unknown kinds fail this one test, so the loop runs out
        // and the usage is printed with exit code 2. Errors thrown while drawing end with 1
        // instead.
        if (arguments.size() != 3 || arguments[0] != "--contact" || arguments[1] != kind->Name) continue;
        kind->DrawContact(Build({kind})).Save(arguments[2]);
        return 0;
    }
    PrintUsage();
    return 2;
} catch (const std::exception& error) {
    std::cerr << "artgen: " << error.what() << '\n';
    return 1;
}
