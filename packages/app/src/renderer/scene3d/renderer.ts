/**
 * Turns frames into pictures on one canvas. A page has few of these: each holds the models of its slides, and a
 * browser gives only some pages a context.
 */
import type { Rect } from '@velmora/core/base/paths/contours';
import { BasicShadowMap, NeutralToneMapping, SRGBColorSpace, WebGLRenderer } from 'three';
import { viewsOf, type PageFrame, type PageNode } from './frame/page-frame.ts';
import type { TextOrigins } from './frame/text-places.ts';
import { SceneLights } from './lights/scene-lights.ts';
import { ModelFiles, type ModelFile } from './models/model-files.ts';
import { SceneDrawer } from './scene-drawer.ts';
import { setReversedDepth } from './scene/camera.ts';
import { EnvironmentMaps } from './scene/environment-maps.ts';
import { ScenePlacer } from './scene/placer.ts';
import { patchLibrary } from './shaders/library-patches.ts';
import { DisplayTarget, type PixelSize } from './targets.ts';

export interface DrawOptions {
  /** The part of the slide to draw, or a region around it; the whole slide unless told otherwise. */
  readonly region?: Region;
  /** Texts that aren't among them are left out. */
  readonly origins?: TextOrigins;
}

/** In slide pixels. */
export interface Region extends Rect {
  /** The exact size that is wanted. */
  readonly pixels?: PixelSize;
}

export interface RefusedModel {
  readonly file: ModelFile;
  readonly error: unknown;
}

export class Scene3dRenderer {
  /** For one pixel of the slide. */
  pixelRatio: number;
  readonly files: ModelFiles;
  readonly #library: WebGLRenderer;
  readonly #placer: ScenePlacer;
  readonly #lights: SceneLights;
  readonly #environments: EnvironmentMaps;
  readonly #drawer: SceneDrawer;
  readonly #display: DisplayTarget;
  #losses = 0;
  #isDisposed = false;

  /** @throws when the page gets no context */
  constructor({ pixelRatio = 1 }: { readonly pixelRatio?: number } = {}) {
    patchLibrary();
    const library = new WebGLRenderer({ alpha: true, depth: false, reversedDepthBuffer: true });
    library.outputColorSpace = SRGBColorSpace;
    library.toneMapping = NeutralToneMapping;
    library.autoClear = false;
    library.shadowMap.enabled = true;
    library.shadowMap.type = BasicShadowMap; // its depths are read by our own filter
    library.localClippingEnabled = true;
    library.setClearColor('black', 0);
    library.domElement.addEventListener('webglcontextlost', () => (this.#losses += 1));

    this.pixelRatio = pixelRatio;
    this.#library = library;
    this.files = new ModelFiles({ anisotropy: () => library.capabilities.getMaxAnisotropy() });
    this.#lights = new SceneLights((url) => this.files.restBox(url));
    this.#environments = new EnvironmentMaps(library);
    this.#placer = new ScenePlacer({ files: this.files, lights: this.#lights, environments: this.#environments });
    setReversedDepth(this.#placer.camera, library);
    this.#drawer = new SceneDrawer(library);
    this.#display = new DisplayTarget(library);
  }

  /** Shows the last picture, until the page's next task. */
  get canvas(): HTMLCanvasElement {
    return this.#library.domElement;
  }

  get lost(): boolean {
    return this.#library.getContext().isContextLost();
  }

  /** How often the context was lost. */
  get losses(): number {
    return this.#losses;
  }

  /** Makes everything ready that the frame needs, and answers which models couldn't be loaded. */
  async prepare(frame: PageFrame): Promise<RefusedModel[]> {
    const refusals = framedFiles(frame).map((file) =>
      this.files.land(file).then(
        () => [],
        (error: unknown) => [{ file, error }],
      ),
    );
    for (const { world } of viewsOf(frame)) await this.#environments.prepare(world);
    return (await Promise.all(refusals)).flat();
  }

  /** Draws what is ready of the frame. */
  draw(frame: PageFrame, { region, origins = new Map() }: DrawOptions = {}): void {
    if (this.#isDisposed) return;
    const size = this.#pixelSize(frame, region);
    this.#display.open(size);
    this.#placer.placeCamera(frame, region);
    this.#drawer.drawScene(this.#placer.place(frame, origins), size);
    this.#display.show();
  }

  /** Pixels for one of the slide's own: fewer than were asked for when the GPU can't draw an area that large. */
  drawnRatio({ width, height }: PixelSize, ratio = this.pixelRatio): number {
    const longest = this.#longestSide();
    return Math.min(ratio, longest / width, longest / height);
  }

  /** Releases what none of the frames needs. */
  sweep(kept: readonly PageFrame[]): void {
    this.#placer.keepOnly(new Set(kept.flatMap(viewsOf).flatMap(({ nodes }) => nodes.map(({ id }) => id))));
    this.files.letGo(new Set(kept.flatMap(framedFiles).map(({ url }) => url)));
  }

  dispose(): void {
    if (this.#isDisposed) return;
    this.#isDisposed = true;
    this.#placer.dispose();
    this.#drawer.dispose();
    this.#lights.dispose();
    this.files.release();
    this.#display.dispose();
    this.#environments.dispose();
    this.#library.dispose();
    if (!this.lost) this.#library.forceContextLoss(); // a page has few contexts
  }

  #pixelSize(frame: PageFrame, region?: Region): PixelSize {
    const area = region ?? frame;
    const longest = this.#longestSide();
    const ratio = this.drawnRatio(area);
    const { width, height } = region?.pixels ?? { width: area.width * ratio, height: area.height * ratio };
    const side = (length: number) => Math.min(longest, Math.max(1, Math.round(length)));
    return { width: side(width), height: side(height) };
  }

  #longestSide(): number {
    const gl = this.#library.getContext();
    const [across, down] = gl.getParameter(gl.MAX_VIEWPORT_DIMS) as Int32Array;
    const most = [gl.MAX_TEXTURE_SIZE, gl.MAX_RENDERBUFFER_SIZE].map((limit) => gl.getParameter(limit) as number);
    return Math.min(...most, across!, down!);
  }
}

function framedFiles(frame: PageFrame): ModelFile[] {
  const fileOf = (node: PageNode) => ('file' in node ? node.file : undefined);
  const files = viewsOf(frame).flatMap(({ nodes }) => nodes.flatMap((node) => fileOf(node) ?? []));
  return [...new Map(files.map((file) => [file.url, file])).values()];
}
