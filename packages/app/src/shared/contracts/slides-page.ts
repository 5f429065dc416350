/**
 * The hidden page that lays slides out for the host: to measure their words, to take pictures of them, and to print
 * them. It loads nothing by itself, so the host can let it read the slides' files before they are named.
 */
import type { TextNeeds } from '@velmora/core/scene/resolution-types';
import type { LetterRun } from '../letters/placed-letters.ts';
import type { FilmedPacket } from './movie-page.ts';

export const SLIDES_PAGE_FILE = 'slides-page.html';
export const SLIDES_PAGE_SERVICE = 'slides';

export interface SlidesPage {
  /** Answers what the words of these objects need, slide by slide. What can't be measured is left out. */
  measure(style: string, slides: readonly MeasuredSection[]): Promise<readonly TextNeeds[]>;
  /** Answers which words don't fit, slide by slide. */
  checkWords(style: string, slides: readonly string[]): Promise<readonly (readonly UnfitWords[])[]>;
  /** Answers which words can't be read well for what lies beside them, slide by slide. */
  wordClashes(style: string, slides: readonly string[]): Promise<readonly (readonly WordClash[])[]>;
  /** Answers where the letters of these texts stand, slide by slide. */
  letters(style: string, slides: readonly MeasuredSection[]): Promise<readonly SlideLetterRuns[]>;
  /** Puts the sections into the page, unseen. */
  load(style: string, body: string): Promise<void>;
  /** Shows one slide, and answers which of its pictures couldn't be loaded. */
  stand(index: number, scale: number): Promise<readonly LostPicture[]>;
  /** Lays each slide on a page of its own, and answers which pictures couldn't be loaded. */
  preparePrint(paper: PrintedDocument): Promise<readonly LostPicture[]>;
  /** The slides, among those that are laid out, on which a part of some words is hidden. */
  hidingWords(): Promise<readonly HidingSlide[]>;
  /** Draws a picture of any file, whatever slides are laid out. */
  drawPicture(picture: PictureToDraw): Promise<DrawnPicture>;
  /** What isn't transparent in a PNG, and where it lies; null when nothing shows. */
  paintedPart(png: Uint8Array): Promise<PaintedPart | null>;
  /** Begins another film. */
  beginFilm(film: FilmOverPicture): Promise<void>;
  /** What comes next of the film that was begun last; null at its end. */
  filmOn(): Promise<readonly FilmedPacket[] | null>;
}

/** A film that lets through what lies behind it becomes one that doesn't. */
export interface FilmOverPicture {
  /** The address of a piece, a picture with its matte. */
  readonly film: string;
  /** A PNG of what lies behind it. */
  readonly below: Uint8Array;
  /** Of the new film, in pixels. */
  readonly size: { readonly width: number; readonly height: number };
}

export interface HidingSlide {
  /** Its place among those that are laid out. */
  readonly index: number;
  readonly objectIds: readonly string[];
}

/** By the ids of the texts. */
export type SlideLetterRuns = Readonly<Record<string, readonly LetterRun[]>>;

/** Words that run past their frame, of which something hides a part, or whose letters no font has. */
export interface UnfitWords {
  readonly objectId: string;
  readonly overflows: boolean;
  /** The texts that they run over. */
  readonly over: readonly string[];
  readonly hidden?: 'slide' | 'path' | 'cell' | 'column' | 'letters';
}

/** The ids of two objects that are in each other's way, or of one whose words run off the slide. */
export type WordClash = readonly [id: string, other?: string];

export interface PaintedPart {
  /** A PNG, too. */
  readonly bytes: Uint8Array;
  /** In pixels of the whole. */
  readonly box: { readonly x: number; readonly y: number; readonly width: number; readonly height: number };
}

export interface PrintedDocument {
  /** Of the slides on their pages. */
  readonly scale: number;
  readonly title: string;
  readonly language: string;
  /** The objects that title the slides, one after the other: readers list them beside the pages. */
  readonly slideTitles: readonly (string | null)[];
}

export interface PictureToDraw {
  readonly bytes: Uint8Array;
  readonly mime: string;
  /** The format of the drawn picture, where it isn't that of the given one. */
  readonly drawnMime?: string;
  /** Of the drawn picture, in pixels. */
  readonly size: { readonly width: number; readonly height: number };
}

/** Why not: it is no picture, it can't be drawn that large, or it can't be written as a file. */
export type DrawnPicture = { readonly bytes: Uint8Array } | { readonly error: 'decode' | 'size' | 'encode' };

export interface MeasuredSection {
  readonly html: string;
  readonly objectIds: readonly string[];
}

export interface LostPicture {
  /** The place of its slide among those that are laid out. */
  readonly slide: number;
  /** As the markup names it. */
  readonly url: string;
  readonly alt: string;
}
