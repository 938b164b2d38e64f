import { AGGREGATE_TOKEN_MOCK_NETWORK_ID } from '@shared/constants/aggregateToken'
import { presetSwapTokens } from '@shared/constants/swapTokens'
import {
  BinanceSmartChainUSDT,
  EthereumDAI,
  EthereumPol,
  EthereumUSDC,
  EthereumUSDT,
  EthereumWBTC,
} from '@shared/constants/tokenAddresses'
import { memoize } from '@shared/helpers/memoize'
import { foldEvmCase } from '@shared/networks/foldEvmCase'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { getPresetNetworks, presetNetworksMap } from '@shared/networks/presetNetworks'
import { dropUnseenMarks } from './cleanTokenText'
import { foldLookalikes } from './foldLookalikes'

/** What a token is, whatever it calls itself. */
export type TokenIdentity = {
  networkId?: string
  /** Empty for a native coin, missing where it isn't known. */
  address?: string
  isNative?: boolean
  symbol?: string
}

const { eth, bsc, polygon, arbitrum, optimism, base, avalanche, localtest } = presetNetworksMap
const { near, algo, assethubPolkadot, sol } = presetNetworksMap

/** By network id and symbol: their contracts and decimals. */
const contracts: Record<string, Record<string, [address: string, decimals: number]>> = {
  [eth.id]: {
    USDT: [EthereumUSDT, 6],
    USDC: [EthereumUSDC, 6],
    DAI: [EthereumDAI, 18],
    WBTC: [EthereumWBTC, 8],
    LINK: ['0x514910771AF9Ca656af840dff83E8264EcF986CA', 18],
    UNI: ['0x1f9840a85d5aF5bf1D1762F925BDADdC4201F984', 18],
    AAVE: ['0x7Fc66500c84A76Ad7e9c93437bFc5Ac33E2DDaE9', 18],
    TUSD: ['0x0000000000085d4780B73119b644AE5ecd22b376', 18],
    ARB: ['0xB50721BCf8d664c30412Cfbc6cf7a15145234ad1', 18],
    POL: [EthereumPol, 18],
  },
  [bsc.id]: {
    USDT: [BinanceSmartChainUSDT, 18],
    USDC: ['0x8AC76a51cc950d9822D68b83fE1Ad97B32Cd580d', 18],
    DAI: ['0x1AF3F329e8BE154074D8769D1FFa4eE058B1DBc3', 18],
    ETH: ['0x2170Ed0880ac9A755fd29B2688956BD959F933F8', 18],
    XRP: ['0x1D2F0da169ceB9fC7B3144628dB156f3F6c60dBE', 18],
    ADA: ['0x3EE2200Efb3400fAbB9AacF31297cBdD1d435D47', 18],
    DOT: ['0x7083609fCE4d1d8Dc0C979AAb8c869Ea2C873402', 18],
    LTC: ['0x4338665CBB7B2485A8855A139b75D5e34AB0DB94', 18],
    LINK: ['0xF8A0BF9cF54Bb92F17374d9e9A321E6a111a51bD', 18],
    UNI: ['0xBf5140A22578168FD562DCcF235E5D43A02ce9B1', 18],
  },
  [polygon.id]: {
    USDT: ['0xc2132D05D31c914a87C6611C10748AEb04B58e8F', 6],
    DAI: ['0x8f3Cf7ad23Cd3CaDbD9735AFf958023239c6A063', 18],
    WETH: ['0x7ceB23fD6bC0adD59E62ac25578270cFf1b9f619', 18],
    WBTC: ['0x1BFD67037B42Cf73acF2047067bd4F2C47D9BfD6', 8],
    LINK: ['0x53E0bca35eC356BD5ddDFebbD1Fc0fD03FaBad39', 18],
    UNI: ['0xb33EaAd8d922B1083446DC23f610c2567fB5180f', 18],
    AAVE: ['0xD6DF932A45C0f255f85145f286eA0b292B21C90B', 18],
  },
  [arbitrum.id]: {
    USDT: ['0xFd086bC7CD5C481DCC9C85ebE478A1C0b69FCbb9', 6],
    DAI: ['0xDA10009cBd5D07dd0CeCc66161FC93D7c9000da1', 18],
    WBTC: ['0x2f2a2543B76A4166549F7aaB2e75Bef0aefC5B0f', 8],
    ARB: ['0x912CE59144191C1204E64559FE8253a0e49E6548', 18],
    LINK: ['0xf97f4df75117a78c1A5a0DBb814Af92458539FB4', 18],
    UNI: ['0xFa7F8980b0f1E64A2062791cc3b0871572f1F7f0', 18],
    AAVE: ['0xba5DdD1f9d7F570dc94a51479a000E3BCE967196', 18],
  },
  [optimism.id]: {
    USDT: ['0x94b008aA00579c1307B0EF2c499aD98a8ce58e58', 6],
    DAI: ['0xDA10009cBd5D07dd0CeCc66161FC93D7c9000da1', 18],
    WBTC: ['0x68f180fcCe6836688e9084f035309E29Bf0A2095', 8],
    OP: ['0x4200000000000000000000000000000000000042', 18],
    LINK: ['0x350a791Bfc2C21F9Ed5d10980Dad2e2638ffa7f6', 18],
    UNI: ['0x6fd9d7AD17242c41f7131d257212c54A0e816691', 18],
    AAVE: ['0x76FB31fb4af56892A25e32cFC43De717950c9278', 18],
  },
  [base.id]: {
    DAI: ['0x50c5725949A6F0c72E6C4a641F24049A917DB0Cb', 18],
    USDT: ['0xfde4C96c8593536E31F229EA8f37b2ADa2699bb2', 6],
    UNI: ['0xc3De830EA07524a0761646a6a4e4be0e114a3C83', 18],
  },
  [avalanche.id]: { USDT: ['0x9702230A8Ea53601f5cD2dc00fDBc13d4dF4A8c7', 6] },
  [sol.id]: { USDT: ['Es9vMFrzaCERmJfrF4H2FYD4KCoNkY11McCe8BenwNYB', 6] },
  [near.id]: { USDT: ['usdt.tether-token.near', 6] },
  [algo.id]: { USDT: ['312769', 6], USDC: ['31566704', 6] },
  [assethubPolkadot.id]: { USDT: ['1984', 6], USDC: ['1337', 6] },
  [localtest.id]: {
    tUSD: ['0xf1779bf0e449b9ab74bd75ca543b9f8cd07ea4ad', 18],
    tGOLD: ['0x0b095bc503caee9c560e6f58da009fad276d4123', 18],
    tEUR: ['0x1ba41d75f4e75f1df105e5eb91792783aaf6c379', 6],
  },
}

