/*
 * Checks the finished sentences of the English catalogue, which is built for macOS and for the
 * other platforms while the module loads. Most checks sit in one table that pairs a text with the
 * exact wording expected of it. Its rows call the catalogue's functions while the table itself is
 * put together, so a function that throws there stops the file from loading instead of failing a
 * single row. The remaining tests compare the two platforms' menus, hold the list of commands
 * against the key table, and match access keys with their labels.
 */
import { expect, test } from 'vitest';
import { COMMAND_KEYS } from '../commands/command-keys.ts';
import { englishText } from './english.ts';

/**
 * Needed where the wording differs by platform: the same call gives “Reset Font Size” from this
 * catalogue and “Reset font size” from the other one.
 */
const mac = englishText('macos');
/**
 * Rows whose wording isn't about macOS read from this catalogue. It stands for a platform that
 * isn't macOS, so menu texts taken from it are expected in sentence case.
 */
const other = englishText('other');

/** Sentences that are put together: a row for each way of doing it that could go wrong. */
test.each([
  [other.appWindow.versionTag('3.2'), ' (v3.2)'],
  [
    other.movie.tooLong(5400),
    'A movie can’t run longer than 1 hour and 30 minutes. Shorten the delays, or export fewer slides.',
  ],
  [
    other.movie.tooLong(7200),
    'A movie can’t run longer than 2 hours and 0 minutes. Shorten the delays, or export fewer slides.',
  ],
  [other.ai.meshy.failed(), 'Meshy refused the request.'],
  [other.ai.meshy.failed(402, 'No credits.'), 'Meshy refused the request (402): No credits.'],
  [
    other.ai.google.unsupportedImage('IMAGE/heic'),
    'Google Gemini sent back an image in a format VelMora can’t use (HEIC). Try again.',
  ],
  [other.themeMessages.inVersion('A', [2, 5, 9]), 'The theme “A” can’t be deleted. Versions 2, 5, and 9 use it.'],
  [other.themeMessages.inVersion('A', [1, 2, 3, 4]), 'The theme “A” can’t be deleted. 4 saved versions use it.'],
  [
    other.mediaFiles.inUse({ slides: 2, soundtrack: true, folder: null, files: 1, file: 'a.mp3' }),
    'a.mp3 is used on 2 slides and in the soundtrack.',
  ],
  [
    other.mediaFiles.inUse({ slides: 1, soundtrack: false, folder: 'Photos', files: 3, file: 'a.png' }),
    '3 files in Photos are used on 1 slide.',
  ],
  [
    other.mediaFiles.inUse({ slides: 0, soundtrack: false, versions: 2, folder: null, files: 1, file: 'a.png' }),
    'a.png is used in 2 saved versions.',
  ],
  [
    other.mediaFiles.stepRetired('redo', 'taken', 'a.png'),
    'This step can no longer be redone because the name “a.png” is already taken in the media folder.',
  ],
  [
    other.mediaFiles.stepRetired('undo', 'failed', 'the disk is full', null),
    'The disk is full. This step can no longer be undone. Earlier steps still can.',
  ],
  [
    other.presentationRuntime.rescale.sizeQuestion({ width: 1920, height: 1080 }),
    'Change the slide size to 1920\u00A0×\u00A01080?',
  ],
  [
    other.themeMessages.filesMissing('a.png', 0, true, ['Title', 'Closing']),
    'VelMora can’t export the theme because “a.png” is missing from the theme’s folder. Put the file back, or stop using it in the master and the layouts “Title” and “Closing”, then export.',
  ],
  [
    other.export.accessibility.hardToRead([1, 2, 3, 4, 5, 6, 7, 8, 9, 10]),
    'On slides 1, 2, 3, 4, 5, 6, 7, 8, and 2 more, text is hard to read against its background.',
  ],
  [
    other.videoImport.limitations([], [3], []),
    'On slide 3, only the first YouTube video can start by itself. Click Play to start the others.',
  ],
  [
    other.publishTheme.example(5, 2),
    'This presentation becomes the theme’s example: 5 slides, 2 of them skipped, and the images and 3D models on them. Notes and comments stay private.',
  ],
  [other.themesWindow.rating(4, 1234), '★ 4.0 (1,234)'],
  [mac.layouts.reset.property('Font size'), 'Reset Font Size'],
  [other.layouts.reset.property('Font size'), 'Reset font size'],
  [other.objectLibrary.shape.add('Ellipse'), 'Add an ellipse where you click or drag on the canvas.'],
  [other.chartData.cell('', 2, 'Q1', 1), 'Series 2 Q1'],
  [other.chartData.cell('Sales', 1, '', 3), 'Sales category 3'],
  [
    other.app.stopPlaceholder.detail('image', { name: 'Photo', slides: 3, kept: ['image'] }),
    '3 slides fill “Photo”. Each still has its image. The layout’s box doesn’t show on those slides.',
  ],
  [other.app.mediaMenu.usedOnSlide('skipped', 4, 'Big Intro'), 'Skipped slide 4 – Big Intro'],
  [other.canvas.morePeople(2, ['Ann', 'Bo'], 3), '+2 Ann, Bo, and 3 more'],
  [other.canvas.readout.position(12, 7.25), 'X 12  Y 7.3'],
  [
    other.slideList.thumbnail('skipped', 5, 'Intro', ['comments'], true, true),
    'Skipped slide 5, can’t be shown, with comments, uses the selected media',
  ],
  [other.find.replaced(3, 1), 'Replaced 3 matches and skipped 1 locked match'],
  [other.versionHistory.deleteQuestion([3]), 'Delete version 3?'],
  [other.versionHistory.deleteQuestion([]), 'Delete 0 versions?'],
  [
    other.notices.textEdit.refused(false, 'chart'),
    'Couldn’t start editing the text. Change the chart’s data in the inspector.',
  ],
  [other.historySteps.changeProperty('fill mode'), 'Change Fill Mode'],
  [other.historySteps.insert('constructor'), 'Insert Object'],
  [other.writing.corrected(1200, 2), 'Proofreading made 1,200 corrections and left 2 paragraphs as they were.'],
  [other.writing.corrected(0, 1), 'Proofreading left 1 paragraph as it was.'],
  [
    other.animation.refusals.memberKeyedBefore('Font size', 'Title', null, 'Box'),
    'This change wouldn’t show here because the font size of “Title” has an initial value. Unlock “Box”, then select “Before the first step” and “Title” to change it.',
  ],
  [
    other.agent.textOverflow.overflowing(2, 'a', ['b', 'c']),
    'Slide 2: the words of "a" run past its frame and overlap the words of "b" and "c".',
  ],
  [other.menus.lookUp('Some Words', true), 'Look up “Some Words…”'],
  [other.keys.standard.undoNamed('Change Fill Mode'), 'Undo change fill mode'],
  [mac.failure.unexpected, 'Something went wrong. The details are in “View › Toggle Developer Tools”.'],
])('%s', (sentence, expected) => {
  // The comparison is exact, so punctuation and spacing count as wording: curly quotes, the
  // no-break spaces around × in the slide size, and the two spaces between the X and Y readouts.
  // The `%s` in the test's name prints the first value of the row, so a failing row is found by
  // the sentence it produced.
  expect(sentence).toBe(expected);
});

// Covers what the table can't show in one row: the same entry read from both catalogues side by
// side.
test('menus read as on each platform', () => {
  expect(mac.commands['find-replace'].menu).toBe('Find and Replace…');
  expect(other.commands['find-replace'].menu).toBe('Find and replace…');
  // Here the words themselves differ, not just their capitals, and the macOS text carries the name
  // of the application.
  expect([mac.keys.standard.quit, other.keys.standard.quit]).toEqual(['Quit VelMora', 'Exit']);
  // Arrays are compared in order, so a command has to be added at the same place in the texts as
  // in `COMMAND_KEYS`. A missing, extra or moved command fails here.
  expect(Object.keys(other.commands)).toEqual(Object.keys(COMMAND_KEYS));
});

test('every access key is a letter of its label', () => {
  // The search is case-sensitive: for a label “Edit”, the letter “E” is found and “e” is not. The
  // label goes into the failure message, which shows the pair at fault.
  for (const [label, letter] of other.menus.accessKeys) expect(label).toContain(letter);
});
