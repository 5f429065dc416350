/** The menus of the library: of a file, of a folder, of several rows, and of the library itself. */
import { PRESENTATION_MEDIA_DIRECTORY } from '@velmora/core/base/names/member-paths';
import { text } from '@velmora/core/interface/text/current-text';
import type { MenuPlace } from '@velmora/shell/desktop-shell';
import type { MenuEntryItem } from '../../../kit/control-props.ts';
import { shellMenus } from '../../../kit/controls/menu-service.ts';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import {
  addMediaFiles,
  addMediaFolder,
  canEditMedia,
  canPlaceMedia,
  deleteMedia,
  editPictureFile,
  locateMedia,
  moveMedia,
  placeSelectedMedia,
  revealMedia,
  typeMediaName,
} from '../../commands/media-library.ts';
import {
  filesOfRows,
  foldersForMove,
  isMovable,
  isPlaceable,
  type MediaFileRow,
  type MediaListRow,
  standInsFor,
} from '../../plans/media-rows.ts';
import { editorBridge, runtimeNow } from '../../state/editor-page.ts';
import { mediaLibraryNow, mediaViewNow } from '../../state/media-library.ts';
import { selectSlides } from '../../state/selection.ts';
import { titleOf } from '../../state/shown-objects.ts';

/**
 * A menu entry with what it does. Separators are left out, so each item has an id by which its
 * `run` can be found again.
 */
type Item = Exclude<MenuEntryItem, { readonly type: 'separator' }> & { readonly run?: () => unknown };

/** @param row what was clicked, which is selected by now; absent for the ground behind the rows */
export async function openMediaMenu(place: MenuPlace, row?: MediaListRow): Promise<void> {
  // Comes first, since it can refuse, and the selection is read only after it.
  if (!editorSessions.prepareForChange()) return;
  const { selected } = mediaViewNow();
  const groups = await groupsFor(place, row, selected);
  // The functions stay here and the menu gets plain entries, answering with an id. Ids must
  // therefore differ across the whole menu, submenus included, or the later one replaces the
  // earlier; hence prefixes such as `slide:` and `move:`.
  const runs = new Map<string, () => unknown>();
  const entry = ({ run, submenu, ...item }: Item): MenuEntryItem => {
    if (run) runs.set(item.id, run);
    // Entries of a submenu are registered in the same way. A separator has no id and is passed on
    // as it is.
    return { ...item, ...(submenu && { submenu: submenu.map((each) => ('id' in each ? entry(each) : each)) }) };
  };
  // A group can be empty, as `fileEntries` is without a library, and would otherwise make a
  // section with nothing in it.
  const sections = groups.filter((items) => items.length > 0).map((items) => ({ items: items.map(entry) }));
  // The id is null when the menu closes without a choice. An entry without `run`, such as the head
  // of a submenu, does nothing.
  await shellMenus.menu(sections, place, (id) => id !== null && runs.get(id)?.());
}

export function openMisnamedMenu(place: MenuPlace, path: string): Promise<void> {
  // A misnamed file is no row of the list, so it has no selection and can only be revealed.
  const reveal = { id: 'reveal', label: words().revealInFileManager };
  return shellMenus.menu([{ items: [reveal] }], place, (id) => id !== null && revealMedia(path));
}

async function groupsFor(
  place: MenuPlace,
  row: MediaListRow | undefined,
  selected: readonly MediaListRow[],
): Promise<readonly (readonly Item[])[]> {
  // The order matters: several selected rows get the common menu even if the clicked one is a
  // folder.
  if (!row) return [libraryEntries()];
  if (selected.length > 1) return [[placeEntry(selected)], fileEntries(selected)];
  if (row.kind === 'folder') return [[revealEntry(row), newFolderEntry(row.path)], fileEntries([row])];
  return [
    [placeEntry([row]), usedOnEntry(row)],
    [revealEntry(row), ...(await editEntries(row, place)), ...locateEntries(row)],
    fileEntries([row]),
  ];
}

/**
 * A function, so the text is read whenever a menu is built and not once when the module loads.
 */
const words = () => text.app.mediaMenu;

const libraryEntries = (): readonly Item[] => [
  { id: 'add', label: words().addMedia, enabled: canEditMedia(), run: addMediaFiles },
  newFolderEntry(),
];

const newFolderEntry = (inside?: string): Item => ({
  id: 'new-folder',
  label: words().newFolder,
  enabled: canEditMedia(),
  run: () => addMediaFolder(inside),
});

/** What is missing can't be shown. */
const revealEntry = (row: MediaListRow): Item => ({
  id: 'reveal',
  label: words().revealInFileManager,
  enabled: isMovable(row),
  run: () => revealMedia(row.path),
});

/**
 * One placeable file among the rows is enough to enable it. `placeSelectedMedia` gets no rows and
 * goes by the selection, so the rows given here must be the selected ones.
 */
