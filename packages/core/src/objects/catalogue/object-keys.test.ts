/*
 * Pins, kind by kind, the keys that objects may hold in files and the order in which they are
 * written. The expected side is written by hand from shared runs of keys, so a change in the
 * catalogue's tables shows up as a changed string. The actual side joins the sets of
 * object-keys.ts in the order in which they iterate. Lights are checked once more by light type,
 * and the comparator is tried on keys it doesn't know. The last test compares types alone and so
 * does its work in the type checker, not at run time.
 */
import { expect, expectTypeOf, test } from 'vitest';
import { LIGHT_TYPES, PRESENTATION_OBJECT_TYPES, type ObjectType } from '../object-types.ts';
import type { ObjectOf } from '../records/object-record.ts';
import {
  compareObjectSourceKeys,
  EVERY_LIGHT_KEYS,
  LIGHT_TYPE_KEYS,
  LIGHT_TYPE_REQUIRED_KEYS,
  OBJECT_REQUIRED_KEYS,
  PRESENTATION_OBJECT_SOURCE_KEYS,
} from './object-keys.ts';
import type { ObjectProperty, ObjectPropertyTable } from './object-properties.ts';

/**
 * The order inside these runs counts, since whole strings are compared. Groups cut out "scale "
 * and charts "blend-mode wipe ", so those words must stay next to each other, with the space
 * behind them: a replacement that finds nothing changes nothing.
 */
const PLACE = 'rotation scale locked visible opacity blur blend-mode wipe link anchor-point constrain-proportions';
const STROKE = 'stroke stroke-weight stroke-style';
/**
 * Each piece but the last ends in a space, or the keys on both sides of the join would run
 * together into one.
 */
const TYPE =
  'text-style font-family font-style number-spacing kerning font-size font-weight align text-direction ' +
  'vertical-align padding-top padding-bottom paragraph-spacing list-indent bullet-styles line-height tracking case ' +
  'text-stroke text-stroke-weight';
/**
 * Only kinds that also take "parent-node" begin with this run; the others that have a parent spell
 * out the two remaining keys.
 */
const SPACE = 'parent parent-node parent-inverse';

/** What files may hold, in the order in which it is written; `!` marks what no object can do without. */
const KEYS: Record<ObjectType, string> = {
  text: `parent parent-inverse frame! ${PLACE} alt decorative fill color ${STROKE} drop-shadow ${TYPE} inset auto-size min-height column-count column-gutter text-path path-offset model z tilt cast-shadow enter exit`,
  table: `parent parent-inverse frame! ${PLACE} alt fill color ${STROKE} drop-shadow ${TYPE} inset column-widths min-row-heights header-row header-column alternating-rows gridlines`,
  image: `parent parent-inverse file frame! ${PLACE} alt decorative color ${STROKE} corner-radius drop-shadow flip repeater scale-mode crop grayscale exposure contrast saturation temperature mask transparent-background prompt image-style restyle restyled-from source built-from`,
  video: `parent parent-inverse file frame! ${PLACE} alt decorative ${STROKE} corner-radius drop-shadow flip scale-mode crop grayscale poster poster-time media-trim start-on loop volume audio-fade-in audio-fade-out`,
  audio: `file! frame! locked visible media-trim start-on loop volume fade-in fade-out`,
  'web-video': `url! frame! locked visible alt decorative ${STROKE} poster start-on`,
  shape: `parent parent-inverse frame! ${PLACE} alt decorative fill color ${STROKE} corner-radius drop-shadow flip use-as-mask repeater ${TYPE} inset enter exit shape-type direction point-count tail`,
  path: `parent parent-inverse frame! ${PLACE} alt decorative fill ${STROKE} drop-shadow use-as-mask repeater geometry! fill-rule trim`,
  icon: `parent parent-inverse frame! ${PLACE} alt decorative color ${STROKE} drop-shadow flip repeater icon`,
  line: `parent parent-inverse start! end! locked visible opacity blur blend-mode link ${STROKE} drop-shadow trim cap-start cap-end connection bend`,
  group: `parent parent-inverse ${PLACE.replace('scale ', '')} repeater tilt`,
  chart: `parent parent-inverse frame! ${PLACE.replace('blend-mode wipe ', '')} alt decorative color ${STROKE} repeater font-family font-style font-size font-weight align tracking text-stroke text-stroke-weight chart-type progress delivery spread digits leading-zero-opacity value-labels legend series-colors category-colors`,
  camera: `${SPACE} position rotation-mode rotation focal-length lens-shift motion-blur render-effects point-of-interest constraints`,
  model: `${SPACE} file! position! rotation-mode rotation scale locked visible opacity blur blend-mode wipe link alt decorative cast-shadow constraints`,
  light: `${SPACE} position! rotation-mode rotation scale locked visible blur blend-mode wipe link color cast-shadow point-of-interest light-type! intensity cone-angle falloff-angle light-radius light-angle shape size`,
  'shadow-catcher': `${SPACE} position! rotation-mode rotation locked visible opacity blur blend-mode wipe link shadow-color width! height! orientation`,
  floor: `position locked visible opacity shadow-color reflection roughness reach`,
  world: `color intensity environment environment-rotation`,
};

