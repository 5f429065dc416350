/** The sidebar with its slides, sections and outline, and the find bar. */
import { inputRow } from '../entry-shapes.ts';
import type { PlatformWords } from '../platform-words.ts';
import { englishCasing } from './casing.ts';
import { list, counted, slideName } from './phrases.ts';

/**
 * Builds the whole text object in one call from the platform words: key caps, the name of the
 * return key and the casing of menu titles are fixed at that moment. If the platform words change,
 * call it again, since the strings already built keep the old ones. Entries that depend on a
 * slide, a count or a state are functions, so they can be asked for again whenever that value
 * changes.
 */
export function slideListText(words: PlatformWords) {
  // The casing rule depends on whether the platform is a Mac, so command titles go through
  // menuCase instead of being written out as final text. Labels such as “Remove section and
  // slides” skip it and read the same on each platform.
  const { menuCase } = englishCasing(words.mac);
  // Built once because two hints quote this path, the one for a slide and the one for a section.
  // Sharing it keeps both pointing at the same command in the same casing.
  const renderAll = `Present › ${menuCase('Render All')}`;

  return {
    slideList: {
      slideName,
      // Parentheses are the only sign of skipping in this text: slide 4 reads “(4)”.
      skippedNumber: (number: number) => `(${number})`,
      // Lowercase because it stands inside a sentence, where a capital would look like a new
      // start.
      slideInSentence: (number: number) => `slide ${number}`,
      // Takes a string, not a number, because the slide wasn’t found and only what was asked for
      // can be repeated back.
      missingInSentence: (slide: string) => `slide "${slide}" (not found)`,
      lightTable: 'Light table',
      slides: 'Slides',
      unavailable: 'Can’t be shown',
      outline: {
        label: 'Outline',
        slideInfo: 'Show this slide.',
        edit: 'Edit text',
        editInfo: 'Edit the Markdown.',
        source: 'Markdown',
        sourceInfo: 'The slide updates as you type.',
        sourceRows: [
          inputRow(words.keyCaps.tab, 'Increase indent in a list or code, or type a tab'),
          inputRow(
            ['shift', words.keyCaps.tab],
            'Decrease indent in a list or code, take a first-level item out of its list, or remove a tab',
          ),
          inputRow('F6', 'Go to the next pane'),
        ],
      },
      view: { label: 'Sidebar view', info: 'What the sidebar shows.' },
      addSlide: { info: 'Add a slide with the layout you choose.' },
      filmstrip: {
        label: 'Filmstrip',
        info: 'The slides show here while the sidebar is hidden or shows Agent.',
        section: (number: number) => `Section ${number}`,
        sectionInfo: 'Select the section’s slides.',
      },
      section: {
        title: 'Section',
        // The verb names what a click will do, not the present state: a collapsed section called
        // Intro gives “Expand Intro”, an open one “Collapse Intro”.
        disclosure: (collapsed: boolean, name: string) => `${collapsed ? 'Expand' : 'Collapse'} ${name}`,
        disclosureInfo: 'Expand or collapse the section.',
        info: 'Select the section’s slides.',
        rows: [inputRow('Double-click name', 'Rename'), inputRow('Drag', 'Move the section')],
      },
      sectionName: { label: 'Section name', info: 'Name the section.' },
      // Joins optional parts onto the slide’s name. A part that doesn’t apply becomes false,
      // undefined or an empty string, and filter(Boolean) drops it. Each remaining part brings its
      // own leading punctuation, hence the join with nothing between. A slide that can’t be shown
      // has that said in place of its title. With the title Intro, no badges and the selected
      // media in use, the name is followed by “: Intro, uses the selected media”. The three flags
      // are positional booleans, so check their order at the call.
      thumbnail: (
        state: string,
        number: number,
        title: string | undefined,
        badges: readonly string[],
        usesSelectedMedia: boolean,
        unshowable = false,
        unrendered3d = false,
      ) =>
        [
          slideName(state, number),
          unshowable ? ', can’t be shown' : title && `: ${title}`,
          badges.length > 0 && `, with ${list(badges)}`,
          usesSelectedMedia && ', uses the selected media',
          unrendered3d && ', has 3D objects that aren’t rendered yet',
        ]
          .filter(Boolean)
          .join(''),
      slide: {
        title: 'Slide',
        lightTableInfo: 'Click to select. Drag to move.',
        lightTableRows: [inputRow(words.return, 'Open it')],
        info: 'Click to select. Drag to move.',
        rows: [inputRow(words.return, 'Add a slide after it')],
      },
      hideSkipped: { label: 'Hide skipped slides', info: 'Show only slides that aren’t skipped.' },
      thumbnailSize: { label: 'Thumbnail size', info: 'How large the light table shows each slide.' },
      unrendered3d: {
        info: `The slide’s 3D objects aren’t rendered yet. Choose “${renderAll}” to render them now.`,
        section: 'Some 3D objects in this section aren’t rendered yet',
        sectionInfo: `Choose “${renderAll}” to render them now.`,
      },
      mediaInSection: {
        // The verb changes with the count as well as the noun, so both sentences are written out.
        // Zero takes the plural: “0 slides use the selected media”.
        label: (count: number) =>
          count === 1 ? '1 slide uses the selected media' : `${count} slides use the selected media`,
        info: 'Expand the section to see which.',
      },
      sectionMenu: {
        rename: menuCase('Rename Section'),
        remove: menuCase('Remove Section'),
        removeAll: menuCase('Remove All Sections'),
        collapseAll: menuCase('Collapse All'),
        expandAll: menuCase('Expand All'),
        removeWithSlides: 'Remove section and slides',
        moveUp: 'Move section up',
        moveDown: 'Move section down',
      },
      slideMenu: { editLayout: menuCase('Edit Layout') },
    },
    find: {
      title: 'Find and replace',
      close: { label: 'Close find', info: 'Close find.' },
      mode: {
        label: 'Search mode',
        info: 'Switch between finding and replacing, and match whole words or case.',
        find: 'Find',
        replace: menuCase('Find and Replace'),
        wholeWords: menuCase('Whole Words'),
        matchCase: menuCase('Match Case'),
      },
      field: { label: 'Find text', placeholder: 'Find', info: 'Search each slide’s own text and its presenter notes.' },
      previous: { info: 'Go to the previous match.' },
      next: { info: 'Go to the next match.' },
      replaceWith: { label: 'Replace with', info: 'The new text uses the formatting of the match’s first character.' },
      replaceAll: { label: 'Replace all', info: 'Replace every unlocked match.' },
      replaceAndFind: { label: 'Replace and find', info: 'Replace this match, then go to the next one.' },
      replace: { label: 'Replace', info: 'Replace this match.' },
      // The part about locked matches appears only when some were skipped, so a clean run ends
      // after the first count. Both plurals are passed in because “match” doesn’t take a plain
      // “s”.
      replaced: (replaced: number, skipped: number) =>
        `Replaced ${counted(replaced, 'match', 'matches')}${skipped > 0 ? ` and skipped ${counted(skipped, 'locked match', 'locked matches')}` : ''}`,
      // Prints both numbers as given, so pass a position that counts from 1. A raw index would
      // show the first of five matches as “0 of 5”.
      position: (number: number, count: number) => `${number} of ${count}`,
      matches: (count: number) => counted(count, 'match', 'matches'),
      replaceFailed: 'Couldn’t replace the text',
      // The reason is printed as it is, so its values are display words as well as codes. A new
      // one must read well after “a” and before “object”.
      location: (reason: 'locked' | 'hidden') => `This match is in a ${reason} object.`,
    },
  };
}
