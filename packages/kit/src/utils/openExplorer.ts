/*
 * Opens explorer pages for addresses, transactions and tokens, and the perpetuals exchange's page
 * for an address. The first three only set the item's type and leave the rest to openExplorer,
 * which has the background build the URL. The exchange's URL is put together here, without the
 * background.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { HYPERLIQUID_EXPLORER_URL } from '@shared/constants/buildSettings'
import { openUrlExternal, openUrlInApp } from '@shared/links/openUrl'

/**
 * Taken from the service's own parameter, so a change there shows up here as a type error.
 */
type ExplorerItem = Parameters<typeof backgroundApiProxy.serviceExplorer.buildExplorerUrl>[0]
/** In the system's browser, and not over the app's page. */
type Place = { openInExternal?: boolean }

/** Does nothing for an item that isn't known yet, or without an explorer. */
async function openExplorer(item: ExplorerItem, { openInExternal }: Place): Promise<void> {
  // An empty string counts as not known too, and the background isn't asked.
  if (!item.networkId || !item.param) return
  const url = await backgroundApiProxy.serviceExplorer.buildExplorerUrl(item)
  if (!url) return
  if (openInExternal) openUrlExternal(url)
  else openUrlInApp(url)
}

export const openExplorerAddressUrl = ({
  networkId,
  address,
  ...place
}: { networkId: string; address: string } & Place) =>
  openExplorer({ networkId, type: 'address', param: address }, place)

export const openTransactionDetailsUrl = ({
  networkId,
  txid,
  ...place
}: { networkId: string; txid: string } & Place) =>
  openExplorer({ networkId, type: 'transaction', param: txid }, place)

export const openTokenDetailsUrl = ({
  networkId,
  tokenAddress,
  ...place
}: { networkId: string; tokenAddress: string } & Place) =>
  openExplorer({ networkId, type: 'token', param: tokenAddress }, place)

/** The page of the perpetuals exchange. */
export function openHyperLiquidExplorerUrl({
  address,
  openInExternal,
}: { address: string | undefined } & Place): void {
  if (!address) return
  // The address is appended with nothing between, so the constant has to bring its own separator.
  const url = `${HYPERLIQUID_EXPLORER_URL}${address}`
  if (openInExternal) openUrlExternal(url)
  else openUrlInApp(url)
}
