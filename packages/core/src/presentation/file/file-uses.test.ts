/*
 * Lists the files of a small presentation and then renames them, with a record that names files in
 * each place where the code looks for them. Listing the renamed presentation again shows that the
 * new names arrived everywhere. The tests also compare by identity, since whatever names no file
 * has to stay the same object. A last one covers the places that issues point to.
 */
import { expect, test } from 'vitest';
import type { ObjectEntry } from '../../objects/records/object-record.ts';
import { presentationFileUses, renamePresentationFiles } from './file-uses.ts';
import { recordPlace } from './places.ts';
import type { PresentationRecord, SlideRecord } from './records.ts';

const frame = { x: 0, y: 0, width: 1, height: 1 };
/**
 * Each entry keeps its file somewhere else: beside the object and in a property of it, nested in a
 * model, in the poster of a web video, and in the properties of an override. The removal has none.
 */
const objects = {
  photo: {
    type: 'own',
    object: { id: 'photo', type: 'image', frame, restyledFrom: 'media/b.png' },
    file: 'media/a.png',
  },
  title: { type: 'own', object: { id: 'title', type: 'text', frame, model: { type: 'file', file: 'media/t.glb' } } },
  tube: {
    type: 'own',
    object: { id: 'tube', type: 'web-video', frame },
    webVideo: { provider: 'vimeo', id: '1', url: 'u', embedUrl: 'e', poster: 'media/a.png' },
  },
  logo: { type: 'override', properties: { file: 'media/a.png', blur: 2 } },
  gone: { type: 'removal' },
} satisfies Record<string, ObjectEntry>;
const slide: SlideRecord = {
  id: 's',
  layout: 'blank',
  skipped: false,
  objects,
  text: { title: 'Hi' },
  background: { image: { file: 'media/b.png' } },
};
/**
 * Names no file, so renaming must hand back this very object.
 */
const other: SlideRecord = { id: 'o', layout: 'blank', skipped: false, objects: {}, text: {} };
const presentation: PresentationRecord = {
  format: '1.1',
  type: 'presentation',
  id: 'p',
  theme: 'basic',
  slides: [slide, other],
  soundtrack: { files: ['media/a.mp3'] },
  unread: { source: { jingle: ['media/a.mp3'] }, read: {} },
};

test('every use of a file is known', () => {
  const object = (objectId: string, field: string) => ({ kind: 'object', slideId: 's', objectId, field });
  // Paths stand in the order of their first use, and uses in the order of the walk: objects, then
  // background, soundtrack and unread content. That is why the photo, tube and logo share the
  // first row.
  expect([...presentationFileUses(presentation)]).toEqual([
    ['media/a.png', [object('photo', 'file'), object('tube', 'poster'), object('logo', 'file')]],
    ['media/b.png', [object('photo', 'restyled-from'), { kind: 'background', slideId: 's' }]],
    ['media/t.glb', [object('title', 'model.file')]],
    ['media/a.mp3', [{ kind: 'soundtrack' }, { kind: 'unread', slideId: null }]],
  ]);
});

test('uses follow a file to its new name, and nothing else changes', () => {
  // A rename that changes no path gives back the presentation itself, not an equal copy.
  expect(renamePresentationFiles(presentation, (path) => path)).toBe(presentation);
  const renamed = renamePresentationFiles(presentation, (path) => path.replace('media/', 'media/new/'));
  expect([...presentationFileUses(renamed).keys()]).toEqual(
    [...presentationFileUses(presentation).keys()].map((path) => path.replace('media/', 'media/new/')),
  );
  expect(renamed.slides[1]).toBe(other);
  expect(renamed.slides[0]!.objects.gone).toBe(objects.gone);
  // Only the poster inside webVideo changes; the object beside it and the other members of the
  // video stay.
  expect(renamed.slides[0]!.objects.tube).toMatchObject({ object: objects.tube.object, webVideo: { url: 'u' } });
});

test('places lead to what the slide itself says', () => {
  expect(recordPlace(slide, ['steps', 'a'])).toEqual({
    at: ['slides', 's', 'steps', 'a'],
    location: { file: 'presentation.velc' },
  });
});
