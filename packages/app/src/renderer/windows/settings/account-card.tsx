/** Who is signed in, and what can be done about it. */
import type { ReactNode } from 'react';

export interface AccountCardProps {
  /** Empty for somebody who has given none. */
  readonly name: string;
  readonly email: string;
  readonly photo?: string | null;
  readonly words: { readonly title: string; readonly info: string };
  /** What can be done. */
  readonly children: ReactNode;
  readonly 'data-sync-account'?: string;
}

export function AccountCard({ name, email, photo = null, words, children, ...attributes }: AccountCardProps) {
  return (
    <div className="settings-account-card" data-info-title={words.title} data-info={words.info} {...attributes}>
      <span className="settings-account-photo" aria-hidden="true">
        {photo === null ? initials(name || email) : <img src={photo} alt="" />}
      </span>
      <span className="settings-account-identity author-words">
        <strong>{name || email}</strong>
        {name && <span className="settings-detail">{email}</span>}
      </span>
      <span className="settings-account-actions">{children}</span>
    </div>
  );
}

const letters = new Intl.Segmenter(undefined, { granularity: 'grapheme' });

/** Of the first and the last word. */
function initials(name: string): string {
  const words = name.trim().split(/\s+/);
  const ends = words.length > 1 ? [words[0]!, words.at(-1)!] : words;
  return ends
    .map((word) => [...letters.segment(word)][0]?.segment ?? '')
    .join('')
    .toUpperCase();
}
