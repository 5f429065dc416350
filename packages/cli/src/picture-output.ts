/**
 * `--output`: the picture of an answer goes to a file. The place is looked at before the application is asked, and a picture
 * that can't be written after all still reaches whoever asked for it.
 */
import { resolve } from 'node:path';
import type { RequestOutcome } from '@velmora/core/automation/envelope';
import { isRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { errorMessage } from '@velmora/core/messages/caught-errors';
import { writeFileExclusive } from '@velmora/storage/files/durable-writes';
import { outsidePresentation } from '@velmora/storage/files/output-places';
import type { CommandContext } from './context.ts';

export async function runPictureCommand(
  { io, fail }: CommandContext,
  output: string,
  field: string,
  ask: () => Promise<RequestOutcome>,
): Promise<number> {
  let path: string;
  try {
    path = await outsidePresentation(resolve(io.cwd, output), 'file');
  } catch (error) {
    return fail({ code: 'refused', message: `Could not write the picture: ${errorMessage(error)}` });
  }
  const outcome = await ask();
  if ('error' in outcome) return fail(outcome.error);
  const { [field]: picture, ...rest } = outcome.result as PlainRecord;
  if (!isRecord(picture) || typeof picture.data !== 'string') {
    return fail({ code: 'internal', message: 'The answer holds no picture to write.' });
  }
  try {
    await writeFileExclusive(path, Buffer.from(picture.data, 'base64'), 0o644);
  } catch (error) {
    const message = `The picture is made, but it couldn’t be written: ${errorMessage(error)}`;
    const answer = `The answer, with the picture in it: ${JSON.stringify(outcome.result)}`;
    return fail({ code: 'output-failed', message, output: path, result: outcome.result }, [message, answer]);
  }
  io.out(JSON.stringify({ ...rest, outputFiles: [path] }));
  return 0;
}
