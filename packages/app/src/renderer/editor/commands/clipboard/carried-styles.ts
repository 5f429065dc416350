/** Text styles go with the objects that have them: another theme may know none of that name. */
import { isPlainRecord, namedRecord, ownEntry, type PlainRecord } from '@velmora/core/base/data/plain-data';
import type { ThemeMaster } from '@velmora/core/themes/records';
import type { ClipboardObject } from './clipboard-object.ts';

/** What each style says about its texts, by its name. */
export type CarriedStyles = Readonly<Record<string, PlainRecord>>;

type Styles = ThemeMaster['textStyles'];

export function usedStyles(objects: readonly ClipboardObject[], styles: Styles): CarriedStyles {
  const names = new Set(objects.flatMap(({ textStyle }) => (typeof textStyle === 'string' ? [textStyle] : [])));
  return namedRecord(
    [...names].flatMap((name) => {
      const style = ownEntry(styles, name);
      return style ? [[name, style.properties as PlainRecord] as const] : [];
    }),
  );
}

/** Texts whose style is missing here say themselves what it said. */
export function withOwnStyles(
  objects: readonly ClipboardObject[],
  carried: CarriedStyles,
  styles: Styles,
): readonly ClipboardObject[] {
  return objects.map((object) => {
    const { textStyle: name, ...rest } = object;
    if (typeof name !== 'string' || ownEntry(styles, name)) return object;
    const properties = ownEntry(carried, name);
    return isPlainRecord(properties) ? ({ ...properties, ...rest } as ClipboardObject) : object;
  });
}
