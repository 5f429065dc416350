/**
 * Easings, text motions and transitions: their words, their numbers and what they are when an author says nothing.
 */

export type BackEasingType = 'anticipate' | 'overshoot' | 'anticipate-overshoot';

export type EasingName =
  | 'hold'
  | 'linear'
  | 'ease-in'
  | 'ease-out'
  | 'ease-in-out'
  | 'smooth'
  | BackEasingType
  | 'bounce'
  | 'elastic';

/** How a value moves between two moments. A record keeps its file spelling in memory. */
export type Easing =
  | EasingName
  | {
      readonly type: 'cubic-bezier';
      readonly x1: number;
      readonly y1: number;
      readonly x2: number;
      readonly y2: number;
    }
  | { readonly type: BackEasingType; readonly back: number }
  | { readonly type: 'elastic'; readonly amplitude?: number; readonly period?: number }
  | { readonly type: 'bounce'; readonly bounciness: number }
  | { readonly type: 'spring'; readonly 'damping-ratio': number; readonly response?: number };
