/** Windows that have pictures made or drawn anew. */
import { checkGeneratedPictureTarget } from '@velmora/core/ai/picture-requests/target';
import { isRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import type { Restyle } from '@velmora/core/objects/records/property-values';
import type { Page } from '@velmora/shell/desktop-shell';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import type {
  GenerationRequest,
  imageGenerationContract,
  RestylePress,
  StyleDefinition,
  StyleRequest,
} from '../../shared/contracts/image-generation.ts';
import type { ImageGenerationSessions } from '../ai/image-generation/sessions.ts';
import type { StyleRequests } from '../ai/image-styles/style-requests.ts';
import type { PromptDraft } from '../ai/text-tasks/prompt-draft.ts';
import type { WindowRuntimes } from '../runtime/window-runtimes.ts';
import {
  requestRecord,
  requireFlag,
  requireIdText,
  requireSlideObjectId,
  requireString,
  requireWholeNumber,
} from './argument-checkers.ts';
import { pageSignal } from './page-events.ts';

export interface ImageServices {
  readonly runtimes: Pick<WindowRuntimes, 'sessionOf'>;
  readonly images: ImageGenerationSessions;
  readonly styles: StyleRequests;
  readonly prompts: PromptDraft;
}

/**
 * Requests about a presentation resolve their session first and then go to `images` or `prompts`.
 * Styles belong to no session, so `styles.answer` gets the page itself.
 */
export function imageHandlers({
  runtimes,
  images,
  styles,
  prompts,
}: ImageServices): HandlersOf<typeof imageGenerationContract, Page> {
  return {
    imageGenerationPrepare: {
      validate: [readImageGenerationPrepareRequest],
      handle: (page, request) => images.prepare(runtimes.sessionOf(page, request), request),
    },
    imageGenerationConfirm: {
      validate: [confirmRequest],
      handle: (page, request) => images.confirm(runtimes.sessionOf(page, request), request.token),
    },
    imageGenerationPress: {
      validate: [pressRequest],
      handle: (page, request) => images.press(runtimes.sessionOf(page, request), request),
    },
    imagePromptDraft: {
      validate: [draftRequest],
      handle: (page, request) =>
        prompts.draft(runtimes.sessionOf(page, request).session.pair, request.slideId, pageSignal(page)),
    },
    imageStyles: {
      validate: [readImageStyleRequest],
      handle: (page, request) => styles.answer(page, request),
    },
  };
}

/**
 * Reads the keys first, then judges how they fit together, and only then checks the single values.
 * `operation` decides what else may be sent: `restyle` and `press` are refused without it.
 */
export function readImageGenerationPrepareRequest(value: unknown): GenerationRequest {
  const label = 'Image generation prepare request';
  const record = requestRecord(value, label, ['sessionId', 'target'], ['operation', 'restyle', 'press', 'again']);
  const { sessionId, target, operation, restyle, press, again } = record;
  const isRestyle = operation === 'restyle';
  // The operation is either missing or 'restyle'; there is no word for the ordinary case, so
  // 'remove' or even 'generate' is refused.
  if (operation !== undefined && !isRestyle) throw new TypeError('Invalid image operation');
  if (restyle !== undefined && !isRestyle) throw new TypeError('Invalid image restyle');
  // True also when no press was sent. Otherwise the press needs the restyle operation and a whole
  // number from 1 up: 2 with 'restyle' passes, while 2 alone and 0 with 'restyle' are both
  // refused.
  const isPress = press === undefined || (isRestyle && Number.isSafeInteger(press) && (press as number) >= 1);
  if (!isPress) throw new TypeError('Invalid image press');
  // The key is either absent or true. False is refused, so there is just one way to say no.
  if (again !== undefined && again !== true) throw new TypeError('Invalid image again');
  // Optional keys are spread in only when they apply, so the result never holds a key with the
  // value undefined. A restyle without `restyle` or `press` is valid and keeps just its operation.
  return {
    sessionId: requireIdText(sessionId, 'Session id'),
    target: checkGeneratedPictureTarget(target),
    ...(isRestyle && { operation: 'restyle' }),
    ...(restyle !== undefined && { restyle: readRestyle(restyle) }),
    ...(press !== undefined && { press: requireWholeNumber(press, 'Press') }),
    ...(again && { again }),
  };
}

/**
 * The name may be missing, as for a prompt that belongs to no named style, while the prompt and
 * the flag for transparency are required.
 */
function readRestyle(value: unknown): Restyle {
  const { name, prompt, transparentBackground } = requestRecord(
    value,
    'Restyle',
    ['prompt', 'transparentBackground'],
    ['name'],
  );
  return {
    ...(name !== undefined && { name: requireString(name, 'Restyle name') }),
    prompt: requireString(prompt, 'Restyle prompt'),
    transparentBackground: requireFlag(transparentBackground, 'Transparent background'),
  };
}

/**
 * The token stands for what was prepared before, so the request does not repeat the target or the
 * prompt.
 */
function confirmRequest(value: unknown) {
  const { sessionId, token } = requestRecord(value, 'Image generation confirm request', ['sessionId', 'token']);
  return { sessionId: requireIdText(sessionId, 'Session id'), token: requireIdText(token, 'Token') };
}

function pressRequest(value: unknown): RestylePress {
  const { sessionId, target, none } = requestRecord(value, 'Restyle press', ['sessionId', 'target'], ['none']);
  // Works like `again` above: `none` is true or absent, and false is refused.
  if (none !== undefined && none !== true) throw new TypeError('Invalid restyle press');
  return {
    sessionId: requireIdText(sessionId, 'Session id'),
    target: checkGeneratedPictureTarget(target),
    ...(none && { none }),
  };
}

/**
 * The slide is required, because the draft is written for one slide of the session's presentation.
 */
function draftRequest(value: unknown) {
  const { sessionId, slideId } = requestRecord(value, 'Image prompt draft request', ['sessionId', 'slideId']);
  return { sessionId: requireIdText(sessionId, 'Session id'), slideId: requireSlideObjectId(slideId, 'Slide id') };
}

// Styles

const STYLE_ID = /^[0-9a-f-]{36}$/;

/**
 * Picks the keys that an action needs and leaves the rest behind, so what comes out has one known
 * shape for each action.
 */
export function readImageStyleRequest(value: unknown): StyleRequest {
  if (!isRecord(value)) throw new TypeError('Invalid style request');
  const { action, previews } = value;
  // Read before the action is looked at, so a malformed id is refused even for 'list' and
  // 'import', which do not pass an id on.
  const id = styleId(value);
  switch (action) {
    case 'list':
      // Only an explicit false is passed on. A missing value, true or anything else gives the
      // plain list request.
      return { action, ...(previews === false && { previews }) };
    case 'import':
      return { action };
    case 'export':
      // The id is optional here. If it is undefined, spreading it adds no key.
      return { action, ...id };
    case 'save':
      // A definition is required, but an id is not, so a style can be saved before it has one.
      return { action, definition: readStyleDefinition(value.definition), ...id };
    case 'delete':
    case 'duplicate':
    case 'generate-preview':
      // These three actions need a style to act on. Without an id nothing is returned, and control
      // leaves the switch for the error below.
      if (id) return { action, ...id };
  }
  // Reached by an unknown action and by one that lacks its id, so both fail with the same words.
  throw new TypeError('Invalid style request');
}

/**
 * Gives back an object instead of the bare string, so that callers can spread it whether or not
 * there is an id.
 */
function styleId({ id }: PlainRecord): { readonly id: string } | undefined {
  if (id === undefined) return undefined;
  // An id has exactly 36 characters, each a digit, a letter from a to f in lower case or a dash.
  // The anchors make the whole string count, so '../../../home' fails, and so does an id in
  // capitals.
  if (typeof id !== 'string' || !STYLE_ID.test(id)) throw new TypeError('Invalid style identifier');
  return { id };
}

function readStyleDefinition(value: unknown): StyleDefinition {
  // All four are required, so a save carries the complete definition and not a change to parts of
  // it.
  const keys = ['name', 'prompt', 'previewPrompt', 'transparentBackground'];
  const { name, prompt, previewPrompt, transparentBackground } = requestRecord(value, 'Style definition', keys);
  return {
    name: requireString(name, 'Style name'),
    prompt: requireString(prompt, 'Style prompt'),
    previewPrompt: requireString(previewPrompt, 'Preview prompt'),
    transparentBackground: requireFlag(transparentBackground, 'Transparent background'),
  };
}
