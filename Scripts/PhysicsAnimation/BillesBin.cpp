/*
 * Picks one recording out of a packed file: both readers take the header, walk the index up to the
 * wanted entry, seek to its place and decode from there.
 */
#include "Scripts/PhysicsAnimation/BillesBin.h"

#include "Scripts/Utilities/BinaryReader.h"

std::optional<RecordingDataBille> TrajetsBillesBin::ReadFromFile(const DataFile* textAsset, int index) {
    if (!textAsset) return {};
    BinaryReader reader(textAsset->bytes);
    const bool rotations = reader.ReadBoolean();
    if (index < 0 || index >= reader.ReadUInt15()) return {};
    BinaryReader::Index place{};
    // Entries are read in sequence; the last one read is the one wanted.
    for (int i = 0; i <= index; ++i) place = reader.ReadIndex();
    if (place.nbBytes < 0 || size_t(place.nbBytes) >= textAsset->bytes.size()) return {};
    reader.Seek(place);
    return RecordingDataBille::ReadFromBinary(reader, rotations);
}

std::optional<RecordingMultiple> BillesAccuBinIndex::ReadFromFile(const DataFile& textAsset, int indexAnim, int indexBille) {
    BinaryReader reader(textAsset.bytes);
    std::vector<int> nombres(reader.ReadByte());
    for (int& nombre : nombres) nombre = reader.ReadUInt16();
    indexAnim = std::min(indexAnim, int(nombres.size()) - 1);
    if (indexAnim < 0 || nombres[indexAnim] == 0) return {};
    const int nombre = nombres[indexAnim];
    // With 5 runs, -1 and 7 both become 4, the run that empties.
    if (indexBille < 0 || indexBille >= nombre) indexBille = nombre - 1;

    // The index runs on through the sets: after a set of 3 runs, run 1 of the next is entry 4.
    for (int i = 0; i < indexAnim; ++i) indexBille += nombres[i];  // the sets before it
    BinaryReader::Index place{};
    for (int i = 0; i <= indexBille; ++i) place = reader.ReadIndex();
    reader.Seek(place);
    std::optional<RecordingMultiple> lu = RecordingMultiple::ReadFromBinary(reader);
    if (lu) lu->MaxCount = nombre;
    return lu;
}
