/*
 * Gathers the build mode from `import.meta.env` and the platform's flags from `platformEnv` into
 * one object, whose values are read once, when the module loads.
 */
import { platformEnv } from './platformEnv'

const { isWeb, isDesktop, isExtension, isNative, isExtChrome, isExtFirefox, isRuntimeBrowser } = platformEnv

/** How this copy of the app was built. */
export const buildFlags = {
  isJest: import.meta.env.MODE === 'test',
  isDev: import.meta.env.DEV,
  isProduction: import.meta.env.PROD,
  isE2E: import.meta.env.MODE === 'e2e',
  isWeb,
  isWebEmbed: false,
  isDesktop,
  isExtension,
  isNative,
  isExtChrome,
  isExtFirefox,
  isExtEdge: false,
  isExtensionOffscreen: false,
  isRuntimeBrowser,
}
