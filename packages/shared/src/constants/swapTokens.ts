/*
 * Builds the tokens that swap and bridge forms start from. Small builders turn a network and a
 * contract address into a token, and two records, `wrapped` and `stable`, keep the results by
 * network key. The exported lists and defaults are derived from these records while the module
 * loads, so both must stay declared above their users. The same token objects are shared between
 * the exports, not copied: changing one in place would show up in each.
 */
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { SwapDefaultTokens, SwapPresetToken } from '@shared/types/swapPresetToken'

const networks = presetNetworksMap

/**
 * A native coin has no contract, so its address is empty and only the network id tells one such
 * coin from another. Name, symbol and decimals are the network's own.
 */
function nativeCoin(network: ServerNetwork): SwapPresetToken {
  return {
    networkId: network.id,
    contractAddress: '',
    symbol: network.symbol,
    name: network.name,
    decimals: network.decimals,
    isNative: true,
    logoURI: '',
    networkLogoURI: network.logoURI,
  }
}

type TokenFields = Pick<SwapPresetToken, 'contractAddress' | 'symbol' | 'name' | 'decimals'>

/**
 * For tokens with a contract: `isNative` is fixed to false, so a native coin has to come from
 * `nativeCoin`. The logo stays empty; just the network's picture is filled in.
 */
function token(network: ServerNetwork, fields: TokenFields): SwapPresetToken {
  return { ...fields, networkId: network.id, isNative: false, logoURI: '', networkLogoURI: network.logoURI }
}

/**
 * Six decimals unless the caller says otherwise, so 1 USDC is 1,000,000 smallest units.
 */
function usdc(network: ServerNetwork, contractAddress: string, decimals = 6): SwapPresetToken {
  return token(network, { contractAddress, symbol: 'USDC', name: 'USD Coin', decimals })
}

/**
 * The decimals differ by network: BNB Smart Chain's contract uses 18, so its entry must pass them.
 * With the default of 6, one token, 10^18 units, would read as 10^12 tokens.
 */
function usdt(network: ServerNetwork, contractAddress: string, decimals = 6): SwapPresetToken {
  return token(network, { contractAddress, symbol: 'USDT', name: 'Tether USD', decimals })
}

/**
 * Takes the decimals of the native coin, as wrapping is one to one. The names follow from the
 * symbol: ETH gives WETH and "Wrapped ETH".
 */
function wrappedCoin(network: ServerNetwork, contractAddress: string): SwapPresetToken {
  const { symbol, decimals } = network
  return token(network, { contractAddress, symbol: `W${symbol}`, name: `Wrapped ${symbol}`, decimals })
}

/**
 * An entry added here also reaches `presetSwapTokens` and `wrappedTokens`. Its key must be the one
 * its network has in `networks`, because the default builders look up both by the same key.
 */
const wrapped = {
  eth: wrappedCoin(networks.eth, '0xc02aaa39b223fe8d0a0e5c4f27ead9083c756cc2'),
  bsc: wrappedCoin(networks.bsc, '0xbb4cdb9cbd36b01bd1cbaebf2de08d9173bc095c'),
  polygon: wrappedCoin(networks.polygon, '0x0d500b1d8e8ef31e21c99d1db9a6444d3adf1270'),
  arbitrum: wrappedCoin(networks.arbitrum, '0x82af49447d8a07e3bd95bd0d56f35241523fbab1'),
  optimism: wrappedCoin(networks.optimism, '0x4200000000000000000000000000000000000006'),
  base: wrappedCoin(networks.base, '0x4200000000000000000000000000000000000006'),
  avalanche: wrappedCoin(networks.avalanche, '0xb31f66aa3c1e785363f0875a1b74e27b85fd66c7'),
  zksyncera: wrappedCoin(networks.zksyncera, '0x5aea5775959fbc2557cc8789bc1bf90a239d9a91'),
  fevm: wrappedCoin(networks.fevm, '0x60e1773636cf5e4a227d9ac24f20feca034ee25a'),
  sol: wrappedCoin(networks.sol, 'So11111111111111111111111111111111111111112'),
  localtest: wrappedCoin(networks.localtest, '0x29f9484dd5b678b8d44ba88ea6bdd86895a1586f'),
}

/**
 * One dollar token per network, USDC or USDT. It is the receiving side of the swap defaults, and
 * its entries also serve as sources and targets for the bridge.
 */
const stable = {
  eth: usdc(networks.eth, '0xa0b86991c6218b36c1d19d4a2e9eb0ce3606eb48'),
  bsc: usdt(networks.bsc, '0x55d398326f99059ff775485246999027b3197955', 18),
  polygon: usdc(networks.polygon, '0x3c499c542cef5e3811e1192ce70d8cc03d5c3359'),
  arbitrum: usdc(networks.arbitrum, '0xaf88d065e77c8cc2239327c5edb3a432268e5831'),
  optimism: usdc(networks.optimism, '0x0b2c639c533813f4aa9d7837caf62653d097ff85'),
  base: usdc(networks.base, '0x833589fcd6edb6e08f4c7c32d4f71b54bda02913'),
  avalanche: usdc(networks.avalanche, '0xb97ef9ef8734c71904d8002f8b6bc66dd9c48a6e'),
  zksyncera: usdc(networks.zksyncera, '0x1d17cbcf0d6d143135ae902365d2e5e2a16538d4'),
  sol: usdc(networks.sol, 'EPjFWdd5AufqSSqeM2qN1xzybapC8G4wEGGkZwyTDt1v'),
  trx: usdt(networks.trx, 'TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t'),
  ton: usdt(networks.ton, 'EQCxE6mUtQJKFnGfaROTKOt1lZbDiiX1kCixRv7Nw2Id_sDs'),
  sui: usdc(networks.sui, '0xdba34672e30cb065b1f93e3ab55318768fd6fef66c15942c9f7cb846e2f900e7::usdc::USDC'),
}

