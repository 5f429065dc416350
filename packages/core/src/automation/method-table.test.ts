/*
 * Holds two accounts of a method's request against each other: the JSON schema in `METHODS`,
 * compiled by Ajv, and the refusals of `checkedParams`. One table of good and bad requests drives
 * both, so where an example touches a difference between them, that method's test fails. The
 * tables further down go through `checkedParams` alone and cover rules that tie fields together or
 * look inside a value, such as times in order or well-formed base64. They compare only part of a
 * refusal's text, so the words after that part can change freely.
 */
import { Ajv } from 'ajv';
import { expect, test } from 'vitest';
import { toolNameOf } from './agent-method.ts';
import { checkedParams, METHOD_NAMES, METHODS, type MethodName } from './method-table.ts';
import { toolResultSchema } from './tool-requests.ts';

/**
 * Handed to the check in place of a real file system's rule, so the outcomes are the same on every
 * computer: "/talk" is absolute and "talk" isn't.
 */
const isAbsolute = (path: string) => path.startsWith('/');

/** Requests that both the check and the schema take, and such that neither does. */
const EXAMPLES: Readonly<Record<MethodName, { readonly good: readonly unknown[]; readonly bad: readonly unknown[] }>> =
  {
    capabilities: { good: [{}], bad: [{ all: true }, []] },
    reference: {
      good: [{}, { doc: '3d', heading: 'Lights' }],
      bad: [{ doc: 'pdf' }, { heading: 1 }, { title: 'Slides' }],
    },
    'presentations.open': { good: [{ presentation: '/talk' }], bad: [{}, { presentation: 1 }] },
    'presentations.create': {
      good: [{ presentation: '/talk' }, { presentation: '/talk', theme: 'basic' }, { presentation: '/a', from: '/b' }],
      bad: [{ theme: 'basic' }, { presentation: '/talk', name: 'Talk' }],
    },
    'presentations.close': { good: [{ presentation: '/talk' }], bad: [{ root: '/talk' }] },
    command: {
      good: [
        { id: 'delete-slide', slideId: 'a' },
        { id: 'render-picture', slideId: 'a', objectIds: ['b'] },
        { id: 'change-slide-size', size: { width: 1920, height: 1080 }, rescale: 'fit' },
      ],
      bad: [{}, { id: 'unlock' }, { id: 'delete-slide', to: 'a' }, { id: 'change-slide-size', size: { width: 9 } }],
    },
    'files.read': { good: [{}, { slideIds: ['a'], theme: true }], bad: [{ slideIds: 'a' }, { theme: false }] },
    'files.edit': {
      good: [
        { edits: [{ slideId: 'a', file: 'md', old: '', new: 'Words' }], intent: 'Say hello' },
        { edits: [{ themeFile: 'master.json', old: 'a', new: 'b' }] },
      ],
      bad: [{}, { edits: [{ file: 'md', old: 1, new: '' }] }, { edits: [{ file: 'json', old: '', new: '' }] }],
    },
    'media.import': {
      good: [
        { path: '/photo.png', fileScope: 'theme' },
        { name: 'photo.png', data: 'AAE=' },
      ],
      bad: [{ path: 1 }, { name: 'photo.png', data: 1 }, { path: '/photo.png', fileScope: 'slide' }],
    },
    'images.prepare': {
      good: [{ slideId: 'a' }, { slideId: 'a', objectId: 'b', restyled: true }],
      bad: [{}, { slideId: 'a', restyled: 'yes' }, { slideId: 'a', prompt: 'Sea' }],
    },
    'images.generate': { good: [{ token: '4d36292f-bf99-491a-aabe-defa1f9112dc' }], bad: [{}, { token: 1 }] },
    'models.build': {
      good: [{ name: 'Lamp', module: 'export default () => {}', data: { high: 2 }, modelFiles: ['media/a.glb'] }],
      bad: [{ name: 'Lamp' }, { name: 'Lamp', module: 1 }, { name: 'Lamp', module: 'a', modelFiles: 'media/a.glb' }],
    },
    'models.generateImage': {
      good: [{ prompt: 'A lime tree', type: 'object' }],
      bad: [{ prompt: 'A lime tree' }, { prompt: 'A lime tree', type: 'tree' }],
    },
    'models.generate': {
      good: [
        { name: 'Tree', type: 'object', imageId: 'task-1' },
        { name: 'Ada', type: 'character', file: 'media/ada.webp' },
      ],
      bad: [{ name: 'Tree' }, { name: 'Tree', type: 'object', imageId: 1 }],
    },
    'models.rig': {
      good: [{ file: 'media/ada.glb', heightMeters: 1.2, name: 'Ada' }],
      bad: [{ file: 'media/ada.glb' }, { file: 'media/ada.glb', heightMeters: 0 }],
    },
    'models.animate': {
      good: [{ file: 'generated/ada.glb', actions: [{ id: 0 }, { id: 92, loop: 'repeat' }] }],
      bad: [
        { file: 'media/ada.glb', actions: [] },
        { file: 'media/ada.glb', actions: [{ id: 92, loop: true }] },
      ],
    },
    'models.inspect': { good: [{ file: 'media/ada.glb' }], bad: [{}, { file: 5 }] },
    'models.libraryActions.list': { good: [{}], bad: [{ filter: 'dance' }] },
    'slides.render': {
      good: [
        { slideId: 'a', click: 0, time: 0.5 },
        { slideId: 'a', longestEdge: 4096, output: '/a.png' },
      ],
      bad: [
        {},
        { slideId: 'a', longestEdge: 0 },
        { slideId: 'a', longestEdge: 4097 },
        { slideId: 'a', longestEdge: 1.5 },
        { slideId: 'a', click: -1 },
      ],
    },
    'slides.measure3D': {
      good: [
        { slideId: 'a', stepId: 'b' },
        { slideId: 'a', stepId: 'b', start: 0.5, end: 2, sampleRate: 4 },
        { slideId: 'a', waits: true, sampleRate: 0.5 },
      ],
      bad: [
        { stepId: 'b' },
        { slideId: 'a', waits: false },
        { slideId: 'a', stepId: 'b', sampleRate: 0 },
        { slideId: 'a', stepId: 'b', start: -1 },
      ],
    },
    'slides.measureContrast': {
      good: [
        { slideId: 'a' },
        { slideId: 'a', moment: { stepId: 'b', time: 1, running: true } },
        { slideId: 'a', waits: true },
      ],
      bad: [{}, { slideId: 'a', moment: { stepId: 'b' } }, { slideId: 'a', waits: false }],
    },
    'slides.sample': {
      good: [{ slideId: 'a', moment: { stepId: null, time: 0 }, objectIds: ['b'] }],
      bad: [{ slideId: 'a' }, { slideId: 'a', moment: { stepId: null, time: 0, running: false } }],
    },
    'exports.run': {
      good: [
        { format: 'pdf', output: '/talk.pdf', confirmHiddenText: true },
        {
          format: 'movie',
          output: '/talk.mp4',
          movie: { resolution: 720, 'slide-delay': 1, 'click-delay': 0, slides: { first: 1, last: 2 } },
        },
      ],
      bad: [{ format: 'pdf' }, { format: 'doc', output: '/a' }, { format: 'movie', output: '/a', movie: {} }],
    },
  };

