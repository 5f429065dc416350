/**
 * The theme that a window edits. Its pages are shown in place of the slides; its history stays when they are left, so that
 * Undo finds the steps again.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { PresentationRuntimeError } from '@velmora/core/messages/request-errors';
import type { ThemeTarget } from '@velmora/core/edits/themes/operations';
import { onlySlide } from '@velmora/core/edits/selection';
import type { Promotion } from '../../../shared/contracts/theme-editing.ts';
import type { HistoryState } from '../../../shared/contracts/runtime-snapshot.ts';
import type { OperationContext } from '../../edits/operation-run.ts';
import type { Direction, Standpoint } from '../../history/session-history.ts';
import type { EditingSession, EditOutcome, SealedInput, SessionHooks } from '../../runtime/editing-session/session.ts';
import type { Stage } from '../../runtime/stage.ts';
import { promote } from './promotion.ts';
import { MASTER_PAGE } from './session-files.ts';
import type { ThemeSettingsRequest } from './page-steps.ts';
import { ThemeEditSession } from './session.ts';
import { nextHistory } from './undo-routing.ts';

export interface ShowThemePage {
  readonly target?: ThemeTarget | undefined;
  /** The colour scheme in which the master is shown. */
  readonly scheme?: string | undefined;
}

export interface ThemeEditingOptions {
  readonly session: EditingSession;
  readonly hooks: Pick<SessionHooks, 'updated' | 'replaced' | 'report'>;
  readonly newStage: (theme: ThemeEditSession) => Stage;
  readonly textSizes: (stage: Stage) => NonNullable<OperationContext['textSizes']>;
}

export class ThemeEditing {
  readonly #options: ThemeEditingOptions;
  #theme: ThemeEditSession | undefined;
  #opening: Promise<ThemeEditSession> | undefined;
  #stage: Stage | undefined;

  constructor(options: ThemeEditingOptions) {
    this.#options = options;
  }

  /** The theme while its pages are shown. */
  get shown(): ThemeEditSession | undefined {
    return this.#stage && this.#theme;
  }

  get stage(): Stage | undefined {
    return this.#stage;
  }

  publish(): void {
    this.shown?.publish();
  }

  // Showing

  async show({ target, scheme }: ShowThemePage): Promise<void> {
    const theme = await this.#ofPresentation();
    if (target) theme.select(onlySlide(target.kind === 'master' ? MASTER_PAGE : target.key));
    const from = this.#stage ? undefined : this.#activeSlide();
    const seen = scheme ?? from?.scheme;
    if (seen !== undefined) theme.preview(seen);
    if (this.#stage) return;
    if (!target) theme.select(onlySlide(from?.layout ?? MASTER_PAGE));
    this.#stage = this.#options.newStage(theme);
    this.#stage.show();
    theme.replaceCopy(this.#options.session.documentState.document);
  }

  hide(): void {
    const { shown } = this;
    if (!shown) return;
    this.#stage!.pipeline.dispose();
    this.#stage = undefined;
    this.#options.session.replaceCopy(shown.documentState.document);
  }

  /** The slide that the author comes from. */
  #activeSlide() {
    const { selection, presentation } = this.#options.session.snapshot;
    return presentation.slides.find(({ id }) => id === selection.activeSlideId);
  }

  /** The presentation may have another theme than the one that was edited before. */
  #ofPresentation(): Promise<ThemeEditSession> {
    const { theme } = this.#options.session.host;
    if (this.#theme && this.#theme.themeKey === theme.resolved.master.themeKey) return Promise.resolve(this.#theme);
    this.#opening ??= this.#open().finally(() => (this.#opening = undefined));
    return this.#opening;
  }

  async #open(): Promise<ThemeEditSession> {
    const { session, hooks, textSizes } = this.#options;
    const { host } = session;
    if (this.#theme) await host.save();
    this.close();
    const theme = await ThemeEditSession.open(host, session.id, {
      ...hooks,
      published: (document) => this.#stage?.publish(document),
      stepped: () => session.discardRedo(),
      refusal: () => session.themeRefusal,
      textSizes: () => (this.#stage ? textSizes(this.#stage) : new Map()),
    });
    host.theme.editBy(theme);
    this.#theme = theme;
    return theme;
  }

  // Edits

  async change(request: ThemeSettingsRequest): Promise<EditOutcome> {
    return (await this.#ofPresentation()).change(request);
  }

  async promote(promotion: Promotion): Promise<string | undefined> {
    return promote(this.#options.session, await this.#ofPresentation(), promotion);
  }

  get history(): HistoryState | undefined {
    return this.#current?.history.state;
  }

  /** The theme, if the next step is one of its own. */
  turning(direction: Direction, from?: Standpoint): ThemeEditSession | undefined {
    const theme = this.#current;
    const next = nextHistory(direction, this.#options.session.historyAt(from), theme?.history.state);
    return next === 'theme' ? theme : undefined;
  }

  discardRedo(): void {
    this.#theme?.history.discardRedo();
  }

  /** Steps of a theme that the presentation no longer has wait until it has that theme again. */
  get #current(): ThemeEditSession | undefined {
    const { resolved } = this.#options.session.host.theme;
    return this.#theme?.themeKey === resolved.master.themeKey ? this.#theme : undefined;
  }

  /** What was typed into a page has to be here, too. */
  sealed(input: SealedInput): SealedInput {
    const { document, throughSequence, resume } = input;
    if (!this.shown || this.shown.hasArrived(document, throughSequence)) return input;
    resume();
    throw new PresentationRuntimeError('conflict', text.presentationRuntime.windowUnresponsive);
  }

  close(): void {
    this.#options.session.host.theme.editBy(undefined);
    this.#theme?.close();
    this.#theme = undefined;
  }
}
