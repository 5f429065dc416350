/**
 * Kinds of text. Each phrase completes a sentence after "must be".
 */
import type { descriptionMessages as english } from '../../../../messages/english/descriptions.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';

/**
 * Supplies noun phrases that name an expected value, to be set into another message's sentence.
 * They are therefore in the nominative, start in lower case unless the first word is a noun, and
 * have no closing period. No entry takes details, so each function returns a constant. In the
 * fingerprint entries, <rule>, <type> and <hex> are literal text shown to the reader, not slots
 * that get filled. The backslash before ud800 is doubled so that the reader sees the escape
 * written out; a single one would put a lone surrogate into the text itself.
 */
export const descriptionMessages: Pick<MessageCatalogue, keyof typeof english> = {
  'describe.color': () => 'eine Farbrolle oder eine Hexfarbe',
  'describe.hex-color': () => 'eine Hexfarbe wie "#E85D3F"',
  'describe.opaque-color': () => 'eine Farbrolle oder eine Hexfarbe ohne Alpha wie "#000000"',
  'describe.calendar-date': () => 'ein gültiges Kalenderdatum in der Form JJJJ-MM-TT wie "2026-03-14"',
  'describe.locale': () => 'ein Sprachkürzel wie "sv" oder "sv-SE"',
  'describe.utc-time': () => 'ein millisekundengenauer UTC-Zeitstempel wie "2026-10-17T19:30:00.000Z"',
  'describe.relative-file-path': () => 'ein Dateipfad im Ordner der Präsentation',
  'describe.prompt': () => 'Text ohne NUL-Zeichen',
  'describe.image-style': () => 'Text, der nicht leer ist und kein NUL-Zeichen enthält',
  'describe.image-style-or-none': () => 'Text, der nicht leer ist und kein NUL-Zeichen enthält, oder "none"',
  'describe.image-style-not-none': () =>
    'Text, der nicht leer ist, kein NUL-Zeichen enthält und nicht "none" lautet, auch nicht mit Leerraum drumherum',
  'describe.one-line': () => 'eine Zeile ohne Steuerzeichen und Zeilenumbrüche',
  'describe.path-data': () => 'SVG-Pfaddaten',
  'describe.text-model-fingerprint': () => 'velmora/text-model/<rule>:sha256:<hex>',
  'describe.picture-fingerprint': () => 'velmora/<type>/<rule>:sha256:<hex>',
  'describe.text-style-name': () => 'der Name eines Textstils',
  'describe.model-node-name': () => 'der Name eines Knotens des Modells',
  'describe.stable-id': () => 'eine ID wie "title-card"',
  'describe.object-id': () => 'die ID eines Objekts',
  'describe.sha256': () => '64 hexadezimale Ziffern in Kleinbuchstaben',
  'describe.format-version': () => 'eine Formatversion in Anführungszeichen wie "1.0"',
  'describe.theme-key': () => 'ein Themenschlüssel wie "basic"',
  'describe.theme-file-path': () =>
    'ein nicht ausgeblendeter Dateipfad im Ordner des Themas, aber weder manifest.json noch etwas im Ordner previews oder example',
  'describe.presentation-audio-file': () => 'eine Audiodatei im Ordner media oder generated der Präsentation',
  'describe.object-parameter': () => 'die ID eines Objekts, ein Punkt und ein Parameter wie "card.opacity"',
  'describe.constraint-id': () => 'eine ID wie "look"',
  'describe.guide-id': () => 'eine ID wie "guide-a1b2"',
  'describe.presentation-image': () => 'ein Bild im Ordner media oder generated der Präsentation',
  'describe.scheme-name': () => 'der Name eines Farbschemas',
  'describe.scheme-color': () => 'eine Hexfarbe wie "#E85D3F" oder eine Markenfarbe wie "{brand.colors.coral}"',
  'describe.brand-color-name': () => 'der Name einer Markenfarbe wie "coral"',
  'describe.step-id': () => 'eine ID wie "show-chart"',
  'describe.keyframe-id': () => 'die ID eines Keyframes wie "card-settles"',
  'describe.glb': () => 'der Pfad einer GLB-Datei relativ zum Ordner der Präsentation',
  'describe.supported-image': () =>
    'der Pfad zu einer unterstützten Bilddatei im Ordner media oder generated der Präsentation wie "media/photo.png"',
  'describe.theme-supported-image': () =>
    'der Pfad zu einer unterstützten Bilddatei im Ordner des Themas, aber nicht im Ordner previews oder example',
  'describe.icon-name': () => 'der Name eines mitgelieferten Lucide-Symbols',
  'describe.nonblank-line': () => 'eine Zeile, die nicht leer ist und keine Steuerzeichen enthält',
  'describe.comment-author-id': () =>
    '"local:" gefolgt von einer UUID in Kleinbuchstaben, "dropbox:" gefolgt von einer Dropbox-Account-ID, die mit "dbid:" beginnt, oder "microsoft:" gefolgt von einer Microsoft-Account-ID, die eine UUID in Kleinbuchstaben ist oder aus 16 hexadezimalen Ziffern in Kleinbuchstaben besteht',
  'describe.nonblank-text': () => 'Text, der nicht leer ist und kein NUL-Zeichen enthält',
  'describe.well-formed-text': () => 'Text ohne einzelne Surrogate wie \\ud800',
};
