/**
 * The themes that a window edits. The pages of the one in use are shown in place of the slides. What was done to a theme
 * stays when its pages are left, and when the presentation goes to another theme, so that Undo finds the steps again.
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
import { copiesIn } from './own-copies.ts';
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
  /** By key. */
  readonly #themes = new Map<string, ThemeEditSession>();
  #opening: Promise<ThemeEditSession> | undefined;
  #shown: { readonly theme: ThemeEditSession; readonly stage: Stage } | undefined;

  constructor(options: ThemeEditingOptions) {
    this.#options = options;
    options.session.host.theme.editBy(this.#themes);
  }

  /** The theme while its pages are shown. */
  get shown(): ThemeEditSession | undefined {
    return this.#shown?.theme;
  }

  get stage(): Stage | undefined {
    return this.#shown?.stage;
  }

  publish(): void {
    this.shown?.publish();
  }

  // Showing

  async show({ target, scheme }: ShowThemePage): Promise<void> {
    const theme = await this.#ofPresentation();
    if (this.shown !== theme) this.hide();
    if (target) theme.select(onlySlide(target.kind === 'master' ? MASTER_PAGE : target.key));
    const from = this.shown ? undefined : this.#activeSlide();
    const seen = scheme ?? from?.scheme;
    if (seen !== undefined) theme.preview(seen);
    if (this.shown) return;
    if (!target) theme.select(onlySlide(from?.layout ?? MASTER_PAGE));
    this.#shown = { theme, stage: this.#options.newStage(theme) };
    this.#shown.stage.show();
    theme.replaceCopy(this.#options.session.documentState.document);
  }

  hide(): void {
    if (!this.#shown) return;
    const { theme, stage } = this.#shown;
    stage.pipeline.dispose();
    this.#shown = undefined;
    this.#options.session.replaceCopy(theme.documentState.document);
  }

  /** The slide that the author comes from. */
  #activeSlide() {
    const { selection, presentation } = this.#options.session.snapshot;
    return presentation.slides.find(({ id }) => id === selection.activeSlideId);
  }

  #ofPresentation(): Promise<ThemeEditSession> {
    if (this.#current) return Promise.resolve(this.#current);
    this.#opening ??= this.#open().finally(() => (this.#opening = undefined));
    return this.#opening;
  }

  async #open(): Promise<ThemeEditSession> {
    const { session, hooks, textSizes } = this.#options;
    const stage = () => (this.shown === theme ? this.stage : undefined);
    const theme: ThemeEditSession = await ThemeEditSession.open(session.host, session.id, {
      ...hooks,
      published: (document) => stage()?.publish(document),
      stepped: () => {
        session.discardRedo();
        for (const other of this.#themes.values()) if (other !== theme) other.history.discardRedo();
      },
      refusal: () => session.themeRefusal,
      textSizes: () => (this.shown === theme ? textSizes(this.#shown!.stage) : new Map()),
    });
    this.#themes.set(theme.themeKey, theme);
    return theme;
  }

  /**
   * A cloud drive may put aside what was changed here in an earlier run. Nobody edits the theme then, and its pages are
   * needed to bring both together.
   */
  async takeInCopies(): Promise<void> {
    const { host, themeRefusal } = this.#options.session;
    const { root, resolved } = host.theme;
    if (this.#current || root === undefined || themeRefusal !== undefined) return;
    const copies = await copiesIn(root);
    const written = copies.length > 0 ? await host.writtenThemes.read(resolved.master.themeKey) : {};
    if (!copies.some(({ file, text: copy }) => written[file]?.includes(copy))) return;
    await this.#ofPresentation();
    await host.theme.refresh();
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
    for (const { history } of this.#themes.values()) history.discardRedo();
  }

  /** Steps of a theme that the presentation no longer has wait until it has that theme again. */
  get #current(): ThemeEditSession | undefined {
    return this.#themes.get(this.#options.session.host.theme.resolved.master.themeKey);
  }

  /** What was typed into a page has to be here, too. */
  sealed(input: SealedInput): SealedInput {
    const { document, throughSequence, resume } = input;
    if (!this.shown || this.shown.hasArrived(document, throughSequence)) return input;
    resume();
    throw new PresentationRuntimeError('conflict', text.presentationRuntime.windowUnresponsive);
  }

  close(): void {
    for (const theme of this.#themes.values()) theme.close();
    this.#themes.clear();
  }
}
