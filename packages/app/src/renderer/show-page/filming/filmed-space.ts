/**
 * The 3D layers of the slides of a movie, drawn anew for each frame in which something moves in them. What draws them is
 * large, and comes with the first slide that needs it.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import { drawsTextModel, type Scene3dFrame, scene3dFrame } from '@velmora/core/markup/scene-3d';
import { SCENE_3D_CLASS } from '@velmora/core/markup/vocabulary';
import { modelRefusal } from '@velmora/core/media/models/model-refusal';
import type { Point, SpacePoint } from '@velmora/core/objects/records/property-values';
import { atBoth, type Ends } from '@velmora/core/render/carried-records';
import type { DrawnMoment } from '@velmora/core/render/moment';
import type { ShutterTiming } from '@velmora/core/render/shutter';
import type { SlideScene } from '@velmora/core/scene/types';
import type { FilmedMovie } from '../../../shared/contracts/movie-page.ts';
import type { PageFrame } from '../../scene3d/frame/page-frame.ts';
import type { TextOrigins } from '../../scene3d/frame/text-places.ts';
import type { StagedWords } from '../../scene3d/page/staged-words.ts';
import type { PlacedScene } from '../../scene3d/scene/placer.ts';
import { hasGpu } from '../../scene3d-movies/has-gpu.ts';
import { fitMount } from '../../scene3d-movies/mounted-picture.ts';
import type { PlayedSlide } from '../played-slide.ts';
import type { SpaceScroll } from '../slide-stage.ts';

export type FilmedSlides = Pick<FilmedMovie, 'slides' | 'settings' | 'size'>;
type Tools = Awaited<ReturnType<typeof loadTools>>;

interface DrawnSpace {
  readonly slide: PlayedSlide;
  readonly frame: unknown;
  readonly words: StagedWords;
  /** How its flat objects were painted, when glass shows them. */
  readonly below?: DrawnMoment | undefined;
}

/** A slide that scrolls, and the other one. */
export interface ScrolledSlides extends SpaceScroll {
  readonly places: Ends<number>;
  readonly slides: Ends<PlayedSlide>;
}

/** One for the whole page: a browser gives it few contexts. */
let tools: Promise<Tools> | undefined;
/** Whether pictures that are made of many ones are to be had soon. */
let isFast: boolean | undefined;

export class FilmedSpace {
  readonly #movie: FilmedSlides;
  readonly #clock: ShutterTiming | undefined;
  readonly #looksBelow: boolean;
  /** What was drawn last, by the places of the slides. */
  readonly #drawn = new Map<number, DrawnSpace>();

  /**
   * @param clock of a movie, in which what moves is blurred as the camera says
   * @param looksBelow whether glass shows the flat objects. A film of the layer alone may play over others than it saw.
   */
  constructor(movie: FilmedSlides, clock?: ShutterTiming, looksBelow = clock !== undefined) {
    this.#movie = movie;
    this.#clock = clock;
    this.#looksBelow = looksBelow;
  }

  /**
   * Answers whether the layer of the slide looks different from before.
   *
   * @param scene what it shows, if not the slide as it was painted
   */
  async show(place: number, slide: PlayedSlide, scene?: SlideScene): Promise<boolean> {
    const layer = this.#layerOf(place, slide, scene);
    if (!layer) return false;
    const { mount, frame } = layer;
    const last = this.#drawn.get(place);
    const isBelow = last?.below === undefined || last.below === slide.drawn;
    if (last?.slide === slide && isBelow && sameData(last.frame, frame)) return false;

    tools ??= loadTools();
    const { renderer, pageFrame, StagedWords: Words, layWordsOverLetters, flatPicture } = await tools;
    const words = last?.slide === slide ? last.words : new Words();
    const drawn = pageFrame(frame);
    const [refused] = await renderer.prepare(drawn);
    if (refused) throw modelRefusal(refused.error, refused.file.path);
    const origins = words.giveWay(slide.section, letteredTexts(frame));
    layWordsOverLetters(slide.section, drawn); // where they are seen, links are pressed
    const below = this.#looksBelow && renderer.showsGlass(drawn) ? slide.drawn : undefined;
    const { size, settings } = this.#movie;
    if (below) fitMount(mount, size, settings); // a frame passes: the browser would go on with the place that it has then
    const ground = below && (await flatPicture(slide.section, settings, size.width / settings.width));
    this.#draw(mount, drawn, origins, renderer, ground);
    this.#drawn.set(place, { slide, frame, words, below });
    return true;
  }

