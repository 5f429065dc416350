/*
 * These tests export small presentations to PowerPoint and check the XML that comes out. Each one
 * describes its slides as an object and their words as Markdown, has openDeck lay them out as a
 * folder on disk, then saves, unzips the result and searches its parts with patterns. Lengths in
 * the file are those of the slide times 6350, which explains most of the large numbers expected
 * here. Files that a test adds itself must be in the folder before it saves, because the
 * presentation is read anew with each save.
 */
import { cp, mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { extname, join, resolve } from 'node:path';
import { text } from '@velmora/core/interface/text/current-text';
import { withMetadata } from '@velmora/core/media/pictures/metadata';
import { TINY_PICTURES } from '@velmora/core/media/pictures/tiny-pictures';
import { extractZipArchive } from '@velmora/storage/archives/read-zip';
import { expect, onTestFinished, test, vi } from 'vitest';
import { presentationFromFolder } from '../../output/staged-document.ts';
import { ScratchFolders } from '../../run-folders.ts';
import { HeldFolders } from '../../serving/held-folders.ts';
import { type PowerPointExportOptions, savePowerPoint } from './save-powerpoint.ts';

const ID = '4d36292f-bf99-491a-aabe-defa1f9112dc';

interface TestDeck {
  /** By slide id. */
  readonly slides: Readonly<Record<string, object>>;
  /** `slides.md` after its head. */
  readonly words: string;
}

/**
 * Makes a whole presentation in a temporary folder of its own: theme and media are copied in, the
 * rest is written from the arguments. The sources are resolved against the working directory, so
 * the tests have to run from the root of the repository.
 */
async function openDeck({ slides, words }: TestDeck) {
  const folder = await mkdtemp(join(tmpdir(), 'powerpoint-'));
  // Registered right after the folder is made, so it is removed even if a later line or the test
  // itself fails.
  onTestFinished(() => rm(folder, { recursive: true, force: true }));
  vi.stubEnv('VELMORA_STATE_DIR', join(folder, 'state'));
  onTestFinished(() => void vi.unstubAllEnvs());
  const root = join(folder, 'deck');
  await cp(resolve('packages/app/bundled/themes/basic'), join(root, 'themes/basic'), { recursive: true });
  await cp(resolve('fixtures/gallery/media'), join(root, 'media'), { recursive: true });
  const deck = { velmora: '1.0', type: 'presentation', id: ID, theme: 'basic', slides };
  await writeFile(join(root, 'presentation.velc'), JSON.stringify(deck));
  await writeFile(join(root, 'slides.md'), `---\nvelmora: "1.0"\nid: "${ID}"\n---\n\n${words}`);
  const scratch = new ScratchFolders(join(folder, 'scratch'));
  // Stands in for the running app. The measuring page answers with one empty object for each thing
  // it is asked about, so no real text measurements reach the export.
  const services = {
    heldFolders: new HeldFolders({ serve: () => () => undefined }),
    scratch,
    measuringPage: { measure: async (_style: string, all: readonly unknown[]) => all.map(() => ({})) },
  };
  const file = join(folder, 'deck.pptx');
  // Reads the folder at each call, so media that a test writes after openDeck are part of the
  // export.
  const save = async (options?: PowerPointExportOptions) => {
    const presentation = await presentationFromFolder(root, resolve('.shipped/bundled/fonts'));
    return savePowerPoint(services, presentation, file, options);
  };
  /** Writes the file and gives its report, and its parts by their names below `ppt/`. */
  const saveParts = async () => {
    const { report } = await save();
    await extractZipArchive(file, join(folder, 'parts'));
    return { report, part: (path: string) => readFile(join(folder, 'parts/ppt', path), 'utf8') };
  };
  return { folder, root, file, scratch, save, saveParts };
}

/**
 * The doubled backslash is a single one in the file, where it breaks the line within the
 * paragraph. Both sections are called Part on purpose, and the second paragraph of the notes is
 * Arabic, to be written from right to left.
 */
const WORDS = `<!-- section: first -->
# Part
<!-- slide: one -->

<!-- text: words -->
Two lines &\\
of words

<!-- notes -->
Say *hello*.

قل VelMora!
<!-- section: second -->
# Part
<!-- slide: hidden -->
<!-- slide: two -->
`;
/**
 * Each object is there for one expectation: words for position and opacity, parked for an object
 * wholly outside the slide (it spans -400 to -100), cut for a cropped picture.
 */
const DECK = {
  words: WORDS,
  slides: {
    one: {
      layout: 'blank',
      objects: [{ id: 'words', type: 'text', frame: { x: 144, y: 0, width: 720, height: 300 }, opacity: 0.5 }],
    },
    hidden: { layout: 'blank', skipped: true },
    two: {
      layout: 'blank',
      objects: [
        { id: 'parked', type: 'shape', frame: { x: -400, y: 0, width: 300, height: 300 } },
        {
          id: 'cut',
          type: 'image',
          file: 'media/window.jpg',
          crop: { scale: 2 },
          frame: { x: 0, y: 0, width: 300, height: 300 },
        },
      ],
    },
  },
};

test('words, notes, sections and skipped slides are in the file', async () => {
  const { scratch, saveParts } = await openDeck(DECK);
  const { report, part } = await saveParts();
  // toMatchObject compares arrays by length and order, so a further warning, or the same ones in
  // another order, fails here. The skipped slide counts among the three.
  expect(report).toMatchObject({
    slideCount: 3,
    warnings: [
      { slideId: 'one', sentence: text.pptx.notesIncluded },
      { slideId: 'one', sentence: text.pptx.notes },
      { slideId: 'two', sentence: text.pptx.unshownObjects },
      { slideId: 'two', sentence: text.pptx.wholeImage, objectId: 'cut' },
    ],
  });

  const slide = await part('slides/slide1.xml');
  // Times 6350, the frame's 144 becomes 914400, 720 becomes 4572000 and 300 becomes 1905000.
  expect(slide).toMatch(/<a:off x="914400" y="0"\/><a:ext cx="4572000" cy="1905000"\/>/);
  expect(slide).toMatch(/<a:t>Two lines &amp;<\/a:t><\/a:r><a:br>.*<a:t>of words<\/a:t>/);
  // Opaque is 100000 here, so an opacity of 0.5 is 50000.
  expect(slide).toContain('<a:alpha val="50000"/>');
  const notes = await part('notesSlides/notesSlide1.xml');
  expect(notes).toContain('<a:p><a:r><a:t>Say hello.</a:t>');
  expect(notes).toContain('<a:p><a:pPr algn="r" rtl="1"/><a:r><a:t>قل VelMora!</a:t>');
  // Slides 2 and 3 are hidden and two: the skipped slide is in the file, but marked as not shown.
  expect(
    await Promise.all([2, 3].map(async (number) => (await part(`slides/slide${number}.xml`)).includes('show="0"'))),
  ).toEqual([true, false]);
  const sections = (await part('presentation.xml')).match(/<p14:section .*?<\/p14:section>/g);
  // Slide ids count from 256 through the whole presentation, and the skipped slide takes 257. The
  // sections share a name, so only their slides tell them apart.
  expect(sections).toEqual([
    expect.stringMatching(/name="Part".*<p14:sldId id="256"\/><\/p14:sldIdLst>/),
    expect.stringMatching(/name="Part".*<p14:sldId id="257"\/><p14:sldId id="258"\/>/),
  ]);
  // Whatever the export put into the scratch folder has to be gone once it is done.
  expect(await readdir(scratch.folder)).toEqual([]);
});

test('an export that is stopped leaves the file that was there', async () => {
  const { folder, file, scratch, save } = await openDeck(DECK);
  await writeFile(file, 'the last one');
  const stopping = new AbortController();
  // Aborts from within the export, when the first slide is reported, so work has already begun.
  // The promise must fail with the very reason given to abort.
  const work = save({ signal: stopping.signal, onSlide: () => stopping.abort(new Error('Enough')) });
  await expect(work).rejects.toThrow('Enough');
  expect(await readFile(file, 'utf8')).toBe('the last one');
  // Looks for leftovers whose names begin with a dot, beside the file that was to be replaced.
  expect((await readdir(folder)).filter((name) => name.startsWith('.'))).toEqual([]);
  expect(await readdir(scratch.folder)).toEqual([]);
});

// Slides

const frame = { x: 96, y: 300, width: 480, height: 360 };
/**
 * What is given in more comes after the frame and so replaces it, as for a second box further
 * right.
 */
const box = (id: string, more: object = {}) => ({ id, type: 'shape', frame, ...more });
/**
 * In the order of the XML, which is also the order from back to front. The root of the shape tree
 * comes first, with an empty name.
 */
const names = (xml: string) => Array.from(xml.matchAll(/<p:cNvPr id="\d+" name="([^"]*)"/g), ([, name]) => name);
/** Of the clicks on a slide, which effects they play. */
const clicks = (xml: string) =>
  xml
    .split('nodeType="clickEffect"')
    .slice(1)
    .map((_, index) => {
      // Splitting leaves what precedes the first click as piece 0, so the click at index 0 reads
      // piece 1. Each pair becomes a word such as "entr 10". The assertion holds only while each
      // click effect has its own indefinite condition.
      const played = xml.split(/<p:cond delay="indefinite"\/><\/p:stCondLst><p:childTnLst>/)[index + 1]!;
      return Array.from(played.matchAll(/presetID="(\d+)" presetClass="(\w+)"/g), ([, id, kind]) => `${kind} ${id}`);
    });

test('what the theme shows on all slides is a layout, and titles, groups, names and links are PowerPoint’s own', async () => {
  const slides = {
    one: {
      layout: 'blank',
      objects: [
        { id: 'title', type: 'text', frame, 'text-style': 'title' },
        { id: 'pair', type: 'group', name: 'A pair' },
        box('left', { parent: 'pair', alt: 'The left one', link: 'slide:two' }),
        box('right', { parent: 'pair', frame: { ...frame, x: 960 }, link: 'https://example.org/media/image1.png' }),
        { id: 'table', type: 'table', parent: 'pair', frame: { x: 96, y: 700 }, 'column-widths': [200, 200] },
        {
          id: 'picture',
          type: 'image',
          file: 'media/window.jpg',
          frame: { ...frame, height: 480 },
          alt: 'A window',
          flip: 'horizontal',
        },
      ],
    },
    two: {
      layout: 'blank',
      objects: [
        { id: 'again', type: 'image', file: 'media/window.jpg', frame, decorative: true },
        { id: 'tree', type: 'model', file: 'media/tree.glb', position: { x: 0, y: 0, z: 0 } },
        { id: 'gone', type: 'model', file: 'media/gone.glb', position: { x: 0, y: 0, z: 0 } },
      ],
    },
  };
  const words =
    '<!-- slide: one -->\n<!-- text: title -->\nThe title\n\n<!-- text: table -->\n| A | B |\n| --- | --- |\n| 1 | 2 |\n\n<!-- slide: two -->\n';
  const { part, report } = await (await openDeck({ slides, words })).saveParts();
  const [first, second] = [await part('slides/slide1.xml'), await part('slides/slide2.xml')];

  // The object's own name is used where it has one, as in "A pair", and its id otherwise. The
  // table belongs to the pair but follows the group, as the next line shows.
  expect(names(first)).toEqual(['', 'title', 'A pair', 'left', 'right', 'table', 'picture']);
  expect(first).toContain('</p:grpSp><p:graphicFrame>'); // tables can't be in groups
  expect(first).toMatch(/name="title"\/><p:cNvSpPr\/><p:nvPr><p:ph type="title"\/>/);
  expect(first).toMatch(/name="left" descr="The left one"><a:hlinkClick r:id="\w+" action="ppaction:\/\/hlinksldjump"/);
  // The group's box encloses left and right: from x 96 to 960 + 480 = 1440 is 1344 wide, times
  // 6350 gives 8534400. The height of 360 gives 2286000. The table at y 700 doesn't count.
  expect(first).toMatch(/<p:grpSpPr><a:xfrm><a:off x="609600" y="1905000"\/><a:ext cx="8534400" cy="2286000"\/>/);
  // Cutting 12.5% off either side leaves three quarters of the width, as the square frame of 480
  // by 480 needs.
  expect(first).toMatch(
    /name="picture" descr="A window"[\s\S]*<a:srcRect l="12500" r="12500"[\s\S]*<a:xfrm flipH="1">/,
  );
  expect(second).toContain('adec:decorative');
  // Both slides' models are asked for, and only the one whose file can't be had may be reported.
  const unavailable = report.warnings.filter(({ sentence }) => sentence === text.pptx.modelUnavailable);
  expect(unavailable.map(({ objectId }) => objectId)).toEqual(['gone']);

  const leads = await Promise.all([1, 2].map((number) => part(`slides/_rels/slide${number}.xml.rels`)));
  // The link ends like the path of a picture inside the file, so it would show if web links were
  // mistaken for media and renamed.
  expect(leads[0]).toContain('Target="https://example.org/media/image1.png" TargetMode="External"');
  // Gives the first match in the relations of each slide. The patterns must not carry the g flag,
  // or exec would go on from the last match instead of starting anew.
  const of = (pattern: RegExp) => leads.map((xml) => pattern.exec(xml)?.[0]);
  expect(of(/slideLayout\d+/)).toEqual(['slideLayout2', 'slideLayout2']);
  // Both slides show the same photo, so their relations have to lead to one shared part instead of
  // two copies.
  expect(new Set(of(/\.\.\/media\/[^"]+/)).size).toBe(1);
  expect(await part('slideLayouts/slideLayout2.xml')).toContain('type="slidenum"');
});

/**
 * Effects are keyed by the id of their object and cues name it, so these steps only work on slides
 * with an object called box or film.
 */
const FADE = { id: 'fade', effects: { box: { type: 'enter', effect: 'fade', duration: 0.5 } } };
const PLAY = { id: 'play', cues: { start: { time: 0, type: 'play', object: 'film' } } };
const PIXEL = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNkYPhfDwAChwGA60e6kgAAAABJRU5ErkJggg==';

test('PowerPoint plays the steps of a slide, and what it can’t play stands there as after the last', async () => {
  const film = {
    id: 'film',
    type: 'video',
    file: 'media/film.webm',
    poster: 'media/pixel.png',
    frame,
    decorative: true,
  };
  const points = { id: 'points', type: 'text', frame };
  // The argument is both the step's id and the paragraph it brings in, so it has to match an id
  // given in the words below.
  const cue = (paragraph: string) => ({
    id: paragraph,
    cues: { a: { time: 0, type: 'paragraph', object: 'points', paragraph } },
  });
  const exit = { type: 'exit', duration: 0.5 };
  const leaves = { id: 'leave', effects: { box: { ...exit, effect: 'disappear' } } };
  // Each slide tries one case: a fade and then a film, an object that leaves, paragraphs that come
  // one by one, an effect within a group, and a movement that is not played.
  const slides = {
    plays: { layout: 'blank', objects: [box('box'), film], steps: [FADE, PLAY] },
    leaves: { layout: 'blank', objects: [box('box')], steps: [leaves] },
    points: { layout: 'blank', objects: [points], steps: [cue('one'), cue('two')] },
    grouped: {
      layout: 'blank',
      objects: [{ id: 'group', type: 'group' }, box('box', { parent: 'group' }), box('other', { parent: 'group' })],
      steps: [FADE],
    },
    moves: {
      layout: 'blank',
      objects: [box('box'), box('moved')],
      steps: [
        leaves,
        { id: 'move', curves: { 'moved.translation': { keyframes: { end: { time: 1, value: { x: 96, y: 0 } } } } } },
      ],
    },
  };
  const words = `<!-- slide: plays -->\n<!-- slide: leaves -->\n<!-- slide: points -->\n<!-- text: points -->
- There from the start\n- Comes <!-- id: one -->\n- Comes then <!-- id: two -->
<!-- slide: grouped -->\n<!-- slide: moves -->\n`;
  const { root, saveParts } = await openDeck({ slides, words });
  // The film names this file as its poster, so it must exist before the save reads the folder.
  await writeFile(join(root, 'media/pixel.png'), Buffer.from(PIXEL, 'base64'));
  const { report, part } = await saveParts();
  const slide = (number: number) => part(`slides/slide${number}.xml`);

  expect(clicks(await slide(1))).toEqual([['entr 10'], ['mediacall 1']]);
  expect(clicks(await slide(2))).toEqual([['exit 1']]);
  // An object that leaves with a click is seen until then, so it must not be hidden from the
  // start.
  expect(await slide(2)).not.toContain('hidden="1"');
  // Paragraphs are counted from 0. The first one is there from the start and has no effect, so
  // only 1 and 2 appear.
  expect((await slide(3)).match(/<p:pRg st="\d"/g)).toEqual(['<p:pRg st="1"', '<p:pRg st="2"']);
  expect((await slide(3)).match(/<p:bldP [^>]*>/g)).toEqual([expect.stringContaining('grpId="0" build="p"')]);
  expect(clicks(await slide(4))).toEqual([['entr 10']]);
  expect(await slide(4)).not.toContain('<p:grpSp>'); // nothing plays for itself in a group
  // The slide has two steps but one click: the movement adds none, and its result is checked by
  // the position below.
  expect(clicks(await slide(5))).toEqual([['exit 1']]);
  // The object starts at 96 and the curve ends 96 further right: 192 times 6350 is 1219200.
  expect(await slide(5)).toMatch(/name="moved".*?<a:off x="1219200"/);
  expect(report.warnings.filter(({ sentence }) => sentence === text.pptx.steps)).toEqual([
    { sentence: text.pptx.steps, slideId: 'moves', objectId: 'moved' },
  ]);
});

/**
 * Exports a slide with a single chart, in which each name has the value 1, and gives back the
 * slide's XML. It also checks that the only warning is the one about charts becoming shapes, so a
 * caller can't use it for charts that warn of more.
 */
async function savedChart(type: string, names: readonly string[]): Promise<string> {
  const table = `|  | a |\n| --- | --- |\n${names.map((name) => `| ${name} | 1 |`).join('\n')}`;
  const frame = { x: 0, y: 0, width: 1200, height: 800 };
  const { saveParts } = await openDeck({
    slides: { one: { layout: 'blank', objects: [{ id: 'costs', type: 'chart', 'chart-type': type, frame }] } },
    words: `<!-- slide: one -->\n\n<!-- text: costs -->\n${table}\n`,
  });
  const { part, report } = await saveParts();
  expect(report.warnings).toEqual([{ sentence: text.pptx.chartShapes, slideId: 'one', objectId: 'costs' }]);
  return part('slides/slide1.xml');
}

test.each(['column', 'bar'])('a name in a %s chart that takes one line does so in whatever font', async (type) => {
  const long = 'A name of many words that needs more than one line wherever it stands beside or below bars';
  const slide = await savedChart(type, ['February', 'Week 13', long]);
  // The whole chart is one group. The pattern ends in the closing bracket, so the properties of
  // groups, whose tags begin alike, aren't counted.
  expect(slide.match(/<p:grpSp>/g)).toHaveLength(1);
  expect(slide).toContain('name="costs"');
  // Pairs each wrap setting with the first text after it. The lookahead stops at the next shape,
  // so a shape without text can't borrow the words of its neighbour.
  const wraps = [...slide.matchAll(/wrap="(\w+)"(?:(?!<p:sp>)[^])*?<a:t>([^<]*)</g)].map(([, wrap, name]) => [
    name,
    wrap,
  ]);
  // Other texts, such as those of an axis, may be there too and in any order. With "none" a wider
  // font can't break a short name in two, while the long name needs "square" to wrap within its
  // box.
  expect(wraps).toEqual(
    expect.arrayContaining([
      ['February', 'none'],
      ['Week 13', 'none'],
      [long, 'square'],
    ]),
  );
});

test('the first column of a table stands on the right where it is read from there', async () => {
  const table = {
    id: 'grid',
    type: 'table',
    frame: { x: 96, y: 96 },
    'column-widths': [300, 100],
    'text-direction': 'rtl',
  };
  const words = '<!-- slide: one -->\n\n<!-- text: grid -->\n| A | B |\n| --- | --- |\n';
  const { saveParts } = await openDeck({ slides: { one: { layout: 'blank', objects: [table] } }, words });
  const slide = await (await saveParts()).part('slides/slide1.xml');
  // Widths and cells both have to turn round: the column of 100 (635000) with B comes first, then
  // that of 300 (1905000) with A.
  expect(slide).toMatch(/gridCol w="635000"\/><a:gridCol w="1905000".*<a:t>B<.*<a:t>A</);
});

test('photos and films go without the place where they were taken, which the author keeps', async () => {
  const frame = { x: 0, y: 0, width: 100, height: 100 };
  const objects = [
    { id: 'photo', type: 'image', file: 'media/photo.jpg', frame },
    { id: 'film', type: 'video', file: 'media/film.mp4', poster: 'media/poster.png', frame },
  ];
  const words = '<!-- slide: one -->\n';
  const { root, folder, saveParts } = await openDeck({ slides: { one: { layout: 'blank', objects } }, words });
  const place = '+52.5200+013.4050/';
  const xmp = `<x:xmpmeta><a exif:GPSLatitude="${place}"/></x:xmpmeta>`;
  const { jpeg, png } = TINY_PICTURES;
  // The lengths in the film's bytes depend on the place: its 18 characters and a head of 8 make 26
  // (1a), and each box around it adds 8, for 34 (22) and 42 (2a). Another place of a different
  // length needs other numbers. latin1 keeps each character to one byte.
  const files = {
    'photo.jpg': withMetadata({ bytes: jpeg, mime: 'image/jpeg' }, { width: 40, height: 20 }, { xmp }),
    'film.mp4': Buffer.from(`\0\0\0\x2amoov\0\0\0\x22udta\0\0\0\x1a\xa9xyz${place}`, 'latin1'),
    'poster.png': png,
  };
  for (const [name, bytes] of Object.entries(files)) await writeFile(join(root, 'media', name), bytes);
  await saveParts();
  const sent = join(folder, 'parts/ppt/media');
  // Reading as latin1 turns each byte into one character, so the place is found anywhere in a
  // binary file.
  const tells = async (file: string) => (await readFile(file, 'latin1')).includes(place);
  // The names inside the file are up to the export, so the list is sorted by extension, which also
  // fixes the order of the answers below.
  const names = (await readdir(sent)).sort((one, other) => extname(one).localeCompare(extname(other)));
  expect(names.map((name) => extname(name))).toEqual(['.jpeg', '.mp4', '.png']);
  expect(await Promise.all(names.map((name) => tells(join(sent, name))))).toEqual([false, false, false]);
  // The author's own files still have the place. This also proves that the search finds it in such
  // files, so the three answers above mean something.
  expect(await Promise.all(['photo.jpg', 'film.mp4'].map((name) => tells(join(root, 'media', name))))).toEqual([
    true,
    true,
  ]);
});

test('names in a full legend end in dots, on one line', async () => {
  // With 61 names the legend has far more entries than fit comfortably, which forces them to be
  // shortened.
  const names = ['Energy and heating', ...Array.from({ length: 60 }, (_, at) => `Another matter ${at + 1}`)];
  const slide = await savedChart('pie', names);
  // The first name has to begin as before and break off in an ellipsis, in a text that doesn't
  // wrap. How many letters remain is left open.
  expect(slide).toMatch(/wrap="none"(?:(?!<p:sp>)[^])*<a:t>E[a-z ]*…<\/a:t>/);
  // Searches the whole slide, so the full name may not stand in any other text or attribute
  // either.
  expect(slide).not.toContain('Energy and heating');
});
