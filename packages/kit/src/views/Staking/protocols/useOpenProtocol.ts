/*
 * Opens the details of a product that was picked from a token's list, and builds the list keys.
 * The hook keeps navigation and symbol, and the function it returns logs the choice before it
 * navigates.
 */
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { EarnNavigation } from '@kit/views/Earn/earnUtils'
import { earnHelpers } from '@shared/earn/earnHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { StakeProtocolListItem } from '@shared/types/earn'

/** From a list of a token's products to one of them. */
export function useOpenProtocol(symbol: string) {
  const navigation = useAppNavigation()
  return ({ network: { networkId }, provider: { name: provider, vault } }: StakeProtocolListItem) => {
    defaultLogger.staking.page.selectProvider({ network: networkId, stakeProvider: provider })
    // For a provider that isn't based on vaults, the item's vault is dropped.
    const hasVault = earnHelpers.isVaultBasedProvider({ providerName: provider })
    return EarnNavigation.pushToEarnProtocolDetails(navigation, {
      networkId,
      symbol,
      provider,
      vault: hasVault ? vault : undefined,
    })
  }
}

/**
 * The vault is part of the key because network and provider alone may repeat.
 */
export const keyOfProtocol = ({ network, provider }: StakeProtocolListItem): string =>
  `${network.networkId} ${provider.name} ${provider.vault ?? ''}`
