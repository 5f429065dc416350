/**
 * Turns frames into pictures on one canvas. A page has few of these: each holds the models of its slides, and a
 * browser gives only some pages a context.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import { largest } from '@velmora/core/base/numbers/rounding';
import type { Rect } from '@velmora/core/base/paths/contours';
import { BasicShadowMap, NeutralToneMapping, SRGBColorSpace, WebGLRenderer, type Object3D } from 'three';
import { FILTER_OFFSETS } from './frame/filter-offsets.ts';
import { viewsOf, type PageFrame, type PageNode } from './frame/page-frame.ts';
import { subDrawPlan, type SubDraw } from './frame/sub-draws.ts';
import type { TextOrigins } from './frame/text-places.ts';
import { SceneLights } from './lights/scene-lights.ts';
import { ModelFiles, type ModelFile } from './models/model-files.ts';
import { mostShadowsBeside } from './models/texture-room.ts';
import type { Ground } from './passes/glass.ts';
import { ObjectMask, type Mask } from './passes/object-mask.ts';
import { PictureSum } from './picture-sum.ts';
import { ProgramKeeper } from './programs/keeper.ts';
import { RenderHooks } from './programs/render-hooks.ts';
import { ProgramWarmUp, type WarmUpOptions } from './programs/warm-up.ts';
import { SceneDrawer } from './scene-drawer.ts';
import { setReversedDepth, shiftPicture } from './scene/camera.ts';
import { EnvironmentMaps, type Stepwise } from './scene/environment-maps.ts';
import { ScenePlacer, type PlacedScene } from './scene/placer.ts';
import { patchLibrary } from './shaders/library-patches.ts';
import { DisplayTarget, type PixelSize } from './targets.ts';
import { PRIMING_SIZE } from './values.ts';

export interface DrawOptions {
  /** The part of the slide to draw, or a region around it; the whole slide unless told otherwise. */
  readonly region?: Region;
  /** Texts that aren't among them are left out. */
  readonly origins?: TextOrigins;
  /** Nobody sees it: what only a first drawing has to make is there afterwards. The canvas keeps its picture. */
  readonly unseen?: boolean;
  /** A picture of what lies below the layer, all over the slide. Glass bends, blurs and tints it. */
  readonly ground?: ImageBitmap | undefined;
  /** Smoother edges and finer detail, for sixteen times the work. */
  readonly filtered?: boolean;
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
  readonly #sum: PictureSum;
  readonly #warmUp: ProgramWarmUp;
  readonly #keeper: ProgramKeeper;
  readonly #mask: ObjectMask;
  /** What the shadow maps were last drawn for. */
  #shadows: unknown;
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
    library.shadowMap.autoUpdate = false; // however many passes draw a scene, its shadows are drawn once
    library.localClippingEnabled = true;
    library.setClearColor('black', 0);
    library.domElement.addEventListener('webglcontextlost', () => (this.#losses += 1));

    this.pixelRatio = pixelRatio;
    this.#library = library;
    this.files = new ModelFiles({ anisotropy: () => library.capabilities.getMaxAnisotropy() });
    const textureUnits = library.capabilities.maxTextures;
    const mostShadows = (frame: PageFrame) => mostShadowsBeside(textureUnits, this.#mostTextures(frame));
    const makeLights = () => new SceneLights((url) => this.files.loaded.get(url)?.restBox(), mostShadows);
    this.#lights = makeLights();
    this.#keeper = new ProgramKeeper(library);
    this.#environments = new EnvironmentMaps(library);
    this.#placer = new ScenePlacer({
      files: this.files,
      lights: this.#lights,
      environments: this.#environments,
      textureUnits,
      letGo: (material) => this.#keeper.letGo(material),
    });
    setReversedDepth(this.#placer.camera, library);
    const hooks = new RenderHooks(library);
    this.#drawer = new SceneDrawer(library, hooks, makeLights);
    this.#display = new DisplayTarget(library);
    this.#sum = new PictureSum(library);
    this.#warmUp = new ProgramWarmUp(library, hooks);
    this.#mask = new ObjectMask(library);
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
    const loading = this.load(frame);
    for (const { world } of viewsOf(frame)) await this.#environments.prepare(world);
    return loading;
  }

  /** As much as it takes to know where everything is. */
  async load(frame: PageFrame): Promise<RefusedModel[]> {
    const refusals = framedFiles(frame).map((file) =>
      this.files.land(file).then(
        () => [],
        (error: unknown) => [{ file, error }],
      ),
    );
    return (await Promise.all(refusals)).flat();
  }

  /**
   * Makes everything that only a first drawing of the frame has to make, a little at a time.
   *
   * @returns false when it was ended before
   */
  async warm(
    frame: PageFrame,
    { origins, ...options }: WarmUpOptions & Pick<DrawOptions, 'origins'>,
  ): Promise<boolean> {
    await this.load(frame);
    const stepwise: Stepwise = (draw) => this.#warmUp.stepwise(draw, options);
    for (const { world } of viewsOf(frame)) await this.#environments.prepare(world, stepwise);
    const display = new DisplayTarget(this.#library); // the other one keeps its size
    const place = () => {
      const placed = this.#placeMoment(frame, origins ? { origins } : {});
      return () => {
        this.#shadows = undefined;
        this.#library.shadowMap.needsUpdate = true;
        display.open(PRIMING_SIZE);
        this.#drawer.drawScene(placed, PRIMING_SIZE);
        this.#library.setRenderTarget(null);
      };
    };
    try {
      return !options.signal.aborted && !this.#isDisposed && (await this.#warmUp.warm(place, options));
    } finally {
      this.#shadows = undefined;
      display.dispose();
    }
  }

  /** Draws what is ready of the frame. */
  draw(frame: PageFrame, options: DrawOptions = {}): void {
    if (this.#isDisposed) return;
    const size = this.#pixelSize(frame, options.region);
    const plan = subDrawPlan(frame, options.filtered ? FILTER_OFFSETS : []);
    try {
      if (plan) this.#drawSum(plan, options, size);
      else this.#drawMoment({ frame }, options, size);
      if (!options.unseen) this.#display.show();
    } finally {
      this.#library.setRenderTarget(null);
    }
  }

  /**
   * Puts everything in its place without drawing it, for those who measure and pick. It stands there until something is
   * drawn or placed again.
   */
  place(frame: PageFrame, options: DrawOptions = {}): PlacedScene {
    this.#shadows = undefined;
    const placed = this.#placeMoment(frame, options);
    placed.scene.updateMatrixWorld();
    return placed;
  }

  /** What one of the placed objects covers of a region of the slide, whatever stands before it. */
  maskOf(placed: PlacedScene, object: Object3D, region: Rect, size: PixelSize): Mask {
    return this.#mask.draw(placed, object, region, size);
  }

  /** Pixels for one of the slide's own: fewer than were asked for when the GPU can't draw an area that large. */
  drawnRatio({ width, height }: PixelSize, ratio = this.pixelRatio): number {
    const longest = this.#longestSide();
    return Math.min(ratio, longest / width, longest / height);
  }

  /** Whether it shows glass, as far as its models are there. */
  showsGlass(frame: PageFrame): boolean {
    return framedFiles(frame).some(({ url }) => this.files.loaded.get(url)?.hasGlass());
  }

  #mostTextures(frame: PageFrame): number {
    const counts = framedFiles(frame).map(({ url }) => this.files.loaded.get(url)?.mostTextures() ?? 0);
    return largest(counts, 0);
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
    this.#keeper.dispose();
    this.#drawer.dispose();
    this.#lights.dispose();
    this.files.release();
    this.#display.dispose();
    this.#sum.dispose();
    this.#mask.dispose();
    this.#environments.dispose();
    this.#library.dispose();
    if (!this.lost) this.#library.forceContextLoss(); // a page has few contexts
  }

  #placeMoment(frame: PageFrame, { region, origins = new Map() }: DrawOptions): PlacedScene {
    this.#placer.placeCamera(frame, region);
    return this.#placer.place(frame, origins);
  }

  #drawMoment({ frame, offset }: Omit<SubDraw, 'weight'>, options: DrawOptions, size: PixelSize): void {
    this.#display.open(size);
    const placed = this.#placeMoment(frame, options);
    if (offset) shiftPicture(placed.camera, offset, size);
    this.#drawShadowsAnew(frame, options);
    this.#drawer.drawScene(placed, size, options.ground && groundOf(frame, options.ground, options.region));
  }

  /** A camera that moves leaves all shadows where they are. */
  #drawShadowsAnew({ lights, nodes }: PageFrame, { origins }: DrawOptions): void {
    const casting = nodes.filter((node) => 'castShadow' in node && node.castShadow);
    const shadows = [lights, casting, [...(origins ?? [])], this.files.loaded.size, this.#losses];
    this.#library.shadowMap.needsUpdate = !sameData(shadows, this.#shadows);
    this.#shadows = shadows;
  }

  #drawSum(plan: readonly SubDraw[], options: DrawOptions, size: PixelSize): void {
    this.#sum.begin(size);
    for (const draw of plan) {
      this.#drawMoment(draw, options, size);
      this.#sum.add(this.#display.picture, draw.weight);
    }
    this.#display.open(size);
    this.#sum.show();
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

function groundOf({ width, height }: PixelSize, picture: ImageBitmap, region?: Rect): Ground {
  const { x, y, ...area } = region ?? { x: 0, y: 0, width, height };
  return { picture, area: { x: x / width, y: y / height, width: area.width / width, height: area.height / height } };
}

function framedFiles(frame: PageFrame): ModelFile[] {
  const fileOf = (node: PageNode) => ('file' in node ? node.file : undefined);
  const files = viewsOf(frame).flatMap(({ nodes }) => nodes.flatMap((node) => fileOf(node) ?? []));
  return [...new Map(files.map((file) => [file.url, file])).values()];
}
