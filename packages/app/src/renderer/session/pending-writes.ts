/**
 * Edits on their way. The canvas paints them over the last drawing, so an object stays where it was dropped until a
 * drawing shows it there.
 */
import type { OperationRecord } from '@velmora/core/edits/operations';
import { mintId } from '@velmora/core/base/text/stable-ids';
import type { AnimationTarget } from '@velmora/core/animation/records';
import { presentationAnimationTargetKey } from '@velmora/core/animation/targets';
import { createStore, type StoreApi } from 'zustand/vanilla';
import type { AppliedCommand, CommandResult } from '../../shared/contracts/runtime-edits.ts';

export interface PendingWrite {
  readonly id: string;
  readonly slideId: string;
  readonly operation: OperationRecord | null;
  /** What the canvas paints for it, in its own terms. */
  readonly paint: readonly unknown[];
  readonly phase: 'queued' | 'planned' | 'written';
  /** The operation is made when its turn comes. */
  readonly atTurn: boolean;
  readonly at: AppliedCommand | null;
}

export interface PendingWriteOptions {
  readonly paint?: readonly unknown[];
  readonly atTurn?: boolean;
  /** Names new keyframes as they were named while the edit was tried out: what is painted and written is the same. */
  readonly keyframeId?: KeyframeId;
}

export interface PendingWriteHandle {
  readonly id: string;
  plan(operation: OperationRecord): void;
  paint(records: readonly unknown[]): void;
  answer(result: CommandResult | null): void;
  readonly keyframeId: KeyframeId;
}

export type KeyframeId = (target: AnimationTarget, time: number) => string;

/** What a painted drawing shows: everything up to the ordinal. */
export interface PaintedDrawing {
  readonly ordinal: number | null;
}

const NOT_TAKEN = new Map<string, unknown>();

/** One new id for each target and time, the same however often it is asked. */
export function keyframeIds(): KeyframeId {
  const minted = new Map<string, string>();
  return (target, time) => {
    const place = `${presentationAnimationTargetKey(target)} ${time}`;
    const known = minted.get(place) ?? mintId('keyframe', NOT_TAKEN);
    minted.set(place, known);
    return known;
  };
}

export class PendingWrites {
  readonly #state: StoreApi<readonly PendingWrite[]> = createStore(() => [] as readonly PendingWrite[]);
  /** The last ordinal that was painted, by slide. */
  readonly #painted = new Map<string, number>();
  #count = 0;

  readonly getState = (): readonly PendingWrite[] => this.#state.getState();
  readonly getInitialState = (): readonly PendingWrite[] => this.#state.getInitialState();
  readonly subscribe: StoreApi<readonly PendingWrite[]>['subscribe'] = (listener) => this.#state.subscribe(listener);

  open(slideId: string, operation: OperationRecord | null, options: PendingWriteOptions = {}): PendingWriteHandle {
    const { paint = [], atTurn = false, keyframeId = keyframeIds() } = options;
    this.#count += 1;
    const id = `write-${this.#count}`;
    this.#set([...this.getState(), { id, slideId, operation, paint, phase: 'queued', atTurn, at: null }]);
    return {
      id,
      plan: (planned) => {
        this.#change(id, (write) => {
          const mayPlan = write.phase !== 'written' && (write.operation !== null || write.atTurn);
          return mayPlan ? { ...write, operation: planned, phase: 'planned' } : write;
        });
      },
      paint: (records) => {
        this.#change(id, (write) =>
          write.phase === 'written' ? write : { ...write, paint: [...write.paint, ...records] },
        );
      },
      answer: (result) => this.#answer(id, result),
      keyframeId,
    };
  }

  /** A drawing of the slide was painted. */
  presented({ ordinal }: PaintedDrawing, slideId: string): void {
    const painted = Math.max(ordinal ?? 0, this.#painted.get(slideId) ?? 0);
    this.#painted.set(slideId, painted);
    this.#set(this.getState().filter((write) => write.slideId !== slideId || !isCovered(write.at, painted)));
  }

  /** The same for slides that aren't shown, once they were drawn, and for slides that are gone. */
  drawn(ordinalOf: (slideId: string) => number | null | undefined): void {
    const left = this.getState().filter(({ at, slideId }) => {
      const ordinal = ordinalOf(slideId);
      return !at || (ordinal !== undefined && !isCovered(at, ordinal ?? 0));
    });
    this.#set(left);
  }

  reset(): void {
    this.#painted.clear();
    this.#set([]);
  }

  /** Only an edit that was applied is drawn some time. For any other nothing would ever end the painting. */
  #answer(id: string, result: CommandResult | null): void {
    const write = this.getState().find((each) => each.id === id);
    if (!write || write.phase === 'written') return;
    const at = result?.status === 'applied' ? result : null;
    if (!at || isCovered(at, this.#painted.get(write.slideId) ?? 0)) {
      this.#set(this.getState().filter((each) => each !== write));
    } else {
      this.#change(id, () => ({ ...write, phase: 'written', at }));
    }
  }

  #change(id: string, change: (write: PendingWrite) => PendingWrite): void {
    this.#set(this.getState().map((write) => (write.id === id ? change(write) : write)));
  }

  #set(next: readonly PendingWrite[]): void {
    const before = this.getState();
    const isSame = next.length === before.length && next.every((write, index) => write === before[index]);
    if (!isSame) this.#state.setState(next, true);
  }
}

function isCovered(at: AppliedCommand | null, ordinal: number): boolean {
  return at !== null && at.ordinal <= ordinal;
}
