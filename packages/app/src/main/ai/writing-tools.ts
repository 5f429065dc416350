/**
 * The writing model at work on an open presentation: it revises a text, proofreads all of them or drafts notes. What it
 * says comes back as the smallest changes of words, which the window makes in its own time.
 */
import {
  type RevisableBlock,
  type RevisableText,
  type RevisionTarget,
  revisableTexts,
  revisedPart,
} from '@velmora/core/ai/text-revision/revisable-texts';
import { revisionReplacements } from '@velmora/core/ai/text-revision/map-answer';
import { type RevisionInput, type RevisionKind, RevisionPrompt } from '@velmora/core/ai/text-revision/revision-prompt';
import type { TextTask } from '@velmora/core/ai/text-task';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { Proofreading, TextRevision } from '../../shared/contracts/writing-tools.ts';
import type { ProviderAccess } from './chats/start-conversation.ts';
import { notesDraft } from './text-tasks/notes-draft.ts';
import { runTask, writingModel, type WritingModels } from './text-tasks/run-task.ts';
import { slideWords, type WritingPair } from './text-tasks/slide-words.ts';

/**
 * Sends words of a presentation to the writing model and works out which edits its answers amount
 * to. Revising one text and proofreading all of them share a path: requestsFor packs the
 * paragraphs into requests, a few workers run these side by side, and every answer is put back at
 * the place of its block. revisionReplacements then compares each text with its answers, and what
 * it refuses is only counted, as "left". Drafting notes takes a path of its own with a single
 * request. Nothing here changes the presentation; callers get the edits or the draft.
 */
export interface Revision extends RevisionTarget {
  readonly slideId: string;
  readonly kind: RevisionKind;
  readonly language?: string | undefined;
}

/** What one request takes along: more, and a model begins to lose paragraphs or stops before the last one. */
const REQUEST = { characters: 4000, paragraphs: 40 };
/**
 * Counts within one call of #revised; two calls at the same time have four each.
 */
const REQUESTS_AT_ONCE = 4;

const revision: TextTask<RevisionInput, readonly string[]> = {
  describe: RevisionPrompt.describe,
  // An answer that can't be read for its input ends in an error the author can be shown, since
  // #revised indexes into the returned list without looking whether there is one.
  run(input, answer) {
    const paragraphs = RevisionPrompt.read(answer, input);
    if (!paragraphs) throw new AuthorError(text.writing.invalidResponse);
    return paragraphs;
  },
};

export class WritingTools {
  readonly #models: WritingModels;
  readonly #providers: ProviderAccess;

  constructor(models: WritingModels, providers: ProviderAccess) {
    this.#models = models;
    this.#providers = providers;
  }

  /**
   * A slide that is gone and a target without words end in the same error. Of the texts found only
   * the first is revised.
   */
  async revise({ presentation }: WritingPair, asked: Revision, signal: AbortSignal): Promise<TextRevision> {
    const slide = presentation.slides.find(({ id }) => id === asked.slideId);
    const [found] = slide ? revisableTexts(slide, asked) : [];
    if (!found) throw new AuthorError(text.writing.noWords);
    const answers = await this.#revised([found], asked, signal);
    // The map is keyed by the very objects handed to #revised, so looking up the same object can't
    // miss.
    const { replacements, refused } = revisionReplacements(found, answers.get(found)!);
    const { before, direction, blocks } = found;
    return {
      before,
      ...(direction && { direction }),
      paragraphs: blocks.map(({ index, text: words, code, objects, inlineCode }) => {
        // Edits are matched by the block's own index, not by its position in the list. Blocks
        // without edits are returned too, with an empty list.
        const edits = replacements.filter(({ block }) => block === index);
        return { index, text: words, code, objects, inlineCode, edits };
      }),
      left: refused.length,
    };
  }

  /**
   * One failing request fails the whole proofreading; partial results are not returned.
   */
  async proofread({ presentation }: WritingPair, signal: AbortSignal): Promise<Proofreading> {
    const texts = presentation.slides.flatMap((slide) => revisableTexts(slide));
    if (texts.length === 0) throw new AuthorError(text.writing.noWords);
    const answers = await this.#revised(texts, { kind: 'proofread' }, signal);
    // The look-up needs the original object as its key, so it happens with each and not with the
    // copy made here.
    const outcomes = texts.map((each) => ({ ...each, ...revisionReplacements(each, answers.get(each)!) }));
    return {
      targets: outcomes.flatMap(({ slideId, objectId, before, replacements }) =>
        replacements.length > 0 ? [{ slideId, objectId, before, replacements }] : [],
      ),
      left: outcomes.reduce((sum, { refused }) => sum + refused.length, 0),
    };
  }

