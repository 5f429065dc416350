/** How windows change their presentation: operations, what is typed, undo and redo. */
import { asRecord, namedRecord } from '@velmora/core/base/data/plain-data';
import { canonicalOperation, isWindowOperationType, type OperationRecord } from '@velmora/core/edits/operations';
import type { SlideTextSizes, TextSizeEntry } from '@velmora/core/scene/measure/measured-slide';
import type { Page } from '@velmora/shell/desktop-shell';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import type {
  CancelEditRequest,
  CommandResult,
  DocumentUpdate,
  FieldSelection,
  HistoryAnswer,
  HistoryRequest,
  OperationRequest,
  OutlineSelections,
  RefusedCommand,
  runtimeEditsContract,
  LostWordsRequest,
  TextPlace,
  WordsPlace,
} from '../../shared/contracts/runtime-edits.ts';
import { isStepKind, isTextStep } from '../../shared/history-step-names.ts';
import type { HistoryOutcome } from '../history/session-history.ts';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';
import type { WindowRuntimes } from '../runtime/window-runtimes.ts';
import { authorMessageOf } from '@velmora/core/messages/author-message';
import { failureSentence } from '../windows/failure-words.ts';
import {
  requestRecord,
  requireFlag,
  requireIdText,
  requireKeys,
  requireList,
  requireSlideObjectId,
  requireString,
  requireWholeNumber,
  requireWord,
  stableIdAt,
} from './argument-checkers.ts';

/**
 * Validators turn the raw request into a typed one, and the handlers then find the runtime of the
 * asking page. Mutate, undo, redo and cancel answer through `answered`, so their failures come
 * back as refusals; a document update or lost words that fail reject the request.
 */
export function runtimeEditHandlers(runtimes: WindowRuntimes): HandlersOf<typeof runtimeEditsContract, Page> {
  return {
    runtimeMutate: {
      validate: [operationRequest],
      // `sessionOf` runs before `answered` is entered, so an error from it fails the request and
      // isn't turned into a refusal.
      handle: (page, { sessionId, ...edit }) =>
        answered(runtimes.sessionOf(page, { sessionId }), async (runtime): Promise<CommandResult> => {
          const outcome = await runtime.mutate(edit);
          // Read after the edit has finished, so the window learns the sequence that the runtime
          // has reached by then.
          return { ...outcome, sequence: runtime.snapshot.sequence };
        }),
    },
    runtimeDocumentUpdate: {
      validate: [documentUpdate],
      handle: async (page, { sessionId, ...update }) => {
        const runtime = runtimes.sessionOf(page, { sessionId });
        return { sessionId, appliedSequence: await runtime.edited.applyDocumentUpdate(update) };
      },
    },
    runtimeUndo: {
      validate: [historyRequest],
      handle: (page, request) =>
        turned(runtimes.sessionOf(page, request), 'before', (runtime) => runtime.turnHistory('undo', request)),
    },
    runtimeRedo: {
      validate: [historyRequest],
      handle: (page, request) =>
        turned(runtimes.sessionOf(page, request), 'after', (runtime) => runtime.turnHistory('redo', request)),
    },
    runtimeCancelEdit: {
      validate: [cancelEditRequest],
      handle: (page, request) =>
        turned(runtimes.sessionOf(page, request), 'before', ({ edited }) => edited.cancelEdit(request.edit)),
    },
    runtimeLostWords: {
      validate: [lostWordsRequest],
      handle: (page, request) => runtimes.sessionOf(page, request).session.lostWords(request.words),
    },
  };
}

// Answers

/** An edit that is refused is an answer: only requests that make no sense fail. */
export async function answered<Answer>(
  runtime: PresentationRuntime,
  work: (runtime: PresentationRuntime) => Promise<Answer>,
): Promise<Answer | RefusedCommand> {
  try {
    // The `await` matters: returning the bare promise would let its rejection pass by the catch
    // below.
    return await work(runtime);
  } catch (error) {
    const authorMessage = authorMessageOf(error);
    const message = failureSentence(error);
    const { sequence } = runtime.snapshot;
    // The sentence is always there to show; `authorMessage` is added only when the error carries
    // one. The sequence is the current one, read after the failure.
    return { status: 'refused', sequence, message, ...(authorMessage && { authorMessage }) };
  }
}

