/** Where the words of a drawn object stand on the screen, line by line. */
export function linesIn(element: Element | null | undefined): readonly DOMRect[] {
  const lines: DOMRect[] = [];
  const texts = element && document.createTreeWalker(element, NodeFilter.SHOW_TEXT);
  const range = document.createRange();
  while (texts?.nextNode()) {
    range.selectNodeContents(texts.currentNode);
    lines.push(...range.getClientRects());
  }
  return lines;
}
