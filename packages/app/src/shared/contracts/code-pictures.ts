/** Formulas and diagrams: pictures that the host draws from their code. */
import type { PictureSource, Point } from '@velmora/core/objects/records/property-values';
import { invoke } from './contract.ts';
import type { CommandResult } from './runtime-edits.ts';
import type { SessionRequest } from './runtime.ts';

export interface DrawPictureRequest extends SessionRequest {
  readonly source: PictureSource;
}

export type PictureDraft =
  | { readonly status: 'drawn'; readonly svg: string; readonly width: number; readonly height: number }
  | { readonly status: 'refused'; readonly message: string };

export interface InsertPictureRequest extends DrawPictureRequest {
  readonly slideId: string;
  /** Where its middle comes to lie. */
  readonly center: Point;
}

export interface RenderPicturesRequest extends SessionRequest {
  readonly slideId: string;
  readonly objectIds: readonly string[];
  /** The code that the object gets; otherwise each is drawn from its own. */
  readonly source?: PictureSource;
  /** The code that the author began with. An object that has another one by now keeps it. */
  readonly replaces?: PictureSource;
}

export const codePicturesContract = {
  /** While its author types: nothing of it is kept. */
  drawPicture: invoke<(request: DrawPictureRequest) => PictureDraft>('draw-picture'),
  /** Nobody types any more. */
  endPictureDrafts: invoke<() => void>('end-picture-drafts'),
  insertCodePicture: invoke<(request: InsertPictureRequest) => CommandResult>('insert-code-picture'),
  renderPictures: invoke<(request: RenderPicturesRequest) => CommandResult>('render-pictures'),
};
