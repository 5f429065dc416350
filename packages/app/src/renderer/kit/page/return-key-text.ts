/**
 * Input methods and dictation type the Return key as text. In an area of many lines it begins a new line; in a field of
 * one line it sends its form.
 */
export function installReturnKeyText(page: Window): () => void {
  const type = (event: InputEvent) => {
    if (event.defaultPrevented || event.inputType !== 'insertText' || !event.data?.includes('\r')) return;
    const [target] = event.composedPath();
    if (target instanceof HTMLTextAreaElement) {
      event.preventDefault();
      document.execCommand('insertText', false, '\n'); // as typed text, so that the field can undo it
    } else if (target instanceof HTMLInputElement) {
      event.preventDefault();
      const elements = target.form ? [...target.form.elements] : [];
      const submit = elements.find((element) => 'type' in element && element.type === 'submit');
      if (submit instanceof HTMLElement) submit.click();
    }
  };
  page.addEventListener('beforeinput', type);
  return () => page.removeEventListener('beforeinput', type);
}
