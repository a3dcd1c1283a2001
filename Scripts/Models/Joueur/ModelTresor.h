#pragma once

/// Progress of the treasure hunt.
class ModelTresor {
public:
    static int num_etape_tresor;
};
