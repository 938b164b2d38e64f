/*
 * Has an air-gap device derive the addresses of the prepared accounts and returns them, so that a
 * caller can compare them with its own.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { AccountsPreparation } from '@background/services/account/preparation/getPrepareHDOrHWAccountsParams'
import { buildPrepareHdOrHwIndexes } from '@background/services/account/preparation/buildPrepareHdOrHwIndexes'
import { prepareHDOrHWAccountChainExtraParams } from '@background/services/account/preparation/prepareHDOrHWAccountChainExtraParams'
import { NotImplemented } from '@shared/errors'
import { getQrKeyring } from './getQrKeyring'

/** The addresses as an air-gap device derives them, which it shows as well. */
export async function verifyQrAddresses(
  preparation: AccountsPreparation & { backgroundApi: BackgroundApi },
): Promise<string[]> {
  const { walletId, networkId, deriveType, backgroundApi } = preparation
  const found = await getQrKeyring({ backgroundApi, walletId, networkId, deriveType })
  // Here a missing keyring is an error, unlike in `exportMissingKeys`, which passes over such
  // places: there would be no addresses to return.
  if (!found) throw new NotImplemented()
  const { keyring, deriveInfo } = found
  // The default covers chains without extra parameters, where `receiveAddressPath` stays
  // undefined.
  const [indexes, { receiveAddressPath } = {}] = await Promise.all([
    buildPrepareHdOrHwIndexes(preparation),
    prepareHDOrHWAccountChainExtraParams(preparation),
  ])
  const shown = await keyring.verifyQrWalletAddressByTwoWayScan(
    { deriveInfo },
    { indexes, receiveAddressPath },
  )
  return shown.map(({ address }) => address)
}
