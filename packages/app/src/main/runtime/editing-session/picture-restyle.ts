/**
 * Pictures that a model makes for the slides of an open presentation. What is asked for them is worked out of the
 * document as it stands, and once more when they come: the author may have changed his mind.
 */
import { restyleSourceFile } from '@velmora/core/ai/picture-requests/inputs';
import type { ImageGenerationPreparation, RestyleSource } from '@velmora/core/ai/picture-requests/preparation';
import {
  type GenerationMaster,
  type GenerationOptions,
  prepareImageGeneration,
} from '@velmora/core/ai/picture-requests/prepare';
import { resolveGenerationTarget } from '@velmora/core/ai/picture-requests/target';
import { joinOperations, type OperationRecord } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { OriginalImage, Originals } from '../../ai/pictures/originals.ts';
import { bringingFiles, themeFileCopies } from '../../media/brought-files.ts';
import type { EditingSession, EditOutcome } from './session.ts';

export interface PicturePlacement {
  /** What the picture was made from. */
  readonly expected: ImageGenerationPreparation;
  readonly options: GenerationOptions;
  /** The picture, among the media of the presentation. */
  readonly file: string;
  /** For an object without a name. */
  readonly name?: string | undefined;
  /** Of a first picture behind a slide. */
  readonly backgroundOpacity: number;
  /** Asked last of all. */
  readonly isWanted: () => boolean;
}

export class PictureRestyle {
  readonly #session: EditingSession;
  readonly #originals: Originals;

  constructor(session: EditingSession, originals: Originals) {
    this.#session = session;
    this.#originals = originals;
  }

  async prepare(options: GenerationOptions): Promise<ImageGenerationPreparation> {
    const { presentation } = this.#session;
    const master = this.#master();
    if (options.restyle === undefined) return prepareImageGeneration(presentation, master, options);
    const source = restyleSourceFile(resolveGenerationTarget(presentation, options.target));
    const sha256 = await this.#originals.digest(this.#rootOf(source), source.file);
    return prepareImageGeneration(presentation, master, options, { ...source, sha256 });
  }

  readOriginal({ sha256, ...source }: RestyleSource & { readonly sha256: string }): Promise<OriginalImage> {
    return this.#originals.read(this.#rootOf(source), source.file, sha256);
  }

  /** One step, which no Undo takes back that was pressed before the author saw it. Stale: something has changed. */
  async place(placement: PicturePlacement): Promise<EditOutcome> {
    const { host } = this.#session;
    const { original } = placement.expected.request;
    return bringingFiles(host, async (bring) => {
      const isOfTheme = original?.scope === 'theme';
      const source = isOfTheme ? await themeFileCopies(host, bring)(original.file) : original?.file;
      return host.lane.enqueue('content', async () => {
        if (!placement.isWanted() || !(await this.#stands(placement))) return { status: 'stale' };
        const { historySteps } = text;
        return this.#session.mutate({
          operation: this.#operation(placement, source),
          stepName: source === undefined ? historySteps.generateImage : historySteps.restyleImage,
          isOutside: true,
          keepsSelection: true,
        });
      });
    });
  }

  async #stands({ expected, options }: PicturePlacement): Promise<boolean> {
    const now = await this.prepare(options).catch(() => undefined); // the slide may be gone
    return now?.placementGuard === expected.placementGuard;
  }

  #operation({ expected, file, name, backgroundOpacity }: PicturePlacement, source?: string): OperationRecord {
    const { target, restyle, currentName } = expected;
    const placed: OperationRecord = {
      type: 'placeGeneratedPicture',
      target,
      file,
      ...(source !== undefined && { restyledFrom: source }),
      ...(restyle && { restyle }),
      ...(target.type === 'slide-background' && { opacity: backgroundOpacity }),
    };
    if (target.type !== 'image-object' || currentName !== null || name === undefined) return placed;
    const named: OperationRecord = { type: 'setObjectName', slideId: target.slide, objectId: target.object, name };
    return joinOperations([placed, named])!;
  }

  #master(): GenerationMaster {
    const { resolved, root } = this.#session.host.theme;
    if (resolved.refusal) throw new AuthorError(text.imageService.masterUnreadable);
    const isLoading = root === undefined || resolved.master.themeKey !== this.#session.presentation.theme;
    if (isLoading) throw new AuthorError(text.imageService.themeNotOpen);
    return resolved.master;
  }

  #rootOf({ scope }: RestyleSource): string {
    const { folder, theme } = this.#session.host;
    if (scope !== 'theme') return folder.root;
    if (theme.root === undefined) throw new Error('The theme whose picture is restyled has no folder');
    return theme.root;
  }
}
