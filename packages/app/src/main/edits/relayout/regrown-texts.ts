/**
 * Texts that a slide has changed, after their theme lets them grow another way.
 *
 * A change on a slide is a difference to the layout. When the layout aligns a text at its bottom instead of its top, the
 * same difference would put it somewhere else; so it is said anew, and the text stays where its author sees it.
 */
import { ownEntry, sameData } from '@velmora/core/base/data/plain-data';
import { samePoint } from '@velmora/core/base/numbers/rounding';
import { grownSides } from '@velmora/core/objects/catalogue/grown-sides';
import { textGrowthPoint } from '@velmora/core/objects/geometry/anchors';
import type { ObjectEntry } from '@velmora/core/objects/records/object-record';
import type { SlideRecord } from '@velmora/core/presentation/file/records';
import { inheritedObjects } from '@velmora/core/scene/inherit/level-scene';
import { textOverrideKeepingPlace } from '@velmora/core/scene/inherit/override-upkeep';
import type { SlideTextSizes } from '@velmora/core/scene/measure/measured-slide';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { EMPTY_THEME_SCENE, type ResolvedTheme } from '@velmora/core/themes/records';

export interface RegrownText {
  readonly was: SlideObject;
  readonly is: SlideObject;
}

/** The texts of a layout that grow from another point, or along other sides, under the new theme. */
export function regrownTexts(
  key: string,
  before: ResolvedTheme,
  after: ResolvedTheme,
): ReadonlyMap<string, RegrownText> {
  const textsIn = (theme: ResolvedTheme) => new Map(textsOf(theme, key).map((text) => [text.id, text]));
  const [old, next] = [textsIn(before), textsIn(after)];
  return new Map(
    Array.from(next).flatMap(([id, is]) => {
      const was = old.get(id);
      if (was?.type !== 'text' || is.type !== 'text') return [];
      const isSame = samePoint(textGrowthPoint(was), textGrowthPoint(is)) && sameData(grownSides(was), grownSides(is));
      return isSame ? [] : [[id, { was, is }] as const];
    }),
  );
}

function textsOf({ master, layouts, refusal }: ResolvedTheme, key: string): readonly SlideObject[] {
  const layout = refusal ? undefined : layouts.get(key);
  if (!layout) return [];
  const { objects } = inheritedObjects(master, master.scene ?? EMPTY_THEME_SCENE, layout);
  return objects.filter(({ type }) => type === 'text');
}

/** What pages measured of the texts, on the slide and as its layout shows them. */
export interface MeasuredTexts {
  readonly slide?: SlideTextSizes | undefined;
  readonly layout?: SlideTextSizes | undefined;
}

/** The same record when the slide changes none of the texts, or when nobody has measured them. */
export function withTextsInPlace(
  slide: SlideRecord,
  regrown: ReadonlyMap<string, RegrownText>,
  measured: MeasuredTexts,
): SlideRecord {
  const changed = new Map<string, ObjectEntry>();
  for (const [id, { was, is }] of regrown) {
    const entry = ownEntry(slide.objects, id);
    if (entry?.type !== 'override') continue;
    const { override, unmeasured } = textOverrideKeepingPlace(was, is, entry.properties, {
      below: ({ id: text }) => ownEntry(measured.layout, text),
      level: ({ id: text }) => ownEntry(measured.slide, text),
    });
    if (!unmeasured && !sameData(override, entry.properties)) {
      changed.set(id, { type: 'override', properties: override });
    }
  }
  if (changed.size === 0) return slide;
  return {
    ...slide,
    objects: Object.fromEntries(Object.entries({ ...slide.objects, ...Object.fromEntries(changed) })),
  };
}
