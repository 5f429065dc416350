/** What the model worker does: work on models and pictures that takes long, or that a hostile file could make endless. */
import type { PlainRecord } from '@velmora/core/base/data/plain-data';
import type { GlbReport, GlbStrides } from '@velmora/core/media/models/model-report';
import type { PictureSource } from '@velmora/core/objects/records/property-values';
import type { CleanUpRequest } from './clean-up-request.ts';
import type { ImportedModel, ImportRequest } from './import/import-requests.ts';
import type { LetterOutline } from '../../../shared/letters/placed-letters.ts';
import type { LettersRequest } from './letters/letter-requests.ts';
import type { CodeDrawing, CodeDrawingRequest } from './pictures/picture-requests.ts';

export interface ModelWork {
  /** Loads what draws formulas or diagrams. On a busy computer that alone takes longer than a draft may. */
  loadDrawing(type: PictureSource['type']): void;
  /** Draws a formula or a diagram. Refuses code that can't be drawn; `letters` then are those that no font has. */
  drawPicture(request: CodeDrawingRequest): CodeDrawing;
  /** Makes of a model the one file that a presentation keeps. Refuses what slides can't show. */
  importModel(request: ImportRequest): ImportedModel;
  /** Mends what a service made, and joins its Actions with the model that they belong to. */
  cleanUpModel(request: CleanUpRequest): ImportedModel;
  /** Writes into a model what is remembered of where it comes from. */
  markModel(request: { readonly glb: Uint8Array; readonly record: PlainRecord }): Uint8Array;
  /** What a model has and what its Actions do. */
  reportModel(glb: Uint8Array): GlbReport;
  /** How its Actions walk and turn. */
  modelStrides(glb: Uint8Array): GlbStrides;
  /** Makes the model of a 3D text. Refuses letters that no font has: `letters` says which. */
  makeLetters(request: LettersRequest): Uint8Array;
  /** The outlines of its letters alone. */
  outlineLetters(request: Pick<LettersRequest, 'runs' | 'faces'>): readonly LetterOutline[];
  /** The addresses of the files that the JSON of a glTF speaks of. */
  filesBesideModel(gltf: Uint8Array): readonly string[];
}
