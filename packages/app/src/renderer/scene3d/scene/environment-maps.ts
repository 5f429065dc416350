/** The light of the places that a World can stand in, as maps that the library reads by roughness. */
import { PMREMGenerator, type Texture, type WebGLRenderer, type WebGLRenderTarget } from 'three';
import { RoomEnvironment } from 'three/addons/environments/RoomEnvironment.js';
import type { PageWorld } from '../frame/page-frame.ts';

export type EnvironmentName = NonNullable<PageWorld['environment']>;

const STUDIO = 'studio' satisfies EnvironmentName;

export class EnvironmentMaps {
  readonly #renderer: WebGLRenderer;
  readonly #built = new Map<EnvironmentName, WebGLRenderTarget>();

  constructor(renderer: WebGLRenderer) {
    this.#renderer = renderer;
  }

  /** Builds what the World needs. That takes seconds, so nothing is built for one that gives no light. */
  async prepare({ intensity, color }: PageWorld): Promise<void> {
    if (intensity === 0 || color !== undefined || this.#built.has(STUDIO)) return;
    this.#built.set(STUDIO, buildStudio(this.#renderer));
  }

  /** The studio takes the place of what isn't built. */
  mapOf({ intensity, color, environment = STUDIO }: PageWorld): Texture | null {
    if (intensity === 0 || color !== undefined) return null;
    return (this.#built.get(environment) ?? this.#built.get(STUDIO))?.texture ?? null;
  }

  dispose(): void {
    for (const map of this.#built.values()) map.dispose();
    this.#built.clear();
  }
}

const STUDIO_BLUR = 0.04;

function buildStudio(renderer: WebGLRenderer): WebGLRenderTarget {
  const generator = new PMREMGenerator(renderer);
  const room = new RoomEnvironment();
  try {
    return generator.fromScene(room, STUDIO_BLUR);
  } finally {
    room.dispose();
    generator.dispose();
  }
}
