/** Windows that have 3D models made, step by step. Each step but the first three costs credits. */
import { event, invoke } from './contract.ts';
import type { SessionRequest } from './runtime.ts';

export type ModelSheetStep =
  /** What was paid for and still waits in this presentation, such as for a window that was opened anew. */
  | { readonly step: 'begun' }
  | { readonly step: 'balance' }
  /** Meshy's library. */
  | { readonly step: 'actions' }
  | { readonly step: 'picture'; readonly prompt: string; readonly character: boolean }
  | ({ readonly step: 'model'; readonly name: string; readonly character: boolean } & ModelPicture)
  | {
      readonly step: 'rig';
      readonly file: string;
      /** In meters. */
      readonly height?: number;
      readonly name?: string;
    }
  | {
      readonly step: 'animate';
      readonly file: string;
      readonly actions: readonly number[];
      /** Those that are made to repeat. */
      readonly loop?: readonly number[];
      readonly name?: string;
    };

/** What a model is built from: the picture of an earlier step, or one of the presentation or its theme. */
export type ModelPicture = { readonly imageId: string } | { readonly image: string; readonly theme?: true };

export type ModelSheetRequest = SessionRequest & ModelSheetStep;

export interface LibraryAction {
  readonly id: number;
  readonly name: string;
  readonly category?: string;
  readonly subcategory?: string;
}

export type PaidStep = Exclude<ModelSheetStep, { readonly step: 'begun' | 'balance' | 'actions' }>;

export type ModelSheetAnswer =
  | ({ readonly step: 'begun' } & BegunModel)
  | { readonly step: 'balance'; readonly balance: number }
  | { readonly step: 'actions'; readonly actions: readonly LibraryAction[] }
  | ({ readonly step: 'picture' } & ModelPreview)
  | {
      readonly step: 'model' | 'rig' | 'animate';
      readonly file: string;
      /** What was mended, a sentence each. */
      readonly changes: readonly string[];
      /** What Meshy took for it. */
      readonly credits: number;
    }
  /** Its author has stopped the step. So many credits are gone. */
  | { readonly step: PaidStep['step']; readonly canceled: true; readonly credits: number };

export interface BegunModel {
  /** Asking for the same joins it. */
  readonly running?: PaidStep;
  /** A model can be built from it, and none was. */
  readonly preview?: ModelPreview & Pick<Extract<ModelSheetStep, { step: 'picture' }>, 'prompt' | 'character'>;
}

/** What a model will look like, from its front. */
export interface ModelPreview {
  /** Of the task that drew it: a model can be built from that. */
  readonly imageId: string;
  /** When that ends, as ISO text. */
  readonly expires?: string;
  readonly credits: number;
  readonly image: { readonly mimeType: string; readonly data: string };
}

/** What a step will cost, as far as anybody can tell before. */
export const STEP_CREDITS = { picture: 9, model: 30, rig: 5, action: 3 } as const;

export function stepCredits(step: PaidStep): number {
  return step.step === 'animate' ? step.actions.length * STEP_CREDITS.action : STEP_CREDITS[step.step];
}

export const modelSheetContract = {
  modelSheet: invoke<(request: ModelSheetRequest) => ModelSheetAnswer>('model-sheet'),
  /** `continued` when the author would rather wait, `done` when nothing runs any more. */
  modelSheetStop: invoke<(request: SessionRequest) => 'stopped' | 'continued' | 'done'>('model-sheet-stop'),
  /** How much of the running step is done, from 0 to 1. */
  onModelSheetProgress: event<SessionRequest & { readonly progress: number }>('model-sheet-progress'),
};
