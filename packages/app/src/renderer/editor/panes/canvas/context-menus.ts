/** The menus of what was clicked on the canvas. They offer what can be done with that, and leave out the rest. */
import type { AppCommandId } from '@velmora/core/interface/commands/command-keys';
import { text } from '@velmora/core/interface/text/current-text';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import type { MenuPlace } from '@velmora/shell/desktop-shell';
import type { MenuEntryItem } from '../../../kit/control-props.ts';
import type { CanvasMenuTarget } from '../../canvas/ports.ts';
import { commandEntries, openMenuHere } from '../../commands/command-menu.ts';
import { canRunCommand, dispatchCommand } from '../../commands/dispatch.ts';
import type { TableCell } from '../../plans/table-tracks.ts';
import { addGuide, guideEntries } from './guide-handles.tsx';
import { hasEditableWords } from '../../state/edit-kind.ts';
import { activeSlide, selectedObjectsOf } from '../../state/shown-objects.ts';

/**
 * Decides what a right click on the canvas offers and runs what is picked. A click on an object
 * filters the command tables by what that object can have, turns the ids into entries and opens
 * them as groups; a click on the slide or the pasteboard builds groups for that place, with paste,
 * views and guides. In both, the chosen id goes to the command dispatcher, except for a guide
 * entry, which is handled before it. The tables are read by position: the first row is the one
 * that table cell entries follow, and the row at index 5 is the one whose commands can be hidden.
 */
const OBJECT_MENU: readonly (readonly AppCommandId[])[] = [
  ['cut', 'copy', 'paste', 'duplicate-slide', 'delete'],
  ['edit-text', 'edit-link', 'ask-agent'],
  ['bring-to-front', 'bring-forward', 'send-backward', 'send-to-back'],
  ['group-objects', 'ungroup-objects', 'toggle-object-lock', 'toggle-object-hidden'],
  ['copy-style', 'paste-style', 'copy-animation', 'paste-animation'],
  ['use-as-mask', 'mask-with-selection', 'convert-chart', 'reveal-in-media', 'reset-to-layout'],
];
/** Those of the cell that was clicked. */
const CELL_MENU: readonly (readonly AppCommandId[])[] = [
  ['add-row-above', 'add-row-below', 'delete-row'],
  ['add-column-before', 'add-column-after', 'delete-column'],
];
const COMBINE: readonly AppCommandId[] = ['unite-shapes', 'subtract-shapes', 'intersect-shapes', 'exclude-shapes'];

const VIEWS: readonly AppCommandId[] = ['toggle-rulers', 'toggle-guides', 'toggle-grid'];
const BESIDE_OBJECTS: Readonly<Record<'slide' | 'pasteboard', readonly (readonly AppCommandId[])[]>> = {
  slide: [['new-slide', 'toggle-skipped', 'delete-slide'], VIEWS],
  pasteboard: [['zoom-fit', 'zoom-fit-content'], VIEWS],
};

/** Not every kind of object can ever have these. All others only wait for their moment. */
const KINDS: Readonly<Partial<Record<AppCommandId, (object: SlideObject) => boolean>>> = {
  'edit-text': hasEditableWords,
  'ungroup-objects': ({ type }) => type === 'group',
};
/**
 * Refers to the last row by its index, so a row put in before it would shift which commands vanish
 * when they can't run. Commands of the other rows stay in the menu even while they can't run.
 */
const ONLY_WHEN_THEY_RUN: ReadonlySet<AppCommandId> = new Set(OBJECT_MENU[5]!);

export function openCanvasMenu(place: MenuPlace, target: CanvasMenuTarget): void {
  if (target.kind === 'object') openObjectMenu(place, target.objectId, target.cell);
  else openMenuBeside(place, target);
}

export function openObjectMenu(place: MenuPlace, objectId: string, cell?: TableCell): void {
  // The id is looked up on the active slide at the moment of opening; an id that yields no object
  // there opens no menu at all.
  const [object] = selectedObjectsOf(activeSlide(), [objectId]);
  if (!object) return;
  // A command without an entry in KINDS passes the first test through the ?? true. For a shape
  // that isn't a group, 'ungroup-objects' gets false and is left out, while 'group-objects' stays.
  const fits = (id: AppCommandId): boolean =>
    (KINDS[id]?.(object) ?? true) && (!ONLY_WHEN_THEY_RUN.has(id) || canRunCommand(id));
  const combine: readonly MenuEntryItem[] = canRunCommand('unite-shapes')
    ? [{ id: 'combine', label: text.merge.title, submenu: commandEntries(COMBINE) }]
    : [];
  // The first row is split off so that the rows and columns of a clicked cell land right after the
  // clipboard commands. The default keeps the spread below valid if the table were empty.
  const [clipboard = [], ...others] = OBJECT_MENU.map((ids) => commandEntries(ids.filter(fits)));
  const cells = cell ? CELL_MENU.map((ids) => commandEntries(ids, cell)) : [];
  const groups = [clipboard, ...cells, ...others, combine];
  void openMenuHere(groups, place, (id, holds) =>
    dispatchCommand(id as AppCommandId, { surface: 'objects', holds, cell }),
  );
}

function openMenuBeside(place: MenuPlace, { kind, at }: Exclude<CanvasMenuTarget, { readonly kind: 'object' }>): void {
  const paste: MenuEntryItem = {
    id: 'paste',
    label: text.canvas.objectMenu.pasteHere,
    enabled: canRunCommand('paste'),
  };
  const groups = [
    [paste, ...commandEntries(['select-all'])],
    ...BESIDE_OBJECTS[kind].map((ids) => commandEntries(ids)),
    guideEntries(),
  ];
  void openMenuHere(groups, place, (id, holds) => {
    // Guide entries are no commands of the dispatcher, so addGuide sees each id first and its true
    // ends the matter. For other ids it returns false and the command is dispatched.
    if (addGuide(id, at)) return undefined;
    // Spreading false adds nothing, so only paste carries the clicked point and the objects
    // surface; 'select-all' gets just holds.
    return dispatchCommand(id as AppCommandId, { holds, ...(id === 'paste' && { surface: 'objects', at }) });
  });
}
