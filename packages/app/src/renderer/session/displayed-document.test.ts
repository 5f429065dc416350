/*
 * Checks that unchanged parts of a document keep their identity, not just their values, when texts
 * get their measured sizes and when a selection comes back from the host. The tests therefore
 * compare with toBe wherever a record has to be the old one.
 */
import { expect, test } from 'vitest';
import type { DocumentSnapshot } from '../../shared/contracts/runtime-snapshot.ts';
import { DisplayedDocument } from './displayed-document.ts';
import { LocalSelection } from './local-selection.ts';

const slide = (id: string, words: string) => ({
  id,
  objects: [
    { id: 'title', type: 'text', autoSize: 'height', text: words, frame: { x: 0, y: 0, width: 90, height: 10 } },
    { id: 'box', type: 'shape', frame: { x: 0, y: 50, width: 90, height: 10 } },
  ],
});

const documentOf = (...slides: unknown[]) =>
  ({ theme: 'plain', presentation: { slides } }) as unknown as DocumentSnapshot;

test('slides and objects that nothing has changed stay the very same records, in the size of their words', () => {
  const displayed = new DisplayedDocument();
  const sizes = { title: { box: '', height: 40 } };
  // Each call passes a new function, so the presentation as a whole never counts as unchanged; the
  // sameness has to come from the records kept for each slide.
  const shown = (document: DocumentSnapshot) => displayed.of(document, () => sizes).presentation.slides;
  const [first, second] = [slide('first', 'Sea'), slide('second', 'Land')];
  const before = shown(documentOf(first, second));
  expect(before[0]!.objects[0]).toMatchObject({ text: 'Sea', frame: { height: 40 } });
  expect(shown(documentOf(first, second))).toBe(before);

  // The second slide is made anew under its id: its box is equal but another object, and the old
  // record has to replace it.
  const edited = documentOf(first, slide('second', 'Island'));
  const after = shown(edited);
  expect(after[0]).toBe(before[0]);
  expect(after[1]!.objects[0]).toMatchObject({ text: 'Island', frame: { height: 40 } });
  expect(after[1]!.objects[1]).toBe(before[1]!.objects[1]);
  expect(shown({ ...edited })).toBe(after);
});

test('a selection stays the very same record when the host answers it', () => {
  const chosen = { activeSlideId: 'first', selectedSlideIds: ['first'], objectIds: ['box'], primaryObjectId: 'box' };
  const none = { ...chosen, objectIds: [], primaryObjectId: null };
  const published = (selection: object) => ({ ...documentOf(slide('first', 'Sea')), selection }) as DocumentSnapshot;
  const local = new LocalSelection();
  local.choose(chosen, none);
  const before = local.shownIn(published(none), 1, published(none));
  expect(before.selection).toEqual(chosen);
  local.answered(2);
  // The published selection is an equal copy, so toBe passes only if the earlier record is handed
  // back.
  expect(local.shownIn(published({ ...chosen, objectIds: ['box'] }), 2, before).selection).toBe(before.selection);
});
