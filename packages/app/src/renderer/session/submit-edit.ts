/**
 * The one road of an operation from a gesture or a command to the host. The operation is made when its turn comes, from
 * the slide as it is then, and lands where its author was editing when the edit began.
 */
import { batchMembers, type OperationRecord } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { CommandResult } from '../../shared/contracts/runtime-edits.ts';
import type { RuntimeSnapshot } from '../../shared/contracts/runtime-snapshot.ts';
import type { DuplicateOffsets } from './duplicate-offsets.ts';
import type { AnimationScope, EditScopeStore } from './edit-scope.ts';
import { failureSentence, messageSentence } from './failure-sentences.ts';
import { showNotice, showRefusal } from './notices.ts';
import type { PendingWriteHandle } from './pending-writes.ts';
import { renderEntryOf } from './render-state.ts';
import type { MutateOptions, RuntimeStore } from './runtime-store.ts';
import { isRuntimeReadOnly } from './runtime-state.ts';

/** Where an edit lands. */
export interface EditAim {
  readonly sessionId: string;
  readonly slideId: string;
  readonly scope: AnimationScope;
  /** `canvas`: places as they are drawn. `parameter`: the objects' own values. */
  readonly geometrySpace: 'canvas' | 'parameter';
}

/** What the window showed when the edit began. */
export interface EditOrigin {
  readonly sessionId: string;
  readonly shownKey: string;
}

/** A slide as its author sees it where the edit lands: whoever places objects plans on it. */
export type SeenSlide = (slide: ResolvedSlide) => ResolvedSlide;

/** Null: there is nothing to do. */
export type EditProducer =
  | OperationRecord
  | null
  | ((snapshot: RuntimeSnapshot, seen: SeenSlide) => OperationRecord | null | Promise<OperationRecord | null>);

export interface SubmitOptions extends Pick<
  MutateOptions,
  'step' | 'stepName' | 'keepsSelection' | 'outlineSelections'
> {
  /** Planned anew when somebody else changes the slide first. */
  readonly unchangedAtTurn?: boolean;
  readonly origin?: EditOrigin;
  /** Whether the selection is still the one that the edit was made for. */
  readonly expected?: (snapshot: RuntimeSnapshot) => boolean;
  readonly out?: PendingWriteHandle;
  /** The edit goes on beside an open one, which knows of it. */
  readonly besideEdit?: boolean;
}

/** What the host has drawn of a slide, for its context: it may be older than the slide. */
export type DrawnScene = Pick<AnimationScene, 'context' | 'actions'>;

export interface AimedEdit {
  readonly keyframeId?: PendingWriteHandle['keyframeId'] | undefined;
  /** Outside of Base nothing can be recorded without it. */
  readonly scene?: DrawnScene | undefined;
}

/**
 * Says in the objects' own terms, or in keyframes, what was done to them as they are drawn. A refusal can come with an
 * operation: a part of the edit was left out.
 *
 * @param slide at rest
 */
export type ResolveAimed = (
  operation: OperationRecord,
  aim: EditAim,
  slide: ResolvedSlide,
  edit?: AimedEdit,
) => { readonly operation: OperationRecord | null; readonly refusal?: string };

export interface EditSubmissionParts {
  readonly runtime: RuntimeStore;
  readonly scopes: EditScopeStore;
  readonly offsets: DuplicateOffsets;
  /** Brings what the operation needs into the presentation. Null: it can't be done. */
  readonly prepare?: (operation: OperationRecord, snapshot: RuntimeSnapshot) => Promise<OperationRecord | null>;
  /** Without it operations go as they come. */
  readonly resolve?: ResolveAimed;
  /** Without it every slide is seen at rest. */
  readonly seen?: (slide: ResolvedSlide, aim: EditAim, scene: DrawnScene | undefined) => ResolvedSlide;
  /** Adds what a preview needs to know beside the operation. */
  readonly planned?: (operation: OperationRecord, slide: ResolvedSlide) => OperationRecord;
}

export type SubmitEdit = (
  producer: EditProducer,
  coalesceKey?: string | (() => string) | undefined,
  aim?: EditAim | null,
  options?: SubmitOptions,
) => Promise<CommandResult | null>;

let owner: string | undefined;

/** Every edit that starts while the function runs belongs to the id: one step, and `cancelEdit` takes it back. */
export function withEditOwner<Answer>(id: string, run: () => Answer): Answer {
  const before = owner;
  owner = id;
  try {
    return run();
  } finally {
    owner = before;
  }
}