test.each(PRESENTATION_OBJECT_TYPES)('%s: the keys that its files may hold', (type) => {
  const required = OBJECT_REQUIRED_KEYS[type];
  // A set iterates in the order in which it was filled, here that of the sorted rows, so the
  // string proves order as well as membership. The mark depends on the kind: "file" stays bare for
  // a video and becomes "file!" for audio.
  const keys = [...PRESENTATION_OBJECT_SOURCE_KEYS[type]].map((key) => (required.has(key) ? `${key}!` : key));
  expect(keys.join(' ')).toBe(`type! name ${KEYS[type]}`);
});

test('lights hold the keys of their type', () => {
  const own = LIGHT_TYPES.map((type) => {
    // "intensity" is a key of every light, so it drops out here. It comes back with its mark for
    // spot, point and area lights, which can't do without it; a directional light can, and its
    // line lacks it.
    const keys = [...LIGHT_TYPE_KEYS[type]].filter((key) => !EVERY_LIGHT_KEYS.has(key));
    // Required keys are put at the end for reading, whatever their place in files.
    return [type, ...keys, ...[...LIGHT_TYPE_REQUIRED_KEYS[type]].map((key) => `${key}!`)].join(' ');
  });
  expect(own).toEqual([
    'directional point-of-interest light-angle',
    'spot point-of-interest cone-angle falloff-angle light-radius intensity!',
    'point light-radius intensity!',
    'area point-of-interest shape size intensity!',
  ]);
});

test('keys that a newer version added come last, in an order of their own', () => {
  // "glow" and "aura" are unknown, so both get the place Infinity. The comparator finds the places
  // equal and compares the texts, which puts "aura" first; subtracting them would give NaN and no
  // order.
  const keys = ['glow', 'opacity', 'aura', 'placeholder-layout', 'frame', 'name', 'type', 'id'];
  expect(keys.sort(compareObjectSourceKeys)).toEqual([
    'id',
    'type',
    'placeholder-layout',
    'name',
    'frame',
    'opacity',
    'aura',
    'glow',
  ]);
});

test('the types of records have the fields of the catalogue', () => {
  // Names in memory that belong to the structure of an object, not to the property catalogue. They
  // are taken out before the comparison, or each would count as a difference.
  type Structure =
    | ('id' | 'type' | 'name' | 'parent' | 'locked' | 'visible' | 'frame' | 'iconPosition' | 'start' | 'end')
    | ('position' | 'rotationMode' | 'rotation' | 'scale');
  type Fields<Type extends ObjectType> = Exclude<keyof ObjectOf<Type>, Structure>;
  // Each property maps to its own name or to never, and the lookup at the end joins what is left
  // into a union. "tail" lists only "shape", so it remains for shapes and vanishes for text.
  type Catalogued<Type extends ObjectType> = {
    [Property in ObjectProperty]: Type extends ObjectPropertyTable[Property]['types'][number] ? Property : never;
  }[ObjectProperty];
  // Both directions are needed: the first finds fields without a descriptor, the second described
  // properties that the record type lacks. One such name in any kind keeps the union from being
  // never.
  type Differences = {
    [Type in ObjectType]: Exclude<Fields<Type>, Catalogued<Type>> | Exclude<Catalogued<Type>, Fields<Type>>;
  }[ObjectType];
  expectTypeOf<Differences>().toEqualTypeOf<never>();
});
