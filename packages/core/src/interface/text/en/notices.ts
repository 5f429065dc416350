/** Notices after a command or a drag, the names of fields, and the progress of exports. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import { objectNameList } from '../phrases.ts';
import { listingWords, otherFiles } from './phrases.ts';

/**
 * Keyed by the kind of field. The same object is handed out as fields.names on each call of
 * noticesText, so a change to it at run time would show up in all the texts already built.
 */
export const FIELD_NAMES = {
  'slide-number': 'Slide number',
  'slide-count': 'Slide count',
  'section-number': 'Section number',
  'section-name': 'Section name',
  date: 'Date',
  footer: 'Footer',
};

/**
 * Takes no platform words, so these texts are the same on each platform. Apart from FIELD_NAMES,
 * the object is built anew on each call.
 */
export function noticesText() {
  return {
    notices: {
      dismiss: { label: 'Dismiss notice', info: 'Close.' },
      allSaved: 'All changes are saved.',
      // The reason follows a full stop, so it must be a whole sentence with its own punctuation.
      saveFailed: (reason: string) => `Couldn’t save the presentation. ${reason}`,
      videoFrameUnread: 'Couldn’t read the video’s first frame',
      webVideoLost: {
        slide: 'Couldn’t insert the video. The slide is no longer in the presentation.',
        video: 'Couldn’t replace the video. It’s no longer in the presentation.',
        locked: 'The video is locked. Unlock it to replace it.',
      },
      // True when an existing video was to be exchanged, false when a new one was to be added.
      webVideoNotSaved: (replacing: boolean) =>
        replacing ? 'Couldn’t replace the video. Try again.' : 'Couldn’t insert the video. Try again.',
      chartAnimated: 'Remove the chart’s animation before converting it to objects.',
      // The object's name opens the sentence, so it must arrive in a form that can stand at the
      // beginning.
      videoUnplayable: (object: string) => `${object} plays without its picture. Use an H.264 MP4 instead.`,
      // For exactly one object, with “is” and “it”. Two or more belong to picturesFileMissing,
      // whose verb is always plural.
      pictureFileMissing: (object: string) => `${object} is missing its picture. Select it, then choose “Render”.`,
      // These three name two or more objects; a single one has a sentence of its own.
      picturesFileMissing: (names: readonly string[]) =>
        `${objectNameList(names, listingWords)} are missing their pictures. Select them, then choose “Render”.`,
      // The pictures exist but no longer match, which sets this apart from picturesNotRendered,
      // where there are none yet. The remedy is the same.
      picturesOutOfDate: (names: readonly string[]) =>
        `${objectNameList(names, listingWords)} have out-of-date pictures. Select them, then choose “Render”.`,
      picturesNotRendered: (names: readonly string[]) =>
        `${objectNameList(names, listingWords)} have no pictures yet. Select them, then choose “Render”.`,
      // Names one file and counts the rest, so others is the number missing besides that file:
      // three missing files mean 2 here. The verb is plural, so at least one other file is
      // expected.
      filesMissing: (file: string, others: number) => `“${file}” and ${otherFiles(others)} are missing.`,
      // The count is printed as it is for anything but 1. Zero would read “0 slides can’t be
      // read”, so this is meant for a count of at least 1.
      slidesUnreadable: (count: number) =>
        count === 1
          ? 'A slide can’t be read. It’s kept in the file but isn’t shown. To see why, choose “Presentation” in the inspector.'
          : `${count} slides can’t be read. They’re kept in the file but aren’t shown. To see why, choose “Presentation” in the inspector.`,
      // Joins notices with a single space and adds no punctuation, so each one needs its own full
      // stop. An empty list gives an empty string.
      sentences: (sentences: readonly string[]) => sentences.join(' '),
      flipAnimated: 'Remove the animation that moves, turns, or reshapes these objects before flipping them.',
      flipLocked: 'Unlock the objects in the group before flipping it.',
      slideOrThemeChanged: 'The slide or theme changed. Try again.',
      lockedCut: 'Locked objects can’t be cut. Unlock them first.',
      slideSizeQuestionStale: 'The presentation changed while the question was open. Choose the size again.',
      textNotMeasured: 'Couldn’t fit the box to its text.',
      textFontLoading: 'VelMora is still loading the theme’s fonts. Try again in a moment.',
      columnsKeepWidth: 'Couldn’t fit the box’s width to its text because the text is in columns.',
      copyAnimationSelection: 'Select one animated object to copy its animation.',
      copyAnimationFirst: 'Copy an animation first.',
      // The figure is shown as text so that people recognize what they pasted. For example,
      // “1.234” taken as a decimal can be typed again as 1234 if thousands were meant.
      mayBeThousands: (figure: string) =>
        `“${figure}” was pasted as a number with decimals. If it’s in the thousands, type it without that mark.`,
      fileReplaced: 'Replaced the file that was there.',
      // One object is called “this object” without a number; any other count is printed and takes
      // the plural.
      objectsLocked: (count: number) =>
        count === 1
          ? 'This object is locked, so it can’t be changed.'
          : `${count} objects are locked, so they can’t be changed.`,
      slidesSkipped: (count: number) =>
        count === 1
          ? 'This slide is skipped when you present or export.'
          : `${count} slides are skipped when you present or export.`,
      picturesNotPasted: 'Pictures among these words weren’t pasted. Copy a picture by itself to paste it.',
      // Covers four cases from two flags. With a style but no color, the color isn't mentioned;
      // without a style, the sentence always says where the color comes from.
      defaultTextStyle: (hasStyle: boolean, hasColor: boolean) => {
        // Returns in both cases, so the sentences below apply only when there is no text style.
        if (hasStyle)
          return hasColor
            ? 'New text boxes use the selected text box’s text style and color.'
            : 'New text boxes use the selected text box’s text style.';
        // Says outright that no style is used, so that taking over just a color isn't mistaken for
        // taking over the style as well.
        return hasColor
          ? 'New text boxes use no text style and the selected text box’s color.'
          : 'New text boxes use no text style and the default color.';
      },
      tableTrackUnavailable: 'Couldn’t change that row or column because it’s no longer in the table.',
      outlineTextGone:
        'The text you were editing is no longer in the presentation. Your last changes to it weren’t applied.',
      copyStyleSelection: 'Select an object to copy its style.',
      copyStyleFirst: 'Copy a style first.',
      fileNotInMedia: 'This object’s file isn’t in the Media list.',
      gestureGeometryChanged: 'The object changed during the drag. Try again.',
      selectionGeometryChanged: 'Couldn’t make the change because the selected object changed first. Try again.',
      slideGeometryChanged: 'Couldn’t make the change because the slide changed first. Try again.',
      chooseEffectFirst: 'Choose an Enter, Emphasis, or Exit effect first.',
      commandStale: 'The presentation changed before the command could finish. Try again.',
      mediaNotCopied: 'Couldn’t copy a media file from the other presentation',
      webVideoPastedWithoutPoster:
        'Couldn’t copy a web video’s poster. That video shows its preview image from YouTube or Vimeo, or a play icon if that image can’t load.',
      // The command's label is passed in and quoted, so it should be the same wording that the
      // menu shows.
      slidesIntoTheme: (command: string) =>
        `Slides can’t be pasted into the theme. To make a layout of a slide, go back to it and choose “${command}”.`,
      layoutStale: 'The presentation changed while the layout was being saved. Try again.',
      layoutSaved: (layout: string) => `Saved the layout “${layout}”.`,
      // Separate from layoutSaved because the animation is lost, which people would otherwise
      // notice only later.
      layoutSavedWithoutAnimation: (layout: string) => `Saved the layout “${layout}” without the slide’s animation.`,
      textEdit: {
        // For a failure without a known reason; refused below has the same two openings but goes
        // on to explain.
        failed: (newTextBox: boolean) =>
          newTextBox ? 'Couldn’t start typing in the new text box.' : 'Couldn’t start editing the text.',
        // For an existing text box and “deselected”, the result is “Couldn’t start editing the
        // text because the object is no longer selected.”
        refused: (newTextBox: boolean, why: string) => {
          // Left without a full stop because a chart continues with a new sentence and the other
          // reasons with “because”.
          const start = newTextBox ? 'Couldn’t start typing in the new text box' : 'Couldn’t start editing the text';
          // Returns early because a chart gets a direction to the inspector rather than a reason.
          // In the table's fallback it would be called unavailable.
          if (why === 'chart') return `${start}. Change the chart’s data in the inspector.`;
          // Any other reason without an entry reads as the object no longer being available, so a
          // new reason needs its own entry to be told apart.
          const reason =
            ownEntry(
              { 'presentation-changed': 'the presentation changed', deselected: 'the object is no longer selected' },
              why,
            ) ?? 'the object is no longer available';
          return `${start} because ${reason}.`;
        },
      },
    },
    fields: { names: FIELD_NAMES, info: 'Updates with the presentation.' },
    keptMarkdown: {
      title: 'Markdown kept as written',
      info: 'VelMora doesn’t support this Markdown. It shows as written.',
      link: {
        title: 'Link kept as written',
        info: 'The link and its address stand in different places of the text. The slide shows the link alone.',
      },
      comment: { title: 'Markdown comment', info: 'A note in the text that shows only while you edit.' },
    },
    output: {
      exportingPdf: 'Exporting PDF…',
      exportingPngs: 'Exporting PNGs…',
      exportingPowerPoint: 'Exporting PowerPoint…',
      progress: 'Export progress',
      cancelInfo: 'Stop the export without saving.',
    },
  };
}
