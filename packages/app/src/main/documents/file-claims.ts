/**
 * Which names of media files are taken. People who edit together get each other's files through their cloud drive, long
 * after the slides that show them. Two files of one name would meet there, so whoever adds a file claims its name in the
 * document that all share.
 */
import { caselessKey } from '@velmora/core/base/text/caseless-names';
import { presentationFileUses } from '@velmora/core/presentation/file/file-uses';
import { claimFiles } from '../collaboration/document-marks.ts';
import { isInCloudDrive } from './copying-service.ts';
import type { HostContext } from './host-context.ts';

/** For whoever adds, moves or removes media files. */
export interface FileTurn {
  /** Deleted files that undo can still bring back. */
  readonly retired: readonly string[];
  /** Paths that slides use, and those that others have claimed. */
  readonly taken: readonly string[];
  claim(paths: readonly string[]): void;
  /** Files or whole folders are gone from here, and their names are free again. */
  vacate(paths: readonly string[]): void;
  /** Whether a cloud drive copies the folder: others may add files there that nobody here knows of. */
  isDelivered(): Promise<boolean>;
}

type ClaimsHost = Pick<HostContext, 'handles' | 'core' | 'room' | 'folder' | 'copyingService'>;

export class FileClaims {
  readonly #host: ClaimsHost;
  /** Claimed here, or given up: these are in nobody's way. */
  readonly #own = new Set<string>();

  constructor(host: ClaimsHost) {
    this.#host = host;
  }

  turn(retired: readonly string[]): FileTurn {
    const { handles, core } = this.#host;
    const claimed = Array.from(handles.claims.keys());
    return {
      retired,
      taken: [
        ...presentationFileUses(core.document).keys(),
        ...claimed.filter((path) => !this.#own.has(caselessKey(path))),
      ],
      claim: (paths) => this.#claim(paths),
      vacate: (paths) => this.#vacate(paths),
      isDelivered: () => isInCloudDrive(this.#host),
    };
  }

  #claim(paths: readonly string[]): void {
    if (this.#host.room.standing === 'none') return;
    const names = paths.map((path) => path.normalize('NFC'));
    for (const name of names) this.#own.add(caselessKey(name));
    claimFiles(this.#host.handles, names);
  }

  #vacate(paths: readonly string[]): void {
    const left = new Set(paths.map(caselessKey));
    for (const key of Array.from(this.#host.handles.claims.keys(), caselessKey)) {
      const segments = key.split('/');
      const isLeft = segments.some((_, index) => left.has(segments.slice(0, index + 1).join('/')));
      if (isLeft) this.#own.add(key);
    }
  }
}
