/** Encodes pictures as H.264, in the form in which MP4 files keep it. */
import type { SlideSize } from '@velmora/core/themes/records';
import type { FilmedPacket } from '../../shared/contracts/movie-page.ts';
import { h264Level } from '../../shared/movie/h264-levels.ts';

/** High, Main and Baseline. Not every computer's encoder writes the best of them. */
const PROFILES = ['6400', '4d00', '42e0'] as const;

/** What photos need while one dissolves into the next. Slides that stand still take a small part of it. */
const BITS_PER_PIXEL = 0.4;

/** An encoder holds pictures until it has written them: more than these would only fill the memory. */
const MOST_WAITING = 4;

export interface FrameTiming {
  /** In microseconds. */
  readonly timestamp: number;
  readonly duration: number;
  readonly keyFrame: boolean;
}

export class H264Encoder {
  readonly #encoder: VideoEncoder;
  #packets: FilmedPacket[] = [];
  #failure: Error | undefined;

  private constructor(config: VideoEncoderConfig) {
    this.#encoder = new VideoEncoder({
      output: (chunk, metadata) => this.#packets.push(packetOf(chunk, metadata?.decoderConfig)),
      error: (error) => (this.#failure ??= error),
    });
    this.#encoder.configure(config);
  }

  static async for(size: SlideSize, framerate: number): Promise<H264Encoder> {
    const level = h264Level(size, framerate).toString(16).padStart(2, '0');
    const shared = {
      ...size,
      framerate,
      bitrate: Math.round(size.width * size.height * framerate * BITS_PER_PIXEL),
      latencyMode: 'quality',
      avc: { format: 'avc' },
    } as const;
    for (const profile of PROFILES) {
      const { supported, config } = await VideoEncoder.isConfigSupported({
        ...shared,
        codec: `avc1.${profile}${level}`,
      });
      if (supported) return new H264Encoder(config!);
    }
    throw new Error(`No H.264 encoder takes ${size.width} × ${size.height} at ${framerate} frames a second`);
  }

  /** Settles when there is room for another one. */
  async add(picture: CanvasImageSource, { timestamp, duration, keyFrame }: FrameTiming): Promise<void> {
    const frame = new VideoFrame(picture, { timestamp, duration, alpha: 'discard' });
    try {
      this.#check();
      this.#encoder.encode(frame, { keyFrame });
    } finally {
      frame.close();
    }
    while (this.#encoder.encodeQueueSize > MOST_WAITING && !this.#failure) {
      await new Promise((settle) => this.#encoder.addEventListener('dequeue', settle, { once: true }));
    }
  }

  /** What is encoded by now and wasn't taken yet. */
  take(): readonly FilmedPacket[] {
    this.#check();
    const packets = this.#packets;
    this.#packets = [];
    return packets;
  }

  async takeAll(): Promise<readonly FilmedPacket[]> {
    this.#check();
    await this.#encoder.flush();
    return this.take();
  }

  #check(): void {
    if (this.#failure) throw this.#failure;
  }
}

function packetOf(chunk: EncodedVideoChunk, config: VideoDecoderConfig | undefined): FilmedPacket {
  const data = new Uint8Array(chunk.byteLength);
  chunk.copyTo(data);
  const { type, timestamp, duration } = chunk;
  const packet = { data, type, timestamp, duration: duration ?? 0 };
  if (!config) return packet;
  const { codec, codedWidth, codedHeight, description } = config;
  return {
    ...packet,
    decoderConfig: {
      codec,
      ...(codedWidth !== undefined && { codedWidth }),
      ...(codedHeight !== undefined && { codedHeight }),
      ...(description && { description: copied(description) }),
    },
  };
}

function copied(source: AllowSharedBufferSource): Uint8Array {
  const view = ArrayBuffer.isView(source)
    ? new Uint8Array(source.buffer, source.byteOffset, source.byteLength)
    : new Uint8Array(source);
  return view.slice();
}
