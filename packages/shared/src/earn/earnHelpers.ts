import { EthereumUSDT } from '@shared/constants/tokenAddresses'
import { EEarnProviderEnum } from '@shared/enums/earnProvider'
import { presetNetworksMap } from '@shared/networks/presetNetworks'

type Provider = { providerName: string }

const { Babylon, Ethena, Everstake, Falcon, Lista, Momentum, Morpho, Stakefish, TestLending } =
  EEarnProviderEnum

/** Whoever writes a provider may do it in any case, and in links without spaces. */
const fold = (name: string) => name.replaceAll(/[\s_-]/g, '').toLowerCase()

const providersByName = new Map(
  Object.values(EEarnProviderEnum).map((provider) => [fold(provider), provider]),
)

/** Nothing for a provider that the app doesn't know. */
const getEarnProviderEnumKey = (providerName: string): EEarnProviderEnum | undefined =>
  providersByName.get(fold(providerName))

const createTest = (...providers: EEarnProviderEnum[]) => {
  const names = new Set(providers.map(fold))
  return ({ providerName }: Provider): boolean => names.has(fold(providerName))
}

/** As the app writes it. */
const getEarnProviderName = ({ providerName }: Provider): string =>
  getEarnProviderEnumKey(providerName) ?? providerName

/** In their own writing; links have them in any case. */
const symbols = [
  'ETH',
  'BTC',
  'SBTC',
  'SOL',
  'APT',
  'ATOM',
  'POL',
  'SUI',
  'USDC',
  'USDT',
  'DAI',
  'WETH',
  'WBTC',
  'cbBTC',
  'USDe',
  'USDf',
  'tUSD',
  'tEUR',
]
const symbolsByName = new Map(symbols.map((symbol) => [symbol.toLowerCase(), symbol]))

/** The symbol that a link means; nothing when it means none. */
const normalizeToEarnSymbol = (symbol: string): string | undefined => symbolsByName.get(symbol.toLowerCase())

/** Its contract refuses to change an approval that isn't used up. */
const isUSDTonETHNetwork = ({
  networkId,
  tokenAddress = '',
}: {
  networkId?: string
  tokenAddress?: string
}): boolean =>
  networkId === presetNetworksMap.eth.id && tokenAddress.toLowerCase() === EthereumUSDT.toLowerCase()

/** What the app has to know of earn providers by itself. */
export const earnHelpers = {
  getEarnProviderEnumKey,
  getEarnProviderName,
  /** Its positions lie in vaults, and requests name the vault. */
  isVaultBasedProvider: createTest(Ethena, Falcon, Lista, Momentum, Morpho, TestLending),
  /** It stakes through validators of its own. */
  isValidatorProvider: createTest(Everstake, Stakefish),
  isBabylonProvider: createTest(Babylon),
  isEthenaProvider: createTest(Ethena),
  isUSDTonETHNetwork,
  normalizeToEarnSymbol,
}
