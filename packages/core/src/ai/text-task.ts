/** A single question to a model: how it is put, and how the answer is read. Any provider can be asked. */
import type { PictureData } from './chat-records.ts';

export interface TextTask<Input, Result> {
  readonly describe: (input: Input) => string;
  /** In tokens. */
  readonly maxOutputTokens?: number;
  readonly run: (input: Input, answer: string) => Result;
}

export interface AskOptions {
  readonly maxOutputTokens: number;
  readonly images?: readonly PictureData[];
  readonly signal?: AbortSignal;
}

/** Sends one prompt, and gives the text that comes back. */
export type Ask = (prompt: string, options: AskOptions) => Promise<string>;
