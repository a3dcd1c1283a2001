#pragma once

/// The colours of buttons: their sprites and the look of their text.
enum class CouleurTextClignote { Rouge, Bleu, RougeBlanc, Vert, Gris, Jaune };
