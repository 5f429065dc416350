/** How Chinese messages name objects, tables, texts and places. */
import { quotedId } from '../../../../messages/any-message.ts';
import {
  type Place,
  type RescaledSubject,
  scaledNumberObject,
  type TableSubject,
} from '../../../../messages/english/words.ts';
import type { PlatformWords } from '../../platform-words.ts';
import { quote, spaceBefore, spaced } from '../phrases.ts';
import { platformVerbs } from '../platform-words.ts';

/**
 * Only the click verb depends on the platform: the sentence ends in 点按 on macOS and 单击 elsewhere.
 */
export function showStopSentence(words: PlatformWords): string {
  return `演示时，这张幻灯片上的 3D 对象会停止运动，直到下一次${platformVerbs(words.mac).click}。`;
}

const PLACE_WORDS = { slide: '这张幻灯片上', layout: '此布局上', master: '母版上' };

export function placeWords(place: Place): string {
  return PLACE_WORDS[place];
}

/** With the word for "in". */
export function textBlockWords(block: string, name: string): string {
  // Any block other than `notes` gets the text block wording. For notes, `name` is read as the
  // slide that owns them.
  return block === 'notes' ? `幻灯片 ${quotedId(name)} 的注释块中` : `文本块 ${quotedId(name)} 中`;
}

/**
 * With type `chart`, name `Sales` and slide 3 this gives `幻灯片 3 上的图表“Sales”`. A missing slide or
 * an empty name just drops its part.
 */
export function tableSubject({ type, name, slide }: TableSubject): string {
  return `${onSlide(slide)}${type === 'chart' ? '图表' : '表格'}${name ? quote(name) : ''}`;
}

export function rescaledSubject(values: RescaledSubject): string {
  const object = scaledNumberObject(values);
  const owner = `${onSlide(values.slide)}${object ? `对象${spaced(object)}的` : ''}`;
  // The space belongs only between a Chinese word and the key, so a key without an owner is
  // returned as it is.
  return owner ? `${owner}${spaceBefore(values.key)}` : values.key;
}

/**
 * Ends in 的 so that a noun can follow directly. The empty result lets callers put it in front
 * without a check.
 */
function onSlide(slide: string | number | undefined): string {
  return slide ? `幻灯片${spaced(slide)}上的` : '';
}

/** The camera or the World, of which a slide has just one. */
export function fixedObject(type: string): string {
  return type === 'camera' ? '摄像机' : '世界';
}
