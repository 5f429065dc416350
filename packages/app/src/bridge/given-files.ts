/** Files that the author gave to the page, by dropping or pasting them. The host finds them here by their numbers. */
import { GIVEN_FILES } from '../shared/contracts/media.ts';

let last = 0;

/** Runs the work with the number of the file, which is good as long as that takes. */
export async function withGivenFile<Answer>(file: File, work: (number: number) => Promise<Answer>): Promise<Answer> {
  const files = ((globalThis as Record<string, unknown>)[GIVEN_FILES] ??= new Map()) as Map<number, File>;
  const number = ++last;
  files.set(number, file);
  try {
    return await work(number);
  } finally {
    files.delete(number);
  }
}
