/** The menus of slides and of sections. What was clicked is selected first, so the menu is about what the author sees. */
import type { AppCommandId } from '@velmora/core/interface/commands/command-keys';
import { text } from '@velmora/core/interface/text/current-text';
import type { MenuPlace } from '@velmora/shell/desktop-shell';
import type { MenuEntryItem } from '../../../kit/control-props.ts';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import { commandEntries, openMenuHere } from '../../commands/command-menu.ts';
import { canRunCommand, dispatchCommand, offersCommand } from '../../commands/dispatch.ts';
import { menuStateNow } from '../../commands/menu-state/menu-state.ts';
import { removeAllSections, removeSection, selectSection } from '../../commands/sections.ts';
import { runtimeNow } from '../../state/editor-page.ts';
import { editorUi } from '../../state/editor-ui-store.ts';
import { openSections, typeSectionName } from '../../state/open-sections.ts';
import { selectionNow, selectSlides } from '../../state/selection.ts';
import { editTheme } from '../../commands/theme-editing.ts';

/**
 * Each inner list is one group of the menu, in the order shown.
 */
const SLIDE_MENU: readonly (readonly AppCommandId[])[] = [
  ['cut', 'copy', 'paste'],
  ['new-slide', 'duplicate-slide', 'delete-slide'],
  ['toggle-skipped', 'add-section'],
];

/**
 * Selects first and builds the entries afterwards, because the commands in the menu act on the
 * selection. No menu opens when prepareForChange refuses.
 */
export function openSlideMenu(slideId: string, place: MenuPlace): void {
  if (!editorSessions.prepareForChange()) return;
  const selected = selectionNow()?.selectedSlideIds ?? [];
  // With a, b and c selected, a click on b keeps all three and makes b the active one, while a
  // click on d selects d alone.
  void selectSlides(selected.includes(slideId) ? selected : [slideId], slideId);
  // The call above isn't awaited, so this reads the selection as it stands right after it. If the
  // clicked slide isn't the active one by then, the menu would be about another slide, and it
  // stays shut.
  if (selectionNow()?.activeSlideId !== slideId) return;
  // Found once, when the menu opens; both the state of the entry and its action below use this
  // value.
  const layout = editableLayout(slideId);
  const { editLayout } = text.slideList.slideMenu;
  void openMenuHere(
    [
      ...SLIDE_MENU.map((ids) => commandEntries(ids)),
      offersCommand('edit-theme') ? [{ id: EDIT_LAYOUT, label: editLayout, enabled: layout !== null }] : [],
    ],
    place,
    (id, holds) => {
      if (id !== EDIT_LAYOUT) return runCommand(id, holds);
      // Asks holds at the moment of choosing, since the menu may have been open for a while, and
      // edits nothing if it says no.
      return layout !== null && holds() && editTheme({ kind: 'layout', key: layout });
    },
  );
}

/** No command of its own: it is about the layout of the slide that was clicked. */
const EDIT_LAYOUT = 'edit-layout';

/**
 * Gives the key of the layout, or null when there is no snapshot, the slide or its layout isn't
 * found, the layout has an error, or the theme can't be edited now. Null leaves the entry visible
 * but disabled; whether it appears at all is up to offersCommand.
 */
function editableLayout(slideId: string): string | null {
  const { snapshot } = runtimeNow();
  const slide = snapshot?.document.presentation.slides.find(({ id }) => id === slideId);
  const entry = snapshot?.layouts.find(({ key }) => key === slide?.layout);
  return entry && entry.error === undefined && canRunCommand('edit-theme') ? entry.key : null;
}

export function openSectionMenu(sectionId: string, place: MenuPlace): void {
  if (!editorSessions.prepareForChange()) return;
  selectSection(sectionId);
  const sections = runtimeNow().snapshot?.document.presentation.sections ?? [];
  // Reads the state back after selecting: the section must be the selected one and still exist in
  // the presentation, or no menu opens.
  if (editorUi().selectedSectionId !== sectionId || !sections.some(({ id }) => id === sectionId)) return;
  const { sectionMenu: words } = text.slideList;
  const enabled = !menuStateNow().readOnly;
  const ids = sections.map(({ id }) => id);
  // Entries that aren't commands, by their id. An id in the groups below that is neither here nor
  // from commandEntries would be dispatched as a command.
  const own: Readonly<Record<string, () => unknown>> = {
    rename: () => typeSectionName(sectionId),
    remove: () => removeSection(sectionId),
    'remove-all': removeAllSections,
    collapse: () => openSections(ids, false),
    expand: () => openSections(ids, true),
  };
  // The first section can't be removed by itself, though removing all stays possible. Folding up
  // and opening are enabled even when read-only, as they change only what is shown.
  const groups: readonly (readonly MenuEntryItem[])[] = [
    [
      { id: 'rename', label: words.rename, enabled },
      { id: 'remove', label: words.remove, enabled: enabled && sectionId !== ids[0] },
      ...commandEntries(['delete-slide']),
      { id: 'remove-all', label: words.removeAll, enabled },
    ],
    commandEntries(['move-slide-up', 'move-slide-down']),
    [
      { id: 'collapse', label: words.collapseAll },
      { id: 'expand', label: words.expandAll },
    ],
  ];
  // The section's own actions are looked up first; what is left are ids from commandEntries.
  void openMenuHere(groups, place, (id, holds) => (own[id] ? own[id]() : runCommand(id, holds)));
}

/**
 * The cast relies on the callers having sorted out their own ids before.
 */
const runCommand = (id: string, holds: () => boolean): unknown => dispatchCommand(id as AppCommandId, { holds });
