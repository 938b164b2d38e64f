/** For texts that people type and servers cut: `encodeURIComponent` throws on half an emoji. */
export const encodeForUrl = (text: string): string =>
  encodeURIComponent(text.replaceAll(/\p{Surrogate}/gu, '\uFFFD'))
