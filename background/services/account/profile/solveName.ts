import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AddressQueryResult } from './AddressQueryResult'

/**
 * Whoever pastes or scans the wrong thing, a recovery phrase or a key, must not have it sent to a server. Neither those
 * nor links are made as names are.
 */
const isName = (text: string): boolean => text.length < 256 && /^[^\s:/?#]*[.@][^\s:/?#]+$/.test(text)

/**
 * Adds the addresses that a name stands for to the result, or why nobody tells them. The chain's own names win over the
 * server's.
 */
export async function solveName({
  backgroundApi: { serviceNameResolver, serviceValidator },
  networkId,
  name,
  result,
}: {
  backgroundApi: BackgroundApi
  networkId: string
  name: string
  result: AddressQueryResult
}): Promise<AddressQueryResult> {
  if (!isName(name)) return result
  const vault = await vaultFactory.getChainOnlyVault({ networkId })
  const ofChain = await vault.resolveDomainName({ name })
  const solved = ofChain?.names.length
    ? ofChain
    : ((await serviceNameResolver.resolveName({ name, networkId })) ?? ofChain)
  if (!solved) {
    result.validStatus = 'unknown'
    return result
  }
  if ('isNotOffered' in solved) {
    result.problem = appLocale.intl.formatMessage({ id: ETranslations.send_names_not_available })
  }
  const addresses = solved.names.map(({ value }) => value)
  const [address] = addresses
  if (!address) return result
  result.resolveAddress = address
  result.resolveOptions = addresses
  if (result.validStatus !== 'valid') {
    result.validStatus = await serviceValidator.validateAddress({ networkId, address })
  }
  return result
}
