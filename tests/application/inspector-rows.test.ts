/** Every row of the inspector that takes something typed, on one object of each kind, down to the files and back. */
import { mkdtemp, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { copyGalleryInSpace } from './gallery-in-space.ts';
import { startApplication } from './start-application.ts';

const PATIENTLY = { timeout: 30_000 };

/** What is typed, and what the object's record then holds under a key. `words` are those of `slides.md`. */
type Rows = Readonly<Record<string, readonly [typed: string, key: string, value: unknown]>>;

/**
 * Tabs take these entries over by spreading, which keeps each entry the same array. The test goes
 * by that identity to type a shared entry only once, so a kind that expects another result needs
 * an entry of its own, as the table has for `W` and `H`.
 */
const PLACE: Rows = {
  X: ['200', 'frame.x', 200],
  Y: ['210', 'frame.y', 210],
  W: ['300', 'frame.width', 300],
  H: ['310', 'frame.height', 310],
};
/**
 * Typed in percent of the object's size and kept as a fraction: 40 becomes 0.4.
 */
const ANCHOR: Rows = {
  'Anchor X': ['40', 'anchor-point.x', 0.4],
  'Anchor Y': ['30', 'anchor-point.y', 0.3],
};
/**
 * The rotation is kept as typed, while the scales are percentages: 90 becomes 0.9.
 */
const TURN: Rows = {
  ...ANCHOR,
  Rotation: ['15', 'rotation', 15],
  'Scale X': ['90', 'scale.x', 0.9],
  'Scale Y': ['80', 'scale.y', 0.8],
};
/**
 * Here a rotation has three axes under one key, unlike the single number in `TURN`.
 */
const IN_SPACE: Rows = {
  X: ['900', 'position.x', 900],
  Y: ['500', 'position.y', 500],
  Z: ['50', 'position.z', 50],
  'Rotation X': ['10', 'rotation.x', 10],
  'Rotation Y': ['20', 'rotation.y', 20],
  'Rotation Z': ['30', 'rotation.z', 30],
};
/**
 * In space a scale is typed as a factor and not in percent: 2 stays 2, where `TURN` makes 0.9 of
 * 90.
 */
const SPACE_SCALE: Rows = {
  'Scale X': ['2', 'scale.x', 2],
  'Scale Y': ['3', 'scale.y', 3],
  'Scale Z': ['4', 'scale.z', 4],
};
const TILT: Rows = { 'Tilt X': ['5', 'tilt.x', 5], 'Tilt Y': ['6', 'tilt.y', 6] };
/**
 * A line of this kind has no frame. Its four rows write the coordinates of its two ends.
 */
const ENDS: Rows = {
  X1: ['100', 'start.x', 100],
  Y1: ['710', 'start.y', 710],
  X2: ['800', 'end.x', 800],
  Y2: ['720', 'end.y', 720],
};
/**
 * The opacity has decimals to show that a percentage isn't rounded to a whole number: 33.333
 * becomes 0.33333.
 */
const LOOK: Rows = { 'Opacity %': ['33.333', 'opacity', 0.33333], Blur: ['3', 'blur', 3] };
/**
 * Only the progress is a percentage, 60 becoming 0.6. Angle and feather are kept as typed.
 */
const WIPE: Rows = {
  Wipe: ['60', 'wipe.progress', 0.6],
  'Wipe angle': ['45', 'wipe.angle', 45],
  'Wipe feather': ['8', 'wipe.feather', 8],
};
/**
 * Percentages of the line's length, kept as fractions. The trims of videos and sounds have entries
 * of their own, which are kept as typed.
 */
const TRIM: Rows = { 'Trim start': ['10', 'trim.start', 0.1], 'Trim end': ['70', 'trim.end', 0.7] };
const ALT: Rows = { 'Alt text': ['A picture', 'alt', 'A picture'] };
const CORNERS: Rows = { 'Corner radius': ['12', 'corner-radius', 12] };
const WORDS: Rows = {
  'Font size': ['30', 'font-size', 30],
  'Line height': ['1.5', 'line-height', 1.5],
  Tracking: ['0.1', 'tracking', 0.1],
  'Paragraph spacing': ['9', 'paragraph-spacing', 9],
  'Text inset': ['7', 'inset', 7],
  'Top padding': ['5', 'padding-top', 5],
  'Bottom padding': ['6', 'padding-bottom', 6],
};

/** By slide and object, then by tab: all rows that take something typed. */
const KINDS: Readonly<Record<string, Readonly<Record<string, Rows>>>> = {
  'shapes rectangle': { style: { ...CORNERS, ...LOOK, ...WIPE, ...ALT }, text: WORDS, arrange: { ...PLACE, ...TURN } },
  'texts lists': {
    style: { ...LOOK, ...WIPE, ...ALT },
    text: { ...WORDS, 'List indent': ['20', 'list-indent', 20], Columns: ['2', 'column-count', 2] },
    arrange: { ...PLACE, ...TURN },
  },
  'motions random': {
    animate: {
      'Enter progress %': ['60', 'enter.progress', 0.6],
      'Offset X': ['1.5', 'enter.from.offset.x', 1.5],
      'Offset Y': ['-2', 'enter.from.offset.y', -2],
      'Start scale': ['2', 'enter.from.scale', 2],
      'Start rotation': ['45', 'enter.from.rotation', 45],
      'Start blur': ['0.2', 'enter.from.blur', 0.2],
      'Start opacity': ['30', 'enter.from.opacity', 0.3],
      'Start wipe': ['50', 'enter.from.wipe', 0.5],
      Fade: ['40', 'enter.fade', 0.4],
      Seed: ['9', 'enter.seed', 9],
      Spread: ['4', 'enter.spread', 4],
      Pause: ['2', 'enter.pause', 2],
    },
  },
  'tables plain': {
    style: {
      Rows: ['4', 'words', expect.stringMatching(/(\n\|.*){4}/)],
      Columns: ['4', 'words', expect.stringMatching(/^(\|[^|\n]*){4}\|\n/)],
      'Cell inset': ['7', 'inset', 7],
      'Stroke weight': ['3', 'stroke-weight', 3],
      ...LOOK,
      ...WIPE,
      ...ALT,
    },
    text: { 'Font size': WORDS['Font size']! },
    arrange: {
      ...PLACE,
      ...TURN,
      W: ['300', 'column-widths', [100, 66.666667, 66.666667, 66.666667]],
      H: ['310', 'min-row-heights', expect.any(Array)],
    },
  },
  'charts counter': {
    style: {
      Number: ['7', 'words', expect.stringContaining('| 7 |')],
      Progress: ['50', 'progress', 0.5],
      'Font size': WORDS['Font size']!,
      Tracking: WORDS['Tracking']!,
      ...LOOK,
      ...ALT,
    },
    arrange: { ...PLACE, ...TURN },
  },
  'lines dashed': {
    style: { 'Line weight': ['3', 'stroke-weight', 3], ...TRIM, ...LOOK },
    arrange: ENDS,
  },
  'lines path': {
    style: {
      'Angle °': ['60', 'stroke.angle', 60],
      'Stop 1 position %': ['20', 'stroke.stops.0.position', 0.2],
      'Stroke weight': ['3', 'stroke-weight', 3],
      ...TRIM,
      ...LOOK,
      ...WIPE,
      ...ALT,
    },
    arrange: { ...PLACE, ...TURN },
  },
  'lines icon': {
    style: { 'Stroke weight': ['1.5', 'stroke-weight', 1.5], ...LOOK, ...WIPE, ...ALT },
    arrange: { ...PLACE, ...TURN },
  },
  'pictures plain': {
    style: { ...CORNERS, ...LOOK, ...WIPE },
    media: {
      'Exposure %': ['20', 'exposure', 0.2],
      'Contrast %': ['-10', 'contrast', -0.1],
      'Saturation %': ['30', 'saturation', 0.3],
      'Temperature %': ['5', 'temperature', 0.05],
      'Grayscale %': ['40', 'grayscale', 0.4],
      ...ALT,
    },
    arrange: { ...PLACE, ...TURN },
  },
  'pictures video': {
    style: { ...CORNERS, ...LOOK, ...WIPE },
    media: {
      'Trim video start': ['0.5', 'media-trim.start', 0.5],
      'Trim video end': ['1.5', 'media-trim.end', 1.5],
      'Video volume': ['50', 'volume', 0.5],
      'Video audio fade in': ['0.4', 'audio-fade-in', 0.4],
      'Video audio fade out': ['0.3', 'audio-fade-out', 0.3],
      'Grayscale %': ['50', 'grayscale', 0.5],
    },
    arrange: { ...PLACE, ...TURN },
  },
  'pictures sound': {
    audio: {
      'Trim audio start': ['0.2', 'media-trim.start', 0.2],
      'Trim audio end': ['0.8', 'media-trim.end', 0.8],
      'Audio volume': ['50', 'volume', 0.5],
      'Audio fade in': ['0.1', 'fade-in', 0.1],
      'Audio fade out': ['0.2', 'fade-out', 0.2],
    },
    arrange: { X: PLACE['X']!, Y: PLACE['Y']! },
  },
  'pictures web': { style: {}, 'web-video': {}, arrange: PLACE },
  'groups half': {
    style: { ...LOOK, ...WIPE },
    // Its place and size are those of its members.
    arrange: {
      X: ['200', 'members.0.frame.x', 200],
      Y: ['210', 'members.0.frame.y', 210],
      W: ['300', 'members.0.frame.width', expect.closeTo(197.8, 1)],
      H: ['310', 'members.0.frame.height', expect.closeTo(218.82, 1)],
      ...ANCHOR,
      Rotation: TURN['Rotation']!,
      ...TILT,
    },
  },
  'skipped robot': { style: { 'Opacity %': LOOK['Opacity %']!, ...ALT }, arrange: { ...IN_SPACE, ...SPACE_SCALE } },
  'skipped catcher': {
    style: { 'Opacity %': LOOK['Opacity %']! },
    arrange: { ...IN_SPACE, Width: ['700', 'width', 700], Height: ['500', 'height', 500] },
  },
  'skipped ground': {
    style: { 'Opacity %': LOOK['Opacity %']!, Reflection: ['20', 'reflection', 0.2] },
    arrange: { Y: ['910', 'position.y', 910] },
  },
  'skipped sun': {
    light: {
      Intensity: ['30', 'intensity', 30],
      'Light radius': ['4', 'light-radius', 4],
      'Cone angle': ['80', 'cone-angle', 80],
      'Falloff angle': ['70', 'falloff-angle', 70],
      ...IN_SPACE,
    },
  },
  'skipped camera': {
    camera: { 'Focal length': ['35', 'focal-length', 35], 'Lens shift': ['10', 'lens-shift', 10], ...IN_SPACE },
  },
};

/**
 * Only what the lookup needs. An object that isn't among the slide's own `objects` may have its
 * record in `overrides`, under its id.
 */
interface Slide {
  readonly objects: readonly { readonly id: string; readonly parent?: string }[];
  readonly overrides?: Readonly<Record<string, object>>;
}

// First everything is typed, kind by kind, and remembered in `written`. Only then are the files
// compared with it, and at last all of it is undone. An entry's value therefore has to outlast
// whatever is typed after it on the same object.
test('every row writes what is typed into it, and undoing all gives the first files back', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-rows-'));
  const folder = join(place, 'Talk');
  await copyGalleryInSpace(folder);
  const application = await startApplication({ opens: folder });
  // The application is stopped before its folder is removed, as it works on the files in there.
  onTestFinished(async () => {
    await application.stop();
    await rm(place, { recursive: true });
  });
  const window = application.windows()[0]!;
  const read = (script: string) => window.window.page.runScript(script);
  const files = () =>
    Promise.all(['presentation.velc', 'slides.md'].map((name) => readFile(join(folder, name), 'utf8')));
  const before = await files();
  // Clicking begins only when the layers of the first slide are listed.
  await expect.poll(() => read(`document.querySelectorAll('.scene-layer').length`), PATIENTLY).toBeGreaterThan(3);

  /** A field with nothing to type into, such as that of a menu, has no name. */
  const fields = `[...document.querySelectorAll('.scene-inspector-body :is(input[type=text], textarea):enabled')]
    .filter((field) => field.ariaLabel && field.checkVisibility())`;
  const names = () => read(`${fields}.map((field) => field.ariaLabel)`) as Promise<readonly string[]>;
  const shownTab = () => read(`document.querySelector('.scene-inspector [role=tab][aria-selected=true]')?.id`);
  // Focusing and selecting first makes the typed text replace the old one. The script also tells
  // whether the row is a text area, since that one is confirmed by Control+Enter and not by Enter
  // alone.
  const type = async (row: string, typed: string) => {
    const isArea = await read(`(() => {
      const field = ${fields}.find(({ ariaLabel }) => ariaLabel === ${JSON.stringify(row)});
      field.focus();
      field.select();
      return field.localName === 'textarea';
    })()`);
    await window.type(typed);
    // The field has to hold the whole text before it is confirmed, or a part of it could be
    // written.
    await expect.poll(() => read('document.activeElement.value'), PATIENTLY).toBe(typed);
    await window.press(isArea ? 'Control+Enter' : 'Enter');
  };

  /** What several kinds have in common is typed once. */
  const known = new Set<unknown>();
  // The place, the key and the expected value of each typed row, in the order of typing.
  const written: (readonly [at: string, key: string, value: unknown])[] = [];
  for (const [at, tabs] of Object.entries(KINDS)) {
    const [slide, object] = at.split(' ');
    const layer = `.scene-layer[data-vq-layer="${object}"]`;
    // The slide may be outside the visible part of its list, so it is brought into view before the
    // click.
    await read(`document.querySelector('[data-vq-slide="${slide}"]').scrollIntoView({ block: 'center' })`);
    await window.click(`[data-vq-slide="${slide}"]`);
    // The layers change some time after the click on the slide. Without this wait the next click
    // could find no such layer.
    await expect.poll(() => read(`document.querySelector('${layer}') !== null`), PATIENTLY).toBe(true);
    await window.click(layer);
    for (const [tab, rows] of Object.entries(tabs)) {
      // The ids of tabs end in a hyphen and the name that `KINDS` uses.
      await window.click(`[role=tab][id$="-${tab}"]`);
      await expect.poll(shownTab, PATIENTLY).toMatch(new RegExp(`-${tab}$`));
      // Rows in a collapsed section aren't visible and would be missing from the names compared
      // next. Where nothing is collapsed, nothing is clicked.
      await read(`document.querySelector('.scene-inspector-body .scene-section-more[aria-expanded=false]')?.click()`);
      // How long a file plays is known a moment later.
      await expect
        .poll(async () => [...(await names())].sort(), { ...PATIENTLY, message: at })
        .toEqual(Object.keys(rows).sort());
      for (const [row, entry] of Object.entries(rows)) {
        const [typed, key, value] = entry;
        // Compared by identity, not by content. `PLACE.X` is typed on the rectangle and skipped on
        // the list of texts, though the comparison above still demands that the row is there. The
        // table's own `W` is a new array and is typed.
        if (known.has(entry)) continue;
        known.add(entry);
        await type(row, typed);
        written.push([`${at} ${row}`, key, value]);
      }
    }
  }

  // Gathers what both files say about one object into a single record, so that a key such as
  // `frame.x`, `members.0.frame.y` or `words` can be looked up in the same way.
  const record = async (at: string) => {
    // The row's name follows in `at`, but only the first two words count: `shapes rectangle Corner
    // radius` gives `shapes` and `rectangle`.
    const [slide, id] = at.split(' ');
    const [velc, markdown] = await files();
    const { objects, overrides } = (JSON.parse(velc!) as { slides: Record<string, Slide> }).slides[slide!]!;
    // The slide's own object goes before an override with the same id.
    const object = objects.find((each) => each.id === id) ?? overrides?.[id!];
    // Begins after the slide's marker, so that an id used on an earlier slide, too, isn't found
    // there. `plain` is a table on one slide and a picture on another. Without a marker the whole
    // file is searched.
    const section = markdown!.split(`<!-- slide: ${slide} -->`)[1] ?? markdown!;
    // A group has no frame of its own to look at, so its rows are checked on its first member: 300
    // typed as the width of `half` gives that member a width of about 197.8.
    const members = objects.filter(({ parent }) => parent === id);
    // The words run from the object's marker, whatever kind it names, to the next comment in the
    // file.
    return { ...object, members, words: section.split(`: ${id} -->`)[1]?.split('<!--')[0]?.trim() };
  };
  for (const [at, key, value] of written) {
    // Polls, because the files are written some time after the typing. The message names the row
    // that failed.
    await expect.poll(() => record(at), { ...PATIENTLY, message: at }).toHaveProperty(key, value);
  }
  // Each poll takes back one more step and then reads the files, so the number of steps needn't be
  // known.
  const undone = async () => {
    await window.press('Control+z');
    return files();
  };
  // Compares the whole text of both files, so a leftover key or another order of keys would fail,
  // too.
  await expect.poll(undone, PATIENTLY).toEqual(before);
}, 240_000);
