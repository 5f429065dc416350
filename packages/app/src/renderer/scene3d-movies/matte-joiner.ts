/**
 * Makes a picture and its matte one that lets through, where no graphics card does. At the size of a display that takes
 * as long as a frame shows, so it is done in threads of their own, unless the page may have none.
 */
import { lazily } from '@velmora/core/base/caches/carried';

/** One joins a picture while the other one has its own. */
const threads = [lazily(startedThread), lazily(startedThread)];
let asked = 0;

/** Memory of pictures that were let go. To get it anew takes longer than all that is done with it. */
const free: ArrayBuffer[] = [];
/** A film or two have so many pictures ahead. */
const MOST_FREE = 8;

/** Whoever has it lets it go. */
export async function joinedWithMatte(picture: VideoFrame, matte: VideoFrame): Promise<ImageData> {
  const [{ width, height }, { height: rows }] = [picture.visibleRect!, matte.visibleRect!];
  const size = 4 * width * (height + rows);
  const known = free.findIndex(({ byteLength }) => byteLength === size);
  const room = known < 0 ? new ArrayBuffer(size) : free.splice(known, 1)[0]!;
  return new ImageData(
    new Uint8ClampedArray(await joinedIn(room, picture, matte), 0, 4 * width * height),
    width,
    height,
  );
}

export function letGo({ data }: ImageData): void {
  if (free.length === MOST_FREE) free.shift();
  free.push(data.buffer as ArrayBuffer);
}

async function joinedIn(room: ArrayBuffer, picture: VideoFrame, matte: VideoFrame): Promise<ArrayBuffer> {
  asked += 1;
  const worker = await threads[asked % threads.length]!();
  if (!worker) return joined(room, picture, matte);
  const { port1, port2 } = new MessageChannel();
  const answer = await new Promise<unknown>((settle) => {
    port1.addEventListener('message', ({ data }) => settle(data));
    port1.start();
    worker.postMessage([room, picture, matte, port2], [room, picture, matte, port2]);
  });
  port1.close();
  if (answer instanceof ArrayBuffer) return answer;
  throw new Error(String(answer));
}

/** The matte is white where the picture covers everything, and can have fewer rows. The thread gets the text of this. */
async function joined(room: ArrayBuffer, picture: VideoFrame, matte: VideoFrame): Promise<ArrayBuffer> {
  try {
    const [{ width, height }, { height: rows }] = [picture.visibleRect!, matte.visibleRect!];
    const [colors, covered] = [new Uint32Array(room, 0, width * height), new Uint32Array(room, 4 * width * height)];
    await Promise.all([picture.copyTo(colors, { format: 'RGBA' }), matte.copyTo(covered, { format: 'RGBA' })]);
    for (let row = 0, at = 0; row < height; row += 1) {
      let from = Math.floor((row * rows) / height) * width;
      // Each pixel is a number with red in its lowest byte.
      for (const end = at + width; at < end; at += 1, from += 1) {
        colors[at] = (colors[at]! & 0xff_ff_ff) | ((covered[from]! & 0xff_00) << 16);
      }
    }
    return room;
  } finally {
    for (const frame of [picture, matte]) frame.close();
  }
}

function startedThread(): Promise<Worker | undefined> {
  return new Promise((settle) => {
    const script = `const joined = ${joined};
      onmessage = async ({ data: [room, picture, matte, port] }) => {
        const answer = await joined(room, picture, matte).catch(String);
        port.postMessage(answer, typeof answer === 'string' ? [] : [answer]);
      };
      postMessage('ready');`;
    const address = URL.createObjectURL(new Blob([script], { type: 'text/javascript' }));
    const worker = new Worker(address);
    const told = (result: Worker | undefined) => {
      URL.revokeObjectURL(address);
      settle(result);
    };
    worker.addEventListener('message', () => told(worker));
    worker.addEventListener('error', () => told(undefined)); // the page may start no scripts
  });
}