// Makes one test per method. `EXAMPLES` is typed as a record over `MethodName`, so a new method
// without an entry there is a type error before it is a failing test.
test.each(METHOD_NAMES)('%s is described as it is checked', (name) => {
  const { inputSchema, resultSchema } = METHODS[name];
  const matches = new Ajv().compile(inputSchema);
  // Keeps keywords such as `oneOf`, `anyOf` and `allOf` off the top level of an input schema. Only
  // the outermost keys are looked at, so a nested schema may still use them.
  expect(Object.keys(inputSchema)).not.toEqual(expect.arrayContaining([expect.stringMatching(/Of$/)]));
  // Nothing is validated against the result schema here. Compiling is the test, since Ajv throws
  // on a schema that it can't accept.
  if (resultSchema) new Ajv().compile(toolResultSchema(name)!);
  for (const request of EXAMPLES[name].good) {
    expect(matches(request)).toBe(true);
    const checked = checkedParams(name, request, isAbsolute);
    // What the check gives back must pass the same check again and come out equal. A check that
    // added a field it doesn't itself accept, or converted a value into another form, would fail
    // here.
    expect(checkedParams(name, checked, isAbsolute)).toEqual(checked);
  }
  for (const request of EXAMPLES[name].bad) {
    expect(matches(request)).toBe(false);
    // The expected text opens a quotation mark and leaves it open, so it fits a refusal of the
    // whole request, `"files_edit" needs …`, as well as one of a field within it,
    // `"files_edit.edits…`.
    expect(() => checkedParams(name, request, isAbsolute)).toThrow(`"${toolNameOf(name)}`);
  }
});

// At Start no step is running, so a moment there can have neither a time other than 0 nor a
// `running` flag. The second row keeps time at 0 so that the flag is the only fault.
test.each([
  [
    { moment: { stepId: null, time: 1 } },
    '"slides_measure_contrast.moment.time" must be 0 at Start, whose "stepId" is null.',
  ],
  [{ moment: { stepId: null, time: 0, running: true } }, '"slides_measure_contrast.moment.running" needs a step.'],
  [{ moment: { stepId: null, time: 0 }, waits: true }, 'With "waits", give no "moment".'],
])('contrast at %j is refused', (request, message) => {
  // The slide is filled in here, so a row shows just the fields that clash and can't fail for a
  // missing `slideId`.
  expect(() => checkedParams('slides.measureContrast', { slideId: 'a', ...request }, isAbsolute)).toThrow(message);
});

