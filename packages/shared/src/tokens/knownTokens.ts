/*
 * Decides what a token really is by its network and contract, and whether another one borrows a
 * well-known name. A table of known contracts, built on first use from the preset swap tokens and
 * the list below, answers lookups by key. From the same table and the preset networks come two
 * sets of folded symbols and names. `isNamesake` first lets go of everything that `findKnownToken`
 * recognises, and only then compares the token's symbol with these sets. Everything built is
 * memoized, so later changes to the presets have no effect.
 */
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
  /**
   * Either this or an empty address is enough to be treated as the network's coin.
   */
  isNative?: boolean
  /**
   * What the token calls itself. `findKnownToken` takes it at its word only on the aggregate
   * tokens' mock network.
   */
  symbol?: string
}

const { eth, bsc, polygon, arbitrum, optimism, base, avalanche, localtest } = presetNetworksMap
const { near, neon3, algo, assethubPolkadot, sol, trx, apt, zksyncera, osmosis, cosmoshub } =
  presetNetworksMap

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
    SOL: ['0xD31a59c85aE9D8edEFeC411D448f90841571b89c', 9],
    FET: ['0xaea46A60368A7bD060eec7DF8CBa43b7EF41Ad85', 18],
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
    AAVE: ['0xfb6115445Bff7b52FeB98650C87f44907E58f802', 18],
    ATOM: ['0x0Eb3a705fc54725037CC9e008bDede697f62F335', 18],
    BCH: ['0x8fF795a6F4D97E7887C79beA79aba5cc76444aDf', 18],
    DOGE: ['0xbA2aE424d960c26247Dd6c32edC70B295c744C43', 8],
    FIL: ['0x0D8Ce2A99Bb6e3B7Db580eD848240e4a0F9aE153', 18],
    SOL: ['0x570A5D26f7765Ecb712C0924E4De545B89fD43dF', 18],
    TRX: ['0xCE7de646e7208a4Ef112cb6ed5038FA6cC6b12e3', 6],
    TUSD: ['0x40af3827F39D0EAcBF4A168f8D4ee67c121D11c9', 18],
    WBTC: ['0x0555E30da8f98308EdB960aa94C0Db47230d2B9c', 8],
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
    AAVE: ['0x63706e401c06ac8513145b7687A14804d17f814b', 18],
  },
  [avalanche.id]: {
    USDT: ['0x9702230A8Ea53601f5cD2dc00fDBc13d4dF4A8c7', 6],
    WETH: ['0x49D5c2BdFfac6CE2BFdB6640F4F80f226bc10bAB', 18],
    WBTC: ['0x50b7545627a5162F82A992c33b87aDc75187B218', 8],
    LINK: ['0x5947BB275c521040051D82396192181b413227A3', 18],
    AAVE: ['0x63a72806098Bd3D9520cC43356dD78afe5D386D9', 18],
  },
  [zksyncera.id]: {
    USDT: ['0x493257fD37EDB34451f62EDf8D2a0C418852bA4C', 6],
    DAI: ['0x4B9eb6c0b6ea15176BBF62841C6B2A8a398cb656', 18],
    WBTC: ['0xBBeB516fb02a01611cBBE0453Fe3c580D7281011', 8],
  },
  [sol.id]: {
    USDT: ['Es9vMFrzaCERmJfrF4H2FYD4KCoNkY11McCe8BenwNYB', 6],
    ETH: ['7vfCXTUXx5WJV5JADk17DUJ4ksgau7utNKj4b963voxs', 8],
    WBTC: ['3NZ9JMVBmGAqocybic2c7LQCJScmgsAZ6vQqTDzcqmJh', 8],
  },
  [trx.id]: {
    USDC: ['TEkxiTehnzSmSe2XqrBj4w32RUN966rdz8', 6],
    TUSD: ['TUpMhErZL2fhh4sVNULAbNKLokS4GjC1F4', 18],
  },
  [apt.id]: {
    USDT: ['0x357b0b74bc833e95a115ad22604854d6b0fca151cecd94111770e5d6ffc9dc2b', 6],
    USDC: ['0xbae207659db88bea0cbead6da0ed00aac12edcdda169e591cd41c94180b46f3b', 6],
  },
  [osmosis.id]: {
    USDC: ['ibc/498A0751C798A0D9A389AA3691123DADA57DAA4FE165D5C75894505B876BA6E4', 6],
    ATOM: ['ibc/27394FB092D2ECCD56123C74F36E4C1F926001CEADA9CA97EA622B25F41E5EB2', 6],
    AKT: ['ibc/1480B8FD20AD5FCAE81EA87584D269547DD4D436843C1D20F15E00EB64743EF4', 6],
    JUNO: ['ibc/46B44899322F3CD854D2D46DEEF881958467CDD4B3B10086DA49296BBED94BED', 6],
    SCRT: ['ibc/0954E1C28EB7AF5B72D24F3BC2B47BBB2FDF91BDDFD57B74B99E133AED40972A', 6],
  },
  [cosmoshub.id]: {
    OSMO: ['ibc/14F9BC3E44B8A9C1BE1FB08980FAB87034C9905EF17CF2F5008FC085218811CC', 6],
  },
  [near.id]: {
    USDT: ['usdt.tether-token.near', 6],
    USDC: ['17208628f84f5d6ad33f0da3bbbeb27ffcb398eac501a31bd6ad2011e36133a1', 6],
  },
  [neon3.id]: { NEO: ['0xef4073a0f2b305a38ec4050e4d3d28bc40ea63f5', 0] },
  [algo.id]: { USDT: ['312769', 6], USDC: ['31566704', 6] },
  [assethubPolkadot.id]: { USDT: ['1984', 6], USDC: ['1337', 6] },
  [localtest.id]: {
    tUSD: ['0xf1779bf0e449b9ab74bd75ca543b9f8cd07ea4ad', 18],
    tGOLD: ['0x0b095bc503caee9c560e6f58da009fad276d4123', 18],
    tEUR: ['0x1ba41d75f4e75f1df105e5eb91792783aaf6c379', 6],
  },
}

