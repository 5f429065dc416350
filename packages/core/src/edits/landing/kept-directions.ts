/**
 * Words are read from the side from which they were written. A theme is copied for the language of its presentation, so a
 * slide can come from layouts that begin on one side to others that begin on the other. Then it says itself how its words
 * run, and has its layout the other way round: "before" is read first, and "after" second.
 */
import { namedRecord, ownEntry, type PlainRecord, sameData } from '../../base/data/plain-data.ts';
import { holdsWords } from '../../objects/object-words.ts';
import type { ObjectEntry } from '../../objects/records/object-record.ts';
import type { SlideRecord } from '../../presentation/file/records.ts';
import { fileForm } from '../../scene/inherit/file-form.ts';
import type { SlideObject } from '../../scene/resolution-types.ts';
import { resolveSlide } from '../../scene/resolve-slide.ts';
import { mirroredObject } from '../../themes/mirrored-scene.ts';
import type { ResolvedTheme, SlideSize } from '../../themes/records.ts';
import type { SlideBefore } from './settled-slide.ts';

export function withKeptDirections(
  slide: SlideRecord,
  { presentation, objects, cameFrom }: SlideBefore,
  theme: ResolvedTheme,
): SlideRecord {
  const { slide: shown, isFallback } = resolveSlide({ ...presentation, slides: [slide] }, slide, theme);
  if (isFallback) return slide;
  const before = new Map(objects.map((object) => [object.id, object]));
  const inherited = shown.objects.filter(({ id }) => ownEntry(slide.objects, id)?.type !== 'own');
  const turned = inherited.flatMap((is) => {
    const was = before.get(cameFrom.get(is.id) ?? is.id);
    const direction = was && holdsWords(ownEntry(slide.text, is.id)) ? directionOf(was) : directionOf(is);
    return direction === directionOf(is) ? [] : [{ id: is.id, direction }];
  });
  const [first] = turned;
  if (!first) return slide;

  const kept = new Map<string, PlainRecord>(turned.map(({ id, direction }) => [id, { 'text-direction': direction }]));
  if (inherited.every(canTurn)) {
    for (const is of inherited) {
      const entry = ownEntry(slide.objects, is.id);
      const isPlaced = entry?.type === 'override' && PLACES.some((key) => Object.hasOwn(entry.properties, key));
      const sides = isPlaced ? {} : turnedSides(is, first.direction, theme.master.size);
      if (Object.keys(sides).length > 0) kept.set(is.id, { ...sides, ...kept.get(is.id) });
    }
  }
  const entries = Array.from(kept, ([id, sides]): [string, ObjectEntry] => {
    const entry = ownEntry(slide.objects, id);
    const properties = entry?.type === 'override' ? entry.properties : {};
    return [id, { type: 'override', properties: { ...properties, ...sides } }];
  });
  return { ...slide, objects: namedRecord([...Object.entries(slide.objects), ...entries]) };
}

function directionOf(object: SlideObject): 'ltr' | 'rtl' {
  return ('textDirection' in object && object.textDirection) || 'ltr';
}

/** Photos of a theme may have room for words on one side alone, and what a group holds belongs together. */
function canTurn(object: SlideObject): boolean {
  return TURNING.has(object.type) || (object.type === 'image' && object.scope !== 'theme');
}

const FLAT = ['text', 'table', 'line', 'path', 'shape', 'chart'];
const TURNING: ReadonlySet<string> = new Set([...FLAT, 'camera', 'world', 'audio']);

/** What is drawn the other way round in a layout for the other side, as files spell it. */
const PLACES = ['frame', 'start', 'end'];
const SIDE_KEYS = [...PLACES, 'geometry', 'align'];

function turnedSides(is: SlideObject, direction: 'ltr' | 'rtl', size: SlideSize): PlainRecord {
  const [turned, now] = [fileForm({ ...is, ...mirroredObject(is, size) } as SlideObject), fileForm(is)];
  const changed = SIDE_KEYS.filter((key) => turned[key] !== undefined && !sameData(turned[key], now[key]));
  const sides = Object.fromEntries(changed.map((key) => [key, turned[key]!]));
  const isRead = is.type === 'text' || is.type === 'table';
  return isRead && directionOf(is) !== direction ? { ...sides, 'text-direction': direction } : sides;
}
