/** The fonts of this computer that the theme can have copies of. */
import { sameData } from '@velmora/core/base/data/plain-data';
import { sceneFontFamily } from '@velmora/core/markup/fonts';
import { cssString } from '@velmora/core/markup/write';
import { useEffect, useState } from 'react';
import { themesBridge } from '../../state/editor-page.ts';

const NONE: readonly string[] = [];

export function useComputerFonts(): readonly string[] {
  const [families, setFamilies] = useState(NONE);
  useEffect(() => {
    let isOver = false;
    const show = (found: readonly string[]): void => {
      if (!isOver) setFamilies((before) => (sameData(before, found) ? before : found));
    };
    const look = async (): Promise<void> => {
      const bridge = themesBridge();
      try {
        show(await bridge.computerFontFamilies());
        show(await bridge.newestComputerFontFamilies());
      } catch {
        // Those that come with the application are still there.
      }
    };
    void look();
    addEventListener('focus', look); // the author may come from another program, where he has installed one
    return () => {
      isOver = true;
      removeEventListener('focus', look);
    };
  }, []);
  return families;
}

let borrowed: FontFace | null = null;

/** Lets slides on this page be drawn with a font of the computer while it is tried out; null gives it back. */
export function borrowFont(family: string | null): void {
  if (borrowed) document.fonts.delete(borrowed);
  borrowed = family === null ? null : new FontFace(sceneFontFamily(family), `local(${cssString(family)})`);
  if (borrowed) document.fonts.add(borrowed);
}
