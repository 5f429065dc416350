/** What windows are told of the theme: its master, and its layouts in the order in which authors choose them. */
import { text } from '@velmora/core/interface/text/current-text';
import { formatAuthorMessage } from '@velmora/core/messages/format-message';
import { parseThemeMaster } from '@velmora/core/themes/master-file';
import { humanizeThemeKey } from '@velmora/core/themes/names';
import type { ResolvedTheme } from '@velmora/core/themes/records';
import { masterView } from '@velmora/core/themes/views';
import type { LayoutEntry, MasterSnapshot } from '../../shared/contracts/runtime-snapshot.ts';
import type { HostTheme } from '../documents/theme-workspace.ts';

export interface ThemeFacts {
  readonly of: ResolvedTheme;
  readonly stamp: number;
  readonly master: MasterSnapshot | null;
  readonly layouts: readonly LayoutEntry[];
}

/** @param stamp another one for each state of the theme, the first is 1 */
export function themeFacts({ revision, theme: resolved, root, found }: HostTheme, stamp: number): ThemeFacts {
  const { master: document, layouts, refusal } = resolved;
  const { themeKey } = document;
  const isThere = !refusal && root !== undefined;
  return {
    of: resolved,
    stamp,
    master: isThere
      ? { themeKey, themeRoot: root, revision, stamp, document, written: writtenColors(found, themeKey), layouts }
      : null,
    layouts: layoutEntries(resolved),
  };
}

function writtenColors(found: HostTheme['found'], themeKey: string): MasterSnapshot['written'] {
  if (!found) return { brand: { colors: {} }, schemes: [] };
  const source = new TextDecoder().decode(found.selected.sourceBytes); // without a byte order mark
  const { brand, schemes } = masterView(parseThemeMaster(source, { themeKey }));
  return { brand, schemes };
}

/** In the order of the master, then those that it doesn't name. */
function layoutEntries({ master, layouts, layoutErrors = new Map() }: ResolvedTheme): readonly LayoutEntry[] {
  const known = new Set([...layouts.keys(), ...layoutErrors.keys()]);
  const ordered = new Set([...(master.layoutOrder ?? []).filter((key) => known.has(key)), ...[...known].sort()]);
  return Array.from(ordered, (key) => {
    const reason = layoutErrors.get(key)?.reason;
    const error =
      layoutErrors.has(key) &&
      (reason ? formatAuthorMessage(text.authorMessages, reason) : text.presentationRuntime.theme.unresolved);
    return { key, name: layouts.get(key)?.name ?? humanizeThemeKey(key), ...(error !== false && { error }) };
  });
}