/**
 * Not part of `stable`, so it isn't among `presetSwapTokens`, and the defaults of `localtest` have
 * to name it directly.
 */
const testDollar = token(networks.localtest, {
  contractAddress: '0xf1779bf0e449b9ab74bd75ca543b9f8cd07ea4ad',
  symbol: 'tUSD',
  name: 'Test dollar',
  decimals: 18,
})

/**
 * Contract tokens only: native coins are in neither record.
 */
export const presetSwapTokens: SwapPresetToken[] = [...Object.values(wrapped), ...Object.values(stable)]

/** The token into which each network's native coin wraps one to one. */
export const wrappedTokens: { networkId: string; address: string; logo: string }[] = Object.values(
  wrapped,
).map(({ networkId, contractAddress, logoURI }) => ({ networkId, address: contractAddress, logo: logoURI }))

/** A native coin can't be the paid side of a limit order, so those start from its wrapped token. */
function withLimitOrders(key: keyof typeof wrapped & keyof typeof stable): SwapDefaultTokens {
  // The key must be in both records, so 'trx', which has no wrapped token, doesn't compile here.
  // For 'polygon', a swap starts from the native coin and a limit order from its wrapped form,
  // both towards USDC.
  return {
    fromToken: nativeCoin(networks[key]),
    toToken: stable[key],
    limitFromToken: wrapped[key],
    limitToToken: stable[key],
  }
}

/**
 * Needs only a `stable` entry, which is why trx, ton and sui can use it. The limit fields are left
 * out altogether, not set to empty tokens.
 */
function withoutLimitOrders(key: keyof typeof stable): SwapDefaultTokens {
  return { fromToken: nativeCoin(networks[key]), toToken: stable[key] }
}

/** By network id: what the swap form starts with. */
export const swapDefaultSetTokens: Record<string, SwapDefaultTokens> = {
  [networks.zodoradaz.id]: withLimitOrders('eth'),
  [networks.btc.id]: { fromToken: nativeCoin(networks.btc), toToken: nativeCoin(networks.eth) },
  [networks.eth.id]: withLimitOrders('eth'),
  [networks.bsc.id]: withLimitOrders('bsc'),
  [networks.polygon.id]: withLimitOrders('polygon'),
  [networks.arbitrum.id]: withLimitOrders('arbitrum'),
  [networks.base.id]: withLimitOrders('base'),
  [networks.avalanche.id]: withLimitOrders('avalanche'),
  [networks.optimism.id]: withoutLimitOrders('optimism'),
  [networks.zksyncera.id]: withoutLimitOrders('zksyncera'),
  [networks.sol.id]: withoutLimitOrders('sol'),
  [networks.trx.id]: withoutLimitOrders('trx'),
  [networks.ton.id]: withoutLimitOrders('ton'),
  [networks.sui.id]: withoutLimitOrders('sui'),
  [networks.localtest.id]: {
    fromToken: nativeCoin(networks.localtest),
    toToken: testDollar,
    limitFromToken: wrapped.localtest,
    limitToToken: testDollar,
  },
}

/**
 * An address alone doesn't identify a token: the wrapped coins of Optimism and Base share
 * 0x4200…0006, and native coins all have ''.
 */
type TokenReference = Pick<SwapPresetToken, 'networkId' | 'contractAddress'>

function toReference({ networkId, contractAddress }: SwapPresetToken): TokenReference {
  return { networkId, contractAddress }
}

/** Tokens that the bridge form sends to the same token on another network. */
export const swapBridgeDefaultTokenConfigs: {
  /**
   * Each source stands in one entry only, so its target is unambiguous. USDC on Base leads to
   * Ethereum, while Ethereum's own leads to Arbitrum, since it can't be its own target.
   */
  fromTokens: TokenReference[]
  /**
   * A whole token, unlike the sources, so its symbol and decimals are at hand without a further
   * lookup.
   */
  toTokenDefaultMatch: SwapPresetToken
}[] = [
  { fromTokens: [toReference(stable.eth)], toTokenDefaultMatch: stable.arbitrum },
  {
    fromTokens: [
      stable.polygon,
      stable.arbitrum,
      stable.optimism,
      stable.base,
      stable.avalanche,
      stable.zksyncera,
      stable.sol,
      stable.sui,
    ].map(toReference),
    toTokenDefaultMatch: stable.eth,
  },
  ...[
    [networks.localtest, networks.localsol],
    [networks.localsol, networks.localtest],
  ].map(([from, to]) => ({
    fromTokens: [toReference(nativeCoin(from))],
    toTokenDefaultMatch: nativeCoin(to),
  })),
]

/** What the bridge form receives for every other token. */
export const swapBridgeDefaultTokenExtraConfigs = {
  mainNetDefaultToTokenConfig: {
    networkId: networks.eth.id,
    defaultToToken: nativeCoin(networks.arbitrum),
  },
  defaultToToken: nativeCoin(networks.eth),
}
