/**
 * Words are read from the side from which they were written. A theme is copied for the language of its presentation, so two
 * presentations with one theme can have layouts that differ in nothing but their sides. A slide that goes from one to the
 * other says itself how its words run, and keeps each thing on its side: "before" is read first, and "after" second.
 */
import { namedRecord, ownEntry, type PlainRecord, sameData } from '../../base/data/plain-data.ts';
import { holdsWords } from '../../objects/object-words.ts';
import type { ObjectEntry } from '../../objects/records/object-record.ts';
import type { SlideRecord } from '../../presentation/file/records.ts';
import { fileForm } from '../../scene/inherit/file-form.ts';
import type { SlideObject } from '../../scene/resolution-types.ts';
import { resolveSlide } from '../../scene/resolve-slide.ts';
import type { ResolvedTheme } from '../../themes/records.ts';
import type { SlideBefore } from './settled-slide.ts';

export function withKeptDirections(
  slide: SlideRecord,
  { presentation, objects, cameFrom }: SlideBefore,
  theme: ResolvedTheme,
): SlideRecord {
  const { slide: shown, isFallback } = resolveSlide({ ...presentation, slides: [slide] }, slide, theme);
  if (isFallback) return slide;
  const before = new Map(objects.map((object) => [object.id, object]));
  const inherited = shown.objects.flatMap((is) => {
    const was = before.get(cameFrom.get(is.id) ?? is.id);
    return was && ownEntry(slide.objects, is.id)?.type !== 'own' ? [{ was, is }] : [];
  });
  const turned = inherited.filter(
    ({ was, is }) => directionOf(was) !== directionOf(is) && holdsWords(ownEntry(slide.text, is.id)),
  );
  if (turned.length === 0) return slide;

  const kept = new Map<string, PlainRecord>(
    turned.map(({ was, is }) => [is.id, { 'text-direction': directionOf(was) }]),
  );
  const { width } = theme.master.size;
  for (const { was, is } of inherited) {
    if (isMirrored(was, is, width)) kept.set(is.id, { ...ownSides(was, is), ...kept.get(is.id) });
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

/** Whether it stands as far from the right as it stood from the left. */
function isMirrored(was: SlideObject, is: SlideObject, width: number): boolean {
  const [before, now] = [was, is].map(sidesOf);
  if (!before || !now) return false;
  return Math.abs(before.left + now.right - width) < 1 && Math.abs(before.right + now.left - width) < 1;
}

function sidesOf(object: SlideObject): { readonly left: number; readonly right: number } | undefined {
  if (object.type === 'line') {
    const { start, end } = object;
    if (!('x' in start && 'x' in end)) return undefined;
    return { left: Math.min(start.x, end.x), right: Math.max(start.x, end.x) };
  }
  if (!('frame' in object) || !object.frame) return undefined;
  const { x, width } = object.frame;
  return { left: x, right: x + width };
}

/** What is drawn the other way round in a layout for the other side, as files spell it. */
const SIDE_KEYS = ['frame', 'start', 'end', 'geometry', 'align', 'text-direction'];

function ownSides(was: SlideObject, is: SlideObject): PlainRecord {
  const [before, now] = [fileForm(was), fileForm(is)];
  const changed = SIDE_KEYS.filter((key) => before[key] !== undefined && !sameData(before[key], now[key]));
  return Object.fromEntries(changed.map((key) => [key, before[key]!]));
}
