/** Whether a graphics card draws there. Without one, each picture that a page takes from WebGL holds it up. */
export function hasGpu(context: WebGL2RenderingContext | null): boolean {
  const names = context?.getExtension('WEBGL_debug_renderer_info');
  const name = names && context!.getParameter(names.UNMASKED_RENDERER_WEBGL);
  return typeof name === 'string' && !/swiftshader|llvmpipe|software/i.test(name);
}
