/** How Japanese messages name objects, tables, texts and places. */
import { quotedId } from '../../../../messages/any-message.ts';
import {
  type Place,
  type RescaledSubject,
  scaledNumberObject,
  type TableSubject,
} from '../../../../messages/english/words.ts';
import { groupedNumber, quote } from '../phrases.ts';

/**
 * Supplies the noun phrases that Japanese messages use to point at a place, text block, table,
 * chart or rescaled value. The functions return fragments, not sentences, so callers add the
 * particle and the ending. Both subject builders start with `onSlide`, which already ends in の and
 * therefore joins directly to what follows.
 */
export const SHOW_STOP_SENTENCE = '再生では、スライドの3Dオブジェクトが次のクリックまで止まります。';

const PLACE_WORDS = { slide: 'このスライド', layout: 'このレイアウト', master: 'マスター' };

export function placeWords(place: Place): string {
  return PLACE_WORDS[place];
}

export function textBlockWords(block: string, name: string): string {
  // Any block other than `notes` is worded as a text block, with `name` as its ID; for `notes` the
  // same `name` identifies the slide.
  return block === 'notes' ? `スライド${quotedId(name)}のノートブロック` : `テキストブロック${quotedId(name)}`;
}

export function tableSubject({ type, name, slide }: TableSubject): string {
  // Only a real number is grouped; a slide that arrives as text is already written and is kept
  // unchanged.
  const number = typeof slide === 'number' ? groupedNumber(slide) : slide;
  // A chart named 売上 on slide 3 becomes スライド3のグラフ“売上”. Any type but `chart` is called 表, and
  // without a name the quotes go too.
  return `${onSlide(number)}${type === 'chart' ? 'グラフ' : '表'}${name ? quote(name) : ''}`;
}

export function rescaledSubject(values: RescaledSubject): string {
  const object = scaledNumberObject(values);
  // The object part brings its own の, so leaving it out still gives a readable phrase that runs
  // from the slide straight to the key.
  return `${onSlide(values.slide)}${object ? `オブジェクト${object}の` : ''}${values.key}`;
}

function onSlide(slide: string | number | undefined): string {
  // An undefined, empty or zero slide gives an empty string, so the caller's phrase starts with
  // the object itself.
  return slide ? `スライド${slide}の` : '';
}
