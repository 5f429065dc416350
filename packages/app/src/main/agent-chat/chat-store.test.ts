/*
 * Runs the chat store on a real scratch folder, with one sample chat that the tests share. They
 * save it and read it back through the store, and look at the disk directly for what the store
 * doesn't tell, such as permissions and leftover files. Malformed chats are written by hand over a
 * saved one, so that the folder is already there.
 */
import { readdir, stat, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect } from 'vitest';
import { test } from '../../../../../tests/scratch-folder.ts';
import type { AgentTurn } from '../../shared/contracts/agent-chat.ts';
import { AgentChatStore } from './chat-store.ts';

/**
 * Must be a lowercase canonical UUID, or save throws.
 */
const ID = '3f2b1c9e-5a53-4a7e-9a37-0f9a3b1c2d4e';
/**
 * Loading changes some values, so this turn uses ones that survive it. An undo other than 'undone'
 * would come back as 'unavailable' and break the comparison.
 */
const TURN: AgentTurn = {
  id: 'turn-1',
  request: {
    text: 'Make it red',
    context: { slideId: 'one', objectIds: ['title'], at: { stepId: null, time: 0 } },
    contextLabels: { slide: 'Slide 1', selection: 'Title', selectionNamed: true, playhead: null },
    attachments: [{ name: 'sea.png', mimeType: 'image/png' }],
  },
  status: 'done',
  startedAt: 1,
  endedAt: 2,
  steps: [{ label: 'Read the presentation', state: 'done' }],
  blocks: [
    { kind: 'text', text: 'It is **red** now.' },
    { kind: 'cost', cost: { id: 'cost-1', purpose: 'A photo', unit: 'images', amount: 1, answer: 'declined' } },
  ],
  undo: 'undone',
};
const CHAT = { id: ID, title: 'Make it red', createdAt: 1, updatedAt: 5, turns: [TURN] };

test('a chat reads back as it was saved, and only its author can read it', async ({ folder }) => {
  const store = new AgentChatStore(folder);
  await store.save('w', CHAT);
  expect(await store.load('w', ID)).toEqual(CHAT);
  const preview = 'It is red now.';
  expect(await store.list('w')).toEqual([{ id: ID, title: 'Make it red', preview, updatedAt: 5 }]);
  const chats = join(folder, 'tvq/w/agent-chats');
  // The mask drops the bits for the kind of file and leaves the permissions.
  expect((await stat(chats)).mode & 0o777).toBe(0o700);
  expect((await stat(join(chats, `${ID}.json`))).mode & 0o777).toBe(0o600);

  const names = [];
  // A repeated name gets a number, a path is cut to its last part, and ".." leaves nothing usable,
  // so the fallback name is taken.
  for (const name of ['image.png', 'image.png', '../x.png', '..']) {
    names.push((await store.saveAttachment('w', ID, name, Buffer.from('x'))).name);
  }
  expect(names).toEqual(['image.png', 'image-2.png', 'x.png', 'picture']);
  expect(await store.attachmentPath('w', ID, 'image-2.png')).toBe(join(chats, ID, 'image-2.png'));
  // The second name leads to the chat's own file, which does exist. So it is the check of the name
  // that refuses it, not a missing file.
  for (const name of ['.hidden', `../${ID}.json`, 'none.png']) {
    expect(await store.attachmentPath('w', ID, name)).toBeUndefined();
  }
  await store.delete('w', ID);
  // Deleting a chat that is already gone is no error.
  await store.delete('w', ID);
  expect(await readdir(chats)).toEqual([]);
  await expect(store.delete('w', '../other')).rejects.toThrow('Not a chat id');
});

test('chats are found again when their drive has another number', async ({ folder }) => {
  const store = new AgentChatStore(folder);
  await store.save('1-22-333', CHAT);
  expect(await store.list('1-22-444')).toEqual([]);
  // Only the first number may differ. This list call also moves the folder, which the load below
  // relies on, as load looks in the current workspace alone.
  expect(await store.list('7-22-333')).toMatchObject([{ id: ID }]);
  expect(await store.load('7-22-333', ID)).toEqual(CHAT);
});

test('what is malformed in a chat is left out', async ({ folder }) => {
  const store = new AgentChatStore(folder);
  await store.save('w', CHAT);
  const file = join(folder, 'tvq/w/agent-chats', `${ID}.json`);
  const tokens = { kind: 'cost', cost: { unit: 'tokens', amount: 1 } };
  // The first turn should lose just its block with an unknown unit. The second has no request text
  // and should go altogether.
  const turns = [
    { ...TURN, blocks: [tokens, ...TURN.blocks] },
    { ...TURN, request: {} },
  ];
  const written = JSON.stringify({ id: ID, title: 'x', 'created-at': 1, 'updated-at': 5, turns });
  // One nested key is put in kebab case. If keys weren't converted at that depth, the turn would
  // have no labels and be dropped.
  await writeFile(file, written.replaceAll('contextLabels', 'context-labels'));
  expect((await store.load('w', ID))!.turns.map(({ blocks }) => blocks)).toEqual([TURN.blocks]);
  // Its only turn is malformed, and a chat without turns isn't listed.
  await writeFile(file, JSON.stringify({ id: ID, title: 'x', 'created-at': 1, 'updated-at': 5, turns: [{}] }));
  expect(await store.list('w')).toEqual([]);
});
