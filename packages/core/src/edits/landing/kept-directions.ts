/**
 * Words are read from the side from which they were written. A theme is copied for the language of its presentation, so two
 * presentations with one theme can have layouts that differ in nothing but their sides, and a slide that goes from one to
 * the other says itself how its words run.
 */
import { namedRecord, ownEntry } from '../../base/data/plain-data.ts';
import { holdsWords } from '../../objects/object-words.ts';
import type { ObjectEntry } from '../../objects/records/object-record.ts';
import type { SlideRecord } from '../../presentation/file/records.ts';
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
  const turned = shown.objects.flatMap((object): [string, ObjectEntry][] => {
    const { id } = object;
    const was = before.get(cameFrom.get(id) ?? id);
    const entry = ownEntry(slide.objects, id);
    if (!was || entry?.type === 'own' || !holdsWords(ownEntry(slide.text, id))) return [];
    const direction = directionOf(was);
    if (direction === directionOf(object)) return [];
    const properties = entry?.type === 'override' ? entry.properties : {};
    return [[id, { type: 'override', properties: { ...properties, 'text-direction': direction } }]];
  });
  return turned.length > 0 ? { ...slide, objects: namedRecord([...Object.entries(slide.objects), ...turned]) } : slide;
}

function directionOf(object: SlideObject): 'ltr' | 'rtl' {
  return ('textDirection' in object && object.textDirection) || 'ltr';
}
