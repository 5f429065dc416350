/**
 * Editing the theme in place of the slides. Its master and layouts are then what the window shows as slides, so the canvas
 * and everything else that edits slides knows nothing of it. Settings of the theme have a road of their own, here.
 */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import type { ThemeTarget } from '@velmora/core/edits/themes/operations';
import type { CommandResult } from '../../../shared/contracts/runtime-edits.ts';
import type { ShowThemeRequest, ThemeEditRequest, ThemeSetting } from '../../../shared/contracts/theme-editing.ts';
import { failureSentence, messageSentence } from '../../session/failure-sentences.ts';
import { showNotice } from '../../session/notices.ts';
import type { RuntimeState } from '../../session/runtime-state.ts';
import { windowSession, runtimeNow, themesBridge, useRuntime } from './editor-page.ts';
import { setEditorUi } from './editor-ui-store.ts';
import { activeSlide } from './shown-objects.ts';

const MASTER: ThemeTarget = { kind: 'master' };

export const isThemeShown = ({ snapshot }: Pick<RuntimeState, 'snapshot'>): boolean => snapshot?.shown.kind === 'theme';

export const useThemeShown = (): boolean => useRuntime(isThemeShown);

/** The key of the layout that is shown; null for the master, and while slides are shown. */
export function shownLayoutOf({ snapshot }: Pick<RuntimeState, 'snapshot'>): string | null {
  const page = snapshot?.shown.kind === 'theme' ? snapshot.document.selection.activeSlideId : null;
  return page === MASTER.kind ? null : page;
}

/** What the page on the canvas is called; nothing for a slide. */
export function themePageName(state: Pick<RuntimeState, 'snapshot'>): string | undefined {
  const { snapshot } = state;
  if (!snapshot || !isThemeShown(state)) return undefined;
  const { master, layout } = text.app.theme;
  const key = shownLayoutOf(state);
  if (key === null) return text.labelled(master, snapshot.master?.document.name ?? '');
  return text.labelled(layout, snapshot.layouts.find((each) => each.key === key)?.name ?? key);
}

export function shownTheme(state = runtimeNow()): ThemeTarget {
  const key = shownLayoutOf(state);
  return key === null ? MASTER : { kind: 'layout', key };
}

/** Shows the theme instead of the slides, or the slides again. */
export async function showTheme(request: Omit<ShowThemeRequest, 'sessionId'>): Promise<void> {
  const answer = await windowSession().runtime.command(({ sessionId }) =>
    themesBridge().showTheme({ ...request, sessionId }),
  );
  if (answer?.status === 'refused') showNotice(answer.message);
}

/**
 * Leaves the slides for the theme, with everything that only slides have.
 *
 * @param target the page that was shown last, or else the layout of the shown slide, when absent
 */
export function openTheme(target?: ThemeTarget): Promise<void> {
  setEditorUi({
    lightTable: false,
    commentMode: false,
    versionHistoryOpen: false,
    inspectorMode: 'selection',
    selectedSectionId: null,
  });
  return showTheme({ shown: true, ...(target && { target }) });
}

export interface ThemeEditOptions extends Omit<Partial<ThemeEditRequest>, 'sessionId' | 'settings'> {}

/** One step. The author hears of a refusal. */
export async function submitThemeEdit(
  setting: ThemeSetting | readonly ThemeSetting[],
  options: ThemeEditOptions = {},
): Promise<CommandResult | null> {
  const settings = [setting].flat() as readonly ThemeSetting[];
  const { target = shownTheme(), ...rest } = options;
  const { runtime } = windowSession();
  try {
    const answer = await runtime.command(({ sessionId }) =>
      themesBridge().editTheme({ ...rest, sessionId, target, settings }),
    );
    if (answer?.status === 'refused') {
      const { authorMessage, message } = answer;
      showNotice(authorMessage ? messageSentence(authorMessage, runtimeNow().snapshot) : message);
    }
    return answer;
  } catch (error) {
    showNotice(failureSentence(error, runtimeNow().snapshot), 'transient', { failure: true });
    return null;
  }
}

/** What the theme draws on its slides is selected by itself: nobody means it who selects much at once. */
export function withoutThemeArt(ids: readonly string[]): readonly string[] {
  if (isThemeShown(runtimeNow())) return ids;
  const origins = activeSlide()?.provenance.objects;
  return ids.filter((id) => {
    const { level = 'slide', placeholder } = ownEntry(origins, id) ?? {};
    return level === 'slide' || placeholder === true;
  });
}
