/**
 * The numbers of a model: positions of vertices, keys of animations. They lie in the file's BIN chunk, in whatever
 * type and spacing saves the most room, and some of them may be told apart, as changes to the others.
 *
 * A file can hold floats that are no numbers. They count as 0, so that nothing made from them is lost with them.
 */
import type { Glb } from './glb.ts';
import type { Gltf, GltfAccessor, GltfPlace } from './gltf.ts';
import { ELEMENT_WIDTHS, entryAt, existing, FLOAT, UNSIGNED_BYTE, UNSIGNED_INT, UNSIGNED_SHORT } from './gltf.ts';

/** Each accessor is decoded once for each form in which it is asked for. What is given is shared: never change it. */
export interface AccessorReader {
  /** Small integers that stand for fractions come as fractions. */
  read(accessor: number): Float64Array;
  /** As the file has them. */
  readStored(accessor: number): Float64Array;
  /** In single precision; with a factor, the stored values times the factor. */
  single(accessor: number, factor?: number): Float32Array;
}

export function glbAccessorReader({ json, bin }: Glb): AccessorReader {
  const known = new Map<string, Float32Array | Float64Array>();
  const kept = <Values extends Float32Array | Float64Array>(form: string, decode: () => Values): Values => {
    const values = (known.get(form) as Values | undefined) ?? decode();
    known.set(form, values);
    return values;
  };
  const decoded = <Values extends Float32Array | Float64Array>(
    accessor: number,
    Type: new (length: number) => Values,
    scale: Scale,
  ) => decodedValues(json, bin, accessor, Type, scale);
  return {
    read: (accessor) => kept(`read ${accessor}`, () => decoded(accessor, Float64Array, asFractions)),
    readStored: (accessor) => kept(`stored ${accessor}`, () => decoded(accessor, Float64Array, asStored)),
    single: (accessor, factor) =>
      kept(`single ${accessor} ${factor}`, () =>
        decoded(accessor, Float32Array, factor === undefined ? asFractions : () => (value) => value * factor),
      ),
  };
}

/** What becomes of the stored values of an accessor. */
type Scale = (accessor: GltfAccessor) => (value: number) => number;

const asStored: Scale = () => (value) => value;

const asFractions: Scale = ({ componentType, normalized }) => {
  const most = normalized === true ? fractionBase(componentType) : undefined;
  if (most === undefined) return (value) => value;
  return (value) => Math.max(value / most, -1); // the least signed integer has no positive counterpart
};

/** The integer that stands for 1 where an accessor holds fractions; nothing for a type that can't hold any. */
export function fractionBase(componentType: number): number | undefined {
  return COMPONENTS.get(componentType)?.one;
}

interface Component {
  readonly size: number;
  readonly one?: number;
  readonly at: (view: DataView, offset: number) => number;
}

const COMPONENTS: ReadonlyMap<number, Component> = new Map<number, Component>([
  [5120, { size: 1, one: 127, at: (view, offset) => view.getInt8(offset) }],
  [UNSIGNED_BYTE, { size: 1, one: 255, at: (view, offset) => view.getUint8(offset) }],
  [5122, { size: 2, one: 32767, at: (view, offset) => view.getInt16(offset, true) }],
  [UNSIGNED_SHORT, { size: 2, one: 65535, at: (view, offset) => view.getUint16(offset, true) }],
  [UNSIGNED_INT, { size: 4, at: (view, offset) => view.getUint32(offset, true) }],
  [FLOAT, { size: 4, at: (view, offset) => finiteOrZero(view.getFloat32(offset, true)) }],
]);

function finiteOrZero(value: number): number {
  return Number.isFinite(value) ? value : 0;
}

/** A file may declare any number of zeros without holding them. A model that is drawn has far fewer than these. */
const MOST_ZEROS = 2 ** 26;

function decodedValues<Values extends Float32Array | Float64Array>(
  json: Gltf,
  bin: Uint8Array | undefined,
  index: number,
  Type: new (length: number) => Values,
  scale: Scale,
): Values {
  const accessor = existing(json.accessors, index, 'Accessor');
  const { type, componentType, count, sparse } = accessor;
  const width = ELEMENT_WIDTHS.get(type);
  if (width === undefined || type === 'MAT2' || type === 'MAT3') {
    throw new Error(`Accessor ${index}: type ${type} is not read`);
  }
  const component = componentOf(index, componentType);
  const scaled = scale(accessor);
  const source = { json, bin, index };
  const size = width * component.size;

  let values: Values;
  if (accessor.bufferView === undefined) {
    if (!(count >= 0 && count * width <= MOST_ZEROS)) throw new Error(`Accessor ${index}: it holds no ${count} values`);
    values = new Type(count * width);
  } else {
    const spacing = entryAt(json.bufferViews, accessor.bufferView)?.byteStride ?? size;
    const view = placedData(source, accessor, count, size, spacing);
    values = new Type(count * width);
    for (let element = 0, to = 0; element < count; element++) {
      for (let part = 0; part < width; part++, to++) {
        values[to] = scaled(component.at(view, element * spacing + part * component.size));
      }
    }
  }
  if (sparse === undefined) return values;

  const places = componentOf(index, sparse.indices?.componentType);
  const changedAt = placedData(source, sparse.indices, sparse.count, places.size);
  const changes = placedData(source, sparse.values, sparse.count, size);
  for (let change = 0; change < sparse.count; change++) {
    const element = places.at(changedAt, change * places.size);
    if (!(element < count)) {
      throw new Error(`Accessor ${index}: a sparse index ${element} is past its ${count} values`);
    }
    for (let part = 0; part < width; part++) {
      values[element * width + part] = scaled(component.at(changes, change * size + part * component.size));
    }
  }
  return values;
}

function componentOf(index: number, type: number | undefined): Component {
  const component = COMPONENTS.get(type!);
  if (!component) throw new Error(`Accessor ${index}: component type ${type} is not glTF's`);
  return component;
}

interface Source {
  readonly json: Gltf;
  readonly bin: Uint8Array | undefined;
  /** The accessor's own, for what is said about it. */
  readonly index: number;
}

/** The bytes in which so many elements of that size lie, one every `spacing` bytes. */
function placedData(
  { json, bin, index }: Source,
  place: GltfPlace | undefined,
  count: number,
  size: number,
  spacing = size,
): DataView {
  const refused = (problem: string) => new Error(`Accessor ${index}: ${problem}`);
  const name = place?.bufferView;
  const view = entryAt(json.bufferViews, name);
  if (!view) throw refused(`buffer view ${name} does not exist`);
  const extensions = Object.keys(view.extensions ?? {});
  if (extensions.length > 0) throw refused(`buffer view ${name} is compressed (${extensions.join(', ')})`);
  if (view.buffer !== 0 || !bin || json.buffers?.[0]?.uri !== undefined) throw refused('its data is outside the GLB');
  const { byteOffset = 0, byteLength } = view;
  if (!(byteOffset >= 0 && byteLength >= 0 && byteOffset + byteLength <= bin.length)) {
    throw refused(`buffer view ${name} runs past the BIN chunk`);
  }

  const start = place?.byteOffset ?? 0;
  const length = count > 0 ? spacing * (count - 1) + size : 0;
  if (!(count >= 0 && start >= 0 && length >= 0 && start + length <= byteLength)) {
    throw refused('its values run past their buffer view');
  }
  return new DataView(bin.buffer, bin.byteOffset + byteOffset + start, length);
}
