/**
 * Quitting. New work is refused, work under way is awaited, and every open presentation is stilled and saved; only when
 * all of them are do the windows close. Until then everything can go on as it was, and does when one can't be saved.
 *
 * A restart and the removal of local data end in the same way.
 */
import { text } from '@velmora/core/interface/text/current-text';
import type { AppWorkQueue } from '../start/work-queue.ts';
import { failureSentence } from '../windows/failure-words.ts';
import {
  EditRefusedError,
  type Blocking,
  type OpenPresentations,
  type PresentationCopies,
  type PresentationLease,
  type SaveOutcome,
} from '../windows/open-presentations.ts';
import type { AuthorQuestions } from '../windows/author-questions.ts';
import type { WindowSeals } from '../windows/window-seals.ts';
import type { Page } from '@velmora/shell/desktop-shell';
import type { QuitState } from './quit-state.ts';
import type { SendChoice } from './unsaved-choices.ts';
import { askUnsaved, type UnsavedInput } from './unsaved-questions.ts';

export interface QuitHost {
  readonly state: QuitState;
  readonly queue: Pick<AppWorkQueue, 'seal' | 'unseal' | 'drain'>;
  readonly presentations: OpenPresentations;
  readonly seals: Pick<WindowSeals, 'awaitingAuthors'>;
  readonly questions: AuthorQuestions;
  readonly copies: Pick<PresentationCopies, 'salvage'>;
  readonly pageOf: (id: number) => Page | undefined;
  readonly focusedPage: () => Page | undefined;
  readonly bringForward: (page: number) => void;
  /** A service still makes a 3D model that the author paid for. */
  readonly makesModel?: () => boolean;
  /** Carries the author's choice out, then ends again as it was asked to. */
  readonly sendChoice: SendChoice;
  readonly shownRoots: () => readonly string[];
  /** Somebody may be in the middle of a talk, so it goes on until nothing can stop the quit any more. */
  readonly closeShows: () => Promise<void>;
  readonly closeWindows: () => Promise<void>;
  /** Deletes what it can, and gives the rest. */
  readonly removeLocalData: (paths: readonly string[]) => Promise<readonly string[]>;
  readonly relaunch: (roots: readonly string[]) => void;
  readonly exit: () => void;
}

type Outcome =
  | { readonly status: 'completed' }
  | { readonly status: 'blocked'; readonly lease: PresentationLease; readonly answer: SaveOutcome }
  | { readonly status: 'failed'; readonly error: unknown };

/** Does nothing while a quit is under way. */
export async function quitApp(host: QuitHost): Promise<void> {
  if (!host.state.begin()) return;
  if (!host.state.mayLoseModel && host.makesModel?.()) {
    if (!(await mayLoseModel(host))) return giveUp(host);
    host.state.allowModelLoss();
  }
  const outcome = await quitPresentations(host);
  if (outcome.status === 'completed') {
    host.state.end();
    return;
  }
  const input =
    outcome.status === 'blocked' ? await blockedInput(host, outcome) : await failedInput(host, outcome.error);
  await endBlockedQuit(host, input);
}

async function quitPresentations(host: QuitHost): Promise<Outcome> {
  const { queue, seals, presentations } = host;
  let leases: readonly PresentationLease[] = [];
  let outcome: Outcome = { status: 'completed' };
  queue.seal();
  try {
    await queue.drain();
    leases = await seals.awaitingAuthors(host.bringForward, async () => {
      const lift = await presentations.closings(host.bringForward);
      try {
        return await presentations.quiesceAll();
      } finally {
        lift();
      }
    });
    for (const lease of leases) {
      const answer = await lease.saveForQuitting();
      if (answer.status === 'saved' || answer.status === 'unchanged') continue;
      outcome = { status: 'blocked', lease, answer };
      break;
    }
    if (outcome.status === 'completed') await closeAndQuit(host, leases);
  } catch (error) {
    outcome = { status: 'failed', error };
  }
  if (outcome.status === 'completed') return outcome;
  await Promise.allSettled(leases.map(async (lease) => lease.resume()));
  queue.unseal();
  return outcome;
}

