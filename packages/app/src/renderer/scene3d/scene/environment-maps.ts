/** The light of the places that a World can stand in, as maps that the library reads by roughness. */
import { PMREMGenerator, type Texture, type WebGLRenderer, type WebGLRenderTarget } from 'three';
import { RoomEnvironment } from 'three/addons/environments/RoomEnvironment.js';
import { HDRLoader } from 'three/addons/loaders/HDRLoader.js';
import { environmentAddress } from '../../../shared/environment-addresses.ts';
import type { EnvironmentName, PageWorld } from '../frame/page-frame.ts';
import { EnvironmentCube } from './environment-cube.ts';

/** Draws something that takes long in steps, from its beginning each time. False when it was ended before. */
export type Stepwise = (draw: () => void) => Promise<boolean>;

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

  /**
   * Builds what the World needs. That takes seconds, so nothing is built for one that gives no light.
   *
   * @param stepwise for a World that nobody sees yet
   */
  async prepare(world: PageWorld, stepwise?: Stepwise): Promise<void> {
    for (const name of environmentsOf(world)) {
      // Whatever can't be loaded is as bright as the studio.
      await this.#build(name, stepwise).catch(() => this.#build(STUDIO, stepwise));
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

  #build(name: EnvironmentName, stepwise?: Stepwise): Promise<void> {
    const known = this.#building.get(name);
    if (known) return known;
    const building = this.#buildNow(name, stepwise);
    if (stepwise) return building; // whoever needs it now doesn't wait for that
    this.#building.set(name, building);
    building.catch(() => this.#building.delete(name)); // the next slide may have more luck
    return building;
  }

  async #buildNow(name: EnvironmentName, stepwise?: Stepwise): Promise<void> {
    if (this.#built.has(name)) return;
    const picture = name === STUDIO ? undefined : await new HDRLoader().loadAsync(environmentAddress(name));
    const map = this.#isDisposed ? undefined : await buildMap(this.#renderer, picture, stepwise);
    picture?.dispose();
    if (this.#isDisposed || this.#built.has(name)) map?.dispose();
    else if (map) this.#built.set(name, map);
  }
}

/** A World of one colour needs none. */
function environmentsOf({ intensity, color, environment = STUDIO, shares }: PageWorld): EnvironmentName[] {
  if (intensity === 0) return [];
  if (shares) return Object.keys(shares) as EnvironmentName[];
  return color === undefined ? [environment] : [];
}

const STUDIO_BLUR = 0.04;

/**
 * @param picture all around the place; the studio is a room that the library has
 * @returns nothing when it was ended before
 */
async function buildMap(
  renderer: WebGLRenderer,
  picture?: Texture,
  stepwise?: Stepwise,
): Promise<WebGLRenderTarget | undefined> {
  const generator = new PMREMGenerator(renderer);
  const room = picture ? undefined : new RoomEnvironment();
  let map: WebGLRenderTarget | undefined;
  const draw = (): void => {
    if (map) keepTarget(generator, map);
    map = room ? generator.fromScene(room, STUDIO_BLUR) : generator.fromEquirectangular(picture!);
  };
  try {
    if (!stepwise) draw();
    else if (!(await stepwise(draw))) {
      map?.dispose();
      return undefined;
    }
    return map;
  } finally {
    room?.dispose();
    generator.dispose();
  }
}

/** Drawn again from its beginning, a map goes on where it was. */
function keepTarget(generator: PMREMGenerator, map: WebGLRenderTarget): void {
  if (!('_allocateTarget' in generator)) throw new Error('The 3D library makes its environments in another way');
  Object.assign(generator, { _allocateTarget: () => map });
}
