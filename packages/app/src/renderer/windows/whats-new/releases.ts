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
  readonly text: string;
}

export const RELEASES: readonly Release[] = [
  {
    version: '1.0.1',
    changes: [
      { kind: 'new', text: 'Save a copy of a presentation in another folder.' },
      { kind: 'new', text: 'When a presentation’s folder is gone, save the presentation in a new one and go on.' },
      { kind: 'new', text: 'Install the velc command for your terminal in the settings.' },
      { kind: 'improved', text: 'A large presentation shows its first slide while the rest is still being read.' },
      { kind: 'improved', text: 'Spreadsheet rows and lines of code keep their tabs and spaces when you paste them.' },
    ],
  },
];
