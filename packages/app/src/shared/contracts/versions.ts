/** The saved versions of a presentation. Which there are stands in its snapshot. */
import { invoke } from './contract.ts';
import type { SessionRequest } from './runtime.ts';

export interface SaveVersionRequest extends SessionRequest {
  readonly name?: string;
}

export interface VersionRequest extends SessionRequest {
  readonly id: string;
}

export interface ShowVersionRequest extends SessionRequest {
  /** Null for the presentation as it is now. */
  readonly id: string | null;
}

export interface DeleteVersionsRequest extends SessionRequest {
  readonly ids: readonly string[];
}

/** The publication with this number shows the outcome. */
export interface VersionAnswer {
  readonly sequence: number;
}

export const versionsContract = {
  runtimeSaveVersion: invoke<(request: SaveVersionRequest) => VersionAnswer>('runtime-save-version'),
  /** Shows it in place of the presentation. It can't be edited. */
  runtimeShowVersion: invoke<(request: ShowVersionRequest) => VersionAnswer>('runtime-show-version'),
  /** Asks first. They go to the trash. */
  runtimeDeleteVersions:
    invoke<(request: DeleteVersionsRequest) => VersionAnswer & { readonly status: 'deleted' | 'canceled' }>(
      'runtime-delete-versions',
    ),
  /** The presentation becomes what the version says, as one step. */
  runtimeRestoreVersion:
    invoke<(request: VersionRequest) => VersionAnswer & { readonly status: 'applied' | 'no-change' }>(
      'runtime-restore-version',
    ),
};
