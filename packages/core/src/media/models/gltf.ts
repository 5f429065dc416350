/**
 * glTF, the JSON inside a model's file: nodes that stand below each other and draw meshes, and accessors, the lists
 * of numbers from which meshes and animations are made. All refer to each other by index.
 *
 * The types say what glTF asks for, not what a file holds. Reading makes sure of the lists and their records; every
 * other value is only a claim, so an index is looked up with `entryAt` or `existing`, and the rest is checked before
 * it is used.
 */
import { Memo } from '../../base/caches/carried.ts';
import { isRecord } from '../../base/data/plain-data.ts';
import { ModelLimitError } from './model-refusal.ts';

export interface Gltf {
  readonly asset?: { readonly version?: string; readonly extras?: unknown };
  readonly scene?: number;
  readonly scenes?: readonly { readonly nodes?: readonly number[] }[];
  readonly nodes?: readonly GltfNode[];
  readonly meshes?: readonly GltfMesh[];
  readonly skins?: readonly GltfSkin[];
  readonly materials?: readonly GltfMaterial[];
  readonly animations?: readonly GltfAnimation[];
  readonly accessors?: readonly GltfAccessor[];
  readonly bufferViews?: readonly GltfBufferView[];
  readonly buffers?: readonly { readonly uri?: string; readonly byteLength?: number }[];
  readonly images?: readonly GltfImage[];
  readonly textures?: readonly GltfTexture[];
  readonly extensionsUsed?: readonly string[];
  readonly extensionsRequired?: readonly string[];
}

interface Extended {
  readonly extensions?: Readonly<Record<string, { readonly source?: number } | undefined>>;
}

/** What the author of a model, or a program, may have written on its parts. */
export interface GltfNamed {
  readonly name?: string;
  readonly extras?: unknown;
}

export interface GltfMaterial extends GltfNamed {
  readonly extensions?: { readonly KHR_materials_transmission?: { readonly transmissionFactor?: number } };
}

export interface GltfNode extends Extended, GltfNamed {
  readonly children?: readonly number[];
  readonly mesh?: number;
  readonly skin?: number;
  readonly weights?: readonly number[];
  /** A node has either its whole matrix, column after column, or the three parts of one. */
  readonly matrix?: readonly number[];
  readonly translation?: readonly number[];
  readonly rotation?: readonly number[];
  readonly scale?: readonly number[];
}

export interface GltfSkin {
  readonly joints?: readonly number[];
  readonly inverseBindMatrices?: number;
}

export interface GltfMesh {
  readonly primitives?: readonly GltfPrimitive[];
  readonly weights?: readonly number[];
}

/** Accessors by what they give each vertex: its `POSITION`, its `NORMAL` and so on. */
export type GltfAttributes = Readonly<Record<string, number>>;

export interface GltfPrimitive extends Extended {
  readonly attributes?: GltfAttributes;
  readonly indices?: number;
  readonly mode?: number;
  readonly targets?: readonly GltfAttributes[];
}

export interface GltfAnimation extends GltfNamed {
  readonly channels?: readonly GltfChannel[];
  readonly samplers?: readonly { readonly input?: number; readonly output?: number; readonly interpolation?: string }[];
  /** glTF 1 had these. */
  readonly parameters?: unknown;
}

export interface GltfChannel {
  readonly sampler?: number;
  readonly target?: { readonly node?: number; readonly path?: string };
}

/** Where numbers begin: in a buffer view, so many bytes after its start. */
export interface GltfPlace {
  readonly bufferView?: number;
  readonly byteOffset?: number;
}

export interface GltfAccessor extends GltfPlace {
  readonly type: string;
  readonly componentType: number;
  readonly count: number;
  readonly normalized?: boolean;
  readonly min?: readonly number[];
  readonly max?: readonly number[];
  /** Elements that replace some of the accessor's own, each at the index given for it. */
  readonly sparse?: {
    readonly count: number;
    readonly indices?: GltfPlace & { readonly componentType: number };
    readonly values?: GltfPlace;
  };
}

export interface GltfBufferView extends Extended {
  readonly buffer: number;
  readonly byteOffset?: number;
  readonly byteLength: number;
  readonly byteStride?: number;
}

export interface GltfImage {
  readonly uri?: string;
  readonly bufferView?: number;
}

export interface GltfTexture extends Extended {
  readonly source?: number;
  readonly sampler?: number;
}

