/** The id by which a presentation is known, and a new one for a copy. */
import { randomUUID } from 'node:crypto';
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { withoutByteOrderMark } from '@velmora/core/base/text/utf8';
import { isLowercaseCanonicalUuid } from '@velmora/core/base/text/stable-ids';
import { isMissingPath } from '@velmora/core/messages/caught-errors';
import { refusedPlaces, retainPresentationFileSpelling } from '@velmora/core/presentation/file/keep-json-spelling';
import { retainMarkdownSpelling } from '@velmora/core/presentation/file/keep-markdown-spelling';
import { writePresentationPair } from '@velmora/core/presentation/file/write-pair';
import { transientRetryWait } from '@velmora/storage/files/retry';
import { PairDiscoveryError, presentationFolderState } from '@velmora/storage/store/presentation-folders';
import type { PresentationStore } from '@velmora/storage/store/store';
import { readPresentationPair } from './pair-reader.ts';
import { blockingIssues } from './open-refusals.ts';

const ATTEMPTS = 4;

/** Null where there is no presentation, or none with a proper id. */
export async function readPresentationId(folder: string): Promise<string | null> {
  for (let attempt = 1; ; attempt++) {
    try {
      const state = await presentationFolderState(folder);
      if (state.kind === 'missing') return null;
      if (state.kind !== 'pair') throw new PairDiscoveryError(folder, state);
      const value: unknown = JSON.parse(withoutByteOrderMark(await readFile(join(folder, state.json), 'utf8')));
      return isRecord(value) && isLowercaseCanonicalUuid(value.id) ? value.id : null;
    } catch (error) {
      if (error instanceof SyntaxError) return null; // whoever opens it is told what is wrong
      if (!isMissingPath(error)) throw error;
      if (attempt === 1 && !(await isFolder(folder))) return null;
      if (attempt === ATTEMPTS) throw error;
      await transientRetryWait(attempt); // a program that replaces the file has it away for a moment
    }
  }
}

async function isFolder(folder: string): Promise<boolean> {
  return presentationFolderState(folder).then(
    () => true,
    (error: unknown) => !isMissingPath(error),
  );
}

/** Gives the presentation a new id and changes nothing else of its files. Null when they can't be read or written. */
export async function giveOwnPresentationId(folder: string, store: PresentationStore): Promise<string | null> {
  const { json, markdown, jsonPath, markdownPath, token } = await store.read(folder);
  const texts = { jsonPath, markdownPath, jsonText: json.text, markdownText: markdown.text };
  const reading = await readPresentationPair(folder, texts);
  if (!reading.record || blockingIssues(reading).length > 0) return null;

  const id = randomUUID();
  const [asItIs, own] = [writePresentationPair(reading.record), writePresentationPair(reading.record, { id })];
  const refused = refusedPlaces(reading.issues);
  const changes = {
    jsonText: retainPresentationFileSpelling(json.text, asItIs.jsonText, own.jsonText, refused).text,
    markdownText: retainMarkdownSpelling(markdown.text, asItIs.markdownText).retain(own.markdownText).text,
  };
  return (await store.save(folder, changes, token)).status === 'saved' ? id : null;
}
