/**
 * Small pictures of the slides that windows show. A picture is kept under what its slide says, so an edit has one slide
 * painted, and taking it back none. Whoever asked last is looking there now, and comes first.
 */
import { Memo } from '@velmora/core/base/caches/carried';
import { fontFaceRules } from '@velmora/core/markup/fonts';
import type { PageFontFace } from '@velmora/core/render/prepared-resources';
import type { SlideSize } from '@velmora/core/themes/records';
import { sha256 } from '@velmora/storage/files/digests';
import type { DrawnSurface, ProjectionSlide, RuntimeSnapshot } from '../../../shared/contracts/runtime-snapshot.ts';
import type { RestGate } from '../../rest-gate.ts';
import type { RunCache } from '../../run-folders.ts';

/** Milliseconds that an author rests before anything is painted. */
const QUIET = 500;
const TYPE = 'jpg';

/** What a window shows of a presentation. */
export interface ShownSlides {
  readonly fileKey: string;
  readonly snapshot: Pick<RuntimeSnapshot, 'render'>;
}

export interface SlideToPaint {
  /** Of the page, with the fonts. */
  readonly style: string;
  readonly html: string;
  readonly size: SlideSize;
  readonly fileKey: string;
  /** Names its picture. */
  readonly key: string;
}

export interface PaintedSlide {
  readonly picture: Uint8Array;
  /** Whether all of its files could be read. On a drive that is away for a moment, none can. */
  readonly isWhole: boolean;
}

export interface SlidePicturesHost {
  readonly paint: (slide: SlideToPaint) => Promise<PaintedSlide>;
  /** The slide as its steps leave it; nothing where that is how it begins. */
  readonly ended: (slide: ProjectionSlide) => Promise<string | undefined>;
  readonly kept: Pick<RunCache, 'read' | 'write'>;
  readonly gate: Pick<RestGate, 'until' | 'wait'>;
  readonly report: (error: unknown) => void;
}

interface Asked {
  readonly shown: ShownSlides;
  readonly slideId: string;
  readonly signal: AbortSignal | undefined;
  readonly settle: (picture: Uint8Array | null) => void;
}

export class SlidePictures {
  readonly #host: SlidePicturesHost;
  readonly #asked: Asked[] = [];
  #paints = false;

  constructor(host: SlidePicturesHost) {
    this.#host = host;
  }

  /** The picture of the slide as it is shown now, if there is one already. */
  async kept(shown: ShownSlides, slideId: string): Promise<Uint8Array | null> {
    const slide = slideToPaint(shown, slideId);
    return (slide && (await this.#host.kept.read(slide.key, TYPE))?.bytes) ?? null;
  }

  /**
   * The same, painted if need be. Null for a slide that isn't drawn.
   *
   * @param signal aborted when nobody looks at it any more
   */
  picture(shown: ShownSlides, slideId: string, signal?: AbortSignal): Promise<Uint8Array | null> {
    return new Promise((settle) => {
      this.#asked.push({ shown, slideId, signal, settle });
      if (!this.#paints) void this.#paintAll();
    });
  }

  async #paintAll(): Promise<void> {
    const { gate, report } = this.#host;
    this.#paints = true;
    while (this.#asked.length > 0) {
      await gate.until(() => gate.wait(QUIET));
      const { shown, slideId, signal, settle } = this.#asked.pop()!;
      try {
        settle(signal?.aborted ? null : await this.#painted(shown, slideId));
      } catch (error) {
        if (!signal?.aborted) report(error);
        settle(null);
      }
    }
    this.#paints = false;
  }

  async #painted(shown: ShownSlides, slideId: string): Promise<Uint8Array | null> {
    const slide = slideToPaint(shown, slideId);
    if (!slide) return null;
    const { kept, paint, ended } = this.#host;
    const known = await kept.read(slide.key, TYPE);
    if (known) return known.bytes;
    const { picture, isWhole } = await paint({ ...slide, html: (await ended(slide.drawn)) ?? slide.html });
    if (isWhole) await kept.write(slide.key, TYPE, picture);
    return picture;
  }
}

/** Nothing while some of its files are still on their way. */
function slideToPaint(
  { fileKey, snapshot: { render } }: ShownSlides,
  slideId: string,
): (SlideToPaint & { readonly drawn: ProjectionSlide }) | undefined {
  const surface = render.status === 'pending' ? render.early : render.status === 'ready' ? render : undefined;
  const slide = surface?.projection.slides.find((each) => each.slideId === slideId);
  if (!surface || !slide || slide.arriving || slide.checking) return undefined;
  const { fonts } = surface.projection;
  const key = keys.get(slide, keyOf, fonts, fileKey);
  const html = writings.get(slide, writingOf);
  return { style: styles.get(fonts, fontFaceRules), html, size: sizeOf(surface), fileKey, key, drawn: slide };
}

function writingOf({ open, parts }: ProjectionSlide): string {
  return [open, ...parts.map(({ html }) => html), '</section>'].join('\n');
}

function sizeOf({ master }: DrawnSurface): SlideSize {
  return master.size;
}

const styles = new Memo<readonly PageFontFace[], string>();
const styleKeys = new Memo<readonly PageFontFace[], string>();
const keys = new Memo<ProjectionSlide, string>();
/** A slide is asked for twice, and can have megabytes. */
const writings = new Memo<ProjectionSlide, string>();

function styleKeyOf(fonts: readonly PageFontFace[], fileKey: string): string {
  return sha256(styles.get(fonts, fontFaceRules).replaceAll(fileKey, ''));
}

/** Each window has another key for the same files. */
function keyOf(slide: ProjectionSlide, fonts: readonly PageFontFace[], fileKey: string): string {
  const steps = slide.animationScene ? JSON.stringify(slide.animationScene.animation) : '';
  return sha256(
    `${styleKeys.get(fonts, styleKeyOf, fileKey)}\0${writings.get(slide, writingOf).replaceAll(fileKey, '')}\0${steps}`,
  );
}
