/*
 * Checks that property defaults survive being read as animation values, in memory and in file
 * spelling, and that each target gets the expected kind of mixing.
 */
import { describe, expect, it } from 'vitest';
import { presentationAnimationParameters } from '../objects/catalogue/animation-parameters.ts';
import { descriptorDefault } from '../objects/catalogue/defaults.ts';
import { OBJECT_PROPERTY_DESCRIPTORS, type ObjectProperty } from '../objects/catalogue/object-properties.ts';
import { PRESENTATION_OBJECT_TYPES } from '../objects/object-types.ts';
import type { ObjectRecord } from '../objects/records/object-record.ts';
import {
  animationValueKind,
  animationValueToSource,
  canonicalPresentationAnimationValueSyntax,
  isAnimationParameter,
} from './target-values.ts';

describe('animation values', () => {
  it('reads the default of every property that an object can animate, with and without its kind', () => {
    for (const type of PRESENTATION_OBJECT_TYPES) {
      for (const parameter of presentationAnimationParameters({ type } as ObjectRecord)) {
        expect(isAnimationParameter(parameter)).toBe(true);
        const isProperty = Object.hasOwn(OBJECT_PROPERTY_DESCRIPTORS, parameter);
        const value = isProperty ? descriptorDefault(type, parameter as ObjectProperty) : undefined;
        // Parameters that are no property of their own, such as `wipe.progress`, have no default
        // to read, so for them the check of the name is all.
        if (value === undefined) continue;
        // Without a type the value is read by the property's general format, after `sourceOfEdit`
        // has spelled it as files do.
        expect(canonicalPresentationAnimationValueSyntax(value, { parameter }, [])).toEqual(value);
        const source = animationValueToSource({ parameter }, value as object);
        // The spelling keeps `source`, already in file form, from being converted a second time.
        const situation = { type, spelling: 'file' } as const;
        expect(canonicalPresentationAnimationValueSyntax(source, { parameter }, [], situation)).toEqual(value);
      }
    }
  });

  // The type decides between equal names: `color` is declared as paint, which a text keeps, but a
  // light's colour has a text format and so mixes as `color`.
  it.each([
    ['visible', undefined, 'discrete'],
    ['position.xyz', 'model', 'point'],
    ['rotation', 'light', 'space-rotation'],
    ['rotation', 'shape', 'number'],
    ['wipe.progress', 'shape', 'number'],
    ['color', 'light', 'color'],
    ['color', 'text', 'paint'],
    ['fill', 'shape', 'fill'],
  ] as const)('mixes %s of a %s as %s', (parameter, type, kind) => {
    expect(animationValueKind({ parameter }, type)).toBe(kind);
  });
});
