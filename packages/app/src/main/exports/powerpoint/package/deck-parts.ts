/**
 * What a PowerPoint file holds beside its slides: the presentation that lists them, a master with one layout, and the
 * file's properties. Slides bring all that they show, so master and layout only serve those who add slides.
 */
import { sha256 } from '@velmora/core/base/digests';
import type { ThemeMaster } from '@velmora/core/themes/records';
import type { CarriedFont } from '../text/font-faces.ts';
import type { SlideUnits } from '../units.ts';
import { element, type Relation, type XmlElement } from './elements.ts';
import { embeddedFontList } from './embed-fonts.ts';
import { NOTES_MASTER, NOTES_SHEET, notesMasterParts } from './notes-parts.ts';
import type { Part } from './parts.ts';
import { colorMap, inheritedColors, placeholderShape, plainTextBody, shapeTree } from './shape-tree.ts';
import { themePart } from './theme-part.ts';

/**
 * The facts about the whole deck from which every part here is made. The slides themselves aren't
 * in it, only their count, so their parts must lie at the paths that slidePath gives for 1 to
 * slideCount.
 */
export interface Deck {
  readonly name: string;
  readonly locale: string;
  readonly master: ThemeMaster;
  readonly units: SlideUnits;
  /** How many slides there are. */
  readonly slideCount: number;
  /** With the numbers of their slides, from 1. */
  readonly sections: readonly DeckSection[];
  /**
   * Decides both whether the notes master's parts are made and whether the presentation lists
   * them. The two must agree, or the list would lead to a part that isn't there.
   */
  readonly hasNotes: boolean;
  /** Those that the file carries. */
  readonly fonts: readonly CarriedFont[];
}

/**
 * The id can be any text, as it is hashed into the form that the format wants. Sections with equal
 * ids would get equal identifiers.
 */
export interface DeckSection {
  readonly id: string;
  readonly name: string;
  /**
   * Each number has to lie between 1 and slideCount, because the slide's id is computed from it
   * without a check.
   */
  readonly slides: readonly number[];
}

export const slidePath = (number: number): string => `ppt/slides/slide${number}.xml`;
export const layoutPath = (number: number): string => `ppt/slideLayouts/slideLayout${number}.xml`;

const PRESENTATION = 'ppt/presentation.xml';
const MASTER = 'ppt/slideMasters/slideMaster1.xml';
const THEME = 'ppt/theme/theme1.xml';
const CORE = 'docProps/core.xml';
const APP = 'docProps/app.xml';

/** Where readers begin. */
export const PACKAGE_ROOTS: readonly Relation[] = [
  { type: 'officeDocument', part: PRESENTATION },
  { type: 'core-properties', part: CORE },
  { type: 'extended-properties', part: APP },
];

/** @param layouts the shapes of each layout after the first, which has none but its title */
export function deckParts(deck: Deck, layouts: readonly (readonly XmlElement[])[] = []): readonly Part[] {
  // The empty list in front makes the first layout the one with only a title. With two lists
  // given, the parts are slideLayout1 to slideLayout3, and the first given list lands in
  // slideLayout2.
  const all = [[], ...layouts].map((shapes, index) => layoutPart(deck, shapes, index));
  return [
    presentationPart(deck),
    masterPart(deck, all),
    ...all,
    themePart(THEME, deck.master),
    ...(deck.hasNotes ? notesMasterParts(deck.master) : []),
    ...propertiesParts(deck),
  ];
}

// The presentation

/** The format begins to count masters here, and layouts go on. */
const FIRST_MASTER_ID = 2 ** 31;
/**
 * Slide ids count up from here in the slide list and again in the sections, so both must start
 * from the same number.
 */
const FIRST_SLIDE_ID = 256;

