/** The light of the places that a World can stand in, as maps that the library reads by roughness. */
import { PMREMGenerator, type Texture, type WebGLRenderer, type WebGLRenderTarget } from 'three';
import { RoomEnvironment } from 'three/addons/environments/RoomEnvironment.js';
import { HDRLoader } from 'three/addons/loaders/HDRLoader.js';
import { environmentAddress } from '../../../shared/environment-addresses.ts';
import type { EnvironmentName, PageWorld } from '../frame/page-frame.ts';
import { EnvironmentCube } from './environment-cube.ts';

const STUDIO = 'studio' satisfies EnvironmentName;

export class EnvironmentMaps {
  readonly #renderer: WebGLRenderer;
  readonly #built = new Map<EnvironmentName, WebGLRenderTarget>();
  readonly #building = new Map<EnvironmentName, Promise<void>>();
  readonly #cube: EnvironmentCube;
  #isDisposed = false;

  constructor(renderer: WebGLRenderer) {
    this.#renderer = renderer;
    this.#cube = new EnvironmentCube(renderer);
  }

  /** Builds what the World needs. That takes seconds, so nothing is built for one that gives no light. */
  async prepare(world: PageWorld): Promise<void> {
    for (const name of environmentsOf(world)) {
      // Whatever can't be loaded is as bright as the studio.
      await this.#build(name).catch(() => this.#build(STUDIO));
    }
  }

  /** What shines on a World's objects from all around, or nothing when that is dark or of one colour. */
  mapOf(world: PageWorld): Texture | null {
    const [name] = environmentsOf(world);
    if (!name) return null;
    return world.shares ? this.#cube.draw(world, (each) => this.#builtMap(each)) : this.#builtMap(name);
  }

  dispose(): void {
    this.#isDisposed = true;
    for (const map of this.#built.values()) map.dispose();
    this.#built.clear();
    this.#cube.dispose();
  }

  /** The studio takes the place of what isn't built. */
  #builtMap(name: EnvironmentName): Texture | null {
    return (this.#built.get(name) ?? this.#built.get(STUDIO))?.texture ?? null;
  }

  #build(name: EnvironmentName): Promise<void> {
    const known = this.#building.get(name);
    if (known) return known;
    const building = this.#buildNow(name);
    this.#building.set(name, building);
    building.catch(() => this.#building.delete(name)); // the next slide may have more luck
    return building;
  }

  async #buildNow(name: EnvironmentName): Promise<void> {
    const picture = name === STUDIO ? undefined : await new HDRLoader().loadAsync(environmentAddress(name));
    if (!this.#isDisposed) this.#built.set(name, buildMap(this.#renderer, picture));
    picture?.dispose();
  }
}

/** A World of one colour needs none. */
function environmentsOf({ intensity, color, environment = STUDIO, shares }: PageWorld): EnvironmentName[] {
  if (intensity === 0) return [];
  if (shares) return Object.keys(shares) as EnvironmentName[];
  return color === undefined ? [environment] : [];
}

const STUDIO_BLUR = 0.04;

/** @param picture all around the place; the studio is a room that the library has */
function buildMap(renderer: WebGLRenderer, picture?: Texture): WebGLRenderTarget {
  const generator = new PMREMGenerator(renderer);
  const room = picture ? undefined : new RoomEnvironment();
  try {
    return room ? generator.fromScene(room, STUDIO_BLUR) : generator.fromEquirectangular(picture!);
  } finally {
    room?.dispose();
    generator.dispose();
  }
}
