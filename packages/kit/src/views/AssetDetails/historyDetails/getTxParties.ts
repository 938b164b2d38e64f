import type { IntlShape } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { IMPL_DOT } from '@shared/networks/chainImpls'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { OnChainHistoryTx } from '@shared/types/onChainHistory'

/** One address, which nobody should copy if the account didn't sign it, or how many there are. */
export type TxParty = { address: string; isUnsigned?: boolean } | { count: string }
export type TxParties = { from: TxParty; to: TxParty }

type End = { address: string; isOwn?: boolean }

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

  // The account has many addresses, and whoever pays gets change.
  const isOwnEnd = ({ address, isOwn }: End) => isOwn || address === accountAddress
  const payers = sends.map(({ from: address, isOwn }) => ({ address, isOwn }))
  const payees = receives.map(({ to: address, isOwn }) => ({ address, isOwn }))
  const isPaying = payers.some(isOwnEnd)
  const describe = (ends: End[], isOwnSide: boolean, fallback: string): TxParty => {
    if (isOwnSide) return { address: (ends.find(isOwnEnd) ?? ends[0])?.address ?? fallback }
    const others = ends.filter((end) => !isOwnEnd(end))
    if (others.length > 1) {
      const values = { number: others.length }
      return { count: intl.formatMessage({ id: ETranslations.explore_addresses_count }, values) }
    }
    // Of a payment to oneself all are own, and the change may come first.
    const meant = ends.find(({ address }) => address === fallback)
    return { address: (others[0] ?? meant ?? ends[0])?.address ?? fallback }
  }
  return {
    from: describe(payers, isPaying, signer),
    to: describe(payees, !isPaying, decodedTx.to || transferTo || ''),
  }
}
