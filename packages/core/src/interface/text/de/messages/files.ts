/**
 * Reading and writing the files of a presentation.
 */
import { ownEntry } from '../../../../base/data/plain-data.ts';
import type { PlatformWords } from '../../platform-words.ts';
import { quotedId } from '../../../../messages/any-message.ts';
import type { fileMessages as english } from '../../../../messages/english/files.ts';
import { capitalize, quotedKeyList } from '../../../../messages/english/words.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import { groupedNumber, pluralWord, quotedList, expectedValues } from '../phrases.ts';
import { platformVerbs } from '../platform-words.ts';
import { textBlockWords } from './words.ts';

/**
 * These nouns complete 'file.media-type', whose fixed wording "eine unterstützte … sein" is
 * feminine singular. Each noun here, and the fallback 'Datei' at the point of use, therefore has
 * to be feminine, or the article and the adjective ending in that message would be wrong. With
 * type "video", at "objects.clip.file" and file "clip.txt", the message reads: "objects.clip.file"
 * muss eine unterstützte Videodatei sein, nicht "clip.txt". A type without an entry is still
 * reported, only with the general word.
 */
const MEDIA_FILE_WORDS = { image: 'Bilddatei', video: 'Videodatei', audio: 'Audiodatei' };

/**
 * Each value is a whole subject with its demonstrative, because German gender changes that word:
 * "Diese Präsentation", "Dieses Layout", "Dieser Master". The phrases start with a capital since
 * they open a sentence, and they stay singular to agree with the verb "verwendet" that follows
 * them. The keys are matched as exact strings, so 'styles file' and 'theme package' need their
 * space, and a kind spelled in another way gets the general phrase from newerSubject instead.
 */
const NEWER_FILE_WORDS = {
  presentation: 'Diese Präsentation',
  layout: 'Dieses Layout',
  master: 'Dieser Master',
  'styles file': 'Diese Stildatei',
  'theme package': 'Dieses Themenpaket',
};

/**
 * Supplies the opening words of 'file.newer-minor-content' and 'file.newer-format', so that both
 * name a kind of file in the same way. The parameter is a plain string, not a union of the table's
 * keys, so the compiler does not report a kind that has no entry, and the fallback below has to
 * cover it. For kind "layout", declared "3.0" and readable "2.1", 'file.newer-format' begins:
 * Dieses Layout verwendet das Format "3.0". Diese Version von VelMora liest das Format 2.1.
 */
function newerSubject(kind: string): string {
  // The fallback applies when the lookup gives null or undefined. It has the same form as the
  // table's entries, a capitalized singular subject, so it fits before "verwendet" without any
  // change to the calling messages. A new kind of file thus yields a correct if less specific
  // sentence until it gets its own entry in NEWER_FILE_WORDS.
  return ownEntry(NEWER_FILE_WORDS, kind) ?? 'Diese Datei';
}

/**
 * Builds the German file messages around one platform's words, which the closures read for save
 * verbs, the ellipsis and the computer's name. The return type takes its keys from the English
 * messages, so a missing or extra key here fails to compile. Messages that wrap others receive
 * "word", which turns a nested reason into text. 'file.reasons' hands it straight to map, so it
 * also gets an index and the array and must ignore them. Where "at" can be empty, the location
 * prefix is dropped. In 'file.light-type', "words" is the message's own list and hides the
 * platform words.
 */
