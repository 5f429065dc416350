/** What stands beside or lies over the slides of a show page. */
import type { VideoChange } from '../../shared/contracts/show-page.ts';
import type { PieceNews } from '../../shared/scene3d-movies/manifest.ts';
import type { ShownShow } from '../../shared/show/running-show.ts';
import type { ShowSignal } from '../../shared/show/show-keys.ts';
import type { ShowCommand } from '../../shared/show/show-state.ts';

export interface ShowPart {
  readonly element: HTMLElement;
  update(shown: ShownShow): void;
  takePieces?(news: readonly PieceNews[]): void;
  close?(): void;
}

/** Tells the host what the presenter wants. */
export interface PresenterVoice {
  readonly command: (command: ShowCommand) => void;
  readonly signal: (signal: ShowSignal) => void;
  readonly video: (change: VideoChange) => void;
}
