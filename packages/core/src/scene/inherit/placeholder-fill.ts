/**
 * The placeholders of a layout, filled with what a slide gives them: words, files, tables and charts.
 *
 * A placeholder takes other content than it was made for. One for a table shows a picture when the slide names a file,
 * and one for a picture becomes a table when the slide says so and has the words.
 */
import type { PlainRecord } from '../../base/data/plain-data.ts';
import { type TableTheme, withColumnsInPlace, withTypeFitting } from '../../objects/tables/fitted-columns.ts';
import { sumOfTracks } from '../../objects/tables/tracks.ts';
import { formatVersionStanding } from '../../values/format-version.ts';
import { masterDefaultScale } from '../../themes/slide-sizes.ts';
import type { ThemeMaster } from '../../themes/records.ts';
import type {
  AppliedOverrides,
  LayoutInheritance,
  LayoutPlaceholder,
  OverrideProperties,
  OverrideWarning,
  SlideInput,
  SlideObject,
} from '../resolution-types.ts';
import { isWordFillType } from '../word-objects.ts';
import { fileOverride } from './object-overrides.ts';
import { retypeObject, tableSharedBy } from './retype-object.ts';

type Filled = Pick<LayoutInheritance, 'objects' | 'slideFilled' | 'slideTyped'> & {
  readonly warnings: readonly OverrideWarning[];
};

export function fillPlaceholders(
  objects: readonly SlideObject[],
  placeholders: readonly LayoutPlaceholder[],
  input: SlideInput,
  master: ThemeMaster,
): Filled {
  const filled = new Map(objects.map((object) => [object.id, object]));
  const kinds = new Map(placeholders.map(({ id, type }) => [id, type]));
  const level = { isNewerMinor: formatVersionStanding(input.format) === 'newer-minor', scope: input.fileScope };
  const scale = masterDefaultScale(master);
  const theme = { textStyles: master.textStyles, defaultScale: scale };
  const warnings: OverrideWarning[] = [];
  const slideFilled = new Set<string>();
  const slideTyped = new Set<string>();

  for (const { id } of placeholders) {
    const object = filled.get(id);
    const words = input.text.get(id);
    if (object && 'text' in object && words) filled.set(id, inItsPlace({ ...object, text: words }, theme));
  }
  for (const [id, file] of input.files) {
    const object = filled.get(id);
    if (!object) continue;
    const picture = isWordFillType(kinds.get(id)) ? retypeObject(object, 'image', warnings, '', scale) : object;
    const next = fileOverride(picture, file, warnings, level);
    if (!next) continue;
    filled.set(id, next);
    slideFilled.add(id);
  }
  for (const [id, { type, frame }] of input.types) {
    const object = filled.get(id);
    if (!object || slideFilled.has(id)) continue;
    if (!kinds.has(id) || kinds.get(id) === 'text') {
      const message = { code: 'scene.override-fill-type', values: { id } } as const;
      warnings.push({ objectId: id, code: 'ignored-override', property: 'type', message });
      continue;
    }
    const text = input.text.get(id) ?? '';
    const typed =
      type === 'table' && object.type === 'table'
        ? tableSharedBy(object, text, frame ?? {}, warnings, scale)
        : retypeObject(inFrame(object, frame), type, warnings, text, scale);
    filled.set(id, inItsPlace({ ...typed, text }, theme));
    slideTyped.add(id);
  }
  for (const { id, type } of placeholders) {
    const object = filled.get(id);
    if (type !== 'video' || !object || slideFilled.has(id) || slideTyped.has(id)) continue;
    filled.set(id, retypeObject(object, 'image', warnings, '', scale)); // so that it shows its picture
  }
  return {
    objects: [...filled.values()],
    slideFilled,
    slideTyped,
    warnings: warnings.map((warning) => {
      const { objectId, property } = warning;
      return { ...warning, at: ['overrides', objectId, ...(property === undefined ? [] : [property])], level: 'slide' };
    }),
  };
}

function inItsPlace(object: SlideObject, theme: TableTheme): SlideObject {
  if (object.type !== 'table') return object;
  const width = sumOfTracks(object.columnWidths ?? []);
  return withColumnsInPlace(width > 0 ? withTypeFitting(object, width, theme) : object, theme);
}

/** What decides how much room the words of a table take. */
const TYPE_PROPERTIES = ['fontSize', 'inset', 'tracking', 'textStyle'] as const;

/** Tables whose letters a slide sets in a size of its own divide their width for it, unless it gives the columns, too. */
export function withColumnsForOwnType(applied: AppliedOverrides, master: ThemeMaster): AppliedOverrides {
  const theme = { textStyles: master.textStyles, defaultScale: masterDefaultScale(master) };
  const objects = applied.objects.map((object) => {
    const own = applied.overridden.get(object.id);
    const isOwnType = !own?.has('columnWidths') && TYPE_PROPERTIES.some((property) => own?.has(property));
    return object.type === 'table' && isOwnType ? withColumnsInPlace(object, theme) : object;
  });
  return { ...applied, objects };
}

function inFrame(object: SlideObject, frame: PlainRecord | undefined): SlideObject {
  return frame && 'frame' in object ? ({ ...object, frame: { ...object.frame, ...frame } } as SlideObject) : object;
}

/** What is left of an override once it has filled its placeholder. */
export function changesBesideFill(properties: OverrideProperties, isTyped: boolean): OverrideProperties {
  const { file, type, ...others } = properties;
  // A file that is a text has been taken; null takes a picture away.
  const left = typeof file === 'string' || file === undefined || isWordFillType(type) ? others : { ...others, file };
  if (type !== 'table' || !isTyped) return left;
  const { frame, ...unframed } = left;
  const place = Object.entries((frame ?? {}) as PlainRecord).filter(([key]) => key === 'x' || key === 'y');
  return place.length > 0 ? { ...unframed, frame: Object.fromEntries(place) } : unframed; // its size is in its rows
}
