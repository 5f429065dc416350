/*
 * Runs a two-page theme, a master and one layout, through a shared document and back. The test
 * builds the document, moves objects with an ordinary slide operation, then replaces the page to
 * undo that, each step starting from the state the last one left.
 */
import { drained } from '@velmora/core/base/resumable';
import { theme } from '@velmora/core/scene/made-slides';
import { themeOfPage } from '@velmora/core/scene/theme-pages';
import { expect, test } from 'vitest';
import { newSharedDocument } from '../../shared/document/crdt.ts';
import { sharedDocumentHandles } from '../../shared/document/layout.ts';
import { readThemePage } from '../../shared/document/read-theme-pages.ts';
import { runOperation } from './run-operation.ts';
import { buildThemeDocument, replaceThemePage, type ThemeFilePage } from './theme-document.ts';

const { master, layouts } = theme;
const plain = layouts.get('plain')!;
const pages: readonly ThemeFilePage[] = [
  { id: 'master', master, scheme: 'light', values: { format: '1.0', name: 'Paper' } },
  { id: 'plain', master, layout: plain, scheme: 'light', values: { format: '1.0' } },
];

// An empty map from the build means that no page was left out for an unreadable table.
test('a page of a theme is edited like a slide, and read back as its file', () => {
  const handles = sharedDocumentHandles(newSharedDocument());
  expect(drained(buildThemeDocument(handles, pages)).size).toBe(0);
  expect(readThemePage(handles, 'master')?.scene).toEqual(master.scene);
  expect(readThemePage(handles, 'plain')?.scene).toEqual(plain.scene);

  // The same frame ends up stored in two ways: whole in the page's own title, but as x and y alone
  // in the override for the logo.
  const context = { origin: 'theme-edit', theme: themeOfPage(pages[1]!) };
  const frame = { x: 0, y: 0, width: 600, height: 200 };
  const transforms = ['title', 'logo'].map((objectId) => ({ objectId, frame }));
  runOperation(handles, { type: 'transformObjects', slideId: 'plain', transforms }, context);
  const { objects } = readThemePage(handles, 'plain')!.scene;
  expect(objects.title).toMatchObject({ type: 'own', placeholder: true, object: { frame } });
  expect(objects.logo).toEqual({ type: 'override', properties: { frame: { x: 0, y: 0 } } });

  // The page before must carry the moved objects: with equal scenes on both sides,
  // replaceThemePage would stage no scene change and the move would stay.
  replaceThemePage(
    handles,
    { ...pages[1]!, layout: { ...plain, scene: { objects, text: {} } } },
    { ...pages[1]!, values: { name: 'Plain' } },
  );
  // The key comes from the layout, not from the values passed in.
  expect(readThemePage(handles, 'plain')).toMatchObject({
    values: { key: 'plain', name: 'Plain' },
    scene: plain.scene,
  });
});
