import type { BackgroundApi } from '@background/api/BackgroundApi'
import { convertDeviceError } from '@chains/base/hardware/convertDeviceError'
import { convertDeviceResponse } from '@chains/base/hardware/convertDeviceResponse'
import type { HwAllNetworkAddress, HwAllNetworkAddressRequest } from '@chains/base/types'
import { vaultFactory } from '@chains/vaultFactory'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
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
  /** The addresses are compared with those in the app. */
  isVerifyAddressAction?: boolean
  saveToCache?: boolean
}

/** With such an account's key, a device tells the fingerprint of the phrase and the passphrase that it works with. */
const fingerprintQuestion: HwAllNetworkAddressRequest = {
  network: 'btc',
  path: "m/86'/0'/0'",
  showOnKelvra: false,
}

/** Asks a device once for all addresses of a flow. Chains that can't be asked that way aren't in the answer. */
export async function getHwAllNetworkPrepareAccountsResponse(
  query: Query,
): Promise<HwAllNetworkAddress[] | undefined> {
  const { backgroundApi, deviceParams, networksParams, isVerifyAddressAction } = query
  if (!deviceParams) return undefined
  const bundle: HwAllNetworkAddressRequest[] = []
  for (const networkParams of networksParams)
    bundle.push(...(await buildRequests({ ...query, networkParams })))
  if (bundle.length === 0) return undefined

  const { dbDevice, dbWallet, deviceCommonParams } = deviceParams
  const { connectId, deviceId } = dbDevice
  const isTold = bundle.some(({ network }) => network === fingerprintQuestion.network)
  if (dbWallet.xfp && !isTold) bundle.push(fingerprintQuestion)
  const sdk = await backgroundApi.serviceHardware.getSDKInstance({ connectId })
  const answers = await convertDeviceResponse(() =>
    sdk.allNetworkGetAddress(connectId, deviceId, { ...deviceCommonParams, bundle }),
  )
  const hasPassphrases = dbDevice.featuresInfo?.passphrase_protection !== false
  // Who compares an address is warned by the difference itself.
  if (hasPassphrases || !isVerifyAddressAction) checkIsOfWallet({ answers, dbWallet, hasPassphrases })
  return answers
}

/**
 * Some devices have passphrases typed on themselves, also for the standard wallet, which has none. After a slip there,
 * coins would be received at addresses that nobody finds again.
 */
function checkIsOfWallet({
  answers,
  dbWallet: { xfp },
  hasPassphrases,
}: Pick<DeviceParams, 'dbWallet'> & { answers: HwAllNetworkAddress[]; hasPassphrases: boolean }): void {
  if (!xfp) return
  const expected = Number.parseInt(accountHelpers.getShortXfp({ xfp }), 16)
  const isOther = answers.some(
    ({ success, payload }) =>
      success !== false && payload?.root_fingerprint !== undefined && payload.root_fingerprint !== expected,
  )
  const { DeviceCheckPassphraseStateError, DeviceCheckDeviceIdError } = HardwareErrorCode
  if (!isOther) return
  throw convertDeviceError({
    code: hasPassphrases ? DeviceCheckPassphraseStateError : DeviceCheckDeviceIdError,
  })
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