/**
 * Shared by undo, redo and cancelling an edit. `side` says which end of the step the outline
 * returns to: undo and cancel go to the selection before it, redo to the one after.
 */
function turned(
  runtime: PresentationRuntime,
  side: 'before' | 'after',
  turn: (runtime: PresentationRuntime) => Promise<HistoryOutcome>,
): Promise<HistoryAnswer> {
  return answered(runtime, async (): Promise<HistoryAnswer> => {
    const outcome = await turn(runtime);
    const { sequence } = runtime.snapshot;
    // A turn that wasn't applied restores no selection, so its status and the sequence are the
    // whole answer.
    if (outcome.status !== 'applied') return { status: outcome.status, sequence };
    const { outline } = outcome;
    if (!outline) return { status: 'applied', sequence };
    // The computed key takes `outline.before` or `outline.after`, whichever `side` names.
    const { slideId, [side]: selection } = outline;
    // The object may differ between the two ends of a step. With `beforeObjectId` 'a' and
    // `objectId` 'b', undo selects in 'a' and redo in 'b'; without a `beforeObjectId`, both use
    // 'b'.
    const objectId = (side === 'before' && outline.beforeObjectId) || outline.objectId;
    return { status: 'applied', sequence, outlineSelection: { slideId, objectId, selection } };
  });
}

// Operation requests

const REQUEST = 'Presentation operation request';
/**
 * The optional keys of an operation request. `operationRequest` copies its fields one by one, so a
 * key added here reaches the runtime only once it is copied there too.
 */
const CHOICES = [
  'coalesceKey',
  'expectSlides',
  'unchangedSince',
  'expectTheme',
  'step',
  'stepName',
  'keepsSelection',
  'edit',
  'outlineSelections',
  'textSizes',
] as const;

/**
 * Builds a new object from checked fields instead of passing the window's own on. The first check
 * that fails throws, and nothing is mutated.
 */
function operationRequest(value: unknown): OperationRequest {
  const record = requestRecord(value, REQUEST, ['sessionId', 'operation'], CHOICES);
  const { step } = record;
  if (step !== undefined && !isStepKind(step)) throw new TypeError('Operation step is unknown');
  const operation = asRecord(record.operation, 'Presentation operation');
  // Must come before `canonicalOperation`, so that only types a window may send are put into
  // canonical form.
  if (!isWindowOperationType(operation)) throw new TypeError('Presentation operation type is invalid');
  // Optional fields are absent, not undefined, when they weren't given. `keepsSelection: false` is
  // checked as a flag and then left out, so what remains is either `true` or no field at all.
  return {
    sessionId: requireIdText(record.sessionId, 'Session id'),
    operation: canonicalOperation(operation) as unknown as OperationRecord,
    ...given('coalesceKey', record.coalesceKey, (key) => requireIdText(key, 'Coalesce key')),
    ...given('expectSlides', record.expectSlides, expectedSlides),
    ...given('unchangedSince', record.unchangedSince, unchangedSlides),
    ...given('expectTheme', record.expectTheme, (revision) => requireIdText(revision, 'Expected theme')),
    ...(step !== undefined && { step }),
    ...given('stepName', record.stepName, (name) => requireString(name, 'Step name')),
    ...(record.keepsSelection !== undefined && requireFlag(record.keepsSelection, 'Keeps selection')
      ? { keepsSelection: true as const }
      : {}),
    ...given('edit', record.edit, (edit) => requireIdText(edit, 'Edit')),
    ...given('outlineSelections', record.outlineSelections, outlineSelections),
    ...given('textSizes', record.textSizes, textSizes),
  };
}

/** A field that the request has only when it was given. */
function given<Name extends string, Value>(
  name: Name,
  value: unknown,
  check: (value: unknown) => Value,
): { readonly [Key in Name]?: Value } {
  // Only undefined counts as not given; null, false, 0 and an empty string all go to `check`,
  // which decides about them. Spreading the empty object adds no key.
  return value === undefined ? {} : ({ [name]: check(value) } as { readonly [Key in Name]: Value });
}

/**
 * Slide ids with the revision expected of each, such as `{ intro: 4 }`. An empty record is refused
 * because it would expect nothing.
 */