function presentationPart({ master, units, slideCount, sections, hasNotes, fonts }: Deck): Part {
  const { width, height } = master.size;
  // Ids start from the index and paths from 1: the third slide has index 2, id 258 and the path of
  // slide3.xml.
  const slides = Array.from({ length: slideCount }, (_, index) => {
    const relation = { type: 'slide', part: slidePath(index + 1) } as const;
    return element('p:sldId', { id: FIRST_SLIDE_ID + index, 'r:id': relation });
  });
  // The r:id attributes hold the target itself. Printing asks for the relationship's id, so the
  // notes master's entry, which is made in any case, costs nothing when it is left out of the
  // tree.
  const masterId = element('p:sldMasterId', { id: FIRST_MASTER_ID, 'r:id': { type: 'slideMaster', part: MASTER } });
  const notesId = element('p:notesMasterId', { 'r:id': { type: 'notesMaster', part: NOTES_MASTER } });
  // Without a list, both the element and the attributes about embedded fonts stay away.
  const fontList = embeddedFontList(fonts);
  return {
    path: PRESENTATION,
    contentType: 'application/vnd.openxmlformats-officedocument.presentationml.presentation.main+xml',
    root: element(
      'p:presentation',
      fontList ? { embedTrueTypeFonts: true, saveSubsetFonts: false } : {},
      element('p:sldMasterIdLst', {}, masterId),
      hasNotes ? element('p:notesMasterIdLst', {}, notesId) : undefined,
      element('p:sldIdLst', {}, slides),
      element('p:sldSz', { cx: units.emu(width), cy: units.emu(height) }),
      element('p:notesSz', NOTES_SHEET),
      fontList,
      sections.length > 0 ? element('p:extLst', {}, sectionList(sections)) : undefined,
    ),
    relations: [{ type: 'theme', part: THEME }],
  };
}

function sectionList(sections: readonly DeckSection[]): XmlElement {
  const each = sections.map(({ id, name, slides }) => {
    // Must give the same id as the slide list does: slide 3 becomes 256 + 3 - 1 = 258 in both.
    const slideIds = slides.map((number) => element('p14:sldId', { id: FIRST_SLIDE_ID + number - 1 }));
    return element('p14:section', { name, id: guidOf(`section ${id}`) }, element('p14:sldIdLst', {}, slideIds));
  });
  // PowerPoint knows an extension by its uri, so this one has to stay exactly as it is.
  return element('p:ext', { uri: '{521415D9-36F7-43E2-AB2F-B90AF26B5E84}' }, element('p14:sectionLst', {}, each));
}

/** The form in which the format wants identifiers. The same text gives the same one. */
export function guidOf(text: string): string {
  // Takes 32 digits of the hash. The pattern sets dashes after the first 8, 4, 4 and 4 of them,
  // and the last 12 follow untouched.
  const digits = sha256(text).slice(0, 32).toUpperCase();
  return `{${digits.replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-')}}`;
}

// Master and layout

function masterPart(deck: Deck, layouts: readonly Part[]): Part {
  // Masters and layouts share one range of ids, in which none may come twice. The master has
  // 2147483648, so the first layout gets 2147483649.
  const layoutIds = layouts.map(({ path }, index) => {
    return element('p:sldLayoutId', { id: FIRST_MASTER_ID + 1 + index, 'r:id': { type: 'slideLayout', part: path } });
  });
  // The colour is named by its role, so the background follows the theme. Printing has no order
  // for p:bgPr, so the fill must be written before the effects.
  const ground = element(
    'p:bgPr',
    {},
    element('a:solidFill', {}, element('a:schemeClr', { val: 'bg1' })),
    element('a:effectLst'),
  );
  return {
    path: MASTER,
    contentType: 'application/vnd.openxmlformats-officedocument.presentationml.slideMaster+xml',
    root: element(
      'p:sldMaster',
      {},
      element('p:cSld', {}, element('p:bg', {}, ground), shapeTree([titlePlaceholder(deck)])),
      colorMap(),
      element('p:sldLayoutIdLst', {}, layoutIds),
      textStyles(deck),
    ),
    relations: [{ type: 'theme', part: THEME }],
  };
}

