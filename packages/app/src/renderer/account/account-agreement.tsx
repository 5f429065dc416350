/*
 * Turns one sentence of the interface texts into a paragraph with links to the license and privacy
 * pages. The sentence carries placeholders, which are cut out and replaced by anchors, so the
 * wording alone decides where the links stand. A click goes to the caller's openLink instead of
 * the browser.
 */
import './account.css';
import { text } from '@velmora/core/interface/text/current-text';
import type { MouseEvent } from 'react';
import { licensePage, privacyPage, SITE_ADDRESS } from '../../shared/site-addresses.ts';

export interface AccountAgreementProps {
  readonly openLink: (address: string) => unknown;
  readonly tabIndex: number;
  /** Where both pages are. Without it there is nothing to agree to. */
  readonly site?: string;
}

/** What its author agrees to by going on. */
export function AccountAgreement({ openLink, tabIndex, site = SITE_ADDRESS }: AccountAgreementProps) {
  if (site === '') return null;
  const { label, title, info, license, privacy } = text.share.agree;
  const links: Readonly<Record<string, readonly [string, string]>> = {
    '{license}': [license, licensePage(site)],
    '{privacy}': [privacy, privacyPage(site)],
  };
  const open = (event: MouseEvent, address: string) => {
    // Without this the window itself would follow the href as well.
    event.preventDefault();
    openLink(address);
  };
  return (
    <p className="account-agreement" data-info-title={title} data-info={info}>
      {label.split(/(\{\w+\})/).map((part) => {
        // The group in the pattern makes split keep the placeholders: "See {license}." becomes
        // "See ", "{license}" and ".". A part without an entry stays plain text.
        const link = links[part];
        if (!link) return part;
        const [words, address] = link;
        return (
          <a key={part} href={address} tabIndex={tabIndex} onClick={(event) => open(event, address)}>
            {words}
          </a>
        );
      })}
    </p>
  );
}
