/**
 * The model files of a page, each loaded once however many objects show it. A file that couldn't be loaded stays
 * refused until it is let go.
 */
import { lazily } from '@velmora/core/base/caches/carried';
import { largest } from '@velmora/core/base/numbers/rounding';
import { textModelLetters, type TextModelLetters } from '@velmora/core/animation/text-motion/text-model-letters';
import { checkGltf } from '@velmora/core/media/models/gltf-checks';
import { readGlb } from '@velmora/core/media/models/glb';
import { glbRig, type ModelRig } from '@velmora/core/media/models/model-rig';
import { Box3, type Texture, type BufferGeometry, type Material, type Object3D } from 'three';
import { GLTFLoader, type GLTF } from 'three/addons/loaders/GLTFLoader.js';
import { isGlass } from '../passes/glass.ts';
import { materialsOf } from './drawn-objects.ts';
import { posedByRig } from './loader-plug-in.ts';
import { texturesOf } from './texture-room.ts';

/** As frames name it. The address changes with the file's content, and so it is the file's key. */
export interface ModelFile {
  readonly path: string;
  readonly url: string;
}

export interface LoadedModel {
  readonly gltf: GLTF;
  readonly rig: ModelRig;
  /** By the index of the node in the file. */
  readonly nodes: ReadonlyMap<number, Object3D>;
  /** The box around the model as its file has it, in its own space. */
  readonly restBox: () => Box3;
  readonly hasGlass: () => boolean;
  /** How many textures the material has that has most. */
  readonly mostTextures: () => number;
  /** Of a model that was made of a text. */
  readonly letters?: TextModelLetters;
}

export interface ModelFilesOptions {
  /** How well textures look that are seen at a slant. */
  readonly anisotropy: () => number;
}

export class ModelFiles {
  readonly #options: ModelFilesOptions;
  readonly #pending = new Map<string, Promise<LoadedModel>>();
  readonly #loaded = new Map<string, LoadedModel>();

  constructor(options: ModelFilesOptions) {
    this.#options = options;
  }

  /** The files that have arrived, by their addresses. */
  get loaded(): ReadonlyMap<string, LoadedModel> {
    return this.#loaded;
  }

  /** The same promise for all who ask for the file. */
  load({ url }: ModelFile): Promise<LoadedModel> {
    const known = this.#pending.get(url);
    if (known) return known;
    const loading = readModel(url, this.#options.anisotropy);
    this.#pending.set(url, loading);
    return loading;
  }

  /** Loads the file and draws it from then on. */
  async land(file: ModelFile): Promise<void> {
    const loading = this.load(file);
    const model = await loading;
    if (this.#pending.get(file.url) === loading) this.#loaded.set(file.url, model);
  }

  /** Releases all other files, and answers which. */
  letGo(kept: ReadonlySet<string>): string[] {
    const leaving = [...this.#pending].filter(([url]) => !kept.has(url));
    for (const [url, loading] of leaving) {
      this.#pending.delete(url);
      this.#loaded.delete(url);
      loading.then(
        ({ gltf }) => releaseModel(gltf),
        () => undefined,
      );
    }
    return leaving.map(([url]) => url);
  }

  release(): void {
    this.letGo(new Set());
  }
}

async function readModel(url: string, anisotropy: () => number): Promise<LoadedModel> {
  const response = await fetch(url);
  if (!response.ok) throw new Error(`The model's file answered ${response.status}`);
  const bytes = await response.arrayBuffer();
  const glb = readGlb(new Uint8Array(bytes));
  checkGltf(glb.json, glb.bin?.length ?? 0);
  const rig = glbRig(glb);
  const letters = textModelLetters(glb.json);

  const gltf = await new GLTFLoader().register(posedByRig).parseAsync(bytes, '');
  for (const texture of allTextures(materialsOf(...gltf.scenes))) texture.anisotropy = anisotropy();
  const restBox = lazily(() => new Box3().setFromObject(gltf.scene));
  const mostTextures = lazily(() =>
    largest(
      Array.from(materialsOf(...gltf.scenes), (material) => texturesOf(material).size),
      0,
    ),
  );
  const hasGlass = lazily(() => [...materialsOf(...gltf.scenes)].some(isGlass));
  return { gltf, rig, nodes: fileNodes(gltf), restBox, hasGlass, mostTextures, ...(letters && { letters }) };
}

/** Names don't tell nodes: the loader changes them. */
function fileNodes({ parser }: GLTF): Map<number, Object3D> {
  return new Map(
    Array.from(parser.associations).flatMap(([object, { nodes: node } = {}]): [number, Object3D][] => {
      return node !== undefined && 'isObject3D' in object ? [[node, object as Object3D]] : [];
    }),
  );
}

function releaseModel({ scenes }: GLTF): void {
  const geometries = new Set<BufferGeometry>();
  for (const scene of scenes) {
    scene.traverse((object) => {
      if ('geometry' in object) geometries.add(object.geometry as BufferGeometry);
    });
  }
  const materials = materialsOf(...scenes);
  const textures = allTextures(materials);
  for (const each of [...geometries, ...materials, ...textures]) each.dispose();
  for (const image of new Set(Array.from(textures, ({ image }) => image as unknown))) {
    if (image instanceof ImageBitmap) image.close();
  }
}

function allTextures(materials: Iterable<Material>): Set<Texture> {
  return new Set(Array.from(materials).flatMap((material) => [...texturesOf(material).values()]));
}
