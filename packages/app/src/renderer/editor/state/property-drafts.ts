/**
 * Values that an author tries out in a field: the canvas paints them before anything is written. While one is being
 * written it is painted on, as part of the write, until a drawing shows it.
 */
import { joinOperations, type OperationRecord } from '@velmora/core/edits/operations';
import type { ObjectProperty } from '@velmora/core/objects/catalogue/object-properties';
import type { MomentDraft } from '@velmora/core/render/moment';
import { createStore, type StoreApi } from 'zustand/vanilla';
import type { PendingWrite, PendingWriteHandle, PendingWrites } from '../../session/pending-writes.ts';

export interface PropertyDraft {
  readonly slideId: string;
  /** Null for a value of the slide itself. */
  readonly objectId: string | null;
  /** As operations name it. `transform` is a new place, in the form of `transformObjects`. */
  readonly property: ObjectProperty | MomentDraft['property'] | 'transform';
  /** As operations take it. */
  readonly value: unknown;
  /** What the value does to the object, where that is more than setting the property. */
  readonly edit?: OperationRecord;
  readonly phase: 'draft' | 'pending';
}

export interface DraftChange extends Pick<PropertyDraft, 'property'> {
  readonly objectId?: string | null;
  readonly objectIds?: readonly string[];
  /** Null: it isn't tried out any more. */
  readonly value?: unknown;
  /** Each object has its own. */
  readonly values?: ReadonlyMap<string, unknown>;
  readonly edit?: OperationRecord;
}

export type DraftFilter = (draft: PropertyDraft) => boolean;

const NONE: readonly PropertyDraft[] = [];

export class PropertyDrafts {
  readonly #writes: PendingWrites;
  readonly #drafts: StoreApi<readonly PropertyDraft[]> = createStore(() => NONE);
  #known: { readonly drafts: unknown; readonly writes: unknown; readonly all: readonly PropertyDraft[] } | undefined;

  constructor(writes: PendingWrites) {
    this.#writes = writes;
  }

  /** Everything that is painted: what is on its way first, then what is tried out. */
  readonly getState = (): readonly PropertyDraft[] => {
    const [drafts, writes] = [this.#drafts.getState(), this.#writes.getState()];
    if (this.#known?.drafts !== drafts || this.#known.writes !== writes) {
      const pending = writes.flatMap(paintedDrafts);
      const all = pending.length > 0 ? [...pending, ...drafts] : drafts;
      this.#known = { drafts, writes, all };
    }
    return this.#known.all;
  };

  subscribe(listener: () => void): () => void {
    const ends = [this.#drafts.subscribe(listener), this.#writes.subscribe(listener)];
    return () => {
      for (const end of ends) end();
    };
  }

  /** An author tries out one thing at a time: another one takes the place of all before it. */
  change(slideId: string | null, { property, value, values, objectId = null, objectIds, edit }: DraftChange): void {
    if (slideId === null) return;
    const ids: readonly (string | null)[] = objectIds ?? [objectId];
    const draft = (id: string | null, own: unknown): PropertyDraft => {
      return { slideId, objectId: id, property, value: own, phase: 'draft' };
    };
    if (values) this.#set(Array.from(values, ([id, own]) => draft(id, own)));
    else if (edit) this.#set([{ ...draft(ids[0] ?? null, value), edit }]);
    else if (value !== null && value !== undefined) this.#set(ids.map((id) => draft(id, value)));
    else {
      const isGone = (each: PropertyDraft): boolean =>
        each.slideId === slideId && each.property === property && ids.includes(each.objectId);
      this.#set(this.#drafts.getState().filter((each) => !isGone(each)));
    }
  }

  /** Writes what was tried out, and keeps it painted meanwhile. Answers what `write` does. */
  async commit<Answer>(
    filter: DraftFilter,
    write: (out: PendingWriteHandle | undefined) => Promise<Answer>,
    given?: PendingWriteHandle,
  ): Promise<Answer> {
    const drafts = this.#drafts.getState().filter(filter);
    const [first] = drafts;
    const out = given ?? (first && this.#writes.open(first.slideId, null));
    out?.paint(drafts.map((draft): PropertyDraft => ({ ...draft, phase: 'pending' })));
    this.#set(this.#drafts.getState().filter((draft) => !drafts.includes(draft)));
    try {
      const answer = await write(out);
      if (!answer) out?.answer(null);
      return answer;
    } catch (error) {
      out?.answer(null);
      throw error;
    }
  }

  dropDrafts(): void {
    this.#set(NONE);
  }

  /** Another document is open. */
  reset(): void {
    this.dropDrafts();
  }

  #set(next: readonly PropertyDraft[]): void {
    if (next.length > 0 || this.#drafts.getState().length > 0) this.#drafts.setState(next, true);
  }
}

function paintedDrafts({ paint }: PendingWrite): readonly PropertyDraft[] {
  return paint.filter((each): each is PropertyDraft => (each as Partial<PropertyDraft>).phase === 'pending');
}

const instances = new WeakMap<PendingWrites, PropertyDrafts>();

/** The drafts of a session: the canvas paints those that the inspector makes. */
export function propertyDraftsOf(writes: PendingWrites): PropertyDrafts {
  let drafts = instances.get(writes);
  if (!drafts) instances.set(writes, (drafts = new PropertyDrafts(writes)));
  return drafts;
}

// As the canvas paints them

/** What the objects would be with the drafts; null when none is about an object. */
export function draftOperation(slideId: string, drafts: readonly PropertyDraft[]): OperationRecord | null {
  return joinOperations(
    drafts.flatMap(({ objectId, property, value, edit }): OperationRecord[] => {
      if (edit) return [edit];
      if (objectId === null) return [];
      if (property === 'transform') {
        const transforms = [{ ...(value as object), objectId }];
        return [{ type: 'transformObjects', slideId, transforms } as OperationRecord];
      }
      const changes = [{ property: property as ObjectProperty, value }];
      return [{ type: 'updateObjectProperties', slideId, objectId, changes }];
    }),
  );
}

export function slideDrafts(drafts: readonly PropertyDraft[]): readonly MomentDraft[] {
  return drafts.flatMap(({ objectId, property, value }) =>
    objectId === null ? [{ property, value } as MomentDraft] : [],
  );
}
