/**
 * In which sizes the words of slides stand. The host measures them in a page that nobody sees and draws the shown slide
 * ahead of that; then the window has the words and measures them itself.
 */
import { Memo } from '@velmora/core/base/caches/carried';
import { namedRecord } from '@velmora/core/base/data/plain-data';
import { type SlideTextSizes, textSizeEntry } from '@velmora/core/scene/measure/measured-slide';
import type { TextNeed } from '@velmora/core/scene/resolution-types';
import type { ProjectionSlide, ReadyRender } from '../../shared/contracts/runtime-snapshot.ts';
import type { TextMeasure } from '../../shared/contracts/runtime.ts';
import type { SizesOf, TextMeasurer } from './displayed-document.ts';
import type { EarlyRender } from './runtime-state.ts';

type TextNeedsById = ReadonlyMap<string, TextNeed>;

const NONE: TextNeedsById = new Map<string, TextNeed>();

interface AnsweredSizes {
  readonly surface: ReadyRender | null;
  readonly early: EarlyRender | null;
  readonly state: number;
  readonly sizesOf: SizesOf;
}

export class WindowTextSizes implements TextMeasurer {
  /** By signature: the same words need the same room wherever they stand. */
  readonly #own = new Map<string, TextNeed>();
  /** Counts the changes of what the window knows. */
  #state = 0;
  readonly #needs = new Memo<ProjectionSlide, TextNeedsById>();
  readonly #sizes = new Memo<ProjectionSlide, SlideTextSizes | undefined>();
  #last: AnsweredSizes | undefined;

  take(measures: readonly TextMeasure[]): void {
    for (const { signature, measure } of measures) this.#own.set(signature, measure);
    this.#state += 1;
  }

  /** What the window knows of a slide and the host didn't when it drew it, by object. */
  needsOf(section: ProjectionSlide): TextNeedsById {
    if (!section.unmeasured || this.#own.size === 0) return NONE;
    return this.#needs.get<[number]>(section, () => ownNeeds(section, this.#own), this.#state);
  }

  of(surface: ReadyRender | null, early: EarlyRender | null): SizesOf {
    const last = this.#last;
    if (last && last.surface === surface && last.early === early && last.state === this.#state) return last.sizesOf;
    const drawn = new Map(surface?.projection.slides.map((section) => [section.slideId, section]));
    const ofSlide: SizesOf = (slideId) => {
      const section = early?.slides.get(slideId)?.section ?? drawn.get(slideId);
      const needs = section && this.needsOf(section);
      if (!section || !needs?.size) return section?.textSizes;
      return this.#sizes.get<[TextNeedsById]>(section, sizesOf, needs);
    };
    this.#last = { surface, early, state: this.#state, sizesOf: ofSlide };
    return ofSlide;
  }

  /** What no drawing lacks any more is forgotten. */
  renderedEdit(surface: ReadyRender | null, early: EarlyRender | null): void {
    if (this.#own.size === 0) return;
    const ahead = Array.from(early?.slides.values() ?? [], ({ section }) => section);
    const sections = [...(surface?.projection.slides ?? []), ...ahead];
    const wanted = new Set(sections.flatMap(({ unmeasured }) => Object.values(unmeasured ?? {})));
    const before = this.#own.size;
    for (const signature of this.#own.keys()) if (!wanted.has(signature)) this.#own.delete(signature);
    if (this.#own.size < before) this.#state += 1;
  }

  forget(): void {
    this.#own.clear();
    this.#last = undefined;
    this.#state += 1;
  }
}

function ownNeeds({ unmeasured }: ProjectionSlide, own: TextNeedsById): TextNeedsById {
  const needs = Object.entries(unmeasured!).flatMap(([id, signature]) => {
    const need = own.get(signature);
    return need ? [[id, need] as const] : [];
  });
  return needs.length > 0 ? new Map(needs) : NONE;
}

function sizesOf({ animationScene, textSizes }: ProjectionSlide, needs: TextNeedsById): SlideTextSizes | undefined {
  if (!animationScene) return textSizes;
  const own = animationScene.objects.flatMap((object) => {
    const need = needs.get(object.id);
    return need ? [[object.id, textSizeEntry(object, need)] as const] : [];
  });
  return namedRecord([...Object.entries(textSizes ?? {}), ...own]);
}
