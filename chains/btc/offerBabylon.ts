import { EMPTY_NATIVE_TOKEN_ADDRESS } from '@shared/constants/tokenAddresses'
import { EEarnProviderEnum } from '@shared/enums/earnProvider'
import type { StakingNetworkConfig } from '@shared/types/vaultSettings'

/** The coin is bound on Bitcoin itself. The provider sends withdrawals, which the account only signs. */
export const offerBabylon = (symbol: string): StakingNetworkConfig => ({
  providers: {
    [EEarnProviderEnum.Babylon]: {
      supportedSymbols: [symbol],
      configs: {
        [symbol]: {
          enabled: true,
          tokenAddress: EMPTY_NATIVE_TOKEN_ADDRESS,
          usePublicKey: true,
          withdrawSignOnly: true,
        },
      },
    },
  },
})
