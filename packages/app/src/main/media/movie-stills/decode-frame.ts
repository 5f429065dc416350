/** One frame of a movie as plain pixels. */
import { clamp } from '@velmora/core/base/numbers/rounding';
import { isRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import type { PictureSize } from '@velmora/core/media/pictures/types';
import { readInFolder } from '@velmora/storage/files/folder-moves';
import { INPUT_GUARD, inputFile, type MediaTools, runTool, startTool } from '../../media-tools/run-tool.ts';
import { type FrameSeek, planFrameSeek, type ProbedPackets } from './frame-seek.ts';

export interface FramePlan extends FrameSeek {
  /** As the movie stores it, but with square pixels. */
  readonly decoded: PictureSize;
  /** How many quarters the picture is turned to the right when it is shown. */
  readonly turns: number;
  /**
   * The scaler's own word for the matrix, handed on as in_color_matrix. Without it the filter
   * names no matrix and the scaler goes by its own default.
   */
  readonly matrix?: string;
  /** Brighter than a screen's white: such frames have sixteen bits. */
  readonly transfer?: 'pq' | 'hlg';
  readonly codec: string;
}

export interface DecodedFrame {
  /**
   * Rows follow each other without gaps. A pixel has four bytes as rgba; with a transfer there are
   * three whole planes instead, green, blue and red, of two bytes a value with the low byte first.
   */
  readonly pixels: Uint8Array;
  readonly plan: FramePlan;
}

/** Seconds that are looked at around the wanted time: most movies have a key frame in less. */
const MARGIN = 5;
const MOST_THREADS = 8;
/** No slide shows a picture larger than this, and a file can claim any size. */
const LONGEST_SIDE = 3840;

const ENTRIES =
  'stream=codec_name,width,height,sample_aspect_ratio,time_base,color_transfer,color_space:stream_side_data=rotation:format=start_time:packet=pts,flags';

/** The frame is null when the movie has no picture. */
export function probeAndDecodeFrame(
  tools: MediaTools,
  movie: string,
  time: number,
  signal: AbortSignal,
): Promise<{ readonly frame: DecodedFrame | null; readonly movie: string }> {
  // The probes and the decoding all use the one path resolved here, and the caller gets it back
  // beside the frame.
  return readInFolder(movie, async (resolvePath) => {
    const path = resolvePath(movie);
    // For 12 seconds the interval is 7 to 17. For 3 it begins at 0 and isn't called a part, so its
    // first frame may be the wanted one.
    const from = Math.max(0, time - MARGIN);
    const interval = `${from.toFixed(6)}%${(time + MARGIN).toFixed(6)}`;
    const near = framePlan(await probe(tools, path, ['-read_intervals', interval], signal), time, from > 0);
    // The whole movie is listed only when the part gave no plan, for instance because the wanted
    // frame may lie before it. This second answer is no part, so its first frame counts.
    const plan = near ?? framePlan(await probe(tools, path, [], signal), time, false);
    if (!plan) return { frame: null, movie: path };
    const { width, height } = plan.decoded;
    // A frame of 1920 by 1080 takes 8,294,400 bytes as rgba and 12,441,600 with sixteen bits. This
    // must fit the pixel format that frameDecodeArguments asks for, or the frame is thrown away.
    const bytes = width * height * (plan.transfer ? 6 : 4);
    const pixels = await decodeFrameToPixels(tools.ffmpeg, frameDecodeArguments(path, plan), bytes, signal);
    return { frame: pixels && { pixels, plan }, movie: path };
  });
}

async function probe(
  { ffprobe }: MediaTools,
  path: string,
  interval: readonly string[],
  signal: AbortSignal,
): Promise<PlainRecord> {
  // A capital V leaves out covers and other attached pictures. The decoder maps 0:V:0 too, so both
  // programs speak of the same stream.
  const words = ['-v', 'error', '-select_streams', 'V:0', ...interval, '-show_entries', ENTRIES, '-of', 'json'];
  const answer: unknown = JSON.parse(await runTool(ffprobe, [...words, ...INPUT_GUARD, inputFile(path)], signal));
  return isRecord(answer) ? answer : {};
}

/** The names that the scaler has for the matrices that streams name. */
const MATRICES: ReadonlyMap<unknown, string> = new Map([
  ['bt709', 'bt709'],
  ['fcc', 'fcc'],
  ['bt470bg', 'bt470'],
  ['smpte170m', 'smpte170m'],
  ['smpte240m', 'smpte240m'],
  ['bt2020nc', 'bt2020'],
  ['bt2020c', 'bt2020'],
]);
const BRIGHT_TRANSFERS: ReadonlyMap<unknown, 'pq' | 'hlg'> = new Map([
  ['smpte2084', 'pq'],
  ['arib-std-b67', 'hlg'],
]);

export function framePlan(answer: PlainRecord, time: number, isPart: boolean): FramePlan | null {
  const stream: unknown = Array.isArray(answer.streams) ? answer.streams[0] : undefined;
  if (!isRecord(stream)) return null;
  const decoded = squareSize(stream);
  const seek = planFrameSeek(answer as ProbedPackets, secondsOf(stream.time_base), time, isPart);
  if (!decoded || !seek) return null;
  const sides: unknown[] = Array.isArray(stream.side_data_list) ? stream.side_data_list : [];
  // The angle counts to the left, turns count to the right, hence the minus below: -90 gives 1,
  // and 90 gives -1, which the added 4 makes 3. An angle that is no number ends as 0.
  const rotation = Number(
    sides.find((side) => isRecord(side) && 'rotation' in side && side)?.['rotation' as never] ?? 0,
  );
  const matrix = matrixOf(stream);
  const transfer = BRIGHT_TRANSFERS.get(stream.color_transfer);
  return {
    ...seek,
    decoded,
    turns: ((Math.round(-rotation / 90) % 4) + 4) % 4 || 0,
    codec: String(stream.codec_name ?? ''),
    ...(matrix !== undefined && { matrix }),
    ...(transfer && { transfer }),
  };
}

/** Of a stream that names none, the one that browsers play it with: its still would change its colours otherwise. */
function matrixOf({ color_space: named = 'unknown', height }: PlainRecord): string | undefined {
  // A missing color_space counts as unknown. With 720 stored rows that becomes bt709; with 576 the
  // map has no entry for it, so the matrix stays undefined. A named matrix is looked up whatever
  // the height.
  return named === 'unknown' && Number(height) >= LEAST_HD_HEIGHT ? 'bt709' : MATRICES.get(named);
}

const LEAST_HD_HEIGHT = 720;

function squareSize({ width, height, sample_aspect_ratio: ratio }: PlainRecord): PictureSize | null {
  if (typeof width !== 'number' || typeof height !== 'number' || width < 1 || height < 1) return null;
  const [across = 1, down = 1] = String(ratio ?? '1:1')
    .split(':')
    .map(Number);
  // Pixels of 16:15 make 720 columns 768 wide. A ratio such as 0:1 or N/A fails the comparison and
  // counts as square.
  const wide = width * (across > 0 && down > 0 ? across / down : 1);
  const scale = Math.min(1, LONGEST_SIDE / Math.max(wide, height));
  // A picture of 7680 by 4320 is halved to 3840 by 2160. One of 10,000 by 1 would round to no rows
  // at all, so a side keeps at least one pixel.
  const side = (length: number) => clamp(Math.round(length * scale), 1, LONGEST_SIDE);
  return { width: side(wide), height: side(height) };
}

/**
 * With a time base of 1/100 a pts of 104 is 1.04 seconds. Without a time base a pts counts as
 * whole seconds.
 */
function secondsOf(timeBase: unknown): (pts: number) => number {
  const [numerator = 1, denominator = 1] = String(timeBase ?? '1/1')
    .split('/')
    .map(Number);
  return (pts) => (pts * numerator) / denominator;
}

function frameDecodeArguments(movie: string, plan: FramePlan): readonly string[] {
  const { seek, before, decoded, matrix, transfer } = plan;
  const format = transfer ? 'gbrp16le' : 'rgba';
  const size = `${decoded.width}:${decoded.height}`;
  const colors = matrix === undefined ? '' : `:in_color_matrix=${matrix}`;
  const filter = `scale=${size}:flags=bilinear+accurate_rnd+bitexact+full_chroma_int${colors},format=${format}`;
  // The decoder gets as many threads as there are frames to work through before the wanted one: 0
  // gives one thread, 3 give three, 250 give eight.
  const threads = clamp(before, 1, MOST_THREADS);
  const words = (text: string) => text.split(' ');
  // Because -ss stands before -i, the decoder jumps to a key frame and drops what comes before the
  // time, instead of decoding from the start. With -noautorotate the picture keeps the stored
  // orientation that plan.decoded describes, and turns is applied later. The path is an item of
  // its own, as words would cut it at its spaces.
  return [
    ...words(`-hide_banner -v error -nostdin -filter_threads 1 -threads ${threads} -bitexact -noautorotate`),
    ...(seek > 0 ? ['-ss', seek.toFixed(6)] : []),
    ...INPUT_GUARD,
    '-i',
    inputFile(movie),
    ...words(
      `-map 0:V:0 -frames:v 1 -vf ${filter} -sws_dither none -threads:v 1 -f rawvideo -pix_fmt ${format} pipe:1`,
    ),
  ];
}

/** Null when another number of bytes comes than the frame has. */
export async function decodeFrameToPixels(
  ffmpeg: string,
  words: readonly string[],
  bytes: number,
  signal: AbortSignal,
): Promise<Uint8Array | null> {
  const { child, ended } = startTool(ffmpeg, words, signal);
  const pixels = new Uint8Array(bytes);
  let written = 0;
  child.stdout!.on('data', (chunk: Uint8Array) => {
    // A chunk that doesn't fit is never stored, and the program is stopped. Counting it all the
    // same lifts written above bytes for good, which tells this stop from a real failure below.
    if (written + chunk.length <= bytes) pixels.set(chunk, written);
    else child.kill('SIGKILL');
    written += chunk.length;
  });
  const { code, errors } = await ended;
  // A program stopped for giving too much also ends with a code other than 0, but that is an
  // answer of null and no error. Too few bytes with code 0 give null as well.
  if (code !== 0 && written <= bytes) throw new Error(errors.trim() || `Video frame decoding failed (${code})`);
  return written === bytes ? pixels : null;
}
