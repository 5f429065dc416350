/** How large the pictures of a request may be. Each provider has its limits, counted in characters of Base64. */
import { isLocalProvider } from './model-choices/role-choices.ts';

interface Limits {
  /** Of one picture. */
  readonly picture?: number;
  /** Of all together. */
  readonly request: number;
}

/** What every provider takes: holds while nobody knows which one it will be. */
const ANY_PROVIDER: Limits = { request: 20_000_000 };

/** The most that any provider takes in one request. */
export const REQUEST_CHARACTERS = 30_000_000;

const LIMITS: Readonly<Record<string, Limits>> = {
  anthropic: { request: REQUEST_CHARACTERS },
  openai: { request: REQUEST_CHARACTERS },
  google: { request: REQUEST_CHARACTERS },
};

/** Their pictures are made smaller before they are sent, so the longest edge has at most so many pixels. */
export const SHRUNK_TO: Readonly<Record<string, number>> = { anthropic: 1568 };

export interface Attachment {
  readonly name: string;
  /** Of its Base64 text. */
  readonly characters: number;
}

export interface AttachmentProblem {
  /** The picture that is too large. Absent when only all of them together are. */
  readonly attachment?: string;
  /** How much there may be. */
  readonly megabytes: number;
}

/** @param provider null while none is known */
export function attachmentSizeProblem(
  provider: string | null,
  attachments: readonly Attachment[],
): AttachmentProblem | null {
  if (provider !== null && isLocalProvider(provider)) return null;
  const { request, picture = request } = LIMITS[provider ?? ''] ?? ANY_PROVIDER;
  const tooLarge = attachments.find(({ characters }) => characters > picture);
  if (tooLarge) return { attachment: tooLarge.name, megabytes: megabytesOf(picture) };
  const together = attachments.reduce((sum, { characters }) => sum + characters, 0);
  return together > request ? { megabytes: megabytesOf(request) } : null;
}

/** Of the picture itself, with one decimal, rounded down. */
const megabytesOf = (characters: number): number => Math.floor((characters * 3) / 4 / 100_000) / 10;
