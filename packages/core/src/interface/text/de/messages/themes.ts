/**
 * Themes, their files and their fonts.
 */
import type { PlatformWords } from '../../platform-words.ts';
import type { themeMessages as english } from '../../../../messages/english/themes.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import { list, groupedNumber } from '../phrases.ts';

/**
 * Builds the German sentences for problems with themes, masters, layouts and fonts, keyed by
 * message id. The return type takes its keys from the English catalogue, so a key missing here
 * fails to type-check. It is a function because two sentences need the platform's words for this
 * computer and its ellipsis. An entry receives its values as one object; where a reason is nested,
 * the second parameter, word, turns that into a sentence. An optional reason brings its own
 * leading space, so leaving it out leaves no gap at the end. In themes.unstable, 1 attempt gives
 * "einem Leseversuch" and 3 give "3 Leseversuchen".
 */
export const themeMessages = (words: PlatformWords): Pick<MessageCatalogue, keyof typeof english> => ({
  'theme.invalid-font-role': ({ role }) => `"${role}" ist keine Schriftrolle.`,
  'theme.font-source-owned-by-app': ({ family }) =>
    `Nur die VelMora-App kann ${family} von ${words.thisComputer} einbetten.`,
  'theme.font-files-required': ({ family }) =>
    `${family} gehört nicht zu den Schriften, die VelMora mitbringt. Bette die Schriftdateien in das Thema ein, um sie zu verwenden.`,
  'theme.invalid-color-role': ({ role }) => `"${role}" ist keine Farbrolle.`,
  'theme.master-scheme-missing': ({ scheme }) => `Dieser Master hat kein Farbschema "${scheme}".`,
  'theme.invalid-text-mark': ({ mark }) => `"${mark}" ist keine Textauszeichnung.`,
  'theme.invalid-mark-property': ({ property }) => `"${property}" ist kein Schlüssel einer Auszeichnung.`,
  'theme.invalid-text-style-property': ({ property }) => `"${property}" ist kein Schlüssel eines Textstils.`,
  'theme.unknown-master-setting': ({ type }) => `"${type}" ist keine Einstellung des Masters.`,
  'theme.unknown-layout-setting': ({ type }) => `"${type}" ist keine Einstellung eines Layouts.`,
  'theme.layout-own-object-missing': ({ id }) => `Das Layout hat kein eigenes Objekt "${id}".`,
  'theme.scheme-missing': ({ scheme }) => `Das Thema hat kein Farbschema "${scheme}".`,
  'theme.placeholder-type': () =>
    'Nur ein Textfeld, ein Bild, ein Video, ein Diagramm oder eine Tabelle kann zum Platzhalter werden.',
  'theme.placeholder-sample-replace': () =>
    `Um das Bild oder Video eines Platzhalters zu ändern, wähle „Ersetzen${words.ellipsis}“.`,
  'theme.not-own-picture': ({ id }) => `Das Thema hat kein eigenes Bild oder Video "${id}".`,
  'theme.picture-location': () => 'Gestaltungselemente müssen Bild- oder Videodateien im Ordner des Themas sein.',
  'theme.layout-scheme-undefined': ({ layout, scheme }) =>
    `Das Layout "${layout}" verwendet das Farbschema "${scheme}". Der Master hat kein solches Farbschema.`,
  'theme.install-inside-destination': () => 'Ein Thema kann nicht aus dem Ordner hinzugefügt werden, in den es kommt.',
  'theme.already-installed': ({ name }) => `Diese Präsentation hat das Thema „${name}“ bereits.`,
  'theme.package-mismatch': ({ file }) =>
    `Die Dateien des Themas passen nicht zur „manifest.json“ seines Pakets. Die erste, die nicht passt, ist „${file}“.`,
  'theme.example-entry': ({ entry }) =>
    `„${entry}“ gehört nicht zur Beispielpräsentation eines Themas. Der Ordner „example“ kann nur die Dateien „presentation.velc“ und „slides.md“ sowie die Ordner „media“ und „generated“ enthalten.`,
  'theme.example-folder': () =>
    '„example“ ist eine Datei, kein Ordner. Der Ordner „example“ kann nur die Dateien „presentation.velc“ und „slides.md“ sowie die Ordner „media“ und „generated“ enthalten.',
  'theme.unlisted-folder': ({ folder }) =>
    `„${folder}“ enthält keine Datei, die „manifest.json“ aufführt. Ein Themenpaket kann nur „manifest.json“, die dort aufgeführten Dateien und die Ordner „previews“ und „example“ enthalten.`,
  'theme.previews-folder': () =>
    '„previews“ ist eine Datei, kein Ordner. Der Ordner „previews“ kann nur „cover.jpg“ und einen Ordner „slides“ mit „1.jpg“, „2.jpg“ und so weiter enthalten.',
  'theme.invalid-preview': ({ entry }) =>
    `„${entry}“ gehört nicht zu den Vorschaubildern eines Themas. Der Ordner „previews“ kann nur „cover.jpg“ und einen Ordner „slides“ mit „1.jpg“, „2.jpg“ und so weiter enthalten.`,
  'theme.reserved-name': ({ entry, name }) =>
    `Ein Themenpaket kann „${entry}“ nicht enthalten, weil das eine andere Schreibweise von „${name}“ ist. Benenne es um.`,
  'theme.path-too-long': ({ entry }) =>
    `Der Pfad von „${entry}“ ist zu lang. Verwende kürzere Namen oder weniger Ordner.`,
  'theme.move-interrupted': ({ source, transaction }) =>
    `Beim unterbrochenen Verschieben eines Layouts ist ${source} in ${transaction} zurückgeblieben. Verschiebe es zurück oder lösche es.`,
  'theme.layout-missing': ({ layout }) => `Das Thema hat kein Layout "${layout}".`,
  'theme.layout-unread': ({ layout, reason }, word) =>
    `VelMora kann das Layout "${layout}" nicht lesen.${reason ? ` ${word(reason)}` : ''}`,
  'theme.layout-scheme-stale': ({ layout, scheme }) =>
    `Das Layout "${layout}" verwendet das Farbschema "${scheme}". Das Thema hat kein solches Farbschema. Bis es eines hat, zeigt die Folie das Farbschema „light“.`,
  'theme.scheme-stale': ({ scheme, shown }) =>
    `Das Thema hat kein Farbschema "${scheme}". Bis es eines hat, zeigt die Folie das Farbschema „${shown}“.`,
  'theme.layout-collision': ({ id }) =>
    `Das Objekt "${id}" wird nicht gezeichnet, weil ein Objekt des Masters dieselbe ID hat. Ändere das Objekt des Masters unter "overrides" des Layouts.`,
  'theme.layout-warning': ({ layout, reason }, word) => `Layout "${layout}": ${word(reason)}`,
  'theme-file.layout-key': ({ file, key }) => `${file}: "${key}" ist kein Layoutschlüssel.`,
  'theme-file.format-version': ({ file, readable }) =>
    `${file}: "velmora" muss eine Version in Anführungszeichen wie "${readable}" sein.`,
  'theme-file.type': ({ file, type }) => `${file}: "type" muss "${type}" sein.`,
  'theme-file.layout-camera': ({ file }) =>
    `${file}: Die Kamera gehört zum Master. Ein Layout ändert sie unter "overrides".`,
  'theme-file.layout-world': ({ file }) =>
    `${file}: Die Welt gehört zum Master. Ein Layout ändert sie unter "overrides".`,
  'theme-file.text-map': ({ file }) => `${file}: "text" muss den IDs von Objekten ihre Wörter zuordnen.`,
  'theme-file.text-object': ({ file, id }) =>
    `${file}: "text.${id}" nennt weder einen Text noch eine Tabelle, ein Diagramm oder eine Form dieser Datei.`,
  'theme-file.text-value': ({ file, id }) => `${file}: "text.${id}" muss aus Wörtern bestehen.`,
  'theme-file.layout-order': ({ at }) => `"${at}" muss Layoutschlüssel aufführen, jeden höchstens einmal.`,
  'theme-file.order-unknown': ({ name, at }) =>
    `"${name}" in "${at}" wird ignoriert, weil das Thema nichts mit diesem Namen hat.`,
  'theme-file.category-unknown': ({ at, category }) =>
    `"${at}" ist "${category}". VelMora hat keine solche Kategorie und führt das Thema unter „Sonstige“.`,
  'theme-file.file-scheme-undefined': ({ at, scheme }) =>
    `"${at}" nennt eine Datei für das Farbschema "${scheme}". Der Master hat kein solches Farbschema.`,
  'theme-file.file-missing': ({ missing, files }) =>
    `„${missing}“ fehlt im Ordner des Themas. Die Datei wird in ${list(files)} genannt.`,
  'theme-file.id-kept': () => '"id" kann nicht geändert werden. Stelle bitte den ursprünglichen Wert wieder her.',
  'themes.unstable': ({ path, attempts, reason }, word) =>
    `Der Themenordner ${path} hat sich bei ${attempts === 1 ? 'einem Leseversuch' : `${groupedNumber(attempts)} Leseversuchen`} immer wieder geändert.${reason ? ` ${word(reason)}` : ''}`,
  'themes.unread': ({ path, reason }, word) =>
    `Der Themenordner ${path} konnte nicht gelesen werden.${reason ? ` ${word(reason)}` : ''}`,
  'themes.unreadable': () => 'Das Thema konnte nicht gelesen werden.',
  'themes.arriving': () =>
    'Dateien für diese Präsentation sind noch unterwegs. Die Folien erscheinen, sobald die Dateien da sind.',
  'discovery.moves-uninspected': ({ path, reason }, word) =>
    `${path} konnte nicht auf unterbrochenes Verschieben von Layouts geprüft werden.${reason ? ` ${word(reason)}` : ''}`,
  'discovery.master-missing': ({ folder }) => `${folder}/ hat keine master.json, deren "type" "master" ist.`,
  'discovery.master-invalid': ({ path, reason }, word) =>
    `Der Master ${path} des Themas kann nicht gelesen werden.${reason ? ` ${word(reason)}` : ''}`,
  'discovery.format-marker': ({ readable }) =>
    `"velmora" muss eine Version in Anführungszeichen wie "${readable}" sein.`,
  'discovery.master-file': ({ path }) => `${path}: "type" muss "master" sein.`,
  'discovery.layout-file': ({ path }) => `${path}: "type" muss "layout" sein. Nur master.json kann "master" sein.`,
  'master.font-unused': ({ at }) => `"${at}" nennt eine Schriftfamilie, die keine Schriftrolle verwendet.`,
  'master.same-font-family': ({ at, first, second }) =>
    `"${at}": „${first}“ und „${second}“ gelten als dieselbe Schriftfamilie. Führe alle ihre Dateien unter einem der beiden Namen auf.`,
  'master.font-family': ({ at }) => `"${at}" muss der gültige Name einer einzelnen Schriftfamilie sein.`,
  'master.font-file': ({ at }) => `"${at}" muss eine eingebettete .eot-Schriftdatei nennen.`,
  'master.hex': ({ at }) => `"${at}" muss eine Hexfarbe sein.`,
  'master.scheme-required': ({ scheme }) =>
    `"schemes.${scheme}" fehlt. "schemes" des Masters braucht die Schlüssel "light" und "dark".`,
  'master.scheme-name': ({ scheme }) => `"schemes.${scheme}" hat einen ungültigen Namen für ein Farbschema.`,
  'master.role-name': ({ at }) => `"${at}" ist kein gültiger Rollenname.`,
  'master.none-role': ({ at }) => `"${at}.none": "none" kann keine Farbrolle sein. Es bedeutet keine Farbe.`,
  'master.brand-color-undefined': ({ at, name }) => `"${at}": Der Master hat keine Markenfarbe "${name}".`,
  'master.style-name': ({ name }) => `"text-styles.${name}" hat einen ungültigen Namen für einen Stil.`,
  'master.color': ({ at }) => `"${at}" muss eine Farbrolle oder eine Hexfarbe sein.`,
  'master.entry-name': ({ at }) => `"${at}" hat einen ungültigen Namen.`,
  'master.one-line': ({ at }) => `"${at}" muss nicht leerer Text in einer Zeile sein.`,
  'font.cut-short': () => 'Die Schriftdatei ist unvollständig.',
  'font.not-opentype': () => 'Das ist keine OpenType-Schrift.',
  'font.table-cut-short': ({ table }) => `Die Tabelle ${table} der Schrift ist unvollständig.`,
  'font.collection-cut-short': () => 'Die Schriftsammlung ist unvollständig.',
  'font.no-such-face': () => 'Die Sammlung enthält keinen solchen Schriftschnitt.',
  'font.tables-missing': () => 'Der Schrift fehlen die Tabellen, die zum Einbetten nötig sind.',
  'font.embedded-cut-short': () => 'Die eingebettete Schrift ist unvollständig.',
  'font.not-embedded': () => 'Das ist keine eingebettete Schrift.',
  'font.compressed': () => 'VelMora kann keine komprimierten eingebetteten Schriften lesen.',
  'font.one-face': () => 'Eine Schriftdatei darf nur einen Schnitt enthalten.',
  'font.not-served': () => 'Diese Schriftdatei gehört nicht zu denen, die VelMora mitbringt.',
  'font.system-only': ({ family }) => `${family} ist nur für das System des Herstellers lizenziert.`,
  'font.view-and-print': ({ family }) => `${family} darf nur zum Ansehen und Drucken eingebettet werden.`,
  'font.bitmaps-only': ({ family }) => `${family} darf nur als Bitmap eingebettet werden.`,
  'font.restricted': ({ family }) => `${family} darf nicht eingebettet werden.`,
  'font.embedding-unknown': ({ family }) => `${family} gibt nicht an, ob die Schrift eingebettet werden darf.`,
});
