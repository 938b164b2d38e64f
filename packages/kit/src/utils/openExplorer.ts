import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { openUrlExternal } from '@shared/links/openUrl'

type ExplorerItem = Parameters<typeof backgroundApiProxy.serviceExplorer.buildExplorerUrl>[0]

/** In the system's browser. Does nothing for an item that isn't known yet, or without an explorer. */
async function openExplorer(item: ExplorerItem): Promise<void> {
  if (!item.networkId || !item.param) return
  const url = await backgroundApiProxy.serviceExplorer.buildExplorerUrl(item)
  if (url) openUrlExternal(url)
}

export const openExplorerAddressUrl = ({ networkId, address }: { networkId: string; address: string }) =>
  openExplorer({ networkId, type: 'address', param: address })

export const openTransactionDetailsUrl = ({ networkId, txid }: { networkId: string; txid: string }) =>
  openExplorer({ networkId, type: 'transaction', param: txid })

export const openTokenDetailsUrl = ({
  networkId,
  tokenAddress,
}: {
  networkId: string
  tokenAddress: string
}) => openExplorer({ networkId, type: 'token', param: tokenAddress })