function expectedSlides(value: unknown): Readonly<Record<string, number>> {
  const slides = Object.entries(asRecord(value, 'Expected slides'));
  if (slides.length === 0) throw new TypeError('Expected slides must name at least one slide');
  return namedRecord(
    slides.map(([id, revision]) => [stableIdAt(id, id), requireWholeNumber(revision, 'Expected slide revision')]),
  );
}

/**
 * Unlike `expectedSlides`, this holds one revision for all the slides listed, and that revision is
 * an id text, not a number.
 */
function unchangedSlides(value: unknown): NonNullable<OperationRequest['unchangedSince']> {
  const { revision, slides } = requestRecord(value, 'Unchanged slides', ['revision', 'slides']);
  const ids = requireList(slides, 'Unchanged slides', (id) => stableIdAt(id, 'slides'));
  if (ids.length === 0) throw new TypeError('Unchanged slides must name at least one slide');
  return { revision: requireIdText(revision, 'Unchanged revision'), slides: ids };
}

/**
 * All six fields are required. The same slide and object serve both ends, each with its own
 * selection and the text that goes with it.
 */
function outlineSelections(value: unknown): OutlineSelections {
  const keys = ['slideId', 'objectId', 'before', 'beforeText', 'after', 'afterText'];
  const { slideId, objectId, before, beforeText, after, afterText } = requestRecord(value, 'Outline selections', keys);
  return {
    slideId: requireSlideObjectId(slideId, 'Outline slide id'),
    objectId: requireSlideObjectId(objectId, 'Outline object id'),
    before: fieldSelection(before),
    beforeText: requireString(beforeText, 'Outline selection text'),
    after: fieldSelection(after),
    afterText: requireString(afterText, 'Outline selection text'),
  };
}

function fieldSelection(value: unknown): FieldSelection {
  const { start, end, direction } = requestRecord(value, 'Field selection', ['start', 'end', 'direction']);
  // `map` loses the length of the pair, so the cast restores it; both offsets have been checked by
  // then.
  const [from, to] = [start, end].map((offset) => requireWholeNumber(offset, 'Field selection')) as [number, number];
  // Equal offsets pass, as for a caret at 3 to 3, but 5 to 3 doesn't. A selection made backwards
  // still has its smaller offset first and says so in `direction`.
  if (from > to) throw new TypeError('Field selection must hold two offsets, in order');
  const directions = ['forward', 'backward', 'none'] as const;
  return { start: from, end: to, direction: requireWord(direction, directions, 'Field selection direction') };
}

// Text sizes

type TextSizes = NonNullable<OperationRequest['textSizes']>;

/**
 * Two levels of records: slide id, then object id, then the size. Either level may be empty, since
 * neither this nor `slideTextSizes` asks for an entry.
 */
function textSizes(value: unknown): TextSizes {
  const slides = Object.entries(asRecord(value, 'Text sizes'));
  return namedRecord(slides.map(([id, sizes]) => [stableIdAt(id, id), slideTextSizes(sizes)]));
}

function slideTextSizes(value: unknown): SlideTextSizes {
  const objects = Object.entries(asRecord(value, 'Text sizes of a slide'));
  return namedRecord(objects.map(([id, size]) => [stableIdAt(id, id), textSize(size)]));
}

function textSize(value: unknown): TextSizeEntry {
  const record = asRecord(value, 'Text size');
  const box = requireIdText(record.box, 'A text size’s box');
  // `needs` decides which of two forms this is: a table, with one size for each row, or other
  // text, with a width, a height or both. Each form has its own list of keys, and both need `box`.
  if (record.needs !== undefined) {
    requireKeys(record, ['needs', 'box'], [], 'Text size');
    const needs = requireList(record.needs, 'A table’s needs', finiteSize);
    if (needs.length === 0) throw new TypeError('A table’s measure names its rows');
    return { needs, box };
  }
  requireKeys(record, ['box'], ['width', 'height'], 'Text size');
  const { width, height } = record;
  // Without either size the entry would hold a box and measure nothing. One is enough: `{ box,
  // height: 40 }` passes and gets no `width`.
  if (width === undefined && height === undefined) throw new TypeError('A text size gives a width or a height');
  return { box, ...given('width', width, finiteSize), ...given('height', height, finiteSize) };
}

/**
 * Serves widths and table rows as well as heights, here and in the runtime requests. 0 passes; -1,
 * NaN, Infinity and the string '12' don't, because `Number.isFinite` converts nothing.
 */
