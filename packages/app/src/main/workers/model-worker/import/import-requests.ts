/** What is asked of those who import models, and what they answer. */
import type { PlainRecord } from '@velmora/core/base/data/plain-data';

export interface ImportRequest {
  /** A GLB, or the JSON of a glTF. */
  readonly source: Uint8Array;
  /** As the author knows it: refusals speak of it. */
  readonly name: string;
  /** The files beside a glTF, by the addresses under which it speaks of them. */
  readonly resources?: Readonly<Record<string, Uint8Array>> | undefined;
  /** What a presentation wants to remember of where the model comes from. */
  readonly record?: PlainRecord | undefined;
}

export interface ImportedModel {
  readonly glb: Uint8Array;
  /** A sentence for each thing that isn't as it was. */
  readonly changes: readonly string[];
}
