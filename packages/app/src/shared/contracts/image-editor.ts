/** Pictures are edited in a program that their author likes; slides follow each time it saves. */
import type { ImageEditor } from '../app-settings.ts';
import { invoke } from './contract.ts';
import type { MediaFileRequest } from './media.ts';
import type { SessionRequest } from './runtime.ts';

export interface MenuPoint {
  readonly x: number;
  readonly y: number;
}

export interface OpenImageEditorRequest extends SessionRequest {
  readonly slideId: string;
  readonly objectId: string;
}

export const imageEditorContract = {
  /** Opens a menu of the programs at the place. Null when the author chose none. */
  chooseImageEditor: invoke<(place: MenuPoint) => ImageEditor | null>('choose-image-editor'),
  /** The object gets a copy of its picture, which then is edited: other slides keep theirs. */
  openImageEditor: invoke<(request: OpenImageEditorRequest) => void>('open-image-editor'),
  /** The file itself, for whatever shows it. */
  editMediaFile: invoke<(request: MediaFileRequest) => void>('edit-media-file'),
};