// A measurement covers either one step, optionally cut to a range, or the waits. The first row
// names neither, the second puts a range on waits, and the third runs backwards from 2 to 1.
test.each([
  [{ start: 1 }, 'Give "stepId", or give "waits" with no "start" or "end".'],
  [{ waits: true, start: 0, end: 1 }, 'With "waits", give no "start" or "end".'],
  [{ stepId: 'b', start: 2, end: 1 }, '"slides_measure_3d.end" can’t come before "slides_measure_3d.start".'],
])('3D models measured at %j are refused', (request, message) => {
  expect(() => checkedParams('slides.measure3D', { slideId: 'a', ...request }, isAbsolute)).toThrow(message);
});

// Which fields are known depends on the format: the same key `movie` is foreign to a PDF and
// required for a movie. The first row is refused for having the key, whatever it holds.
test.each([
  [{ format: 'pdf', movie: {} }, '"exports_run" has no field "movie".'],
  [{ format: 'movie' }, '"exports_run" needs "movie".'],
])('the export %j is refused', (request, message) => {
  expect(() => checkedParams('exports.run', { output: '/a', ...request }, isAbsolute)).toThrow(message);
});

// `as const` keeps the method names as literal types instead of widening them to string. In the
// second row exactly one source is given, so the request gets past the first rule and fails on the
// .svg file. The third repeats id 92, though different ids in one request are fine.
test.each([
  ['models.generate', { name: 'A', type: 'object' }, '"models_generate" takes exactly one of "imageId" and "file".'],
  ['models.generate', { name: 'A', type: 'object', file: 'media/a.svg' }, 'must be a PNG, JPEG, or WebP image of'],
  ['models.animate', { file: 'media/a.glb', actions: [{ id: 92 }, { id: 92 }] }, 'must ask for each action id once.'],
  ['models.rig', { file: 'a.glb', heightMeters: 1 }, '"models_rig.file" must be a model of the presentation'],
] as const)('%s with %j is refused', (name, request, message) => {
  expect(() => checkedParams(name, request, isAbsolute)).toThrow(message);
});

// An import takes either a path or a name with data. Without `path` the request is read as the
// second form, so `{}` lacks "name"; with `path`, "name" becomes a foreign field. The last rows
// break base64 in three ways: no bytes at all, three characters where groups of four are needed,
// and padding in the middle.
test.each([
  ['{}', 'needs "name".'],
  ['{"path": "/a.png", "name": "a.png"}', 'has no field "name".'],
  ['{"name": "a/b.png", "data": "AAE="}', 'must be a file name whose extension names the media'],
  ['{"name": "a.txt", "data": "AAE="}', 'must be a file name whose extension names the media'],
  ['{"name": "a.png", "data": ""}', 'must be the file’s bytes in base64.'],
  ['{"name": "a.png", "data": "AAE"}', 'must be the file’s bytes in base64.'],
  ['{"name": "a.png", "data": "A=E="}', 'must be the file’s bytes in base64.'],
])('the import of %s is refused', (request, message) => {
  expect(() => checkedParams('media.import', JSON.parse(request), isAbsolute)).toThrow(message);
});

// The path is absolute, so only its extension can be at fault; the same request with "/a.png"
// would pass this rule.
test('a picture goes to a .png file', () => {
  const request = { slideId: 'a', output: '/a.jpg' };
  const message = '"slides_render.output" must be an absolute path of a .png file.';
  expect(() => checkedParams('slides.render', request, isAbsolute)).toThrow(message);
});

// The second row gives two sources for one new presentation, which is refused for the pair. In the
// third, a single space counts as no theme key.
test.each([
  [{ presentation: 'talk' }, '"presentations_create.presentation" must be the absolute path of a folder.'],
  [{ presentation: '/a', theme: 'a', from: '/b' }, '"presentations_create" takes "theme" or "from", not both.'],
  [{ presentation: '/a', theme: ' ' }, '"presentations_create.theme" must be the key of a theme VelMora ships'],
  [
    { presentation: '/a', from: 'b' },
    '"presentations_create.from" must be the absolute path of another presentation’s',
  ],
])('a new presentation from %j is refused', (request, message) => {
  expect(() => checkedParams('presentations.create', request, isAbsolute)).toThrow(message);
});

// Dots become underscores, and a capital inside a word starts a new lower-case part, as in
// `libraryActions`. "3D" stays together as "3d" after its underscore, which a plain split before
// each capital would get wrong.
test('tools are called after their methods', () => {
  const methods = ['capabilities', 'slides.measure3D', 'models.libraryActions.list', 'slides.measureContrast'];
  expect(methods.map(toolNameOf)).toEqual([
    'capabilities',
    'slides_measure_3d',
    'models_library_actions_list',
    'slides_measure_contrast',
  ]);
});
