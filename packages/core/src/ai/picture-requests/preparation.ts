/**
 * All that a provider of pictures will be asked, worked out of the presentation beforehand. It is worked out again while
 * the picture is made; what comes out then must be the same, or the picture isn't placed.
 */
import type { PictureTarget } from '../../edits/operations.ts';
import type { Restyle } from '../../objects/records/property-values.ts';
import type { CloudProvider } from '../model-choices/role-choices.ts';

export interface ImageGenerationPreparation {
  readonly target: PictureTarget;
  /** Stands for everything that the picture is made from, and for the file that is there now. */
  readonly targetGuard: string;
  /** Stands for what must be the same when the picture is placed. */
  readonly placementGuard: string;
  /** Null for what has no name. */
  readonly currentName: string | null;
  /** What a name can be made of. */
  readonly namingPrompt?: string;
  /** The name of the file when no model finds one. */
  readonly takeName: string;
  readonly request: ImageGenerationRequest;
  readonly restyle?: Restyle;
}

export interface ImageGenerationRequest {
  readonly purpose: 'background' | 'content' | 'restyle';
  readonly prompt: string;
  /** Or `none`. */
  readonly imageStyle: string;
  /** The text that the provider gets. */
  readonly instructedPrompt: string;
  readonly provider: CloudProvider;
  readonly model: string;
  /** The picture that is drawn anew. */
  readonly original?: RestyleSource & { readonly sha256: string };
  readonly parameters: {
    /** Such as `16:9`. */
    readonly aspectRatio: string;
    readonly transparentBackground: boolean;
    readonly size: string;
    readonly quality?: string;
  };
  /** The digest of everything else here. */
  readonly requestSha256: string;
}

export interface RestyleSource {
  readonly file: string;
  /** It belongs to the theme, not to the presentation. */
  readonly scope?: 'theme';
}
