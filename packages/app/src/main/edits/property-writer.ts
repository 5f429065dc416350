/**
 * Changes of objects, turned into what the shared document stores.
 *
 * Appliers say how an object shall be, in the terms of memory and with frames as they are drawn. What that means for
 * storage differs. An own object stores its properties without those that go without saying. An inherited one stores
 * only what the slide changes, and keeps following its layout in everything else. And a text that grows with its words
 * stores the box that it has without them, which moves when its alignment changes; drawn, it must stay where it is.
 */
import { isPlainRecord, isRecord, type PlainRecord, sameData } from '@velmora/core/base/data/plain-data';
import { millionths } from '@velmora/core/base/numbers/rounding';
import { NO_GROWN_SIDES, grownSides } from '@velmora/core/objects/catalogue/grown-sides';
import { PARTIAL_OVERRIDE_KEYS, RELATION_KEYS, TEXT_POINT_KEYS } from '@velmora/core/objects/catalogue/key-families';
import { PRESENTATION_OBJECT_SOURCE_KEYS } from '@velmora/core/objects/catalogue/object-keys';
import { OBJECT_PROPERTY_DESCRIPTORS, type ObjectProperty } from '@velmora/core/objects/catalogue/object-properties';
import { frameHeldAcrossGrowth, writtenTextFrame } from '@velmora/core/objects/geometry/text-growth';
import { objectModelKey } from '@velmora/core/objects/records/object-key-names';
import type { ObjectRecord, TextObject } from '@velmora/core/objects/records/object-record';
import type { Frame, LineEnd } from '@velmora/core/objects/records/property-values';
import { type KeyOptions, readObjectKey } from '@velmora/core/objects/records/read-object-key';
import { overrideObject } from '@velmora/core/scene/inherit/object-overrides';
import { clearedPropertyDefault } from '@velmora/core/scene/inherit/override-entries';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { kebabCaseKey } from '@velmora/core/base/text/keys';
import { objectSourceValues } from '../../shared/document/stored-values.ts';
import type { SlideEditContext } from './slide-edit-context.ts';
import type { StagedWrite } from './staged-values.ts';

/** A frame as it is drawn; sides that are left out stay as they are. */
export type FrameChange = Partial<Frame>;

export interface Relation {
  readonly parent: string | null;
  readonly parentNode?: unknown;
  readonly parentInverse?: unknown;
}

interface PropertyChange {
  /** In the spelling of files; absent when the property is given up. */
  readonly value: unknown;
  readonly model: unknown;
  /** Leaves an inherited object without a value that its layout gives it. */
  readonly clear: boolean;
}

interface ObjectChange {
  readonly properties: Map<string, PropertyChange>;
  frame: FrameChange | undefined;
}

/** What decides where the stored box of a text lies for one that is drawn. */
const MOVES_STORED_BOX: ReadonlySet<string> = new Set([
  ...TEXT_POINT_KEYS,
  'anchor-point',
  'rotation',
  'scale',
  'min-height',
]);
const PARTIAL_KEYS: ReadonlySet<string> = new Set(PARTIAL_OVERRIDE_KEYS);
/** One of these takes the place of the other. */
const MEDIUM_KEYS = ['file', 'url'];

export class ObjectPropertyWriter {
  readonly view: SlideEditContext;
  readonly #changes = new Map<string, ObjectChange>();
  readonly #writes: StagedWrite[] = [];

  constructor(view: SlideEditContext) {
    this.view = view;
  }

  /** Whether anything was set. It may still be what the document holds already. */
  get pending(): boolean {
    return this.#changes.size > 0 || this.#writes.length > 0;
  }