  /** Only what comes after the notes that are there. */
  async draftNotes(pair: WritingPair, slideId: string, signal: AbortSignal): Promise<string> {
    const slide = pair.presentation.slides.find(({ id }) => id === slideId);
    const words = slide ? slideWords(pair, slide) : '';
    // Without words on the slide there is nothing to draft from, so no model is asked for.
    if (!slide || words === '') throw new AuthorError(text.writing.noSlideWords);
    const input = { words, notes: slide.notes ?? '' };
    return runTask(this.#providers, await writingModel(this.#models, 'failed'), notesDraft, input, { signal });
  }

  /** For each block of a text what the model makes of it; nothing for code, which is never sent. */
  async #revised(
    texts: readonly RevisableText[],
    { kind, language }: Pick<Revision, 'kind' | 'language'>,
    signal: AbortSignal,
  ): Promise<ReadonlyMap<RevisableText, readonly (string | undefined)[]>> {
    // One slot for each block, so that positions match the blocks. Slots of blocks that are not
    // sent stay undefined, which tells revisionReplacements that the model said nothing about
    // them.
    const answers = new Map(texts.map((each) => [each, each.blocks.map((): string | undefined => undefined)]));
    const requests = requestsFor(texts);
    const model = await writingModel(this.#models, 'failed');
    const stop = new AbortController(); // when one is refused, the others would be, too
    const either = AbortSignal.any([signal, stop.signal]);
    // A worker takes requests until none is left. Taking one has no await in it, so two workers
    // never get the same request.
    const work = async () => {
      for (let request = requests.shift(); request; request = requests.shift()) {
        const input = {
          kind,
          language,
          paragraphs: request.map(({ block }) => revisedPart(block)),
          cut: cutOf(request),
        };
        const paragraphs = await runTask(this.#providers, model, revision, input, { signal: either });
        // Answers come in the order of the request, not of the text. If a text has a code block
        // and then a sentence, the sentence is sent first, with at = 1, and paragraphs[0] goes to
        // slot 1.
        for (const [index, { of, at }] of request.entries()) answers.get(of)![at] = paragraphs[index];
      }
    };
    try {
      // With two requests, the two other workers find the queue empty and end at once.
      await Promise.all(Array.from({ length: REQUESTS_AT_ONCE }, work));
    } catch (error) {
      // Promise.all rejects on the first failure but leaves the other workers running; the abort
      // reaches their requests through the combined signal.
      stop.abort(error);
      throw error;
    }
    return answers;
  }
}

/** A paragraph, and where its answer belongs. */
interface SentParagraph {
  readonly of: RevisableText;
  /**
   * The position in of.blocks, which is also the slot in the answers of #revised.
   */
  readonly at: number;
  readonly block: RevisableBlock;
}

/**
 * Keeps the order of the texts and fills each request before the next one begins, so paragraphs of
 * several texts may share one.
 */
function requestsFor(texts: readonly RevisableText[]): SentParagraph[][] {
  const requests: SentParagraph[][] = [];
  // Makes the first paragraph open a request, and keeps the check below from reaching for a last
  // request when there is none.
  let characters = Infinity;
  for (const of of texts) {
    for (const [at, block] of of.blocks.entries()) {
      // A paragraph without a single letter, such as "2024", has nothing to revise and is skipped
      // like code.
      if (block.code || !/\p{L}/u.test(revisedPart(block))) continue;
      // The paragraph is counted before the check: 3000 characters and then 1500 make 4500, so the
      // second opens a new request and the count starts again at 1500. One of 5000 is not split
      // but goes alone.
      characters += block.end - block.start;
      const isFull = characters > REQUEST.characters || requests.at(-1)!.length === REQUEST.paragraphs;
      if (isFull) {
        requests.push([]);
        characters = block.end - block.start;
      }
      requests.at(-1)!.push({ of, at, block });
    }
  }
  return requests;
}

/** Selected words may be a part of their sentence. */
function cutOf(request: readonly SentParagraph[]): RevisionInput['cut'] {
  // requestsFor puts a paragraph into a request as soon as it opens one, so there is always a
  // first and a last.
  const [first, last] = [request[0]!.block, request.at(-1)!.block];
  // With "left" selected in "It rained. We left", before is "It rained. We", which ends no
  // sentence, so the start is cut. With "We left" selected, before is "It rained." and it isn't.
  const [before, after] = [first.text.slice(0, first.start).trim(), last.text.slice(last.end).trim()];
  return {
    start: before !== '' && !SENTENCE_END.test(before),
    end: after !== '' && !SENTENCE_END.test(revisedPart(last)),
  };
}

/**
 * Closing quotes and brackets may follow the mark, so that a sentence ending in ?" or .) counts as
 * ended.
 */
const SENTENCE_END = /[.!?…。！？]["'”’)»]*$/;
