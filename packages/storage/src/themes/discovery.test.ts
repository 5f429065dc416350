/*
 * Runs theme discovery, selection, packaging and stable reading against real folders. Each test
 * gets its own temporary root, fills the themes folder below it and compares the answers, with the
 * issues told beside them. Most cases put something broken or odd next to something valid, to show
 * that the one doesn't hide the other.
 */
import { cp, mkdir, mkdtemp, realpath, rename, rm, symlink, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ThemeDiscoveryError } from '@velmora/core/themes/discovered';
import { discoverThemeLayouts, readThemeWorkspaceStably } from './discovery.ts';
import { readTheme } from './folder.ts';
import { listThemePackageFiles } from './packaged-files.ts';
import { discoverSelectedMaster, discoverSelectedResolvedTheme, discoverThemeGallery } from './select-master.ts';
import { themeWorkspaceRevision } from './workspace-revision.ts';

let root: string;
// The temporary folder may itself lie behind a link, as on macOS. Resolving it first lets paths
// built from root equal those that discovery reports.
beforeEach(async () => (root = await realpath(await mkdtemp(join(tmpdir(), 'themes-')))));
afterEach(() => rm(root, { recursive: true, force: true }));

/**
 * The id is a valid UUID, and there is no name. Tests that need a flaw override one property, so
 * that nothing else can be refused.
 */
const MASTER = { velmora: '1.0', type: 'master', id: '6a1f0a52-9f65-4c3e-8f3b-0c86cf4a1b11' };
const LAYOUT = { velmora: '1.0', type: 'layout' };
const frame = { x: 0, y: 0, width: 100, height: 100 };
/**
 * The file is unknown because tests pass either one path or a record with a path for each scheme.
 */
const picture = (id: string, file: unknown) => ({ id, type: 'image', file, frame });

/** Writes files below the themes folder: records as JSON, texts as they are. */
async function themes(files: Record<string, object | string>): Promise<void> {
  // A later call adds files or overwrites them but removes none, so a test can build on what it
  // wrote before.
  for (const [name, content] of Object.entries(files)) {
    const path = join(root, 'themes', name);
    await mkdir(dirname(path), { recursive: true });
    await writeFile(path, typeof content === 'string' ? content : JSON.stringify(content));
  }
}

test('a presentation without themes has none, and no master', async () => {
  expect(await discoverThemeLayouts(root)).toMatchObject({ themes: [], layouts: [], issues: [] });
  // The caught error becomes the value, so that class and content can both be checked. If the call
  // succeeded, its result would fail the class check.
  const refused = await discoverSelectedMaster(root, 'basic').catch((error: unknown) => error);
  expect(refused).toBeInstanceOf(ThemeDiscoveryError);
  expect(refused).toMatchObject({
    code: 'missing-theme-master',
    refusalSnapshot: { workspaceRevision: await themeWorkspaceRevision(join(root, 'themes')) },
  });
});

test('a theme in use opens whatever else is broken, and the issues are exactly those', async () => {
  await themes({
    'basic/master.json': { ...MASTER, 'layout-order': ['title', 'gone'] },
    'basic/title.json': { ...LAYOUT, objects: [picture('logo', 'Art/Logo.png'), picture('photo', 'art/none.png')] },
    'basic/quote.json': { ...LAYOUT, velmora: '2.0' },
    'basic/broken.json': '{ "velmora": ',
    'basic/schemes.json': { ...LAYOUT, objects: [picture('sky', { light: 'art/logo.png', noon: 'art/logo.png' })] },
    'basic/art/logo.png': 'x',
    'other/title.json': LAYOUT,
    'Not a key/master.json': MASTER,
  });
  const { selected, snapshot } = await discoverSelectedResolvedTheme(root, 'basic');
  // The master gives no name, so the expected one follows the folder's key, with a capital.
  expect(selected.master.name).toBe('Basic');
  // The order is schemes before title, although the master's layout-order puts title first.
  expect([...snapshot.layouts.keys()]).toEqual(['schemes', 'title']);
  // Layouts that can't be read are told here under their keys and don't appear among the issues
  // below.
  expect([...snapshot.layoutErrors!].map(([key, { code }]) => [key, code])).toEqual([
    ['broken', 'json.syntax'],
    ['quote', 'newer-major-version'],
  ]);
  // Places name objects by id, not by index. Of the picture sky only noon is refused; light
  // passes, since art/logo.png exists in just that spelling. The picture logo asks for
  // Art/Logo.png, which differs from the disk in case alone.
  expect(snapshot.issues.map(({ file, code, at }) => [file, code, at?.join('.')])).toEqual([
    ['master.json', 'unknown-layout', 'layout-order'],
    ['schemes.json', 'unknown-scheme', 'objects.sky.file.noon'],
    ['title.json', 'file-spelling-mismatch', 'objects.logo.file'],
    ['title.json', 'missing-media', 'objects.photo.file'],
  ]);
  // The snapshot's issues concern the chosen theme alone, while those of the selection also tell
  // that the folder other has no master.
  expect(selected.issues.filter(({ path }) => path?.startsWith(join(root, 'themes', 'other')))).toMatchObject([
    { code: 'missing-theme-master' },
  ]);
});

