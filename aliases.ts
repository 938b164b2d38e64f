import { fileURLToPath } from 'node:url'

const at = (folder: string) => fileURLToPath(new URL(folder, import.meta.url))

/** The path aliases of tsconfig.json, for the page's build, the host's build and the tests. */
export const aliases = [
  { find: /^@shared\//, replacement: at('./packages/shared/src/') },
  { find: /^@components\//, replacement: at('./packages/components/src/') },
  { find: /^@kit\//, replacement: at('./packages/kit/src/') },
  { find: /^@secret\//, replacement: at('./secret/') },
  { find: /^@background\//, replacement: at('./background/') },
  { find: /^@chains\//, replacement: at('./chains/') },
  { find: /^@hardware-sdk\//, replacement: at('./hardware-sdk/') },
  { find: /^@simulated-device\//, replacement: at('./simulated-device/') },
  { find: /^@bridge\//, replacement: at('./packages/bridge/') },
  { find: /^@platform\//, replacement: at('./platform/') },
]

/** Exact pattern: packages such as react-native-safe-area-context keep their own name. */
export const reactNative = { find: /^react-native$/, replacement: 'react-native-web' }

/** Web files first, as the libraries for phones ship them. */
export const extensions = [
  '.web.tsx',
  '.web.ts',
  '.web.jsx',
  '.web.js',
  '.tsx',
  '.ts',
  '.jsx',
  '.mjs',
  '.js',
  '.json',
]
