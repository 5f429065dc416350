/** What the author does with the agent in the editor. The chats themselves are in `agent-chat/`. */
import { readFile, stat } from 'node:fs/promises';
import { basename } from 'node:path';
import { REQUEST_CHARACTERS } from '@velmora/core/ai/attachment-limits';
import { PATTERN_END } from '@velmora/core/base/text/character-classes';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { Page } from '@velmora/shell/desktop-shell';
import {
  AGENT_PICTURE_TYPES,
  type AgentAttachment,
  type agentChatContract,
  type AgentChatChoice,
  type AgentChatRequest,
  type AgentContext,
  type AgentContextLabels,
  type AgentCostAnswer,
  type AgentPlayhead,
  type AgentTurnChoice,
  type ChosenPicture,
} from '../../shared/contracts/agent-chat.ts';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import type { AgentChats } from '../agent-chat/chats.ts';
import { nameByContent } from '../media/file-kinds.ts';
import type { AuthorQuestions } from '../windows/author-questions.ts';
import {
  requestRecord,
  requireFlag,
  requireIdText,
  requireSlideObjectId,
  requireString,
  sessionRequest,
} from './argument-checkers.ts';

export interface AgentChatRequests {
  readonly chats: AgentChats;
  readonly questions: Pick<AuthorQuestions, 'openDialog'>;
}

const PICTURES = { name: text.agent.view.attach.label, extensions: ['png', 'jpg', 'jpeg', 'gif', 'webp'] };

/**
 * Each reader under `validate` yields the typed request that `handle` passes on to the chats
 * together with its page. Only choosing pictures is done here, with a dialog and the files
 * themselves.
 */
export function agentChatHandlers({ chats, questions }: AgentChatRequests): HandlersOf<typeof agentChatContract, Page> {
  return {
    agentChatState: { validate: [sessionRequest], handle: (page, request) => chats.snapshot(page, request) },
    agentChatSend: { validate: [readAgentChatRequest], handle: (page, request) => chats.send(page, request) },
    agentChatStop: { validate: [sessionRequest], handle: (page, request) => chats.stop(page, request) },
    agentChatNew: { validate: [sessionRequest], handle: (page, request) => chats.newChat(page, request) },
    agentChatOpen: { validate: [chatChoice], handle: (page, request) => chats.open(page, request) },
    agentChatDelete: { validate: [chatChoice], handle: (page, request) => chats.delete(page, request) },
    agentChatUndo: { validate: [turnChoice], handle: (page, request) => chats.undoTurn(page, request) },
    agentChatRetry: { validate: [turnChoice], handle: (page, request) => chats.retry(page, request) },
    agentChatAnswerCost: { validate: [readCostAnswer], handle: (page, request) => chats.answerCost(page, request) },
    chooseAgentPictures: {
      validate: [sessionRequest],
      // A dialog that yields no paths gives an empty list. The pictures are read side by side and
      // keep the order of the paths; if one fails, the whole choice fails.
      handle: async (page) => {
        const { label } = text.agent.view.attach;
        const paths = await questions.openDialog(page, { title: label, filters: [PICTURES], several: true });
        return Promise.all((paths ?? []).map(chosenPicture));
      },
    },
  };
}

/** The page looks whether the agent's provider takes it. */
async function chosenPicture(path: string): Promise<ChosenPicture> {
  // The size is looked up first, so that a file over the limit is refused before its bytes are
  // loaded.
  const { size } = await stat(path);
  if (size > REQUEST_CHARACTERS) {
    // The message names the limit in whole millions, rounded down: a limit of 7,500,000 would read
    // as 7.
    throw new AuthorError(text.images.tooLargeToDraw(Math.floor(REQUEST_CHARACTERS / 1_000_000)));
  }
  const bytes = await readFile(path);
  // The type is worked out from the name together with the first 16 bytes, as the dialog's filter
  // goes by the extension alone.
  return { name: basename(path), mimeType: nameByContent(basename(path), bytes.subarray(0, 16)).type.mime, bytes };
}

/**
 * Checks only that both ids are texts with something in them, not that such a chat exists.
 */
function chatChoice(value: unknown): AgentChatChoice {
  const { sessionId, chatId } = requestRecord(value, 'Chat request', ['sessionId', 'chatId']);
  return { sessionId: requireIdText(sessionId, 'Session id'), chatId: requireIdText(chatId, 'Chat id') };
}

function turnChoice(value: unknown): AgentTurnChoice {
  const { sessionId, turnId } = requestRecord(value, 'Turn request', ['sessionId', 'turnId']);
  return { sessionId: requireIdText(sessionId, 'Session id'), turnId: requireIdText(turnId, 'Turn id') };
}

/**
 * After the prefix come 36 characters, each a lower-case hexadecimal digit or a hyphen, which is
 * the length of a UUID. Where the hyphens stand isn't checked.
 */
const COST_ID = new RegExp(`^cost-[0-9a-f-]{36}${PATTERN_END}`);

