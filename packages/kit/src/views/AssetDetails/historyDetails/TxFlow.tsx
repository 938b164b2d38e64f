/*
 * Shows where a transaction came from and where it went, with a separate recipient if there is
 * one. TxFlow hands each side to Party, which picks the kind of row.
 */
import { useIntl } from 'react-intl'
import { InfoItem } from '@kit/components/InfoItem/InfoItem'
import { InfoItemGroup } from '@kit/components/InfoItem/InfoItemGroup'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AddressBadges } from '@kit/states/jotai/contexts/historyList'
import { AddressRow } from './AddressRow'
import type { TxParties, TxParty } from './getTxParties'

type Place = { networkId: string; addressMap?: AddressBadges }

function Party({ labelId, party, ...place }: Place & { labelId: ETranslations; party: TxParty }) {
  const label = useIntl().formatMessage({ id: labelId })
  // A side made up of several addresses comes as a count and gets a plain row without an address.
  if ('count' in party) return <InfoItem label={label} renderContent={party.count} />
  // The place is spread last, so its networkId wins over one inside the party. That is why TxFlow
  // sets the recipient's networkId again after the place: a swap can pay out on another network.
  return party.address && <AddressRow label={label} {...party} {...place} />
}

type TxFlowProps = TxParties &
  Place & {
    /** Who gets what was bought, if not the account. */
    recipient?: { address: string; networkId: string }
  }

export const TxFlow = ({ from, to, recipient, ...place }: TxFlowProps) => (
  <InfoItemGroup>
    <Party labelId={ETranslations.global_from} party={from} {...place} />
    <Party labelId={ETranslations.global_to} party={to} {...place} />
    {recipient && (
      <Party
        labelId={ETranslations.global_recipient}
        party={recipient}
        {...place}
        networkId={recipient.networkId}
      />
    )}
  </InfoItemGroup>
)
