/** How Portuguese messages name objects, tables, texts and places. */
import { quotedId } from '../../../../messages/any-message.ts';
import {
  type Place,
  type RescaledSubject,
  scaledNumberObject,
  type TableSubject,
} from '../../../../messages/english/words.ts';
import { quote } from '../phrases.ts';

/**
 * A whole sentence with its own full stop, so it goes beside other sentences and not inside one.
 */
export const SHOW_STOP_SENTENCE =
  'Durante a apresentação, os objetos 3D do slide param de se mover até o próximo clique.';

/**
 * The preposition is already joined in, because it differs by place: "neste" for a slide or
 * layout, "no" for the master. A sentence that uses these words must not add its own "em".
 */
const PLACE_WORDS = { slide: 'neste slide', layout: 'neste layout', master: 'no mestre' };

export function placeWords(place: Place): string {
  return PLACE_WORDS[place];
}

/** Without its article: "no bloco de texto". */
export function textBlockWords(block: string, name: string): string {
  // Any `block` other than "notes" reads as a text block. Both names are masculine, so one article
  // fits either.
  return `${block === 'notes' ? 'bloco de notas do slide' : 'bloco de texto'} ${quotedId(name)}`;
}

/**
 * Opens a sentence, hence the capital article. A named object takes the definite article and its
 * quoted name, an unnamed one the indefinite: a chart named Vendas on slide 3 gives "O gráfico
 * “Vendas” no slide 3", and a table with neither gives "Uma tabela". An empty name counts as none.
 * The words are masculine for a chart and feminine for a table, so a sentence built on them has to
 * suit both.
 */
export function tableSubject({ type, name, slide }: TableSubject): string {
  const isChart = type === 'chart';
  const subject = name ? `${isChart ? 'O gráfico' : 'A tabela'} ${quote(name)}` : isChart ? 'Um gráfico' : 'Uma tabela';
  return subject + onSlide(slide);
}

/**
 * Puts the key first, then its object if scaledNumberObject finds one, then the slide. With
 * neither object nor slide, the bare key is left.
 */
export function rescaledSubject(values: RescaledSubject): string {
  const object = scaledNumberObject(values);
  return `${values.key}${object ? ` do objeto ${object}` : ''}${onSlide(values.slide)}`;
}

/**
 * Brings its own leading space, so callers append the result directly and an absent slide leaves
 * no stray space. Zero and an empty string count as absent too.
 */
function onSlide(slide: string | number | undefined): string {
  return slide ? ` no slide ${slide}` : '';
}
