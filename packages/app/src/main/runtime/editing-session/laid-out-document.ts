/** The slides of an open presentation over their theme, worked out once for each state of the two. */
import { drained, inSlices } from '@velmora/core/base/resumable';
import { type LaidOutPair, resolvedPair } from '@velmora/core/render/resolved-pair';
import type { SelectedTheme } from '@velmora/core/themes/discovered';
import type { ResolvedTheme } from '@velmora/core/themes/records';
import type { DocumentHost } from '../../documents/document-host.ts';

export class LaidOutDocument {
  readonly #host: DocumentHost;
  #known: { readonly of: readonly unknown[]; readonly pair: LaidOutPair } | undefined;

  constructor(host: DocumentHost) {
    this.#host = host;
  }

  /** Does the work in slices, since other presentations go on meanwhile. Asked afterwards, the pair is there at once. */
  static async prepare(host: DocumentHost): Promise<void> {
    await inSlices(laidOut(host));
  }

  /** Unchanged slides are the very same records. */
  get pair(): LaidOutPair {
    const { core, theme, folder } = this.#host;
    const of = [core.document, core.readIssues, theme.resolved, folder.root];
    if (!this.#known?.of.every((each, index) => each === of[index])) {
      this.#known = { of, pair: drained(laidOut(this.#host)) as LaidOutPair };
    }
    return this.#known!.pair;
  }
}

function laidOut({ core, theme, folder }: DocumentHost): ReturnType<typeof resolvedPair> {
  const pair = { root: folder.root, record: core.document, issues: core.readIssues };
  return resolvedPair(pair, selectedTheme(theme.resolved));
}

export function selectedTheme(theme: ResolvedTheme): SelectedTheme {
  return 'issues' in theme ? (theme as SelectedTheme) : { ...theme, issues: [] };
}
