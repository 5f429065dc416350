/** The frame of the editor’s window, and the welcome screen. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import { percentText } from '../../../base/locales/sentence-numbers.ts';
import { inputRow } from '../entry-shapes.ts';
import { asWritten } from '../menu-casing.ts';
import type { PlatformWords } from '../platform-words.ts';
import { englishCasing } from './casing.ts';
import { list, counted, slideName } from './phrases.ts';

/** What slides keep of a placeholder that they fill. */
const KEPT_CONTENT_WORDS = {
  text: 'its words',
  image: 'its image',
  video: 'its video',
  chart: 'its chart',
  table: 'its table',
};

/**
 * What the dialogs for deleting a placeholder and for no longer using one need to know about it.
 * keptContentSentence turns one such record into text.
 */
export interface FilledPlaceholder {
  readonly name: string;
  /** How many slides fill it. */
  readonly slides: number;
  /**
   * The kinds are the keys of KEPT_CONTENT_WORDS, so a new kind needs its phrase there before it
   * type-checks here. The phrases appear in the order of this array. It should hold at least one
   * kind, or nothing follows “still has”.
   */
  readonly kept: readonly (keyof typeof KEPT_CONTENT_WORDS)[];
}

/**
 * Builds the texts of the app frame and the welcome screen. words.mac affects more than casing
 * here: it also picks between “quit” and “exit” and between Finder and File Explorer. Those
 * choices are made when the object is built, not when a text is read.
 */
