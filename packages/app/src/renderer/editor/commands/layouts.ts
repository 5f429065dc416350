/** What authors do with layouts: choose one for a new slide or for slides that they have, and make one of a slide. */
import { text } from '@velmora/core/interface/text/current-text';
import { themeJsonId } from '@velmora/core/themes/names';
import type { MenuEntryItem } from '../../kit/control-props.ts';
import { showNotice } from '../../session/notices.ts';
import { editorBridge, windowSession, layoutsBridge, runtimeNow } from '../state/editor-page.ts';
import { layoutDialogs, type LayoutPurpose } from '../state/layout-dialogs.ts';
import { readThemes } from '../state/presentation-themes.ts';
import { selectionNow } from '../state/selection.ts';
import { shownLayoutOf } from '../state/theme-editing.ts';
import type { CommandHandler } from './command-request.ts';
import { tellingFailures } from './place-media.ts';
import { inputAwaitsPage } from './keys/new-on-its-way.ts';
import { newSlideOperation } from './slides.ts';
import { runThemeOperation } from './themes.ts';

export const openAddSlide = (): void => layoutDialogs.setState({ chooser: { kind: 'insert' } });

/** Without a layout it shows where one is chosen. */
export const changeLayout: CommandHandler = ({ words = {} }) => {
  const { layoutId: layout, slideIds = selectionNow()?.selectedSlideIds ?? [], scheme } = words;
  const purpose = { kind: 'apply', slideIds: slideIds as readonly string[] } as const;
  if (purpose.slideIds.length === 0) return undefined;
  if (typeof layout !== 'string') return layoutDialogs.setState({ chooser: purpose });
  return applyLayout(purpose, layout, typeof scheme === 'string' ? scheme : undefined);
};

/** @param scheme other colours than those of the layout */
export function applyLayout(purpose: LayoutPurpose, layout: string, scheme?: string): Promise<void> {
  if (purpose.kind === 'insert') {
    const insert = () => windowSession().submitEdit((snapshot) => newSlideOperation(snapshot, layout, scheme));
    return tellingFailures(() => inputAwaitsPage(insert()));
  }
  return tellingFailures(() =>
    windowSession().submitEdit((snapshot) => {
      const wanted = new Set(purpose.slideIds);
      const slideIds = snapshot.document.presentation.slides.flatMap(({ id }) => (wanted.has(id) ? [id] : []));
      if (slideIds.length === 0) return null;
      return { type: 'setSlideLayout', slideIds, layout, ...(scheme !== undefined && { scheme }) };
    }),
  );
}

export function openSaveSlide(): void {
  const { activeSlideId: slideId, selectedSlideIds = [] } = selectionNow() ?? {};
  const { saveAsLayoutOneSlide, noActiveSlide } = text.themeMessages;
  if (!slideId) return showNotice(noActiveSlide, 'transient', { failure: true });
  if (selectedSlideIds.length > 1) return showNotice(saveAsLayoutOneSlide, 'transient', { failure: true });
  layoutDialogs.setState({ saving: { slideId } });
}

/** Comes after all that was typed on the slide. */
export async function saveSlideAsLayout(slideId: string, name: string): Promise<void> {
  const saved = await windowSession().runtime.command(({ sessionId }) =>
    layoutsBridge().layoutsSaveSlide({ sessionId, slideId, name }),
  );
  if (!runtimeNow().snapshot) return;
  const { layoutSaved, layoutSavedWithoutAnimation, layoutStale } = text.notices;
  if (!saved) return showNotice(layoutStale, 'persistent');
  showNotice((saved.withoutAnimation ? layoutSavedWithoutAnimation : layoutSaved)(saved.name));
}

/** The colours in which slides with the layout begin. */
export function setLayoutScheme(layout: string, scheme: string): Promise<void> {
  return tellingFailures(() =>
    windowSession().runtime.command(({ sessionId }) => layoutsBridge().layoutsSetScheme({ sessionId, layout, scheme })),
  );
}

/** @param digit the one that chooses the layout from now on, or null for none */
export async function setLayoutShortcut(layout: string, digit: string | null): Promise<void> {
  await tellingFailures(async () => {
    const { appSettings } = await editorBridge().settingsSnapshot();
    const others = Object.entries(appSettings.layoutShortcuts).filter(([, key]) => key !== layout);
    const layoutShortcuts = { ...Object.fromEntries(others), ...(digit !== null && { [digit]: layout }) };
    await editorBridge().updateAppSettings({ layoutShortcuts });
  });
}

export interface ThemeMenuEntries {
  readonly move: readonly MenuEntryItem[];
  readonly duplicate: readonly MenuEntryItem[];
}

/** The other themes to which a layout can go. The entries are called `move:KEY` and `duplicate:KEY`. */
export async function themeEntries(enabled: boolean): Promise<ThemeMenuEntries> {
  const { master } = runtimeNow().snapshot ?? {};
  const others = (await readThemes())
    .filter(({ themeKey }) => themeKey !== master?.themeKey)
    .sort(
      (a, b) => a.name.localeCompare(b.name, undefined, { sensitivity: 'base' }) || (a.themeKey < b.themeKey ? -1 : 1),
    );
  const entries = (action: keyof ThemeMenuEntries): readonly MenuEntryItem[] =>
    others.length === 0
      ? [{ id: action, label: text.layouts.chooser.menu.noOtherThemes, enabled: false }]
      : others.map(({ themeKey, name }) => ({ id: `${action}:${themeKey}`, label: name, authored: true, enabled }));
  return { move: entries('move'), duplicate: entries('duplicate') };
}

/** The layout that is edited, or the one that is named. */
export const sendEditedLayout =
  (operation: keyof ThemeMenuEntries): CommandHandler =>
  ({ words = {} }) => {
    const { layoutId = shownLayoutOf(runtimeNow()), targetThemeKey } = words;
    if (typeof layoutId !== 'string' || typeof targetThemeKey !== 'string') return undefined;
    return sendLayout(operation, layoutId, targetThemeKey);
  };

/** The layout goes to another theme of the presentation, or a copy of it does. */
export function sendLayout(operation: 'move' | 'duplicate', layout: string, targetThemeKey: string): Promise<void> {
  const themeKey = runtimeNow().snapshot?.master?.themeKey;
  if (themeKey === undefined) return Promise.resolve();
  const layoutId = themeJsonId(themeKey, layout);
  return tellingFailures(() => runThemeOperation({ operation, layoutId, targetThemeKey }));
}
