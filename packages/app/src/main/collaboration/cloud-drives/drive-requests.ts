/** Asking a cloud drive's service: with the account's token, within bounds, and never through a redirect. */
import { withoutByteOrderMark } from '@velmora/core/base/text/utf8';

export interface DriveAccount {
  readonly id: string;
  readonly kind: 'personal' | 'business';
}

/** The connected account of one service. */
export interface DriveAccountService {
  /** Null when none is connected. */
  account(): Promise<DriveAccount | null>;
  /** @param options.fresh the last one was refused */
  accessToken(options?: { readonly fresh?: boolean }): Promise<string | null>;
}

/** The service answered, and refused. */
export class DriveHttpError extends Error {
  override readonly name = 'DriveHttpError';
  readonly status: number;
  /** Not for the log: it may name people. */
  readonly #body: string;

  constructor(status: number, body: string) {
    super(`The cloud drive answered with ${status}`);
    this.status = status;
    this.#body = body;
  }

  get body(): string {
    return this.#body;
  }
}

const PATIENCE = 20_000;
const MAX_ANSWER_BYTES = 1 << 20;

export async function askDrive(address: string, request: RequestInit, fetcher: typeof fetch = fetch): Promise<unknown> {
  const patience = AbortSignal.timeout(PATIENCE);
  const signal = request.signal ? AbortSignal.any([request.signal, patience]) : patience;
  const response = await fetcher(address, { ...request, signal, redirect: 'error' });
  const body = await bodyOf(response);
  if (!response.ok) throw new DriveHttpError(response.status, body);
  return JSON.parse(body);
}

async function bodyOf({ body }: Response): Promise<string> {
  const chunks: Uint8Array[] = [];
  let size = 0;
  for await (const chunk of body ?? []) {
    size += chunk.length;
    if (size > MAX_ANSWER_BYTES) throw new Error('The answer of the cloud drive is too long');
    chunks.push(chunk);
  }
  return withoutByteOrderMark(Buffer.concat(chunks).toString());
}

/** Calls with the account's token, and once more with a new one when the service doesn't take it any longer. */
export async function withToken<Result>(
  service: Pick<DriveAccountService, 'accessToken'>,
  call: (token: string) => Promise<Result>,
): Promise<Result> {
  const token = await service.accessToken();
  if (token === null) throw new Error('No account is connected');
  try {
    return await call(token);
  } catch (error) {
    const isOld = error instanceof DriveHttpError && error.status === 401;
    const renewed = isOld ? await service.accessToken({ fresh: true }) : null;
    if (renewed === null) throw error;
    return call(renewed);
  }
}
