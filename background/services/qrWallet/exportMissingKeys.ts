/*
 * Finds out which keys a wallet lacks for the given places and indexes, and gets them from its
 * device in a single exchange of codes. The answer is checked against the wallet before anything
 * is stored.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { readDeviceKeys } from '@background/air-gap/readDeviceKeys'
import { KelvraRequestDeviceQR } from '@chains/base/airGap/KelvraRequestDeviceQR'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { KelvraErrorAirGapDeviceMismatch, KelvraErrorAirGapWalletMismatch } from '@shared/errors'
import { getQrKeyring, type QrPlace } from './getQrKeyring'

/**
 * A device shows the keys of its first accounts when it is connected. For others that have keys of their own, it is
 * asked here, once for all.
 */
export async function exportMissingKeys({
  backgroundApi,
  walletId,
  indexes,
  places,
}: {
  backgroundApi: BackgroundApi
  walletId: string
  indexes: number[]
  places: Omit<QrPlace, 'walletId'>[]
}): Promise<void> {
  const { localDb, serviceAccount, serviceQrWallet } = backgroundApi
  const lists = await Promise.all(
    places.map(async ({ networkId, deriveType }) => {
      const found = await getQrKeyring({ backgroundApi, walletId, networkId, deriveType })
      return found?.keyring.listMissingKeys({ deriveInfo: found.deriveInfo, indexes })
    }),
  )
  // Places without a suitable keyring give no list and drop out here. If no key is missing, the
  // user has nothing to scan.
  const params = lists.filter((list) => list && list.paths.length > 0)
  if (params.length === 0) return

  const [{ xfp = '' }, device] = await Promise.all([
    localDb.getWallet({ walletId }),
    localDb.getWalletDevice({ walletId }),
  ])
  const request = new KelvraRequestDeviceQR({ xfp, method: 'getMultiAccounts', params })
  const exported = readDeviceKeys(await serviceQrWallet.exchangeAirGapUR({ ur: request.toUR() }))
  const { qrDevice } = exported
  // Any device can be held up to the camera, so both checks must come before the storing, or
  // another wallet's keys would be taken in.
  if (qrDevice.deviceId !== device.deviceId) throw new KelvraErrorAirGapDeviceMismatch()
  // The same device with another passphrase.
  if (qrDevice.xfp !== accountHelpers.getShortXfp({ xfp })) throw new KelvraErrorAirGapWalletMismatch()
  await serviceAccount.createQrWallet(exported)
}
