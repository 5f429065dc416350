/**
 * Steps of the history that lead to a theme whose files are gone, as after `git checkout`: no slide could be shown then. So
 * what the step does to slides is turned, and they keep the theme that is there.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { humanizeThemeKey } from '@velmora/core/themes/names';
import type { ResolvedTheme } from '@velmora/core/themes/records';
import type { DocumentHost } from '../../documents/document-host.ts';
import { moveToTheme } from '../../edits/relayout/relayout-slides.ts';
import type { Direction, SessionHistory, Settle, Standpoint } from '../../history/session-history.ts';

export interface LostTheme {
  readonly key: string;
  /** As it was when it could be read last, or why it can't be read. */
  readonly theme: ResolvedTheme;
}

/** The theme to which the next step leads, when it is gone. */
export async function lostTheme(
  host: DocumentHost,
  history: SessionHistory,
  direction: Direction,
  from?: Standpoint,
): Promise<LostTheme | undefined> {
  const key = history.nextTheme(direction, from);
  if (key === undefined) return undefined;
  const known = host.theme.lastRead(key);
  const { theme } = await host.theme.prepare(key);
  return theme.refusal && { key, theme: known ?? theme };
}

/** Why the step can't be turned. */
export function themeGone({ key, theme }: LostTheme, direction: Direction): string {
  const name = theme.refusal ? humanizeThemeKey(key) : theme.master.name;
  return text.mediaFiles.stepRetired(direction, 'gone', name);
}

/** What moves the slides of a step that was turned to the theme that all had before. Nothing when that is gone as well. */
export async function stayingWithTheme(
  host: DocumentHost,
  { theme: before }: LostTheme,
  origin: unknown,
): Promise<Settle | undefined> {
  const { theme: after } = await host.theme.prepare(host.core.document.theme);
  if (after.refusal) return undefined;
  return ({ slides }) => {
    const known = new Set(slides);
    const come = host.core.document.slides.filter((slide) => !known.has(slide));
    moveToTheme(host.handles, new Set(come.map(({ id }) => id)), { before, after, origin });
  };
}