const keyOf = ({ networkId = '', address = '' }: TokenIdentity) =>
  `${networkId}_${foldEvmCase({ networkId, text: address })}`

// Built when the first token is shown, which is long after the start.
const getKnownTokens = memoize(() => {
  const tokens = [
    ...presetSwapTokens.map(({ networkId, contractAddress: address, symbol, decimals }) => ({
      networkId,
      address,
      symbol,
      decimals,
    })),
    ...Object.entries(contracts).flatMap(([networkId, known]) =>
      Object.entries(known).map(([symbol, [address, decimals]]) => ({
        networkId,
        address,
        symbol,
        decimals,
      })),
    ),
  ]
  return new Map(tokens.map((token) => [keyOf(token), token]))
})

/** Those of the best-known tokens, which nobody has to be asked for. */
export const findKnownDecimals = (token: TokenIdentity): number | undefined =>
  getKnownTokens().get(keyOf(token))?.decimals

const fold = (texts: (string | undefined)[]) =>
  new Set(texts.flatMap((text) => (text ? foldLookalikes(text) : [])))

const getWellKnownSymbols = memoize(() =>
  fold([...getKnownTokens().values(), ...getPresetNetworks()].map(({ symbol }) => symbol)),
)

/** People also say "5 Bitcoin". A coin of several networks is called after the first of them. */
const getWellKnownNames = memoize(() => {
  const names = new Map(
    getPresetNetworks()
      .map(({ symbol, name }) => [symbol, name] as const)
      .reverse(),
  )
  return fold(['Ether', 'Tether', ...presetSwapTokens.map(({ name }) => name), ...names.values()])
})

const isCoin = ({ address, isNative }: TokenIdentity) => isNative || address === ''

/** The well-known coin or token that it really is. */
export function findKnownToken(token: TokenIdentity): { symbol: string; isCoin: boolean } | undefined {
  // The server says which tokens are the same one everywhere.
  if (token.networkId === AGGREGATE_TOKEN_MOCK_NETWORK_ID)
    return { symbol: token.symbol ?? '', isCoin: false }
  const symbol = isCoin(token)
    ? networkHelpers.getLocalNetworkInfo(token.networkId)?.symbol
    : getKnownTokens().get(keyOf(token))?.symbol
  return symbol ? { symbol, isCoin: isCoin(token) === true } : undefined
}

/** Behind an amount of 1, "000 ETH" and "M ETH" read like more of the coin. */
const moreDigits = /^(?:\P{L}|[KMB]\s)+/iu
/** Where another amount seems to begin: "X, +1000 ETH". */
const nextAmount = /(?<![\p{L}\p{N}])\p{Nd}+/u

/** Whether it goes by the name of a well-known coin or token, or of its network's own coin, without being that one. */
export function isNamesake({ coinSymbol = '', ...token }: TokenIdentity & { coinSymbol?: string }): boolean {
  if (!token.address || !token.symbol || isCoin(token) || findKnownToken(token)) return false
  const isKnown = (text: string) => {
    const name = foldLookalikes(text)
    return name !== '' && (getWellKnownSymbols().has(name) || name === foldLookalikes(coinSymbol))
  }
  // After an amount, "ETH from Ann" reads like a payment, and "One sun" doesn't.
  const readsLikePayment = (text: string) => {
    const [first = ''] = text.replace(moreDigits, '').split(/\s/u)
    return first === first.toUpperCase() && isKnown(first)
  }
  return (
    isKnown(token.symbol) ||
    getWellKnownNames().has(foldLookalikes(token.symbol)) ||
    dropUnseenMarks(token.symbol).split(nextAmount).some(readsLikePayment)
  )
}
