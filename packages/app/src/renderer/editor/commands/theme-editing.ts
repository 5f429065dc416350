/** What authors do with the pages of a theme while these are shown instead of the slides. */
import { text } from '@velmora/core/interface/text/current-text';
import type { ThemeNavigation } from '../../session/theme-navigation.ts';
import { navigateTheme } from '../../session/theme-navigation.ts';
import { runtimeNow } from '../state/editor-page.ts';
import { setEditorUi } from '../state/editor-ui-store.ts';
import { selectSlides } from '../state/selection.ts';
import { isThemeShown, shownTheme, showTheme, submitThemeEdit } from '../state/theme-editing.ts';

export async function toggleThemeEditing(): Promise<void> {
  const shown = !isThemeShown(runtimeNow());
  if (shown)
    setEditorUi({ lightTable: false, commentMode: false, inspectorMode: 'selection', selectedSectionId: null });
  await showTheme({ shown });
}

/** Shows another page, or selects layouts beside the one that is shown. */
export function navigatePages(action: ThemeNavigation): void {
  const { snapshot } = runtimeNow();
  if (!snapshot?.master) return;
  const { selectedSlideIds } = snapshot.document.selection;
  const { themeKey } = snapshot.master;
  const order = snapshot.layouts.map(({ key }) => key);
  const target = shownTheme();
  const layouts = order.filter((key) => target.kind === 'layout' && selectedSlideIds.includes(key));
  const step = navigateTheme({ view: { target }, layouts, order }, { themeKey, layouts: order }, themeKey, action);
  if (!step) return;
  const { editing } = step;
  const shown = editing.view.target;
  if (shown.kind === 'master') void selectSlides(['master']);
  else void selectSlides(editing.layouts, shown.key);
}

// Layouts

export const addLayout = (): void => {
  void submitThemeEdit({ type: 'createLayout', name: text.app.newLayout });
};

export function renameLayout(key: string, name: string): boolean {
  void submitThemeEdit({ type: 'setName', name }, { target: { kind: 'layout', key } });
  return true;
}

export type LayoutChange = 'duplicate' | 'moveUp' | 'moveDown' | 'delete';

export function arrangeLayout(change: LayoutChange, key: string): void {
  const { snapshot } = runtimeNow();
  if (!snapshot) return;
  const order = snapshot.layouts.map((layout) => layout.key);
  const chosen = snapshot.document.selection.selectedSlideIds.filter((id) => order.includes(id));
  if (change === 'delete') {
    void submitThemeEdit({ type: 'deleteLayouts', keys: chosen.includes(key) ? chosen : [key] });
  } else if (change === 'duplicate') {
    const name = snapshot.layouts.find((layout) => layout.key === key)?.name ?? key;
    void submitThemeEdit({ type: 'createLayout', name: text.copyName(name), from: key });
  } else {
    const place = order.indexOf(key) + (change === 'moveUp' ? -1 : 1);
    const others = order.filter((each) => each !== key);
    const master = { kind: 'master' } as const;
    void submitThemeEdit({ type: 'setLayoutOrder', keys: others.toSpliced(place, 0, key) }, { target: master });
  }
}
