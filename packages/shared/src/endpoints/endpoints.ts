import { KELVRA_API_HOST, KELVRA_TEST_API_HOST } from '@shared/constants/buildSettings'
import { KelvraError } from '@shared/errors'
import { requestHelper } from '@shared/request/requestHelper'
import { EServiceEndpointEnum } from './EServiceEndpointEnum'

/** Family to base address: an origin, without a slash at the end. */
type EndpointsMap = Record<EServiceEndpointEnum, string>

/** A build that names no servers belongs to a local start: the device host behind the page answers for all. */
export const isAnsweredByPage = !import.meta.env.VITE_KELVRA_API_HOST && typeof location !== 'undefined'

/** Only the device host may see what lets the page in. */
export const isPageHost = (endpoint: string): boolean => isAnsweredByPage && endpoint === location.origin

const createEndpointsMap = ({ rootDomain }: { rootDomain: string }): EndpointsMap => {
  const addressOf = (host: string) => (isAnsweredByPage ? location.origin : `https://${host}.${rootDomain}`)
  return {
    [EServiceEndpointEnum.Wallet]: addressOf('wallet'),
    [EServiceEndpointEnum.Swap]: addressOf('swap'),
    [EServiceEndpointEnum.Utility]: addressOf('utility'),
    [EServiceEndpointEnum.Lightning]: addressOf('lightning'),
    [EServiceEndpointEnum.Earn]: addressOf('earn'),
    [EServiceEndpointEnum.Notification]: addressOf('notification'),
    [EServiceEndpointEnum.NotificationWebSocket]: addressOf('notification'),
    [EServiceEndpointEnum.Vudad]: addressOf('vudad'),
    [EServiceEndpointEnum.Rebate]: addressOf('rebate'),
    [EServiceEndpointEnum.Transfer]: addressOf('transfer'),
  }
}

const productionEndpoints = createEndpointsMap({ rootDomain: KELVRA_API_HOST })
const testEndpoints = createEndpointsMap({ rootDomain: KELVRA_TEST_API_HOST })

/** A developer's own server in the place of one of ours. */
export type ApiEndpoint = {
  id: string
  name: string
  serviceModule: EServiceEndpointEnum
  /** An origin. */
  api: string
  enabled: boolean
}

/** What developers choose counts only while developer mode is on. */
export function getEndpointsMapByDevSettings({
  enabled,
  settings: { enableTestEndpoint, apiEndpoints = [] } = {},
}: {
  enabled: boolean
  settings?: { enableTestEndpoint?: boolean; apiEndpoints?: readonly ApiEndpoint[] }
}): EndpointsMap {
  if (!enabled) return productionEndpoints
  const endpoints = { ...(enableTestEndpoint ? testEndpoints : productionEndpoints) }
  for (const { serviceModule, api, enabled: isUsed } of apiEndpoints) {
    if (isUsed) endpoints[serviceModule] = api
  }
  return endpoints
}

/** The servers in use now. */
export const getEndpointsMap = async (): Promise<EndpointsMap> =>
  getEndpointsMapByDevSettings(await requestHelper.getDevSettingsPersistAtom())

export const getEndpointByServiceName = async (name: EServiceEndpointEnum): Promise<string> =>
  (await getEndpointsMap())[name]

export type EndpointInfo = { name: EServiceEndpointEnum; endpoint: string }

export const getEndpointInfo = async ({ name }: { name: EServiceEndpointEnum }): Promise<EndpointInfo> => {
  const endpoint = await getEndpointByServiceName(name)
  if (!endpoint) throw new KelvraError(`Invalid endpoint name:${name}`)
  return { name, endpoint }
}

/** The hosts of our own servers, with their ports. */
export const getEndpointDomainWhitelist = async (): Promise<string[]> => {
  const addresses = Object.values(await getEndpointsMap())
  return addresses.filter((address) => URL.canParse(address)).map((address) => new URL(address).host)
}

/** Whether a URL leads to one of our own servers. Never rejects. */
export const checkIsKelvraDomain = async (url: string): Promise<boolean> => {
  if (!URL.canParse(url)) return false
  const hosts = await getEndpointDomainWhitelist().catch((): string[] => [])
  return hosts.includes(new URL(url).host)
}
