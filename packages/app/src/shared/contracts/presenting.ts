/** Windows that present. */
import { event, invoke, send } from './contract.ts';
import type { SessionRequest } from './runtime.ts';

export const PRESENT_MODES = ['rehearse', 'fullScreen', 'window'] as const;
export type PresentMode = (typeof PRESENT_MODES)[number];

export interface PresentRequest extends SessionRequest {
  /** The number of a slide, counted from 1. */
  readonly slideIndex: number;
  /** Absent: as the settings say. */
  readonly mode?: PresentMode;
  /** A show that runs already stays on its slide, and only shows what has changed. */
  readonly stays?: boolean;
}

/** How far the 3D content of a show or a preview has been filmed. */
export interface ShowRendering extends SessionRequest {
  /** Which preparation it is about: one can begin while another ends. */
  readonly sheet: string;
  /** Null when the preparation is over. */
  readonly progress: RenderingProgress | null;
  readonly preview?: 'step' | 'transition';
}

/** It failed with a sentence for the author. */
export type RenderingProgress = { readonly done: number; readonly total: number } | { readonly failed: string };

export const presentingContract = {
  /** Answers when the show runs, or when it was called off: whether there is one now. */
  runtimePresent: invoke<(request: PresentRequest) => boolean>('runtime-present'),
  /** Calls off a show that hasn't begun. */
  runtimeCancelPresent: invoke<(request: SessionRequest) => void>('runtime-cancel-present'),

  /** What stands in space has changed: it is filmed when its author rests. */
  runtimeSpaceChanged: send<[request: SessionRequest]>('runtime-space-changed'),
  /** Films all 3D content, so that no show has to wait for it. Answers when it is there. */
  runtimeRenderAll: invoke<(request: SessionRequest) => void>('runtime-render-all'),

  /** The slides whose 3D content isn't filmed yet. */
  onUnrendered3d: event<SessionRequest & { readonly slideIds: readonly string[] }>('unrendered-3d'),

  onShowRendering: event<ShowRendering>('show-rendering'),
  /** The show has ended on this slide. */
  onShowEnded: event<SessionRequest & { readonly slideId: string }>('show-ended'),
};
