/** Whether a graphics card draws there. Without one, each picture that a page takes from WebGL holds it up. */
export function hasGpu(context: WebGL2RenderingContext | null): boolean {
  const names = context?.getExtension('WEBGL_debug_renderer_info');
  const name = names && context!.getParameter(names.UNMASKED_RENDERER_WEBGL);
  return typeof name === 'string' && !/swiftshader|llvmpipe|software/i.test(name);
}

/** The same, for who has no picture there yet. */
export function pageHasGpu(): boolean {
  const context = new OffscreenCanvas(1, 1).getContext('webgl2');
  const isFast = hasGpu(context);
  context?.getExtension('WEBGL_lose_context')?.loseContext(); // a page has few of them
  return isFast;
}