/** The parsed JSON as a model of glTF 2, whose lists are lists. */
export function readGltf(json: unknown): Gltf {
  const file = isRecord(json) ? json : {};
  const version = isRecord(file.asset) ? file.asset.version : undefined;
  if (version === undefined) throw new ModelLimitError('The file states no glTF version', { kind: 'version' });
  if (typeof version !== 'string' || !/^2\.\d+$/.test(version)) {
    const message = `The file's glTF version is ${JSON.stringify(version)}, not 2.x`;
    throw new ModelLimitError(message, { kind: 'version' });
  }
  checkShape(file, FILE_SHAPE);
  return file;
}

/** What stands under a record's keys: a record, a list of values, or a list of records with such keys of their own. */
interface Shape {
  readonly [key: string]: 'record' | 'values' | Shape;
}

const FILE_SHAPE: Shape = {
  accessors: {},
  animations: { channels: {}, samplers: {} },
  bufferViews: {},
  buffers: {},
  cameras: {},
  extensionsRequired: 'values',
  extensionsUsed: 'values',
  images: {},
  materials: {},
  meshes: { primitives: { attributes: 'record', targets: {} }, weights: 'values' },
  nodes: { children: 'values', weights: 'values' },
  samplers: {},
  scenes: { nodes: 'values' },
  skins: { joints: 'values' },
  textures: {},
};

function checkShape(record: Readonly<Record<string, unknown>>, shape: Shape): void {
  const present = Object.entries(shape).filter(([key]) => record[key] !== undefined);
  for (const [key, inner] of present) {
    if (inner === 'record' ? !isRecord(record[key]) : !Array.isArray(record[key])) {
      throw new Error(`The file's ${key} is not a ${inner === 'record' ? 'record' : 'list'}`);
    }
  }
  for (const [key, inner] of present) {
    if (typeof inner === 'string') continue;
    for (const item of record[key] as readonly unknown[]) {
      if (!isRecord(item)) throw new Error(`The file's ${key} is not a list of records`);
      checkShape(item, inner);
    }
  }
}

export function entryAt<Entry>(entries: readonly Entry[] | undefined, index: number | undefined): Entry | undefined {
  return Number.isInteger(index) ? entries?.[index!] : undefined;
}

/** The entry, or a refusal that names it, as in "Mesh 3 does not exist". */
export function existing<Entry>(entries: readonly Entry[] | undefined, index: number | undefined, name: string): Entry {
  const entry = entryAt(entries, index);
  if (entry === undefined) throw new Error(`${name} ${index} does not exist`);
  return entry;
}

/** Numbers of an element, by the accessor's type. */
export const ELEMENT_WIDTHS: ReadonlyMap<string, number> = new Map([
  ['SCALAR', 1],
  ['VEC2', 2],
  ['VEC3', 3],
  ['VEC4', 4],
  ['MAT2', 4],
  ['MAT3', 9],
  ['MAT4', 16],
]);

export const UNSIGNED_BYTE = 5121;
export const UNSIGNED_SHORT = 5123;
export const UNSIGNED_INT = 5125;
export const FLOAT = 5126;

/** Bytes of a number, by the accessor's component type. */
export const COMPONENT_SIZES: ReadonlyMap<number, number> = new Map([
  [5120, 1],
  [UNSIGNED_BYTE, 1],
  [5122, 2],
  [UNSIGNED_SHORT, 2],
  [UNSIGNED_INT, 4],
  [FLOAT, 4],
]);

/** The bytes of an element; `NaN` for a type that glTF doesn't know. */
export function elementSize({ type, componentType }: GltfAccessor): number {
  return (ELEMENT_WIDTHS.get(type) ?? Number.NaN) * (COMPONENT_SIZES.get(componentType) ?? Number.NaN);
}

/** How many morph targets each mesh has. All its primitives should have the same number. */
function morphTargetCounts(gltf: Gltf): readonly number[] {
  return targetCounts.get(gltf, ({ meshes = [] }) =>
    meshes.map(({ primitives = [] }) =>
      primitives.reduce((most, { targets = [] }) => Math.max(most, targets.length), 0),
    ),
  );
}

const targetCounts = new Memo<Gltf, readonly number[]>();

/** The same for the mesh that a node draws. */
export function nodeTargetCount(gltf: Gltf, { mesh }: GltfNode): number {
  return entryAt(morphTargetCounts(gltf), mesh) ?? 0;
}
