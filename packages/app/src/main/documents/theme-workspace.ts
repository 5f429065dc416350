/** The theme that the open presentation uses, as its files have it now. */
import { join } from 'node:path';
import { THEMES_FOLDER } from '@velmora/core/base/names/member-paths';
import type { DiscoveredThemeMaster } from '@velmora/core/render/files';
import { unresolvedTheme, type ResolvedTheme } from '@velmora/core/themes/records';
import { ThemeDiscoveryError } from '@velmora/core/themes/discovered';
import type { OperationContext } from '../edits/operation-run.ts';
import type { ReplacedObjects } from '../edits/relayout/replaced-objects.ts';
import { keepUnchangedThemeParts } from '../themes/resolve.ts';
import { Lasting } from './lasting.ts';
import type { ThemeChange } from '@velmora/storage/store/types';
import { discoverSelectedResolvedTheme } from '@velmora/storage/themes/select-master';
import { themeWorkspaceRevision } from '@velmora/storage/themes/workspace-revision';

export interface HostTheme {
  readonly theme: ResolvedTheme;
  /** Changes with everything that the theme's files say. */
  readonly revision: string;
  /** The theme's folder; none when it couldn't be read. */
  readonly root?: string;
  /** What drawing needs to know of it; none when it couldn't be read. */
  readonly found?: DiscoveredThemeMaster;
}

export type ThemeResolver = (presentationRoot: string, themeKey: string) => Promise<HostTheme>;

export const resolveThemeFromFiles: ThemeResolver = async (presentationRoot, themeKey) => {
  try {
    const found = await discoverSelectedResolvedTheme(presentationRoot, themeKey);
    const { selected, snapshot } = found;
    return { theme: snapshot, revision: `${themeKey} ${selected.workspaceRevision}`, root: selected.themeRoot, found };
  } catch (error) {
    if (!(error instanceof ThemeDiscoveryError)) throw error;
    const state = error.refusalSnapshot?.workspaceRevision ?? error.refusalSnapshot?.selectionRevision ?? error.message;
    return { theme: unresolvedTheme(error.authorMessage), revision: `${themeKey} refused ${state}` };
  }
};

/** A cloud drive has brought a presentation, and not yet all of its theme. See `withAwaitedTheme`. */
export const awaitedTheme = (themeKey: string): HostTheme => ({
  theme: unresolvedTheme({ code: 'themes.arriving' }),
  revision: `${themeKey} awaited`,
});

/** Whether slides of these layouts can be shown. */
export function isWholeFor({ refusal, layouts }: ResolvedTheme, used: Iterable<string>): boolean {
  return !refusal && Array.from(used).every((layout) => layouts.has(layout));
}

/** A step of the slides that was made, or turned. */
export interface SlideStepTurn {
  readonly step: string;
  readonly direction: 'undo' | 'redo';
}

/** The same for a step of the theme's own history. */
export interface ThemeTurn extends SlideStepTurn {
  /** When it was made: what slides know under other names now. */
  readonly replaced?: ReplacedObjects | undefined;
  /** What was measured of the theme's pages. */
  readonly textSizes?: OperationContext['textSizes'];
}

/** A theme that is being edited: what it says counts, not its files. */
export interface ThemeEdits {
  /** What the next save has to write. */
  readonly pending: readonly ThemeChange[];
  saved(changes: readonly ThemeChange[]): void;
  /** Whether a cloud drive has put a file aside that was written here, and what it says is still to be taken in. */
  hasDisplaced(): Promise<boolean>;
  /**
   * The theme with its edits, after its files may have changed.
   *
   * @param read finds the theme as its files have it
   * @param step changed them; none for another program
   */
  meet(read: () => Promise<HostTheme>, step: SlideStepTurn | undefined): Promise<HostTheme>;
}

export interface ThemeWorkspaceOptions {
  readonly resolve: ThemeResolver;
  /** The folder and the theme's key as they are now. */
  readonly presentationRoot: () => string;
  readonly themeKey: () => string;
  readonly changed: () => void;
  /** While files of a theme are still coming. Without it whatever is there is shown at once. */
  readonly arrival?: ThemeArrival;
}

export interface ThemeArrival {
  /** The layouts of the slides. */
  readonly layouts: () => Iterable<string>;
  /** How long the rest is waited for, in milliseconds. */
  readonly patience: () => Promise<number>;
  /** Has the theme read again, whether or not anything reports its files. */
  readonly lookAgain: (delay: number) => void;
}

export class ThemeWorkspace {
  readonly #options: ThemeWorkspaceOptions;
  /** As they were read last, by key: undoing a change of theme needs the one before at once. */
  readonly #known = new Map<string, HostTheme>();
  #current: HostTheme;
  #edits: ReadonlyMap<string, ThemeEdits> = new Map();
  /** Themes that couldn't be read: somebody took their folder away, or broke their master. */
  readonly #away = new Set<string>();
  readonly #arriving = new Lasting();
  #turn: ThemeTurn | undefined;
  #slideStep: SlideStepTurn | undefined;

  constructor(current: HostTheme, options: ThemeWorkspaceOptions) {
    this.#current = current;
    this.#options = options;
    this.#note(current);
  }

  get resolved(): ResolvedTheme {
    return this.#current.theme;
  }

  get revision(): string {
    return this.#current.revision;
  }

  get root(): string | undefined {
    return this.#current.root;
  }

