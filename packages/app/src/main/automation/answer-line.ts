/** Answers one line of a connection. Whatever is wrong with it, there is one answer. */
import { isAbsolute } from 'node:path';
import { isMethodName } from '@velmora/core/automation/method-table';
import { namesChanged } from '@velmora/core/automation/tool-requests';
import { isPlainRecord } from '@velmora/core/base/data/plain-data';
import { answeredId, requestEnvelope, type RequestAnswer } from '@velmora/core/automation/envelope';
import type { AnswerRequest } from './dispatcher.ts';
import type { LostAnswers } from './lost-answers.ts';
import { type PresentationTarget, resolveAgentTarget, rootNamed } from './targets.ts';
import { wireError } from './wire-errors.ts';

/**
 * Parses a line, finds the presentation it names and hands the request to lost, together with the
 * work that would answer it. That work notes which window the handler asked for, so that the
 * result can name its presentation when the request didn't. Failures become an error in the
 * returned answer.
 */
export interface LineServices {
  readonly targets: () => readonly PresentationTarget[];
  readonly answer: AnswerRequest;
  readonly lost: LostAnswers;
}

export async function answerEnvelopeLine(
  { targets, answer, lost }: LineServices,
  line: string,
  signal: AbortSignal,
): Promise<RequestAnswer> {
  // Declared out here because the last catch still needs it to find the id.
  let value: unknown;
  try {
    value = JSON.parse(line);
  } catch {
    // No id can be read from such a line, so the answer carries 0.
    return { id: 0, error: { code: 'refused', message: 'Requests are one JSON envelope per line.' } };
  }
  try {
    const { id, presentation, ...request } = requestEnvelope(value, isAbsolute);
    const root = presentation === undefined ? undefined : await rootNamed(presentation, targets());
    const result = await lost.answer({ ...request, root }, signal, async () => {
      let meant: PresentationTarget | undefined;
      // Runs only when a method asks for its window; until then meant stays undefined and nothing
      // is added to the result.
      const window = () => (meant = resolveAgentTarget(targets(), root));
      const given = await answer({ ...request, signal, window });
      return meant && root === undefined ? withPresentation(request.method, given, meant) : given;
    });
    // JSON leaves out undefined, and the answer would have neither a result nor an error.
    return { id, result: result ?? null };
  } catch (error) {
    return { id: answeredId(value), error: wireError(error) };
  }
}

/** Whoever named none learns which one was changed: another window may have come forward meanwhile. */
function withPresentation(method: string, result: unknown, { root: presentation }: PresentationTarget): unknown {
  // Decided by the method, not by whether anything did change. A result that is no plain record
  // can't take another field.
  const isNamed = isMethodName(method) && namesChanged(method) && isPlainRecord(result);
  return isNamed ? { ...result, presentation } : result;
}
