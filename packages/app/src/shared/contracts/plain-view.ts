/** The window that only shows a presentation. */
import type { PageFontFace } from '@velmora/core/render/prepared-resources';
import { event, invoke } from './contract.ts';

export interface PlainDeck {
  /** What could be drawn last; absent as long as nothing could. */
  readonly slides?: PlainSlides;
  readonly issues: readonly PlainIssue[];
}

export interface PlainSlides {
  readonly width: number;
  readonly height: number;
  readonly fonts: readonly PageFontFace[];
  readonly css: string;
  readonly sections: readonly { readonly slideId: string; readonly html: string }[];
}

export interface PlainIssue {
  readonly sentence: string;
  /** The file and the line, where the problem has one. */
  readonly place?: string;
}

export const plainViewContract = {
  /** Answers once the presentation was read. */
  plainDeck: invoke<() => PlainDeck>('plain-deck'),
  plainDeckChanged: event<PlainDeck>('plain-deck-changed'),
};
