/**
 * A cloud drive whose shared folders people can edit in together. The relay admits everybody whose account there may
 * open the presentation's file.
 */
export interface RoomProvider {
  /** As the relay knows the service. */
  readonly provider: 'dropbox' | 'onedrive';
  /** Whether the folder lies in the drive of the connected account. */
  covers(folder: string): Promise<boolean>;
  /** The service's id of `presentation.velc`; null when it isn't known there, or not as it is here. */
  locate(folder: string, signal: AbortSignal): Promise<string | null>;
  /** Null when no account is connected. */
  accessToken(options?: { readonly fresh?: boolean }): Promise<string | null>;
  /** What else the relay must know to find the file. */
  joinFields(): Promise<{ readonly root?: string }>;
}
