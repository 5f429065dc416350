/** The inspector for media, charts and tables. */
import { inputRow, commandRow } from '../../entry-shapes.ts';
import { labelInSentence } from '../../phrases.ts';

/**
 * Supplies the English text for web videos, charts, tables and the image or video in a frame as
 * one nested object. Wording that differs between images and videos is handled in two ways: some
 * entries hold an image and a video variant for the caller to index, while others are functions
 * that take the kind and choose. The remaining functions insert a number, a scheme or an editor
 * name into a sentence. It takes no arguments and keeps no state, so the result is the same on
 * each call.
 */
export function inspectorMediaText() {
  return {
    webVideo: {
      title: 'Video',
      replace: { label: 'Replace…', title: 'Replace', info: 'Put another video in this frame.' },
      playback: 'Playback',
      startOnClick: { info: 'Start from a step.' },
    },
    startCue: { label: 'Add play step', info: 'Add a step that starts it on a click.' },
    chart: {
      label: 'Chart',
      info: 'The chart’s type and data.',
      chartType: {
        info: 'Draw the table as columns, bars, lines, stacked areas, a pie, or a counter.',
        column: 'Columns',
        stackedColumn: 'Stacked columns',
        bar: 'Bars',
        stackedBar: 'Stacked bars',
        line: 'Lines',
        stackedArea: 'Stacked areas',
        pie: 'Pie',
        donut: 'Donut',
        counter: 'Counter',
      },
      valueLabels: {
        label: 'Value labels',
        info: 'Show values on the chart.',
      },
      legend: { label: 'Legend', info: 'Show what each color stands for.' },
      seriesColors: {
        title: 'Series colors',
        info: 'The color of each series’ columns, bars, lines, or areas. “Default” uses the theme’s colors.',
        // Stands in for a series without a name of its own. The number is printed as passed, with
        // no shift: an index of 0 would read “Series 0”, so a caller that counts from zero has to
        // add one to start at “Series 1”.
        unnamed: (number: number) => `Series ${number}`,
      },
      categoryColors: {
        title: 'Category colors',
        info: 'The color of each category’s slice. “Default” uses the theme’s colors.',
        // Follows the same rule as the unnamed series: the caller supplies the number to show, and
        // 2 gives “Category 2”. The word differs because these colors belong to slices, one per
        // category, while the others belong to whole series.
        unnamed: (number: number) => `Category ${number}`,
      },
      progress: { label: 'Progress', info: 'How far the chart has grown.' },
      delivery: {
        label: 'Delivery',
        info: 'How the columns, bars, lines, areas, or slices grow.',
        rows: [inputRow('All at once', 'All grow together'), inputRow('By element', 'Each grows in turn')],
        allAtOnce: 'All at once',
        byElement: 'By element',
        spread: {
          label: 'Spread',
          info: 'How many elements grow at once. The higher the spread, the more slowly each one grows.',
        },
      },
      italicInfo: 'Make the chart’s text italic.',
      sizeInfo: 'Label size.',
      counterColorInfo: 'Color of the counter.',
      digits: {
        label: 'Digits',
        info: 'How the digits change.',
        rows: [inputRow('Change', 'Swaps each digit in place'), inputRow('Roll', 'Rolls like an odometer')],
        change: 'Change',
        roll: 'Roll',
      },
      leadingZeros: { label: 'Leading zeros', info: 'Opacity of unused leading digits.' },
      counterAlignInfo: 'Where the number sits in its box.',
    },
    table: {
      rows: {
        label: 'Rows',
        info: 'Number of rows.',
        add: { label: 'Add row', info: 'Add a row at the bottom.' },
        remove: { label: 'Remove last row', info: 'Remove the bottom row and its text.' },
      },
      columns: {
        label: 'Columns',
        info: 'Number of columns.',
        add: { label: 'Add column', info: 'Add a column at the right.' },
        remove: { label: 'Remove last column', info: 'Remove the rightmost column and its text.' },
      },
      headers: {
        label: 'Headers',
        headerRow: { label: 'Header row', info: 'Style the first row as headers.' },
        headerColumn: { label: 'Header column', info: 'Style the first column as headers.' },
        alternatingRows: { label: 'Alternating rows', info: 'Shade every other row.' },
      },
      gridlines: {
        label: 'Gridlines',
        info: 'All, horizontal, or no gridlines.',
        none: 'No gridlines',
        horizontal: 'Horizontal gridlines',
        all: 'All gridlines',
      },
    },
    media: {
      playback: {
        volume: { label: 'Volume', ariaLabel: 'Video volume', info: 'How loud the video plays.' },
        loop: { label: 'Loop', ariaLabel: 'Video loop', info: 'Play the video again each time it ends.' },
        startOnClick: { label: 'Start video on click', info: 'Start from its play button or a step.' },
      },
      crop: {
        label: 'Crop',
        info: { image: 'Show only part of the image.', video: 'Show only part of the video.' },
        rows: {
          image: [inputRow('Double-click the image', 'Crop it too')],
          video: [inputRow('Double-click the video', 'Crop it too')],
        },
      },
      fit: {
        label: 'Scale mode',
        info: { image: 'How the image scales to the frame.', video: 'How the video scales to the frame.' },
        rows: {
          image: [inputRow('Fill', 'Fills the frame and crops the rest'), inputRow('Fit', 'Shows the whole image')],
          video: [inputRow('Fill', 'Fills the frame and crops the rest'), inputRow('Fit', 'Shows the whole video')],
        },
        fill: 'Fill',
        fit: 'Fit',
      },
      cropHint: { image: 'Drag inside the crop to move the image.', video: 'Drag inside the crop to move the video.' },
      cropActions: {
        reset: {
          label: 'Reset',
          info: 'Return the scale to 1× and center the image or video.',
          unavailable: 'The image or video is already at 1× and centered.',
        },
        cancel: { info: 'Leave the crop as it was.' },
        done: { info: 'Use this crop.' },
      },
      generatedImage: 'Generated image',
      image: 'Image',
      video: 'Video',
      replace: {
        label: 'Replace…',
        title: 'Replace',
        // The kind is what the frame holds now, not what will replace it, because the text warns
        // about settings that will be lost. Only the exact string “video” selects the first text;
        // everything else, including the capitalized label “Video”, gets the image text. A video
        // loses trim, poster and poster frame along with its alt text; an image loses its alt
        // text, and its image-only settings too if a video takes its place.
        info: (kind: string) =>
          kind === 'video'
            ? 'Put another image or video in the frame and clear its alt text, trim, poster, and poster frame.'
            : 'Put another image or video in the frame and clear its alt text. If you choose a video, VelMora removes the settings only an image has, such as its mask.',
      },
      choose: {
        label: 'Choose…',
        title: 'Choose',
        info: 'Put an image or video in the frame.',
        rows: [commandRow('paste', 'Paste an image')],
      },
      fillChart: 'Fill the box with a chart of sample numbers.',
      fillTable: 'Fill the box with a table of empty cells.',
      remove: {
        label: { image: 'Remove image', video: 'Remove video' },
        // Uses the same exact test as replace.info, so an unknown kind is described as an image.
        // The two texts differ in what they promise to keep: the image text lists animation as
        // well as size and effects, and the video text leaves animation out. The label beside it
        // is an object indexed by kind, so it has no such fallback for other strings.
        info: (kind: string) =>
          kind === 'video'
            ? 'Empty the frame. Its size and effects stay.'
            : 'Empty the frame. Its size, effects, and animation stay.',
      },
      artwork: {
        label: 'Artwork per scheme',
        info: 'The file for each color scheme.',
        choose: 'Choose…',
        // The scheme name lands in the middle of a sentence, so it goes through labelInSentence
        // instead of being inserted as a standalone label. The words “the” and “scheme” are
        // already supplied here; pass only the name, or “scheme” appears twice.
        chooseFor: (scheme: string) => `Choose artwork for the ${labelInSentence(scheme)} scheme`,
      },
      code: {
        info: 'Edit the picture’s code.',
        edit: 'Edit…',
        outOfDate: {
          latex: 'The picture doesn’t match its code.',
          mermaid: 'The picture doesn’t match its code or the theme’s body font.',
        },
        noPicture: 'The code has no picture yet.',
        renderInfo: 'Make a new picture from the code.',
      },
      drawingColor: { label: 'Color', info: 'Color of the whole image.', original: 'Original' },
      mask: {
        label: 'Mask',
        info: 'The shape the image is clipped to.',
        none: 'None',
        ellipse: 'Ellipse',
        triangle: 'Triangle',
        diamond: 'Diamond',
        hexagon: 'Hexagon',
        drawn: 'Drawn',
      },
      altText: 'Alt text',
      decorative: {
        label: 'Mark as decorative',
        info: 'Screen readers skip it.',
        altReason: 'Turn off “Mark as decorative” to describe it.',
      },
      editIn: {
        // The editor's name is inserted unchanged, without labelInSentence, because a program's
        // name keeps its own capitals: “Photo Tool” gives “Edit in Photo Tool”. When there is no
        // particular editor to name, editInImageEditor below has a fixed label.
        label: (editor: string) => `Edit in ${editor}`,
        // Give this the same name as the label, since the two describe one command. The sentence
        // adds its own full stop right after the name.
        info: (editor: string) => `The image updates each time you save it in ${editor}.`,
      },
      editInImageEditor: { label: 'Edit in image editor…', info: 'Open the image in an image editor you pick.' },
      revealInMedia: { info: 'Open Media with the file selected.' },
    },
  };
}
