/*
 * Checks that a page address takes the interface language as its first segment, lower-cased and
 * left out for English, while the licence page has none.
 */
import { installInterfaceText, text } from '@velmora/core/interface/text/current-text';
import { expect, onTestFinished, test } from 'vitest';
import { feedbackPage, licensePage, localAiModelsPage } from './site-addresses.ts';

const SITE = 'https://maker.example';

test('pages of the site are in the language of the interface, the licence is always the same one', () => {
  expect(localAiModelsPage(SITE)).toBe(`${SITE}/help/use-local-ai-models/`);
  const english = text;
  // The installed text outlasts this test, so the earlier one is put back.
  onTestFinished(() => installInterfaceText(english));
  installInterfaceText({ ...english, language: 'es-419' });
  expect(feedbackPage('bug', SITE)).toBe(`${SITE}/es-419/feedback/bug/`);
  expect(licensePage(SITE)).toBe(`${SITE}/license/`);
});
