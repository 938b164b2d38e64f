/** The page's first request: it can be called from now on. */
export const webEmbedReadyMethod = 'webembedApiReady'

export type WebEmbedCall = { module: string; method: string; params: unknown }
