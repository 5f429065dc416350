/** The pictures of a film, decoded in order as a movie asks for them: seeking a `video` element takes far longer. */
import { ALL_FORMATS, EncodedPacketSink, type EncodedPacket, Input, UrlSource, VideoSample } from 'mediabunny';

/** Farther ahead than this the film is opened anew at a key frame. In microseconds. */
const LONGEST_SKIP = 3_000_000;

/** A smaller film that doesn't name its colours has those of old television. */
const HD_HEIGHT = 720;

export class DecodedVideo {
  /** In seconds. */
  readonly duration: number;
  readonly #input: Input;
  readonly #config: VideoDecoderConfig;
  readonly #rotation: VideoSample['rotation'];
  readonly #sink: EncodedPacketSink;
  readonly #decoder: VideoDecoder;
  #packets: AsyncGenerator<EncodedPacket, void> | undefined;
  #isOver = false;
  #failure: Error | undefined;
  /** The one that shows, and those that follow. */
  #frames: VideoFrame[] = [];

  private constructor(
    input: Input,
    sink: EncodedPacketSink,
    config: VideoDecoderConfig,
    rotation: VideoSample['rotation'],
    duration: number,
  ) {
    this.duration = duration;
    this.#input = input;
    this.#config = config;
    this.#rotation = rotation;
    this.#sink = sink;
    this.#decoder = new VideoDecoder({
      output: (frame) => this.#frames.push(frame),
      error: (error) => {
        this.#failure = error;
        this.#decoder.dispatchEvent(new Event('dequeue')); // somebody waits for it
      },
    });
  }

  /** Nothing for a file that no decoder takes. */
  static async open(url: string): Promise<DecodedVideo | undefined> {
    const input = new Input({ source: new UrlSource(url), formats: ALL_FORMATS });
    const track = await input.getPrimaryVideoTrack().catch(() => null);
    const config = (await track?.canDecode()) ? await track!.getDecoderConfig() : null;
    if (!track || !config) {
      input.dispose();
      return undefined;
    }
    const named = config.colorSpace?.matrix ? config : { ...config, colorSpace: usualColors(track.codedHeight) };
    const duration = (await input.getDurationFromMetadata([track])) ?? (await input.computeDuration([track]));
    return new DecodedVideo(input, new EncodedPacketSink(track), named, await track.getRotation(), duration);
  }

  /** What shows at a time of the film, in seconds. It is good until the next call. */
  async at(seconds: number): Promise<VideoSample | undefined> {
    const time = Math.round(seconds * 1e6);
    const shown = this.#frames[0]?.timestamp;
    if (shown === undefined || time < shown || time > this.#frames.at(-1)!.timestamp + LONGEST_SKIP) {
      await this.#seek(seconds);
    }
    const isBehind = (): boolean => (this.#frames[1]?.timestamp ?? -1) <= time;
    while (isBehind()) {
      if (this.#frames.length > 1) this.#frames.shift()!.close();
      else if (this.#isOver) break;
      else await this.#decodeNext();
    }
    const frame = this.#frames[0];
    return frame && new VideoSample(frame.clone(), { rotation: this.#rotation });
  }

  close(): void {
    this.#drop();
    if (this.#decoder.state !== 'closed') this.#decoder.close();
    this.#input.dispose();
  }

  async #seek(seconds: number): Promise<void> {
    this.#drop();
    this.#decoder.reset();
    this.#decoder.configure(this.#config);
    const key = (await this.#sink.getKeyPacket(seconds)) ?? (await this.#sink.getFirstPacket());
    this.#packets = this.#sink.packets(key ?? undefined);
    this.#isOver = key === null;
  }

  async #decodeNext(): Promise<void> {
    const { value: packet } = await this.#packets!.next();
    if (this.#failure) throw this.#failure;
    if (!packet) {
      await this.#decoder.flush();
      this.#isOver = true;
      return;
    }
    const taken = new Promise((settle) => this.#decoder.addEventListener('dequeue', settle, { once: true }));
    this.#decoder.decode(packet.toEncodedVideoChunk());
    await taken;
    if (this.#failure) throw this.#failure;
  }

  #drop(): void {
    for (const frame of this.#frames.splice(0)) frame.close();
    void this.#packets?.return();
  }
}

function usualColors(height: number): VideoColorSpaceInit {
  const matrix = height < HD_HEIGHT ? 'smpte170m' : 'bt709';
  return { matrix, primaries: matrix, transfer: 'bt709', fullRange: false };
}
