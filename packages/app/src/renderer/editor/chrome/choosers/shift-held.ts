/** Whether the author has pressed Shift since the window shows this, and holds it still. */
import { useEffect, useState } from 'react';

export function useShiftHeld(): boolean {
  const [isHeld, setHeld] = useState(false);
  useEffect(() => {
    const follow = ({ key, type }: KeyboardEvent) => key === 'Shift' && setHeld(type === 'keydown');
    const release = () => setHeld(false);
    window.addEventListener('keydown', follow, true);
    window.addEventListener('keyup', follow, true);
    window.addEventListener('blur', release);
    return () => {
      window.removeEventListener('keydown', follow, true);
      window.removeEventListener('keyup', follow, true);
      window.removeEventListener('blur', release);
    };
  }, []);
  return isHeld;
}