export function editSubmission(parts: EditSubmissionParts): SubmitEdit {
  return async (producer, coalesceKey, aim = currentAim(parts), options = {}) => {
    const { runtime } = parts;
    const { out, origin = originOf(runtime.getState().snapshot) } = options;
    const isCurrent = (snapshot: RuntimeSnapshot | null): boolean =>
      snapshot !== null && snapshot.sessionId === origin?.sessionId && snapshot.shown.key === origin.shownKey;
    const edit = owner;
    try {
      if (!runtime.admitsEdits()) await runtime.admitted();
      const state = runtime.getState();
      const mayStart = isCurrent(state.snapshot) && !isRuntimeReadOnly(state);
      if (!mayStart) {
        out?.answer(null);
        return null;
      }
      const key = typeof coalesceKey === 'function' ? coalesceKey() : coalesceKey;
      const result = await runtime.mutate(
        async (snapshot) => {
          if (!isCurrent(snapshot) || options.expected?.(snapshot) === false) return null;
          const made = typeof producer === 'function' ? await producer(snapshot, seenBy(parts, aim)) : producer;
          const operation = made && parts.prepare ? await parts.prepare(made, snapshot) : made;
          return operation && landed(operation, snapshot, aim, parts, options);
        },
        { ...mutateOptions(options, aim), ...ownedBy(edit, key) },
      );
      out?.answer(result);
      tellResult(result, runtime.getState().snapshot);
      return result;
    } catch (error) {
      out?.answer(null);
      showNotice(failureSentence(error, runtime.getState().snapshot), 'transient', { failure: true });
      return null;
    }
  };
}

function currentAim({ runtime, scopes }: EditSubmissionParts): EditAim | null {
  const { snapshot } = runtime.getState();
  const slideId = snapshot?.document.selection.activeSlideId;
  if (!snapshot || !slideId) return null;
  const { editing } = scopes.getState();
  const scope: AnimationScope = editing.slideId === slideId ? editing.scope : { kind: 'base' };
  return { sessionId: snapshot.sessionId, slideId, scope, geometrySpace: 'canvas' };
}

function originOf(snapshot: RuntimeSnapshot | null): EditOrigin | undefined {
  return snapshot ? { sessionId: snapshot.sessionId, shownKey: snapshot.shown.key } : undefined;
}

function ownedBy(edit: string | undefined, coalesceKey: string | undefined): MutateOptions {
  if (edit === undefined) return coalesceKey === undefined ? {} : { coalesceKey };
  return { edit, coalesceKey: coalesceKey ?? edit };
}

function mutateOptions(options: SubmitOptions, aim: EditAim | null): MutateOptions {
  const { step, stepName, keepsSelection, outlineSelections, unchangedAtTurn } = options;
  return {
    ...(step && { step }),
    ...(stepName !== undefined && { stepName }),
    ...(keepsSelection && { keepsSelection }),
    ...(outlineSelections && { outlineSelections }),
    ...(unchangedAtTurn && aim && { unchangedAtTurn: [aim.slideId] }),
  };
}

/** The operation as it goes to the host. Its slide may have been deleted since the edit began. */
function landed(
  operation: OperationRecord,
  snapshot: RuntimeSnapshot,
  aim: EditAim | null,
  { runtime, offsets, resolve, planned }: EditSubmissionParts,
  { out, besideEdit }: SubmitOptions,
): OperationRecord | null {
  const slide = aim && snapshot.document.presentation.slides.find(({ id }) => id === aim.slideId);
  if (!aim || !slide) {
    if (!needsSlide(operation)) return operation;
    showNotice(text.animation.refusals.slideChanged);
    return null;
  }
  const scene = sceneOf(runtime, slide.id);
  const resolved = resolve?.(operation, aim, slide, { keyframeId: out?.keyframeId, scene }) ?? { operation };
  if (resolved.refusal) showNotice(resolved.refusal);
  if (!resolved.operation) return null;
  if (!besideEdit) offsets.observeOperation(resolved.operation, slide);
  out?.plan(planned?.(resolved.operation, slide) ?? resolved.operation);
  return resolved.operation;
}

function seenBy({ runtime, seen }: EditSubmissionParts, aim: EditAim | null): SeenSlide {
  return (slide) => (aim?.slideId === slide.id && seen ? seen(slide, aim, sceneOf(runtime, slide.id)) : slide);
}

const sceneOf = (runtime: RuntimeStore, slideId: string): DrawnScene | undefined =>
  renderEntryOf(runtime.getState(), slideId)?.section.animationScene;

function needsSlide(operation: OperationRecord): boolean {
  return batchMembers(operation).some((member) => 'slideId' in member && member.type !== 'insertSlide');
}

function tellResult(result: CommandResult | null, snapshot: RuntimeSnapshot | null): void {
  if (result?.status === 'stale') showNotice(text.notices.commandStale);
  if (result?.status !== 'refused') return;
  const { authorMessage, message } = result;
  showRefusal(authorMessage ? messageSentence(authorMessage, snapshot) : message);
}
