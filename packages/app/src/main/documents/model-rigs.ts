/**
 * The rigs of the models that a presentation and its theme show, as they were read for the last drawing. Edits look at
 * them: what hangs on a node of a model has to stay where it is drawn.
 */
import { resolve, sep } from 'node:path';
import type { ResourceReference } from '@velmora/core/base/names/resource-keys';
import type { ModelRig } from '@velmora/core/media/models/model-rig';
import type { RenderDependencies } from '@velmora/core/render/files';

export interface ModelRigsHost {
  /** The folder of the presentation. */
  readonly root: () => string;
  readonly themeRoot: () => string | undefined;
  /** The files that the presentation uses now, by their paths in its folder. */
  readonly files: () => Iterable<string>;
}

export class ModelRigs {
  readonly #host: ModelRigsHost;
  /** By the path of the file. Files that can't be read have none. */
  readonly #rigs = new Map<string, ModelRig | undefined>();

  constructor(host: ModelRigsHost) {
    this.#host = host;
  }

  /** Remembers what a drawing has read, and forgets models that nothing uses any more. */
  take({
    presentationRoot,
    themeRoot,
    records,
  }: Pick<RenderDependencies, 'presentationRoot' | 'themeRoot' | 'records'>): void {
    for (const { kind, reference, rig } of records) {
      const path = kind === 'model' ? pathOf(reference, presentationRoot, themeRoot) : undefined;
      if (path !== undefined) this.#rigs.set(path, rig);
    }
    if (this.#rigs.size === 0) return;
    const used = new Set(Array.from(this.#host.files(), (file) => resolve(presentationRoot, file)));
    for (const path of this.#rigs.keys()) {
      if (!used.has(path) && !path.startsWith(themeRoot + sep)) this.#rigs.delete(path);
    }
  }

  /** Nothing for a model whose file hasn't been read, or can't be. */
  rig(file: ResourceReference, themeRoot = this.#host.themeRoot()): ModelRig | undefined {
    const path = pathOf(file, this.#host.root(), themeRoot);
    return path === undefined ? undefined : this.#rigs.get(path);
  }

  /** Whether no drawing has read the file yet: it was just added, or comes from a drive far away. */
  isArriving(file: ResourceReference): boolean {
    const path = pathOf(file, this.#host.root(), this.#host.themeRoot());
    return path !== undefined && !this.#rigs.has(path);
  }
}

function pathOf({ scope, path }: ResourceReference, root: string, themeRoot: string | undefined): string | undefined {
  const folder = scope === 'presentation' ? root : scope === 'theme' ? themeRoot : undefined;
  return folder === undefined ? undefined : resolve(folder, path);
}
