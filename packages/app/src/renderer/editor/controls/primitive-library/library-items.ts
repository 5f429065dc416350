/** What stands in the library of shapes and icons, and how it is found. */
import { ICON_CATEGORIES } from '@velmora/core/interface/icons/categories';
import { type IconEntry, iconEntries, searchIcons } from '@velmora/core/interface/icons/search';
import { text } from '@velmora/core/interface/text/current-text';
import type { PlacementTool } from '../../state/editor-ui-store.ts';

/**
 * Taken from the texts, so that each shape has a label.
 */
export type ShapeKey = keyof (typeof text)['shapeLibrary']['shapes'];
export type LibraryNoun = 'shape' | 'icon';

export interface LibraryItem {
  readonly id: string;
  readonly label: string;
  /** Absent for pen and pencil, which draw. */
  readonly tool?: PlacementTool;
}

export interface LibraryCategory {
  readonly id: string;
  readonly label: string;
}

const LINES: readonly ShapeKey[] = ['line', 'curved-line', 'bent-line'];
const DRAWN: readonly ShapeKey[] = ['pen', 'pencil'];

export function libraryCategories(noun: LibraryNoun): readonly LibraryCategory[] {
  if (noun === 'shape') {
    return Object.entries(text.shapeLibrary.categories).map(([id, label]) => ({ id, label }));
  }
  return ICON_CATEGORIES.map((id) => ({ id, label: text.iconLibrary.categories[id] }));
}

/** @param draws whether pen and pencil can be used */
export function libraryItems(
  noun: LibraryNoun,
  query: string,
  category: string | null,
  draws: boolean,
): readonly LibraryItem[] {
  if (noun === 'icon') {
    // Narrows the loose string to a known category; null or an unknown one becomes undefined.
    const chosen = ICON_CATEGORIES.find((id) => id === category);
    return searchIcons(iconEntries(), query, chosen).map(iconItem);
  }
  // An empty query splits into one empty word, which every label contains, so it finds everything.
  const words = query.trim().toLocaleLowerCase().split(/\s+/);
  const shapes = Object.entries(text.shapeLibrary.shapes) as readonly (readonly [ShapeKey, string])[];
  return shapes.flatMap(([id, label]): LibraryItem[] => {
    const isDrawn = DRAWN.includes(id);
    // A query searches across categories. Without one, "lines" takes lines, pen and pencil, and
    // any other category takes all the rest: for a star both sides of the comparison are false
    // there, so it is shown.
    const isHere =
      query.trim() !== '' || category === null || (category === 'lines') === (LINES.includes(id) || isDrawn);
    // Words may stand in any order and match inside a word, but none may be missing.
    const isFound = words.every((word) => label.toLocaleLowerCase().includes(word));
    if (!isHere || !isFound || (isDrawn && !draws)) return [];
    // Pen and pencil go without a tool, which tells the caller that they draw.
    return [{ id, label, ...(!isDrawn && { tool: id as PlacementTool }) }];
  });
}

const iconItem = ({ name, label }: IconEntry): LibraryItem => ({ id: name, label, tool: { icon: name } });
