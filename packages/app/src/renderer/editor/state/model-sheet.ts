/**
 * The 3D model that somebody has made. What Meshy does goes on while its sheet is closed, and a preview that was paid for is
 * there when the sheet opens again.
 */
import type { ModelPreview, PaidStep } from '../../../shared/contracts/model-sheet.ts';
import { createStore } from 'zustand/vanilla';
import type { Destination } from './arrivals.ts';

/** A picture of the slide that a model can be built from. */
export interface SlidePicture {
  /** In the presentation, or in its theme. */
  readonly file: string;
  readonly theme?: true;
  /** Where the page has it. */
  readonly address: string;
}

export interface BuiltModel {
  readonly file: string;
  readonly isCharacter: boolean;
  readonly hasRig: boolean;
}

export interface ModelSheet {
  readonly isOpen: boolean;
  /** Where the model will land. */
  readonly target: Destination;
  /** Layouts and the master have no animation. */
  readonly isOnTheme: boolean;
  readonly description: string;
  readonly isCharacter: boolean;
  /** Wins over a preview. */
  readonly picture: SlidePicture | null;
  readonly preview: ModelPreview | null;
  readonly model: BuiltModel | null;
  readonly running: { readonly step: PaidStep['step']; readonly progress: number | null } | null;
  readonly failure: string | null;
  /** The credits that are left, once they are known. */
  readonly balance: number | null;
}

export const modelSheet = createStore<{ readonly sheet: ModelSheet | null }>(() => ({ sheet: null }));

export const modelSheetNow = (): ModelSheet | null => modelSheet.getState().sheet;

/** @param sessionId of the presentation that it belongs to: another one may be shown by now */
export function changeModelSheet(change: Partial<ModelSheet>, sessionId = modelSheetNow()?.target.sessionId): void {
  modelSheet.setState(({ sheet }) =>
    sheet && sheet.target.sessionId === sessionId ? { sheet: { ...sheet, ...change } } : { sheet },
  );
}
