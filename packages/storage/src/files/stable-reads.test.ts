/*
 * Exercises stable reads on real files, pipes and links in a scratch folder. The first test checks
 * what the readers return, the next two what is refused because of a file's kind, size, content or
 * place. The last two change the file from inside the read, through the callbacks that the readers
 * take, so that the change falls between opening and the final check without any timing.
 */
import { execFileSync } from 'node:child_process';
import { appendFileSync, mkdirSync, renameSync, symlinkSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { authorMessageOf } from '@velmora/core/messages/author-message';
import { expect } from 'vitest';
import { test } from '../../../../tests/scratch-folder.ts';
import { IncompleteFileReadError, UnstableFileReadError } from './read-errors.ts';
import {
  digestStableFile,
  readBoundedText,
  readStableFileParts,
  readStableFilePrefixSnapshot,
  readStableFileSnapshot,
  readStableFileStream,
  withStableFile,
} from './stable-reads.ts';

const text = (bytes: Uint8Array) => Buffer.from(bytes).toString();

test('whole files, parts, texts and digests', async ({ folder }) => {
  const path = join(folder, 'a.txt');
  // The byte order mark takes three bytes in UTF-8, so the file has 3 + 5 = 8 bytes, exactly the
  // limit given below. The snapshot keeps the mark; the decoded text drops it.
  writeFileSync(path, '\ufeffhello');
  const whole = await readStableFileSnapshot(path, 8, 'Text', { containmentRoot: folder });
  expect([text(whole.bytes), whole.size]).toEqual(['\ufeffhello', 8]);
  expect((await readBoundedText(path, 'Text')).text).toBe('hello');

  // Offsets count bytes of the file, mark included: 3 is the `h`. From 6 only 8 - 6 = 2 bytes
  // remain, and from 13 none, which is an empty result and no error.
  const parts = await readStableFileParts(path, 'Text', async (range, size) => [
    text(await range(3, 2)),
    text(await range(6, 100)), // past the end there are fewer
    text(await range(size + 5, 1)),
  ]);
  expect(parts.value).toEqual(['he', 'lo', '']);
  expect(parts.fingerprint).toBe(whole.fingerprint);
  await expect(readStableFileParts(path, 'Text', (range) => range(-1, 2))).rejects.toThrow(
    'A file range must be non-negative safe integers',
  );
  // A length of 0 reads no content, but the size is still that of the whole file.
  expect(await readStableFilePrefixSnapshot(path, 0, 'Text')).toMatchObject({ size: 8, bytes: new Uint8Array() });

  writeFileSync(path, 'abc');
  expect((await digestStableFile(path, 'Text')).sha256).toBe(
    'ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad',
  );
});

test('what is no plain file, too large, empty or not text is refused', async ({ folder }) => {
  const at = (name: string) => join(folder, name);
  // Opening a pipe that nobody writes to would normally block. The non-blocking flag lets the open
  // return, and the check of the kind then refuses it.
  execFileSync('mkfifo', [at('pipe')]); // must not hold the reader
  writeFileSync(at('five'), 'five.');
  writeFileSync(at('empty'), '');
  // In UTF-8 this byte starts a longer sequence, so alone it can't be decoded.
  writeFileSync(at('latin'), new Uint8Array([0xe4]));
  await expect(readStableFileSnapshot(at('pipe'), 9, 'Image')).rejects.toThrow(
    `Image is not a regular file: ${at('pipe')}`,
  );
  await expect(readStableFileSnapshot(at('five'), 4, 'Image')).rejects.toThrow('Image exceeds the 4-byte limit');
  await expect(readStableFileSnapshot(at('empty'), 9, 'Image', { requireNonEmpty: true })).rejects.toThrow(
    IncompleteFileReadError,
  );
  const refusal: unknown = await readBoundedText(at('latin'), 'Text').catch((error: unknown) => error);
  expect(authorMessageOf(refusal)).toEqual({ code: 'file.read-failed', values: { file: 'latin' } });
});

test('no link is followed, neither at the end nor on the way', async ({ folder }) => {
  const at = (name: string) => join(folder, name);
  mkdirSync(at('real'));
  writeFileSync(at('real/a'), 'a');
  symlinkSync(at('real/a'), at('link'));
  symlinkSync(at('real'), at('linked'));
  const read = (path: string, containmentRoot = folder) =>
    readStableFileSnapshot(path, 9, 'Image', { containmentRoot });
  // The open itself fails here, because its flags forbid a link as the last part of the path.
  await expect(read(at('link'))).rejects.toMatchObject({ code: 'ELOOP' });
  // Those flags don't cover folders on the way, so this file does open; the walk down from the
  // root finds the link.
  await expect(read(at('linked/a'))).rejects.toThrow('Image traverses a symbolic link');
  await expect(read(at('linked/a'), at('linked'))).rejects.toThrow('containing directory is not a real directory');
  // With no folder at the root's path, the read counts as disturbed. Once the folder is made
  // below, the same call gets as far as the containment check.
  await expect(read(at('real/a'), at('elsewhere'))).rejects.toThrow(UnstableFileReadError);
  mkdirSync(at('elsewhere'));
  await expect(read(at('real/a'), at('elsewhere'))).rejects.toThrow('Image escapes its containing directory');
});

// The first case keeps the size at five bytes, so only the fingerprint can give it away. In the
// last two the open handle still reaches the old file, which is why the path is looked at again as
// well.
test.for<[string, (path: string) => void]>([
  ['rewritten with as many bytes', (path) => writeFileSync(path, 'world')],
  ['made longer', (path) => appendFileSync(path, '!')],
  ['replaced', (path) => (writeFileSync(`${path}.new`, 'hello'), renameSync(`${path}.new`, path))],
  ['moved away', (path) => renameSync(path, `${path}.old`)],
])('a file that is %s during the read is not taken for whole', async ([, change], { folder }) => {
  const path = join(folder, 'a');
  writeFileSync(path, 'hello');
  const reading = withStableFile(path, 'Movie', {}, async (read) => {
    change(path);
    // Five is the length of `hello`, as if the whole file had been read before the change.
    await read.verifyRead(5);
  });
  await expect(reading).rejects.toThrow(`Movie changed while it was being read: ${path}`);
});

// The file has 5 bytes when opened, and the sixth ends the read either way. With a limit of 5 it
// is over the limit, which is checked first; with 99 it is merely more than the file had.
test.for([
  [5, 'Movie exceeds the 5-byte limit'],
  [99, 'Movie changed while it was being read'],
] as const)('a file that grows is not read on, up to %i bytes', async ([limit, message], { folder }) => {
  const path = join(folder, 'a');
  writeFileSync(path, 'hello');
  const growing = readStableFileStream(path, 'Movie', { limit }, (size, offset) => {
    appendFileSync(path, 'more');
    // Fails if the stream asks for another buffer after that extra byte, when the offset would be
    // 6.
    expect(offset).toBeLessThanOrEqual(size);
    return new Uint8Array(offset < size ? size : 1);
  });
  await expect(growing).rejects.toThrow(message);
});