test('a cloud drive’s copies of theme files are no layouts, and change nothing', async () => {
  await themes({ 'basic/master.json': MASTER, 'basic/title.json': LAYOUT });
  const before = await discoverThemeLayouts(root);
  const mark = '(Ada’s conflicted copy 2027-01-03)';
  await themes({ [`basic/master ${mark}.json`]: MASTER, [`basic/title ${mark}.json`]: LAYOUT });
  // Comparing the whole answer shows that the copies add no issue either.
  expect(await discoverThemeLayouts(root)).toEqual(before);
  expect((await listThemePackageFiles(join(root, 'themes/basic'))).map(({ file }) => file)).toEqual([
    'master.json',
    'title.json',
  ]);
});

test('each theme of the gallery has its master or the reason why not', async () => {
  await themes({
    'good/master.json': MASTER,
    'bad/master.json': { ...MASTER, size: { width: -1, height: 5 } },
    'nameless/master.json': { ...MASTER, id: 'x' },
  });
  const { masters, issues } = await discoverThemeGallery(root);
  // The theme nameless is left out because its id is no UUID, and an issue tells so. The theme bad
  // has a valid id, so it keeps its entry, with the error in place of a master.
  expect([...masters.keys()]).toEqual(['bad', 'good']);
  expect(masters.get('bad')).toMatchObject({ code: 'invalid-value', masterPlace: { at: ['size', 'width'] } });
  expect(masters.get('good')).toMatchObject({ themeKey: 'good' });
  expect(issues).toMatchObject([{ code: 'invalid-uuid' }]);
});

test('a reading counts only when nothing changed under it', async () => {
  await themes({ 'basic/master.json': MASTER });
  let reads = 0;
  const read = vi.fn(async () => {
    // The first two readings each add a file and so spoil themselves. The third leaves the folder
    // alone, and its result is the one returned.
    if (++reads < 3) await themes({ [`basic/art/${reads}.png`]: 'x' });
    return { issues: [], dependencyPaths: [], reads };
  });
  expect(await readThemeWorkspaceStably(root, read)).toMatchObject({ reads: 3 });

  const restless = readThemeWorkspaceStably(root, async () => {
    // The counter goes on from 3, so each attempt adds a file with a new name, beginning with
    // 4.png. No reading can settle, and the call must give up.
    await themes({ [`basic/art/${++reads}.png`]: 'x' });
    return { issues: [], dependencyPaths: [] };
  });
  await expect(restless).rejects.toMatchObject({
    code: 'unreadable-themes',
    authorMessage: { code: 'themes.unstable' },
  });
});

test('themes behind a link are not read', async () => {
  await themes({ 'basic/master.json': MASTER });
  // The files stay complete and reachable through the link, so only the link itself can be the
  // reason for the refusal.
  await rename(join(root, 'themes'), join(root, 'elsewhere'));
  await symlink(join(root, 'elsewhere'), join(root, 'themes'));
  await expect(discoverSelectedMaster(root, 'basic')).rejects.toMatchObject({ code: 'missing-theme-master' });
});

test('a layout that a crash left on its way is told', async () => {
  const transaction = join(root, '.vq-transactions', MASTER.id);
  await mkdir(join(transaction, 'themes', 'basic'), { recursive: true });
  await writeFile(join(transaction, 'themes', 'basic', 'quote.json'), '{}');
  const { issues } = await discoverThemeLayouts(root);
  // The issue names the place below themes where the layout belongs, not the transaction folder
  // where it lies.
  expect(issues).toMatchObject([
    { code: 'interrupted-layout-move', path: join(root, 'themes', 'basic', 'quote.json') },
  ]);
});

test('a package holds what the documents name, in their spelling', async () => {
  await themes({
    'basic/master.json': { ...MASTER, objects: [picture('logo', 'Art/logo.png')] },
    'basic/title.json': { ...LAYOUT, name: 'Opening' },
    'basic/art/logo.png': 'x',
    'basic/art/unused.png': 'x',
    'basic/.DS_Store': 'x',
  });
  const folder = join(root, 'themes', 'basic');
  // Here file is the spelling on disk and packaged the one in the document. The unused picture and
  // .DS_Store are left out because no document names them.
  expect(await listThemePackageFiles(folder)).toEqual([
    { file: 'art/logo.png', packaged: 'Art/logo.png' },
    { file: 'master.json', packaged: 'master.json' },
    { file: 'title.json', packaged: 'title.json' },
  ]);
  expect(await readTheme(folder)).toMatchObject({ name: 'basic', layouts: [{ key: 'title', name: 'Opening' }] });
  // Now two files differ only in the case of their names. Reading the folder as one theme refuses
  // that, while discovery still answers with a single layout.
  await cp(join(folder, 'title.json'), join(folder, 'Title.json'));
  await expect(readTheme(folder)).rejects.toThrow('title.json');
  // Slides go on with the layout that they had.
  expect((await discoverThemeLayouts(root)).layouts).toMatchObject([{ key: 'title', layout: { name: 'Opening' } }]);
});
