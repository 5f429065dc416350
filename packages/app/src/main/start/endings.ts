/**
 * How the application ends: as its author quits, without a word to anybody, or to come back on the display of a later
 * launch. What is under way is brought to an end first.
 */
import { homedir } from 'node:os';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import type { Page } from '@velmora/shell/desktop-shell';
import type { Automation } from '../automation/automation.ts';
import { deletePaths } from '../quit/remove-local-data.ts';
import { quitApp, type QuitHost } from '../quit/quit.ts';
import type { SendChoice } from '../quit/unsaved-choices.ts';
import { removeAgentSkills } from '../requests/agent-skill.ts';
import { hasDisplay, type LaunchOnDisplay, namedPlaces } from './display.ts';
import type { Launches } from './launches.ts';
import type { ApplicationParts } from './parts.ts';

interface Needed extends Pick<
  ApplicationParts,
  | 'application'
  | 'shell'
  | 'storedSettings'
  | 'launcher'
  | 'questions'
  | 'quitState'
  | 'seals'
  | 'editors'
  | 'secondary'
  | 'presentations'
  | 'copies'
  | 'shows'
  | 'exports'
  | 'viewLinks'
  | 'modelRuns'
  | 'agentChats'
> {
  readonly launches: Launches;
  readonly automation: Automation;
  readonly sendChoice: SendChoice;
  readonly pageOf: (id: number) => Page | undefined;
}

export class Endings {
  readonly #parts: Needed;
  readonly #quitHost: QuitHost;
  /** Somebody has started the application on a display, and it has none. */
  #arrival: LaunchOnDisplay | undefined;

  constructor(parts: Needed) {
    this.#parts = parts;
    const { application, launcher, questions, seals, editors, presentations, copies, pageOf, sendChoice } = parts;
    this.#quitHost = {
      state: parts.quitState,
      queue: parts.launches.queue,
      presentations,
      seals,
      questions,
      copies,
      pageOf,
      sendChoice,
      focusedPage: () => parts.shell.windows.focused()?.page,
      bringForward: (window) => void editors.reveal(window).catch(reportUnexpectedError),
      makesModel: () => parts.modelRuns.hasUnsavedWork,
      shownRoots: () => editors.shownRoots(),
      closeShows: () => parts.shows.closeAll(),
      closeWindows: () => this.#closeWindows(),
      removeLocalData: async (paths) => {
        await launcher.remove().catch(reportUnexpectedError);
        await removeAgentSkills(homedir()).catch(reportUnexpectedError);
        return deletePaths(paths);
      },
      relaunch: (roots) => {
        const arrival = this.#arrival;
        Object.assign(process.env, arrival?.display);
        application.relaunch([...new Set([...roots, ...(arrival ? namedPlaces(arrival) : [])])]);
      },
      exit: () => void this.#exit(),
    };
  }

  /** Saves and closes everything. The author is asked about what can't be saved, and may go on instead. */
  async quit(): Promise<void> {
    const { shows, automation } = this.#parts;
    try {
      await shows.cancelStarts();
      const ended = quitApp(this.#quitHost);
      automation.quitting(); // it asks whether the quit has begun
      await ended;
    } catch (error) {
      reportUnexpectedError(error);
    }
  }

  /** Ends at once, keeping what can be kept without asking anybody. */
  async endUnasked(): Promise<void> {
    const { launches, editors, presentations, storedSettings } = this.#parts;
    launches.queue.seal();
    await Promise.allSettled(editors.records.values().map(({ id }) => presentations.closeLost(id)));
    await storedSettings.written();
    await this.#exit();
  }

  /** Whether the application comes to the display of this launch, since it has none. It ends here and starts there. */
  comesTo(launch: LaunchOnDisplay): boolean {
    if (hasDisplay(process.env) || !hasDisplay(launch.display ?? {}) || !this.#parts.quitState.askRestart()) {
      return false;
    }
    this.#arrival = launch;
    void this.quit();
    return true;
  }

  async #closeWindows(): Promise<void> {
    const { exports, viewLinks, secondary, editors, storedSettings } = this.#parts;
    await Promise.all([exports.cancelAll(), viewLinks.cancelAll()]);
    await secondary.closeAll();
    await editors.closeAll();
    await storedSettings.written();
  }

  async #exit(): Promise<void> {
    const { application, agentChats, automation, launches } = this.#parts;
    await agentChats.saved();
    await automation.endpoint.close();
    launches.passOn((launch) => {
      Object.assign(process.env, launch.display);
      application.relaunch(namedPlaces(launch));
    });
    await application.exit(0);
  }
}
