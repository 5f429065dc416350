/**
 * Frames as scenes of the library. What an object shows stays from frame to frame and is only placed anew, so drawing
 * the same slide again makes nothing.
 */
import type { Matrix4 } from '@velmora/core/base/numbers/matrices';
import type { Rect } from '@velmora/core/base/paths/contours';
import { PerspectiveCamera, Scene, type Object3D, type Plane } from 'three';
import { FloorGrid } from '../catchers/floor-grid.ts';
import { CatcherPlanes, type PlacedCatcher } from '../catchers/planes.ts';
import type { PageFrame, PageNode } from '../frame/page-frame.ts';
import { textModelWorld, wipedShare, type TextOrigins } from '../frame/text-places.ts';
import { castByOpacity } from '../lights/partial-casters.ts';
import type { SceneLights } from '../lights/scene-lights.ts';
import type { DrawPart } from '../models/draw-parts.ts';
import type { LetGo } from '../models/model-copy.ts';
import type { ModelFiles } from '../models/model-files.ts';
import { fitTextures } from '../models/texture-room.ts';
import { dressModel, makePlacedModel, type ModelledNode, type PlacedModel } from '../models/placed-model.ts';
import { placeCamera } from './camera.ts';
import type { EnvironmentMaps } from './environment-maps.ts';
import { seamPlanes } from './seam-planes.ts';

export interface PlacerOptions {
  readonly files: ModelFiles;
  readonly lights: SceneLights;
  readonly environments: EnvironmentMaps;
  /** Takes the materials of models that left. */
  readonly letGo: LetGo;
  /** How many textures a shader of this GPU can read. */
  readonly textureUnits: number;
}

/** A frame as it stands in the scene, until another one is placed. */
export interface PlacedScene {
  readonly scene: Scene;
  readonly camera: PerspectiveCamera;
  readonly frame: PageFrame;
  readonly lights: Object3D;
  /** What the models of the frame draw, in the frame's order. */
  readonly parts: readonly DrawPart[];
  readonly catchers: readonly PlacedCatcher[];
  /** Everything that stands there, each with what draws it. */
  readonly objects: readonly PlacedNode[];
}

export interface PlacedNode {
  readonly node: PageNode;
  readonly object: Object3D;
}

export class ScenePlacer {
  readonly camera = new PerspectiveCamera();
  readonly #scene = new Scene();
  readonly #options: PlacerOptions;
  readonly #models = new Map<string, PlacedModel>();
  readonly #catchers = new CatcherPlanes();
  readonly #grid = new FloorGrid();

  constructor(options: PlacerOptions) {
    this.#options = options;
  }

  placeCamera(frame: PageFrame, region?: Rect): void {
    placeCamera(this.camera, frame, region);
  }

  /**
   * Puts everything into the scene that the frame shows and whose file has arrived, in the order of the frame. Texts
   * need to be told where their words begin.
   */
  place(frame: PageFrame, origins: TextOrigins): PlacedScene {
    const { lights } = this.#options;
    lights.place(frame);
    const cuts = seamPlanes(frame);
    const parts: DrawPart[] = [];
    const catchers: PlacedCatcher[] = [];
    const objects = frame.nodes.flatMap((node): PlacedNode[] => {
      const planes = cuts.get(node.id) ?? null;
      if (node.type === 'floor' || node.type === 'shadow-catcher') {
        const catcher = this.#catchers.place(node, frame, planes);
        catchers.push(catcher);
        return [{ node, object: catcher.plane }];
      }
      const own = this.#placeModel(node, frame, origins, planes);
      parts.push(...own);
      return own.slice(0, 1).map(({ holder }) => ({ node, object: holder }));
    });
    const grid = this.#grid.place(frame);
    const shown = new Set([lights.group, ...(grid ? [grid] : []), ...objects.map(({ object }) => object)]);
    this.#scene.remove(...this.#scene.children.filter((child) => !shown.has(child)));
    for (const object of shown) this.#scene.add(object);
    this.#placeWorld(frame);
    return { scene: this.#scene, camera: this.camera, frame, lights: lights.group, parts, catchers, objects };
  }

  /** Releases what shows all other objects. */
  keepOnly(kept: ReadonlySet<string>): void {
    this.#catchers.keepOnly(kept);
    for (const [id, model] of this.#models) {
      if (kept.has(id)) continue;
      this.#scene.remove(model.holder);
      model.release(this.#options.letGo);
      this.#models.delete(id);
    }
  }

  dispose(): void {
    this.keepOnly(new Set());
    this.#catchers.release();
    this.#grid.release();
  }

  #placeModel(node: PageNode, { height }: PageFrame, origins: TextOrigins, cuts: Plane[] | null): readonly DrawPart[] {
    const origin = origins.get(node.id);
    if (node.type === 'model') return this.#dressed(node, node.world, cuts);
    if (node.type !== 'text-model' || !origin) return [];
    return this.#dressed(node, textModelWorld(node, origin, height), cuts, wipedShare(node, origin));
  }

  #dressed(
    node: ModelledNode,
    world: Matrix4,
    cuts: Plane[] | null,
    wipe?: ReturnType<typeof wipedShare>,
  ): readonly DrawPart[] {
    const { files, lights, textureUnits } = this.#options;
    const source = node.file && files.loaded.get(node.file.url);
    if (!source) return [];
    let model = this.#models.get(node.id);
    if (model?.source !== source) {
      model?.release(this.#options.letGo);
      this.#models.set(node.id, (model = makePlacedModel(source)));
    }
    const parts = dressModel(model, node, world, wipe);
    for (const part of parts) {
      for (const material of part.materials) {
        material.clippingPlanes = cuts;
        fitTextures(material, textureUnits, lights.shadows);
      }
      castByOpacity(part);
    }
    return parts;
  }

  #placeWorld({ world }: PageFrame): void {
    this.#scene.environment = this.#options.environments.mapOf(world);
    this.#scene.environmentIntensity = world.intensity;
    this.#scene.environmentRotation.y = ((world.rotation ?? 0) * Math.PI) / 180;
  }
}
