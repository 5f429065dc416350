/**
 * Frames as scenes of the library. What an object shows stays from frame to frame and is only placed anew, so drawing
 * the same slide again makes nothing.
 */
import { rigPose } from '@velmora/core/animation/space/rig-pose';
import { opaqueHexColor } from '@velmora/core/base/colors/colors';
import { ownEntry } from '@velmora/core/base/data/plain-data';
import type { Matrix4 } from '@velmora/core/base/numbers/matrices';
import type { Rect } from '@velmora/core/base/paths/contours';
import { Group, PerspectiveCamera, Scene, type Color, type Material, type Object3D } from 'three';
import type { NodeOfType, PageFrame, PageNode } from '../frame/page-frame.ts';
import { textModelWorld, type TextOrigins } from '../frame/text-places.ts';
import type { SceneLights } from '../lights/scene-lights.ts';
import { isDrawn } from '../models/drawn-objects.ts';
import { mayCastShadow } from '../models/loader-plug-in.ts';
import { copyModel, type ModelCopy } from '../models/model-copy.ts';
import type { LoadedModel, ModelFiles } from '../models/model-files.ts';
import { placeCamera } from './camera.ts';
import type { EnvironmentMaps } from './environment-maps.ts';

export interface PlacedModel extends ModelCopy {
  readonly source: LoadedModel;
  /** Carries the model to its place. */
  readonly holder: Group;
}

/** What shows a model: an object that is one, or a text whose letters are. */
export type ModelledNode = NodeOfType<'model' | 'text-model'>;

export interface PlacerParts {
  readonly files: ModelFiles;
  readonly lights: SceneLights;
  readonly environments: EnvironmentMaps;
}

export class ScenePlacer {
  readonly camera = new PerspectiveCamera();
  readonly scene = new Scene();
  readonly #parts: PlacerParts;
  readonly #models = new Map<string, PlacedModel>();

  constructor(parts: PlacerParts) {
    this.#parts = parts;
    this.scene.add(parts.lights.group);
  }

  /** By the id of their object. */
  get models(): ReadonlyMap<string, PlacedModel> {
    return this.#models;
  }

  placeCamera(frame: PageFrame, region?: Rect): void {
    placeCamera(this.camera, frame, region);
  }

  /**
   * Puts everything into the scene that the frame shows and whose file has arrived, in the order of the frame. Texts
   * need to be told where their words begin.
   */
  place(frame: PageFrame, origins: TextOrigins): void {
    this.#parts.lights.place(frame);
    const placed = frame.nodes.flatMap((node) => this.#placeNode(node, frame, origins) ?? []);
    const shown = new Set<Object3D>([this.#parts.lights.group, ...placed]);
    this.scene.remove(...this.scene.children.filter((child) => !shown.has(child)));
    for (const object of placed) this.scene.add(object);
    this.#placeWorld(frame);
  }

  /** Releases what no longer belongs to any of these nodes. */
  releaseModels(kept: ReadonlySet<string> = new Set()): void {
    for (const [id, model] of this.#models) {
      if (kept.has(id)) continue;
      this.scene.remove(model.holder);
      model.release();
      this.#models.delete(id);
    }
  }

  #placeNode(node: PageNode, { height }: PageFrame, origins: TextOrigins): Object3D | undefined {
    if (node.type === 'model') return this.#placeModel(node, node.world);
    const origin = origins.get(node.id);
    return node.type === 'text-model' && origin
      ? this.#placeModel(node, textModelWorld(node, origin, height))
      : undefined;
  }

  #placeModel(node: ModelledNode, world: Matrix4): Object3D | undefined {
    const source = node.file && this.#parts.files.loaded.get(node.file.url);
    if (!source) return undefined;
    const model = this.#modelOf(node.id, source);
    model.holder.matrix.fromArray(world);
    const aims = node.type === 'model' ? node.nodeAims : undefined;
    model.pose(rigPose(source.rig, node.pose, world, aims).nodes);
    for (const material of model.materials) dressMaterial(material, node);
    model.root.traverse((object) => {
      if (!isDrawn(object)) return;
      object.castShadow = node.castShadow && mayCastShadow(object);
      object.receiveShadow = true;
    });
    return model.holder;
  }

  #modelOf(id: string, source: LoadedModel): PlacedModel {
    const known = this.#models.get(id);
    if (known?.source === source) return known;
    known?.release();
    const copy = copyModel(source);
    const holder = new Group();
    holder.matrixAutoUpdate = false;
    holder.add(copy.root);
    const made = { ...copy, source, holder };
    this.#models.set(id, made);
    return made;
  }

  #placeWorld({ world }: PageFrame): void {
    this.scene.environment = this.#parts.environments.mapOf(world);
    this.scene.environmentIntensity = world.intensity;
    this.scene.environmentRotation.y = ((world.rotation ?? 0) * Math.PI) / 180;
  }
}

/** What the material is by itself, before a slide fades it. */
interface OwnLook {
  readonly opacity: number;
  readonly transparent: boolean;
}

/** A material called `color:accent` takes the accent colour of the slide's scheme. */
function dressMaterial(material: Material, { colors, opacity }: Pick<ModelledNode, 'colors' | 'opacity'>): void {
  const role = /^color:(.+)$/.exec(material.name)?.[1];
  const color = role && ownEntry(colors, role);
  if (color && 'color' in material) (material.color as Color).set(opaqueHexColor(color));

  const own = (material.userData.own ??= pick(material)) as OwnLook;
  const isTransparent = own.transparent || opacity < 1;
  if (material.transparent !== isTransparent) material.needsUpdate = true;
  Object.assign(material, { opacity: own.opacity * opacity, transparent: isTransparent });
}

function pick({ opacity, transparent }: Material): OwnLook {
  return { opacity, transparent };
}
