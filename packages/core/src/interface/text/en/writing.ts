/** Writing tools: proofreading, rewriting, shortening, translating and drafting notes. */
import { englishNumber } from '../../../messages/english/words.ts';
import type { PlatformWords } from '../platform-words.ts';
import { englishCasing } from './casing.ts';

/**
 * Builds the texts of the writing tools. Only the menu name depends on the platform, and corrected
 * is the only entry that takes values.
 */
export function writingText(words: PlatformWords) {
  const { menuCase } = englishCasing(words.mac);

  return {
    writing: {
      menu: menuCase('Writing Tools'),
      language: {
        label: 'Language',
        placeholder: 'Choose a language',
        info: 'The language to translate the text into.',
      },
      noChanges: 'Nothing to change.',
      done: {
        label: 'Done',
        info: 'Keep the changes.',
        working: 'VelMora is still working on the text.',
        chooseLanguage: 'Choose a language first.',
      },
      revert: { label: 'Revert', info: 'Keep the text as it was.' },
      panel: { label: 'Writing tools preview', info: 'Crossed-out words are removed. Highlighted words replace them.' },
      invalidResponse: 'The writing model returned an unexpected answer. Try again.',
      noWords: 'There are no words here to revise.',
      noSlideWords: 'This slide has no words to draft notes from.',
      drafting: 'Drafting presenter notes…',
      presentationChanged: 'The presentation changed. Try again.',
      nothingToCorrect: 'Proofreading found nothing to correct.',
      leftAsWas: 'Writing tools can’t make some changes around fields, line breaks, and Markdown kept as written.',
      // Reports what proofreading changed and how many paragraphs it left alone. A run with
      // nothing to report has its own text, nothingToCorrect, because two zeros here would still
      // produce a sentence about corrections.
      corrected: (corrections: number, paragraphsKept: number) => {
        const made = `made ${corrections === 1 ? '1 correction' : `${englishNumber(corrections)} corrections`}`;
        // With no paragraphs left alone, the corrections are the whole message, so the second half
        // is never built.
        if (paragraphsKept === 0) return `Proofreading ${made}.`;
        const left = `left ${paragraphsKept === 1 ? '1 paragraph as it was' : `${englishNumber(paragraphsKept)} paragraphs as they were`}`;
        // At least one paragraph was kept by this point, so left always has something to say. No
        // corrections and 1 paragraph give “Proofreading left 1 paragraph as it was.” One of each
        // gives “Proofreading made 1 correction and left 1 paragraph as it was.”
        return `Proofreading ${corrections === 0 ? left : `${made} and ${left}`}.`;
      },
      kinds: {
        proofread: { title: 'Proofread', working: 'Proofreading…' },
        rewrite: { title: 'Rewrite', working: 'Rewriting…' },
        shorten: { title: 'Shorten', working: 'Shortening…' },
        translate: { title: 'Translate', working: 'Translating…' },
      },
    },
  };
}
