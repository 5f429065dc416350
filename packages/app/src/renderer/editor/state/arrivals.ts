/**
 * The road of everything that lands on a slide some time after its author asked for it: what was dropped, pasted or
 * chosen in a dialog, and videos of the web. It lands where it was asked for. An author who went on meanwhile keeps
 * slide, selection and caret; undo and the closing of the window know what is on its way.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import type { OperationRecord } from '@velmora/core/edits/operations';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { CommandResult } from '../../../shared/contracts/runtime-edits.ts';
import type { RuntimeSnapshot } from '../../../shared/contracts/runtime-snapshot.ts';
import { editorSessions } from '../../kit/editor-sessions.ts';
import type { AnimationScope, EditScope } from '../../session/edit-scope.ts';
import { showNotice } from '../../session/notices.ts';
import { windowSession } from './editor-page.ts';
import { type SelectionKey, selectionKey } from './selection.ts';
import { textEditRequests } from './text-edit-requests.ts';

// Where it lands

export interface Destination {
  readonly sessionId: string;
  readonly slideId: string;
  /** The step of the slide that the author was editing when he asked. */
  readonly scope: AnimationScope;
  /** What was selected then. */
  readonly asked: SelectionKey;
  /** All that lands with the same one is one step of the history. */
  readonly coalesceKey?: string;
}

/** Nothing without a slide. */
export const destinationNow = (): Destination | null => destinationOf(selectionKey(), editingNow());

/** The same, when a slide may be on its way that the author means already. */
export async function destinationAsked(): Promise<Destination | null> {
  const editing = editingNow();
  return destinationOf(selectionKey({ snapshot: await snapshotAsked() }), editing);
}

const editingNow = (): EditScope => windowSession().scopes.getState().editing;

function destinationOf(asked: SelectionKey, editing: EditScope): Destination | null {
  const { sessionId, slideId } = asked;
  if (sessionId === null || slideId === null) return null;
  return { sessionId, slideId, scope: editing.slideId === slideId ? editing.scope : { kind: 'base' }, asked };
}

/** The presentation with all that was typed and asked for until now. */
export const snapshotAsked = (): Promise<RuntimeSnapshot | null> =>
  windowSession().runtime.read((snapshot) => snapshot);

/** The author hasn't gone on: what arrives may be selected. */
export const isAwaited = ({ asked }: Destination): boolean => !isWriting() && sameData(selectionKey(), asked);

/** Also when the words are only about to open: whatever is selected then would close them. */
export const isWriting = (): boolean => editorSessions.session !== null || textEditRequests.isAwaited;

export type LandingPlan = (slide: ResolvedSlide, snapshot: RuntimeSnapshot) => OperationRecord | null;

/**
 * @param plan from the slide as it is when the edit's turn comes
 * @param lost what the author reads when the slide is gone, or can't be changed any more
 */
export async function landOn(destination: Destination, plan: LandingPlan, lost: string): Promise<CommandResult | null> {
  const { sessionId, slideId, scope, coalesceKey } = destination;
  let isPlanned = false;
  const land = (snapshot: RuntimeSnapshot): OperationRecord | null => {
    const slide = snapshot.document.presentation.slides.find(({ id }) => id === slideId);
    if (snapshot.sessionId !== sessionId || !slide) return null;
    isPlanned = true;
    return plan(slide, snapshot);
  };
  const aim = { sessionId, slideId, scope, geometrySpace: 'canvas' } as const;
  const result = await windowSession().submitEdit(
    land,
    coalesceKey,
    aim,
    isAwaited(destination) ? {} : { keepsSelection: true },
  );
  if (!isPlanned) showNotice(lost);
  return result;
}

// What is on its way

interface Arrivals {
  readonly all: Promise<unknown>;
  /** The author's newest step when the last of them was asked for. */
  readonly step: Promise<number | null>;
}

let underway: Arrivals | null = null;

export const arrivalsUnderway = (): boolean => underway !== null;

/** Runs what brings something in, up to its landing. */
export function arriving<Result>(work: () => Promise<Result>): Promise<Result> {
  const step = newestStep();
  const result = work();
  const all = Promise.allSettled([underway?.all, result]).then(() => {
    if (underway === arrivals) underway = null;
  });
  const arrivals: Arrivals = { all, step };
  underway = arrivals;
  return result;
}

/** Behind all edits that were made before. */
const newestStep = (): Promise<number | null> =>
  windowSession()
    .runtime.read(({ history }) => history.undoStamp ?? null)
    .catch(() => null);

/** Undo means what its author did last: it waits for what he asked for, unless he has changed something since. */
export async function arrivedBeforeUndo(): Promise<void> {
  if (!underway) return;
  const { all, step } = underway;
  const [asked, now] = await Promise.all([step, newestStep()]);
  if (asked === now) await all;
}

/** A little less than the host waits for its windows. */
const PATIENCE = 4500;

/** Whether everything is there, so that the window may close. */
export async function allArrived(): Promise<boolean> {
  if (underway) await Promise.race([underway.all, new Promise((end) => setTimeout(end, PATIENCE))]);
  return underway === null;
}
