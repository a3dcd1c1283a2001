#pragma once

// What the server said to a purchase

enum class StatusAchatOffre { success, promo_indisponible, achat_refuse, deja_livre, erreur_validation, must_retry, cancelled };
enum class StatusAchatBouclier { success, pas_assez_de_jetons, unknown };
enum class StatusAchatMedaille { success, pas_assez_de_medailles, unknown };
