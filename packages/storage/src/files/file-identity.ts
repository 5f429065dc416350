/**
 * Whether a path still leads to the same file, and whether the file is still what it was. Both are told by the file's
 * status alone, so a look costs no reading.
 */
import type { BigIntStats } from 'node:fs';
import { lstat } from 'node:fs/promises';
import { setTimeout as delay } from 'node:timers/promises';
import { unlessMissing } from './missing-files.ts';

/** A file as its file system knows it. A number can pass to a new file when the old one is gone. */
export interface FileIdentity {
  readonly dev: bigint;
  readonly ino: bigint;
}

export function sameFileIdentity(a: FileIdentity, b: FileIdentity): boolean {
  return a.dev === b.dev && a.ino === b.ino;
}

/** Differs once the file was replaced, rewritten, or given other rights. Compared for equality only. */
export function nsFileFingerprint({ dev, ino, size, mtimeNs, ctimeNs }: BigIntStats): string {
  return [dev, ino, size, mtimeNs, ctimeNs].join(':');
}

/**
 * How many milliseconds must pass until the file's times tell a later change. File systems count time in steps: two
 * writes within one step leave the same times.
 */
export function fileTimesSettleIn({ mtimeNs, ctimeNs }: BigIntStats, now = Date.now()): number {
  const wholeSeconds = mtimeNs % 1_000_000_000n === 0n && ctimeNs % 1_000_000_000n === 0n;
  const step = wholeSeconds ? 2000 : 20;
  const age = now - Number((mtimeNs > ctimeNs ? mtimeNs : ctimeNs) / 1_000_000n);
  // A time in the future is that of another clock, and no wait helps.
  return age >= 0 && age < step ? step - age : 0;
}

/** The file's status once a later change would show in it. A file that is being written stays unsettled. */
export async function settledFileStats(
  stats: BigIntStats,
  again: () => Promise<BigIntStats>,
  wait: (milliseconds: number) => Promise<unknown> = delay,
): Promise<BigIntStats> {
  const left = fileTimesSettleIn(stats);
  if (left === 0) return stats;
  await wait(left);
  return again();
}

/** The fingerprint of an entry's settled status: equal stamps mean that nothing happened between two looks. */
export async function changeStamp(stats: BigIntStats, again: () => Promise<BigIntStats>): Promise<string> {
  return nsFileFingerprint(await settledFileStats(stats, again));
}

/** What stands at the path, links not followed; nothing where there is no entry. */
export function entryAt(path: string): Promise<BigIntStats | undefined> {
  return unlessMissing(() => lstat(path, { bigint: true }));
}

export async function pathExists(path: string): Promise<boolean> {
  return (await entryAt(path)) !== undefined;
}
