/**
 * Steps that change files together with the document: media and what shows them, themes and the slides that stand on
 * them. Both change, or neither, and nobody sees the one without the other.
 */
import { type PresentationIdEffects, PresentationNoChangeError } from '@velmora/core/edits/operation-results';
import type { OperationRecord } from '@velmora/core/edits/operations';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { ResolvedPresentation } from '@velmora/core/render/resolved-pair';
import { rewriteFileReferences } from '../../../shared/document/file-references.ts';
import type { DocumentHost } from '../../documents/document-host.ts';
import type { SlideStepTurn } from '../../documents/theme-workspace.ts';
import type { OperationContext } from '../../edits/operation-run.ts';
import { planOperation } from '../../edits/run-operation.ts';
import {
  type Direction,
  type FileChange,
  type HistoryOutcome,
  type SessionHistory,
  type Standpoint,
  StepRetiredError,
} from '../../history/session-history.ts';
import { opposite } from '../../history/undo-entries.ts';
import { lostTheme, stayingWithTheme, themeGone } from './lost-themes.ts';
import type { WindowSelection } from './selection.ts';
import type { ThemeFollowing } from './theme-following.ts';

export interface FileEdit {
  /** What the step is called. */
  readonly name: string;
  readonly files: FileChange;
  readonly isThemeEdit?: boolean;
  /** Another program asked for it. */
  readonly isOutside?: boolean;
  /** What becomes of slides. */
  readonly operation?: OperationRecord | null;
  /** Told what the operation made. That is selected then. */
  readonly made?: (ids: PresentationIdEffects) => void;
  /** Does what no operation says. */
  readonly write?: () => void;
  /** The theme that they have then. */
  readonly landing?: OperationContext['landing'];
  /** The new path of each file that the presentation names. */
  readonly rename?: (path: string) => string;
}

export interface FileStepsSession {
  readonly id: string;
  readonly host: DocumentHost;
  readonly history: () => SessionHistory;
  readonly theme: ThemeFollowing;
  readonly selection: WindowSelection;
  readonly presentation: () => ResolvedPresentation;
  readonly context: (given: Pick<OperationContext, 'landing'>) => OperationContext;
  /** Turns the newest step in the document. */
  readonly turnDocument: (...step: Parameters<SessionHistory['turn']>) => HistoryOutcome;
  readonly assertThemeFree: () => void;
  readonly report: (error: unknown) => void;
}

export class FileSteps {
  readonly #session: FileStepsSession;
  #isTurning = false;

  constructor(session: FileStepsSession) {
    this.#session = session;
  }

  /** What is seen of the document now may lack its files. */
  get isTurning(): boolean {
    return this.#isTurning;
  }

  /**
   * @param work changes the files. Nothing when there is nothing to do
   * @returns the step
   */
  make(work: () => Promise<FileEdit | undefined>): Promise<string | undefined> {
    const { theme, history, selection, presentation, report } = this.#session;
    return this.#together(async () => {
      const edit = await work();
      if (!edit) return undefined;
      const { files } = edit;
      let step: string;
      try {
        step = this.#record(edit);
        theme.land();
        await this.#finish(files, { step, direction: 'redo' }, () => {
          history().turn('undo');
          history().drop('redo');
          theme.land();
        });
      } catch (error) {
        await turnBack(files, 'undo').catch(report);
        throw error;
      }
      selection.follow(presentation());
      history().select(selection.current);
      return step;
    });
  }

  /** Turns the newest step that the window shows, which has files or leads to those of another theme. */
  turn(direction: Direction, from?: Standpoint): Promise<HistoryOutcome> {
    const { history, assertThemeFree } = this.#session;
    return this.#together(async () => {
      const next = history().next(direction, from);
      if (!next) return { status: 'empty' };
      if (next.changesTheme) assertThemeFree();
      try {
        return await this.#turn(next, direction, from);
      } catch (error) {
        if (error instanceof StepRetiredError) history().drop(direction, from);
        throw error;
      }
    });
  }

  async #turn(
    { id: step, files }: NonNullable<ReturnType<SessionHistory['next']>>,
    direction: Direction,
    from: Standpoint | undefined,
  ): Promise<HistoryOutcome> {
    const { host, history, turnDocument, report } = this.#session;
    const back = opposite(direction);
    await files?.turn(direction);
    try {
      const lost = await lostTheme(host, history(), direction, from);
      const isGone = lost && !lost.theme.refusal; // otherwise it was never there, and the step leads back to that
      if (isGone && files) throw new StepRetiredError(themeGone(lost, direction));
      const stay = lost && !files ? await stayingWithTheme(host, lost, history().origin) : undefined;
      const outcome = turnDocument(direction, from, stay);
      if (stay && outcome.status === 'skipped') throw new AuthorError(themeGone(lost!, direction));
      await this.#finish(files, { step, direction }, () => turnDocument(back));
      return outcome;
    } catch (error) {
      if (files) await turnBack(files, back).catch(report);
      throw error;
    }
  }

  async #together<Result>(work: () => Promise<Result>): Promise<Result> {
    this.#isTurning = true;
    try {
      return await work();
    } finally {
      this.#isTurning = false;
      this.#session.host.core.documentChanged();
    }
  }

  /** Theme files change with the document, whose slides have been laid out for them. */
  async #finish(files: FileChange | undefined, turn: SlideStepTurn, takeBack: () => void): Promise<void> {
    if (!files?.finish) return;
    const { host, theme } = this.#session;
    try {
      await host.theme.changedBy(turn, async () => files.finish!(turn.direction));
      theme.settle();
    } catch (error) {
      takeBack();
      throw error;
    }
  }

  /** @returns the step */
  #record({ name, files, isThemeEdit, isOutside, operation, made, write, landing, rename }: FileEdit): string {
    const { id, host, history, selection, context } = this.#session;
    const { handles } = host;
    const planned = operation && plannedBesideFiles(handles, operation, context(landing ? { landing } : {}));
    const { step, result: applied } = history().record({ name, files, isThemeEdit, isOutside }, () => {
      const outcome = planned?.apply();
      write?.();
      if (rename) rewriteFileReferences(handles, undefined, rename, id);
      return outcome;
    });
    if (made && applied) {
      made(applied.ids);
      selection.take(applied.selection(selection.current));
    }
    return step!; // files are a step by themselves
  }
}

/** Nothing when the slides stay as they are. The files change all the same. */
function plannedBesideFiles(...[handles, operation, context]: Parameters<typeof planOperation>) {
  try {
    return planOperation(handles, operation, context);
  } catch (error) {
    if (error instanceof PresentationNoChangeError) return undefined;
    throw error;
  }
}

async function turnBack(files: FileChange, direction: Direction): Promise<void> {
  await files.turn(direction);
  await files.finish?.(direction);
}