async function closeAndQuit(host: QuitHost, leases: readonly PresentationLease[]): Promise<void> {
  const { state } = host;
  const roots = state.restart ? host.shownRoots() : [];
  await host.closeShows();
  for (const lease of leases) await lease.close();
  if (state.removal) await reportRemaining(host, await host.removeLocalData(state.removal));
  state.beginClosing();
  try {
    if (state.restart) host.relaunch(roots);
    await host.closeWindows();
  } catch (error) {
    state.endClosing();
    throw error;
  }
  setImmediate(host.exit);
}

async function reportRemaining({ questions }: QuitHost, paths: readonly string[]): Promise<void> {
  if (paths.length === 0) return;
  const message = text.settings.macos.localData.cleanupFailure;
  await questions.ask(undefined, { type: 'error', message, detail: paths.join('\n'), buttons: [text.appWindow.ok] });
}

async function mayLoseModel({ questions, focusedPage }: QuitHost): Promise<boolean> {
  const { message, detail, quitAnyway, cancel } = text.appWindow.quit.meshy;
  const buttons = [quitAnyway, cancel];
  const question = { type: 'warning', message, detail, buttons, defaultId: 1, cancelId: 1 } as const;
  return (await questions.ask(focusedPage(), question)).response === 0;
}

// ——— A quit that didn't come to its end

async function blockedInput(
  host: QuitHost,
  { lease, answer }: Extract<Outcome, { status: 'blocked' }>,
): Promise<UnsavedInput | undefined> {
  const blocking = blockingOf(answer);
  const page = lease.page === null ? undefined : host.pageOf(lease.page);
  if (page) return { page, blocking, ending: { kind: 'quit', presentation: lease.name } };
  await tellFailure(host, undefined, text.appWindow.quit.notSaved(lease.name), blocking.message);
  return undefined;
}

function blockingOf(answer: SaveOutcome): Blocking {
  if (answer.status === 'deferred') {
    const { message, folderMissing } = answer;
    return { code: 'stalled', message, ...(folderMissing && { folderMissing }) };
  }
  const message = answer.status === 'error' ? answer.message : text.appWindow.quit.saveOrClose;
  return { code: 'dirty', message };
}

async function failedInput(host: QuitHost, error: unknown): Promise<UnsavedInput | undefined> {
  const reason = failureSentence(error);
  if (error instanceof EditRefusedError) {
    const [page, presentation] = [host.pageOf(error.page), host.presentations.nameIn(error.page)];
    if (page && presentation !== null) {
      return { page, blocking: { code: 'dirty', message: reason }, ending: { kind: 'quit', presentation } };
    }
  }
  const { quit } = text.appWindow;
  const { localData } = text.settings.macos;
  const [message, detail] = host.state.removal
    ? [localData.failed, localData.quitStopped]
    : [quit.failed, quit.stopped];
  await tellFailure(host, host.focusedPage(), message, text.failure.withReason(detail, reason));
  return undefined;
}

async function tellFailure({ questions }: QuitHost, page: Page | undefined, message: string, detail: string) {
  await questions.ask(page, { type: 'error', message, detail, buttons: [text.appWindow.ok] });
}

async function endBlockedQuit(host: QuitHost, input: UnsavedInput | undefined): Promise<void> {
  const { state, questions, copies } = host;
  state.endClosing();
  if (input) host.bringForward(input.page.id); // the author may be in another window, which would hide the question
  const choice = input && (await askUnsaved(questions, input));
  if (!input || !choice) return giveUp(host);
  if (choice !== 'salvage') {
    state.end();
    host.sendChoice(input.page, choice, input.ending.kind);
    return;
  }
  const saved = await copies.salvage(input.page.id).catch((error: unknown) => void failureSentence(error));
  if (!saved) return giveUp(host);
  state.end();
  await quitApp(host); // a restart or a removal still waits for it
}

function giveUp({ state }: QuitHost): void {
  state.forget();
  state.end();
}
