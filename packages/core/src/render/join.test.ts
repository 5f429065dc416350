import { expect, test, vi } from 'vitest';
import { glbRig } from '../media/models/model-rig.ts';
import { filledModel } from '../media/models/tiny-models.ts';
import { readCompositePresentation } from '../presentation/file/read-pair.ts';
import { frame, theme } from '../scene/made-slides.ts';
import { ThemeDiscoveryError, type SelectedMaster } from '../themes/discovered.ts';
import { pendingResources, renderDependencies } from './dependencies.ts';
import {
  DependencyStaleError,
  type DiscoveredThemeMaster,
  type PendingResource,
  type RenderFiles,
  type ResourceRecord,
} from './files.ts';
import { joinCompositeRender, JoinStaleError, refitJoin, verifyRenderJoin } from './join.ts';
import type { JoinOptions, RenderableJoin } from './join.ts';
import { RenderMemo } from './render-memo.ts';

const selected: SelectedMaster = {
  master: theme.master,
  themeKey: 'paper',
  path: '/deck/themes/paper/master.json',
  themeRoot: '/deck/themes/paper',
  sourceRevision: 's',
  sourceBytes: new Uint8Array(),
  discoveryRevision: 'd',
  workspaceRevision: 'w',
  dependencyPaths: [],
  issues: [],
};
const paper: DiscoveredThemeMaster = { selected, snapshot: { ...theme, issues: [] } };

/** Files that live in memory: those that the set names are missing. */
function filesOf(missing: ReadonlySet<string> = new Set(), changes: Partial<RenderFiles> = {}): RenderFiles {
  // The revision is the key itself and the fingerprint is constant, so two joins of the same files
  // get equal records and their revisions can be compared.
  const recordOf = (pending: PendingResource): ResourceRecord => ({
    ...pending,
    status: missing.has(pending.reference.path) ? 'missing' : 'available',
    verification: { state: 'file', fingerprint: '1' },
    revision: pending.key,
    fontFaces: [],
  });
  const roots = { bundledFontsRoot: null, textModelsRoot: null, themeWorkspaceRoot: '/deck', themeRoot: '/deck' };
  return {
    absoluteRoot: (folder) => folder,
    discoverTheme: async () => paper,
    // Reading rejects, so a test that got as far as opening a real file would fail instead of
    // passing by accident.
    newReads: () => ({ kept: () => undefined, read: async () => Promise.reject(new Error('Nothing is read')) }),
    admitFontRecords: async ({ selectedMaster }) => pendingResources(selectedMaster.master).map(recordOf),
    readRenderDependenciesAheadOfFonts: async () => {},
    // Nothing can be taken over by default. A join told to reuse accepted dependencies therefore
    // has to go round a second time and build them.
    reuseRenderDependencies: async () => undefined,
    buildRenderDependencies: async (input) =>
      renderDependencies(
        { ...roots, presentationRoot: input.presentationRoot },
        input.selectedMaster,
        pendingResources(input.selectedMaster.master, input).map(recordOf),
      ),
    verifyRenderDependencies: async () => {},
    recheckThemeWorkspace: async () => {},
    ...changes,
  };
}

type Slides = Readonly<Record<string, object>>;

/**
 * Both texts carry the same id and the same slide ids, as the two files of one presentation. A
 * slide gets the layout 'plain' unless it names its own, because its fields are spread after the
 * default.
 */
function pairOf(slides: Slides, notes: Readonly<Record<string, string>> = {}) {
  const head = { velmora: '1.0', type: 'presentation', id: '4d36292f-bf99-491a-aabe-defa1f9112dc', theme: 'paper' };
  const blocks = Object.keys(slides).map((id) => {
    const words = `<!-- slide: ${id} -->\n\n<!-- text: title -->\n\nSlide ${id}\n`;
    return notes[id] ? `${words}\n<!-- notes -->\n\n${notes[id]}\n` : words;
  });
  const entries = Object.entries(slides).map(([id, slide]) => [id, { layout: 'plain', ...slide }]);
  const jsonText = JSON.stringify({ ...head, slides: Object.fromEntries(entries) });
  const markdownText = `---\nvelmora: "1.0"\nid: ${head.id}\n---\n\n${blocks.join('\n')}`;
  return readCompositePresentation({ root: '/deck', jsonText, markdownText });
}

