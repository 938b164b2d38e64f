/*
 * Prepares what key code needs to sign in a test: network details, a password, an encrypted seed
 * and the first account derived from it. The account comes from the same scope that is under test,
 * so it fits the keys that will sign.
 */
import { revealableSeedFromMnemonic } from '@secret/phrasesAndKeys'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { CoreChainScopeBase } from '../base/core/CoreChainScopeBase'
import type { CoreApiNetworkInfo } from '../base/core/types'
import { vaultSettingsByImpl } from '../registry'

/**
 * The seed is encrypted with this and has to be opened with the same, so tests take it from here.
 */
export const password = 'correct horse'

/** What key code is told of a network. */
export function createNetworkInfo({ id, impl, code, chainId, isTestnet }: ServerNetwork): CoreApiNetworkInfo {
  const { networkInfo } = checkIsDefined(vaultSettingsByImpl.get(impl))
  // A network without an entry of its own uses the default of its chain.
  const { curve, addressPrefix } = networkInfo[id] ?? networkInfo.default
  return {
    networkChainCode: code,
    chainId,
    networkId: id,
    networkImpl: impl,
    isTestnet,
    curve,
    addressPrefix,
  }
}

/** The first account of the phrase that everybody's examples are of, as key code signs for it. */
export async function createPhraseSigner({
  network,
  scope,
}: {
  network: ServerNetwork
  scope: CoreChainScopeBase
}) {
  const networkInfo = createNetworkInfo(network)
  // The repeated word brings its own trailing space, which makes twelve words in all.
  const hd = await revealableSeedFromMnemonic(`${'abandon '.repeat(11)}about`, password)
  const { template = '' } = vaultSettingsByImpl.get(network.impl)?.accountDeriveInfo.default ?? {}
  const question = { networkInfo, password, hdCredential: hd, template, indexes: [0] }
  const { addresses } = await scope.hd.getAddressesFromHd(question)
  const account = { path: '', ...checkIsDefined(addresses[0]) }
  return { networkInfo, password, credentials: { hd }, account }
}
