import { web3Errors } from '@bridge/web3Errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'
import { cleanTokenName, cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import { nameKnownNetwork } from '../../services/network/customNetworks/nameKnownNetwork'

/** As the page for a new network takes it. */
type AddedNetwork = {
  chainId: number
  networkName: string
  symbol: string
  rpcUrl: string
  blockExplorerUrl: string
}

const localHosts = ['localhost', '127.0.0.1', '[::1]']

const longestUrl = 2000

const isUrl = (value: unknown): value is string =>
  typeof value === 'string' && value.length <= longestUrl && URL.canParse(value)

/** What goes to a node can be read on its way, unless it is encrypted or never leaves the machine. */
const isSafeNode = (url: unknown): url is string => {
  if (!isUrl(url)) return false
  const { protocol, hostname } = new URL(url)
  return protocol === 'https:' || (protocol === 'http:' && localHosts.includes(hostname))
}

const isWebPage = (url: unknown): url is string => isUrl(url) && new URL(url).protocol === 'https:'

const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : [])
const textOf = (value: unknown): string => (typeof value === 'string' ? value.trim() : '')

/** Chain ids come as hex text. */
export function readChainId(parameter: unknown): number {
  const chainId = isPlainObject(parameter) ? parameter.chainId : undefined
  const number = typeof chainId === 'string' && /^0x[0-9a-f]+$/i.test(chainId) ? Number(chainId) : 0
  if (!Number.isSafeInteger(number) || number <= 0) {
    throw web3Errors.rpc.invalidParams('The chain id has to be hex text with "0x"')
  }
  return number
}

/** Of what EIP-3085 has. The user sees and changes it before any node is asked. */
export function readAddedNetwork(parameter: unknown): AddedNetwork {
  const chainId = readChainId(parameter)
  const { chainName, rpcUrls, nativeCurrency, blockExplorerUrls } = readFields(parameter)
  const rpcUrl = listOf(rpcUrls).find(isSafeNode)
  if (!rpcUrl) throw web3Errors.rpc.invalidParams('The chain needs a node that is reached by https')
  const { symbol = undefined, decimals = 18 } = readFields(nativeCurrency)
  if (!cleanTokenSymbol(textOf(symbol)) || decimals !== 18) {
    throw web3Errors.rpc.invalidParams('The chain needs a currency with a symbol and 18 decimals')
  }
  return nameKnownNetwork({
    chainId,
    networkName: cleanTokenName(textOf(chainName)) || `Chain ${chainId}`,
    symbol: cleanTokenSymbol(textOf(symbol)),
    rpcUrl,
    blockExplorerUrl: listOf(blockExplorerUrls).find(isWebPage) ?? '',
  })
}