/**
 * A refusal becomes an error with the messages of its issues, so a test that expects slides fails
 * with the reason rather than at a later property.
 */
async function joined(slides: Slides, options: JoinOptions = {}, files = filesOf()): Promise<RenderableJoin> {
  const join = await joinCompositeRender(pairOf(slides), '1', files, options);
  if (join.status === 'refused') throw new Error(join.readiness.issues.map(({ message }) => message).join('\n'));
  return join;
}

/**
 * Reduces each issue to code, slide and dotted place: `at` of ['slides', 'two', 'layout'] becomes
 * 'slides.two.layout', and an issue without a place gives undefined there.
 */
const told = ({ readiness }: { readonly readiness: Pick<RenderableJoin['readiness'], 'issues'> }) =>
  readiness.issues.map(({ code, slideId, at }) => [code, slideId, at?.join('.')]);

const image = (id: string, file: string) => ({ id, type: 'image', frame, file });

test('a slide whose layout is missing leaves the others as they are, and only these go out', async () => {
  const join = await joined({ one: {}, two: { layout: 'gone' }, three: {} });
  expect(told(join)).toEqual([['unknown-layout', 'two', 'slides.two.layout']]);
  // The slide with the unknown layout still has a scene and stays in the list; `undrawable` is
  // what marks it.
  expect(join.slides.map(({ slideId }) => slideId)).toEqual(['one', 'two', 'three']);
  expect(join.readiness).toMatchObject({ staticExportAllowed: true, undrawable: new Set(['two']) });
  // Alone, the same slide leaves nothing that could be exported, so the permission that held with
  // two good neighbours is gone.
  expect((await joined({ two: { layout: 'gone' } })).readiness.staticExportAllowed).toBe(false);
});

test('a file that is missing is told wherever it is used', async () => {
  const slides = { one: { objects: [image('a', 'media/x.png'), image('b', 'media/x.png')] }, two: {} };
  const join = await joined(slides, {}, filesOf(new Set(['media/x.png', 'day.png'])));
  // Two missing files give four issues: x.png is used by two objects of the first slide, and the
  // logo of the theme appears on both slides.
  expect(told(join)).toEqual([
    ['missing-media', 'one', 'slides.one.objects.a.file'],
    ['missing-media', 'one', 'slides.one.objects.b.file'],
    ['missing-media', 'one', 'objects.logo.file.light'],
    ['missing-media', 'two', 'objects.logo.file.light'],
  ]);
  // The first slide shows x.png besides the logo, so it can't share its resources with the second.
  expect(join.slides[0]!.resources).not.toBe(join.slides[1]!.resources);
});

test('what is wrong with the parts of a chart is told where the chart has it', async () => {
  // The null among the colors passes without an issue; 'brand' alone is told.
  const chart = { id: 'sales', type: 'chart', frame, 'category-colors': [null, 'brand'] };
  const pair = pairOf({ one: { objects: [chart] } });
  const words = '| | A |\n| - | - |\n| {{weather}} | 1 |\n| y | 2 |';
  const [slide] = pair.record!.slides;
  // The table is put into the record after reading, as the text that belongs to the chart's id,
  // since `pairOf` writes titles and notes only.
  const slides = [{ ...slide!, text: { ...slide!.text, sales: words } }];
  const join = await joinCompositeRender({ ...pair, record: { ...pair.record!, slides } }, '1', filesOf());
  expect(told(join)).toEqual([
    ['unknown-field', 'one', 'slides.one.text.sales'],
    ['unknown-color-role', 'one', 'slides.one.objects.sales.category-colors'],
  ]);
});

test('with a memo only what changed is built anew', async () => {
  const memo = new RenderMemo();
  const files = filesOf();
  const scenesOf = async (pair: ReturnType<typeof pairOf>) => {
    const join = await joinCompositeRender(pair, '1', files, { memo, theme: paper });
    return new Map((join as RenderableJoin).slides.map(({ slideId, scene }) => [slideId, scene]));
  };
  const before = await scenesOf(pairOf({ one: {}, two: {} }));
  // The second pair adds a slide, changes the order, gives 'two' notes and 'one' another scheme.
  // Neither its new position nor its notes may cost 'two' its scene, which must be the very same
  // object.
  const after = await scenesOf(pairOf({ three: {}, two: {}, one: { scheme: 'dark' } }, { two: 'Breathe' }));
  expect(after.get('two')).toBe(before.get('two'));
  expect(after.get('one')).not.toBe(before.get('one'));
});