  /**
   * Sets a property by its name in memory.
   *
   * @param value undefined or null gives the property up; an inherited object then follows its layout again
   */
  setProperty(
    id: string,
    property: string,
    value: unknown,
    { clear = false }: { readonly clear?: boolean } = {},
  ): void {
    this.set(id, sourceKeyOf(this.#object(id), property), value, { clear });
  }

  /** The same by the key of files; the value is still spelled as in memory. */
  set(id: string, key: string, value: unknown, { clear = false }: { readonly clear?: boolean } = {}): void {
    if ((RELATION_KEYS as readonly string[]).includes(key)) {
      throw new TypeError(`"${key}" is written with the rest of the object's relation to its parent, by setRelation`);
    }
    if (key === 'frame' && isRecord(value) && this.#object(id).type !== 'audio')
      this.setFrame(id, value as FrameChange);
    else this.#set(id, key, value, clear);
  }

  #set(id: string, key: string, value: unknown, clear: boolean): void {
    const object = this.#object(id);
    if (value === undefined || value === null) {
      this.#change(id).properties.set(key, { value: undefined, model: undefined, clear });
      return;
    }
    const read = readObjectKey(key, value, object.type, [id, key], this.#readingOf(id));
    this.#change(id).properties.set(key, { value: read.value ?? undefined, model: read.model ?? undefined, clear });
  }

  #readingOf(id: string): KeyOptions {
    const shown = this.after(id);
    return {
      spelling: 'edit',
      theme: this.view.context.theme.themeDocument !== undefined,
      ...('rotationMode' in shown && { rotationMode: shown.rotationMode }),
      ...(shown.type === 'light' && { lightType: shown.lightType }),
      grows: shown.type === 'text' ? grownSides(shown) : NO_GROWN_SIDES,
    };
  }

  /** Places an object by its box as it is drawn. */
  setFrame(id: string, frame: FrameChange): void {
    const change = this.#change(id);
    change.frame = { ...change.frame, ...frame };
    const object = this.#object(id);
    if (object.type !== 'text') return;
    const grows = grownSides(object);
    const { width, height } = frame;
    if ((grows.width && width !== undefined) || (grows.height && height !== undefined)) {
      // Until a page has measured it anew, the text is as large as its author has just seen it.
      this.view.staged.stageSize(this.view.slideId, id, {
        ...(grows.width && width !== undefined && { width }),
        ...(grows.height && height !== undefined && { height }),
      });
    }
  }

  /** Gives one part of a changed record back to the layout. */
  resetPart(id: string, key: string, part: string): void {
    const current = this.view.overridesOf(id)[key];
    if (!isPlainRecord(current) || current[part] === undefined) return;
    const left = Object.entries(current).filter(([name]) => name !== part);
    this.push(this.view.overrideWrite(id, key, left.length > 0 ? Object.fromEntries(left) : undefined));
  }

  setLineEnd(id: string, name: 'start' | 'end', end: LineEnd): void {
    this.#set(id, name, end, false);
  }

  /** The keys of an object's relation to its parent are only right together. */
  setRelation(id: string, relation: Relation): void {
    const object = this.#object(id);
    const values = RELATION_KEYS.flatMap((key) => {
      if (!PRESENTATION_OBJECT_SOURCE_KEYS[object.type].has(key)) return [];
      const given = relation[objectModelKey(object.type, key) as keyof Relation];
      if (given === undefined || given === null) return [{ key, value: undefined }];
      return [
        { key, value: readObjectKey(key, given, object.type, [id, key], this.#readingOf(id)).value ?? undefined },
      ];
    });
    const own = this.view.ownEntry(id);
    if (own) {
      this.#writes.push(...values.map(({ key, value }): StagedWrite => [own, key, value]));
      return;
    }
    const overrides = this.view.overridesOf(id);
    const inherited = (key: string): unknown => this.view.inheritedValue(id, key);
    const isOverridden = values.some(({ key }) => overrides[key] !== undefined);
    if (!isOverridden && values.every(({ key, value }) => sameData(value, inherited(key)))) return;
    const isRelated = values.some(({ key, value }) => value !== undefined || inherited(key) !== undefined);
    for (const { key, value } of values) {
      const isCleared = inherited(key) !== undefined || (key === 'parent' && isRelated);
      this.#writes.push(this.view.overrideWrite(id, key, value ?? (isCleared ? null : undefined)));
    }
  }

  push(...writes: readonly StagedWrite[]): void {
    this.#writes.push(...writes);
  }

  /** The object as it will be, drawn as its author sees it. */
  after(id: string): SlideObject {
    const object = this.#object(id);
    const change = this.#changes.get(id);
    if (!change) return object;
    const changed: Record<string, unknown> = { ...object };
    for (const [key, { model }] of change.properties) {
      const name = objectModelKey(object.type, key);
      if (model === undefined) delete changed[name];
      else changed[name] = model;
    }
    if (change.frame && 'frame' in object) changed.frame = { ...object.frame, ...change.frame };
    return changed as unknown as SlideObject;
  }

  /** Stages all changes, so that the next operation sees them, and says whether any of them changes something. */
  stage(): boolean {
    const writes = [
      ...Array.from(this.#changes, ([id, change]) => {
        const own = this.view.ownEntry(id);
        return own
          ? this.#ownWrites(id, change).map(([key, value]): StagedWrite => [own, key, value])
          : this.#overrideWrites(id, change);
      }).flat(),
      ...this.#writes,
    ];
    const { staged } = this.view;
    const changing = writes.filter(([entity, key, value]) => !sameData(staged.get(entity, key), value));
    staged.stage(changing);
    return changing.length > 0;
  }

  #object(id: string): SlideObject {
    const object = this.view.hierarchy.get(id);
    if (!object) throw new RangeError(`Unknown object "${id}" ${this.view.place()}`);
    return object;
  }

  #change(id: string): ObjectChange {
    this.#object(id);
    let change = this.#changes.get(id);
    if (!change) this.#changes.set(id, (change = { properties: new Map(), frame: undefined }));
    return change;
  }

  /** The frame as files hold it, if it has to be written. */
  #storedFrame(id: string, { properties, frame }: ObjectChange): PlainRecord | undefined {
    const [before, after] = [this.#object(id), this.after(id)];
    if (!('frame' in after)) return undefined;
    if (after.type !== 'text' || before.type !== 'text') {
      if (!frame) return undefined;
      return after.type === 'table' ? placeOf(after.frame) : roundedFrame(after.frame);
    }
    if (!frame && ![...properties.keys()].some((key) => MOVES_STORED_BOX.has(key) || key === 'column-count'))
      return undefined;
    // Whoever gives a new place has seen the text there; otherwise it stays where it is drawn.
    const isPlaced = frame?.x !== undefined && frame.y !== undefined;
    const drawn = isPlaced
      ? after.frame
      : frameHeldAcrossGrowth(before as TextObject, after as TextObject, after.frame);
    return { ...writtenTextFrame({ ...(after as TextObject), frame: drawn }) };
  }

  // Own objects

  #ownWrites(id: string, change: ObjectChange): (readonly [key: string, value: unknown])[] {
    const { object } = this.view.ownRecord(id) ?? { object: this.#object(id) };
    const after: Record<string, unknown> = { ...object };
    const beside: (readonly [string, unknown])[] = [];
    for (const [key, { value, model }] of change.properties) {
      if (BESIDE.has(key) && !(key === 'poster' && object.type === 'video')) beside.push([key, value]);
      else if (model === undefined) delete after[objectModelKey(object.type, key)];
      else after[objectModelKey(object.type, key)] = model;
    }
    const stored = objectSourceValues(after as unknown as ObjectRecord);
    const writes = Array.from(change.properties.keys())
      .filter((key) => !beside.some(([each]) => each === key))
      .map((key) => [key, stored[key]] as const);
    const frame = this.#storedFrame(id, change);
    return [...writes, ...beside, ...(frame ? [['frame', frame] as const] : [])];
  }

  // Inherited objects

  #overrideWrites(id: string, change: ObjectChange): StagedWrite[] {
    const current = this.view.overridesOf(id);
    const next: Record<string, unknown> = { ...current };
    const put = (key: string, value: unknown): void => {
      if (value === undefined) delete next[key];
      else next[key] = value;
    };
    for (const [key, property] of change.properties) {
      put(key, this.#overrideValue(id, key, property));
      if (key === 'rotation' && typeof current['rotation-mode'] === 'string' && this.#object(id).type === 'text') {
        put('rotation-mode', undefined);
      }
      const other = MEDIUM_KEYS.find((each) => each !== key);
      if (MEDIUM_KEYS.includes(key) && property.value !== undefined) put(other!, undefined);
    }
    const frame = this.#storedFrame(id, change);
    if (frame) put('frame', this.#overrideFrame(id, next, frame));
    const keys = new Set([...Object.keys(current), ...Object.keys(next)]);
    return Array.from(keys)
      .filter((key) => !sameData(current[key], next[key]))
      .map((key) => this.view.overrideWrite(id, key, next[key]));
  }

  /** What the slide has to say so that an inherited object has the value. An override that is there stays one. */
  #overrideValue(id: string, key: string, { value, model, clear }: PropertyChange): unknown {
    const base = this.view.inheritedValue(id, key);
    const current = this.view.overridesOf(id)[key];
    if (value === undefined) return clear && base !== undefined ? null : undefined;
    if (PARTIAL_KEYS.has(key) && key !== 'anchor-point' && isPlainRecord(value)) {
      const merged = this.#changedParts(id, key, value, base, current);
      if (merged !== NOT_IN_PARTS) return merged;
    }
    if (current !== undefined || this.view.isFitted(id, key)) return value;
    return sameData(value, base) || (base === undefined && this.view.isDefault(id, key, model)) ? undefined : value;
  }

  /** Only the parts that differ, so that the others go on following the layout. */
  #changedParts(id: string, key: string, value: PlainRecord, base: unknown, current: unknown): unknown {
    const inherited = this.view.inherited.get(id)!;
    const { type } = inherited;
    const mode = 'rotationMode' in inherited ? inherited.rotationMode : undefined;
    const after = this.after(id);
    const modeAfter = 'rotationMode' in after ? after.rotationMode : undefined;
    const whole = clearedPropertyDefault(key, base, { type, rotationMode: mode }, modeAfter);
    if (!isPlainRecord(whole) || type === 'floor') return NOT_IN_PARTS;
    const known = isPlainRecord(current) ? current : {};
    const parts = Object.entries(value).filter(
      ([part, each]) => known[part] !== undefined || !sameData(each, whole[part]),
    );
    const merged = { ...known, ...Object.fromEntries(parts) };
    return Object.keys(merged).length > 0 ? merged : undefined;
  }