export function welcomeText(words: PlatformWords) {
  const { menuCase } = englishCasing(words.mac);

  return {
    app: {
      untitledDocument: 'Presentation',
      untitledSection: 'Untitled section',
      newLayout: 'New layout',
      placeholderSamples: { title: 'Title', content: 'Content' },
      rename: (name: string) => `Rename ${name}`,
      zoom: {
        title: 'Zoom',
        info: 'How large the canvas shows the slide.',
        rows: [inputRow(['command', 'scroll'], 'Zoom at the pointer')],
        // The locale is fixed to en because the words around the number are English, whatever the
        // user’s own number format.
        label: (percent: number) => `Zoom, ${percentText(percent, 'en')}`,
      },
      theme: {
        master: 'Master',
        layout: 'Layout',
        done: { title: 'Done', info: 'Go back to the slides.' },
      },
      canvasUnavailable: {
        // Only layout and master have a sentence of their own. For another scope the lookup finds
        // nothing and ?? supplies the slide’s sentence, so a new scope reads as a slide until it
        // gets an entry.
        title: (scope: string) =>
          ownEntry({ layout: 'This layout can’t be shown', master: 'The master can’t be shown' }, scope) ??
          'This slide can’t be shown',
        // The hint about the inspector appears only while the object can be edited, since it would
        // otherwise promise something the user can’t do.
        detail: (editable: boolean) =>
          editable ? 'You can still edit an object’s position and size in the inspector.' : '',
      },
      retrySave: 'Retry save',
      discardAndClose: 'Discard and close',
      discardAndQuit: words.mac ? 'Discard and quit' : 'Discard and exit',
      discardAndReopen: 'Discard and reopen',
      inspectorTarget: { slides: (count: number) => counted(count, 'slide'), noSlide: 'No slide selected' },
      mediaMenu: {
        // The dash belongs to the title, so a slide with a missing or empty title shows its name
        // alone. With the title “Agenda”, “ – Agenda” follows the slide’s name.
        usedOnSlide: (state: string, number: number, title?: string) =>
          asWritten(`${slideName(state, number)}${title ? ` – ${title}` : ''}`),
        // With an editor, menuCase is called as a template tag, so it receives the fixed words and
        // the editor’s name separately. Putting the name into an ordinary string first would lose
        // that distinction. A missing or empty name falls back to the general entry.
        editIn: (editor?: string) => (editor ? menuCase`Edit in ${editor}` : menuCase('Edit in Image Editor…')),
        addMedia: asWritten(words.mac ? 'Add Media…' : 'Add media…'),
        mediaFolder: menuCase('Media Folder'),
        rename: 'Rename',
        moveTo: menuCase('Move To'),
        delete: 'Delete…',
        deleteNow: 'Delete',
        revealInFileManager: menuCase(words.mac ? 'Reveal in Finder' : 'Reveal in File Explorer'),
        newFolder: menuCase('New Folder'),
        placeOnSlide: menuCase('Place on Slide'),
        usedOn: menuCase('Used On'),
        noSlides: menuCase('No Slides'),
        locate: 'Locate',
        locateChoose: 'Choose…',
        locateFile: 'Locate…',
      },
      deletePlaceholders: {
        // One placeholder is named and several are only counted, so three names give “Delete 3
        // placeholders?”.
        message: (names: readonly string[]) =>
          names.length === 1 ? `Delete the placeholder “${names[0]}”?` : `Delete ${names.length} placeholders?`,
        // Each placeholder adds its own sentences, joined by a space. Pass only placeholders that
        // slides fill, because a count of 0 would read “0 slides fill”.
        detail: (placeholders: readonly FilledPlaceholder[]) => placeholders.map(keptContentSentence).join(' '),
        confirm: 'Delete',
      },
      stopPlaceholder: {
        message: (placeholder: string) => `Stop using “${placeholder}” as a placeholder?`,
        // For a text placeholder “Title” filled by 2 slides that keep text, this gives “2 slides
        // fill “Title”. Each still has its words. The words in the layout’s box don’t show on
        // those slides.”
        detail: (kind: string, placeholder: FilledPlaceholder) => {
          const hidden = kind === 'text' ? 'The words in the layout’s box don’t show' : 'The layout’s box doesn’t show';
          // The test for one slide matches the one in keptContentSentence, so “that slide” and
          // “those slides” agree with the sentence before.
          return `${keptContentSentence(placeholder)} ${hidden} on ${placeholder.slides === 1 ? 'that slide' : 'those slides'}.`;
        },
        confirm: 'Stop using',
      },
    },
    welcome: {
      newPresentation: 'New presentation',
      openInfo: 'Open a presentation from its folder.',
      notOpened: (name: string) => `VelMora can’t open “${name}”. It opens presentations made in VelMora.`,
      revealFailed: {
        label: words.mac ? 'Reveal in Finder' : 'Reveal in File Explorer',
        info: 'Show the file to fix. If there isn’t one, show the presentation folder.',
      },
      recent: 'Recent',
      recentInfo: 'Open this presentation.',
      recentRows: [inputRow(words.delete, 'Remove from recents')],
      lines: {
        first: 'Make your point==.==',
        firstNote: 'Your slides are Markdown files you own.',
        earlyBird: 'Early bird==.==',
        coffee: 'Coffee first. Then slides==.==',
        monday: 'Back to work==.==',
        // The name goes before the ==.== marks, which end this line as they end its fixed
        // siblings.
        backTo: (name: string) => `Back to ${name}==.==`,
        friday: 'Friday feeling==.==',
        evening: 'Just one more slide==.==',
        nightOwl: 'Night owl==.==',
        tomorrow: 'It’s already tomorrow==.==',
      },
      themes: {
        label: 'Theme for a new presentation',
        info: (theme: string, key: string) => `Click or press ${key} to create a presentation with ${theme}.`,
      },
      forget: {
        title: 'Remove from recents',
        menu: menuCase('Remove from Recents'),
        label: (presentation: string) => `Remove ${presentation} from recents`,
        info: 'The presentation’s folder stays.',
      },
      allThemes: { label: 'All themes', info: 'Show every theme for a new presentation.' },
      back: { label: 'Back', info: 'Go back to the first three themes.' },
      today: 'Today',
      yesterday: 'Yesterday',
      stillOpening: 'VelMora is still opening another presentation in this window.',
    },
  };
}

function keptContentSentence({ name, slides, kept }: FilledPlaceholder): string {
  // The kinds are joined as alternatives because they are collected over all the slides, and one
  // slide needn’t keep each of them. The full stop is part of this piece, so neither sentence
  // below adds one.
  const still = `still has ${list(
    kept.map((kind) => KEPT_CONTENT_WORDS[kind]),
    'disjunction',
  )}.`;
  // One slide is the subject of a single sentence. Several need “Each” to begin a second one,
  // because “still has” is singular.
  return slides === 1 ? `The slide that fills “${name}” ${still}` : `${slides} slides fill “${name}”. Each ${still}`;
}
