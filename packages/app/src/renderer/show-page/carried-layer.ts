/**
 * What a transition shows that carries objects over: both slides in one layer, in place of the two that they have. Films
 * and 3D layers play in those, and lend this one their pictures.
 */
import { drained } from '@velmora/core/base/resumable';
import { TEXT_MODEL_CLASS } from '@velmora/core/markup/vocabulary';
import {
  CARRIED_SIDE_ATTRIBUTE,
  CARRIED_SIDES,
  type CarriedDrawing,
  carriedSlides,
  type SlideAtMoment,
} from '@velmora/core/render/carried-objects';
import type { Ends } from '@velmora/core/render/carried-records';
import { CarriedWords, type CarriedPieces } from './carried-words.ts';
import { SceneDom } from '../slide-surface/scene-dom/scene-dom.ts';

type Filmed = HTMLVideoElement | HTMLCanvasElement;

export class CarriedLayer {
  readonly element = document.createElement('div');
  readonly #draw: ReturnType<typeof carriedSlides>;
  readonly #dom: SceneDom;
  readonly #copies = new Map<Filmed, HTMLCanvasElement>();
  #words: CarriedWords | undefined;
  /** The slides as they stand on their way, for those who draw their 3D layers. */
  scenes: CarriedDrawing['scenes'];

  constructor(slides: Ends<SlideAtMoment>, way: number) {
    this.#draw = carriedSlides(...slides);
    const drawing = drained(this.#draw(way));
    this.scenes = drawing.scenes;
    this.#dom = drained(SceneDom.of(drawing));
    this.element.className = 'layer';
    this.element.append(this.#dom.section);
    // They have been shown before, and must be there in the first frame.
    for (const image of this.#dom.section.querySelectorAll('img')) image.decoding = 'sync';
  }

  /**
   * Words that both slides have travel piece by piece. The layer stands in the page by now.
   *
   * @param sections the slides as they stand
   */
  carryWords(sections: Ends<HTMLElement>, pieces: CarriedPieces): void {
    this.#words = new CarriedWords(this.#dom.section, sections, pieces);
    this.element.append(this.#words.element);
  }

  paint(way: number): void {
    const drawing = drained(this.#draw(way));
    this.scenes = drawing.scenes;
    this.#dom.paint(drawing);
    this.#words?.paint(way);
  }

  close(): void {
    this.#words?.close();
    this.element.remove();
  }

  takePictures(sections: Ends<HTMLElement>): void {
    for (const [end, section] of sections.entries()) {
      for (const text of section.querySelectorAll<HTMLElement>(`.${TEXT_MODEL_CLASS}`)) {
        this.#twin(text, end)?.classList.add(TEXT_MODEL_CLASS);
      }
      for (const filmed of section.querySelectorAll<Filmed>('video,canvas')) {
        const copy = this.#copies.get(filmed) ?? this.#placedCopy(filmed, end);
        if (copy && !filmed.hidden) copyPicture(filmed, copy);
      }
    }
  }

  #placedCopy(filmed: Filmed, end: number): HTMLCanvasElement | undefined {
    let copy: HTMLCanvasElement | undefined;
    if (filmed.closest('[data-vq-object]')) {
      const parent = this.#twin(filmed.parentElement!, end);
      copy = parent && document.createElement('canvas');
      parent?.append(copy!);
    } else {
      const side = `[${CARRIED_SIDE_ATTRIBUTE}=${CARRIED_SIDES[end]}]`;
      copy = this.#dom.section.querySelector<HTMLCanvasElement>(`${side}>canvas`) ?? undefined;
    }
    if (copy) this.#copies.set(filmed, copy);
    return copy;
  }

  /** The element that stands for one of an object, or in an object, of the slide. */
  #twin(element: HTMLElement, end: number): HTMLElement | undefined {
    const object = element.closest<HTMLElement>('[data-vq-object]')!;
    const written = this.#dom.section.querySelectorAll<HTMLElement>(
      `[data-vq-object="${CSS.escape(object.dataset.vqObject!)}"]`,
    );
    let twin = Array.from(written).find((each) => {
      const side = each.closest(`[${CARRIED_SIDE_ATTRIBUTE}]`)?.getAttribute(CARRIED_SIDE_ATTRIBUTE);
      return !side || side === CARRIED_SIDES[end];
    });
    for (const place of placeWithin(object, element)) twin = writtenChildren(twin)[place];
    return twin;
  }
}

function placeWithin(object: HTMLElement, element: HTMLElement): readonly number[] {
  if (element === object) return [];
  const parent = element.parentElement!;
  return [...placeWithin(object, parent), writtenChildren(parent).indexOf(element)];
}

/** Without the films that players have put among them. */
function writtenChildren(element: HTMLElement | undefined): readonly HTMLElement[] {
  const children = Array.from(element?.children ?? []) as HTMLElement[];
  return children.filter(({ localName }) => localName !== 'video' && localName !== 'canvas');
}

function copyPicture(from: Filmed, to: HTMLCanvasElement): void {
  const isVideo = from instanceof HTMLVideoElement;
  const [width, height] = isVideo ? [from.videoWidth, from.videoHeight] : [from.width, from.height];
  if (width === 0 || height === 0) return;
  Object.assign(to, { width, height, className: from.className });
  to.style.cssText = from.style.cssText;
  to.getContext('2d')!.drawImage(from, 0, 0);
}
