/**
 * Code that others wrote can fill a computer's memory in seconds. While it runs in a page of this browser, no page may
 * take more than its share. Which process belongs to which page the browser doesn't tell; the code is the likely one.
 */
import { readFile } from 'node:fs/promises';
import type { Unsubscribe } from '../desktop-shell.ts';
import type { Browser } from './browser.ts';

const MOST_BYTES = 2 * 2 ** 30;
const LOOKS_EVERY = 250;
const MEMORY_PAGE = 4096;

/** @param exceeded called once */
export function watchMemory({ control }: Browser, exceeded: () => void): Unsubscribe {
  let isOver = false;
  const look = async () => {
    const { processInfo } = await control.send('SystemInfo.getProcessInfo');
    const renderers = processInfo.filter(({ type }) => type === 'renderer');
    const taken = await Promise.all(renderers.map(({ id }) => residentBytes(id)));
    if (isOver || taken.every((bytes) => bytes < MOST_BYTES)) return;
    isOver = true;
    exceeded();
  };
  const timer = setInterval(() => void look().catch(() => undefined), LOOKS_EVERY);
  timer.unref();
  return () => {
    isOver = true;
    clearInterval(timer);
  };
}

/** Nothing for a process that is gone, and where the system doesn't tell it this way. */
async function residentBytes(process: number): Promise<number> {
  const facts = await readFile(`/proc/${process}/statm`, 'utf8').catch(() => '');
  return Number(facts.split(' ')[1] ?? 0) * MEMORY_PAGE;
}
