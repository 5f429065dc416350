/** The models that a provider offers, as the settings list them and as a choice finds them. */
import type { AiTier, CloudProvider, EffortLevel } from './role-choices.ts';

export interface CloudModel {
  readonly provider: CloudProvider;
  readonly model: string;
  readonly label: string;
  /** Its name without a version: what the newest of its kind is called. */
  readonly line: string;
  readonly tier: AiTier;
  /** Compared number by number. */
  readonly version: readonly number[];
  readonly preview: boolean;
  /** In milliseconds since 1970. */
  readonly released?: number;
  /** Its provider is about to withdraw it. */
  readonly retiring?: boolean;
}

export interface TextModel extends CloudModel {
  /** How long it can be told to think. */
  readonly levels: readonly EffortLevel[];
  /** It can call tools and read pictures. */
  readonly agent: boolean;
}

/** The first size and the first quality are what a model takes when nobody chose one. */
export interface ImageModel extends CloudModel {
  readonly sizes: readonly string[];
  /** The sizes are numbers of pixels. */
  readonly inPixels: boolean;
  readonly qualities: readonly string[];
}

export interface ModelCatalogue {
  readonly text: readonly TextModel[];
  readonly image: readonly ImageModel[];
}
