/** What authors do with the folder of the presentation that a window shows. */
import { invoke } from './contract.ts';
import type { SessionRequest } from './runtime.ts';

export interface RenameRequest extends SessionRequest {
  /** As it was typed. */
  readonly name: string;
}

export type RenameAnswer =
  | { readonly status: 'renamed' | 'unchanged' }
  /** The message tells why the presentation can't be called so. */
  | { readonly status: 'refused'; readonly message: string };

export const presentationFolderContract = {
  /** The folder gets the name. */
  runtimeRenamePresentation: invoke<(request: RenameRequest) => RenameAnswer>('runtime-rename-presentation'),
  /** Whether the author has Obsidian, and the presentation lies in one of its vaults. */
  canOpenInObsidian: invoke<(request: SessionRequest) => boolean>('can-open-in-obsidian'),
  /** Opens the words of the slides there. */
  openInObsidian: invoke<(request: SessionRequest) => void>('open-in-obsidian'),
};
