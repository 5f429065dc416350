/**
 * A sentence with values in it. Names of files and paths stay in one piece where there is room, and nothing in them is
 * ever read as markup.
 */
import type { ReactNode } from 'react';
import type { MessageTextProps } from '../control-props.ts';

/** A value stands between invisible marks (see `valueInSentence`). */
const VALUES = /\u2068([^\u2068\u2069]*)\u2069/;

/** A word that nobody marked and that looks like code: a path, an address, a name with dots or lines in it. */
const CODE = /[/\\_]|[^\s.][.][^\s.]/;

export function MessageText({ message }: MessageTextProps) {
  return <span>{messageRuns(message).map(shownRun)}</span>;
}

export interface MessageRun {
  readonly text: string;
  readonly kind: 'words' | 'code' | 'value';
}

export function messageRuns(message: string): readonly MessageRun[] {
  // Splitting by one group puts what it matched at every second place.
  return message.split(VALUES).flatMap((part, index): readonly MessageRun[] => {
    if (part === '') return [];
    return index % 2 === 1 ? [{ text: part, kind: 'value' }] : wordRuns(part);
  });
}

function wordRuns(part: string): readonly MessageRun[] {
  const runs: MessageRun[] = [];
  for (const piece of part.split(/(\s+)/)) {
    const kind = CODE.test(piece) ? 'code' : 'words';
    const last = runs.at(-1);
    if (last && last.kind === kind) runs[runs.length - 1] = { text: last.text + piece, kind };
    else if (piece) runs.push({ text: piece, kind });
  }
  return runs;
}

function shownRun({ text, kind }: MessageRun, index: number, runs: readonly MessageRun[]): ReactNode {
  if (kind === 'words') return text;
  const mayBreak = index > 0 && !/\s$/.test(runs[index - 1]!.text);
  return (
    <span key={index}>
      {mayBreak && <wbr />}
      <bdi className={kind === 'value' ? 'whole-run is-value' : 'whole-run'}>{text}</bdi>
    </span>
  );
}
