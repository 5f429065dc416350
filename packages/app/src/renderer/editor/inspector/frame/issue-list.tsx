/** Above the rows: what is wrong and belongs to none of them. */
import { text } from '@velmora/core/interface/text/current-text';
import { useLayoutEffect, useRef } from 'react';
import { MessageText } from '../../../kit/controls/message-text.tsx';
import { WarningMark } from '../../../kit/controls/segmented-control.tsx';
import { useInspectorIssues } from './issues.ts';

export function IssueList() {
  const { errors, others } = useInspectorIssues();
  const list = useRef<HTMLDivElement>(null);
  const sentences = [...errors, ...others];
  useKeptPlace(list, sentences.join('\n'));
  return (
    <div
      ref={list}
      className="scene-file-issues"
      role="group"
      aria-label={text.inspector.heading.issues}
      hidden={sentences.length === 0}
    >
      {sentences.map((sentence, index) => (
        <p key={sentence} className={index < errors.length ? 'is-error' : undefined}>
          <WarningMark />
          <MessageText message={sentence} />
        </p>
      ))}
    </div>
  );
}

/** Problems come and go by themselves. The rows that their author reads below stay where they are. */
function useKeptPlace(list: { readonly current: HTMLElement | null }, words: string): void {
  const measured = useRef({ words: '', height: 0 });
  useLayoutEffect(() => {
    const { current } = list;
    const body = current?.parentElement;
    // To measure the list lays out the whole page, which takes long while somebody types into a long text.
    if (!body || words === measured.current.words) return;
    const now = current.offsetHeight;
    const { height } = measured.current;
    const isAbove = current.offsetTop - body.offsetTop + height <= body.scrollTop;
    if (now !== height && isAbove && body.scrollTop > 0) body.scrollBy(0, now - height);
    measured.current = { words, height: now };
  });
}
