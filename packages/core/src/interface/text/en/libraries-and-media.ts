/** Shapes and icons to insert, chart data, controls of videos and audio, the Media list, and small dialogs that insert. */
import { inputRow, commandRow } from '../entry-shapes.ts';
import { labelInSentence } from '../phrases.ts';
import type { PlatformWords } from '../platform-words.ts';
import { quotedList } from './phrases.ts';

/**
 * Capitalized because these words open a label, as in “Soundtrack fade in”. The sound of a video
 * isn't in the table: its labels are the fixed strings in `audioFadeIn` and `audioFadeOut`.
 */
const FADE_MEDIA_WORDS = { audio: 'Audio', soundtrack: 'Soundtrack' };

/**
 * Derived from the table, so a new entry there is accepted by the fade labels at once, and a kind
 * without a word fails to compile.
 */
type FadedMedia = keyof typeof FADE_MEDIA_WORDS;

/**
 * Builds the wording for one platform: `words` supplies key names and phrases such as the one for
 * a secondary click, and its values are fixed into the plain strings during the call. Entries that
 * depend on a name or a count are functions, which the interface calls when it has the value. In
 * the rows, `commandRow` takes the id of a command, such as `toggle-media`, while `inputRow` takes
 * the keys or the gesture itself.
 */
export function librariesAndMediaText(words: PlatformWords) {
  // The rename key differs by platform: the Return key on a Mac, F2 elsewhere. Files and folders
  // in the Media list share this value, so their hints agree.
  const renameKey = words.mac ? words.return : 'F2';
  // Only the first row depends on `placed`, because placing a file can also replace the selected
  // image or video, or can just add a new object. Each call returns a fresh array, so `rows` and
  // `newObjectRows` don't share one.
  const fileRows = (placed: string) => [
    inputRow(['Double-click', words.or, '→'], placed),
    inputRow('Drag onto the slide', 'Place it there'),
    inputRow(renameKey, 'Rename'),
    inputRow('Drag onto a folder', 'Move it'),
    commandRow('delete', 'Delete it'),
  ];

  // Keys such as `arrow-down` and `toggle-media` are ids and not wording, so they stay the same
  // when a label changes. The two code editors differ on purpose in their hints: the formula's
  // names Shift with Return for a new line, and the diagram's names Command with Return for
  // inserting or updating.
  return {
    shapeLibrary: {
      categories: { basic: 'Basic', lines: 'Lines' },
      shapes: {
        pen: 'Draw with pen',
        pencil: 'Draw with pencil',
        rectangle: 'Rectangle',
        ellipse: 'Ellipse',
        triangle: 'Triangle',
        diamond: 'Diamond',
        hexagon: 'Hexagon',
        chevron: 'Chevron',
        arrow: 'Right arrow',
        'arrow-down': 'Down arrow',
        'arrow-left': 'Left arrow',
        'arrow-up': 'Up arrow',
        'double-arrow': 'Double arrow',
        star: 'Star',
        'speech-bubble': 'Speech bubble',
        line: 'Straight connector',
        'curved-line': 'Curved connector',
        'bent-line': 'Elbow connector',
      },
    },
    objectLibrary: {
      searchResults: 'Search results',
      kinds: { label: 'Library', info: 'Show shapes or icons.', shapes: 'Shapes', icons: 'Icons' },
      shape: {
        title: 'Shapes',
        all: 'All',
        search: 'Search shapes',
        searchInfo: 'Find shapes in every category by name or by a word that describes them.',
        categories: 'Shape categories',
        // Without a category, or with an empty one, the sentence is about all shapes. A category
        // keeps its capital letter: “Basic” gives “Browse the Basic category.”
        browse: (category?: string) => (category ? `Browse the ${category} category.` : 'Browse all shapes.'),
        // The article follows the first letter of the label in either case, so “Ellipse” takes
        // “an” and “Rectangle” takes “a”. The test runs on the label as given, before
        // `labelInSentence` adapts it to the middle of a sentence. “Draw with pen” and “Draw with
        // pencil” wouldn't fit this pattern, which is why `pen` and `pencil` below have sentences
        // of their own.
        add: (shape: string) =>
          `Add ${/^[aeiou]/i.test(shape) ? 'an' : 'a'} ${labelInSentence(shape)} where you click or drag on the canvas.`,
        // Uses “the” where `add` has “a” or “an”, so no article has to be chosen for the label.
        replace: (shape: string) => `Change to the ${labelInSentence(shape)} shape.`,
        pen: 'Click the canvas to place points and drag to curve.',
        pencil: 'Drag on the canvas to draw freehand.',
        empty: 'No shapes found.',
      },
      icon: {
        title: 'Icons',
        all: 'All',
        search: 'Search icons',
        searchInfo: 'Find icons in every category by name or by a word that describes them.',
        categories: 'Icon categories',
        // Follows the same rule as for shapes: a missing or empty category means all icons.
        browse: (category?: string) => (category ? `Browse the ${category} category.` : 'Browse all icons.'),
        // An icon's name is quoted exactly as it is, unlike a shape's label, which becomes part of
        // the sentence. The quotes also make a choice between “a” and “an” unnecessary.
        add: (icon: string) => `Add the “${icon}” icon where you click or drag on the canvas.`,
        // Keeps the name in the same quotes as `add`, so an icon reads alike in both hints.
        replace: (icon: string) => `Change to the “${icon}” icon.`,
        empty: 'No icons found.',
      },
    },
    chartData: {
      title: 'Data',
      info: 'Series across, categories down.',
      number: {
        label: 'Number',
        // The first dollar sign is literal text and the second opens the placeholder. With “4.2”
        // and “98” the hint ends in “$4.2M or 98%”. Both examples arrive as strings, so the caller
        // decides how their digits and decimal marks look.
        info: (first: string, second: string) =>
          `The number to count to. Type it as it should look: $${first}M or ${second}%.`,
      },
      rows: [inputRow(words.return, 'Move down a row'), inputRow(['shift', words.return], 'Move up a row')],
      categoryHeading: 'Category heading',
      // The number is printed as given, so a caller has to count from one for the first series to
      // read “Series 1 name”.
      seriesName: (number: number) => `Series ${number} name`,
      // Names the field that holds a category's name, and not the category: 3 gives “Category 3
      // name”.
      categoryName: (number: number) => `Category ${number} name`,
      // Combines both headings into one label for a cell. An empty heading is replaced by its
      // number, which is why `||` is used: `??` would keep the empty string. With the series
      // “Sales” and an empty third category the label is “Sales category 3”; with both headings
      // empty, in column 2, it is “Series 2 category 3”. The word “category” is lowercase here
      // because it comes second.
      cell: (series: string, seriesNumber: number, category: string, categoryNumber: number) =>
        `${series || `Series ${seriesNumber}`} ${category || `category ${categoryNumber}`}`,
      // Gives a name and not a label for a field, so 4 becomes “Category 4”, without the word
      // “name” that `categoryName` adds.
      newCategory: (number: number) => `Category ${number}`,
      // Matches the words that `cell` uses for a series with an empty heading, so series 2 reads
      // “Series 2” in both places.
      newSeries: (number: number) => `Series ${number}`,
      removeRow: {
        // An unnamed category is identified by its number, so its button still has a distinct
        // label: an empty name in row 3 gives “Remove row 3”.
        label: (category: string, number: number) => `Remove row ${category || number}`,
        title: 'Remove row',
        info: 'Remove the category.',
        lastReason: 'A chart needs at least one category.',
      },
      removeColumn: {
        // Works like the label for rows: “Sales” gives “Remove column Sales”, and an empty name
        // with number 2 gives “Remove column 2”.
        label: (series: string, number: number) => `Remove column ${series || number}`,
        title: 'Remove column',
        info: 'Remove the series.',
        lastReason: 'A chart needs at least one series.',
      },
      addRow: { label: 'Add row', info: 'Add a category.' },
      addColumn: { label: 'Add column', info: 'Add a series.' },
    },
    posterFrame: {
      title: 'Poster frame',
      info: 'The frame the video shows before it plays and in exports.',
      choose: 'Choose frame…',
      preview: 'Poster frame preview',
      time: { label: 'Time', ariaLabel: 'Poster frame time', info: 'The moment shown as the poster frame.' },
      cancel: { info: 'Keep the current poster frame.' },
      done: { info: 'Use this frame as the poster frame.' },
      saving: 'VelMora is setting the poster frame.',
    },
    mediaTrim: {
      title: 'Trim',
      // Passes the kind through `trimmedMedia`, as both labels below do, so the three always use
      // the same word for the same media.
      info: (kind: string) => `Play part of the ${trimmedMedia(kind)}.`,
      start: {
        label: 'Start',
        // Puts the kind inside the label, so that “Trim audio start” and “Trim video start” can be
        // told apart where the visible label is just “Start”.
        ariaLabel: (kind: string) => `Trim ${trimmedMedia(kind)} start`,
        info: 'Where playback starts.',
      },
      end: {
        label: 'End',
        // Differs from the label of the start by its last word alone; the pair has to keep the
        // same pattern to be recognized as two ends of one range.
        ariaLabel: (kind: string) => `Trim ${trimmedMedia(kind)} end`,
        info: 'Where playback stops.',
      },
    },
    mediaFade: {
      fadeIn: {
        label: 'Fade in',
        // Looks the word up by kind instead of falling back to a default: `audio` gives “Audio
        // fade in” and `soundtrack` gives “Soundtrack fade in”. The seconds belong to the field's
        // value and aren't part of the label.
        ariaLabel: (kind: FadedMedia) => `${FADE_MEDIA_WORDS[kind]} fade in`,
        info: 'Seconds to fade in.',
      },
      fadeOut: {
        label: 'Fade out',
        // Uses the same table as the fade in, so both ends of a fade name the media alike.
        ariaLabel: (kind: FadedMedia) => `${FADE_MEDIA_WORDS[kind]} fade out`,
        info: 'Seconds to fade out.',
      },
      audioFadeIn: { label: 'Audio fade in', ariaLabel: 'Video audio fade in', info: 'Seconds to fade in the audio.' },
      audioFadeOut: {
        label: 'Audio fade out',
        ariaLabel: 'Video audio fade out',
        info: 'Seconds to fade out the audio.',
      },
    },
    audio: {
      previewFailed: 'Couldn’t preview the audio',
      file: 'File',
      replace: { label: 'Replace…', title: 'Replace', info: 'Use another audio file and clear the trim.' },
      rewind: { label: 'Rewind audio', info: 'Back five seconds.' },
      fastForward: { label: 'Fast-forward audio', info: 'Forward five seconds.' },
      play: 'Play audio',
      pause: 'Pause audio',
      playInfo: 'Preview.',
      volume: { label: 'Volume', ariaLabel: 'Audio volume', info: 'How loud the audio plays.' },
      loop: { label: 'Loop', ariaLabel: 'Audio loop', info: 'Play the audio again each time it ends.' },
      startOnClick: { label: 'Start audio on click', info: 'Start from a step.' },
    },
    soundtrack: {
      previewFailed: 'Couldn’t preview the soundtrack',
      title: 'Soundtrack',
      play: 'Play soundtrack',
      pause: 'Pause soundtrack',
      playInfo: 'Preview.',
      add: { label: 'Add audio files…', info: 'Add files to the end of the list.' },
      files: {
        label: 'Soundtrack files',
        info: 'The files play from top to bottom. The soundtrack turns off when no files are left.',
        rows: [inputRow('Drag audio files here', 'Add them')],
        missing: 'Missing',
        remove: {
          // Includes the file's name because every file in the list has its own button; with
          // “Remove” alone they would all sound the same. The name is inserted without quotes or
          // changes.
          label: (file: string) => `Remove ${file}`,
          info: 'Remove this file from the soundtrack. The soundtrack turns off when no files are left.',
        },
      },
      remove: { label: 'Remove soundtrack', info: 'Turn off the soundtrack. The files stay in the media folder.' },
      loop: { label: 'Loop', ariaLabel: 'Soundtrack loop', info: 'Play the soundtrack again each time it ends.' },
      volume: { label: 'Volume', ariaLabel: 'Soundtrack volume', info: 'How loud the soundtrack plays.' },
      choose: { label: 'Choose…', title: 'Choose soundtrack', info: 'Play audio files under the whole presentation.' },
    },
    mediaDock: {
      title: 'Media',
      columnInfo: 'The presentation’s media files.',
      columnRows: [
        commandRow('toggle-media', 'Show or hide'),
        inputRow(words.secondaryClickStart, 'Move below the slides'),
      ],
      belowInfo: 'Show or hide the Media list.',
      belowRows: [
        commandRow('toggle-media', 'Show or hide'),
        inputRow(words.secondaryClickStart, 'Move left of the slides'),
      ],
      filter: {
        title: 'Media filter',
        info: 'All, unused, or missing files.',
        all: 'All',
        unused: 'Unused',
        missing: 'Missing',
      },
      height: { label: 'Media height', info: 'Drag to resize.' },
      list: { label: 'Media files', info: 'The number after a file is how many slides use it.' },
      empty: {
        unused: 'Every file is used.',
        missing: 'No files are missing.',
        none: 'No media yet.',
        folder: 'This folder is empty.',
      },
      folder: {
        title: 'Media folder',
        info: 'Select to mark the slides that use it.',
        rows: [
          inputRow(renameKey, 'Rename'),
          inputRow('Drag', 'Move it'),
          commandRow('delete', 'Delete it and its files'),
        ],
      },
      file: {
        title: 'Media file',
        info: 'Select to mark the slides that use it.',
        rows: fileRows('Place it on the slide, or replace the selected image or video'),
        newObjectRows: fileRows('Place it on the slide'),
      },
      missingFile: {
        title: 'Missing media',
        info: 'VelMora can’t find this file in the presentation folder.',
        rows: [inputRow(words.secondaryClickStart, 'Locate it')],
      },
      unsupportedName: {
        title: 'Unsupported name',
        insideTitle: 'Unsupported folder name',
        // With known characters the advice names them: “?” and “#” give “remove “?” and “#” from
        // its name”. An empty list means there is no character to point at, so the sentence asks
        // for a new name instead; without this branch it would ask to remove nothing.
        file: (characters: readonly string[]) =>
          characters.length > 0
            ? `To use this file, remove ${quotedList(characters)} from its name.`
            : 'To use this file, rename it.',
        // Here the folder itself is selected, so “its name” means the folder's and the sentence
        // speaks of all the files in it. An empty list leads to the advice to rename, as for a
        // file.
        folder: (characters: readonly string[]) =>
          characters.length > 0
            ? `To use the files in this folder, remove ${quotedList(characters)} from its name.`
            : 'To use the files in this folder, rename it.',
        // Serves an item whose trouble lies in the name of a folder around it. The folder has to
        // be named, because changing the selected item's own name wouldn't help. `characters`
        // therefore belong to the folder's name and not to the item's.
        inside: (folder: string, characters: readonly string[]) =>
          characters.length > 0
            ? `To use the files in the folder “${folder}”, remove ${quotedList(characters)} from its name.`
            : `To use the files in the folder “${folder}”, rename it.`,
        rows: [inputRow(words.secondaryClickStart, words.mac ? 'Reveal in Finder' : 'Reveal in File Explorer')],
        // Adds the state after a comma, so the name is heard first: “a#b.png, unsupported name”.
        label: (name: string) => `${name}, unsupported name`,
        // Keeps the item's own name in front but says that the folder is the cause, in line with
        // `insideTitle`.
        insideLabel: (name: string) => `${name}, unsupported folder name`,
      },
      fileLabel: {
        missing: 'missing',
        // Exactly one takes the singular; every other count takes the plural, so 0 would read “on
        // 0 slides”. The separate word `unused` is there for a file that nothing uses.
        slides: (count: number) => (count === 1 ? 'on 1 slide' : `on ${count} slides`),
        soundtrack: 'in the soundtrack',
        unused: 'unused',
        // Joins the pieces in the order given, without “and”: “on 2 slides” and “in the
        // soundtrack” become “on 2 slides, in the soundtrack”. An empty list gives an empty
        // string, and a single piece stays as it is.
        parts: (parts: readonly string[]) => parts.join(', '),
      },
      rename: { info: 'Rename the file or folder.' },
    },
    webVideo: {
      insertTitle: 'Insert web video',
      replaceTitle: 'Replace web video',
      description: 'Enter a YouTube or Vimeo video URL.',
      invalid: 'That isn’t a YouTube or Vimeo video URL.',
      url: { label: 'URL', title: 'Video URL', info: 'Paste a YouTube or Vimeo video URL.' },
      cancelInfo: 'Close without changes.',
      insert: { label: 'Insert', title: 'Insert video', info: 'Put the video on the canvas.' },
      replace: { label: 'Replace', title: 'Replace', info: 'Replace the old video with this one.' },
      saving: 'VelMora is putting the video on the canvas.',
    },
    equation: {
      insertTitle: 'Insert LaTeX formula',
      title: 'Edit LaTeX formula',
      code: {
        label: 'LaTeX',
        info: 'Write the formula in LaTeX.',
        rows: [inputRow(['shift', words.return], 'New line')],
      },
      // While the formula is missing or still empty, the label is just “Preview”, so it never ends
      // in a dangling “of”. Otherwise the LaTeX source follows as it was typed.
      preview: (formula?: string) => (formula ? `Preview of ${formula}` : 'Preview'),
      cancelInfo: 'Close without changes.',
      insert: { label: 'Insert', info: 'Put the formula on the slide.' },
      update: { label: 'Update', info: 'Change the formula on the slide to this one.' },
      saving: 'VelMora is saving the formula.',
    },
    diagram: {
      insertTitle: 'Insert Mermaid diagram',
      title: 'Edit Mermaid diagram',
      code: {
        label: 'Mermaid',
        info: 'Write the diagram in Mermaid.',
        rows: [inputRow(['command', words.return], 'Insert or update')],
      },
      // A function like the formula's `preview`, so it has to be called as well, but it takes no
      // source: the label is the same for every diagram.
      preview: () => 'Preview of the diagram',
      cancelInfo: 'Close without changes.',
      insert: { label: 'Insert', info: 'Put the diagram on the slide.' },
      update: { label: 'Update', info: 'Change the diagram on the slide to this one.' },
      saving: 'VelMora is saving the diagram.',
    },
  };
}

/**
 * Turns the kind of media into the word used within a sentence, hence the lowercase. Everything
 * except `audio` becomes “video”, because the parameter is any string and the compiler doesn't
 * check the kinds. A third kind of media would need its own branch here, or it would be called a
 * video.
 */
function trimmedMedia(kind: string): string {
  return kind === 'audio' ? 'audio' : 'video';
}