  /**
   * The override with which the object is stored at the frame. Some properties move an inherited object by themselves,
   * so the outcome decides and not the difference to the layout.
   */
  #overrideFrame(id: string, overrides: PlainRecord, wanted: PlainRecord): PlainRecord | undefined {
    const inherited = this.view.inherited.get(id)!;
    let frame: PlainRecord = isPlainRecord(overrides.frame) ? { ...overrides.frame } : {};
    const after = this.after(id);
    if (after.type === 'text')
      frame = Object.fromEntries(Object.entries(frame).filter(([side]) => wanted[side] !== undefined));
    for (let attempt = 0; attempt < 2; attempt++) {
      const { object } = overrideObject(inherited, { ...overrides, frame }, []);
      const shown = 'frame' in object ? storedFrameOf(object) : {};
      const missed = Object.entries(wanted).filter(([side, length]) => !sameLength(shown[side], length));
      if (missed.length === 0) break;
      frame = { ...frame, ...Object.fromEntries(missed) };
    }
    return Object.keys(frame).length > 0 ? frame : undefined;
  }
}

/** What an object shows stands beside its record. */
const BESIDE: ReadonlySet<string> = new Set(['file', 'url', 'poster', 'placeholder-layout']);
const NOT_IN_PARTS = Symbol('a value that is written as a whole');

function sourceKeyOf({ type }: ObjectRecord, property: string): string {
  if (type === 'audio' && property === 'iconPosition') return 'frame';
  return Object.hasOwn(OBJECT_PROPERTY_DESCRIPTORS, property)
    ? OBJECT_PROPERTY_DESCRIPTORS[property as ObjectProperty].sourceKey
    : kebabCaseKey(property);
}

function storedFrameOf(object: SlideObject & { readonly frame: Frame }): PlainRecord {
  if (object.type === 'text') return { ...writtenTextFrame(object) };
  return object.type === 'table' ? placeOf(object.frame) : roundedFrame(object.frame);
}

function placeOf({ x, y }: Frame): PlainRecord {
  return { x: millionths(x), y: millionths(y) };
}

function roundedFrame({ x, y, width, height }: Frame): PlainRecord {
  return { ...placeOf({ x, y, width, height }), width: millionths(width), height: millionths(height) };
}

function sameLength(a: unknown, b: unknown): boolean {
  return typeof a === 'number' && typeof b === 'number' ? millionths(a) === millionths(b) : a === b;
}
