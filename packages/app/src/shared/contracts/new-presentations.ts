/** The themes that a new presentation can begin with, and making one. */
import { invoke } from './contract.ts';

export interface NewPresentationTheme {
  /** What a request for a new presentation names. */
  readonly id: string;
  /** The key of the theme's folder. */
  readonly themeKey: string;
  readonly themeId: string;
  readonly name: string;
  /** It was added from the online hub, and can be deleted again. */
  readonly fromHub: boolean;
  readonly category?: string;
  /** How many slides its example has. */
  readonly exampleSlides: number;
  /** The address of its picture. */
  readonly preview: string;
  readonly canvas: { readonly width: number; readonly height: number };
  readonly layouts: readonly string[];
}

export interface NewPresentationRequest {
  /** The `id` of a theme. */
  readonly catalogKey: string;
  readonly createExampleSlides: boolean;
}

export const newPresentationsContract = {
  /** Those of the application first, in the order in which authors see them. */
  newPresentationThemes: invoke<() => readonly NewPresentationTheme[]>('new-presentation-themes'),
  /** Asks the author for a place, makes the presentation and opens it. Null when the author gave up. */
  newPresentation: invoke<(request: NewPresentationRequest) => string | null>('new-presentation'),
};
