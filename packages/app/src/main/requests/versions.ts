/** The saved versions of a presentation, as its window asks about them. */
import { oneLineName } from '@velmora/core/base/text/one-line-names';
import { interfaceLanguage, text } from '@velmora/core/interface/text/current-text';
import type { Page } from '@velmora/shell/desktop-shell';
import { isVersionFolderName } from '@velmora/storage/versions/saved-versions';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import type { VersionRow } from '../../shared/contracts/runtime-snapshot.ts';
import type {
  DeleteVersionsRequest,
  SaveVersionRequest,
  ShowVersionRequest,
  VersionRequest,
  versionsContract,
} from '../../shared/contracts/versions.ts';
import type { Trash } from '../media/retired-media.ts';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';
import type { WindowRuntimes } from '../runtime/window-runtimes.ts';
import type { AuthorQuestions } from '../windows/author-questions.ts';
import { requestRecord, requireIdText, requireString, sessionOf } from './argument-checkers.ts';

export interface VersionServices {
  readonly runtimes: Pick<WindowRuntimes, 'sessionOf'>;
  readonly questions: Pick<AuthorQuestions, 'ask'>;
  readonly trash: Trash;
}

export function versionHandlers({
  runtimes,
  questions,
  trash,
}: VersionServices): HandlersOf<typeof versionsContract, Page> {
  // Reads the sequence at the moment of the call. The handlers call it after their awaited work,
  // so the page learns the number that holds once the change is done; called earlier, it would
  // report the state before.
  const shownBy = ({ snapshot: { sequence } }: PresentationRuntime) => ({ sequence });
  return {
    runtimeSaveVersion: {
      validate: [saveRequest],
      handle: async (page, { name, ...request }) => {
        const runtime = runtimes.sessionOf(page, request);
        // The name is undefined when the request had none, because `saveRequest` leaves out an
        // empty one.
        await runtime.versions.save(name);
        return shownBy(runtime);
      },
    },
    runtimeShowVersion: {
      validate: [showRequest],
      handle: async (page, { id, ...request }) => {
        const runtime = runtimes.sessionOf(page, request);
        // A null id is allowed here and is passed on as it is.
        await runtime.showVersion(id);
        return shownBy(runtime);
      },
    },
    runtimeDeleteVersions: {
      validate: [deleteRequest],
      handle: async (page, { ids, ...request }) => {
        const runtime = runtimes.sessionOf(page, request);
        const { versions } = runtime;
        // Keeps the order of the request and drops ids that have no row. If 'a' is gone and 'b' is
        // there, `['a', 'b']` yields only the row of 'b'. When the rows are not there at all,
        // nothing is found, and the request ends as canceled.
        const rows = ids.flatMap((id) => versions.rows?.find((row) => row.id === id) ?? []);
        // The count is tested first, so the author is not asked about an empty list.
        if (rows.length === 0 || !(await mayDelete(questions, page, rows))) {
          return { status: 'canceled', ...shownBy(runtime) };
        }
        // Deletes the rows that the question named, not the ids that the page sent. The callback
        // receives one folder at a time and wraps it in a list, which is the form `trash` takes.
        await versions.delete(
          rows.map(({ id }) => id),
          (folder) => trash([folder]),
        );
        return { status: 'deleted', ...shownBy(runtime) };
      },
    },
    runtimeRestoreVersion: {
      validate: [versionRequest],
      handle: async (page, { id, ...request }) => {
        const runtime = runtimes.sessionOf(page, request);
        // A false result is no failure: the page gets 'no-change' along with the current sequence.
        const isRestored = await runtime.versions.restore(id);
        return { status: isRestored ? 'applied' : 'no-change', ...shownBy(runtime) };
      },
    },
  };
}

/** Versions without a number are named by the time at which they were saved. */
async function mayDelete(
  questions: VersionServices['questions'],
  page: Page,
  rows: readonly VersionRow[],
): Promise<boolean> {
  const words = text.versionHistory;
  const times = new Intl.DateTimeFormat(interfaceLanguage(), { dateStyle: 'long', timeStyle: 'short' });
  // The list can mix numbers and texts: a row with number 3 stays 3, and a row without one becomes
  // its date and time in the interface language. `??` falls back only for a missing number, so a 0
  // would be kept.
  const names = rows.map(({ number, created }) => number ?? times.format(new Date(created)));
  // The ids are positions in `buttons`: 0 deletes and 1 cancels. Cancel is both the default and
  // the answer when the dialog is dismissed, so deleting takes a deliberate choice. Whoever
  // reorders the buttons must change the three ids and the comparison below with them.
  const { response } = await questions.ask(page, {
    type: 'warning',
    message: words.deleteQuestion(names),
    detail: words.deleteDetail(rows.length),
    buttons: [words.delete, text.dialog.cancel],
    defaultId: 1,
    cancelId: 1,
    losesId: 0,
  });
  return response === 0;
}

// Requests

function saveRequest(value: unknown): SaveVersionRequest {
  const record = requestRecord(value, 'Save version request', ['sessionId'], ['name']);
  // A missing name and a name that `oneLineName` reduces to nothing both become the empty string,
  // which the next line leaves out of the request.
  const name = record.name === undefined ? '' : oneLineName(requireString(record.name, 'Version name'));
  return { ...sessionOf(record), ...(name !== '' && { name }) };
}

/**
 * Null is a valid id only for showing; restoring needs a real version and sends the id straight to
 * `versionId`.
 */
function showRequest(value: unknown): ShowVersionRequest {
  const record = requestRecord(value, 'Show version request', ['sessionId', 'id']);
  return { ...sessionOf(record), id: record.id === null ? null : versionId(record.id) };
}

function versionRequest(value: unknown): VersionRequest {
  const record = requestRecord(value, 'Restore version request', ['sessionId', 'id']);
  return { ...sessionOf(record), id: versionId(record.id) };
}

/**
 * Checks the general form of an id first and then that it is shaped like the folder name of a
 * version. It does not look up whether such a version exists.
 */
function versionId(value: unknown): string {
  const id = requireIdText(value, 'Version id');
  if (!isVersionFolderName(id)) throw new TypeError('Version id must be the name of a saved version’s folder');
  return id;
}

function deleteRequest(value: unknown): DeleteVersionsRequest {
  const record = requestRecord(value, 'Delete versions request', ['sessionId', 'ids']);
  // Anything that is not a list becomes an empty one, so the test below refuses it with the same
  // error.
  const ids: readonly unknown[] = Array.isArray(record.ids) ? record.ids : [];
  const areNames = ids.every((id) => typeof id === 'string' && isVersionFolderName(id));
  // The length has to be tested separately, because `every` is true for an empty list. Duplicates
  // show in the size of the set: two equal ids give a set of 1 against a length of 2.
  if (ids.length === 0 || !areNames || new Set(ids).size !== ids.length) {
    throw new TypeError('Versions are named by their folders’ names, each once');
  }
  // The cast rests on `areNames`, which has found every entry to be a string.
  return { ...sessionOf(record), ids: ids as readonly string[] };
}
