/** How the slides of an open presentation move to another theme, and follow the files of the one that they have. */
import { batchMembers, type OperationRecord } from '@velmora/core/edits/operations';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { ResolvedTheme } from '@velmora/core/themes/records';
import type { DocumentHost } from '../../documents/document-host.ts';
import type { ThemeTurn } from '../../documents/theme-workspace.ts';
import type { OperationContext } from '../../edits/operation-run.ts';
import { placeholderRefills, relayoutSlides, type ThemeRelayout } from '../../edits/relayout/relayout-slides.ts';
import { replacedOnSlides } from '../../edits/relayout/replaced-objects.ts';
import type { SessionHistory } from '../../history/session-history.ts';
import { ORIGINS } from '../../../shared/document/origins.ts';

export interface ThemeFollowingOptions {
  readonly host: DocumentHost;
  readonly history: () => SessionHistory;
  /** What was measured of the slides. */
  readonly textSizes: () => NonNullable<OperationContext['textSizes']>;
  readonly report: (error: unknown) => void;
}

export class ThemeFollowing {
  readonly #options: ThemeFollowingOptions;
  /** The theme that the slides are laid out for. */
  #theme: ResolvedTheme;

  constructor(options: ThemeFollowingOptions) {
    this.#options = options;
    this.#theme = options.host.theme.resolved;
  }

  /** Slides move over to another theme with its layouts at hand. */
  async landingOf(operation: OperationRecord): Promise<OperationContext['landing']> {
    const { host } = this.#options;
    const change = batchMembers(operation).find((each) => each.type === 'setTheme');
    if (!change || change.theme === host.core.document.theme) return undefined;
    const { theme } = await host.theme.prepare(change.theme);
    if (theme.refusal) throw new AuthorError(theme.refusal);
    return { master: theme.master, theme };
  }

  /** The document may name another theme now. Undoing that shows it as it was, until its files are read again. */
  land(): void {
    const { host, report } = this.#options;
    if (!host.theme.land()) return;
    this.settle();
    host.lane.unscoped(() => void host.theme.refresh().catch(report));
  }

  /** The slides have been laid out for the theme's files as they are now. */
  settle(): void {
    // Those of a theme that couldn't be read weren't: they still have to find their placeholders.
    if (!this.#theme.refusal) this.#theme = this.#options.host.theme.resolved;
  }

  /** After the theme's files changed, texts stay in place and find their placeholders. */
  follow(): void {
    const { host, history, textSizes, report } = this.#options;
    const { turn } = host.theme;
    const [before, after] = [this.#theme, host.theme.resolved];
    if (before === after) return;
    this.#theme = after;
    if (!host.room.writes()) return; // whoever writes the files does this for everybody
    if (after.refusal || (!before.refusal && before.master.themeKey !== after.master.themeKey)) return;
    const relayout = () => {
      if (turn && !before.refusal) return this.#followStep(turn, { before, after });
      const sizes = { slides: textSizes(), layouts: new Map() };
      const hasChanged = before.refusal
        ? placeholderRefills(host.handles, after)
        : relayoutSlides(host.handles, { before, after, textSizes: sizes }) !== undefined;
      if (!hasChanged) return;
      history().discardRedo(); // it was made for other layouts
      host.core.documentChanged();
    };
    const { lane } = host;
    const tell = (error: unknown) => lane.closing || lane.disposed || report(error); // it is laid out when it opens
    lane.unscoped(() => void lane.enqueue('content', relayout).catch(tell));
  }

  /** What an edit of the theme changes on slides is undone and redone with it, to the last byte. */
  #followStep(
    { step, direction, replaced = {}, textSizes: layouts = new Map() }: ThemeTurn,
    change: ThemeRelayout,
  ): void {
    const { host, history, textSizes } = this.#options;
    const { handles, core, rigs } = host;
    const { ordinal } = core;
    const origin = ORIGINS.themeFollowing;
    const context = (theme: ResolvedTheme): OperationContext => ({ origin, theme, modelRig: (file) => rigs.rig(file) });
    if (!history().turnFollowed(step, direction)) {
      if (direction === 'undo') relayoutSlides(handles, change);
      else {
        history().follow(step, direction, () => {
          const carryOver = replacedOnSlides(handles, replaced, context, change.before);
          relayoutSlides(handles, { ...change, origin, textSizes: { slides: textSizes(), layouts } });
          carryOver(change.after);
        });
      }
    }
    if (core.ordinal !== ordinal) core.documentChanged();
  }
}
