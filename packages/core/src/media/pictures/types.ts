export interface PictureSize {
  readonly width: number;
  readonly height: number;
}

/** What a picture's header tells: the size in pixels as they are stored, and how they are turned when shown. */
export interface PictureFacts extends PictureSize {
  /** As EXIF counts them: 1 is upright, 2 to 4 are mirrored or upside down, 5 to 8 lie on their side. */
  readonly orientation: number;
}
