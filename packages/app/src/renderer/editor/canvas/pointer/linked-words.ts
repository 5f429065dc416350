/** Whether a press is on a link among words. In a table it is for the cell. */
export function isOnLink(event: Event): boolean {
  const path = event.composedPath().filter((node) => node instanceof Element);
  return (
    path.some((node) => node.matches('.vq-inline-link[data-vq-link]')) && !path.some((node) => node.matches('td, th'))
  );
}
