import { useIntl } from 'react-intl'
import { SizableText, XStack } from '@components/index'
import { useNetwork } from '@kit/hooks/useNetwork'
import { ETranslations } from '@shared/locale/ETranslations'
import { NetworkAvatar } from '../NetworkAvatar/NetworkAvatar'
import { InfoItem } from './InfoItem'

/** On which network something is. */
export function NetworkInfoItem({ networkId, compactAll }: { networkId: string; compactAll?: boolean }) {
  const { formatMessage } = useIntl()
  const network = useNetwork({ networkId })
  return (
    <InfoItem
      compactAll={compactAll}
      label={formatMessage({ id: ETranslations.network__network })}
      renderContent={
        <XStack alignItems="center" gap="$2" flexShrink={1} minWidth={0}>
          <NetworkAvatar networkId={networkId} size="$5" />
          <SizableText size="$bodyMdMedium" flexShrink={1}>
            {network?.name}
          </SizableText>
        </XStack>
      }
    />
  )
}
