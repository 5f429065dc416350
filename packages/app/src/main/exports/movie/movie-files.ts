/** The sounds and films of a movie as files: where they lie, how long they are, and whether they are heard. */
import { realpath } from 'node:fs/promises';
import { basename, join, sep } from 'node:path';
import { sideBySide } from '@velmora/core/base/async';
import { positiveFinite } from '@velmora/core/base/numbers/rounding';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { parseSchemeUrl } from '@velmora/shell/addresses';
import { findMediaTools, INPUT_GUARD, inputFile, type MediaTools, runTool } from '../../media-tools/run-tool.ts';
import { documentFileRoots, type ExportDocument } from '../../output/export-document.ts';

export interface MovieFile {
  readonly path: string;
  /** In seconds. */
  readonly duration: number;
  readonly hasAudio: boolean;
}

/** By the addresses that the document has for them. */
export async function movieFiles(
  document: ExportDocument,
  signal: AbortSignal,
): Promise<ReadonlyMap<string, MovieFile>> {
  // Gifs are left out: their lengths aren't asked for here, and a movie with nothing but gifs
  // needs no probing.
  const played = document.slides.flatMap(({ index, media = [] }) =>
    media.flatMap(({ src, kind }) => (kind === 'gif' ? [] : [{ src, kind, slide: index }])),
  );
  // A file that several slides play is probed once. The soundtrack is added last, so a source that
  // is in both counts as audio and must have sound.
  const kinds = new Map(played.map(({ src, kind }) => [src, kind] as const));
  for (const source of document.soundtrack?.sources ?? []) kinds.set(source, 'audio');
  // Before the tools are looked for, so that their absence doesn't stop a movie without sounds and
  // films here.
  if (kinds.size === 0) return new Map();
  const tools = mediaTools();
  const files = new Map<string, MovieFile>();
  await sideBySide([...kinds], async ([source, kind]) => {
    // The first slide that plays it is named in a refusal; a source of the soundtrack alone has
    // none.
    const slide = played.find(({ src }) => src === source)?.slide;
    const refuse = (sentence: string): never => {
      throw new AuthorError(slide === undefined ? sentence : text.export.onSlide(slide, sentence));
    };
    const file = await probed(await fileAt(source, document), tools, { signal, refuse });
    if (kind === 'audio' && !file.hasAudio) refuse(text.movie.recordingUndecodable);
    files.set(source, file);
  });
  return files;
}

export function mediaTools(): MediaTools {
  const tools = findMediaTools();
  if (!tools) throw new AuthorError(text.movie.encoderMissing);
  return tools;
}

async function fileAt(source: string, document: ExportDocument): Promise<string> {
  const place = parseSchemeUrl(source, ['vq-file']);
  const folder = documentFileRoots(document).find(({ key }) => key === place?.key)?.root;
  if (!place || folder === undefined) throw new Error('Movie audio was not prepared in this export');
  // Both are resolved, since links may lead out of the folder, and the folder itself may be
  // reached through one.
  const [path, root] = await Promise.all([realpath(join(folder, place.path)), realpath(folder)]);
  // The separator keeps neighbours out: with the root /a/movie, /a/movie2/x.mp3 begins alike but
  // is refused.
  if (!path.startsWith(root + sep)) throw new Error('Movie audio is outside this export');
  return path;
}

interface Probing {
  readonly signal: AbortSignal;
  readonly refuse: (sentence: string) => never;
}

async function probed(path: string, { ffmpeg, ffprobe }: MediaTools, { signal, refuse }: Probing): Promise<MovieFile> {
  const asked = ['-v', 'error', '-show_entries', 'stream=codec_type:format=duration', '-of', 'json'];
  // A failed probe counts as an empty answer: the duration becomes NaN, and the file is refused
  // with its name.
  const answer = await runTool(ffprobe, [...asked, ...INPUT_GUARD, inputFile(path)], signal).catch(() => '{}');
  // A cancelled probe gives the same empty answer and would otherwise be told as an unreadable
  // file.
  signal.throwIfAborted();
  const { streams = [], format = {} } = JSON.parse(answer) as {
    readonly streams?: readonly { readonly codec_type?: string }[];
    readonly format?: { readonly duration?: string };
  };
  const duration = Number(format.duration);
  const name = basename(path);
  if (!positiveFinite(duration)) return refuse(text.movie.durationUnreadable(name));
  const hasAudio = streams.some((stream) => stream.codec_type === 'audio');
  if (hasAudio && !(await isHeard(path, ffmpeg, signal))) refuse(text.movie.soundUndecodable(name));
  return { path, duration, hasAudio };
}

/** Whether its first sound can be decoded: it is better known before a long movie is filmed. */
async function isHeard(path: string, ffmpeg: string, signal: AbortSignal): Promise<boolean> {
  // Without the last three words ffmpeg could end well although it met an error or decoded
  // nothing, and how it ends is all that is looked at.
  const quiet = ['-hide_banner', '-loglevel', 'error', '-nostdin', '-xerror', '-abort_on', 'empty_output'];
  const first = ['-map', '0:a:0', '-frames:a', '1', '-c:a', 'pcm_s16le', '-f', 'null', 'pipe:1'];
  const isDecoded = runTool(ffmpeg, [...quiet, ...INPUT_GUARD, '-i', inputFile(path), ...first], signal).then(
    () => true,
    () => false,
  );
  const answer = await isDecoded;
  signal.throwIfAborted();
  return answer;
}
