/**
 * Keeps programs whose materials are gone. The library lets go of a program with the last material that needs it, and the
 * page would stand still while it is made again: for the next slide with such a material, or when its author comes back.
 */
import type { Material, WebGLRenderer } from 'three';

/** A program is small, but drivers keep a lot for each. */
const MOST_PROGRAMS = 64;

export class ProgramKeeper {
  readonly #renderer: WebGLRenderer;
  /** By the library's key of the program. The one that was left first comes first. */
  readonly #held = new Map<string, Material>();

  constructor(renderer: WebGLRenderer) {
    this.#renderer = renderer;
  }

  /** Nobody wears the material any more. */
  letGo(material: Material): void {
    const { programs } = this.#renderer.properties.get(material) as { programs?: ReadonlyMap<string, unknown> };
    const before = new Set<Material>([material]);
    for (const key of programs?.keys() ?? []) {
      const other = this.#held.get(key);
      if (other) before.add(other);
      this.#held.delete(key);
      this.#held.set(key, material);
    }
    for (const [key, oldest] of this.#held) {
      if (this.#held.size <= MOST_PROGRAMS) break;
      this.#held.delete(key);
      before.add(oldest);
    }
    const held = new Set(this.#held.values());
    for (const each of before) if (!held.has(each)) each.dispose();
  }

  dispose(): void {
    for (const material of new Set(this.#held.values())) material.dispose();
    this.#held.clear();
  }
}