function placeEntry(rows: readonly MediaListRow[]): Item {
  const { library } = mediaLibraryNow();
  const enabled = canPlaceMedia() && library !== null && filesOfRows(library, rows).some(isPlaceable);
  return { id: 'place', label: words().placeOnSlide, enabled, run: placeSelectedMedia };
}

/**
 * Lists the slides in the order of the presentation, and choosing one selects it. Skipped slides
 * count in the numbers: a file on the first and third slides shows 1 and 3, whatever the second
 * is.
 */
function usedOnEntry({ file }: MediaFileRow): Item {
  const uses = new Set(file.slides);
  const slides = runtimeNow().snapshot?.document.presentation.slides ?? [];
  const entries = slides.flatMap((slide, index): Item[] =>
    uses.has(slide.id)
      ? [
          {
            id: `slide:${slide.id}`,
            label: words().usedOnSlide(slide.skipped ? 'skipped' : '', index + 1, titleOf(slide)),
            run: () => selectSlides([slide.id]),
          },
        ]
      : [],
  );
  // Keeps the submenu from being empty when no slide uses the file.
  const none: Item = { id: 'no-slides', label: words().noSlides, enabled: false };
  const submenu = entries.length > 0 ? entries : [none];
  return { id: 'used-on', label: words().usedOn, enabled: entries.length > 0, submenu };
}

async function editEntries({ file }: MediaFileRow, { x, y }: MenuPlace): Promise<readonly Item[]> {
  // Only pictures have an editor, so for other files the menu needn't wait for the settings.
  if (file.type !== 'image') return [];
  const { appSettings } = await editorBridge().settingsSnapshot();
  const label = words().editIn(appSettings.imageEditor?.name);
  const run = () => editPictureFile(file.file, { x, y });
  return [{ id: 'edit', label, enabled: canEditMedia() && !file.missing, run }];
}

/**
 * Only for a missing file. With nothing in the library to stand in for it, there is one entry that
 * lets the author choose a file. Otherwise a submenu offers the files found, with that same choice
 * at its end.
 */
function locateEntries({ file }: MediaFileRow): readonly Item[] {
  const { library } = mediaLibraryNow();
  if (!file.missing || !library) return [];
  const { locate, locateChoose, locateFile } = words();
  // A model has parts, which only another one of the library can stand in for.
  const choose = { id: 'locate', enabled: canEditMedia() && file.type !== 'model', run: () => locateMedia(file.file) };
  const standIns = standInsFor(library, file);
  if (standIns.length === 0) return [{ ...choose, label: locateFile }];
  // Labels drop the path up to its first slash: `a/b/c.png` is shown as `b/c.png`. A path without
  // a slash stays whole, as -1 + 1 is 0.
  const submenu: readonly (Item | { readonly type: 'separator' })[] = [
    ...standIns.map((path) => ({
      id: `locate:${path}`,
      label: path.slice(path.indexOf('/') + 1),
      run: () => locateMedia(file.file, path),
    })),
    { type: 'separator' },
    { ...choose, label: locateChoose },
  ];
  // Stays enabled for a model too, where the files of the library can be taken but the last entry
  // can't.
  return [{ id: 'stand-ins', label: locate, enabled: canEditMedia(), submenu }];
}

/** Renaming, moving and deleting. */
function fileEntries(rows: readonly MediaListRow[]): readonly Item[] {
  const { rename, moveTo, mediaFolder } = words();
  const { library } = mediaLibraryNow();
  if (!library) return [];
  const mayEdit = canEditMedia();
  // Missing rows can't be renamed or moved, but they don't keep the others from moving. Deleting
  // depends only on `mayEdit`, so it is offered for them as well.
  const moved = rows.filter(isMovable);
  const folders = foldersForMove(library, moved);
  // Renaming is offered for exactly one row. The list must not be empty, since `only` is read
  // below without a check.
  const [only, ...more] = rows;
  const submenu = folders.map((folder): Item => {
    const isTop = folder === PRESENTATION_MEDIA_DIRECTORY;
    const paths = moved.map(({ path }) => path);
    const label = isTop ? mediaFolder : folder.slice(folder.indexOf('/') + 1);
    return { id: `move:${folder}`, label, run: () => moveMedia(paths, folder) };
  });
  const renaming: Item = {
    id: 'rename',
    label: rename,
    enabled: mayEdit && isMovable(only!),
    run: () => typeMediaName(only!.key),
  };
  // The host asks only about files that somebody would miss.
  const asks = filesOfRows(library, rows).some(({ used }) => used);
  return [
    ...(more.length === 0 ? [renaming] : []),
    { id: 'move', label: moveTo, enabled: mayEdit && submenu.length > 0, submenu },
    { id: 'delete', label: asks ? words().delete : words().deleteNow, enabled: mayEdit, run: () => deleteMedia() },
  ];
}
