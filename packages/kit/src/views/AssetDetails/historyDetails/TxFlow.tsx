import { useIntl } from 'react-intl'
import { InfoItem } from '@kit/components/InfoItem/InfoItem'
import { InfoItemGroup } from '@kit/components/InfoItem/InfoItemGroup'
import { ETranslations } from '@shared/locale/ETranslations'
import { AddressRow } from './AddressRow'
import type { TxParties, TxParty } from './getTxParties'

function Party({ labelId, party, networkId }: { labelId: ETranslations; party: TxParty; networkId: string }) {
  const label = useIntl().formatMessage({ id: labelId })
  if ('count' in party) return <InfoItem label={label} renderContent={party.count} />
  return party.address && <AddressRow label={label} address={party.address} networkId={networkId} />
}

export const TxFlow = ({ from, to, networkId }: TxParties & { networkId: string }) => (
  <InfoItemGroup>
    <Party labelId={ETranslations.global_from} party={from} networkId={networkId} />
    <Party labelId={ETranslations.global_to} party={to} networkId={networkId} />
  </InfoItemGroup>
)
