/*
 * Lets members of different standing claim files through one shared document, and reads back which
 * names each of them finds taken.
 */
import { expect, test } from 'vitest';
import { newSharedDocument } from '../../shared/document/crdt.ts';
import { sharedDocumentHandles } from '../../shared/document/layout.ts';
import { NO_ROOM } from '../collaboration/no-room.ts';
import type { JoinableRoom } from '../collaboration/room-link.ts';
import { FileClaims } from './file-claims.ts';

const handles = sharedDocumentHandles(newSharedDocument());
const alone = {
  handles,
  core: { document: { slides: [] } },
  folder: { root: '/talk' },
  copyingService: async () => null,
} as unknown as ConstructorParameters<typeof FileClaims>[0];
const member = (room: JoinableRoom) => new FileClaims({ ...alone, room });

test('people who edit together leave each other the names of their files', () => {
  const [ada, ben] = [member({ ...NO_ROOM, standing: 'writer' }), member({ ...NO_ROOM, standing: 'follower' })];
  const takenFor = (claims: FileClaims) => claims.turn([]).taken;
  // The accent is a character of its own here; claim composes it with the letter before the name
  // is shared.
  ada.turn([]).claim(['media/Pictures/Cafe\u0301.png', '../outside.png']);
  ben.turn([]).claim(['media/plan.png']);
  // Without a room, claim returns before it touches the shared document, so this name turns up in
  // neither list.
  member(NO_ROOM).turn([]).claim(['media/alone.png']);
  expect(takenFor(ada)).toEqual(['media/plan.png']);
  expect(takenFor(ben)).toEqual(['media/Pictures/Café.png']);

  // Letter case doesn't count, and a folder covers the paths below it. The claim stays in the
  // document; it is only left out of Ben's list.
  ben.turn([]).vacate(['media/pictures']); // the whole folder was moved away
  expect(takenFor(ben)).toEqual([]);
});
