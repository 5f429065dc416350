/**
 * What the loader of the library may take from a model's file, which can come from anywhere. A model is posed by its
 * rig and never by the clips in its file, and everything that it shows lies inside the file.
 */
import { isRecord } from '@velmora/core/base/data/plain-data';
import { latin1Bytes } from '@velmora/core/media/bytes';
import { MODEL_EXTENSIONS } from '@velmora/core/media/models/gltf-checks';
import { velmoraExtras } from '@velmora/core/media/models/model-rig';
import { Mesh, type BufferGeometry, type Object3D } from 'three';
import type { GLTF, GLTFLoaderPlugin, GLTFParser } from 'three/addons/loaders/GLTFLoader.js';

/** The JSON of the file, which the loader reads only after the plug-in has gone over it. */
interface LoaderJson {
  scene?: number;
  scenes?: unknown[];
  nodes?: { extras?: unknown }[];
  animations?: unknown;
  images?: { uri?: string }[];
  buffers?: { uri?: string }[];
}

/** Made for one file. */
export function posedByRig(parser: GLTFParser): GLTFLoaderPlugin {
  const json = parser.json as LoaderJson;
  const pictures: string[] = [];
  return {
    name: 'velmora-posed-by-rig',
    async beforeRoot() {
      delete json.animations;
      keepDefaultScene(json);
      keepInside(json, pictures);
      stripForeign(json);
    },
    async afterRoot(model) {
      for (const url of pictures) URL.revokeObjectURL(url);
      addFlatNormals(model);
      markPieces(parser);
    },
  };
}

/** With several scenes the loader loses track of which node is which. */
function keepDefaultScene(json: LoaderJson): void {
  if (!json.scenes || json.scenes.length < 2) return;
  json.scenes = [json.scenes[json.scene ?? 0]];
  json.scene = 0;
}

/** Nothing is loaded from elsewhere. The loader fetches pictures that stand in the JSON, which pages may not. */
function keepInside({ images = [], buffers = [] }: LoaderJson, pictures: string[]): void {
  for (const buffer of buffers) delete buffer.uri;
  for (const image of images) {
    const { uri } = image;
    delete image.uri;
    if (!uri?.startsWith('data:')) continue;
    image.uri = URL.createObjectURL(new Blob([dataUrlBytes(uri)]));
    pictures.push(image.uri);
  }
}

function dataUrlBytes(url: string): Uint8Array<ArrayBuffer> {
  const comma = url.indexOf(',');
  const text = url.slice(comma + 1).replace(/%([\da-f]{2})/gi, (_, digits) => {
    return String.fromCharCode(Number.parseInt(digits, 16));
  });
  return latin1Bytes(/;base64$/i.test(url.slice(0, comma)) ? atob(text) : text) as Uint8Array<ArrayBuffer>;
}

const CASTS_NO_SHADOW = { velmora: { 'cast-shadow': false } };

/** Whether the model's file lets a node, and what hangs on it, cast shadows. */
export function mayCastShadow({ userData }: { readonly userData: Readonly<Record<string, unknown>> }): boolean {
  return velmoraExtras({ extras: userData })['cast-shadow'] !== false;
}

/** Leaves the extensions that are drawn, and of what else programs wrote only who casts no shadow. */
function stripForeign(json: LoaderJson): void {
  const shadowless = new Set((json.nodes ?? []).filter((node) => velmoraExtras(node)['cast-shadow'] === false));
  const waiting: unknown[] = [json];
  while (waiting.length > 0) {
    const part = waiting.pop();
    if (Array.isArray(part)) {
      for (const each of part) if (typeof each === 'object') waiting.push(each);
    }
    if (!isRecord(part)) continue;
    const record = part as Record<string, unknown>;
    delete record.extras;
    if (isRecord(record.extensions)) {
      const drawn = Object.entries(record.extensions).filter(([name]) => MODEL_EXTENSIONS.has(name));
      record.extensions = Object.fromEntries(drawn);
    }
    for (const each of Object.values(record)) if (typeof each === 'object') waiting.push(each);
  }
  for (const node of shadowless) node.extras = CASTS_NO_SHADOW;
}

/** A mesh of several materials comes as a piece for each, and its node says of all of them that they cast no shadow. */
function markPieces({ associations }: GLTFParser): void {
  for (const [object, { nodes: node } = {}] of associations) {
    if (node === undefined || !('isGroup' in object) || mayCastShadow(object as Object3D)) continue;
    for (const piece of (object as Object3D).children) {
      if (associations.get(piece)?.nodes === undefined) Object.assign(piece.userData, CASTS_NO_SHADOW);
    }
  }
}

/** Meshes without normals get those of their faces. */
function addFlatNormals({ scenes }: GLTF): void {
  const made = new Map<BufferGeometry, BufferGeometry>();
  for (const scene of scenes) {
    scene.traverse((object) => {
      if (!(object instanceof Mesh) || object.geometry.hasAttribute('normal')) return;
      const { geometry } = object;
      if (!made.has(geometry)) made.set(geometry, withFaceNormals(geometry));
      object.geometry = made.get(geometry)!;
    });
  }
}

function withFaceNormals(geometry: BufferGeometry): BufferGeometry {
  const flat = geometry.index ? geometry.toNonIndexed() : geometry;
  flat.boundingBox = geometry.boundingBox;
  flat.boundingSphere = geometry.boundingSphere;
  flat.computeVertexNormals();
  return flat;
}
