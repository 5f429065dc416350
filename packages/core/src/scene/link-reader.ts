/** Where a link leads: to a slide, or out into the world. Whoever shows, checks or follows links reads them here. */
import { CONTROL_CHARACTERS, PATTERN_END } from '../base/text/character-classes.ts';
import { validStableId } from '../base/text/stable-ids.ts';
import type { MessageCode } from '../messages/message-record.ts';

export const SLIDE_LINK_PREFIX = 'slide:';

export type LinkDestination =
  | { readonly kind: 'slide'; readonly slideId: string }
  | { readonly kind: 'external'; readonly href: string }
  | { readonly kind: 'invalid'; readonly reason: Extract<MessageCode, `link.${string}`> };

const WITHOUT_GAPS = new RegExp(`^[^\\s${CONTROL_CHARACTERS}]+${PATTERN_END}`, 'u');

export function linkDestination(text: string): LinkDestination {
  if (!WITHOUT_GAPS.test(text)) return { kind: 'invalid', reason: 'link.destination' };
  if (text.startsWith(SLIDE_LINK_PREFIX)) {
    const slideId = text.slice(SLIDE_LINK_PREFIX.length);
    return validStableId(slideId) ? { kind: 'slide', slideId } : { kind: 'invalid', reason: 'link.slide-id' };
  }
  const refusal = addressRefusal(text);
  return refusal ? { kind: 'invalid', reason: refusal } : { kind: 'external', href: text };
}

function addressRefusal(text: string): Extract<MessageCode, `link.${string}`> | undefined {
  let url: URL;
  try {
    url = new URL(text);
  } catch {
    return /^[a-z]+:/i.test(text) ? 'link.url' : 'link.scheme';
  }
  switch (url.protocol) {
    case 'http:':
    case 'https:': {
      // Browsers mend addresses such as `http:\host`. Other programs read them otherwise, so a link needs the whole form.
      const isWhole = text.slice(url.protocol.length).startsWith('//') && url.hostname !== '' && !text.includes('\\');
      return isWhole ? undefined : 'link.webpage';
    }
    case 'mailto:':
    case 'tel:':
      return url.pathname === '' ? 'link.contact' : undefined;
    default:
      return 'link.protocol';
  }
}
