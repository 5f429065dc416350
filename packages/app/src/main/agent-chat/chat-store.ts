/**
 * The chats of a presentation, kept on this computer and not in its folder: a file for each chat, and beside it a folder
 * with the pictures that its author attached.
 */
import { lstat, readdir, readFile, rename, rm, unlink } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { isPlainRecord, isRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { isPortableName, numberedFileName, portableNameFrom } from '@velmora/core/base/names/file-names';
import { camelCaseKeys, kebabCaseKeys } from '@velmora/core/base/text/keys';
import { isLowercaseCanonicalUuid } from '@velmora/core/base/text/stable-ids';
import { errnoCode } from '@velmora/core/messages/caught-errors';
import { writeFileExclusive, writeJsonDurably } from '@velmora/storage/files/durable-writes';
import { pathExists } from '@velmora/storage/files/file-identity';
import { makeDurableDirectory, syncDirectory } from '@velmora/storage/files/flushes';
import { unlessMissing } from '@velmora/storage/files/missing-files';
import { presentationWorkspacesFolder } from '@velmora/storage/files/state-folder';
import { earlierWorkspaces, readFolderIdentityName } from '@velmora/storage/store/paths';
import type { AgentBlock, AgentChatSummary, AgentTurn } from '../../shared/contracts/agent-chat.ts';

/**
 * A chat as callers see it. On disk its keys are in kebab case, and load turns them back.
 */
export interface SavedChat {
  readonly id: string;
  readonly title: string;
  readonly createdAt: number;
  readonly updatedAt: number;
  readonly turns: readonly AgentTurn[];
}

/**
 * The name can differ from the one that was asked for, so callers must go on with this one.
 */
export interface StoredAttachment {
  readonly name: string;
  readonly path: string;
}

const FOLDER = 'agent-chats';
/** Only the author reads what was said. */
const PRIVATE = { folder: 0o700, file: 0o600 };
/**
 * In characters, counted after the preview's marks and spaces are collapsed.
 */
const PREVIEW = 120;

/**
 * Holds no chats in memory: each call works on the disk, below a folder named by the workspace. An
 * id becomes part of a path, so it is checked first. With an id that isn't a lowercase UUID,
 * reading gives undefined, while saving and deleting throw.
 */
export class AgentChatStore {
  readonly #workspaces: string;

  constructor(stateFolder: string) {
    this.#workspaces = presentationWorkspacesFolder(stateFolder);
  }

  /** Newest first. What can't be read isn't there. */
  async list(workspace: string): Promise<readonly AgentChatSummary[]> {
    // Has to come before the folder is read, or chats saved under an earlier drive number would be
    // missing from the list. The other methods don't do this.
    await this.#takeAlong(workspace);
    const names = (await unlessMissing(() => readdir(this.#folder(workspace)))) ?? [];
    // The folders with attachments lie beside the files and have no ".json" at the end, so they
    // are passed over.
    const ids = names.flatMap((name) => (name.endsWith('.json') ? [name.slice(0, -'.json'.length)] : []));
    // One unreadable chat can't fail the whole list, because load answers undefined instead of
    // throwing.
    const chats = await Promise.all(ids.map((id) => this.load(workspace, id)));
    return chats
      .flatMap((chat) => (chat ? [chatSummary(chat)] : []))
      .toSorted((one, other) => other.updatedAt - one.updatedAt);
  }

  async load(workspace: string, id: string): Promise<SavedChat | undefined> {
    if (!isLowercaseCanonicalUuid(id)) return undefined;
    try {
      const chat = readChat(camelCaseKeys(JSON.parse(await readFile(this.#fileOf(workspace, id), 'utf8'))));
      // A file copied under another id still holds the old one. Loading it would give two chats
      // with the same id, so the name and the content must agree.
      return chat?.id === id ? chat : undefined;
    } catch {
      // A missing file, broken JSON and a failed read all end here alike.
      return undefined;
    }
  }

  async save(workspace: string, chat: SavedChat): Promise<void> {
    requireChatId(chat.id);
    await makeDurableDirectory(this.#folder(workspace), PRIVATE.folder);
    // Picks the fields one by one, so that anything more on the object passed in stays out of the
    // file.
    const { id, title, createdAt, updatedAt, turns } = chat;
    const record = kebabCaseKeys({ id, title, createdAt, updatedAt, turns });
    await writeJsonDurably(this.#fileOf(workspace, id), record, PRIVATE.file);
  }

  async delete(workspace: string, id: string): Promise<void> {
    requireChatId(id);
    // Gives true only if there was a file to unlink. Otherwise the folder may not exist either,
    // and there is nothing to flush.
    const removed = await unlessMissing(async () => {
      await unlink(this.#fileOf(workspace, id));
      return true;
    });
    if (removed) await syncDirectory(this.#folder(workspace));
    // The pictures go last, so an interruption leaves pictures without a chat rather than a listed
    // chat without its pictures. This also runs when the file was already gone, so deleting again
    // finishes the work.
    await rm(this.#attachments(workspace, id), { recursive: true, force: true });
  }

  /** Keeps a picture under its name, or the next one that is free. */
  async saveAttachment(workspace: string, id: string, given: string, bytes: Uint8Array): Promise<StoredAttachment> {
    requireChatId(id);
    const folder = this.#attachments(workspace, id);
    await makeDurableDirectory(folder, PRIVATE.folder);
    // Both kinds of slash are split on, whatever the platform: "pics\sea.png" and "pics/sea.png"
    // both become "sea.png".
    const wanted = portableNameFrom(given.split(/[/\\]/).at(-1)!, { fallback: 'picture' });
    // Tries "image.png", then "image-2.png" and so on, until a name is free.
    for (let number = 1; ; number++) {
      const name = numberedFileName(wanted, number);
      const path = join(folder, name);
      try {
        // Creating the file and finding out whether the name is free are one step. With a separate
        // check before it, two saves at once could choose the same name.
        await writeFileExclusive(path, bytes, PRIVATE.file);
      } catch (error) {
        // Only a taken name leads to another try. Any other error, such as a full disk, has to
        // leave the loop, or it could go on without end.
        if (errnoCode(error) === 'EEXIST') continue;
        throw error;
      }
      // Flushes the new entry in the folder before the name is handed out, so that a chat doesn't
      // refer to a picture that a crash took away.
      await syncDirectory(folder);
      return { name, path };
    }
  }

  async attachmentPath(workspace: string, id: string, name: string): Promise<string | undefined> {
    if (!isLowercaseCanonicalUuid(id) || !isPortableName(name) || name.startsWith('.')) return undefined;
    const path = join(this.#attachments(workspace, id), name);
    // lstat doesn't follow links, so a symbolic link isn't a file here and gives undefined, like a
    // folder or a missing name.
    const stats = await lstat(path).catch(() => undefined);
    return stats?.isFile() ? path : undefined;
  }

  /** The drive may have had another number when the chats were saved. They lie in the workspace of that time. */
  async #takeAlong(workspace: string): Promise<void> {
    const folder = this.#folder(workspace);
    const identity = readFolderIdentityName(workspace);
    // Once this workspace has its own chats folder nothing is moved, so chats that are there can't
    // be replaced.
    if (!identity || (await pathExists(folder))) return;
    for (const earlier of await earlierWorkspaces({ identity, workspace: dirname(folder) })) {
      // The first earlier workspace with chats is taken, and the search ends there.
      if (!(await pathExists(join(earlier, FOLDER)))) continue;
      // rename needs the parent to exist. It then moves the chats and their pictures in one go.
      await makeDurableDirectory(dirname(folder), PRIVATE.folder);
      await rename(join(earlier, FOLDER), folder);
      await syncDirectory(dirname(folder));
      return;
    }
  }

  #folder(workspace: string): string {
    return join(this.#workspaces, workspace, FOLDER);
  }

  #fileOf(workspace: string, id: string): string {
    return join(this.#folder(workspace), `${id}.json`);
  }

  #attachments(workspace: string, id: string): string {
    return join(this.#folder(workspace), id);
  }
}

function requireChatId(id: string): void {
  if (!isLowercaseCanonicalUuid(id)) throw new RangeError('Not a chat id');
}

export function chatSummary({ id, title, turns, updatedAt }: SavedChat): AgentChatSummary {
  // The text blocks of all turns in order. The last one makes the preview, and if the agent has
  // said nothing, the last request does.
  const said = turns.flatMap(({ blocks }) => blocks.flatMap((block) => (block.kind === 'text' ? [block.text] : [])));
  // Runs of spaces, line breaks and Markdown marks become one space: "It is **red** now." reads
  // "It is red now."
  const preview = (said.at(-1) ?? turns.at(-1)?.request.text ?? '').trim().replaceAll(/[\s*`#]+/g, ' ');
  return { id, title, preview: preview.slice(0, PREVIEW), updatedAt };
}

// Reading

function readChat(value: unknown): SavedChat | undefined {
  if (!isPlainRecord(value) || !Array.isArray(value.turns)) return undefined;
  const { id, title, createdAt, updatedAt } = value;
  const isChat = typeof id === 'string' && typeof title === 'string';
  if (!isChat || typeof createdAt !== 'number' || typeof updatedAt !== 'number') return undefined;
  // A malformed turn is left out by itself and the rest of the chat stays.
  const turns = value.turns.flatMap((turn: unknown) => readTurn(turn) ?? []);
  return turns.length > 0 ? { id, title, createdAt, updatedAt, turns } : undefined;
}

/**
 * satisfies has the compiler check the spelling of each status, while the type unknown lets
 * includes take whatever the file held.
 */
const STATUSES: readonly unknown[] = ['running', 'done', 'stopped', 'failed'] satisfies AgentTurn['status'][];

/** What is well formed of a turn. Nothing of it can be undone any more: the history went with its window. */
function readTurn(value: unknown): AgentTurn | undefined {
  if (!isPlainRecord(value) || !isPlainRecord(value.request)) return undefined;
  const { id, request, status, startedAt, steps, blocks } = value;
  const { text, context, contextLabels, attachments } = request;
  // Without an id, a text and labels the turn is dropped. Most other fields get a default below
  // instead.
  const isTurn = typeof id === 'string' && typeof text === 'string' && areLabels(contextLabels);
  if (!isTurn || !Array.isArray(steps) || !Array.isArray(blocks)) return undefined;
  const { slideId = null, objectIds } = isRecord(context) ? context : {};
  // The spreads come first, so that the checked values after them win over what the file held. An
  // unknown status becomes 'done'.
  const read = {
    ...value,
    request: {
      ...request,
      context: { ...(context as PlainRecord), slideId, objectIds: Array.isArray(objectIds) ? objectIds : [] },
      attachments: Array.isArray(attachments) ? attachments.filter(isPlainRecord) : [],
    },
    status: STATUSES.includes(status) ? status : 'done',
    startedAt: typeof startedAt === 'number' ? startedAt : 0,
    steps: steps.filter(isPlainRecord),
    blocks: blocks.filter(isBlock),
    undo: value.undo === 'undone' ? 'undone' : 'unavailable',
  };
  // The cast goes further than the checks: fields inside steps and attachments, for example, are
  // passed on as they were read.
  return read as unknown as AgentTurn;
}

function areLabels(value: unknown): boolean {
  if (!isPlainRecord(value)) return false;
  // Null is a valid label, but an absent one is undefined and makes the turn malformed.
  const isName = (name: unknown) => name === null || typeof name === 'string';
  const { slide, selection, selectionNamed, playhead } = value;
  return [slide, selection, playhead].every(isName) && typeof selectionNamed === 'boolean';
}

function isBlock(value: unknown): value is AgentBlock {
  if (!isPlainRecord(value)) return false;
  const { kind, text, change, cost } = value;
  if (kind === 'change') {
    return isPlainRecord(change) && [change.lines, change.slides, change.created].every(Array.isArray);
  }
  // Changes are settled above, so what isn't a cost must be a text here. Blocks of an unknown kind
  // are dropped.
  if (kind !== 'cost') return kind === 'text' && typeof text === 'string';
  return isPlainRecord(cost) && ['credits', 'images'].includes(cost.unit as string) && typeof cost.amount === 'number';
}