export const fileMessages = (words: PlatformWords): Pick<MessageCatalogue, keyof typeof english> => ({
  'file.read-only': ({ file }) => `${file} ist schreibgeschützt. Hebe den Schreibschutz auf und versuche es erneut.`,
  'file.changed-while-copied': ({ file }) => `„${file}“ hat sich beim Kopieren geändert. Versuche es erneut.`,
  'file.file-location': ({ file }) => `"${file}" muss eine Datei im Ordner media oder generated der Präsentation sein.`,
  'file.type': () => '"type" muss "presentation" sein.',
  'file.slide-map': () => '"slides" muss ein Datensatz sein, in dem jede Folie unter ihrer ID steht.',
  'file.slide-id': ({ id }) => `Um eine Folie zu kennzeichnen, muss "${id}" eine ID wie "title-card" sein.`,
  'file.layout-key': ({ at }) => `"${at}.layout" muss ein Layoutschlüssel sein.`,
  'file.comments-object': () => '"comments" muss ein Datensatz sein.',
  'file.steps-array': ({ at }) => `"${at}" muss eine Liste von Schritten sein.`,
  'file.object-id': ({ id }) => `Um ein Objekt zu kennzeichnen, muss "${id}" eine ID wie "title-card" sein.`,
  'file.override-type': ({ at }) =>
    `"${at}" ändert ein geerbtes Objekt und kann ihm keinen Typ geben. Neue Objekte gehören unter "objects".`,
  'file.override-fill': ({ at }) =>
    `"${at}" kann nicht sowohl "file" als auch "type" haben. Entferne "type", um die Datei zu zeigen, oder "file", um ein Diagramm oder eine Tabelle zu zeigen.`,
  'file.override-fill-type': ({ at }) =>
    `In "${at}" muss "type" "chart" oder "table" sein. Um ein Bild oder ein Video zu zeigen, entferne "type" und verwende "file".`,
  'file.objects-array': ({ at }) => `"${at}" muss eine Liste von Objekten sein, die hinterste zuerst.`,
  'file.uninherited-order-id': ({ at, id }) => `"${at}" nennt "${id}", aber hier wird kein Objekt geerbt.`,
  'file.object-entry': ({ at }) => `"${at}" muss der Datensatz eines Objekts oder die ID eines geerbten Objekts sein.`,
  'file.object-repeated': ({ id, at }) => `Das Objekt "${id}" kommt in "${at}" mehrmals vor.`,
  'file.object-owned-and-overridden': ({ id }) =>
    `Das Objekt "${id}" steht sowohl unter "overrides" als auch unter "objects".`,
  'file.inherited-change': () => 'Änderungen an einem geerbten Objekt gehören unter "overrides".',
  'file.own-camera': () =>
    'Eine Folie kann kein "type": "camera" haben. Ändere die Kamera des Masters unter "overrides" der Folie.',
  'file.own-world': () =>
    'Eine Folie kann kein "type": "world" haben. Ändere die Welt des Masters unter "overrides" der Folie.',
  'file.generation-in-theme': ({ id }) =>
    `Das Objekt ${id} hält fest, wie sein Bild entstanden ist. Ein Thema kann nur das fertige Bild haben.`,
  'file.text-model-in-theme': ({ id }) =>
    `Das Objekt ${id} hat ein 3D-Modell seines Texts. Nur Text auf einer Folie kann eines haben.`,
  'file.placeholder-boolean': ({ at }) => `"${at}.placeholder" muss true oder false sein.`,
  'file.placeholder-layout': ({ at }) => `"${at}.placeholder-layout" muss ein Layoutschlüssel sein.`,
  'file.theme-path': ({ at }) =>
    `"${at}" muss ein nicht ausgeblendeter Dateipfad im Ordner des Themas sein, aber weder manifest.json noch etwas im Ordner previews oder example.`,
  'file.master-placeholder': ({ id }) => `Das Objekt ${id} ist ein Platzhalter. Nur ein Layout kann Platzhalter haben.`,
  'file.placeholder-type': ({ id }) =>
    `Das Objekt ${id} ist ein Platzhalter. Es muss ein Text, ein Bild, ein Video, ein Diagramm oder eine Tabelle sein.`,
  'file.placeholder-single-file': ({ at }) =>
    `"${at}.file" ist das Beispiel eines Platzhalters. Es muss eine einzelne Datei sein.`,
  'file.id-mismatch': () => 'Der Wert "id" im Frontmatter der .md-Datei weicht von dem in der .velc-Datei ab.',
  'file.slide-marker-repeated': ({ id }) => `Die .md-Datei hat mehr als eine Marke für die Folie "${id}".`,
  'file.slide-missing': ({ id }) =>
    `Die .md-Datei hat eine Marke für die Folie "${id}", aber diese Folie steht nicht in der .velc-Datei.`,
  'file.slide-marker-missing': ({ id }) =>
    `Die .velc-Datei hat die Folie "${id}", aber die .md-Datei hat keine Marke dafür.`,
  'file.notes-repeated': ({ id }) => `Die .md-Datei hat mehr als einen Notizenblock für die Folie "${id}".`,
  'file.text-block-repeated': ({ object, slide }) =>
    `Die .md-Datei hat mehr als einen Block <!-- text: ${object} --> für die Folie "${slide}".`,
  'file.paragraph-id-repeated': ({ name, id }) =>
    `Ein Absatz im Textblock "${name}" wiederholt die ID "${id}" eines früheren Absatzes. Er wird als neuer Absatz gelesen.`,
  'file.paragraph-id-misspelled': ({ comment, name }) =>
    `"${comment}" im Textblock "${name}" wird als Anmerkung gelesen, nicht als Absatz-ID. Eine Absatz-ID steht am Ende der letzten Zeile des Absatzes, wie in <!-- id: k3x9a2 -->. Eine ID beginnt mit einem Kleinbuchstaben und besteht aus Kleinbuchstaben und Ziffern mit einzelnen Bindestrichen dazwischen.`,
  'file.paragraph-id-later': ({ id, name }) =>
    `Die ID "${id}" im Textblock "${name}" steht an einem späteren Absatz eines Listenpunkts. Dort kann kein Schritt sie nennen. Die ID eines Listenpunkts steht am Ende seines ersten Absatzes.`,
  'file.span-key-unknown': ({ block, name, key }) =>
    `Eine Textspanne (${textBlockWords(block, name)}) hat "${key}". VelMora ignoriert diesen Schlüssel, weil eine Textspanne nur "color", "font-weight" und "font-style" haben kann.`,
  'file.span-value-invalid': ({ block, name, key, value }) =>
    `Eine Textspanne (${textBlockWords(block, name)}) hat für "${key}" den Wert "${value}". VelMora ignoriert ihn. ${spanRule(key)}`,
  'file.span-key-repeated': ({ block, name, key }) =>
    `Eine Textspanne (${textBlockWords(block, name)}) hat "${key}" mehr als einmal. VelMora liest nur das erste.`,
  'file.media-type': ({ at, type, file }) =>
    `"${at}" muss eine unterstützte ${ownEntry(MEDIA_FILE_WORDS, type) ?? 'Datei'} sein, nicht "${file}".`,
  'file.media-file': ({ file }) =>
    `Die Datei "${file}" ist weder ein Bild noch ein Video, eine Audiodatei oder eine GLB-Datei.`,
  'file.media-required': ({ type }) => `Der Objekttyp ${type} braucht eine Datei.`,
  'file.key-drawn-without': ({ key, object }) => {
    // The cases need whole sentences instead of one template, because the object's noun, its
    // pronoun and the visible effect all change with the key. "Das Symbol" and "Das Video" take
    // "es", while "Die Form" takes "sie". For key "icon" and object "logo" the result is: Das
    // Symbol "logo" zeigt nichts, weil es kein "icon" hat. The texts describe what the viewer sees
    // without the key, so they have to change if the drawing of such objects does.
    if (key === 'icon') return `Das Symbol "${object}" zeigt nichts, weil es kein "icon" hat.`;
    // A video without a file is described as showing an empty picture, unlike the icon, which
    // shows nothing at all. The key "file" is taken to mean a video here, so the message would
    // name the wrong kind of object if it were raised for another type that can lack its file.
    if (key === 'file') return `Das Video "${object}" zeigt ein leeres Bild, weil es kein "file" hat.`;
    // Reached for each key other than "icon" and "file", without a test of its own. The sentence
    // speaks of "shape-type" whatever the key was, so a further key added to this message needs
    // its own branch above, or it would be explained as a shape drawn as a rectangle. The pronoun
    // is "sie" and the accusative "keinen" because "Form" is feminine and "shape-type" is treated
    // as masculine.
    return `Die Form "${object}" ist ein Rechteck, weil sie keinen "shape-type" hat.`;
  },
  'file.model-file-required': () => 'Ein Modell braucht eine GLB-Datei.',
  'file.model-file-type': ({ file }) => `Die Datei eines Modells muss eine GLB-Datei sein, nicht "${file}".`,
  'file.web-video-url': ({ at }) => `"${at}" muss die URL eines YouTube- oder Vimeo-Videos sein.`,
  'file.object-type': () =>
    'Der Objekttyp muss eins von "text", "table", "image", "video", "audio", "web-video", "shape", "path", "icon", "line", "group", "chart", "camera", "model", "light", "shadow-catcher", "floor" oder "world" sein.',
  'file.camera-elsewhere': ({ id }) => `Die ID einer Kamera muss "camera" sein, nicht "${id}".`,
  'file.camera-id-taken': ({ type }) => `Nur die Kamera kann die ID "camera" haben, kein Objekt vom Typ ${type}.`,
  'file.world-elsewhere': ({ id }) => `Die ID der Welt muss "world" sein, nicht "${id}".`,
  'file.world-id-taken': ({ type }) => `Nur die Welt kann die ID "world" haben, kein Objekt vom Typ ${type}.`,
  'file.parent-id': () => '"parent" muss die ID eines Objekts sein.',
  'file.3d-position': () => 'Ein Modell, ein Licht oder ein Schattenfänger braucht "position": { x, y, z }.',
  'file.floor-parent': () => 'Ein Boden kann kein übergeordnetes Objekt haben.',
  'file.floor-position': ({ at }) => `"${at}": Ein Boden bewegt sich nur nach oben und unten, entlang "y".`,
  'file.light-key': ({ at, key, type }) =>
    at
      ? `"${at}.${key}" ist kein Schlüssel für Lichter vom Typ ${type}.`
      : `"${key}" ist kein Schlüssel für Lichter vom Typ ${type}.`,
  'file.shape-key': ({ at, key, kind }) =>
    at
      ? `"${at}.${key}" ist kein Schlüssel für Formen vom Typ ${kind}.`
      : `"${key}" ist kein Schlüssel für Formen vom Typ ${kind}.`,
  'file.object-key': ({ at, key, type }) =>
    at
      ? `"${at}.${key}" ist kein Schlüssel für Objekte vom Typ ${type}.`
      : `"${key}" ist kein Schlüssel für Objekte vom Typ ${type}.`,
  'file.frame-height-auto-size': ({ at }) =>
    `"${at}" kann keine Höhe haben. Mit "auto-size" wächst die Höhe des Felds mit dem Text, außer das Feld hat einen "text-path".`,
  'file.frame-width-auto-size': ({ at }) =>
    `"${at}" kann keine Breite haben. Mit "auto-size" wächst die Breite des Felds mit dem Text, außer das Feld hat einen "text-path" oder eine "column-count" von 2 oder mehr.`,
  'file.frame-height-table': ({ at }) => `"${at}" kann keine Höhe haben. Die Zeilen einer Tabelle bestimmen ihre Höhe.`,
  'file.frame-width-table': ({ at }) =>
    `"${at}" kann keine Breite haben. Die Spalten einer Tabelle bestimmen ihre Breite.`,
  'file.light-intensity': ({ at, type }) =>
    `${at ? `"${at}": ` : ''}Ein Licht vom Typ ${type} braucht "intensity" in Watt.`,
  'file.3d-parent': () => '"parent" muss die ID eines Modells oder eines Lichts sein.',
  'file.parent-node-without-parent': () =>
    '"parent-node" braucht "parent". Es nennt einen Knoten des übergeordneten Objekts.',
  'file.boolean': ({ at }) => `"${at}" muss true oder false sein.`,
  'file.frontmatter-missing': () => 'Die .md-Datei muss mit YAML-Frontmatter beginnen.',
  'file.frontmatter-unclosed': () => 'Das Frontmatter der .md-Datei hat keine schließende Zeile mit ---.',
  'file.frontmatter-too-long': ({ limit }) =>
    `Das Frontmatter der .md-Datei kann höchstens ${groupedNumber(limit)} Zeichen lang sein.`,
  'file.frontmatter-fence-spaces': () =>
    'Das Frontmatter der .md-Datei hat eine Zeile mit ---, die mit Leerzeichen oder Tabulatoren endet. Entferne sie.',
  'file.frontmatter-carriage-returns': () =>
    `Das Frontmatter der .md-Datei hat eine Zeile, die nur mit einem Wagenrücklauf endet. ${capitalize(platformVerbs(words.mac).saveNow)} die Datei mit den Zeilenenden LF oder CRLF.`,
  'file.section-heading': ({ id }) =>
    `Der Abschnitt "${id}" braucht unter seiner Marke eine Überschriftzeile wie # Name.`,
  'file.section-heading-comment': ({ id, line }) =>
    `Der Abschnitt "${id}" hat einen Kommentar in seiner Überschriftzeile. Entferne ihn aus "${line}".`,
  'file.section-repeated': ({ id }) => `Der Abschnitt "${id}" kommt mehrmals vor.`,
  'file.marker-outside-slide': () =>
    'Eine Text- oder Notizenmarke steht nicht unter einer Folienmarke. Verschiebe sie unter die Folie, zu der sie gehört.',
  'file.slide-outside-section': ({ id }) =>
    `Die Folie "${id}" steht vor dem ersten Abschnitt. Sobald es Abschnitte gibt, muss jede Folie in einem stehen.`,
  'file.frontmatter-one-line': ({ key }) => `"${key}" im Frontmatter der .md-Datei muss in einer Zeile stehen.`,
  'file.frontmatter-twice': ({ key }) => `"${key}" kommt im Frontmatter der .md-Datei mehrmals vor.`,
  'file.frontmatter-escape': ({ key }) =>
    `"${key}" im Frontmatter der .md-Datei hat eine ungültige YAML-Escapesequenz.`,
  'file.frontmatter-form': ({ key }) =>
    `"${key}" im Frontmatter der .md-Datei muss in der Form "${key}: value" stehen.`,
  'file.frontmatter-plain': ({ key, quoted }) =>
    `Der Wert von "${key}" muss in Anführungszeichen stehen, wie in ${quoted}.`,
  'file.format-version': ({ at, readable }) => `"${at}" muss eine Version in Anführungszeichen wie "${readable}" sein.`,
  'file.newer-minor-content': ({ kind }) =>
    `${newerSubject(kind)} verwendet Funktionen aus einer neueren Version von VelMora. Sie bleiben, wie sie sind.`,
  'file.rounded-number': () =>
    'Einige Zahlen in dieser Präsentation haben mehr als sechs Dezimalstellen. VelMora rundet sie auf sechs.',
  'file.respelled-markdown': ({ written, rewritten }) =>
    `VelMora schreibt ${JSON.stringify(written)} im zurückgegebenen Teil als ${JSON.stringify(rewritten)}. Kopiere "old" der nächsten Änderung aus diesem Teil. Soll ein Satzzeichen als es selbst erscheinen, setze einen Backslash davor.`,
  'file.respelled-chart-number': ({ written, rewritten }) =>
    `VelMora schreibt ${JSON.stringify(written)} im zurückgegebenen Teil als ${JSON.stringify(rewritten)}. Kopiere "old" der nächsten Änderung aus diesem Teil. In den Zahlen eines Diagramms gruppiert ein Komma die Ziffern. Ein Punkt steht vor den Dezimalstellen.`,
  'file.issue-count-limit': ({ count }) =>
    `VelMora lässt ${pluralWord(count, 'ein weiteres Problem', `${groupedNumber(count)} weitere Probleme`)} weg.`,
  'file.uuid': ({ at }) => `"${at}" muss eine UUID in Kleinbuchstaben sein.`,
  'file.theme-key': ({ at }) =>
    `"${at}" muss ein Themenschlüssel wie "basic" sein. Der Schlüssel eines Themas ist der Name seines Ordners im Ordner themes der Präsentation.`,
  'file.scheme-name': ({ at }) => `"${at}" muss der Name eines Farbschemas sein.`,
  'file.file-path': ({ at }) => `"${at}" muss ein Dateipfad im Ordner der Präsentation oder des Themas sein.`,
  'file.marker-id': ({ marker, id }) => `In einer Marke vom Typ ${marker} muss "${id}" eine ID wie "title-card" sein.`,
  'file.marker-line-break': ({ marker }) => `Die Marke vom Typ ${marker} muss mit einem Zeilenumbruch enden.`,
  'file.marker-unsupported': ({ line }) =>
    `VelMora kann "${line}" nicht lesen, weil eine Marke in der .md-Datei keine schließende Marke braucht. Lösche die schließende Marke.`,
  'file.marker-invalid': ({ line }) =>
    `VelMora kann "${line}" nicht lesen, weil eine Marke in einer eigenen Zeile steht, in Kleinbuchstaben und in einer der Formen <!-- slide: intro -->, <!-- section: intro -->, <!-- text: intro --> oder <!-- notes -->. Berichtige die Marke.`,
  'file.code-block-unclosed': () =>
    'Alle Marken nach dieser Zeile gehören zum Code, weil der hier beginnende Codeblock nicht geschlossen ist. Schließe ihn vor der nächsten Marke.',
  'file.block-too-long': ({ limit }) =>
    `Der hier beginnende Block kann höchstens ${groupedNumber(limit)} Zeichen lang sein.`,
  'file.merge-conflict': () =>
    'Hier beginnt ein Merge-Konflikt. Behalte die Zeilen, die du brauchst, und lösche die Zeilen mit <<<<<<<, ======= und >>>>>>>.',
  'file.words-before-slide': () =>
    'Text vor der ersten Folienmarke gehört zu keiner Folie. Verschiebe ihn unter die Text- oder Notizenmarke einer Folie.',
  'file.words-outside-slide': () =>
    'Text außerhalb eines Folienblocks gehört zu keiner Folie. Verschiebe ihn unter die Text- oder Notizenmarke einer Folie.',
  'file.text-outside-blocks': ({ id }) => `Die Folie "${id}" hat Text außerhalb ihrer Text- und Notizenmarken.`,
  'file.record-keys': ({ at, unknown, missing }) => {
    // Collects up to two predicates that share the subject "at", unknown keys first and missing
    // keys second. Each condition spreads either a one-element array or an empty one, so a list
    // without entries adds no blank item that the join would turn into a stray "und". The unknown
    // clause picks its article and adjective by count: one key gives "den unbekannten Schlüssel",
    // two give "die unbekannten Schlüssel". The missing clause has no noun, so the same words
    // serve for one key or several.
    const problems = [
      ...(unknown.length > 0
        ? [
            `hat ${unknown.length === 1 ? 'den unbekannten Schlüssel' : 'die unbekannten Schlüssel'} ${quotedKeyList(unknown)}`,
          ]
        : []),
      ...(missing.length > 0 ? [`braucht noch ${quotedKeyList(missing)}`] : []),
    ];
    // With both kinds of problem, the two predicates are linked by "und"; with one, the join adds
    // nothing. For at "slides.intro", one unknown and two missing keys, the sentence runs:
    // "slides.intro" hat den unbekannten Schlüssel, then that key, then "und braucht noch" and the
    // two missing ones. The message expects at least one of the lists to have an entry, because
    // the verb comes from the clauses and the sentence would have none if both were empty.
    return `"${at}" ${problems.join(' und ')}.`;
  },
  'file.in-field': ({ at, reason }, word) => `${at ? `"${at}": ` : ''}${word(reason)}`,
  'file.in-file': ({ file, reason }, word) => `${file}: ${word(reason)}`,
  'file.newer-format': ({ kind, declared, readable }) =>
    `${newerSubject(kind)} verwendet das Format "${declared}". Diese Version von VelMora liest das Format ${readable}. Aktualisiere VelMora, um die Datei zu öffnen.`,
  'file.incomplete': ({ file }) => `${file} konnte nicht gelesen werden, weil die Datei leer oder unvollständig ist.`,
  'file.waiting-icloud': ({ file }) => `iCloud lädt ${file}${words.ellipsis}`,
  'file.not-downloaded': ({ file }) => `${file} ist noch nicht geladen. Versuche es danach erneut.`,
  'file.read-failed': ({ file }) => `${file} konnte nicht gelesen werden.`,
  'file.not-utf8': ({ file }) =>
    `${file} ist kein UTF-8-Text. ${capitalize(platformVerbs(words.mac).saveNow)} die Datei als UTF-8.`,
  'file.pair-read-failed': ({ file }) => `${file} oder die zugehörige .md-Datei konnte nicht gelesen werden.`,
  'file.pair-unreadable': () => 'Die Dateien der Präsentation konnten nicht gelesen werden.',
  'file.pair-changed': () => 'Die Dateien der Präsentation haben sich während der Prüfung geändert. Prüfe sie erneut.',
  'file.presentation-missing': ({ folder }) => `Warten auf presentation.velc in „${folder}“${words.ellipsis}`,
  'file.pair-file-missing': ({ folder, file }) => `„${folder}“ enthält keine Datei „${file}“.`,
  'file.presentation-renamed': ({ file, name }) => `Benenne „${file}“ in „${name}“ um.`,
  'file.duplicates': ({ files, name }) =>
    `Der Ordner enthält ${quotedList(files)}. Behalte eine davon und nenne sie „${name}“.`,
  'file.saved-version': ({ presentation }) =>
    `VelMora öffnet ${platformVerbs(words.mac).saved}e Versionen nur aus ihrer Präsentation. Öffne „${presentation}“ und wähle im Versionsverlauf eine Version.`,
  'file.nested-presentation': ({ presentation, outer }) =>
    `VelMora kann „${presentation}“ nicht öffnen, solange die Präsentation in „${outer}“ liegt. Verschiebe den Ordner „${presentation}“ aus „${outer}“ heraus und öffne ihn dann.`,
  'file.folder-missing': ({ folder }) => `„${folder}“ wurde nicht gefunden.`,
  'file.inside-presentation': ({ presentation }) =>
    `VelMora kann in „${presentation}“ keine Präsentation erstellen. Wähle einen Ordner außerhalb.`,
  'file.name-too-long': ({ name }) => `„${name}“ ist zu lang für den Namen eines Ordners. Wähle einen kürzeren.`,
  'file.location-not-folder': ({ location }) => `Am Ort der Präsentation liegt kein Ordner: ${location}`,
  'file.exists-in': ({ name, folder }) => `In ${folder} gibt es bereits eine Datei oder einen Ordner namens „${name}“.`,
  'file.unsupported-drive': ({ format }) =>
    `VelMora kann auf Laufwerken mit dem Format ${format} keine Präsentationen erstellen. Wähle einen Ordner auf ${words.thisComputer}.`,
  'file.unavailable': ({ state, kind, path, reason }, word) =>
    `${FILE_KIND_WORDS[kind]} „${path}“ ${state === 'missing' ? 'fehlt' : 'kann nicht gelesen werden'}.${reason ? ` ${word(reason)}` : ''}`,
  'file.linked': ({ path }) =>
    `VelMora kann „${path}“ nicht lesen, weil es ein Link ist. Ersetze den Link durch eine Kopie des Originals.`,
  'file.spelled-otherwise': ({ kind, path, listed }) =>
    `${FILE_KIND_WORDS[kind]} „${path}“ heißt auf dem Laufwerk „${listed}“. Auf Systemen, die Großschreibung und Akzente unterscheiden, fehlt die Datei. Gleiche die beiden Namen an.`,
  'file.model-too-large': ({ model }) => `Das 3D-Modell „${model}“ ist zu groß, um gezeigt zu werden.`,
  'file.model-extension': ({ model, extension }) =>
    `Das 3D-Modell „${model}“ kann nicht gezeigt werden, weil es die glTF-Erweiterung ${extension} verwendet. Exportiere das Modell ohne sie.`,
  'file.model-version': ({ model }) => `Das 3D-Modell „${model}“ ist keine glTF-2-Datei. Exportiere es als glTF 2.`,
  'file.fill-spelling': ({ at }) =>
    `"${at}" muss eine Farbe, "none" oder ein Verlauf sein, dessen Stopps ihre Farben nennen.`,
  'file.property-required': ({ at }) => `"${at}" ist erforderlich.`,
  'file.property-unknown': ({ at }) => `"${at}" ist kein Objektschlüssel.`,
  'file.motion-seed': ({ at }) => `"${at}.seed" gilt nur, wenn "${at}.order" "random" ist.`,
  'file.motion-delivery': ({ at }) => `"${at}.delivery" gilt nur, wenn "${at}.based-on" "paragraph" ist.`,
  'file.transition-delay': ({ at }) => `"${at}.delay" gilt nur, wenn "${at}.start" "automatically" ist.`,
  'file.motion-delivered': ({ at, key }) => `"${at}.${key}" gilt nicht, wenn "${at}.delivery" "by-paragraph" ist.`,
  'file.background-record': ({ at }) => `"${at}" muss der Datensatz eines Hintergrunds sein.`,
  'file.background-key': ({ at }) => `"${at}" ist kein Hintergrundschlüssel.`,
  'file.background-null': ({ at, key }) => `"${at}.${key}" kann nicht null sein.`,
  'file.background-image': ({ at }) =>
    `"${at}.image.file" muss eine Datei im Ordner media oder generated der Präsentation sein.`,
  'file.background-generation-in-theme': ({ at }) =>
    `"${at}" hält fest, wie das Hintergrundbild entstanden ist. Ein Thema kann nur das fertige Bild haben.`,
  'file.background-type': ({ at, file }) => `"${at}" muss eine unterstützte Bilddatei sein, nicht "${file}".`,
  'file.soundtrack-type': ({ at, file }) => `"${at}" muss eine unterstützte Audiodatei sein, nicht "${file}".`,
  'file.light-type': ({ at, words }) => `"${at}.light-type" muss ${expectedValues.oneOf(words.map(quotedId))} sein.`,
  'file.rotation-mode': ({ at }) => `"${at}.rotation-mode" muss "quaternion" sein oder fehlen.`,
  'file.transition-key': ({ at, key }) => `"${at}.${key}" gibt es nur für ${TRANSITION_KEY_WORDS[key]}.`,
  'file.constraint-list': ({ at }) => `"${at}" muss eine Liste von Bindungen sein.`,
  'file.constraint-repeated': ({ at, id }) => `"${at}": "${id}" ist bereits die ID einer anderen Bindung.`,
  'file.spelled': ({ at, spelling }) => `"${at}" muss "${spelling}" geschrieben werden.`,
  'file.parameter-spelled': ({ at, parameter, spelling }) =>
    `"${at}": "${parameter}" muss "${spelling}" geschrieben werden.`,
  'file.curve-name': ({ at, name }) =>
    `"${at}": "${name}" muss ein Objekt und einen Parameter wie "card.opacity" nennen.`,
  'file.repeat-loop': ({ at }) =>
    `"${at}" kann nicht "ping-pong" sein. Diese Schleife läuft nur vorwärts. Verwende "repeat".`,
  'file.trim-end': ({ at }) => `"${at}.end" muss nach dem Start liegen.`,
  'file.object-name-text': () => 'Der Name eines Objekts muss Text oder null sein.',
  'file.stable-id': ({ at }) => `"${at}" muss eine ID wie "title-card" sein.`,
  'file.line-bend': ({ limit }) => `"bend" muss eine Zahl innerhalb von ±${limit} sein.`,
  'file.quaternion': ({ at }) => `"${at}" muss im Quaternionmodus { w, x, y, z } sein.`,
  'file.quaternion-zero': ({ at }) =>
    `"${at}" kann nicht "w", "x", "y" und "z" alle auf 0 haben. Für keine Drehung setze "w" auf 1.`,
  'file.euler-w': ({ at }) =>
    `"${at}.w" gibt es nur im Quaternionmodus. Entferne es oder setze "rotation-mode" auf "quaternion".`,
  'file.reasons': ({ reasons }, word) => reasons.map(word).join(' '),
  'file.array': ({ at }) => `"${at}" muss eine Liste sein.`,
  'file.collaborator-value': ({ key }) =>
    `Ein Mitarbeitender hat "${key}" auf einen Wert gesetzt, den VelMora nicht lesen kann. Der Wert wird nicht ${platformVerbs(words.mac).saved}.`,
});

