/** The names of icons and their categories. */
import type { Section } from '../english.ts';

/**
 * Supplies the French names of the icon categories and of the icons themselves. The categories are
 * an ordinary table, ready as soon as the function returns. The icon names are kept as one long
 * text, `WRITTEN_NAMES`, which the `names` getter turns into a lookup table on its first read and
 * then keeps for later reads. `WRITTEN_NAMES` is a `const` declared below this function, which
 * works because only the getter touches it: reading `names` while this module is still loading,
 * before that line has run, would throw.
 */
export const iconNamesText: Section<'iconLibrary'> = () => {
  // Holds the parsed table, and stays undefined until `names` is first read. It belongs to one
  // call of `iconNamesText`, so the object from a second call starts empty and parses the text
  // again; keeping one returned object avoids that work. Every reader of that object gets the same
  // table, not a copy. `Readonly` forbids changes only at compile time, so a forced write would be
  // seen by all of them.
  let names: Readonly<Record<string, string>> | undefined;
  // Creating this object doesn't run the `names` getter, and that is what keeps the call cheap.
  // Copying `iconLibrary` with a spread, `Object.assign` or `JSON.stringify` does read the getter,
  // so it parses the whole list at once and leaves a plain value in the copy. Passing the object
  // along by reference keeps the delay. In `categories`, the keys are the identifiers used for
  // lookup and only the values are wording, so a translation changes the right-hand side alone.
  return {
    iconLibrary: {
      categories: {
        accessibility: 'Accessibilité',
        account: 'Compte',
        animals: 'Animaux',
        arrows: 'Flèches',
        buildings: 'Bâtiments',
        charts: 'Graphiques',
        communication: 'Communication',
        connectivity: 'Connectivité',
        cursors: 'Curseurs',
        design: 'Design',
        development: 'Développement',
        devices: 'Appareils',
        emoji: 'Emoji',
        files: 'Fichiers',
        finance: 'Finance',
        'food-beverage': 'Nourriture et boissons',
        gaming: 'Jeux',
        home: 'Maison',
        layout: 'Disposition',
        mail: 'Courrier',
        math: 'Maths',
        medical: 'Santé',
        multimedia: 'Multimédia',
        nature: 'Nature',
        navigation: 'Navigation',
        notifications: 'Notifications',
        people: 'Personnes',
        photography: 'Photographie',
        science: 'Science',
        seasons: 'Saisons',
        security: 'Sécurité',
        shapes: 'Figures',
        shopping: 'Achats',
        social: 'Social',
        sports: 'Sports',
        sustainability: 'Environnement',
        text: 'Texte',
        time: 'Date et heure',
        tools: 'Outils',
        transportation: 'Transport',
        travel: 'Voyage',
        weather: 'Météo',
      },
      /** Made when somebody looks for an icon: most windows never do. */
      get names() {
        // `??=` parses only while the table is undefined. `trim` drops the line breaks just inside
        // the backticks, which would otherwise add an entry with an empty key. The pattern matches
        // the first space and captures the rest, so "alarm-clock-off Réveil barré" gives
        // `alarm-clock-off` and `Réveil barré`; splitting on a plain space with the same limit
        // would lose "barré". The limit of 2 drops the empty string left after the match. Keys
        // therefore can't contain a space. A line without one gets an undefined name, a blank line
        // inside the list adds an empty key, and a repeated key keeps its last name.
        return (names ??= Object.fromEntries(
          WRITTEN_NAMES.trim()
            .split('\n')
            .map((line) => line.split(/ (.*)/, 2)),
        ));
      },
    },
  };
};

