/** The layouts of a presentation's theme: what each looks like, and slides that become one. */
import type { MarkupPart } from '@velmora/core/markup/types';
import type { PageFontFace } from '@velmora/core/render/prepared-resources';
import { invoke } from './contract.ts';
import type { SessionRequest } from './runtime.ts';

/** A layout with the words that tell what belongs where. Each has two, one in the colours that its slides begin with. */
export interface LayoutPreview {
  readonly layout: string;
  readonly scheme: string;
  /** The slide's start tag and what stands in it. */
  readonly written: { readonly open: string; readonly parts: readonly MarkupPart[] };
}

export interface LayoutGallery {
  /** What all layouts build on. */
  readonly master?: LayoutPreview;
  /** Layouts that can't be shown have none. */
  readonly previews: readonly LayoutPreview[];
  readonly fonts: readonly PageFontFace[];
  /** False while some pictures are still being made. */
  readonly isWhole: boolean;
}

export interface SaveSlideRequest extends SessionRequest {
  readonly slideId: string;
  readonly name: string;
}

export interface NumberedAnswer {
  /** The publication that shows the outcome. */
  readonly sequence: number;
}

export interface SavedLayout extends NumberedAnswer {
  readonly key: string;
  /** Another one than the author gave when a layout had that already. */
  readonly name: string;
  /** Layouts have none, so the slide's stayed behind. */
  readonly withoutAnimation: boolean;
}

export interface LayoutSchemeRequest extends SessionRequest {
  /** The key of the layout. */
  readonly layout: string;
  /** What its slides begin with from now on. */
  readonly scheme: string;
}

export const layoutsContract = {
  layoutsGallery: invoke<(request: SessionRequest) => LayoutGallery>('layouts-gallery'),
  /** Each of these is one step of the history. */
  layoutsSaveSlide: invoke<(request: SaveSlideRequest) => SavedLayout>('layouts-save-slide'),
  layoutsSetScheme: invoke<(request: LayoutSchemeRequest) => NumberedAnswer>('layouts-set-scheme'),
};
