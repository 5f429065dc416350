/**
 * The lengths that an object shows without setting them: those of its text style and of its kind. Whoever makes one
 * object larger, and not the theme, has to write them into it.
 */
import type { PlainRecord } from '../../base/data/plain-data.ts';
import type { TextStyleProperties } from '../../themes/records.ts';
import { hasProperty, type ObjectProperty } from '../catalogue/object-properties.ts';
import type { ObjectRecord, TableObject } from '../records/object-record.ts';
import { paintedTableColumns, tableShapeOf } from '../tables/tracks.ts';
import { builtInLength } from './built-in-lengths.ts';
import { resolvedTextMetrics, type StyledObject } from './text-style-values.ts';

export interface ShownLengthContext {
  /** The text style that the object names, if it is there. */
  readonly style?: TextStyleProperties | undefined;
  readonly defaultScale: number;
}

type Shown = ObjectRecord & { readonly fitScale?: number; readonly text?: string };

export function shownLengths(object: Shown, { style, defaultScale }: ShownLengthContext): PlainRecord {
  const { type, fitScale = 1 } = object;
  const shown: Record<string, unknown> = {};
  const builtIn = (property: ObjectProperty) => {
    const length = hasProperty(type, property) ? builtInLength(type, property, defaultScale) * fitScale : 0;
    if (length > 0) shown[property] = length;
  };
  builtIn('strokeWeight');
  if (type === 'text' || type === 'shape' || type === 'table') {
    builtIn('inset');
    const metrics = resolvedTextMetrics(style, object as StyledObject, fitScale, defaultScale);
    shown.fontSize = metrics.fontSize;
    if (type !== 'table') {
      Object.assign(shown, { paddingTop: metrics.paddingTop, paddingBottom: metrics.paddingBottom });
      for (const property of ['paragraphSpacing', 'listIndent'] as const) {
        // Without a style they follow from the font size.
        if (style?.[property] !== undefined) shown[property] = style[property] * fitScale;
      }
    }
  }
  if (type === 'text' && (object.columnCount ?? 1) > 1) builtIn('columnGutter');
  if (type === 'table') shown.columnWidths = drawnColumns(object, defaultScale);
  return { ...shown, ...setLengths(object, Object.keys(shown)) };
}

function drawnColumns(table: TableObject & { readonly text?: string }, defaultScale: number): readonly number[] {
  return paintedTableColumns(table, tableShapeOf(table).columns, defaultScale);
}

/** What the object sets itself comes first, but for columns, which may be set in part. */
function setLengths(object: ObjectRecord, keys: readonly string[]): PlainRecord {
  const own = object as unknown as PlainRecord;
  const set = keys.filter((key) => key !== 'columnWidths' && own[key] !== undefined);
  return Object.fromEntries(set.map((key) => [key, own[key]]));
}
