/**
 * Frames as scenes of the library. What an object shows stays from frame to frame and is only placed anew, so drawing
 * the same slide again makes nothing.
 */
import type { Matrix4 } from '@velmora/core/base/numbers/matrices';
import type { Rect } from '@velmora/core/base/paths/contours';
import { PerspectiveCamera, Scene, type Object3D } from 'three';
import type { PageFrame, PageNode } from '../frame/page-frame.ts';
import { textModelWorld, type TextOrigins } from '../frame/text-places.ts';
import type { SceneLights } from '../lights/scene-lights.ts';
import type { DrawPart } from '../models/draw-parts.ts';
import type { ModelFiles } from '../models/model-files.ts';
import { dressModel, makePlacedModel, type ModelledNode, type PlacedModel } from '../models/placed-model.ts';
import { placeCamera } from './camera.ts';
import type { EnvironmentMaps } from './environment-maps.ts';

export interface PlacerOptions {
  readonly files: ModelFiles;
  readonly lights: SceneLights;
  readonly environments: EnvironmentMaps;
}

export class ScenePlacer {
  readonly camera = new PerspectiveCamera();
  readonly scene = new Scene();
  readonly #options: PlacerOptions;
  readonly #models = new Map<string, PlacedModel>();
  #parts: readonly DrawPart[] = [];

  constructor(options: PlacerOptions) {
    this.#options = options;
    this.scene.add(options.lights.group);
  }

  /** Of the frame that was placed last, in its order. */
  get parts(): readonly DrawPart[] {
    return this.#parts;
  }

  placeCamera(frame: PageFrame, region?: Rect): void {
    placeCamera(this.camera, frame, region);
  }

  /**
   * Puts everything into the scene that the frame shows and whose file has arrived, in the order of the frame. Texts
   * need to be told where their words begin.
   */
  place(frame: PageFrame, origins: TextOrigins): void {
    const { lights } = this.#options;
    lights.place(frame);
    this.#parts = frame.nodes.flatMap((node) => this.#placeNode(node, frame, origins));
    const shown = new Set<Object3D>([lights.group, ...this.#parts.map(({ holder }) => holder)]);
    this.scene.remove(...this.scene.children.filter((child) => !shown.has(child)));
    for (const object of shown) this.scene.add(object);
    this.#placeWorld(frame);
  }

  /** Releases the models of all other objects. */
  releaseModels(kept: ReadonlySet<string> = new Set()): void {
    for (const [id, model] of this.#models) {
      if (kept.has(id)) continue;
      this.scene.remove(model.holder);
      model.release();
      this.#models.delete(id);
    }
  }

  #placeNode(node: PageNode, { height }: PageFrame, origins: TextOrigins): readonly DrawPart[] {
    if (node.type === 'model') return this.#placeModel(node, node.world);
    const origin = origins.get(node.id);
    if (node.type !== 'text-model' || !origin) return [];
    return this.#placeModel(node, textModelWorld(node, origin, height));
  }

  #placeModel(node: ModelledNode, world: Matrix4): readonly DrawPart[] {
    const source = node.file && this.#options.files.loaded.get(node.file.url);
    if (!source) return [];
    let model = this.#models.get(node.id);
    if (model?.source !== source) {
      model?.release();
      this.#models.set(node.id, (model = makePlacedModel(source)));
    }
    return dressModel(model, node, world);
  }

  #placeWorld({ world }: PageFrame): void {
    this.scene.environment = this.#options.environments.mapOf(world);
    this.scene.environmentIntensity = world.intensity;
    this.scene.environmentRotation.y = ((world.rotation ?? 0) * Math.PI) / 180;
  }
}
