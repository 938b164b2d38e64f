import { IMPL_EVM } from '@shared/networks/chainImpls'
import { checkIsOwnLogin } from '@shared/links/checkIsOwnLogin'
import { foldLookalikes } from '@shared/tokens/foldLookalikes'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { CustomNetworkValues } from './CustomNetworkValues'

type Named = Pick<ServerNetwork, 'chainId' | 'impl' | 'isTestnet' | 'name' | 'symbol'>
type Asked = Pick<CustomNetworkValues, 'chainId' | 'networkName' | 'rpcUrl' | 'symbol'>

/** Ethereum is also called "Ethereum Mainnet". */
const foldName = (text: string) => foldLookalikes(text).replaceAll(/MAIN(?:NET)?|NETWORK|CHAIN/g, '')

/** Usual networks with another one's real coin: by chain id, that coin and the site that has their nodes. */
const bridgedCoins: Partial<Record<number, [symbol: string, site: string]>> = {
  130: ['ETH', 'unichain.org'],
  204: ['BNB', 'bnbchain.org'],
  288: ['ETH', 'boba.network'],
  1030: ['CFX', 'confluxrpc.com'],
  1135: ['ETH', 'lisk.com'],
  1868: ['ETH', 'soneium.org'],
  2741: ['ETH', 'abs.xyz'],
  34443: ['ETH', 'mode.network'],
  42170: ['ETH', 'arbitrum.io'],
  57073: ['ETH', 'inkonchain.com'],
  59144: ['ETH', 'linea.build'],
  60808: ['ETH', 'gobob.xyz'],
  81457: ['ETH', 'blast.io'],
  167000: ['ETH', 'taiko.xyz'],
  534352: ['ETH', 'scroll.io'],
  747474: ['ETH', 'katana.network'],
  7777777: ['ETH', 'zora.energy'],
}

/** Only by their own nodes: anybody's may claim to belong to such a network. */
function hasBridgedCoin({ chainId, symbol, rpcUrl }: Asked): boolean {
  const [coin, site] = bridgedCoins[Number(chainId)] ?? []
  const url = rpcUrl.trim()
  return (
    symbol.trim() === coin &&
    url.startsWith('https://') &&
    URL.canParse(url) &&
    checkIsOwnLogin({ url, origin: `https://${site}` })
  )
}

/** Networks that go by the same name or coin as a new one. */
export function findNamesakes<Network extends Named>({
  known,
  ...asked
}: Asked & { known: readonly Network[] }): { byName?: Network; bySymbol?: Network } {
  const { chainId, networkName, symbol } = asked
  const isSame = ({ impl, chainId: id }: Named) => impl === IMPL_EVM && Number(id) === Number(chainId)
  const others = known.filter((network) => !isSame(network))
  const find = (field: 'name' | 'symbol', text: string) => {
    const fold = field === 'name' ? foldName : foldLookalikes
    const wanted = fold(text)
    const isWanted = (network: Named) => fold(network[field]) === wanted
    // Several networks have the same coin. Who is told that a real one may be worthless gives it away.
    const isItsOwn = known.some((network) => isSame(network) && !network.isTestnet && isWanted(network))
    return wanted && !isItsOwn ? others.find(isWanted) : undefined
  }
  return {
    byName: find('name', networkName),
    bySymbol: hasBridgedCoin(asked) ? undefined : find('symbol', symbol),
  }
}
