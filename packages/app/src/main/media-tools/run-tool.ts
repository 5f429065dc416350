/**
 * The programs that read movies. A media file is outside input: these programs know playlists by their content, and a
 * playlist opens other files of the disk, so each input is held to the formats that presentations have.
 */
import { type ChildProcess, spawn } from 'node:child_process';
import { onPath } from '@velmora/shell/programs';

export interface MediaTools {
  readonly ffmpeg: string;
  readonly ffprobe: string;
}

/** Nothing on a computer without them: videos then show a sign in place of a picture. */
export function findMediaTools(): MediaTools | undefined {
  const [ffmpeg, ffprobe] = [onPath('ffmpeg'), onPath('ffprobe')];
  return ffmpeg !== undefined && ffprobe !== undefined ? { ffmpeg, ffprobe } : undefined;
}

const DEMUXERS = ['mov', 'matroska', 'ogg', 'mp3', 'wav', 'flac', 'aac'];

/** Stands directly before the input, for either program. */
export const INPUT_GUARD = ['-protocol_whitelist', 'file', '-format_whitelist', DEMUXERS.join(',')] as const;

/** No file name can be taken for a protocol or an option. */
export const inputFile = (path: string): string => `file:${path}`;

/** What a program says of a failure stands at the end. */
const KEPT_ERROR = 8192;
/** The packets of a film of many hours take some ten megabytes. */
const LONGEST_ANSWER = 1 << 28;

export interface ToolEnd {
  readonly code: number | null;
  readonly errors: string;
}

/** Starts a program that ends with the signal. Fails when it can't start, and with the signal's reason. */
export function startTool(
  program: string,
  words: readonly string[],
  signal: AbortSignal,
  input: 'pipe' | 'ignore' = 'ignore',
): { readonly child: ChildProcess; readonly ended: Promise<ToolEnd> } {
  signal.throwIfAborted();
  const child = spawn(program, words, { stdio: [input, 'pipe', 'pipe'], signal, killSignal: 'SIGKILL' });
  let errors = '';
  child.stderr!.setEncoding('utf8').on('data', (text: string) => (errors = (errors + text).slice(-KEPT_ERROR)));
  const ended = new Promise<ToolEnd>((settle, fail) => {
    child.once('error', (error) => fail(signal.aborted ? (signal.reason as Error) : error));
    child.once('close', (code) => (signal.aborted ? fail(signal.reason as Error) : settle({ code, errors })));
  });
  return { child, ended };
}

/** Only its words tell of a full drive: when the last bytes found no room, it may end as if all were well. */
export function requireDone({ code, errors }: ToolEnd): void {
  const isFull = errors.includes('No space left on device');
  if (code === 0 && !isFull) return;
  const failure = new Error(errors.trim() || `Movie encoding failed (${code})`);
  throw isFull ? Object.assign(failure, { code: 'ENOSPC' }) : failure;
}

/** Gives what the program writes. */
export async function runTool(program: string, words: readonly string[], signal: AbortSignal): Promise<string> {
  const { child, ended } = startTool(program, words, signal);
  const chunks: string[] = [];
  let length = 0;
  child.stdout!.setEncoding('utf8').on('data', (text: string) => {
    length += text.length;
    if (length > LONGEST_ANSWER) child.kill('SIGKILL');
    else chunks.push(text);
  });
  const end = await ended;
  if (length > LONGEST_ANSWER) throw new Error('The movie encoder returned more output than one string can hold');
  requireDone(end);
  return chunks.join('');
}
