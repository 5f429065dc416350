/**
 * The functions of the library's renderer that we replace for a while: to draw a picture only as far as its programs
 * are linked, to link some of them, or to compile a few at a time. Layers lie over each other, the last one outermost,
 * and each hands on to the one below. Nobody else may set these functions.
 */
import type { WebGLRenderer } from 'three';

type Hooked = Pick<WebGLRenderer, 'render' | 'compile' | 'renderBufferDirect'>;

/** What takes the place of some functions. The first argument is the function below. */
export type HookLayer = {
  readonly [Name in keyof Hooked]?: (
    below: Hooked[Name],
    ...words: Parameters<Hooked[Name]>
  ) => ReturnType<Hooked[Name]>;
};

const NAMES = ['render', 'compile', 'renderBufferDirect'] as const satisfies readonly (keyof Hooked)[];

export class RenderHooks {
  readonly #layers: HookLayer[] = [];

  constructor(renderer: Hooked) {
    for (const name of NAMES) this.#hook(renderer, name);
  }

  /** Runs the work under the layer. It must not wait for anything: others would draw under the layer meanwhile. */
  within<Result>(layer: HookLayer, work: () => Result): Result {
    this.#layers.push(layer);
    try {
      return work();
    } finally {
      this.#layers.pop();
    }
  }

  #hook<Name extends keyof Hooked>(renderer: Hooked, name: Name): void {
    type Own = (...words: unknown[]) => unknown;
    const own = renderer[name].bind(renderer) as Own;
    const from = (depth: number): Own => {
      const index = this.#layers.findLastIndex((layer, at) => at < depth && layer[name] !== undefined);
      const layer = this.#layers[index]?.[name] as Own | undefined;
      return layer ? (...words) => layer(from(index), ...words) : own;
    };
    renderer[name] = ((...words: unknown[]) => from(this.#layers.length)(...words)) as Hooked[Name];
  }
}