/** A line for each icon: what the icon set calls it, then its name. */
const WRITTEN_NAMES = `
a-arrow-down Lettre A avec flèche vers le bas
a-arrow-up Lettre A avec flèche vers le haut
a-large-small Grand A et petit A
accessibility Accessibilité
activity Activité
ad Annonce publicitaire
air-vent Bouche d’aération
airplay AirPlay
alarm-clock Réveil
alarm-clock-check Réveil avec coche
alarm-clock-minus Réveil avec moins
alarm-clock-off Réveil barré
alarm-clock-plus Réveil avec plus
alarm-smoke Détecteur de fumée
align-center-horizontal Aligner les centres verticaux
align-center-vertical Aligner les centres horizontaux
align-end-horizontal Aligner les bords inférieurs
align-end-vertical Aligner les bords droits
align-horizontal-distribute-center Répartir les centres horizontaux
align-horizontal-distribute-end Répartir les bords droits
align-horizontal-distribute-start Répartir les bords gauches
align-horizontal-justify-center Regrouper au centre
align-horizontal-justify-end Regrouper à droite
align-horizontal-justify-start Regrouper à gauche
align-horizontal-space-around Espace égal à gauche et à droite
align-horizontal-space-between Répartir horizontalement
align-start-horizontal Aligner les bords supérieurs
align-start-vertical Aligner les bords gauches
align-vertical-distribute-center Répartir les centres verticaux
align-vertical-distribute-end Répartir les bords inférieurs
align-vertical-distribute-start Répartir les bords supérieurs
align-vertical-justify-center Regrouper au milieu
align-vertical-justify-end Regrouper en bas
align-vertical-justify-start Regrouper en haut
align-vertical-space-around Espace égal au-dessus et en dessous
align-vertical-space-between Répartir verticalement
ambulance Ambulance
ampersand Esperluette
ampersands Esperluettes
amphora Amphore
anchor Ancre
angle Angle
antenna Antenne
anvil Enclume
aperture Diaphragme
app-window Fenêtre d’app
app-window-mac Fenêtre d’app Mac
apple Pomme
archive Archive
archive-restore Restaurer l’archive
archive-x Archive avec croix
armchair Fauteuil
arrow-big-down Grande flèche vers le bas
arrow-big-down-dash Grande flèche vers le bas avec tiret
arrow-big-left Grande flèche vers la gauche
arrow-big-left-dash Grande flèche vers la gauche avec tiret
arrow-big-right Grande flèche vers la droite
arrow-big-right-dash Grande flèche vers la droite avec tiret
arrow-big-up Grande flèche vers le haut
arrow-big-up-dash Grande flèche vers le haut avec tiret
arrow-down Flèche vers le bas
arrow-down-0-1 Flèche vers le bas de 0 à 1
arrow-down-1-0 Flèche vers le bas de 1 à 0
arrow-down-a-z Flèche vers le bas de A à Z
arrow-down-from-line Flèche vers le bas depuis une ligne
arrow-down-left Flèche vers le bas à gauche
arrow-down-narrow-wide Flèche vers le bas avec barres croissantes
arrow-down-right Flèche vers le bas à droite
arrow-down-to-dot Flèche vers le bas jusqu’à un point
arrow-down-to-line Flèche vers le bas jusqu’à une ligne
arrow-down-up Flèches vers le bas et le haut
arrow-down-wide-narrow Flèche vers le bas avec barres décroissantes
arrow-down-z-a Flèche vers le bas de Z à A
arrow-left Flèche vers la gauche
arrow-left-from-line Flèche vers la gauche depuis une ligne
arrow-left-right Flèches vers la gauche et la droite
arrow-left-to-line Flèche vers la gauche jusqu’à une ligne
arrow-right Flèche vers la droite
arrow-right-from-line Flèche vers la droite depuis une ligne
arrow-right-left Flèches vers la droite et la gauche
arrow-right-to-line Flèche vers la droite jusqu’à une ligne
arrow-up Flèche vers le haut
arrow-up-0-1 Flèche vers le haut de 0 à 1
arrow-up-1-0 Flèche vers le haut de 1 à 0
arrow-up-a-z Flèche vers le haut de A à Z
arrow-up-down Flèches vers le haut et le bas
arrow-up-from-dot Flèche vers le haut depuis un point
arrow-up-from-line Flèche vers le haut depuis une ligne
arrow-up-left Flèche vers le haut à gauche
arrow-up-narrow-wide Flèche vers le haut avec barres croissantes
arrow-up-right Flèche vers le haut à droite
arrow-up-to-line Flèche vers le haut jusqu’à une ligne
arrow-up-wide-narrow Flèche vers le haut avec barres décroissantes
arrow-up-z-a Flèche vers le haut de Z à A
arrows-up-from-line Flèches vers le haut depuis une ligne
asterisk Astérisque
astroid Astroïde
at-sign Arobase
atom Atome
audio-lines Lignes audio
audio-lines-off Lignes audio barrées
audio-lines-x Lignes audio avec croix
audio-waveform Forme d’onde audio
award Récompense
axe Hache
axis-3d Axes 3D
baby Bébé
backpack Sac à dos
badge Badge
badge-alert Badge avec alerte
badge-cent Badge avec centime
badge-check Badge avec coche
badge-dollar-sign Badge avec symbole dollar
badge-euro Badge avec euro
badge-indian-rupee Badge avec roupie indienne
badge-info Badge avec informations
badge-japanese-yen Badge avec yen japonais
badge-minus Badge avec moins
badge-percent Badge avec pourcentage
badge-plus Badge avec plus
badge-pound-sterling Badge avec livre sterling
badge-question-mark Badge avec point d’interrogation
badge-russian-ruble Badge avec rouble russe
badge-swiss-franc Badge avec franc suisse
badge-turkish-lira Badge avec livre turque
badge-x Badge avec croix
baggage-claim Retrait des bagages
balloon Ballon de baudruche
ban Interdiction
banana Banane
bandage Pansement
banknote Billet de banque
banknote-arrow-down Billet de banque avec flèche vers le bas
banknote-arrow-up Billet de banque avec flèche vers le haut
banknote-check Billet de banque avec coche
banknote-x Billet de banque avec croix
barcode Code-barres
barrel Tonneau
baseline Ligne de base
bath Baignoire
battery Batterie
battery-charging Batterie en charge
battery-full Batterie pleine
battery-low Batterie faible
battery-medium Batterie moyenne
battery-plus Batterie avec plus
battery-warning Batterie avec avertissement
beaker Bécher
bean Haricot
bean-off Sans haricots
bed Lit
bed-double Lit double
bed-single Lit simple
beef Viande de bœuf
beef-off Sans bœuf
beer Bière
beer-off Sans bière
bell Cloche
bell-check Cloche avec coche
bell-dot Cloche avec point
bell-electric Sonnette électrique
bell-minus Cloche avec moins
bell-off Cloche barrée
bell-plus Cloche avec plus
bell-ring Cloche qui sonne
between-horizontal-end Chevron entre les rangs depuis la droite
between-horizontal-start Chevron entre les rangs depuis la gauche
between-vertical-end Chevron entre les colonnes depuis le bas
between-vertical-start Chevron entre les colonnes depuis le haut
biceps-flexed Biceps contracté
bike Vélo
binary Binaire
binoculars Jumelles
biohazard Danger biologique
bird Oiseau
birdhouse Nichoir
bitcoin Bitcoin
blend Fusion
blender Mixeur
blinds Store
blocks Blocs
bluetooth Bluetooth
bluetooth-connected Bluetooth connecté
bluetooth-off Bluetooth désactivé
bluetooth-searching Bluetooth en recherche
bold Gras
bolt Boulon
bomb Bombe
bone Os
bone-fracture Os fracturé
book Livre
book-a Livre avec A
book-alert Livre avec alerte
book-audio Livre audio
book-bookmark Livre avec signet
book-check Livre avec coche
book-copy Copie de livre
book-dashed Livre en pointillés
book-down Livre avec flèche vers le bas
book-headphones Livre avec casque
book-heart Livre avec cœur
book-image Livre avec image
book-key Livre avec clé
book-lock Livre avec cadenas
book-minus Livre avec moins
book-open Livre ouvert
book-open-check Livre ouvert avec coche
book-open-text Livre ouvert avec texte
book-plus Livre avec plus
book-search Livre avec loupe
book-text Livre avec texte
book-type Livre avec caractère
book-up Livre avec flèche vers le haut
book-up-2 Livre avec flèche vers le haut 2
book-user Livre avec utilisateur
book-x Livre avec croix
bookmark Signet
bookmark-check Signet avec coche
bookmark-minus Signet avec moins
bookmark-off Signet barré
bookmark-plus Signet avec plus
bookmark-x Signet avec croix
boom-box Radiocassette
bot Robot
bot-message-square Robot avec bulle carrée
bot-off Robot barré
bottle-wine Bouteille de vin
bow-arrow Arc et flèche
box Boîte
boxes Boîtes
braces Accolades
brackets Crochets
brain Cerveau
brain-circuit Cerveau avec circuit
brain-cog Cerveau avec engrenage
brick-wall Mur de briques
brick-wall-fire Pare-feu
brick-wall-shield Mur de briques avec bouclier
bridge Pont
briefcase Porte-documents
briefcase-business Mallette professionnelle
briefcase-conveyor-belt Mallette sur tapis roulant
briefcase-medical Mallette médicale
bring-to-front Placer au premier plan
broccoli Brocoli
broom Balai
broom-sparkles Balai avec étincelles
brush Brosse
brush-cleaning Brosse de nettoyage
bubbles Bulles de savon
bug Insecte
bug-off Aucun insecte
bug-play Insecte avec lecture
building Immeuble
building-complex Ensemble d’immeubles
building-complex-plus Ensemble d’immeubles avec plus
bus Bus
bus-front Bus de face
cable Câble
cable-car Téléphérique
cake Gâteau
cake-slice Part de gâteau
calculator Calculatrice
calendar Calendrier
calendar-1 Calendrier 1
calendar-arrow-down Calendrier avec flèche vers le bas
calendar-arrow-up Calendrier avec flèche vers le haut
calendar-check Calendrier avec coche
calendar-check-2 Calendrier avec coche 2
calendar-chevrons-right Calendrier avec chevrons vers la droite
calendar-clock Calendrier avec horloge
calendar-cog Calendrier avec engrenage
calendar-days Calendrier avec jours
calendar-fold Calendrier avec coin plié
calendar-heart Calendrier avec cœur
calendar-minus Calendrier avec moins
calendar-minus-2 Calendrier avec moins 2
calendar-off Calendrier barré
calendar-plus Calendrier avec plus
calendar-plus-2 Calendrier avec plus 2
calendar-range Calendrier avec période
calendar-search Calendrier avec loupe
calendar-sync Calendrier avec synchronisation
calendar-x Calendrier avec croix
calendar-x-2 Calendrier avec croix 2
calendars Calendriers
camera Appareil photo
camera-off Appareil photo barré
can Boîte de conserve
can-soda Canette de soda
candy Bonbon
candy-cane Sucre d’orge
candy-off Sans bonbons
cannabis Cannabis
cannabis-off Sans cannabis
captions Sous-titres
captions-off Sous-titres barrés
car Voiture
car-battery Batterie de voiture
car-front Voiture de face
car-taxi-front Taxi de face
caravan Camping-car
card-sim Carte SIM
carrot Carotte
carton Brique de lait
carton-off Sans produits laitiers
case-lower Minuscules
case-sensitive Respecter la casse
case-upper Majuscules
cassette-tape Cassette audio
cast Diffuser sur un écran
castle Château
cat Chat
cctv Caméra de surveillance
cctv-off Caméra de surveillance barrée
chart-area Graphique en aires
chart-bar Graphique à barres
chart-bar-big Graphique à grandes barres
chart-bar-decreasing Graphique à barres décroissantes
chart-bar-increasing Graphique à barres croissantes
chart-bar-stacked Graphique à barres empilées
chart-candlestick Graphique en chandeliers
chart-column Graphique à colonnes
chart-column-big Graphique à grandes colonnes
chart-column-decreasing Graphique à colonnes décroissantes
chart-column-increasing Graphique à colonnes croissantes
chart-column-stacked Graphique à colonnes empilées
chart-gantt Diagramme de Gantt
chart-line Graphique en courbes
chart-network Graphique en réseau
chart-no-axes-column Graphique à colonnes sans axes
chart-no-axes-column-decreasing Graphique à colonnes décroissantes sans axes
chart-no-axes-column-increasing Graphique à colonnes croissantes sans axes
chart-no-axes-combined Graphique combiné sans axes
chart-no-axes-gantt Diagramme de Gantt sans axes
chart-pie Graphique en secteurs
chart-scatter Nuage de points
chart-spline Graphique en courbes lissées
check Coche
check-check Double coche
check-line Coche avec ligne
chef-hat Toque de chef
cherry Cerises
chess-bishop Fou (échecs)
chess-king Roi (échecs)
chess-knight Cavalier (échecs)
chess-pawn Pion (échecs)
chess-queen Dame (échecs)
chess-rook Tour (échecs)
chevron-down Chevron vers le bas
chevron-first Chevron vers le début
chevron-last Chevron vers la fin
chevron-left Chevron vers la gauche
chevron-right Chevron vers la droite
chevron-up Chevron vers le haut
chevrons-down Chevrons vers le bas
chevrons-down-up Chevrons vers le bas et le haut
chevrons-left Chevrons vers la gauche
chevrons-left-right Chevrons vers la gauche et la droite
chevrons-left-right-ellipsis Chevrons vers la gauche et la droite avec points de suspension
chevrons-right Chevrons vers la droite
chevrons-right-left Chevrons vers la droite et la gauche
chevrons-up Chevrons vers le haut
chevrons-up-down Chevrons vers le haut et le bas
church Église
cigarette Cigarette
cigarette-off Sans tabac
circle Cercle
circle-alert Cercle avec alerte
circle-arrow-down Cercle avec flèche vers le bas
circle-arrow-left Cercle avec flèche vers la gauche
circle-arrow-out-down-left Cercle avec flèche sortant vers le bas à gauche
circle-arrow-out-down-right Cercle avec flèche sortant vers le bas à droite
circle-arrow-out-up-left Cercle avec flèche sortant vers le haut à gauche
circle-arrow-out-up-right Cercle avec flèche sortant vers le haut à droite
circle-arrow-right Cercle avec flèche vers la droite
circle-arrow-up Cercle avec flèche vers le haut
circle-check Cercle avec coche
circle-check-big Cercle avec grande coche
circle-chevron-down Cercle avec chevron vers le bas
circle-chevron-left Cercle avec chevron vers la gauche
circle-chevron-right Cercle avec chevron vers la droite
circle-chevron-up Cercle avec chevron vers le haut
circle-dashed Cercle en pointillés
circle-dashed-check Cercle en pointillés avec coche
circle-divide Cercle avec signe de division
circle-dollar-sign Cercle avec symbole dollar
circle-dot Cercle avec point
circle-dot-dashed Cercle en pointillés avec point
circle-ellipsis Cercle avec points de suspension
circle-equal Cercle avec signe égal
circle-euro Cercle avec euro
circle-fading-arrow-up Cercle estompé avec flèche vers le haut
circle-fading-plus Cercle estompé avec plus
circle-gauge Cercle avec jauge
circle-minus Cercle avec moins
circle-off Cercle barré
circle-parking Panneau rond de stationnement
circle-parking-off Panneau rond de stationnement interdit
circle-pause Cercle avec pause
circle-percent Cercle avec pourcentage
circle-pile Pile de cercles
circle-play Cercle avec lecture
circle-plus Cercle avec plus
circle-pound-sterling Cercle avec livre sterling
circle-power Cercle avec marche/arrêt
circle-question-mark Cercle avec point d’interrogation
circle-slash Cercle avec barre oblique
circle-slash-2 Cercle avec barre oblique 2
circle-small Petit cercle
circle-star Cercle avec étoile
circle-stop Cercle avec arrêt
circle-user Cercle avec utilisateur
circle-user-round Cercle avec utilisateur arrondi
circle-x Cercle avec croix
circuit-board Circuit imprimé
citrus Agrume
clapperboard Clap de cinéma
clef-alto Clé d’ut
clef-bass Clé de fa
clef-treble Clé de sol
clipboard Presse-papiers
clipboard-check Presse-papiers avec coche
clipboard-clock Presse-papiers avec horloge
clipboard-copy Copier dans le presse-papiers
clipboard-list Presse-papiers avec liste
clipboard-minus Presse-papiers avec moins
clipboard-paste Coller depuis le presse-papiers
clipboard-pen Presse-papiers avec stylo
clipboard-pen-line Presse-papiers avec stylo et ligne
clipboard-plus Presse-papiers avec plus
clipboard-type Presse-papiers avec caractère
clipboard-x Presse-papiers avec croix
clock Horloge
clock-1 Horloge à 1 heure
clock-10 Horloge à 10 heures
clock-11 Horloge à 11 heures
clock-12 Horloge à 12 heures
clock-2 Horloge à 2 heures
clock-3 Horloge à 3 heures
clock-4 Horloge à 4 heures
clock-5 Horloge à 5 heures
clock-6 Horloge à 6 heures
clock-7 Horloge à 7 heures
clock-8 Horloge à 8 heures
clock-9 Horloge à 9 heures
clock-alert Horloge avec alerte
clock-arrow-down Horloge avec flèche vers le bas
clock-arrow-left Horloge avec flèche vers la gauche
clock-arrow-right Horloge avec flèche vers la droite
clock-arrow-up Horloge avec flèche vers le haut
clock-check Horloge avec coche
clock-fading Horloge estompée
clock-plus Horloge avec plus
closed-caption Sous-titrage codé
cloud Nuage
cloud-alert Nuage avec alerte
cloud-backup Nuage avec sauvegarde
cloud-check Nuage avec coche
cloud-cog Nuage avec engrenage
cloud-download Nuage avec flèche vers le bas
cloud-drizzle Nuage avec bruine
cloud-fog Nuage avec brouillard
cloud-hail Nuage avec grêle
cloud-lightning Nuage avec éclair
cloud-moon Nuage avec lune
cloud-moon-rain Nuage avec lune et pluie
cloud-off Nuage barré
cloud-rain Nuage avec pluie
cloud-rain-wind Nuage avec pluie et vent
cloud-snow Nuage avec neige
cloud-sun Nuage avec soleil
cloud-sun-rain Nuage avec soleil et pluie
cloud-sync Nuage avec synchronisation
cloud-upload Nuage avec flèche vers le haut
cloudy Nuageux
clover Trèfle à quatre feuilles
club Trèfle de jeu de cartes
code Code
code-xml Code XML
coffee Café
cog Engrenage
coins Pièces de monnaie
columns-2 2 colonnes
columns-3 3 colonnes
columns-3-cog 3 colonnes avec engrenage
columns-4 4 colonnes
combine Combiner
command Touche Commande
compass Boussole
component Composant
computer Ordinateur
concierge-bell Sonnette de réception
cone Cône
construction Travaux
contact Contact
contact-round Contact arrondi
container Conteneur
contrast Contraste
cookie Biscuit
cooking-pot Marmite
copy Copier
copy-check Copier avec coche
copy-minus Copier avec moins
copy-plus Copier avec plus
copy-slash Copier avec barre oblique
copy-x Copier avec croix
copyleft Copyleft
copyright Copyright
corner-down-left Flèche coudée vers le bas puis la gauche
corner-down-right Flèche coudée vers le bas puis la droite
corner-left-down Flèche coudée vers la gauche puis le bas
corner-left-up Flèche coudée vers la gauche puis le haut
corner-right-down Flèche coudée vers la droite puis le bas
corner-right-up Flèche coudée vers la droite puis le haut
corner-up-left Flèche coudée vers le haut puis la gauche
corner-up-right Flèche coudée vers le haut puis la droite
cpu Processeur
creative-commons Creative Commons
credit-card Carte bancaire
credit-card-check Carte bancaire avec coche
credit-card-minus Carte bancaire avec moins
credit-card-plus Carte bancaire avec plus
credit-card-reader Lecteur de carte bancaire
credit-card-x Carte bancaire avec croix
croissant Croissant
crop Recadrer
cross Croix latine
crosshair Viseur
crown Couronne
cuboid Pavé droit
cup-soda Gobelet de soda
currency Devise
cylinder Cylindre
dam Barrage
database Base de données
database-arrow-down Base de données avec flèche vers le bas
database-arrow-up Base de données avec flèche vers le haut
database-backup Base de données avec sauvegarde
database-check Base de données avec coche
database-minus Base de données avec moins
database-plus Base de données avec plus
database-search Base de données avec loupe
database-x Base de données avec croix
database-zap Base de données avec éclair
decimals-arrow-left Décimales avec flèche vers la gauche
decimals-arrow-right Décimales avec flèche vers la droite
delete Supprimer
dessert Dessert
diameter Diamètre
diamond Losange
diamond-minus Losange avec moins
diamond-percent Losange avec pourcentage
diamond-plus Losange avec plus
dice-1 Dé 1
dice-2 Dé 2
dice-3 Dé 3
dice-4 Dé 4
dice-5 Dé 5
dice-6 Dé 6
dices Dés
diff Différences
disc Disque
disc-2 Disque 2
disc-3 Disque 3
disc-album Album sur disque
divide Signe de division
dna ADN
dna-off Sans OGM
dock Dock
dog Chien
dollar-sign Symbole dollar
dome Dôme
donut Beignet
door-closed Porte fermée
door-closed-locked Porte fermée et verrouillée
door-open Porte ouverte
door-stairwell Porte de cage d’escalier
dot Point
download Télécharger
drafting-compass Compas
drama Masques de théâtre
drill Perceuse
drone Drone
droplet Goutte
droplet-off Goutte barrée
droplets Gouttes
drum Tambour
drumstick Pilon de poulet
dumbbell Haltère
ear Oreille
ear-off Oreille barrée
earth Planète Terre
earth-lock Planète Terre avec cadenas
eclipse Éclipse
egg Œuf
egg-fried Œuf au plat
egg-off Sans œufs
eject Éjecter
ellipse Ellipse
ellipsis Points de suspension
ellipsis-vertical Points de suspension verticaux
engine Moteur
equal Signe égal
equal-approximately Environ égal
equal-approximately-not Pas environ égal
equal-not Différent de
eraser Gomme
ethernet-port Port Ethernet
euro Euro
ev-charger Borne de recharge électrique
expand Étendre
external-link Lien externe
eye Œil
eye-closed Œil fermé
eye-dashed Œil en pointillés
eye-off Œil barré
face-angry Visage en colère
face-expressionless Visage inexpressif
face-grinning Visage très souriant
face-neutral Visage neutre
face-slightly-frowning Visage légèrement mécontent
face-slightly-smiling Visage légèrement souriant
face-slightly-smiling-plus Visage légèrement souriant avec plus
factory Usine
fan Ventilateur
fast-forward Avance rapide
feather Plume
fence Clôture
ferris-wheel Grande roue
file Fichier
file-archive Fichier avec archive
file-axis-3d Fichier avec axes 3D
file-badge Fichier avec badge
file-box Fichier avec boîte
file-braces Fichier avec accolades
file-braces-corner Fichier avec accolades dans le coin
file-chart-column Fichier avec graphique à colonnes
file-chart-column-increasing Fichier avec graphique à colonnes croissantes
file-chart-line Fichier avec graphique en courbes
file-chart-pie Fichier avec graphique en secteurs
file-check Fichier avec coche
file-check-corner Fichier avec coche dans le coin
file-clock Fichier avec horloge
file-code Fichier avec code
file-code-corner Fichier avec code dans le coin
file-cog Fichier avec engrenage
file-diff Fichier avec différences
file-digit Fichier avec chiffres
file-down Fichier avec flèche vers le bas
file-exclamation-point Fichier avec point d’exclamation
file-headphone Fichier avec casque
file-heart Fichier avec cœur
file-image Fichier avec image
file-input Fichier en entrée
file-key Fichier avec clé
file-lock Fichier avec cadenas
file-minus Fichier avec moins
file-minus-corner Fichier avec moins dans le coin
file-music Fichier avec musique
file-output Fichier en sortie
file-pen Fichier avec stylo
file-pen-line Fichier avec stylo et ligne
file-play Fichier avec lecture
file-plus Fichier avec plus
file-plus-corner Fichier avec plus dans le coin
file-question-mark Fichier avec point d’interrogation
file-scan Fichier avec numérisation
file-search Fichier avec loupe
file-search-corner Fichier avec loupe dans le coin
file-signal Fichier avec signal
file-sliders Fichier avec curseurs
file-spreadsheet Fichier avec feuille de calcul
file-stack Fichier avec pile
file-symlink Fichier avec lien symbolique
file-terminal Fichier avec terminal
file-text Fichier avec texte
file-type Fichier avec caractère
file-type-corner Fichier avec caractère dans le coin
file-up Fichier avec flèche vers le haut
file-user Fichier avec utilisateur
file-video-camera Fichier avec caméra vidéo
file-volume Fichier avec volume
file-x Fichier avec croix
file-x-corner Fichier avec croix dans le coin
files Fichiers
film Pellicule de film
fingerprint-pattern Empreinte digitale
fire-extinguisher Extincteur
fish Poisson
fish-off Sans poisson
fish-symbol Symbole de poisson
fishing-hook Hameçon
fishing-rod Canne à pêche
flag Drapeau
flag-off Drapeau barré
flag-triangle-left Drapeau triangulaire vers la gauche
flag-triangle-right Drapeau triangulaire vers la droite
flame Flamme
flame-kindling Feu de camp
flashlight Lampe de poche
flashlight-off Lampe de poche barrée
flask-conical Fiole conique
flask-conical-off Fiole conique barrée
flask-round Fiole ronde
flower Fleur
flower-2 Fleur 2
focus Mise au point
fold-horizontal Replier horizontalement
fold-vertical Replier verticalement
folder Dossier
folder-archive Dossier avec archive
folder-bookmark Dossier avec signet
folder-check Dossier avec coche
folder-clock Dossier avec horloge
folder-closed Dossier fermé
folder-code Dossier avec code
folder-cog Dossier avec engrenage
folder-dot Dossier avec point
folder-down Dossier avec flèche vers le bas
folder-git Dossier Git
folder-git-2 Dossier Git 2
folder-heart Dossier avec cœur
folder-input Dossier en entrée
folder-kanban Dossier avec kanban
folder-key Dossier avec clé
folder-lock Dossier avec cadenas
folder-minus Dossier avec moins
folder-open Dossier ouvert
folder-open-dot Dossier ouvert avec point
folder-output Dossier en sortie
folder-pen Dossier avec stylo
folder-plus Dossier avec plus
folder-root Dossier racine
folder-search Dossier avec loupe
folder-search-2 Dossier avec loupe 2
folder-symlink Dossier avec lien symbolique
folder-sync Dossier avec synchronisation
folder-tree Arborescence de dossiers
folder-up Dossier avec flèche vers le haut
folder-x Dossier avec croix
folders Dossiers
footprints Empreintes de pas
forklift Chariot élévateur
form Formulaire
forward Transférer
frame Cadre
fuel Pompe à essence
fullscreen Plein écran
funnel Entonnoir
funnel-plus Entonnoir avec plus
funnel-x Entonnoir avec croix
galaxy Galaxie
gallery-horizontal Galerie horizontale
gallery-horizontal-end Fin de galerie horizontale
gallery-thumbnails Galerie de vignettes
gallery-vertical Galerie verticale
gallery-vertical-end Fin de galerie verticale
gamepad Manette de jeu
gamepad-2 Manette de jeu 2
gamepad-directional Croix directionnelle de manette
gap-horizontal Écart horizontal
gap-vertical Écart vertical
gauge Jauge
gavel Marteau de juge
gem Pierre précieuse
georgian-lari Lari géorgien
germ Germe
germ-off Sans germes
ghost Fantôme
gift Cadeau
git-branch Branche Git
git-branch-minus Branche Git avec moins
git-branch-plus Branche Git avec plus
git-commit-horizontal Commit Git horizontal
git-commit-vertical Commit Git vertical
git-compare Comparaison Git
git-compare-arrows Comparaison Git avec flèches
git-fork Fork Git
git-graph Graphe Git
git-merge Fusion Git
git-merge-conflict Conflit de fusion Git
git-pull-request Pull request Git
git-pull-request-arrow Pull request Git avec flèche
git-pull-request-closed Pull request Git fermée
git-pull-request-create Créer une pull request Git
git-pull-request-create-arrow Créer une pull request Git avec flèche
git-pull-request-draft Brouillon de pull request Git
glass-water Verre d’eau
glasses Lunettes
globe Globe
globe-check Globe avec coche
globe-code Globe avec code
globe-lock Globe avec cadenas
globe-off Globe barré
globe-x Globe avec croix
goal But
gpu Processeur graphique
graduation-cap Toque de diplômé
grape Raisin
grid-2x2 Grille 2 × 2
grid-2x2-check Grille 2 × 2 avec coche
grid-2x2-plus Grille 2 × 2 avec plus
grid-2x2-x Grille 2 × 2 avec croix
grid-3x2 Grille 3 × 2
grid-3x3 Grille 3 × 3
grip Poignée
grip-horizontal Poignée horizontale
grip-vertical Poignée verticale
group Grouper
guitar Guitare
ham Jambon
hamburger Hamburger
hammer Marteau
hand Main
hand-coins Main avec pièces de monnaie
hand-fist Poing
hand-grab Main qui saisit
hand-heart Main avec cœur
hand-helping Main secourable
hand-metal Signe des cornes
hand-platter Main avec plateau
handbag Sac à main
handshake Poignée de main
hard-drive Disque dur
hard-drive-download Disque dur avec flèche vers le bas
hard-drive-upload Disque dur avec flèche vers le haut
hard-hat Casque de chantier
hash Croisillon
hat-glasses Chapeau et lunettes
haze Brume
hd HD
hdmi-port Port HDMI
heading Titre
heading-1 Titre 1
heading-2 Titre 2
heading-3 Titre 3
heading-4 Titre 4
heading-5 Titre 5
heading-6 Titre 6
headphone-off Casque barré
headphones Casque
headset Micro-casque
heart Cœur
heart-crack Cœur brisé
heart-handshake Cœur avec poignée de main
heart-minus Cœur avec moins
heart-off Cœur barré
heart-plus Cœur avec plus
heart-pulse Cœur avec pouls
heart-x Cœur avec croix
heater Radiateur
helicopter Hélicoptère
hexagon Hexagone
highlighter Surligneur
hop Houblon
hop-off Sans houblon
hospital Hôpital
hotel Hôtel
hourglass Sablier
hourglass-cog Sablier avec engrenage
house Maison
house-heart Maison avec cœur
house-plug Maison avec prise
house-plus Maison avec plus
house-wifi Maison avec Wi-Fi
houses Maisons
ice-cream-bowl Coupe de glace
ice-cream-cone Cornet de glace
id-card Carte d’identité
id-card-lanyard Carte d’identité avec tour de cou
image Image
image-down Image avec flèche vers le bas
image-minus Image avec moins
image-off Image barrée
image-play Image avec lecture
image-plus Image avec plus
image-up Image avec flèche vers le haut
image-upscale Agrandir l’image
images Images
import Importer
inbox Boîte de réception
indian-rupee Roupie indienne
infinity Infini
info Informations
inspection-panel Panneau d’inspection
italic Italique
iteration-ccw Itération antihoraire
iteration-cw Itération horaire
iv-bag Poche de perfusion
japanese-yen Yen japonais
joystick Joystick
kanban Kanban
kayak Kayak
key Clé
key-round Clé ronde
key-square Clé carrée
keyboard Clavier
keyboard-music Clavier musical
keyboard-off Clavier barré
lamp Lampe
lamp-ceiling Plafonnier
lamp-desk Lampe de bureau
lamp-floor Lampadaire
lamp-wall-down Applique murale vers le bas
lamp-wall-up Applique murale vers le haut
land-plot Terrain
landmark Monument
languages Langues
laptop Ordinateur portable
laptop-minimal Ordinateur portable simplifié
laptop-minimal-check Ordinateur portable simplifié avec coche
lasso Lasso
lasso-select Sélection au lasso
layer-arrow-down Calque avec flèche vers le bas
layer-arrow-up Calque avec flèche vers le haut
layers Calques
layers-2 Calques 2
layers-arrow-down Calques avec flèche vers le bas
layers-arrow-up Calques avec flèche vers le haut
layers-minus Calques avec moins
layers-plus Calques avec plus
layout-arrow-down Disposition avec flèche vers le bas
layout-arrow-right Disposition avec flèche vers la droite
layout-dashboard Disposition en tableau de bord
layout-freeform Disposition libre
layout-grid Disposition en grille
layout-list Disposition en liste
layout-panel-left Disposition avec panneau de gauche
layout-panel-top Disposition avec panneau du haut
layout-template Modèle de disposition
leaf Feuille d’arbre
leafy-green Légume-feuille
lectern Pupitre
lens-concave Lentille concave
lens-convex Lentille convexe
library Bibliothèque
library-big Grande bibliothèque
life-buoy Bouée de sauvetage
ligature Ligature
lightbulb Ampoule
lightbulb-off Ampoule barrée
lighthouse Phare
line-dot-right-horizontal Ligne horizontale avec point à droite
line-squiggle Ligne ondulée
line-style Style de ligne
link Lien
link-2 Lien 2
link-2-off Lien 2 barré
list Liste
list-check Liste avec coche
list-checks Liste avec coches
list-chevrons-down-up Liste avec chevrons vers le bas et le haut
list-chevrons-up-down Liste avec chevrons vers le haut et le bas
list-clock Liste avec horloge
list-collapse Replier la liste
list-end Fin de liste
list-filter Liste avec filtre
list-filter-plus Liste avec filtre et plus
list-indent-decrease Diminuer le retrait de la liste
list-indent-increase Augmenter le retrait de la liste
list-minus Liste avec moins
list-music Liste avec musique
list-ordered Liste ordonnée
list-plus Liste avec plus
list-restart Recommencer la liste
list-sort-ascending Liste en tri croissant
list-sort-descending Liste en tri décroissant
list-start Début de liste
list-todo Liste de tâches
list-tree Liste arborescente
list-video Liste de vidéos
list-x Liste avec croix
loader Chargement
loader-circle Chargement circulaire
loader-pinwheel Chargement en moulinet
locate Localisation
locate-fixed Position trouvée
locate-off Localisation barrée
lock Cadenas
lock-keyhole Cadenas avec trou de serrure
lock-keyhole-open Cadenas ouvert avec trou de serrure
lock-open Cadenas ouvert
log-in Se connecter
log-out Se déconnecter
logs Journaux
lollipop Sucette
luggage Valise
magnet Aimant
mail Enveloppe
mail-badge Enveloppe avec badge
mail-check Enveloppe avec coche
mail-clock Enveloppe avec horloge
mail-minus Enveloppe avec moins
mail-open Enveloppe ouverte
mail-pen Enveloppe avec stylo
mail-plus Enveloppe avec plus
mail-question-mark Enveloppe avec point d’interrogation
mail-search Enveloppe avec loupe
mail-warning Enveloppe avec avertissement
mail-x Enveloppe avec croix
mailbox Boîte aux lettres
mails Pile de courrier
map Carte
map-minus Carte avec moins
map-pin Repère
map-pin-check Repère avec coche
map-pin-check-inside Repère avec coche à l’intérieur
map-pin-house Repère avec maison
map-pin-minus Repère avec moins
map-pin-minus-inside Repère avec moins à l’intérieur
map-pin-off Repère barré
map-pin-pen Repère avec stylo
map-pin-plus Repère avec plus
map-pin-plus-inside Repère avec plus à l’intérieur
map-pin-search Repère avec loupe
map-pin-x Repère avec croix
map-pin-x-inside Repère avec croix à l’intérieur
map-pinned Carte avec repère
map-plus Carte avec plus
mars Mars
mars-stroke Mars avec trait
martini Martini
maximize Agrandir
maximize-2 Agrandir 2
medal Médaille
megaphone Porte-voix
megaphone-off Porte-voix barré
memory-stick Barrette de mémoire
menu Menu
merge Fusionner
message-circle Bulle ronde
message-circle-check Bulle ronde avec coche
message-circle-code Bulle ronde avec code
message-circle-dashed Bulle ronde en pointillés
message-circle-dashed-check Bulle ronde en pointillés avec coche
message-circle-heart Bulle ronde avec cœur
message-circle-more Bulle ronde avec points de suspension
message-circle-off Bulle ronde barrée
message-circle-plus Bulle ronde avec plus
message-circle-question-mark Bulle ronde avec point d’interrogation
message-circle-reply Bulle ronde avec réponse
message-circle-warning Bulle ronde avec avertissement
message-circle-x Bulle ronde avec croix
message-square Bulle carrée
message-square-check Bulle carrée avec coche
message-square-code Bulle carrée avec code
message-square-dashed Bulle carrée en pointillés
message-square-diff Bulle carrée avec différences
message-square-dot Bulle carrée avec point
message-square-heart Bulle carrée avec cœur
message-square-lock Bulle carrée avec cadenas
message-square-more Bulle carrée avec points de suspension
message-square-off Bulle carrée barrée
message-square-plus Bulle carrée avec plus
message-square-quote Bulle carrée avec citation
message-square-reply Bulle carrée avec réponse
message-square-share Bulle carrée avec partage
message-square-text Bulle carrée avec texte
message-square-warning Bulle carrée avec avertissement
message-square-x Bulle carrée avec croix
messages-circle Bulles rondes
messages-square Bulles carrées
metronome Métronome
mic Micro
mic-audio-lines Micro avec lignes audio
mic-off Micro barré
mic-signal Micro avec signal
mic-vocal Micro de chant
microchip Puce électronique
microscope Microscope
microwave Four à micro-ondes
midi-port Port MIDI
milestone Jalon
milk Lait
milk-off Sans lait
minimize Réduire
minimize-2 Réduire 2
minus Moins
mirror-rectangular Miroir rectangulaire
mirror-round Miroir rond
monitor Écran
monitor-check Écran avec coche
monitor-cloud Écran avec nuage
monitor-cog Écran avec engrenage
monitor-dot Écran avec point
monitor-down Écran avec flèche vers le bas
monitor-off Écran barré
monitor-pause Écran avec pause
monitor-pc Écran avec PC
monitor-play Écran avec lecture
monitor-smartphone Écran avec smartphone
monitor-speaker Écran avec haut-parleur
monitor-stop Écran avec arrêt
monitor-up Écran avec flèche vers le haut
monitor-x Écran avec croix
moon Lune
moon-star Lune avec étoile
mop Serpillière
mop-sparkles Serpillière avec étincelles
mosque Mosquée
motorbike Moto
mountain Montagne
mountain-snow Montagne avec neige
mouse Souris
mouse-left Bouton gauche de la souris
mouse-off Souris barrée
mouse-pointer Pointeur de souris
mouse-pointer-2 Pointeur de souris 2
mouse-pointer-2-off Pointeur de souris 2 barré
mouse-pointer-ban Pointeur de souris avec interdiction
mouse-pointer-click Clic de souris
mouse-right Bouton droit de la souris
mouth Bouche
mouth-off Bouche muette
move Déplacer
move-3d Déplacer en 3D
move-diagonal Déplacer en diagonale
move-diagonal-2 Déplacer en diagonale 2
move-down Déplacer vers le bas
move-down-left Déplacer vers le bas à gauche
move-down-right Déplacer vers le bas à droite
move-horizontal Déplacer horizontalement
move-left Déplacer vers la gauche
move-right Déplacer vers la droite
move-up Déplacer vers le haut
move-up-left Déplacer vers le haut à gauche
move-up-right Déplacer vers le haut à droite
move-vertical Déplacer verticalement
music Musique
music-2 Musique 2
music-3 Musique 3
music-4 Musique 4
navigation Navigation
navigation-2 Navigation 2
navigation-2-off Navigation 2 barrée
navigation-off Navigation barrée
network Réseau
newspaper Journal
nfc NFC
non-binary Non-binaire
notebook Carnet
notebook-dot Carnet avec point
notebook-pen Carnet avec stylo
notebook-tabs Carnet avec onglets
notebook-text Carnet avec texte
notepad-text Bloc-notes avec texte
notepad-text-dashed Bloc-notes en pointillés avec texte
nut Noix
nut-off Sans fruits à coque
octagon Octogone
octagon-alert Octogone avec alerte
octagon-minus Octogone avec moins
octagon-pause Octogone avec pause
octagon-x Octogone avec croix
omega Oméga
option Touche Option
orbit Orbite
origami Origami
package Colis
package-2 Colis 2
package-check Colis avec coche
package-minus Colis avec moins
package-open Colis ouvert
package-plus Colis avec plus
package-search Colis avec loupe
package-x Colis avec croix
paint-bucket Pot de peinture
paint-roller Rouleau à peinture
paintbrush Pinceau
paintbrush-vertical Pinceau vertical
palette Palette
panda Panda
panel-bottom Panneau du bas
panel-bottom-close Fermer le panneau du bas
panel-bottom-dashed Panneau du bas en pointillés
panel-bottom-open Ouvrir le panneau du bas
panel-left Panneau de gauche
panel-left-close Fermer le panneau de gauche
panel-left-dashed Panneau de gauche en pointillés
panel-left-open Ouvrir le panneau de gauche
panel-left-right-dashed Panneaux de gauche et de droite en pointillés
panel-right Panneau de droite
panel-right-close Fermer le panneau de droite
panel-right-dashed Panneau de droite en pointillés
panel-right-open Ouvrir le panneau de droite
panel-top Panneau du haut
panel-top-bottom-dashed Panneaux du haut et du bas en pointillés
panel-top-close Fermer le panneau du haut
panel-top-dashed Panneau du haut en pointillés
panel-top-open Ouvrir le panneau du haut
panels-left-bottom Panneaux de gauche et du bas
panels-right-bottom Panneaux de droite et du bas
panels-top-left Panneaux du haut et de gauche
paper-bag Sac en papier
paperclip Trombone
parasol Parasol
parentheses Parenthèses
park Parc
parking-meter Parcmètre
party-popper Cotillons
pause Pause
paw-print Empreinte de patte
pc-case Boîtier de PC
pen Stylo
pen-line Stylo avec ligne
pen-off Stylo barré
pen-tool Outil Plume
pencil Crayon
pencil-line Crayon avec ligne
pencil-off Crayon barré
pencil-ruler Crayon avec règle
pencil-sparkles Crayon avec étincelles
pentagon Pentagone
percent Pourcentage
person-standing Personne debout
phi Phi
philippine-peso Peso philippin
phone Téléphone
phone-call Appel téléphonique
phone-forwarded Appel transféré
phone-incoming Appel entrant
phone-missed Appel manqué
phone-off Téléphone barré
phone-outgoing Appel sortant
pi Pi
piano Piano
pickaxe Pioche
picture-in-picture Image dans l’image
picture-in-picture-2 Image dans l’image 2
piggy-bank Tirelire
pilcrow Pied-de-mouche
pilcrow-left Pied-de-mouche vers la gauche
pilcrow-right Pied-de-mouche vers la droite
pill Pilule
pill-bottle Flacon de pilules
pin Épingle
pin-off Épingle barrée
pipette Pipette
pizza Pizza
plane Avion
plane-landing Avion à l’atterrissage
plane-takeoff Avion au décollage
plant-pot Pot de fleurs
play Lecture
play-off Lecture barrée
playing-card Carte à jouer
playing-cards Cartes à jouer
playing-cards-fan Éventail de cartes à jouer
plug Prise
plug-2 Prise 2
plug-zap Prise avec éclair
plus Plus
pocket-knife Couteau de poche
podium Podium
pointer Pointeur en main
pointer-off Pointeur en main barré
popcorn Pop-corn
popsicle Glace à l’eau
pound-sterling Livre sterling
power Marche/arrêt
power-off Marche/arrêt barré
presentation Présentation
printer Imprimante
printer-check Imprimante avec coche
printer-x Imprimante avec croix
projector Projecteur
proportions Proportions
puzzle Puzzle
pyramid Pyramide
qr-code Code QR
quote Citation
rabbit Lapin
radar Radar
radiation Radiation
radical Radical
radio Radio
radio-off Radio barrée
radio-receiver Récepteur radio
radio-tower Tour radio
radius Rayon
rainbow Arc-en-ciel
rat Rat
ratio Rapport
receipt Reçu
receipt-cent Reçu avec centime
receipt-euro Reçu avec euro
receipt-indian-rupee Reçu avec roupie indienne
receipt-japanese-yen Reçu avec yen japonais
receipt-pound-sterling Reçu avec livre sterling
receipt-russian-ruble Reçu avec rouble russe
receipt-swiss-franc Reçu avec franc suisse
receipt-text Reçu avec texte
receipt-turkish-lira Reçu avec livre turque
rectangle-circle Rectangle avec cercle
rectangle-ellipsis Rectangle avec points de suspension
rectangle-goggles Lunettes de protection
rectangle-horizontal Rectangle horizontal
rectangle-vertical Rectangle vertical
recycle Recycler
redo Rétablir
redo-2 Rétablir 2
redo-dot Rétablir avec point
refresh-ccw Actualisation antihoraire
refresh-ccw-dot Actualisation antihoraire avec point
refresh-cw Actualisation horaire
refresh-cw-off Actualisation horaire barrée
refrigerator Réfrigérateur
regex Expression régulière
remove-formatting Retirer la mise en forme
repeat Répétition
repeat-1 Répétition d’un morceau
repeat-2 Republier
repeat-off Répétition barrée
replace Remplacer
replace-all Tout remplacer
reply Répondre
reply-all Répondre à tous
rewind Retour rapide
ribbon Ruban
road Route
robot-arm Bras robotisé
robot-vacuum Robot aspirateur
rocket Fusée
rocking-chair Fauteuil à bascule
roller-coaster Montagnes russes
rose Rose
rotate-3d Pivoter en 3D
rotate-ccw Rotation antihoraire
rotate-ccw-clock Rotation antihoraire avec horloge
rotate-ccw-key Rotation antihoraire avec clé
rotate-ccw-square Rotation antihoraire avec carré
rotate-cw Rotation horaire
rotate-cw-fading-clock Rotation horaire avec horloge estompée
rotate-cw-square Rotation horaire avec carré
route Itinéraire
route-off Itinéraire barré
router Routeur
rows-2 2 rangs
rows-3 3 rangs
rows-4 4 rangs
rss RSS
ruler Règle
ruler-dimension-line Règle avec ligne de cote
russian-ruble Rouble russe
sailboat Voilier
salad Salade
sandwich Sandwich
satellite Satellite
satellite-dish Antenne parabolique
saudi-riyal Riyal saoudien
save Disquette
save-all Disquettes
save-check Disquette avec coche
save-off Disquette barrée
save-pen Disquette avec stylo
save-plus Disquette avec plus
scale Balance
scale-3d Mettre à l’échelle en 3D
scaling Mise à l’échelle
scan Numériser
scan-barcode Numériser un code-barres
scan-box Numériser une boîte
scan-eye Numériser un œil
scan-face Numériser un visage
scan-heart Numériser un cœur
scan-line Numériser une ligne
scan-qr-code Numériser un code QR
scan-search Numériser avec loupe
scan-square Numériser un carré
scan-text Numériser du texte
school École
scissors Ciseaux
scissors-line-dashed Ciseaux avec ligne en pointillés
scooter Scooter
screen-share Partage d’écran
screen-share-off Partage d’écran barré
scroll Parchemin
scroll-text Parchemin avec texte
search Loupe
search-alert Loupe avec alerte
search-check Loupe avec coche
search-code Loupe avec code
search-slash Loupe avec barre oblique
search-x Loupe avec croix
section Signe de section
send Avion en papier
send-horizontal Avion en papier horizontal
send-to-back Placer à l’arrière-plan
separator-horizontal Séparateur horizontal
separator-vertical Séparateur vertical
server Serveur
server-cog Serveur avec engrenage
server-crash Panne de serveur
server-off Serveur barré
server-plus Serveur avec plus
settings Roue crantée
settings-2 Curseurs de réglage
shapes Figures
share Partager
share-2 Partager 2
sheet Feuille de calcul
shell Coquillage
shelving-unit Étagère
shield Bouclier
shield-alert Bouclier avec alerte
shield-ban Bouclier avec interdiction
shield-check Bouclier avec coche
shield-cog Bouclier avec engrenage
shield-cog-corner Bouclier avec engrenage dans le coin
shield-ellipsis Bouclier avec points de suspension
shield-half Demi-bouclier
shield-keyhole Bouclier avec trou de serrure
shield-lock Bouclier avec cadenas
shield-minus Bouclier avec moins
shield-off Bouclier barré
shield-plus Bouclier avec plus
shield-question-mark Bouclier avec point d’interrogation
shield-user Bouclier avec utilisateur
shield-x Bouclier avec croix
ship Navire
ship-cargo Cargo
ship-wheel Barre à roue
shirt T-shirt
shopping-bag Sac de courses
shopping-basket Panier de courses
shopping-cart Chariot de courses
shopping-cart-minus Chariot de courses avec moins
shopping-cart-plus Chariot de courses avec plus
shovel Pelle
shower-head Pomme de douche
shredder Destructeur de documents
shrimp Crevette
shrimp-off Sans crevettes
shrink Rétrécir
shrub Arbuste
shuffle Lecture aléatoire
sigma Sigma
signal Signal
signal-high Signal fort
signal-low Signal faible
signal-medium Signal moyen
signal-zero Signal nul
signature Signature
signpost Poteau indicateur
signpost-big Grand poteau indicateur
siren Gyrophare
skip-back Piste précédente
skip-forward Piste suivante
skull Crâne
slash Barre oblique
slice Cutter de précision
sliders-horizontal Curseurs horizontaux
sliders-vertical Curseurs verticaux
smartphone Smartphone
smartphone-charging Smartphone en charge
smartphone-nfc Smartphone avec NFC
snail Escargot
snowflake Flocon de neige
soap-dispenser-droplet Distributeur de savon avec goutte
sofa Canapé
solar-panel Panneau solaire
soup Soupe
space Espace
spade Pique de jeu de cartes
sparkle Étincelle
sparkles Étincelles
speaker Enceinte
speech Personne qui parle
spell-check Vérification orthographique
spell-check-2 Vérification orthographique 2
spline Spline
spline-pointer Spline avec pointeur
split Séparer
spool Bobine de fil
sport-shoe Basket
spotlight Projecteur de scène
spray-can Bombe aérosol
sprout Pousse
square Carré
square-activity Carré avec activité
square-arrow-down Carré avec flèche vers le bas
square-arrow-down-left Carré avec flèche vers le bas à gauche
square-arrow-down-right Carré avec flèche vers le bas à droite
square-arrow-left Carré avec flèche vers la gauche
square-arrow-out-down-left Carré avec flèche sortant vers le bas à gauche
square-arrow-out-down-right Carré avec flèche sortant vers le bas à droite
square-arrow-out-up-left Carré avec flèche sortant vers le haut à gauche
square-arrow-out-up-right Carré avec flèche sortant vers le haut à droite
square-arrow-right Carré avec flèche vers la droite
square-arrow-right-enter Carré avec flèche entrant vers la droite
square-arrow-right-exit Carré avec flèche sortant vers la droite
square-arrow-up Carré avec flèche vers le haut
square-arrow-up-left Carré avec flèche vers le haut à gauche
square-arrow-up-right Carré avec flèche vers le haut à droite
square-asterisk Carré avec astérisque
square-bookmark Carré avec signet
square-bottom-dashed-scissors Carré avec bas en pointillés et ciseaux
square-centerline-dashed-horizontal Carré avec axe vertical en pointillés
square-centerline-dashed-vertical Carré avec axe horizontal en pointillés
square-chart-gantt Carré avec diagramme de Gantt
square-check Carré avec coche
square-check-big Carré avec grande coche
square-chevron-down Carré avec chevron vers le bas
square-chevron-left Carré avec chevron vers la gauche
square-chevron-right Carré avec chevron vers la droite
square-chevron-up Carré avec chevron vers le haut
square-code Carré avec code
square-dashed Carré en pointillés
square-dashed-bottom Carré avec bas en pointillés
square-dashed-bottom-code Carré avec bas en pointillés et code
square-dashed-kanban Carré en pointillés avec kanban
square-dashed-mouse-pointer Carré en pointillés avec pointeur de souris
square-dashed-text Carré en pointillés avec texte
square-dashed-top-solid Carré en pointillés avec haut plein
square-dimensions Carré avec dimensions
square-divide Carré avec signe de division
square-dot Carré avec point
square-equal Carré avec signe égal
square-exclamation-point Carré avec point d’exclamation
square-function Carré avec fonction
square-kanban Carré avec kanban
square-library Carré avec bibliothèque
square-m Carré avec M
square-menu Carré avec menu
square-minus Carré avec moins
square-mouse-pointer Carré avec pointeur de souris
square-off Carré barré
square-parking Panneau carré de stationnement
square-parking-off Panneau carré de stationnement interdit
square-pause Carré avec pause
square-pen Carré avec stylo
square-percent Carré avec pourcentage
square-pi Carré avec pi
square-pilcrow Carré avec pied-de-mouche
square-play Carré avec lecture
square-plus Carré avec plus
square-power Carré avec marche/arrêt
square-radical Carré avec radical
square-round-corner Carré avec coin arrondi
square-scissors Carré avec ciseaux
square-sigma Carré avec sigma
square-slash Carré avec barre oblique
square-split-horizontal Carré divisé horizontalement
square-split-vertical Carré divisé verticalement
square-square Carré avec carré
square-stack Pile de carrés
square-star Carré avec étoile
square-stop Carré avec arrêt
square-terminal Carré avec terminal
square-text Carré avec texte
square-user Carré avec utilisateur
square-user-round Carré avec utilisateur arrondi
square-x Carré avec croix
squares-exclude Exclure des carrés
squares-intersect Croiser des carrés
squares-subtract Soustraire des carrés
squares-unite Unir des carrés
squircle Carré très arrondi
squircle-dashed Carré très arrondi en pointillés
squirrel Écureuil
stamp Tampon
star Étoile
star-check Étoile avec coche
star-half Demi-étoile
star-minus Étoile avec moins
star-off Étoile barrée
star-plus Étoile avec plus
star-x Étoile avec croix
step-back Image précédente
step-forward Image suivante
stethoscope Stéthoscope
sticker Autocollant
sticky-note Pense-bête
sticky-note-check Pense-bête avec coche
sticky-note-minus Pense-bête avec moins
sticky-note-off Pense-bête barré
sticky-note-plus Pense-bête avec plus
sticky-note-x Pense-bête avec croix
sticky-notes Pense-bêtes
stone Galet
store Boutique
stretch-horizontal Étirer horizontalement
stretch-vertical Étirer verticalement
strikethrough Barré
subscript Indice
summary Résumé
sun Soleil
sun-dim Soleil faible
sun-medium Soleil moyen
sun-moon Soleil avec lune
sun-snow Soleil avec neige
sunrise Lever du soleil
sunset Coucher du soleil
superscript Exposant
swatch-book Nuancier
swiss-franc Franc suisse
switch-camera Changer de caméra
sword Épée
swords Épées
syringe Seringue
table Tableau
table-2 Tableau 2
table-cells-merge Fusionner les cellules du tableau
table-cells-split Diviser les cellules du tableau
table-columns-split Diviser les colonnes du tableau
table-of-contents Table des matières
table-properties Propriétés du tableau
table-rows-split Diviser les rangs du tableau
tablet Tablette
tablet-smartphone Tablette avec smartphone
tablets Comprimés
tag Étiquette
tag-plus Étiquette avec plus
tag-x Étiquette avec croix
tags Étiquettes
tally-1 Bâtons de comptage 1
tally-2 Bâtons de comptage 2
tally-3 Bâtons de comptage 3
tally-4 Bâtons de comptage 4
tally-5 Bâtons de comptage 5
tangent Tangente
target Cible
telescope Télescope
tent Tente
tent-tree Tente avec arbre
terminal Terminal
test-tube Tube à essai
test-tube-diagonal Tube à essai en diagonale
test-tubes Tubes à essai
text-align-center Centrer le texte
text-align-end Aligner le texte à droite
text-align-justify Justifier le texte
text-align-start Aligner le texte à gauche
text-cursor Curseur de texte
text-cursor-input Curseur de texte en entrée
text-initial Lettrine
text-quote Texte avec citation
text-search Texte avec loupe
text-wrap Retour automatique à la ligne
theater Théâtre
thermometer Thermomètre
thermometer-snowflake Thermomètre avec flocon de neige
thermometer-sun Thermomètre avec soleil
thumbs-down Pouce vers le bas
thumbs-up Pouce vers le haut
tic-tac-toe Morpion
ticket Billet
ticket-check Billet avec coche
ticket-minus Billet avec moins
ticket-percent Billet avec pourcentage
ticket-plus Billet avec plus
ticket-slash Billet avec barre oblique
ticket-x Billet avec croix
tickets Billets
tickets-plane Billets d’avion
timeline Timeline
timer Minuteur
timer-off Minuteur barré
timer-reset Réinitialiser le minuteur
toggle-left Interrupteur vers la gauche
toggle-right Interrupteur vers la droite
toilet Toilettes
tool-case Mallette à outils
toolbox Boîte à outils
toothbrush Brosse à dents
toothbrush-sparkles Brosse à dents avec étincelles
tornado Tornade
torus Tore
touchpad Pavé tactile
touchpad-off Pavé tactile barré
towel-rack Porte-serviettes
tower-control Tour de contrôle
toy-brick Brique de construction
tractor Tracteur
traffic-cone Cône de signalisation
trailer Remorque
train-front Train de face
train-front-tunnel Train de face dans un tunnel
train-track Voie ferrée
tram-front Tramway de face
transgender Transgenre
trash Corbeille
trash-off Corbeille barrée
tree-deciduous Arbre à feuilles caduques
tree-palm Palmier
tree-pine Pin
trees Arbres
trending-down Tendance à la baisse
trending-up Tendance à la hausse
trending-up-down Tendance à la hausse et à la baisse
triangle Triangle
triangle-alert Triangle avec alerte
triangle-dashed Triangle en pointillés
triangle-right Triangle rectangle
triangles-centerline-dashed-horizontal Triangles avec axe horizontal en pointillés
triangles-centerline-dashed-vertical Triangles avec axe vertical en pointillés
trophy Trophée
truck Camion
truck-electric Camion électrique
turkish-lira Livre turque
turntable Platine vinyle
turtle Tortue
tv Téléviseur
tv-minimal Téléviseur simplifié
tv-minimal-play Téléviseur simplifié avec lecture
type Caractère typographique
type-outline Caractère typographique avec contour
umbrella Parapluie
umbrella-off Parapluie barré
underline Souligné
undo Annuler
undo-2 Annuler 2
undo-dot Annuler avec point
unfold-horizontal Déplier horizontalement
unfold-vertical Déplier verticalement
ungroup Dissocier
university Université
unlink Rompre le lien
unlink-2 Rompre le lien 2
unplug Débrancher
upload Envoyer
usb USB
usb-c-port Port USB-C
user Utilisateur
user-check Utilisateur avec coche
user-cog Utilisateur avec engrenage
user-group Groupe d’utilisateurs
user-key Utilisateur avec clé
user-lock Utilisateur avec cadenas
user-minus Utilisateur avec moins
user-pen Utilisateur avec stylo
user-plus Utilisateur avec plus
user-round Utilisateur arrondi
user-round-arrow-left Utilisateur arrondi avec flèche vers la gauche
user-round-check Utilisateur arrondi avec coche
user-round-cog Utilisateur arrondi avec engrenage
user-round-group Groupe d’utilisateurs arrondis
user-round-key Utilisateur arrondi avec clé
user-round-minus Utilisateur arrondi avec moins
user-round-pen Utilisateur arrondi avec stylo
user-round-plus Utilisateur arrondi avec plus
user-round-search Utilisateur arrondi avec loupe
user-round-x Utilisateur arrondi avec croix
user-search Utilisateur avec loupe
user-shield Utilisateur avec bouclier
user-star Utilisateur avec étoile
user-x Utilisateur avec croix
users Utilisateurs
users-round Utilisateurs arrondis
utensils Couverts
utensils-crossed Couverts croisés
utility-pole Poteau électrique
van Camionnette
variable Variable
vault Coffre-fort
vector-polygon Polygone vectoriel
vector-square Carré vectoriel
vegan Végan
venetian-mask Masque vénitien
venus Vénus
venus-and-mars Vénus et Mars
vibrate Vibration
vibrate-off Vibration barrée
video Vidéo
video-off Vidéo barrée
videotape Cassette vidéo
view Vue
virus Virus
virus-off Sans virus
voicemail Messagerie vocale
volleyball Ballon de volley
volume Volume
volume-1 Volume 1
volume-2 Volume 2
volume-off Volume barré
volume-x Volume avec croix
vote Vote
wallet Portefeuille
wallet-cards Portefeuille avec cartes
wallet-minimal Portefeuille simplifié
wallpaper Fond d’écran
wand Baguette magique
wand-sparkles Baguette magique avec étincelles
warehouse Entrepôt
washing-machine Lave-linge
watch Montre
waves-arrow-down Vagues avec flèche vers le bas
waves-arrow-up Vagues avec flèche vers le haut
waves-horizontal Vagues horizontales
waves-ladder Piscine
waves-vertical Vagues verticales
waypoints Points de passage
webcam Webcam
webcam-off Webcam barrée
webhook Webhook
webhook-off Webhook barré
weight Poids
weight-tilde Poids avec tilde
wheat Blé
wheat-off Sans blé
whistle Sifflet
whole-word Mot entier
wifi Wi-Fi
wifi-cog Wi-Fi avec engrenage
wifi-high Wi-Fi fort
wifi-low Wi-Fi faible
wifi-off Wi-Fi désactivé
wifi-pen Wi-Fi avec stylo
wifi-sync Wi-Fi avec synchronisation
wifi-zero Wi-Fi nul
wind Vent
wind-arrow-down Vent avec flèche vers le bas
wine Vin
wine-off Sans vin
workflow Flux de travail
worm Ver
wrench Clé à molette
wrench-off Clé à molette barrée
x Croix
x-line-top X barre
zap Éclair
zap-off Éclair barré
zodiac-aquarius Signe du Verseau
zodiac-aries Signe du Bélier
zodiac-cancer Signe du Cancer
zodiac-capricorn Signe du Capricorne
zodiac-gemini Signe des Gémeaux
zodiac-leo Signe du Lion
zodiac-libra Signe de la Balance
zodiac-ophiuchus Signe du Serpentaire
zodiac-pisces Signe des Poissons
zodiac-sagittarius Signe du Sagittaire
zodiac-scorpio Signe du Scorpion
zodiac-taurus Signe du Taureau
zodiac-virgo Signe de la Vierge
zoom-in Zoom avant
zoom-out Zoom arrière
`;