/** Which transitions a key is for. */
const TRANSITION_KEY_WORDS = {
  duration: 'einen Übergang, der spielt',
  interpolation: 'carry-over und scroll',
  match: 'carry-over',
  direction: 'push, scroll, move-in, reveal und wipe',
  color: 'fade-through-color',
};

/**
 * These phrases open 'file.unavailable' and 'file.spelled-otherwise', directly before the quoted
 * path. Kind "font" with path "brand.woff2" and state "missing" gives: Die Schrift „brand.woff2“
 * fehlt. The entry for "poster-frame" ends in "von", so the path after it reads as what the frame
 * belongs to, not as the frame's own name. Entries must be singular to suit "fehlt", "kann" and
 * "heißt". The lookup has no fallback, so a new kind needs an entry here. Being a const below
 * fileMessages, the table can be read only once the module has finished loading, which holds as
 * long as messages are formed later.
 */
const FILE_KIND_WORDS = {
  image: 'Das Bild',
  video: 'Das Video',
  audio: 'Die Audiodatei',
  poster: 'Das Poster',
  'poster-frame': 'Das Posterbild von',
  font: 'Die Schrift',
  model: 'Das 3D-Modell',
};

/**
 * Gives the last sentence of 'file.span-value-invalid', which has already named the span, the key
 * and the ignored value. It looks at the key alone and does not check the value, so its wording
 * has to be kept in step with what spans accept. The three rules match the three keys that
 * 'file.span-key-unknown' lists as possible, and a fourth key would need a change in both places.
 * For key "font-weight" and value "650", the message ends by saying that the value is ignored and
 * that the weight must be a multiple of 100 between 100 and 900.
 */
function spanRule(key: string): string {
  // Two spellings are named as valid, a colour role or a hex colour, so a writer whose value was
  // ignored learns that either will do. The key itself stays in English and in straight quotes
  // because it has to be typed that way in the file, whatever the language of the message.
  if (key === 'color') return '"color" muss eine Farbrolle oder eine Hexfarbe sein.';
  // Both conditions have to be stated, because a value can meet one and fail the other: 650 lies
  // in the range but is no multiple of 100, and 1000 is a multiple but lies above the range.
  // Together they leave the nine weights 100, 200 and so on up to 900, with both ends included.
  if (key === 'font-weight') return '"font-weight" muss ein Vielfaches von 100 zwischen 100 und 900 sein.';
  // Serves "font-style" and also whatever key the tests above did not catch, so a new span key
  // needs its own branch before this line. The second sentence is there for a writer who tried a
  // value such as "italic": the style key takes only "normal", and slanted words are marked in the
  // text itself with asterisks. Without that hint the message would refuse the value and leave the
  // writer with no way to get italics.
  return '"font-style" muss "normal" sein. Kursive Wörter stehen zwischen Sternchen.';
}
