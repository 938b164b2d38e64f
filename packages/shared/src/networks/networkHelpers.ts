import {
  BtcDappUniSetChainTypes,
  EBtcDappUniSetChainTypeEnum,
  type BtcDappNetworkName,
  type BtcDappUniSetChainType,
} from '@shared/constants/btcDappNetworks'
import { FALLBACK_NETWORK_ID, LOCAL_NETWORK_IDS } from '@shared/constants/buildSettings'
import { SEPERATOR } from '@shared/constants/idSeparator'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import {
  IMPL_ALLNETWORKS,
  IMPL_BTC,
  IMPL_EVM,
  IMPL_KASPA,
  IMPL_LIGHTNING,
  IMPL_LIGHTNING_TESTNET,
  IMPL_LTC,
  IMPL_TBTC,
  IMPL_TRON,
} from './chainImpls'
import { getPresetNetworks, presetNetworksMap } from './presetNetworks'

type NetworkIdArgument = { networkId?: string }

const presetNetworksById = new Map(getPresetNetworks().map((network) => [network.id, network]))

/** Splits at the first "--"; what has no chain part gives an empty chain id. */
function parseNetworkId({ networkId = '' }: NetworkIdArgument): { impl: string; chainId: string } {
  const at = networkId.indexOf(SEPERATOR)
  if (at < 0) return { impl: networkId, chainId: '' }
  return { impl: networkId.slice(0, at), chainId: networkId.slice(at + SEPERATOR.length) }
}

function getNetworkImpl({ networkId }: NetworkIdArgument): string {
  return parseNetworkId({ networkId }).impl
}

/** With `hex`, a decimal chain id comes as "0x" text; chain ids that aren't numbers stay as they are. */
function getNetworkChainId({ networkId, hex = false }: NetworkIdArgument & { hex?: boolean }): string {
  const { chainId } = parseNetworkId({ networkId })
  return hex && /^\d+$/.test(chainId) ? `0x${BigInt(chainId).toString(16)}` : chainId
}

function isAllNetwork({ networkId }: NetworkIdArgument): boolean {
  return getNetworkImpl({ networkId }) === IMPL_ALLNETWORKS
}

function isEvmNetwork({ networkId }: NetworkIdArgument): boolean {
  return getNetworkImpl({ networkId }) === IMPL_EVM
}

/** Bitcoin itself and its test networks, not the chains made from its code. */
function isBTCNetwork(networkId?: string): boolean {
  return [IMPL_BTC, IMPL_TBTC].includes(getNetworkImpl({ networkId }))
}

function isLightningNetworkByImpl(impl?: string): boolean {
  return impl === IMPL_LIGHTNING || impl === IMPL_LIGHTNING_TESTNET
}

function isLightningNetworkByNetworkId(networkId?: string): boolean {
  return isLightningNetworkByImpl(getNetworkImpl({ networkId }))
}

function isTronNetworkByNetworkId(networkId?: string): boolean {
  return getNetworkImpl({ networkId }) === IMPL_TRON
}

function getLocalNetworkInfo(networkId?: string): ServerNetwork | undefined {
  return networkId ? presetNetworksById.get(networkId) : undefined
}

function getNetworkShortCode({ networkId }: NetworkIdArgument): string | undefined {
  return getLocalNetworkInfo(networkId)?.shortcode
}

/** For route parameters that must name a network, also before an account is chosen. */
function toNetworkIdFallback({ networkId }: NetworkIdArgument): string {
  return networkId || presetNetworksMap.eth.id
}

/** Where the app starts on test networks, the coins of a new wallet lie there. */
const startNetworkIds = new Set([FALLBACK_NETWORK_ID, ...LOCAL_NETWORK_IDS])

/**
 * Whether the all-networks view includes a network: main networks until the user turns them off,
 * test networks only once the user turns them on.
 */
function isEnabledNetworksInAllNetworks({
  networkId,
  enabledNetworks,
  disabledNetworks,
  isTestnet,
}: {
  networkId: string
  enabledNetworks: Record<string, boolean>
  disabledNetworks: Record<string, boolean>
  isTestnet: boolean
}): boolean {
  const isOffAtFirst = isTestnet && !startNetworkIds.has(networkId)
  return isOffAtFirst ? Boolean(enabledNetworks[networkId]) : !disabledNetworks[networkId]
}

const implsWithDeriveTypes = [IMPL_BTC, IMPL_TBTC, IMPL_LTC, IMPL_KASPA]
const defaultDeriveTypeVisibleNetworks = getPresetNetworks()
  .filter(({ impl }) => implsWithDeriveTypes.includes(impl))
  .map(({ id }) => id)

/** Networks where one account has several kinds of address, so that the choice belongs beside it. */
function getDefaultDeriveTypeVisibleNetworks(): string[] {
  return defaultDeriveTypeVisibleNetworks
}

const btcDappChains: Partial<Record<string, EBtcDappUniSetChainTypeEnum>> = {
  [presetNetworksMap.btc.id]: EBtcDappUniSetChainTypeEnum.BITCOIN_MAINNET,
  [presetNetworksMap.tbtc.id]: EBtcDappUniSetChainTypeEnum.BITCOIN_TESTNET,
  [presetNetworksMap.sbtc.id]: EBtcDappUniSetChainTypeEnum.BITCOIN_SIGNET,
}

/** Sites know no test network of one's own. It has the addresses of the common one. */
function getBtcDappChain({ id: networkId }: Pick<ServerNetwork, 'id'>) {
  const isTestnet = getNetworkImpl({ networkId }) === IMPL_TBTC
  return btcDappChains[networkId] ?? (isTestnet ? EBtcDappUniSetChainTypeEnum.BITCOIN_TESTNET : undefined)
}

const btcDappNetworkNames: Record<EBtcDappUniSetChainTypeEnum, BtcDappNetworkName> = {
  [EBtcDappUniSetChainTypeEnum.BITCOIN_MAINNET]: 'livenet',
  [EBtcDappUniSetChainTypeEnum.BITCOIN_TESTNET]: 'testnet',
  [EBtcDappUniSetChainTypeEnum.BITCOIN_SIGNET]: 'signet',
}

function getBtcDappNetworkName(network: Pick<ServerNetwork, 'id'>): BtcDappNetworkName | undefined {
  const chain = getBtcDappChain(network)
  return chain && btcDappNetworkNames[chain]
}

function getBtcDappUniSetChainName(network: Pick<ServerNetwork, 'id'>): BtcDappUniSetChainType | undefined {
  const chain = getBtcDappChain(network)
  return chain && BtcDappUniSetChainTypes[chain]
}

export const networkHelpers = {
  parseNetworkId,
  getNetworkImpl,
  getNetworkChainId,
  isAllNetwork,
  isEvmNetwork,
  isBTCNetwork,
  isLightningNetworkByImpl,
  isLightningNetworkByNetworkId,
  isTronNetworkByNetworkId,
  getLocalNetworkInfo,
  getNetworkShortCode,
  toNetworkIdFallback,
  isEnabledNetworksInAllNetworks,
  getDefaultDeriveTypeVisibleNetworks,
  getBtcDappNetworkName,
  getBtcDappUniSetChainName,
}
