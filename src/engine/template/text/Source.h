#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
struct Problems;
}

namespace engine::language {

/// Where something is written.
struct Place {
    std::string_view file;
    std::uint32_t line = 0;
};

/// A line of a template's text, and what stands indented below it, as written: nothing is filled in yet.
struct Source {
    enum class Kind : std::uint8_t {
        Object,     // Name : Piece at=0,1,0
        Record,     // Name = Class speed=3
        Component,  // + Class speed=3
        Edit,       // & Class speed=4, or & Path/To/Child at=0,2,0
        Item,       // - Class speed=3
        Field,      // route, with items below
        Slot,       // ...
        Table,      // for, choose, table, palette: words, with rows of words below
        Row,
        Folder,  // folder Scenes
    };
    struct Attribute {
        std::string name, value;
        Place place;  // not always that of the whole: fields may go on in the lines below
    };

    Kind kind = Kind::Object;
    Place place;
    std::string name;   // of a table: which of the four
    std::string value;  // the piece, the class, or a single value
    std::vector<Attribute> attributes;
    std::vector<std::string> words;  // of a table or row
    std::vector<Source> below;

    const std::string* Find(std::string_view attribute) const;
};

/// What a file says, line by line.
std::vector<Source> ParseSource(std::string_view text, std::string_view file, Problems& problems);

}  // namespace engine::language
