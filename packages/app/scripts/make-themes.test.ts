/*
 * Holds each theme in the bundled folder, and the example that goes with it, to what all of them
 * must offer. The keys are the names of the theme folders, so a new theme is tested without being
 * listed here. Two tests load the theme: one looks at its layouts and text styles, the other
 * builds a slide from each layout and collects the advice on it. The last reads only the files of
 * the example.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { expect, test } from 'vitest';
import { slideAdvice } from '@velmora/core/scene/advice/slide-advice';
import { deckContext } from '@velmora/core/scene/build/slide-context';
import { bindSlideScene, buildSlideScene } from '@velmora/core/scene/build/slide-scene';
import { resolveSlide } from '@velmora/core/scene/resolve-slide';
import { readCompositePresentation } from '@velmora/core/presentation/file/read-pair';
import { discoverSelectedResolvedTheme } from '@velmora/storage/themes/select-master';

const bundled = fileURLToPath(new URL('../bundled', import.meta.url));
const keys = readdirSync(`${bundled}/themes`);

const BARE = { type: 'presentation', format: '1.0', id: 'a', theme: 'a' } as const;

/** What every theme has, so that words find their places when an author changes the theme. */
const COMMON = 'title section body two-columns comparison statement quote number image image-text chart table steps';

test.each(keys)('the theme %s reads without issues and has what all themes have', async (key) => {
  const { snapshot, selected } = await discoverSelectedResolvedTheme(bundled, key);
  expect(selected.issues).toEqual([]);
  // A theme may have more layouts than these, but none fewer.
  expect([...snapshot.layouts.keys()]).toEqual(expect.arrayContaining([...COMMON.split(' '), 'closing', 'blank']));
  expect(Object.keys(snapshot.master.textStyles!)).toEqual(
    expect.arrayContaining(['title', 'heading', 'body', 'label', 'caption', 'quote', 'number', 'code']),
  );
});

test.each(keys)('the words of %s can be read on every layout in both schemes', async (key) => {
  const { snapshot: theme } = await discoverSelectedResolvedTheme(bundled, key);
  const advice = [...theme.layouts.values()].flatMap(({ key: layout, scene }) =>
    ['light', 'dark'].flatMap((scheme) => {
      // The slide carries the layout's own sample text and no objects, so the advice concerns the
      // theme alone. A layout `title` is tried twice, as light and as dark.
      const record = { id: layout, layout, scheme, skipped: false, objects: {}, text: scene.text };
      const { slide, issues } = resolveSlide({ ...BARE, slides: [record] }, record, theme);
      expect(issues).toEqual([]);
      const deck = deckContext({ slides: [record] });
      const built = bindSlideScene(buildSlideScene(deck, slide, theme.master), deck, slide);
      // A refused slide would otherwise leave no scene to advise on, and the error names the
      // layout.
      if (built.status === 'refused') throw new Error(`${layout} can't be built`);
      // Only advice about missing alternative texts is passed over. Any other advice fails the
      // test, even if it isn't about legibility.
      return slideAdvice(slide, built.scene, () => undefined).filter(({ id }) => !id.includes('missing-alt'));
    }),
  );
  expect(advice.map(({ message }) => message)).toEqual([]);
});

test.each(keys)('the example of %s shows a picture, a chart, a table, something that moves, and notes', (key) => {
  const folder = `${bundled}/examples/${key}`;
  // The order of the names decides which text is which. The defaults are there for the types: a
  // missing file already throws in `readFileSync`.
  const [jsonText = '', markdownText = ''] = ['presentation.velc', 'slides.md'].map((name) =>
    readFileSync(`${folder}/${name}`, 'utf8'),
  );
  const { record, issues } = readCompositePresentation({ root: folder, jsonText, markdownText });
  // Comes before `record!`, so that a file that can't be read shows its issues.
  expect(issues).toEqual([]);
  const slides = record!.slides;
  expect(slides.length).toBeGreaterThanOrEqual(8);
  // Empty notes count as none, and so does an empty list of steps below.
  expect(slides.every(({ notes }) => notes)).toBe(true);
  expect(slides.some(({ steps }) => steps?.length)).toBe(true);
  expect(slides.map(({ layout }) => layout)).toEqual(expect.arrayContaining(['chart', 'table']));

  // Files are looked for only in overrides; an override without a `file` adds nothing to the list.
  const files = slides.flatMap(({ objects }) =>
    Object.values(objects).flatMap((entry) => (entry.type === 'override' ? (entry.properties.file ?? []) : [])),
  );
  // With an empty list the loop below would check nothing and pass.
  expect(files.length).toBeGreaterThan(0);
  for (const file of files) expect(existsSync(`${folder}/${String(file)}`), String(file)).toBe(true);
});
