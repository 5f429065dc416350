/** What an operation did: the ids it made and removed, what it left out, and what is selected after it. */
import type { CompositeSelection } from './selection.ts';

/** An object that an operation passed over because it is locked. */
export interface SkippedItem {
  readonly reason: 'locked';
  readonly slideId: string;
  readonly objectId: string;
}

/** The selection of a window after the operation, from the one before it. */
export type SelectionUpdater = (selection: CompositeSelection) => CompositeSelection;

export interface OnSlide {
  readonly slideId: string;
  readonly id: string;
}

/** A comment thread, or one of its replies. */
export interface CommentIds {
  readonly threadId: string;
  readonly replyId: string | null;
}

export interface PresentationIdEffects {
  readonly sections: { readonly created: string[]; readonly deleted: string[] };
  readonly slides: { readonly created: string[]; readonly deleted: string[] };
  readonly objects: {
    readonly created: OnSlide[];
    readonly deleted: OnSlide[];
    /** Objects that go by another id now. */
    readonly moved: (OnSlide & { readonly to: string })[];
  };
  readonly steps: { readonly created: OnSlide[] };
  /** Animation that the operation made along the way: whole steps, and what steps hold for objects. */
  readonly animation: {
    readonly steps: OnSlide[];
    readonly objects: { readonly slideId: string; readonly stepId: string; readonly objectId: string }[];
  };
  readonly comments: { readonly created: CommentIds[]; readonly deleted: CommentIds[] };
}

export function emptyPresentationIdEffects(): PresentationIdEffects {
  return {
    sections: { created: [], deleted: [] },
    slides: { created: [], deleted: [] },
    objects: { created: [], deleted: [], moved: [] },
    steps: { created: [] },
    animation: { steps: [], objects: [] },
    comments: { created: [], deleted: [] },
  };
}

/** Adds what a later operation did. A step that it made as a whole is no longer told object by object. */
export function appendPresentationIdEffects(target: PresentationIdEffects, added: PresentationIdEffects): void {
  const whole = new Set(added.animation.steps.map(({ slideId, id }) => `${slideId} ${id}`));
  if (whole.size > 0) {
    const { objects } = target.animation;
    const kept = objects.filter(({ slideId, stepId }) => !whole.has(`${slideId} ${stepId}`));
    objects.splice(0, objects.length, ...kept);
  }
  for (const group of Object.keys(target) as (keyof PresentationIdEffects)[]) {
    const lists = target[group] as Record<string, unknown[]>;
    for (const [name, items] of Object.entries<readonly unknown[]>(added[group])) {
      for (const item of items) lists[name]!.push(item);
    }
  }
}

/** The operation would leave everything as it is. That is an answer, not a failure. */
export class PresentationNoChangeError extends Error {
  readonly skipped: readonly SkippedItem[];

  constructor(skipped: readonly SkippedItem[] = []) {
    super('The operation changes nothing');
    this.name = 'PresentationNoChangeError';
    this.skipped = skipped;
  }
}
