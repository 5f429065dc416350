/** What the host tells a window to do. It holds everything back until the page says that it listens. */
import type { AppCommandId } from '@velmora/core/interface/commands/command-keys';
import { event, send, sendSync } from './contract.ts';

export interface ActivatedCommand {
  readonly command: AppCommandId;
  /** Tells two choices of the same command apart. */
  readonly activationId: string;
  /** For "paste and match style": the words to paste. */
  readonly plainText?: string;
  /** The theme that the command is for: one of the presentation, or one that "new presentation" begins with. */
  readonly themeKey?: string;
  readonly open?: undefined;
}

export interface OpenRequest {
  /** The folder of a presentation. */
  readonly open: string;
  readonly command?: undefined;
}

/** What a window that was open already is to show: a pane of the settings, or a theme of the hub. */
export interface ShowRequest {
  readonly command?: undefined;
  readonly open?: undefined;
  readonly pane?: string;
  readonly hubThemeId?: string;
  readonly releaseId?: string;
}

export type WindowCommand = ActivatedCommand | OpenRequest | ShowRequest;

export const windowCommandsContract = {
  /** The folder of the presentation that the window is going to be told to open, so that it can be ready for it. */
  expectedPresentation: sendSync<string | null>('expected-presentation'),
  windowListening: send<[]>('window-listening'),
  onCommand: event<WindowCommand>('command'),
};