  /** The presentation was opened a moment ago, and files of its theme are still on their way. */
  get isAwaited(): boolean {
    return this.#current.theme.refusal?.code === 'themes.arriving';
  }

  get found(): DiscoveredThemeMaster | undefined {
    return this.#current.found;
  }

  // Editing

  get current(): HostTheme {
    return this.#current;
  }

  /** @param edits by the keys of their themes. Others may join them */
  editBy(edits: ReadonlyMap<string, ThemeEdits>): void {
    this.#edits = edits;
  }

  /** The theme was edited. */
  edited(theme: HostTheme, turn?: ThemeTurn): void {
    this.#note(theme);
    if (this.#options.themeKey() !== theme.theme.master.themeKey) return;
    this.#current = theme;
    this.#turn = turn;
    try {
      this.#options.changed();
    } finally {
      this.#turn = undefined;
    }
  }

  /** What changed the theme, while that is told. */
  get turn(): ThemeTurn | undefined {
    return this.#turn;
  }

  /** Files of the theme change with a step of the slides: that is no other program's doing. */
  async changedBy<Result>(step: SlideStepTurn, work: () => Promise<Result>): Promise<Result> {
    this.#slideStep = step;
    try {
      return await work();
    } finally {
      this.#slideStep = undefined;
    }
  }

  /** What can't be written now waits, and keeps no slide from being saved. */
  get pending(): readonly ThemeChange[] {
    return Array.from(this.#edits).flatMap(([key, { pending }]) => (this.#away.has(key) ? [] : pending));
  }

  saved(changes: readonly ThemeChange[]): void {
    for (const [key, edits] of this.#edits) {
      const own = changes.filter(({ path }) => path.startsWith(`${THEMES_FOLDER}/${key}/`));
      if (own.length > 0) edits.saved(own);
    }
  }

  // Reading

  /** The theme as it was when it could be read last. */
  lastRead(themeKey: string): ResolvedTheme | undefined {
    return this.#known.get(themeKey)?.theme;
  }

  /** Reads a theme that the presentation is about to use. */
  async prepare(themeKey: string): Promise<HostTheme> {
    const found = await this.#read(themeKey);
    this.#note(found);
    return found;
  }

  async #read(themeKey: string): Promise<HostTheme> {
    const { resolve, presentationRoot } = this.#options;
    const read = () => resolve(presentationRoot(), themeKey);
    const found = await (this.#edits.get(themeKey)?.meet(read, this.#slideStep) ?? read());
    if (found.theme.refusal) this.#away.add(themeKey);
    else this.#away.delete(themeKey);
    return found;
  }

  /** Takes the theme that the document names now, if it was read before. Its files may have changed since. */
  land(): boolean {
    const key = this.#options.themeKey();
    const known = this.#current.theme.master.themeKey === key ? undefined : this.#known.get(key);
    if (!known) return false;
    this.#current = known;
    return true;
  }

  /** Reads the theme again; whether it is another one now. */
  async refresh(): Promise<boolean> {
    const { themeKey, changed } = this.#options;
    const key = themeKey();
    if ((await this.#isAsRead(key)) && !(await this.#edits.get(key)?.hasDisplaced())) return false;
    const found = await this.#read(key);
    if (await this.#isArriving(found, key)) return false;
    // A theme that can't be read while its files are being written is no reason to lose the one that is shown.
    const isLost = found.theme.refusal !== undefined && this.#current.theme.refusal === undefined;
    const isSameKey = this.#current.theme.master.themeKey === key;
    const isSame = found.revision === this.#current.revision && found.root === this.#current.root;
    if (key !== themeKey() || isSame || (isLost && isSameKey)) return false;
    this.#current = keepUnchangedThemeParts(this.#current, found);
    this.#note(this.#current);
    changed();
    return true;
  }

  /** The presentation may name its new theme before all of that has come: the one in use can still show the slides. */
  async #isArriving({ theme }: HostTheme, key: string): Promise<boolean> {
    const { arrival } = this.#options;
    const isWhole = isWholeFor(theme, arrival?.layouts() ?? []);
    const { refusal, master } = this.#current.theme;
    const isShown = !refusal || this.isAwaited;
    if (!arrival || isWhole || !isShown || master.themeKey === key) {
      this.#arriving.for(undefined);
      return false;
    }
    const left = (await arrival.patience()) - this.#arriving.for(key);
    if (left > 0) arrival.lookAgain(left);
    return left > 0;
  }

  /** Somebody else wrote into a theme that is edited here: the files win. */
  async meetFiles(): Promise<void> {
    const current = this.#options.themeKey();
    for (const [key, { pending }] of this.#edits) if (key !== current && pending.length > 0) await this.#read(key);
    await this.refresh();
  }

  /** Looking at the folder costs little; reading all themes of a presentation may take a while. */
  async #isAsRead(key: string): Promise<boolean> {
    const { root, found } = this.#current;
    const themes = join(this.#options.presentationRoot(), THEMES_FOLDER);
    if (!found || root !== join(themes, key) || this.#away.has(key)) return false;
    const revision = await themeWorkspaceRevision(themes).catch(() => undefined);
    return revision === found.selected.workspaceRevision && this.#current.found === found;
  }

  /** The presentation's folder is elsewhere now, and its themes with it. */
  async relocated(): Promise<void> {
    this.#known.clear();
    await this.refresh();
  }

  #note(found: HostTheme): void {
    if (!found.theme.refusal) this.#known.set(found.theme.master.themeKey, found);
  }
}
