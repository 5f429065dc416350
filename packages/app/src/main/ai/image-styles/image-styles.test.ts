/*
 * Runs the style library against files in a scratch folder, without any model. The first test
 * follows one style through saving, duplicating, export, deletion and import, and ends with a file
 * from a newer format. The second stores a sample and then changes the style's prompt beneath it.
 * Both look at the library through its listing, so they check what was written to disk.
 */
import { writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect } from 'vitest';
import { test } from '../../../../../../tests/scratch-folder.ts';
import { StyleLibrary } from './style-library.ts';

/**
 * The untidy name is deliberate: saving has to turn it into "Ink", which the expected names below
 * rely on.
 */
const INK = { name: ' Ink\n', prompt: 'As ink', previewPrompt: 'A cat', transparentBackground: true };

test('a library begins with the shipped styles, and keeps what its author makes of them', async ({ folder }) => {
  const place = join(folder, 'image-styles');
  // Each call gives a new instance on the same folder, so the names come from disk and not from
  // the memory of the instance that made the change.
  const open = () => new StyleLibrary(place, (file) => `at ${file}`);
  const library = open();
  const names = async () => (await open().list({ previews: false })).map(({ definition }) => definition.name);
  expect(await names()).toHaveLength(6);
  // Emptying the folder leaves the folder itself in place. The next instance finds it there and
  // doesn't write the shipped styles again, or the expected names below would include them.
  for (const { id } of await library.list({ previews: false })) await library.delete(id);
  const ink = await library.save(INK);
  await library.duplicate(ink);
  await library.duplicate(ink);
  expect(await names()).toEqual(['Ink', 'Ink 2', 'Ink 3']);
  await expect(library.save({ ...INK, prompt: ' ' })).rejects.toThrow();

  const shared = await library.export();
  await library.delete(ink);
  await expect(library.definition(ink)).rejects.toThrow('This style is no longer in the library');
  expect(await library.import(shared)).toHaveLength(3);
  // Import neither replaces nor renames: "Ink 2" and "Ink 3" were still there, so each now appears
  // twice, under different ids.
  expect(await names()).toEqual(['Ink', 'Ink 2', 'Ink 2', 'Ink 3', 'Ink 3']);
  // The id of the deleted style still gives a file name that the library takes for a style. One
  // such file makes the whole listing fail.
  await writeFile(join(place, `${ink}.json`), '{"velmora": "99.0", "styles": []}');
  await expect(names()).rejects.toThrow('A newer version of VelMora saved your style library.');
});

test('a sample belongs to the style that it was made in', async ({ folder }) => {
  const library = new StyleLibrary(join(folder, 'image-styles'), (file) => `at ${file}`);
  const id = await library.save(INK);
  const sample = { source: Uint8Array.of(1), restyled: Uint8Array.of(2) };
  const preview = async () => (await library.list({ previews: true })).find((each) => each.id === id)!.preview;
  // The definition has the untrimmed name, unlike the stored one. The sample still counts as
  // current, because names play no part in that comparison.
  await library.storePreview(id, INK, sample, 'brush');
  expect(await preview()).toEqual({
    source: expect.stringMatching(/^at .*-source\.webp$/),
    restyled: expect.stringMatching(/^at .*-restyled\.webp$/),
    transparent: true,
  });
  // Saving under the same id replaces the definition and leaves the sample files alone.
  await library.save({ ...INK, prompt: 'As charcoal' }, id);
  expect(await preview()).toMatchObject({ outdated: true });
});
