/*
 * Checks answers made from bytes in memory and from files on disk, both of which go through the
 * same handling of ranges and headers. The file tests pull the body chunk by chunk, so that they
 * can move or replace the file between two reads. Each read locates and opens the file anew and
 * compares its identity, which is what these tests rely on.
 */
import { lstatSync, renameSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { ServedResponse } from '@velmora/shell/desktop-shell';
import { expect } from 'vitest';
import { test } from '../../../../../tests/scratch-folder.ts';
import { bytesResponse, fileRangeResponse } from './file-response.ts';

const CHUNK = 2 ** 20;
const facts = { method: 'GET', rangeHeader: null, modifiedAt: 0, contentType: 'video/mp4' } as const;

/**
 * Taken by hand rather than in a loop: nothing is read until the next chunk is asked for, which
 * leaves time to change the disk.
 */
const chunksOf = ({ body }: ServedResponse) => (body as AsyncIterable<Uint8Array>)[Symbol.asyncIterator]();
const textOf = ({ body }: ServedResponse) => Buffer.from(body as Uint8Array).toString();

test('a part of a file, the headers alone, and a range that isn’t there', () => {
  const bytes = new TextEncoder().encode('0123456789');
  const part = bytesResponse({ ...facts, rangeHeader: 'bytes=-3' }, bytes);
  expect(part).toMatchObject({ status: 206, headers: { 'content-length': '3', 'content-range': 'bytes 7-9/10' } });
  expect(textOf(part)).toBe('789');
  const { body, ...head } = bytesResponse({ ...facts, method: 'HEAD', rangeHeader: 'bytes=-3' }, bytes);
  expect([body, head]).toEqual([undefined, { status: part.status, headers: part.headers }]);
  expect(bytesResponse({ ...facts, rangeHeader: 'bytes=10-' }, bytes)).toEqual({
    status: 416,
    headers: {
      'accept-ranges': 'bytes',
      'content-range': 'bytes */10',
      'last-modified': 'Thu, 01 Jan 1970 00:00:00 GMT',
    },
  });
  // With no range the end is size - 1, here -1, and the length is -1 - 0 + 1 = 0.
  expect(bytesResponse(facts, new Uint8Array())).toMatchObject({ status: 200, headers: { 'content-length': '0' } });
});

test('a file is sent in chunks from wherever it is, and never goes on with another one', async ({ folder }) => {
  let path = join(folder, 'movie');
  const bytes = Buffer.alloc(3 * CHUNK, 'abc');
  writeFileSync(path, bytes);
  const response = fileRangeResponse({
    ...facts,
    rangeHeader: 'bytes=1-',
    size: bytes.length,
    // Reads the variable anew at each call, so the later change of path reaches an answer already
    // under way.
    locate: () => path,
    identity: lstatSync(path, { bigint: true }),
    signal: new AbortController().signal,
  });
  const chunks = chunksOf(response);
  expect(bytes.subarray(1, CHUNK + 1).equals((await chunks.next()).value)).toBe(true);

  const moved = join(folder, 'moved');
  renameSync(path, moved);
  path = moved;
  expect(bytes.subarray(CHUNK + 1, 2 * CHUNK + 1).equals((await chunks.next()).value)).toBe(true);

  // The bytes are the same as before, so only the identity of the file can tell the two apart.
  writeFileSync(join(folder, 'new'), bytes);
  renameSync(join(folder, 'new'), moved);
  await expect(chunks.next()).rejects.toThrow(`${moved} is another file than the one admitted`);
});

test('a file that a cloud drive still fetches is read in turns until it is whole', async ({ folder }) => {
  const path = join(folder, 'movie');
  writeFileSync(path, Buffer.alloc(3 * CHUNK));
  const turns: string[] = [];
  const response = fileRangeResponse({
    ...facts,
    size: 3 * CHUNK,
    locate: () => path,
    identity: lstatSync(path, { bigint: true }),
    signal: new AbortController().signal,
    downloads: {
      fingerprint: 'f',
      // Asked before each of the three chunks: the first two take a turn, then the file counts as
      // whole and the third is read directly.
      whole: () => turns.length === 2,
      turn: (_file, fingerprint, read) => (turns.push(fingerprint), read()),
    },
  });
  let length = 0;
  for await (const chunk of response.body as AsyncIterable<Uint8Array>) length += chunk.length;
  expect([length, turns]).toEqual([3 * CHUNK, ['f', 'f']]);
});