  /** Whether both slides have a layer. */
  hasBoth(places: Ends<number>, slides: Ends<PlayedSlide>): boolean {
    return atBoth(places, (place, end) => this.#layerOf(place, slides[end])).every(Boolean);
  }

  /**
   * The layer of a slide that scrolls past another one: it shows both, as they lie side by side in one space. Answers
   * whether it looks different from before.
   */
  async scroll(end: 0 | 1, { places, slides, way, follows, part, partAfter }: ScrolledSlides): Promise<boolean> {
    const layers = atBoth(places, (place, at) => this.#layerOf(place, slides[at])!);
    const [left, next] = layers;
    const place = places[end];
    const look = { frames: [left.frame, next.frame], way, part };
    const last = this.#drawn.get(place);
    if (last?.slide === slides[end] && sameData(last.frame, look)) return false;

    tools ??= loadTools();
    const { renderer, pageFrame, scrolledFrame, scrolledOrigins, StagedWords: Words } = await tools;
    const frames = atBoth([left.frame, next.frame], (frame) => pageFrame(frame));
    const other = end === 0 ? 1 : 0;
    const from = end === 0 ? 0 : 1; // the camera comes to the next slide from where the other one lies
    const neighbour = {
      leaving: end === 0,
      frame: frames[other],
      ids: sharedIds(left.frame, next.frame),
      offset: () => (end === 0 ? way : { x: -way.x, y: -way.y }),
      progress: partAfter,
      follows: false,
    };
    const course = follows ? cameraCourse(way, frames) : { ...way, z: 0 };
    const gone = (seconds: number) => {
      const by = partAfter(seconds) - from;
      return { x: course.x * by, y: course.y * by, z: course.z * by };
    };
    const { motionBlur } = frames[end].camera;
    const open = this.#clock && motionBlur ? motionBlur.shutter / this.#clock.frameRate : 0;
    const drawn = scrolledFrame(frames[end], gone, neighbour, open);
    const [refused] = await renderer.prepare(drawn);
    if (refused) throw modelRefusal(refused.error, refused.file.path);
    const words = last?.slide === slides[end] ? last.words : new Words();
    const own = words.giveWay(slides[end].section, letteredTexts(layers[end].frame));
    const others = new Words().giveWay(slides[other].section, letteredTexts(layers[other].frame));
    this.#draw(layers[end].mount, drawn, scrolledOrigins(frames[end], own, neighbour, others), renderer);
    this.#drawn.set(place, { slide: slides[end], frame: look, words });
    return true;
  }

  /** Puts everything in its place and draws nothing, for those who measure. Nothing for a slide without a 3D layer. */
  async place(place: number, slide: PlayedSlide): Promise<PlacedScene | undefined> {
    const layer = this.#layerOf(place, slide);
    if (!layer) return undefined;
    tools ??= loadTools();
    const { renderer, pageFrame, StagedWords: Words } = await tools;
    const placed = pageFrame(layer.frame);
    const [refused] = await renderer.load(placed);
    if (refused) throw modelRefusal(refused.error, refused.file.path);
    return renderer.place(placed, { origins: new Words().giveWay(slide.section, letteredTexts(layer.frame)) });
  }

  /** Something else was drawn on its layer. */
  forget(place: number): void {
    this.#drawn.delete(place);
  }

  #layerOf(place: number, slide: PlayedSlide, scene = slide.drawn.scene) {
    const mount = slide.section.querySelector<HTMLCanvasElement>(`canvas.${SCENE_3D_CLASS}`);
    const plan = this.#movie.slides[place]!.animationScene;
    const exposed = this.#clock && scene === slide.drawn.scene ? slide.exposed(this.#clock) : [];
    const frame = mount && plan && scene3dFrame(scene, plan.resources, exposed);
    return frame && frame.nodes.length > 0 ? { mount, frame } : undefined;
  }

  #draw(
    mount: HTMLCanvasElement,
    frame: PageFrame,
    origins: TextOrigins,
    renderer: Tools['renderer'],
    ground?: ImageBitmap,
  ): void {
    const { size, settings } = this.#movie;
    renderer.pixelRatio = size.width / settings.width;
    const filtered = this.#clock !== undefined && (isFast ??= hasGpu(renderer.canvas.getContext('webgl2')));
    renderer.draw(frame, { origins, region: { x: 0, y: 0, ...settings, pixels: size }, filtered, ground });
    fitMount(mount, size, settings);
    mount.getContext('2d')!.drawImage(renderer.canvas, 0, 0, size.width, size.height);
  }
}

/** From where the camera stands on the one slide to where it stands on the next one. */
function cameraCourse(way: Point, [left, next]: Ends<PageFrame>): SpacePoint {
  const [from, to] = [left.camera.position, next.camera.position];
  return { x: way.x + to.x - from.x, y: way.y + to.y - from.y, z: to.z - from.z };
}

/** What both slides hold. */
function sharedIds(left: Scene3dFrame, next: Scene3dFrame): ReadonlySet<string> {
  const types = new Map(next.nodes.map(({ id, type }) => [id, type]));
  return new Set(left.nodes.flatMap(({ id, type }) => (types.get(id) === type ? [id] : [])));
}

function letteredTexts({ nodes }: Scene3dFrame): ReadonlySet<string> {
  return new Set(nodes.filter(drawsTextModel).map(({ id }) => id));
}

async function loadTools() {
  const [{ Scene3dRenderer }, { pageFrame }, scrolling, { StagedWords }, words, flat] = await Promise.all([
    import('../../scene3d/renderer.ts'),
    import('../../scene3d/frame/page-frame.ts'),
    import('../../scene3d/frame/scroll-transition.ts'),
    import('../../scene3d/page/staged-words.ts'),
    import('../../scene3d/page/text-overlays/words-over-letters.ts'),
    import('../../scene3d/page/flat-picture.ts'),
  ]);
  return { renderer: new Scene3dRenderer(), pageFrame, ...scrolling, StagedWords, ...words, ...flat };
}
