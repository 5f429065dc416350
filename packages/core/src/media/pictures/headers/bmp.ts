/** BMP: how old programs copy pictures. Its rows stand from the bottom up, or, with a negative height, from the top down. */
import { latin1, viewOf } from '../../bytes.ts';
import type { PictureSize } from '../types.ts';

/** The first form of its facts has shorter numbers. */
const SHORT_FACTS = 12;

export function isBmp(head: Uint8Array): boolean {
  return latin1(head, 0, 2) === 'BM';
}

export function bmpSize(head: Uint8Array): PictureSize | undefined {
  if (head.length < 26 || !isBmp(head)) return undefined;
  const view = viewOf(head);
  return view.getUint32(14, true) === SHORT_FACTS
    ? { width: view.getUint16(18, true), height: view.getUint16(20, true) }
    : { width: view.getInt32(18, true), height: Math.abs(view.getInt32(22, true)) };
}
