/** The theme that the open presentation uses, as its files have it now. */
import { unresolvedTheme, type ResolvedTheme } from '@velmora/core/themes/records';
import { ThemeDiscoveryError } from '@velmora/core/themes/discovered';
import { discoverSelectedResolvedTheme, type SelectedThemeReading } from '@velmora/storage/themes/select-master';

export interface HostTheme {
  readonly theme: ResolvedTheme;
  /** Changes with everything that the theme's files say. */
  readonly revision: string;
  /** The theme's folder; none when it couldn't be read. */
  readonly root?: string;
  /** What drawing needs to know of it; none when it couldn't be read. */
  readonly found?: SelectedThemeReading;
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

export interface ThemeWorkspaceOptions {
  readonly resolve: ThemeResolver;
  /** The folder and the theme's key as they are now. */
  readonly presentationRoot: () => string;
  readonly themeKey: () => string;
  readonly changed: () => void;
}

export class ThemeWorkspace {
  readonly #options: ThemeWorkspaceOptions;
  #current: HostTheme;

  constructor(current: HostTheme, options: ThemeWorkspaceOptions) {
    this.#current = current;
    this.#options = options;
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

  get found(): SelectedThemeReading | undefined {
    return this.#current.found;
  }

  /** Reads the theme again; whether it is another one now. */
  async refresh(): Promise<boolean> {
    const { resolve, presentationRoot, themeKey, changed } = this.#options;
    const key = themeKey();
    const found = await resolve(presentationRoot(), key);
    // A theme that can't be read while its files are being written is no reason to lose the one that is shown.
    const isLost = found.theme.refusal !== undefined && this.#current.theme.refusal === undefined;
    const isSameKey = this.#current.theme.master.themeKey === key;
    if (key !== themeKey() || found.revision === this.#current.revision || (isLost && isSameKey)) return false;
    this.#current = found;
    changed();
    return true;
  }
}
