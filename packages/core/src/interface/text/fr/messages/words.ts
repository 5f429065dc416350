/** How French messages name objects, tables, texts and places. */
import { quotedId } from '../../../../messages/any-message.ts';
import {
  type Place,
  type RescaledSubject,
  scaledNumberObject,
  type TableSubject,
} from '../../../../messages/english/words.ts';
import { labelInSentence } from '../../phrases.ts';
import { quote } from '../phrases.ts';

/**
 * Supplies the French phrases that message catalogues insert into their sentences, so that
 * articles, prepositions and slide references are worded in one place. Some helpers return
 * fragments that need words before them, while tableSubject and rescaledSubject return capitalised
 * openings that belong at the start of a sentence. Both of those end with onSlide, which adds
 * nothing when no slide is known. No state is shared, and each result depends only on the
 * arguments.
 */
export const SHOW_STOP_SENTENCE =
  'Pendant la lecture, les objets 3D de la diapositive s’immobilisent jusqu’au clic suivant.';

/**
 * Indexing by Place type-checks only while each place has an entry, so a new place needs a phrase
 * both here and in OF_PLACE_WORDS.
 */
const PLACE_WORDS = { slide: 'sur cette diapositive', layout: 'sur cette disposition', master: 'sur le maître' };
/**
 * Whole phrases are stored because "de" and "le" contract: the master needs "du maître", which
 * joining "de" to a noun phrase would not give.
 */
const OF_PLACE_WORDS = { slide: 'de cette diapositive', layout: 'de cette disposition', master: 'du maître' };

/**
 * Answers where something is, as in "sur le maître"; the phrase starts in lower case and so
 * belongs inside a sentence.
 */
export function placeWords(place: Place): string {
  return PLACE_WORDS[place];
}

/**
 * Answers what something belongs to, as in "de cette disposition", so it must follow a noun.
 */
export function ofPlaceWords(place: Place): string {
  return OF_PLACE_WORDS[place];
}

/** After an article that the sentence brings: "Un passage du bloc de texte". */
export function textBlockWords(block: string, name: string): string {
  // Only the exact value 'notes' gives the wording for notes; any other block is called a text
  // block. Both nouns are masculine, so one article in the calling sentence fits either.
  return `${block === 'notes' ? 'bloc de notes pour la diapositive' : 'bloc de texte'} ${quotedId(name)}`;
}

/**
 * Names a table or chart as the subject of a sentence. A name brings the definite article and an
 * absent one the indefinite: a chart on slide 3 gives "Un graphique sur la diapositive 3", and
 * with a name "Le graphique", the quoted name, then the same ending.
 */
export function tableSubject({ type, name, slide }: TableSubject): string {
  // Any type other than 'chart', including an absent one, is worded as a table.
  const isChart = type === 'chart';
  // An empty name counts as no name, which avoids a pair of quotation marks with nothing between
  // them.
  const subject = name
    ? `${isChart ? 'Le graphique' : 'Le tableau'} ${quote(name)}`
    : isChart
      ? 'Un graphique'
      : 'Un tableau';
  // No space is added here because onSlide brings its own, so the subject has no trailing space
  // when the slide is unknown.
  return subject + onSlide(slide);
}

/**
 * Names a rescaled value by its key, then by its object and slide when these are known. With
 * neither, the result is just "La valeur" and the label.
 */
export function rescaledSubject(values: RescaledSubject): string {
  // The object's wording comes from the helper that the English messages export, so both languages
  // identify the object by the same rule.
  const object = scaledNumberObject(values);
  // The space before "de l’objet" is inside the condition, so an empty object leaves no double
  // space before the slide.
  return `La valeur ${labelInSentence(values.key)}${object ? ` de l’objet ${object}` : ''}${onSlide(values.slide)}`;
}

/**
 * Returns the ending with its leading space, ready to be appended directly. Slide 3 gives " sur la
 * diapositive 3".
 */
function onSlide(slide: string | number | undefined): string {
  // The test is for truthiness, so 0 and an empty string are treated like undefined and add no
  // words.
  return slide ? ` sur la diapositive ${slide}` : '';
}