test('a slide knows the Actions and nodes of its models once their files are read', async () => {
  const rig = glbRig(filledModel({}, { nodes: [{ name: 'Hips' }], animations: [{ name: 'Walk' }] }));
  const position = { x: 0, y: 0, z: 0 };
  const man = { id: 'man', type: 'model', file: 'media/man.glb', position };
  // The hat hangs on a node 'Head', while the rig has just 'Hips'. In the same way the clip 'Fly'
  // has no animation in the file, and 'Walk' has one.
  const hat = { ...man, id: 'hat', parent: 'man', 'parent-node': 'Head' };
  const clip = (action: string) => ({ type: 'clip', object: 'man', time: 0, action });
  const steps = [{ id: 'go', cues: { a: clip('Walk'), b: clip('Fly') } }];
  const slides = { one: { objects: [man, hat], steps }, two: {} };
  const files = filesOf();
  // Adds the rig to the model records and leaves their revisions and the dependency revision as
  // they were, so whatever changes in the join comes from the rig.
  const buildRenderDependencies: RenderFiles['buildRenderDependencies'] = async (...input) => {
    const dependencies = await files.buildRenderDependencies(...input);
    const records = dependencies.records.map((record) => (record.kind === 'model' ? { ...record, rig } : record));
    return { ...dependencies, records };
  };
  const memo = new RenderMemo();
  // Without a rig nothing is known of nodes and Actions, so neither the wrong node nor the wrong
  // Action is told yet. The memo filled here is used again below and must not hide the issues.
  expect(told(await joined(slides, { memo }, files))).toEqual([]);
  const read = { ...files, buildRenderDependencies };
  const join = await joined(slides, { memo }, read);
  expect(told(join)).toEqual([
    ['parent-node', 'one', 'slides.one.objects.hat.parent-node'],
    ['unknown-action', 'one', 'slides.one.steps.go.cues.b'],
  ]);
  // Both models show the same file, so both have its one Action.
  expect(join.slides[0]!.actions.lengths).toEqual({ man: { Walk: 0 }, hat: { Walk: 0 } });
  const again = await joined(slides, { memo }, read);
  expect(again.slides.map(({ sceneRevision }) => sceneRevision)).toEqual(
    join.slides.map(({ sceneRevision }) => sceneRevision),
  );
});

test('a presentation or a theme that can’t be read gives its issues instead of slides', async () => {
  const discoverTheme = vi.fn<RenderFiles['discoverTheme']>();
  const { readiness, ...unread } = await joinCompositeRender(
    { root: '/deck', issues: [] },
    '1',
    filesOf(new Set(), { discoverTheme }),
  );
  // A pair without a record is refused before the theme is looked for, hence the empty list of
  // calls.
  expect([unread.status, readiness.issues, discoverTheme.mock.calls]).toEqual(['refused', [], []]);

  // This refusal carries a snapshot, so it gives a refused join that can be checked later; the
  // error without one further down makes the join stale instead.
  const refusal = new ThemeDiscoveryError(
    'invalid-value',
    { code: 'themes.unreadable' },
    {
      masterPlace: { at: ['fonts'], position: { line: 3 } },
      refusalSnapshot: { selectionRevision: 'r', workspaceRevision: 'w' },
    },
  );
  const files = filesOf(new Set(), {
    discoverTheme: async () => Promise.reject(refusal),
    recheckThemeWorkspace: async () => Promise.reject(new DependencyStaleError('changed')),
  });
  const refused = await joinCompositeRender(pairOf({ one: {} }), '1', files);
  expect(refused.readiness.issues).toMatchObject([
    { source: 'theme', at: ['fonts'], location: { file: 'master.json', line: 3 }, disposition: 'refuse-presentation' },
  ]);
  // The workspace has changed since the refusal, so the refusal itself no longer holds.
  await expect(verifyRenderJoin(refused, files)).rejects.toThrow(JoinStaleError);

  const unstable = new ThemeDiscoveryError('unreadable-themes', { code: 'themes.unreadable' });
  const changing = filesOf(new Set(), { discoverTheme: async () => Promise.reject(unstable) });
  await expect(joinCompositeRender(pairOf({ one: {} }), '1', changing)).rejects.toThrow(JoinStaleError);
});

