/** How a window edits the theme of its presentation: the master and the layouts are shown like slides, and have settings. */
import type { ThemeOperation, ThemeTarget } from '@velmora/core/edits/themes/operations';
import { invoke } from './contract.ts';
import type { CommandResult, RefusedCommand } from './runtime-edits.ts';
import type { SessionRequest } from './runtime.ts';

/** Objects are edited by the operations of slides. */
export type ThemeSetting = Exclude<ThemeOperation, { readonly type: 'objects' }>;

export interface ShowThemeRequest extends SessionRequest {
  /** False for the slides. */
  readonly shown: boolean;
  /** Absent: the page that was shown last, or else the layout of the shown slide. */
  readonly target?: ThemeTarget;
  /** The colour scheme in which the master is shown. */
  readonly scheme?: string;
}

export type ShowThemeAnswer = { readonly status: 'shown'; readonly sequence: number } | RefusedCommand;

export interface ThemeEditRequest extends SessionRequest {
  readonly target: ThemeTarget;
  /** One step. */
  readonly settings: readonly ThemeSetting[];
  /** Successive edits with the same key are one step of the history. */
  readonly coalesceKey?: string;
  readonly stepName?: string;
  /** Names the edit for `runtimeCancelEdit`. */
  readonly edit?: string;
}

/** Something of a slide that its theme gives all slides from then on. */
export type Promotion =
  | { readonly action: 'applyBackgroundToAll'; readonly slideId: string }
  | {
      readonly action: 'addToLayoutAsArtwork' | 'addToLayoutAsPlaceholder';
      readonly slideId: string;
      readonly objectId: string;
    };

export type PromotionAnswer = { readonly status: 'applied' | 'no-change'; readonly sequence: number } | RefusedCommand;

export const themeEditingContract = {
  /** What is shown after that has another document: the window's copy is replaced. */
  showTheme: invoke<(request: ShowThemeRequest) => ShowThemeAnswer>('show-theme'),
  editTheme: invoke<(request: ThemeEditRequest) => CommandResult>('edit-theme'),
  promote: invoke<(request: SessionRequest & { readonly promotion: Promotion }) => PromotionAnswer>('promote'),
};
