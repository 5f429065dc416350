/** Speaker notes: a master for their pages, and a page for each slide that has some. */
import type { ThemeMaster } from '@velmora/core/themes/records';
import { element, type XmlElement } from './elements.ts';
import type { Part } from './parts.ts';
import { colorMap, inheritedColors, placeholderShape, plainTextBody, shapeTree } from './shape-tree.ts';
import { themePart } from './theme-part.ts';

/** An upright sheet, in the file's own units. */
export const NOTES_SHEET = { cx: 6_858_000, cy: 9_144_000 };
/**
 * Both boxes leave the same margin at the sides of NOTES_SHEET: 685,800 + 5,486,400 = 6,172,200,
 * and 6,858,000 less that is 685,800 again. The picture ends at 4,114,800, so 228,600 stay free
 * above the words, which end at 8,458,200, one margin above the foot. Change the sheet or one box,
 * and the others have to follow.
 */
const SLIDE_BOX = { x: 685_800, y: 685_800, width: 5_486_400, height: 3_429_000 };
const WORDS_BOX = { x: 685_800, y: 4_343_400, width: 5_486_400, height: 4_114_800 };

export const NOTES_MASTER = 'ppt/notesMasters/notesMaster1.xml';
const NOTES_THEME = 'ppt/theme/theme2.xml';

export function notesMasterParts(master: ThemeMaster): readonly Part[] {
  const shapes = [
    placeholderShape('Slide', { type: 'sldImg', idx: 2 }, SLIDE_BOX),
    placeholderShape('Notes', { type: 'body', idx: 3 }, WORDS_BOX, plainTextBody('')),
  ];
  const root = element('p:notesMaster', {}, element('p:cSld', {}, whiteGround(), shapeTree(shapes)), colorMap());
  const notesMaster: Part = {
    path: NOTES_MASTER,
    contentType: 'application/vnd.openxmlformats-officedocument.presentationml.notesMaster+xml',
    root,
    relations: [{ type: 'theme', part: NOTES_THEME }],
  };
  return [notesMaster, themePart(NOTES_THEME, master)];
}

export const notesPath = (number: number): string => `ppt/notesSlides/notesSlide${number}.xml`;
/**
 * The master lies in `ppt/notesMasters/`, so it doesn't count as a page of notes.
 */
export const isNotesPath = (path: string): boolean => path.startsWith('ppt/notesSlides/');

/**
 * The page leads to NOTES_MASTER and to its slide by path alone, so packageEntries throws unless
 * the parts of notesMasterParts and the slide are in the same package.
 */
export function notesPart(number: number, slidePath: string, notes: string, isRightToLeft: boolean): Part {
  // Neither placeholder gets a box of its own: in this format it then lies where the master has
  // the placeholder of its type.
  const shapes = [
    placeholderShape('Slide', { type: 'sldImg' }, undefined),
    placeholderShape('Notes', { type: 'body', idx: 1 }, undefined, plainTextBody(notes, isRightToLeft)),
  ];
  return {
    path: notesPath(number),
    contentType: 'application/vnd.openxmlformats-officedocument.presentationml.notesSlide+xml',
    root: element('p:notes', {}, element('p:cSld', {}, shapeTree(shapes)), inheritedColors()),
    relations: [
      { type: 'notesMaster', part: NOTES_MASTER },
      { type: 'slide', part: slidePath },
    ],
  };
}

/**
 * The colour is named by its role, so the colour map of the master decides which theme colour
 * `bg1` is.
 */
function whiteGround(): XmlElement {
  return element('p:bg', {}, element('p:bgRef', { idx: 1001 }, element('a:schemeClr', { val: 'bg1' })));
}
