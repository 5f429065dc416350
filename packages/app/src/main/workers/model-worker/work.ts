/** What the model worker does: work on models and pictures that takes long, or that a hostile file could make endless. */
import type { DrawnPicture, PictureRequest } from './pictures/picture-requests.ts';

export interface ModelWork {
  /** Draws a formula or a diagram. Refuses code that can't be drawn; `letters` then are those that no font has. */
  drawPicture(request: PictureRequest): DrawnPicture;
}
