/**
 * How each property is stored: the one table that decides which changes of two people merge.
 *
 * Most properties are one value, and the last one stands. Records whose parts are right in any mixture are stored part
 * by part. Properties that are only right together are stored as one. Every open document keeps what it holds in the
 * form that this table had, so a change here is a change of the format that people in one room share.
 */
import { PARTIAL_OVERRIDE_KEYS, TEXT_POINT_KEYS } from '@velmora/core/objects/catalogue/key-families';

/** Properties that are stored together: a record's own parts, and neighbours that change with it. */
export interface StoredUnit {
  /** The key under which the sequence holds the whole. */
  readonly key: string;
  /**
   * `plain`: one value. `parts`: a record, and a change of one of its parts beside it. `group`: several properties in
   * one value. `list`: items by their ids.
   */
  readonly kind: 'plain' | 'parts' | 'group' | 'list';
  /** What stands before the names of the unit's properties. */
  readonly scope: string;
}

export interface PropertyPlace {
  readonly unit: StoredUnit;
  /** The property's name in a unit of several; none for the unit's own value. */
  readonly member?: string;
}

export interface EntryPlace {
  readonly unit: StoredUnit;
  /** Which part or item the entry is; none for the whole. */
  readonly part?: string;
}

/** Begins the key of a slide's change to an inherited object: `object:title.frame`. */
export const OVERRIDE = 'object:';
/** Begins the key of a keyframe or cue of a step: `event:k1`. */
export const EVENT = 'event:';

/** Records whose parts may be changed alone. The rest of them would be wrong in some mixtures. */
const PARTED: ReadonlySet<string> = new Set([
  ...PARTIAL_OVERRIDE_KEYS.filter((key) => key !== 'rotation'),
  'drop-shadow',
  'motion-blur',
  'soundtrack',
  'self-playing',
]);

/**
 * Where a text's frame stands, and which of its sides it sets, follows from these. They are stored with the frame: when
 * one changes together with the frame, what others did to the old frame at the same time no longer fits.
 */
const WITH_THE_FRAME: ReadonlySet<string> = new Set(TEXT_POINT_KEYS);

/** One of these without the others would say something that nobody meant. */
const GROUPS: readonly (readonly string[])[] = [
  ['parent', 'parent-node', 'parent-inverse'],
  ['rotation', 'rotation-mode'],
  ['poster', 'poster-time'],
];
const GROUP_OF: ReadonlyMap<string, string> = new Map(
  GROUPS.flatMap((members) => members.map((member) => [member, `${members[0]}+`] as const)),
);

const LISTS: ReadonlySet<string> = new Set(['constraints']);

/** The parts of a keyframe that are only right together. */
const EVENT_TIMES: ReadonlySet<string> = new Set(['time', 'begin', 'interrupted']);

/** The field under which a value stands that is no record with parts. */
export const UNPARTED = '=';

/** Fields that say what the record is: when one changes, nothing of the old record is kept. */
const DEFINING_FIELDS: ReadonlySet<string> = new Set(['kind', 'target', UNPARTED]);

export function placeOfProperty(key: string): PropertyPlace {
  const { scope, name } = scopeOf(key);
  if (name === undefined) return { unit: { key, kind: key.startsWith(EVENT) ? 'parts' : 'plain', scope } };
  const group = GROUP_OF.get(name);
  if (group !== undefined) return { unit: { key: scope + group, kind: 'group', scope }, member: name };
  if (WITH_THE_FRAME.has(name)) return { unit: { key: `${scope}frame`, kind: 'parts', scope }, member: name };
  return { unit: { key, kind: kindOf(name), scope } };
}

export function placeOfEntry(key: string): EntryPlace {
  const { scope, name } = scopeOf(key);
  if (name === undefined) {
    if (!key.startsWith(EVENT)) return { unit: { key, kind: 'plain', scope } };
    const dot = key.indexOf('.');
    const whole = dot < 0 ? key : key.slice(0, dot);
    return { unit: { key: whole, kind: 'parts', scope }, ...(dot >= 0 && { part: key.slice(dot + 1) }) };
  }
  const dot = name.indexOf('.');
  const base = dot < 0 ? name : name.slice(0, dot);
  const kind = base.endsWith('+') ? 'group' : kindOf(base);
  if (dot < 0 || kind === 'plain' || kind === 'group') return { unit: { key, kind, scope } };
  return { unit: { key: scope + base, kind, scope }, part: name.slice(dot + 1) };
}

function kindOf(name: string): StoredUnit['kind'] {
  if (PARTED.has(name)) return 'parts';
  return LISTS.has(name) ? 'list' : 'plain';
}

/** Properties of objects have a name after their scope; other keys that name something are taken as they are. */
function scopeOf(key: string): { readonly scope: string; readonly name?: string } {
  if (key.startsWith(OVERRIDE)) {
    const end = key.indexOf('.') + 1;
    return end === 0 ? { scope: '' } : { scope: key.slice(0, end), name: key.slice(end) };
  }
  return key.includes(':') ? { scope: '' } : { scope: '', name: key };
}

/** The name under which a field of a parted record is stored beside the whole. */
export function partOfField(unit: StoredUnit, field: string): string {
  return unit.key.startsWith(EVENT) && EVENT_TIMES.has(field) ? 'when' : field;
}

/** Whether the field of a frame is a property of its own. */
export function isNeighbour(unit: StoredUnit, field: string): boolean {
  return WITH_THE_FRAME.has(field) && unit.key === `${unit.scope}frame`;
}

export function definesRecord(field: string): boolean {
  return DEFINING_FIELDS.has(field);
}
