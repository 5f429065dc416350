/** Windows that have 3D models made. */
import { isNormalizedFilePath } from '@velmora/core/base/names/file-paths';
import { isMediaListPath } from '@velmora/core/base/names/member-paths';
import { isRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import type { Page } from '@velmora/shell/desktop-shell';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import { modelSheetContract, type ModelSheetRequest, type ModelSheetStep } from '../../shared/contracts/model-sheet.ts';
import type { ModelSheetRuns } from '../ai/model-service/sheet-runs.ts';
import type { WindowRuntimes } from '../runtime/window-runtimes.ts';
import type { AuthorQuestions } from '../windows/author-questions.ts';
import {
  requestRecord,
  requireFlag,
  requireIdText,
  requireList,
  requireString,
  requireWholeNumber,
  sessionRequest,
} from './argument-checkers.ts';
import { pageSignal, tellPage } from './page-events.ts';

export interface ModelSheetRequestServices {
  readonly runtimes: Pick<WindowRuntimes, 'sessionOf'>;
  readonly runs: ModelSheetRuns;
  readonly questions: Pick<AuthorQuestions, 'ask'>;
}

export function modelSheetHandlers({
  runtimes,
  runs,
  questions,
}: ModelSheetRequestServices): HandlersOf<typeof modelSheetContract, Page> {
  return {
    modelSheet: {
      validate: [readModelSheetRequest],
      // The session id is separated from the step: it finds the session and labels the progress
      // events, while the run receives the step without it.
      handle: (page, { sessionId, ...step }) =>
        runs.run(pageSignal(page), runtimes.sessionOf(page, { sessionId }), step, {
          // Progress can arrive after the page has closed; tellPage then drops it.
          progress: (progress) => tellPage(page, modelSheetContract.onModelSheetProgress, { sessionId, progress }),
        }),
    },
    modelSheetStop: {
      validate: [sessionRequest],
      // The question is passed as a callback, because the number of credits it mentions is known
      // to the runs and not to this handler.
      handle: (page, request) =>
        runs.stop(runtimes.sessionOf(page, request), async (credits) => {
          const { message, detail, stopAnyway, continue: goOn } = text.modelSheet.stop.question;
          const buttons = [stopAnyway, goOn];
          const question = { type: 'warning', message, detail: detail(credits), buttons } as const;
          // Both ids point at button 1, which goes on, so pressing Enter or dismissing the
          // question keeps the run alive. Only button 0 gives true, so the order of the buttons
          // must match these numbers.
          return (await questions.ask(page, { ...question, defaultId: 1, cancelId: 1 })).response === 0;
        }),
    },
  };
}

const LABEL = 'Model sheet request';

/**
 * The step is settled first because it decides which other fields belong to the request. Its
 * reader then checks them and returns them with the step's name.
 */
function readModelSheetRequest(value: unknown): ModelSheetRequest {
  // Anything that is not a record is treated as an empty one, so it fails below as an invalid
  // step.
  const record = isRecord(value) ? value : {};
  // Only own keys count; otherwise a step named "toString" would find an inherited function.
  const read = Object.hasOwn(STEPS, String(record.step)) ? STEPS[record.step as ModelSheetStep['step']] : undefined;
  if (!read) throw new TypeError('Model sheet step is invalid');
  return { sessionId: requireIdText(record.sessionId, 'Session id'), ...read(record) };
}

/**
 * The mapped type demands a reader for each step of the contract, so a new step does not compile
 * until it has one here.
 */
const STEPS: { readonly [Step in ModelSheetStep['step']]: (record: PlainRecord) => ModelSheetStep } = {
  // The comma runs keysOf for its check alone and drops the record it returns.
  begun: (record) => (keysOf(record), { step: 'begun' }),
  balance: (record) => (keysOf(record), { step: 'balance' }),
  actions: (record) => (keysOf(record), { step: 'actions' }),
  picture(record) {
    const { prompt, character } = keysOf(record, 'prompt', 'character');
    // Trimming serves only this test. A prompt of spaces is refused, but " a fox " is passed on
    // with its spaces.
    if (typeof prompt !== 'string' || prompt.trim() === '') {
      throw new TypeError('Prompt must describe the picture in words');
    }
    return { step: 'picture', prompt, character: requireFlag(character, 'Character') };
  },
  model(record) {
    const { name, character } = record;
    const model = { step: 'model', name: requireString(name, 'Model name') } as const;
    const kind = { character: requireFlag(character, 'Character') };
    // A model is made from either a media file or a picture known by its id. The mere presence of
    // the image key decides, even if its value is undefined.
    if (!('image' in record)) {
      const { imageId } = keysOf(record, 'imageId', 'name', 'character');
      return { ...model, ...kind, imageId: requireIdText(imageId, 'Image id') };
    }
    // Theme is optional, but keysOf takes only required names, so it is removed before the rest is
    // checked.
    const { theme, ...others } = record;
    // Leaving the theme out is the only way to say no; false is refused.
    if (theme !== undefined && theme !== true) throw new TypeError('Theme must be true when given');
    const { image } = keysOf(others, 'image', 'name', 'character');
    if (typeof image !== 'string' || !isNormalizedFilePath(image)) throw new TypeError('Image must be a media file');
    return { ...model, ...kind, image, ...(theme && { theme }) };
  },
  rig: (record) => ({ step: 'rig', file: modelFile(keysOf(record, 'file').file) }),
  animate(record) {
    const { file, actions } = keysOf(record, 'file', 'actions');
    // Something that is not a list becomes an empty one, so both cases meet the same error below.
    const ids = Array.isArray(actions) ? requireList(actions, 'Actions', (id) => requireWholeNumber(id, 'Action')) : [];
    if (ids.length === 0) throw new TypeError('Actions must be a list of action ids');
    return { step: 'animate', file: modelFile(file), actions: ids };
  },
};

/**
 * Adds the two fields that every step shares, so each reader names only its own.
 */
const keysOf = (record: PlainRecord, ...keys: readonly string[]) =>
  requestRecord(record, LABEL, ['sessionId', 'step', ...keys]);

/**
 * The ending may be in either case, so "chair.GLB" passes while "chair.gltf" is refused.
 */
function modelFile(file: unknown): string {
  if (typeof file === 'string' && isMediaListPath(file) && /\.glb$/i.test(file)) return file;
  throw new TypeError("Model must be a .glb in the presentation's media folder");
}
