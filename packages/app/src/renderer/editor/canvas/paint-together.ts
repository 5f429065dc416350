/** Several things change in one frame. They are painted together, and still in that frame. */
export interface TogetherPainted {
  readonly ask: () => void;
  readonly end: () => void;
}

export function paintTogether(paint: () => void): TogetherPainted {
  let isAsked = false;
  return {
    ask() {
      if (isAsked) return;
      isAsked = true;
      queueMicrotask(() => {
        if (!isAsked) return;
        isAsked = false;
        paint();
      });
    },
    end() {
      isAsked = false;
    },
  };
}