export function finiteSize(value: unknown): number {
  if (!Number.isFinite(value) || (value as number) < 0) throw new TypeError('A text height must be a finite size');
  return value as number;
}

// Typing

function documentUpdate(value: unknown): DocumentUpdate {
  const record = requestRecord(
    value,
    'Presentation document update',
    ['sessionId', 'document', 'sequence', 'update'],
    ['theme', 'coalesceKey', 'textStep', 'words'],
  );
  const { update, textStep } = record;
  if (textStep !== undefined && !isTextStep(textStep)) {
    throw new TypeError('Document update text step is not one the editor names');
  }
  // The update must arrive as bytes: a plain array of numbers is refused. A Node `Buffer` passes,
  // being a `Uint8Array`.
  if (!(update instanceof Uint8Array) || update.length === 0) {
    throw new TypeError('Document update must be at least 1 byte');
  }
  // The names double as keys and as words for the error, so a bad `sequence` is reported under
  // that name.
  const [document, sequence] = ['document', 'sequence'].map((name) => positive(record[name], name)) as [number, number];
  return {
    ...given('theme', record.theme, (theme) => positive(theme, 'theme')),
    sessionId: requireIdText(record.sessionId, 'Session id'),
    document,
    sequence,
    update,
    ...given('coalesceKey', record.coalesceKey, (key) => requireIdText(key, 'Coalesce key')),
    ...(textStep !== undefined && { textStep }),
    ...given('words', record.words, wordsPlace),
  };
}

/**
 * Counting starts at 1, so 0 is refused along with fractions and anything beyond the safe
 * integers.
 */
function positive(value: unknown, name: string): number {
  if (Number.isSafeInteger(value) && (value as number) > 0) return value as number;
  throw new TypeError(`Document update ${name} must be a positive integer`);
}

function wordsPlace(value: unknown): WordsPlace {
  const { slideId, objectId } = requestRecord(value, 'Edited words', ['slideId', 'objectId']);
  return {
    slideId: requireSlideObjectId(slideId, 'Edited words slide id'),
    objectId: requireSlideObjectId(objectId, 'Edited words id'),
  };
}

/**
 * The object is optional here, while `wordsPlace` requires it: a place may be a whole slide.
 */
function textPlace(value: unknown): TextPlace {
  const { slideId, objectId } = requestRecord(value, 'Words', ['slideId'], ['objectId']);
  return {
    slideId: requireSlideObjectId(slideId, 'Slide id of the words'),
    ...given('objectId', objectId, (id) => requireSlideObjectId(id, 'Object id of the words')),
  };
}

// History

function historyRequest(value: unknown): HistoryRequest {
  // Undo and redo share this check. Beyond finding the session, the whole request goes on to
  // `turnHistory`, which is where the optional fields are meant for.
  const record = requestRecord(value, 'History request', ['sessionId'], ['shownStamp', 'words', 'step']);
  const { sessionId, shownStamp, words, step } = record;
  return {
    sessionId: requireIdText(sessionId, 'Session id'),
    ...given('shownStamp', shownStamp, (stamp) => requireWholeNumber(stamp, 'Shown stamp')),
    ...given('words', words, textPlace),
    ...given('step', step, (id) => requireIdText(id, 'Step')),
  };
}

function lostWordsRequest(value: unknown): LostWordsRequest {
  const { sessionId, words } = requestRecord(value, 'Lost words request', ['sessionId', 'words']);
  // `markdown` is split off because `textPlace` checks the rest against its own keys, which don't
  // include it. The two parts are joined again in the result.
  const { markdown, ...place } = requestRecord(words, 'Lost words', ['slideId'], ['objectId', 'markdown']);
  return {
    sessionId: requireIdText(sessionId, 'Session id'),
    words: { ...textPlace(place), ...given('markdown', markdown, (given) => requireString(given, 'Lost words')) },
  };
}

/**
 * The edit is required here, while an operation may go without one.
 */
function cancelEditRequest(value: unknown): CancelEditRequest {
  const { sessionId, edit } = requestRecord(value, 'Cancel request', ['sessionId', 'edit']);
  return { sessionId: requireIdText(sessionId, 'Session id'), edit: requireIdText(edit, 'Edit') };
}
