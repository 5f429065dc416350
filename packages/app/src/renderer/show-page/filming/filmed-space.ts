/**
 * The 3D layers of the slides of a movie, drawn anew for each frame in which something moves in them. What draws them is
 * large, and comes with the first slide that needs it.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import { drawsTextModel, type Scene3dFrame, scene3dFrame } from '@velmora/core/markup/scene-3d';
import { SCENE_3D_CLASS } from '@velmora/core/markup/vocabulary';
import { modelRefusal } from '@velmora/core/media/models/model-refusal';
import type { SlideScene } from '@velmora/core/scene/types';
import type { FilmedMovie } from '../../../shared/contracts/movie-page.ts';
import type { StagedWords } from '../../scene3d/page/staged-words.ts';
import type { PlacedScene } from '../../scene3d/scene/placer.ts';
import { fitMount } from '../../scene3d-movies/mounted-picture.ts';
import type { PlayedSlide } from '../played-slide.ts';

export type FilmedSlides = Pick<FilmedMovie, 'slides' | 'settings' | 'size'>;
type Tools = Awaited<ReturnType<typeof loadTools>>;

interface DrawnSpace {
  readonly slide: PlayedSlide;
  readonly frame: Scene3dFrame;
  readonly words: StagedWords;
}

/** One for the whole page: a browser gives it few contexts. */
let tools: Promise<Tools> | undefined;

export class FilmedSpace {
  readonly #movie: FilmedSlides;
  /** What was drawn last, by the places of the slides. */
  readonly #drawn = new Map<number, DrawnSpace>();

  constructor(movie: FilmedSlides) {
    this.#movie = movie;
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
    if (last?.slide === slide && sameData(last.frame, frame)) return false;

    tools ??= loadTools();
    const { renderer, pageFrame, StagedWords: Words } = await tools;
    const words = last?.slide === slide ? last.words : new Words();
    const drawn = pageFrame(frame);
    const [refused] = await renderer.prepare(drawn);
    if (refused) throw modelRefusal(refused.error, refused.file.path);
    const origins = words.giveWay(slide.section, letteredTexts(frame));
    const { size, settings } = this.#movie;
    renderer.pixelRatio = size.width / settings.width;
    renderer.draw(drawn, { origins, region: { x: 0, y: 0, ...settings, pixels: size } });
    this.#copyTo(mount, renderer.canvas);
    this.#drawn.set(place, { slide, frame, words });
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

  #layerOf(place: number, { section, drawn }: PlayedSlide, scene = drawn.scene) {
    const mount = section.querySelector<HTMLCanvasElement>(`canvas.${SCENE_3D_CLASS}`);
    const plan = this.#movie.slides[place]!.animationScene;
    const frame = mount && plan && scene3dFrame(scene, plan.resources);
    return frame && frame.nodes.length > 0 ? { mount, frame } : undefined;
  }

  #copyTo(mount: HTMLCanvasElement, picture: HTMLCanvasElement): void {
    const { size, settings } = this.#movie;
    fitMount(mount, size, settings);
    mount.getContext('2d')!.drawImage(picture, 0, 0, size.width, size.height);
  }
}

function letteredTexts({ nodes }: Scene3dFrame): ReadonlySet<string> {
  return new Set(nodes.filter(drawsTextModel).map(({ id }) => id));
}

async function loadTools() {
  const [{ Scene3dRenderer }, { pageFrame }, { StagedWords }] = await Promise.all([
    import('../../scene3d/renderer.ts'),
    import('../../scene3d/frame/page-frame.ts'),
    import('../../scene3d/page/staged-words.ts'),
  ]);
  return { renderer: new Scene3dRenderer(), pageFrame, StagedWords };
}
