/** What every provider of pictures is asked. */
import type { PictureData } from '@velmora/core/ai/chat-records';
import type { ImageModel } from '@velmora/core/ai/model-choices/models';
import type { ProviderHosts } from '../providers/provider-hosts.ts';

export interface PictureRequest {
  readonly model: Pick<ImageModel, 'provider' | 'model'>;
  readonly prompt: string;
  /** Such as `16:9`. What comes has nearly these proportions: it is cut afterwards. */
  readonly aspectRatio: string;
  readonly transparent: boolean;
  readonly size: string;
  readonly quality?: string | undefined;
  /** A picture that is drawn anew. */
  readonly sourceImage?: PictureData | undefined;
}

export interface PictureAccess {
  readonly key: string;
  readonly hosts: ProviderHosts;
}
