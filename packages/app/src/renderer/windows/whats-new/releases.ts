/** What each release brought its authors, the newest first. */
import type { text } from '@velmora/core/interface/text/current-text';

export interface Release {
  readonly version: string;
  /** A picture or a video, by its name in the folder of the release. */
  readonly media?: string;
  readonly changes: readonly ReleaseChange[];
}

export interface ReleaseChange {
  readonly kind: keyof typeof text.whatsNew.kinds;
  readonly text: keyof typeof text.whatsNew.changes;
}

export const RELEASES: readonly Release[] = [
  {
    version: '1.0.1',
    changes: [
      { kind: 'new', text: 'copyElsewhere' },
      { kind: 'new', text: 'lostFolder' },
      { kind: 'new', text: 'velc' },
      { kind: 'improved', text: 'firstSlideSooner' },
      { kind: 'improved', text: 'keptTabs' },
    ],
  },
];
