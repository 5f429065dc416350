/** Shows components in a test's page. */
import type { ReactNode } from 'react';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';

export interface Shown {
  readonly element: HTMLElement;
  find<Found extends HTMLElement = HTMLElement>(selector: string): Found;
  render(content: ReactNode): void;
  hide(): void;
}

export function show(content: ReactNode): Shown {
  const element = document.createElement('div');
  document.body.append(element);
  const root = createRoot(element);
  // Rendering is flushed, so a test can look for elements right after the call.
  const render = (next: ReactNode) => flushSync(() => root.render(next));
  render(content);
  return {
    element,
    render,
    find(selector) {
      const found = element.querySelector(selector);
      // Fails here with the markup at hand, rather than later on a null.
      if (!found) throw new Error(`Nothing matches ${selector} in ${element.innerHTML}`);
      return found as never;
    },
    hide() {
      // Unmounts while the container still stands in the page, and only then removes it.
      flushSync(() => root.unmount());
      element.remove();
    },
  };
}