/**
 * The id is matched against the whole pattern instead of merely being a nonempty text, and
 * `allowed` must be a real boolean, so 1 or "true" is refused.
 */
export function readCostAnswer(value: unknown): AgentCostAnswer {
  const { sessionId, costId, allowed } = requestRecord(value, 'Agent cost answer', ['sessionId', 'costId', 'allowed']);
  if (typeof costId !== 'string' || !COST_ID.test(costId)) throw new TypeError('Cost id is invalid');
  return { sessionId: requireIdText(sessionId, 'Session id'), costId, allowed: requireFlag(allowed, 'Allowed') };
}

/**
 * Builds a fresh request from checked parts. The keys are checked first, then the fields one after
 * another, and the first that fails decides the refusal. The text may be empty, but the session id
 * may not.
 */
export function readAgentChatRequest(value: unknown): AgentChatRequest {
  const keys = ['sessionId', 'text', 'context', 'contextLabels', 'attachments'];
  const record = requestRecord(value, 'Agent request', keys);
  const words = requireString(record.text, 'Agent request text');
  const context = readContext(record.context);
  const contextLabels = readLabels(record.contextLabels);
  if (!Array.isArray(record.attachments)) throw new TypeError('Agent attachments must be a list');
  const attachments = record.attachments.map(readAttachment);
  return { sessionId: requireIdText(record.sessionId, 'Session id'), text: words, context, contextLabels, attachments };
}

/**
 * The slide may be null, but its key must be there, as a required key that is undefined counts as
 * missing. The playhead may be left out, and then the result has no `at` key at all.
 */
function readContext(value: unknown): AgentContext {
  const { slideId, objectIds, at } = requestRecord(value, 'Agent request context', ['slideId', 'objectIds'], ['at']);
  // Comes before `map`, so that a value that isn't a list is refused in words about the request.
  if (!Array.isArray(objectIds)) throw new TypeError('Agent context objects must be a list of ids');
  return {
    slideId: slideId === null ? null : requireSlideObjectId(slideId, 'Agent context slide'),
    objectIds: objectIds.map((id) => requireSlideObjectId(id, 'Agent context object')),
    ...(at !== undefined && { at: readPlayhead(at) }),
  };
}

/**
 * The step may be null, while the time is required and starts at 0.
 */
function readPlayhead(value: unknown): AgentPlayhead {
  const { stepId, time, running } = requestRecord(value, 'Agent context playhead', ['stepId', 'time'], ['running']);
  // `Number.isFinite` converts nothing, so the text "3" is refused along with NaN and Infinity.
  // Zero passes and -1 doesn't.
  if (!Number.isFinite(time) || (time as number) < 0) {
    throw new TypeError('Agent context time must be a nonnegative number');
  }
  // The flag is either true or absent, so a playhead that isn't running has one form only. The
  // result leaves the key out as well.
  if (running !== undefined && running !== true) throw new TypeError('Agent context running must be true when given');
  return {
    stepId: stepId === null ? null : requireSlideObjectId(stepId, 'Agent context step'),
    time: time as number,
    ...(running && { running }),
  };
}

/**
 * The labels for slide, selection and playhead may be null, but none of the four keys may be
 * missing. The cast at the end rests on the check before it.
 */
function readLabels(value: unknown): AgentContextLabels {
  const keys = ['slide', 'selection', 'selectionNamed', 'playhead'];
  const { slide, selection, selectionNamed, playhead } = requestRecord(value, 'Agent context labels', keys);
  if (![slide, selection, playhead].every(isLabel) || typeof selectionNamed !== 'boolean') {
    throw new TypeError('Agent context labels must name the slide, the selection and the playhead');
  }
  return { slide, selection, selectionNamed, playhead } as AgentContextLabels;
}

const isLabel = (value: unknown): value is string | null => value === null || typeof value === 'string';

function readAttachment(value: unknown): AgentAttachment {
  const { name, mimeType, data } = requestRecord(value, 'Agent attachment', ['name', 'mimeType', 'data']);
  // Takes the entry from the list of supported types, which gives `type` its narrow type without a
  // cast. The match is exact, so "image/PNG" finds nothing.
  const type = AGENT_PICTURE_TYPES.find((each) => each === mimeType);
  if (!type) throw new TypeError('Agent attachment type is not a supported picture');
  const encoded = requireString(data, 'Agent attachment');
  // The limit counts encoded characters, not bytes: four characters carry three bytes, so "eA=="
  // counts as 4 although it holds one byte. The length is tested first, which spares the pattern
  // an overlong text.
  if (encoded.length > REQUEST_CHARACTERS || !/^[A-Za-z0-9+/]*={0,2}$/.test(encoded)) {
    throw new TypeError('Agent attachment must be Base64 text that a request can hold');
  }
  return { name: requireString(name, 'Agent attachment name'), mimeType: type, data: encoded };
}
