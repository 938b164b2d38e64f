import { useIntl } from 'react-intl'
import { XStack } from '@components/index'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'
import { useNetwork } from '@kit/hooks/useNetwork'
import { ETranslations } from '@shared/locale/ETranslations'
import type { TxDisplayNetwork } from '@shared/types/txDisplay'
import { SignatureConfirmItem } from './SignatureConfirmItem'

export function Network({ component: { label, networkId } }: { component: TxDisplayNetwork }) {
  const { formatMessage } = useIntl()
  const network = useNetwork({ networkId })
  return (
    <SignatureConfirmItem>
      <SignatureConfirmItem.Label>
        {label || formatMessage({ id: ETranslations.network__network })}
      </SignatureConfirmItem.Label>
      <XStack alignItems="center" gap="$2">
        <NetworkAvatar networkId={networkId} size="$5" />
        <SignatureConfirmItem.Value>{network?.name ?? networkId}</SignatureConfirmItem.Value>
      </XStack>
    </SignatureConfirmItem>
  )
}
