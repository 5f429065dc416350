/** The names of icons and their categories. */
import type { Section } from '../english.ts';

/**
 * Takes no platform words, since the names are the same everywhere. The categories are plain
 * strings, but the names of the icons are kept as one block of text below and turned into a record
 * on the first read of names. That block is a const declared after this function, which works
 * because the getter runs later: reading names while this module is still loading, before the
 * block has its value, would throw a ReferenceError.
 */
export const iconNamesText: Section<'iconLibrary'> = () => {
  // Holds the record once it has been made and is undefined until then. It belongs to one call of
  // this function, so two calls each read the text for themselves, while repeated reads of one
  // section return the same object. Because readers share that object, its type is Readonly: a
  // change made by one of them would show up for the others.
  let names: Readonly<Record<string, string>> | undefined;
  // The keys of categories and names are identifiers and stay as they are; only the values are
  // German. Take care when copying iconLibrary: spreading it, or using Object.assign, reads the
  // names getter, which builds the whole record at once and leaves a plain property in the copy.
  // Spreading the outer object is harmless, because it copies the reference to iconLibrary and
  // leaves the getter alone.
  return {
    iconLibrary: {
      categories: {
        accessibility: 'Bedienungshilfen',
        account: 'Account',
        animals: 'Tiere',
        arrows: 'Pfeile',
        buildings: 'Gebäude',
        charts: 'Diagramme',
        communication: 'Kommunikation',
        connectivity: 'Verbindungen',
        cursors: 'Zeiger',
        design: 'Design',
        development: 'Entwicklung',
        devices: 'Geräte',
        emoji: 'Emoji',
        files: 'Dateien',
        finance: 'Finanzen',
        'food-beverage': 'Essen & Trinken',
        gaming: 'Spiele',
        home: 'Haushalt',
        layout: 'Layout',
        mail: 'E-Mail',
        math: 'Mathematik',
        medical: 'Medizin',
        multimedia: 'Multimedia',
        nature: 'Natur',
        navigation: 'Navigation',
        notifications: 'Mitteilungen',
        people: 'Personen',
        photography: 'Fotografie',
        science: 'Wissenschaft',
        seasons: 'Jahreszeiten',
        security: 'Sicherheit',
        shapes: 'Formen',
        shopping: 'Einkaufen',
        social: 'Soziale Netze',
        sports: 'Sport',
        sustainability: 'Nachhaltigkeit',
        text: 'Text',
        time: 'Zeit',
        tools: 'Werkzeuge',
        transportation: 'Transportwesen',
        travel: 'Reisen',
        weather: 'Wetter',
      },
      /** Made when somebody looks for an icon: most windows never do. */
      get names() {
        // trim drops the line breaks at both ends of the block, which would otherwise add an entry
        // with an empty key. Each line is split at its first space, and the group in the pattern
        // keeps the rest whole: „alarm-clock-check Wecker mit Häkchen“ gives alarm-clock-check and
        // „Wecker mit Häkchen“, where splitting at a plain space with the same limit would keep
        // just „Wecker“. The limit of 2 cuts off the empty string left after the match. So a line
        // needs a key without spaces, one space and a name; if a key occurs twice, the later line
        // wins.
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
a-arrow-down Buchstabe A mit Pfeil nach unten
a-arrow-up Buchstabe A mit Pfeil nach oben
a-large-small Großes und kleines A
accessibility Bedienungshilfen
activity Aktivität
ad Anzeige
air-vent Klimaanlage
airplay AirPlay
alarm-clock Wecker
alarm-clock-check Wecker mit Häkchen
alarm-clock-minus Wecker mit Minus
alarm-clock-off Durchgestrichener Wecker
alarm-clock-plus Wecker mit Plus
alarm-smoke Rauchmelder
align-center-horizontal Vertikal zentrieren
align-center-vertical Horizontal zentrieren
align-end-horizontal Untere Kanten ausrichten
align-end-vertical Rechte Kanten ausrichten
align-horizontal-distribute-center Horizontale Mitten verteilen
align-horizontal-distribute-end Rechte Kanten verteilen
align-horizontal-distribute-start Linke Kanten verteilen
align-horizontal-justify-center Zur Mitte packen
align-horizontal-justify-end Nach rechts packen
align-horizontal-justify-start Nach links packen
align-horizontal-space-around Gleicher Abstand links und rechts
align-horizontal-space-between Horizontal verteilen
align-start-horizontal Obere Kanten ausrichten
align-start-vertical Linke Kanten ausrichten
align-vertical-distribute-center Vertikale Mitten verteilen
align-vertical-distribute-end Untere Kanten verteilen
align-vertical-distribute-start Obere Kanten verteilen
align-vertical-justify-center Zur vertikalen Mitte packen
align-vertical-justify-end Nach unten packen
align-vertical-justify-start Nach oben packen
align-vertical-space-around Gleicher Abstand oben und unten
align-vertical-space-between Vertikal verteilen
ambulance Krankenwagen
ampersand Et-Zeichen
ampersands Et-Zeichen doppelt
amphora Amphore
anchor Anker
angle Winkel
antenna Antenne
anvil Amboss
aperture Blende
app-window App-Fenster
app-window-mac Mac-App-Fenster
apple Apfel
archive Archiv
archive-restore Archiv wiederherstellen
archive-x Archiv mit X
armchair Sessel
arrow-big-down Großer Pfeil nach unten
arrow-big-down-dash Großer Pfeil nach unten mit Strich
arrow-big-left Großer Pfeil nach links
arrow-big-left-dash Großer Pfeil nach links mit Strich
arrow-big-right Großer Pfeil nach rechts
arrow-big-right-dash Großer Pfeil nach rechts mit Strich
arrow-big-up Großer Pfeil nach oben
arrow-big-up-dash Großer Pfeil nach oben mit Strich
arrow-down Pfeil nach unten
arrow-down-0-1 Pfeil nach unten von 0 bis 1
arrow-down-1-0 Pfeil nach unten von 1 bis 0
arrow-down-a-z Pfeil nach unten von A bis Z
arrow-down-from-line Pfeil nach unten von der Linie
arrow-down-left Pfeil nach unten links
arrow-down-narrow-wide Pfeil nach unten von schmal bis breit
arrow-down-right Pfeil nach unten rechts
arrow-down-to-dot Pfeil nach unten zum Punkt
arrow-down-to-line Pfeil nach unten zur Linie
arrow-down-up Pfeile nach unten und oben
arrow-down-wide-narrow Pfeil nach unten von breit bis schmal
arrow-down-z-a Pfeil nach unten von Z bis A
arrow-left Pfeil nach links
arrow-left-from-line Pfeil nach links von der Linie
arrow-left-right Pfeile nach links und rechts
arrow-left-to-line Pfeil nach links zur Linie
arrow-right Pfeil nach rechts
arrow-right-from-line Pfeil nach rechts von der Linie
arrow-right-left Pfeile nach rechts und links
arrow-right-to-line Pfeil nach rechts zur Linie
arrow-up Pfeil nach oben
arrow-up-0-1 Pfeil nach oben von 0 bis 1
arrow-up-1-0 Pfeil nach oben von 1 bis 0
arrow-up-a-z Pfeil nach oben von A bis Z
arrow-up-down Pfeile nach oben und unten
arrow-up-from-dot Pfeil nach oben vom Punkt
arrow-up-from-line Pfeil nach oben von der Linie
arrow-up-left Pfeil nach oben links
arrow-up-narrow-wide Pfeil nach oben von schmal bis breit
arrow-up-right Pfeil nach oben rechts
arrow-up-to-line Pfeil nach oben zur Linie
arrow-up-wide-narrow Pfeil nach oben von breit bis schmal
arrow-up-z-a Pfeil nach oben von Z bis A
arrows-up-from-line Pfeile nach oben von der Linie
asterisk Sternchen
astroid Astroide
at-sign At-Zeichen
atom Atom
audio-lines Audiolinien
audio-lines-off Durchgestrichene Audiolinien
audio-lines-x Audiolinien mit X
audio-waveform Audiowelle
award Auszeichnung
axe Axt
axis-3d 3D-Achse
baby Baby
backpack Rucksack
badge Plakette
badge-alert Plakette mit Ausrufezeichen
badge-cent Plakette mit Cent
badge-check Plakette mit Häkchen
badge-dollar-sign Plakette mit Dollarzeichen
badge-euro Plakette mit Euro
badge-indian-rupee Plakette mit indischer Rupie
badge-info Plakette mit Info
badge-japanese-yen Plakette mit japanischem Yen
badge-minus Plakette mit Minus
badge-percent Plakette mit Prozentzeichen
badge-plus Plakette mit Plus
badge-pound-sterling Plakette mit Pfund Sterling
badge-question-mark Plakette mit Fragezeichen
badge-russian-ruble Plakette mit russischem Rubel
badge-swiss-franc Plakette mit Schweizer Franken
badge-turkish-lira Plakette mit türkischer Lira
badge-x Plakette mit X
baggage-claim Gepäckausgabe
balloon Ballon
ban Verbot
banana Banane
bandage Pflaster
banknote Geldschein
banknote-arrow-down Geldschein mit Pfeil nach unten
banknote-arrow-up Geldschein mit Pfeil nach oben
banknote-check Geldschein mit Häkchen
banknote-x Geldschein mit X
barcode Strichcode
barrel Fass
baseline Grundlinie
bath Badewanne
battery Batterie
battery-charging Ladende Batterie
battery-full Volle Batterie
battery-low Batterie schwach
battery-medium Batterie mittel
battery-plus Batterie mit Plus
battery-warning Batterie mit Warnung
beaker Becherglas
bean Bohne
bean-off Keine Bohnen
bed Bett
bed-double Doppelbett
bed-single Einzelbett
beef Rindfleisch
beef-off Kein Rindfleisch
beer Bier
beer-off Kein Bier
bell Glocke
bell-check Glocke mit Häkchen
bell-dot Glocke mit Punkt
bell-electric Elektrische Klingel
bell-minus Glocke mit Minus
bell-off Durchgestrichene Glocke
bell-plus Glocke mit Plus
bell-ring Läutende Glocke
between-horizontal-end Winkel zwischen Zeilen von rechts
between-horizontal-start Winkel zwischen Zeilen von links
between-vertical-end Winkel zwischen Spalten von unten
between-vertical-start Winkel zwischen Spalten von oben
biceps-flexed Angespannter Bizeps
bike Fahrrad
binary Binärzahlen
binoculars Fernglas
biohazard Biogefährdung
bird Vogel
birdhouse Vogelhaus
bitcoin Bitcoin
blend Mischung
blender Mixer
blinds Jalousie
blocks Bausteine
bluetooth Bluetooth
bluetooth-connected Bluetooth verbunden
bluetooth-off Durchgestrichenes Bluetooth
bluetooth-searching Bluetooth sucht
bold Fett
bolt Schraube
bomb Bombe
bone Knochen
bone-fracture Knochenbruch
book Buch
book-a Buch mit A
book-alert Buch mit Ausrufezeichen
book-audio Hörbuch
book-bookmark Buch mit Lesezeichen
book-check Buch mit Häkchen
book-copy Bücher
book-dashed Gestricheltes Buch
book-down Buch mit Pfeil nach unten
book-headphones Buch mit Kopfhörern
book-heart Buch mit Herz
book-image Buch mit Bild
book-key Buch mit Schlüssel
book-lock Buch mit Schloss
book-minus Buch mit Minus
book-open Aufgeschlagenes Buch
book-open-check Aufgeschlagenes Buch mit Häkchen
book-open-text Aufgeschlagenes Buch mit Text
book-plus Buch mit Plus
book-search Buch mit Lupe
book-text Buch mit Text
book-type Buch mit Schrift
book-up Buch mit Pfeil nach oben
book-up-2 Buch mit Pfeil nach oben 2
book-user Buch mit Person
book-x Buch mit X
bookmark Lesezeichen
bookmark-check Lesezeichen mit Häkchen
bookmark-minus Lesezeichen mit Minus
bookmark-off Durchgestrichenes Lesezeichen
bookmark-plus Lesezeichen mit Plus
bookmark-x Lesezeichen mit X
boom-box Ghettoblaster
bot Roboter
bot-message-square Roboter in eckiger Sprechblase
bot-off Durchgestrichener Roboter
bottle-wine Weinflasche
bow-arrow Pfeil und Bogen
box Schachtel
boxes Schachteln
braces Geschweifte Klammern
brackets Eckige Klammern
brain Gehirn
brain-circuit Gehirn mit Schaltkreis
brain-cog Gehirn mit Zahnrad
brick-wall Ziegelmauer
brick-wall-fire Firewall
brick-wall-shield Ziegelmauer mit Schild
bridge Brücke
briefcase Aktentasche
briefcase-business Geschäftstasche
briefcase-conveyor-belt Koffer auf Förderband
briefcase-medical Arzttasche
bring-to-front In den Vordergrund
broccoli Brokkoli
broom Besen
broom-sparkles Besen mit Funkeln
brush Pinsel
brush-cleaning Putzbürste
bubbles Blasen
bug Käfer
bug-off Keine Käfer
bug-play Käfer mit Wiedergabe
building Gebäude
building-complex Gebäudekomplex
building-complex-plus Gebäudekomplex mit Plus
bus Bus
bus-front Bus von vorn
cable Kabel
cable-car Seilbahn
cake Torte
cake-slice Tortenstück
calculator Taschenrechner
calendar Kalender
calendar-1 Kalender mit 1
calendar-arrow-down Kalender mit Pfeil nach unten
calendar-arrow-up Kalender mit Pfeil nach oben
calendar-check Kalender mit Häkchen
calendar-check-2 Kalender mit Häkchen 2
calendar-chevrons-right Kalender mit Winkeln nach rechts
calendar-clock Kalender mit Uhr
calendar-cog Kalender mit Zahnrad
calendar-days Kalendertage
calendar-fold Kalender mit Eselsohr
calendar-heart Kalender mit Herz
calendar-minus Kalender mit Minus
calendar-minus-2 Kalender mit Minus 2
calendar-off Durchgestrichener Kalender
calendar-plus Kalender mit Plus
calendar-plus-2 Kalender mit Plus 2
calendar-range Kalenderzeitraum
calendar-search Kalender mit Lupe
calendar-sync Kalender mit Synchronisierung
calendar-x Kalender mit X
calendar-x-2 Kalender mit X 2
calendars Kalender mehrfach
camera Kamera
camera-off Durchgestrichene Kamera
can Dose
can-soda Getränkedose
candy Bonbon
candy-cane Zuckerstange
candy-off Keine Süßigkeiten
cannabis Cannabis
cannabis-off Kein Cannabis
captions Untertitel
captions-off Durchgestrichene Untertitel
car Auto
car-battery Autobatterie
car-front Auto von vorn
car-taxi-front Taxi von vorn
caravan Wohnwagen
card-sim SIM-Karte
carrot Karotte
carton Getränkekarton
carton-off Durchgestrichener Getränkekarton
case-lower Kleinbuchstaben
case-sensitive Groß- und Kleinschreibung
case-upper Großbuchstaben
cassette-tape Musikkassette
cast Streamen
castle Burg
cat Katze
cctv Überwachungskamera
cctv-off Durchgestrichene Überwachungskamera
chart-area Flächendiagramm
chart-bar Balkendiagramm
chart-bar-big Großes Balkendiagramm
chart-bar-decreasing Fallendes Balkendiagramm
chart-bar-increasing Steigendes Balkendiagramm
chart-bar-stacked Gestapeltes Balkendiagramm
chart-candlestick Kerzendiagramm
chart-column Säulendiagramm
chart-column-big Großes Säulendiagramm
chart-column-decreasing Fallendes Säulendiagramm
chart-column-increasing Steigendes Säulendiagramm
chart-column-stacked Gestapeltes Säulendiagramm
chart-gantt Gantt-Diagramm
chart-line Liniendiagramm
chart-network Netzdiagramm
chart-no-axes-column Säulendiagramm ohne Achsen
chart-no-axes-column-decreasing Fallendes Säulendiagramm ohne Achsen
chart-no-axes-column-increasing Steigendes Säulendiagramm ohne Achsen
chart-no-axes-combined Kombiniertes Diagramm ohne Achsen
chart-no-axes-gantt Gantt-Diagramm ohne Achsen
chart-pie Tortendiagramm
chart-scatter Punktdiagramm
chart-spline Kurvendiagramm
check Häkchen
check-check Doppeltes Häkchen
check-line Häkchen mit Linie
chef-hat Kochmütze
cherry Kirsche
chess-bishop Läufer
chess-king König
chess-knight Springer
chess-pawn Bauer
chess-queen Dame
chess-rook Turm
chevron-down Winkel nach unten
chevron-first Winkel zum Anfang
chevron-last Winkel zum Ende
chevron-left Winkel nach links
chevron-right Winkel nach rechts
chevron-up Winkel nach oben
chevrons-down Doppelwinkel nach unten
chevrons-down-up Winkel aufeinander zu, vertikal
chevrons-left Doppelwinkel nach links
chevrons-left-right Winkel nach links und rechts
chevrons-left-right-ellipsis Winkel nach links und rechts mit Auslassungspunkten
chevrons-right Doppelwinkel nach rechts
chevrons-right-left Winkel aufeinander zu, horizontal
chevrons-up Doppelwinkel nach oben
chevrons-up-down Winkel nach oben und unten
church Kirche
cigarette Zigarette
cigarette-off Rauchen verboten
circle Kreis
circle-alert Kreis mit Ausrufezeichen
circle-arrow-down Kreis mit Pfeil nach unten
circle-arrow-left Kreis mit Pfeil nach links
circle-arrow-out-down-left Kreis mit Pfeil nach außen unten links
circle-arrow-out-down-right Kreis mit Pfeil nach außen unten rechts
circle-arrow-out-up-left Kreis mit Pfeil nach außen oben links
circle-arrow-out-up-right Kreis mit Pfeil nach außen oben rechts
circle-arrow-right Kreis mit Pfeil nach rechts
circle-arrow-up Kreis mit Pfeil nach oben
circle-check Kreis mit Häkchen
circle-check-big Großer Kreis mit Häkchen
circle-chevron-down Kreis mit Winkel nach unten
circle-chevron-left Kreis mit Winkel nach links
circle-chevron-right Kreis mit Winkel nach rechts
circle-chevron-up Kreis mit Winkel nach oben
circle-dashed Gestrichelter Kreis
circle-dashed-check Gestrichelter Kreis mit Häkchen
circle-divide Kreis mit Geteiltzeichen
circle-dollar-sign Kreis mit Dollarzeichen
circle-dot Kreis mit Punkt
circle-dot-dashed Gestrichelter Kreis mit Punkt
circle-ellipsis Kreis mit Auslassungspunkten
circle-equal Kreis mit Gleichheitszeichen
circle-euro Kreis mit Euro
circle-fading-arrow-up Verblassender Kreis mit Pfeil nach oben
circle-fading-plus Verblassender Kreis mit Plus
circle-gauge Kreis mit Tachometer
circle-minus Kreis mit Minus
circle-off Durchgestrichener Kreis
circle-parking Rundes Parkschild
circle-parking-off Rundes Parkverbotsschild
circle-pause Kreis mit Pause
circle-percent Kreis mit Prozentzeichen
circle-pile Kreisstapel
circle-play Kreis mit Wiedergabe
circle-plus Kreis mit Plus
circle-pound-sterling Kreis mit Pfund Sterling
circle-power Kreis mit Einschalttaste
circle-question-mark Kreis mit Fragezeichen
circle-slash Kreis mit Schrägstrich
circle-slash-2 Kreis mit Schrägstrich 2
circle-small Kleiner Kreis
circle-star Kreis mit Stern
circle-stop Kreis mit Stopp
circle-user Kreis mit Person
circle-user-round Kreis mit Person rund
circle-x Kreis mit X
circuit-board Leiterplatte
citrus Zitrusfrucht
clapperboard Filmklappe
clef-alto Altschlüssel
clef-bass Bassschlüssel
clef-treble Violinschlüssel
clipboard Klemmbrett
clipboard-check Klemmbrett mit Häkchen
clipboard-clock Klemmbrett mit Uhr
clipboard-copy Klemmbrett kopieren
clipboard-list Klemmbrett mit Liste
clipboard-minus Klemmbrett mit Minus
clipboard-paste Klemmbrett einfügen
clipboard-pen Klemmbrett mit Stift
clipboard-pen-line Klemmbrett mit Stift und Linie
clipboard-plus Klemmbrett mit Plus
clipboard-type Klemmbrett mit Schrift
clipboard-x Klemmbrett mit X
clock Uhr
clock-1 1 Uhr
clock-10 10 Uhr
clock-11 11 Uhr
clock-12 12 Uhr
clock-2 2 Uhr
clock-3 3 Uhr
clock-4 4 Uhr
clock-5 5 Uhr
clock-6 6 Uhr
clock-7 7 Uhr
clock-8 8 Uhr
clock-9 9 Uhr
clock-alert Uhr mit Ausrufezeichen
clock-arrow-down Uhr mit Pfeil nach unten
clock-arrow-left Uhr mit Pfeil nach links
clock-arrow-right Uhr mit Pfeil nach rechts
clock-arrow-up Uhr mit Pfeil nach oben
clock-check Uhr mit Häkchen
clock-fading Verblassende Uhr
clock-plus Uhr mit Plus
closed-caption Geschlossene Untertitel
cloud Wolke
cloud-alert Wolke mit Ausrufezeichen
cloud-backup Cloud-Backup
cloud-check Wolke mit Häkchen
cloud-cog Wolke mit Zahnrad
cloud-download Aus der Wolke laden
cloud-drizzle Nieselregen
cloud-fog Nebel
cloud-hail Hagel
cloud-lightning Gewitter
cloud-moon Wolke mit Mond
cloud-moon-rain Regen bei Nacht
cloud-off Durchgestrichene Wolke
cloud-rain Regen
cloud-rain-wind Regen mit Wind
cloud-snow Schneefall
cloud-sun Wolke mit Sonne
cloud-sun-rain Regen mit Sonne
cloud-sync Wolke mit Synchronisierung
cloud-upload In die Wolke laden
cloudy Bewölkt
clover Kleeblatt
club Kreuz im Kartenspiel
code Code
code-xml XML-Code
coffee Kaffee
cog Zahnrad
coins Münzen
columns-2 2 Spalten
columns-3 3 Spalten
columns-3-cog 3 Spalten mit Zahnrad
columns-4 4 Spalten
combine Kombinieren
command Befehlstaste
compass Kompass
component Komponente
computer Computer
concierge-bell Rezeptionsklingel
cone Kegel
construction Baustelle
contact Kontakt
contact-round Kontakt rund
container Container
contrast Kontrast
cookie Keks
cooking-pot Kochtopf
copy Kopie
copy-check Kopie mit Häkchen
copy-minus Kopie mit Minus
copy-plus Kopie mit Plus
copy-slash Kopie mit Schrägstrich
copy-x Kopie mit X
copyleft Copyleft
copyright Copyright
corner-down-left Winkelpfeil nach unten und links
corner-down-right Winkelpfeil nach unten und rechts
corner-left-down Winkelpfeil nach links und unten
corner-left-up Winkelpfeil nach links und oben
corner-right-down Winkelpfeil nach rechts und unten
corner-right-up Winkelpfeil nach rechts und oben
corner-up-left Winkelpfeil nach oben und links
corner-up-right Winkelpfeil nach oben und rechts
cpu CPU
creative-commons Creative Commons
credit-card Kreditkarte
credit-card-check Kreditkarte mit Häkchen
credit-card-minus Kreditkarte mit Minus
credit-card-plus Kreditkarte mit Plus
credit-card-reader Kartenlesegerät
credit-card-x Kreditkarte mit X
croissant Croissant
crop Zuschneiden
cross Kreuz
crosshair Fadenkreuz
crown Krone
cuboid Quader
cup-soda Getränkebecher
currency Währung
cylinder Zylinder
dam Staudamm
database Datenbank
database-arrow-down Datenbank mit Pfeil nach unten
database-arrow-up Datenbank mit Pfeil nach oben
database-backup Datenbank-Backup
database-check Datenbank mit Häkchen
database-minus Datenbank mit Minus
database-plus Datenbank mit Plus
database-search Datenbank mit Lupe
database-x Datenbank mit X
database-zap Datenbank mit Blitz
decimals-arrow-left Weniger Dezimalstellen
decimals-arrow-right Mehr Dezimalstellen
delete Löschen
dessert Dessert
diameter Durchmesser
diamond Raute
diamond-minus Raute mit Minus
diamond-percent Raute mit Prozentzeichen
diamond-plus Raute mit Plus
dice-1 Würfel mit 1
dice-2 Würfel mit 2
dice-3 Würfel mit 3
dice-4 Würfel mit 4
dice-5 Würfel mit 5
dice-6 Würfel mit 6
dices Zwei Würfel
diff Unterschied
disc CD
disc-2 CD 2
disc-3 CD 3
disc-album Musikalbum
divide Geteiltzeichen
dna DNA
dna-off Ohne Gentechnik
dock Dock
dog Hund
dollar-sign Dollarzeichen
dome Kuppel
donut Donut
door-closed Geschlossene Tür
door-closed-locked Abgeschlossene Tür
door-open Offene Tür
door-stairwell Tür zum Treppenhaus
dot Punkt
download Download
drafting-compass Zirkel
drama Theatermasken
drill Bohrmaschine
drone Drohne
droplet Tropfen
droplet-off Durchgestrichener Tropfen
droplets Mehrere Tropfen
drum Trommel
drumstick Hähnchenkeule
dumbbell Hantel
ear Ohr
ear-off Durchgestrichenes Ohr
earth Erde
earth-lock Erde mit Schloss
eclipse Sonnenfinsternis
egg Ei
egg-fried Spiegelei
egg-off Kein Ei
eject Auswerfen
ellipse Ellipse
ellipsis Auslassungspunkte
ellipsis-vertical Auslassungspunkte vertikal
engine Motor
equal Gleichheitszeichen
equal-approximately Ungefähr gleich
equal-approximately-not Nicht ungefähr gleich
equal-not Ungleich
eraser Radiergummi
ethernet-port Ethernet-Anschluss
euro Euro
ev-charger Ladesäule
expand Ausdehnen
external-link Externer Link
eye Auge
eye-closed Geschlossenes Auge
eye-dashed Gestricheltes Auge
eye-off Durchgestrichenes Auge
face-angry Wütendes Gesicht
face-expressionless Ausdrucksloses Gesicht
face-grinning Grinsendes Gesicht
face-neutral Neutrales Gesicht
face-slightly-frowning Leicht trauriges Gesicht
face-slightly-smiling Leicht lächelndes Gesicht
face-slightly-smiling-plus Leicht lächelndes Gesicht mit Plus
factory Fabrik
fan Ventilator
fast-forward Vorspulen
feather Feder
fence Zaun
ferris-wheel Riesenrad
file Datei
file-archive Archivdatei
file-axis-3d Datei mit 3D-Achse
file-badge Datei mit Plakette
file-box Datei mit Schachtel
file-braces Datei mit geschweiften Klammern
file-braces-corner Datei mit geschweiften Klammern in der Ecke
file-chart-column Datei mit Säulendiagramm
file-chart-column-increasing Datei mit steigendem Säulendiagramm
file-chart-line Datei mit Liniendiagramm
file-chart-pie Datei mit Tortendiagramm
file-check Datei mit Häkchen
file-check-corner Datei mit Häkchen in der Ecke
file-clock Datei mit Uhr
file-code Datei mit Code
file-code-corner Datei mit Code in der Ecke
file-cog Datei mit Zahnrad
file-diff Datei mit Unterschieden
file-digit Datei mit Ziffern
file-down Datei mit Pfeil nach unten
file-exclamation-point Datei mit Ausrufezeichen
file-headphone Datei mit Kopfhörern
file-heart Datei mit Herz
file-image Datei mit Bild
file-input Datei mit Pfeil hinein
file-key Datei mit Schlüssel
file-lock Datei mit Schloss
file-minus Datei mit Minus
file-minus-corner Datei mit Minus in der Ecke
file-music Datei mit Note
file-output Datei mit Pfeil hinaus
file-pen Datei mit Stift
file-pen-line Datei mit Stift und Linie
file-play Datei mit Wiedergabe
file-plus Datei mit Plus
file-plus-corner Datei mit Plus in der Ecke
file-question-mark Datei mit Fragezeichen
file-scan Datei scannen
file-search Datei mit Lupe
file-search-corner Datei mit Lupe in der Ecke
file-signal Datei mit Signal
file-sliders Datei mit Reglern
file-spreadsheet Datei mit Tabelle
file-stack Dateistapel
file-symlink Datei mit Verknüpfung
file-terminal Datei mit Terminal
file-text Datei mit Text
file-type Datei mit Schrift
file-type-corner Datei mit Schrift in der Ecke
file-up Datei mit Pfeil nach oben
file-user Datei mit Person
file-video-camera Datei mit Videokamera
file-volume Datei mit Lautsprecher
file-x Datei mit X
file-x-corner Datei mit X in der Ecke
files Dateien
film Film
fingerprint-pattern Fingerabdruck
fire-extinguisher Feuerlöscher
fish Fisch
fish-off Kein Fisch
fish-symbol Fischsymbol
fishing-hook Angelhaken
fishing-rod Angelrute
flag Fahne
flag-off Durchgestrichene Fahne
flag-triangle-left Wimpel nach links
flag-triangle-right Wimpel nach rechts
flame Flamme
flame-kindling Lagerfeuer
flashlight Taschenlampe
flashlight-off Durchgestrichene Taschenlampe
flask-conical Erlenmeyerkolben
flask-conical-off Durchgestrichener Erlenmeyerkolben
flask-round Rundkolben
flower Blume
flower-2 Blume 2
focus Fokus
fold-horizontal Horizontal falten
fold-vertical Vertikal falten
folder Ordner
folder-archive Archivordner
folder-bookmark Ordner mit Lesezeichen
folder-check Ordner mit Häkchen
folder-clock Ordner mit Uhr
folder-closed Geschlossener Ordner
folder-code Ordner mit Code
folder-cog Ordner mit Zahnrad
folder-dot Ordner mit Punkt
folder-down Ordner mit Pfeil nach unten
folder-git Ordner mit Git
folder-git-2 Ordner mit Git 2
folder-heart Ordner mit Herz
folder-input Ordner mit Pfeil hinein
folder-kanban Ordner mit Kanban
folder-key Ordner mit Schlüssel
folder-lock Ordner mit Schloss
folder-minus Ordner mit Minus
folder-open Geöffneter Ordner
folder-open-dot Geöffneter Ordner mit Punkt
folder-output Ordner mit Pfeil hinaus
folder-pen Ordner mit Stift
folder-plus Ordner mit Plus
folder-root Stammordner
folder-search Ordner mit Lupe
folder-search-2 Ordner mit Lupe 2
folder-symlink Ordner mit Verknüpfung
folder-sync Ordner mit Synchronisierung
folder-tree Ordnerbaum
folder-up Ordner mit Pfeil nach oben
folder-x Ordner mit X
folders Mehrere Ordner
footprints Fußspuren
forklift Gabelstapler
form Formular
forward Weiterleiten
frame Rahmen
fuel Zapfsäule
fullscreen Vollbild
funnel Trichter
funnel-plus Trichter mit Plus
funnel-x Trichter mit X
galaxy Galaxie
gallery-horizontal Galerie horizontal
gallery-horizontal-end Galerie horizontal am Ende
gallery-thumbnails Galerie mit Miniaturen
gallery-vertical Galerie vertikal
gallery-vertical-end Galerie vertikal am Ende
gamepad Gamepad
gamepad-2 Gamepad 2
gamepad-directional Gamepad mit Steuerkreuz
gap-horizontal Horizontaler Abstand
gap-vertical Vertikaler Abstand
gauge Tachometer
gavel Richterhammer
gem Edelstein
georgian-lari Georgischer Lari
germ Keim
germ-off Keine Keime
ghost Gespenst
gift Geschenk
git-branch Git-Branch
git-branch-minus Git-Branch mit Minus
git-branch-plus Git-Branch mit Plus
git-commit-horizontal Git-Commit horizontal
git-commit-vertical Git-Commit vertikal
git-compare Git-Vergleich
git-compare-arrows Git-Vergleich mit Pfeilen
git-fork Git-Fork
git-graph Git-Graph
git-merge Git-Merge
git-merge-conflict Git-Merge-Konflikt
git-pull-request Git-Pull-Request
git-pull-request-arrow Git-Pull-Request mit Pfeil
git-pull-request-closed Geschlossener Git-Pull-Request
git-pull-request-create Git-Pull-Request erstellen
git-pull-request-create-arrow Git-Pull-Request erstellen mit Pfeil
git-pull-request-draft Git-Pull-Request-Entwurf
glass-water Wasserglas
glasses Brille
globe Globus
globe-check Globus mit Häkchen
globe-code Globus mit Code
globe-lock Globus mit Schloss
globe-off Durchgestrichener Globus
globe-x Globus mit X
goal Ziel
gpu GPU
graduation-cap Doktorhut
grape Weintraube
grid-2x2 Raster 2×2
grid-2x2-check Raster 2×2 mit Häkchen
grid-2x2-plus Raster 2×2 mit Plus
grid-2x2-x Raster 2×2 mit X
grid-3x2 Raster 3×2
grid-3x3 Raster 3×3
grip Griffpunkte
grip-horizontal Griffpunkte horizontal
grip-vertical Griffpunkte vertikal
group Gruppieren
guitar Gitarre
ham Schinken
hamburger Hamburger
hammer Hammer
hand Hand
hand-coins Hand mit Münzen
hand-fist Faust
hand-grab Greifende Hand
hand-heart Hand mit Herz
hand-helping Helfende Hand
hand-metal Teufelshörner
hand-platter Hand mit Servierplatte
handbag Handtasche
handshake Handschlag
hard-drive Festplatte
hard-drive-download Auf Festplatte laden
hard-drive-upload Von Festplatte hochladen
hard-hat Schutzhelm
hash Raute-Zeichen
hat-glasses Hut und Brille
haze Dunst
hd HD
hdmi-port HDMI-Anschluss
heading Überschrift
heading-1 Überschrift 1
heading-2 Überschrift 2
heading-3 Überschrift 3
heading-4 Überschrift 4
heading-5 Überschrift 5
heading-6 Überschrift 6
headphone-off Durchgestrichene Kopfhörer
headphones Kopfhörer
headset Headset
heart Herz
heart-crack Gebrochenes Herz
heart-handshake Herz mit Handschlag
heart-minus Herz mit Minus
heart-off Durchgestrichenes Herz
heart-plus Herz mit Plus
heart-pulse Herzschlag
heart-x Herz mit X
heater Heizung
helicopter Hubschrauber
hexagon Sechseck
highlighter Textmarker
hop Hopfen
hop-off Kein Hopfen
hospital Krankenhaus
hotel Hotel
hourglass Sanduhr
hourglass-cog Sanduhr mit Zahnrad
house Haus
house-heart Haus mit Herz
house-plug Haus mit Stecker
house-plus Haus mit Plus
house-wifi Haus mit WLAN
houses Häuser
ice-cream-bowl Eisbecher
ice-cream-cone Eiswaffel
id-card Ausweis
id-card-lanyard Ausweis am Band
image Bild
image-down Bild mit Pfeil nach unten
image-minus Bild mit Minus
image-off Durchgestrichenes Bild
image-play Bild mit Wiedergabe
image-plus Bild mit Plus
image-up Bild mit Pfeil nach oben
image-upscale Bild hochskalieren
images Bilder
import Importieren
inbox Posteingang
indian-rupee Indische Rupie
infinity Unendlich
info Info
inspection-panel Wartungsklappe
italic Kursiv
iteration-ccw Wiederholung gegen den Uhrzeigersinn
iteration-cw Wiederholung im Uhrzeigersinn
iv-bag Infusionsbeutel
japanese-yen Japanischer Yen
joystick Joystick
kanban Kanban
kayak Kajak
key Schlüssel
key-round Schlüssel rund
key-square Schlüssel eckig
keyboard Tastatur
keyboard-music Musikkeyboard
keyboard-off Durchgestrichene Tastatur
lamp Lampe
lamp-ceiling Deckenlampe
lamp-desk Schreibtischlampe
lamp-floor Stehlampe
lamp-wall-down Wandlampe nach unten
lamp-wall-up Wandlampe nach oben
land-plot Grundstück
landmark Wahrzeichen
languages Sprachen
laptop Laptop
laptop-minimal Laptop schlicht
laptop-minimal-check Laptop schlicht mit Häkchen
lasso Lasso
lasso-select Lassoauswahl
layer-arrow-down Ebene mit Pfeil nach unten
layer-arrow-up Ebene mit Pfeil nach oben
layers Ebenen
layers-2 Ebenen 2
layers-arrow-down Ebenen mit Pfeil nach unten
layers-arrow-up Ebenen mit Pfeil nach oben
layers-minus Ebenen mit Minus
layers-plus Ebenen mit Plus
layout-arrow-down Layout mit Pfeil nach unten
layout-arrow-right Layout mit Pfeil nach rechts
layout-dashboard Layout als Dashboard
layout-freeform Freies Layout
layout-grid Layout als Raster
layout-list Layout als Liste
layout-panel-left Layout mit Bereich links
layout-panel-top Layout mit Bereich oben
layout-template Layoutvorlage
leaf Blatt
leafy-green Blattgemüse
lectern Rednerpult
lens-concave Konkave Linse
lens-convex Konvexe Linse
library Bibliothek
library-big Große Bibliothek
life-buoy Rettungsring
ligature Ligatur
lightbulb Glühlampe
lightbulb-off Durchgestrichene Glühlampe
lighthouse Leuchtturm
line-dot-right-horizontal Horizontale Linie mit Punkt rechts
line-squiggle Schlangenlinie
line-style Linienstil
link Link
link-2 Link 2
link-2-off Durchgestrichener Link 2
list Liste
list-check Liste mit Häkchen
list-checks Liste mit mehreren Häkchen
list-chevrons-down-up Liste zuklappen
list-chevrons-up-down Liste aufklappen
list-clock Liste mit Uhr
list-collapse Liste einklappen
list-end Listenende
list-filter Liste filtern
list-filter-plus Liste filtern mit Plus
list-indent-decrease Listeneinzug verkleinern
list-indent-increase Listeneinzug vergrößern
list-minus Liste mit Minus
list-music Musikliste
list-ordered Nummerierte Liste
list-plus Liste mit Plus
list-restart Liste neu starten
list-sort-ascending Liste aufsteigend sortieren
list-sort-descending Liste absteigend sortieren
list-start Listenanfang
list-todo Aufgabenliste
list-tree Listenbaum
list-video Videoliste
list-x Liste mit X
loader Ladeanzeige
loader-circle Ladeanzeige als Kreis
loader-pinwheel Ladeanzeige als Windrad
locate Ortung
locate-fixed Ortung fixiert
locate-off Durchgestrichene Ortung
lock Schloss
lock-keyhole Schloss mit Schlüsselloch
lock-keyhole-open Offenes Schloss mit Schlüsselloch
lock-open Offenes Schloss
log-in Anmelden
log-out Abmelden
logs Protokolle
lollipop Lutscher
luggage Gepäck
magnet Magnet
mail E-Mail
mail-badge E-Mail mit Plakette
mail-check E-Mail mit Häkchen
mail-clock E-Mail mit Uhr
mail-minus E-Mail mit Minus
mail-open Geöffnete E-Mail
mail-pen E-Mail mit Stift
mail-plus E-Mail mit Plus
mail-question-mark E-Mail mit Fragezeichen
mail-search E-Mail mit Lupe
mail-warning E-Mail mit Warnung
mail-x E-Mail mit X
mailbox Briefkasten
mails E-Mails
map Karte
map-minus Karte mit Minus
map-pin Kartennadel
map-pin-check Kartennadel mit Häkchen
map-pin-check-inside Kartennadel mit Häkchen innen
map-pin-house Kartennadel mit Haus
map-pin-minus Kartennadel mit Minus
map-pin-minus-inside Kartennadel mit Minus innen
map-pin-off Durchgestrichene Kartennadel
map-pin-pen Kartennadel mit Stift
map-pin-plus Kartennadel mit Plus
map-pin-plus-inside Kartennadel mit Plus innen
map-pin-search Kartennadel mit Lupe
map-pin-x Kartennadel mit X
map-pin-x-inside Kartennadel mit X innen
map-pinned Karte mit Nadel
map-plus Karte mit Plus
mars Männlich
mars-stroke Männlich mit Strich
martini Martiniglas
maximize Maximieren
maximize-2 Maximieren 2
medal Medaille
megaphone Megafon
megaphone-off Durchgestrichenes Megafon
memory-stick Arbeitsspeicher
menu Menü
merge Zusammenführen
message-circle Runde Sprechblase
message-circle-check Runde Sprechblase mit Häkchen
message-circle-code Runde Sprechblase mit Code
message-circle-dashed Gestrichelte runde Sprechblase
message-circle-dashed-check Gestrichelte runde Sprechblase mit Häkchen
message-circle-heart Runde Sprechblase mit Herz
message-circle-more Runde Sprechblase mit Auslassungspunkten
message-circle-off Durchgestrichene runde Sprechblase
message-circle-plus Runde Sprechblase mit Plus
message-circle-question-mark Runde Sprechblase mit Fragezeichen
message-circle-reply Runde Sprechblase mit Antwortpfeil
message-circle-warning Runde Sprechblase mit Warnung
message-circle-x Runde Sprechblase mit X
message-square Eckige Sprechblase
message-square-check Eckige Sprechblase mit Häkchen
message-square-code Eckige Sprechblase mit Code
message-square-dashed Gestrichelte eckige Sprechblase
message-square-diff Eckige Sprechblase mit Unterschieden
message-square-dot Eckige Sprechblase mit Punkt
message-square-heart Eckige Sprechblase mit Herz
message-square-lock Eckige Sprechblase mit Schloss
message-square-more Eckige Sprechblase mit Auslassungspunkten
message-square-off Durchgestrichene eckige Sprechblase
message-square-plus Eckige Sprechblase mit Plus
message-square-quote Eckige Sprechblase mit Zitat
message-square-reply Eckige Sprechblase mit Antwortpfeil
message-square-share Eckige Sprechblase mit Pfeil nach außen
message-square-text Eckige Sprechblase mit Text
message-square-warning Eckige Sprechblase mit Warnung
message-square-x Eckige Sprechblase mit X
messages-circle Runde Sprechblasen
messages-square Eckige Sprechblasen
metronome Metronom
mic Mikrofon
mic-audio-lines Mikrofon mit Audiolinien
mic-off Durchgestrichenes Mikrofon
mic-signal Mikrofon mit Signal
mic-vocal Gesangsmikrofon
microchip Mikrochip
microscope Mikroskop
microwave Mikrowelle
midi-port MIDI-Anschluss
milestone Meilenstein
milk Milch
milk-off Keine Milch
minimize Minimieren
minimize-2 Minimieren 2
minus Minus
mirror-rectangular Rechteckiger Spiegel
mirror-round Runder Spiegel
monitor Monitor
monitor-check Monitor mit Häkchen
monitor-cloud Monitor mit Wolke
monitor-cog Monitor mit Zahnrad
monitor-dot Monitor mit Punkt
monitor-down Monitor mit Pfeil nach unten
monitor-off Durchgestrichener Monitor
monitor-pause Monitor mit Pause
monitor-pc Monitor mit PC
monitor-play Monitor mit Wiedergabe
monitor-smartphone Monitor mit Smartphone
monitor-speaker Monitor mit Lautsprecher
monitor-stop Monitor mit Stopp
monitor-up Monitor mit Pfeil nach oben
monitor-x Monitor mit X
moon Mond
moon-star Mond mit Stern
mop Mopp
mop-sparkles Mopp mit Funkeln
mosque Moschee
motorbike Motorrad
mountain Berg
mountain-snow Berg mit Schnee
mouse Maus
mouse-left Linke Maustaste
mouse-off Durchgestrichene Maus
mouse-pointer Mauszeiger
mouse-pointer-2 Mauszeiger 2
mouse-pointer-2-off Durchgestrichener Mauszeiger 2
mouse-pointer-ban Mauszeiger mit Verbot
mouse-pointer-click Mauszeiger mit Klick
mouse-right Rechte Maustaste
mouth Mund
mouth-off Durchgestrichener Mund
move Bewegen
move-3d In 3D bewegen
move-diagonal Diagonal bewegen
move-diagonal-2 Diagonal bewegen 2
move-down Nach unten bewegen
move-down-left Nach unten links bewegen
move-down-right Nach unten rechts bewegen
move-horizontal Horizontal bewegen
move-left Nach links bewegen
move-right Nach rechts bewegen
move-up Nach oben bewegen
move-up-left Nach oben links bewegen
move-up-right Nach oben rechts bewegen
move-vertical Vertikal bewegen
music Musik
music-2 Note 2
music-3 Note 3
music-4 Note 4
navigation Navigation
navigation-2 Navigation 2
navigation-2-off Durchgestrichene Navigation 2
navigation-off Durchgestrichene Navigation
network Netzwerk
newspaper Zeitung
nfc NFC
non-binary Nichtbinär
notebook Notizbuch
notebook-dot Notizbuch mit Punkt
notebook-pen Notizbuch mit Stift
notebook-tabs Notizbuch mit Registern
notebook-text Notizbuch mit Text
notepad-text Notizblock mit Text
notepad-text-dashed Gestrichelter Notizblock mit Text
nut Nuss
nut-off Keine Nüsse
octagon Achteck
octagon-alert Achteck mit Ausrufezeichen
octagon-minus Achteck mit Minus
octagon-pause Achteck mit Pause
octagon-x Achteck mit X
omega Omega
option Wahltaste
orbit Umlaufbahn
origami Origami
package Paket
package-2 Paket 2
package-check Paket mit Häkchen
package-minus Paket mit Minus
package-open Geöffnetes Paket
package-plus Paket mit Plus
package-search Paket mit Lupe
package-x Paket mit X
paint-bucket Farbeimer
paint-roller Farbroller
paintbrush Malerpinsel
paintbrush-vertical Malerpinsel vertikal
palette Farbpalette
panda Panda
panel-bottom Bereich unten
panel-bottom-close Bereich unten schließen
panel-bottom-dashed Gestrichelter Bereich unten
panel-bottom-open Bereich unten öffnen
panel-left Bereich links
panel-left-close Bereich links schließen
panel-left-dashed Gestrichelter Bereich links
panel-left-open Bereich links öffnen
panel-left-right-dashed Gestrichelte Bereiche links und rechts
panel-right Bereich rechts
panel-right-close Bereich rechts schließen
panel-right-dashed Gestrichelter Bereich rechts
panel-right-open Bereich rechts öffnen
panel-top Bereich oben
panel-top-bottom-dashed Gestrichelte Bereiche oben und unten
panel-top-close Bereich oben schließen
panel-top-dashed Gestrichelter Bereich oben
panel-top-open Bereich oben öffnen
panels-left-bottom Bereiche links und unten
panels-right-bottom Bereiche rechts und unten
panels-top-left Bereiche oben und links
paper-bag Papiertüte
paperclip Büroklammer
parasol Sonnenschirm
parentheses Runde Klammern
park Park
parking-meter Parkuhr
party-popper Konfettikanone
pause Pause
paw-print Pfotenabdruck
pc-case PC-Gehäuse
pen Stift
pen-line Stift mit Linie
pen-off Durchgestrichener Stift
pen-tool Zeichenfeder
pencil Bleistift
pencil-line Bleistift mit Linie
pencil-off Durchgestrichener Bleistift
pencil-ruler Bleistift und Lineal
pencil-sparkles Bleistift mit Funkeln
pentagon Fünfeck
percent Prozentzeichen
person-standing Stehende Person
phi Phi
philippine-peso Philippinischer Peso
phone Telefon
phone-call Telefonat
phone-forwarded Weitergeleiteter Anruf
phone-incoming Eingehender Anruf
phone-missed Verpasster Anruf
phone-off Durchgestrichenes Telefon
phone-outgoing Ausgehender Anruf
pi Pi
piano Klavier
pickaxe Spitzhacke
picture-in-picture Bild im Bild
picture-in-picture-2 Bild im Bild 2
piggy-bank Sparschwein
pilcrow Absatzmarke
pilcrow-left Absatzmarke nach links
pilcrow-right Absatzmarke nach rechts
pill Tablette
pill-bottle Tablettendose
pin Stecknadel
pin-off Durchgestrichene Stecknadel
pipette Pipette
pizza Pizza
plane Flugzeug
plane-landing Landendes Flugzeug
plane-takeoff Startendes Flugzeug
plant-pot Blumentopf
play Wiedergabe
play-off Durchgestrichene Wiedergabe
playing-card Spielkarte
playing-cards Spielkarten
playing-cards-fan Fächer aus Spielkarten
plug Stecker
plug-2 Stecker 2
plug-zap Stecker mit Blitz
plus Plus
pocket-knife Taschenmesser
podium Siegerpodest
pointer Zeigefinger
pointer-off Durchgestrichener Zeigefinger
popcorn Popcorn
popsicle Eis am Stiel
pound-sterling Pfund Sterling
power Einschalttaste
power-off Durchgestrichene Einschalttaste
presentation Präsentation
printer Drucker
printer-check Drucker mit Häkchen
printer-x Drucker mit X
projector Projektor
proportions Seitenverhältnis
puzzle Puzzleteil
pyramid Pyramide
qr-code QR-Code
quote Zitat
rabbit Hase
radar Radar
radiation Strahlung
radical Wurzelzeichen
radio Radio
radio-off Durchgestrichenes Radio
radio-receiver Radioempfänger
radio-tower Funkturm
radius Radius
rainbow Regenbogen
rat Ratte
ratio Verhältnis
receipt Beleg
receipt-cent Beleg mit Cent
receipt-euro Beleg mit Euro
receipt-indian-rupee Beleg mit indischer Rupie
receipt-japanese-yen Beleg mit japanischem Yen
receipt-pound-sterling Beleg mit Pfund Sterling
receipt-russian-ruble Beleg mit russischem Rubel
receipt-swiss-franc Beleg mit Schweizer Franken
receipt-text Beleg mit Text
receipt-turkish-lira Beleg mit türkischer Lira
rectangle-circle Rechteck mit Kreis
rectangle-ellipsis Rechteck mit Auslassungspunkten
rectangle-goggles VR-Brille
rectangle-horizontal Rechteck horizontal
rectangle-vertical Rechteck vertikal
recycle Recycling
redo Wiederherstellen
redo-2 Wiederherstellen 2
redo-dot Wiederherstellen mit Punkt
refresh-ccw Aktualisieren gegen den Uhrzeigersinn
refresh-ccw-dot Aktualisieren gegen den Uhrzeigersinn mit Punkt
refresh-cw Aktualisieren im Uhrzeigersinn
refresh-cw-off Aktualisieren durchgestrichen
refrigerator Kühlschrank
regex Regulärer Ausdruck
remove-formatting Formatierung entfernen
repeat Wiederholen
repeat-1 Einmal wiederholen
repeat-2 Wiederholen 2
repeat-off Wiederholen durchgestrichen
replace Ersetzen
replace-all Alle ersetzen
reply Antworten
reply-all Allen antworten
rewind Zurückspulen
ribbon Schleife
road Straße
robot-arm Roboterarm
robot-vacuum Saugroboter
rocket Rakete
rocking-chair Schaukelstuhl
roller-coaster Achterbahn
rose Rose
rotate-3d In 3D drehen
rotate-ccw Gegen den Uhrzeigersinn drehen
rotate-ccw-clock Gegen den Uhrzeigersinn drehen mit Uhr
rotate-ccw-key Gegen den Uhrzeigersinn drehen mit Schlüssel
rotate-ccw-square Quadrat gegen den Uhrzeigersinn drehen
rotate-cw Im Uhrzeigersinn drehen
rotate-cw-fading-clock Im Uhrzeigersinn drehen mit verblassender Uhr
rotate-cw-square Quadrat im Uhrzeigersinn drehen
route Route
route-off Durchgestrichene Route
router Router
rows-2 2 Zeilen
rows-3 3 Zeilen
rows-4 4 Zeilen
rss RSS
ruler Lineal
ruler-dimension-line Lineal mit Maßlinie
russian-ruble Russischer Rubel
sailboat Segelboot
salad Salat
sandwich Sandwich
satellite Satellit
satellite-dish Satellitenschüssel
saudi-riyal Saudi-Riyal
save Diskette
save-all Mehrere Disketten
save-check Diskette mit Häkchen
save-off Durchgestrichene Diskette
save-pen Diskette mit Stift
save-plus Diskette mit Plus
scale Waage
scale-3d In 3D skalieren
scaling Skalieren
scan Scannen
scan-barcode Strichcode scannen
scan-box Schachtel scannen
scan-eye Auge scannen
scan-face Gesicht scannen
scan-heart Herz scannen
scan-line Scannen mit Linie
scan-qr-code QR-Code scannen
scan-search Scannen mit Lupe
scan-square Quadrat scannen
scan-text Text scannen
school Schule
scissors Schere
scissors-line-dashed Schere mit gestrichelter Linie
scooter Roller
screen-share Bildschirmfreigabe
screen-share-off Durchgestrichene Bildschirmfreigabe
scroll Schriftrolle
scroll-text Schriftrolle mit Text
search Lupe
search-alert Lupe mit Ausrufezeichen
search-check Lupe mit Häkchen
search-code Lupe mit Code
search-slash Lupe mit Schrägstrich
search-x Lupe mit X
section Paragrafenzeichen
send Senden
send-horizontal Senden horizontal
send-to-back In den Hintergrund
separator-horizontal Trenner horizontal
separator-vertical Trenner vertikal
server Server
server-cog Server mit Zahnrad
server-crash Serverabsturz
server-off Durchgestrichener Server
server-plus Server mit Plus
settings Einstellungen
settings-2 Einstellungen 2
shapes Formen
share Teilen
share-2 Teilen 2
sheet Tabellenblatt
shell Schneckenhaus
shelving-unit Regal
shield Schild
shield-alert Schild mit Ausrufezeichen
shield-ban Schild mit Verbot
shield-check Schild mit Häkchen
shield-cog Schild mit Zahnrad
shield-cog-corner Schild mit Zahnrad in der Ecke
shield-ellipsis Schild mit Auslassungspunkten
shield-half Halber Schild
shield-keyhole Schild mit Schlüsselloch
shield-lock Schild mit Schloss
shield-minus Schild mit Minus
shield-off Durchgestrichener Schild
shield-plus Schild mit Plus
shield-question-mark Schild mit Fragezeichen
shield-user Schild mit Person
shield-x Schild mit X
ship Schiff
ship-cargo Frachtschiff
ship-wheel Steuerrad
shirt Hemd
shopping-bag Einkaufstasche
shopping-basket Einkaufskorb
shopping-cart Einkaufswagen
shopping-cart-minus Einkaufswagen mit Minus
shopping-cart-plus Einkaufswagen mit Plus
shovel Schaufel
shower-head Duschkopf
shredder Aktenvernichter
shrimp Garnele
shrimp-off Keine Garnelen
shrink Verkleinern
shrub Strauch
shuffle Zufallswiedergabe
sigma Sigma
signal Signal
signal-high Signal stark
signal-low Signal schwach
signal-medium Signal mittel
signal-zero Kein Signal
signature Unterschrift
signpost Wegweiser
signpost-big Großer Wegweiser
siren Sirene
skip-back Zum Anfang springen
skip-forward Zum Ende springen
skull Totenkopf
slash Schrägstrich
slice Bastelmesser
sliders-horizontal Regler horizontal
sliders-vertical Regler vertikal
smartphone Smartphone
smartphone-charging Ladendes Smartphone
smartphone-nfc Smartphone mit NFC
snail Schnecke
snowflake Schneeflocke
soap-dispenser-droplet Seifenspender
sofa Sofa
solar-panel Solarmodul
soup Suppe
space Leerzeichen
spade Pik
sparkle Funkeln
sparkles Mehrfaches Funkeln
speaker Lautsprecherbox
speech Sprechende Person
spell-check Rechtschreibprüfung
spell-check-2 Rechtschreibprüfung 2
spline Kurve
spline-pointer Kurve mit Zeiger
split Aufteilen
spool Garnrolle
sport-shoe Sportschuh
spotlight Scheinwerfer
spray-can Sprühdose
sprout Keimling
square Quadrat
square-activity Quadrat mit Aktivität
square-arrow-down Quadrat mit Pfeil nach unten
square-arrow-down-left Quadrat mit Pfeil nach unten links
square-arrow-down-right Quadrat mit Pfeil nach unten rechts
square-arrow-left Quadrat mit Pfeil nach links
square-arrow-out-down-left Quadrat mit Pfeil nach außen unten links
square-arrow-out-down-right Quadrat mit Pfeil nach außen unten rechts
square-arrow-out-up-left Quadrat mit Pfeil nach außen oben links
square-arrow-out-up-right Quadrat mit Pfeil nach außen oben rechts
square-arrow-right Quadrat mit Pfeil nach rechts
square-arrow-right-enter Quadrat mit Pfeil nach rechts hinein
square-arrow-right-exit Quadrat mit Pfeil nach rechts hinaus
square-arrow-up Quadrat mit Pfeil nach oben
square-arrow-up-left Quadrat mit Pfeil nach oben links
square-arrow-up-right Quadrat mit Pfeil nach oben rechts
square-asterisk Quadrat mit Sternchen
square-bookmark Quadrat mit Lesezeichen
square-bottom-dashed-scissors Quadrat unten gestrichelt mit Schere
square-centerline-dashed-horizontal Quadrat mit gestrichelter vertikaler Mittellinie
square-centerline-dashed-vertical Quadrat mit gestrichelter horizontaler Mittellinie
square-chart-gantt Quadrat mit Gantt-Diagramm
square-check Quadrat mit Häkchen
square-check-big Großes Quadrat mit Häkchen
square-chevron-down Quadrat mit Winkel nach unten
square-chevron-left Quadrat mit Winkel nach links
square-chevron-right Quadrat mit Winkel nach rechts
square-chevron-up Quadrat mit Winkel nach oben
square-code Quadrat mit Code
square-dashed Gestricheltes Quadrat
square-dashed-bottom Quadrat unten gestrichelt
square-dashed-bottom-code Quadrat unten gestrichelt mit Code
square-dashed-kanban Gestricheltes Quadrat mit Kanban
square-dashed-mouse-pointer Gestricheltes Quadrat mit Mauszeiger
square-dashed-text Gestricheltes Quadrat mit Text
square-dashed-top-solid Gestricheltes Quadrat oben durchgezogen
square-dimensions Quadrat mit Maßen
square-divide Quadrat mit Geteiltzeichen
square-dot Quadrat mit Punkt
square-equal Quadrat mit Gleichheitszeichen
square-exclamation-point Quadrat mit Ausrufezeichen
square-function Quadrat mit Funktion
square-kanban Quadrat mit Kanban
square-library Quadrat mit Bibliothek
square-m Quadrat mit M
square-menu Quadrat mit Menü
square-minus Quadrat mit Minus
square-mouse-pointer Quadrat mit Mauszeiger
square-off Durchgestrichenes Quadrat
square-parking Quadratisches Parkschild
square-parking-off Quadratisches Parkverbotsschild
square-pause Quadrat mit Pause
square-pen Quadrat mit Stift
square-percent Quadrat mit Prozentzeichen
square-pi Quadrat mit Pi
square-pilcrow Quadrat mit Absatzmarke
square-play Quadrat mit Wiedergabe
square-plus Quadrat mit Plus
square-power Quadrat mit Einschalttaste
square-radical Quadrat mit Wurzelzeichen
square-round-corner Quadrat mit runder Ecke
square-scissors Quadrat mit Schere
square-sigma Quadrat mit Sigma
square-slash Quadrat mit Schrägstrich
square-split-horizontal Quadrat horizontal geteilt
square-split-vertical Quadrat vertikal geteilt
square-square Quadrat im Quadrat
square-stack Quadratstapel
square-star Quadrat mit Stern
square-stop Quadrat mit Stopp
square-terminal Quadrat mit Terminal
square-text Quadrat mit Text
square-user Quadrat mit Person
square-user-round Quadrat mit Person rund
square-x Quadrat mit X
squares-exclude Quadrate ausschließen
squares-intersect Quadrate überschneiden
squares-subtract Quadrate subtrahieren
squares-unite Quadrate verbinden
squircle Abgerundetes Quadrat
squircle-dashed Gestricheltes abgerundetes Quadrat
squirrel Eichhörnchen
stamp Stempel
star Stern
star-check Stern mit Häkchen
star-half Halber Stern
star-minus Stern mit Minus
star-off Durchgestrichener Stern
star-plus Stern mit Plus
star-x Stern mit X
step-back Schritt zurück
step-forward Schritt vor
stethoscope Stethoskop
sticker Aufkleber
sticky-note Haftnotiz
sticky-note-check Haftnotiz mit Häkchen
sticky-note-minus Haftnotiz mit Minus
sticky-note-off Durchgestrichene Haftnotiz
sticky-note-plus Haftnotiz mit Plus
sticky-note-x Haftnotiz mit X
sticky-notes Haftnotizen
stone Stein
store Laden
stretch-horizontal Horizontal strecken
stretch-vertical Vertikal strecken
strikethrough Durchgestrichen
subscript Tiefgestellt
summary Kurzfassung
sun Sonne
sun-dim Sonne gedimmt
sun-medium Sonne mittel
sun-moon Sonne und Mond
sun-snow Sonne und Schnee
sunrise Sonnenaufgang
sunset Sonnenuntergang
superscript Hochgestellt
swatch-book Farbfächer
swiss-franc Schweizer Franken
switch-camera Kamera wechseln
sword Schwert
swords Gekreuzte Schwerter
syringe Spritze
table Tabelle
table-2 Tabelle 2
table-cells-merge Tabellenzellen verbinden
table-cells-split Tabellenzellen teilen
table-columns-split Tabellenspalten teilen
table-of-contents Inhaltsverzeichnis
table-properties Tabelleneigenschaften
table-rows-split Tabellenzeilen teilen
tablet Tablet
tablet-smartphone Tablet und Smartphone
tablets Tabletten
tag Etikett
tag-plus Etikett mit Plus
tag-x Etikett mit X
tags Etiketten
tally-1 1 Strich
tally-2 2 Striche
tally-3 3 Striche
tally-4 4 Striche
tally-5 5 Striche
tangent Tangente
target Zielscheibe
telescope Teleskop
tent Zelt
tent-tree Zelt mit Baum
terminal Terminal
test-tube Reagenzglas
test-tube-diagonal Reagenzglas diagonal
test-tubes Reagenzgläser
text-align-center Text zentrieren
text-align-end Text rechtsbündig
text-align-justify Text im Blocksatz
text-align-start Text linksbündig
text-cursor Textcursor
text-cursor-input Textcursor im Eingabefeld
text-initial Initiale
text-quote Textzitat
text-search Text mit Lupe
text-wrap Textumbruch
theater Theater
thermometer Thermometer
thermometer-snowflake Thermometer mit Schneeflocke
thermometer-sun Thermometer mit Sonne
thumbs-down Daumen runter
thumbs-up Daumen hoch
tic-tac-toe Tic-Tac-Toe
ticket Ticket
ticket-check Ticket mit Häkchen
ticket-minus Ticket mit Minus
ticket-percent Ticket mit Prozentzeichen
ticket-plus Ticket mit Plus
ticket-slash Ticket mit Schrägstrich
ticket-x Ticket mit X
tickets Tickets
tickets-plane Flugtickets
timeline Zeitleiste
timer Timer
timer-off Durchgestrichener Timer
timer-reset Timer zurücksetzen
toggle-left Schalter links
toggle-right Schalter rechts
toilet Toilette
tool-case Werkzeugkoffer
toolbox Werkzeugkasten
toothbrush Zahnbürste
toothbrush-sparkles Zahnbürste mit Funkeln
tornado Tornado
torus Torus
touchpad Touchpad
touchpad-off Durchgestrichenes Touchpad
towel-rack Handtuchhalter
tower-control Kontrollturm
toy-brick Spielzeugstein
tractor Traktor
traffic-cone Leitkegel
trailer Anhänger
train-front Zug von vorn
train-front-tunnel Zug im Tunnel
train-track Gleis
tram-front Straßenbahn von vorn
transgender Transgender
trash Papierkorb
trash-off Durchgestrichener Papierkorb
tree-deciduous Laubbaum
tree-palm Palme
tree-pine Nadelbaum
trees Bäume
trending-down Fallender Trend
trending-up Steigender Trend
trending-up-down Wechselnder Trend
triangle Dreieck
triangle-alert Dreieck mit Ausrufezeichen
triangle-dashed Gestricheltes Dreieck
triangle-right Rechtwinkliges Dreieck
triangles-centerline-dashed-horizontal Dreiecke mit gestrichelter vertikaler Mittellinie
triangles-centerline-dashed-vertical Dreiecke mit gestrichelter horizontaler Mittellinie
trophy Pokal
truck Lastwagen
truck-electric Elektrischer Lastwagen
turkish-lira Türkische Lira
turntable Plattenspieler
turtle Schildkröte
tv Fernseher
tv-minimal Fernseher schlicht
tv-minimal-play Fernseher schlicht mit Wiedergabe
type Schrift
type-outline Schrift mit Kontur
umbrella Regenschirm
umbrella-off Durchgestrichener Regenschirm
underline Unterstrichen
undo Rückgängig
undo-2 Rückgängig 2
undo-dot Rückgängig mit Punkt
unfold-horizontal Horizontal entfalten
unfold-vertical Vertikal entfalten
ungroup Gruppierung aufheben
university Universität
unlink Link lösen
unlink-2 Link lösen 2
unplug Stecker ziehen
upload Upload
usb USB
usb-c-port USB-C-Anschluss
user Person
user-check Person mit Häkchen
user-cog Person mit Zahnrad
user-group Personengruppe
user-key Person mit Schlüssel
user-lock Person mit Schloss
user-minus Person mit Minus
user-pen Person mit Stift
user-plus Person mit Plus
user-round Person rund
user-round-arrow-left Person rund mit Pfeil nach links
user-round-check Person rund mit Häkchen
user-round-cog Person rund mit Zahnrad
user-round-group Personengruppe rund
user-round-key Person rund mit Schlüssel
user-round-minus Person rund mit Minus
user-round-pen Person rund mit Stift
user-round-plus Person rund mit Plus
user-round-search Person rund mit Lupe
user-round-x Person rund mit X
user-search Person mit Lupe
user-shield Person mit Schild
user-star Person mit Stern
user-x Person mit X
users Personen
users-round Personen rund
utensils Besteck
utensils-crossed Gekreuztes Besteck
utility-pole Strommast
van Lieferwagen
variable Variable
vault Tresor
vector-polygon Vektorpolygon
vector-square Vektorquadrat
vegan Vegan
venetian-mask Venezianische Maske
venus Weiblich
venus-and-mars Weiblich und männlich
vibrate Vibration
vibrate-off Durchgestrichene Vibration
video Video
video-off Durchgestrichenes Video
videotape Videokassette
view Ansicht
virus Virus
virus-off Keine Viren
voicemail Mailbox
volleyball Volleyball
volume Lautstärke
volume-1 Lautstärke 1
volume-2 Lautstärke 2
volume-off Durchgestrichene Lautstärke
volume-x Lautstärke mit X
vote Abstimmung
wallet Geldbörse
wallet-cards Geldbörse mit Karten
wallet-minimal Geldbörse schlicht
wallpaper Hintergrundbild
wand Zauberstab
wand-sparkles Zauberstab mit Funkeln
warehouse Lagerhaus
washing-machine Waschmaschine
watch Armbanduhr
waves-arrow-down Wellen mit Pfeil nach unten
waves-arrow-up Wellen mit Pfeil nach oben
waves-horizontal Wellen horizontal
waves-ladder Schwimmbecken
waves-vertical Wellen vertikal
waypoints Wegpunkte
webcam Webcam
webcam-off Durchgestrichene Webcam
webhook Webhook
webhook-off Durchgestrichener Webhook
weight Gewicht
weight-tilde Gewicht mit Tilde
wheat Weizen
wheat-off Kein Weizen
whistle Trillerpfeife
whole-word Ganzes Wort
wifi WLAN
wifi-cog WLAN mit Zahnrad
wifi-high WLAN stark
wifi-low WLAN schwach
wifi-off Durchgestrichenes WLAN
wifi-pen WLAN mit Stift
wifi-sync WLAN mit Synchronisierung
wifi-zero Kein WLAN
wind Wind
wind-arrow-down Wind mit Pfeil nach unten
wine Wein
wine-off Kein Wein
workflow Arbeitsablauf
worm Wurm
wrench Schraubenschlüssel
wrench-off Durchgestrichener Schraubenschlüssel
x X
x-line-top X quer
zap Blitz
zap-off Durchgestrichener Blitz
zodiac-aquarius Sternzeichen Wassermann
zodiac-aries Sternzeichen Widder
zodiac-cancer Sternzeichen Krebs
zodiac-capricorn Sternzeichen Steinbock
zodiac-gemini Sternzeichen Zwillinge
zodiac-leo Sternzeichen Löwe
zodiac-libra Sternzeichen Waage
zodiac-ophiuchus Sternzeichen Schlangenträger
zodiac-pisces Sternzeichen Fische
zodiac-sagittarius Sternzeichen Schütze
zodiac-scorpio Sternzeichen Skorpion
zodiac-taurus Sternzeichen Stier
zodiac-virgo Sternzeichen Jungfrau
zoom-in Vergrößern
zoom-out Verkleinern mit Lupe
`;
