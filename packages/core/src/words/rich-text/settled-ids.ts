/** Texts in which each paragraph id stands once. */
import { paragraphIdSlips } from './paragraph-id-places.ts';
import { canonicalizeVelMora } from './write-blocks.ts';

/** A text that still has repeated ids after that many rewritings keeps them: nobody waits for it any longer. */
const MAX_REWRITES = 3;

/** The same text when no id is repeated in it; else one in our own spelling, where the first paragraph has the id. */
export function withSettledParagraphIds(markdown: string): string {
  let settled = markdown;
  for (let rewrites = 0; rewrites < MAX_REWRITES; rewrites++) {
    const isSettled = !paragraphIdSlips(settled).some((slip) => slip.kind === 'repeated' || slip.kind === 'joined');
    const rewritten = isSettled ? settled : canonicalizeVelMora(settled);
    if (rewritten === settled) break;
    settled = rewritten;
  }
  return settled;
}
