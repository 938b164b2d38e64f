import { useIntl } from 'react-intl'
import { AddressInfo } from '@kit/components/AddressInfo/AddressInfo'
import { InfoItem } from '@kit/components/InfoItem/InfoItem'
import { InfoItemGroup } from '@kit/components/InfoItem/InfoItemGroup'
import { useAccountData } from '@kit/hooks/useAccountData'
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { ETranslations } from '@shared/locale/ETranslations'
import { AddressRow } from '../AddressRow'
import type { HistoryBlockProps } from './HistoryBlockProps'

/** For chains whose transactions name one sender and one recipient, whatever else they move. */
export function SignerTxFlow({ decodedTx: { signer, to, networkId }, addressMap }: HistoryBlockProps) {
  const { formatMessage } = useIntl()
  if (!signer || !to) return null
  const place = { networkId, addressMap }
  return (
    <InfoItemGroup>
      <AddressRow label={formatMessage({ id: ETranslations.global_from })} address={signer} {...place} />
      <AddressRow label={formatMessage({ id: ETranslations.global_to })} address={to} {...place} />
    </InfoItemGroup>
  )
}

/** An invoice names nobody but the account itself. */
export function LightningTxFlow({ decodedTx: { accountId, networkId, actions } }: HistoryBlockProps) {
  const { formatMessage } = useIntl()
  const { account } = useAccountData({ accountId, networkId })
  const [action] = actions
  if (action?.type !== EDecodedTxActionType.ASSET_TRANSFER) return null
  const isReceived = (action.assetTransfer?.receives ?? []).length > 0
  const address = account?.addressDetail.normalizedAddress ?? ''
  return (
    <InfoItemGroup>
      <InfoItem
        label={formatMessage({ id: isReceived ? ETranslations.global_to : ETranslations.global_from })}
        renderContent={account?.name ?? ''}
        description={<AddressInfo address={address} networkId={networkId} />}
      />
    </InfoItemGroup>
  )
}
