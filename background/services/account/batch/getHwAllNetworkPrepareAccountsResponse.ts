import type { BackgroundApi } from '@background/api/BackgroundApi'
import { convertDeviceResponse } from '@chains/base/hardware/convertDeviceResponse'
import type { HwAllNetworkAddress, HwAllNetworkAddressRequest } from '@chains/base/types'
import { vaultFactory } from '@chains/vaultFactory'
import type { DeviceParams } from '@shared/types/deviceParams'
import type { BatchNetworkParams } from './BatchNetworkParams'
import { buildNetworkAccountCacheKey } from './buildNetworkAccountCacheKey'
import type { NetworkAccountsCache } from './buildNetworkAccountCacheKey'

type Query = {
  backgroundApi: BackgroundApi
  networkAccountsCache: NetworkAccountsCache
  /** Missing for wallets without a device, which have no answer. */
  deviceParams: DeviceParams | undefined
  networksParams: BatchNetworkParams[]
  indexes: number[]
  excludedIndexes?: Record<number, boolean>
  /** The device shows each address. */
  showOnKelvra?: boolean
  saveToCache?: boolean
}

/** Asks a device once for all addresses of a flow. Chains that can't be asked that way aren't in the answer. */
export async function getHwAllNetworkPrepareAccountsResponse(
  query: Query,
): Promise<HwAllNetworkAddress[] | undefined> {
  const { backgroundApi, deviceParams, networksParams } = query
  if (!deviceParams) return undefined
  const bundle: HwAllNetworkAddressRequest[] = []
  for (const networkParams of networksParams)
    bundle.push(...(await buildRequests({ ...query, networkParams })))
  if (bundle.length === 0) return undefined

  const { dbDevice, deviceCommonParams } = deviceParams
  const { connectId, deviceId } = dbDevice
  const sdk = await backgroundApi.serviceHardware.getSDKInstance({ connectId })
  return convertDeviceResponse(() =>
    sdk.allNetworkGetAddress(connectId, deviceId, { ...deviceCommonParams, bundle }),
  )
}

async function buildRequests({
  backgroundApi: { serviceNetwork },
  networkAccountsCache,
  networkParams,
  indexes,
  excludedIndexes = {},
  showOnKelvra = false,
  saveToCache,
}: Query & { networkParams: BatchNetworkParams }): Promise<HwAllNetworkAddressRequest[]> {
  const deriveInfo = await serviceNetwork.getDeriveInfoOfNetwork(networkParams)
  if (!deriveInfo) return []
  const isKnown = (index: number) =>
    saveToCache && networkAccountsCache.has(buildNetworkAccountCacheKey({ ...networkParams, index }))
  const missing = indexes.filter((index) => !excludedIndexes[index] && !isKnown(index))
  const { keyring } = await vaultFactory.getWalletOnlyVault(networkParams)
  const requests = await Promise.all(
    missing.map((index) => keyring.buildHwAllNetworkPrepareAccountsParams({ ...deriveInfo, index })),
  )
  return requests.flatMap((request) => (request ? { ...request, showOnKelvra } : []))
}