/**
 * The table is filled and read through this one function, so that both sides spell an address
 * alike. A missing address gives the same key as an empty one.
 */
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
  // For a key that occurs twice the last token wins, so an entry of `contracts` replaces a preset
  // swap token with the same contract.
  return new Map(tokens.map((token) => [keyOf(token), token]))
})

/** Those of the best-known tokens, which nobody has to be asked for. */
export const findKnownDecimals = (token: TokenIdentity): number | undefined =>
  getKnownTokens().get(keyOf(token))?.decimals

/**
 * Gives the addresses as the tables spell them, not in the folded form of the keys.
 */
export const listKnownTokens = (networkId: string): string[] =>
  [...getKnownTokens().values()]
    .filter((token) => token.networkId === networkId)
    .map((token) => token.address)

/**
 * Folded text is good only for comparing with other folded text, so whatever is looked up in these
 * sets has to go through `foldLookalikes` as well. Missing texts are skipped.
 */
const fold = (texts: (string | undefined)[]) =>
  new Set(texts.flatMap((text) => (text ? foldLookalikes(text) : [])))

// Nobody is deceived with the worthless coin of a test network, and real tokens are called tBTC, too.
const getWellKnownSymbols = memoize(() => {
  const networks = getPresetNetworks().filter(({ isTestnet }) => !isTestnet)
  // Tokens and coins share one set, so a token that takes the symbol of another network's coin is
  // noticed too.
  return fold([...getKnownTokens().values(), ...networks].map(({ symbol }) => symbol))
})

/** People also say "5 Bitcoin". A coin of several networks is called after the first of them. */
const getWellKnownNames = memoize(() => {
  // A map keeps the last name written for a symbol. Reversing the pairs makes that the first
  // network's: of (ETH, A) and (ETH, B), B is written first and A then replaces it.
  const names = new Map(
    getPresetNetworks()
      .map(({ symbol, name }) => [symbol, name] as const)
      .reverse(),
  )
  return fold(['Ether', 'Tether', ...presetSwapTokens.map(({ name }) => name), ...names.values()])
})

/**
 * A missing address doesn't make a coin, as it only means that the address isn't known.
 */
const isCoin = ({ address, isNative }: TokenIdentity) => isNative || address === ''

/** The well-known coin or token that it really is. */
export function findKnownToken(token: TokenIdentity): { symbol: string; isCoin: boolean } | undefined {
  // The server says which tokens are the same one everywhere.
  if (token.networkId === AGGREGATE_TOKEN_MOCK_NETWORK_ID)
    return { symbol: token.symbol ?? '', isCoin: false }
  // The symbol comes from the network or the table, never from the token itself. A contract
  // outside the table, or a coin whose network isn't found, ends up as undefined.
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
  // Without an address or a symbol there is nothing to compare. The real coins and tokens have to
  // leave here as well, since their own symbols are in the sets below and would match.
  if (!token.address || !token.symbol || isCoin(token) || findKnownToken(token)) return false
  const isKnown = (text: string) => {
    const name = foldLookalikes(text)
    // A symbol of digits or signs alone folds to nothing, and so does a `coinSymbol` that wasn't
    // given. Without the first check the two would be equal, and "123" would count as a namesake.
    return name !== '' && (getWellKnownSymbols().has(name) || name === foldLookalikes(coinSymbol))
  }
  // After an amount, "ETH from Ann" reads like a payment, and "One sun" doesn't.
  const readsLikePayment = (text: string) => {
    // Gets the pieces between amounts. "X, +1000 ETH" is split into "X, +" and " ETH"; the second
    // loses its space here, and its first word is ETH. In "M ETH" the M is dropped as part of the
    // amount.
    const [first = ''] = text.replace(moreDigits, '').split(/\s/u)
    // Only a first word in capitals counts, which spares ordinary words that happen to fold to a
    // symbol. A piece without letters gives an empty word, which `isKnown` turns down.
    return first === first.toUpperCase() && isKnown(first)
  }
  // The symbol is tried as a whole against symbols, then against names, as "Bitcoin" may stand
  // where a symbol belongs, and last piece by piece. Unseen marks are dropped before the split, or
  // one inside an amount or a word could change where the pieces begin; the first two tests do
  // this while folding.
  return (
    isKnown(token.symbol) ||
    getWellKnownNames().has(foldLookalikes(token.symbol)) ||
    dropUnseenMarks(token.symbol).split(nextAmount).some(readsLikePayment)
  )
}
