/** How German messages name objects, tables, texts and places. */
import { quotedId } from '../../../../messages/any-message.ts';
import {
  type Place,
  type RescaledSubject,
  scaledNumberObject,
  type TableSubject,
} from '../../../../messages/english/words.ts';
import { groupedNumber } from '../phrases.ts';

/**
 * Supplies the German phrases that other messages embed for places, text blocks, tables, charts,
 * rescaled numbers and the camera or World. The functions return fragments without a closing full
 * stop, so the caller's sentence supplies the rest. Table and rescaled-number subjects share one
 * helper for the slide suffix, which keeps its spacing and number format the same in both.
 */
export const SHOW_STOP_SENTENCE = 'Beim Präsentieren stehen die 3D-Objekte der Folie bis zum nächsten Klick still.';

/**
 * The preposition and article belong to the phrase because they differ: "auf dieser" for a slide,
 * "auf diesem" for a layout, "im" for the master. A sentence that inserts one must not add its own
 * preposition.
 */
const PLACE_WORDS = { slide: 'auf dieser Folie', layout: 'auf diesem Layout', master: 'im Master' };

/**
 * Looks the phrase up directly with no fallback, so a new kind of place needs an entry in
 * PLACE_WORDS first.
 */
export function placeWords(place: Place): string {
  return PLACE_WORDS[place];
}

/**
 * For notes the name is taken as the slide's, since a slide has its notes under that name; for
 * other blocks it identifies the block itself. Both go through quotedId, so callers pass the bare
 * name.
 */
export function textBlockWords(block: string, name: string): string {
  return block === 'notes' ? `Notizenblock für die Folie ${quotedId(name)}` : `Textblock ${quotedId(name)}`;
}

/**
 * Starts a sentence, so the article is capitalised and in the nominative. A chart named "Umsatz"
 * on slide 3 gives "Das Diagramm „Umsatz“ auf Folie 3".
 */
export function tableSubject({ type, name, slide }: TableSubject): string {
  // Any type other than "chart" is worded as a table.
  const isChart = type === 'chart';
  // A name earns the definite article, because it singles the object out. Without one, or with an
  // empty one, the indefinite article is used: "Eine Tabelle".
  const subject = name
    ? `${isChart ? 'Das Diagramm' : 'Die Tabelle'} „${name}“`
    : isChart
      ? 'Ein Diagramm'
      : 'Eine Tabelle';
  // No space is added here because onSlide brings its own, or returns nothing when the slide is
  // unknown.
  return subject + onSlide(slide);
}

/**
 * Names a rescaled number by its key, then its object, then its slide, leaving out whichever of
 * the last two is not known.
 */
export function rescaledSubject(values: RescaledSubject): string {
  // A falsy result means there is no object to name, and the genitive "des Objekts" then
  // disappears with it.
  const object = scaledNumberObject(values);
  return `${values.key}${object ? ` des Objekts ${object}` : ''}${onSlide(values.slide)}`;
}

/**
 * Returns the suffix with its leading space, so callers append it directly to a subject.
 */
function onSlide(slide: string | number | undefined): string {
  // Catches undefined, an empty string and 0 alike, so slide numbers passed in must count from 1.
  if (!slide) return '';
  // A number is grouped the German way, while a string goes in unchanged because it may be a name
  // or already formatted.
  return ` auf Folie ${typeof slide === 'number' ? groupedNumber(slide) : slide}`;
}

/** The camera or the World, of which a slide has just one. Both are feminine. */
export function fixedObject(type: string): string {
  // Returns the noun without an article. Since both nouns are feminine, a caller can put one fixed
  // article or ending in front of either. Any type other than "camera" becomes "Welt".
  return type === 'camera' ? 'Kamera' : 'Welt';
}
