/** How a text looks with all that it takes from its style, by the keys that files have. */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { kebabCaseKey } from '@velmora/core/base/text/keys';
import { descriptorDefault } from '@velmora/core/objects/catalogue/defaults';
import type { ObjectProperty } from '@velmora/core/objects/catalogue/object-properties';
import type { ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { ResolvedTheme } from '@velmora/core/themes/records';

type TextRecord = Extract<ObjectRecord, { readonly type: 'text' }>;

/**
 * Later spreads win: the object's own value, then its text style, then the side where its
 * direction starts. A left-to-right text without `align` is centred if its style says so, else it
 * is `left`.
 */
export function textValues(
  object: TextRecord,
  { master }: ResolvedTheme,
  keys: readonly ObjectProperty[],
): ReadonlyMap<string, unknown> {
  const start = object.textDirection === 'rtl' ? 'right' : 'left';
  const style = ownEntry(master.textStyles, object.textStyle ?? '')?.properties;
  const values: Partial<Record<ObjectProperty, unknown>> = { align: start, ...style, ...object };
  // The catalogue's default steps in only for null or undefined, so 0, false and an empty string
  // stay. `fontSize` is found under `font-size`.
  return new Map(keys.map((key) => [kebabCaseKey(key), values[key] ?? descriptorDefault('text', key)]));
}
