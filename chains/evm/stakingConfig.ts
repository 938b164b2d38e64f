/*
 * Lists which tokens can be lent or staked with which provider, for three networks. `offer` turns
 * a short record of symbols and addresses into the two parts a provider's settings have, and
 * stakingConfig gathers these under network ids. The settings of EVM networks take the result as
 * it is.
 */
import {
  BinanceSmartChainUSDT,
  EMPTY_NATIVE_TOKEN_ADDRESS,
  EthereumCbBTC,
  EthereumDAI,
  EthereumPol,
  EthereumUSDC,
  EthereumUSDF,
  EthereumUSDT,
  EthereumUSDe,
  EthereumWBTC,
  EthereumWETH,
} from '@shared/constants/tokenAddresses'
import { EEarnProviderEnum } from '@shared/enums/earnProvider'
import { getNetworkIdsMap } from '@shared/networks/getNetworkIdsMap'
import type { StakingNetworkConfig, StakingProviderConfig } from '@shared/types/vaultSettings'

/**
 * These ids become the keys of stakingConfig, so it must be looked up by network id, not by a
 * network's name.
 */
const { bsc, eth, localtest } = getNetworkIdsMap()

/** By symbol, each with its token's address. */
const offer = (tokens: Record<string, string>): StakingProviderConfig => ({
  supportedSymbols: Object.keys(tokens),
  configs: Object.fromEntries(
    Object.entries(tokens).map(([symbol, tokenAddress]) => [symbol, { enabled: true, tokenAddress }]),
  ),
})

/**
 * Stands where a token's address would, for the native coin: `offer({ ETH: coin })` gives the
 * symbols ['ETH'] and one enabled entry, ETH, with this address.
 */
const coin = EMPTY_NATIVE_TOKEN_ADDRESS

/** By network: what the app offers to lend and stake there. */
export const stakingConfig: Readonly<Record<string, StakingNetworkConfig>> = {
  [eth]: {
    providers: {
      [EEarnProviderEnum.Lido]: offer({ ETH: coin }),
      [EEarnProviderEnum.Everstake]: offer({ ETH: coin, POL: EthereumPol }),
      [EEarnProviderEnum.Stakefish]: offer({ ETH: coin }),
      [EEarnProviderEnum.Morpho]: offer({
        USDC: EthereumUSDC,
        USDT: EthereumUSDT,
        DAI: EthereumDAI,
        WETH: EthereumWETH,
        cbBTC: EthereumCbBTC,
        WBTC: EthereumWBTC,
      }),
      [EEarnProviderEnum.Falcon]: offer({ USDf: EthereumUSDF }),
      [EEarnProviderEnum.Ethena]: offer({ USDe: EthereumUSDe }),
    },
  },
  [bsc]: { providers: { [EEarnProviderEnum.Lista]: offer({ USDT: BinanceSmartChainUSDT }) } },
  [localtest]: {
    providers: {
      [EEarnProviderEnum.TestLending]: offer({
        tUSD: '0xf1779bf0e449b9ab74bd75ca543b9f8cd07ea4ad',
        tEUR: '0x1ba41d75f4e75f1df105e5eb91792783aaf6c379',
        ETH: coin,
      }),
      [EEarnProviderEnum.TestStaking]: offer({ ETH: coin }),
    },
  },
}
