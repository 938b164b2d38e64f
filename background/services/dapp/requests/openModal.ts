import { web3Errors } from '@bridge/web3Errors'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { KelvraLocalError } from '@shared/errors'
import { ensureSerializable } from '@shared/helpers/ensureSerializable'
import { urlHelpers } from '@shared/links/urlHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { buildModalRouteParams } from '@shared/routes/buildModalRouteParams'
import { ERootRoutes } from '@shared/routes/ERootRoutes'
import type { DappRequest } from '@shared/types/dappRequest'
import type { DappSourceInfo } from '@shared/types/dappSourceInfo'
import { closeDappPage, openDappPage } from './dappPageOpener'
import type { SiteRequests } from './SiteRequests'

export type DappPage = {
  request: DappRequest
  screens?: string[]
  params?: object
  fullScreen?: boolean
}

/** Far more than a chain takes. The app would stand still over it. */
const longestQuery = 4_000_000

const writeBigInt = (_key: string, value: unknown) => (typeof value === 'bigint' ? value.toString() : value)

/** A refusal has a code of its own only where the page knows better than that the user said no. */
function toSiteError(error: unknown): unknown {
  const hasCode = error instanceof Error && 'code' in error && typeof error.code === 'number'
  return hasCode ? error : web3Errors.provider.userRejectedRequest()
}

/** Asks the user on a page. Gives what the page answers; a page that is closed otherwise refuses. */
export async function openModal({
  backgroundApi,
  requests,
  request,
  screens = [],
  params = {},
  fullScreen,
}: DappPage & { backgroundApi: BackgroundApi; requests: SiteRequests }): Promise<unknown> {
  defaultLogger.discovery.dapp.dappOpenModal({ request, screens, params })
  const { origin, scope, data, isWalletConnectRequest = false, peerCheck, paymentId } = request
  const { signal, checkIsSeen } = request
  if (!origin) throw new KelvraLocalError('origin is required')
  if (!scope) throw new KelvraLocalError('scope is required')

  let query = ''
  const openPage = async (id: number) => {
    const hostname = urlHelpers.getHostNameFromUrl({ url: origin })
    const isInsisting = requests.refusedSites.checkIsInsisting(origin)
    const $sourceInfo: DappSourceInfo = {
      id,
      origin,
      hostname,
      scope,
      data,
      isWalletConnectRequest,
      peerCheck,
      paymentId,
      isInsisting,
    }
    // The source comes last: a site's own fields must not pass for another site or another request.
    query = JSON.stringify({ ...params, _$t: Date.now(), $sourceInfo }, writeBigInt)
    if (query.length > longestQuery) throw web3Errors.rpc.invalidParams('The request is too large')
    const route = buildModalRouteParams({
      screens: [fullScreen ? ERootRoutes.iOSFullScreen : ERootRoutes.Modal, ...screens],
      routeParams: { query },
    })
    ensureSerializable(route)
    await openDappPage({
      route,
      query,
      checkIsWaiting: () => requests.checkIsWaiting(id),
      checkIsAsking: () => requests.checkIsAsking(id),
      checkIsSeen,
    })
    // A page that was left before it was drawn hears nothing of that, and can't refuse.
    backgroundApi.servicePromise.rejectCallback({ id })
  }
  try {
    return await requests.ask({
      origin,
      signal,
      checkIsSeen,
      openPage,
      closePage: () => closeDappPage({ query }),
    })
  } catch (error) {
    throw toSiteError(error)
  }
}
