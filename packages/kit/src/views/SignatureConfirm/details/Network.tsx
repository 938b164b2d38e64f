/*
 * Shows on one summary line which network the transaction is for, with its avatar and name.
 */
import { useIntl } from 'react-intl'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'
import { useNetwork } from '@kit/hooks/useNetwork'
import { ETranslations } from '@shared/locale/ETranslations'
import type { TxDisplayNetwork } from '@shared/types/txDisplay'
import { SignatureConfirmItem } from './SignatureConfirmItem'
import { SummaryLine } from './SummaryLine'

/**
 * An empty label is replaced by the general word for a network, and a network that useNetwork
 * doesn't find is shown by its id, so neither side of the line stays blank.
 */
export function Network({ component: { label, networkId } }: { component: TxDisplayNetwork }) {
  const { formatMessage } = useIntl()
  const network = useNetwork({ networkId })
  return (
    <SummaryLine label={label || formatMessage({ id: ETranslations.network__network })}>
      <NetworkAvatar networkId={networkId} size="$5" />
      <SignatureConfirmItem.Value flexShrink={1}>{network?.name ?? networkId}</SignatureConfirmItem.Value>
    </SummaryLine>
  )
}
