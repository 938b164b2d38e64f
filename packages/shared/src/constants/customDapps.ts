import { testSitePath } from '@platform/ports/hostProtocol'
import { isAnsweredByPage } from '@shared/endpoints/endpoints'
import type { DappItem } from '@shared/types/dappItem'

const describeTestSite = (): DappItem => {
  // The same host, under the name that makes it another site than the wallet.
  const origin = `http://127.0.0.1:${location.port}`
  return {
    dappId: 'test-site',
    name: 'Test site',
    url: `${origin}${testSitePath}`,
    logo: `${origin}/favicon.ico`,
    description: 'Connect, sign and pay with test coins',
    networkIds: [],
    tags: [],
  }
}

/** The sites that come with the app: in a local start, one for trying the wallet out. */
export const CUSTOM_DAPPS: readonly DappItem[] = isAnsweredByPage ? [describeTestSite()] : []

export const mergeCustomDapps = (dapps: readonly DappItem[]): DappItem[] => [...CUSTOM_DAPPS, ...dapps]
