/** What windows do with the library of styles. Every answer has the library as it stands then. */
import { randomUUID } from 'node:crypto';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { schemeAddress } from '@velmora/shell/addresses';
import type { HiddenPages, Page, Serving } from '@velmora/shell/desktop-shell';
import { writeOutputFile } from '@velmora/storage/files/durable-writes';
import { readBoundedText } from '@velmora/storage/files/stable-reads';
import type { StyleAnswer, StyleRequest } from '../../../shared/contracts/image-generation.ts';
import type { HeldFolders } from '../../serving/held-folders.ts';
import type { AuthorQuestions } from '../../windows/author-questions.ts';
import type { ModelChoiceService } from '../model-choice-service.ts';
import type { PictureWorkshop } from '../pictures/finish-picture.ts';
import type { ProviderHosts } from '../providers/provider-hosts.ts';
import { makeSample } from './make-sample.ts';
import { StyleLibrary } from './style-library.ts';

export interface StyleServices {
  /** Where the library lies. */
  readonly folder: string;
  readonly models: Pick<ModelChoiceService, 'listedImageModel'>;
  readonly hosts: ProviderHosts;
  readonly hiddenPages: HiddenPages;
  readonly worker: PictureWorkshop['worker'];
  readonly questions: Pick<AuthorQuestions, 'openDialog' | 'saveDialog'>;
  readonly files: HeldFolders;
  readonly serving: Pick<Serving, 'grant'>;
}

const EXTENSION = 'json';

/**
 * Each request takes the same path: #changed carries it out, then the library is listed again for
 * the answer. One instance serves all pages passed to it, and they share the library, the key for
 * its files and the set of running samples.
 */
export class StyleRequests {
  readonly #services: StyleServices;
  readonly #library: StyleLibrary;
  /** Under which pages read the samples. */
  readonly #fileKey = randomUUID();
  /** Styles whose samples are being made. */
  readonly #busy = new Set<string>();

  constructor(services: StyleServices) {
    this.#services = services;
    // The library puts these addresses into its entries. They carry the random key in place of the
    // folder's path, and the key is tied to the folder in the next statement.
    this.#library = new StyleLibrary(services.folder, (file) => schemeAddress('vq-file', this.#fileKey, file));
    services.files.hold(this.#fileKey, () => services.folder);
  }

  async answer(page: Page, request: StyleRequest): Promise<StyleAnswer> {
    // Checked before the request is carried out, so that a closed window changes nothing.
    if (page.isDestroyed) throw new AuthorError(text.images.styles.windowClosed);
    // The ids of the styles that were saved, copied, imported or given a sample. Other actions
    // have none, and the answer then leaves the field out.
    const styleIds = await this.#changed(page, request);
    // Samples are left out only when a list request says so with false. A list request that
    // doesn't mention them gets them, as does every other action.
    const previews = request.action !== 'list' || request.previews !== false;
    // Granted before the answer goes out, because the page can load the pictures as soon as it has
    // their addresses.
    this.#services.serving.grant(page, 'vq-file', this.#fileKey);
    return { entries: await this.#library.list({ previews }), ...(styleIds && { styleIds }) };
  }

  async #changed(page: Page, request: StyleRequest): Promise<readonly string[] | undefined> {
    const library = this.#library;
    switch (request.action) {
      case 'list':
        return undefined;
      case 'save':
        return [await library.save(request.definition, request.id)];
      case 'duplicate':
        return [await library.duplicate(request.id)];
      case 'delete':
        // The void makes this undefined, since a deleted style has no id to report.
        return void (await library.delete(request.id));
      case 'import':
        return this.#import(page);
      case 'export':
        return this.#export(page, request.id);
      case 'generate-preview':
        return this.#makePreview(request.id);
    }
  }

  async #import(page: Page): Promise<readonly string[] | undefined> {
    const { importTitle: title, files: name } = text.openDialogs.imageStyles;
    const filters = [{ name, extensions: [EXTENSION] }];
    // A dialog closed without a choice leaves file undefined. Nothing is imported then, and the
    // page just gets the current list.
    const [file] = (await this.#services.questions.openDialog(page, { title, filters })) ?? [];
    return file === undefined ? undefined : this.#library.import((await readBoundedText(file, 'Styles file')).text);
  }

  async #export(page: Page, id: string | undefined): Promise<undefined> {
    const { exportTitle: title, files: name, defaultName } = text.openDialogs.imageStyles;
    // Gathered before the dialog opens: a style that is gone fails before the author is asked for
    // a place, and the file has the styles as they were at this moment.
    const styles = await this.#library.export(id);
    const filters = [{ name, extensions: [EXTENSION] }];
    const place = await this.#services.questions.saveDialog(page, {
      title,
      filters,
      defaultPath: `${defaultName}.${EXTENSION}`,
    });
    // A null place means that the author chose none, which isn't an error.
    if (place !== null) await writeOutputFile(place, styles);
  }

  /**
   * Reads the style, has its sample drawn and stores it, with at most one run for each style at a
   * time. Different styles can be drawn at once.
   */
  async #makePreview(id: string): Promise<readonly string[]> {
    const { models, hosts, hiddenPages, worker } = this.#services;
    if (this.#busy.has(id)) throw new AuthorError(text.images.styles.previewRunning);
    // There is no await between the check and this, so two requests for one style can't both get
    // past it and pay for the same pictures.
    this.#busy.add(id);
    try {
      const definition = await this.#library.definition(id);
      const chosen = await models.listedImageModel('failed');
      const sample = await makeSample(definition, chosen, { hosts, workshop: { hiddenPages, worker } });
      // Passes on the definition read above, and doesn't read it again, so that the record
      // describes what was really drawn.
      await this.#library.storePreview(id, definition, sample, chosen.model.model);
      return [id];
    } finally {
      // Runs after failures too. Otherwise a style whose sample failed once would be refused as
      // still running until the app restarts.
      this.#busy.delete(id);
    }
  }
}
