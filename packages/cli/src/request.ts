/** The request that a command is given: in its words, in a file, or on standard input. */
import { readFile } from 'node:fs/promises';
import { resolve } from 'node:path';
import { isPlainRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { withoutByteOrderMark } from '@velmora/core/base/text/utf8';
import { errorMessage } from '@velmora/core/messages/caught-errors';
import type { CommandIo } from './context.ts';

/** Gives the record, or the sentence that says why there is none. */
export async function readRequest(operand: string, io: CommandIo, command: string): Promise<PlainRecord | string> {
  let text: string;
  try {
    text = await requestText(operand, io);
  } catch (error) {
    return `Could not read the request: ${errorMessage(error)}`;
  }
  let request: unknown;
  try {
    request = JSON.parse(withoutByteOrderMark(text));
  } catch {
    return `The request must be valid JSON. velc help ${command} lists its fields.`;
  }
  return isPlainRecord(request) ? request : 'The request must be a JSON object';
}

async function requestText(operand: string, { cwd, input }: CommandIo): Promise<string> {
  if (operand.trimStart().startsWith('{')) return operand;
  if (operand !== '-') return readFile(resolve(cwd, operand), 'utf8');
  const chunks: Buffer[] = [];
  for await (const chunk of input) chunks.push(Buffer.from(chunk));
  return Buffer.concat(chunks).toString('utf8');
}