test('accepted dependencies that no longer do are read anew, once', async () => {
  const first = await joined({ one: {} });
  const files = filesOf();
  const build = vi.spyOn(files, 'buildRenderDependencies');
  const options = { previousDependencies: first.dependencies, reuseAcceptedDependencies: true };
  // The first pass finds nothing to reuse and ends without a result; the second builds once and
  // arrives at the same revision.
  expect((await joined({ one: {} }, options, files)).dependencyRevision).toBe(first.dependencyRevision);
  expect(build).toHaveBeenCalledTimes(1);
  // Holding the theme without giving it and the previous dependencies is a mistake of the caller,
  // not a refusal.
  await expect(joined({ one: {} }, { held: { theme: true } })).rejects.toThrow(TypeError);
});

test('a join that nobody waits for any more ends between two slides', async () => {
  const files = filesOf();
  const admitted = vi.spyOn(files, 'admitFontRecords');
  const slides = Object.fromEntries(Array.from({ length: 500 }, (_, index) => [`s${index}`, {}]));
  const pair = pairOf(slides);
  const stop = new AbortController();
  // The timer can fire only when the join gives way to the event loop. With 500 slides that
  // happens while they are being resolved, before any font is asked for.
  setTimeout(() => stop.abort(new Error('Enough')));
  await expect(joinCompositeRender(pair, '1', files, { signal: stop.signal })).rejects.toThrow('Enough');
  expect(admitted).not.toHaveBeenCalled();
});

test('while files are read, slides are shown with what is there', async () => {
  const slides = { one: { objects: [image('a', 'media/x.png')] }, two: {} };
  const whole = filesOf();
  const reports: RenderableJoin[] = [];
  const files = filesOf(new Set(), {
    async buildRenderDependencies(input, options) {
      const dependencies = await whole.buildRenderDependencies(input, options);
      const records = dependencies.records.filter(({ reference }) => reference.path !== 'media/x.png');
      // Reports a state without x.png, then waits until the report has arrived, so that it is made
      // while the reading is still going on.
      options.onSettled?.(null, () => ({ dependencies: { ...dependencies, records }, checking: new Set() }));
      await vi.waitUntil(() => reports.length > 0);
      return dependencies;
    },
  });
  const join = await joined(slides, { onProgress: (report) => reports.push(report) }, files);
  // Only the first slide shows the file that is still to come.
  expect(reports[0]!.slides.map(({ arriving }) => arriving)).toEqual([true, undefined]);
  expect(join.inProgress).toBeUndefined();
  expect(join.slides[0]!.arriving).toBeUndefined();
});

test('texts grow to the sizes that a page measured', async () => {
  // Without a height the text has to be measured, so the join lists its signature as unmeasured; a
  // size given under that signature settles it.
  const { height: _, ...place } = frame;
  const join = await joined({ one: { objects: [{ id: 'note', type: 'text', frame: place, 'auto-size': 'height' }] } });
  const signature = join.textSizes.unmeasured.get('one')?.get('note');
  const fitted = await refitJoin(join, new Map([[signature!, { width: 600, height: 345 }]]));
  const heightOf = ({ slides }: RenderableJoin) =>
    slides[0]!.scene.nodes.flatMap((node) => (node.id === 'note' && 'frame' in node ? [node.frame.height] : []));
  expect(heightOf(fitted)).toEqual([345]);
  expect(fitted.textSizes.unmeasured.size).toBe(0);
});

test('the last scene shows what every step has left', async () => {
  const curves = { 'a.opacity': { keyframes: { k: { time: 1, value: 0.5 } } } };
  const objects = [{ id: 'a', type: 'shape', 'shape-type': 'ellipse', frame }];
  const join = await joined({ one: { objects, steps: [{ id: 's', curves }] }, two: {} });
  const opacityOf = (nodes: RenderableJoin['slides'][number]['scene']['nodes']) =>
    nodes.find(({ id }) => id === 'a')!.opacity;
  const [one, two] = join.slides;
  // The curve ends at 0.5, so the opacity goes from 1 in the first scene to 0.5 in the last.
  expect([opacityOf(one!.scene.nodes), opacityOf(one!.finalScene.nodes)]).toEqual([1, 0.5]);
  // Without steps nothing can change, and the last scene is the first one itself.
  expect(two!.finalScene).toBe(two!.scene);
});
