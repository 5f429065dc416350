/**
 * What code that builds a model finds around it. It runs in a page of its own, without network or storage, and answers a
 * scene with its Actions, or a whole GLB. Anybody may have written the code: nothing here keeps it from changing this
 * page, so whoever takes the answer reads it as a stranger's file.
 */
import * as physics from 'cannon-es';
import * as three from 'three';
import { GLTFExporter } from 'three/addons/exporters/GLTFExporter.js';
import { type GLTF, GLTFLoader } from 'three/addons/loaders/GLTFLoader.js';
import { extrudedLetter } from '../../shared/letters/extrude.ts';
import type { LetterWords } from '../../shared/letters/placed-letters.ts';
import type { BuildAnswer, BuildRequest } from '../../shared/model-build.ts';

export interface ModelKit {
  readonly three: typeof three;
  readonly physics: typeof physics;
  /** A model of the presentation, by its path. */
  model(path: string): Promise<GLTF>;
  /** The letters of a text in 3D, a node for each: they can come and go by themselves on the slide. */
  letters(words: LetterWords, look?: LetterLook): Promise<three.Group>;
}

/** In font sizes. */
interface LetterLook {
  readonly depth?: number;
  readonly bevel?: number;
}

type BuildModule = { readonly default?: (kit: ModelKit, data: unknown) => unknown };

const violations = new Set<string>();
document.addEventListener('securitypolicyviolation', ({ effectiveDirective, blockedURI }) => {
  violations.add(`${effectiveDirective} ${blockedURI}`);
});

async function run({ module, data, models }: BuildRequest): Promise<BuildAnswer> {
  const kit: ModelKit = {
    three,
    physics,
    async model(path) {
      const bytes = models[path];
      if (bytes === undefined) throw new Error(`"modelFiles" doesn't list ${path}`);
      return new GLTFLoader().parseAsync(bytesOf(bytes).buffer, '');
    },
    letters,
  };
  const answer = await built(kit, module, data);
  return { ...answer, violations: [...violations] };
}

async function letters(
  { size, letters: outlines }: LetterWords,
  { depth = 0.2, bevel = 0.02 }: LetterLook = {},
): Promise<three.Group> {
  const group = new three.Group();
  group.name = 'Text';
  group.userData = { velmora: { paragraphs: [] } };
  const materials = new Map<string, three.Material>();
  for (const outline of outlines) {
    const geometry = await extrudedLetter(outline, { size, depth, bevel });
    if (!geometry) continue;
    const { color, line } = outline;
    const opacity = line?.opacity ?? 1;
    const isRole = !color.startsWith('rgb');
    const look = { roughness: 0.4, opacity, transparent: opacity < 1 };
    const key = `${color} ${opacity}`;
    const material = materials.get(key) ?? new three.MeshStandardMaterial(look);
    if (isRole) material.name = `color:${color}`;
    else (material as three.MeshStandardMaterial).color.set(color);
    materials.set(key, material);
    const letter = new three.Mesh(geometry, material);
    letter.name = outline.letters.map(({ text }) => text).join('');
    geometry.computeBoundingBox();
    const { min, max } = geometry.boundingBox!;
    const characters = outline.letters.map((each) => each.characters);
    letter.userData = { velmora: { box: [min.x, min.y, max.x, max.y], characters } };
    group.add(letter);
  }
  return group;
}

async function built(kit: ModelKit, module: string, data: unknown): Promise<BuildAnswer> {
  let value: unknown;
  try {
    const address = URL.createObjectURL(new Blob([module], { type: 'text/javascript' }));
    const { default: build } = (await import(/* @vite-ignore */ address)) as BuildModule;
    if (typeof build !== 'function') throw new TypeError('The module has no default export build(kit, data)');
    value = await build(kit, data);
  } catch (error) {
    return { thrown: String(error) };
  }
  if (value instanceof ArrayBuffer || ArrayBuffer.isView(value)) return gave(value as BlobPart);
  if (typeof value !== 'object' || value === null) return { value: value === null ? 'null' : typeof value };
  const { model, actions = [], ...others } = value as { model?: unknown; actions?: unknown };
  const unread = [
    ...Object.keys(others),
    ...(model instanceof three.Object3D ? [] : ['model']),
    ...(Array.isArray(actions) && actions.every((each) => each instanceof three.AnimationClip) ? [] : ['actions']),
  ];
  if (unread.length > 0) return { unread };
  try {
    const options = { binary: true, animations: actions as three.AnimationClip[], onlyVisible: false };
    return gave((await new GLTFExporter().parseAsync(model as three.Object3D, options)) as ArrayBuffer);
  } catch (error) {
    return { thrown: String(error) };
  }
}

/** The host fetches the bytes by themselves: they may be many. */
function gave(bytes: BlobPart): BuildAnswer {
  Object.assign(globalThis, { builtModel: new Blob([bytes]) });
  return { isBuilt: true };
}

function bytesOf(base64: string): Uint8Array<ArrayBuffer> {
  return Uint8Array.from(atob(base64), (character) => character.charCodeAt(0));
}

/** What the model looks like, from a little above and beside: a PNG in Base64. */
async function picture(): Promise<string> {
  const { builtModel } = globalThis as unknown as { readonly builtModel: Blob };
  const { scene } = await new GLTFLoader().parseAsync(await builtModel.arrayBuffer(), '');
  const box = new three.Box3().setFromObject(scene);
  const { center, radius } = box.getBoundingSphere(new three.Sphere());
  const camera = new three.PerspectiveCamera(30, 1, radius / 100, radius * 100);
  camera.position.copy(center).add(new three.Vector3(0.5, 0.35, 1).setLength((radius || 1) * 4.2));
  camera.lookAt(center);
  const stage = new three.Scene().add(scene, new three.HemisphereLight('white', 'gray', 2));
  const sun = new three.DirectionalLight('white', 2);
  sun.position.copy(camera.position).add(new three.Vector3(-radius, radius * 2, 0));
  sun.target = scene;
  stage.add(sun);
  stage.background = new three.Color('white');
  const renderer = new three.WebGLRenderer({ antialias: true, preserveDrawingBuffer: true });
  renderer.setSize(PICTURE_SIDE, PICTURE_SIDE, false);
  renderer.render(stage, camera);
  return renderer.domElement.toDataURL('image/png').split(',')[1]!;
}

const PICTURE_SIDE = 768;

Object.assign(globalThis, { buildModel: run, picturedModel: picture });
