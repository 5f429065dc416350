/** Above the rows: what is wrong and belongs to none of them. */
import { text } from '@velmora/core/interface/text/current-text';
import { useLayoutEffect, useRef } from 'react';
import { MessageText } from '../../../kit/controls/message-text.tsx';
import { WarningMark } from '../../../kit/controls/segmented-control.tsx';
import { useInspectorIssues } from './issues.ts';

export function IssueList() {
  const { errors, others } = useInspectorIssues();
  const list = useRef<HTMLDivElement>(null);
  useKeptPlace(list);
  const isEmpty = errors.length + others.length === 0;
  return (
    <div
      ref={list}
      className="scene-file-issues"
      role="group"
      aria-label={text.inspector.heading.issues}
      hidden={isEmpty}
    >
      {[...errors, ...others].map((sentence, index) => (
        <p key={sentence} className={index < errors.length ? 'is-error' : undefined}>
          <WarningMark />
          <MessageText message={sentence} />
        </p>
      ))}
    </div>
  );
}

/** Problems come and go by themselves. The rows that their author reads below stay where they are. */
function useKeptPlace(list: { readonly current: HTMLElement | null }): void {
  const height = useRef(0);
  useLayoutEffect(() => {
    const { current } = list;
    const body = current?.parentElement;
    if (!body) return;
    const now = current.offsetHeight;
    const isAbove = current.offsetTop - body.offsetTop + height.current <= body.scrollTop;
    if (now !== height.current && isAbove && body.scrollTop > 0) body.scrollBy(0, now - height.current);
    height.current = now;
  });
}
