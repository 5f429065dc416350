/** The colours inside a value as files hold it: a colour itself, the stops of a gradient, the colour of a shadow. */
import { isRecord, ownEntry } from '../../base/data/plain-data.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import { COLOR_VALUE, HEX_COLOR_VALUE, OPAQUE_COLOR_VALUE } from '../../values/colors.ts';
import type { ValueFormat } from '../../values/formats.ts';

export interface ValueColor {
  /** A role of the scheme or a colour of its own. */
  readonly color: string;
  /** Where it stands within the value. */
  readonly way: KeyPath;
}

const COLOR_FORMATS: ReadonlySet<ValueFormat> = new Set([COLOR_VALUE, OPAQUE_COLOR_VALUE, HEX_COLOR_VALUE]);

export function colorsInValue(
  format: ValueFormat | undefined,
  value: unknown,
  way: KeyPath = [],
): readonly ValueColor[] {
  if (!format || value === undefined || value === null) return [];
  switch (format.kind) {
    case 'text':
      return COLOR_FORMATS.has(format) && typeof value === 'string' ? [{ color: value, way }] : [];
    case 'any-of': {
      const isWord = format.of.some((each) => each.kind === 'words' && each.words.includes(value as string));
      if (isWord) return [];
      for (const each of format.of) {
        const colors = colorsInValue(each, value, way);
        if (colors.length > 0) return colors;
      }
      return [];
    }
    case 'record':
      if (!isRecord(value)) return [];
      return Object.entries(format.fields).flatMap(([key, field]) =>
        colorsInValue(field.value, value[key], [...way, key]),
      );
    case 'one-of':
      return isRecord(value) ? colorsInValue(ownEntry(format.records, String(value[format.key])), value, way) : [];
    case 'list':
      return Array.isArray(value)
        ? value.flatMap((item, index) => colorsInValue(format.item, item, [...way, index]))
        : [];
    default:
      return [];
  }
}
