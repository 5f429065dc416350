/** The order of slides and their sections, as it is planned. */
import { sameData } from '@velmora/core/base/data/plain-data';
import type { SectionRecord } from '@velmora/core/presentation/file/records';
import type { EntityMap, SharedDocumentHandles } from '../../shared/document/layout.ts';
import {
  type Navigation,
  type NavigationSlide,
  planNavigation,
  readNavigation,
} from '../../shared/document/navigation.ts';

export interface StagedNavigation {
  readonly sections: readonly SectionRecord[];
  readonly slides: readonly NavigationSlide[];
}

export class StagedOrder {
  readonly #handles: SharedDocumentHandles;
  /** Slides that are planned themselves. */
  readonly #created: ReadonlyMap<string, { readonly map: EntityMap }>;
  /**
   * Read on first need and then kept, so what is planned is compared with the order as it stood at
   * that first reading.
   */
  #stored: Navigation | undefined;
  #target: (StagedNavigation & { readonly ids: ReadonlySet<string> }) | undefined;

  constructor(handles: SharedDocumentHandles, created: ReadonlyMap<string, { readonly map: EntityMap }>) {
    this.#handles = handles;
    this.#created = created;
  }

  /**
   * Before anything is staged this is the document's own order, afterwards the outcome of the
   * latest `stage`.
   */
  get now(): StagedNavigation {
    return this.#target ?? this.#shown;
  }

  get #shown(): Navigation {
    return (this.#stored ??= readNavigation(this.#handles));
  }

  /** Whether the slide isn't among those that stay. */
  leavesOut(slideId: string): boolean {
    return this.#target !== undefined && !this.#target.ids.has(slideId);
  }

  stage(target: StagedNavigation): void {
    const { sections, slides } = this.#plan(target).change;
    // What the plan makes of the target is kept, not the target itself. Each call replaces the one
    // before.
    this.#target = { sections, slides, ids: new Set(slides.map(({ id }) => id)) };
  }

  #plan(target: StagedNavigation): ReturnType<typeof planNavigation> {
    const shown = new Set(target.slides.map(({ id }) => id));
    // A created slide that the target doesn't show isn't handed over for insertion.
    const inserted = Array.from(this.#created, ([id, { map }]) => [id, map] as const).filter(([id]) => shown.has(id));
    return planNavigation(this.#handles, target, new Map(inserted));
  }

  get changesNothing(): boolean {
    if (!this.#target) return true;
    const { sections, slides } = this.#shown;
    // A slide without a section counts the same as one whose section is null: `{ id: 'a' }` and `{
    // id: 'a', section: null }` both become `['a', null]`.
    const places = (list: readonly NavigationSlide[]): unknown => list.map(({ id, section = null }) => [id, section]);
    return sameData([sections, places(slides)], [this.#target.sections, places(this.#target.slides)]);
  }

  commit(): void {
    // `stage` keeps only the change, so the plan is worked out again here, from the kept outcome,
    // before it is applied.
    if (this.#target && !this.changesNothing) this.#plan(this.#target).apply();
  }
}
