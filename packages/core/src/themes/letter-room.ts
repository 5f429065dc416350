/**
 * The size of letters that are higher than Latin ones: Thai and Arabic carry marks above and below, and Japanese fills its
 * whole square. Themes set their titles as close as Latin capitals allow, where such lines run into each other. For a
 * language that is written with them a theme is set smaller, on the same lines: as many as its designer meant go into
 * each box.
 */
import { ownEntry, type PlainRecord } from '../base/data/plain-data.ts';
import { LIKELY_SCRIPTS, localeParts } from '../base/locales/locale-tables.ts';
import { canonicalLocale } from '../base/locales/locale-tags.ts';
import type { ObjectEntry } from '../objects/records/object-record.ts';
import type { LayoutRecord, MasterRecord, ThemeScene } from './records.ts';

export interface LetterRoom {
  /** Lines that aren't closer than this hardly touch. */
  readonly close: number;
  /** How far apart lines must then be, in font sizes. */
  readonly lineHeight: number;
}

const WITH_MARKS: LetterRoom = { close: 1.2, lineHeight: 1.25 };
const SQUARE: LetterRoom = { close: 1, lineHeight: 1.06 };

const ROOMS: ReadonlyMap<string | undefined, LetterRoom> = new Map([
  ...'Thai Laoo Khmr Mymr Tibt Arab Deva Beng Guru Gujr Orya Taml Telu Knda Mlym Sinh'
    .split(' ')
    .map((script) => [script, WITH_MARKS] as const),
  ...'Hans Hant Jpan Kore'.split(' ').map((script) => [script, SQUARE] as const),
]);

/** Nothing for a language whose letters are as high as Latin ones. */
export function letterRoomOf(locale: string | undefined): LetterRoom | undefined {
  const tag = locale === undefined ? null : canonicalLocale(locale);
  return tag === null ? undefined : ROOMS.get(localeParts(tag, LIKELY_SCRIPTS).script);
}

export function masterWithRoom(master: MasterRecord, room: LetterRoom): MasterRecord {
  const styles = Object.entries(textStylesOf(master)).map(([name, style]) => {
    const drawn = sizeOf(name, style);
    if (!drawn) return [name, style];
    const { fontSize, lineHeight } = withRoom(drawn, room);
    return [name, { ...style, 'font-size': fontSize, 'line-height': lineHeight }];
  });
  const settings = { ...master.settings, 'text-styles': Object.fromEntries(styles) };
  return { ...master, settings, scene: sceneWithRoom(master.scene, master, room) };
}

/** @param master as it was drawn */
export const layoutWithRoom = (layout: LayoutRecord, master: MasterRecord, room: LetterRoom): LayoutRecord => ({
  ...layout,
  scene: sceneWithRoom(layout.scene, master, room),
});

function sceneWithRoom(scene: ThemeScene, master: MasterRecord, room: LetterRoom): ThemeScene {
  const styles = textStylesOf(master);
  const objects = Object.entries(scene.objects).map(([id, entry]): [string, ObjectEntry] => {
    if (entry.type !== 'own' || entry.object.type !== 'text') return [id, entry];
    const { object } = entry;
    const { textStyle = '', fontSize, lineHeight } = object;
    const style = sizeOf(textStyle, ownEntry(styles, textStyle));
    if (!style) return [id, entry];
    const drawn = { fontSize: fontSize ?? style.fontSize, lineHeight: lineHeight ?? style.lineHeight };
    const [inherited, wanted] = [withRoom(style, room), withRoom(drawn, room)];
    const differs = (key: keyof LetterSize) => object[key] !== undefined || wanted[key] !== inherited[key];
    const size = {
      ...(differs('fontSize') && { fontSize: wanted.fontSize }),
      ...(differs('lineHeight') && { lineHeight: wanted.lineHeight }),
    };
    return [id, { ...entry, object: { ...object, ...size } }];
  });
  return { ...scene, objects: Object.fromEntries(objects) };
}

interface LetterSize {
  readonly fontSize: number;
  readonly lineHeight: number;
}

function withRoom(drawn: LetterSize, { close, lineHeight }: LetterRoom): LetterSize {
  if (drawn.lineHeight >= close) return drawn;
  return { fontSize: Math.floor((drawn.fontSize * drawn.lineHeight) / lineHeight), lineHeight };
}

const textStylesOf = ({ settings }: MasterRecord): Readonly<Record<string, PlainRecord>> =>
  (settings['text-styles'] ?? {}) as Readonly<Record<string, PlainRecord>>;

/** Nothing for digits, which are as high everywhere, and for a style that leaves its size to others. */
function sizeOf(name: string, style: PlainRecord | undefined): LetterSize | undefined {
  const [fontSize, lineHeight] = [style?.['font-size'], style?.['line-height']];
  const isSized = typeof fontSize === 'number' && typeof lineHeight === 'number';
  return isSized && name !== 'number' ? { fontSize, lineHeight } : undefined;
}
