/** What one request may ask for at most. Programs read these figures with `capabilities`. */
import { ENVELOPE_MAX_BYTES } from './envelope.ts';

export const AUTOMATION_LIMITS = {
  /** Bytes of one request's line. */
  envelopeBytes: ENVELOPE_MAX_BYTES,
  /** Pixels of a slide's picture, along its longer side. */
  longestEdge: 4096,
  /** Moments that one measuring request looks at. */
  rangeSamples: 600,
} as const;
