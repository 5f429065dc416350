/*
 * Sets the interface to German and sends a denied write, work that takes too long and a folder
 * without its files through the code that words them, then looks for German phrases in what comes
 * out.
 */
import { AuthorError } from '@velmora/core/messages/author-message';
import type { Issue } from '@velmora/core/issues/issue';
import { applyInterfaceLanguage } from '@velmora/core/interface/text/languages';
import type { PresentationStore } from '@velmora/storage/store/store';
import { PairDiscoveryError } from '@velmora/storage/store/presentation-folders';
import { expect, onTestFinished, test } from 'vitest';
import { readForOpening } from './open-files.ts';
import { pairProblemMessage } from './open-refusals.ts';
import { saveFailureMessage } from './save-failures.ts';

test('what keeps files from being read or saved is told in the language of the interface', async () => {
  await applyInterfaceLanguage('de');
  // The language outlives the test, so it goes back to English even when an expectation fails.
  onTestFinished(() => applyInterfaceLanguage('en'));
  const tooMuch = { code: 'work.too-much' } as const;
  const denied = Object.assign(new Error('EACCES: permission denied'), { code: 'EACCES' });
  // recover is the one method this store has, and readForOpening has to turn its rejection into
  // the German words expected at the end.
  const disk = {
    recover: () => Promise.reject(new PairDiscoveryError('/talks/Plan', { kind: 'missing' })),
  } as Partial<PresentationStore> as PresentationStore;
  const issue = { code: 'other', message: 'It takes too long.', authorMessage: tooMuch } as unknown as Issue;

  expect(saveFailureMessage(denied, '/talks/Plan')).toContain('ist schreibgeschützt');
  expect(saveFailureMessage(new AuthorError(tooMuch), '/talks/Plan')).toContain('dauert zu lange');
  expect(pairProblemMessage(issue)).toContain('dauert zu lange');
  await expect(readForOpening(disk, '/talks/Plan', {}, false)).rejects.toThrow('enthält keine Datei');
});
