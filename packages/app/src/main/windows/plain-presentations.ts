/**
 * Presentations that windows only show: nothing is ever unsaved. They stand in until the windows edit, so that
 * everything around presentations works as it will then.
 */
import type { Page, PageSource } from '@velmora/shell/desktop-shell';
import type { PlainViews } from '../plain-view.ts';
import type { EditorPages } from './editor-windows.ts';
import type { CloseAnswer, OpenPresentations, PresentationLease } from './open-presentations.ts';
import { basename } from 'node:path';

const START_PAGE = 'start.html';

export class PlainPresentations implements OpenPresentations, EditorPages {
  readonly listen = false;
  readonly #views: PlainViews;
  readonly #answers: (page: Page) => Readonly<Record<string, unknown>>;
  /**
   * Root by page id. An entry appears when a page asks for its answers, not when `source` is
   * called, because the page's id is known only then.
   */
  readonly #shown = new Map<number, string>();
  /**
   * One view per root, shared by the pages that show it, so `pageOf` isn't called again while an
   * entry stands.
   */
  readonly #sources = new Map<string, PageSource>();

  constructor(views: PlainViews, answers: (page: Page) => Readonly<Record<string, unknown>>) {
    this.#views = views;
    this.#answers = answers;
  }

  source(root: string | undefined): PageSource {
    if (root === undefined) return { file: START_PAGE, answers: this.#answers };
    const view = this.#sources.get(root) ?? this.#views.pageOf(root);
    this.#sources.set(root, view);
    return {
      ...view,
      answers: (page) => {
        this.#shown.set(page.id, root);
        // The view's own answers are spread last and win over the common ones under the same key.
        return { ...this.#answers(page), ...view.answers?.(page) };
      },
    };
  }

  rootIn(page: number): string | null {
    return this.#shown.get(page) ?? null;
  }

  nameIn(page: number): string | null {
    const root = this.rootIn(page);
    return root && basename(root);
  }

  async close(page: number): Promise<CloseAnswer> {
    this.#forget(page);
    return { status: 'closed' };
  }

  async closeLost(page: number): Promise<void> {
    this.#forget(page);
  }

  moveTo(from: number, to: number): void {
    const root = this.#shown.get(from);
    // Deleting before setting keeps the entry even when both ids are equal. The view in `#sources`
    // stays, as its root is still shown.
    this.#shown.delete(from);
    if (root !== undefined) this.#shown.set(to, root);
  }

  async closings(): Promise<() => void> {
    return () => undefined;
  }

  async quiesceAll(): Promise<readonly PresentationLease[]> {
    return [];
  }

  #forget(page: number): void {
    const root = this.#shown.get(page);
    this.#shown.delete(page);
    // The page's own entry is gone by now, so the root is found only if another page shows it.
    // With pages 1 and 2 on one root, closing 1 keeps the view and closing 2 drops it.
    if (root !== undefined && ![...this.#shown.values()].includes(root)) this.#sources.delete(root);
  }
}
