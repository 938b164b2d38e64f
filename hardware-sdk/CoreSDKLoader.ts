/** Loaded on first use. */
export const CoreSDKLoader = () => import('./core/index')
