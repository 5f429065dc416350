/**
 * The one road from an operation record to the shared document.
 *
 * An operation is planned as a whole before anything is written. So a refusal, also of the last operation of a batch,
 * leaves the document as it was, and a check is a plan that nobody carries out.
 */
import { type ArrivedOperation, canonicalOperation, type OperationRecord } from '@velmora/core/edits/operations';
import {
  appendPresentationIdEffects,
  emptyPresentationIdEffects,
  type PresentationIdEffects,
  PresentationNoChangeError,
  type SelectionUpdater,
  type SkippedItem,
} from '@velmora/core/edits/operation-results';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { UndoManager } from '../../shared/document/crdt.ts';
import type { SharedDocumentHandles } from '../../shared/document/layout.ts';
import { TAKEN_BACK } from '../../shared/document/origins.ts';
import { APPLIERS } from './appliers.ts';
import { finishRun } from './end-of-run.ts';
import type { AppliedOperation, Applier, OperationContext, OperationRun, PreparedOperation } from './operation-run.ts';
import { slideAsPlanned } from './slide-edit-context.ts';
import { OperationStaging } from './staging.ts';

export interface PlannedOperation {
  /** What the operation passes over. */
  readonly skipped: readonly SkippedItem[];
  readonly ids: PresentationIdEffects;
  /** A slide as it would be then. */
  slide(slideId: string): ResolvedSlide;
  /** Writes the plan. The document must not have changed since it was made. */
  apply(): AppliedOperation;
}

/** Plans an operation, or throws why it can't be made. `PresentationNoChangeError` says that it would do nothing. */
export function planOperation(
  handles: SharedDocumentHandles,
  operation: OperationRecord,
  context: OperationContext,
): PlannedOperation {
  const run: OperationRun = { handles, context, staged: new OperationStaging(handles) };
  const applied = applyOperation(canonicalOperation(operation), run);
  if (run.staged.netEmpty()) throw new PresentationNoChangeError(applied.skipped);
  finishRun(run, applied);
  return {
    skipped: applied.skipped,
    ids: applied.ids,
    slide: (slideId) => slideAsPlanned(run, slideId).resolution.slide,
    apply() {
      writeRun(run);
      return applied;
    },
  };
}

export function runOperation(
  handles: SharedDocumentHandles,
  operation: OperationRecord,
  context: OperationContext,
): AppliedOperation {
  return planOperation(handles, operation, context).apply();
}

// Planning

function applyOperation(operation: ArrivedOperation, run: OperationRun): AppliedOperation {
  if (operation.type === 'batch') return applyBatch(operation.operations as readonly ArrivedOperation[], run);
  const applier = APPLIERS[operation.type] as Applier<never> | undefined;
  if (!applier) throw new TypeError(`Unknown operation type "${operation.type}"`);
  return whole(applier(operation as never, run));
}

function whole({
  ids = emptyPresentationIdEffects(),
  skipped = [],
  selection = same,
}: PreparedOperation): AppliedOperation {
  return { ids, skipped, selection };
}

const same: SelectionUpdater = (selection) => selection;

/** Operations that change nothing are passed over, as long as another one changes something. */
function applyBatch(operations: readonly ArrivedOperation[], run: OperationRun): AppliedOperation {
  const ids = emptyPresentationIdEffects();
  const skipped: SkippedItem[] = [];
  const updaters: SelectionUpdater[] = [];
  for (const operation of operations) {
    try {
      const applied = applyOperation(operation, run);
      appendPresentationIdEffects(ids, applied.ids);
      skipped.push(...applied.skipped);
      updaters.push(applied.selection);
    } catch (error) {
      if (!(error instanceof PresentationNoChangeError)) throw error;
      skipped.push(...error.skipped);
    }
  }
  if (updaters.length === 0) throw new PresentationNoChangeError(skipped);
  const selection: SelectionUpdater = (before) => updaters.reduce((current, update) => update(current), before);
  return { ids, skipped, selection };
}

// Writing

/**
 * One transaction, which is one change for the history and for everybody else. The document keeps what was written
 * before an error, so that is undone before anybody hears of the error.
 */
function writeRun({ handles: { doc }, context: { origin }, staged }: OperationRun): void {
  const failures: { readonly error: unknown; readonly undo: UndoManager }[] = [];
  doc.transact((transaction) => {
    try {
      staged.commit();
    } catch (error) {
      transaction.meta.set(TAKEN_BACK, true);
      const undo = new UndoManager(doc, {
        trackedOrigins: new Set([transaction.origin]),
        captureTransaction: () => true,
      });
      failures.push({ error, undo });
    }
  }, origin);
  for (const { error, undo } of failures) {
    undo.undo();
    undo.destroy();
    throw error;
  }
}
