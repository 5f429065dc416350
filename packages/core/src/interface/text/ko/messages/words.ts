/** How Korean messages name objects, tables, texts, steps and places. */
import { quotedId } from '../../../../messages/any-message.ts';
import {
  type Place,
  type RescaledSubject,
  scaledNumberObject,
  type TableSubject,
} from '../../../../messages/english/words.ts';
import { groupedNumber } from '../phrases.ts';

export const SHOW_STOP_SENTENCE = '발표에서는 슬라이드의 3D 대상체가 다음 클릭까지 멈춥니다.';

const PLACE_WORDS = { slide: '이 슬라이드', layout: '이 레이아웃', master: '마스터' };

/** Sentences add 의 or 에서. */
export function placeWords(place: Place): string {
  return PLACE_WORDS[place];
}

export function textBlockWords(block: string, name: string): string {
  return block === 'notes' ? `${quotedId(name)} 슬라이드의 메모 블록` : `${quotedId(name)} 텍스트 블록`;
}

export function tableSubject({ type, name, slide }: TableSubject): string {
  return `${onSlide(slide)}${type === 'chart' ? '차트' : '표'}${name ? ` ‘${name}’` : ''}`;
}

/** Ends in 값, to which sentences add 이. */
export function rescaledSubject(values: RescaledSubject): string {
  const object = scaledNumberObject(values);
  return `${onSlide(values.slide)}${object ? `${object} 대상체의 ` : ''}${values.key} 값`;
}

function onSlide(slide: string | number | undefined): string {
  if (!slide) return '';
  return `슬라이드 ${typeof slide === 'number' ? groupedNumber(slide) : slide}의 `;
}

/** A step by its number, its name or its id: "12단계", "‘소개’ 단계". */
export function stepWords(step: string | number): string {
  return `${step}${/^\d/.test(String(step)) ? '' : ' '}단계`;
}

/** The camera or the World, of which a slide has just one. Both end in a vowel. */
export function fixedObject(type: string): string {
  return type === 'camera' ? '카메라' : '월드';
}
