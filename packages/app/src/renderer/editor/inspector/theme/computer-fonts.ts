/** The fonts of this computer that the theme can have copies of. */
import { useEffect, useState } from 'react';
import { themesBridge } from '../../state/editor-page.ts';

const NONE: readonly string[] = [];

export function useComputerFonts(): readonly string[] {
  const [families, setFamilies] = useState(NONE);
  useEffect(() => {
    let isOver = false;
    themesBridge()
      .computerFontFamilies()
      .then(
        (found) => !isOver && setFamilies(found),
        () => undefined, // those that come with the application are still there
      );
    return () => {
      isOver = true;
    };
  }, []);
  return families;
}
