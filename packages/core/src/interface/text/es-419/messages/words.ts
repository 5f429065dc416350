/** How Latin-American Spanish messages name objects, tables, texts and places. */
import { quotedId } from '../../../../messages/any-message.ts';
import {
  type Place,
  type RescaledSubject,
  scaledNumberObject,
  type TableSubject,
} from '../../../../messages/english/words.ts';
import { labelInSentence, quote } from '../phrases.ts';

/**
 * Supplies the noun phrases that other Spanish messages build on, so that a place, text block,
 * table or rescaled value is named alike wherever it occurs. tableSubject and rescaledSubject
 * return sentence openings with a capital, whereas placeWords and textBlockWords return fragments
 * for the middle of a sentence.
 */
export const SHOW_STOP_SENTENCE =
  'Durante una presentación, los objetos 3D de la diapositiva dejan de moverse hasta el siguiente clic.';

const PLACE_WORDS = { slide: 'en esta diapositiva', layout: 'en esta disposición', master: 'en el patrón' };

export function placeWords(place: Place): string {
  return PLACE_WORDS[place];
}

/** After an article that the sentence brings: "del bloque de texto". */
export function textBlockWords(block: string, name: string): string {
  return `${block === 'notes' ? 'bloque de notas para la diapositiva' : 'bloque de texto'} ${quotedId(name)}`;
}

/**
 * A named object takes the definite article and an unnamed one the indefinite. A chart without a
 * name on slide 3 becomes "Una gráfica en la diapositiva 3"; without a slide, the ending is
 * dropped. Any type but 'chart' is called a table.
 */
export function tableSubject({ type, name, slide }: TableSubject): string {
  const isChart = type === 'chart';
  const subject = name
    ? `${isChart ? 'La gráfica' : 'La tabla'} ${quote(name)}`
    : isChart
      ? 'Una gráfica'
      : 'Una tabla';
  return subject + (slide ? ` en la diapositiva ${slide}` : '');
}

export function rescaledSubject(values: RescaledSubject): string {
  const object = scaledNumberObject(values);
  // Narrows from the value to its object and then its slide, leaving out whichever is absent.
  // Callers continue with a singular verb, which agrees with "El valor".
  return `El valor de ${labelInSentence(values.key)}${object ? ` del objeto ${object}` : ''}${values.slide ? ` de la diapositiva ${values.slide}` : ''}`;
}
