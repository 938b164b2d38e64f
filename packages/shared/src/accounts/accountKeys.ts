import { foldEvmCase } from '@shared/networks/foldEvmCase'

type AddressArguments = { networkId: string; accountAddress: string; xpub?: string }

/** One account on one network, whatever wallets hold it. */
export const buildAccountLocalAssetsKey = ({ networkId, accountAddress, xpub }: AddressArguments): string =>
  foldEvmCase({ networkId, text: `${networkId}_${xpub || accountAddress}` })

/** The server joins the same parts in `$key`, so a transaction keeps its id once the server knows it. */
export const buildLocalHistoryId = ({
  txid,
  $key,
  ...account
}: AddressArguments & { txid: string; $key?: string }): string =>
  foldEvmCase({
    networkId: account.networkId,
    text: $key || `${buildAccountLocalAssetsKey(account)}_${txid}`,
  })

export const buildAccountValueKey = ({
  accountId,
  networkId,
}: {
  accountId: string
  networkId: string
}): string => `${accountId}_${networkId}`

export const getBTCFreshAddressKey = ({
  networkId,
  xpubSegwit,
}: {
  networkId: string
  xpubSegwit: string
}): string => `${networkId}_${xpubSegwit}`
