import type { IntlShape } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { IMPL_DOT } from '@shared/networks/chainImpls'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { OnChainHistoryTx } from '@shared/types/onChainHistory'

/** One address, which nobody should copy if the account didn't sign it, or how many there are. */
export type TxParty = { address: string; isUnsigned?: boolean } | { count: string }
export type TxParties = { from: TxParty; to: TxParty }

/** Who paid, and who was paid. */
export function getTxParties({
  decodedTx,
  txDetails,
  accountAddress,
  isUtxo,
  intl,
}: {
  decodedTx: DecodedTx
  txDetails?: Partial<OnChainHistoryTx>
  accountAddress: string
  isUtxo?: boolean
  intl: IntlShape
}): TxParties {
  const { signer, actions, networkId } = decodedTx
  const { sends = [], receives = [], to: transferTo } = actions[0]?.assetTransfer ?? {}
  const [claimed] = sends.filter(({ isUnsigned }) => isUnsigned)
  if (claimed) return { from: { address: claimed.from }, to: { address: claimed.to, isUnsigned: true } }
  if (!isUtxo) {
    const isDot = networkHelpers.getNetworkImpl({ networkId }) === IMPL_DOT
    const to = transferTo || decodedTx.to || (isDot && txDetails?.to) || ''
    return { from: { address: signer }, to: { address: to } }
  }

  // Its own change goes back to the account.
  const describe = (addresses: string[], fallback: string): TxParty => {
    const others = addresses.filter((address) => address !== accountAddress)
    if (others.length > 1) {
      const values = { number: others.length }
      return { count: intl.formatMessage({ id: ETranslations.explore_addresses_count }, values) }
    }
    return { address: others[0] ?? addresses[0] ?? fallback }
  }
  return {
    from: describe(
      sends.map(({ from }) => from),
      signer,
    ),
    to: describe(
      receives.map(({ to }) => to),
      decodedTx.to || transferTo || '',
    ),
  }
}
