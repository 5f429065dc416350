/**
 * Makes the programs of a picture before anybody looks at it. The first drawing of a slide would otherwise make all of
 * them at once, and the page would stand still meanwhile.
 *
 * The picture is drawn unseen again and again, each time a little further. First its programs are only compiled, which
 * the GPU's driver does beside the page where it can; then each is used once, since many drivers finish them only then.
 */
import type { Camera, Object3D, Scene, WebGLRenderer } from 'three';
import { isDrawn } from '../models/drawn-objects.ts';
import { WARM_UP_SLICE } from '../values.ts';
import { RunAdmission } from './admission.ts';
import type { HookLayer, RenderHooks } from './render-hooks.ts';

export interface WarmUpOptions {
  readonly signal: AbortSignal;
  /** Gives the page its turn. Others may draw in it. */
  readonly pause: () => Promise<unknown>;
}

export class ProgramWarmUp {
  readonly #renderer: WebGLRenderer;
  readonly #hooks: RenderHooks;

  constructor(renderer: WebGLRenderer, hooks: RenderHooks) {
    this.#renderer = renderer;
    this.#hooks = hooks;
  }

  /**
   * @param place puts everything where it belongs, and answers what draws it
   * @returns false when it was ended before everything was ready
   */
  async warm(place: () => () => void, options: WarmUpOptions): Promise<boolean> {
    if (!(await this.#inSlices(place, (run) => this.#compiling(run), options))) return false;
    while (this.#renderer.info.programs?.some((program) => !isLinked(program))) {
      if (!(await this.#mayGoOn(options))) return false;
    }
    return this.#inSlices(place, using, options);
  }

  /** Draws something that takes long, one picture of it at a time. It is drawn from the beginning each time. */
  stepwise(draw: () => void, options: WarmUpOptions): Promise<boolean> {
    const layer = (run: RunAdmission): HookLayer => ({
      render: (below, ...words) => {
        if (run.admits()) below(...words);
      },
    });
    return this.#inSlices(() => draw, layer, options, 0);
  }

  async #inSlices(
    place: () => () => void,
    layer: (run: RunAdmission) => HookLayer,
    options: WarmUpOptions,
    slice = WARM_UP_SLICE,
  ): Promise<boolean> {
    let run = new RunAdmission(0, 0);
    do {
      if (!(await this.#mayGoOn(options))) return false;
      run = new RunAdmission(run.done, slice);
      this.#hooks.within(layer(run), place());
    } while (run.left);
    return true;
  }

  /** Waits for the page's turn to end, and for the GPU: whatever the page draws has to get past what we gave it. */
  async #mayGoOn({ signal, pause }: WarmUpOptions): Promise<boolean> {
    const gl = this.#renderer.getContext() as WebGL2RenderingContext;
    const fence = gl.fenceSync(gl.SYNC_GPU_COMMANDS_COMPLETE, 0);
    gl.flush();
    const isDone = () => !fence || gl.isContextLost() || gl.getSyncParameter(fence, gl.SYNC_STATUS) === gl.SIGNALED;
    do await pause();
    while (!signal.aborted && !isDone());
    gl.deleteSync(fence);
    return !signal.aborted && !gl.isContextLost();
  }

  #compiling(run: RunAdmission): HookLayer {
    return {
      render: (_, scene, camera) => {
        const drawn = drawnObjects(scene, camera).filter(() => run.admits());
        if (drawn.length > 0) this.#renderer.compile(listed(drawn), camera, scene as Scene);
      },
    };
  }
}

/** What lies beside the picture now is in it later. */
function using(run: RunAdmission): HookLayer {
  return {
    render: (below, scene, camera) => {
      const culled = drawnObjects(scene, camera).filter(({ frustumCulled }) => frustumCulled);
      for (const object of culled) object.frustumCulled = false;
      try {
        below(scene, camera);
      } finally {
        for (const object of culled) object.frustumCulled = true;
      }
    },
    renderBufferDirect: (below, ...words) => {
      if (run.admits()) below(...words);
    },
  };
}

function drawnObjects(scene: Object3D, { layers }: Camera): Object3D[] {
  const drawn: Object3D[] = [];
  scene.traverseVisible((object) => {
    if (isDrawn(object) && object.layers.test(layers)) drawn.push(object);
  });
  return drawn;
}

/** The library compiles what it meets on its way through a scene. */
function listed(objects: readonly Object3D[]): Object3D {
  const list: Pick<Object3D, 'traverse' | 'traverseVisible'> = {
    traverse: (visit) => objects.forEach(visit),
    traverseVisible: () => undefined, // its lights are those of the whole scene
  };
  return list as Object3D;
}

/** Where the driver can't tell, each counts as linked. */
function isLinked(program: object): boolean {
  return (program as { isReady(): boolean }).isReady();
}
