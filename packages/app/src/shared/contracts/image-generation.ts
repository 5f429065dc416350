/**
 * Pictures that a model makes or draws anew: what a window asks of the host about them.
 *
 * Making one costs money, so it takes two steps. The first tells which model would do it, the second has it done.
 */
import type { Restyle } from '@velmora/core/objects/records/property-values';
import { aiModelsContract } from './ai-models.ts';
import { event, invoke } from './contract.ts';
import type { SessionRequest } from './runtime.ts';

/** Where the picture stands. */
export type GenerationTarget =
  | { readonly type: 'image-object'; readonly slide: string; readonly object: string }
  | { readonly type: 'slide-background'; readonly slide: string };

export interface GenerationRequest extends SessionRequest {
  readonly target: GenerationTarget;
  /** Draws the picture that is there anew. Without it one is made from the prompt. */
  readonly operation?: 'restyle';
  readonly restyle?: Restyle;
  /** The press that asked for the restyle: a later one overtakes it. */
  readonly press?: number;
  /** Asks the provider once more which models it has. */
  readonly again?: true;
}

export interface ReadyGeneration {
  readonly status: 'ready';
  /** Confirms it, once. */
  readonly token: string;
  readonly provider: string;
  readonly model: string;
  /** Gives the picture its name. */
  readonly namingModel?: string;
  readonly aspectRatio: string;
  readonly transparent: boolean;
}

export type PreparedGeneration =
  | ReadyGeneration
  | {
      readonly status: 'unavailable';
      readonly reason: string;
      /** A picture for the same place is being made. */
      readonly running: boolean;
    }
  | { readonly status: 'overtaken' };

export type ConfirmedGeneration =
  | { readonly status: 'started'; readonly operationId: string }
  | {
      readonly status: 'refused';
      readonly message: string;
      /** A picture for the same place is being made. The token can be used once that one is done. */
      readonly code?: 'busy';
      /** It has to be prepared anew. */
      readonly expired?: true;
    }
  | { readonly status: 'overtaken' };

export interface RestylePress extends SessionRequest {
  readonly target: GenerationTarget;
  /** The author wants the original back. */
  readonly none?: true;
}

interface GenerationStep extends SessionRequest {
  readonly operationId: string;
  readonly target: GenerationTarget;
}

export type ImageGenerationEvent =
  | (GenerationStep & { readonly status: 'started'; readonly restyle?: Restyle })
  | (GenerationStep & { readonly status: 'failed'; readonly message: string })
  | (GenerationStep & {
      readonly status: 'completed';
      /**
       * `saved`: it is among the media only. `changed`: so it is, since the slide isn't what it was. `kept`: it is among
       * the author's documents, which a notice has told.
       */
      readonly outcome: 'placed' | 'saved' | 'changed' | 'kept';
    });

/** A style of the author's library. */
export interface StyleDefinition {
  readonly name: string;
  /** What the sample picture shows. */
  readonly previewPrompt: string;
  /** How a picture is changed. */
  readonly prompt: string;
  readonly transparentBackground: boolean;
}

export interface StylePreview {
  /** The addresses of the sample picture, as it was and in the style. */
  readonly source: string;
  readonly restyled: string;
  readonly transparent: boolean;
  /** The style has changed since. */
  readonly outdated?: true;
}

export interface StyleEntry {
  readonly id: string;
  readonly definition: StyleDefinition;
  readonly preview?: StylePreview;
}

export type StyleRequest =
  | { readonly action: 'list'; readonly previews?: false }
  | { readonly action: 'import' }
  /** Without an id the whole library. */
  | { readonly action: 'export'; readonly id?: string }
  | { readonly action: 'save'; readonly definition: StyleDefinition; readonly id?: string }
  | { readonly action: 'delete' | 'duplicate' | 'generate-preview'; readonly id: string };

export interface StyleAnswer {
  readonly entries: readonly StyleEntry[];
  /** Those that were made or changed. */
  readonly styleIds?: readonly string[];
}

export const imageGenerationContract = {
  imageGenerationPrepare: invoke<(request: GenerationRequest) => PreparedGeneration>('image-generation-prepare'),
  imageGenerationConfirm:
    invoke<(request: { readonly token: string } & SessionRequest) => ConfirmedGeneration>('image-generation-confirm'),
  /** Numbers the presses on the restyles of a picture, from 1 on. */
  imageGenerationPress: invoke<(request: RestylePress) => number>('image-generation-press'),
  /** A prompt that fits the words of the slide. */
  imagePromptDraft: invoke<(request: { readonly slideId: string } & SessionRequest) => string>('image-prompt-draft'),
  imageStyles: invoke<(request: StyleRequest) => StyleAnswer>('image-styles'),
  onImageGenerationEvent: event<ImageGenerationEvent>('image-generation-event'),
  onAiModelsChanged: aiModelsContract.onAiModelsChanged,
};
