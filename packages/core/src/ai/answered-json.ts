/** The JSON in a model's answer. Models like to put it in a code block, or to say a word before it. */
import { isRecord, type PlainRecord } from '../base/data/plain-data.ts';

export function answeredJson(answer: string): PlainRecord | undefined {
  try {
    const value: unknown = JSON.parse(answer.slice(answer.indexOf('{'), answer.lastIndexOf('}') + 1));
    return isRecord(value) ? value : undefined;
  } catch {
    return undefined;
  }
}
