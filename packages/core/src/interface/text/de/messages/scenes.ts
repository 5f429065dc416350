/**
 * What a slide can’t draw as its files say, advice about its layout, links and repeaters.
 */
import type { PlatformWords } from '../../platform-words.ts';
import { ownEntry } from '../../../../base/data/plain-data.ts';
import type { sceneMessages as english } from '../../../../messages/english/scenes.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import { counted, groupedNumber, measure, list, pluralWord, quotedList } from '../phrases.ts';
import { placeWords, fixedObject, tableSubject, SHOW_STOP_SENTENCE } from './words.ts';

/**
 * Maps each message key to a function that turns the values of one problem into German text.
 * Callers pass the platform's words once and get the whole table back. After that, each entry runs
 * on its own and shares no changing state. Entries with branches first pick fragments by count,
 * type or reason, then join them, so gender, case and verb position must fit across the fragments.
 * Some entries take a second argument, word, which turns a nested reason into text.
 */
export const sceneMessages = (words: PlatformWords): Pick<MessageCatalogue, keyof typeof english> => ({
  'scene.model-file': ({ id }) => `Das Modell ${id} hat keine Modelldatei.`,
  'scene.audio-file': ({ id }) => `Das Audioobjekt ${id} hat keine Audiodatei.`,
  'scene.web-video-url': ({ id }) => `Das Webvideo ${id} hat keine URL.`,
  'scene.missing-text': ({ id, type }) => {
    // Article and noun are chosen together because German gender differs by type. A type other
    // than table or shape is called a text object.
    const object = type === 'table' ? 'Die Tabelle' : type === 'shape' ? 'Die Form' : 'Das Textobjekt';
    return `${object} ${id} hat keinen Text.`;
  },
  'scene.text-style-undeclared': ({ style }) => `Der Master hat keinen Textstil "${style}".`,
  'scene.field-unknown': ({ name }) => `Das Feld "${name}" gibt es nicht. Es wird wie geschrieben gezeigt.`,
  'scene.field-unresolved': ({ name }) => `Das Feld "${name}" hat keinen Wert. Es wird wie geschrieben gezeigt.`,
  'scene.markdown-table': ({ id }) =>
    `VelMora zeigt in ${id} eine Markdown-Tabelle als reinen Text. Verschiebe die Zeilen in eine Tabelle.`,
  'scene.markdown-task-list': ({ id }) =>
    `VelMora zeigt in ${id} ein Kästchen einer Aufgabenliste wie "[ ]" als reinen Text. Lösche alle Kästchen.`,
  'scene.markdown-math': ({ id }) =>
    `VelMora zeigt in ${id} Formeln zwischen $-Zeichen als reinen Text. Lösche die $-Zeichen und verschiebe die Formel in eine LaTeX-Formel.`,
  'scene.extra-table-lengths': ({ count, tracks }) =>
    tracks === 'columns'
      ? `Die Tabelle hat ${counted(count, 'Spalte', 'Spalten')}. Die überzähligen Spaltenbreiten werden ignoriert.`
      : `Die Tabelle hat ${counted(count, 'Zeile', 'Zeilen')}. Die überzähligen Mindesthöhen der Zeilen werden ignoriert.`,
  'scene.color-needs-svg': ({ id }) => `Das Bild ${id} ist keine SVG-Zeichnung. Seine Farbe wirkt sich nicht aus.`,
  'scene.role-undeclared': ({ role }) => `Das Farbschema hat keine Farbrolle "${role}".`,
  'scene.literal-color-role': ({ value, role }) =>
    `"${value}" ist die Farbe "${role}" des Farbschemas. Verwende "${role}", wenn sich die Farbe mit dem Thema ändern soll.`,
  'scene.literal-own-text-size': ({ style, size }) =>
    `Der Textstil "${style}" setzt die Schriftgröße des Texts bereits auf ${size}. Entferne "font-size", damit sich die Größe mit dem Thema ändert.`,
  'scene.3d-parent': ({ id, parent, kind }) =>
    `${id} kann sich nicht mit ${parent} bewegen. Nur ein Modell oder ein Licht ${placeWords(kind)} kann einem anderen Objekt übergeordnet sein.`,
  'scene.3d-parent-cycle': ({ id, parent }) =>
    `${id} und das übergeordnete Objekt ${parent} bilden einen Kreis. ${id} bewegt sich für sich allein.`,
  'scene.aim-cycle': ({ id, target }) =>
    `Das Modell ${id} kann nicht auf ${target} zielen. ${target} bewegt sich mit dem Modell.`,
  'scene.aim-target': ({ id, target, kind }) =>
    `Das Modell ${id} kann nur auf ein Modell, ein Licht oder die Kamera ${placeWords(kind)} zielen, nicht auf ${target}.`,
  'scene.aim-node': ({ id, node }) =>
    `Das Modell ${id} hat keinen Knoten „${node}“. Das für diesen Knoten gesetzte „Zielen“ wirkt sich nicht aus.`,
  'scene.aim-target-node': ({ target, node, id }) =>
    `${target} hat keinen Knoten „${node}“. Das Modell ${id} zielt auf ${target} als Ganzes.`,
  'scene.position-target': ({ target, kind }) =>
    `Die Kamera kann nur einem Modell oder einem Licht ${placeWords(kind)} folgen, nicht ${target}.`,
  'scene.position-target-node': ({ target, node }) =>
    `${target} hat keinen Knoten „${node}“. Die Kamera folgt ${target} als Ganzem.`,
  'scene.parent-node': ({ parent, node, id }) =>
    `${parent} hat keinen Knoten „${node}“. ${id} bewegt sich mit ${parent} als Ganzem.`,
  'scene.override-uninherited': ({ id, kind }) =>
    `${id} ist kein geerbtes Objekt ${placeWords(kind)}. Die Änderung daran bleibt erhalten, wird aber ignoriert.`,
  'scene.removal-kept': ({ id, kept }) =>
    `${id} ist die ${fixedObject(kept)} des Masters und kann nicht entfernt werden. Die Änderung daran bleibt erhalten, wird aber ignoriert.`,
  'scene.override-glb': ({ id }) => `Die geänderte Datei für ${id} wird ignoriert, weil sie keine GLB-Datei ist.`,
  'scene.override-audio': ({ id }) =>
    `Die geänderte Datei für ${id} wird ignoriert, weil sie keine unterstützte Audiodatei ist.`,
  'scene.override-media': ({ id }) =>
    `Die geänderte Datei für ${id} wird ignoriert, weil sie weder ein unterstütztes Bild noch ein unterstütztes Video ist.`,
  'scene.override-not-media': ({ id }) => `${id} ist kein Medienobjekt. Die geänderte Datei wird ignoriert.`,
  'scene.override-fill-type': ({ id }) =>
    `${id} ist kein Platzhalter für ein Bild, ein Video, ein Diagramm oder eine Tabelle. Der geänderte Typ wird ignoriert.`,
  'scene.override-web-video': ({ id }) =>
    `Die geänderte "url" für ${id} wird ignoriert, weil sie kein unterstütztes Webvideo ist.`,
  'scene.override-not-web-video': ({ id }) => `${id} ist kein Webvideo. Die geänderte "url" wird ignoriert.`,
  'scene.override-with-url': ({ key, id }) =>
    `"${key}" wird beim Webvideo ${id} ignoriert. Ändere es zusammen mit "url".`,
  'scene.override-property': ({ key, type, id }) =>
    `"${key}" wird ignoriert, weil ${id} (${type}) keinen solchen Schlüssel hat.`,
  'scene.override-invalid': ({ key, id, reason }, word) =>
    `"${key}" ist bei ${id} ungültig und wird ignoriert. ${word(reason)}`,
  'scene.retype-failed': ({ id, type, reason }, word) =>
    `${id} konnte nicht in ${RETYPE_TARGET_WORDS[type]} umgewandelt werden. ${word(reason)}`,
  'scene.in-object': ({ id, reason }, word) => `Objekt ${id}: ${word(reason)}`,
  'scene.table-cell-limit': ({ rows, columns, shownRows, shownColumns, maximum, ...table }) => {
    // The rest value table holds what is left after the counts are taken out and is handed on to
    // tableSubject. The flag settles gender for the whole message: Diagramm takes sein, Tabelle
    // takes ihr. A type other than chart gets the wording for tables.
    const isChart = table.type === 'chart';
    // Holds the end of the first sentence, after "hat". The total is rows times columns, so 100
    // rows of 30 columns count as 3000 cells, whatever number of them is shown.
    const cells = `${groupedNumber(rows * columns)} Zellen, kann aber höchstens ${groupedNumber(maximum)} haben`;
    // Fits after the genitive "seiner" or "ihrer", which is why a single row reads "ersten Zeile"
    // here but "erste Zeile" in allColumns.
    const rowsOfIt = shownRows === 1 ? 'ersten Zeile' : `ersten ${groupedNumber(shownRows)} Zeilen`;
    const someColumns = `Nur die ersten ${groupedNumber(shownColumns)} Spalten ${isChart ? 'seiner' : 'ihrer'} ${rowsOfIt} werden angezeigt.`;
    const its = isChart ? 'seine' : 'ihre';
    // Used when no column is cut, so it mentions rows alone. One row needs both a singular noun
    // and the singular verb "wird", hence two whole sentences instead of a swapped word.
    const allColumns =
      shownRows === 1
        ? `Nur ${its} erste Zeile wird angezeigt.`
        : `Nur ${its} ersten ${groupedNumber(shownRows)} Zeilen werden angezeigt.`;
    const advice = isChart
      ? 'Entferne Zeilen oder Spalten, um das ganze Diagramm anzuzeigen.'
      : 'Lösche Zeilen oder Spalten, um die ganze Tabelle anzuzeigen.';
    // Columns are mentioned only if some are left out. With 30 columns, shownColumns 20 and
    // shownRows 1, the test 20 < 30 picks "Nur die ersten 20 Spalten ihrer ersten Zeile werden
    // angezeigt." With shownColumns 30 the sentence about rows is used.
    return `${tableSubject(table)} hat ${cells}. ${shownColumns < columns ? someColumns : allColumns} ${advice}`;
  },
  'scene.area-point-limit': ({ series, shownSeries, ...chart }) =>
    `${tableSubject({ ...chart, type: 'chart' })} zeigt nur die ersten ${groupedNumber(shownSeries)} von ${groupedNumber(series)} Datenreihen, weil sie an zu vielen Stellen die Null kreuzen. Entferne Spalten, um das ganze Diagramm anzuzeigen.`,
  'scene.chart-cell-no-value': ({ words, row, column, others, example, ...chart }) => {
    // Here words is the text of the cell, not the platform's words. Setting type after the spread
    // makes tableSubject see a chart whatever type the remaining values carry.
    const cell = `${tableSubject({ ...chart, type: 'chart' })} kann "${words}" in Zeile ${groupedNumber(row)}, Spalte ${groupedNumber(column)} nicht als Zahl verwenden.`;
    // Counts the further cells beyond the one quoted. The leading space belongs to the fragment,
    // so leaving the fragment out leaves no double space. It is built for zero too, but then
    // dropped below.
    const alike =
      others === 1
        ? ' Eine weitere Zelle hat dasselbe Problem.'
        : ` ${groupedNumber(others)} weitere Zellen haben dasselbe Problem.`;
    // A given example shows how to write the number. Without one, or with an empty one, the advice
    // explains the Markdown form, where a point comes before the decimals even though German text
    // uses a comma.
    const advice = example
      ? `Schreibe die Zahl wie ${example}.`
      : 'Schreibe Zahlen im Markdown mit einem Punkt vor den Dezimalstellen und ohne Trennzeichen zwischen den Tausendern, wie in 1500.3.';
    // With others at 0 the cell sentence is followed directly by the advice. With 1 or more, the
    // sentence about the other cells goes between them.
    return `${cell}${others > 0 ? alike : ''} ${advice}`;
  },
  'scene.chart-cell-scale': ({ words, row, column, other, ...chart }) =>
    `${tableSubject({ ...chart, type: 'chart' })} zeichnet "${words}" in Zeile ${groupedNumber(row)}, Spalte ${groupedNumber(column)} im selben Maßstab wie "${other}". Schreibe alle Zahlen auf dieselbe Art und in derselben Einheit.`,
  'scene.chart-without-numbers': (chart) =>
    `${tableSubject({ ...chart, type: 'chart' })} hat keine Zahlen. Trage sie in seine Daten ein.`,
  'scene.chart-cell-loss': ({ words, row, column, ...chart }) =>
    `${tableSubject({ ...chart, type: 'chart' })} hat kein Stück für "${words}" in Zeile ${groupedNumber(row)}, Spalte ${groupedNumber(column)}, weil ein Stück keinen Verlust zeigen kann. Wähle eine andere Art von Diagramm, um ihn zu zeigen.`,
  'scene.effect-size-limit': ({ place, id, step, effect, value, maximum }) => {
    // An effect other than blur is described as a shadow, both in the subject and in the advice.
    const isBlur = effect === 'blur';
    // Everything after "des" is in the genitive. A missing or empty id falls back to the
    // background picture even if place says something else, so the sentence never prints an
    // undefined id.
    const thing = `${isBlur ? 'die Unschärfe' : 'die Größe des Schattens'} des ${place === 'background' || !id ? 'Hintergrundbilds' : `Objekts ${id}`}`;
    // The verb comes first because "Bei dieser Foliengröße" already fills the opening position of
    // the German sentence. Blur on object a with place step, step 2 and value 80 gives "ist die
    // Unschärfe des Objekts a in Schritt 2 auf 80 gesetzt". The step is named only when place is
    // step and a step was passed.
    const state =
      place === 'start'
        ? `hat ${thing} einen Anfangswert von ${measure(value)}`
        : `ist ${thing}${place === 'step' && step ? ` in Schritt ${step}` : ''} auf ${measure(value)} gesetzt`;
    const advice = isBlur
      ? 'Verringere die Unschärfe oder vergrößere die Folie.'
      : 'Verkleinere den Schatten oder vergrößere die Folie.';
    // "wird aber" has no subject of its own and borrows the one inside state, so both forms of
    // state must keep the blur or shadow size as their singular subject.
    return `Bei dieser Foliengröße ${state}, wird aber mit ${measure(maximum)} gezeichnet. ${advice}`;
  },
  'scene.not-on-slide': ({ id }) => `${id} ist kein Objekt auf dieser Folie.`,
  'scene.object-count-limit': ({ limit }) =>
    `Eine Folie hat Platz für ${groupedNumber(limit)} Objekte aus Wiederholern und Diagrammen. Diese Änderung würde mehr brauchen.`,
  'scene.object-count-left-out': ({ id, limit }) =>
    `Das Objekt ${id} erstellt keine Kopien, weil eine Folie nur Platz für ${groupedNumber(limit)} Objekte aus Wiederholern und Diagrammen hat. Erstelle auf dieser Folie weniger Kopien.`,
  'scene.own-collision': ({ id }) =>
    `Das Objekt "${id}" der Folie wird nicht gezeichnet, weil ein geerbtes Objekt dieselbe ID hat.`,
  'scene.text-mask': ({ id }) =>
    `Die Form ${id} kann keine Maske sein, weil sie Text hat. Eine Maske ist ein Pfad oder eine Form ohne Text.`,
  'scene.root-mask': ({ id }) =>
    `${id} beschneidet nichts, weil das Objekt in keiner Gruppe liegt. Eine Maske beschneidet die Objekte, die in ihrer Gruppe nach ihr kommen.`,
  'scene.text-block-missing': ({ id, slide }) =>
    `Die .md-Datei hat keine Wörter für ${id} auf Folie ${slide}. Das Objekt zeigt keine Wörter.`,
  'scene.text-block-theme': ({ id, slide }) =>
    `Der Textblock ${id} auf Folie ${slide} nennt ein Objekt, das die eigenen Wörter des Themas zeigt. Bearbeite sie im Layout oder Master.`,
  'scene.text-block-unbound': ({ id, slide, placeholders }) => {
    const ignored = `Der Textblock "${id}" nennt kein Textobjekt auf Folie ${slide}. Der Block bleibt erhalten, wird aber ignoriert.`;
    // Stops before the placeholder sentence, which would otherwise end in an empty list.
    if (placeholders.length === 0) return ignored;
    // Noun and verb change together with the number of placeholders: "Der Platzhalter … ist" for
    // one, "Die Platzhalter … sind" for more.
    return `${ignored} ${placeholders.length === 1 ? 'Der Platzhalter des Layouts ist' : 'Die Platzhalter des Layouts sind'} ${list(placeholders)}.`;
  },
  'scene.text-in-default-box': ({ id, layout, placeholders }) => {
    // Joins the placeholders with "oder", since the words go under one of them. With no
    // placeholder to offer, the advice is to make a text object with a new ID. Both versions start
    // with "Verschiebe sie", where "sie" means the words named in the sentence before.
    const advice =
      placeholders.length > 0
        ? `Verschiebe sie unter den leeren Platzhalter ${list(placeholders, 'disjunction')}.`
        : 'Verschiebe sie unter eine neue ID und füge im velc-Teil der Folie ein Textobjekt mit dieser ID hinzu.';
    return `Die Wörter unter "${id}" erscheinen im Standard-Textfeld des Masters, weil das Layout "${layout}" keinen Textplatzhalter "${id}" hat. ${advice}`;
  },
  'scene.group-order': () =>
    'Die Objekte einer Gruppe wurden in der Reihenfolge von hinten nach vorne zusammengerückt.',
  'scene.group-root': ({ id, reason, depth }) => {
    // Each ending starts with its verb, so it can follow "Das Objekt" and the id directly. The
    // depth value is read for the reason depth alone. A reason other than depth or cycle is
    // reported as an invalid parent, so a new reason needs its own branch here.
    const because =
      reason === 'depth'
        ? `liegt in mehr als ${groupedNumber(depth)} Gruppen`
        : reason === 'cycle'
          ? 'liegt in Gruppen, die einander enthalten'
          : 'hat ein ungültiges übergeordnetes Objekt';
    return `Das Objekt ${id} ${because}. VelMora platziert es außerhalb aller Gruppen.`;
  },
  'scene.order-unknown': ({ id, kind }) =>
    `"${id}" in "objects" wird ignoriert, weil es kein Objekt ${placeWords(kind)} ist.`,
  'scene.line-plane': ({ id, target, tilted }) => {
    // The endings are keyed by what tilts: the target, the line, or both with different groups.
    // Each stands after "weil" and so puts its verb at the end of the clause. A new value of
    // tilted needs an entry here, because a missing key would print the word undefined.
    const because = {
      target: `sich ${target} mit einer Gruppe neigt, die Linie aber nicht`,
      line: `sie sich mit ihrer Gruppe neigt, ${target} aber nicht`,
      both: `sich die Linie und ${target} mit verschiedenen Gruppen neigen`,
    };
    return `Die Linie ${id} wird nicht gezeichnet, weil ${because[tilted]}.`;
  },
  'scene.line-target': ({ id, target, kind }) =>
    `Die Linie ${id} wird nicht gezeichnet, weil sie sich ${placeWords(kind)} nicht an ${target} heften kann.`,
  'scene.link-inactive': ({ reason }, word) => `${word(reason)} Der Link bleibt erhalten, ist aber inaktiv.`,
  'scene.link-slide-unknown': ({ slide }) =>
    `Die Folie "${slide}" gehört nicht zu dieser Präsentation. Der Link bleibt erhalten, ist aber inaktiv.`,
  'scene.text-motion': ({ id, property }) =>
    `Das Objekt ${id} hat keinen Text. Nur ein Textobjekt oder eine Form mit Text kann "${property}" haben.`,
  'scene.path-delivery': ({ id }) =>
    `Der Text ${id} läuft als eine Zeile auf einem Pfad. Seine „Abfolge“ kann nicht „Nach Absatz“ sein.`,
  'scene.path-extrusion': ({ id }) => `VelMora kann den Text ${id} nicht in 3D bauen, weil er auf einem Pfad läuft.`,
  'scene.picture-out-of-date': ({ id }) => `Das Bild ${id} ist nicht mehr aktuell. Rendere es in VelMora.`,
  'scene.picture-not-rendered': ({ id }) =>
    `Das Bild ${id} hat Code, aber noch keine Bilddatei. Rendere es in VelMora.`,
  'scene.picture-code-prompt-key': ({ id, key }) =>
    `Das Bild ${id} kann "${key}" nicht verwenden, weil es aus Code entsteht.`,
  'scene.picture-fingerprint-alone': ({ id }) =>
    `Das Bild ${id} kann "built-from" nicht verwenden, weil es keinen Code hat.`,
  'scene.picture-code-backslash': ({ id, commands }) =>
    `Im Code des Bilds ${id} ${pluralWord(commands.length, 'hat', 'haben')} ${quotedList(commands)} ${pluralWord(commands.length, 'seinen', 'jeweils ihren')} Backslash verloren. Wähle „Bearbeiten${words.ellipsis}“ im Tab „Medien“ und dann „Aktualisieren“.`,
  'scene.loops-misaligned': ({ ids }) =>
    `${SHOW_STOP_SENTENCE} Die Schleifen von ${list(ids)} passen nicht zusammen. Ändere den „Schleifenstart“ eines Schritts.`,
  'scene.loops-misaligned-followed': ({ ids, others = [] }) => {
    // Built once because the message names the same models twice, as what the camera follows and
    // as the place of the setting to change.
    const followed = list(ids);
    const isOne = ids.length === 1;
    // Two counts are matched separately: ids decides between "Seine Action passt" and "Ihre
    // Actions passen", others between "zur Schleife" and "zu den Schleifen". One followed model
    // and two others give "Seine Action passt nicht zu den Schleifen von", then the names. The
    // sentence is built even when others is empty, so list is then called with an empty array.
    const unfit = `${isOne ? 'Seine Action passt' : 'Ihre Actions passen'} nicht ${others.length === 1 ? 'zur Schleife' : 'zu den Schleifen'} von ${list(others)}.`;
    const endless = `${isOne ? 'Die Länge seiner Action lässt' : 'Die Längen ihrer Actions lassen'} sich nicht als Schleife spielen.`;
    // An empty or omitted others means no other loop clashes, so the length of the Action itself
    // is given as the cause.
    return `${SHOW_STOP_SENTENCE} Die Kamera folgt ${followed}. ${others.length === 0 ? endless : unfit} Ändere die „Clipskalierung“ von ${followed}.`;
  },
  'scene.travel-in-loop': ({ ids }) => {
    const isOne = ids.length === 1;
    // The verb opens the fragment and has to agree with the list of ids put before it, so the
    // singular and plural versions are written out whole.
    const action = isOne
      ? 'spielt eine Action, deren Geschwindigkeit dem Weg folgt, den das Modell zurücklegt'
      : 'spielen Actions, deren Geschwindigkeit dem Weg folgt, den das jeweilige Modell zurücklegt';
    // The ids are listed twice with different joining words: all of them play such an Action, but
    // a step matters as soon as its loop moves one of them, hence the disjunction.
    return `${SHOW_STOP_SENTENCE} ${list(ids)} ${action}. Leere den „Schleifenstart“ jedes Schritts, dessen Schleife ${list(ids, 'disjunction')} bewegt.`;
  },
  'scene.camera-spring-unsettled': () =>
    `${SHOW_STOP_SENTENCE} Die Feder der Kamera beruhigt sich zu langsam. Verkürze die „Reaktion“ der Feder.`,
  'layout.slide-gone': () => 'Die Folie gehört nicht mehr zur Präsentation.',
  'layout.own-background': () =>
    'Eine Folie mit eigenem Hintergrund kann kein Layout werden. Ein Layout verwendet den Hintergrund des Themas.',
  'layout.contrast': ({ id, ratio, required }) =>
    `Der Text in ${id} hat einen Kontrast von ${measure(ratio)}:1 und braucht ${measure(required)}:1.`,
  'layout.enlarged': ({ id, scale, poster }) =>
    `${poster ? 'Das Poster von' : 'Das Bild'} ${id} wird mit ${measure(scale)}× seiner Auflösung gezeigt.`,
  'layout.alt-text': ({ id, type }) =>
    `${ownEntry(ALT_TEXT_TYPE_WORDS, type) ?? 'Das 3D-Modell'} ${id} braucht Alternativtext.`,
  'layout.values-without-room': ({ id }) =>
    `Einige Werte in ${id} haben keinen Platz. Mach das Diagramm größer oder seinen Text kleiner.`,
  'layout.rows-without-room': ({ id }) =>
    `${id} hat zu viele Zeilen und verdeckt Text darunter. Lösche Zeilen oder verteile die Tabelle auf zwei Folien.`,
  'layout.right-to-left-path': ({ id }) =>
    `Über einen Ansichtslink zeigen Safari und alle Browser auf iPhone und iPad die von rechts nach links geschriebenen Buchstaben in ${id} in falscher Reihenfolge, weil der Text einem Pfad folgt.`,
  'layout.text-direction': ({ id, direction }) =>
    direction === 'rtl'
      ? `Der Text in ${id} wird von rechts nach links geschrieben, aber seine „Textrichtung“ ist auf „Von links nach rechts“ gesetzt. Setze sie im Tab „Text“ auf „Von rechts nach links“.`
      : `Der Text in ${id} wird von links nach rechts geschrieben, aber seine „Textrichtung“ ist auf „Von rechts nach links“ gesetzt. Setze sie im Tab „Text“ auf „Von links nach rechts“.`,
  'link.destination': () => 'Ein Link braucht ein Ziel ohne Leer- und Steuerzeichen.',
  'link.slide-id': () => 'Ein Folienlink braucht die ID einer Folie wie "intro".',
  'link.webpage': () =>
    'Ein Link zu einer Webseite braucht eine vollständige URL, die mit http:// oder https:// beginnt.',
  'link.contact': () => 'Ein E-Mail- oder Telefonlink braucht ein Ziel.',
  'link.protocol': () => 'Unterstützte Ziele sind http, https, mailto, tel und slide.',
  'link.scheme': () =>
    'Ein Link braucht "slide:" und die ID einer Folie wie "slide:intro" oder eine vollständige URL wie "https://example.com".',
  'link.url': () => 'Das Ziel des Links ist keine gültige URL.',
  'repeater.shape-text': ({ id }) => `Ein Wiederholer kann die Form ${id} nicht kopieren, weil sie Text hat.`,
  'repeater.type': ({ type, id }) =>
    `Ein Wiederholer kann ${id} (${type}) nicht kopieren. Er kopiert nur Pfade, Formen, Symbole, Bilder, Gruppen und Diagramme.`,
  'repeater.line-outside': ({ id, target }) =>
    `${id} ist an ${target} außerhalb der Gruppe geheftet. Eine Linie in einer wiederholten Gruppe kann nur an Objekte darin geheftet sein.`,
  'repeater.member': ({ id, type }) => {
    // Both versions end with the subject of the sentence completed below: "Eine wiederholte
    // Gruppe" or "Sie". A shape is singled out because shapes are allowed in a repeated group and
    // its text is the obstacle. For other types the type itself is named as the problem.
    const problem =
      type === 'shape'
        ? `Die Form ${id} hat Text. Eine wiederholte Gruppe`
        : `Eine wiederholte Gruppe kann ${id} (${type}) nicht enthalten. Sie`;
    return `${problem} kann nur Pfade, Formen ohne Text, Symbole, Bilder, Linien, Gruppen und Diagramme enthalten.`;
  },
});

/**
 * The phrases are in the accusative, as "umgewandelt in" requires. Standing below sceneMessages is
 * fine because the constant is read when a message is built, after this module has finished
 * loading.
 */
const RETYPE_TARGET_WORDS = { image: 'ein Bild', video: 'ein Video', chart: 'ein Diagramm', table: 'eine Tabelle' };

/**
 * Subjects for layout.alt-text, in the nominative. A type without an entry is called "Das
 * 3D-Modell" there, so another kind of object that needs alternative text must be added here or it
 * will be named as a model. The loose string key lets the lookup take types that have no entry.
 */
const ALT_TEXT_TYPE_WORDS: Readonly<Record<string, string>> = {
  image: 'Das Bild',
  video: 'Das Video',
  icon: 'Das Symbol',
  chart: 'Das Diagramm',
};
