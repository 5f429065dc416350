/** What the selected objects have in common, as far as the rows of the Text tab depend on it. */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import type { TextStyleProperties } from '@velmora/core/themes/records';
import { isAuthored, ownValue } from '../../plans/object-values.ts';
import { useRowFact } from '../moment/row-facts.ts';

export function useTextKinds() {
  return useRowFact(({ objects }) => ({
    isOne: objects.length === 1,
    hasTables: objects.some(({ type }) => type === 'table'),
    areBoxes: objects.every(({ type }) => type === 'text'),
    isOnPath: objects.some((object) => object.type === 'text' && Boolean(object.textPath)),
  }));
}

/** All of them have the value from their text style. */
export function useFollowsTextStyle(property: keyof TextStyleProperties): boolean {
  return useRowFact(({ objects, style, slide }) =>
    objects.every((object) => {
      const { properties } = ownEntry(style.textStyles, String(ownValue(object, 'textStyle'))) ?? {};
      return properties?.[property] !== undefined && !isAuthored(object, property, slide?.provenance);
    }),
  );
}
