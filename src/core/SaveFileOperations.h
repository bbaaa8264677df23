#pragma once

#include <string>

namespace qvt::core::saveio {

enum class FileLoadError {
    None = 0,
    ReadFromTmp = 1,
    FailedToDecompress = -1,
    FailedToRead = -2,
    FileNotFound = -3
};
enum class FileSaveError {
    None = 0,
    FailedToRename = -1,
    FailedToReadTemp = -2,
    FailedToWriteToTemp = -3,
    FailedToCompress = -4,
    FailedToEncode = -5,
};

// Texts as gzip files. Ride files have one byte before it, which nobody looks at. Results are the numbers
// above.
class SaveFileOperations {
public:
    static bool GetCompressedBytes(const std::string& contents, std::string& bytes);
    static int ReadTextFile(const std::string& pathMain, int offset,
                            std::string& contents);  // behind a leading byte
    static int ReadTextFile(const std::string& pathMain, std::string& contents);
    // The temporary file is the newer one: when it can be read it takes the place of the main one.
    static int ReadTextFile(const std::string& pathMain, const std::string& pathTemp, std::string& contents);
    static int SaveTextFile(const std::string& pathMain, const std::string& pathTemp,
                            const std::string& contents, const std::string& memoryReserve = "");

    static std::string GetSaveStringFromBytes(const std::string& bytes);  // throws if they are damaged
    static std::string GetFromSaveFile(const std::string& path);          // likewise
    static std::string GetFromSaveFileNoCompression(const std::string& path);
    static void WriteToFileNoCompression(const std::string& path, const std::string& value);
};

}  // namespace qvt::core::saveio

namespace qvt::core::extensions {

class FileExtensions {
public:
    static void TryReplace(const std::string& sourcePath,
                           const std::string& destinationPath);  // throws if it can't
};

}  // namespace qvt::core::extensions