function layoutPart(deck: Deck, shapes: readonly XmlElement[], index: number): Part {
  // The number in front keeps the names of layouts apart: the first bears the master's name, the
  // second has 1_ before it.
  const name = index === 0 ? deck.master.name : `${index}_${deck.master.name}`;
  // The title comes after the layout's own shapes, so that they don't cover it.
  const content = element('p:cSld', { name }, shapeTree([...shapes, titlePlaceholder(deck)]));
  return {
    path: layoutPath(index + 1),
    contentType: 'application/vnd.openxmlformats-officedocument.presentationml.slideLayout+xml',
    root: element('p:sldLayout', { type: 'titleOnly', preserve: true }, content, inheritedColors()),
    relations: [{ type: 'slideMaster', part: MASTER }],
  };
}

/** Across the top of the slide, with a margin. */
function titlePlaceholder({ master: { size }, units }: Deck): XmlElement {
  // On a slide of 1920 by 1080 the margin is 120 on the left, right and top, and the box is 1680
  // by 180.
  const margin = size.width / 16;
  const box = { x: margin, y: margin, width: size.width - 2 * margin, height: size.height / 6 };
  // The function is handed to map as it is, so it must work without its object and ignore the
  // index that map also passes.
  const [x, y, width, height] = [box.x, box.y, box.width, box.height].map(units.emu) as [
    number,
    number,
    number,
    number,
  ];
  return placeholderShape('Title', { type: 'title' }, { x, y, width, height }, plainTextBody(''));
}

/** How new words begin: as the theme sets titles and plain text. */
function textStyles({ master: { textStyles: styles = {} }, units }: Deck): XmlElement {
  // Sets only the first level of a list. The typefaces passed in are the theme's major and minor
  // Latin fonts, not names of fonts.
  const level = (size: number, typeface: string) => {
    const fill = element('a:solidFill', {}, element('a:schemeClr', { val: 'tx1' }));
    const look = element('a:defRPr', { sz: units.type(size) }, fill, element('a:latin', { typeface }));
    return element('a:lvl1pPr', {}, element('a:buNone'), look);
  };
  // These three have no order in printing either, so they must stand here as the format wants
  // them. Sizes that the theme leaves out fall back to 80 for titles and 32 for the rest.
  return element(
    'p:txStyles',
    {},
    element('p:titleStyle', {}, level(styles.title?.properties.fontSize ?? 80, '+mj-lt')),
    element('p:bodyStyle', {}, level(styles.body?.properties.fontSize ?? 32, '+mn-lt')),
    element('p:otherStyle', {}, level(styles.body?.properties.fontSize ?? 32, '+mn-lt')),
  );
}

// Properties

function propertiesParts({ name, locale }: Deck): readonly Part[] {
  // Cuts off the milliseconds together with the Z, then puts the Z back. Both times in the file
  // come from this one moment.
  const moment = `${new Date().toISOString().slice(0, 19)}Z`;
  // Printing finds namespaces by the names of elements and attributes, not by values. The dcterms
  // in this value is declared only because the element's own name has that prefix too.
  const time = (which: string) => element(which, { 'xsi:type': 'dcterms:W3CDTF' }, moment);
  return [
    {
      path: CORE,
      contentType: 'application/vnd.openxmlformats-package.core-properties+xml',
      root: element(
        'cp:coreProperties',
        {},
        element('dc:title', {}, name),
        element('dc:language', {}, locale),
        time('dcterms:created'),
        time('dcterms:modified'),
      ),
    },
    {
      path: APP,
      contentType: 'application/vnd.openxmlformats-officedocument.extended-properties+xml',
      root: element(
        'Properties',
        { xmlns: 'http://schemas.openxmlformats.org/officeDocument/2006/extended-properties' },
        element('Application', {}, 'VelMora'),
      ),
    },
  ];
}
