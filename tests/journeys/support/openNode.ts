import { JsonRpcProvider } from 'ethers'

/** A test chain, as another program sees it: at once, where the library would look for new blocks every four seconds. */
export const openNode = (url: string): JsonRpcProvider =>
  new JsonRpcProvider(url, undefined, { cacheTimeout: -1, pollingInterval: 100 })
