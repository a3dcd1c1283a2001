#pragma once

/// Where a speech bubble stands, seen from the point that it belongs to.
enum class EmplacementBulle { BAS, HAUT, DROIT, GAUCHE };
