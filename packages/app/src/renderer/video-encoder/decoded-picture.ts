/** The frames of an animated picture, each as a picture of its own. */

/** Browsers take a frame that is to show no longer than this for one without a duration. In microseconds. */
const NO_DURATION = 10_000;
const USUAL_DURATION = 100_000;

export class DecodedPicture {
  readonly #decoder: ImageDecoder;
  /** When each frame ends, in microseconds. */
  readonly #ends: readonly number[];
  readonly #urls = new Map<number, Promise<string>>();

  private constructor(decoder: ImageDecoder, ends: readonly number[]) {
    this.#decoder = decoder;
    this.#ends = ends;
  }

  /** Fails when the picture can't be read. */
  static async open(url: string): Promise<DecodedPicture> {
    const response = await fetch(url);
    const type = response.headers.get('content-type') ?? 'image/gif';
    const decoder = new ImageDecoder({ data: await response.arrayBuffer(), type });
    await Promise.all([decoder.completed, decoder.tracks.ready]);
    const ends: number[] = [];
    for (let index = 0; index < decoder.tracks.selectedTrack!.frameCount; index += 1) {
      const { image } = await decoder.decode({ frameIndex: index });
      const { duration } = image;
      image.close();
      ends.push((ends.at(-1) ?? 0) + (duration === null || duration <= NO_DURATION ? USUAL_DURATION : duration));
    }
    return new DecodedPicture(decoder, ends);
  }

  /** The address of what shows so many seconds after the picture has begun to move. */
  at(seconds: number): Promise<string> {
    const length = this.#ends.at(-1)!;
    const time = seconds * 1e6;
    const isOver = time >= length * (this.#decoder.tracks.selectedTrack!.repetitionCount + 1);
    const index = isOver ? this.#ends.length - 1 : this.#ends.findIndex((end) => end > time % length);
    let url = this.#urls.get(index);
    if (!url) this.#urls.set(index, (url = this.#drawn(index)));
    return url;
  }

  close(): void {
    for (const url of this.#urls.values()) void url.then((each) => URL.revokeObjectURL(each));
    this.#decoder.close();
  }

  async #drawn(frameIndex: number): Promise<string> {
    const { image } = await this.#decoder.decode({ frameIndex });
    const canvas = new OffscreenCanvas(image.displayWidth, image.displayHeight);
    canvas.getContext('2d')!.drawImage(image, 0, 0);
    image.close();
    return URL.createObjectURL(await canvas.convertToBlob());
  }
}
