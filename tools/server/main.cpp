// Runs the online service until it is ended by a signal, which is safe at any moment.

#include <sys/stat.h>

#include <cstdio>
#include <filesystem>

#include "engine/Files.h"
#include "engine/base/Log.h"
#include "server/Server.h"

int main(int argc, char** argv) {
    // A leading dash is refused, so that --help prints the usage instead of naming a folder.
    if (argc != 2 || argv[1][0] == '-') {
        std::fprintf(stderr,
                     "usage: %s FOLDER\n"
                     "Keeps accounts and maps in FOLDER/service.db. Without a FOLDER/service.txt (see docs/online.md)\n"
                     "it serves this machine only.\n",
                     argv[0]);
        return 2;
    }

    const bool hasEndedWell = RunLogged("the server", [folder = std::string(argv[1])] {
        // Must come before anything is created: it keeps the new folder, and the files made later,
        // from group and others.
        umask(S_IRWXG | S_IRWXO);
        std::filesystem::create_directories(folder);
        ServiceSetting setting =
            ServiceSetting::Parse(ReadFile(folder + ServiceSetting::FILE_NAME).value_or(""), folder);
        if (setting.Address.empty()) setting.Address = "localhost";

        Server server(folder, setting);
        Log::Info("serving {0} on port {1}", setting.Address, server.Port());
        // An empty stop token can never ask for a stop, so only an exception leads out of this
        // call.
        server.Run({});
    });
    return hasEndedWell ? 0 : 1;
}
