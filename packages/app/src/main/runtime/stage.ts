/**
 * One of the documents that a window can show, the slides or the pages of their theme, with the last drawing of it. What
 * isn't shown isn't drawn either, until it is.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import type { ResolvedPresentation } from '@velmora/core/render/resolved-pair';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { DocumentSnapshot, RenderState, ShownContent } from '../../shared/contracts/runtime-snapshot.ts';
import type { BuildPipelineHost } from './build/build-host.ts';
import { BuildPipeline, DRAWING } from './build/pipeline.ts';

export interface StageHost extends Omit<BuildPipelineHost, 'publish' | 'activeSlideId'> {
  /** The document or its drawing changed. */
  readonly changed: (stage: Stage) => void;
}

export class Stage {
  readonly shown: ShownContent;
  readonly pipeline: BuildPipeline;
  readonly #changed: (stage: Stage) => void;
  #document: DocumentSnapshot;
  #render: RenderState;
  #isShown = false;
  /** Its files or pictures changed while it wasn't shown. */
  #isOutdated = false;

  constructor(shown: ShownContent, document: DocumentSnapshot, { changed, ...host }: StageHost) {
    this.shown = shown;
    this.#document = document;
    this.#render = pendingRender(document);
    this.#changed = changed;
    this.pipeline = new BuildPipeline({
      ...host,
      activeSlideId: () => this.#document.selection.activeSlideId,
      publish: (render) => {
        this.#render = render;
        changed(this);
      },
    });
  }

  get document(): DocumentSnapshot {
    return this.#document;
  }

  get render(): RenderState {
    return this.#render;
  }

  /** The window shows it from now on. */
  show(): void {
    this.#isShown = true;
    if (this.#isOutdated) this.pipeline.filesChanged();
    else if (this.#render.status !== 'ready') this.pipeline.request();
    this.#isOutdated = false;
  }

  /** The window shows something else. */
  hide(): void {
    this.#isShown = false;
  }

  filesChanged(): void {
    if (this.#isShown) this.pipeline.filesChanged();
    else this.#isOutdated = true;
  }

  /** A picture has come that was still being made. */
  pictureCame(): void {
    if (this.#isShown) this.pipeline.request();
    else this.#isOutdated = true;
  }

  publish(document: DocumentSnapshot): void {
    const before = this.#document;
    const { ordinal, revision } = document;
    this.#document = document;
    // The files can be mended without changing the document that was made of them.
    const isMended = before.issues !== document.issues && !sameData(before.issues, document.issues);
    if (isMended || before.revision !== revision || before.theme !== document.theme || before.root !== document.root) {
      const isKept = this.#render.status === 'ready' && isDrawnTheSame(before, document);
      this.#render = isKept ? ({ ...this.#render, ordinal, revision } as RenderState) : pendingRender(document);
      if (!isKept && this.#isShown) this.pipeline.request();
    } else if (this.#isShown) {
      this.pipeline.moved();
    }
    this.#changed(this);
  }
}

function pendingRender({ revision }: DocumentSnapshot): RenderState {
  return { status: 'pending', revision, drawing: DRAWING };
}

/** Whether a drawing of one is one of the other: notes and comments aren't drawn. */
function isDrawnTheSame(before: DocumentSnapshot, after: DocumentSnapshot): boolean {
  if (before.theme !== after.theme || before.root !== after.root) return false;
  const [old, now] = [before.presentation, after.presentation];
  const isSameSlide = (slide: ResolvedSlide, index: number) =>
    old.slides[index] === slide || sameData(withoutNotes(old.slides[index]), withoutNotes(slide));
  return (
    old.slides.length === now.slides.length &&
    now.slides.every(isSameSlide) &&
    sameData(settingsOf(old), settingsOf(now)) &&
    sameData(before.issues, after.issues)
  );
}

function withoutNotes(slide: ResolvedSlide | undefined) {
  const { notes: _, ...drawn } = slide ?? {};
  return drawn;
}

function settingsOf({ slides: _slides, comments: _comments, standIns, ...settings }: ResolvedPresentation) {
  return { ...settings, standIns: [...standIns] };
}
