/** Bytes of a file from an offset on. At its end there are fewer than asked, possibly none: that is no failure. */
export type RangeReader = (offset: number, length: number) => Promise<Uint8Array>;

export interface ByteRange {
  readonly offset: number;
  readonly length: number;
}

/** A reader that asks for one range of bytes after the other, and doesn't know where they come from. */
export type PartReading<Result> = Generator<ByteRange, Result, Uint8Array>;

export interface PictureSize {
  readonly width: number;
  readonly height: number;
}

/** What a picture's header tells: the size in pixels as they are stored, and how they are turned when shown. */
export interface PictureFacts extends PictureSize {
  /** As EXIF counts them: 1 is upright, 2 to 4 are mirrored or upside down, 5 to 8 lie on their side. */
  readonly orientation: number;
}
